// The player: the account, the hero being played with its numbers, and the battle that is prepared or fought.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/AvatarData.hpp"
#include "game/save/ForverData.hpp"
#include "game/save/stCharacterCard.hpp"

namespace game {

class BaseMediator;
struct MercenaryContent;
struct PlayerContent;
struct ShopContent;

class AvatarDataManager : public SingletonObject<AvatarDataManager> {
public:
    game::ForverData ForverData;
    engine::Ref<AvatarData> MyAvatarData; // absent until a hero is entered, and again at the title

    void LoadForverData(); // once, when the title is reached
    // Enters an unlocked hero: the first time it is made, with its first goods.
    void InitNewPlayerData(int32_t playerID);
    bool IsHeroLocked(int32_t playerID) const;

    // --- the hero's numbers ---

    const stCharacterCard& CurrCharacterCard() const { return m_currCharacterCard; }
    // Anew from all that adds to them. To be called after every change of equipment, skills, runes and the like.
    void UpdateAvatarCard();
    int32_t GetExtraLevel(int32_t skillLevel) const; // the level at which a skill works, at least 1
    float ExtraLeaderOdds() const;                   // added to the odds of rare, leader and elite monsters
    double ExtraDropItem() const;                    // drops more for each kill

    // --- money; negative amounts are spent. False, and nothing changes, when there is too little ---

    bool AddGold(int64_t amount, bool showAward); // false for 0 as well; 2,000,000,000 is the most
    bool AddDiamond(int32_t amount, bool showAward);
    // Can it be paid? If not, the player is offered to buy diamonds, coming from the given screen and back to it.
    bool CheckGold(int32_t amount, BaseMediator* screen);
    bool CheckDiamond(int32_t amount, BaseMediator* screen, bool closeScreen);

    // --- experience ---

    bool AddExp(int32_t exp, bool showAward); // false, and nothing, for a hero at its highest level
    void LevelUp(int32_t level);
    int32_t GetMaxLevel() const;
    static int32_t GetMaxExp(int32_t level); // needed to reach the next one
    // Books used.
    void AddStrength(int32_t count);
    void AddAgility(int32_t count);
    void AddIntelligence(int32_t count);

    // --- purchases ---

    void PayCallBack(int32_t shopID); // paid for: hands over the goods
    // A mercenary that costs nothing, with these skills. It waits as paid ones do when ten are hired.
    void GiveFriend(int32_t mercenaryID, const std::vector<int32_t>& skills);
    void GiveHeldGoods(); // those that could not be handed over before; in the town, where it is seen

    // --- the battle; never saved ---

    int32_t CurrChallengeID = 0; // ChallengeContent
    int32_t CurrProtectMode = 0;
    int32_t CurrTowerLevel = 0;         // floor
    void ShowProtectMode(int32_t mode); // that one, also when this hero is played again
    void ShowTowerLevel(int32_t level);
    int32_t CurrPhypleMapItemID = 0;                       // the map that was used
    engine::OrderedMap<int32_t, double> CurrPhypleMapData; // its attributes: MapBuffContent id and value
    bool CurrPhypleDoubleBoss = false;
    void SetCurrMapAttr(const engine::Ref<ItemData>& map);

private:
    void MakeHero(const PlayerContent& row, UnLockheroData& unlocked);
    void MakeAccount();
    void LoadAvatarData(const std::string& gameDataStr);
    void ReturnExcess();

    void Grant(const ShopContent& article);
    void GiveItems(const std::vector<int32_t>& goods);
    void GiveHero(int32_t playerID);
    void GiveMercenary(int32_t mercenaryID);
    void GiveSpecial(int32_t id);
    void Hold(const std::string& goods);
    void TellThatItWaits(const MercenaryContent& row) const;

    stCharacterCard m_currCharacterCard;
};

} // namespace game
