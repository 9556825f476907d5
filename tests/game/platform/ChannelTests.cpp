/*
 * Checks the logins, purchases and exits of the sales channels against two kinds of host. Ears
 * writes down what the game calls and leaves the answers to the test, which sends them with
 * Host::Send. DesktopHost answers by itself, and its payments end as m_outcome says. Messages are
 * handed over by DeliverAnswers, so balances are read after it. The host has to be attached before
 * Start, because starting a channel may already call it.
 */
#include "engine/host/Platform.hpp"
#include "game/ui/notices/WaitingMediator.hpp"
#include "tests/game/platform/PlatformFixture.hpp"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

using Outcome = DesktopHost::Outcome;

class ChannelTest : public PlatformFixture {
protected:
    // Notes the game's calls and answers nothing.
    struct Ears final : engine::Host {
        explicit Ears(std::vector<std::string>& calls) : m_calls(calls) {}
        void Call(const std::string& method, const std::string& text) override {
            m_calls.push_back(text.empty() ? method : method + ":" + text);
        }
        // A reference to the fixture's list, so that a test can still read the calls after the
        // engine has taken over the host.
        std::vector<std::string>& m_calls;
    };
    void Listen() { engine::Host::Attach(std::make_unique<Ears>(m_calls)); }
    // Reading also empties the list, so each check sees just the calls made since the last one.
    std::vector<std::string> Calls() { return std::exchange(m_calls, {}); }

    void StartWithShop(eSDKType type) {
        // The callback stands in for the payment window: it notes what would be shown and answers
        // at once. It reads m_outcome at the time of the purchase, so a test can change the
        // outcome without starting again.
        engine::Host::Attach(std::make_unique<DesktopHost>(*Channel::Find(type),
                                                           [this](const PaymentFields& payment, const auto& answer) {
                                                               m_asked.push_back(payment.name + " " + payment.price);
                                                               answer(m_outcome);
                                                           }));
        Start(type);
    }
    // How many diamonds it brings.
    static int32_t Buy(int32_t shopID = Diamonds) {
        // Measures the difference, so that earlier purchases on the same account do not matter.
        const int32_t before = Account().Diamond();
        SDKManager::GetInst().Pay(shopID);
        DeliverAnswers();
        return Account().Diamond() - before;
    }

    std::vector<std::string> m_calls;
    std::vector<std::string> m_asked;
    Outcome m_outcome = Outcome::Approve;
};

