/*
 * Keeps the actors of a battle and drives them once a frame. Creation puts most actors on a
 * waiting list and removal only notes an index; Update works through both lists after the
 * registered actors have moved, so the main table does not change under that loop. Actors of the
 * story group have a table of their own, which they enter at once. Triggers ask this scene for
 * monsters and are told the new number in return. Whatever stops the battle is recorded together
 * with who asked for it, and ends when the last asker takes it back.
 */
#include "game/battle/stage/BattleScene.hpp"

#include "engine/base/Text.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Ghost.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/actors/Pet.hpp"
#include "game/battle/actors/SkillNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/loot/CDropObjectManager.hpp"
#include "game/battle/stage/HeroInSight.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/picture/PictureEffects.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/notices/BannerMediator.hpp"

namespace game {

// --- its life ---

void BattleScene::Init(uint32_t uiSceneID) {
    CBaseScene::Init(uiSceneID);
    InitForver();
    ChangeBattleSpeed = false;
    m_wantsNoSummons = CGameConfig::GetInst().ForbidSummon();
}

void BattleScene::Reuse() {
    CBaseScene::Reuse();
    m_nIndex = 0;
    m_npcDict.Clear();
    m_npcAddList.clear();
    m_npcDeleteList.clear();
    m_gameStoryNpc.Clear();
    // Pause and PauseAllNpc judge by this list whether anything still stands. An entry left from
    // an earlier battle would keep the clock or the triggers stopped.
    m_holds.clear();
    m_hideNpc = false;
    m_bGameOver = false;
    m_bBattleWin = false;
    m_isWinGranted = false;
    m_lostBy = 0;
    m_protectNpc = nullptr;
}

void BattleScene::LoadSceneCompleted(engine::Object* root) {
    CBaseScene::LoadSceneCompleted(root);
    battlePort.HpFrameMediator.SetCamera(CCamera::GetInst().GetCamera());
    FlywordMediator::GetInst().SetCamera(CCamera::GetInst().GetCamera());
    ActorMoving::ResetNpcCollision();
    // The clock is shared between battles and may have been left standing by the last one.
    FightClock::Pause(false);
    if (const SceneContent* const stage = GetSceneLoader()) {
        TriggerManager::GetInst().EnterWorld(stage->ConfigName);
    }
    CDropObjectManager::GetInst().Init();
}

void BattleScene::Update() {
    CBaseScene::Update();
    // After the end no trigger runs any more, while the actors below are still updated.
    if (!m_bGameOver) {
        TriggerManager::GetInst().Update();
    }
    // Walks over a copy of the registered actors. One that is created during this loop is
    // registered further down and gets its first update in the next frame.
    for (CBaseNpc* const npc : GetNpcs()) {
        npc->Update();
    }
    KeepHeroInSight(*this);
    // Leaving comes before coming: if an index is in both lists, the old actor is released and the
    // new one then takes the place. The other way round the newcomer would be removed.
    ReleaseLeaving();
    RegisterComing();
    for (const auto& [index, npc] : m_gameStoryNpc) {
        npc->Update();
    }
    // Repeated each frame while hiding is on, which also covers actors that have come since.
    if (m_hideNpc) {
        HideNpcExceptBoss(true); // bodies and weapons may have arrived
    }
    CDropObjectManager::GetInst().Update();
    CGameConfig::GetInst().CheckFrame();
}

void BattleScene::ReleaseLeaving() {
    // The list is taken out first, so a removal asked for during a release waits for the next
    // frame.
    for (const uint32_t index : std::exchange(m_npcDeleteList, {})) {
        auto& table = m_npcDict.Contains(index) ? m_npcDict : m_gameStoryNpc;
        const NpcPtr* const npc = table.Find(index);
        // An index that was noted twice is no longer found the second time and is passed over.
        if (!npc) {
            continue;
        }
        // The registered actors must drop it from their sight while it still exists; only then is
        // it released and taken from its table.
        for (CBaseNpc* const other : GetNpcs()) {
            other->Sight().RemoveRangeNpc(**npc);
        }
        (*npc)->Release(eObjectDestroyType::Memory);
        table.Remove(index);
    }
}

void BattleScene::RegisterComing() {
    for (NpcPtr& npc : std::exchange(m_npcAddList, {})) {
        // Read before the move below, after which npc no longer holds the actor. An entry already
        // under this index makes way for the new one.
        const uint32_t index = npc->Index();
        m_npcDict.Remove(index);
        m_npcDict.Add(index, std::move(npc));
    }
}

void BattleScene::Release() {
    // Comes first, while the battle's type and its actors are still there; both are gone a few
    // lines below.
    GiveLoot();
    CBaseScene::Release();
    Account().PaidRevival = 0;
    m_bBootyShow = false;
    BattleType = eBattleType::None;
    // Reaches the waiting and the story actors too, so each is released before the containers are
    // emptied.
    ForEachNpc([](CBaseNpc& npc) { npc.Release(eObjectDestroyType::Memory); });
    m_npcDict.Clear();
    m_npcAddList.clear();
    m_npcDeleteList.clear();
    m_gameStoryNpc.Clear();
    TriggerManager::GetInst().Release();
    CDropObjectManager::GetInst().Release();
    CGameConfig::GetInst().ClearOuttimeQueue();
    BrioCallBackManager::GetInst().ClearCallBack();
    battlePort.BattleInfoMediator.ClearSpecialList();
    battlePort.BattleGetItemMediiator.Release();
    FlywordMediator::GetInst().DropItems().ClearItem();
}

// --- who comes and goes ---

Avatar* BattleScene::CreateAvatar() {
    const uint32_t index = GetEmptyIndex();
    const engine::Object* const born = FindTrigger("born");
    const engine::Ref<AvatarData>& record = Player().MyAvatarData;
    // A map without an object "born", or a player without a record, gets no hero; the caller must
    // expect null.
    if (!born || !record) {
        return nullptr;
    }
    // The hero is not made here: it is one shared instance that is initialised again for each
    // battle, then waits for registration like the others.
    Avatar& hero = Avatar::GetInst();
    hero.Init({.scene = this,
               .index = index,
               .npcType = static_cast<uint32_t>(record->PlayerID()),
               .group = eNpcGroup::Justice,
               .level = record->Level(),
               .sort = eNpcSort::Avatar,
               .tag = DEFINE::AVATAR_OBJECT_TAG,
               .position = born->GetTransform().Position(),
               .rotation = born->GetTransform().Rotation()});
    m_npcAddList.emplace_back(&hero);
    return &hero;
}

void BattleScene::CreateGhost(float factor, float seconds, eNpcGroup group, engine::Vector3 position,
                              engine::Quaternion rotation) {
    auto ghost = std::make_unique<Ghost>(Avatar::GetInst(), factor, seconds);
    const AvatarData& record = Hero();
    // Kind and level come from the hero's own record; the caller decides on strength, side and
    // place.
    ghost->Init({.scene = this,
                 .index = GetEmptyIndex(),
                 .npcType = static_cast<uint32_t>(record.PlayerID()),
                 .group = group,
                 .level = record.Level(),
                 .sort = eNpcSort::Ghost,
                 .tag = DEFINE::AVATAR_OBJECT_TAG,
                 .position = position,
                 .rotation = rotation});
    ghost->SetTrusteeship(true);
    AddNpc(std::move(ghost));
}

Monster* BattleScene::CreateMonster(const MonsterBirth& birth) {
    auto made = std::make_unique<Monster>();
    // Stays valid after made is moved or released below, because the monster itself does not move
    // in memory.
    Monster& monster = *made;
    // What is set from here on must be in place before Init runs.
    monster.SetTrusteeship(true);
    monster.SetSummonerNpc(birth.summoner, birth.summoner ? SummonerType::Normal : SummonerType::None);
    monster.AllySkillupInfo = birth.skillupInfo;
    monster.BornArea = birth.bornArea;
    const bool born = monster.Init({.scene = this,
                                    .index = GetEmptyIndex(),
                                    .npcType = birth.npcType,
                                    .group = birth.group,
                                    .level = birth.level,
                                    .sort = eNpcSort::Monster,
                                    .tag = birth.tag,
                                    .position = birth.position,
                                    .rotation = birth.rotation,
                                    .extraAI = birth.extraAI,
                                    .extraPassive = birth.extraSkills});
    if (BattleType != eBattleType::PhypleMap) {
        battlePort.BattleInfoMediator.SetSpecialSkill(birth.npcType, birth.extraSkills);
    }
    // The monster is destroyed with made. It has not entered a list, so nothing has to be undone
    // there.
    if (!born) {
        return nullptr;
    }
    // Story actors skip the waiting list and the count, which takes in the Evil group alone.
    if (birth.group == eNpcGroup::GameStory) {
        m_gameStoryNpc.Add(monster.Index(), NpcPtr(made.release()));
    } else {
        AddNpc(std::move(made));
        // The newcomer is counted although it still waits, so the triggers hear the new number at
        // once.
        UpdateMonsterNum();
    }
    return &monster;
}

// Fights on the summoner's side and starts where the summoner stands. Null if Init fails.
Mercenary* BattleScene::CreateMercenary(const engine::Ref<MercenaryData>& data, CBaseNpc& summoner) {
    auto made = std::make_unique<Mercenary>(data, summoner);
    Mercenary& mercenary = *made;
    mercenary.SetTrusteeship(true);
    if (!mercenary.Init({.scene = this,
                         .index = GetEmptyIndex(),
                         .npcType = static_cast<uint32_t>(data->MercenaryID()),
                         .group = summoner.NpcGroup(),
                         .level = data->Level(),
                         .sort = eNpcSort::Mercenary,
                         .tag = DEFINE::UNTAGGED_OBJECT_TAG,
                         .position = summoner.Body().GetPosition()})) {
        return nullptr;
    }
    AddNpc(std::move(made));
    return &mercenary;
}

// Despite its name the pet belongs to the Justice group and goes through the waiting list, not
// into the story table.
Pet* BattleScene::CreateGameStoryPet(uint32_t petID, engine::Vector3 position) {
    auto made = std::make_unique<Pet>();
    Pet& pet = *made;
    if (!pet.Init({.scene = this,
                   .index = GetEmptyIndex(),
                   .npcType = petID,
                   .group = eNpcGroup::Justice,
                   .sort = eNpcSort::Pet,
                   .tag = DEFINE::UNTAGGED_OBJECT_TAG,
                   .position = position})) {
        return nullptr;
    }
    AddNpc(std::move(made));
    return &pet;
}

// Takes over ownership: release() hands the bare pointer to the list's own pointer type.
void BattleScene::AddNpc(std::unique_ptr<CBaseNpc> npc) {
    m_npcAddList.emplace_back(npc.release());
}

// Only a note. The actor can still be found and is still visited until ReleaseLeaving runs, so
// pointers to it hold for the rest of the actors' loop.
void BattleScene::RemoveNpc(uint32_t index) {
    m_npcDeleteList.push_back(index);
}

// --- who is there ---

template <class Function>
void BattleScene::ForEachNpc(const Function& function) const {
    for (const auto& [index, npc] : m_npcDict) {
        function(*npc);
    }
    // Goes by index because the function may create actors: the list may then grow and move, which
    // would break iterators. Those added meanwhile are visited as well. The two tables must not
    // change during the walk.
    for (size_t i = 0; i < m_npcAddList.size(); ++i) {
        function(*m_npcAddList[i]);
    }
    for (const auto& [index, npc] : m_gameStoryNpc) {
        function(*npc);
    }
}

CBaseNpc* BattleScene::GetNpc(uint32_t index) const {
    if (const NpcPtr* const npc = m_npcDict.Find(index)) {
        return npc->get();
    }
    // An actor can thus be found by its index as soon as it is created, before it is registered.
    const auto waiting = std::ranges::find(m_npcAddList, index, [](const NpcPtr& npc) { return npc->Index(); });
    if (waiting != m_npcAddList.end()) {
        return waiting->get();
    }
    const NpcPtr* const npc = m_gameStoryNpc.Find(index);
    return npc ? npc->get() : nullptr;
}

std::vector<CBaseNpc*> BattleScene::GetNpcsByID(uint32_t npcType) const {
    std::vector<CBaseNpc*> list;
    ForEachNpc([&](CBaseNpc& npc) {
        if (npc.NpcType() == npcType && npc.NpcSort() != eNpcSort::SkillNpc) {
            list.push_back(&npc);
        }
    });
    return list;
}

// The first in the order of ForEachNpc: registered, then waiting, then story. Dead ones are not
// left out.
CBaseNpc* BattleScene::GetNpcTrans(uint32_t npcType) const {
    const std::vector<CBaseNpc*> all = GetNpcsByID(npcType);
    return all.empty() ? nullptr : all.front();
}

// Registered actors only. The list is a copy, so the caller may walk over it while others are
// being added.
std::vector<CBaseNpc*> BattleScene::GetNpcs() const {
    std::vector<CBaseNpc*> list;
    for (const auto& [index, npc] : m_npcDict) {
        list.push_back(npc.get());
    }
    return list;
}

// Does not look at the waiting list: a mercenary is found only after RegisterComing has run.
Mercenary* BattleScene::GetMercenary() const {
    for (const auto& [index, npc] : m_npcDict) {
        if (auto* const mercenary = dynamic_cast<Mercenary*>(npc.get())) {
            return mercenary;
        }
    }
    return nullptr;
}

// The living of the Evil group, monsters and ghosts, with those still waiting. A trigger compares
// this with the stage's maximum before it brings more.
int32_t BattleScene::GetMonsterNum() const {
    int32_t count = 0;
    ForEachNpc([&](const CBaseNpc& npc) {
        const bool counts = npc.NpcSort() == eNpcSort::Monster || npc.NpcSort() == eNpcSort::Ghost;
        count += counts && npc.NpcGroup() == eNpcGroup::Evil && !npc.IsDead() ? 1 : 0;
    });
    return count;
}

void BattleScene::UpdateMonsterNum() {
    const int32_t count = GetMonsterNum();
    TriggerManager::GetInst().UpdateMonsterNum(count);
    UpdateLoseProcess(eBattleLoseCondition::MonsterNum, engine::ToText(count));
}

std::vector<CBaseNpc*> BattleScene::GetSouLinkNpcs() const {
    std::vector<CBaseNpc*> linked = GetNpcs();
    std::erase_if(linked, [](const CBaseNpc* npc) { return !npc->Buffs().IsSoulLink(); });
    return linked;
}

// --- standing still ---

void BattleScene::HoldAll(bool held, const Hold& hold, const void* who) {
    // Any equal entry goes first, so the same hold from the same asker is kept once and one call
    // takes it back, however often it was given.
    std::erase(m_holds, GivenHold{hold, who});
    if (held) {
        m_holds.push_back({hold, who});
    }
    ForEachNpc([&](CBaseNpc& npc) { held ? npc.Holds().Give(hold, who) : npc.Holds().TakeBack(hold, who); });
}

void BattleScene::Pause(bool pause, const void* who) {
    HoldAll(pause, HeldBy::Pause, who);
    // Asked of the list and not of the argument: if two askers have paused and one lets go, the
    // other's entry remains and the clock stays stopped.
    const bool stands = std::ranges::find(m_holds, HeldBy::Pause, &GivenHold::hold) != m_holds.end();
    FightClock::Pause(stands);
    BrioCallBackManager::GetInst().Pause(stands);
    CParticleManager::GetInst().Pause(stands);
}

void BattleScene::PauseAllNpc(bool pause, const void* who) {
    HoldAll(pause, HeldBy::Story, who);
    const bool waits = std::ranges::find(m_holds, HeldBy::Story, &GivenHold::hold) != m_holds.end();
    // Once the battle is over the triggers stay paused, even when the last story hold is taken
    // back.
    TriggerManager::GetInst().PauseAlltrigger(waits || m_bGameOver);
}

void BattleScene::StopAllNpcSimpleMove(bool stop, const void* who) {
    HoldAll(stop, HeldBy::Fall, who);
}

void BattleScene::HideNpcExceptBoss(bool hide) {
    m_hideNpc = hide;
    ForEachNpc([&](CBaseNpc& npc) {
        if (!npc.IsBoss()) {
            npc.Body().ShowNpc(!hide);
        }
    });
}

void BattleScene::ShowBoss(CBaseNpc& boss, uint32_t cameraEffect) {
    constexpr float Look = 1.8f; // seconds
    CCamera& camera = CCamera::GetInst();
    // The game's end is tested first, so no lock is taken that nobody would give back.
    if (m_bGameOver || !camera.Lock(this)) {
        return; // the end is told, or somebody else tells something
    }
    // Copied into the callback below, so it must not refer to locals of this call. The boss serves
    // there as a mere key that matches the hold to its return and is not followed, so it may have
    // gone by then.
    const auto hold = [this, who = &boss](bool held) {
        HideNpcExceptBoss(held);
        if (FogOfWarStatic* const clouds = FogOfWarStatic::OfScene()) { // from the ground nothing but them is seen
            clouds->SetEnabled(!held);
        }
        // Not Pause, which would also stop BrioCallBackManager, and with it the callback that ends
        // this show.
        PauseAllNpc(held, who);
    };
    hold(true);
    BannerMediator::Wait(Look + 1);
    camera.PauseAllCameraEffect(this);
    camera.SetCameraEffect(cameraEffect, this, {},
                           {.target = boss.Body().Model(), .bodyHeight = boss.Body().FBodyHeight()});
    BrioCallBackManager::GetInst().AddCallBack(Look, [this, hold] { // ends with the battle
        hold(false);
        // The lock is given back in the callback of the camera's way back, not when the hold ends.
        // Until then another ShowBoss finds the camera taken and returns.
        CCamera::GetInst().SetCameraEffect(DEFINE::CAMERA_BOSS_BACK, this, [] { CCamera::GetInst().Unlock(); },
                                           {.target = Avatar::GetInst().Body().Model(), .lockObject = this});
    });
}

} // namespace game
