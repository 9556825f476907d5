// What flies up in a battle: damage and healing over heads, gold that was picked up, cards of what was found.
#pragma once

#include "engine/base/Math.hpp"
#include "game/core/Singleton.hpp"
#include "game/save/ItemData.hpp"

#include <functional>

namespace game {

enum class FlyWordType {
    RoleDamage = 1, // of the hero's side
    MonsterDamage = 2,
    RoleCritDamage = 4,
    MonsterCritDamage = 5,
    RoleDodgeWord = 7,
    MonsterDodgeWord = 8,
    RoleHeading = 9, // healed
    GoldItem = 13,
};

// Over whom a word stands.
struct WordPlace {
    engine::Vector3 position{0};
    float bodyHeight = 0;
    bool ours = false; // on the player's side
};

class FlywordMediator : public SingletonObject<FlywordMediator> {
public:
    // Health lost or won.
    void CreateFlyword(int64_t /*change*/, bool /*critical*/, const WordPlace& /*place*/) {}
    void CreateWordType(const WordPlace& /*place*/, FlyWordType /*type*/) {}
    void RoleCirtedTyp() {} // somebody has struck our side critically

    void CreateGetGold(engine::Vector3 /*place*/, uint32_t /*gold*/) {}
    void CreateDropItem(engine::Vector3 /*place*/, const engine::Ref<ItemData>& /*item*/) {}

    // "Won": closes all screens, then goes on.
    void ResultGame(std::function<void()> over) { over(); }
    void Release() {}
};

} // namespace game
