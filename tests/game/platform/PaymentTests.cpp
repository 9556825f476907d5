/*
 * Checks that the payment window turns each of its four buttons into one outcome and then closes.
 * The test writes a small panel, opens the window with Ask, presses a button and compares what the
 * callback received.
 */
#include "game/platform/PaymentMediator.hpp"
#include "tests/game/ui/ScreenTest.hpp"

using namespace game;
using Outcome = DesktopHost::Outcome;

TEST_F(ScreenTest, ThePlayerDecidesWhatComesOfAPayment) {
    const auto button = [](const char* key, float x) {
        return Widget{key, {Part("Button"), Part("Sprite"), Area(80, 80)}, {x, 0}};
    };
    // The buttons are 80 wide and stand 100 apart, so they do not overlap, while the large
    // backdrop lies under them all.
    WritePanel("panel_ui_payment", {{"(Button)backdrop", {Part("Button"), Part("Sprite"), Area(900, 700)}},
                                    {"(Label)product", {Text()}, {0, 200}},
                                    {"(Label)price", {Text()}, {0, 100}},
                                    button("(Button)approve", -150),
                                    button("(Button)decline", -50),
                                    button("(Button)silent", 50),
                                    button("(Button)lost", 150)});
    HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_payment")});
    PaymentMediator& window = PaymentMediator::GetInst();
    const std::pair<const char*, Outcome> cases[] = {{"(Button)approve", Outcome::Approve},
                                                     {"(Button)decline", Outcome::Decline},
                                                     {"(Button)silent", Outcome::Silent},
                                                     {"(Button)lost", Outcome::Lost}};
    for (const auto& [key, outcome] : cases) {
        // A new list per round shows that the window, which is reused, answers exactly once.
        std::vector<Outcome> answers;
        window.Ask({"1001", "6", "Gold"}, [&](Outcome answer) { answers.push_back(answer); });
        // The window gets time to open before the press and to close after it.
        Turn(0.5f);
        Press(key);
        Turn(0.5f);
        EXPECT_EQ(answers, std::vector{outcome}) << key;
        EXPECT_FALSE(window.IsOpen());
    }
}
