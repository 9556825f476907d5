// "chaos 60" in a journey: for so many seconds whatever can come between happens to a running fight, several things at
// once: screens, stories, bosses who appear, gates and carts, hands and hooks, stuns, falls and revivals, besides all
// that a player does. Afterwards the enemies have to fight on, and everything has to be as before: the hero and his
// companion are free, seen and solid, he has what was his, he runs and strikes. Then the fight is won, and the result
// has to come. Else the journey fails. A second number brings it all in another order: chaos 60 7.
//
// The step ends with the fight, too, once its result is told and nobody can be revived. The log tells what happened.
#include "engine/animation/Animator.hpp"
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/buffs/CBuff.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/placed/PlatformMove.hpp"
#include "game/features/dev/Chores.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/panels/UIManager.hpp"

#include <random>
#include <set>
#include <sstream>
#include <stdexcept>

namespace game {

namespace {

using engine::Journey;
using engine::Vector3;

// Seeded anew for each run in Chaos's constructor. The standard fixes what mt19937 yields for a
// seed, so the same order number draws the same numbers everywhere; what they hit still depends on
// how the fight stands at that moment.
std::mt19937 chance; // its own: what happens must not change what the game draws by lot
// From 0 to limit - 1, so Below(30) ends at 29. The limit has to be above zero, as it divides.
int Below(int limit) {
    return static_cast<int>(chance() % static_cast<uint32_t>(limit));
}
// Takes arrays as well as vectors, and hands out the element itself, not a copy. An empty list
// would make Below divide by zero, so lists that can be empty are tested first.
template <class List>
auto& Pick(List& list) {
    return list[static_cast<size_t>(Below(static_cast<int>(std::size(list))))];
}

BattleScene& Fight() {
    return BattleScene::GetInst();
}
Avatar& TheHero() {
    return Avatar::GetInst();
}
// The deadlines of this step count on this clock and not on FightClock, which can be paused: a
// story or an open screen could otherwise hold up the very deadline that ends it.
double Now() {
    return engine::Clock::RealTime();
}

// Where he can walk to: not behind a wall.
Vector3 NearTheHero() {
    const Vector3 here = TheHero().Body().GetPosition();
    // Each axis is moved by a whole number from -4 to 4, and the result is brought onto the
    // walkable ground.
    const Vector3 place = Common::NavSamplePosition(here + Vector3(Below(9) - 4, 0, Below(9) - 4));
    const engine::NavigationPath way = engine::NavigationMesh::FindPath(here, place);
    // The sampled place can lie on ground that is cut off from his, so only a complete way counts;
    // otherwise his own place is given.
    return way.status == engine::NavigationPath::Status::Complete ? place : here;
}

// --- what the player does, in steps of journeys ---

constexpr const char* Hands[] = {
    "press J 0.8",
    "press K",
    "press L",
    "press I",
    "press Space",
    "press W 0.5",
    "press A 0.4",
    "press S 0.6",
    "press D 0.3",
    "press 1",
    "press 2",
    "press Escape",
    "press Escape",
    "press Escape",
    "tap (Button)auto",
    "tap (Button)auto",
    "tap (Button)speed",
    "tap (Button)mercenary",
    "tap (Button)playerinfo",
    "tap (Button)goldresouce",
    "window left",
    "window entered",
    "window entered",
    "/weaponexp 200000",
    "/exp 3000",
};

// --- what happens to the fight ---

void Fall(CBaseNpc& npc) {
    // Takes off the whole maximum, so it is enough however much health is left.
    npc.Health().AddHp(-npc.Health().GetMaxHp());
}

void Stun(CBaseNpc& npc) {
    constexpr uint32_t Buffs[] = {3103, 3105}; // ice, and a blow on the head
    npc.Buffs().AddBuff(Pick(Buffs), nullptr, nullptr, false);
}

// Those who seize the hero: with their hands, or with a hook.
constexpr std::pair<uint32_t, uint32_t> Seizing[] = {{20009, 52010201}, {20105, 52010131}};

void SomebodyComes() {
    constexpr int32_t Crowd = 8;
    std::vector<uint32_t> kinds;
    for (const auto& [kind, row] : HolderManager::m_MonsterHolder.GetDict()) {
        kinds.push_back(static_cast<uint32_t>(kind));
    }
    // Half of the draws go to those in Seizing, since Seize does nothing with any other kind. The
    // rest may be any row of the monster table.
    const uint32_t kind = Below(2) == 0 ? Pick(Seizing).first : Pick(kinds);
    // With eight or more there, the draw is made but nobody comes.
    if (Fight().GetMonsterNum() < Crowd) {
        Fight().CreateMonster({.npcType = kind, .level = Hero().Level(), .position = NearTheHero()});
    }
}

void Seize(CBaseNpc& enemy) {
    // Looks up the skill that belongs to this kind: 20105 finds 52010131. Other kinds are not
    // found and do nothing, although the event has been drawn and logged.
    const auto skill = std::ranges::find(Seizing, enemy.NpcType(), &std::pair<uint32_t, uint32_t>::first);
    if (skill != std::end(Seizing)) {
        // He is turned and given his target before the command, so that the grip or hook starts
        // out towards the hero.
        enemy.Moving().UpdateTurn(TheHero().Body().GetPosition() - enemy.Body().GetPosition(), true, true);
        enemy.Aim().SetCurrTarget(&TheHero());
        enemy.Command(UseSkillCommandArg{.uSkillid = skill->second, .targetList = {&TheHero()}});
    }
}

void UseSomeSkill(CBaseNpc& enemy) {
    // Only a Monster has a row with skills; other enemies, and monsters whose list is empty, are
    // passed over, which also keeps Pick from an empty list.
    if (const auto* const monster = dynamic_cast<const Monster*>(&enemy);
        monster && !monster->Row().Skilllist.empty()) {
        enemy.Skills().DoUseSkillEvent(
            {.uSkillid = static_cast<uint32_t>(Pick(monster->Row().Skilllist)), .targetList = {&TheHero()}});
    }
}

void UseOwnSkill() {
    const auto& skills = TheHero().Skills().SkillList();
    if (!skills.empty()) {
        CInitiativeSkill& skill = *Pick(skills);
        // The cooldown is cleared first, so that the skill is ready however often this is drawn.
        skill.SetCD(0);
        TheHero().UseSkillManully(skill.GetSkillID(), Vector3(0), false);
    }
}

// One of all that pass soon.
void Enchant(CBaseNpc& npc, CBaseNpc& enemy) {
    // Has to stay below Lasts in IsAsBefore, which is 9: a buff given at the last moment has then
    // run out before anybody is checked.
    constexpr float Soon = 8;
    std::vector<uint32_t> buffs;
    for (const auto& [key, row] : HolderManager::m_BuffHolder.GetDict()) {
        // Rows with zero or a negative time are left out. A buff that never passes would later be
        // reported as one the hero keeps.
        if (row.LastTime > 0 && row.LastTime <= Soon) {
            buffs.push_back(static_cast<uint32_t>(key));
        }
    }
    npc.Buffs().AddBuff(Pick(buffs), &enemy, nullptr, false);
}

// Through one of the stage's gates, or to its cart.
void GoElsewhere() {
    std::vector<int32_t> gates;
    for (const auto& [key, row] : HolderManager::m_TriggerHolder.GetDict()) {
        // The table is searched for gates that this fight really has; a row whose portal is not
        // found here is skipped.
        if (Fight().FindTrigger(row.PortalName)) {
            gates.push_back(key);
        }
    }
    const std::vector<PlatformTrigger*> carts = engine::Scene::GetAll<PlatformTrigger>();
    if (!gates.empty()) {
        // Carts are tried only where there is no gate; with neither, nothing happens.
        TriggerManager::GetInst().ActiveTrigger(Pick(gates));
    } else if (!carts.empty()) {
        TheHero().Moving().SetPosition(Pick(carts)->GetTransform().Position());
    }
}

void ChangeClothes() {
    // Works as a switch: what he wears on his head comes off, and with a bare head he puts on the
    // best again. Belongings does not compare equipment, so the chaos may end in either state.
    if (const auto worn = ItemManager::GetInst().GetEquip(eEquipPos::Head)) {
        ItemManager::GetInst().UnEquip(worn);
    } else {
        Chores::WearBest();
    }
    Player().UpdateAvatarCard();
}

// To some enemy, or to nobody in particular.
struct Event {
    const char* name;
    // A plain function pointer, so the lambdas in Events must not capture anything. Happen passes
    // an enemy who is alive and has a body; events that concern only the hero ignore him.
    void (*happens)(CBaseNpc& enemy);
};
// Each entry has the same chance, so one that stands here twice comes twice as often. Both entries
// of a pair are needed for that; they are no oversight.
constexpr Event Events[] = {
    {"somebody comes", [](CBaseNpc&) { SomebodyComes(); }},
    {"an enemy seizes the hero", Seize},
    {"an enemy seizes the hero", Seize},
    {"an enemy uses a skill", UseSomeSkill},
    {"an enemy uses a skill", UseSomeSkill},
    {"the hero uses a skill", [](CBaseNpc&) { UseOwnSkill(); }},
    {"the hero uses a skill", [](CBaseNpc&) { UseOwnSkill(); }},
    {"the hero is enchanted", [](CBaseNpc& enemy) { Enchant(TheHero(), enemy); }},
    {"an enemy is enchanted", [](CBaseNpc& enemy) { Enchant(enemy, TheHero()); }},
    {"an enemy is stunned", Stun},
    {"an enemy is wounded", [](CBaseNpc& enemy) { enemy.Health().AddHp(-enemy.Health().GetMaxHp() / 3, &TheHero()); }},
    {"an enemy falls", Fall},
    {"an enemy is taken away",
     [](CBaseNpc& enemy) {
         // Not a blow as in Fall: his health is set to zero directly and he is removed in the same
         // frame. IsAsBefore clears away the enemies by the same two calls.
         enemy.Health().SetHp(0);
         enemy.RemoveNpc();
     }},
    {"a boss is shown", [](CBaseNpc& enemy) { Fight().ShowBoss(enemy, 6002); }},
    {"the hero is stunned", [](CBaseNpc&) { Stun(TheHero()); }},
    {"the hero is healed", [](CBaseNpc&) { TheHero().Health().AddHp(TheHero().Health().GetMaxHp()); }},
    {"the hero falls", [](CBaseNpc&) { Fall(TheHero()); }},
    {"both fall",
     [](CBaseNpc& enemy) {
         Fall(enemy);
         Fall(TheHero());
     }},
    {"the companion falls",
     [](CBaseNpc&) {
         // There may be no companion in this fight.
         if (Mercenary* const companion = Fight().GetMercenary()) {
             Fall(*companion);
         }
     }},
    {"a ghost comes",
     [](CBaseNpc&) {
         Fight().CreateGhost(0.2f, 3, Below(2) == 0 ? eNpcGroup::Evil : eNpcGroup::Justice, NearTheHero(),
                             engine::NoRotation);
     }},
    {"the hero goes elsewhere", [](CBaseNpc&) { GoElsewhere(); }},
    {"the hero changes his clothes", [](CBaseNpc&) { ChangeClothes(); }},
};

// --- whether all is as before ---

// Its clips play, and whoever stands there does not run on the spot.
bool MovesAsItDoes(const CBaseNpc& npc) {
    // Without a body or without an Animator the answer is no. The clip itself is compared only
    // while he idles; in any other state it is enough that the Animator is enabled.
    const auto* const clips = npc.Body().Model() ? npc.Body().Model()->Get<engine::Animator>() : nullptr;
    const bool stands = npc.GetCurrActState() == eActionState::Idle;
    return clips && clips->Enabled() && (!stands || clips->State() == GetActionName(eActionState::Idle));
}

std::string Troubles(const CBaseNpc& npc) {
    // All conditions are worked out before any is told, so each one that needs the body has to
    // test for it itself.
    const std::pair<bool, const char*> troubles[] = {
        {npc.IsDead(), " is dead"},
        {npc.Holds().Forbid(&Hold::living) || npc.Holds().Forbid(&Hold::deciding), " is held"},
        {npc.Holds().Forbid(&Hold::skills) || npc.Holds().Forbid(&Hold::striking), " cannot strike"},
        {npc.Holds().Forbid(&Hold::moving) || npc.Holds().Forbid(&Hold::clips), " cannot move"},
        {npc.Buffs().IsInvincible() || npc.Buffs().IsHide(), " is guarded"},
        {npc.Looks().Hides(), " hides"},
        {!npc.Body().ApplyCharacterCtrl(), " is not solid"},
        {npc.Body().ApplyRagdoll(), " lies there"},
        {npc.Body().Model() && npc.Body().Model()->Parent(), " is carried"},
        {npc.Body().Model() && npc.Body().Model()->Layer() == DEFINE::DEAD_LAYER, " is taken for dead"},
        {!MovesAsItDoes(npc), " does not move as it should"},
    };
    std::string told;
    for (const auto& [is, what] : troubles) {
        // Each piece begins with a comma, so that texts can be strung together behind any
        // beginning. An empty text means that all is well; callers rely on that.
        told += is ? engine::Concat(", ", npc.GetName(), what) : "";
    }
    return told;
}

// Of an enemy who fights on: whether he does, and can be struck.
std::string TroublesOfEnemy(const CBaseNpc& npc) {
    using enum eActionState;
    const eActionState state = npc.GetCurrActState();
    // Whoever changes his shape, holds somebody or is held by somebody may rightly look odd, so he
    // is not judged; neither are the dead and the other side.
    if (npc.IsDead() || npc.NpcGroup() != eNpcGroup::Evil || state == Shapeshift || state == Grab || state == Hook ||
        npc.GrabNpc()) {
        return {};
    }
    std::string told = npc.Body().Model() ? "" : ", has no body";
    for (const auto& [id, buff] : npc.Buffs().GetBuffDict()) {
        const BuffContent& row = buff->BuffLoader();
        // A time left of -1 marks a buff that does not run out. If such a one hides, protects,
        // stuns or freezes him, he would never fight on or never be struck.
        told += buff->LeftTime() == -1 && (row.IsInvincibility || row.IsHide || row.IsStun || row.IsFrost)
                    ? engine::Concat(", keeps buff ", id)
                    : "";
    }
    told += npc.Holds().Forbid(&Hold::deciding) && !npc.Holds().IsNotCtrl() ? ", is held" : "";
    // The name goes in front only if there is something to tell, so that empty stays empty.
    return told.empty() ? told : engine::Concat(", ", npc.GetName(), " (", npc.NpcType(), ")", told);
}

// What the hero has for good, and what never passes by itself.
struct Belongings {
    // A snapshot of the hero at the moment of construction. Chaos takes one before anything
    // happens, and Troubles takes another to compare. Buffs that run out are left out, since they
    // would differ without any fault.
    std::set<uint32_t> skills, buffs;
    float height = TheHero().Body().FBodyHeight();
    Belongings() {
        for (const auto& skill : TheHero().Skills().SkillList()) {
            skills.insert(skill->GetSkillID());
        }
        for (const auto& [id, buff] : TheHero().Buffs().GetBuffDict()) {
            if (buff->LeftTime() == -1) {
                buffs.insert(id);
            }
        }
    }
};

std::string Troubles(const Belongings& before) {
    std::string told = Troubles(TheHero());
    const Belongings now;
    told += now.skills != before.skills ? ", his skills are others" : "";
    // Compared in both directions: what is only in the new set was left behind by the chaos, what
    // is only in the old one was lost in it.
    for (const uint32_t buff : now.buffs) {
        told += before.buffs.contains(buff) ? "" : engine::Concat(", he keeps buff ", buff);
    }
    for (const uint32_t buff : before.buffs) {
        told += now.buffs.contains(buff) ? "" : engine::Concat(", he has lost buff ", buff);
    }
    // Compared exactly: whatever changes his size has to restore the old value, not come close to
    // it.
    told += now.height != before.height ? ", he is not as large as he was" : "";
    told += engine::Clock::TimeScale() != Common::BaseTimeScale ? ", time runs at another pace" : "";
    // That he has fallen is no trouble, since that is one of the events.
    if (const Mercenary* const companion = Fight().GetMercenary(); companion && !companion->IsDead()) {
        told += Troubles(*companion);
    }
    told += FightClock::IsPaused() || !Fight().Holds().empty() ? ", the fight stands" : "";
    told += Fight().HidesNpc() ? ", nobody is seen" : "";
    told += CCamera::GetInst().IsLock() ? ", the camera is locked" : "";
    told += engine::Layers::Collide(DEFINE::AVATAR_LAYER, DEFINE::MONSTER_LAYER) ? "" : ", he walks through others";
    return told;
}

// Play is called every frame and goes through phases: things happen until m_end, then IsAsBefore
// lets the fight calm down and checks it, then the fight is won and IsOver waits for the result.
// As each call starts from the top, the members remember how far it has come; in the times that
// end in Since, zero means not begun.
class Chaos {
public:
    Chaos(double seconds, uint32_t order) : m_end(Now() + seconds) { chance.seed(order); }
    bool Play(); // once a frame, until all is over

private:
    void Happen();
    void Do(const std::string& step);
    bool IsOver();
    bool IsAsBefore();
    bool Strikes();

