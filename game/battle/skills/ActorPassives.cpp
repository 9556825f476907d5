/*
 * Keeps the passive skills of an actor and, at each moment of its fight, lets those that are not
 * resting roll for their scripts. The moment methods differ in which script lists they read and
 * whom they run them on; they go through Roll for the dice and TriggerUnActiveSkill for the
 * scripts and the rest that follows. A removed skill moves to a second list instead of being
 * destroyed, which keeps its cooldown and keeps it alive if its own script took it away. Only
 * Forget really deletes skills.
 */
#include "game/battle/skills/ActorPassives.hpp"

#include "engine/base/Random.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

#include <algorithm>

namespace game {

namespace {

using Scripts = IntList SkillUpContent::*;

// The first id decides for the whole list: {0, 501} counts as empty, just like {}.
bool Starts(const IntList& scripts) {
    return !scripts.empty() && scripts.front() != 0;
}

} // namespace

void ActorPassives::AddUnActiveSkill(const SkillUpContent& row, int32_t level) {
    const auto id = static_cast<uint32_t>(row.Key);
    // A skill that is already active keeps its old level; to change it, remove the skill first and
    // add it again.
    if (IsFindUnActiveSkill(id)) {
        return;
    }
    const auto lost = std::ranges::find(m_lostList, id, [](const auto& skill) { return skill->GetSkillUpID(); });
    if (lost == m_lostList.end()) {
        Add(std::make_unique<CUnActiveSkill>(std::make_shared<CSkillupInfo>(level, &row, &m_npc)));
        return;
    }
    (*lost)->GetSkillUpInfo()->ChangeSkillLevel(level);
    // Moved out before the erase, which would otherwise destroy the skill. Add touches only the
    // active list, so the iterator stays valid in between.
    Add(std::move(*lost));
    m_lostList.erase(lost);
}

bool ActorPassives::AddUnActiveSkill(uint32_t skillUpID, int32_t level) {
    const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(static_cast<int32_t>(skillUpID));
    // False also when the skill is already active, and the level given is then ignored.
    if (!row || IsFindUnActiveSkill(skillUpID)) {
        return false;
    }
    AddUnActiveSkill(*row, level);
    return true;
}

bool ActorPassives::IsFindUnActiveSkill(uint32_t skillUpID) const {
    return std::ranges::any_of(m_unActiveSkillList,
                               [&](const auto& skill) { return skill->GetSkillUpID() == skillUpID; });
}

void ActorPassives::RemoveUnActiveSkill(uint32_t skillUpID) {
    // The partition is stable, so the remaining skills keep the order in which they roll.
    const auto gone = std::ranges::stable_partition(
        m_unActiveSkillList, [&](const auto& skill) { return skill->GetSkillUpID() != skillUpID; });
    std::ranges::move(gone, std::back_inserter(m_lostList));
    m_unActiveSkillList.erase(gone.begin(), gone.end());
}

void ActorPassives::Clear() {
    std::ranges::move(m_unActiveSkillList, std::back_inserter(m_lostList));
    m_unActiveSkillList.clear();
}

// Unlike Clear this destroys the skills, and Roll holds a reference to the one that is firing. It
// must not be called from within a script of such a skill.
void ActorPassives::Forget() {
    m_unActiveSkillList.clear();
    m_lostList.clear();
}

bool ActorPassives::Has(uint8_t SkillUpContent::*flag) const {
    return std::ranges::any_of(m_unActiveSkillList, [flag](const auto& passive) {
        const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader();
        return row && row->*flag == 1;
    });
}

// --- moments ---

void ActorPassives::TriggerUnActiveSkill(CBaseNpc& target, CUnActiveSkill& skill, const IntList& scripts) {
    // The actor is the source of each script, also when the target is an enemy.
    for (const int32_t script : scripts) {
        ScriptManager::RequestScript(static_cast<uint32_t>(script), target,
                                     {.pSkillupInfo = skill.GetSkillUpInfo(), .srcNpc = &m_npc});
    }
    // Only a list with a positive id starts the rest, so {0} leaves the skill ready. Whether it
    // rests is asked in Roll alone, so one firing can go through several lists although the first
    // has already started the cooldown.
    if (std::ranges::any_of(scripts, [](int32_t script) { return script > 0; })) {
        skill.SetCD();
    }
}

// Each skill that rests rolls for itself: `fires` does the skill's work, and `counts` says which skills have something
// to do at all.
template <class Counts, class Fires>
void ActorPassives::Roll(const Counts& counts, const Fires& fires) {
    // The loop goes by ids and looks each one up again, because scripts change the list and would
    // spoil its iterators. A skill removed meanwhile is passed over, and one added meanwhile does
    // not roll until the next moment.
    std::vector<uint32_t> ids; // a script may add or take away skills
    for (const auto& passive : m_unActiveSkillList) {
        ids.push_back(passive->GetSkillUpID());
    }
    for (const uint32_t id : ids) {
        const auto found =
            std::ranges::find(m_unActiveSkillList, id, [](const auto& passive) { return passive->GetSkillUpID(); });
        const SkillUpContent* const row =
            found == m_unActiveSkillList.end() ? nullptr : (*found)->GetSkillUpInfo()->SkillUpLoader();
        if (!row || !counts(*row) || (*found)->IsCD()) {
            continue;
        }
        // Odds are counted in ten-thousandths and grow with the level: ScriptOdds 500 at level 3
        // gives 1500, about 15 percent. From 10000 on it fires each time. The product is taken in
        // 64 bits so that it cannot overflow.
        const int64_t odds = int64_t{row->ScriptOdds} * (*found)->GetSkillUpInfo()->TotalSkillLevel();
        // The outcome is handed over instead of skipping the call, since DeadScript has work to do
        // even after a failed roll.
        fires(**found, *row, engine::Random::Below(10000) <= odds);
    }
}

void ActorPassives::Moment(Scripts scripts) {
    Roll([&](const SkillUpContent& row) { return Starts(row.*scripts); },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(m_npc, skill, row.*scripts);
             }
         });
}

