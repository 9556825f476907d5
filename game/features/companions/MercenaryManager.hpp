// The hero's mercenaries: at most ten are hired, and one of them fights beside the hero.
//
// It owns none of them: hired ones and those to be hired are lists of AvatarDataManager::MyAvatarData. Thirty levels
// are a star. At the last level of a star, full of experience, a mercenary waits until it evolves.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/HeroRecords.hpp"
#include "game/save/stCharacterCard.hpp"

namespace game {

struct MercenaryContent;

class MercenaryManager : public SingletonObject<MercenaryManager> {
public:
    using Mercenary = engine::Ref<MercenaryData>;

    // --- coming and going ---

    // A new one that is in no list yet. A special one has exactly the strength of its row, others are drawn.
    Mercenary CreateMercenary(int32_t mercenaryID, int32_t pos, bool special) const;
    bool EmployMercenary(const Mercenary& data, bool fromShop); // from the shop it costs gold
    // A strong one with these passive skills (SkillUpContent), for nothing.
    bool SpecialMercenary(int32_t mercenaryID, const std::vector<int32_t>& skillList);
    bool FireMercenary(const Mercenary& data);             // gives the material of its evolutions back
    Mercenary GetCurrFightMercenary() const;               // in a trial whose it is; absent when none fights
    static std::string GetShowName(const Mercenary& data); // in the colour of its quality, with race and level

    // --- growth ---

    static int32_t GetMaxExp(int32_t level); // needed to leave it
    static bool IsExpMax(const MercenaryData& data);
    static int32_t GetShowLevel(const Mercenary& data); // within its star, 1 to 30
    void AddMercenaryExp(const Mercenary& data, int32_t exp);
    void CatchUp(); // the hero's, in saves from when their kinds learned to strike more slowly

    int32_t GetMaxStar() const;
    static int32_t GetEvolvePrice(const MercenaryData& data); // gold
    enum class Evolving {
        Done = 0,
        Unknown = -1,
        StarNotFull = -2,
        TooLittleMaterial = -3,
        TooLittleGold = -4,
        LastStar = -5,
    };
    Evolving EvolveMercenary(const Mercenary& data);

    // A fully grown legendary one goes into a battle of its own.
    enum class Trial { Begins = 0, NotGrown = -1, NoPass = -2, NotLegendary = -3 };
    Trial JoinMercenaryTrial(const Mercenary& data);
    // The battle of the moment is that trial. It borrows the endless tower's challenge, but is no run of it: the floor
    // reached, the difficulty and the achievements stay as they are.
    bool IsInTrial() const { return bool(m_inTrial); }
    void LeaveTrial() { m_inTrial = nullptr; } // back in town

    // --- what it is worth ---

    // Its numbers in a fight. Only those of the hero get what the hero's own growth gives to them.
    stCharacterCard GetCard(const Mercenary& data, bool ofHero) const;
    enum class Training { Done = 0, NoItem = -1, Unknown = -2 };
    Training RefreshSkill(const Mercenary& data); // new passive skills
    // The grade of a drawn rate against that of its row: the name of a sprite, "ss" to "c".
    static const char* GetRateSprite(double value, double maxValue);

    // --- the shop: three mercenaries for gold (room shops) ---

    bool RefreshMercenary(bool automatic); // new offers; false when they cannot be paid
    int32_t GetRefreshGold() const;
    int32_t GetEmployPrice(const Mercenary& data) const;

private:
    static const MercenaryContent* RowOf(const Mercenary& data); // nullptr for an absent one as well
    static void DrawSkills(MercenaryData& data, const MercenaryContent& row);

    Mercenary m_inTrial;
};

} // namespace game
