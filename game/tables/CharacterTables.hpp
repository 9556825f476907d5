// Rows and holders of the tables of heroes, monsters, mercenaries, pets, their attributes and behaviour.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One hero the player can choose.
struct PlayerContent : BaseContent {
    // Key: hero id; its last decimal digit (id mod 10) is the hero's job, eJobType
    COLUMN(int32_t, NpcName);         // text id of the hero's name
    // talent: skill-upgrade id (SkillUpContent) given to a new hero at level 1 outside the skill slots
    COLUMN(int32_t, Tianfu);
    // main attribute: which of strength, agility and intelligence adds to attack (1, 2 or 3)
    COLUMN(uint8_t, MainAttr);
    // strength: [value at level 1, gain per level]; value = first + second × (level − 1)
    COLUMN(FloatList, Strength);
    COLUMN(FloatList, Agility);       // agility, same form
    COLUMN(FloatList, Intelligence);  // intelligence, same form
    COLUMN(int32_t, Hp);              // base maximum HP
    COLUMN(int32_t, Mp);              // base maximum MP
    COLUMN(int32_t, Attack);          // base attack
    COLUMN(int32_t, Defence);         // base defence
    // [speed at which the run animation plays at normal rate, same for the walk animation]; the walk entry is also the
    // hero's walking speed
    COLUMN(FloatList, m_AniMoveSpeed);
    COLUMN(float, m_moveSpeed);       // running speed
    COLUMN(float, m_MaxMoveSpeed);    // highest movement speed
    COLUMN(int32_t, NormalSkill);     // skill id (SkillContent) of the normal attack
    COLUMN(int32_t, RollSkill);       // skill id of the roll
    COLUMN(IntList, SkillList);       // skill-upgrade ids given to a new hero at level 0 in skill slots 0, 1, 2 …
    COLUMN(std::string, Icon);        // head icon name
    COLUMN(int32_t, Weapon);          // equipment id (EquipContent) of the weapon the hero's model holds
    // model path; the animator path is the same path with "_model" replaced by "_ctrl"
    COLUMN(std::string, ModelPath);
    COLUMN(int32_t, m_DeadActID);     // action id (ActionContent) played at death
    COLUMN(IntList, BehitSoundID);    // sound ids (AudioContent); one is drawn at random when the hero is hit
    COLUMN(int32_t, Describe);        // text id of the hero's description
    // how the hero is unlocked, eUnlockHeroType: None 0 (free), Achieve 1, Diamond 2, Sponsor 3, Signin 4, Pay 5
    COLUMN(uint8_t, UnLockCondition);
    // argument of the unlock: Achieve: achievement id (AchieveContent); Diamond: price in diamonds; Sponsor: total
    // payment needed; Pay: shop row id (ShopContent) of the pack that unlocks the hero
    COLUMN(int32_t, UnLockArg);
    // skill-upgrade id whose attributes every hero gets once this hero has reached level 200
    COLUMN(int32_t, GlobalSkillID);
    COLUMN(int32_t, SpecialWeaponID); // special weapon id (SpecialWeaponContent)
    COLUMN(int32_t, OrigionPrice);    // undiscounted price shown in the hero's pack offer
    COLUMN(int32_t, HeroPosition);    // text id of the hero's role, shown in the pack offer
    COLUMN(int32_t, ShopID);          // non-zero: a hero unlocked by diamonds is also offered as a special hero pack
};
class PlayerHolder : public BaseHolder<PlayerContent> {};

