/*
 * Brings a creature of the monster table into battle and drives its looks and frames. Init fetches
 * the row and rolls a rank; row and rank together decide the sort, buff and outline that later
 * steps ask for. Whether there is a summoner changes much of the path: the rank, the AI, the first
 * state and the way it appears, so the summoner has to be set before Init. Hits start a flash that
 * Update lets fade. Most answers about the creature are read from its current row, which a
 * shapeshift replaces.
 */
#include "game/battle/actors/Monster.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

namespace {

// Logs a missing row and returns null, so callers must test the result: Init gives up and
// Shapeshift_after changes nothing.
const MonsterContent* FindRow(uint32_t monsterID) {
    const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(monsterID);
    if (!row) {
        MyLog::LogError(engine::Concat("can't find Monster:", monsterID));
    }
    return row;
}

} // namespace

// What sets one rank apart from another. A buff of 0 means none.
struct Monster::Kind {
    eNpcSortType sortType;
    uint32_t buff;
    engine::Color outline;
};

// A row marked IsBoss wins over the rolled rank, so a shapeshift into a boss row changes the kind
// although m_rank stays. Rare shares the sort ChapterBoss with real bosses, so that sort alone
// does not prove that the row says IsBoss. The null test lets it answer before Init too.
const Monster::Kind& Monster::GetKind() const {
    constexpr engine::Color Gold = DEFINE::MATERIAL_COLOR_HARD_GOLD;
    static constexpr Kind Boss{eNpcSortType::ChapterBoss, 9023, Gold};
    static constexpr Kind Leader{eNpcSortType::LeaderMonster, 9022, Gold};
    static constexpr Kind Elite{eNpcSortType::EliteMonster, 9021, DEFINE::MATERIAL_COLOR_HARD_BLUE};
    static constexpr Kind Rare{eNpcSortType::ChapterBoss, 15001, {1, 0.0863f, 0.0863f, 1}};
    static constexpr Kind Ordinary{eNpcSortType::NormalMonster, 0, {1, 1, 1, 1}};
    if (m_pMonsterLoader && m_pMonsterLoader->IsBoss) {
        return Boss;
    }
    switch (m_rank) {
    case Rank::Leader:
        return Leader;
    case Rank::Elite:
        return Elite;
    case Rank::Rare:
        return Rare;
    default:
        return Ordinary;
    }
}

// --- coming into being ---

void Monster::SetSummonerNpc(CBaseNpc* summoner, SummonerType type) {
    // Needed before Init: a summoner there at that time keeps RollRank from making an elite,
    // leader or rare one.
    m_pSummoner = summoner;
    m_eSummonerType = type;
}

bool Monster::Init(const NpcBirth& birth) {
    m_pMonsterLoader = FindRow(birth.npcType);
    if (!m_pMonsterLoader) {
        return false;
    }
    m_currPhyple = m_pMonsterLoader->PhyleType;
    Weapons().SetWeaponID(static_cast<uint32_t>(m_pMonsterLoader->WeaponID));
    // Needs the row, for IsBoss, and the summoner, so it cannot move further up.
    m_rank = RollRank(birth);
    const FloatList& speeds = m_pMonsterLoader->WalkMoveSpeed;
    // The row lists the speeds the other way round, and missing ones count as 0: {4, 1.5} is
    // passed as 1.5 and 4, {4} as 0 and 4, an empty list as 0 and 0.
    Moving().SetOrigionSpeed(speeds.size() > 1 ? speeds[1] : 0, speeds.empty() ? 0 : speeds[0]);
    NpcBirth more = birth;
    for (const int32_t skill : m_pMonsterLoader->UnactiveSkillList) {
        if (skill != 0) {
            // emplace keeps an entry that is already there: if the birth brings skill 500 at level
            // 3 and the row lists 500 too, it stays at level 3.
            more.extraPassive.emplace(skill, 1);
        }
    }
    return CBaseNpc::Init(more);
}

