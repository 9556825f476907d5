// "veteran" in a journey: somebody who knows the game fights by keys until the fight is over. He strikes and tries his
// skills where he reaches an enemy, leaves the ground that one is about to strike, rolls when he is in the middle of a
// skill then, and draws back when he is hurt until he has recovered. He looks and decides five times a second. The
// journey's "over" tells how it ended.
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/Physics.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/dev/PlayersHands.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/Areas.hpp"
#include "game/battle/skills/Commands.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageEnums.hpp"

#include <optional>
#include <vector>

namespace game {

namespace {

using engine::Vector3;

constexpr double Glance = 0.2; // seconds between two decisions
constexpr float Frames = 30;   // a second, of clips
constexpr float Near = 0.3f;   // metres beside a point

class Veteran {
public:
    bool Play();

private:
    // A skill that he has seen begin.
    struct Threat {
        engine::Ref<const CBaseNpc> enemy;
        const SkillContent* skill = nullptr;
        double end = 0;     // when it has struck
        Vector3 aim{0};     // where its target stood
        Vector3 landing{0}; // where a leap ends; zero without one
    };

    void Watch();
    void Decide();
    void Strike();
    bool IsStruckAt(Vector3 place) const;
    std::optional<Vector3> WayOut() const;
    Vector3 WayBack();

