// The hero in the town. It walks by the stick, or to whomever the player taps, and talks to them there. Its companion
// and its relic come along.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/effects/relics/ReliceLoad.hpp"
#include "game/ui/widgets/Handler.hpp"
#include "game/world/town/HomeMercenary.hpp"
#include "game/world/town/HomePet.hpp"
#include "game/world/town/HomeSight.hpp"

namespace game {

class CSound;
struct HomeNPCContent;
struct PlayerContent;

class CPlayer : public engine::Referable, public SingletonObject<CPlayer> {
public:
    // --- a visit to the town, in this order ---

    // PlayerContent. Once its body stands there, or when there is none, the game goes into the state Home.
    void Init(engine::Vector3 position, engine::Quaternion rotation, int32_t playerID);
    void Update(); // once a frame
    void Release();

    engine::Object* Model() const { return m_body.Model(); } // nullptr before it is there
    engine::Vector3 GetPosition() const { return m_body.Position(); }
    engine::Object* InSight() const { return m_sight.Target(); } // what the camera follows; nullptr before it is there

    // --- walking ---

    void SetDestPosition(engine::Vector3 destination); // runs there, unless it is there already
    void Stand();                                      // stays where it is
    void Steer(engine::Vector3 direction);             // each frame; it no longer goes to anybody
    void UpdatePlayerSpeed();

    // --- the people of the town; CPlayerTalk.cpp ---

    // Goes there and talks. `opening` is told when their screen opens.
    void ClickNpc(engine::Object& npc, Handler<> opening = {});
    void StopStep(); // stands, and goes to nobody any more
    bool GoesToSomebody() const { return m_runs && m_agentObj; }
    static void StoryOver(); // of one that began at somebody: the town's screens come back

    // --- company ---

    void ReloadRelice(int32_t reliceID);                               // ReliceContent; 0: none
    void ReloadMercenary(const engine::Ref<MercenaryData>& mercenary); // absent: none
    void ReLoadPet(int32_t petID);                                     // PetContent; 0: none
    void UpdataMercenarySpeed() { m_mercenary.UpdateSpeed(); }

private:
    void LoadAvatarCompleted(engine::Object* model);
    void OnStepHandle(int32_t step) const;
    bool CheckReached() const;

    void OnTap();
    bool IsNear(const engine::Object& npc) const; // near enough to talk
    static bool IsThere(const engine::Object& npc);
    void GoTo(engine::Object* npc); // with a ring on the ground below it; nullptr: to nobody
    static bool MayTalk();
    void CheckIsNpc(const engine::Object& npc);
    void Serve(const HomeNPCContent& npc); // shows what he stands for
    void ServeAfterStory();
    void OpenNpcUI(const HomeNPCContent& npc); // with a word; one whose screen there is not yet only greets
    static void Meet(const HomeNPCContent& npc);
    static void GiveEgg(const HomeNPCContent& npc);

    const PlayerContent* m_pPlayerLoader = nullptr;
    HomeBody m_body;
    engine::Vector3 m_destPosition{0};
    bool m_runs = false;

    engine::Ref<engine::Object> m_agentObj; // to whom it goes
    uint32_t m_npcSelectParticle = 0;       // the ring
    bool m_tapsWorld = false;               // the finger came down beside all widgets
    engine::Ref<engine::Object> m_touched;  // who was under it then
    engine::Vector2 m_touchedAt{0};
    double m_sentAt = -1; // when a tap last found somebody
    Handler<> m_clickNpcCallback;
    int32_t m_storyteller = 0;      // HomeNPCContent: who has just told the hero a story, and has not served him yet
    int32_t m_toldLast = 0;         // SceneStoryContent: nobody tells the same tale twice in a row
    engine::Ref<CSound> m_npcSound; // what was said last

    HomeSight m_sight;
    HomeMercenary m_mercenary;
    HomePet m_pet;
    ReliceLoad m_reliceLoad;
};

} // namespace game