// One kind of monster.
struct MonsterContent : BaseContent {
    COLUMN(int32_t, NpcName);           // text id of the name
    COLUMN(bool, IsBoss);               // the monster is a boss
    COLUMN(uint8_t, PhyleType);         // race, ePhyleType
    COLUMN(float, ChangeSize);          // size factor of the model
    COLUMN(FloatList, Hp);              // maximum HP: [base, gain per level]; value = first + second × (level − 1)
    COLUMN(FloatList, Attack);          // attack, same form
    COLUMN(FloatList, Defence);         // defence, same form
    COLUMN(FloatList, WalkMoveSpeed);   // [running speed, walking speed]
    COLUMN(bool, IsHitDown);            // hits can knock the monster down
    COLUMN(bool, m_bKill);              // the monster dies when its HP reaches 0; when false its HP stops at 1
    COLUMN(bool, IsBeatFly);            // hits can knock the monster into the air
    COLUMN(bool, IsStun);               // stun flag; read by nobody
    COLUMN(int32_t, BaseAI);            // base AI id (BaseAIContent); a summoned monster uses row 1036 instead
    COLUMN(IntList, AIex);              // extra AI event ids (ExtraAIContent)
    COLUMN(IntList, Skilllist);         // skill ids (SkillContent) the monster's AI may use
    COLUMN(IntList, UnactiveSkillList); // passive skill-upgrade ids given at creation
    COLUMN(int32_t, WeaponID);          // equipment id (EquipContent) of the weapon model
    COLUMN(int32_t, ModelLoaderKey);    // monster model id (MonsterModelContent), joined as ModelLoader
    COLUMN(IntList, DropList);          // drop list ids (DropItemContent) rolled when the monster dies

    const struct MonsterModelContent* ModelLoader() const; // the row ModelLoaderKey, or nullptr
};
class MonsterHolder : public BaseHolder<MonsterContent> {};

// The body of a monster or of a mercenary.
struct MonsterModelContent : BaseContent {
    // [speed at which the run animation plays at normal rate, same for the walk animation]
    COLUMN(FloatList, AniMoveSpeed);
    COLUMN(bool, MoveBehaviour);      // movement flag read by the chase state
    COLUMN(std::string, Path);        // model path
    COLUMN(std::string, TextureName); // texture name; read by nobody
    COLUMN(int32_t, PartsPathID);     // parts path id; read by nobody
    COLUMN(int32_t, BirthActID);      // action id (ActionContent) played at birth
    COLUMN(int32_t, DeadActID);       // action id played at death
    COLUMN(IntList, BehitSoundID);    // sound ids (AudioContent), one drawn at random when hit
    COLUMN(bool, BehitBlood);         // blood effect when the monster dies
    COLUMN(std::string, AniPath);
};
class MonsterModelHolder : public BaseHolder<MonsterModelContent> {};

// One mercenary that can be hired.
struct MercenaryContent : BaseContent {
    COLUMN(int32_t, Name);              // text id of the name
    COLUMN(uint8_t, PhyleType);         // race, ePhyleType, shown with the name
    // quality, eItemQuality; picks the name colour and which mercenaries are offered together
    COLUMN(uint8_t, Quality);
    // [item id, count] spent for each evolution; firing a mercenary above level 30 gives count × evolutions back
    COLUMN(IntList, Cost);
    // [base maximum HP, growth rate]; a newly hired mercenary gets each value times a random factor from 0.8 to 1.2
    COLUMN(IntList, Hp);
    COLUMN(IntList, Attack);            // [base attack, growth rate], same rule
    COLUMN(IntList, Defence);           // [base defence, growth rate], same rule
    COLUMN(float, MoveSpeed);           // running speed; the walking speed is half of it
    COLUMN(int32_t, BaseAI);            // base AI id; read by nobody (companions always use base AI row 1036)
    COLUMN(int32_t, PhyleSkill);        // race skill: skill-upgrade id (SkillUpContent) given to the mercenary
    COLUMN(uint8_t, SkillNum);          // number of passive skills drawn from UnActiveSkillList at hiring
    COLUMN(IntList, UnActiveSkillList); // passive skill-upgrade ids from which hiring and refreshing draw
    COLUMN(int32_t, NormalAttack);      // skill id (SkillContent) of the normal attack
    COLUMN(IntList, ActiveSkillList);   // skill ids the mercenary's AI may use
    COLUMN(int32_t, WeaponID);          // equipment id (EquipContent) of the weapon model
    COLUMN(int32_t, ModelID);           // monster model id (MonsterModelContent) of the body
    COLUMN(float, Size);                // how large screens show it: 1 fills its place
    // how the mercenary is offered, eMercenaryShopType: Shop 0 in the hire list; ByFuwen 2 in the hire list only while
    // a rune effect allows it; Make 1 not in the hire list
    COLUMN(uint8_t, ShopType);
};
class MercenaryHolder : public BaseHolder<MercenaryContent> {};

