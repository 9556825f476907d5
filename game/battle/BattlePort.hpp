// What the battle asks of the screens above it, by the screen that answers. Whoever owns an operation fills its slot;
// until then nothing happens.
#pragma once

#include "engine/base/Math.hpp"

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {
class Camera;
}

namespace game {

class CBaseNpc;
class CInitiativeSkill;
class CPanel;
enum class eNpcSortType;

struct BattlePort {
    struct {
        std::function<void(uint32_t skillID, int32_t seconds)> SetSkillCD = [](uint32_t, int32_t) {};
        std::function<void(int32_t seconds)> SetRollCD = [](int32_t) {};
        std::function<void(const std::vector<const CInitiativeSkill*>& skills)> BindSkill = [](const auto&) {};
    } SkillBarMediator;

    // Bars over heads. The answer may come later, and is nullptr for ranks without a bar.
    struct {
        std::function<void(eNpcSortType rank, std::function<void(CPanel*)> answer)> AddHpFrame =
            [](eNpcSortType, const auto& answer) { answer(nullptr); };
        std::function<void(CPanel& panel, engine::Vector3 place)> UpdatePosition = [](CPanel&, engine::Vector3) {};
        std::function<void(CPanel& panel)> RemoveItem = [](CPanel&) {};
        std::function<void(engine::Camera* camera)> SetCamera = [](engine::Camera*) {};
    } HpFrameMediator;

    struct {
        std::function<void(uint32_t npcType, const std::map<int32_t, int32_t>& skills)> SetSpecialSkill =
            [](uint32_t, const auto&) {};
        std::function<void()> ClearSpecialList = [] {};
        std::function<void(int64_t hp, int64_t maxHp)> SetCityHp = [](int64_t, int64_t) {}; // of who is guarded
        std::function<void(int32_t combo)> CreateComboWord = [](int32_t) {};
        std::function<void()> OnComboBreakFinish = [] {}; // the count fades
        std::function<void(int32_t wave)> SetWave = [](int32_t) {};
        std::function<void()> ShowStartTween = [] {};
        std::function<void(float share)> SetMercenaryHp = [](float) {};
        std::function<void(int32_t level)> SetMercenaryLevel = [](int32_t) {};
        std::function<void()> Close = [] {};
        std::function<void(bool warn)> SetHpWarning = [](bool) {};
        std::function<void(int32_t seconds)> SetLeftTimeText = [](int32_t) {}; // of the present wave
    } BattleInfoMediator;

    // The hero's portrait.
    struct {
        std::function<void(int64_t hp, int64_t maxHp)> SetHPValue = [](int64_t, int64_t) {};
        std::function<void(int32_t mp, int32_t maxMp)> SetEnergyValue = [](int32_t, int32_t) {};
    } BattleRoleMediator;

    struct {
        std::function<void(int32_t itemID, uint8_t quality, int32_t count)> AddItemList = [](int32_t, uint8_t,
                                                                                             int32_t) {};
        std::function<void()> Release = [] {};
    } BattleGetItemMediiator;

    struct {
        std::function<void()> Grant = [] {}; // at once: who leaves before the result has won as well
        std::function<void()> Open = [] {};
    } BattleResultWinMediator;
    struct {
        std::function<void()> Open = [] {};
    } BattleResultLoseMediator;
};

inline BattlePort battlePort;

} // namespace game
