// "career 20" in a journey: a player who starts with nothing and plays by simple rules, for so many hours of play. He
// fights with "Auto" and drinks when he is hurt; in the town he takes and buys what helps
// (game/features/dev/Chores.hpp) and then goes where he can win something new. Beaten, he does something else first.
// The log tells each fight, each hour, and what lies unused in the bag at the end; each hour's save is kept, which
// tools/fights.sh can play with. tools/career.sh plays several careers and draws them.
#include "engine/app/Journey.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/input/Input.hpp"
#include "engine/store/Store.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/features/dev/Chores.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/features/progress/MainStoryManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/screens/battle/BattleExits.hpp"
#include "game/screens/battle/BattleResultLoseMediator.hpp"
#include "game/screens/battle/BattleResultWinMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"

#include <filesystem>
#include <map>

namespace game {

namespace {

namespace Log = engine::Log;
namespace Clock = engine::Clock;

constexpr double Hour = 3600;
constexpr float TownTime = 57;        // for all that is to be done between two fights; it passes at once
constexpr double Arrival = 3;         // the town comes together
constexpr double LongestFight = 1500; // then he has had enough of it
constexpr double LongestMile = 240;
constexpr double DayOfPlay = 2 * Hour;
constexpr int32_t FateInStory = 1019; // the step of the main story that waits for the fight with fate

// As he is now, in a folder of its own that "--data" takes.
void KeepSave(int hour) {
    engine::Store::Flush();
    const std::filesystem::path now = engine::Folders::Persistent();
    const std::filesystem::path kept = now / engine::Concat("hour-", hour);
    std::filesystem::create_directories(kept);
    std::filesystem::copy_file(now / "save.db", kept / "save.db", std::filesystem::copy_options::overwrite_existing);
}

// What he knows of a challenge.
struct Experience {
    int tries = 0; // since the last win
    int rest = 0;  // so many other fights come first
    bool won = false;
    double strength = 0; // of the hero who lost there
    bool byFar = false;  // and had no chance
};

class Career {
public:
    explicit Career(double hours) : m_end(Clock::RealTime() + hours * Hour) { Account().AutoSkill = uint8_t{1}; }
    bool Play(); // a frame; true at the end

private:
    double Hours() const { return (Clock::RealTime() - m_start) / Hour; }

    void Fight();
    void TellFight(bool won);
    void VisitTown();
    void TellStory();
    void ChooseFight();
    bool Try(int32_t challengeID, const std::function<void()>& enter);
    bool Try(int32_t challengeID);
    bool TryTower();
    bool TryMaps(bool onlyNew);
    bool TryExplorations(bool onlyNew);
    bool TryEscorts();
    void TellHour();
    void TellEnd() const;

