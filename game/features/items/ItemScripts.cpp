/*
 * Carries out what an item does when the player uses it. A table joins the item's script type to
 * the place where it may be used, the need for a free cell, the effect and, for some, a check
 * whether the effect would be wasted. ItemManager::UseItem finds the entry, makes these checks in
 * that order, runs the effect and takes the item from the bag when the effect returns true.
 * Effects read their numbers from the row's ScriptArg through ItemUse, then change the hero, the
 * bag or the fighter in battle. Maps differ: they return false and take their cost after the
 * player has agreed.
 */
#include "game/features/items/ItemScripts.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/texts/MyConvert_Convert.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/News.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/Gains.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace Random = engine::Random;

namespace {

// --- what the player is told ---

// "Book of Strength: Strength+2"
bool TellUse(const ItemUse& use, int32_t labelID, const auto& amount) {
    // The result is a plain true, so that an effect can end by returning this call. The amount may
    // be a number or a finished text such as the percentage from AddDropRate.
    const std::string name = Common::GetText(use.row.Name);
    Say(engine::Concat(Common::GetTextS(Texts::NameAndColon, name), Common::GetText(labelID), "+", amount));
    return true;
}

void Tell(int32_t textID, int32_t nameID, uint8_t quality) {
    Announce(Common::GetTextS(textID, InQualityColor(Common::GetText(nameID), quality)));
}

void ShowHpAndMp() {
    UIManager::GetInst().Tell(News::UpdateHpAndMp);
}

// --- potions ---

// Both potions; the amount for one is worked out from the maximum.
bool Drink(const ItemUse& use, int32_t labelID, int64_t forOne, bool isFull, void (*add)(int64_t amount)) {
    // The refusals stand before the first change, so a refused potion neither heals nor starts its
    // cooldown. A potion still cooling down is turned away without a message.
    if (featuresPort.BattleScene.BattleType() == eBattleType::Tower) {
        return Refuse(Texts::NoPotionsInTheTower);
    }
    if (use.item->CD > 0) {
        return false;
    }
    if (isFull) {
        return Refuse(Texts::NotNeededNow);
    }
    // Several potions drunk at once act as one larger drink with a single cooldown: 3 at 200 each
    // add 600.
    const int64_t amount = forOne * use.num;
    add(amount);
    use.item->CD = DEFINE::ITEM_POTION_CD;
    ShowHpAndMp();
    return TellUse(use, labelID, amount);
}

bool AddHp(const ItemUse& use) {
    // Arg counts ten-thousandths of the maximum: 3000 with a maximum of 5000 gives 0.5 * 3000 =
    // 1500. Dividing first and working in float keeps large health values from overflowing;
    // Saturate brings the result back to an integer.
    const float share = static_cast<float>(featuresPort.Avatar.GetMaxHp()) / 10000 * static_cast<float>(use.Arg());
    const bool isFull = featuresPort.Avatar.GetHp() >= featuresPort.Avatar.GetMaxHp();
    return Drink(use, Texts::Hp, engine::Saturate<int64_t>(share), isFull,
                 [](int64_t hp) { featuresPort.Avatar.AddHp(hp); });
}

bool AddPower(const ItemUse& use) {
    // The same share in whole numbers: 2500 of a maximum of 800 gives 2000000 / 10000 = 200. The
    // product is taken in 64 bits, and the division rounds down.
    const int64_t share = int64_t{use.Arg()} * featuresPort.Avatar.GetMaxMp() / 10000;
    const bool isFull = featuresPort.Avatar.GetMp() >= featuresPort.Avatar.GetMaxMp();
    return Drink(use, Texts::Mp, share, isFull, [](int64_t mp) { featuresPort.Avatar.AddMp(engine::ToInt32(mp)); });
}

// --- chests and boxes ---

void CreakOpen() {
    constexpr int32_t Lid = 3040; // AudioContent
    CMusicManager::GetInst().CreateUISound(Lid);
}

bool OpenChest(int32_t equipType, uint8_t quality) {
    CreakOpen();
    // The piece is made for the level the hero has when he opens the chest, not the one he had
    // when he found it.
    GainEquip(ItemManager::GetInst().CreateEquip(equipType, quality, Hero().Level(), eDropBattleType::Shop));
    return true;
}

int32_t AnyArmour() {
    // The bound is Hallows, not Hallows + 1 as in GetRandomEquip, so Hallows are left out here.
    // The mystery chest gives those.
    return Random::Between(eEquipType::Head, eEquipType::Hallows);
}

bool OpenMysteryChest(const ItemUse&) {
    // Draws of 0 to 5 give DarkGold, which is six in a hundred; the rest give Gold.
    return OpenChest(eEquipType::Hallows, Random::Below(100) <= 5 ? eItemQuality::DarkGold : eItemQuality::Gold);
}

bool DropItems(const ItemUse& use) {
    CreakOpen();
    const DropItemContent* const row = HolderManager::m_DropItemHolder.GetStaticInfo(use.Arg());
    // Without a row the list is empty: nothing drops, yet the chest counts as used.
    for (const auto& entry : row ? row->ProtectDrop : IntListList()) {
        const IntList& drop = entry.list; // id, odds, and how many or how good
        // The entries are drawn one by one, so a chest can give several things or none. The odds
        // are in millionths: 250000 comes up about one time in four. An entry without odds is
        // passed over.
        if (drop.size() < 2 || drop[1] < Random::Below(1'000'000)) {
            continue;
        }
        // The third number is a quality for equipment and a count for other items, and 1 when it
        // is left out.
        const int32_t extra = drop.size() == 2 ? 1 : drop[2];
        if (IsEquipID(drop[0])) {
            GainEquip(ItemManager::GetInst().MapDropEquip(drop[0], static_cast<uint8_t>(extra)));
        } else {
            GainItem(drop[0], extra);
        }
    }
    return true;
}

// Entries of id, quality and count.
bool GetAllItems(const ItemUse& use) {
    ItemManager& items = ItemManager::GetInst();
    const auto entries = use.Lists();
    // One cell is reckoned for each entry. The refusal comes before the first gain, so the player
    // does not end up with half of the contents. cmp_greater compares correctly even if one side
    // is signed and the other is not.
    if (std::cmp_greater(items.GetShowItemList().size() + entries.size(), items.GetMaxBagNum())) {
        return Refuse(Texts::BagIsFull);
    }
    CreakOpen();
    for (int32_t i = 0; i < use.num; ++i) {
        for (const IntList& entry : entries) {
            const int32_t id = entry[0];
            // An entry with fewer than three numbers has a count of 0, so the loop below does not
            // reach entry[1], which might not be there.
            const int32_t count = entry.size() < 3 ? 0 : entry[2];
            if (!IsEquipID(id)) {
                GainItem(id, count);
            } else if (const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(id)) {
                for (int32_t piece = 0; piece < count; ++piece) {
                    // The level comes from the equipment's own row, not from the hero as in
                    // OpenChest.
                    GainEquip(items.CreateEquip(static_cast<uint8_t>(entry[1]), id, row->UseLevel));
                }
            }
        }
    }
    return true;
}

bool GetOneItem(const ItemUse& use) {
    const auto entries = use.Lists();
    CreakOpen();
    // Entries have equal chances here, and nothing but their first number, the id, is read.
    GainItem(Random::Pick(entries)[0], 1);
    return true;
}

// --- growth ---

bool AddExp(const ItemUse& use) {
    Player().AddExp(use.Amount(), true);
    ShowHpAndMp();
    return true;
}

bool LevelUp(const ItemUse& use) {
    // LevelUp takes the level to reach, not the number of levels: a hero of level 10 with an
    // Amount of 3 passes 13.
    Player().LevelUp(engine::ToInt32(int64_t{Hero().Level()} + use.Amount()));
    ShowHpAndMp();
    return true;
}

// Serves both experience and level items, so neither is used up at the highest level.
int32_t LevelIsFull(const ItemUse&) {
    return Hero().Level() >= Player().GetMaxLevel() ? Texts::AtLevelCap : 0;
}

// The member function does the raising and is told just how many books are read. ScriptArg enters
// the message alone, so a change to what a book gives has to be made in both places.
bool ReadBook(const ItemUse& use, void (AvatarDataManager::*read)(int32_t count), int32_t labelID) {
    (Player().*read)(use.num);
    ShowHpAndMp();
    const bool doubled = ReliceManager::GetInst().GetExtraArg(eReliceFullType::BooksDouble) == 1;
    // Three books with an Arg of 2 are told as +6, or as +12 when the relic effect doubles them.
    return TellUse(use, labelID, int64_t{use.Amount()} * (doubled ? 2 : 1));
}

int32_t AreRead(const Saved<int32_t>& books) {
    // The cap comes from the character card, while the count of books read is the hero's own saved
    // number. Reaching the cap exactly already counts as full.
    return Player().CurrCharacterCard().GetAttr(EnumAttr::ATTR_MAX_BOOK_NUM) <= books() ? Texts::BooksTeachNoMore : 0;
}

bool RaiseCap(const ItemUse& use, Saved<int32_t>& extra, int32_t most, int32_t labelID) {
    // The sum is taken in 64 bits and cut at the limit: 8 and 5 with a limit of 10 store 10. The
    // table's checks refuse the item once the limit is reached.
    extra = std::min(engine::ToInt32(int64_t{extra()} + use.Amount()), most);
    Player().UpdateAvatarCard();
    return TellUse(use, labelID, use.Amount());
}

// What entries of kind (eTechAttr) and value raise for ever.
struct Lasting {
    int32_t kind;
    // The total at which the hero counts as full. It is tested before an entry is added and does
    // not cut the sum: at 9 of 10, an entry of 2 leads to 11. ReturnExcess in AvatarDataManager
    // takes such an excess back when the hero is next loaded and names the same limits for health,
    // strength, agility, intelligence and luck, so change both together.
    int32_t most;
    // The text that refuses the item when nothing can grow any more.
    int32_t fullID;
    std::vector<int32_t> gain; // texts, one after the other; the value follows
};

const Lasting* FindLasting(int32_t kind) {
    using namespace eTechAttr;
    // Built once, on the first call, and kept for the whole run, so the pointers handed out stay
    // valid.
    static const Lasting all[] = {
        {TECH_ATTR_MAXHP_VALUE, DEFINE::MAX_BLOOD_HP, Texts::NoMoreHpFromFood, {Texts::MaxHp}},
        {TECH_ATTR_STRENGTH_VALUE, DEFINE::MAX_CHICKEN_NUM, Texts::NoMoreStrengthFromFood, {Texts::Strength}},
        {TECH_ATTR_AGILITY_VALUE, DEFINE::MAX_CHICKEN_NUM, Texts::NoMoreAgilityFromFood, {Texts::Agility}},
        {TECH_ATTR_INTELLIGENCE_VALUE,
         DEFINE::MAX_CHICKEN_NUM,
         Texts::NoMoreIntelligenceFromFood,
         {Texts::Intelligence}},
        {TECH_ATTR_LUCK_VALUE,
         DEFINE::MAX_LUCKY_FRUIT_NUM * DEFINE::LUCKY_FRUIT_LUCK_NUM,
         Texts::NoMoreLuckyFruit,
         {Texts::LuckyFruitIsSweet, Texts::Luck}},
        {TECH_ATTR_MAX_BOOK_NUM,
         1,
         Texts::OneFruitOfFateIsEnough,
         {Texts::StoneOfFateSprouted, Texts::ToAttributeBookCap}},
    };
    const auto* const found = std::ranges::find(all, kind, &Lasting::kind);
    // A kind without an entry has no limit here: AttrIsFull lets it grow on, and AddRandomAttr
    // raises it without a message.
    return found == std::end(all) ? nullptr : found;
}

// Answers with a text id that also serves as a yes or no: any text but 0 makes all_of and erase_if
// take the entry as full.
int32_t AttrIsFull(const IntList& entry) {
    const Lasting* const attr = entry.empty() ? nullptr : FindLasting(entry[0]);
    return attr && Hero().GetExtraAttr(attr->kind) >= attr->most ? attr->fullID : 0;
}

int32_t AttrsAreFull(const ItemUse& use) {
    const auto entries = use.Lists();
    // The test for emptiness is needed because all_of holds for an empty list, and entries[0]
    // would then not exist. If all are full, the player reads the reason of the first.
    return !entries.empty() && std::ranges::all_of(entries, AttrIsFull) ? AttrIsFull(entries[0]) : 0;
}

// One of those that can still grow.
bool AddRandomAttr(const ItemUse& use) {
    auto entries = use.Lists();
    // UseItem has asked AttrsAreFull before, so a list that had entries still has one to pick
    // from.
    std::erase_if(entries, AttrIsFull);
    const IntList& entry = Random::Pick(entries);
    if (entry.size() < 2) {
        // An entry without a value raises nothing, but the item counts as used.
        return true;
    }
    std::string gain;
    if (const Lasting* const attr = FindLasting(entry[0])) {
        for (const int32_t textID : attr->gain) {
            gain += Common::GetText(textID);
        }
        // For luck, with a value of 2, the message is both luck texts, the plus sign and 2.
        gain += engine::Concat(Common::GetText(Texts::Plus), entry[1]);
    }
    Hero().AddExtraAttr(entry[0], entry[1]);
    Player().UpdateAvatarCard();
    ShowHpAndMp();
    return gain.empty() || Succeed(gain);
}

bool AddWeaponExp(const ItemUse& use) {
    const int32_t before = Hero().WeaponExp();
    if (!WeaponManager::GetInst().AddWeaponExp(use.Arg())) {
        return Refuse(Texts::WeaponCannotTakeMoreSoul);
    }
    Say(Common::GetTextS(Texts::WeaponSoulGained, Hero().WeaponExp() - before)); // it may not take all
    return true;
}

bool AddDropRate(const ItemUse& use) {
    // Kept with the account and not with the hero. Arg counts hundredths of a percent: 250 is told
    // as 2.5%.
    Account().ExtraDropRate += use.Arg();
    return TellUse(use, Texts::ItemDropRate, engine::Concat(use.Arg() / 100.0, "%"));
}

// --- skills and scripts ---

bool ForgetSkill(const ItemUse& use) {
    // Arg counts the skills from 1 and the manager from 0, so 1 in the table means skill 0.
    if (!SkillManager::GetInst().ForgetSkill(use.Arg() - 1)) {
        return Refuse(Texts::NoSkillToForget);
    }
    Player().UpdateAvatarCard();
    return Succeed(Texts::SkillForgotten);
}

bool LearnSkill(const ItemUse& use) {
    // The message is sent after the manager has agreed; if it does not, the false result keeps the
    // item.
    return SkillManager::GetInst().LearnSkill(use.Arg()) && Succeed(Texts::SkillLearned);
}

int32_t CannotLearn(const ItemUse& use) {
    return SkillManager::GetInst().WhyNotLearn(use.Arg());
}

bool IsScriptInVain(const IntList& script) {
    return featuresPort.Avatar.IsInVain(script[0]);
}

bool CallScripts(const ItemUse& use) {
    const auto scripts = use.Lists();
    // One script that helps is enough, and then all are requested, also those in vain. An empty
    // list is refused too, since all_of holds for it.
    if (std::ranges::all_of(scripts, IsScriptInVain)) {
        return Refuse(Texts::NotNeededNow);
    }
    for (const IntList& script : scripts) {
        featuresPort.Avatar.RequestScript(script[0]);
    }
    return true;
}

// One of those that help him now.
bool CallOneScript(const ItemUse& use) {
    auto scripts = use.Lists();
    // Unlike CallScripts, the ones in vain are dropped before the draw, so the item is not wasted
    // on them.
    std::erase_if(scripts, IsScriptInVain);
    if (scripts.empty()) {
        return Refuse(Texts::NotNeededNow);
    }
    featuresPort.Avatar.RequestScript(Random::Pick(scripts)[0]);
    Tell(Texts::BurstIntoLight, use.row.Name, use.row.Quality);
    return true;
}

// --- fate, mercenaries, maps ---

// A trail that the hero knows, or the stranger while he is in town.
bool IsNoNews(const RandomEventContent& event) {
    if (event.EventType == eRandomEventType::CallBusinessman) {
        // Time left on the secret shop means that the stranger is still here.
        return CTimerManager::GetInst().GetSecretShopLeftTime() > 0;
    }
    return event.EventType == eRandomEventType::Tanxian && !event.EventArgs.empty() &&
           !event.EventArgs[0].list.empty() && Hero().GetTanxianData(event.EventArgs[0].list[0]);
}

bool ReadFate(const ItemUse&) {
    std::vector<const RandomEventContent*> events;
    int32_t odds = 10000;
    for (const auto& [id, event] : HolderManager::m_RandomEventHolder.GetDict()) {
        if (IsNoNews(event)) {
            // What is left out also leaves the range of the draw, so its chance is shared among
            // the rest in proportion. If an event of 1500 drops out, an event of 3000 has 3000 in
            // 8500 instead of 3000 in 10000.
            odds -= event.odds;
        } else {
            events.push_back(&event);
        }
    }
    int32_t left = Random::Below(odds);
    for (const RandomEventContent* const event : events) {
        if (left < event->odds) {
            ItemManager::GetInst().RandomEvent(*event);
            break;
        }
        left -= event->odds;
    }
    // The book is used up even when the draw lies beyond the odds of the last event and nothing
    // happens.
    return true;
}

bool ResetPub(const ItemUse&) {
    if (!OpenManager::GetInst().IsOpen(eOpenType::YongBing)) {
        return Refuse(Texts::CampNotOpen);
    }
    // With the count at 0 there is nothing to win back, so the item is kept.
    if (Hero().RefreshMercenaryNum() == 0) {
        return Refuse(Texts::CampPriceIsAtStart);
    }
    Hero().RefreshMercenaryNum = 0;
    return Succeed(Texts::CampPriceIsBack);
}

// Entries of id and odds. With bad luck nobody comes.
bool HireMercenary(const ItemUse& use) {
    if (Hero().MyMercenaryData().size() >= DEFINE::MAX_MERCENARY_NUM) {
        return Refuse(Texts::NoRoomForMercenary);
    }
    int64_t left = Random::Below(10000);
    for (const IntList& entry : use.Lists()) {
        // The subtraction happens inside the condition, and entries that are too short skip it.
        // With odds of 3000 and 2000, a draw of 4000 leaves 1000 and then -1000, so the second
        // comes; a draw of 6000 leaves 3000 and then 1000, and nobody does.
        if (entry.size() < 2 || (left -= entry[1]) > 0) {
            continue;
        }
        MercenaryManager& mercenaries = MercenaryManager::GetInst();
        mercenaries.EmployMercenary(mercenaries.CreateMercenary(entry[0], 0, false), false);
        if (const MercenaryContent* const row = HolderManager::m_MercenaryHolder.GetStaticInfo(entry[0])) {
            Tell(Texts::CompanionJoined, row->Name, row->Quality);
        }
        break;
    }
    return true;
}

void EnterMap(const engine::Ref<ItemData>& map, int32_t num, int32_t challengeID) {
    const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
    // The count is checked again because the stack may have shrunk between the question and the
    // answer.
    if (challenge && map->Num() >= num) {
        Player().SetCurrMapAttr(map);
        // The map's attributes are set before the challenge begins. The cost goes along as a
        // callback that holds its own reference to the map, so the item outlives this call.
        EnterChallenge(*challenge, {[=] { ItemManager::GetInst().CostItem(map, num); }, map->ItemID()});
    }
}

// Asks first; used up when the player agrees.
bool UseMap(const ItemUse& use) {
    const int32_t challengeID = use.Arg();
    if (HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID)) {
        const std::string name = InQualityColor(Common::GetText(use.row.Name), use.row.Quality);
        // The values are copied one by one because the ItemUse belongs to UseItem and may be gone
        // when the player answers.
        Ask(Common::GetTextS(Texts::AskToFollowMap, name),
            [map = use.item, num = use.num, challengeID] { EnterMap(map, num, challengeID); });
    }
    // False on purpose: with true, UseItem would take the map at once and the callback would take
    // it a second time.
    return false;
}

