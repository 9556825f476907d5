/*
 * Turns drops of gold into coins, particles of a single effect, and pays the hero as they reach
 * him. A drop that comes before the effect has loaded waits in m_record until the load callback
 * hands it to AddGold; if no particle system is found, the gold is paid directly. Each coin
 * carries its own value, homing speed and ground height in its notes, and Update takes it from
 * falling to lying to flying by these and its age. GiveRest ends the burst: it pays what still
 * counts as his and ends every coin.
 */
#include "game/battle/loot/DropGoldEx.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/loot/CDropObjectManager.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/features/player/Player.hpp"

namespace game {

namespace {

constexpr int32_t ValueOfCoin = 1000;
constexpr int32_t MostCoins = 20; // of one drop: more gold makes them worth more

// Seconds of a coin's age.
constexpr float Lies = 3;       // from now on it can fly to him
constexpr float Springs = 0.4f; // before it comes after a victory
constexpr float Fades = 53;     // it has lain there for too long
// Emit gives this as the coin's life. Update collects a flying coin one second earlier, at 107, so
// that it is paid before its life runs out.
constexpr float Longest = 108;  // even a flying one has arrived

// What a coin remembers in its notes.
float& Value(engine::ParticleSystem::Particle& coin) {
    return coin.notes.x;
}
// Emit does not set it: a coin lies still at first because the notes of a new particle start at 0.
float& HomingSpeed(engine::ParticleSystem::Particle& coin) { // 0: it does not fly to him
    return coin.notes.y;
}
float& Ground(engine::ParticleSystem::Particle& coin) {
    return coin.notes.z;
}

} // namespace

DropGoldEx::DropGoldEx(const std::string& path, float radius) : m_radius(radius) {
    m_goldEmitObject = std::make_unique<CObject>(path);
    m_goldEmitObject->Name = "DropGoldEx";
    m_goldEmitObject->IsMemoryFactory = true;
    m_goldEmitObject->Layer = DEFINE::DROPOBJECT_LAYER;
    m_goldEmitObject->ObjectType = eObjectType::DropObject;
    m_goldEmitObject->CallBack = [this](engine::Object* effect) {
        const auto layers =
            effect ? effect->GetAllBelow<engine::ParticleSystem>() : std::vector<engine::ParticleSystem*>();
        m_coins = layers.empty() ? nullptr : layers.front();
        m_isLoading = false;
        // The record is emptied before its drops are handed on, and m_isLoading is already false,
        // so gold that comes from now on goes straight to AddGold.
        for (const Drop& drop : std::exchange(m_record, {})) {
            AddGold(drop);
        }
    };
    // Loading starts last, when the callback and all settings are in place.
    m_goldEmitObject->LoadObject();
}

void DropGoldEx::CreateGold(int32_t num, engine::Vector3 position) {
    if (m_isLoading) {
        m_record.push_back({num, position});
    } else {
        AddGold({num, position});
    }
}

void DropGoldEx::AddGold(const Drop& drop) {
    if (!m_coins) { // there is nothing that could fly to him
        OnCollect(drop.num);
        return;
    }
    // 3,500 gold gives three coins of 1,000 and one of 500. 50,000 gives 50,000 / 20 + 1 = 2,501 a
    // coin: 19 full ones and a last one of 2,481. Without the + 1 the rounding down could leave a
    // remainder for a 21st coin.
    const int32_t value = std::max(ValueOfCoin, drop.num / MostCoins + 1);
    for (int32_t left = drop.num; left > 0; left -= value) {
        Emit(drop.position, std::min(left, value));
    }
}

void DropGoldEx::Emit(engine::Vector3 position, int32_t value) {
    constexpr float Force = 2.4f;
    const engine::ParticleSettings& look = m_coins->settings;
    engine::ParticleSystem::Particle coin;
    coin.place = position;
    // The random part takes at most 2 from the 5 upwards, so every coin starts upwards, with a
    // speed between 7.2 and 16.8.
    coin.speed = (engine::Random::InUnitSphere() * 2.0f + engine::Up * 5.0f) * Force;
    coin.life = Longest;
    coin.size = look.size.x;
    Value(coin) = static_cast<float>(value);
    // Measured once, below the drop and not where the coin comes down; without ground there, the
    // height of the drop serves. Half the size keeps the coin from sinking in.
    Ground(coin) = Common::GroundPosition(position, DEFINE::TERRAINLAYER).value_or(position).y + look.size.x / 2;
    m_coins->Emit(coin);
}

void DropGoldEx::Update() {
    constexpr float Acceleration = 30;
    const engine::Object* const spine = Avatar::GetInst().Body().Bone("BP_Spine");
    if (!m_coins || !spine) {
        return;
    }
    // Set before the return below, as the particles must stand still in a pause too.
    m_coins->pace = FightClock::IsPaused() ? 0.0f : 1.0f;
    if (FightClock::IsPaused()) {
        return; // it waits for him as everything does
    }
    const engine::Vector3 target = spine->GetTransform().Position();
    const float seconds = engine::Clock::Delta();
    int32_t collected = 0;
    const auto collect = [&](engine::ParticleSystem::Particle& coin) {
        collected = engine::Saturate<int32_t>(int64_t{collected} + static_cast<int32_t>(Value(coin)));
        // This ends the coin, and GiveRest passes over coins whose age has reached their life.
        coin.age = coin.life;
    };
    for (engine::ParticleSystem::Particle& coin : m_coins->Particles()) {
        const float distance = Common::GetHorizontalDis(coin.place, target);
        if (HomingSpeed(coin) > 0) {
            HomingSpeed(coin) += Acceleration * seconds;
            const float step = HomingSpeed(coin) * seconds;
            coin.place += engine::Normalized(target - coin.place) * step;
            coin.speed = engine::Vector3(0);
            // The step counts as reach because a fast coin would otherwise jump past him: at a
            // speed of 30 and 60 frames a second it moves 0.5 at once, twice the fixed 0.25.
            if (distance <= std::max(step, 0.25f) || coin.age >= Longest - 1) {
                collect(coin);
            }
        } else if (coin.age >= Fades) {
            // Gone without pay. A coin that already flies never gets here, since its branch comes
            // first.
            coin.age = coin.life;
        } else if (m_allCome ? coin.age >= Springs : coin.age >= Lies && distance <= m_radius) {
            HomingSpeed(coin) = m_allCome ? 10 : 1;
        } else if (coin.place.y <= Ground(coin) && coin.speed.y < 0) {
            // The test for falling lets a coin that starts at ground level spring up first.
            coin.place.y = Ground(coin);
            coin.speed = engine::Vector3(0);
        }
    }
    if (collected > 0) {
        if (engine::Clock::RealTime() >= m_ringsAgain) { // a burst of coins is one sound or two
            CMusicManager::GetInst().CreateUISound(DEFINE::GOLD_SOUNDID);
            m_ringsAgain = engine::Clock::RealTime() + 0.3;
        }
        OnCollect(collected);
    }
}

void DropGoldEx::GiveRest() {
    const engine::Object* const spine = Avatar::GetInst().Body().Bone("BP_Spine");
    const auto isHis = [&](engine::Vector3 place) {
        return m_allCome || (spine && Common::GetHorizontalDis(place, spine->GetTransform().Position()) <= m_radius);
    };
    int64_t rest = 0;
    // Drops still waiting for the effect have no coins yet, so they are judged by where they fell.
    for (const Drop& drop : std::exchange(m_record, {})) {
        rest += isHis(drop.position) ? drop.num : 0;
    }
    if (m_coins) {
        for (engine::ParticleSystem::Particle& coin : m_coins->Particles()) {
            // A coin in flight is his however far away it is, even when the hero's spine is not
            // found.
            const bool comes = coin.age < coin.life && (HomingSpeed(coin) > 0 || isHis(coin.place));
            rest += comes ? static_cast<int32_t>(Value(coin)) : 0;
            coin.age = coin.life;
        }
    }
    Player().AddGold(rest, false);
}

void DropGoldEx::OnCollect(int32_t count) const {
    Player().AddGold(count, false);
    CDropObjectManager::ShowGold(count);
}

} // namespace game
