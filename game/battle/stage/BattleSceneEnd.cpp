// How a battle is won or lost, and what follows.
#include "engine/base/Numbers.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/loot/CDropObjectManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

int32_t AsNumber(std::string_view text) { // also of a text with decimals
    return engine::ToInt32(engine::ParseDouble(text).value_or(0));
}

} // namespace

// --- won ---

void BattleScene::UpdateWinProcess(int32_t condition, const std::string& arg) {
    const SceneContent* const stage = GetSceneLoader();
    if (!stage || stage->WinCondition != condition) {
        return;
    }
    const IntList& limits = stage->WinArg;
    const auto limit = [&](size_t place) { return place < limits.size() ? limits[place] : 0; };
    const bool reached = !limits.empty() && AsNumber(arg) >= limit(0);
    bool won = false;
    switch (condition) {
    case eBattleWinCondition::AppointMonsterNum:
    case eBattleWinCondition::SurvivalTimeLimit:
    case eBattleWinCondition::ComboNum:
    case eBattleWinCondition::DamagePerHit:
        won = reached;
        break;
    case eBattleWinCondition::KillNpc: {
        const auto parts = engine::Split(arg, '$');
        won = parts.size() == 2 && parts[0] != "0" && AsNumber(parts[0]) == limit(0);
        break;
    }
    case eBattleWinCondition::KillAllMonster:
        won = GetMonsterNum() <= 0;
        break;
    case eBattleWinCondition::ProtectNpc: {
        if (limits.size() != 2) {
            MyLog::LogError(engine::Concat("map:", stage->Key, "...appointArgs.Length != 2"));
            return;
        }
        constexpr int32_t WavesKept = 5; // the next attempt begins at one of these
        const int32_t wave = AsNumber(arg);
        if (wave % WavesKept == 1) {
            Account().UpdateWave(Player().CurrChallengeID, wave);
            Account().PaidRevival = 0;
            Say(Texts::ProgressSaved);
        }
        battlePort.BattleInfoMediator.SetWave(wave);
        won = wave == limits[1];
        break;
    }
    default:
        break; // waves only count; such a stage ends by its triggers
    }
    if (won) {
        GameOver(true, true);
    }
}

// --- lost ---

void BattleScene::UpdateLoseProcess(int32_t condition, const std::string& arg) {
    const SceneContent* const stage = GetSceneLoader();
    bool lost = condition == eBattleLoseCondition::AvatarDead; // everywhere
    if (m_bGameOver || !stage || (m_bBattleWin && !lost)) {    // won already: he only has to rise
        return;
    }
    for (size_t i = 0; i < stage->LoseConditions.size() && i < stage->LoseArgs.size(); ++i) {
        lost |= stage->LoseConditions[i] == condition && LoseConditionMet(condition, stage->LoseArgs[i], arg);
    }
    if (lost) {
        m_lostBy = condition;
        GameOver(true, false);
    }
}

bool BattleScene::LoseConditionMet(int32_t condition, int32_t limit, const std::string& arg) const {
    switch (condition) {
    case eBattleLoseCondition::TimeLimit:
    case eBattleLoseCondition::BehitLimit:
    case eBattleLoseCondition::MonsterNum:
    case eBattleLoseCondition::KillInterval:
        return AsNumber(arg) >= limit;
    case eBattleLoseCondition::NpcDead:
        return AsNumber(arg) == limit;
    case eBattleLoseCondition::AvatarHp:
        return Avatar::GetInst().Health().Share() < limit / 10000.0;
    default:
        return false;
    }
}

bool BattleScene::MayGoOn() const {
    constexpr double LeastTime = 10; // seconds in which somebody may still win
    constexpr int32_t NextWave = 4;  // enemies who may come as soon as he stands
    const SceneContent* const stage = GetSceneLoader();
    for (size_t i = 0; stage && i < stage->LoseConditions.size() && i < stage->LoseArgs.size(); ++i) {
        const int32_t condition = stage->LoseConditions[i], limit = stage->LoseArgs[i];
        const bool tooLate = condition == eBattleLoseCondition::TimeLimit &&
                             TriggerManager::GetInst().GetRemainingTime() > limit - LeastTime;
        const bool tooMany = condition == eBattleLoseCondition::MonsterNum && GetMonsterNum() + NextWave >= limit;
        if (tooLate || tooMany) {
            return m_bBattleWin; // the last enemy fell after him
        }
    }
    return true;
}

// --- and over ---

void BattleScene::GameOver(bool over, bool success) {
    m_bBattleWin |= success; // also after a defeat: it counts once the hero is back
    if (m_bGameOver && over) {
        return;
    }
    m_bGameOver = over;
    m_bSuccess = success;
    if (over) {
        Account().PaidRevival = 0;
        EntryPrice::Take();
        battlePort.BattleInfoMediator.SetHpWarning(false);
        TriggerManager::GetInst().PauseAlltrigger(true); // how it is told takes no time from whoever is revived
    }
    for (CBaseNpc* const npc : GetNpcs()) {
        ReleaseGrabbed(*npc); // who is paused now would never let go
    }
    if (!over) {
        PlayMusic();
        PauseAllNpc(false, this);
        TriggerManager::GetInst().AvatarIsBack();
        if (m_bBattleWin) { // the last enemy fell after him: what he has paid for is his before he stands
            Account().PaidRevival = 0;
            GrantWin();
        }
        return;
    }
    CMusicManager::GetInst().CreateMusic(success ? DEFINE::BATTLE_WIN_SOUNDID : DEFINE::BATTLE_LOSS_SOUNDID);
    success ? Win() : Lose();
}