// Decides by a single roll whether an enemy is something better than ordinary. Bosses, summoned
// creatures, other groups and the four battle types named here are left out before rolling.
// birth.scene is read without a test, so it must be set.
Monster::Rank Monster::RollRank(const NpcBirth& birth) const {
    const int32_t battle = birth.scene->BattleType;
    if (birth.group != eNpcGroup::Evil || m_pMonsterLoader->IsBoss || m_pSummoner || battle == eBattleType::Tower ||
        battle == eBattleType::Challenge || battle == eBattleType::Destiny || battle == eBattleType::PhypleMap) {
        return Rank::Ordinary;
    }
    const float odds = Player().ExtraLeaderOdds() + 1;
    const float roll = engine::Random::Between(0.0f, 100.0f);
    // With no extra odds, odds is 1: a roll up to 0.01 is Rare, up to 0.2 Leader, up to 0.5 Elite.
    // Extra odds of 1 double these limits to 0.02, 0.4 and 1. Without the RedMonster effect a roll
    // of 0.005 falls through and gives a Leader.
    if (roll <= odds * 0.01f && FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::RedMonster) != 0) {
        return Rank::Rare;
    }
    return roll <= odds * 0.2f ? Rank::Leader : roll <= odds * 0.5f ? Rank::Elite : Rank::Ordinary;
}

// --- its body ---

void Monster::CreateNpc(engine::Vector3 position, engine::Quaternion rotation) {
    const MonsterModelContent* const row = m_pMonsterLoader->ModelLoader();
    if (!row) {
        return;
    }
    // Actors of a story stand exactly where they are told to; the others have their position
    // passed through OnGround.
    Body().LoadModel({.model = row->Path,
                      .clips = row->AniPath,
                      .layer = DEFINE::MONSTER_LAYER,
                      .position = NpcGroup() == eNpcGroup::GameStory ? position : ActorBody::OnGround(position, 1),
                      .rotation = rotation});
}

void Monster::LoadAI() {
    NpcAI::SkillDict skills;
    for (const int32_t skill : m_pMonsterLoader->Skilllist) {
        skills.emplace(static_cast<uint32_t>(skill), nullptr);
    }
    if (AI()) {
        // A summoned creature thinks with the same base AI as a mercenary instead of the one in
        // its row, but keeps the row's AIex and skills.
        AI()->SetAI(m_pSummoner ? DEFINE::MERCENARY_BASE_AI_ID : static_cast<uint32_t>(m_pMonsterLoader->BaseAI),
                    m_pMonsterLoader->AIex, skills);
    }
}

void Monster::LoadNpcCompleted(engine::Object& object) {
    CBaseNpc::LoadNpcCompleted(object);
    // Must come before SetLocalScale below, which reads the size back through ModelSize.
    Body().SetModelSize(m_pMonsterLoader->ChangeSize);
    if (const uint32_t buff = GetKind().buff; buff != 0) {
        Buffs().AddBuff(buff, nullptr, nullptr, false);
    }
    if (NpcGroup() == eNpcGroup::Evil) {
        // Enemies alone take the buffs of the player's open tarot cards of these two types, and
        // the buff of the map; a MapBuff of 0 means none.
        for (const auto& card : Account().TarotData()) {
            const int32_t type = card->TarotType();
            if (card->IsOpen() == 1 &&
                (type == eTarotEffectType::MonsterPoison || type == eTarotEffectType::MonsterAddHP)) {
                Buffs().AddBuff(static_cast<uint32_t>(card->TarotKey()), nullptr, nullptr, false);
            }
        }
        if (const SceneContent* const stage = CurrBattleScene()->GetSceneLoader(); stage && stage->MapBuff != 0) {
            Buffs().AddBuff(static_cast<uint32_t>(stage->MapBuff), nullptr, nullptr, false);
        }
    }
    object.GetTransform().SetLocalScale(engine::Vector3(Body().ModelSize()));
    Passives().BornScript(false);
    if (IsBoss()) {
        CMusicManager::GetInst().CreateMusic(DEFINE::BOSS1_BACKGOUND_SOUNDID);
    }
    ApplyLook();
    // A summoned creature and its summoner can pass through each other. One that came by itself
    // starts the half-second timer that IsInBemused asks, and gets a guide.
    if (m_pSummoner) {
        Body().LetPass(*m_pSummoner);
    } else {
        m_bemusedTimer.SetTimer(0.5f);
        Avatar::GetInst().CreateMonsterGuide(*this);
    }
    if (const MonsterModelContent* const row = m_pMonsterLoader->ModelLoader()) {
        Clips().LoadAcnimatorCtrl(row->AniPath);
    }
}

