// What scripts do to an actor. Arguments are fields separated by "$", and by "~" inside one; an action whose fields are
// missing does not happen.
//
//   2002 NPC_DropItem                item~count$item~count…   one of them is drawn
//   2003 NPC_AddAura                 aura
//   2004 NPC_AddAlly                 monster$seconds           0 seconds: it stays
//   2005 NPC_UseSkill                skill$before              only while it uses the skill "before"; 0 always
//   2006 NPC_ChangeMaterial          material$seconds
//   2007, 2008 NPC_AddBuff, DelBuff  buff
//   2009 NPC_SkillHit                skill                     strikes where the actor stands
//   2010 NPC_PlayEffectAtMouse       effect
//   2012 NPC_IgoneCollider           seconds
//   2013 NPC_Stealth                 delay$seconds$more seconds$fade
//   2014 NPC_AttriDamage             attribute set
//   2015 NPC_SkillHitResult          1 leaps to whoever is hit; 2$least$largest distance leaps near him
//   2016 NPC_SkillHitWithoutTarget   1$place$skill$seconds leaves the skill there (1 user, 2 target); 2$seconds ends it
//   2017 NPC_CreateSkillNpc          skill$seconds$place       0 where the actor stands, 1 at its target
//   2020 NPC_BeHitBySkill            skill
//   2021 NPC_ChangePhyple            race
//   2022 NPC_DropObject              41900101$least~most$times
//   2101, 2102 NPC_AddHP_Percent, Value     amount$effect      below 0 it hurts
//   2106 NPC_AddHP_Current_Percent   percent$effect
//   2103, 2104 NPC_AddMP_Value, Percent     amount
//   2107 CreateGhost                 strength in ten-thousandths$seconds$side
//   2109 RandomSkill                 skill$skill…
//   2110, 2112 AddBuffToNpc, DelBuffToNpc   monster~buff
//   2111 ChangeHpToNpc               monster~1~health or monster~2~ten-thousandths
//   9001 Other_DelayDoScript         seconds$script
//   9002 Other_ProbabilityDoScript   percent$script
//   9003 Other_CountDoScript         times$seconds$script
#pragma once

#include "game/battle/scripts/ScriptManager.hpp"

namespace game {

struct ScriptContent;

void DoScriptResult(CBaseNpc& npc, const ScriptContent& script, bool holds, const ScriptRequest& request);

} // namespace game
