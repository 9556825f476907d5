// One of the people of the town. It breathes, and every few seconds does something to pass the time.
#pragma once

#include "game/core/time/Timer.hpp"
#include "game/tables/StageTables.hpp"
#include "game/world/town/HomeBody.hpp"

namespace game {

class CHomeBaseNpc : public engine::Referable {
public:
    explicit CHomeBaseNpc(const HomeNPCContent& row); // comes at once
    void Update();                                    // once a frame

    const HomeNPCContent& homeNpcLoader() const { return *m_pNpcLoader; }
    engine::Object* gameObject() const { return m_body.Model(); } // nullptr before it is there
    CAnimator* npcAnimator() { return m_body.Animator(); }        // nullptr before it breathes, and for things
    void PlayAction(const std::string& name);                     // anew, though it plays already

private:
    void LoadNpcCompleted(engine::Object& model) const;
    void Rest(); // until it does something again

    std::shared_ptr<const HomeNPCContent> m_pNpcLoader;
    HomeBody m_body;
    Timer m_animationTimer;
};

} // namespace game
