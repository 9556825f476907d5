// Rows and holders of the tables of achievements, missions, unlocks, shops and the monster collection.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One achievement.
struct AchieveContent : BaseContent {
    COLUMN(int32_t, Name);            // text id of the name
    COLUMN(int32_t, Describe);        // text id of the description
    COLUMN(uint8_t, UnLockCondition); // what is counted, eAchieveType
    // target of the condition: the challenge to clear, the boss to fell, the level or the count to reach
    COLUMN(int32_t, UnLockArg);
    COLUMN(int32_t, Award);           // diamonds given when the reward is taken
    COLUMN(std::string, Icon);        // what it is about: a picture as items have
};
class AchieveHolder : public BaseHolder<AchieveContent> {};

// One daily mission that can be drawn when the daily missions are refreshed.
struct MissionContent : BaseContent {
    // text id of the description; the mission screen fills its "%s" slots from the arguments
    COLUMN(int32_t, Describe);
    // [lowest quality, highest quality]: the mission can be drawn for a daily mission quality (1 to 7) within this
    // range
    COLUMN(IntList, Mode);
    COLUMN(uint8_t, RefreshCondition); // read by nobody
    COLUMN(int32_t, RefreshArg);       // read by nobody
    // what must be done, eMissionType; a ClearMode mission is drawn only when its challenge is unlocked
    COLUMN(uint8_t, CompleteCondition);
    // ClearMode: challenge id (ChallengeContent). KillBoss: monster id. KillMonster and Collect: monster or item id,
    // and how many. All others: how many. Counts are multiplied by the mission's quality
    COLUMN(IntList, CompleteArg);
    // experience factor; the reward grows with the hero's level and the mission quality
    COLUMN(int32_t, AwardExp);
    COLUMN(int32_t, AwardGold);        // gold factor: gold = hero level × this × quality × quality
    COLUMN(int32_t, AwardPoint);       // lottery money factor of the reward
    COLUMN(std::string, Icon);         // what it is about: a picture as items have
};
class MissionHolder : public BaseHolder<MissionContent> {};

// One article sold for money or diamonds: diamond packs, gift packs, hero and mercenary packs, and the diamond shop's
// goods.
struct ShopContent : BaseContent {
    COLUMN(int32_t, Name);      // text id of the article's name; also sent to the payment channel
    COLUMN(IntList, PriceType); // read by nobody
    // [price shown with " ¥ " when the language is SimpleChinese, price shown with " $ " otherwise]; a payment adds the
    // first value × 10 to the player's total payment
    COLUMN(IntList, Price);
    COLUMN(uint8_t, ShopType);  // kind of article, eDiamondShopType
    // what is bought. Item and Gift: lists [item id, count]. Diamond: how many. Skill, HeroGift, MercenaryEmploy and
    // SpecialHeroGift: lists that begin with the id of what is given. Equip and Gold: nothing
    COLUMN(IntListList, GetItem);
    COLUMN(IntList, ExtraItem); // [item id, count] given on top; a list of fewer than two values gives nothing
    COLUMN(std::string, Icon);  // icon name
    COLUMN(int32_t, Describe);  // text id of the description
    // text handed unchanged as the argument of the host activity's method "Pay" when the build's channel is eSDKType
    // Lianxiang (15)
    COLUMN(std::string, LianxiangPayarg);
    // text handed unchanged as the argument of the host activity's method "Pay" when the build's channel is eSDKType
    // Samsung (14)
    COLUMN(std::string, SamsangPayarg);
};
class ShopHolder : public BaseHolder<ShopContent> {};

// One possible offer of the secret shop.
struct SecretShopContent : BaseContent {
    COLUMN(uint8_t, ItemType);  // 1: an item; 2: a piece of equipment made when the shop refreshes
    COLUMN(IntList, ItemList);  // type 1: [item id, count]; type 2: [equipment type, quality]
    COLUMN(int32_t, ItemPrice); // price; for equipment multiplied by (hero level / 10 + 1), integer division
};
class SecretShopHolder : public BaseHolder<SecretShopContent> {};

// One possible offer of the sponsor shop, in the same form as the secret shop.
struct SponsorShopContent : BaseContent {
    COLUMN(uint8_t, ItemType);  // 1: an item; 2: a piece of equipment made when the shop refreshes
    COLUMN(IntList, ItemList);  // type 1: [item id, count]; type 2: [equipment type, quality]
    COLUMN(int32_t, ItemPrice); // price; for equipment multiplied by (hero level / 10 + 1), integer division
};
class SponsorShopHolder : public BaseHolder<SponsorShopContent> {};

// One gift code and its rewards.
struct GiftContent : BaseContent {
    // the gift code the player types on the pause screen; each code is taken once per save
    COLUMN(std::string, Content);
    COLUMN(IntListList, ItemList); // rewards: lists [item id, count] or [equipment id, quality]
};
class GiftHolder : public BaseHolder<GiftContent> {};

