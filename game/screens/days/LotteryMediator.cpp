/*
 * Runs the wheel from the tap to the prize. OnStartClick settles whether to ask first, Spin draws
 * the prize and books it at once, Turn swings the arrow to it, and TweenComplete shows the award
 * once the arrow has stopped. Between Spin and TweenComplete, m_currPickData holds back the
 * diamond count and the redrawing on news, which would give the result away. Update derives the
 * lit place from the arrow's angle in each frame, so the lights need no timing of their own.
 * AddEvent has to build the places before the other methods use them.
 */
#include "game/screens/days/LotteryMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/shops/LotteryManager.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/widgets/UIScrollNumber.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

REGISTER_SCREEN(LotteryMediator);

namespace {

constexpr int PlaceCount = 12;
constexpr float Degrees = 360.0f / PlaceCount; // of a place

} // namespace

void LotteryMediator::AddEvent() {
    ResourceMediator::AddEvent();
    lotteryOnce_button->SetClickDelegate([this] { OnStartClick(); });
    lab_lottery->SetText("0");
    if (engine::Object* const label = lab_lottery->ElementObj()) {
        lotteryUiScroll = &label->GetOrAdd<UIScrollNumber>();
    }
    for (int i = 0; i < PlaceCount; ++i) {
        m_places.push_back(std::make_unique<LotteryPlace>(*Panel(), i));
    }
    // By the angle at which they stand.
    constexpr std::pair<const char*, const char*> Multiples[] = {{"(Label)ratio-45", "X 2"},
                                                                 {"(Label)ratio-135", "X 3"},
                                                                 {"(Label)ratio-225", "X 5"},
                                                                 {"(Label)ratio-315", "X 10"}};
    for (const auto& [key, text] : Multiples) {
        if (CLabel* const label = Panel()->Get<CLabel>(key)) {
            label->SetText(text);
        }
    }
}

void LotteryMediator::UpdatePanel() {
    m_currPickData = nullptr;
    ResourceMediator::UpdatePanel();
    InitAwardList();
    BlurBehind();
}

void LotteryMediator::OnNews(const std::string& news, const engine::Args& /*args*/) {
    const bool isOther = news == News::InitLotteryEveryday || news == News::CreateTarot;
    if (isOther && !m_currPickData) { // an arrow that turns points at what it wins
        InitAwardList();
    }
}

void LotteryMediator::SetDiamond(int32_t diamondNum) {
    if (!m_currPickData) {
        ResourceMediator::SetDiamond(diamondNum);
    }
}

void LotteryMediator::InitAwardList() {
    for (int32_t pos = 0; pos < PlaceCount; ++pos) {
        m_places[static_cast<size_t>(pos)]->ShowPrize(RecordAt(Account().LotteryList(), pos));
    }
    const int32_t price = LotteryManager::GetInst().GetPrice();
    // Coins count only when they cover the whole price; the icon and the number below switch
    // together, so they name the same currency.
    const bool hasCoins = Account().LotteryMoney() >= price;
    spr_money->SetSprite(hasCoins ? "resource_qualifying" : "resource_diamond1");
    onceCost_label->SetText(hasCoins ? price : DEFINE::LOTTERY_ONCE_PRICE);
    if (lotteryUiScroll) {
        lotteryUiScroll->StartScroll(Account().LotteryMoney());
    }
}

// --- a turn ---

void LotteryMediator::OnStartClick() {
    const int32_t price = LotteryManager::GetInst().GetPrice();
    if (Account().LotteryMoney() >= price || Account().LotteryList().empty()) { // which costs nothing
        Spin();
    } else if (Player().CheckDiamond(-DEFINE::LOTTERY_ONCE_PRICE, this, true)) {
        Ask(Common::GetTextS(Texts::AskToSpinForDiamonds, price, DEFINE::LOTTERY_ONCE_PRICE), [this] {
            // The answer comes later, when the screen may have been closed; then no turn starts.
            if (IsOpen()) {
                Spin();
            }
        });
    }
}

void LotteryMediator::Spin() {
    const engine::Ref<ItemData> prize = LotteryManager::GetInst().Doit();
    if (!prize) {
        return;
    }
    if (lotteryUiScroll) {
        lotteryUiScroll->StartScroll(Account().LotteryMoney());
    }
    // Set before AddItem, because SetDiamond shows nothing while it is held; won diamonds could
    // otherwise appear before the arrow stops.
    m_currPickData = prize;
    prize->deleteKey(); // from now on it only tells what was won
    ItemManager::GetInst().AddItem(prize->ItemID(), prize->Num());
    Turn(prize);
}

void LotteryMediator::Turn(const engine::Ref<ItemData>& prize) {
    constexpr float Rounds = 9 * 360;
    constexpr float Seconds = 4;
    constexpr float Rest = 0.5f; // until the prize is handed over
    const engine::Vector3 from(0, 0, ArrowAngle());
    // Place 3 ends at (12 - 3) * 30 + 3240 - 15 = 3495 degrees, which is nine full rounds plus
    // 255. Taking off half a place stops the arrow in the middle of a place and not on a border,
    // where a small rounding error could light the neighbour.
    const engine::Vector3 to(0, 0, static_cast<float>(PlaceCount - prize->Pos()) * Degrees + Rounds - Degrees / 2);
    UIManager::GetInst().IsLockWiskEvent(true, this);
    arraw->GetTweenRotation().Begin(arraw->ElementObj(), from, to, Seconds, 0);
    // The callback has its own reference to the prize, so it can still show it if UpdatePanel has
    // cleared m_currPickData meanwhile.
    BrioCallBackManager::GetInst().AddCallBack(Seconds + Rest, [this, prize] { TweenComplete(prize); });
}

void LotteryMediator::TweenComplete(const engine::Ref<ItemData>& prize) {
    UIManager::GetInst().EndLockOf(*this);
    // Cleared before SetDiamond below, which ignores its call as long as a prize is held.
    m_currPickData = nullptr;
    HUDAwardMediator::GetInst().ShowAward(prize->ItemID(), prize->Quality(), prize->Num());
    // The award is shown even if the screen was closed during the turn; the wheel itself is
    // touched only while it is open.
    if (IsOpen()) {
        m_places[static_cast<size_t>(prize->Pos())]->Flash();
        SetDiamond(Account().Diamond());
        InitAwardList();
    }
}

// --- the lights ---

float LotteryMediator::ArrowAngle() const {
    const engine::Object* const arrow = arraw->ElementObj();
    return arrow ? arrow->GetTransform().LocalAngles().z : 0;
}

void LotteryMediator::Update() {
    // At 255 degrees the quotient is 8.5, rounded up to 9, which leaves place 3; at 0 the result
    // is 12, which matches no place.
    const int lit = PlaceCount - static_cast<int>(std::ceil(ArrowAngle() / Degrees)); // none before the first turn
    for (int i = 0; i < PlaceCount; ++i) {
        m_places[static_cast<size_t>(i)]->Light(i == lit);
    }
    lab_resetTime->SetText(
        Common::GetTextS(Texts::NewPrizesIn, Common::TimeToString(CTimerManager::GetInst().GetLotteryLeftTime())));
}

} // namespace game
