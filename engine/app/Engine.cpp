#include "engine/app/Engine.hpp"

#include "engine/animation/AnimationWork.hpp"
#include "engine/app/Journey.hpp"
#include "engine/app/Window.hpp"
#include "engine/assets/BuiltIn.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/audio/Speakers.hpp"
#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Pictures.hpp"
#include "engine/base/Random.hpp"
#include "engine/host/Host.hpp"
#include "engine/input/Input.hpp"
#include "engine/net/HttpGet.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/PhysicsWork.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/render/Texture.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/store/Store.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/TextInput.hpp"
#include "engine/ui/Touch.hpp"
#include "engine/ui/UiRoot.hpp"
#include "engine/ui/WidgetWork.hpp"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <malloc.h>
#include <optional>
#include <thread>

#if defined(__SANITIZE_ADDRESS__)
#include <sanitizer/lsan_interface.h>

// The desktop's message bus keeps its connection to the end; the software OpenGL driver leaks while its own cache is
// cold.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1\nleak:libgallium\nleak:swrast_dri";
}
// The sanitizer misreads where libraries that were loaded late keep what each thread has of its own, and its leak check
// crashes there every now and then.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}
#endif

namespace engine::Engine {

namespace {

using SteadyClock = std::chrono::steady_clock;

void QuitOnSignal(int signal) {
    if (Platform::QuitRequested()) { // asked twice: it does not come to its end
        std::_Exit(128 + signal);
    }
    Platform::RequestQuit();
}

bool asleep = false; // nobody sees or hears the window

void Pause(bool paused) {
    asleep = paused;
    Speakers::SetMuted(paused);
    SceneWork::Pause(paused);
    if (paused) {
        Store::Flush();
    }
}

// Waits until the frame has had its time, and answers how long it really took.
float WaitForNextFrame(SteadyClock::time_point& frameStart) {
    const auto length = std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<float>(FrameLength));
    std::this_thread::sleep_until(frameStart + length);
    const SteadyClock::time_point now = SteadyClock::now();
    const std::chrono::duration<float> took = now - frameStart;
    frameStart = now;
    return std::min(took.count(), 10 * FrameLength); // after a long halt the game goes on where it was
}

// Journeys off screen run as fast as they can. What comes from outside the frames must not seem slower for it, and
// comes in the same frame each time, however busy the machine is. Every request ends, if only by its own time limit.
void WaitForOutstandingRequests() {
    while (FileRequest::Outstanding() > 0 || HttpGet::Outstanding() > 0) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        HttpGet::DeliverAnswers();
    }
}

// The picture of the frame that is drawn next: done when the file is there.
bool SavePicture(const std::string& file) {
    static std::string asked;
    if (asked != file) {
        std::error_code ignored;
        std::filesystem::remove(file, ignored);
        asked = Painter::SavePicture(file) ? file : std::string();
        return false;
    }
    asked.clear();
    return std::filesystem::exists(file);
}

void FitWindow() {
    Painter::Resize(Window::Width(), Window::Height(), Window::Bar());
}

// Where the player types.
std::optional<Rect> FieldInUse() {
    const Object* const selected = EventCamera::Selected();
    const auto* const area = selected && selected->Get<TextInput>() ? selected->Get<BoxCollider>() : nullptr;
    if (!area) {
        return std::nullopt;
    }
    const Vector2 size = Vector2(area->Size()) * UiRoot::PixelsPerUnit();
    const Vector2 corner = EventCamera::PlaceOf(*area).value_or(Vector2(0)) - size / 2.0f;
    return Rect{corner.x, corner.y, size.x, size.y};
}

void FollowWindow() {
    Window::LetType(FieldInUse());
    if (Window::Poll()) {
        FitWindow();
    }
    if (Window::IsMinimised() != asleep) {
        Pause(!asleep);
    }
}

void TurnFrame(float realSeconds, bool drawn) {
    Clock::Advance(realSeconds);
    Log::DeliverFromThreads();
    Input::BeginFrame();
    Host::DeliverMessages();
    HttpGet::DeliverAnswers();

    WidgetWork::FollowWindow();
    WidgetWork::HandleTouches();
    PhysicsWork::Update();
    SceneWork::Update();
    SceneWork::RunRepeats();
    AnimationWork::Advance(Clock::Delta());
    SceneWork::LateUpdate();
    SceneWork::Sweep();
    ParticleSystem::AdvanceAll();

    constexpr int64_t Seldom = 30;
    const bool isSeen = drawn && Painter::GetMode() != Painter::Mode::Unseen;
    if (isSeen || Clock::Frame() % Seldom == 0) { // layouts have time to settle
        WidgetWork::Draw();
    }
    if (drawn && !asleep) {
        Painter::DrawFrame();
    }
    Speakers::Update();

    SceneWork::Sweep();
    Store::CommitFrame();
}

// From one picture of a journey to the next: a frame, or, on a machine that is too slow, now less and now more than the
// step "slow" says.
float slowness = 0;
float JourneyPicture() {
    constexpr float Uneven[] = {0.5f, 1, 1.5f};
    static size_t picture = 0;
    return slowness > 0 ? slowness * Uneven[++picture % 3] : FrameLength;
}

