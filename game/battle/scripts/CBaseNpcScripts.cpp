// What scripts ask of an actor: the conditions that it can meet, and the actions that it carries out. Arguments are
// fields separated by "$", and by "~" inside one; an action whose fields are missing does not happen.
//
//   2002 NPC_DropItem                item~count$item~count…   one of them is drawn
//   2003 NPC_AddAura                 aura
//   2004 NPC_AddAlly                 monster$seconds           0 seconds: it stays
//   2005 NPC_UseSkill                skill$before              only while it uses the skill "before"; 0 always
//   2006 NPC_ChangeMaterial          material$seconds
//   2007, 2008 NPC_AddBuff, DelBuff  buff
//   2009 NPC_SkillHit                skill                     strikes where the actor stands
//   2010 NPC_PlayEffectAtMouse       effect
//   2012 NPC_IgoneCollider           seconds
//   2013 NPC_Stealth                 delay$seconds$more seconds$fade
//   2014 NPC_AttriDamage             attribute set
//   2015 NPC_SkillHitResult          1 leaps to whoever is hit; 2$least$largest distance leaps near him
//   2016 NPC_SkillHitWithoutTarget   1$place$skill$seconds leaves the skill there (1 user, 2 target); 2$seconds ends it
//   2017 NPC_CreateSkillNpc          skill$seconds$place       0 where the actor stands, 1 at its target
//   2020 NPC_BeHitBySkill            skill
//   2021 NPC_ChangePhyple            race
//   2022 NPC_DropObject              41900101$least~most$times
//   2101, 2102 NPC_AddHP_Percent, Value     amount$effect      below 0 it hurts
//   2106 NPC_AddHP_Current_Percent   percent$effect
//   2103, 2104 NPC_AddMP_Value, Percent     amount
//   2107 CreateGhost                 strength in ten-thousandths$seconds$side
//   2109 RandomSkill                 skill$skill…
//   2110, 2112 AddBuffToNpc, DelBuffToNpc   monster~buff
//   2111 ChangeHpToNpc               monster~1~health or monster~2~ten-thousandths
//   9001 Other_DelayDoScript         seconds$script
//   9002 Other_ProbabilityDoScript   percent$script
//   9003 Other_CountDoScript         times$seconds$script
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/Camera.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/actors/SkillNpc.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/loot/CDropObjectManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/Damage.hpp"
#include "game/battle/scripts/ScriptFields.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/SkillStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

using engine::Ref;
using ScriptManager::bCheckSign;
using ScriptManager::RequestScript;

// What an action is given to work with. The references hold just while DoScriptResult runs, so an
// action that hands work to Later must copy what it needs, as DelayScript and CountScript do.
struct Call {
    CBaseNpc& npc;
    const ScriptContent& script;
    const ScriptRequest& request;
    ScriptFields fields;
};
using Action = void (*)(const Call& call);

// Runs it after so many seconds of the fight, if the actor is still there. What the hero takes out of his bag begins
// while the fight is paused.
template <class Function>
void Later(CBaseNpc& npc, float seconds, Function function) {
    constexpr float Frame = 0.05f;
    // The callback and the fight keep different clocks, so the due time is kept in fight time. If
    // just 1 of 3 seconds of the fight has passed when the callback comes, 2 are left and it is
    // set again. A rest of up to 0.05 seconds counts as over, which avoids one more round for a
    // rounding error.
    const auto run = [self = Ref<CBaseNpc>(&npc), due = FightClock::Now() + static_cast<double>(seconds), function] {
        const auto left = static_cast<float>(due - FightClock::Now());
        if (self && left > Frame) {
            Later(*self, left, function);
        } else if (self) {
            function(*self);
        }
    };
    BrioCallBackManager::GetInst().AddCallBack(seconds, run);
}

bool IsHero(const CBaseNpc& npc) {
    return npc.NpcSort() == eNpcSort::Avatar;
}

// Ghosts cannot summon, so a ghost that runs its owner's scripts does not multiply. The scene's
// ban binds the Justice group alone.
bool MaySummon(const CBaseNpc& npc) {
    return npc.NpcSort() != eNpcSort::Ghost &&
           !(npc.NpcGroup() == eNpcGroup::Justice && npc.CurrBattleScene()->IsForbidSummon());
}

// The extra argument is a percentage: 20 makes 36 seconds out of 30.
float SummonTime(float seconds) {
    return seconds *
           (1 + static_cast<float>(GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::SummonTime)) / 100);
}

