/*
 * Fills the shared parts of a task card: the reward button's handler, the icon and the progress
 * line.
 */
#include "game/screens/days/TaskCard.hpp"

#include "engine/base/Text.hpp"
#include "game/ui/UITool.hpp"

namespace game {

TaskCard::TaskCard(CPanel& panel, Handler<> claim) : CBaseComponent(panel) {
    btn_getAward->SetClickDelegate(std::move(claim));
}

void TaskCard::ShowIcon(const std::string& icon) {
    UITool::LoadIconTexture(*tex_icon, icon, eResType::ItemOrEquip);
}

void TaskCard::ShowProgress(int32_t process, int32_t target, bool hasReward) {
    constexpr engine::Color Good{0.5f, 0.82f, 0.41f, 1};
    constexpr engine::Color Open{0.89f, 0.34f, 0.24f, 1};
    lab_process->SetText(engine::Concat(process, " / ", target));
    // At 5 / 5 the line is green, at 3 / 5 red; a target of 0 stays red, even at 0 / 0. The button
    // follows hasReward alone.
    lab_process->SetColor(target > 0 && process >= target ? Good : Open);
    btn_getAward->SetActive(hasReward);
}

} // namespace game
