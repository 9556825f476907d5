/*
 * Lets banners take turns. Each one enters a shared list when it is built, and ShowNext() opens
 * the first in order that has news, once no other is seen and waitsUntil has passed. Loading
 * clears that wait, while a pause moves it on.
 */
#include "game/ui/notices/BannerMediator.hpp"

#include "engine/base/Clock.hpp"
#include "game/core/GameState.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

namespace {

double waitsUntil = 0; // real time

constexpr const char* Pause = "panel_ui_pause";

std::vector<BannerMediator*>& Banners() { // by their turn
    static std::vector<BannerMediator*> banners;
    return banners;
}

} // namespace

BannerMediator::BannerMediator(std::string name, Turn turn) : BaseMediator(std::move(name)), m_turn(turn) {
    Banners().push_back(this);
    std::ranges::stable_sort(Banners(), {}, [](const BannerMediator* each) { return each->m_turn; });
}

BannerMediator::~BannerMediator() {
    std::erase(Banners(), this);
}

void BannerMediator::Wait(float seconds) {
    // A shorter wait does not cut a longer one: with waitsUntil at 12, Wait(1) at time 10 leaves
    // 12, and Wait(3) makes it 13.
    waitsUntil = std::max(waitsUntil, engine::Clock::RealTime() + static_cast<double>(seconds));
}

bool BannerMediator::IsAnySeen() {
    return std::ranges::any_of(Banners(), &BannerMediator::IsSeen);
}

float BannerMediator::RoomForTips() {
    float room = 0;
    for (const BannerMediator* const banner : Banners()) {
        // The largest counts, not the sum: banners that cover 80 and 50 need 80.
        room = std::max(room, banner->IsSeen() ? banner->Covers() : 0);
    }
    return room;
}

void BannerMediator::EndAll() {
    for (BannerMediator* const banner : Banners()) {
        if (banner->IsOpen()) {
            banner->Close();
        }
    }
}

void BannerMediator::ShowNext() {
    if (GetCurrentState() == eGameState::LOADING) {
        waitsUntil = 0; // what was being shown has gone
        return;
    }
    const bool fightStands = GetCurrentState() == eGameState::Battle && FightClock::IsPaused();
    if (fightStands || UIManager::GetInst().IsOpen(Pause)) {
        // Adding the frame's delta keeps the remaining time equal: 2 seconds left before a pause
        // of 5 are still 2 after it. This needs exactly one call a frame.
        waitsUntil += engine::Clock::RealDelta(); // what was being shown stands still as well
        if (fightStands) {
            EndAll(); // so would they, all the while
        }
        return;
    }
    if (engine::Clock::RealTime() < waitsUntil || IsAnySeen() ||
        UIManager::GetInst().IsOpen("panel_ui_task")) { // nor while somebody talks
        return;
    }
    // The list is sorted by turn, so a level comes before an achievement when both have news. A
    // banner without a panel gets one try; one that has its panel can come again.
    const auto next = std::ranges::find_if(
        Banners(), [](BannerMediator* each) { return (each->Panel() || !each->m_wasAsked) && each->HasNews(); });
    if (next != Banners().end()) {
        (*next)->m_wasAsked = true;
        (*next)->Open();
    }
}

bool BannerMediator::IsSeen() const {
    return IsOpen() || State() == eBaseMediatorState::Loading || (Panel() && Panel()->IsActive()); // it still fades
}

} // namespace game
