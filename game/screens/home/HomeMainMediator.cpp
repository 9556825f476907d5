/*
 * Runs the town's main screen from one table, Features, which ties each button to its screen, the
 * conditions for showing it and the test for its red point. AddEvent wires the clicks, CheckOpen
 * decides which buttons are visible and CheckRedPoint which points are lit. UpdatePanel runs both
 * on opening, while purchases and news repeat only the one they affect. Pause and the advert
 * button are outside the table and handled by themselves; the advert's countdown is renewed in
 * Update.
 */
#include "game/screens/home/HomeMainMediator.hpp"

#include "engine/ui/Grid.hpp"
#include "game/core/Common.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/guide/SystemOpenMediator.hpp"
#include "game/screens/offers/FirstRechargeMediator.hpp"
#include "game/screens/offers/GiftMediator.hpp"
#include "game/screens/settings/PauseGameMediator.hpp"
#include "game/screens/shared/Joystick.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/world/town/CHomeNpc.hpp"

namespace game {

namespace {

// --- what waits ---

bool HasMissionAward() {
    return std::ranges::any_of(Account().MissionList(), [](const auto& mission) {
        return !mission->IsGetAward() && MissionManager::GetInst().IsMissionCompleted(mission->MissionID());
    });
}

bool HasAchieveAward() {
    return std::ranges::any_of(Account().AchieveList(), [](const auto& achieve) {
        return AchieveManager::GetInst().HasAward(achieve->AchieveID());
    });
}

bool HasCoveredCard() {
    return std::ranges::any_of(Account().TarotData(), [](const auto& card) { return !card->IsOpen(); });
}

// A gem that is owned counts only while the hole of its colour is not full, so a full relic shows
// no point however many gems are left.
bool HasGemForRelic() {
    const ReliceManager& relic = ReliceManager::GetInst();
    return std::ranges::any_of(std::array{GemHoleType_red, GemHoleType_green, GemHoleType_yellow}, [&](auto hole) {
        return !relic.IsFull(hole) && ItemManager::GetInst().GetItemNum(relic.GetGem(hole)) > 0;
    });
}

bool HasSoulsForCollection() {
    return CollectManager::GetInst().ShowRedPoint(0);
}

// --- the buttons ---

bool HasRelic() {
    return ReliceManager::GetInst().GetRelice() != nullptr;
}

bool CanPay() {
    return SDKManager::GetInst().CanPay();
}

bool MayHaveSpeed() { // which comes with the first purchase
    // Only this value hides the button. A first recharge in another state keeps it, as the reward
    // may still have to be fetched.
    constexpr uint8_t Taken = 2;
    return CanPay() && Account().FirstRecharge() != Taken;
}

// Which thanks a supporter sees: those for a thousand points, and then the fruits.
eRechargeType MoreThanks() {
    // Asked anew at each click and each red point check, so the same button moves on to the fruits
    // once the total reward is taken.
    constexpr uint8_t Taken = 2;
    return Account().TotalPayState() == Taken ? eRechargeType::FateFruit : eRechargeType::TotalPay;
}

bool MayHaveGift() {
    constexpr uint8_t Bought = 1;
    return CanPay() && Account().BuyGift() != Bought;
}

// A row of the table. The bare button name is the stem of two widget names: "sign" gives
// "(Button)sign" for the button and "(Sprite)signnew" for its red point. A null isThere sets no
// further condition, and a null somethingWaits means that the row has no red point to update.
struct Feature {
    const char* button;
    const char* panel;           // that it leads to; a button without a screen is not shown
    int32_t openID = 0;          // eOpenType
    bool (*isThere)() = nullptr; // what else it takes
    bool (*somethingWaits)() = nullptr;
};
// The first recharge and the extra drop lead to the same panel, so its name alone does not tell
// which of the two is meant; EnterThanks passes the type as well.
constexpr Feature Features[] = {
    {"achieve", "panel_ui_achieve", 0, nullptr, HasAchieveAward},
    {"mission", "panel_ui_mission", 0, nullptr, HasMissionAward},
    {"tarot", "panel_ui_tarot", eOpenType::Tarot, nullptr, HasCoveredCard},
    {"mercenary", "panel_ui_mercenary", eOpenType::YongBing},
    {"godroad", "panel_ui_godroad", eOpenType::GodRoad},
    {"shenqi", "panel_ui_relicsuplevel", 0, HasRelic, HasGemForRelic},
    {"crystals", "panel_ui_protectup"},
    {"tanxian", "panel_ui_tanxian", eOpenType::Tanxian},
    {"collect", "panel_ui_collect", eOpenType::Collect, nullptr, HasSoulsForCollection},
    {"sign", "panel_ui_signin", 0, nullptr, [] { return Account().HasSignIn() != 1; }},
    {"gift", "panel_ui_gift", 0, MayHaveGift},
    {"firstrecharge", "panel_ui_firstrecharge", 0, MayHaveSpeed,
     [] { return FirstRechargeMediator::Waits(eRechargeType::FirstRecharge); }},
    {"extradrop", "panel_ui_firstrecharge", 0, CanPay, [] { return FirstRechargeMediator::Waits(MoreThanks()); }},
};

std::string KeyOf(const Feature& feature) {
    return engine::Concat("(Button)", feature.button);
}

bool HasScreen(const Feature& feature) {
    return UIManager::GetInst().GetMediator(feature.panel) != nullptr;
}

} // namespace

void HomeMainMediator::AddEvent() {
    ResourceMediator::AddEvent();
    m_roleInfo = std::make_unique<RoleMediator>(*Panel(), [this] { Enter("panel_ui_playerinfo"); });
    m_joyStick = Joystick::Of(*this);
    pauseButton->SetClickDelegate([] { PauseGameMediator::GetInst().Open(true); });
    for (const Feature& feature : Features) {
        if (CButton* const button = Panel()->Get<CButton>(KeyOf(feature))) {
            // The lambda keeps the pointer to the panel's name, a string literal, so it stays
            // valid after the loop. The screen is looked up only at the click.
            button->SetClickDelegate([this, panel = feature.panel] { Enter(panel); });
        }
    }
    // The gift and the two recharge buttons are in the table too, so the loop has just given them
    // the plain Enter. Their own actions have to be set after it.
    giftButton->SetClickDelegate([] { GiftMediator::GetInst().Open(); }); // over this one
    GiftMediator::GetInst().BuyGiftCallback = [this] {
        // A purchase can end while this screen is closed. Nothing is lost then, because
        // UpdatePanel calls CheckOpen at the next opening.
        if (IsOpen()) {
            CheckOpen();
        }
    };
    firstRechargeButton->SetClickDelegate([this] { EnterThanks(eRechargeType::FirstRecharge); });
    extraDropButton->SetClickDelegate([this] { EnterThanks(MoreThanks()); });
    advertisingButton->SetClickDelegate([this] { OnClickAdvertising(); });
}

void HomeMainMediator::EnterThanks(eRechargeType type) {
    Close();
    FirstRechargeMediator::GetInst().Open(type);
}

void HomeMainMediator::Enter(const std::string& panel) {
    // A panel without a registered screen leaves this one open.
    if (BaseMediator* const screen = UIManager::GetInst().GetMediator(panel)) {
        BackTo(*screen);
    }
}

void HomeMainMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    m_roleInfo->Show();
    // Goes before this screen's own CheckOpen, which asks the OpenManager about each feature.
    OpenManager::GetInst().CheckOpen();
    CHomeNpc::GetInst().Welcome();
    CheckOpen();
    CheckRedPoint();
    if (m_joyStick) {
        m_joyStick->LetGo();
    }
}