// One pet.
struct PetContent : BaseContent {
    COLUMN(int32_t, PetName);        // text id of the name
    COLUMN(int32_t, ModelLoaderKey); // pet model id (PetModelContent), joined as ModelLoader
    // feature id (OpenContent) that must be unlocked for the pet to come along; 0: it never does by itself
    COLUMN(int32_t, OpenID);

    const struct PetModelContent* ModelLoader() const; // the row ModelLoaderKey, or nullptr
};
class PetHolder : public BaseHolder<PetContent> {};

// The body and skills of a pet.
struct PetModelContent : BaseContent {
    COLUMN(int32_t, PetQualityIndex); // quality index; read by nobody
    COLUMN(IntList, PetSkills);       // pet skill ids (PetSkillContent)
    COLUMN(float, PetFollowRadius);   // distance at which the pet follows its master
    COLUMN(float, PetFlyHeight);
    // model path; the animator path is the same path with "_model" replaced by "_ctrl"
    COLUMN(std::string, Path);
    // [speed at which the run animation plays at normal rate, same for the walk animation]
    COLUMN(FloatList, AniMoveSpeed);
    COLUMN(float, MoveSpeed);         // movement speed; read by nobody
    COLUMN(float, MaxMoveSpeed);      // highest movement speed
    COLUMN(float, ModleScale);        // model scale
    // [first text id, end text id]: in town the pet says the texts from the first id up to, not including, the second
    COLUMN(IntList, HomeWords);
};
class PetModelHolder : public BaseHolder<PetModelContent> {};

// One skill a pet casts in answer to its master's actions.
struct PetSkillContent : BaseContent {
    COLUMN(int32_t, PetSkillIndex); // skill id (SkillContent) the pet casts
    // when the skill may fire, ePetSkillType: Atttack 1 the master attacks, Behit 2 the master is hit, Roll 3 the
    // master rolls
    COLUMN(int32_t, PetSkillReq);
    COLUMN(float, PetSkillPro);     // chance to fire on that event, in ten-thousandths
};
class PetSkillHolder : public BaseHolder<PetSkillContent> {};

// One set of attribute changes, named by a buff's AttrID.
struct AttrContent : BaseContent {
    // whose numbers shares are taken of: 1 who strikes or gave the buff, 2 who is struck or carries it. What a buff
    // adds or takes for as long as it lasts is always a share of its carrier's numbers, and needs 1
    COLUMN(uint8_t, Target);
    COLUMN(uint8_t, AttrType);               // kind, eAttrType
    // HP change: [mode, amount, …] with mode 1 = amount in ten-thousandths of the base value, mode 2 = amount as a flat
    // value; buff effects need exactly four values
    COLUMN(IntList, HpList);
    COLUMN(IntList, MaxHpList);              // maximum HP change, same form
    COLUMN(IntList, MpList);                 // MP change, same form; read by nobody
    COLUMN(IntList, AttackList);             // attack change, same form
    COLUMN(IntList, DefenceList);            // defence change, same form
    COLUMN(IntList, HitRatePercentList);     // hit rate change; the second value in ten-thousandths
    COLUMN(IntList, DodgePercentList);       // dodge change, same form
    COLUMN(IntList, BingoPercentList);       // critical chance change, same form
    COLUMN(IntList, BingoDamagePercentList); // critical damage change, same form
    // damage: [mode, amount] with mode 1 = amount in ten-thousandths of the attacker's power, mode 2 = a flat amount
    COLUMN(IntList, DamageList);
    // 0: shares of health count a hundredth in blows of bosses and in what harmful buffs take from bosses
    COLUMN(bool, BossAllDamage);
};
class AttrHolder : public BaseHolder<AttrContent> {};

