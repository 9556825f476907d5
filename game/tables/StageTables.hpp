// Rows and holders of the tables of stages, stories, the town and the challenges.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One battle stage.
struct SceneContent : BaseContent {
    COLUMN(std::string, SceneName);   // stage name; read by nobody
    COLUMN(uint8_t, WinCondition);    // how the stage is won, eBattleWinCondition
    // AppointMonsterNum: how many fall. KillNpc: monster id. SurvivalTimeLimit: seconds. ProtectNpc: monster id of
    // whoever is guarded, wave. ComboNum: blows in a row. DamagePerHit: damage of one blow. KillAllMonster needs none:
    // it is won as soon as nobody is left, also when triggers would send more
    COLUMN(IntList, WinArg);
    COLUMN(ByteList, LoseConditions); // how the stage is lost, eBattleLoseCondition
    // One per entry of LoseConditions, in the same order. TimeLimit: seconds. BehitLimit: blows taken. NpcDead: monster
    // id. AvatarHp: ten-thousandths of the hero's health. MonsterNum: monsters at once. KillInterval: seconds in which
    // nobody falls
    COLUMN(IntList, LoseArgs);
    // name of the stage's trigger table bundle (see TriggerContent); "0" or empty: the stage has no triggers
    COLUMN(std::string, ConfigName);
    // name of the scene object under "Zones/" that holds the stage's trigger zones and dynamic objects
    COLUMN(std::string, TriggerFatherName);
    COLUMN(int32_t, MapInfo);         // scene asset row (SceneInfoContent)
    COLUMN(int32_t, MapBuff);         // buff id (BuffContent) given to every monster of the stage
    COLUMN(int32_t, AvatarBuff);      // buff id given to the hero in the stage
    // largest number of living monsters; a trigger's monster creation waits while the count is at or above it
    COLUMN(int32_t, MaxExistMonster);
    COLUMN(bool, ForbiddenSummon);    // summoning is forbidden in the stage
};
class SceneHolder : public BaseHolder<SceneContent> {};

// The scene assets, music and camera of a stage.
struct SceneInfoContent : BaseContent {
    // scene name: the scene is "resources/scenes/scene/" + name + ".scene" and its level objects
    // "resources/scenes/rvd/" + name + "_rvd.x"
    COLUMN(std::string, Path);
    COLUMN(int32_t, MusicTypeID); // sound id (AudioContent) of the scene's music
    COLUMN(int32_t, CameraID);    // camera effect id (CameraContent) that follows the hero in this scene
};
class SceneInfoHolder : public BaseHolder<SceneInfoContent> {};

// One step of a cut-scene story; steps chain through NextStoryEffect.
struct SceneStoryContent : BaseContent {
    COLUMN(uint8_t, StoryType);               // kind of step, eCameraStoryType
    COLUMN(StringList, ExtraArgToSingleList); // arguments of the step as text
    COLUMN(bool, EndStory);                   // the step ends the story
    COLUMN(engine::Vector3, PointDirect);     // target point or direction of the step
    COLUMN(float, DelayTime);                 // seconds before the step starts
    // seconds the step lasts; several move steps treat a value below 0 specially
    COLUMN(float, LastTime);
    COLUMN(std::string, PathSource);          // asset path; read by nobody
    COLUMN(IntList, NextStoryEffect);         // ids of the steps that follow
    COLUMN(IntList, Triggers);                // trigger ids (TriggerContent) of the step
};
class SceneStoryHolder : public BaseHolder<SceneStoryContent> {};

// One line of dialogue shown by a talk step.
struct TalkContent : BaseContent {
    // speaker: -1 the current hero; otherwise a town NPC id (HomeNPCContent) or, when no such town NPC exists, a
    // monster id (MonsterContent)
    COLUMN(int32_t, NpcID);
    COLUMN(int32_t, Remark);   // text id of the speaker's name; read by nobody: his own row has it
    COLUMN(uint8_t, NameType); // where the speaker is shown, eNpcNameType
    COLUMN(int32_t, TalkText); // text id of the line
};
class TalkHolder : public BaseHolder<TalkContent> {};

