/*
 * Checks how attribute values become short texts, first as bare numbers and shares, then as lines
 * of a name and a value. The plain test needs no tables. The fixture tests first set the texts
 * they expect to see, because names are put together from them, and the map test also fills the
 * buff table whose rows it passes on. Name and value are joined into one string, so that a single
 * comparison covers both.
 */
#include "game/screens/tips/AttrTexts.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/Texts.hpp"
#include "tests/game/features/FeaturesTest.hpp"

using namespace game;

TEST(AttrTexts, NumbersAreShort) {
    // One decimal is kept and a zero after the point is dropped, so 99.96 rounds to 100.0 and
    // reads "100". What rounds to zero loses its minus: -0.04 gives "0", not "-0".
    const std::pair<double, const char*> cases[] = {{12.5, "12.5"}, {10, "10"},        {12.34, "12.3"},
                                                    {0.04, "0"},    {-0.04, "0"},      {-2.55, "-2.6"},
                                                    {99.96, "100"}, {123456, "123456"}};
    for (const auto& [number, text] : cases) {
        EXPECT_EQ(AttrTexts::Decimal(number), text);
    }
    // The share is multiplied by 100 first. 0.0011 is 0.11 percent and keeps one decimal, while
    // 0.00025 is 0.025 percent, which one decimal would turn into 0, so it gets two and reads
    // "0.03%".
    const std::pair<double, const char*> shares[] = {
        {0.125, "12.5%"}, {0.0011, "0.1%"}, {0.00025, "0.03%"}, {0, "0%"}, {-0.00001, "0%"}};
    for (const auto& [share, text] : shares) {
        EXPECT_EQ(AttrTexts::Percent(share), text);
    }
}

namespace {

class AttrNames : public FeaturesTest {};

} // namespace

TEST_F(AttrNames, EachAttributeHasItsNameAndForm) {
    SetTexts({{Texts::Attack, "Attack"},
              {Texts::CriticalChance, "Critical"},
              {Texts::FirstProtection, "From Humans"},
              {2000125, "To Constructs"},
              {Texts::Gold, "Gold"},
              {Texts::Up, " up"}});
    const auto equip = [](int32_t attribute, double value) {
        const AttrTexts::Line line = AttrTexts::OfEquip(attribute, value);
        return line.name + "=" + line.value;
    };
    // Plain amounts are cut and not rounded: 57.9 gives 57. The rates below are shares, so 0.1
    // gives 10%.
    EXPECT_EQ(equip(eEquipAttr::ATTR_ATTACK, 57.9), "Attack=57");
    EXPECT_EQ(equip(eEquipAttr::ATTR_CRITRATE, 0.1), "Critical=10%");
    EXPECT_EQ(equip(eEquipAttr::ATTR_RENZU_REDUCE, 0.06), "From Humans=6%");
    EXPECT_EQ(equip(eEquipAttr::ATTR_KUILEI_ADD, 0.06), "To Constructs=6%");
    EXPECT_EQ(equip(eEquipAttr::ATTR_GETGOLD, 0.5), "Gold up=50%");
    // An attribute without a line of its own gives an empty name and an empty value, which leaves
    // just the sign between them.
    EXPECT_EQ(equip(eEquipAttr::ATTR_MAX, 1), "=");
}

TEST_F(AttrNames, MapsSayWhomTheyChange) {
    SetTexts({{Texts::MonstersHave, "All: "},
              {Texts::BossesHave, "Bosses: "},
              {Texts::HeroHas, "You: "},
              {Texts::Attack, "Attack"},
              {Texts::MapPlus, " +"},
              {Texts::MapMinus, " -"},
              {Texts::Plus, " x"},
              {Texts::Drops, "Drops"},
              {Texts::BossesComeInPairs, "Two bosses"}});
    // Rows 1 and 2 differ in ObjType alone and show that the sign depends on whom the change hits:
    // a debuff adds to the monsters' attack but takes from the hero's. Row 3 has another
    // AdditionType and gets no sign. Row 5 names a rule that has no amount.
    HolderManager::m_MapBuffHolder.Init(
        {Row<MapBuffHolder>({{"Key", 1}, {"ObjType", 1}, {"BuffOrDebuff", 2}, {"AttrType", 2}, {"AdditionType", 2}}),
         Row<MapBuffHolder>({{"Key", 2}, {"ObjType", 3}, {"BuffOrDebuff", 2}, {"AttrType", 2}, {"AdditionType", 2}}),
         Row<MapBuffHolder>({{"Key", 3}, {"ObjType", 2}, {"BuffOrDebuff", 2}, {"AttrType", 2}, {"AdditionType", 3}}),
         Row<MapBuffHolder>({{"Key", 4}, {"ObjType", 4}, {"BuffOrDebuff", 1}, {"AttrType", eMapAttr::DropItemNum}}),
         Row<MapBuffHolder>({{"Key", 5}, {"AttrType", eMapAttr::DoubleBoss}})});
    // The same 2500 reads as 25% where AdditionType is 2 or 3, being counted in ten-thousandths,
    // and as a plain 2500 in row 4, which sets none. Colour tags go round name and value
    // separately, and an empty value gets no tags.
    const std::pair<int32_t, const char*> cases[] = {{1, "[ff2222]All: Attack +[-]|[ff2222]25%[-]"},
                                                     {2, "[ff2222]You: Attack -[-]|[ff2222]25%[-]"},
                                                     {3, "[ff2222]Bosses: Attack[-]|[ff2222]25%[-]"},
                                                     {4, "[22ff22]Drops +[-]|[22ff22]2500[-]"},
                                                     {5, "[8cfaff]Two bosses[-]|"}};
    for (const auto& [id, text] : cases) {
        const AttrTexts::Line line = AttrTexts::OfMap(*HolderManager::m_MapBuffHolder.GetStaticInfo(id), 2500);
        EXPECT_EQ(line.name + "|" + line.value, text);
    }
}
