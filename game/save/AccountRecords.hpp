// The small records that all heroes share, in the lists of ForverData. Each names the table whose row it stands for.
#pragma once

#include "game/save/ShopOffer.hpp"

namespace game {

// A hero that may be played.
struct UnLockheroData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "unlockhero";

    Saved<int32_t> HeroLevel{this, "_herolevel", Sane::Level}; // shown where heroes are chosen
    Saved<int32_t> PlayerID{this, "_playerid"};                // PlayerContent
    Saved<std::string> HeroGameDataString{this, "_gamedata"};  // prefix of its AvatarData, once played
    Saved<uint8_t> IsNewPlayer{this, "_isnewplayer"};          // 1 until it is played

    void deleteKey() override {}
};

// One of the day's missions.
struct MissionData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "mission";

    Saved<int32_t> MissionID{this, "_missionid", Reading::UntilKnown}; // MissionContent
    Saved<int32_t> Process{this, "_process"};
    Saved<bool> IsGetAward{this, "_getaward"};
    Saved<uint8_t> Quality{this, "_quality", Reading::UntilKnown}; // 1 to 7

    bool IsLost() const override { return MissionID() == 0; }
};

struct AchieveData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "achieve";

    Saved<int32_t> AchieveID{this, "_achieveid", Reading::UntilKnown}; // AchieveContent
    Saved<int32_t> Process{this, "_process"};
    Saved<bool> IsGetAward{this, "_getaward"};

    void deleteKey() override {}
};

// How far the player came in a challenge.
struct BattleData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "battledata";

    Saved<int32_t> ChallengeID{this, "_challengeid", Reading::UntilKnown}; // ChallengeContent
    // Where the next attempt begins; 0 after a win, and for the waves above 50 that no challenge has.
    Saved<int32_t> Wave{this, "_wave", [](int32_t wave) { return wave > 50 ? 0 : wave; }};
    Saved<uint8_t> Lock{this, "_lock"};   // 1 while it cannot be entered
    Saved<uint8_t> First{this, "_first"}; // 1 until the first win

    void deleteKey() override {}
};

// One effect of a dealt tarot card; a card with several has a record for each.
struct TarotData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "tarot";

    Saved<int32_t> TarotID{this, "_tarotid", Reading::UntilKnown}; // TarotContent
    Saved<int32_t> TarotType{this, "_type", Reading::UntilKnown};  // eTarotEffectType
    Saved<int32_t> TarotKey{this, "_key"}; // the value counts 1: hundredths, 2: percent of something, 3: whole ones
    Saved<int32_t> TarotValue{this, "_value"};
    Saved<uint8_t> IsOpen{this, "_open"}; // 1 once turned; only then it has an effect
    Saved<int32_t> Multiple{this, "_multi"};
};

// A person of the town whom the player has met.
struct EggData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "egg";

    Saved<int32_t> HomeNpcID{this, "_homenpcid"}; // HomeNPCContent

    void deleteKey() override {}
};

struct SponsorShopData : ShopOffer {
    static constexpr auto Kind = "sponsorshopdata";
    explicit SponsorShopData(std::string prefix = {})
        : ShopOffer(std::move(prefix), "_f_sponsor_id", "_f_sponsor_itemdata") {}
};

} // namespace game