// One reward of the first recharge.
struct FirstRechargeContent : BaseContent {
    // Key: first-recharge reward row id
    COLUMN(IntListList, ItemList); // rewards shown and given: lists [item id, count] or [equipment id, quality]
};
class FirstRechargeHolder : public BaseHolder<FirstRechargeContent> {};

// One prize that the daily lottery wheel can be filled with.
struct LotteryContent : BaseContent {
    COLUMN(IntList, LotteryArgs); // [item id, count] of the prize
};
class LotteryHolder : public BaseHolder<LotteryContent> {};

// One day of the sign-in calendar, which shows the rows in table order.
struct SignInContent : BaseContent {
    // Key: day of the sign-in calendar
    COLUMN(uint8_t, SignType);   // kind of reward card: 1 items, 2 equipment, 3 a hero
    COLUMN(IntList, FirstAward); // reward of the day, read by the card of its kind
};
class SignInHolder : public BaseHolder<SignInContent> {};

// The unlock rule of one game feature; a feature whose row is missing stays closed.
struct OpenContent : BaseContent {
    // Key: feature id (eOpenType Tarot 1001 to Collect 1017 name the features that the game asks about); id 0 is always
    // open
    // how the feature opens: 1 the challenge Arg[0] is unlocked; 2 the hero's level is at least Arg[0]; 3 by Arg[0]: 1
    // secret shop time is left, 2 explorations are held, 3 a relic god road node is learned; 4 the main story step lies
    // from Arg[0] to Arg[1], or from Arg[2] to Arg[3] and so on; other values: always open
    COLUMN(uint8_t, Condition);
    COLUMN(IntList, Arg);            // arguments of the condition
    COLUMN(std::string, Icon);       // sprite of the unlock announcement; "0" for none
    COLUMN(IntList, Size);           // [width, height] of that sprite
    COLUMN(int32_t, Name);           // text id of the feature's name; 0: the feature is not announced
    COLUMN(std::string, HomeButton); // name of the home screen button the announcement points at; "0" for none
    COLUMN(int32_t, Reason);         // text id: why to try it; 0 for none

    bool IsOpenAt(int32_t mainStory) const; // whether the step lies in one of the spans of condition 4
};
class OpenHolder : public BaseHolder<OpenContent> {};

// One exploration the player can hold and play.
struct TanxianContent : BaseContent {
    COLUMN(uint8_t, Star);        // grade; picks the colour of the name like a quality
    COLUMN(int32_t, Name);        // text id of the name
    COLUMN(int32_t, Target);      // text id of the goal
    COLUMN(int32_t, Describe);    // text id of the description
    COLUMN(int32_t, ChallengeID); // challenge (ChallengeContent) entered for the exploration
    COLUMN(uint8_t, Num);         // tries added when the exploration is gained
};
class TanxianHolder : public BaseHolder<TanxianContent> {};

// One random event that can come out of a map item's use.
struct RandomEventContent : BaseContent {
    COLUMN(int32_t, odds);      // weight of the event when one is drawn
    COLUMN(uint8_t, EventType); // what happens, eRandomEventType
    // arguments as int lists: GetGold: [lowest, highest] gold; RandomItem: [item ids to draw from], [lowest count],
    // [highest count]; GetEquip: [quality]; others as the event needs
    COLUMN(IntListList, EventArgs);
};
class RandomEventHolder : public BaseHolder<RandomEventContent> {};

// One entry of the monster collection.
struct CollectContent : BaseContent {
    COLUMN(uint8_t, Race);                  // race page of the entry, ePhyleType
    COLUMN(int32_t, MonsterID);             // monster (MonsterContent) shown for the entry
    // soul item spent to raise the entry's quality: first 10, or 2 of a boss, then twice as many each time
    COLUMN(int32_t, ItemID);
    COLUMN(bool, IsBoss);                   // the entry is a boss
    COLUMN(int32_t, WhiteAttr);             // passive attribute row (TechContent) granted at collected quality 1
    COLUMN(int32_t, GreenAttr);             // passive attribute row granted at quality 2
    COLUMN(int32_t, BlueAttr);              // passive attribute row granted at quality 3
    COLUMN(int32_t, PurpleAttr);            // passive attribute row granted at quality 4
    COLUMN(int32_t, GoldAttr);              // passive attribute row granted at quality 5
    COLUMN(int32_t, OrangeAttr);            // passive attribute row granted at quality 6
    COLUMN(int32_t, RedAttr);               // passive attribute row granted at quality 7
    COLUMN(engine::Vector3, CameraPos);     // camera position of the entry's model in the collection list
    COLUMN(engine::Vector3, InfoCameraPos); // camera position of the model in the entry's detail screen
    COLUMN(int32_t, Place);                 // text id: where it is found; 0: in the lands of its race
};
class CollectHolder : public BaseHolder<CollectContent> {};

// One race page of the monster collection.
struct CollectLockContent : BaseContent {
    COLUMN(uint8_t, Race);           // race of the page, ePhyleType
    COLUMN(std::string, PhypleSign); // icon name of the race
    COLUMN(std::string, Racebg);     // background picture of the page
};
class CollectLockHolder : public BaseHolder<CollectLockContent> {};

} // namespace game
