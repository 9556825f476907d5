// The developer's panel: the last lines of the log, how fast frames come, and a field for commands. Those are the steps
// of journeys: "/gold 500", "open panel_ui_shop", "battle 1001". Four corners lead here (CornerTaps.hpp).
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Pictures.hpp"
#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CInput.hpp"
#include "game/ui/widgets/CLabel.hpp"

#include <ranges>

namespace game {

namespace {

constexpr size_t Lines = 17;
constexpr size_t Letters = 110; // of a line; the rest stands in the console

// Cuts at the first line break or after 110 characters, whichever comes first. The position moves
// by whole characters and not by bytes, so the cut cannot fall inside one that takes several
// bytes.
std::string Beginning(const std::string& line) {
    size_t end = 0;
    for (size_t letters = 0; letters < Letters && end < line.size() && line[end] != '\r' && line[end] != '\n';
         ++letters) {
        engine::NextCharacter(line, end);
    }
    return line.substr(0, end);
}

std::string LastLines() {
    const std::deque<LogStruct>& history = MyLog::GetHistoryList();
    std::string text;
    for (const LogStruct& line : history | std::views::drop(history.size() - std::min(history.size(), Lines))) {
        const std::string shown = Beginning(line.logString);
        text += (line.type == engine::LogKind::Log ? shown : InRed(shown)) + "\n";
    }
    return text;
}

// The button and the input field both lead to Run, which puts the command into m_step. GoOn
// advances it, once at the start and then with each Update, until it is finished or fails.
class DevToolsMediator : public BaseMediator, public SingletonObject<DevToolsMediator> {
public:
    DevToolsMediator() : BaseMediator("panel_dev_tools") {}

    void AddEvent() override {
        btn_run->SetClickDelegate([this] { Run(input_command->Text()); });
        input_command->SetSubmitDelegate([this] { Run(input_command->Text()); });
    }

    void Update() override {
        // Goes first, so that lines logged by this step are in the text set below.
        GoOn();
        lab_log->SetText(LastLines());
        // Moves a twentieth of the way to the present rate, which keeps the number readable: from
        // 30, a frame at 60 leads to 31.5. The lower bound avoids a division by zero and caps a
        // frame's rate at 1000.
        m_rate = engine::Lerp(m_rate, 1 / std::max(engine::Pictures::Delta(), 0.001f), 0.05f);
        lab_rate->SetText(engine::Concat(std::lround(m_rate), " FPS"));
    }

private:
    void Run(const std::string& command) {
        if (command.empty()) {
            return;
        }
        MyLog::Log("> " + command);
        // A new command replaces one that is still running. Begin is put off until the first call,
        // which happens inside the try block of GoOn, so what it throws is logged as well. The
        // text is captured as a copy because the field is cleared below.
        m_step = [command, step = std::function<bool()>()]() mutable {
            if (!step) {
                step = engine::Journey::Begin(command);
            }
            return step();
        };
        input_command->SetText("");
        GoOn();
    }

    // Some commands take several frames.
    void GoOn() {
        try {
            // True means that the command is done. Dropping the step then, or after a failure,
            // keeps it from running again in the next frame.
            if (m_step && m_step()) {
                m_step = nullptr;
            }
        } catch (const std::exception& failure) {
            MyLog::LogError(failure.what());
            m_step = nullptr;
        }
    }

    Bound<CButton> btn_run{this, "(Button)run"};
    Bound<CInput> input_command{this, "(Input)command"};
    Bound<CLabel> lab_log{this, "(Label)log"};
    Bound<CLabel> lab_rate{this, "(Label)rate"};
    // Empty while no command is running.
    std::function<bool()> m_step;
    float m_rate = 30;
};

REGISTER_SCREEN(DevToolsMediator);

} // namespace

} // namespace game
