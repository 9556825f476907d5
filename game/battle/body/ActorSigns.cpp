/*
 * Shows an actor to the player: a health bar, flying numbers, effects and sounds. The bar comes in
 * two steps: CreateHpComponent asks for a panel, and the bar exists only once the answer has
 * arrived, so the other bar methods do nothing before that. Effects start in CreateParticle, which
 * finds the table row and leaves the choice of the factory call to MakeEffect; AimOf supplies the
 * goal of those that fly without chasing.
 */
#include "game/battle/body/ActorSigns.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/body/HpBar.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/particles/CChangeMaterialParticle.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"

namespace game {

using engine::Vector3;

ActorSigns::ActorSigns(CBaseNpc& npc) : m_npc(npc) {}

// Defined here because the header only declares HpBar, and unique_ptr needs the whole type to
// delete it.
ActorSigns::~ActorSigns() = default;

void ActorSigns::Update() {
    if (m_hpBar) {
        m_hpBar->Aim(Avatar::GetInst().Aim().CurrTarget() == &m_npc);
        // A scene that hides its actors hides their bars too, but a boss keeps its bar.
        if (m_npc.CurrBattleScene()->HidesNpc() && !m_npc.IsBoss()) {
            m_hpBar->GoOutOfSight();
        } else {
            // The bar floats 0.2 above the head: a body 1.8 high standing at y = 3 has it at y =
            // 5.
            m_hpBar->Follow(m_npc.Body().GetPosition() + engine::Up * (m_npc.Body().FBodyHeight() + 0.2f));
        }
    }
}

// --- health bar ---

void ActorSigns::CreateHpComponent() {
    // These sorts get no bar from here, so m_hpBar stays null and the later bar calls pass them
    // by.
    if (m_npc.NpcSort() == eNpcSort::Avatar || m_npc.NpcSort() == eNpcSort::Pet ||
        m_npc.NpcSort() == eNpcSort::SkillNpc) {
        return;
    }
    // Each request takes a number, and only the latest may bring a bar. The first request holds 1;
    // if RemoveHpPanel then raises the count to 2, the panel that arrives for 1 goes back to the
    // mediator instead of being attached.
    const uint32_t life = ++m_hpBarsAsked;
    battlePort.HpFrameMediator.AddHpFrame(m_npc.GetNpcSortType(), [npc = engine::Ref(&m_npc), life](CPanel* panel) {
        if (!panel) {
            return;
        }
        if (npc && npc->Signs().m_hpBarsAsked == life) {
            npc->Signs().m_hpBar =
                std::make_unique<HpBar>(*panel, npc->GetNpcSortType(), npc->NpcGroup(), npc->GetName());
        } else {
            battlePort.HpFrameMediator.RemoveItem(*panel); // it came too late
        }
    });
}

void ActorSigns::HpComponentEnable(bool enable) {
    if (m_hpBar) {
        m_hpBar->SetShown(enable);
    }
}

void ActorSigns::RefreshHp() {
    if (m_hpBar) {
        m_hpBar->SetValue(static_cast<float>(m_npc.Health().Share()));
    }
}

void ActorSigns::RefreshName() {
    if (m_hpBar) {
        m_hpBar->SetName(m_npc.GetName());
    }
}

void ActorSigns::RemoveHpPanel() {
    // Raising the count cancels a request still under way. Without it, a panel that came after the
    // removal would be put on the actor again.
    ++m_hpBarsAsked;
    m_hpBar = nullptr;
}

// Losses and zero pass at any health, while a gain passes only if health is below its maximum when
// this is called: +50 at 1000 of 1000 shows nothing. Once the game is over no number passes.
bool ActorSigns::ShowAddHpFlyWord(int64_t change) const {
    return !m_npc.CurrBattleScene()->IsGameOver() &&
           (change <= 0 || m_npc.Health().GetHp() < m_npc.Health().GetMaxHp());
}

void ActorSigns::FlyNumber(int64_t change, bool critical) const {
    FlywordMediator::GetInst().CreateFlyword(
        change, critical,
        {m_npc.Body().GetPosition(), m_npc.Body().FBodyHeight(), m_npc.NpcGroup() == eNpcGroup::Justice});
}

// --- effects ---

uint32_t ActorSigns::CreateParticle(uint32_t particleID, const UseSkillInfo* info, const CParticleHitInfo* hitInfo,
                                    bool byAttackSpeed) {
    // Without a model the row is not even looked up. MakeEffect dereferences the model unchecked,
    // so this test is its precondition.
    const ParticleContent* const row =
        m_npc.Body().Model() ? HolderManager::m_ParticleHolder.GetStaticInfo(static_cast<int32_t>(particleID))
                             : nullptr;
    if (!row) {
        return 0;
    }
    CParticleManager& effects = CParticleManager::GetInst();
    const uint32_t index = MakeEffect(*row, info, hitInfo);
    if (CParticle* const effect = byAttackSpeed ? effects.GetParticle(index) : nullptr) {
        // Multiplies the speed the effect already has: 2 with an attack speed of 1.5 becomes 3.
        effect->SetSpeed(effect->Speed() * static_cast<float>(m_npc.Numbers().GetAttr(EnumAttr::ATTR_ATTACKSPEED)));
    }
    return index;
}

uint32_t ActorSigns::MakeEffect(const ParticleContent& row, const UseSkillInfo* info, const CParticleHitInfo* hitInfo) {
    using enum eParticleType::Value;
    CParticleManager& effects = CParticleManager::GetInst();
    const auto id = static_cast<uint32_t>(row.Key);
    engine::Object& body = *m_npc.Body().Model();
    switch (row.Sort) {
    case BodyBind:
        return effects.CreateBindEffect(id, body);
    case GroundSpecified: {
        // A zero direction in the skill info counts as not given, and the actor's own facing is
        // used.
        const Vector3 toward = info && info->toward != Vector3(0) ? info->toward : m_npc.Body().Forward();
        // With skill info its point is taken as it is. Otherwise the effect lies on the terrain at
        // the body, or at the body's own position when no ground is found.
        const Vector3 place = info ? info->specifiedPoint
                                   : Common::GroundPosition(m_npc.Body().GetPosition(), DEFINE::TERRAINLAYER)
                                         .value_or(m_npc.Body().GetPosition());
        return effects.CreateGroundEffect(id, place, toward);
    }
    case Chase_Normal:
    case Chase_PopUp:
    case Chase_PopUp_NoRepeat:
        return effects.CreateChaseParticle(id, body, hitInfo);
    case NonChase_Penetration:
    case NonChase_Archery:
        return effects.CreateNonChaselParticle(id, body, AimOf(row, info), hitInfo);
    case NonChase_Explosion:
        return effects.CreateNonChaseExplosionParticle(id, body, AimOf(row, info), hitInfo);
    case Hook:
        // The index reaches the hook state through a callback, which first checks that the actor
        // is still there and that its Hook state really is a CHookState.
        return effects.CreateHookEffect(id, body, [self = engine::Ref(&m_npc)](uint32_t index) {
            auto* const state = self ? dynamic_cast<CHookState*>(self->GetState(eActionState::Hook)) : nullptr;
            if (state) {
                state->SetParticleIndex(index);
            }
        });
    case Camera:
        return effects.CreateCameraEffect(id);
    case GroundChase:
    case GroundTerrainLayer:
        return effects.CreateGroundEffect(id, body);
    case Trail:
        // The weapon plays its trail itself, so there is no index to return, and 0 does not mean
        // here that nothing was shown. The same goes for ChangeColorMaterial below.
        m_npc.Weapons().PlayTrailParticle(row);
        return 0;
    case ChangeMaterial:
        // Kept for StartChangeMaterial. A second effect of this kind overwrites the index, so only
        // the latest can be started from there.
        return m_changeMaterialParticleIndex = effects.CreateChangeMaterial(id, m_npc);
    case LineParticle:
        // A line needs two ends: without a target, or with one that has no model, nothing is made.
        return m_npc.Aim().CurrTarget() && m_npc.Aim().CurrTarget()->Body().Model()
                   ? effects.CreateLineParticle(id, body, *m_npc.Aim().CurrTarget()->Body().Model(), {}, hitInfo)
                   : 0;
    case ChangeColorMaterial:
        effects.CreateChangeColorMaterial(id, m_npc);
        return 0;
    default:
        return 0;
    }
}

Vector3 ActorSigns::AimOf(const ParticleContent& row, const UseSkillInfo* info) const {
    if (row.TowardType == eNonChaseToward::TowardAppoint) {
        // Without skill info the goal lies ahead by the first fly argument, or by 5 if the row has
        // none: an actor at the origin with a first argument of 8 aims at 8 times its forward
        // direction.
        return info ? info->specifiedPoint
                    : m_npc.Body().GetPosition() + m_npc.Body().Forward() * (row.FlyArgs.empty() ? 5 : row.FlyArgs[0]);
    }
    if (row.TowardType != eNonChaseToward::TowardTarget || !m_npc.Aim().CurrTarget() ||
        !m_npc.Aim().CurrTarget()->Body().Model()) {
        return Vector3(0); // straight ahead
    }
    // Aims at the spine bone; a body without one is hit half a unit above its position.
    const engine::Object* const spine = m_npc.Aim().CurrTarget()->Body().Bone("BP_Spine");
    return spine ? spine->GetTransform().Position()
                 : m_npc.Aim().CurrTarget()->Body().GetPosition() + engine::Up * 0.5f;
}

void ActorSigns::StartChangeMaterial() {
    CParticle* const effect = CParticleManager::GetInst().GetParticle(m_changeMaterialParticleIndex);
    // The cast gives null both for an effect that is gone and for one of another kind, so a stale
    // index does nothing.
    if (auto* const material = dynamic_cast<CChangeMaterialParticle*>(effect)) {
        material->StartPlay();
    }
}

// --- sounds ---

CSound* ActorSigns::CreateSound(uint32_t soundID) {
    CSound* const sound = CMusicManager::GetInst().CreateSound(m_npc.Body().Model(), static_cast<int32_t>(soundID));
    if (sound) {
        // Drops the entries whose sound is gone before adding one, so the list does not grow
        // through a long fight.
        std::erase(m_soundList, nullptr);
        m_soundList.emplace_back(sound);
    }
    return sound;
}

void ActorSigns::SoundBreak() {
    // Walks over a copy, so the loop stays valid even if removing a sound leads to a change of
    // m_soundList. Sounds of type 1 play on to their end.
    for (const engine::Ref<CSound>& sound : std::vector(m_soundList)) {
        if (sound && sound->AudioLoader().SoundType != 1) {
            CMusicManager::GetInst().RemoveSound(*sound);
        }
    }
}

} // namespace game
