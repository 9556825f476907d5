/*
 * Shows the hero's level as a banner on a timetable taken from the light effect behind it.
 * ShowLevelUp only marks that there is news; UpdatePanel clears the mark, sets figures and points,
 * and schedules two calls, one for the caption with its fanfare and one for closing. Close cancels
 * both.
 */
#include "game/screens/home/LevelUpMediator.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"

namespace game {

void LevelUpMediator::ShowLevelUp() {
    // A level gained while the banner is open does not bring it up a second time.
    m_isNew = !IsOpen();
}

void LevelUpMediator::UpdatePanel() {
    constexpr uint32_t Rays = 10001503;
    constexpr int32_t Fanfare = 1142;
    constexpr float Usual = 3; // seconds, when the effect does not say
    BaseMediator::UpdatePanel();
    m_isNew = false;
    ShowFigures(engine::ToText(Hero().Level()));
    const int32_t points = SkillManager::GetInst().CanSpendPoint() ? Hero().LeftSkillPoint() : 0;
    lab_points->SetText(points > 0 ? Common::GetTextS(Texts::SkillPointsToSpend, points) : "");
    ShowCaption(false);
    Panel()->CreateParticle(Rays, [](CUIEffectLoading& rays) { rays.SetDepth(5); });

    const UIEffectContent* const effect = HolderManager::m_UIEffectHolder.GetStaticInfo(Rays);
    // An effect of 7 seconds brings the caption after (7 - 2) / 5 = 1 second and closes after 6.
    // Without a row, or with 2 seconds or less, 3 is used: caption after 0.2, closing after 2. The
    // limit of 2 keeps the first delay above zero.
    const float length = effect && effect->Time > 2 ? effect->Time : Usual;
    BrioCallBackManager& calls = BrioCallBackManager::GetInst();
    m_captionCall = calls.AddCallBack((length - 2) / 5, [this] {
        CMusicManager::GetInst().CreateUISound(Fanfare);
        ShowCaption(true);
    });
    m_closeCall = calls.AddCallBack(length - 1, [this] { Close(); });
}

void LevelUpMediator::ShowFigures(const std::string& level) {
    constexpr float Width = 80, Height = 225;
    // Centres the figures: "27" starts at -40 and puts its digits at -40 and 40, "105" at -80, 0
    // and 80. Sprites beyond the last digit are switched off.
    const float first = -Width / 2 * static_cast<float>(level.size() - 1);
    for (size_t i = 0; i < mLevel.size(); ++i) {
        mLevel[i]->SetActive(i < level.size());
        if (i < level.size()) {
            mLevel[i]->SetSprite(engine::Concat("number_level_", level[i]), true);
            mLevel[i]->SetLocalPosition({first + Width * static_cast<float>(i), Height, 0});
        }
    }
}

void LevelUpMediator::ShowCaption(bool show) {
    ShowChild("levelup", show);
}

void LevelUpMediator::Close(CButton* source) {
    BaseMediator::Close(source);
    // Otherwise a banner closed early would leave calls behind that could show the caption or
    // close the panel during the next one.
    for (const uint32_t call : {m_captionCall, m_closeCall}) {
        BrioCallBackManager::GetInst().RemoveCallBack(call);
    }
}

} // namespace game
