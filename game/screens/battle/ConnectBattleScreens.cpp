/*
 * Fills the slots of battlePort with small functions that pass each call on to the screen
 * concerned. The fight can thus drive its screens while knowing only the port. The functions
 * capture nothing and ask for the singleton anew at each call, so no pointer to a screen or a part
 * of it is kept here. Parts that may be absent are tested first, and a call for an absent part is
 * dropped.
 */
#include "game/screens/battle/ConnectBattleScreens.hpp"

#include "game/battle/BattlePort.hpp"
#include "game/screens/battle/BattleGetItemMediiator.hpp"
#include "game/screens/battle/BattleHpWarning.hpp"
#include "game/screens/battle/BattleInfoMediator.hpp"
#include "game/screens/battle/BattleResultLoseMediator.hpp"
#include "game/screens/battle/BattleResultWinMediator.hpp"
#include "game/screens/battle/HpFrameMediator.hpp"
#include "game/screens/hero/PlayerInfoMediator.hpp"

namespace game {

namespace {

BattleInfoMediator& Screen() {
    return BattleInfoMediator::GetInst();
}

// Skills, their cooldowns and the roll's go to the pad. What arrives while there is no pad is not
// stored for later.
void ConnectPad() {
    auto& slots = battlePort.SkillBarMediator;
    slots.BindSkill = [](const auto& skills) {
        if (SkillBarMediator* const pad = Screen().SkillBar()) {
            pad->BindSkill(skills);
        }
    };
    slots.SetSkillCD = [](uint32_t skillID, int32_t seconds) {
        if (SkillBarMediator* const pad = Screen().SkillBar()) {
            pad->SetSkillCD(skillID, seconds);
        }
    };
    slots.SetRollCD = [](int32_t seconds) {
        if (SkillBarMediator* const pad = Screen().SkillBar()) {
            pad->SetRollCD(seconds);
        }
    };
}

// Most of these go straight to the battle screen. The combo counter is a part of it that can be
// absent, so its two slots test for it first.
void ConnectInfo() {
    auto& slots = battlePort.BattleInfoMediator;
    slots.SetSpecialSkill = [](uint32_t npcType, const auto& skills) { Screen().SetSpecialSkill(npcType, skills); };
    slots.ClearSpecialList = [] { Screen().ClearSpecialList(); };
    slots.SetCityHp = [](int64_t hp, int64_t maxHp) { Screen().SetCityHp(hp, maxHp); };
    slots.CreateComboWord = [](int32_t combo) {
        if (ComboCounter* const counter = Screen().Combo()) {
            counter->CreateComboWord(combo);
        }
    };
    slots.OnComboBreakFinish = [] {
        if (ComboCounter* const counter = Screen().Combo()) {
            counter->OnComboBreakFinish();
        }
    };
    slots.SetWave = [](int32_t wave) { Screen().SetWave(wave); };
    slots.ShowStartTween = [] { Screen().ShowStartTween(); };
    slots.SetMercenaryHp = [](float share) { Screen().SetMercenaryHp(share); };
    slots.SetMercenaryLevel = [](int32_t level) { Screen().SetMercenaryLevel(level); };
    slots.SetLeftTimeText = [](int32_t seconds) { Screen().SetLeftTimeText(seconds); };
    // The warning has a mediator of its own and does not depend on the battle screen.
    slots.SetHpWarning = [](bool warn) { BattleHpWarning::GetInst().Warn(warn); };
    slots.Close = [] { Screen().Close(); };

    auto& portrait = battlePort.BattleRoleMediator;
    portrait.SetHPValue = [](int64_t hp, int64_t maxHp) {
        // Both conditions are needed: the role is asked for only while the screen is open, and
        // even then it may be null.
        if (RoleMediator* const role = Screen().IsOpen() ? Screen().Role() : nullptr) {
            role->SetHPValue(hp, maxHp);
        }
        // Outside the test, so the player's panel follows each change of health even when the
        // battle screen is closed. The energy slot below does no such thing.
        PlayerInfoMediator::GetInst().UpdateHpAndMp();
    };
    portrait.SetEnergyValue = [](int32_t mp, int32_t maxMp) {
        if (RoleMediator* const role = Screen().IsOpen() ? Screen().Role() : nullptr) {
            role->SetEnergyValue(mp, maxMp);
        }
    };
}

// Bars over the actors' heads. The panel an actor receives through its answer is the one it later
// hands back to UpdatePosition and RemoveItem.
void ConnectBars() {
    auto& slots = battlePort.HpFrameMediator;
    slots.AddHpFrame = [](eNpcSortType rank, auto answer) {
        // The answer is moved on, as it may have to wait in the mediator until the panel exists.
        HpFrameMediator::GetInst().AddHpFrame(rank, std::move(answer));
    };
    slots.UpdatePosition = [](CPanel& panel, engine::Vector3 place) {
        HpFrameMediator::GetInst().UpdatePosition(panel, place);
    };
    slots.RemoveItem = [](CPanel& panel) { HpFrameMediator::GetInst().RemoveItem(&panel); };
    slots.SetCamera = [](engine::Camera* camera) { HpFrameMediator::GetInst().SetCamera(camera); };
}

} // namespace

// Has to run before the fight first uses the slots set here. Running it again merely assigns the
// same functions once more.
void ConnectBattleScreens() {
    ConnectPad();
    ConnectInfo();
    ConnectBars();
    battlePort.BattleGetItemMediiator.AddItemList = [](int32_t itemID, uint8_t quality, int32_t count) {
        BattleGetItemMediiator::GetInst().AddItemList(itemID, quality, count);
    };
    // Granting and showing are separate slots, so the fight decides when each of them happens.
    battlePort.BattleResultWinMediator.Grant = [] { BattleResultWinMediator::GetInst().Grant(); };
    battlePort.BattleResultWinMediator.Open = [] { BattleResultWinMediator::GetInst().Open(); };
    battlePort.BattleResultLoseMediator.Open = [] { BattleResultLoseMediator::GetInst().Open(); };
    // Release empties the list of items through Clear; it does not call Close.
    battlePort.BattleGetItemMediiator.Release = [] { BattleGetItemMediiator::GetInst().Clear(); };
}

} // namespace game
