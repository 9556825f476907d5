/*
 * Lets a relic answer when its hero strikes or is struck. TriggerEvent() filters by kind of event,
 * rest and luck; Fire() then starts the rest, chooses the hero or his target and requests a script
 * on him.
 */
#include "game/battle/actors/Dragonshard.hpp"

#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScriptTables.hpp"

namespace game {

// The row is kept by reference and must outlive the shard; the hero is a Ref and may go.
Dragonshard::Dragonshard(const ExtraSkillContent& row, BaseBattlePlayer& hero)
    : m_pDragonContent(row), m_pParentNpc(&hero) {}

void Dragonshard::LoadNpcCompleted(engine::Object& object) {
    if (!object.Child("BP_Step")) {
        engine::Object::Make("BP_Step", &object);
    }
}

void Dragonshard::BindParentTransfrom() {
    // Either of the two may be gone, or without a body, when the call comes; then nothing is
    // bound.
    BrioCallBackManager::GetInst().AddCallBack(1, [self = engine::Ref<Dragonshard>(this)] {
        if (self && self->Body().Model() && self->m_pParentNpc && self->m_pParentNpc->Body().Model()) {
            self->Body().Model()->SetParent(self->m_pParentNpc->Body().Model());
            self->Body().GetTransform()->SetLocalPosition(engine::Vector3(0));
            self->Body().GetTransform()->SetLocalRotation(engine::NoRotation);
        }
    });
}

void Dragonshard::TriggerEvent(int32_t type) {
    const bool rests = m_cooldown.IsStart() && !m_cooldown.IsExpired(false);
    // The odds are in hundredths of a percent: 2500 / 100 gives 25, so rolls 0 to 24 of 100 fire.
    if (m_pDragonContent.TriggerType == type && !rests &&
        engine::Random::Below(100) < m_pDragonContent.TriggerOdds / 100) {
        Fire();
    }
}

void Dragonshard::Fire() {
    constexpr int32_t OnHero = 1;
    constexpr int32_t OnTarget = 2;
    // Starts before the checks, so a firing that finds no target rests as well.
    m_cooldown.SetTimer(static_cast<float>(m_pDragonContent.BuilInCD));
    const IntList& effect = m_pDragonContent.TriggerEffect;
    // The first entry says on whom, the second which script.
    if (effect.size() < 2 || !m_pParentNpc) {
        return;
    }
    if (effect[0] != OnHero && effect[0] != OnTarget) {
        MyLog::LogError(" TriggerType error !");
        return;
    }
    CBaseNpc* const subject = effect[0] == OnHero ? m_pParentNpc.Get() : m_pParentNpc->Aim().CurrTarget();
    if (!subject || !HolderManager::m_ScriptHolder.GetStaticInfo(effect[1])) {
        return;
    }
    ScriptManager::RequestScript(static_cast<uint32_t>(effect[1]), *subject);
    if (m_pDragonContent.CrystalAndEnchantEffect.size() > 1) {
        Signs().CreateParticle(static_cast<uint32_t>(m_pDragonContent.CrystalAndEnchantEffect[1]));
    }
}

} // namespace game