void Monster::BuildAnimator() {
    CBaseNpc::BuildAnimator();
    Body().AllowRagdoll();
    // A summoned creature goes straight to Idle, even if its row has a birth action. One that has
    // neither summoner nor birth action is given no state here.
    if (m_pSummoner) {
        EnterState(eActionState::Idle);
    } else if (GetBirthActID() != 0) {
        EnterState(eActionState::Birth);
    }
}

// Returns the id of the last particle it made, or 0 if the action is unknown, has no effects or
// the scene hides its actors.
uint32_t Monster::PlayBirthAction(uint32_t actionID) {
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(actionID);
    if (!action) {
        return 0;
    }
    Clips().PlayAction(action->ActionName, 1, false, {}, 0.05f);
    for (const int32_t sound : Common::GetSounds(*action)) {
        Signs().CreateSound(static_cast<uint32_t>(sound));
    }
    // In a scene that hides actors the animation and sounds have already started, but particles
    // and the change of material are left out, except for a boss.
    if (CurrBattleScene()->HidesNpc() && !IsBoss()) {
        return 0;
    }
    uint32_t last = 0;
    for (const int32_t effect : Common::GetPlayEffects(*action)) {
        last = Signs().CreateParticle(static_cast<uint32_t>(effect));
    }
    Signs().StartChangeMaterial();
    return last;
}

// --- each frame ---

void Monster::Update() {
    CBaseNpc::Update();
    MonsterBeHitChangeColor();
}

eNpcBehaviour Monster::CheckNpcBehaviour() {
    // Asked before the timer, so a hold on deciding leaves the timer untouched.
    if (Holds().Forbid(&Hold::deciding)) {
        return eNpcBehaviour::GameStory;
    }
    return IsInBemused() ? eNpcBehaviour::None : CBaseNpc::CheckNpcBehaviour();
}

bool Monster::IsInBemused() {
    const bool over = m_bemusedTimer.IsExpired(false);
    if (over) {
        m_bemusedTimer.Release();
    }
    return over;
}

void Monster::SimpleMove(engine::Vector3 direction, float speed) {
    Moving().MoveWalking(direction, speed);
}

void Monster::HpAdded() {
    // The health of one tagged as protected is what the display shows as the city's; others report
    // nothing here.
    if (NpcTag() == DEFINE::PROTECTNPC_OBJECT_TAG) {
        battlePort.BattleInfoMediator.SetCityHp(Health().GetHp(), Health().GetMaxHp());
    }
}

// Row, race, weapon and passives are changed before the base goes on, so whatever it asks of this
// object is answered from the new row. An unknown type leaves everything as it was, and the base
// is not called. The row's passives are added at level 1 and the old ones are not removed here.
void Monster::Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation) {
    if (const MonsterContent* const row = FindRow(uiNpcType)) {
        m_pMonsterLoader = row;
        m_currPhyple = row->PhyleType;
        Weapons().SetWeaponID(static_cast<uint32_t>(row->WeaponID));
        for (const int32_t skill : row->UnactiveSkillList) {
            if (skill != 0) {
                Passives().AddUnActiveSkill(static_cast<uint32_t>(skill), 1);
            }
        }
        CBaseNpc::Shapeshift_after(uiNpcType, position, rotation);
    }
}

// --- its looks ---

bool Monster::Fades() const {
    // A boss fades whatever the setting says; others with a special look do so if OpenMonsterFade
    // allows it. WasStruck uses the same test for the flash.
    return HasSpecialLook() && (IsBoss() || CGameConfig::GetInst().OpenMonsterFade());
}