// Shown over the actor, taken or given, and with an effect.
void ChangeHp(const Call& call, int64_t change) {
    // Callers check beforehand whether the change is allowed; nothing is refused here. The number
    // is the one asked for, not what the health really moved by.
    CBaseNpc& npc = call.npc;
    if (npc.Signs().ShowAddHpFlyWord(change)) {
        npc.Signs().FlyNumber(change, false);
    }
    npc.Health().AddHp(change);
    // The second field is the effect for all scripts that end here, so their formats must keep
    // that place for it. 0 shows none.
    if (const uint32_t effect = call.fields.ID(1); effect != 0) {
        npc.Signs().CreateParticle(effect);
    }
}

// The sign decides which ban counts: invincibility stops a loss, a ban on healing stops a gain.
// The dead are left alone either way.
bool MayChangeHp(const CBaseNpc& npc, int64_t change) {
    return !npc.IsDead() && !(change < 0 && npc.IsInvincibility()) && !(change > 0 && npc.IsForbidHeal());
}

// --- goods ---

void DropItem(const Call& call) {
    // These three kinds of battle give nothing by script. The check for no fields also keeps the
    // draw below from being made among none.
    const int32_t battle = call.npc.CurrBattleScene()->BattleType;
    if (battle == eBattleType::Tower || battle == eBattleType::Challenge || battle == eBattleType::Destiny ||
        call.fields.Size() == 0) {
        return;
    }
    // Each field is as likely as the others; an item gets a better chance by standing in the list
    // more than once.
    const ScriptFields drop =
        call.fields.Inner(static_cast<size_t>(engine::Random::Below(static_cast<int32_t>(call.fields.Size()))));
    const int32_t itemID = drop.Int(0);
    const int32_t count = drop.Int(1);
    // Gold, experience and diamonds go straight to the player; the rest needs a row in the item
    // table, and an unknown id gives nothing.
    if (itemID == DEFINE::ITEM_GOLD) {
        Player().AddGold(count, false);
    } else if (itemID == DEFINE::ITEM_EXP) {
        Player().AddExp(count, false);
    } else if (itemID == DEFINE::ITEM_DIAM) {
        Player().AddDiamond(count, true);
    } else if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        if (const engine::Ref<ItemData> item = ItemManager::GetInst().AddItem(itemID, count)) {
            FlywordMediator::GetInst().CreateDropItem(call.npc.GetPosition(), item);
        }
        // Set with the manager itself and not through Later, because the list must be told even
        // when the actor that dropped the item is gone. For that reason just plain values are
        // captured.
        BrioCallBackManager::GetInst().AddCallBack(2.6f, [itemID, quality = row->Quality, count] {
            battlePort.BattleGetItemMediiator.AddItemList(itemID, quality, count);
        });
    }
}

void DropObject(const Call& call) {
    const ScriptFields amounts = call.fields.Inner(1);
    // The count is kept on the actor, so all its scripts with this action share it. With 3 in the
    // last field, a fourth call does nothing.
    if (call.fields.Size() < 3 || amounts.Size() < 2 || call.npc.DropObjectScriptNum >= call.fields.Int(2)) {
        return;
    }
    ++call.npc.DropObjectScriptNum;
    const int32_t amount = engine::Random::Between(amounts.Int(0), amounts.Int(1));
    if (call.fields.Int(0) == DEFINE::ITEM_DIAM) {
        Player().AddDiamond(amount, true);
    } else if (call.fields.Int(0) == DEFINE::ITEM_GOLD) {
        // Diamonds are credited at once, while gold is laid on the ground. A bonus of 0.25 turns
        // 80 into 100.
        const double more = 1 + Player().CurrCharacterCard().GetAttr(EnumAttr::ATTR_GETGOLD);
        // Halved below, so the gold lies at most 2 away from the actor on either axis.
        const engine::Vector3 aside(engine::Random::Between(-4, 4), 0, engine::Random::Between(-4, 4));
        CDropObjectManager::GetInst().CreateDropObject(DEFINE::ITEM_GOLD, engine::ToInt32(amount * more),
                                                       call.npc.GetPosition() + aside * 0.5f);
    }
}

// --- allies ---