// The passive attributes behind a skill upgrade, which names them by its SkillId. Every column is [mode, amount per
// level]: mode 1 adds a flat value, mode 2 ten-thousandths, each times the skill's level, to the eTechAttr attribute
// named beside it; where two are named, mode 1 means the first and mode 2 the second. The amount 0 adds nothing.
struct TechContent : BaseContent {
    // Key: passive attribute row id (the skill-upgrade table's SkillId)
    COLUMN(IntList, Livevaluemax);         // TECH_ATTR_MAXHP_VALUE, TECH_ATTR_MAXHP_PERCENT
    COLUMN(IntList, Jinlivaluemax);        // TECH_ATTR_MAXMP_VALUE, TECH_ATTR_MAXMP_PERCENT
    COLUMN(IntList, Attackvaluemax);       // TECH_ATTR_ATTACK_VALUE, TECH_ATTR_ATTACK_PERCENT
    COLUMN(IntList, FinalAttackvaluemax);  // TECH_ATTR_FINAL_ATTACK_PERCENT
    COLUMN(IntList, Fangyuvalue);          // TECH_ATTR_DEFENCE_VALUE, TECH_ATTR_DEFENCE_PERCENT
    COLUMN(IntList, FinalFangyuvalue);     // TECH_ATTR_FINAL_DEFENCE_PERCENT
    COLUMN(IntList, HitRatevalue);         // TECH_ATTR_HITRATE_PERCENT
    COLUMN(IntList, Shanbilvvalue);        // TECH_ATTR_DODGE_PERCENT
    COLUMN(IntList, Baojilv);              // TECH_ATTR_BINGO_PERCENT
    COLUMN(IntList, Movespeed);            // TECH_ATTR_MOVESPEED_PERCENT
    COLUMN(IntList, Shengminghuifu);       // TECH_ATTR_HPSECONDRATE_VALUE, TECH_ATTR_HPSECONDRATE_PERCENT
    COLUMN(IntList, Jinlihuifu);           // TECH_ATTR_MPSECONDRATE_VALUE, TECH_ATTR_MPSECONDRATE_PERCENT
    COLUMN(IntList, Baojishanghai);        // TECH_ATTR_BINGO_DAMAGE_PERCENT
    COLUMN(IntList, FinalBaojishanghai);   // TECH_ATTR_FINALE_BINGO_DAMAGE_PERCENT
    COLUMN(IntList, Shanghaijianmian);     // TECH_ATTR_DAMAGE_REDUCE_PERCENT
    COLUMN(IntList, Shanghaizengjia);      // TECH_ATTR_DAMAGE_ADD_PERCENT
    COLUMN(IntList, FinalShanghaizengjia); // TECH_ATTR_FINAL_DAMAGE_ADD_PERCENT
    COLUMN(IntList, Xixue);                // TECH_ATTR_SUCK_BLOOD_PERCENT
    COLUMN(IntList, Shanghaifantan);       // TECH_ATTR_DAMAGE_BACK_PERCENT
    COLUMN(IntList, RegainTime);           // TECH_ATTR_CD_REDUCE_PERCENT
    COLUMN(IntList, Strength);             // TECH_ATTR_STRENGTH_VALUE, TECH_ATTR_STRENGTH_PERCENT
    COLUMN(IntList, Agility);              // TECH_ATTR_AGILITY_VALUE, TECH_ATTR_AGILITY_PERCENT
    COLUMN(IntList, Intelligence);         // TECH_ATTR_INTELLIGENCE_VALUE, TECH_ATTR_INTELLIGENCE_PERCENT
    COLUMN(IntList, Luck);                 // TECH_ATTR_LUCK_VALUE, TECH_ATTR_LUCK_PERCENT
    COLUMN(IntList, AttackSpeed);          // TECH_ATTR_ATTACKSPEED_PERCENT
    COLUMN(IntList, GetExp);               // TECH_ATTR_GETEXP
    COLUMN(IntList, GetGold);              // TECH_ATTR_GETGOLD
    COLUMN(IntList, MaxShanbi);            // TECH_ATTR_MAX_DODGE_PERCENT
    COLUMN(IntList, MaxBaoji);             // TECH_ATTR_MAX_BINGO_PERCENT
    COLUMN(IntList, MaxShanghaijianmian);  // TECH_ATTR_MAX_DAMAGE_REDUCE_PERCENT
    COLUMN(IntList, MaxXixue);             // TECH_ATTR_MAX_SUCK_BLOOD_PERCENT
    COLUMN(IntList, MaxCD);                // TECH_ATTR_MAX_CD_REDUCE_PERCENT
    COLUMN(IntList, MaxMoveSpeed);         // TECH_ATTR_MAX_MOVE_SPEED_PERCENT
    COLUMN(IntList, MaxShanghaifantan);    // TECH_ATTR_MAX_DAMAGE_BACK_PERCENT
    COLUMN(IntList, MaxAttackSpeed);       // TECH_ATTR_MAX_ATTACK_SPEED_PERCENT
    COLUMN(IntList, MaxBookNum);           // TECH_ATTR_MAX_BOOK_NUM
};
class TechHolder : public BaseHolder<TechContent> {};

