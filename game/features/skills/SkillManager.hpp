// The hero's skills outside the battle: learning and forgetting them, and what all that the hero has grown in adds to
// its numbers.
//
// It owns no skills: they are a list of AvatarDataManager::MyAvatarData. Rows of SkillUpContent with the same SkillName
// are one skill, of which the hero has at most one record.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/core/time/Timer.hpp"
#include "game/save/HeroRecords.hpp"

#include <map>

namespace game {

struct SkillContent;
struct SkillUpContent;

class SkillManager : public SingletonObject<SkillManager> {
public:
    SkillManager();

    // --- learned skills ---

    engine::Ref<SkillData> GetSkill(int32_t skillUpID) const; // absent when it is not learned
    int32_t WhyNotLearn(int32_t skillUpID) const;             // a text; 0 when the hero can learn it, or more of it
    engine::Ref<SkillData> GetPassive(int32_t pos) const;     // absent in an empty place
    int32_t GetEmptyPos() const; // of the 6 places for passive skills; -1 when all are taken

    // One level more, or the first one in a free place. Tells the player, also why not.
    bool LearnSkill(int32_t skillUpID);
    bool ForgetSkill(int32_t pos); // the passive one in that place
    void ReplaceSkill(int32_t before, int32_t after);
    void ForgetPassiveSkills(); // all of them, for nothing

    // --- points: the hero gets one with each level, and its active skills grow by them ---

    bool CanAddLevel(const SkillData& skill) const;
    bool CanSpendPoint() const;      // on any skill
    bool AddLevel(SkillData& skill); // for a point. Tells the player why not
    void ResetActiveSkills();        // gives the points back

    // --- the shop: three skills for gold (room shops) ---

    static bool IsSold(int32_t skillUpID);                // may be among its offers
    void RefreshShop(bool automatic);                     // new offers; an automatic refresh starts the countdown anew
    static int32_t GetLearnPrice(const SkillData& offer); // gold
    bool LearnSkillFromShop(int32_t pos);                 // whoever calls takes the gold if it was learned
    void SetLeftTime(float seconds);
    int32_t GetSkillShopLeftTime() const;
    void Update(); // once a frame

    // --- what rows say ---

    static bool IsFirstSkill(const SkillContent& content);           // of its chain
    static bool IsContinuous(const SkillContent& content);           // belongs to a chain
    static uint32_t GetRandomNextSkill(const SkillContent& content); // 0 at the end of the chain
    static float GetAttrPromotion(int32_t level);                    // what the level adds, a fraction
    // Whether somebody with so much mana and health can pay the cost of a skill.
    static bool IsMpEnough(const SkillUpContent& content, int32_t cost, int32_t mp, int64_t hp);
    // Its description. Levels are shown with those that worn pieces and the like add (GetExtraLevel).
    static std::string GetSkillDesArgs(const SkillUpContent& content, int32_t level);
    static bool HasNextLevel(const SkillUpContent& content, int32_t level); // that the hero can learn

    // --- tech: the common form of most bonuses ---

    // Sums by eTechAttr, of amounts or ten-thousandths as the attribute has it.
    using TechAttrs = std::map<int32_t, int32_t>;

    // All that the hero has grown in: skills, worn pieces, suits, jewels, god road, relics, weapon, collection and
    // more.
    TechAttrs GetTechAttrDict();
    // Which jewels work together, as the last GetTechAttrDict found it.
    const std::vector<int32_t>& JewelSkillUpList() const { return m_jewelSkillUpList; } // SkillUpContent
    const std::vector<int32_t>& JewelList() const { return m_activeJewelList; }         // JewelContent

    static bool IsShare(int32_t attribute); // its sum is in ten-thousandths

    static void InsertTechAttr(TechAttrs& result, int32_t techID, int32_t level); // a row of TechContent
    static void InsertSkillTechAttr(TechAttrs& result, int32_t skillUpID, int32_t level);
    // What grows with the primary attributes: of one skill, and of all that the hero has.
    static void CountTechByAttrPerSkillUp(TechAttrs& result, const SkillUpContent& content, double strength,
                                          double agility, double intelligence);
    void CountTechByAttr(TechAttrs& result, double strength, double agility, double intelligence) const;

    // A sum as a number for a card: an amount, a fraction to add to a rate, or that share of the input.
    static double AddtechAttr(double input, const TechAttrs& sums, int32_t attribute, bool percent, bool bPercentAdd);

private:
    void UpdateOffers(); // to what the hero knows now

    Timer m_pTimer;     // until the shop's next refresh
    Timer m_pSaveTimer; // until that time is saved again
    std::vector<int32_t> m_jewelSkillUpList;
    std::vector<int32_t> m_activeJewelList;
};

} // namespace game