void AddAlly(const Call& call) {
    constexpr size_t MostAllies = 15;
    CBaseNpc& npc = call.npc;
    if (call.fields.Size() < 2 || !MaySummon(npc)) {
        return;
    }
    // The limit holds for the hero alone, who is also told why nothing came; other actors may go
    // beyond it.
    if (IsHero(npc) && npc.AllyList().size() >= MostAllies) {
        Refuse(Texts::TooManyCompanions);
        return;
    }
    // The ally fights in its summoner's group and at its level, and starts from the same place and
    // rotation.
    CBaseNpc* const ally = npc.CurrBattleScene()->CreateMonster({.npcType = call.fields.ID(0),
                                                                 .group = npc.NpcGroup(),
                                                                 .level = npc.Level(),
                                                                 .position = npc.GetPosition(),
                                                                 .rotation = npc.GetTransform()->Rotation(),
                                                                 .summoner = &npc,
                                                                 .skillupInfo = call.request.pSkillupInfo});
    if (!ally) {
        return;
    }
    // The bonus on summoning time is the hero's; allies of other actors stay just as long as the
    // script says.
    const float seconds = IsHero(npc) ? SummonTime(call.fields.Float(1)) : call.fields.Float(1);
    if (seconds > 0) {
        // The wait hangs on the ally, so it lapses if the ally is gone first. The summoner is held
        // by a Ref and asked again at the end; without him the ally removes itself.
        Later(*ally, seconds, [self = Ref<CBaseNpc>(&npc)](CBaseNpc& summoned) { // also when its caller is gone by then
            (self ? *self : summoned).DelayRemoveNpc(summoned);
        });
    }
    // Kept by index, so the list holds no pointer that could outlive the ally.
    npc.AllyList().push_back(ally->Index());
}

void SummonGhost(const Call& call) {
    CBaseNpc& npc = call.npc;
    if (call.fields.Size() < 3 || !MaySummon(npc)) {
        return;
    }
    // Still in ten-thousandths here: 8000 with a promotion of 0.25 becomes 10000, and the division
    // at the end makes that 1.
    float factor = call.fields.Float(0);
    if (call.request.pSkillupInfo) {
        factor *= 1 + call.request.pSkillupInfo->GetAttrPromotion();
    }
    float seconds = call.fields.Float(1);
    // -1 is a mark and not a time, so it must reach CreateGhost unchanged and is kept out of the
    // multiplication.
    if (seconds != -1 && npc.NpcGroup() == eNpcGroup::Justice) {
        seconds = SummonTime(seconds);
    }
    // The ghost appears beside the hero and turned as he is, whoever runs the script. The step of
    // at least 0.5 keeps the search for a free place moving even if his radius is tiny.
    const Avatar& hero = Avatar::GetInst();
    BattleScene& scene = *npc.CurrBattleScene();
    const engine::Vector3 place = scene.SummonPosition(
        hero.GetPosition(), {.except = &npc, .step = std::max(hero.CharacterRadius(), 0.5f), .recountHeight = true});
    scene.CreateGhost(factor / 10000, seconds, static_cast<eNpcGroup>(call.fields.Int(2)), place,
                      hero.GetTransform() ? hero.GetTransform()->Rotation() : engine::NoRotation);
}

void AddSkillNpc(const Call& call) {
    // A skill actor may not create one of its own skill, since that one could run the same script
    // and so on without end.
    const auto* const self = dynamic_cast<const SkillNpc*>(&call.npc);
    const uint32_t skillID = call.fields.ID(0);
    if (!call.npc.CurrBattleScene()->IsGameOver() && !(self && self->SkillID() == skillID)) {
        call.npc.AddSkillNpc(skillID, call.fields.Float(1), static_cast<eSkillNpcPos>(call.fields.Int(2)));
    }
}

// --- skills ---

bool Holds(const CBaseNpc& npc) {
    // Asks and logs in one, so both actions that use a skill refuse in the same way while the
    // actor is grabbing.
    if (npc.GrabNpc()) {
        MyLog::LogError(" Can not UsesSkill during the GrabState !.");
    }
    return npc.GrabNpc();
}

void UseSkill(const Call& call) {
    if (Holds(call.npc)) {
        return;
    }
    const uint32_t before = call.fields.ID(1); // this one goes on from that one
    if (before != 0) {
        // A skill state knows its own skill, and that alone decides. In another state the actor
        // must be in the middle of an attack whose id is the earlier skill; otherwise the
        // follow-up is dropped.
        const auto* const state = dynamic_cast<const CSkillState*>(call.npc.GetCurrState());
        const bool uses = state ? state->GetSkillInfo() && static_cast<uint32_t>(state->GetSkillInfo()->Key) == before
                                : call.npc.GetCurrActState() == eActionState::Attack && call.npc.AttackID() == before;
        if (!uses) {
            return;
        }
    }
    // The new skill takes over the actor's present targets. It counts as scripted just when it
    // does not follow another skill.
    call.npc.Command(UseSkillCommandArg{
        .uSkillid = call.fields.ID(0), .targetList = call.npc.TargetList(), .bByScript = before == 0});
}

