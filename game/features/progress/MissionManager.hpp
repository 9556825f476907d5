// The ten missions of the account. When all are done and rewarded, ten new ones are dealt.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/AccountRecords.hpp"

namespace game {

class MissionManager : public SingletonObject<MissionManager> {
public:
    // Something happened that missions count (eMissionType): the argument is the monster, challenge or item, if any.
    void UpdateMission(int32_t type, int32_t arg, int32_t times = 1);
    bool IsMissionCompleted(int32_t missionID) const;

    int32_t GetTarget(const MissionData& data) const; // how often it is to be done; 0 for what can never be
    bool IsDone(const MissionData& data) const;

    // Gives the hero of the moment the rewards of one that is done, once; it is off the list then. Each tenth one
    // brings an item more.
    bool ClaimAward(const engine::Ref<MissionData>& mission);
    int32_t GetMissionExp(const MissionData& data) const;
    int32_t GetMissionGold(const MissionData& data) const;
    int32_t GetMissionLotteryMoney(const MissionData& data) const;

    void RefreshMissionEveryday();      // ten new ones, better with more luck
    bool HasHighQualityMission() const; // orange or red: for a mark on the way to them

private:
    void RemoveMission(const engine::Ref<MissionData>& mission);
};

} // namespace game
