/*
 * Plays a text file of steps on the running program. The constructor reads the file into lines,
 * and Update, called once a frame, plays one at a time: Begin turns the line into a function,
 * which is called each frame until it answers true. Steps that need the journey's own state are
 * made by the member Begin, the others by a table that all journeys share and AddStep extends.
 * Finder and photographer are shared, too, and have to be set before a step asks for them. Steps
 * report what is wrong by throwing; Update catches that and ends the journey as failed.
 */
#include "engine/app/Journey.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/Scene.hpp"

#include <SDL_keyboard.h>

#include <filesystem>
#include <fstream>
#include <iomanip>
#include <limits>
#include <map>
#include <sstream>
#include <stdexcept>

namespace engine {

namespace {

constexpr double Patience = 30;
// A tap is a touch from a place to itself; at 30 frames a second the finger stays down for about
// three frames.
constexpr double TapLength = 0.1;
constexpr double DragLength = 0.5;
// Update logs each line as it begins, so "expect Saved" would find its own announcement. Hear
// drops what starts with this prefix, and everything logged here has to carry it.
constexpr std::string_view OwnLines = "journey: ";

// What a line does: called once a frame until it answers true.
using Playing = std::function<bool()>;

// Empty until SetFinder has been called, which Locate checks before it calls it.
Journey::Finder& CurrentFinder() {
    static Journey::Finder finder;
    return finder;
}

Journey::Photographer& CurrentPhotographer() {
    static Journey::Photographer photographer;
    return photographer;
}

double Now() {
    return Clock::RealTime();
}

// The first word goes, the rest stays.
std::string TakeWord(std::string_view& text) {
    // Without a blank find_first_of gives npos, which min cuts to the length: the word is then the
    // whole text, and nothing stays.
    const size_t end = std::min(text.find_first_of(" \t"), text.size());
    const std::string word(text.substr(0, end));
    text = Trimmed(text.substr(end));
    return word;
}

double Seconds(std::string_view text) {
    const std::optional<double> seconds = ParseDouble(text);
    // Written as a negated >= so that NaN is refused as well; "< 0" would let it through.
    if (!seconds || !(*seconds >= 0)) {
        throw std::runtime_error(Concat("\"", text, "\" is no number of seconds"));
    }
    return *seconds;
}

// Two numbers are the place itself: "683 40" gives (683, 40). Anything else goes to the finder
// whole, not only its first word. No value means "not yet", and the steps ask again in the next
// frame.
std::optional<Vector2> Locate(const std::string& place) {
    std::string_view second = place;
    const std::string first = TakeWord(second);
    if (const auto x = ParseFloat(first), y = ParseFloat(second); x && y) {
        return Vector2(*x, *y);
    }
    if (!CurrentFinder()) {
        throw std::runtime_error("this program can only touch places given as two numbers");
    }
    return CurrentFinder()(place);
}

// The function that it returns keeps its progress in `way`. While that is empty, it looks for both
// places every frame and presses nothing until both are found in the same frame. From then on the
// way is fixed, even if the objects move.
Playing Touch(const std::string& fromPlace, const std::string& toPlace, double length) {
    struct Way {
        Vector2 from, to;
        double start;
    };
    return [=, way = std::optional<Way>()]() mutable {
        if (!way) {
            const std::optional<Vector2> from = Locate(fromPlace);
            const std::optional<Vector2> to = Locate(toPlace);
            if (from && to) {
                way = Way{*from, *to, Now()};
                // Up comes before down, so a finger that "touch" left there is lifted before this
                // one begins.
                Input::Pointer(0, false, *from);
                Input::Pointer(0, true, *from);
            }
            return false;
        }
        // Half way through a drag of 0.5 seconds, at 0.25, done is 0.5 and the finger is in the
        // middle. The cap at 1 makes a late frame end exactly at `to`, where the same call lifts
        // the finger.
        const double done = std::min((Now() - way->start) / length, 1.0);
        Input::Pointer(0, done < 1, Lerp(way->from, way->to, static_cast<float>(done)));
        return done >= 1;
    };
}

Playing Drag(const std::string& places) {
    constexpr std::string_view Between = " to ";
    // The first " to " parts the line: "600 300 to 600 500" gives "600 300" and "600 500". A key
    // that contains it can therefore only stand at the end.
    const size_t between = places.find(Between);
    if (between == std::string::npos) {
        throw std::runtime_error("it has to say: drag FROM to TO");
    }
    return Touch(places.substr(0, between), places.substr(between + Between.size()), DragLength);
}

// Presses in the first frame in which the place is found and is done at once; the finger stays
// down for the steps that follow.
Playing Rest(const std::string& place) {
    return [=] {
        const std::optional<Vector2> point = Locate(place);
        if (point) {
            Input::Pointer(0, false, *point);
            Input::Pointer(0, true, *point);
        }
        return point.has_value();
    };
}

// SDL ignores case when it looks for a name, so "escape" comes back as "Escape". For an unknown
// one it gives back an empty name.
std::string KeyNamed(const std::string& name) {
    const std::string key = SDL_GetKeyName(SDL_GetKeyFromName(name.c_str())); // in its usual spelling
    if (key.empty()) {
        throw std::runtime_error(Concat("there is no key ", name));
    }
    return key;
}

Playing Press(const std::string& keyAndSeconds) {
    std::string name = keyAndSeconds;
    double length = 0;
    // The last word is a time only if it is a number: "W 2" holds W for 2 seconds, while "Left
    // Shift" stays one name.
    if (const size_t space = name.rfind(' '); space != std::string::npos && ParseDouble(name.substr(space))) {
        length = Seconds(name.substr(space));
        name.resize(space);
    }
    const std::string key = KeyNamed(name);
    Input::Key(key, true);
    return [key, end = Now() + length, pressed = false]() mutable {
        // The first call comes in the same frame as the press, so it answers false whatever the
        // length: even a key without a time is down until the next frame.
        if (!std::exchange(pressed, true) || Now() < end) {
            return false;
        }
        Input::Key(key, false);
        return true;
    };
}

void NeedPhotographer() {
    if (!CurrentPhotographer()) {
        throw std::runtime_error("this program cannot save pictures");
    }
}

Playing Picture(const std::string& file) {
    NeedPhotographer();
    // The folder is made once, as the step begins, so that it is there before the photographer is
    // first called.
    if (const std::filesystem::path folder = std::filesystem::path(file).parent_path(); !folder.empty()) {
        std::filesystem::create_directories(folder);
    }
    return [=] { return CurrentPhotographer()(file); };
}

bool IsThere(const std::string& path) {
    const Object* const object = Scene::Find(path);
    return object && object->ActiveInScene();
}

// By the first word of their lines.
auto& Steps() {
    // Made on first use, because other files add steps while their globals are set up, in an order
    // that C++ leaves open. Each entry runs once when its line begins; the function that it
    // returns runs every frame.
    static std::map<std::string, std::function<Playing(const std::string& arguments)>> steps = {
        {"tap", [](const std::string& place) { return Touch(place, place, TapLength); }},
        {"drag", Drag},
        {"touch", Rest},
        {"lift",
         [](const std::string&) {
             // Lifted where the pointer is now, so the release does not move it.
             Input::Pointer(0, false, Input::PointerPosition());
             return [] { return true; };
         }},
        {"press", Press},
        {"keydown",
         [](const std::string& key) {
             Input::Key(KeyNamed(key), true);
             return [] { return true; };
         }},
        {"keyup",
         [](const std::string& key) {
             Input::Key(KeyNamed(key), false);
             return [] { return true; };
         }},
        {"type",
         [](const std::string& text) {
             Input::Type(text);
             return [] { return true; };
         }},
        {"run", [](const std::string& seconds) { return [end = Now() + Seconds(seconds)] { return Now() >= end; }; }},
        {"picture", Picture},
        {"object", [](const std::string& path) { return [=] { return IsThere(path); }; }},
        {"gone", [](const std::string& path) { return [=] { return !IsThere(path); }; }},
    };
    return steps;
}

} // namespace

void Journey::AddStep(const std::string& name, Step step) {
    // The table wants a maker, called once a line, but a Step takes its arguments on every call.
    // The wrapper gives each line its own copy of both.
    Steps()[name] = [step = std::move(step)](const std::string& arguments) { return [=] { return step(arguments); }; };
}

void Journey::SetFinder(Finder finder) {
    CurrentFinder() = std::move(finder);
}

void Journey::SetPhotographer(Photographer photographer) {
    CurrentPhotographer() = std::move(photographer);
}

Journey::Journey(const std::string& file) : m_file(file) {
    std::ifstream stream(file);
    if (!stream) {
        Fail(file, "cannot be read");
    }
    int number = 0;
    // Skipped lines are counted too, so the numbers in messages are those of the file. A bad
    // "within" sets m_over, which ends the reading.
    for (std::string text; std::getline(stream, text) && !m_over;) {
        Read(++number, Trimmed(text));
    }
}

// "within 60 wait object Town" becomes patience 60, name "object" and arguments "Town". The text
// is copied before TakeWord shortens the view, so messages show the line whole.
void Journey::Read(int number, std::string_view text) {
    if (text.empty() || text.front() == '#') {
        return;
    }
    Line line{.number = number, .text = std::string(text), .patience = Patience};
    line.name = TakeWord(text);
    if (line.name == "run" || line.name == "press") {
        line.patience = std::numeric_limits<double>::infinity(); // they end by themselves
    }
    if (line.name == "within") {
        const std::optional<double> patience = ParseDouble(TakeWord(text));
        if (!patience) {
            Fail(Concat(m_file, ":", number, ":"), "\"within\" needs a number of seconds");
            return;
        }
        line.patience = *patience;
        line.name = TakeWord(text);
    }
    if (line.name == "wait") {
        line.name = TakeWord(text);
    }
    line.arguments = text;
    m_lines.push_back(std::move(line));
}

// At most one line is finished per frame; the next one begins in the frame after.
void Journey::Update() {
    if (m_over) {
        return;
    }
    if (m_next == m_lines.size()) {
        Log::Info(OwnLines, "all done");
        m_over = true;
        return;
    }
    const Line& line = m_lines[m_next];
    if (line.name != "picture") { // one after the other
        Film();
    }
    const std::string where = Concat(m_file, ":", line.number, ": \"", line.text, "\"");
    try {
        if (!m_step) {
            Log::Info(OwnLines, line.text);
            m_step = Begin(line);
            m_deadline = Now() + line.patience;
        }
        // The step is asked before the deadline is looked at: one that gets done in the last frame
        // still counts, and every step has at least one try.
        if (m_step()) {
            m_step = nullptr;
            ++m_next;
        } else if (m_programEnded) {
            Fail(where, "was not done when the program ended");
        } else if (Now() >= m_deadline) {
            Fail(where, Concat("was not done within ", line.patience, " seconds"));
        }
    } catch (const std::exception& failure) {
        Fail(where, Concat("failed: ", failure.what()));
    }
}

// These steps keep `this`, which stays valid because a Journey can be neither copied nor moved.
// They come before the table, so AddStep cannot replace them.
std::function<bool()> Journey::Begin(const Line& line) {
    if (line.name == "expect") {
        return [this, text = line.arguments] { return Expect(text); };
    }
    if (line.name == "ended") {
        return [this] { return m_programEnded; };
    }
    if (line.name == "film") {
        return [this, text = line.arguments] {
            std::string_view seconds = text;
            m_film = TakeWord(seconds);
            m_filmStep = m_film.empty() ? 0 : Seconds(seconds);
            m_nextPicture = Now();
            m_pictures = 0;
            if (!m_film.empty()) {
                NeedPhotographer();
                std::filesystem::create_directories(m_film);
            }
            return true;
        };
    }
    if (line.name == "quit") {
        // The value of the assignment is the step's answer, too.
        return [this] { return m_over = true; };
    }
    return Begin(Concat(line.name, " ", line.arguments));
}

std::function<bool()> Journey::Begin(std::string_view line) {
    const std::string name = TakeWord(line);
    const auto step = Steps().find(name);
    // Names are looked up only when their line begins, so steps may still be added after the file
    // was read.
    if (step == Steps().end()) {
        throw std::runtime_error(Concat("there is no step \"", name, "\""));
    }
    return step->second(std::string(line));
}

void Journey::Film() {
    if (m_film.empty() || Now() < m_nextPicture) {
        return;
    }
    std::ostringstream name;
    name << m_film << "/" << std::setw(4) << std::setfill('0') << m_pictures + 1 << ".png";
    if (CurrentPhotographer()(name.str())) {
        ++m_pictures;
        // Counted from when the picture was due, not from now, so delays do not add up: due at 5.1
        // and taken at 5.13, the next is due at 5.2 with a step of 0.1. Until the photographer
        // answers true, number and time stay, and the next frame tries the same name again.
        m_nextPicture += m_filmStep;
    }
}

bool Journey::Expect(const std::string& text) {
    const auto found = std::find_if(m_heard.begin(), m_heard.end(),
                                    [&](const std::string& line) { return line.find(text) != std::string::npos; });
    if (found == m_heard.end()) {
        return false;
    }
    // The found line goes with all before it, so expectations have to follow the order of the log:
    // after A, B, C, expecting B leaves only C.
    m_heard.erase(m_heard.begin(), found + 1);
    return true;
}

void Journey::Hear(const std::string& line) {
    if (!line.starts_with(OwnLines)) {
        m_heard.push_back(line);
    }
}

// The loop ends because, with m_programEnded set, each Update finishes a line, fails it or finds
// none left. Steps that are already fulfilled, such as "ended", still pass.
void Journey::ProgramEnds() {
    m_programEnded = true;
    while (!m_over) {
        Update();
    }
}

void Journey::Fail(const std::string& where, const std::string& reason) {
    m_over = true;
    m_failed = true;
    Log::Error(OwnLines, where, " ", reason, ".");
}

} // namespace engine