void UseRandomSkill(const Call& call) {
    // Skill actors are kept out, because the drawn skill is itself run by a skill actor, which
    // could draw again. It stays for 2 seconds, and the fields are equally likely.
    if (!Holds(call.npc) && call.npc.NpcSort() != eNpcSort::SkillNpc && call.fields.Size() > 0) {
        const auto which = static_cast<size_t>(engine::Random::Below(static_cast<int32_t>(call.fields.Size())));
        call.npc.AddSkillNpc(call.fields.ID(which), 2, eSkillNpcPos::PartnerPos);
    }
}

void PlayEffectAtMouse(const Call& call) {
    const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(call.fields.Int(0));
    const engine::Camera* const camera = CCamera::GetInst().GetCamera();
    // Other sorts of effects are not made for a point on the ground and are passed over, as is the
    // whole action without a camera.
    if (!effect || effect->Sort != eParticleType::GroundSpecified || !camera) {
        return;
    }
    // The mask lets the ray meet the terrain alone, so actors under the pointer do not stop it. If
    // it meets no ground within 1000, nothing is shown and the actor does not turn.
    const auto ground =
        engine::Physics::Cast(camera->RayThrough(engine::Input::PointerPosition()), 1000, 1u << DEFINE::TERRAINLAYER);
    if (ground) {
        call.npc.Moving().UpdateTurn(ground->point - call.npc.GetPosition(), true);
        CParticleManager::GetInst().CreateGroundEffect(call.fields.ID(0), ground->point, engine::Vector3(0));
    }
}

void SkillBreak(const Call& call) {
    // Just the hero gets this, and just while a skill state is running; the mark is set on that
    // state and not on the actor.
    if (auto* const state = dynamic_cast<CSkillState*>(call.npc.GetCurrState()); state && IsHero(call.npc)) {
        state->SkillCanBreak = true;
    }
}

void BeHitBySkill(const Call& call) {
    const SkillContent* const skill = HolderManager::m_SkillHolder.GetStaticInfo(call.fields.Int(0));
    // Without an actor as the source there is nobody to strike, so the action is dropped. That is
    // the case in chained scripts, which do not carry the source on.
    if (skill && call.request.srcNpc) {
        call.npc.BeHit(static_cast<uint32_t>(skill->DefenceID), *call.request.srcNpc, skill, false, true);
    }
}

void SkillHit(const Call& call) {
    if (const SkillContent* const skill = HolderManager::m_SkillHolder.GetStaticInfo(call.fields.Int(0))) {
        call.npc.HitResultWithoutTarget(*skill, nullptr, {}, false);
    }
}

// --- looks ---

void ChangeMaterial(const Call& call) {
    if (call.fields.Size() == 2) {
        call.npc.Looks().AddMaterial(call.fields.Int(0));
        // The function gets the actor as an argument and captures nothing, since Later has already
        // made sure that the actor is still there.
        Later(call.npc, call.fields.Float(1), [](CBaseNpc& npc) { npc.Looks().RestoreMaterials(); });
    }
}

void Stealth(const Call& call) {
    if (call.fields.Size() == 4) {
        // Whoever aims at the actor loses it at once, even if the hiding itself begins after a
        // delay.
        call.npc.CurrBattleScene()->LoseTarget(call.npc, false);
        const float delay = call.fields.Float(0);
        // The second argument is the end, counted from now, and not a length: a delay of 1 with 3
        // and 2 more seconds hides from 1 to 6.
        call.npc.Looks().HideFor(delay, delay + call.fields.Float(1) + call.fields.Float(2), call.fields.Float(3));
    }
}

void IgnoreColliders(const Call& call) {
    call.npc.Moving().IgnoreNpcCollsion(true);
    Later(call.npc, call.fields.Float(0), [](CBaseNpc& npc) { npc.Moving().IgnoreNpcCollsion(false); });
}

// --- health and energy ---

