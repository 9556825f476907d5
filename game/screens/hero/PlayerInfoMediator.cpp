/*
 * Runs the hero's screen: it shows the figure, what is worn, experience and life, and leaves the
 * rest to five page panels. ShowPage notes the page in m_page, which Update and OnNews read to
 * bring just the page in view up to date. UpdatePanel pauses the fight and Close lets it go on, so
 * a new way of leaving the screen must go through Close too.
 */
#include "game/screens/hero/PlayerInfoMediator.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/shared/PauseFight.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/ui/TextColors.hpp"

namespace game {

REGISTER_SCREEN(PlayerInfoMediator);

void PlayerInfoMediator::AddEvent() {
    ResourceMediator::AddEvent();
    m_itemInfoPanel.AddEvent();
    m_skillInfoPanel.AddEvent();
    m_fuwenPanel.AddEvent();
    m_weaponPanel.AddEvent();
    // Each page's enum value is also its index in m_tabs, so the two orders have to match.
    for (const auto page : {Items, Skills, Detail, Fuwen, Weapon}) {
        m_tabs[page]->SetChoice(eToggleGroup::PlayerInfo, [this, page] { ShowPage(page); });
    }
}

void PlayerInfoMediator::ResetLabelLanguage() {
    ResourceMediator::ResetLabelLanguage();
    m_itemInfoPanel.ResetLabelLanguage();
}

void PlayerInfoMediator::UpdatePanel() {
    constexpr int32_t Places[] = {eEquipPos::Head,  eEquipPos::Necklace, eEquipPos::Ring1,
                                  eEquipPos::Ring2, eEquipPos::Foot,     eEquipPos::Hallows};
    ResourceMediator::UpdatePanel();
    OpenEffect();
    PauseFight(true, *this);
    const int32_t heroID = Hero().PlayerID();
    if (const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(heroID)) {
        lab_avatarName->SetText(Common::GetText(row->NpcName));
        avatarLoad.CreatPartner(heroID);
        avatarLoad.CreateStage("resources/effect/stage_hero.x", {0, 0, 0}, {-14, 0, 0}); // seen a little from above
    }
    UpdateExp();
    UpdateHpAndMp();
    m_equipComponent.Show(Places);
    UpdateEquip(false);
    // Coming back to the screen keeps the page that was left; a fresh opening starts with the
    // items.
    const ePage page = IsReturning() ? m_page : Items;
    // A tab that is already on has its page filled directly. Otherwise turning it on leads to
    // ShowPage through the choice handler set in AddEvent.
    if (m_tabs[page]->IsChecked()) {
        ShowPage(page);
    } else {
        m_tabs[page]->SetIsChecked(true);
    }
}

void PlayerInfoMediator::ShowPage(ePage page) {
    m_page = page;
    // Lets go of the weapon preview whichever page follows; the weapon page loads it again in its
    // own UpdatePanel.
    m_weaponPanel.Close();
    switch (page) {
    case Items:
        m_itemInfoPanel.UpdatePanel();
        break;
    case Skills:
        m_skillInfoPanel.UpdatePanel();
        break;
    case Detail:
        m_detailPanel.UpdatePanel();
        break;
    case Fuwen:
        m_fuwenPanel.UpdatePanel();
        break;
    case Weapon:
        m_weaponPanel.UpdatePanel();
        break;
    }
}

// --- the way back ---

void PlayerInfoMediator::Close(CButton* source) {
    // Asked before the base class closes the screen, when the answer still tells whether there is
    // a pause to end. Closing a screen that is not open leaves the fight's pause alone.
    const bool wasOpen = IsOpen();
    ResourceMediator::Close(source);
    if (wasOpen) {
        PauseFight(false, *this);
    }
}

// --- what changes while it is open ---

void PlayerInfoMediator::Update() {
    ResourceMediator::Update();
    // Done on each update, so the marks on the tabs do not depend on any news arriving.
    CheckRedPoint();
    if (m_page == Items) {
        m_itemInfoPanel.Update();
    }
}

void PlayerInfoMediator::OnNews(const std::string& news, const engine::Args& /*args*/) {
    if (news == News::DoEquip || news == News::UnEquip) {
        // Only putting something on glows; taking it off redraws the places quietly.
        UpdateEquip(news == News::DoEquip);
        if (m_page == Skills) {
            m_skillInfoPanel.UpdatePanel(); // pieces raise their levels
        }
    }
    UpdateExp();
    UpdateHpAndMp();
    if (m_page == Items) {
        news == News::LoseItems ? m_itemInfoPanel.UpdatePanel() : m_itemInfoPanel.Refresh();
    } else if (m_page == Detail) {
        m_detailPanel.UpdatePanel();
    } else if (m_page == Fuwen) {
        m_fuwenPanel.CheckActive(); // a rune that was given up can be made again
    }
}

void PlayerInfoMediator::CheckRedPoint() {
    bool hasBetter = false;
    for (const auto& place : m_equipComponent) {
        // Unlike ||, this does not stop at the first hit, so CheckBetter runs for every place even
        // when an earlier one has found something better.
        hasBetter |= place->CheckBetter();
    }
    spr_itemsNew->SetActive(hasBetter);
    spr_skillsNew->SetActive(SkillManager::GetInst().CanSpendPoint());
}

void PlayerInfoMediator::UpdateEquip(bool glow) {
    for (const auto& place : m_equipComponent) {
        // Kept from before Refresh to compare with what the place holds afterwards, so that a
        // change of one ring makes that place glow and not the others.
        const EquipComponent::Item before = place->GetItemData();
        place->Refresh();
        if (glow && place->GetItemData() != before) {
            place->CreateParticle();
        }
    }
}

void PlayerInfoMediator::UpdateHpAndMp() {
    if (IsOpen()) {
        m_life.UpdateHpAndMp();
    }
}

void PlayerInfoMediator::UpdateExp() {
    const AvatarData& hero = Hero();
    // A hero of level 12 with 30 of 100 reads "Lv 12(EXP:30/100)"; from the highest level on, the
    // mark is added behind it.
    const bool isAtMost = hero.Level() >= Player().GetMaxLevel(); // experience counts no more
    lab_avatarLevel->SetText(engine::Concat("Lv ", hero.Level(), "(EXP:", hero.Exp(), "/",
                                            AvatarDataManager::GetMaxExp(hero.Level()), ")",
                                            isAtMost ? MaxMark() : ""));
}

} // namespace game
