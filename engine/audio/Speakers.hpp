// Makes sources audible, when there is a sound card.
#pragma once

namespace engine {

class Source;

class Speakers {
public:
    static void Start(); // logs one line and stays silent when there is none
    static void Update(); // once a frame: places, volumes, ended voices
    static void Stop();
    static void SetMuted(bool muted);

private:
    friend class Source;
    static void Play(Source& source);
    static void Stop(Source& source);
};

} // namespace engine
