// What the platform services ask of others: of the program above them, and of managers below that are still to come.
#pragma once

#include "engine/base/Ref.hpp"

#include <cstdint>
#include <functional>
#include <vector>

namespace game {

class ItemData;

struct PlatformPort {
    struct {
        std::function<void(int64_t dateTime)> SetNetTime = [](int64_t) {}; // local, in ticks; the latest one counts
    } ClientMain;

    // --- for rewards ---

    struct {
        std::function<engine::Ref<ItemData>(int32_t equipID, uint8_t quality, int32_t level, int32_t extraSkill,
                                            const std::vector<uint8_t>& attrTypes)>
            CreateSpecifiedEquip = [](auto&&...) { return engine::Ref<ItemData>(); };
    } ItemManager;
    struct {
        std::function<void()> ForceActiveEquipFuwen = [] {};
    } FuwenManager;
    struct {
        std::function<void(int32_t mercenaryID, const std::vector<int32_t>& skillList)> SpecialMercenary =
            [](auto&&...) {};
    } MercenaryManager;
    struct {
        std::function<void()> ReplaceActiveSkill = [] {};
    } WeaponManager;
};

inline PlatformPort platformPort;

} // namespace game
