// What scripts change in an actor: its health and energy, its buffs, its looks.
#include "engine/base/Numbers.hpp"
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/scripts/ScriptCall.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/ScriptTables.hpp"

namespace game {

namespace {

// Shown over the actor, taken or given, and with an effect.
void ChangeHp(const ScriptCall& call, int64_t change) {
    CBaseNpc& npc = call.npc;
    if (npc.Signs().ShowAddHpFlyWord(change)) {
        npc.Signs().FlyNumber(change, false);
    }
    npc.Health().AddHp(change);
    // The effect is optional: a missing second field reads as 0 and no particle is made.
    if (const uint32_t effect = call.fields.ID(1); effect != 0) {
        npc.Signs().CreateParticle(effect);
    }
}

// Invincibility stops harm and a healing ban stops gains. A change of 0 passes for any living
// actor.
bool MayChangeHp(const CBaseNpc& npc, int64_t change) {
    return !npc.IsDead() && !(change < 0 && npc.Buffs().IsInvincible()) && !(change > 0 && npc.Buffs().IsForbidHeal());
}

// --- health and energy ---

void AddHpPercent(const ScriptCall& call) {
    // Takes the percentage from maximum health: -15 with a maximum of 2000 gives -300, which a
    // boss feels as -30.
    auto change = static_cast<int64_t>(static_cast<double>(call.npc.Health().GetMaxHp()) * call.fields.Int(0) / 100);
    if (MayChangeHp(call.npc, change)) {
        // Only harm is cut to a tenth for bosses; healing stays whole. The division drops the
        // fraction, so a loss under 10 becomes 0.
        change /= change < 0 && call.npc.IsBoss() ? 10 : 1;
        ChangeHp(call, change);
    }
}

// A fixed amount is applied in full, to bosses too.
void AddHpValue(const ScriptCall& call) {
    if (MayChangeHp(call.npc, call.fields.Int(0))) {
        ChangeHp(call, call.fields.Int(0));
    }
}

// Works from the health left, so repeating it has a shrinking effect: -50 takes 800 to 400, then
// to 200. The field is read as a float, so 12.5 percent of 800 gives 100. Invincibility is not
// asked here, which is why MayChangeHp is not used.
void AddHpOfCurrent(const ScriptCall& call) {
    const auto change = static_cast<int64_t>(static_cast<double>(call.fields.Float(0)) *
                                             static_cast<double>(call.npc.Health().GetHp()) / 100);
    if (!call.npc.IsDead() && !(change > 0 && call.npc.Buffs().IsForbidHeal())) {
        ChangeHp(call, change < 0 && call.npc.IsBoss() ? change / 10 : change);
    }
}

// Energy changes only for battle players; for other actors the action does nothing. The change
// arrives in 64 bits because the percentage is multiplied before it is divided.
void AddMp(const ScriptCall& call, int64_t change) {
    if (dynamic_cast<const BaseBattlePlayer*>(&call.npc)) {
        call.npc.Health().AddMp(engine::ToInt32(change));
    }
}

// How much is lost depends on rank. From 5000 health a chapter boss loses 50, and a leader or
// battle player 2500. Others lose their full maximum, except a monster whose IsKill is false,
// which is left alone. Nothing happens unless the guard allows immediate death.
void Kill(const ScriptCall& call) {
    CBaseNpc& npc = call.npc;
    if (!npc.Guard().IsImmediateDead()) {
        return;
    }
    const eNpcSortType rank = npc.GetNpcSortType();
    const bool isHero = dynamic_cast<const BaseBattlePlayer*>(&npc) != nullptr;
    if (rank == eNpcSortType::ChapterBoss) {
        npc.Health().AddHp(-npc.Health().GetHp() / 100);
    } else if (rank == eNpcSortType::LeaderMonster || isHero) {
        npc.Health().AddHp(-npc.Health().GetHp() / 2);
    } else if (npc.NpcSort() != eNpcSort::Monster || npc.IsKill()) {
        // Taking the maximum covers whatever health is left. This is the one branch that hands the
        // request's source to AddHp.
        npc.Health().AddHp(-npc.Health().GetMaxHp(), call.request.srcNpc);
    }
}

// --- all actors of a kind ---

template <class Function>
void ForEachOfKind(const ScriptCall& call, const char* name, size_t fields, const Function& function) {
    // The whole argument is one "$" field whose parts are split by "~", the first part being the
    // kind of actor.
    const ScriptFields parts = call.fields.Inner(0);
    if (parts.Size() < fields) {
        MyLog::LogError(engine::Concat(name, " error,scriptid:", call.script.Key));
        return;
    }
    // The actor running the script only supplies the scene; it is changed itself only if it is
    // among those found.
    for (CBaseNpc* const npc : call.npc.CurrBattleScene()->GetNpcsByID(parts.ID(0))) {
        function(*npc, parts);
    }
}

void ChangeHpOfKind(const ScriptCall& call) {
    ForEachOfKind(call, "AddBuffToNpc", 3, [](CBaseNpc& npc, const ScriptFields& parts) {
        const double value = parts.Int(2);
        // The second part chooses the reading: 1 takes the value as health, 2 as ten-thousandths
        // of the maximum. "501~2~2500" gives 2000 to an actor with a maximum of 8000. Other
        // choices change nothing, and a negative value takes health away.
        const double change = parts.Int(1) == 1 ? value : static_cast<double>(npc.Health().GetMaxHp()) * value / 10000;
        if (parts.Int(1) == 1 || parts.Int(1) == 2) {
            // Goes straight to AddHp, without the checks of MayChangeHp or the number shown over
            // the actor.
            npc.Health().AddHp(static_cast<int64_t>(change));
        }
    });
}

// --- looks ---

void ChangeMaterial(const ScriptCall& call) {
    if (call.fields.Size() == 2) {
        call.npc.Looks().AddMaterial(call.fields.Int(0));
        // Later drops the call if the actor is gone, so the looks are restored only on an actor
        // that still exists.
        Later(call.npc, call.fields.Float(1), [](CBaseNpc& npc) { npc.Looks().RestoreMaterials(); });
    }
}

void Stealth(const ScriptCall& call) {
    if (call.fields.Size() == 4) {
        // Targeting is dropped at once, before the delay for the looks has passed.
        call.npc.CurrBattleScene()->LoseTarget(call.npc, false);
        const float delay = call.fields.Float(0);
        // The end is counted from now, not from the end of the delay: "1$3$2$0.5" gives a delay of
        // 1, an end at 6 and a fade of 0.5.
        call.npc.Looks().HideFor(delay, delay + call.fields.Float(1) + call.fields.Float(2), call.fields.Float(3));
    }
}

// The second call undoes the first after the given time. A missing field reads as 0, so collisions
// then return almost immediately.
void IgnoreColliders(const ScriptCall& call) {
    call.npc.Moving().IgnoreNpcCollsion(true);
    Later(call.npc, call.fields.Float(0), [](CBaseNpc& npc) { npc.Moving().IgnoreNpcCollsion(false); });
}

} // namespace

ScriptActions ChangeActions() {
    using enum eScriptAction::Value;
    return {
        {NPC_AddAura,
         [](const ScriptCall& call) { call.npc.Auras().AddAura(call.fields.ID(0), call.request.pSkillupInfo); }},
        {NPC_ChangeMaterial, ChangeMaterial},
        {NPC_AddBuff,
         [](const ScriptCall& call) {
             // The source comes from the request. Scripts started through a delay, chance or count
             // carry no source of their own, so the buff then gets the default one.
             call.npc.Buffs().AddBuff(call.fields.ID(0), call.request.srcNpc, call.request.pSkillupInfo, false);
         }},
        {NPC_DelBuff, [](const ScriptCall& call) { call.npc.Buffs().AddDestroyBuff(call.fields.ID(0)); }},
        {NPC_IgoneCollider, IgnoreColliders},
        {NPC_Stealth, Stealth},
        {NPC_BeTaunt,
         [](const ScriptCall& call) {
             // The target becomes the request's source, provided the actor can be taunted and is
             // alive.
             if (call.npc.Guard().CanBeTaunt() && !call.npc.IsDead()) {
                 call.npc.Aim().SetCurrTarget(call.request.srcNpc);
             }
         }},
        {NPC_Dead, Kill},
        {NPC_ChangePhyple,
         [](const ScriptCall& call) {
             // Other kinds of actor ignore a change of race.
             if (auto* const monster = dynamic_cast<Monster*>(&call.npc)) {
                 monster->ForceChangePhyple(call.fields.Int(0));
             }
         }},
        {ClearAllBenefitBuff, [](const ScriptCall& call) { call.npc.Buffs().ClearAllBenefitBuff(); }},
        {NPC_AddHP_Percent, AddHpPercent},
        {NPC_AddHP_Value, AddHpValue},
        {NPC_AddHP_Current_Percent, AddHpOfCurrent},
        {NPC_AddMP_Value, [](const ScriptCall& call) { AddMp(call, call.fields.Int(0)); }},
        {NPC_AddMP_Percent,
         [](const ScriptCall& call) { AddMp(call, int64_t{call.fields.Int(0)} * call.npc.Health().GetMaxMp() / 100); }},
        {Resurrect,
         [](const ScriptCall& call) {
             call.npc.Resurrect(false);
             // Added after the revival, so it lands on an actor already brought back. The buff ID
             // is fixed here and not read from the fields.
             call.npc.Buffs().AddBuff(2007, nullptr, nullptr, false);
         }},
        {AddBuffToNpc,
         [](const ScriptCall& call) {
             // Neither source nor skill data is passed on, so these buffs are not tied to whoever
             // ran the script.
             ForEachOfKind(call, "AddBuffToNpc", 2, [](CBaseNpc& npc, const ScriptFields& parts) {
                 npc.Buffs().AddBuff(parts.ID(1), nullptr, nullptr, false);
             });
         }},
        {DelBuffToNpc,
         [](const ScriptCall& call) {
             ForEachOfKind(call, "DelBuffToNpc", 2,
                           [](CBaseNpc& npc, const ScriptFields& parts) { npc.Buffs().AddDestroyBuff(parts.ID(1)); });
         }},
        {ChangeHpToNpc, ChangeHpOfKind},
    };
}

} // namespace game