// One NPC of the home town. A click first lets the main story test it (MainStoryContent.HomeNpcID); if no step starts,
// it plays a story from StroyIDs (when that holds two or more values), else opens the social panel (ShowHuddle 1), else
// its screen (UiName not "0"). Then come the gift and the animation of the first click.
struct HomeNPCContent : BaseContent {
    // Key: town NPC id; also the name of the NPC's scene object, by which clicks are matched
    COLUMN(int32_t, Name);              // text id of the name plate; 0 shows an empty plate
    COLUMN(float, Size);                // size of the NPC's collider
    COLUMN(std::string, UiName);        // name of the screen opened on a click; "0" for none
    COLUMN(engine::Vector3, Position);  // position in the town
    COLUMN(engine::Vector3, Direction); // rotation (Euler angles)
    COLUMN(std::string, ResPath);       // model path
    COLUMN(std::string, AnimatorPath);
    // sound ids (AudioContent); one is drawn at random and played when the NPC's screen opens
    COLUMN(IntList, Sounds);
    COLUMN(int32_t, OpenID);            // feature id (OpenContent) that must be unlocked for the NPC to appear
    // [first story id, last story id]: a click plays a story step (SceneStoryContent) drawn from this range, both ends
    // included
    COLUMN(IntList, StroyIDs);
    COLUMN(float, EventDistance);       // distance at which the walking hero reaches the NPC and the click takes effect
    COLUMN(uint8_t, ShowHuddle);        // 1: a click opens the social SDK's panel
    COLUMN(float, height);              // height of the name plate above the NPC
    // 1: the first click gives the EventArg items once per save, and the NPC is not created again after that
    COLUMN(uint8_t, ClickEvent);
    COLUMN(IntList, EventArg);          // [item id, count] given by a ClickEvent 1 NPC
    COLUMN(std::string, EventAction);   // animation the NPC plays on its first click; "0" for none
    // 1: while the rune effect eFuwenType SnowJoke is active, the Jokes range joins the StroyIDs range
    COLUMN(uint8_t, SnowJoke);
    COLUMN(IntList, Jokes);             // [first story id, last story id] of the extra stories, both ends included
};
class HomeNPCHolder : public BaseHolder<HomeNPCContent> {};

// One trigger of a stage: its start conditions and what each of its events does.
struct TriggerContent : BaseContent {
    COLUMN(ByteList, Conditions);     // start conditions, eTriggerCondition
    // Per condition, in the order of Conditions. EnterRegion and ExitRegion: zone object, and the tag of who does it:
    // Avatar. CountDown: seconds of the battle. LeftMonster: so many monsters or fewer are left. NpcDead: monster id.
    // AllTriggerClosed and AppointClosed: trigger id; the first also waits for its OtherTriggers. NpcHPLessThan:
    // monster id, health. AvatarHPLessThen: ten-thousandths. AvatarDead: 0. NoActive: 0; others start it
    COLUMN(StringListList, ArgList);
    COLUMN(uint8_t, Relation);        // how the conditions combine, eTriggerRelation
    COLUMN(float, Delay);             // seconds from the start of the trigger to its first event
    COLUMN(int32_t, Num);             // number of events; -1 without end
    COLUMN(float, Interval);          // seconds between two events
    COLUMN(StringList, MonsterAreas); // names of the zone objects where monsters appear; "0" entries are skipped
    COLUMN(uint8_t, MonsterType);     // how monsters are created, eCreateMonsterType
    // Lists of monster id (MonsterContent), how many at each of MonsterAreas, and their level. All and Destiny bring
    // all of them, Along one list a second, Random one of them. Tanxian_Monster needs the id alone, Tanxian_Ghost the
    // strength of the hero's likeness in ten-thousandths, Forver nothing
    COLUMN(IntListList, CreateMonsterList);
    COLUMN(IntList, ExtraSkill);      // skill-upgrade ids (SkillUpContent) given to the created monsters
    // buffs for the trigger's monsters: entries of three texts whose second is a buff id (BuffContent); entries of
    // another length are skipped
    COLUMN(StringListList, BuffList);
    COLUMN(IntList, ScriptIDs);       // script ids (ScriptContent) run at each event
    COLUMN(uint8_t, Wave);            // wave number reported at each event; 0 reports none
    // per name in DynamicNames, what happens to that dynamic object (1 and 2 are the two switch directions); both lists
    // must be of equal length
    COLUMN(ByteList, ActiveDynamicType);
    COLUMN(StringList, DynamicNames); // names of the dynamic scene objects switched at each event
    // name of a zone object to which the hero is moved, behind a screen fade, at each event; a name that finds no
    // object moves nobody
    COLUMN(std::string, PortalName);
    COLUMN(IntList, CameraList);      // camera effect ids (CameraContent) started at each event
    // trigger ids started at each event; a condition AllTriggerClosed naming this trigger also waits for them
    COLUMN(IntList, OtherTriggers);
};
class TriggerHolder : public BaseHolder<TriggerContent> {};