void BattleScene::PlayMusic() const {
    const SceneInfoContent* const place = SceneLoaderInfo();
    if (m_bGameOver || !place) {
        return; // the end has its own
    }
    const bool boss =
        std::ranges::any_of(GetNpcs(), [](const CBaseNpc* npc) { return npc->IsBoss() && !npc->IsDead(); });
    CMusicManager::GetInst().CreateMusic(boss ? DEFINE::BOSS1_BACKGOUND_SOUNDID : place->MusicTypeID);
}

void BattleScene::Win() {
    battlePort.BattleInfoMediator.Close();
    Avatar& hero = Avatar::GetInst();
    hero.Body().SetFootEffect(false);
    hero.Buffs().AddBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID, nullptr, nullptr, false);
    hero.Aim().SetCurrTarget(nullptr);
    hero.SetTrusteeship(false);
    UIManager::GetInst().CloseAllWnd(false);
    FlywordMediator::GetInst().Open(); // what the last one leaves is seen as well
    hero.Looks().Appear(1);
    hero.Body().ShowNpc(true);

    // The last enemy falls, and what lies there comes to the hero. Then the result is told.
    constexpr float LastFall = 1.9f;
    const SceneContent& stage = *GetSceneLoader();
    const bool isHunt = stage.WinCondition == eBattleWinCondition::KillNpc && !stage.WinArg.empty();
    CBaseNpc* const boss = isHunt ? GetNpcTrans(static_cast<uint32_t>(stage.WinArg[0])) : nullptr;
    if (boss && boss->IsDead() && boss->Body().Model()) {
        ShowKilledBoss(*boss);
    }
    BannerMediator::Wait(LastFall + 1); // the result lets them wait longer
    GrantWin();
    CDropObjectManager::GetInst().ComeToHim();
    BrioCallBackManager::GetInst().AddCallBack(LastFall, [this] { // ends with the battle
        CDropObjectManager::GetInst().GiveRest();
        BootyShow();
    });
}

// Once.
void BattleScene::GrantWin() {
    if (!std::exchange(m_isWinGranted, true)) {
        battlePort.BattleResultWinMediator.Grant();
    }
}

// The camera sees how he falls, and goes back to the hero. Everybody else stands still meanwhile.
void BattleScene::ShowKilledBoss(CBaseNpc& boss) {
    constexpr float Fall = 1.3f, Back = 0.5f; // seconds
    CCamera& camera = CCamera::GetInst();
    camera.Unlock();
    camera.Lock(this);
    camera.PauseOtherCameraEffect(eCAMERATYPE::CAMERA_TYPE_SPECIAL_DESRIBE, this);
    Avatar::GetInst().EnterState(eActionState::Idle);
    StopAllNpcSimpleMove(true, this);
    const auto follow = [this](const CBaseNpc& npc) {
        CCamera::GetInst().SetCameraEffect(
            CameraID(), this, {},
            {.target = npc.Body().Model(), .follow = eCAMERAFOLLOW::SMOOTH, .effectTimeScale = false});
    };
    follow(boss);
    BrioCallBackManager& callbacks = BrioCallBackManager::GetInst();
    callbacks.AddCallBack(Fall, [follow] { follow(Avatar::GetInst()); });
    callbacks.AddCallBack(Fall + Back, [this] {
        CCamera::GetInst().Unlock();
        StopAllNpcSimpleMove(false, this);
    });
}

void BattleScene::Lose() {
    CCamera& camera = CCamera::GetInst();
    camera.Unlock(); // a boss may be shown just now, and the defeat is told behind its effects
    camera.SetCameraEffect(DEFINE::CAMERA_AVATER_DIE_BULLETTIME, nullptr, [this] {
        CCamera::GetInst().SetCameraEffect(DEFINE::CAMERA_AVATER_DIE_BACK, nullptr, [this] { BootyShow(); });
    });
    camera.SetCameraEffect(DEFINE::CAMERA_AVATER_DIE_DARK);
}

void BattleScene::BootyShow() {
    if (!m_bGameOver || std::exchange(m_bBootyShow, true)) {
        return;
    }
    PauseAllNpc(true, this); // until the hero is back
    m_bSuccess ? battlePort.BattleResultWinMediator.Open() : battlePort.BattleResultLoseMediator.Open();
}

void BattleScene::GiveLoot() const {
    for (CBaseNpc* const npc : GetNpcs()) {
        if (auto* const monster = dynamic_cast<Monster*>(npc)) {
            monster->PayLoot();
        }
    }
    CDropObjectManager::GetInst().GiveRest();
}

} // namespace game
