// Commands for developers, as steps of a journey; a player never meets them. They change the save through the rules'
// own operations. What they name must exist, and those for a hero need one; otherwise the journey fails, and nothing
// has changed. Lists are joined by "~".
//
//   /allitem                        a full stack of everything but books
//   /maxbag                         a bag of 1000 more cells, until the program ends
//   /item 41900101 5                so many of it
//   /equip 31610001 50              the best quality, of that level
//   /red 31610001                   as it falls on maps, in the best quality; with a second id all up to there
//   /cyan                           a piece of fate
//   /bestequip 31610001 8 100 1002 1~3~5    equipment, quality, level, extra skill, attributes (eEquipAttr)
//   /clearitem                      the bag is empty
//   /gold 500, /diamond 500, /lottery 5
//   /exp 500, /lv 50, /sp 20        experience, level and skill points of the hero
//   /skill 900002 5                 learns it
//   /weaponexp 500, /weaponchallenge
//   /mercenaryexp 500               for the one that fights
//   /bestmercenary 40007 700001~700002      with these skills
//   /monster 20002 5                comes to the hero, at that level
//   /win                            the battle
//   /forver 30, /difficulty 2       the floor and the difficulty of the endless tower
//   /droprate 500                   more drops, in ten-thousandths
//   /unlock                         all challenges, heroes and runes
//   /super                          a hero who has everything
//   /cleardata                      the whole save and the settings. What the program still knows it writes again
#include "engine/app/Journey.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/store/Store.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/dev/Steps.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"

#include <sstream>

