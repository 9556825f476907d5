// The ten missions of the account. When all are done and rewarded, ten new ones are dealt.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/AccountRecords.hpp"

namespace game {

class MissionManager : public SingletonObject<MissionManager> {
public:
    // Something happened that missions count (eMissionType): the argument is the monster or challenge, if any.
    void UpdateMission(int32_t type, int32_t arg);
    bool IsMissionCompleted(int32_t missionID) const;

    // Rewards for the hero of the moment. Whoever gives them removes the mission; each tenth one brings an item more.
    int32_t GetMissionExp(const MissionData& data) const;
    int32_t GetMissionGold(const MissionData& data) const;
    int32_t GetMissionLotteryMoney(const MissionData& data) const;
    void RemoveMission(const engine::Ref<MissionData>& mission);

    void RefreshMissionEveryday();      // ten new ones, better with more luck
    bool HasHighQualityMission() const; // orange or red
};

} // namespace game
