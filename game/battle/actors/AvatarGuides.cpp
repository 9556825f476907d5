// Arrows around the hero that point at monsters, shown while all of them are far.
#include "engine/base/Text.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

namespace {

constexpr const char* Arrow = "resources/effect/other/other_guaiwuzhishi.x";

} // namespace

void Avatar::CreateMonsterGuide(Monster& monster) {
    // Only monsters of the evil group get an arrow, and one each: a second call with the same
    // index changes nothing.
    if (monster.NpcGroup() != eNpcGroup::Evil || m_dgMosterGuideDict.contains(monster.Index())) {
        return;
    }
    auto arrow = std::make_unique<CObject>(Arrow);
    arrow->ObjectType = eObjectType::Guide;
    arrow->IsMemoryFactory = true;
    arrow->Layer = DEFINE::AVATAR_LAYER;
    arrow->Name = engine::Concat("Guide", monster.Index());
    // Runs when the model has come. By then loading may have failed or the parent may be gone, so
    // both are checked before the arrow is hung in the parent's centre.
    arrow->CallBack = [this](engine::Object* object) {
        if (object && m_goParentGuide) {
            object->SetParent(m_goParentGuide.Get());
            object->GetTransform().SetLocalPosition(engine::Vector3(0));
            object->GetTransform().SetLocalScale(engine::Vector3(1));
        }
    };
    // The map owns the arrow before loading starts, so the reference stays good whether the
    // callback comes at once or later.
    CObject& loading = *m_dgMosterGuideDict.emplace(monster.Index(), std::move(arrow)).first->second;
    loading.LoadObject();
    if (m_goParentGuide) {
        m_goParentGuide->SetActive(false); // until it is known how far the monster is
    }
}

void Avatar::DeleteMonsterGuide(const Monster& monster) {
    m_dgMosterGuideDict.erase(monster.Index());
}

void Avatar::UpdateGuides() {
    if (!m_goParentGuide) {
        return;
    }
    // Monsters are looked up by index each time, since one may have left the scene while its arrow
    // is still in the map.
    const auto monster = [this](uint32_t index) { return dynamic_cast<Monster*>(CurrBattleScene()->GetNpc(index)); };
    if (m_guideTimer.IsExpired(true)) {
        // One monster that fails JudgeGuide hides all arrows: with three guided and one of them
        // near, none is shown. Monsters that are gone do not count against it.
        m_goParentGuide->SetActive(std::ranges::all_of(m_dgMosterGuideDict, [&](const auto& entry) {
            const Monster* const guided = monster(entry.first);
            return !guided || guided->JudgeGuide();
        }));
    }
    for (const auto& [index, arrow] : m_dgMosterGuideDict) {
        const Monster* const guided = monster(index);
        if (!m_goParentGuide->Active() || !guided || !arrow->GetObj()) {
            continue;
        }
        engine::Transform& place = arrow->GetObj()->GetTransform();
        engine::Vector3 way = guided->Body().GetPosition() - place.Position();
        // Only the level direction matters, so the arrow does not tip up or down; if nothing is
        // left of it, the arrow keeps its last direction.
        way.y = 0;
        if (way != engine::Vector3(0)) {
            place.SetForward(way);
        }
    }
}

} // namespace game
