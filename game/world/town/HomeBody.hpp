// A body in the town: the hero's, its companion's, and those of all who live there. A model out of its pool, with its
// clips and what it holds in its hands. It goes with its owner.
#pragma once

#include "game/battle/body/BodyLook.hpp"
#include "game/battle/body/CAnimator.hpp"
#include "game/battle/body/HeldWeapons.hpp"
#include "game/tables/Columns.hpp"

#include <optional>

namespace engine {
class NavigationAgent;
}

namespace game {

enum class eActionState;

class HomeBody : public engine::Referable {
public:
    struct Birth {
        std::string model;
        std::string animator; // "" or "0": it has no clips, and stands there as it is
        int32_t weapon = 0;   // EquipContent
        bool isHero = false;  // the player sees it behind everything
        eObjectType type = eObjectType::Monster;
        std::string name; // of its object
        int layer = 0;
        engine::Vector3 position{0};
        engine::Quaternion rotation = engine::NoRotation;
    };
    // Instead of the last one. `loaded` gets the model, or nullptr when there is none; nobody sees it before it
    // breathes.
    void Load(const Birth& birth, ObjectCallback loaded);
    void Update(); // once a frame
    void Release();

    engine::Object* Model() const { return m_object ? m_object->GetObj() : nullptr; }
    engine::Vector3 Position() const; // zero before it is there
    CAnimator* Animator() { return m_animator ? &*m_animator : nullptr; }
    void Play(eActionState action, float speed, float fade); // goes on if it plays already

    // --- for those who walk ---

    void LetWalk(float angularSpeed); // from where people can stand
    // Metres a second; `paces` are those of the model's clips, running first.
    void SetSpeed(float speed, const FloatList& paces);
    bool CanReach(engine::Vector3 destination) const;
    void RunTo(engine::Vector3 destination);
    void Stand(float fade);

private:
    void LoadAcnimatorCtrl(const std::string& path);
    void ShineThrough(engine::Renderer* renderer, const char* shader);

    std::unique_ptr<CObject> m_object;
    std::optional<CAnimator> m_animator; // once its clips are there
    HeldWeapons m_weapons;
    std::vector<std::unique_ptr<BodyLook>> m_looks; // of the hero and his weapons
    engine::Ref<engine::NavigationAgent> m_agent;
    float m_runRate = 1; // of the clip, so that feet do not slide
};

} // namespace game