    PlayersHands m_hands;
    double m_nextGlance = 0;
    bool m_drawsBack = false;
    std::optional<Vector3> m_refuge;
    size_t m_skill = 0; // that he tries next
    std::vector<Threat> m_threats;
};

std::vector<const CBaseNpc*> Enemies() {
    std::vector<const CBaseNpc*> enemies;
    for (const CBaseNpc* const npc : BattleScene::GetInst().GetNpcs()) {
        if (npc->NpcGroup() == eNpcGroup::Evil && !npc->IsDead() && npc->Body().Model()) {
            enemies.push_back(npc);
        }
    }
    return enemies;
}

float DistanceToEnemies(Vector3 place) {
    float nearest = 1e9f;
    for (const CBaseNpc* const enemy : Enemies()) {
        nearest = std::min(nearest, Common::GetHorizontalDis(enemy->Body().GetPosition(), place));
    }
    return nearest;
}

bool CanStandAt(Vector3 place) {
    return Common::GetHorizontalDis(Common::NavSamplePosition(place), place) < Near;
}

std::vector<Vector3> EightWays() {
    std::vector<Vector3> ways;
    for (int i = 0; i < 8; ++i) {
        ways.push_back(engine::AngleAxis(45.0f * static_cast<float>(i), engine::Up) * Vector3(0, 0, 1));
    }
    return ways;
}

bool IsFree(Vector3 from, Vector3 to) { // of gates and walls of light
    const engine::Ray ray{from + engine::Up * 0.5f, engine::Normalized(to - from)};
    return !engine::Physics::Cast(ray, glm::distance(from, to), 1u << DEFINE::AIR_WALL);
}

// Where he can go from there: so many metres far in each of the eight ways.
std::vector<Vector3> Steps(Vector3 from, float metres) {
    std::vector<Vector3> steps;
    for (const Vector3 way : EightWays()) {
        const Vector3 step = from + way * metres;
        if (CanStandAt(step) && CanStandAt(from + way * metres / 2.0f) && IsFree(from, step)) {
            steps.push_back(step);
        }
    }
    return steps;
}

// Or as near as it goes.
std::vector<Vector3> PathTo(Vector3 place) {
    return engine::NavigationMesh::FindPath(Avatar::GetInst().Body().GetPosition(), place).corners;
}

Vector3 NextCorner(Vector3 place) {
    const std::vector<Vector3> path = PathTo(place);
    return path.size() > 1 ? path[1] : place;
}

// How far it is from the nearest enemy; 0 where one of them would be first, or no way leads.
float Refuge(Vector3 place) {
    const std::vector<Vector3> path = PathTo(place);
    if (path.empty() || Common::GetHorizontalDis(path.back(), place) > Near) {
        return 0;
    }
    float way = 0;
    for (size_t i = 1; i < path.size(); ++i) {
        way += glm::distance(path[i - 1], path[i]);
        if (!IsFree(path[i - 1], path[i])) {
            return 0;
        }
    }
    const float nearest = DistanceToEnemies(place);
    return nearest > way ? nearest : 0;
}

double LastHit(const SkillContent& skill) {
    constexpr double Flight = 1;
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(skill.AttackID);
    const bool strikes = action && !action->BehitPointDelay.empty();
    return (strikes ? action->BehitPointDelay.back() / Frames / action->Speed : 0) + (IsProjectile(skill) ? Flight : 0);
}

// How far ahead the sign on the ground lies of what the skill strikes: so far he leaps.
float Leap(const SkillContent& skill) {
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(skill.AttackID);
    if (!action || skill.SkillRange != eSkillRange::MagicCircle) {
        return 0;
    }
    for (const int32_t id : action->FixedEffects) {
        const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(id);
        if (effect && effect->Path.find("warn_") != std::string::npos) {
            return effect->Offset.x - skill.RangeArgs[0];
        }
    }
    return 0;
}

bool Veteran::Play() {
    if (BattleScene::GetInst().IsGameOver()) {
        m_hands.Hold({});
        return true;
    }
    if (engine::Clock::RealTime() >= m_nextGlance) {
        m_nextGlance = engine::Clock::RealTime() + Glance;
        Watch();
        Decide();
    }
    return false;
}

// Skills that strike enemies, from their first sign until they have struck.
void Veteran::Watch() {
    std::erase_if(m_threats, [](const Threat& each) {
        return each.end < FightClock::Now() || !each.enemy || each.enemy->IsDead();
    });
    for (const CBaseNpc* const enemy : Enemies()) {
        const SkillContent* const skill =
            enemy->GetCurrActState() == eActionState::Skill ? FindSkill(enemy->Skills().CurUseSkill()) : nullptr;
        const bool isKnown = std::ranges::any_of(
            m_threats, [&](const Threat& each) { return each.enemy.Get() == enemy && each.skill == skill; });
        if (!skill || skill->AffectType != eAffectType::AffectEnemy || isKnown) {
            continue;
        }
        const CBaseNpc* const target = enemy->Aim().CurrTarget();
        const float leap = Leap(*skill);
        m_threats.push_back({enemy, skill, FightClock::Now() + LastHit(*skill),
                             target ? target->Body().GetPosition() : Avatar::GetInst().Body().GetPosition(),
                             leap > 0 ? enemy->Body().GetPosition() + enemy->Body().Forward() * leap : Vector3(0)});
    }
}

bool Veteran::IsStruckAt(Vector3 place) const {
    constexpr float Margin = 0.5f, Flight = 12, Width = 3;
    const Areas::Spot here{place, Avatar::GetInst().Body().CharacterRadius() + Margin};
    return std::ranges::any_of(m_threats, [&](const Threat& threat) {
        const CBaseNpc& enemy = *threat.enemy;
        const Areas::Place from{threat.landing == Vector3(0) ? enemy.Body().GetPosition() : threat.landing,
                                enemy.Body().Forward(), enemy.Body().CharacterRadius()};
        const UseSkillInfo aimed{threat.aim, threat.aim - from.position};
        return Areas::IsHurt(*threat.skill, from, here, &aimed) ||
               (IsProjectile(*threat.skill) && Areas::IsInRect(from.position, from.forward, Flight, Width, here));
    });
}

std::optional<Vector3> Veteran::WayOut() const {
    const Vector3 here = Avatar::GetInst().Body().GetPosition();
    for (const float metres : {1.0f, 2.0f, 3.0f, 4.0f, 5.0f, 6.0f}) {
        for (const Vector3 step : Steps(here, metres)) {
            if (!IsStruckAt(step)) {
                return step;
            }
        }
    }
    return {};
}

// To an open place, far from everybody, that he reaches before them; he keeps to it while that is so. Without one he
// evades whoever is near.
Vector3 Veteran::WayBack() {
    constexpr float Arrived = 1;
    constexpr size_t Open = 6; // of eight ways on
    const Vector3 here = Avatar::GetInst().Body().GetPosition();
    if (m_refuge && Common::GetHorizontalDis(here, *m_refuge) > Arrived && Refuge(*m_refuge) > 0) {
        return NextCorner(*m_refuge);
    }
    m_refuge.reset();
    float best = Refuge(here);
    for (const float metres : {5.0f, 9.0f, 13.0f, 17.0f}) {
        for (const Vector3 way : EightWays()) {
            const Vector3 place = here + way * metres;
            if (CanStandAt(place) && Refuge(place) > best && Steps(place, 2).size() >= Open) {
                best = Refuge(place);
                m_refuge = place;
            }
        }
    }
    if (m_refuge) {
        return NextCorner(*m_refuge);
    }
    std::vector<Vector3> steps = Steps(here, 3);
    steps.push_back(here);
    return *std::ranges::max_element(steps, {}, DistanceToEnemies);
}

void Veteran::Decide() {
    constexpr int64_t Hurt = 35, Well = 80; // percent
    const Avatar& hero = Avatar::GetInst();
    if (hero.IsDead()) {
        m_hands.Hold({});
        return;
    }
    const int64_t health = 100 * hero.Health().GetHp() / std::max<int64_t>(hero.Health().GetMaxHp(), 1);
    m_drawsBack = health < (m_drawsBack ? Well : Hurt);
    if (m_drawsBack && BattleScene::GetInst().BattleType != eBattleType::Tower) {
        m_hands.Press("1");
    }
    const bool isStruck = IsStruckAt(hero.Body().GetPosition());
    const std::optional<Vector3> wayOut = isStruck ? WayOut() : std::nullopt;
    if (!wayOut && !m_drawsBack) {
        Strike();
        return;
    }
    m_hands.Walk((wayOut ? *wayOut : WayBack()) - hero.Body().GetPosition());
    if (isStruck && hero.GetCurrActState() == eActionState::Skill) {
        m_hands.Press("Space");
    }
}

void Veteran::Strike() {
    const Avatar& hero = Avatar::GetInst();
    const std::vector<const CBaseNpc*> enemies = Enemies();
    const auto between = [&](const CBaseNpc* enemy) {
        return Common::GetHorizontalDis(enemy->Body().GetPosition(), hero.Body().GetPosition()) -
               enemy->Body().CharacterRadius() - hero.Body().CharacterRadius();
    };
    const auto nearest = std::ranges::min_element(enemies, {}, between);
    const CInitiativeSkill* const blow = hero.Skills().DefaultSkill();
    if (nearest == enemies.end() || !blow || !blow->GetSkillInfo()) {
        m_hands.Hold({});
        return;
    }
    const float reach = blow->GetSkillInfo()->JudgeArgs[1];
    if (between(*nearest) > reach) {
        m_hands.Walk(NextCorner((*nearest)->Body().GetPosition()) - hero.Body().GetPosition());
        return;
    }
    m_hands.Hold({"J"});
    constexpr const char* Skills[] = {"I", "L", "K"};
    m_hands.Press(Skills[m_skill++ % 3]);
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("veteran", [](const std::string&) {
        static Veteran veteran;
        return veteran.Play();
    });
    return true;
}();

} // namespace

} // namespace game
