// Plays the steps of a text file on the running program, through the same input as a finger. One step a line; blank
// lines and lines that start with # are skipped.
//
//   tap (Button)start          an object or widget by its key, as soon as it can be touched; or a place: tap 683 40,
//                              in pixels from the bottom left of the window; where several screens have such a key:
//                              tap panel_ui_pause/(Button)close
//   drag 600 300 to 600 500    from one key or place to another, within half a second
//   touch (Button)sword        a finger comes down there and stays, until "lift"
//   press Escape               a key; with a number behind it held for so many seconds: press W 2
//   keydown W, keyup W         it stays down while other steps go on
//   type TEXT                  into the text field that has the focus
//   shows (Toggle)music on     a widget has this value: on or off, 0 to 1 of a bar, otherwise its text
//   says Music: off            some text on the screen reads so
//   resize 1024x768            the window
//   window left                somebody turns to another one. Also: entered, minimised, restored; or several at once
//   run 2.5                    lets so many seconds pass
//   slow 0.2                   from now on pictures take about so long, as on a weak machine; "slow 0" ends it
//   picture build/title.png    saves what is on the screen
//   film build/fight 0.1       from now on a picture every so many seconds: 0001.png, 0002.png…; "film" alone ends it
//   expect TEXT                a log line that holds the text, after the line that the last expect found
//   object PATH, gone PATH     an active object of the scene is there, or is not
//   ended                      the program has ended by itself
//   quit                       ends the program; so does the end of the file
//
// "wait" may stand before any of them and changes nothing: wait object Title. A step that is not done after 30 seconds
// fails the journey, or after the time that stands before it: within 60 wait object Town. Seconds are those of the
// frame clock without its time scale, so a paused game cannot hold up a journey.
#pragma once

#include "engine/base/Math.hpp"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Journey {
public:
    // Is called once a frame until it answers true. An exception fails the journey with its message as the reason.
    using Step = std::function<bool(const std::string& arguments)>;
    // Adds a step, or a condition to wait for, under its first word; replaces the last one of this name.
    static void AddStep(const std::string& name, Step step);

    // Where a finger would touch the object or widget with this key. Nothing while it cannot be touched.
    using Finder = std::function<std::optional<Vector2>(const std::string& key)>;
    static void SetFinder(Finder finder);
    // Called once a frame until it answers that the picture is saved.
    using Photographer = std::function<bool(const std::string& file)>;
    static void SetPhotographer(Photographer photographer);

    // One step without a journey: what it does is called once a frame until it answers true. Both throw the reason why
    // it cannot be done.
    static std::function<bool()> Begin(std::string_view line);

    explicit Journey(const std::string& file);
    Journey(const Journey&) = delete;
    void Update();                      // once a frame, before input is read
    void Hear(const std::string& line); // every line of the log
    void ProgramEnds();                 // steps that are left fail the journey

    bool Over() const { return m_over; } // the program shall end
    int ExitCode() const { return m_failed ? 1 : 0; }

private:
    struct Line {
        int number;
        std::string text;
        std::string name;
        std::string arguments;
        double patience;
    };

    void Read(int number, std::string_view text);
    std::function<bool()> Begin(const Line& line);
    bool Expect(const std::string& text);
    void Film();
    void Fail(const std::string& where, const std::string& reason);

    std::string m_file;
    std::vector<Line> m_lines;
    size_t m_next = 0;            // the line that is played now
    std::function<bool()> m_step; // what it does each frame, once it has begun
    double m_deadline = 0;
    std::string m_film;               // the folder for its pictures; "" without one
    double m_filmStep = 0;            // seconds
    double m_nextPicture = 0;
    int m_pictures = 0;
    std::vector<std::string> m_heard; // since the last line that was expected
    bool m_programEnded = false;
    bool m_over = false;
    bool m_failed = false;
};

} // namespace engine