void AddHpPercent(const Call& call) {
    // Counted in double and then cut toward zero: 15 percent of 333 is 49.95 and gives 49.
    auto change = static_cast<int64_t>(static_cast<double>(call.npc.Health().GetMaxHp()) * call.fields.Int(0) / 100);
    if (MayChangeHp(call.npc, change)) {
        // The check comes first, on the full change. A boss then loses just a tenth, -5000
        // becoming -500, while healing stays whole.
        change /= change < 0 && call.npc.IsBoss() ? 10 : 1;
        ChangeHp(call, change);
    }
}

// A fixed value is not lessened for a boss, unlike the percentages above and below.
void AddHpValue(const Call& call) {
    if (MayChangeHp(call.npc, call.fields.Int(0))) {
        ChangeHp(call, call.fields.Int(0));
    }
}

// Taken of the health that is left, so repeated losses grow smaller: half of 1000 is 500, then
// 250. Invincibility is not asked here, unlike in the two actions above.
void AddHpOfCurrent(const Call& call) {
    const auto change = static_cast<int64_t>(static_cast<double>(call.fields.Float(0)) *
                                             static_cast<double>(call.npc.Health().GetHp()) / 100);
    if (!call.npc.IsDead() && !(change > 0 && call.npc.IsForbidHeal())) {
        ChangeHp(call, change < 0 && call.npc.IsBoss() ? change / 10 : change);
    }
}

// Energy changes for battle players alone; for other actors this does nothing. The percentage is
// multiplied in 64 bits by its caller and brought to 32 bits here, after the division.
void AddMp(const Call& call, int64_t change) {
    if (dynamic_cast<const BaseBattlePlayer*>(&call.npc)) {
        call.npc.Health().AddMp(engine::ToInt32(change));
    }
}

// How much it takes depends on the rank. A chapter boss with 50000 health loses 500, a leader or a
// battle player half of what he has, and others their most health, which is enough at any level of
// health. Just this last blow names the source. Monsters must also allow it by IsKill.
void Kill(const Call& call) {
    CBaseNpc& npc = call.npc;
    if (!npc.IsImmediateDead()) {
        return;
    }
    const eNpcSortType rank = npc.GetNpcSortType();
    const bool isHero = dynamic_cast<const BaseBattlePlayer*>(&npc) != nullptr;
    if (rank == eNpcSortType::ChapterBoss) {
        // Whole numbers: with less than 100 health left this comes to 0.
        npc.Health().AddHp(-npc.Health().GetHp() / 100);
    } else if (rank == eNpcSortType::LeaderMonster || isHero) {
        npc.Health().AddHp(-npc.Health().GetHp() / 2);
    } else if (npc.NpcSort() != eNpcSort::Monster || npc.IsKill()) {
        npc.Health().AddHp(-npc.Health().GetMaxHp(), call.request.srcNpc);
    }
}

// --- all actors of a kind ---

template <class Function>
void ForEachOfKind(const Call& call, const char* name, size_t fields, const Function& function) {
    // All arguments stand inside the first field, parted by "~", and its first part is the kind of
    // actor. Too few parts are logged with the script's key, and nobody is touched.
    const ScriptFields parts = call.fields.Inner(0);
    if (parts.Size() < fields) {
        MyLog::LogError(engine::Concat(name, " error,scriptid:", call.script.Key));
        return;
    }
    for (CBaseNpc* const npc : call.npc.CurrBattleScene()->GetNpcsByID(parts.ID(0))) {
        function(*npc, parts);
    }
}

void ChangeHpOfKind(const Call& call) {
    ForEachOfKind(call, "AddBuffToNpc", 3, [](CBaseNpc& npc, const ScriptFields& parts) {
        const double value = parts.Int(2);
        // Mode 1 is a fixed amount. Mode 2 is taken of each actor's own most health, so 2500 gives
        // 1000 to one with 4000. Another mode changes nothing.
        const double change = parts.Int(1) == 1 ? value : static_cast<double>(npc.Health().GetMaxHp()) * value / 10000;
        if (parts.Int(1) == 1 || parts.Int(1) == 2) {
            npc.Health().AddHp(static_cast<int64_t>(change));
        }
    });
}

// --- chained scripts ---

ScriptRequest Chained(const ScriptRequest& request, int32_t count = 0) {
    // The source is not handed on, so actions that need one, such as NPC_AttriDamage, do nothing
    // in a chained script. The count starts at 0 unless CountScript passes its own.
    return {
        .pSkillupInfo = request.pSkillupInfo, .nDoScriptCount = count, .uiSkillLoaderKey = request.uiSkillLoaderKey};
}

