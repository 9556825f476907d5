// Whom scripts call to an actor's side: monsters, the hero's ghost, and what acts out a skill.
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/actors/SkillNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/scripts/ScriptCall.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

using engine::Ref;

// Decides by sort, not by side: another actor of the hero's group does not count as the hero.
bool IsHero(const CBaseNpc& npc) {
    return npc.NpcSort() == eNpcSort::Avatar;
}

// The limit binds the hero alone; monsters may call allies without a count.
bool HasMostAllies(const CBaseNpc& npc) {
    constexpr size_t Most = 15;
    return IsHero(npc) && npc.AllyList.size() >= Most;
}

// A ghost can't summon at all. The scene's ban applies to the Justice group only, so other groups
// still summon there.
bool MaySummon(const CBaseNpc& npc) {
    return npc.NpcSort() != eNpcSort::Ghost &&
           !(npc.NpcGroup() == eNpcGroup::Justice && npc.CurrBattleScene()->IsForbidSummon());
}

// The extra is a percentage: with 20, a summon of 10 seconds lasts 12.
float SummonTime(float seconds) {
    return seconds *
           (1 + static_cast<float>(GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::SummonTime)) / 100);
}

void AddAlly(const ScriptCall& call) {
    CBaseNpc& npc = call.npc;
    if (call.fields.Size() < 2 || !MaySummon(npc)) {
        return;
    }
    // Tested after MaySummon, so the player sees the refusal only when the number of companions is
    // the one obstacle.
    if (HasMostAllies(npc)) {
        Refuse(Texts::TooManyCompanions);
        return;
    }
    CBaseNpc* const ally = npc.CurrBattleScene()->CreateMonster({.npcType = call.fields.ID(0),
                                                                 .group = npc.NpcGroup(),
                                                                 .level = npc.Level(),
                                                                 .position = npc.Body().GetPosition(),
                                                                 .rotation = npc.Body().GetTransform()->Rotation(),
                                                                 .summoner = &npc,
                                                                 .skillupInfo = call.request.pSkillupInfo});
    if (!ally) {
        return;
    }
    // Only the hero's own allies last longer. A time of 0 stays 0 after the scaling, so no timer
    // is set and the ally stays.
    const float seconds = IsHero(npc) ? SummonTime(call.fields.Float(1)) : call.fields.Float(1);
    if (seconds > 0) {
        // The timer belongs to the ally, so nothing runs if the ally is gone by then. The caller
        // is held through a Ref and tested, because it may leave the fight before its ally does.
        Later(*ally, seconds, [caller = Ref<CBaseNpc>(&npc)](CBaseNpc& summoned) {
            if (summoned.Body().Model() && !summoned.IsDead()) {
                summoned.NpcDead(true, nullptr);
                summoned.RemoveNpc();
            }
            // The index is erased even if the ally had already died, which frees a place under the
            // hero's limit.
            if (caller) {
                std::erase(caller->AllyList, summoned.Index());
            }
        });
    }
    npc.AllyList.push_back(ally->Index());
}

void SummonGhost(const ScriptCall& call) {
    CBaseNpc& npc = call.npc;
    if (call.fields.Size() < 3 || !MaySummon(npc)) {
        return;
    }
    // The strength is in ten-thousandths: 5000 with a promotion of 0.2 becomes 6000, and the ghost
    // is created with 0.6.
    float factor = call.fields.Float(0);
    if (call.request.pSkillupInfo) {
        factor *= 1 + call.request.pSkillupInfo->GetAttrPromotion();
    }
    float seconds = call.fields.Float(1);
    // A time of -1 is passed on as it is and never scaled. Unlike AddAlly, this lengthens the time
    // for the whole Justice group, not just the hero.
    if (seconds != -1 && npc.NpcGroup() == eNpcGroup::Justice) {
        seconds = SummonTime(seconds);
    }
    const Avatar& hero = Avatar::GetInst();
    BattleScene& scene = *npc.CurrBattleScene();
    // The place is sought around the hero, whoever runs the script. The step is at least 0.5, even
    // for a hero with a very small radius.
    const engine::Vector3 place = scene.SummonPosition(
        hero.Body().GetPosition(),
        {.except = &npc, .step = std::max(hero.Body().CharacterRadius(), 0.5f), .recountHeight = true});
    scene.CreateGhost(factor / 10000, seconds, static_cast<eNpcGroup>(call.fields.Int(2)), place,
                      hero.Body().GetTransform() ? hero.Body().GetTransform()->Rotation() : engine::NoRotation);
}

void AddSkillNpc(const ScriptCall& call) {
    const auto* const self = dynamic_cast<const SkillNpc*>(&call.npc);
    const uint32_t skillID = call.fields.ID(0);
    // A skill actor may not create another for the same skill, or a script run by that skill could
    // go on spawning copies of itself.
    if (!call.npc.CurrBattleScene()->IsGameOver() && !(self && self->SkillID() == skillID)) {
        game::AddSkillNpc(call.npc, skillID, call.fields.Float(1), static_cast<eSkillNpcPos>(call.fields.Int(2)));
    }
}

} // namespace

// Asks the same two questions as AddAlly, without showing the refusal, so that others can test
// before they start a summon.
bool MayAddAlly(const CBaseNpc& npc) {
    return MaySummon(npc) && !HasMostAllies(npc);
}

ScriptActions AllyActions() {
    using enum eScriptAction::Value;
    return {
        {NPC_AddAlly, AddAlly},
        {CreateGhost, SummonGhost},
        {NPC_CreateSkillNpc, AddSkillNpc},
    };
}

} // namespace game
