/*
 * Hands out health bars by rank and places them over their owners. A request made before the panel
 * exists waits in m_waiting and opens the screen; UpdatePanel then answers those requests in the
 * order they came. Both ways end in Fulfil, so an actor gets its answer in the same form whether
 * at once or later.
 */
#include "game/screens/battle/HpFrameMediator.hpp"

#include "engine/render/Camera.hpp"
#include "game/battle/BattleEnums.hpp"
#include "game/ui/widgets/CSprite.hpp"

namespace game {

namespace {

constexpr const char* Common = "component_ui_fightblood";
constexpr const char* Boss = "component_ui_bossblood";
constexpr const char* Companion = "component_mercenaryname";

const char* BarOf(eNpcSortType rank) {
    switch (rank) {
    case eNpcSortType::NormalMonster:
    case eNpcSortType::Ghost:
        return Common;
    case eNpcSortType::LeaderMonster:
    case eNpcSortType::EliteMonster:
    case eNpcSortType::ChapterBoss:
        return Boss;
    case eNpcSortType::Mercenary:
        return Companion;
    default:
        return nullptr;
    }
}

} // namespace

HpFrameMediator::HpFrameMediator()
    : BillboardMediator("panel_ui_fightblood", "(DynamicComponent)fightblood", {Common, Boss, Companion}) {}

void HpFrameMediator::AddHpFrame(eNpcSortType rank, std::function<void(CPanel*)> answer) {
    if (Panel()) {
        Fulfil({rank, std::move(answer)});
    } else {
        m_waiting.push_back({rank, std::move(answer)});
        Open();
    }
}

void HpFrameMediator::UpdatePanel() {
    BillboardMediator::UpdatePanel();
    // The list is emptied before the first answer runs, so an answer that asks for another bar
    // cannot disturb this loop.
    for (const Wish& wish : std::exchange(m_waiting, {})) {
        Fulfil(wish);
    }
}

void HpFrameMediator::UpdatePosition(CPanel& panel, engine::Vector3 place) {
    constexpr float Highest = 0.88f; // of the picture; above it stands how the stage goes
    // Only panels with this sprite are held below the limit; for others the camera stays null and
    // the place passes unchanged.
    const engine::Camera* const camera = panel.Get<CSprite>("(Sprite)fightblood", false) ? GetCamera() : nullptr;
    if (camera) {
        const float limit = camera->PixelSize().y * Highest;
        const engine::Vector3 seen = camera->WorldToScreen(place);
        // On a picture 1000 pixels high the limit is 880. A point seen at 950 is lowered to 880
        // with its x and depth kept, then turned back into a world position. Points behind the
        // camera are left alone.
        place = seen.z > 0 && seen.y > limit ? camera->ScreenToWorld({seen.x, limit, seen.z}) : place;
    }
    BillboardMediator::UpdatePosition(panel, place);
}

void HpFrameMediator::Fulfil(const Wish& wish) {
    const char* const bar = BarOf(wish.rank);
    wish.answer(bar ? &m_pDymComponent->AddItem(bar, wish.rank == eNpcSortType::Mercenary) : nullptr);
}

} // namespace game