struct ChannelCase {
    eSDKType type;
    const char* start;   // what the host hears until the title is there
    const char* payment; // of an article named "Big~Bag", after the login
    const char* quit;    // "?" for a question to the player
    int32_t approved;    // diamonds that a payment brings
    int32_t declined;
    const char* asked; // what the shop shows
};
// The price row is {6, 1}: the hosts get the 6, written as 6, 6.00 or 600, while the English shop
// window shows the 1 as "$ 1". Samsung and Lianxiang pass no price on, so their shown text ends
// with the space that m_asked puts after the name.
constexpr ChannelCase Cases[] = {
    {eSDKType::Yijie, "", "", "", 0, 0, ""},
    {eSDKType::Oppo, "Login", "Pay:600~Big~Bag~Big~Bag", "Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::Jinli, "", "Pay:Big~Bag~6~6", "Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::vivo, "Init", "Pay:6.00~Big~Bag~Big~Bag~1", "Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::qihu360, "", "Pay:600~Big~Bag~1001", "Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::Meizu, "Init", "Pay:6.00~Big~Bag~1001", "?Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::Huawei, "Init Login", "Pay:6~Big~Bag~1001", "?", 60, 0, "Big~Bag $ 1"},
    {eSDKType::Xiaomi, "Init Login", "Pay:qv1001", "Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::QQ, "Login_YouKe", "Pay:1001~Big~Bag~60", "?", 60, 0, "Big~Bag $ 1"},
    {eSDKType::M4399, "Init", "Pay:6~Big~Bag", "?", 60, 0, "Big~Bag $ 1"},
    {eSDKType::Sougou, "", "Pay:Big~Bag~6", "Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::Ali, "Init", "Pay:Big~Bag~6~1001", "Quit", 60, 0, "Big~Bag $ 1"},
    {eSDKType::Samsung, "Login", "Pay:s {id}", "?", 60, 0, "s {id} "},
    {eSDKType::Lianxiang, "", "Pay:l~1", "?", 60, 0, "l~1 "},
    {eSDKType::MM, "Init Login", "", "?", 60, 60, ""}, // gives everything away
    {eSDKType::GooglePlay, "", "Pay:1001", "?", 60, 0, "Big~Bag $ 1"},
};

std::string Joined(const std::vector<std::string>& calls) {
    std::string text;
    for (const std::string& call : calls) {
        text += (text.empty() ? "" : " ") + call;
    }
    return text;
}

TEST_F(ChannelTest, TellTheHostWhatTheirChannelWants) {
    for (const auto& each : Cases) {
        SCOPED_TRACE(Channel::Find(each.type)->name);
        Listen();
        Start(each.type);
        EXPECT_EQ(Joined(Calls()), each.start);
        // Some channels refuse to pay before a login, so it is answered first. The check after Pay
        // also proves that the login itself caused no further call.
        engine::Host::Send("LoginSuccess", "");
        DeliverAnswers();
        SDKManager::GetInst().Pay(Diamonds);
        EXPECT_EQ(Joined(Calls()), each.payment);
        SDKManager::GetInst().Pay(9999); // no such row
        EXPECT_EQ(Joined(Calls()), "");

        SDKManager::GetInst().QuitGame();
        Turn(0.1f);
        // The text is built in the order of events: calls before the question, "?" if the box is
        // open, then calls after the answer. Meizu is answered with yes and gives "?Quit"; the
        // others are answered with no, so that the game is not asked to end.
        std::string quit = Joined(Calls());
        if (PopFrameMediator::GetInst().IsOpen()) {
            quit += "?";
            Answer(each.type == eSDKType::Meizu);
        }
        EXPECT_EQ(quit + Joined(Calls()), each.quit);
        EXPECT_FALSE(SDKManager::GetInst().CheckPressExit());
    }
    EXPECT_FALSE(engine::Platform::QuitRequested());
}

TEST_F(ChannelTest, HandOverWhatIsPaidFor) {
    for (const auto& each : Cases) {
        SCOPED_TRACE(Channel::Find(each.type)->name);
        StartWithShop(each.type);
        // Forgets the purchases of the channel before, and the outcome must be set again because
        // the loop below ends with Lost.
        m_asked.clear();
        m_outcome = Outcome::Approve;
        EXPECT_EQ(Buy(), each.approved);
        EXPECT_EQ(Joined(m_asked), each.asked);
        for (const Outcome outcome : {Outcome::Decline, Outcome::Silent, Outcome::Lost}) {
            m_outcome = outcome;
            EXPECT_EQ(Buy(), each.declined);
        }
    }
}

TEST_F(ChannelTest, EveryAnswerMeansTheLastPurchase) {
    Listen();
    Start(eSDKType::Jinli);
    std::string called;
    SDKManager::GetInst().Pay(Gift, [&] { called += "first "; });
    SDKManager::GetInst().Pay(Diamonds, [&] { called += "second "; });
    // Among these results just "1" means success, and it comes twice. Both times the later
    // purchase is granted, giving two calls of its callback and 2 x 60 = 120 diamonds; the gift is
    // never handed over.
    for (const char* const result : {"0", "1", "", "2", "1"}) {
        engine::Host::Send("PayResult", result);
    }
    engine::Host::Send("Grant", "1");
    // An advert is worth 30 points, so a total of 30 means that one of the two messages counted.
    engine::Host::Send("ShowVideoAdFinished", "1");
    engine::Host::Send("ShowVideoAdFinished", "0");
    DeliverAnswers();
    EXPECT_EQ(called, "second second ");
    EXPECT_EQ(Account().Diamond(), 120);
    EXPECT_EQ(Account().TotalAdvertisingSponsor(), 30);
}

TEST_F(ChannelTest, SomeHaveALoginOfTheirOwn) {
    Listen();
    Start(eSDKType::QQ);
    EXPECT_FALSE(SDKManager::GetInst().isLogined());
    engine::Host::Send("LoginSuccess", "");
    DeliverAnswers();
    EXPECT_TRUE(SDKManager::GetInst().isLogined());

    Start(eSDKType::Oppo);
    // Drops the "Login" call of the start, so that the one expected below can come only from Pay.
    Calls();
    SDKManager::GetInst().Pay(Diamonds); // only logs in
    // A success without a purchase under way must bring nothing.
    engine::Host::Send("PayResult", "1");
    DeliverAnswers();
    EXPECT_THAT(Calls(), ElementsAre("Login"));
    EXPECT_EQ(Account().Diamond(), 0);
}

TEST_F(ChannelTest, AnAdvertWatchedToTheEndBringsPoints) {
    for (const eSDKType type : {eSDKType::vivo, eSDKType::Xiaomi, eSDKType::Ali}) { // the last one has none
        StartWithShop(type);
        // Two channels with adverts bring 30 points each, which makes the 60 below.
        BaseSDK::Make(type)->ShowVideoAd();
        DeliverAnswers();
    }
    EXPECT_EQ(Account().TotalAdvertisingSponsor(), 60);
}

TEST_F(ChannelTest, YijieAnswersWithAnObject) {
    Listen();
    Start(eSDKType::Yijie);
    SDKManager::GetInst().Pay(Diamonds);
    // None of these may count: another result, a number in place of the text "0", an array, a
    // broken object, a bare 0 and an empty text.
    for (const char* const answer : {R"({"result":"1"})", R"({"result":0})", "[\"0\"]", "{\"result\":", "0", ""}) {
        engine::Host::Send("PayResult", answer);
    }
    DeliverAnswers();
    EXPECT_EQ(Account().Diamond(), 0);
    // On this channel the text "0" means success, unlike the "1" of the others, and additional
    // fields do no harm.
    engine::Host::Send("PayResult", R"({"result":"0","customParams":"x"})");
    DeliverAnswers();
    EXPECT_EQ(Account().Diamond(), 60);
}

TEST_F(ChannelTest, WithoutAHostTheGameAsksAndWaitsByItself) {
    Start(eSDKType::Appstore);
    // Nobody answers the purchase, so the waiting window stays open until the test closes it.
    EXPECT_EQ(Buy(), 0);
    EXPECT_EQ(WaitingMediator::GetInst().State(), BaseMediator::eBaseMediatorState::Loading);
    WaitingMediator::GetInst().Close();
    EXPECT_FALSE(SDKManager::GetInst().isLogined() || SDKManager::GetInst().CheckPressExit());
    SDKManager::GetInst().QuitGame();
    // Reading the flag clears it: the first call gives true and the second false. The game itself
    // ends only after the player has said yes.
    EXPECT_TRUE(SDKManager::GetInst().CheckPressExit());
    EXPECT_FALSE(SDKManager::GetInst().CheckPressExit());
    EXPECT_FALSE(engine::Platform::QuitRequested());
    Answer(true);
    EXPECT_TRUE(engine::Platform::QuitRequested());
}

// --- orders whose answer was lost ---

TEST_F(ChannelTest, ALostAnswerIsFoundAgainAtTheNextStart) {
    StartWithShop(eSDKType::Huawei);
    // Who got nothing for his money tries again: with other ends, and at last with success.
    for (const auto& [outcome, bought] : {std::pair(Outcome::Lost, 0),
                                          {Outcome::Silent, 0},
                                          {Outcome::Lost, 0},
                                          {Outcome::Decline, 0},
                                          {Outcome::Approve, 60}}) {
        m_outcome = outcome;
        EXPECT_EQ(Buy(), bought);
    }
    m_save.Restart();

    StartWithShop(eSDKType::Huawei);
    // 60 from the approved purchase and 60 for each of the two lost ones. Both lost orders must
    // therefore be kept side by side; a later one may not replace the earlier.
    EXPECT_EQ(Account().Diamond(), 180);
    Start(eSDKType::Huawei); // once only
    EXPECT_EQ(Account().Diamond(), 180);
    EXPECT_FALSE(engine::Store::Has("HuaweiRequestID"));
}

TEST_F(ChannelTest, AFoundOrderIsHeldForAHeroAndLeavesTheLastPurchaseAlone) {
    Listen();
    Start(eSDKType::Huawei);
    // The text holds the order's id and the shop row, here the gift. It is stored under
    // HuaweiRequestID, and the login then leads to CheckOrder with the id alone.
    engine::Host::Send("RecordRequestID", "A1~4003");
    engine::Host::Send("LoginSuccess", "");
    DeliverAnswers();
    EXPECT_EQ(Calls().back(), "CheckOrder:A1");
    SDKManager::GetInst().Pay(Diamonds);
    // On Huawei "2" answers the order check and not the last purchase. It is sent twice to show
    // that the gift is granted once; the "1" further down still pays out the diamonds.
    engine::Host::Send("PayResult", "2");
    engine::Host::Send("PayResult", "2");
    DeliverAnswers();
    EXPECT_THAT(Account().HeldGoods(), ElementsAre("item~45010001~2"));
    EXPECT_FALSE(engine::Store::Has("HuaweiRequestID"));
    engine::Host::Send("PayResult", "1");
    DeliverAnswers();
    EXPECT_EQ(Account().Diamond(), 60);
}

TEST_F(ChannelTest, AnOrderThatCannotBeReadIsLeft) {
    Listen();
    // The shop row is absent, empty or not a number. Such an order leads to no CheckOrder call,
    // and the stored text must stay as it was, whatever answers arrive.
    for (const char* const order : {"A1", "A1~", "A1~many"}) {
        engine::Store::SetText("HuaweiRequestID", order);
        Start(eSDKType::Huawei);
        engine::Host::Send("LoginSuccess", "");
        engine::Host::Send("PayResult", "2");
        engine::Host::Send("PayResult", "no answer");
        DeliverAnswers();
        EXPECT_THAT(Calls(), ElementsAre("Init", "Login"));
        EXPECT_EQ(engine::Store::GetText("HuaweiRequestID"), order);
    }
}

} // namespace
