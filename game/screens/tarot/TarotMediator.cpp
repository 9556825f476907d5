/*
 * Lays out the dealt cards and leads the player through them from left to right. Init rebuilds the
 * row from the account's TarotData when the panel updates, when news of a deal comes and after a
 * paid reset. Each card reports back through CardIsTurned, which refreshes the effects of all and
 * opens the next one.
 */
#include "game/screens/tarot/TarotMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

REGISTER_SCREEN(TarotMediator);

void TarotMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_reset->SetClickDelegate([this] { OnClickReset(); });
    lab_resetPrice->SetText(DEFINE::TAROT_RESET_PRICE);
}

void TarotMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    Init();
    BlurBehind();
}

void TarotMediator::Update() {
    const std::string time = Common::TimeToString(CTimerManager::GetInst().GetTarotLeftTime());
    lab_resetTime->SetText(Common::GetTextS(Texts::NextDealAfter, time)); // it runs only while somebody plays
}

void TarotMediator::OnNews(const std::string& news, const engine::Args& /*args*/) {
    if (news == News::CreateTarot) {
        Init();
    }
}

void TarotMediator::Init() {
    constexpr size_t Cards = 3;
    std::vector<engine::Ref<TarotData>> dealt; // one effect of each card
    for (const auto& effect : Account().TarotData()) {
        const auto isSame = [&](const auto& other) { return other->TarotID() == effect->TarotID(); };
        // TarotData holds effects, not cards, so repeats of a card are skipped: effects of cards
        // 7, 7, 12 and 3 give 7, 12 and 3. The order of the records is the order on the table.
        if (dealt.size() < Cards && std::ranges::none_of(dealt, isSame)) {
            dealt.push_back(effect);
        }
    }
    if (dealt.size() < Cards) {
        MyLog::LogError(engine::Concat("tarotMediator tmpList.count = ", dealt.size()));
    }
    m_tarotList.Clear();
    bool isNext = true; // the first one that lies face down
    for (size_t i = 0; i < dealt.size(); ++i) {
        TarotComponent& card =
            m_tarotList.Add(dealt[i]->TarotID(), static_cast<int>(i), [this, i] { CardIsTurned(i); });
        if (dealt[i]->IsOpen() == 1) {
            card.ShowTurned();
        } else {
            // The exchange yields true once. If card 0 is already turned, card 1 flies in ready to
            // be opened and card 2 has to wait.
            card.FlyIn(std::exchange(isNext, false));
        }
    }
}

void TarotMediator::CardIsTurned(size_t index) {
    for (const auto& card : m_tarotList) {
        // All cards are asked, not just the new one, since a turn may change the multiple of
        // effects already on show.
        card->UpdateMultiAttr();
    }
    if (index + 1 < m_tarotList.size()) {
        m_tarotList[index + 1].SetCanOpen(true);
    }
}

void TarotMediator::OnClickReset() {
    // A deal of which nothing has been seen can't be replaced.
    if (!TarotManager::GetInst().IsAnyOpen()) {
        Refuse(Texts::TurnCardFirst);
        return;
    }
    // Unless the diamonds are paid, the old cards stay.
    if (PayDiamonds(DEFINE::TAROT_RESET_PRICE, this)) {
        TarotManager::GetInst().CreateTarot();
        Init();
    }
}

} // namespace game
