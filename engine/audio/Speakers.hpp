// Makes sources audible, when there is a sound card.
#pragma once

namespace engine {

class Source;

class Speakers {
public:
    static void Start();  // logs one line and stays silent when there is none
    static void Update(); // once a frame: volumes, ended sounds, and what is heard next
    static void Stop();
    static void SetMuted(bool muted); // sounds go on unheard

    static int Voices(); // sounds that the card plays now

private:
    friend class Source;
    static void Play(Source& source); // from its clip's beginning
    static void FollowCard();
};

} // namespace engine
