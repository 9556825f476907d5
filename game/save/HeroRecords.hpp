// The small records of a hero, in the lists of AvatarData. Each names the table whose row it stands for.
#pragma once

#include "game/save/ShopOffer.hpp"

namespace game {

// A skill that the hero has learned, or that the skill shop offers.
struct SkillData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "skill";

    Saved<int32_t> SkillUpID{this, "_skillupid"};          // SkillUpContent
    Saved<int32_t> Level{this, "_level", Sane::Level};     // 0: not learned yet
    Saved<int32_t> Pos{this, "_pos", Reading::UntilKnown}; // slot of the hero or the shop; -1 for the talent
    bool IsNewSkill = false;                               // never saved

    bool IsLost() const override { return SkillUpID() == 0; }
};

// A mercenary that the hero has hired, or could hire.
struct MercenaryData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "mercenary";

    Saved<int32_t> MercenaryID{this, "_mercenaryid", Reading::UntilKnown}; // MercenaryContent
    Saved<int32_t> Level{this, "_level", Sane::Level};
    Saved<int32_t> Exp{this, "_exp", Sane::Count};                      // within the level
    Saved<std::vector<int32_t>> UnActiveSkill{this, "_unactive_skill"}; // SkillUpContent, some twice
    Saved<int32_t> MaxHp{this, "_hp"};
    Saved<int32_t> Attack{this, "_attack"};
    Saved<int32_t> Defence{this, "_defence"};
    Saved<double> HpRate{this, "_hp_rate"}; // gained with each level
    Saved<double> AttackRate{this, "_attack_rate"};
    Saved<double> DefenceRate{this, "_defence_rate"};
    Saved<uint8_t> Pos{this, "_pos"}; // slot 0 to 9 of the hero, or place in the shop

    bool IsLost() const override { return MercenaryID() == 0; }
};

// A lasting bonus that items gave.
struct AttrData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "extraattr";

    Saved<uint8_t> Key{this, "_key"}; // eTechAttr
    Saved<int32_t> Value{this, "_value"};

    void deleteKey() override {}
};

struct SecretShopData : ShopOffer {
    static constexpr auto Kind = "secretshopitem";
    explicit SecretShopData(std::string prefix = {}) : ShopOffer(std::move(prefix), "_id", "_itemdata") {}
};

// An exploration that the hero may enter.
struct TanxianData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "tanxian";

    Saved<int32_t> TanxianID{this, "_id"};             // TanxianContent
    Saved<int32_t> Times{this, "_times", Sane::Count}; // entries left

    bool IsLost() const override { return TanxianID() == 0; }
};

// A monster of the collection.
struct CollectData : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "collect";

    Saved<int32_t> CollectID{this, "gd_ct_id", Reading::UntilKnown}; // CollectContent
    Saved<int32_t> Quality{this, "gd_ct_quality"};                   // grade reached, 1 to 7

    void deleteKey() override {}
    bool IsLost() const override { return CollectID() == 0; }
};

} // namespace game