void DelayScript(const Call& call) {
    if (call.fields.Size() == 2) {
        // The id and the request are copied into the function, because the call they come from is
        // over when it runs.
        Later(call.npc, call.fields.Float(0), [id = call.fields.ID(1), request = Chained(call.request)](CBaseNpc& npc) {
            RequestScript(id, npc, request);
        });
    }
}

void ProbabilityScript(const Call& call) {
    // The draw starts at 1, so a chance of 0 never passes.
    if (call.fields.Size() == 2 && engine::Random::Between(1, 101) <= call.fields.Int(0)) {
        RequestScript(call.fields.ID(1), call.npc, Chained(call.request));
    }
}

// Repeats by requesting its own script again, with the number of rounds done kept in the request.
// With 3 times and 2 seconds the inner script runs after 2, 4 and 6 seconds; in the last round
// done + 1 is 3 and no further request is made.
void CountScript(const Call& call) {
    const int32_t done = call.request.nDoScriptCount;
    const int32_t count = call.fields.Int(0);
    if (call.fields.Size() != 3 || done >= count) {
        return;
    }
    Later(call.npc, call.fields.Float(1),
          [=, id = call.fields.ID(2), self = static_cast<uint32_t>(call.script.Key),
           request = call.request](CBaseNpc& npc) {
              // Later makes sure that the actor exists, not that it lives. Death ends the whole
              // chain, as no next round is requested.
              if (npc.IsDead()) {
                  return;
              }
              // The inner script gets a count of 0, so a counting script in there counts its own
              // rounds and not these.
              RequestScript(id, npc, Chained(request));
              if (done + 1 < count) {
                  RequestScript(self, npc, Chained(request, done + 1));
              }
          });
}

Action Find(int32_t action) {
    using enum eScriptAction::Value;
    // Built once, at the first call. The lambdas capture nothing, which lets them stand beside the
    // functions as plain pointers.
    static const std::map<int32_t, Action> actions = {
        {NPC_DropItem, DropItem},
        {NPC_AddAura,
         [](const Call& call) {
             if (call.npc.AuraManager()) {
                 call.npc.AuraManager()->AddAura(call.fields.ID(0), call.request.pSkillupInfo);
             }
         }},
        {NPC_AddAlly, AddAlly},
        {NPC_UseSkill, UseSkill},
        {NPC_ChangeMaterial, ChangeMaterial},
        {NPC_AddBuff,
         [](const Call& call) {
             call.npc.AddBuff(call.fields.ID(0), call.request.srcNpc, call.request.pSkillupInfo, false);
         }},
        {NPC_DelBuff, [](const Call& call) { call.npc.DelBuff(call.fields.ID(0)); }},
        {NPC_SkillHit, SkillHit},
        {NPC_PlayEffectAtMouse, PlayEffectAtMouse},
        {NPC_SkillBreak, SkillBreak},
        {NPC_IgoneCollider, IgnoreColliders},
        {NPC_Stealth, Stealth},
        {NPC_AttriDamage,
         [](const Call& call) {
             // A skill actor passes the damage on to its parent. If there is no parent or no
             // source, nothing happens. The last argument marks the blow as scripted, so passive
             // skills do not answer it and cannot set each other off.
             auto* const skillNpc = dynamic_cast<SkillNpc*>(&call.npc);
             CBaseNpc* const target = skillNpc ? skillNpc->ParentNpc() : &call.npc;
             if (call.request.srcNpc && target) {
                 AttrDamage(*call.request.srcNpc, *target, nullptr, call.fields.ID(0), true);
             }
         }},
        {NPC_SkillHitResult,
         [](const Call& call) { call.npc.ListenToHit(call.request.uiSkillLoaderKey, call.fields.All()); }},
        {NPC_SkillHitWithoutTarget,
         [](const Call& call) { call.npc.ListenToHitPoint(call.request.uiSkillLoaderKey, call.fields.All()); }},
        {NPC_CreateSkillNpc, AddSkillNpc},
        {NPC_BeTaunt,
         [](const Call& call) {
             // The source of the script becomes the new target, so a taunt works on the one who is
             // taunted and not on the one who taunts.
             if (call.npc.CanBeTaunt() && !call.npc.IsDead()) {
                 call.npc.SetCurrTarget(call.request.srcNpc);
             }
         }},
        {NPC_Dead, Kill},
        {NPC_BeHitBySkill, BeHitBySkill},
        {NPC_ChangePhyple,
         [](const Call& call) {
             if (auto* const monster = dynamic_cast<Monster*>(&call.npc)) {
                 monster->ForceChangePhyple(call.fields.Int(0));
             }
         }},
        {NPC_DropObject, DropObject},
        {ClearAllBenefitBuff,
         [](const Call& call) {
             if (call.npc.GetBuffManager()) {
                 call.npc.GetBuffManager()->ClearAllBenefitBuff();
             }
         }},
        {NPC_AddHP_Percent, AddHpPercent},
        {NPC_AddHP_Value, AddHpValue},
        {NPC_AddHP_Current_Percent, AddHpOfCurrent},
        {NPC_AddMP_Value, [](const Call& call) { AddMp(call, call.fields.Int(0)); }},
        {NPC_AddMP_Percent,
         [](const Call& call) { AddMp(call, int64_t{call.fields.Int(0)} * call.npc.Health().GetMaxMp() / 100); }},
        {CreateGhost, SummonGhost},
        {Resurrect,
         [](const Call& call) {
             call.npc.Resurrect(false);
             call.npc.AddBuff(2007, nullptr, nullptr, false);
         }},
        {RandomSkill, UseRandomSkill},
        {AddBuffToNpc,
         [](const Call& call) {
             // No source and no skill are named for these buffs, unlike with NPC_AddBuff.
             ForEachOfKind(call, "AddBuffToNpc", 2, [](CBaseNpc& npc, const ScriptFields& parts) {
                 npc.AddBuff(parts.ID(1), nullptr, nullptr, false);
             });
         }},
        {DelBuffToNpc,
         [](const Call& call) {
             ForEachOfKind(call, "DelBuffToNpc", 2,
                           [](CBaseNpc& npc, const ScriptFields& parts) { npc.DelBuff(parts.ID(1)); });
         }},
        {ChangeHpToNpc, ChangeHpOfKind},
        {Other_DelayDoScript, DelayScript},
        {Other_ProbabilityDoScript, ProbabilityScript},
        {Other_CountDoScript, CountScript},
    };
    const auto found = actions.find(action);
    // An unknown number gives null, and DoScriptResult then does nothing.
    return found == actions.end() ? nullptr : found->second;
}

} // namespace

