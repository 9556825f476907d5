// What the platform services ask of others: of floors above, and of managers and screens below or beside them that are
// still to come.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/platform/DesktopHost.hpp"

#include <cstdint>
#include <functional>
#include <vector>

namespace game {

class ItemData;

struct PlatformPort {
    struct {
        std::function<void(int64_t dateTime)> SetNetTime = [](int64_t) {}; // local, in ticks; the latest one counts
    } ClientMain;

    struct {
        std::function<void()> Open = [] {}; // "please wait" for a purchase
    } WaitingMediator;

    struct {
        // Shows what is to be paid; the player decides what comes of it.
        DesktopHost::Cashier Ask = [](const PaymentFields&, const auto& answer) {
            answer(DesktopHost::Outcome::Silent);
        };
    } PaymentMediator;

    // --- for rewards ---

    struct {
        std::function<engine::Ref<ItemData>(int32_t equipID, uint8_t quality, int32_t level, int32_t extraSkill,
                                            const std::vector<uint8_t>& attrTypes)>
            CreateSpecifiedEquip = [](auto&&...) { return engine::Ref<ItemData>(); };
        std::function<void(const engine::Ref<ItemData>& item)> AddEquip = [](const auto&) {};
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