// One step of the main story, tested when its town NPC is clicked. A new hero starts at 1001.
struct MainStoryContent : BaseContent {
    // step that becomes the hero's current main story step after this one; 0 keeps the current one
    COLUMN(int32_t, NextStory);
    // conditions, one per entry of Arg: 1 own the item Arg (one is spent), 2 the town NPC Arg is unlocked, 3 the
    // endless tower difficulty is above Arg
    COLUMN(IntList, Condition);
    COLUMN(IntList, Arg);                // arguments of the conditions, in the same order
    COLUMN(int32_t, HomeNpcID);          // town NPC id (HomeNPCContent) whose click tests this step
    COLUMN(int32_t, ScriptID);           // script id (ScriptContent) run when the step's story ends
    COLUMN(int32_t, SuccessGameStoryID); // story step id (SceneStoryContent) played when the conditions hold
    COLUMN(int32_t, OtherCheckStory);    // step tested instead when the conditions fail
};
class MainStoryHolder : public BaseHolder<MainStoryContent> {};

// The make-up of the endless tower's floors. Rows are expected in rising Floor order.
struct ForverFightContent : BaseContent {
    // first floor of the row; a floor uses the last row, in table order, whose Floor is not above it
    COLUMN(int32_t, Floor);
    // monster ids (MonsterContent); two or three different ones are drawn for each floor (all of them when the list is
    // shorter)
    COLUMN(IntList, MonsterList);
    COLUMN(IntList, BossList); // boss monster ids; one is drawn on every tenth floor
    // skill-upgrade ids (SkillUpContent) from which SkillNum different ones are drawn for the floor's monsters
    COLUMN(IntList, SkillList);
    COLUMN(uint8_t, SkillNum); // number of skills drawn
    COLUMN(int32_t, BuffID);   // buff id (BuffContent) given to the floor's monsters
};
class ForverFightHolder : public BaseHolder<ForverFightContent> {};

// One challenge the player can enter: stages of every battle type.
struct ChallengeContent : BaseContent {
    COLUMN(int32_t, Name);           // text id of the name
    COLUMN(int32_t, BattleType);     // eBattleType
    COLUMN(int32_t, Mode);           // mode number shown with the challenge and used by the battle screen
    // race of a PhypleMap challenge (ePhyleType); picks the rune effect that adds drops
    COLUMN(uint8_t, Phyple);
    COLUMN(int32_t, UnlockType);     // 1: locked until the challenge UnlockArgs is won; 0: open
    COLUMN(int32_t, UnlockArgs);     // challenge id (this table) that unlocks this one
    COLUMN(int32_t, MapID);          // stage id (SceneContent) loaded for the challenge
    COLUMN(IntList, ResetCost);      // reset cost; read by nobody
    // rewards of each win, but only of the first one of an escort: lists [item id, count] or [equipment id, quality].
    // A fight with fate gives one of them
    COLUMN(IntListList, FirstAward);
    COLUMN(int32_t, MaxWave);        // number of waves shown as the goal
    COLUMN(std::string, icon);       // background picture name
    COLUMN(int32_t, ExplainID);      // text id of the rules shown for the challenge
};
class ChallengeHolder : public BaseHolder<ChallengeContent> {};

} // namespace game
