// "newcomer" in a journey: a careful new player fights by keys until the fight is over. He goes where an enemy is,
// holds J, tries the skills that he has, drinks when he is hurt, steps aside now and then when somebody close to him
// strikes, and walks around what he runs into. He looks and decides three times a second. The journey's "over" tells
// how it ended.
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/dev/PlayersHands.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CommonSpace.hpp"

namespace game {

namespace {

using engine::Vector3;

constexpr double Glance = 0.33; // seconds between two decisions

class Newcomer {
public:
    bool Play();

private:
    void Decide();
    const CBaseNpc* Nearest() const;
    void Aside(Vector3 way, double seconds);

    PlayersHands m_hands;
    double m_nextGlance = 0;
    double m_asideUntil = 0;
    Vector3 m_lastPlace{0};
    bool m_walks = false;
};

bool Newcomer::Play() {
    const BattleScene& scene = BattleScene::GetInst();
    if (scene.IsGameOver()) {
        m_hands.Hold({});
        return true;
    }
    if (engine::Clock::RealTime() >= m_nextGlance) {
        m_nextGlance = engine::Clock::RealTime() + Glance;
        Decide();
    }
    return false;
}

void Newcomer::Decide() {
    constexpr float Reach = 1.8f;
    constexpr double StepAside = 0.6;
    const Avatar& hero = Avatar::GetInst();
    const CBaseNpc* const enemy = Nearest();
    if (hero.IsDead() || !enemy || engine::Clock::RealTime() < m_asideUntil) {
        if (!enemy) {
            m_hands.Hold({});
        }
        return;
    }
    if (hero.Health().GetHp() * 5 < hero.Health().GetMaxHp() * 2) {
        m_hands.Press("1");
    }
    const Vector3 way = enemy->Body().GetPosition() - hero.Body().GetPosition();
    const float between = Common::GetHorizontalDis(enemy->Body().GetPosition(), hero.Body().GetPosition()) -
                          enemy->Body().CharacterRadius() - hero.Body().CharacterRadius();
    const bool isStuck = between > Reach && m_walks &&
                         Common::GetHorizontalDis(hero.Body().GetPosition(), m_lastPlace) < Glance; // a metre a second
    m_lastPlace = hero.Body().GetPosition();
    m_walks = between > Reach;
    if (isStuck) {
        Aside(way, 1);
        return;
    }
    if (m_walks) {
        m_hands.Walk(way);
        return;
    }
    if (enemy->GetCurrActState() == eActionState::Attack && engine::Random::Below(3) == 0) {
        m_hands.Press("Space");
        Aside(way, StepAside);
        return;
    }
    m_hands.Hold({"J"});
    constexpr const char* Skills[] = {"K", "L", "I"};
    m_hands.Press(Skills[engine::Random::Below(3)]);
}

void Newcomer::Aside(Vector3 way, double seconds) {
    m_hands.Walk(engine::AngleAxis(engine::Random::Below(2) == 0 ? 100.0f : -100.0f, engine::Up) * way);
    m_asideUntil = engine::Clock::RealTime() + seconds;
}

const CBaseNpc* Newcomer::Nearest() const {
    const Avatar& hero = Avatar::GetInst();
    const CBaseNpc* nearest = nullptr;
    for (const CBaseNpc* const npc : BattleScene::GetInst().GetNpcs()) {
        if (npc->NpcGroup() == eNpcGroup::Evil && !npc->IsDead() && npc->Body().Model() &&
            (!nearest || Common::GetHorizontalDis(npc->Body().GetPosition(), hero.Body().GetPosition()) <
                             Common::GetHorizontalDis(nearest->Body().GetPosition(), hero.Body().GetPosition()))) {
            nearest = npc;
        }
    }
    return nearest;
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("newcomer", [](const std::string&) {
        static Newcomer newcomer;
        return newcomer.Play();
    });
    return true;
}();

} // namespace

} // namespace game
