/*
 * Keeps for each evil monster with a target the nearest distance it has reached, and when and
 * where that was. Progress, a blow, being within reach or a long walk starts the record anew; a
 * record that stays unchanged for too long gives one line in the log.
 */
#include "game/battle/dev/StuckWatch.hpp"

#include "engine/base/Log.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

void StuckWatch::Update() {
    constexpr double Patience = 10;
    constexpr float Step = 0.5f;
    constexpr float Chase = 3; // who goes so far is not stuck, his goal runs from him
    const double now = FightClock::Now();
    for (const CBaseNpc* const npc : BattleScene::GetInst().GetNpcs()) {
        const CBaseNpc* const target = npc->Aim().CurrTarget();
        if (npc->NpcSort() != eNpcSort::Monster || npc->NpcGroup() != eNpcGroup::Evil || npc->IsDead() || !target ||
            !npc->Moving().CanMove()) {
            // Who is dead, cannot move or has no target has no reason to come nearer, so his
            // waiting begins from nothing when he hunts again.
            m_ways.erase(npc->Index());
            continue;
        }
        const float reach =
            npc->Aim().MaxAttackRange() + npc->Body().CharacterRadius() + target->Body().CharacterRadius() + Step;
        const float distance = Common::GetHorizontalDis(npc->Body().GetPosition(), target->Body().GetPosition());
        // A new record has a nearest of 1e9, so the test below fills it in at first sight.
        Way& way =
            m_ways.try_emplace(npc->Index(), Way{.since = now, .place = npc->Body().GetPosition()}).first->second;
        const bool struck = npc->GetCurrActState() == eActionState::Behit;
        // Slow progress adds up, because nearest stays until a whole Step is won: from 6 metres,
        // 5.7 changes nothing and 5.5 starts the ten seconds again.
        if (struck || distance <= reach || distance <= way.nearest - Step ||
            Common::GetHorizontalDis(npc->Body().GetPosition(), way.place) > Chase) {
            way = {distance, now, npc->Body().GetPosition()};
        } else if (now - way.since > Patience && !std::exchange(way.told, true)) {
            const engine::Vector3 place = npc->Body().GetPosition();
            const engine::Vector3 goal = target->Body().GetPosition();
            engine::Log::Info("Fight: stuck is ", npc->NpcType(), " at ", place.x, " ", place.y, " ", place.z,
                              ", does ", static_cast<int>(npc->GetCurrActState()), ", goes for ", target->NpcType(),
                              " at ", goal.x, " ", goal.y, " ", goal.z);
        }
    }
}

} // namespace game