    using Step = std::function<bool()>;
    // Each is called once a frame until it returns true. IsOver and IsAsBefore wait until this is
    // empty before they go on.
    std::vector<Step> m_underWay;
    const Belongings m_before;
    double m_end;
    double m_next = 0;
    double m_overSince = 0;
    double m_calmSince = 0;  // nothing happens any more
    double m_quietSince = 0; // nobody fights any more
    double m_oddSince = 0;   // something is not as before
    bool m_isWon = false;
    Vector3 m_from{0};
    // He can vanish before he is struck, so it is tested before use.
    engine::Ref<CBaseNpc> m_victim; // of his last blow
    // Zero until the victim has been called. Afterwards it sends IsAsBefore straight to Strikes.
    double m_struckAt = 0;
};

bool Chaos::Play() {
    // Comes first and in every state, so that taps on the result go on after the fight. The steps
    // act when they are called; this relies on erase_if asking each one exactly once.
    std::erase_if(m_underWay, [](const Step& step) { return step(); });
    if (IsOver()) {
        return true;
    }
    if (GetCurrentState() != eGameState::Battle) {
        return false;
    }
    if (Now() < m_end) {
        if (Now() >= m_next) {
            // The next thing comes after 0.02 to 0.31 seconds. Steps can last up to three seconds,
            // so several overlap.
            m_next = Now() + 0.02 + Below(30) * 0.01;
            Happen();
        }
        return false;
    }
    // Set before the fight is ended, so that IsOver knows this victory as the one that passed the
    // checks and finishes without looking for a revival.
    if (!Fight().IsGameOver() && IsAsBefore()) {
        m_isWon = true;
        Fight().GameOver(true, true); // the result comes
    }
    return false;
}

// One that cannot be done soon is given up.
void Chaos::Do(const std::string& step) {
    constexpr double Patience = 3;
    engine::Log::Info("Chaos: ", step);
    // The step is begun here but first played in the next frame. It is dropped when it is done or
    // its patience has run out, whichever comes first; without that, a button that never appears
    // would block the checks.
    m_underWay.push_back([play = Journey::Begin(step), end = Now() + Patience] { return play() || Now() > end; });
}

void Chaos::Happen() {
    // A list of its own, so that it can be thinned out without touching the fight's.
    std::vector<CBaseNpc*> enemies = Fight().GetNpcs();
    std::erase_if(enemies, [](const CBaseNpc* npc) {
        return npc->NpcGroup() != eNpcGroup::Evil || npc->IsDead() || !npc->Body().Model();
    });
    // While the fight is paused only the player acts, since some key has to close the screen.
    // Otherwise he gets every second turn, but none once the fight is over.
    if (FightClock::IsPaused() || (Below(2) == 0 && !Fight().IsGameOver())) {
        Do(Pick(Hands));
    } else if (enemies.empty()) {
        SomebodyComes();
    } else if (Below(12) == 0) {
        engine::Log::Info("Chaos: a story");
        // This object is the key of the pause, and the same key has to lift it. The lifting waits
        // in m_underWay, so no check can begin while the story still holds everybody.
        Fight().PauseAllNpc(true, this);
        m_underWay.push_back([this, end = Now() + 1] {
            if (Now() >= end) {
                Fight().PauseAllNpc(false, this);
            }
            return Now() >= end;
        });
    } else {
        const Event& event = Pick(Events);
        CBaseNpc& enemy = *Pick(enemies);
        // Told before it happens, so that the log names the event even if it fails.
        engine::Log::Info("Chaos: ", event.name, " (", enemy.NpcType(), "), he does ",
                          static_cast<int>(TheHero().GetCurrActState()));
        event.happens(enemy);
    }
}

bool Chaos::IsOver() {
    constexpr double Telling = 20, Look = 2;
    if (GetCurrentState() != eGameState::Battle) {
        // Any state other than battle and home is a passage, and is waited out.
        return GetCurrentState() == eGameState::Home; // some key has led there from the result
    }
    if (!Fight().IsGameOver()) {
        // After a revival the next end gets its full time again.
        m_overSince = 0;
        return false;
    }
    m_overSince = m_overSince == 0 ? Now() : m_overSince;
    const UIManager& screens = UIManager::GetInst();
    const bool isTold = screens.IsOpen("panel_ui_battleresult_win") || screens.IsOpen("panel_ui_battleresult_lose");
    if (!isTold && Now() > m_overSince + Telling) {
        throw std::runtime_error("nobody tells how the fight has ended");
    }
    // The result stays for at least two seconds, and a tap under way is finished first.
    if (!isTold || Now() < m_overSince + Look || !m_underWay.empty()) {
        return false;
    }
    if (m_isWon) {
        return true;
    }
    // The tap is given up after three seconds and then tried again, as long as the button is
    // there. Once he lives, the fight goes on and so does the chaos.
    if (engine::EventCamera::Find("(Button)relive")) {
        Do("tap (Button)relive");
        return false;
    }
    // With no such button the step ends 20 seconds after the fight did; until then it is looked
    // for in every frame.
    return Now() > m_overSince + Telling;
}

// Screens are closed, the enemies who are there fight on for a while and vanish, and what lasts ends. Then he runs, one
// way after another.
bool Chaos::IsAsBefore() {
    // In seconds: 9 in which the enemies fight on, 9 of quiet after they are gone, up to 4 to get
    // him running, and 1 for which an oddity is tolerated.
    constexpr double Lasts = 9, Runs = 4, Moment = 1; // a clip fades into the next
    if (TheHero().IsDead()) {
        // Both waits start again after a revival, since his fall and return are themselves a
        // disturbance.
        m_calmSince = m_quietSince = 0;
        return false;
    }
    // Holds only while the enemies fight on; from the frame after they are cleared away he can be
    // hurt as usual.
    TheHero().Health().LockHP = m_quietSince == 0; // however strong they are
    TheHero().Health().LockHPValue = 1;
    if (!m_underWay.empty()) {
        return false;
    }
    if (FightClock::IsPaused()) {
        // One screen at a time: the press is now under way, and nothing more is done until it has
        // ended.
        Do("press Escape");
        return false;
    }
    // As in a duel, the stage's triggers are let go, so that they bring nobody new into the calm.
    TriggerManager::GetInst().Release();
    m_calmSince = m_calmSince == 0 ? Now() : m_calmSince;
    if (Now() < m_calmSince + Lasts) {
        return false;
    }
    // This has to come before the enemies are removed below, or the victim of his blows would go
    // with them.
    if (m_struckAt != 0) {
        return Strikes();
    }
    std::string told;
    // Looked at once, after the nine seconds and just before they are removed; later there is
    // nobody left to judge.
    if (m_quietSince == 0) {
        for (const CBaseNpc* const npc : Fight().GetNpcs()) {
            told += TroublesOfEnemy(*npc);
        }
    }
    if (!told.empty()) {
        throw std::runtime_error("an enemy is not as before" + told);
    }
    for (CBaseNpc* const npc : Fight().GetNpcs()) {
        if (npc->NpcGroup() == eNpcGroup::Evil && !npc->IsDead()) {
            npc->Health().SetHp(0);
            npc->RemoveNpc();
        }
    }
    m_quietSince = m_quietSince == 0 ? Now() : m_quietSince;
    if (Now() < m_quietSince + Lasts) {
        // Renewed in every frame of the quiet, so that the way he runs is measured from where he
        // stood last.
        m_from = TheHero().Body().GetPosition();
        return false;
    }
    // A wall may stop him in one direction, so another is drawn until he is at least 1 away or
    // four seconds are gone. Each press has to end before the next.
    if (Common::GetHorizontalDis(m_from, TheHero().Body().GetPosition()) < 1 && Now() < m_quietSince + Lasts + Runs) {
        constexpr const char* Ways[] = {"press W 0.5", "press A 0.5", "press S 0.5", "press D 0.5"};
        m_underWay.push_back(Journey::Begin(Pick(Ways)));
        return false;
    }
    std::string troubles = Troubles(m_before);
    if (Now() >= m_quietSince + Lasts + Runs) {
        troubles += engine::Concat(", the hero does not run but ", static_cast<int>(TheHero().GetCurrActState()),
                                   " at ", m_from.x, " ", m_from.z);
    }
    // Remembers when the trouble began and forgets it as soon as all is well. First seen at 100,
    // it is tolerated until 101 and then fails the journey.
    m_oddSince = troubles.empty() ? 0 : m_oddSince == 0 ? Now() : m_oddSince;
    if (!troubles.empty() && Now() < m_oddSince + Moment) {
        return false;
    }
    if (!troubles.empty()) {
        throw std::runtime_error("not as before" + troubles);
    }
    return Strikes();
}

// Somebody comes again, and feels his blows.
bool Chaos::Strikes() {
    constexpr double Patience = 10;
    constexpr uint32_t Bandit = 20001;
    if (m_struckAt == 0) {
        m_struckAt = Now();
        // Called once, in the first call; the later ones find m_struckAt set and only watch him.
        m_victim = Fight().CreateMonster({.npcType = Bandit, .level = Hero().Level(), .position = NearTheHero()});
    }
    // Any loss of health is enough. A victim who is no longer there ends the wait as well.
    if (!m_victim || m_victim->Health().GetHp() < m_victim->Health().GetMaxHp()) {
        return true;
    }
    if (Now() > m_struckAt + Patience) {
        throw std::runtime_error(
            engine::Concat("the hero's blows hurt nobody, he does ", static_cast<int>(TheHero().GetCurrActState())));
    }
    constexpr float Reach = 4;
    if (Common::GetHorizontalDis(m_victim->Body().GetPosition(), TheHero().Body().GetPosition()) > Reach) {
        // NearTheHero can be up to 4 away on both axes, which is about 5.7 and still out of reach;
        // then he is moved again in the next round.
        m_victim->Moving().SetPosition(NearTheHero()); // he has gone for the Lamplighter
    }
    // IsAsBefore does not come back here until this press has ended, so blows follow one another
    // for up to ten seconds.
    m_underWay.push_back(Journey::Begin("press J 0.5"));
    return false;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("chaos", [](const std::string& secondsAndOrder) {
        // The step is asked again every frame with the same words, so the run has to outlive the
        // call. It stays in place inside the optional, which the steps that captured its address
        // need.
        static std::optional<Chaos> chaos;
        if (!chaos) {
            std::istringstream words(secondsAndOrder);
            // A number that is not given leaves its default: "chaos" alone means 30 and 1, "chaos
            // 60" means 60 and 1.
            double seconds = 30;
            uint32_t order = 1;
            words >> seconds >> order;
            chaos.emplace(seconds, order);
        }
        const bool isOver = chaos->Play();
        if (isOver) {
            // So that another chaos in the same journey starts afresh, with its own seed and its
            // own snapshot.
            chaos.reset();
        }
        return isOver;
    });
    return true;
}();

} // namespace

} // namespace game