// --- all of them ---

using Where = ItemScript::Where;

// The columns are type, place, free cell, effect and the check for waste, which is null when left
// out. The first entry of a type wins, so a type should stand here once. Effects that use the
// fighter belong under Where::Battle, as MayUse then makes sure that there is a battle and a
// living hero. GetAllItem asks for no cell because GetAllItems reckons the room itself.
constexpr ItemScript Scripts[] = {
    {eItemUseType::AddHP, Where::Battle, false, AddHp},
    {eItemUseType::AddPower, Where::Battle, false, AddPower},
    {eItemUseType::SliverChest, Where::Alive, true,
     [](const ItemUse&) { return OpenChest(AnyArmour(), eItemQuality::Gold); }},
    {eItemUseType::GoldChest, Where::Alive, true,
     [](const ItemUse&) { return OpenChest(AnyArmour(), eItemQuality::DarkGold); }},
    {eItemUseType::MysteryChest, Where::Alive, true, OpenMysteryChest},
    {eItemUseType::AddExp, Where::Alive, false, AddExp, LevelIsFull},
    {eItemUseType::DropItem, Where::Alive, false, DropItems},
    {eItemUseType::AddStrength, Where::Alive, false,
     [](const ItemUse& use) { return ReadBook(use, &AvatarDataManager::AddStrength, Texts::Strength); },
     [](const ItemUse&) { return AreRead(Hero().StrengthBookNum); }},
    {eItemUseType::AddAgility, Where::Alive, false,
     [](const ItemUse& use) { return ReadBook(use, &AvatarDataManager::AddAgility, Texts::Agility); },
     [](const ItemUse&) { return AreRead(Hero().AgilityBookNum); }},
    {eItemUseType::AddIntelligence, Where::Alive, false,
     [](const ItemUse& use) { return ReadBook(use, &AvatarDataManager::AddIntelligence, Texts::Intelligence); },
     [](const ItemUse&) { return AreRead(Hero().IntelligenceBookNum); }},
    {eItemUseType::ForgetSkill, Where::Alive, false, ForgetSkill},
    {eItemUseType::MaxLevel, Where::Alive, false,
     [](const ItemUse& use) { return RaiseCap(use, Hero().ExtraLevel, DEFINE::MAX_EXTRA_LEVEL, Texts::LevelCap); },
     [](const ItemUse&) { return Hero().ExtraLevel() >= DEFINE::MAX_EXTRA_LEVEL ? Texts::ExtraLevelsAtCap : 0; }},
    {eItemUseType::MaxSkillLevel, Where::Alive, false,
     [](const ItemUse& use) {
         return RaiseCap(use, Hero().ExtraSkillLevel, DEFINE::MAX_EXTRA_SKILL_LEVEL, Texts::SkillLevelCap);
     },
     [](const ItemUse&) {
         return Hero().ExtraSkillLevel() >= DEFINE::MAX_EXTRA_SKILL_LEVEL ? Texts::ExtraSkillLevelsAtCap : 0;
     }},
    {eItemUseType::FateBook, Where::Town, true, ReadFate},
    {eItemUseType::CallScriptBattleAll, Where::Battle, false, CallScripts},
    {eItemUseType::CallScriptBattleRandom, Where::Battle, false, CallOneScript},
    {eItemUseType::LearnSkill, Where::Town, false, LearnSkill, CannotLearn},
    {eItemUseType::ResetPubNum, Where::Town, false, ResetPub},
    {eItemUseType::PhypleMap, Where::Town, false, UseMap},
    {eItemUseType::GetAllItem, Where::Alive, false, GetAllItems},
    {eItemUseType::RandomAttr, Where::Alive, false, AddRandomAttr, AttrsAreFull},
    {eItemUseType::RamdomInItemDict, Where::Anywhere, true, GetOneItem},
    {eItemUseType::RandomMercenary, Where::Town, false, HireMercenary},
    {eItemUseType::CallAllScript, Where::Battle, false, CallScripts},
    {eItemUseType::WeaponExp, Where::Alive, false, AddWeaponExp},
    {eItemUseType::ExtraDrop, Where::Anywhere, false, AddDropRate},
    {eItemUseType::LevelUp, Where::Alive, false, LevelUp, LevelIsFull},
};

} // namespace

const ItemScript* FindItemScript(int32_t type) {
    const auto* const script = std::ranges::find(Scripts, type, &ItemScript::type);
    return script == std::end(Scripts) ? nullptr : script;
}

int32_t WhyInVain(const ItemUse& use) {
    const ItemScript* const script = FindItemScript(use.row.ScriptID);
    // 0 stands for no objection, also for items without a script or without such a check.
    return script && script->inVain ? script->inVain(use) : 0;
}

int32_t ItemUse::Arg() const {
    return MyConvert_Convert::ToInt32(row.ScriptArg);
}

int32_t ItemUse::Amount() const {
    // Multiplied in 64 bits, since a large Arg times a large stack may not fit in 32.
    return engine::ToInt32(int64_t{Arg()} * num);
}

std::vector<IntList> ItemUse::Lists() const {
    // Parsed anew on each call, so callers such as AddRandomAttr may erase entries from their list
    // without touching the row.
    std::vector<IntList> lists;
    for (const std::string_view entry : engine::Split(row.ScriptArg, '$')) {
        lists.emplace_back();
        for (const std::string_view number : engine::Split(entry, '~')) {
            lists.back().push_back(MyConvert_Convert::ToInt32(number));
        }
    }
    return lists;
}

} // namespace game
