// What shows and sounds on an actor: its health bar, effects and sounds.
#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/body/HpBar.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/particles/TrailManange.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"

namespace game {

using engine::Vector3;

// --- health bar ---

void CBaseNpc::CreateHpComponent() {
    // These sorts never ask for a bar, so the other methods here find none and do nothing for
    // them.
    if (m_npcSort == eNpcSort::Avatar || m_npcSort == eNpcSort::Pet || m_npcSort == eNpcSort::SkillNpc) {
        return;
    }
    // The panel may arrive after this life is over, so each request takes a number. If a request
    // gets 1 and RemoveHpPanel then raises the count to 2, the panel for 1 no longer matches and
    // is handed back.
    const uint32_t life = ++m_hpBarsAsked;
    battlePort.HpFrameMediator.AddHpFrame(GetNpcSortType(), [self = engine::Ref<CBaseNpc>(this), life](CPanel* panel) {
        if (!panel) {
            return;
        }
        if (self && self->m_hpBarsAsked == life) {
            self->m_hpBar = std::make_unique<HpBar>(*panel, self->GetNpcSortType(), self->m_npcGroup, self->GetName());
        } else {
            battlePort.HpFrameMediator.RemoveItem(*panel); // it came too late
        }
    });
}

void CBaseNpc::HpComponentEnable(bool enable) {
    if (m_hpBar) {
        m_hpBar->SetShown(enable);
    }
}

void CBaseNpc::RrefeshHPComponent() {
    if (m_hpBar) {
        // The division is done in double, as whole numbers would give 0 for anything below full
        // life: 50 of 200 gives 0.25. A maximum below 1 counts as 1, so nothing is divided by
        // zero.
        m_hpBar->SetValue(static_cast<float>(static_cast<double>(m_nHp) /
                                             static_cast<double>(std::max<int64_t>(GetMaxHp(), 1))));
    }
}

void CBaseNpc::RefreshName() {
    if (m_hpBar) {
        m_hpBar->SetName(GetName());
    }
}

void CBaseNpc::RemoveHpPanel() {
    // Raising the count also calls off a bar that was asked for but has not come yet.
    ++m_hpBarsAsked;
    m_hpBar = nullptr;
}

bool CBaseNpc::ShowAddHpFlyWord(int64_t change) const {
    // A gain shows no number when life is already full at the time of the call. Losses and zero
    // changes show until the game is over.
    return !m_pBattleScene->IsGameOver() && (change <= 0 || m_nHp < GetMaxHp());
}

void CBaseNpc::FlyNumber(int64_t change, bool critical) const {
    FlywordMediator::GetInst().CreateFlyword(change, critical,
                                             {GetPosition(), FBodyHeight(), m_npcGroup == eNpcGroup::Justice});
}

// --- effects ---

uint32_t CBaseNpc::CreateParticle(uint32_t particleID, const UseSkillInfo* info, const CParticleHitInfo* hitInfo,
                                  bool byAttackSpeed) {
    // Without a model no row is looked up, and the call ends with 0. MakeEffect relies on this,
    // since it uses the model unchecked.
    const ParticleContent* const row =
        Model() ? HolderManager::m_ParticleHolder.GetStaticInfo(static_cast<int32_t>(particleID)) : nullptr;
    if (!row) {
        return 0;
    }
    CParticleManager& effects = CParticleManager::GetInst();
    const uint32_t index = MakeEffect(*row, info, hitInfo);
    if (CParticle* const effect = byAttackSpeed ? effects.GetParticle(index) : nullptr) {
        // The attack speed multiplies the effect's own speed rather than replacing it: 2 at an
        // attack speed of 1.5 becomes 3.
        effect->SetSpeed(effect->Speed() * static_cast<float>(GetAttr(EnumAttr::ATTR_ATTACKSPEED)));
    }
    return index;
}

// Chooses the way of creating an effect by the row's sort. A return of 0 means there is no index
// for the caller to use, which is so for trails, colour changes and unknown sorts even where
// something does show.
uint32_t CBaseNpc::MakeEffect(const ParticleContent& row, const UseSkillInfo* info, const CParticleHitInfo* hitInfo) {
    using enum eParticleType::Value;
    CParticleManager& effects = CParticleManager::GetInst();
    const auto id = static_cast<uint32_t>(row.Key);
    engine::Object& body = *Model();
    switch (row.Sort) {
    case BodyBind:
        return effects.CreateBindEffect(id, *GetEffectBindObject());
    case GroundSpecified: {
        // The skill's direction counts if it has one, else the way the actor faces. Without a
        // skill the effect goes on the ground below the actor, or at the actor's own position if
        // no ground is found.
        const Vector3 toward = info && info->toward != Vector3(0) ? info->toward : Forward();
        const Vector3 place =
            info ? info->specifiedPoint
                 : Common::GroundPosition(GetPosition(), DEFINE::TERRAINLAYER).value_or(GetPosition());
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
        // The index also goes to the hook state through this callback. The actor is held by a
        // reference that is tested first, and the state is looked up only then, so an actor that
        // is gone or has no such state is passed over.
        return effects.CreateHookEffect(id, body, [self = engine::Ref<CBaseNpc>(this)](uint32_t index) {
            auto* const state = self ? dynamic_cast<CHookState*>(self->GetState(eActionState::Hook)) : nullptr;
            if (state) {
                state->SetParticleIndex(index);
            }
        });
    case GroundChase:
    case GroundTerrainLayer:
        return effects.CreateGroundEffect(id, body);
    case Trail:
        PlayTrailParticle(row);
        return 0;
    case ChangeMaterial:
        // The index is kept on the actor as well as returned, so this material change can be found
        // again later.
        m_changeMaterialParticleIndex = effects.CreateChangeMaterial(id, *this);
        return m_changeMaterialParticleIndex;
    case LineParticle:
        // A line needs two ends, so without a target that has a model nothing is made.
        return m_currTarget && m_currTarget->Model()
                   ? effects.CreateLineParticle(id, body, *m_currTarget->Model(), {}, hitInfo)
                   : 0;
    case ChangeColorMaterial:
        effects.CreateChangeColorMaterial(id, *this);
        return 0;
    default:
        return 0;
    }
}

Vector3 CBaseNpc::AimOf(const ParticleContent& row, const UseSkillInfo* info) const {
    if (row.TowardType == eNonChaseToward::TowardAppoint) {
        // Without a skill the aim lies straight ahead, at the distance in the row's first fly
        // argument, or at 5 if it has none.
        return info ? info->specifiedPoint : GetPosition() + Forward() * (row.FlyArgs.empty() ? 5 : row.FlyArgs[0]);
    }
    if (row.TowardType != eNonChaseToward::TowardTarget || !m_currTarget || !m_currTarget->Model()) {
        return Vector3(0); // straight ahead
    }
    // Aims at the target's spine, or at a point 0.5 above its position if the model lacks that
    // bone.
    const engine::Object* const spine = m_currTarget->Bone("BP_Spine");
    return spine ? spine->GetTransform().Position() : m_currTarget->GetPosition() + engine::Up * 0.5f;
}

void CBaseNpc::PlayTrailParticle(const ParticleContent& row) {
    // Only the weapon and hand points have trails; a row bound elsewhere plays nothing.
    const bool left = row.BindPoint == DEFINE::BIND_BP_L_Weapon || row.BindPoint == DEFINE::BIND_BP_L_Hand;
    if (!left && row.BindPoint != DEFINE::BIND_BP_R_Weapon && row.BindPoint != DEFINE::BIND_BP_R_Hand) {
        return;
    }
    engine::Ref<TrailManange>& trail = (left ? m_left : m_right).trail;
    // The trail is searched for below the bone only while none is held for that side, then kept
    // for later swings.
    if (const engine::Object* const hand = trail ? nullptr : Bone(row.BindPoint)) {
        trail = hand->GetBelow<TrailManange>();
    }
    if (trail) {
        trail->Play(row.DelayTime, row.LastTime, DynamicShader::GetMaterials(row.Path));
    }
}

// --- sounds ---

CSound* CBaseNpc::CreateSound(uint32_t soundID) {
    CSound* const sound = CMusicManager::GetInst().CreateSound(Model(), static_cast<int32_t>(soundID));
    if (sound) {
        // Entries that have become null are cleared out whenever a sound is added, so the list
        // does not grow with every sound played.
        std::erase(m_soundList, nullptr);
        m_soundList.emplace_back(sound);
    }
    return sound;
}

void CBaseNpc::SoundBreak() {
    // Goes through a copy, so the loop stays valid even if removing a sound changes m_soundList.
    // Sounds of type 1 are left playing.
    for (const engine::Ref<CSound>& sound : std::vector(m_soundList)) {
        if (sound && sound->AudioLoader().SoundType != 1) {
            CMusicManager::GetInst().RemoveSound(*sound);
        }
    }
}

} // namespace game
