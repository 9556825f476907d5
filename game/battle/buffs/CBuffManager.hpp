// The buffs that an actor has received.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/battle/buffs/CBuff.hpp"

#include <memory>
#include <vector>

namespace game {

class CBuffManager {
public:
    explicit CBuffManager(CBaseNpc& npc) : m_pNpc(npc) {}

    void Clear(); // the actor leaves the battle

    // Stacks when it is there already, as its row says. Whoever acts for somebody else gives it to him.
    void AddBuff(uint32_t uiBuffType, CBaseNpc* pAttacker, SkillupInfoPtr pSkillupInfo, bool special);
    void AddDestroyBuff(uint32_t uiBuffType); // goes at the next update
    CBuff* FindBuff(uint32_t uiBuffType) const;
    const engine::OrderedMap<uint32_t, std::unique_ptr<CBuff>>& GetBuffDict() const { return m_BuffDict; }

    // All go at the next update; unless forced, special ones and the blessing of who is guarded stay.
    void Release(bool force, bool saveHelpful);
    void ClearAllBenefitBuff();

    void Update(); // once a frame

    // True while at least one buff causes it.
    bool IsOverold() const { return m_isOverold; }
    bool IsHide() const { return m_isHide; }
    bool IsInvincible() const { return m_isInvincible; }
    bool IsForbidHeal() const { return m_isForbidHeal; }
    bool IsSoulLink() const; // shares its damage
    void CheckState();

    float GetResultDamage(float damage, bool fromBehind) const; // what is left of it
    CBuff* FindMagicShield() const;
    float AbsorbedOnlyAhead() const; // the share that blows from behind do not lose
    void ShowEffects();              // a body has come: those that were given before had nothing to hang on
    void SetAllParticleEnabled(bool enabled);

private:
    template <class Test>
    bool Any(const Test& test) const;

    CBaseNpc& m_pNpc;
    engine::OrderedMap<uint32_t, std::unique_ptr<CBuff>> m_BuffDict;
    std::vector<uint32_t> m_deleteList;
    bool m_isOverold = false;
    bool m_isHide = false;
    bool m_isInvincible = false;
    bool m_isForbidHeal = false;
};

} // namespace game
