/*
 * Writes the lines at the edge of the fight and keeps them stacked. UpdateTowerCondition joins the
 * words of StageRules with live numbers from TriggerManager, Avatar and BattleScene; an escort
 * uses the same two labels for mode and wave instead. Below them grows a list of special lines,
 * filled from a used map or by monsters with skills of their own. A change of text or list has to
 * end with Arrange, since positions, scale and the dark ground follow from the printed sizes.
 */
#include "game/screens/battle/StageTexts.hpp"

#include "engine/base/Text.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/loot/DropOdds.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/Common.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/battle/StageRules.hpp"
#include "game/screens/tips/AttrTexts.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"

#include <utility>

namespace game {

namespace {

using engine::Concat;

std::string Time(int32_t seconds) {
    return " (" + Common::TimeToString(std::max(seconds, 0)) + ")";
}

// --- what a stage asks for, and how far it is ---

std::string Goal(const SceneContent& stage) {
    std::string goal = StageRules::Win(stage);
    if (goal.empty()) { // its triggers end it, and its errand tells how
        // The errand is found by the challenge the player is in. The loop does not stop at a hit,
        // so with several the last one counts, and with none the goal stays empty.
        for (const auto& [key, errand] : HolderManager::m_TanxianHolder.GetDict()) {
            goal = errand.ChallengeID == Player().CurrChallengeID ? Common::GetText(errand.Target) : goal;
        }
    }
    return goal;
}

std::string Progress(const std::string& now, int32_t goal) {
    return Concat(" (", now, "\u00A0/\u00A0", goal, ")"); // no line ends within
}

std::string WinProgress(const SceneContent& stage) {
    const TriggerManager& fight = TriggerManager::GetInst();
    const int32_t goal = stage.WinArg.empty() ? 0 : stage.WinArg[0];
    switch (stage.WinCondition) {
    case eBattleWinCondition::Wave:
        return Progress(engine::ToText(fight.CurrWave()), goal);
    case eBattleWinCondition::AppointMonsterNum:
        return Progress(engine::ToText(fight.KillMonsterNum()), goal);
    case eBattleWinCondition::SurvivalTimeLimit:
        return Time(static_cast<int32_t>(fight.GetRemainingTime()));
    case eBattleWinCondition::ComboNum:
        return Progress(engine::ToText(Avatar::GetInst().GetCombo()), goal);
    case eBattleWinCondition::DamagePerHit:
        return Progress(engine::ToText(fight.LastDamage()), goal);
    default:
        return "";
    }
}

// As long whatever it has come to: lines do not jump while it runs.
std::string Running(double number) {
    const std::string text = AttrTexts::Decimal(number);
    return text.find('.') == std::string::npos ? text + ".0" : text;
}

std::string LoseProgress(int32_t condition, int32_t limit) {
    const TriggerManager& fight = TriggerManager::GetInst();
    switch (condition) {
    case eBattleLoseCondition::TimeLimit:
        return Time(static_cast<int32_t>(limit - fight.GetRemainingTime()));
    case eBattleLoseCondition::BehitLimit:
        return Progress(engine::ToText(fight.BeHitNum()), limit);
    case eBattleLoseCondition::AvatarHp:
        // Share is a fraction: 0.5 is shown as 50.0%, next to the whole percent that
        // StageRules::Lose prints for the limit.
        return " (" + Running(Avatar::GetInst().Health().Share() * 100) + "%)";
    case eBattleLoseCondition::MonsterNum:
        return Progress(engine::ToText(BattleScene::GetInst().GetMonsterNum()), limit);
    case eBattleLoseCondition::KillInterval:
        return Progress(Running(fight.KillInterval()), limit);
    default:
        return "";
    }
}

} // namespace

std::string WhatLoses(const SceneContent& stage, int32_t introduction) {
    std::string lose;
    // Conditions and arguments belong together by index, so the shorter list sets the end.
    for (size_t i = 0; i < stage.LoseConditions.size() && i < stage.LoseArgs.size(); ++i) {
        const int32_t condition = stage.LoseConditions[i], limit = stage.LoseArgs[i];
        lose += (i == 0 ? "" : Common::GetText(Texts::Or)) + StageRules::Lose(condition, limit) +
                LoseProgress(condition, limit);
    }
    return Concat("[ff624d]", Common::GetText(introduction), " : ", lose, "[-]");
}

// --- the lines ---

void StageTexts::Clear() {
    ShowMode("");
    lab_battle_wave->SetText("");
    ClearSpecialList();
}

void StageTexts::ShowMode(const std::string& mode) {
    lab_battleMode->SetText(mode);
    Arrange();
}

void StageTexts::SetWave(int32_t wave) {
    // The text is set before ClearSpecialList because that one arranges the labels. Emptying the
    // list with each wave also forgets which monsters were announced, so they are named anew when
    // they come again.
    lab_battle_wave->SetText(Concat(Common::GetText(Texts::Wave), " : [22ff22]", wave, " / 50[-]"));
    ClearSpecialList();
}

// Each label is as high as its text. A long list becomes smaller, so that it ends above the stick.
void StageTexts::Arrange() {
    constexpr float Gap = 12, SpecialLine = 26, Room = 276;
    float y = 0;
    engine::Vector2 words(0); // how far they reach
    // Puts a label below what is already there. An empty one gets a position but no height, so the
    // next takes its place, and words grows only with labels that have a text.
    const auto place = [&](CLabel& label) {
        label.SetLocalPosition({0, -y, 0});
        if (!label.Text().empty()) {
            y += label.LabelSize().y;
            words = {std::max(words.x, label.CalculatePrintedSize().x), y};
        }
    };
    place(*lab_battleMode);
    place(*lab_battle_wave);
    y += Gap;
    place(*lab_monsterSpecialSkill);
    m_specialComponent->SetLocalPosition({0, -y, 0});
    const auto& lines = m_specialComponent->GetList();
    // The list has to end at Room. With y at 60 and 10 lines the scale is (276 - 60) / (26 * 10) =
    // 0.83; with 8 lines it would be 1.04 and is held at 1. An empty list counts as one line,
    // which avoids dividing by zero.
    const float size =
        std::min(1.0f, (Room - y) / (SpecialLine * static_cast<float>(std::max<size_t>(lines.size(), 1))));
    m_specialComponent->SetLocalScale(engine::Vector3(size));
    for (const engine::Ref<CPanel>& line : lines) {
        const auto* const label = line->Get<CLabel>("(Label)special");
        y += SpecialLine * size;
        words = {std::max(words.x, label ? label->CalculatePrintedSize().x * size : 0), y};
    }
    ShowDusk(words);
}

// It fades towards its edges, so it reaches further than the words.
void StageTexts::ShowDusk(engine::Vector2 words) {
    constexpr engine::Vector2 Beyond{1.8f, 1.7f}, Margin{64, 40};
    spr_dusk->SetActive(words.y > 0);
    // Words of 200 by 100 give a sprite of 200 * 1.8 + 64 = 424 by 100 * 1.7 + 40 = 210. It then
    // moves down by half the height of the words, while its x stays as it was.
    spr_dusk->SetSpriteSize(words * Beyond + Margin);
    spr_dusk->SetLocalPosition({spr_dusk->LocalPosition().x, -words.y / 2, 0});
}

void StageTexts::UpdateTowerCondition() {
    const BattleScene& scene = BattleScene::GetInst();
    const SceneContent* const stage = scene.GetSceneLoader();
    const bool tellsWaves = scene.BattleType == eBattleType::Protect;
    // An escort keeps its mode and wave in these labels, so it must not get past here. After the
    // end of the fight the last numbers stay as they are.
    if (!stage || stage->LoseConditions.empty() || tellsWaves || scene.IsGameOver()) {
        return;
    }
    const std::string win = Goal(*stage);
    const std::string toWin =
        win.empty() ? "" : Concat("[45f9f2]", Common::GetText(Texts::ToWin), " : ", win, WinProgress(*stage), "[-]");
    const std::string toLose = WhatLoses(*stage, Texts::YouLoseIf);
    // The texts are built on each call, but the labels are set and everything is measured and
    // placed again only when one of them differs.
    if (lab_battleMode->Text() != toWin || lab_battle_wave->Text() != toLose) {
        lab_battleMode->SetText(toWin);
        lab_battle_wave->SetText(toLose);
        Arrange();
    }
}

void StageTexts::UpdatePhypleSpecial() {
    ClearSpecialList();
    const ItemContent* const map = HolderManager::m_ItemHolder.GetStaticInfo(Player().CurrPhypleMapItemID);
    if (!map) {
        return;
    }
    const SkillUpContent* const about = HolderManager::m_SkillUpHolder.GetStaticInfo(map->ExtraArg);
    if (about) {
        SetSpecialTip(Common::GetText(about->Des));
    }
    // Drops wait here for a partner: three of them give a line "A · B" and, after the loop, a line
    // "C". Other attributes are written at once, so a drop may stand below one that came after it
    // in the map.
    std::string loot; // two things in a line
    for (const auto& [id, value] : Player().CurrPhypleMapData) {
        if (const MapBuffContent* const row = HolderManager::m_MapBuffHolder.GetStaticInfo(id)) {
            const AttrTexts::Line line = AttrTexts::OfMap(*row, value);
            const std::string text = line.name + line.value;
            if (row->ObjType != eMapObjectType::Drop) {
                SetSpecialTip(text);
            } else if (loot.empty()) {
                loot = text;
            } else {
                SetSpecialTip(std::exchange(loot, "") + " · " + text);
            }
        }
    }
    if (!loot.empty()) {
        SetSpecialTip(loot);
    }
    m_specialComponent->RepositionNow();
    Arrange();
}

void StageTexts::SetSpecialSkill(uint32_t monsterID, const std::map<int32_t, int32_t>& skills) {
    std::string names;
    for (const auto& [id, level] : skills) {
        if (const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(id)) {
            names += (names.empty() ? "" : " · ") + Common::GetText(row->SkillName);
        }
    }
    // The order matters: a monster whose skills have no row is turned away before insert, so it is
    // not marked as announced. For an ID already in the set insert reports false, and no second
    // line is added.
    if (names.empty() || !m_extraSkillList.insert(monsterID).second) {
        return;
    }
    lab_monsterSpecialSkill->SetText("[ffe88c]" + Common::GetText(Texts::EnemiesPowers) + "[-]");
    SetSpecialTip("[ffe88c]" + StageRules::MonsterName(static_cast<int32_t>(monsterID)) + "[-] " + names);
    m_specialComponent->RepositionNow();
    Arrange();
}

// Neither places the new line nor arranges the rest: callers add all they have, then call
// RepositionNow and Arrange once.
void StageTexts::SetSpecialTip(const std::string& text) {
    CPanel& line = m_specialComponent->AddItem("component_special_skill");
    if (auto* const label = line.Get<CLabel>("(Label)special")) {
        label->SetText(text);
    }
}

void StageTexts::ClearSpecialList() {
    m_extraSkillList.clear();
    m_specialComponent->ClearItem();
    lab_monsterSpecialSkill->SetText("");
    Arrange();
}

// --- what is found ---

DropBonus CheckDropNumAndRate() {
    const DropOdds odds = FindDropOdds(BattleScene::GetInst().BattleType);
    // The odds of the fight and the luck of the hero multiply, and the usual chance of 1 is taken
    // off: 1.2 * 1.5 - 1 = 0.8, four fifths more often.
    return {odds.count, odds.rate * static_cast<double>(DropLuck()) - 1};
}

} // namespace game
