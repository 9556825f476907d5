/*
 * Puts three cards on the challenge board, by default for the player's current protect mode,
 * current tower level and the road without end. A pending errand takes over one of them until
 * GoBack or EndErrand clears it. Update hands every frame on to the cards, which keeps their
 * countdowns running.
 */
#include "game/screens/challenges/ChallengeMediator.hpp"

#include "engine/base/Numbers.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/player/Player.hpp"

namespace game {

void ChallengeMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    std::array shown{DEFINE::CHALLENGE_PROTECT_ID + Player().CurrProtectMode,
                     DEFINE::CHALLENGE_TOWER_ID + Player().CurrTowerLevel, DEFINE::CHALLENGE_FORVER_ID};
    if (m_errand != 0) {
        // An ID below the tower's first goes to card 0, any other to card 1; card 2 is not
        // replaced.
        shown[m_errand < DEFINE::CHALLENGE_TOWER_ID ? 0 : 1] = m_errand;
    }
    m_challengeList.Show(shown, this);
    BlurBehind();
}

void ChallengeMediator::Update() {
    ResourceMediator::Update();
    for (const auto& card : m_challengeList) {
        card->ShowTime();
    }
}

void ChallengeMediator::GoBack() {
    m_errand = 0;
    ResourceMediator::GoBack();
}

CElementBase* ChallengeMediator::GetComponent(const std::string& /*component*/, const std::string& index,
                                              const std::string& elementName) {
    const int32_t place = engine::ParseInt32(index).value_or(-1);
    const bool isThere = place >= 0 && place < std::ssize(m_challengeList);
    return isThere ? m_challengeList[static_cast<size_t>(place)].GetElementBase(elementName) : nullptr;
}

REGISTER_SCREEN(ChallengeMediator);

} // namespace game