// The basic behaviour of an AI-driven actor.
struct BaseAIContent : BaseContent {
    COLUMN(float, GuideRadius);      // radius within which the actor notices enemies; below 0: allies instead
    COLUMN(bool, IsCanMove);         // the actor may move
    COLUMN(uint8_t, Behavior);       // initial behaviour, eMonsterNature
    COLUMN(bool, IscanTurn);         // the actor may turn
    COLUMN(bool, IsFollowWayPoint);  // way-point flag; read by nobody
    COLUMN(bool, IsAutoUseSkill);    // the AI uses skills on its own
    COLUMN(bool, IsAutoBeatBack);    // the actor fights back when hit
    // tag of the default target, "~", and, DefaultType; without "~" there is no default target
    COLUMN(std::string, DefaultTargetTag);
    COLUMN(float, SkillInterval);    // seconds between two skills chosen by the AI
    COLUMN(float, GroupAttackRaius); // radius within which allies join an attack; 0 or less: none
};
class BaseAIHolder : public BaseHolder<BaseAIContent> {};

// One scripted AI event of a monster: a condition and what happens when it is met.
struct ExtraAIContent : BaseContent {
    COLUMN(uint8_t, Condition); // when the event fires, eExtraAICondition
    // argument of the condition: Hp: HP fraction in ten-thousandths; AppointSkillAttack: skill id, "~", chance in
    // ten-thousandths; TotalDamage: damage taken in ten-thousandths of the maximum HP, or as an absolute amount when 0
    // or less
    COLUMN(std::string, Arg);
    COLUMN(uint8_t, EventType); // what happens, eExtraAIEvent
    // argument of the event: UseSkill: skill id; Talk: text id; Shapeshift: monster id, "~", action id; Trigger:
    // trigger id; AddBuff and DelBuff: buff id; BossRamble: seconds; UseScript: script ids joined by "$"
    COLUMN(std::string, EventArg);
    COLUMN(bool, IsRepeat);     // the event may fire again
};
class ExtraAIHolder : public BaseHolder<ExtraAIContent> {};

} // namespace game
