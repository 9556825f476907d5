/*
 * Opens and closes the low health warning and keeps its picture and heartbeat in step with the
 * game. Warn may be called over and over with the same value, as it acts only on a change. While
 * the panel is up, Update fits the picture to the screen and switches the sound.
 */
#include "game/screens/battle/BattleHpWarning.hpp"

#include "game/core/GameState.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/ui/UITool.hpp"

namespace game {

void BattleHpWarning::Warn(bool warn) {
    // A panel that is still loading counts as shown, so a repeated warning does not open it twice
    // and an early all-clear still closes it.
    const bool shown = State() == eBaseMediatorState::Open || State() == eBaseMediatorState::Loading;
    if (warn && !shown && GetCurrentState() == eGameState::Battle) {
        Open();
    } else if (!warn && shown) {
        Close();
    }
}

void BattleHpWarning::UpdatePanel() {
    constexpr int32_t Heart = 3049; // AudioContent
    BaseMediator::UpdatePanel();
    if (!m_heart) {
        m_heart = CMusicManager::GetInst().CreateUISound(Heart);
    }
    UITool::LoadIconTexture(*hpWarning, "baoji_1", eResType::Public, false);
}

void BattleHpWarning::Update() {
    BaseMediator::Update();
    hpWarning->SetSize(glm::ceil(UIManager::GetInst().GetScreenSize())); // the window may change meanwhile
    if (m_heart) {
        // The beat falls silent when sound is turned off or the fight is paused, and returns
        // without the panel being reopened.
        m_heart->SetAudioEnabled(CMusicManager::GetInst().GetSoundState() && !FightClock::IsPaused());
    }
}

void BattleHpWarning::Release() {
    BaseMediator::Release();
    if (m_heart) {
        CMusicManager::GetInst().RemoveSound(*m_heart);
    }
}

} // namespace game
