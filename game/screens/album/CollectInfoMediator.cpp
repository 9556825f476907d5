/*
 * Fills the page of one monster from its table row. SetInfo opens the panel and hands it Show,
 * which starts the model, writes name, race and place, and adds one CollectInfoAttrComponent for
 * each quality. Those rows work out their own text and color as they are built. GoBack closes the
 * page and gives the blur back to the album if that is still open beneath.
 */
#include "game/screens/album/CollectInfoMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/screens/album/CollectMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"

namespace game {

// With no bonus at this quality both labels stay untouched. Otherwise the row is grey while the
// monster's present quality is lower: at quality 2 the row for 3 is grey, those for 1 and 2 are
// not.
CollectInfoAttrComponent::CollectInfoAttrComponent(CPanel& panel, int32_t quality, const CollectContent& monster)
    : WidgetHolder(panel) {
    const std::vector<std::string> bonus = Common::GetTechStr(CollectManager::GetAttr(monster, quality));
    if (bonus.empty()) {
        return;
    }
    constexpr engine::Color Locked{0.5f, 0.5f, 0.5f, 1};
    const engine::Color color = CollectManager::GetQuality(monster.Key) < quality ? Locked : engine::Color(1);
    const auto grade = static_cast<uint8_t>(quality);
    lab_lock->SetColor(color);
    lab_lock->SetText(Common::GetTextS(Texts::QualityName, InQualityColor(Common::GetColorName(grade), grade)));
    lab_attr->SetColor(color);
    lab_attr->SetText(bonus.front());
}

void CollectInfoMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)attr", Texts::Bonuses);
    SetStaticLabel("(Label)drop", Texts::WhereToFindIt);
}

// The callback holds a reference to the row, not a copy, so the row must outlive the opening.
void CollectInfoMediator::SetInfo(const CollectContent& monster) {
    Open([this, &monster] { Show(monster); });
}

void CollectInfoMediator::Show(const CollectContent& monster) {
    CreateNpc(monster);
    const std::string race = Common::GetPhyleString(monster.Race);
    // Without a monster row the name and race labels keep what they had; the race text still
    // serves the place below.
    if (const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(monster.MonsterID)) {
        lab_name->SetText(Common::GetText(row->NpcName));
        lab_phyple->SetText(race);
    }
    lab_drop->SetText(monster.Place != 0 ? Common::GetText(monster.Place) : Common::GetTextS(Texts::LandsOf, race));
    if (const CollectLockContent* const page = CollectManager::GetPage(monster.Race)) {
        UITool::LoadIconTexture(*tex_phyple, page->PhypleSign, eResType::ItemOrEquip);
    }
    m_attrs.Clear();
    for (int32_t quality = eItemQuality::Normal; quality <= eItemQuality::Red; ++quality) {
        m_attrs.Add(quality, monster);
    }
    m_attrs.Done();
    OpenEffect();
}

void CollectInfoMediator::CreateNpc(const CollectContent& monster) {
    // Set before the load starts, so that it is there however soon the model arrives. It too
    // refers to the row until then.
    m_avatarLoading.loadComplete = [this, &monster] { m_avatarLoading.Place(monster.InfoCameraPos, {0, 180, 0}); };
    m_avatarLoading.CreatNpc(monster.MonsterID, NpcLoading::Monster);
}

void CollectInfoMediator::GoBack() {
    Close();
    if (CollectMediator::GetInst().IsOpen()) {
        CollectMediator::GetInst().OpenEffect(); // its own blur again
    }
}

} // namespace game
