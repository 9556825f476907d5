/*
 * Shows one mercenary in detail, m_currData, in one of three ways: chosen from the roster, offered
 * by the shop, or fighting in the current battle. UpdatePanel settles which it is, InitData fills
 * the roster and makes sure that the choice is still in it, and InitMercenaryInfo draws the
 * details, stars and buttons. A click in the roster goes straight to InitMercenaryInfo. While the
 * screen is open the fight is paused, and Close lets it go on.
 */
#include "game/screens/mercenaries/MercenaryMediator.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/core/objects/Factories.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/mercenaries/MercenaryShopMediator.hpp"
#include "game/screens/shared/PauseFight.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"

namespace game {

// --- the pieces ---

MercenaryComponent::MercenaryComponent(CPanel& panel, const engine::Ref<MercenaryData>& data,
                                       const engine::Ref<MercenaryData>& chosen)
    : WidgetHolder(panel) {
    if (const MercenaryContent* const row = MercenaryProfile::RowOf(data)) {
        lab_name->SetText(engine::Concat(InQualityColor(Common::GetText(row->Name), row->Quality), " Lv.",
                                         MercenaryManager::GetShowLevel(data)));
    }
    spr_state->SetActive(data->Pos() == Hero().MercenaryFightPos());
    // Being none is allowed just while the first state is set, since every row but the chosen one
    // has to start unchecked.
    checkbox_select->SetMayBeNone(true);
    // The empty handler is there for the group that goes with it. Choosing runs through the click
    // below, so setting the state here does not draw the details once for each row.
    checkbox_select->SetStateChange([](CCheckbox&, bool) {}, eToggleGroup::MercenarySelect);
    checkbox_select->SetIsChecked(data == chosen);
    checkbox_select->SetMayBeNone(false);
    checkbox_select->SetClickDelegate([data](auto&&...) { MercenaryMediator::GetInst().InitMercenaryInfo(data); });
}

MercenaryStarComponent::MercenaryStarComponent(CPanel& panel, bool isFull, bool isNew) : WidgetHolder(panel) {
    constexpr uint32_t Burst = 10002701; // UIEffectContent
    spr_star->SetSprite(isFull ? "star_full" : "star_empty");
    if (isNew) {
        spr_star->CreateParticle(Burst);
        CMusicManager::GetInst().CreateUISound(1183);
    }
}

MercenaryBeidongSkill::MercenaryBeidongSkill(CPanel& panel, int32_t skillUpID) : WidgetHolder(panel) {
    if (const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skillUpID)) {
        UITool::LoadShieldIcon(*m_skillTexture, row->SkillIcon, eResType::Skill, eShieldHeadIconType{});
        SkillTipMediator::ShowWhileHeld(*btn_skill, row, 1, SkillTipMediator::Kind::MercenarySkill);
        constexpr std::array Frames{"btn_headfloor_big", "btn_headfloor2", "btn_headfloor3"}; // by the key's last digit
        // Keys ending in 1, 2 and 3 take the three frames in order. A 0 wraps round to a huge
        // number and, like 4 and above, fails the test below, which leaves the frame as it was.
        const size_t grade = static_cast<size_t>(row->Key % 10) - 1;
        engine::Sprite* const frame = btn_skill->MySprite();
        if (frame && grade < Frames.size()) {
            frame->SetPictureName(Frames[grade]);
        }
    }
}

// --- the screen ---

void MercenaryMediator::OpenFromShop(const Mercenary& offer) {
    // Set before Open, because UpdatePanel reads it to tell the shop's visit from the roster.
    m_offer = offer;
    Open();
}

void MercenaryMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_evolve->SetClickDelegate([this] { OnClickEvolve(); });
    btn_promotion->SetClickDelegate([this] { OnClickPromotion(); });
    btn_fight->SetClickDelegate([this] { OnClickFight(); });
    btn_fire->SetClickDelegate([this] { OnClickFire(); });
    btn_refreshskill->SetClickDelegate([this] { OnClickRefreshSkill(); });
}

void MercenaryMediator::ResetLabelLanguage() {
    ResourceMediator::ResetLabelLanguage();
    btn_promotion->SetText(Common::GetText(Texts::Trial));
}

void MercenaryMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    PauseFight(true, *this);
    // Both the shop and a battle do without the roster and its buttons; an offer goes before the
    // battle.
    m_hasRoster = !m_offer && GetCurrentState() != eGameState::Battle;
    if (!m_hasRoster && !m_offer) {
        m_currData = MercenaryManager::GetInst().GetCurrFightMercenary();
    } else if (!IsReturning()) {
        // Without an offer this clears the choice, and InitData then takes the first of the
        // roster. On returning from another screen the earlier choice is kept instead.
        m_currData = m_offer;
    }
    m_profile.TurnToSkills();
    InitData();
}