// --- conditions ---

bool CBaseNpc::isCheckScriptValue(const ScriptContent& script) const {
    // Compares both halves of a condition, each with its own sign and value, and joins them by the
    // script's relation.
    const auto check = [&](auto first, auto second, auto firstValue, auto secondValue) {
        return ScriptManager::bCheckNexus(bCheckSign(first, script.Sign1, firstValue),
                                          bCheckSign(second, script.Sign2, secondValue), script.Relation);
    };
    switch (script.ScriptType) {
    case eScriptCheckType::NPC_HP_PERCENT: {
        // The floor of 1 keeps the division from meeting a most health of 0. Values are written in
        // percent, so 30 is compared as 0.3.
        const float share = static_cast<float>(static_cast<double>(Health().GetHp()) /
                                               static_cast<double>(std::max<int64_t>(Health().GetMaxHp(), 1)));
        return check(share, share, static_cast<float>(script.Value1) / 100, static_cast<float>(script.Value2) / 100);
    }
    case eScriptCheckType::NPC_HP:
        return check(Health().GetHp(), Health().GetHp(), int64_t{script.Value1}, int64_t{script.Value2});
    case eScriptCheckType::NPC_ENEMY_AREA: {
        // The halves look at different actors: the first asks how far a living enemy is, the
        // second at what angle from the front a dead one lies. Any one actor in sight is enough
        // for either.
        bool isNear = false;
        bool lies = false;
        for (const CBaseNpc* const npc : Sight().GetRangeNpcList()) {
            const engine::Vector3 way = npc->GetPosition() - GetPosition();
            if (npc->NpcGroup() == m_npcGroup) {
                continue;
            }
            isNear |= !npc->IsDead() && bCheckSign(glm::length(way), script.Sign1, static_cast<float>(script.Value1));
            lies |= npc->IsDead() &&
                    bCheckSign(engine::Angle(way, Forward()), script.Sign2, static_cast<float>(script.Value2));
        }
        return ScriptManager::bCheckNexus(isNear, lies, script.Relation);
    }
    case eScriptCheckType::NPC_ENEMY_DIRECTION: {
        // Looks through the whole scene and not just through what is in sight. There is one
        // question here, so the second half is handed over as false and the relation still has its
        // say.
        const bool any = std::ranges::any_of(m_pBattleScene->GetNpcs(), [&](const CBaseNpc* npc) {
            const engine::Vector3 way = npc->GetPosition() - GetPosition();
            return npc->NpcGroup() != m_npcGroup && !npc->IsDead() &&
                   bCheckSign(engine::Angle(way, Forward()), script.Sign1, static_cast<float>(script.Value1));
        });
        return ScriptManager::bCheckNexus(any, false, script.Relation);
    }
    case eScriptCheckType::RANDOMRANGE_1_100:
        // The draw runs from 0 to 99, so "less than 30" holds in 30 of 100 cases.
        return bCheckSign(engine::Random::Below(100), script.Sign1, script.Value1);
    case eScriptCheckType::NOT_CHECKED:
        return true;
    default:
        // An unknown type is logged and counts as not met.
        MyLog::LogError(engine::Concat("isCheckScriptValue can't find scriptType: ", script.ScriptType));
        return false;
    }
}