void Monster::ApplyLook() {
    if (HasSpecialLook()) {
        Looks().SetOutline(GetKind().outline);
    }
    if (!Fades()) {
        return;
    }
    Looks().SetOpacity(0); // its birth shows it, if it has one
    // BuildAnimator skips the birth state for a summoned creature, so like one without a birth
    // action it has to be made visible here, or it would stay at opacity 0.
    if (GetBirthActID() == 0 || m_pSummoner) {
        Looks().Appear(2);
    }
}

void Monster::WasStruck(CBaseNpc& /*attacker*/, const SkillContent* skill) {
    // A flash starts only when none is running, so quick hits in a row do not set it back to full
    // strength.
    if (skill && skill->AffectEffect == eAffectEffect::NegativeEffect && Fades() && m_hitColor == 0) {
        m_hitColor = 1;
    }
}

// The flash loses a share of what is left, by the length of the frame. At 0.02 s a frame the
// factor is 0.9, so 1 becomes 0.9, then 0.81, and drops below 0.01 after 44 frames.
void Monster::MonsterBeHitChangeColor() {
    constexpr float Pace = 5;
    constexpr float Faint = 0.01f;
    if (m_hitColor == 0) {
        return;
    }
    // A frame of 0.2 s or longer would make the factor zero or negative; the lower limit ends the
    // flash at once instead.
    m_hitColor *= std::max(1 - engine::Clock::Delta() * Pace, 0.0f);
    if (m_hitColor <= Faint) {
        m_hitColor = 0;
    }
    // The frame that sets the value to 0 still gets here and clears the flash; from the next one
    // on the early return applies.
    Looks().SetFlash(m_hitColor);
}

void Monster::PlayBehitSound() {
    const MonsterModelContent* const row = m_pMonsterLoader->ModelLoader();
    for (const int32_t sound : row ? row->BehitSoundID : IntList()) {
        Signs().CreateSound(static_cast<uint32_t>(sound));
    }
}

// --- what its rows say ---

eNpcSortType Monster::GetNpcSortType() const {
    return GetKind().sortType;
}

bool Monster::IsKill() const {
    return m_pMonsterLoader->m_bKill;
}

bool Monster::IsHitDown() const {
    return m_pMonsterLoader->IsHitDown;
}

bool Monster::IsBeatFly() const {
    return m_pMonsterLoader->IsBeatFly;
}

std::vector<float> Monster::GetAniMoveSpeed() const {
    const MonsterModelContent* const row = m_pMonsterLoader->ModelLoader();
    return row ? row->AniMoveSpeed : FloatList();
}

bool Monster::MoveBehaviour() const {
    const MonsterModelContent* const row = m_pMonsterLoader->ModelLoader();
    return row && row->MoveBehaviour;
}

// 0 stands for no birth action, also when the model row is missing; BuildAnimator and ApplyLook
// rely on that.
uint32_t Monster::GetBirthActID() const {
    const MonsterModelContent* const row = m_pMonsterLoader->ModelLoader();
    return row ? static_cast<uint32_t>(row->BirthActID) : 0;
}

uint32_t Monster::GetDeadActID() const {
    const MonsterModelContent* const row = m_pMonsterLoader->ModelLoader();
    return row ? static_cast<uint32_t>(row->DeadActID) : 0;
}

void Monster::ForceChangePhyple(int32_t race) {
    // Changes this creature and not its row. The name contains the race, so it has to be
    // refreshed.
    m_currPhyple = race;
    Signs().RefreshName();
}

std::string Monster::GetName() const {
    const std::string name = Common::GetText(m_pMonsterLoader->NpcName);
    const std::string race = Common::GetPhyleString(m_currPhyple);
    // The colour tag encloses the name and not the race: name Wolf and race Beast give
    // "[ffd980]Wolf[-] Beast" with a special look and "Wolf Beast" without.
    return HasSpecialLook() ? "[ffd980]" + name + "[-] " + race : name + " " + race;
}

bool Monster::JudgeGuide() const {
    constexpr float Far = 20;
    // An enemy must be more than 20 away from the hero, measured horizontally; at exactly 20 the
    // answer is no. For other groups the distance does not matter.
    return NpcGroup() != eNpcGroup::Evil ||
           Common::GetHorizontalDis(Body().GetPosition(), Avatar::GetInst().Body().GetPosition()) > Far;
}

} // namespace game