namespace game {

using namespace Steps;
using namespace eTechAttr;

namespace {

constexpr int32_t Plenty = 99999;
// Equipment made to order may go one higher: /bestequip takes 1 to 8, and WearBest() uses 8.
constexpr uint8_t Best = 7; // quality

ItemManager& Items() {
    return ItemManager::GetInst();
}

// Takes any table and fails the step if the id has no row. Call it before the first change, since
// nothing here is rolled back.
void Known(const AnyHolder& table, int32_t id) {
    Require(table.Contains(id), "there is no such thing");
}

// --- what is behind a command: lists of numbers, most of them of one ---

class Words {
public:
    // Blanks separate the words and "~" the numbers within one: "31610001 8 100 1002 1~3~5"
    // becomes five lists, the last of them {1, 3, 5}. One word that is not a number fails the
    // whole command before it has run.
    explicit Words(const std::string& text) {
        std::istringstream words(text);
        for (std::string word; words >> word;) {
            std::vector<int32_t>& list = m_lists.emplace_back();
            for (const std::string_view number : engine::Split(word, '~')) {
                const std::optional<int32_t> value = engine::ParseInt32(number);
                Require(value.has_value(), "only numbers are allowed here");
                list.push_back(*value);
            }
        }
    }
    size_t Count() const { return m_lists.size(); }
    // The first number of a word; the rest of a list is ignored. The place is not checked here:
    // the commands rely on the least count in their row of the table, and whoever reads an
    // optional word asks Count() first.
    int32_t operator[](size_t place) const { return m_lists[place][0]; }
    const std::vector<int32_t>& List(size_t place) const { return m_lists[place]; }

private:
    std::vector<std::vector<int32_t>> m_lists;
};

// --- the larger ones ---

void GiveAllItems() {
    for (const auto& [id, row] : HolderManager::m_ItemHolder.GetDict()) {
        if (row.Sort != eItemType::Books) {
            Items().AddItem(id, Plenty);
        }
    }
}

// Marks every row of the challenge table as won, whether or not it belongs to the tower. The climb
// comes last, when all the wins are entered and the floor stands at 29.
void WinAllChallenges() {
    for (const auto& [id, row] : HolderManager::m_ChallengeHolder.GetDict()) {
        Account().SetChallengeSuccess(id);
    }
    Account().TowerFloor = 29;
    Account().ClimbWonFloors();
}

void ActivateAllRunes() {
    for (const auto& [id, row] : HolderManager::m_FuwenHolder.GetDict()) {
        TheHero().AddActiveFuwen(id);
    }
}

// Challenges and heroes go to the account, but runes belong to a hero, which is why this command
// needs one.
void Unlock(const Words&) {
    WinAllChallenges();
    for (const auto& [id, row] : HolderManager::m_PlayerHolder.GetDict()) {
        Account().AddUnlockHero(id);
    }
    ActivateAllRunes();
}

// A skill that the hero has already keeps its record and its place; only the level changes and pos
// is ignored. Otherwise a new record is filled in completely before AddSkill() gets it.
void Learn(int32_t skillUpID, int32_t level, int32_t pos) {
    for (const auto& own : TheHero().SkillData()) {
        if (own->SkillUpID() == skillUpID) { // as those that he begins with, at level 0
            own->Level = level;
            return;
        }
    }
    const auto skill = TheHero().MakeRecord<SkillData>();
    skill->Level = level;
    skill->SkillUpID = skillUpID;
    skill->Pos = pos;
    TheHero().AddSkill(skill, true);
}

// Narrows the numbers to bytes. The range is checked first because the cast would wrap: 257 would
// pass as attribute 1. Order and repetitions are kept, so a type may be listed several times.
std::vector<uint8_t> Attributes(const std::vector<int32_t>& list) {
    std::vector<uint8_t> types;
    for (const int32_t type : list) {
        Require(type > 0 && type < 256, "there is no such attribute");
        types.push_back(static_cast<uint8_t>(type));
    }
    return types;
}

// The words are equipment, quality, level, extra skill and the list of attributes. All the checks
// come before ForceActiveEquipFuwen(), the first call that may change something.
void MakeBestEquip(const Words& words) {
    Known(HolderManager::m_EquipHolder, words[0]);
    Require(words[1] > 0 && words[1] <= Best + 1, "there is no such quality");
    const std::vector<uint8_t> types = Attributes(words.List(4));
    FuwenManager::GetInst().ForceActiveEquipFuwen();
    Items().AddEquip(Items().CreateSpecifiedEquip(words[0], static_cast<uint8_t>(words[1]), words[2], words[3], types));
}

void DropRed(const Words& words) {
    // The end itself is left out: "31610001 31610004" drops 31610001, 31610002 and 31610003. With
    // a single id the end is the next number, so the loop runs once. A second id that is not
    // larger than the first drops nothing.
    const int32_t end = words.Count() > 1 ? words[1] : words[0] + 1;
    for (int32_t id = words[0]; id < end; ++id) {
        // Gaps between the ids are expected, so an id without a row is skipped and does not fail
        // the step.
        if (HolderManager::m_EquipHolder.Contains(id)) {
            Items().AddEquip(Items().MapDropEquip(id, Best));
        }
    }
}

void ClearBag(const Words&) {
    // A copy, because RemoveItem() takes entries out of the hero's own list while the loop runs.
    const ItemManager::Items bag = TheHero().ItemData();
    for (const auto& item : bag) {
        Items().RemoveItem(item, false, true);
    }
    // Saved once, after the whole bag has been emptied.
    TheHero().SaveItem();
}

void CallMonster(const Words& words) {
    // Asked first, as the scene and the hero's body used below are those of a battle.
    Require(GetCurrentState() == eGameState::Battle, "there is no battle");
    Known(HolderManager::m_MonsterHolder, words[0]);
    // The level is at least 1, so "/monster 20002 0" brings one of level 1. It appears exactly
    // where the hero stands at this moment.
    BattleScene::GetInst().CreateMonster({.npcType = static_cast<uint32_t>(words[0]),
                                          .level = std::max(words[1], 1),
                                          .position = Avatar::GetInst().Body().GetPosition()});
}

// --- a hero who has everything ---

void RaiseNumbers(AvatarData& hero) {
    for (Saved<int32_t>* const level :
         {&Account().ProtectHpLevel, &Account().ProtectDefenceLevel, &Account().ProtectHpRateLevel}) {
        *level = DEFINE::MAX_PROTECT_LEVEL;
    }
    for (Saved<int32_t>* const books : {&hero.StrengthBookNum, &hero.AgilityBookNum, &hero.IntelligenceBookNum}) {
        *books = DEFINE::MAX_BOOK_USE_NUM;
    }
    for (const int32_t attribute : {TECH_ATTR_STRENGTH_VALUE, TECH_ATTR_AGILITY_VALUE, TECH_ATTR_INTELLIGENCE_VALUE}) {
        hero.AddExtraAttr(attribute, 10'000);
    }
    hero.AddExtraAttr(TECH_ATTR_MAXHP_VALUE, 100'000);
    hero.WeaponExp = 0;
    hero.WeaponQuality = Best;
    // Called once the new quality of the weapon is in place.
    WeaponManager::GetInst().ReplaceActiveSkill();
    ActivateAllRunes();
    hero.ExtraLevel = DEFINE::MAX_EXTRA_LEVEL;
    hero.ExtraSkillLevel = DEFINE::MAX_EXTRA_SKILL_LEVEL;
    // Stands last so that GetMaxLevel() is asked after ExtraLevel has been raised.
    Player().LevelUp(Player().GetMaxLevel());
}

// Makes one piece for each of six places and puts it on directly, without AddEquip(). The
// attributes are given by hand, and a type that is repeated eight times is meant as eight entries.
void WearBest() {
    struct Piece {
        int32_t id, extraSkill;
        std::vector<uint8_t> attributes;
        int32_t jewel, pos;
    };
    const Piece pieces[] = {
        {31610001, 1002, {24, 24, 24, 24, 24, 24, 24, 24}, 44000003, eEquipPos::Necklace},
        {31610002, 1005, {1, 3, 5, 9, 25, 1, 7, 26}, 44000012, eEquipPos::Ring1},
        {31610003, 1011, {1, 1, 3, 3, 3, 1, 3, 3}, 44000018, eEquipPos::Head},
        {31610004, 1016, {1, 1, 3, 3, 3, 1, 3, 3}, 44000021, eEquipPos::Foot},
        {31610005, 1014, {1, 3, 5, 9, 25, 1, 7, 26}, 44000024, eEquipPos::Ring2},
        {31610006, 1037, {43, 43, 43, 43, 43, 43, 43, 43}, 44000006, eEquipPos::Hallows},
    };
    for (const Piece& piece : pieces) {
        // Best + 1 is quality 8, and 1000 is the level.
        const auto equip = Items().CreateSpecifiedEquip(piece.id, Best + 1, 1000, piece.extraSkill, piece.attributes);
        Require(bool(equip), "there is no such thing");
        // Hole and jewel are entered before the piece is worn.
        equip->HasHole = 1;
        equip->JewelID = piece.jewel;
        // The place is tested in the loop's condition, so the piece for Hallows gets no round at
        // all and the other five get ten each.
        for (int i = 0; i < 10 && piece.pos != eEquipPos::Hallows; ++i) {
            Items().FumoEquip(equip);
        }
        Items().DoEquip(equip, piece.pos);
    }
}

// Fills in the collection, the road and the relic. Entries of the collection that exist already
// are left alone, whatever their quality.
void GrowEverything(AvatarData& hero) {
    for (const auto& [id, row] : HolderManager::m_CollectHolder.GetDict()) {
        if (!hero.GetCollectData(id)) {
            const auto monster = hero.MakeRecord<CollectData>();
            monster->CollectID = id;
            monster->Quality = Best;
            hero.AddCollect(monster, true);
        }
    }
    constexpr uint8_t OnlyOne = 3; // of these nodes
    // Built from nothing and not from the hero's present road, so what is saved below follows from
    // the table alone.
    AvatarData::GodRoad road;
    bool one = false;
    for (const auto& [id, row] : HolderManager::m_GodRoadHolder.GetDict()) {
        // Nodes of other sorts are always added, and the short circuit leaves the flag untouched
        // for them. For sort 3 the exchange gives false once, which adds the first such node in
        // the table's order, and true from then on, which skips the rest.
        if (row.Sort != OnlyOne || !std::exchange(one, true)) {
            road.Add(id, true);
        }
    }
    hero.SaveGodRoadData(road);
    // The last level of each of the relic's holes leads to no other.
    std::vector<int32_t> last;
    for (const auto& [id, row] : HolderManager::m_ReliceTechHolder.GetDict()) {
        if (row.nNextID == 0) {
            last.push_back(id);
        }
    }
    // Guards the three indices below. Which id goes to which colour depends on the order in which
    // the table yields them.
    Require(last.size() == 3, "a relic has three holes");
    hero.ReliceRedLevel = last[0];
    hero.ReliceGreenLevel = last[1];
    hero.ReliceYellowLevel = last[2];
}

// Joins the larger commands into one. The hero reaches the highest level in RaiseNumbers() before
// WearBest() dresses him, and the card is updated only at the end, when equipment, skills and
// growth are all in.
void MakeSuper(const Words&) {
    constexpr int32_t Skills[] = {900002, 900005, 900008, 900011, 700005, 900016};
    AvatarData& hero = TheHero();
    WinAllChallenges();
    RaiseNumbers(hero);
    GiveAllItems();
    WearBest();
    // The index is also the place of the skill: 900002 goes to 0 and 900016 to 5, each at level
    // 80. A skill he had before stays where it was.
    for (int32_t pos = 0; pos < std::ssize(Skills); ++pos) {
        Learn(Skills[pos], 80, pos);
    }
    GrowEverything(hero);
    Player().UpdateAvatarCard();
}

// --- all of them ---

enum class Needs { Nothing, AHero };
// One row of the table. More words than the least number are allowed; only /red looks at an extra
// one. run is a plain function pointer, so the lambdas in the table cannot capture anything.
struct Command {
    const char* name;
    size_t words; // at least
    Needs needs;
    void (*run)(const Words& words);
};
// A new command needs only a row here, as the registration below walks through the table. Checks
// of the values belong at the start of run, before any change. /forver stores one less than it is
// told: 30 becomes 29, and anything below 1 becomes 0.
constexpr Command Commands[] = {
    {"/allitem", 0, Needs::AHero, [](const Words&) { GiveAllItems(); }},
    {"/maxbag", 0, Needs::Nothing, [](const Words&) { Items().ExtraBagNum = 1000; }},
    {"/item", 2, Needs::AHero,
     [](const Words& words) {
         Known(HolderManager::m_ItemHolder, words[0]);
         Require(words[1] > 0, "how many?");
         Items().AddItem(words[0], words[1]);
     }},
    {"/equip", 2, Needs::AHero,
     [](const Words& words) {
         Known(HolderManager::m_EquipHolder, words[0]);
         Items().AddEquip(Items().CreateEquip(Best, words[0], words[1]));
     }},
    {"/red", 1, Needs::AHero, DropRed},
    {"/cyan", 0, Needs::AHero, [](const Words&) { Items().AddItem(Items().CreateDestinyEquip(100)); }},
    {"/bestequip", 5, Needs::AHero, MakeBestEquip},
    {"/clearitem", 0, Needs::AHero, ClearBag},
    {"/gold", 1, Needs::Nothing, [](const Words& words) { Player().AddGold(words[0], true); }},
    {"/diamond", 1, Needs::Nothing,
     [](const Words& words) {
         // Diamonds given this way count as bought: the total paid grows by the same number and
         // the first recharge is marked as done.
         Player().AddDiamond(words[0], true);
         Account().TotalPay += words[0];
         Account().FirstRecharge = uint8_t{1};
     }},
    {"/lottery", 1, Needs::Nothing, [](const Words& words) { Account().LotteryMoney += words[0]; }},
    {"/exp", 1, Needs::AHero, [](const Words& words) { Player().AddExp(words[0], true); }},
    {"/lv", 1, Needs::AHero,
     [](const Words& words) {
         // Levels run from 1 to GetMaxLevel(), both included.
         Require(words[0] > 0 && words[0] <= Player().GetMaxLevel(), "there is no such level");
         Player().LevelUp(words[0]);
         Player().UpdateAvatarCard();
     }},
    {"/sp", 1, Needs::AHero, [](const Words& words) { TheHero().LeftSkillPoint = words[0]; }},
    {"/skill", 2, Needs::AHero,
     [](const Words& words) {
         Known(HolderManager::m_SkillUpHolder, words[0]);
         // A skill that is new to the hero goes to place 0.
         Learn(words[0], words[1], 0);
     }},
    {"/weaponexp", 1, Needs::AHero, [](const Words& words) { WeaponManager::GetInst().AddWeaponExp(words[0]); }},
    {"/weaponchallenge", 0, Needs::AHero,
     [](const Words&) {
         // The challenge is marked as won before the experience arrives.
         TheHero().WeaponChallengeSuccess = uint8_t{1};
         WeaponManager::GetInst().AddWeaponExp(5'000'000);
     }},
    {"/mercenaryexp", 1, Needs::AHero,
     [](const Words& words) {
         // With no mercenary in the fight nothing happens, and the step still succeeds.
         if (const auto mercenary = MercenaryManager::GetInst().GetCurrFightMercenary()) {
             MercenaryManager::GetInst().AddMercenaryExp(mercenary, words[0]);
         }
     }},
    {"/bestmercenary", 2, Needs::AHero,
     [](const Words& words) {
         Known(HolderManager::m_MercenaryHolder, words[0]);
         // Every skill is checked before the mercenary is made, so one wrong id in the list leaves
         // everything as it was.
         for (const int32_t skill : words.List(1)) {
             Known(HolderManager::m_SkillUpHolder, skill);
         }
         MercenaryManager::GetInst().SpecialMercenary(words[0], words.List(1));
     }},
    {"/monster", 2, Needs::AHero, CallMonster},
    {"/win", 0, Needs::AHero,
     [](const Words&) {
         Require(GetCurrentState() == eGameState::Battle, "there is no battle");
         BattleScene::GetInst().GameOver(true, true);
     }},
    {"/forver", 1, Needs::Nothing, [](const Words& words) { Account().ForverFloor = std::max(words[0], 1) - 1; }},
    {"/difficulty", 1, Needs::Nothing, [](const Words& words) { Account().ForverDifficulty = words[0]; }},
    {"/droprate", 1, Needs::Nothing, [](const Words& words) { Account().ExtraDropRate = words[0]; }},
    {"/unlock", 0, Needs::AHero, Unlock},
    {"/super", 0, Needs::AHero, MakeSuper},
    {"/cleardata", 0, Needs::Nothing, [](const Words&) { engine::Store::DeleteAll(); }},
};

// Runs while the program's static objects are set up, which is how the steps get registered
// without a call from elsewhere. Commands is constexpr and therefore ready by then.
[[maybe_unused]] const bool added = [] {
    for (const Command& command : Commands) {
        // The reference stays valid after the loop, since it refers to an element of Commands,
        // which lives as long as the program.
        engine::Journey::AddStep(command.name, [&command](const std::string& arguments) {
            // The order of the checks: first that all words are numbers, then that there are
            // enough of them, then the hero. Only after that does the command run.
            const Words words(arguments);
            Require(words.Count() >= command.words, "it needs more numbers");
            if (command.needs == Needs::AHero) {
                // Called only because it fails without a hero; the result is not needed here.
                TheHero(); // or fail
            }
            command.run(words);
            // Each command is done in a single call, so the step never asks for another turn.
            return true;
        });
    }
    return true;
}();

} // namespace

} // namespace game