// A condition that fails can act too: the outcome picks one of two pairs of action and text. The
// fields live as long as this call, like the rest of what the action is given.
void CBaseNpc::DoScriptResult(const ScriptContent& script, bool holds, const ScriptRequest& request) {
    if (const Action action = Find(holds ? script.TrueAction : script.FalseAction)) {
        action({*this, script, request, ScriptFields(holds ? script.TrueValue : script.FalseValue)});
    }
}

// --- what scripts want to hear of the next hit ---

void CBaseNpc::ListenToHit(uint32_t skillID, const std::string& text) {
    // The function waits in the list under the skill's key until a hit calls it. The text is split
    // once, here, and the actor is held by a Ref, as it may be gone by then.
    SkillResultList.push_back(
        {skillID, [self = Ref<CBaseNpc>(this), fields = ScriptFields(text)](CBaseNpc& target, bool dodged) {
             constexpr int32_t ToTheTarget = 1;
             constexpr int32_t Near = 2;
             if (!self) {
                 return;
             }
             // A leap onto the target needs a hit that was not dodged; the leap near him below is
             // made after a dodge as well.
             if (fields.Int(0) == ToTheTarget && !dodged) {
                 self->Moving().SetPosition(target.GetPosition());
             } else if (fields.Int(0) == Near && fields.Size() >= 3) {
                 // A random place between the least and the largest distance from the target. If
                 // none is found, the search for room starts at the target himself.
                 const engine::Vector3 place =
                     Common::SummonRandomPosition(fields.Float(1), fields.Float(2), target.GetPosition())
                         .value_or(target.GetPosition());
                 // Makes room for the actor's own radius and leaves the actor itself out of the
                 // search, or it would be in its own way. The small lift sets it down slightly
                 // above the ground.
                 self->Moving().SetPosition(self->m_pBattleScene->SummonPosition(
                                                place, {.radius = self->m_ColliderRadius, .except = self.Get()}) +
                                            engine::Up * 0.2f);
             }
         }});
}

// Works like ListenToHit, but is told a point instead of a target.
void CBaseNpc::ListenToHitPoint(uint32_t skillID, const std::string& text) {
    ScriptSkillHitList.push_back(
        {skillID, [self = Ref<CBaseNpc>(this), fields = ScriptFields(text)](engine::Vector3 point) {
             constexpr int32_t SkillNpcThere = 1;
             constexpr int32_t EndItself = 2;
             if (!self) {
                 return;
             }
             if (fields.Int(0) == EndItself) {
                 Later(*self, fields.Float(1), [](CBaseNpc& npc) {
                     // Set before NpcDead, so that the mark already stands while the death is
                     // being handled.
                     npc.SelfDestruction = true;
                     npc.NpcDead(false, nullptr);
                 });
             } else if (fields.Int(0) == SkillNpcThere && fields.Size() >= 4) {
                 // 1 is where the user stands and 2 the point that was struck; any other number
                 // gives the origin of the world.
                 const int32_t place = fields.Int(1);
                 const uint32_t index = self->CreateSkillNpc(fields.ID(2), place == 1   ? self->GetPosition()
                                                                           : place == 2 ? point
                                                                                        : engine::Vector3(0));
                 // The new actor is remembered by index, since it may be gone before its time. The
                 // wait hangs on the user, so it lapses if the user leaves first.
                 Later(*self, fields.Float(3), [index](CBaseNpc& npc) { npc.CurrBattleScene()->RemoveNpc(index); });
             }
         }});
}

} // namespace game
