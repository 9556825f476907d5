// Steps for somebody of the town: the first argument (HomeNPCContent). Nothing happens while he is not there.
#pragma once

#include "game/world/stories/CBaseStory.hpp"

namespace game {

class CHomeBaseNpc;

class NpcStory : public CBaseStory {
protected:
    using CBaseStory::CBaseStory;
    CHomeBaseNpc* Npc() const;
    engine::Object* NpcObject() const;
};

// Plays a clip, the second argument. Third argument: 1 stands again when the step ends.
class NpcAnimationStory final : public NpcStory {
public:
    NpcAnimationStory() : NpcStory(eCameraStoryType::PLAY_ANIMATUIN) {}

private:
    void Enter() override;
    void Leave() override;
    void Play(const std::string& action) const;
};

// Rises by so many metres (PointDirect.y). Second argument: metres a second.
class NpcMoveStory final : public NpcStory {
public:
    NpcMoveStory() : NpcStory(eCameraStoryType::NPC_MOVE) {}

private:
    void Enter() override { m_risen = 0; }
    void ForUpdate() override;

    float m_risen = 0;
};

// Has an effect on it, the second argument (ParticleContent).
class NpcParticleStory final : public NpcStory {
public:
    NpcParticleStory() : NpcStory(eCameraStoryType::PLAY_PARTICLE) {}
    void Reset() override;

private:
    void Enter() override;
    void Leave() override;

    uint32_t m_particleIndex = 0;
};

} // namespace game