// --- an advert now and then ---

void HomeMainMediator::Update() {
    if (!SDKManager::GetInst().HasVideoAd()) {
        return;
    }
    const int32_t rest = CTimerManager::GetInst().GetAdTime();
    // With 42 seconds of rest the button counts them down; at 0 it offers the gift again. The red
    // point needs both: no rest and an advert left.
    advertisingButton->SetText(rest > 0 ? Common::TimeToString(rest) : Common::GetText(Texts::AdvertForGift));
    spr_advertisingNew->SetActive(rest <= 0 && Account().LeftAdvertisingNum() > 0);
}

void HomeMainMediator::OnClickAdvertising() {
    constexpr float Rest = 60;
    // Comes before the question of rest, so a player without adverts is told so even during the
    // countdown. With adverts left, a click during the rest does nothing.
    if (Account().LeftAdvertisingNum() <= 0) {
        Refuse(Texts::NoAdvertsLeft);
    } else if (CTimerManager::GetInst().GetAdTime() <= 0) {
        // The advert is counted and the rest begun before the video starts, so another click
        // meanwhile finds the countdown running.
        Account().LeftAdvertisingNum += -1;
        CTimerManager::GetInst().SetAdTime(Rest);
        SDKManager::GetInst().ShowVideoAd();
    }
}

void HomeMainMediator::OnNews(const std::string& news, const engine::Args& /*args*/) {
    if (news == News::UpdateExp) {
        m_roleInfo->Show();
    } else if (news == News::NewDay || news == News::CreateTarot || news == News::Support) {
        CheckRedPoint();
    }
}

CButton* HomeMainMediator::GetButton(const std::string& key) const {
    // The key is the full widget name, such as "(Button)tarot", and is compared with KeyOf of each
    // row. Buttons outside the table, such as "(Button)pause", give nullptr, as does a call before
    // there is a panel.
    const auto feature = std::ranges::find(Features, key, KeyOf);
    return feature != std::end(Features) && HasScreen(*feature) && Panel() ? Panel()->Get<CButton>(key) : nullptr;
}

void HomeMainMediator::CheckOpen() {
    for (const Feature& feature : Features) {
        if (CButton* const button = Panel()->Get<CButton>(KeyOf(feature))) {
            // All conditions have to hold. A feature that SystemOpenMediator still has waiting
            // stays hidden although it is open already, so whoever ends that wait has to call
            // CheckOpen again.
            button->SetActive(HasScreen(feature) && OpenManager::GetInst().IsOpen(feature.openID) &&
                              (!feature.isThere || feature.isThere()) &&
                              !SystemOpenMediator::GetInst().IsWaiting(KeyOf(feature)));
        }
    }
    advertisingButton->SetActive(SDKManager::GetInst().HasVideoAd());
    // 0 is the starter pack. At 1 MayHaveGift hides the button, so the other name is seen only for
    // later values.
    giftButton->SetText(Common::GetText(Account().BuyGift() == 0 ? Texts::StarterPack : Texts::TravellersPack));
    // Laid out last, when it is settled which buttons are active.
    const engine::Object* const row = FindChild("topright/activities");
    if (auto* const grid = row ? row->Get<engine::Grid>() : nullptr) {
        grid->Reposition();
    }
}

void HomeMainMediator::CheckRedPoint() {
    for (const Feature& feature : Features) {
        // Skipped rows keep their sprite as it is. The points do not depend on whether the button
        // itself is visible.
        if (!feature.somethingWaits) {
            continue;
        }
        if (auto* const point = Panel()->Get<CSprite>(engine::Concat("(Sprite)", feature.button, "new"))) {
            point->SetActive(feature.somethingWaits());
        }
    }
}

REGISTER_SCREEN(HomeMainMediator);

} // namespace game
