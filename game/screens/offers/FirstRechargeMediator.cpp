/*
 * Thanks the player for support on one panel with three faces, chosen by m_rechargeType. The type
 * selects the titles, the reward row, the numbers shown and the test for whether a reward waits.
 * One button serves both ends: it claims what waits, and otherwise leads to the packs. Claiming
 * first changes the account and then hands out the goods, after which the screen either closes to
 * the hub or reads its state again.
 */
#include "game/screens/offers/FirstRechargeMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/GiveReward.hpp"
#include "game/features/player/Player.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/offers/RechargeMediator.hpp"
#include "game/screens/shops/SponsorShopMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"

namespace game {

namespace {

enum State : uint8_t { None, Claimable, Claimed }; // of the first two, in the save

// What was paid, and the points for adverts where there are any.
int32_t Thanked() {
    // With 3000 paid and 500 from adverts this is 3500, but 3000 where the platform has no video
    // adverts.
    return Account().TotalPay() + (SDKManager::GetInst().HasVideoAd() ? Account().TotalAdvertisingSponsor() : 0);
}

const IntListList& RewardsOf(eRechargeType type) {
    // Static, because the function returns a reference and this has to outlive the call.
    static const IntListList nothing;
    // The table counts from 1 and the enum from 0, so FirstRecharge reads row 1 and FateFruit row
    // 3.
    const auto* const row = HolderManager::m_FirstRechargeHolder.GetStaticInfo(static_cast<int32_t>(type) + 1);
    return row ? row->ItemList : nothing;
}

} // namespace

void FirstRechargeMediator::Open(eRechargeType type) {
    // Has to be set before the panel opens, since UpdatePanel chooses everything by it.
    m_rechargeType = type;
    Open();
}

void FirstRechargeMediator::AddEvent() {
    BaseGiftMediator::AddEvent();
    btn_sponsor->SetClickDelegate([this] { BackTo(SponsorShopMediator::GetInst()); });
}

void FirstRechargeMediator::UpdatePanel() {
    // Indexed by eRechargeType, so the rows must keep the order of that enum.
    constexpr int32_t Titles[][3] = {{Texts::FirstSupport, Texts::EarnsAGift, Texts::WithAnyPack},
                                     {Texts::TwiceTheLoot, Texts::OneMoreDrop, Texts::ThankYou},
                                     {Texts::FruitOfFate, Texts::FruitForSupport, Texts::ThankYou}};
    BaseGiftMediator::UpdatePanel();
    const auto& titles = Titles[static_cast<size_t>(m_rechargeType)];
    lab_title1->SetText(Common::GetText(titles[0]));
    lab_title2->SetText(Common::GetText(titles[1]));
    lab_title3->SetText(Common::GetText(titles[2]));
    m_rewards.Show(RewardsOf(m_rechargeType));
    ShowState();
}

void FirstRechargeMediator::ShowState() {
    const bool isFirst = m_rechargeType == eRechargeType::FirstRecharge;
    const bool isFruit = m_rechargeType == eRechargeType::FateFruit;
    const int32_t goOn = isFirst ? Texts::SeeThePacks : Texts::SupportMore;
    // Claimed goes before Claim, and what is neither invites to more support. FateFruit never
    // counts as claimed, so its button stays usable.
    btn_pay->SetText(Common::GetText(IsClaimed() ? Texts::Claimed : Waits(m_rechargeType) ? Texts::Claim : goOn));
    btn_pay->SetUsable(!IsClaimed());
    if (IsClaimed()) {
        // UpdatePanel has lit the glow before; here it is only put out, never lit again.
        SetGlow(false);
    }

    const bool tellsAdverts = SDKManager::GetInst().HasVideoAd();
    // The numbers go in the order total, adverts, fruits, and the text chosen below has to expect
    // just those that were added. The total already contains the adverts.
    std::vector<std::string> numbers{std::to_string(Thanked())};
    if (tellsAdverts) {
        numbers.push_back(std::to_string(Account().TotalAdvertisingSponsor()));
    }
    if (isFruit) {
        numbers.push_back(std::to_string(Account().FateFruitNum()));
    }
    const int32_t text = isFruit ? (tellsAdverts ? Texts::FruitAndAdvertsSoFar : Texts::FruitSoFar)
                                 : (tellsAdverts ? Texts::AdvertsSoFar : Texts::SupportSoFar);
    lab_totalPay->SetText(isFirst ? "" : Common::GetTextS(text, numbers));
    btn_sponsor->SetActive(isFruit && Thanked() >= DEFINE::PAY_FOR_FATEFRUIT_NEED_DIAMOND);
}

void FirstRechargeMediator::Close(CButton* source) {
    BaseGiftMediator::Close(source);
    m_rewards.Stop();
}

// --- claiming ---

bool FirstRechargeMediator::Waits(eRechargeType type) {
    switch (type) {
    case eRechargeType::FirstRecharge:
        return Account().FirstRecharge() == Claimable;
    case eRechargeType::TotalPay:
        // Either the save says so already, or nothing is noted yet and the points suffice. Once it
        // is Claimed, neither holds.
        return Account().TotalPayState() == Claimable ||
               (Account().TotalPayState() == None && Thanked() >= DEFINE::TOTAL_PLAY_NUM);
    case eRechargeType::FateFruit:
        // Whole steps earned against fruits taken. With a step of 5000, 12300 points earn 2, so
        // one waits while only 1 has been taken.
        return Thanked() / DEFINE::PAY_FOR_FATEFRUIT_NEED_DIAMOND > Account().FateFruitNum();
    }
    return false;
}

bool FirstRechargeMediator::IsClaimed() const {
    return (m_rechargeType == eRechargeType::FirstRecharge && Account().FirstRecharge() == Claimed) ||
           (m_rechargeType == eRechargeType::TotalPay && Account().TotalPayState() == Claimed);
}

void FirstRechargeMediator::MarkClaimed() {
    switch (m_rechargeType) {
    case eRechargeType::FirstRecharge:
        Account().FirstRecharge = Claimed;
        break;
    case eRechargeType::TotalPay:
        Account().TotalPayState = Claimed;
        break;
    case eRechargeType::FateFruit:
        // One fruit for each claim. If two are due, ShowState offers the second after the first.
        Account().FateFruitNum += 1;
        break;
    }
}

void FirstRechargeMediator::GetAward() {
    for (const auto& [reward] : RewardsOf(m_rechargeType)) {
        // A reward is an id and a number: {7, 3} gives three of 7, while {7} and {7, 0} are passed
        // over.
        if (reward.size() > 1 && reward[1] > 0) {
            GiveReward(reward[0], reward[1]);
        }
    }
}

void FirstRechargeMediator::OnClickPay() {
    if (!Waits(m_rechargeType)) {
        RechargeMediator::GetInst().OpenFromMediator(this, true);
        return;
    }
    MarkClaimed();
    GetAward();
    if (m_rechargeType == eRechargeType::FirstRecharge) {
        BackToHub();
    } else {
        ShowState();
    }
}

REGISTER_SCREEN(FirstRechargeMediator);

} // namespace game
