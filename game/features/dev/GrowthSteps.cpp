// What journeys can do to see hero, mercenaries and player get on. What is refused fails the journey.
//
//   hunt 20001 30            so many monsters (MonsterContent) fall: missions, achievements and the weapon count them
//   win 2001                 a challenge (ChallengeContent)
//   errands                  whatever the missions ask for happens as often as they want
//   claim                    the rewards of all missions that are done
//   tomorrow                 the date is a day on; the town looks at it when the hero enters
//   story 1006               the main story at a person of the town; 0: when the hero enters it
//   road 1002 1003           learns nodes of the god road
//   forget 1003              one of them
//   feed 30                  so many gems into each hole of the relic
//   evolve                   the special weapon
//   train 0 5000             gives the mercenary in that place experience; it fights from now on
//   promote 0                it begins its next star
//   promote 0 12             it is trained to its end and begins the next star, so many times
//   summon 40007             a mercenary (MercenaryContent) that costs nothing
//   trial 0                  sends the one in that place into its trial
#include "engine/base/Clock.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/dev/Steps.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MainStoryManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

using namespace Steps;

namespace {

// --- fights, as the rules outside them hear of it ---

void Hunt(const std::string& arguments) {
    const std::vector<int32_t> kindAndCount = Numbers(arguments);
    Require(kindAndCount.size() == 2, "which monsters, and how many?");
    for (int32_t i = 0; i < kindAndCount[1]; ++i) {
        MissionManager::GetInst().UpdateMission(eMissionType::KillMonsterNum, kindAndCount[0]);
        MissionManager::GetInst().UpdateMission(eMissionType::KillMonster, kindAndCount[0]);
        AchieveManager::GetInst().UpdateAchieve(eAchieveType::KillMonster, 1);
        WeaponManager::GetInst().AddWeaponExp(1);
    }
}

void Win(const std::string& challengeID) {
    const int32_t id = Number(challengeID);
    Account().SetChallengeSuccess(id);
    MissionManager::GetInst().UpdateMission(eMissionType::ClearMode, id);
    AchieveManager::GetInst().UpdateAchieve(eAchieveType::ClearMode, id);
    WeaponManager::GetInst().CheckChallengeSuccess(id);
}

// --- progress ---

void DoErrands(const std::string&) {
    MissionManager& missions = MissionManager::GetInst();
    for (const auto& mission : Account().MissionList()) {
        const MissionContent* const row = HolderManager::m_MissionHolder.GetStaticInfo(mission->MissionID());
        Require(row != nullptr, "there is no such mission");
        const int32_t what = row->CompleteArg.empty() ? 0 : row->CompleteArg.front();
        missions.UpdateMission(row->CompleteCondition, what, missions.GetTarget(*mission));
        Require(missions.IsDone(*mission), "a mission that cannot be done");
    }
}

void Claim(const std::string&) {
    const auto all = Account().MissionList();
    for (const auto& mission : all) {
        MissionManager::GetInst().ClaimAward(mission);
    }
}

void Tomorrow(const std::string&) {
    engine::Clock::SetUtcTicks(engine::Clock::UtcTicks() + engine::Clock::TicksPerDay);
}

void PlayStory(const std::string& homeNpcID) {
    Require(MainStoryManager::GetInst().CheckMainStory(Number(homeNpcID), [] {}), "the story does not go on there");
}

// --- growth ---

void LearnRoad(const std::string& roadIDs) {
    for (const int32_t roadID : Numbers(roadIDs)) {
        Require(GodRoadManager::GetInst().LearnNewRoad(roadID) == GodRoadManager::Learning::Done,
                "it cannot be learned");
    }
}

void ForgetRoad(const std::string& roadID) {
    Require(GodRoadManager::GetInst().ForgetRoad(Number(roadID)) == GodRoadManager::Forgetting::Done,
            "it cannot be forgotten");
}

void Feed(const std::string& count) {
    ReliceManager& relice = ReliceManager::GetInst();
    for (const EnumGemHoleType hole : {GemHoleType_red, GemHoleType_green, GemHoleType_yellow}) {
        const int32_t gem = relice.GetGem(hole);
        Require(gem != 0, "the hero carries no relic");
        Require(ItemManager::GetInst().PayItem(gem, Number(count)), "there are too few gems");
        relice.RequestUpRelice(hole, {{static_cast<uint32_t>(gem), Number(count)}});
    }
}

void Evolve(const std::string&) {
    Require(WeaponManager::GetInst().WeaponEvolve() == WeaponManager::Evolving::Done, "the weapon cannot evolve");
}

// --- mercenaries ---

MercenaryManager::Mercenary HiredAt(int32_t place) {
    const auto hired = RecordAt(TheHero().MyMercenaryData(), place);
    Require(bool(hired), "no mercenary is there");
    return hired;
}

void Train(const std::string& arguments) {
    const std::vector<int32_t> placeAndExp = Numbers(arguments);
    Require(placeAndExp.size() == 2, "which mercenary, and how much experience?");
    const auto mercenary = HiredAt(placeAndExp[0]);
    TheHero().MercenaryFightPos = mercenary->Pos();
    MercenaryManager::GetInst().AddMercenaryExp(mercenary, placeAndExp[1]);
}

void Promote(const std::string& arguments) {
    constexpr int32_t MoreThanEnough = 1000000000;
    const std::vector<int32_t> placeAndTimes = Numbers(arguments);
    Require(!placeAndTimes.empty(), "which mercenary?");
    const auto mercenary = HiredAt(placeAndTimes[0]);
    const bool trains = placeAndTimes.size() > 1;
    for (int32_t times = trains ? placeAndTimes[1] : 1; times > 0; --times) {
        if (trains) {
            MercenaryManager::GetInst().AddMercenaryExp(mercenary, MoreThanEnough);
        }
        Require(MercenaryManager::GetInst().EvolveMercenary(mercenary) == MercenaryManager::Evolving::Done,
                "it cannot evolve");
    }
}

void Summon(const std::string& mercenaryID) {
    Require(MercenaryManager::GetInst().SpecialMercenary(Number(mercenaryID), {}), "it does not come");
}

void EnterTrial(const std::string& place) {
    Require(MercenaryManager::GetInst().JoinMercenaryTrial(HiredAt(Number(place))) == MercenaryManager::Trial::Begins,
            "it is not ready for that");
}

[[maybe_unused]] const bool added = [] {
    Add("hunt", Hunt);
    Add("win", Win);
    Add("errands", DoErrands);
    Add("claim", Claim);
    Add("tomorrow", Tomorrow);
    Add("story", PlayStory);
    Add("road", LearnRoad);
    Add("forget", ForgetRoad);
    Add("feed", Feed);
    Add("evolve", Evolve);
    Add("train", Train);
    Add("promote", Promote);
    Add("summon", Summon);
    Add("trial", EnterTrial);
    return true;
}();

} // namespace

} // namespace game