    double m_start = Clock::RealTime();
    double m_end;
    double m_hourEnd = m_start + Hour;
    double m_dayEnd = m_start + DayOfPlay;
    double m_townEnd = 0;    // 0 in a fight
    double m_fightStart = 0; // 0 in the town
    int32_t m_challenge = 0;
    std::map<int32_t, Experience> m_known;
    double m_strength = 0;  // attack x health
    int32_t m_farthest = 0; // in tens of miles
    int32_t m_mile = 0;     // of the Endless Road
    double m_lastMile = 0;  // when he came there
    int64_t m_earned = 0;   // gold, within the hour
    int64_t m_goldBefore = 0;
    int m_fights = 0, m_lost = 0, m_wins = 0; // within the hour
};

void TapOn() {
    constexpr int64_t Pause = 10; // frames
    if (Clock::Frame() % Pause == 0) {
        const engine::Vector2 somewhere(100, 100);
        engine::Input::Pointer(0, true, somewhere);
        engine::Input::Pointer(0, false, somewhere);
    }
}

bool Career::Play() {
    if (CStoryManage::GetInst().IsInStory()) {
        TapOn();
    } else if (GetCurrentState() == eGameState::Battle) {
        Fight();
    } else if (GetCurrentState() == eGameState::Home) {
        VisitTown();
    }
    if (Clock::RealTime() >= m_hourEnd) {
        TellHour();
    }
    if (Clock::RealTime() < m_end) {
        return false;
    }
    TellEnd();
    return true;
}

// --- fights ---

void Drink() {
    const Avatar& hero = Avatar::GetInst();
    if (BattleScene::GetInst().BattleType == eBattleType::Tower || hero.IsDead() ||
        hero.Health().GetHp() * 2 > hero.Health().GetMaxHp()) {
        return;
    }
    const auto potion = ItemManager::GetInst().FindItem(DEFINE::ITEM_HP);
    if (potion && potion->CD <= 0) {
        ItemManager::GetInst().UseItem(potion, 1);
    }
}

void Career::Fight() {
    const BattleScene& scene = BattleScene::GetInst();
    if (m_fightStart == 0) {
        m_fightStart = Clock::RealTime();
        m_townEnd = 0;
        m_challenge = Player().CurrChallengeID;
        m_goldBefore = Account().Gold();
    }
    const bool isShown = BattleResultWinMediator::GetInst().IsOpen() || BattleResultLoseMediator::GetInst().IsOpen();
    if (std::exchange(m_mile, Account().ForverFloor()) != Account().ForverFloor()) {
        m_lastMile = Clock::RealTime();
    }
    const bool isStuck = m_challenge == DEFINE::CHALLENGE_FORVER_ID &&
                         Clock::RealTime() - std::max(m_fightStart, m_lastMile) > LongestMile;
    const bool isTooLong = isStuck || Clock::RealTime() - m_fightStart > LongestFight;
    if (isTooLong || (scene.IsGameOver() && isShown)) {
        TellFight(BattleResultWinMediator::GetInst().IsOpen());
        m_fightStart = 0;
        BattleExits::Leave();
    } else if (!scene.IsGameOver()) {
        Avatar& hero = Avatar::GetInst();
        if (!hero.Trusteeship()) {
            hero.SetTrusteeship(true);
        }
        Drink();
    }
}

void Career::TellFight(bool won) {
    Experience& known = m_known[m_challenge];
    known.tries += 1;
    const int32_t mark = Account().ForverFloor() / 10; // each tenth mile of the endless road is a win of its own
    const bool isFar = m_challenge == DEFINE::CHALLENGE_FORVER_ID && mark > m_farthest;
    m_farthest = std::max(m_farthest, mark);
    const bool isNew = isFar || (won && !known.won);
    m_fights += 1;
    m_lost += won ? 0 : 1;
    m_wins += isNew ? 1 : 0;
    m_earned += std::max<int64_t>(Account().Gold() - m_goldBefore, 0);
    Log::Info("Career: ", Hours(), " h, level ", Hero().Level(), ", ", m_challenge, won ? " won" : " lost", " after ",
              engine::ToInt32(Clock::RealTime() - m_fightStart), " s, wave ",
              int32_t{TriggerManager::GetInst().CurrWave()}, ", mile ", Account().ForverFloor(), ", health ",
              Avatar::GetInst().Health().GetHp(), " of ", Avatar::GetInst().Health().GetMaxHp(), ", try ", known.tries,
              isNew ? ", NEW" : "");
    for (auto& [id, other] : m_known) {
        other.rest = std::max(other.rest - 1, 0);
    }
    known.won |= won;
    constexpr int HalfAnHour = 12;
    known.rest = won ? 0 : m_challenge == DEFINE::CHALLENGE_FORVER_ID ? HalfAnHour : known.tries > 4 ? 8 : known.tries;
    known.tries = won ? 0 : known.tries;
    known.strength = m_strength;
    constexpr double Long = 300; // seconds: he did not fall, he was too weak to win in time
    known.byFar = known.tries >= 3 || (!won && Clock::RealTime() - m_fightStart > Long);
}

// --- the town ---

// Cards of fate come and go: what is his own counts.
stCharacterCard CardWithoutFate() {
    std::vector<engine::Ref<TarotData>> open;
    for (const auto& card : Account().TarotData()) {
        if (card->IsOpen() == 1) {
            open.push_back(card);
            card->IsOpen = 0;
        }
    }
    Player().UpdateAvatarCard();
    const stCharacterCard own = Player().CurrCharacterCard();
    for (const auto& card : open) {
        card->IsOpen = 1;
    }
    Player().UpdateAvatarCard();
    return own;
}

void Career::VisitTown() {
    if (m_townEnd == 0) {
        m_townEnd = Clock::RealTime() + Arrival;
        if (Clock::RealTime() >= m_dayEnd) {
            Clock::SetUtcTicks(Clock::UtcTicks() + Clock::TicksPerDay); // the town looks at it when he comes home
            m_dayEnd += DayOfPlay;
        }
        const int64_t before = Account().Gold();
        Chores::Collect();
        m_earned += Account().Gold() - before;
        TellStory();
        if (!CStoryManage::GetInst().IsInStory()) { // it may want something that the round would spend
            Chores::Grow();
        }
        const stCharacterCard own = CardWithoutFate();
        m_strength = own.GetAttr(EnumAttr::ATTR_ATTACK) * own.GetAttr(EnumAttr::ATTR_MAXHP);
    } else if (Clock::RealTime() >= m_townEnd) {
        Clock::Advance(TownTime);
        ChooseFight();
    }
}

// The next step of the main story, if somebody is there who tells it.
void Career::TellStory() {
    const int32_t before = Hero().MainStoryID();
    const MainStoryContent* const step = HolderManager::m_MainStoryHolder.GetStaticInfo(before);
    const bool isThere = step && step->HomeNpcID != 0 && CHomeNpc::GetInst().GetNpcTrans(step->HomeNpcID);
    if (isThere && MainStoryManager::GetInst().CheckMainStory(step->HomeNpcID, [] { CPlayer::StoryOver(); })) {
        Log::Info("Career: ", Hours(), " h, story ", before);
    }
}

// --- where to ---

void Career::ChooseFight() {
    constexpr int32_t Road = DEFINE::CHALLENGE_FORVER_ID;
    const auto tryRoad = [&] { return Account().GetBattleData(Road)->Lock() == 0 && Try(Road); };
    if (TryMaps(true) || TryExplorations(true) || TryTower() || TryEscorts() || tryRoad() || TryMaps(false) ||
        TryExplorations(false)) {
        return;
    }
    // The hardest night that he can win.
    for (const int32_t escort : {1003, 1002, 1001}) {
        const bool isSafe = m_known[escort].won && m_known[escort].tries == 0; // he won there last time
        if (isSafe || escort == 1001) {
            m_known[escort].rest = 0;
            Try(escort);
            return;
        }
    }
}

bool Career::Try(int32_t challengeID, const std::function<void()>& enter) {
    if (m_known[challengeID].rest > 0) {
        return false;
    }
    enter();
    return true;
}

bool Career::Try(int32_t challengeID) {
    const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
    return challenge && Try(challengeID, [&] { EnterChallenge(*challenge); });
}

// The next floor, or the one that the weapon asks for. Beaten there by far, he comes back stronger by a tenth.
bool Career::TryTower() {
    const int32_t next = DEFINE::CHALLENGE_TOWER_ID + Account().TowerFloor();
    const WeaponAttrContent* const grade =
        HolderManager::m_WeaponAttrHolder.GetStaticInfo(WeaponManager::GetInst().GetNextWeaponAttrID());
    const bool isTrial = grade && Hero().WeaponChallengeSuccess() == 0 && Hero().WeaponExp() >= grade->NeedExp &&
                         grade->ChallengeID < next;
    const int32_t floor = isTrial ? grade->ChallengeID : next;
    const Experience& known = m_known[floor];
    const bool isHopeless = known.byFar && m_strength < 1.1 * known.strength;
    if ((!isTrial && known.won) || known.rest > 0 || isHopeless) {
        return false;
    }
    if (Account().TowerNum() <= 0) {
        const int32_t price = (Account().TowerBuyNum() + 1) * DEFINE::TOWER_BUY_NUM_PRICE;
        if (Account().Diamond() < price || !Player().AddDiamond(-price, false)) {
            return false;
        }
        Account().TowerNum += 1;
        Account().TowerBuyNum += 1;
    }
    return Try(floor);
}

bool Career::TryMaps(bool onlyNew) {
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& map : bag) {
        const ItemContent* const row = ItemRow(map->ItemID());
        const int32_t challengeID = row && row->ScriptID == eItemUseType::PhypleMap && row->Level <= Hero().Level()
                                        ? engine::ParseInt32(row->ScriptArg).value_or(0)
                                        : 0;
        const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
        if (challenge && !(onlyNew && m_known[challengeID].won) && Try(challengeID, [&] {
                Player().SetCurrMapAttr(map);
                ItemManager::GetInst().CostItem(map, 1);
                EnterChallenge(*challenge);
            })) {
            return true;
        }
    }
    return false;
}

bool Career::TryExplorations(bool onlyNew) {
    const auto entries = Hero().TanxianData();
    for (const auto& entry : entries) {
        const TanxianContent* const row = HolderManager::m_TanxianHolder.GetStaticInfo(entry->TanxianID());
        // Who beats fate makes the Endless Road harder for good: once, for the story.
        if (row && !(onlyNew && m_known[row->ChallengeID].won) &&
            (row->ChallengeID != DEFINE::CHALLENGE_DESTINY_ID || Hero().MainStoryID() == FateInStory) &&
            Try(row->ChallengeID, [&] { TanxianManager::GetInst().EnterBattle(entry); })) {
            return true;
        }
    }
    return false;
}

// The hardest that is open and not won yet.
bool Career::TryEscorts() {
    for (const int32_t escort : {1003, 1002, 1001}) {
        if (Account().GetBattleData(escort)->Lock() == 0 && !m_known[escort].won && Try(escort)) {
            return true;
        }
    }
    return false;
}

// --- what is told ---

void Career::TellHour() {
    const stCharacterCard card = CardWithoutFate();
    const int32_t hour = engine::ToInt32((m_hourEnd - m_start) / Hour);
    KeepSave(hour);
    Log::Info("Career: hour ", hour, " level ", Hero().Level(), " gold ", m_earned, " attack ",
              engine::ToInt32(card.GetAttr(EnumAttr::ATTR_ATTACK)), " health ",
              engine::ToInt32(card.GetAttr(EnumAttr::ATTR_MAXHP)), " fights ", m_fights, " lost ", m_lost, " new ",
              m_wins, " floor ", Account().TowerFloor(), " diamonds ", Account().Diamond(), " story ",
              Hero().MainStoryID(), " weapon ", int32_t{Hero().WeaponQuality()}, " runes ", Hero().FuwenList().size());
    m_hourEnd += Hour;
    m_earned = 0;
    m_fights = m_lost = m_wins = 0;
}

void Career::TellEnd() const {
    constexpr int32_t Many = 20;
    std::map<int32_t, int32_t> left;
    for (const auto& item : Hero().ItemData()) {
        left[item->ItemID()] += item->Num();
    }
    for (const auto& [id, count] : left) {
        if (count >= Many) {
            Log::Info("Career: left ", count, " of ", id);
        }
    }
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("career", [](const std::string& hours) {
        static std::optional<Career> career;
        if (!career) {
            career.emplace(engine::ParseDouble(hours).value_or(1));
        }
        const bool over = career->Play();
        if (over) {
            career.reset();
        }
        return over;
    });
    return true;
}();

} // namespace

} // namespace game