// Slow machines are slow at drawing. What the game does takes little of a frame, so it goes on in frames of the usual
// length between two pictures, and blows, arrows and whatever runs out keep their rhythm; at double speed as well.
// Where even that takes too long, the last frame covers what is left.
void TurnToNextPicture(float realSeconds, bool fast) {
    const SteadyClock::time_point begin = SteadyClock::now();
    const auto mayTakeLonger = [&] {
        return std::chrono::duration<float>(SteadyClock::now() - begin).count() < realSeconds / 2;
    };
    const float length = FrameLength / std::max(Clock::TimeScale(), 1.0f);
    float left = realSeconds;
    Pictures::Begin(realSeconds);
    for (; left > 1.5f * length && mayTakeLonger(); left -= length) {
        TurnFrame(length, false);
        if (fast) {
            WaitForOutstandingRequests();
        }
    }
    TurnFrame(left, true);
    if (fast) {
        WaitForOutstandingRequests();
    }
}

void TurnFrames(Journey* journey, bool fast) {
    SteadyClock::time_point frameStart = SteadyClock::now();
    while (!Platform::QuitRequested()) {
        // Waits first: what a finger does is in the very next picture.
        const float seconds = fast ? JourneyPicture() : WaitForNextFrame(frameStart);
        FollowWindow();
        if (journey) {
            journey->Update();
            if (journey->Over()) {
                Platform::RequestQuit(journey->ExitCode());
            }
        }
        TurnToNextPicture(seconds, fast);
        if (!fast && !asleep && Painter::IsNew()) {
            Window::Show();
        }
    }
}

// False, with a line in the log, when nothing could be saved: better no game than a lost one.
bool OpenStore(const std::string& folder) {
    std::error_code ignored; // the store tells what is wrong
    std::filesystem::create_directories(folder, ignored);
    return Store::Open(folder + "/save.db");
}

// "builtin#icon", if there is one.
void ShowIcon() {
    constexpr const char* Name = "icon";
    if (const auto icon = BuiltIn::Get<Texture>(Name)) {
        Window::SetIcon(icon->Picture());
        BuiltIn::LetGo(Name);
    }
}

} // namespace

void Frame(float realSeconds) {
    TurnFrame(realSeconds, true);
}

int Run(const Settings& settings, const char* title, const std::function<void()>& start) {
    // Pictures and files go back to the system as soon as they are let go; what a frame needs stays.
    constexpr int MegaByte = 1024 * 1024;
    mallopt(M_MMAP_THRESHOLD, MegaByte);
    mallopt(M_TRIM_THRESHOLD, 16 * MegaByte);
    Log::ShowPlainLines(settings.log || !settings.journey.empty());
    if (!OpenStore(settings.dataFolder)) {
        return 1;
    }
    std::string problem;
    const Painter::Mode mode = settings.unseen      ? Painter::Mode::Unseen
                               : settings.offScreen ? Painter::Mode::OffScreen
                                                    : Painter::Mode::Window;
    if (!Window::Open(title, settings.width, settings.height, settings.offScreen, problem) ||
        !Painter::Start(mode, Window::Width(), Window::Height(), problem)) {
        std::fprintf(stderr, "%s\n", problem.c_str());
        Window::Close();
        Store::Close();
        return 1;
    }
    FitWindow();
    std::signal(SIGTERM, QuitOnSignal);
    std::signal(SIGINT, QuitOnSignal);
    std::signal(SIGHUP, QuitOnSignal); // the terminal was closed
    Random::Seed(settings.seed.value_or(static_cast<uint64_t>(Clock::UtcTicks())));
    Folders::Set(settings.packaged, settings.dataFolder);
    if (!settings.offScreen) {
        ShowIcon();
    }
    std::optional<Journey> journey;
    Speakers::Start();
    if (!settings.journey.empty()) {
        journey.emplace(settings.journey);
        Journey::SetPhotographer(SavePicture);
        Journey::AddStep("slow", [](const std::string& seconds) {
            slowness = ParseFloat(seconds).value_or(0);
            return true;
        });
        Journey::SetFinder([](const std::string& key) {
            const std::optional<Vector2> place = EventCamera::Find(key);
            return place && Touch::MayTap(*place) ? place : std::nullopt;
        });
        Log::SetWitness([&](const std::string& message) { journey->Hear(message); });
    }

    Guarded(start);
    TurnFrames(journey ? &*journey : nullptr, settings.offScreen && journey);

    SceneWork::Quit();
    Store::Flush();
    SceneWork::Clear();
    const bool saved = Store::Close(); // with what the last hooks have written
    if (!saved) {
        std::fprintf(stderr, "Not everything could be saved: is there room on the disk of %s?\n",
                     settings.dataFolder.c_str());
    }
    Speakers::Stop();
    Painter::Stop();
#if defined(__SANITIZE_ADDRESS__)
    __lsan_do_leak_check(); // before the software OpenGL driver leaks a few bytes of its own
#endif
    Window::Close();
    if (journey) {
        journey->ProgramEnds();
        Log::SetWitness({});
        return std::max({journey->ExitCode(), Platform::ExitCode(), saved ? 0 : 1});
    }
    return saved ? Platform::ExitCode() : 1;
}

} // namespace engine::Engine
