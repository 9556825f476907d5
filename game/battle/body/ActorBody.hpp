// An actor's body in the scene: its model with all bones, how large it is, and what it bumps into.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/core/objects/CObject.hpp"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class CharacterController;
class Transform;
} // namespace engine

namespace game {

class CBaseNpc;
class CRagdoll;

class ActorBody {
public:
    explicit ActorBody(CBaseNpc& npc);
    ~ActorBody();

    // --- coming and going ---

    struct Birth {
        std::string model;
        std::string clips = {}; // AniPath of its row; they come first
        eObjectType type = eObjectType::Monster;
        int layer = 0;
        engine::Vector3 position{0};
        engine::Quaternion rotation = engine::NoRotation;
    };
    void LoadModel(const Birth& birth);                                     // asks for it
    static engine::Vector3 OnGround(engine::Vector3 position, float above); // so much above it, if there is ground
    bool HasCome();                                                         // once, when it is there
    void InitModel();                                                       // looks at what has come
    void Release(eObjectDestroyType type);                                  // back to its pool, as it was

    // --- where it is ---

    engine::Object* Model() const; // nullptr until it is loaded
    engine::Transform* GetTransform() const;
    engine::Object* Bone(const std::string& name) const; // anywhere below the model
    engine::Vector3 GetPosition() const;                 // zero without a model
    engine::Vector3 Forward() const;

    // --- how large ---

    float FBodyHeight() const { return m_fOrigionBodyHeight * m_modelSize * m_growth; }
    float ModelSize() const { return m_modelSize; }
    void SetModelSize(float size) { m_modelSize = size; } // as its row says
    void ScaleTo(float size, float seconds = 1);          // to be seen; its reach stays
    float CharacterRadius() const;
    float ColliderRadius() const { return m_ColliderRadius; } // the same before its model is scaled

    // --- what it bumps into, and what is seen ---

    engine::CharacterController* NpcCollider() const { return m_characterController.Get(); }
    bool ApplyCharacterCtrl() const;
    void SetApplyCharacterCtrl(bool on);
    void LetPass(CBaseNpc& other); // they walk through each other from now on
    void SetDead(bool dead);       // nobody strikes at who lies there
    void ShowNpc(bool show);
    void SetFootEffect(bool on); // the shadow at its feet

    // --- falling by its own weight, and not by clips ---

    void AllowRagdoll();
    bool ApplyRagdoll() const;
    void SetApplyRagdoll(bool on);
    void AddRagdollForce(const std::string& bone, engine::Vector3 force); // and switches it on
    void Update();                                                        // once a frame

private:
    void LetThemPass() const;

    CBaseNpc& m_npc;
    std::unique_ptr<CObject> m_pNpcObj;
    bool m_arrived = false; // and is not looked at yet
    float m_modelSize = 1;
    float m_growth = 1; // by its buffs
    float m_fOrigionBodyHeight = 0;
    float m_ColliderRadius = 0;
    engine::Ref<engine::CharacterController> m_characterController;
    std::vector<engine::Ref<CBaseNpc>> m_passing; // who walk through it
    engine::Ref<engine::Object> m_shadow;
    std::unique_ptr<CRagdoll> m_pRagdoll;
};

} // namespace game