// Whoever has waited for a free place comes as soon as somebody is dismissed.
void MercenaryMediator::Update() {
    // Only the numbers are compared, at each update. Whatever changes a mercenary without changing
    // their count has to call InitData itself, as the buttons do.
    if (m_hasRoster && m_mercenaryList.size() != Hero().MyMercenaryData().size()) {
        InitData();
    }
}

void MercenaryMediator::InitData() {
    const auto& roster = Hero().MyMercenaryData();
    ShowChild("left", m_hasRoster);
    btn_refreshskill->SetActive(m_hasRoster);
    btn_gold->SetActive(m_hasRoster);
    if (m_hasRoster) {
        // Covers a dismissed mercenary, an old offer and no choice at all: the first of the roster
        // takes the place, or nobody when it is empty.
        if (std::ranges::find(roster, m_currData) == roster.end()) {
            m_currData = roster.empty() ? nullptr : roster.front();
        }
        m_mercenaryList.Show(roster, m_currData);
        lab_mercenaryNum->SetText(engine::Concat(roster.size(), " / ", DEFINE::MAX_MERCENARY_NUM));
    }
    InitMercenaryInfo(m_currData);
}

void MercenaryMediator::InitMercenaryInfo(const Mercenary& data, bool isEvolve) {
    m_currData = data;
    const MercenaryContent* const row = MercenaryProfile::RowOf(data);
    for (const char* const side : {"center", "right"}) {
        ShowChild(side, row != nullptr);
    }
    ShowChild("nobody", !row);
    if (!row) {
        // Nobody is shown, so the profile lets go of the previous one before the early return.
        m_profile.Release();
        return;
    }
    m_profile.Show(data, !m_offer);
    m_passive.Show(data->UnActiveSkill());

    // At least 1, as it is the divisor of the progress bar.
    const int32_t needed = std::max(MercenaryManager::GetMaxExp(data->Level()), 1);
    lab_level->SetText(engine::Concat("Lv.", MercenaryManager::GetShowLevel(data)));
    lab_exp->SetText(engine::Concat(data->Exp(), "/", needed));
    progress_exp->SetValue(static_cast<float>(data->Exp()) / static_cast<float>(needed));

    ShowButtons(*row);
    // Levels run on through the stars. If a star had 10 levels, level 20 would give 19 / 10 = 1
    // star and level 21 would give 2; the -1 keeps the last level of a star within it.
    const int32_t stars = (data->Level() - 1) / DEFINE::MAX_MERCENARY_LEVEL;
    m_stars.Clear();
    // The row is as long as the highest star, or longer for a mercenary who has more. After
    // evolving, only the last full star is drawn as new.
    for (int32_t star = 0; star < std::max(MercenaryManager::GetInst().GetMaxStar(), stars); ++star) {
        m_stars.Add(star < stars, isEvolve && star == stars - 1);
    }
    m_stars.Done();
}

void MercenaryMediator::ShowButtons(const MercenaryContent& row) {
    // Works on m_currData, which InitMercenaryInfo has set and checked before. Evolving needs the
    // last level of the star, full experience and a star still to gain. The trial excludes it, so
    // the two buttons are never shown together.
    const bool lastLevel = MercenaryManager::GetShowLevel(m_currData) == DEFINE::MAX_MERCENARY_LEVEL;
    const int32_t stars = (m_currData->Level() - 1) / DEFINE::MAX_MERCENARY_LEVEL;
    const bool evolves =
        lastLevel && MercenaryManager::IsExpMax(*m_currData) && stars < MercenaryManager::GetInst().GetMaxStar();
    btn_evolve->SetActive(m_hasRoster && evolves);
    btn_promotion->SetActive(m_hasRoster && lastLevel && !evolves && row.Quality == eItemQuality::Red);
    btn_fight->SetActive(m_hasRoster);
    btn_fire->SetActive(m_hasRoster);
    const bool fights = m_currData->Pos() == Hero().MercenaryFightPos();
    // The bool adds 0 or 1, so the text for the one who fights has to follow ToBattle directly in
    // the table.
    btn_fight->SetText(Common::GetText(Texts::ToBattle + fights));
}

// --- the way back ---

void MercenaryMediator::GoBack() {
    // Empties the offer and tests what it was in one step, so the next opening starts with the
    // roster again. This screen closes before the shop opens.
    if (std::exchange(m_offer, nullptr)) {
        Close();
        MercenaryShopMediator::GetInst().OpenDirect();
    } else {
        ResourceMediator::GoBack();
    }
}

void MercenaryMediator::Close(CButton* source) {
    // Only a screen that was open has paused the fight, so closing it twice must not release the
    // pause again.
    const bool wasOpen = IsOpen();
    ResourceMediator::Close(source);
    if (wasOpen) {
        PauseFight(false, *this);
        if (GetCurrentState() != eGameState::Battle) { // whoever was looked at; a fight needs its models again
            NpcFactory::GetInst().ClearAllMemory(false);
            WeaponFactory::GetInst().ClearAllMemory(false);
        }
    }
}

REGISTER_SCREEN(MercenaryMediator);

} // namespace game