void ActorPassives::BornScript(bool resurrected) {
    Moment(&SkillUpContent::BornScriptID);
    // An actor that is brought back has been seen before, so only its birth scripts run again.
    if (!resurrected) {
        Moment(&SkillUpContent::AppearScriptID);
    }
}

void ActorPassives::SkillScript() {
    // A helper that acts a skill out does not set these off.
    if (m_npc.NpcSort() != eNpcSort::SkillNpc) {
        Moment(&SkillUpContent::SkillScriptID);
    }
}

void ActorPassives::StunScript() {
    Moment(&SkillUpContent::StunScriptID);
}

void ActorPassives::MissScript() {
    Moment(&SkillUpContent::MissScriptID);
}

void ActorPassives::DyingScript() {
    Moment(&SkillUpContent::DeadScriptID);
}

void ActorPassives::SecondScript() {
    // Skills of the Active type are kept out here, though they may take part in the other moments.
    Roll([](const SkillUpContent& row) { return Starts(row.SecondScriptID) && row.SkillType != eSkillUpType::Active; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(m_npc, skill, row.SecondScriptID);
             }
         });
}

void ActorPassives::HitScript(CBaseNpc& target, bool critical) {
    // All skills roll, whatever lists they have, because one roll decides over up to four of them
    // together: self and enemy, and both again on a critical hit.
    Roll([](const SkillUpContent&) { return true; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (!fires) {
                 return;
             }
             TriggerUnActiveSkill(m_npc, skill, row.HitSelfScriptID);
             TriggerUnActiveSkill(target, skill, row.HitEnemyScriptID);
             if (critical) {
                 TriggerUnActiveSkill(m_npc, skill, row.BingoSelfScriptID);
                 TriggerUnActiveSkill(target, skill, row.BingoTargetScriptID);
             }
         });
}

void ActorPassives::BeHitScript(CBaseNpc& attacker) {
    Roll([](const SkillUpContent&) { return true; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(m_npc, skill, row.BeHitSelfScriptID);
                 TriggerUnActiveSkill(attacker, skill, row.BeHitEnemyScriptID);
             }
         });
}

void ActorPassives::DeadScript() {
    Roll([](const SkillUpContent&) { return true; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(m_npc, skill, row.KillScriptID);
             }
             // The first number is how many kills it takes, the second the script: with {5, 8001}
             // the fifth kill runs 8001 and counting starts over. Kills count without luck, but
             // not while the skill rests, since Roll then passes it over.
             if (row.KillNumScriptID.size() > 1 && ++skill.KillMonsterNum >= row.KillNumScriptID[0]) {
                 skill.KillMonsterNum = 0;
                 TriggerUnActiveSkill(m_npc, skill, {row.KillNumScriptID[1]});
             }
         });
}

} // namespace game
