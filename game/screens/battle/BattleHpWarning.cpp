#include "game/screens/battle/BattleHpWarning.hpp"

#include "game/core/GameState.hpp"
#include "game/ui/UITool.hpp"

namespace game {

void BattleHpWarning::Warn(bool warn) {
    const bool shown = State() == eBaseMediatorState::Open || State() == eBaseMediatorState::Loading;
    if (warn && !shown && GetCurrentState() == eGameState::Battle) {
        Open();
    } else if (!warn && shown) {
        Close();
    }
}

void BattleHpWarning::UpdatePanel() {
    BaseMediator::UpdatePanel();
    UITool::LoadIconTexture(*hpWarning, "baoji_1", eResType::Public, false, [this] {
        const engine::Vector2 screen = UIManager::GetInst().GetScreenSize();
        hpWarning->SetSize({std::ceil(screen.x), std::ceil(screen.y)});
    });
}

} // namespace game
