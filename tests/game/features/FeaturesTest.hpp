// A hero in an empty save, with all managers connected. Tables are written on the spot: see Rows.hpp.
#pragma once

#include "engine/base/Random.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/GameState.hpp"
#include "game/features/ConnectFeatures.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/save/SavePort.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/ConnectFramework.hpp"
#include "game/ui/UIPort.hpp"
#include "tests/engine/base/LogLines.hpp"
#include "tests/game/save/Rows.hpp"
#include "tests/game/save/SaveFixture.hpp"

#include <gmock/gmock.h>

namespace game {

// Builds on the save fixture to give each test a level 1 hero, and puts the shared state back
// afterwards. The constructor fills the hero table, connects the managers and then makes the
// avatar, so derived fixtures can add their own tables in their constructors. Tests shape the
// situation with the helpers for luck, tarot cards, stock and draws, then read the result from the
// hero, the bag or the collected log lines.
class FeaturesTest : public SaveFixture {
protected:
    static constexpr int32_t Hero = 10101;
    static FileStreamElement HeroRow(std::vector<std::pair<std::string, Cell>> cells = {}) { // with more cells
        // The caller's cells stay in front and the defaults follow, so a key given by the caller
        // reaches Row twice.
        cells.insert(cells.end(), {{"Key", Hero},
                                   {"MainAttr", 1},
                                   {"Strength", FloatList{10, 2}},
                                   {"Agility", FloatList{8, 1}},
                                   {"Intelligence", FloatList{6, 1}},
                                   {"Hp", 100},
                                   {"Mp", 50},
                                   {"Attack", 5},
                                   {"Defence", 2}});
        return Row<PlayerHolder>(cells);
    }

    FeaturesTest() {
        HolderManager::m_PlayerHolder.Init({HeroRow()});
        ConnectFramework();
        ConnectFeatures();
        player.LoadForverData();
        player.ForverData.AddUnlockHero(Hero);
        // The avatar has to exist before hero() is used, since that dereferences this pointer. The
        // card is updated last, once PlayerID and Level are set.
        player.MyAvatarData = player.ForverData.MakeRecord<AvatarData>();
        hero().PlayerID = Hero;
        hero().Level = 1;
        player.UpdateAvatarCard();
    }
    ~FeaturesTest() override {
        EntryPrice::Forget();
        player.MyAvatarData = nullptr;
        // Tests put lambdas into the ports that refer to their own local variables, so the ports
        // must be emptied before another test can call them.
        savePort = {};
        featuresPort = {};
        uiPort = {};
        for (const auto& table : HolderManager::AssetDict()) {
            table.table->Init({});
        }
        SetCurrentState(eGameState::None);
    }

    AvatarData& hero() const { return *player.MyAvatarData; }

    // Makes the next draw of a number below the limit end this way.
    static void DrawNext(int32_t value, int32_t limit = 10000) {
        uint64_t seed = 0;
        // Tries seeds 1, 2, 3 and so on until the first draw gives the value. The value must be
        // one that Below(limit) can return, or the loop does not end.
        do {
            engine::Random::Seed(++seed);
        } while (engine::Random::Below(limit) != value);
        // The trial draw has used up the number, so the seed is set again. Just the next draw is
        // fixed, and only if it is made with the same limit.
        engine::Random::Seed(seed);
    }
    void GiveLuck(int32_t luck) {
        hero().AddExtraAttr(eTechAttr::TECH_ATTR_LUCK_VALUE, luck);
        player.UpdateAvatarCard();
    }
    // A tarot card with an effect (eTarotEffectType): 1: hundredths, 2: percent, 3: whole ones.
    void Turn(int32_t type, int32_t unit, int32_t value, int32_t multiple = 1, bool isOpen = true) const {
        const auto card = player.ForverData.MakeRecord<TarotData>();
        card->TarotType = type;
        card->TarotKey = unit;
        card->TarotValue = value;
        card->Multiple = multiple;
        card->IsOpen = isOpen;
        player.ForverData.AddTarotData(card, true);
    }

    // The bag holds so many of each, and nothing else has a row.
    void Stock(const std::vector<std::pair<int32_t, int32_t>>& goods) {
        std::vector<FileStreamElement> rows;
        for (const auto& [itemID, count] : goods) {
            rows.push_back(Row<ItemHolder>({{"Key", itemID}, {"MaxPileNum", 9999}}));
        }
        HolderManager::m_ItemHolder.Init(rows);
        for (const auto& [itemID, count] : goods) {
            // Paying out all that is held first makes the count exact instead of added: stocking 1
            // after 96 leaves 1. A count of 0 leaves the row in the table but none in the bag.
            ItemManager::GetInst().PayItem(itemID, ItemManager::GetInst().GetItemNum(itemID));
            if (count > 0) {
                ItemManager::GetInst().AddItem(itemID, count);
            }
        }
    }
    static int32_t Has(int32_t itemID) { return ItemManager::GetInst().GetItemNum(itemID); }

    // As the next start of the program finds the hero.
    void Reload() {
        // Copied before the restart, because the new avatar must be made with the same prefix to
        // find its saved data. Pieces a test got earlier still belong to the old avatar and have
        // to be looked up again.
        const std::string prefix = hero().gameDataStr;
        Restart();
        player.LoadForverData();
        player.MyAvatarData = engine::MakeShared<AvatarData>(prefix);
        hero().Load();
        player.UpdateAvatarCard();
    }

    // Texts of the text table, in English.
    static void SetTexts(const std::vector<std::pair<int32_t, std::string>>& texts) {
        // The rows fill just the English column, so the language has to match.
        CGameConfig::GetInst().SetLanguageType(eLanguageType::English);
        std::vector<FileStreamElement> rows;
        for (const auto& [id, text] : texts) {
            rows.push_back(Row<GUITextHolder>({{"Key", id}, {"English", text}}));
        }
        HolderManager::m_GUITextHolder.Init(rows);
    }
    // What the player was told since the last call: "Tip: …", "Award: 3 of 48000007, quality 1", "Message: …".
    std::vector<std::string> Told() {
        std::vector<std::string> told;
        // Empties the log as it reads, so a call whose result is ignored serves to discard earlier
        // lines.
        for (const std::string& line : std::exchange(m_log.lines, {})) {
            if (line.starts_with("Tip: ") || line.starts_with("Award: ") || line.starts_with("Message: ")) {
                told.push_back(line);
            }
        }
        return told;
    }

    AvatarDataManager& player = Player();

private:
    engine::LogLines m_log;
};

} // namespace game
