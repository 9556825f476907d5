// What an actor can do, in numbers: its own, what its buffs add, and what lost health adds.
#pragma once

#include "game/save/stCharacterCard.hpp"
#include "game/tables/Columns.hpp"

namespace game {

class CBaseNpc;

class ActorNumbers {
public:
    explicit ActorNumbers(CBaseNpc& npc) : m_npc(npc) {}

    void Begin();  // a life: nothing is added yet
    void Update(); // once a frame: it may have lost health

    const stCharacterCard& CharacterCard() const { return m_pCard; }               // what every rule reads
    double GetAttr(int32_t attribute) const { return m_pCard.GetAttr(attribute); } // of it; EnumAttr

    // Its own, which its kind knows. A change counts from the next update of its card on.
    const stCharacterCard& OriginCard() const { return m_pOriginCard; }
    void SetOriginCard(const stCharacterCard& card) { m_pOriginCard = card; }
    void SetOriginAttr(int32_t attribute, double value) { m_pOriginCard.SetAttr(attribute, value); }
    int64_t GrowWithLevel(const FloatList& column, int32_t level) const; // as its kind grows
    void CheckUnActiveSkillTech();                                       // its passive skills make it better for good

    void UpdateCharacterCard();                         // its own or its buffs have changed; its health keeps its share
    void ForgetAdditions() { m_pCard = m_pOriginCard; } // until then

    static double CountBuffPower(double base, const IntList& list); // a list of mode and value, taken of the base

private:
    stCharacterCard SumOfBuffs() const;
    void UpdateAttribute(int32_t amount, uint32_t attrID, stCharacterCard& card, float promotion) const;
    float ApplyTarot(float speed);
    void KeepHpShare(int64_t maxBefore);

    CBaseNpc& m_npc;
    stCharacterCard m_pOriginCard;
    stCharacterCard m_pAttrByHpCard;
    stCharacterCard m_pCard; // all together
};

} // namespace game
