/*
 * Leads the player through a run of lines in the dialogue box. Enter shows the first; ForUpdate
 * waits for an answer, counts on and shows the next through ShowText. A talk ends by itself after
 * the last line, but a LastTime of 0 or more can cut it short.
 */
#include "game/world/stories/CTalkStory.hpp"

#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"
#include "game/world/stories/TaskMediator.hpp"

namespace game {

bool CTalkStory::IsReady() const {
    return TaskMediator::GetInst().State() != BaseMediator::eBaseMediatorState::Loading;
}

void CTalkStory::Enter() {
    m_currentID = Number(0);
    ShowText(m_currentID);
}

bool CTalkStory::IsAnswered() const {
    using namespace engine::Input;
    constexpr double Moment = 0.4; // seconds: who has tapped somebody twice, or still rolls, has read nothing
    // If the first line appears at 10.0, a tap at 10.2 is ignored. On later lines a tap counts at
    // once, while a key has to wait 0.4 seconds on each line.
    const bool isNew = engine::Clock::RealTime() <= m_shownAt + Moment;
    const bool isFirst = m_currentID == Number(0);
    const bool struck = KeyWentDown("Space") || KeyWentDown("Return");
    return (PointerWentDown() && !(isNew && isFirst)) || (struck && !isNew);
}

void CTalkStory::ForUpdate() {
    if (!IsAnswered() || PopFrameMediator::GetInst().IsOpen()) {
        return;
    }
    const int32_t last = Number(1);
    if (++m_currentID > last) {
        End();
    } else {
        ShowText(m_currentID);
    }
}

void CTalkStory::Leave() {
    TaskMediator::GetInst().SetBottomActive(false);
    TaskMediator::GetInst().SetPlotBgActive(false);
}

void CTalkStory::ShowText(int32_t id) {
    // Set even if the line is missing, so the player can go on past a gap.
    m_shownAt = engine::Clock::RealTime();
    if (const TalkContent* const line = HolderManager::m_TalkHolder.GetStaticInfo(id)) {
        TaskMediator::GetInst().InitPanel(line->NpcID, Common::GetText(line->TalkText), eDialogType(Number(2)),
                                          eNpcNameType::Value(line->NameType));
    } else {
        MyLog::LogError(
            engine::Concat("CTalkStory can not find TalkContentHolder ID : ", id, ". Current story ID : ", Row().Key));
    }
}

} // namespace game
