// The moments at which passive skills work: each skill that rests rolls for itself.
#include "engine/base/Random.hpp"
#include "game/battle/actors/CBaseNpc.hpp"

namespace game {

namespace {

using Scripts = IntList SkillUpContent::*;

// The first entry decides for the whole list: an empty one, or one that begins with 0, means that
// there is no script.
bool Starts(const IntList& scripts) {
    return !scripts.empty() && scripts.front() != 0;
}

} // namespace

// The scripts work on `target`, but this actor remains their source, also when the target is an
// enemy.
void CBaseNpc::TriggerUnActiveSkill(CBaseNpc& target, CUnActiveSkill& skill, const IntList& scripts) {
    for (const int32_t script : scripts) {
        ScriptManager::RequestScript(static_cast<uint32_t>(script), target,
                                     {.pSkillupInfo = skill.GetSkillUpInfo(), .srcNpc = this});
    }
    // A list without a positive script costs no rest: {0} leaves the skill ready, {0, 12} starts
    // its cooldown.
    if (std::ranges::any_of(scripts, [](int32_t script) { return script > 0; })) {
        skill.SetCD();
    }
}

// `fires` does the skill's work, and `counts` says which skills have something to do at all.
template <class Counts, class Fires>
void CBaseNpc::Roll(const Counts& counts, const Fires& fires) {
    std::vector<uint32_t> ids; // a script may add or take away skills
    for (const auto& passive : m_unActiveSkillList) {
        ids.push_back(passive->GetSkillUpID());
    }
    for (const uint32_t id : ids) {
        // Looked up anew for each id, since a script run for an earlier skill may have changed the
        // list and made old iterators invalid.
        const auto found =
            std::ranges::find(m_unActiveSkillList, id, [](const auto& passive) { return passive->GetSkillUpID(); });
        const SkillUpContent* const row =
            found == m_unActiveSkillList.end() ? nullptr : (*found)->GetSkillUpInfo()->SkillUpLoader();
        if (!row || !counts(*row) || (*found)->IsCD()) {
            continue;
        }
        // In ten-thousandths and multiplied by the level: 500 at level 3 gives 1500, about 15 in
        // 100. Widened to 64 bits so that the product can't overflow.
        const int64_t odds = int64_t{row->ScriptOdds} * (*found)->GetSkillUpInfo()->TotalSkillLevel();
        // Called after a failed roll as well, with false, because DeadScript has to count even
        // then.
        fires(**found, *row, engine::Random::Below(10000) <= odds);
    }
}

// For moments with a single column of scripts that work on the actor himself; the member pointer
// names the column.
void CBaseNpc::Moment(Scripts scripts) {
    Roll([&](const SkillUpContent& row) { return Starts(row.*scripts); },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(*this, skill, row.*scripts);
             }
         });
}

void CBaseNpc::BornScript(bool resurrected) {
    Moment(&SkillUpContent::BornScriptID);
    // Who is resurrected was on the stage before, so the scripts of appearing are left out.
    if (!resurrected) {
        Moment(&SkillUpContent::AppearScriptID);
    }
}

void CBaseNpc::SkillScript() {
    if (m_npcSort != eNpcSort::SkillNpc) {
        Moment(&SkillUpContent::SkillScriptID);
    }
}

void CBaseNpc::StunScript() {
    Moment(&SkillUpContent::StunScriptID);
}

void CBaseNpc::MissScript() {
    Moment(&SkillUpContent::MissScriptID);
}

void CBaseNpc::DyingScript() {
    Moment(&SkillUpContent::DeadScriptID);
}

void CBaseNpc::SecondScript() {
    // Does not go through Moment because skills of the Active type must be left out as well.
    Roll([](const SkillUpContent& row) { return Starts(row.SecondScriptID) && row.SkillType != eSkillUpType::Active; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(*this, skill, row.SecondScriptID);
             }
         });
}

void CBaseNpc::HitScript(CBaseNpc& target, bool critical) {
    // All skills are let through, since any of four columns may hold scripts. One roll decides for
    // the four together, and empty lists do nothing.
    Roll([](const SkillUpContent&) { return true; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (!fires) {
                 return;
             }
             TriggerUnActiveSkill(*this, skill, row.HitSelfScriptID);
             TriggerUnActiveSkill(target, skill, row.HitEnemyScriptID);
             if (critical) {
                 TriggerUnActiveSkill(*this, skill, row.BingoSelfScriptID);
                 TriggerUnActiveSkill(target, skill, row.BingoTargetScriptID);
             }
         });
}

void CBaseNpc::BeHitScript(CBaseNpc& attacker) {
    Roll([](const SkillUpContent&) { return true; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(*this, skill, row.BeHitSelfScriptID);
                 // The attacker is the target of these scripts, and the struck actor their source.
                 TriggerUnActiveSkill(attacker, skill, row.BeHitEnemyScriptID);
             }
         });
}

void CBaseNpc::DeadScript() {
    Roll([](const SkillUpContent&) { return true; },
         [&](CUnActiveSkill& skill, const SkillUpContent& row, bool fires) {
             if (fires) {
                 TriggerUnActiveSkill(*this, skill, row.KillScriptID);
             }
             // The first entry is the number of kills, the second the script: {5, 301} runs 301 at
             // the fifth and starts again from 0. The count does not depend on the roll, but a
             // resting skill does not count, as Roll passes it over.
             if (row.KillNumScriptID.size() > 1 && ++skill.KillMonsterNum >= row.KillNumScriptID[0]) {
                 skill.KillMonsterNum = 0;
                 TriggerUnActiveSkill(*this, skill, {row.KillNumScriptID[1]});
             }
         });
}

} // namespace game
