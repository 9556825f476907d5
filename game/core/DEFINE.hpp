// The game's named numbers, names and paths. Higher floors add theirs in headers of their own.
#pragma once

#include "engine/base/Math.hpp"

#include <array>
#include <cstdint>

namespace game::DEFINE {

// Layers: drawing, rays and the collision matrix.
constexpr int32_t WISK_LAYER_ONE = 8;
// Layers are bit positions, not masks: a ray needs 1u << layer. They have to stay within 0 to 31
// to fit the 32 bits of a mask.
constexpr int32_t EFFECT_LAYER = 9;
// Given to GroundPosition as its terrainLayer, this becomes the mask 1u << 10, or 1024.
constexpr int32_t TERRAINLAYER = 10;
constexpr int32_t AVATAR_LAYER = 11;
constexpr int32_t MONSTER_LAYER = 12;
constexpr int32_t HOMENPC_LAYER = 14;
// SummonRandomPosition casts its rays against this layer alone, so only colliders on it can make
// it reject a spot.
constexpr int32_t AIR_WALL = 15;
constexpr int32_t NPC_TRIGGER_LAYER = 16;
constexpr int32_t RELICE_LAYER = 17;
constexpr int32_t PET_LAYER = 18;
constexpr int32_t WISK3D_LAYER = 19;
constexpr int32_t PROJECTOR = 20;
constexpr int32_t TOUCHEFFECT = 21;
constexpr int32_t DROPOBJECT_LAYER = 22;
constexpr int32_t DEAD_LAYER = 23;
constexpr int32_t WISK_LAYER_TWO = 24;
constexpr int32_t WISK3D_LAYER_TWO = 25;
constexpr int32_t SKILLCHECK__LAYER = 26;
constexpr int32_t WISK_LAYER_THREE = 29;
constexpr int32_t WISK3D_LAYER_THREE = 30;

// Tags of scene objects.
constexpr const char* UNTAGGED_OBJECT_TAG = "Untagged";
// Tags are plain character pointers. Comparing two of them with == compares addresses, so one side
// has to be a std::string or std::string_view.
constexpr const char* FLYPARTICLE_OBJECT_TAG = "FlyingObject";
constexpr const char* AVATAR_OBJECT_TAG = "Avatar";
constexpr const char* PROTECTNPC_OBJECT_TAG = "ProtectNpc";
constexpr const char* OTHER_SKINNED = "OtherSkinned";

// Particle effects.
constexpr uint32_t AVATAR_PICKUP_GOLD_ID = 16000311;
constexpr uint32_t CHOOSE_DIRECTION_PARTICLEID = 11010103;
constexpr uint32_t CHASE_PARTICLEID = 16000231;
constexpr uint32_t HOOK_HIT_PARTICLEID = 19011501;
constexpr uint32_t SELECT_NPC_PARTICLEID = 70000102;
constexpr uint32_t MONSTER_BEHIT_BLOOD_ID = 19010051;

// Sounds and music.
constexpr int32_t BOSS1_BACKGOUND_SOUNDID = 803;
// Sound numbers are signed, like the lists that GetSounds returns, while the particle effects
// above are unsigned. Mixing the two in a comparison draws sign warnings, though the values here
// fit either type.
constexpr int32_t LOGIN_BACKGROUND_SOUNDID = 801;
constexpr int32_t BATTLE_WIN_SOUNDID = 402;
constexpr int32_t BATTLE_LOSS_SOUNDID = 404;
constexpr int32_t GOLD_SOUNDID = 1205;
constexpr int32_t PICK_UP_SOUNDID = 3039;
constexpr int32_t UI_CLICK_SOUNDID = 1041;
constexpr int32_t UI_CHECKBOX_SOUNDID = 1241;
constexpr int32_t UI_BOXROTATION_TWO_SOUNDID = 1003;

// Depths of the three pairs of 2D and 3D interface cameras.
constexpr int32_t WISK_DEPTH_2D_ONE = 15;
// The first two pairs interleave: 15 and 20 for 2D, then 30 and 65 for 3D. The third pair, 80 and
// 90, lies above both. A new depth has to be placed among all six, not just within its pair.
constexpr int32_t WISK_DEPTH_2D_TWO = 20;
constexpr int32_t WISK_DEPTH_3D_ONE = 30;
constexpr int32_t WISK_DEPTH_3D_TWO = 65;
constexpr int32_t WISK_DEPTH_2D_THREE = 80;
constexpr int32_t WISK_DEPTH_3D_THREE = 90;

// Camera effects and other values of the camera.
constexpr uint32_t CAMERA_AVATER_DIE_BULLETTIME = 6001;
constexpr uint32_t CAMERA_AVATER_DIE_DARK = 6002;
constexpr uint32_t CAMERA_AVATER_DIE_BACK = 6003;
// The numbers are not a gapless range, since 6004 has no name here; do not loop from the first to
// the last.
constexpr uint32_t CAMERA_BOSS_BACK = 6005; // from him to the hero
constexpr uint32_t CAMERA_CRITICAL_SHAKE = 2901;
// A set bit includes the layer with that number. The cleared ones are 8, 19, 21, 24, 25 and 29, so
// moving one of those layers to another number means changing this mask as well.
constexpr uint32_t CAMERA_FOLLOW_ORIGINAL_CULLING_MASK = 0xDCD7FEFF; // all layers but those of the interface

// Shaders.
constexpr const char* SHADER_VERTLIT_ALPHA_DEPTH_ON = "VeZizivi/Monster/Transparent_VertLit";
constexpr const char* SHADER_VERTLIT_SCREEN_ADD_3000 = "VeZizivi/Color/Add";
constexpr const char* SHADER_VERTLIT_SCREEN_BLEND_LATE_3100 = "VeZizivi/Color/Blend_Late";
constexpr const char* SHADER_VERTLIT_TIME_HART_DIFFUSE = "VeZizivi/Hard/Diffuse";
constexpr const char* SHADER_VERTLIT_FULL_SCREEN_TWO = "VeZizivi/Screen/Diffuse/Full_TwoTexture";
constexpr const char* SHADER_VERTLIT_EFFECT_BLUR = "VeZizivi/Blur";
constexpr const char* SHADER_VERTLIT_EFFECT_FOW = "VeZizivi/FogOfWar/Diffuse";
constexpr const char* SHADER_VERTLIT_GRAY_TRANSPARENT_FULLSCREEN = "VeZizivi/Gray/Transparent_FullScreen";
constexpr const char* SHADER_MONSTER_ADDCOLOR = "VeZizivi/Monster/AddColor";

// Properties of shaders.
constexpr const char* SHADER_PROPERTY_ALPHACON = "_AlphaCon";
// Property names are looked up as text, so the compiler cannot notice when one differs from the
// shader's spelling.
constexpr const char* SHADER_PROPERTY_HITCOLOR = "_HitColor";
constexpr const char* SHADER_PROPERTY_COLOR = "_Color";
constexpr const char* SHADER_PROPERTY_EXPAND = "_Expand";
constexpr const char* SHADER_PROPERTY_SUBTRACTS = "_Subtract";

// Skills, buffs and AI.
constexpr uint32_t AVATAR_RESURRECT_SKILL = 51990101;
constexpr int32_t MAX_BEIDONG_SKILL_NUM = 6;
constexpr uint32_t FOREVER_ENDURE_BUFF_ID = 9008;
constexpr uint32_t AVATAR_BEHIT_INVINCIBILITY_BUFF_ID = 9009;
constexpr uint32_t FOREVER_INVINCIBILITY_BUFF_ID = 9002;
// This one has the lower number of the two invincibility buffs, 9001 against 9002; tell them apart
// by name and not by order.
constexpr uint32_t FOREVER_INVINCIBILITY_HIDE_BUFF_ID = 9001;
constexpr uint32_t BOSS_WEAKNESS_BUFF_ID = 1030;
constexpr uint32_t BIRTH_BUFF_ID = 9020;
constexpr uint32_t AVATAR_BASE_AI_ID = 1008;
constexpr uint32_t AVATAR_AUTOSKILL_AI_ID = 1038;
constexpr uint32_t MERCENARY_BASE_AI_ID = 1036;
constexpr int32_t FORVER_DIFFICULTY_SKILLUP_ID = 7500001;

// Distances in metres, times in seconds of game time.
constexpr float FLOAT_PAUSE_TIMESCALE = 0.00001f;
constexpr float ANIMATOR_FADE_TIME = 0.05f;
// A whole number, unlike its neighbours: dividing it by another integer drops the fraction, so 3 /
// 2 gives 1.
constexpr int32_t AVATAR_COMBO_TIME = 3;
// Counted in game time, so at double speed the 20 seconds are over after 10 real ones.
constexpr float ROLL_CD = 20;
constexpr float ITEM_POTION_CD = 30;
constexpr float STANDARD_WIDTH = 1024; // reference size of the interface
// GetTipsPos scales by the height alone. On 1920 x 1080 the factor is 768 / 1080, which makes the
// visible width about 1365 units and not STANDARD_WIDTH; the two agree only on a 4:3 screen.
constexpr float STANDARD_HEIGHT = 768;
// Along negative y, as up is positive y. Something dropped from 10 metres lands after one second,
// since half of 20 times 1 squared is 10.
constexpr engine::Vector3 BRIO_SYSTEM_GRAVITY{0, -20, 0};

// Items; 41900101 to 41900112 are currencies and drop modifiers.
constexpr uint32_t ITEM_GOLD = 41900101;
constexpr uint32_t ITEM_DIAM = 41900102;
constexpr uint32_t ITEM_DIAM_FREE = 41900103;
constexpr uint32_t ITEM_EXP = 41900104;
constexpr uint32_t ITEM_LOTTERY_MONEY = 41900105;
constexpr uint32_t ITEM_DOUBLE_SPEED = 41900106;
// 41900107 has no name here, so the named numbers of this block are not a gapless range.
constexpr uint32_t ITEM_DROP_NUM = 41900108;
constexpr int32_t GOD_ROAD_ITEM_ID = 49000007;
constexpr uint32_t ITEM_RELICE_RED = 49000008;
constexpr uint32_t ITEM_RELICE_GREEN = 49000009;
constexpr uint32_t ITEM_RELICE_YELLOW = 49000010;
constexpr int32_t ITEM_HP = 48000007;
constexpr int32_t ITEM_MP = 48000008;
// The three books share the 480000 block with the potions, so the leading digits alone do not tell
// what kind of item it is.
constexpr int32_t ITEM_BOOK_STRENGTH_ID = 48000001;
constexpr int32_t ITEM_BOOK_AGILITY_ID = 48000002;
constexpr int32_t ITEM_BOOK_INTELLIGENCE = 48000003;
constexpr int32_t ITEM_MERCENARY_REFRESH_ID = 49000018;
constexpr int32_t ITEM_MISSION_AWARD = 43000018;
constexpr int32_t ITEM_MERCENARY_PROMOTION_PASS = 43000023;
constexpr int32_t EQUIP_STRENGTH_HOLE_ITEM_ID = 44000031;
constexpr int32_t JEWEL_HECHENG_MATERIAL_ITEM_ID = 44000032;
constexpr int32_t EQUIP_FUMO_HEAD_ITEM_ID = 49000012;
constexpr int32_t EQUIP_FUMO_SHOE_ITEM_ID = 49000013;
constexpr int32_t EQUIP_FUMO_NECK_ITEM_ID = 49000014;
constexpr int32_t EQUIP_FUMO_RING_ITEM_ID = 49000015;
constexpr int32_t ITEM_LUCKY_FRUIT_ID = 43000020;
constexpr int32_t ITEM_FRUIT_STONE_ID = 43000017;
constexpr int32_t ITEM_CHICKEN_ID = 45010001;
constexpr int32_t ITEM_DROGRAN_BLOOD_ID = 45010008;

// Rewards and gifts that are no items.
constexpr uint32_t ITEM_SUIT_JEWEL = 90000001;
constexpr uint32_t ITEM_SUIT_FUWEN = 90000002;
constexpr uint32_t ITEM_SUIT_WEAPON = 90000003;
constexpr uint32_t ITEM_SUIT_GOD = 90000004;
constexpr uint32_t ITEM_SUIT_FULL_LEVEL = 90000005;
constexpr uint32_t ITEM_GIFT = 91000001;
constexpr uint32_t ITEM_GIFT_FIRST = 91000002;
constexpr uint32_t HERO_GIFT = 91000003;
constexpr uint32_t YIRUISI_GIFT = 91000004;
constexpr uint32_t MERCENARY_GIFT = 91000005;
constexpr uint32_t UNLOCK_ALL = 93000001;

// Heroes, maps, stories, challenges and shop rows.
constexpr int32_t START_AVATAR_ID = 10101;
constexpr int32_t HOME_MAP_ID = 1000;
// The same number returns below for GOD_ROAD_START_ID and CHALLENGE_PROTECT_ID. Such a number
// means something only together with the table it belongs to.
constexpr int32_t MAIN_STORY_ID = 1001;
constexpr int32_t UI_SCENE_CREATE_ROLE = 100004;
constexpr int32_t GOD_ROAD_START_ID = 1001;
constexpr int32_t CHALLENGE_PROTECT_ID = 1001;
constexpr int32_t CHALLENGE_TOWER_ID = 2001;
constexpr int32_t CHALLENGE_FORVER_ID = 3001;
// Equal to CHALLENGE_FORVER_ID, so the two cannot be told apart by value, and one switch cannot
// have a case for both.
constexpr int32_t CHALLENGE_MERCENARY_TRIAL = 3001;
constexpr int32_t CHALLENGE_DESTINY_ID = 5001;
constexpr int32_t GIFT_SHOP_ID = 4001;
// The shop rows are ordered differently from the gifts above: HERO_GIFT comes third there and
// second here. Match them by name, not by a fixed offset.
constexpr int32_t HERO_GIFT_SHOP_ID = 4002;
constexpr int32_t GIFT_FIRST_SHOP_ID = 4003;
constexpr int32_t MERCENARY_GIFT_SHOP_ID = 4004;
constexpr int32_t SPECIIAL_HERO_GIFT_SHOP_ID = 4005;

// Numbers of the rules: counts, levels, limits; prices in diamonds.
constexpr int32_t TAROT_RESET_PRICE = 50;
constexpr int32_t RELIVE_COST_DIAMOND = 100;
constexpr int32_t PROTECT_UP_HP_VALUE = 200;
constexpr int32_t PROTECT_UP_DEFENCE_VALUE = 6;
constexpr int32_t PROTECT_UP_HPRATE_VALUE = 2;
constexpr int32_t MAX_PROTECT_LEVEL = 120;
constexpr int32_t BAG_MAX_ITEM_NUM = 100;
// Page counts have to be rounded up: 17 entries need two pages, (17 + 15) / 16.
constexpr int32_t DEPOT_NUM_PER_PAGE = 16;
constexpr int32_t MISSION_REFRESH_DIAMOND = 50;
constexpr int32_t MISSION_GET_BOX_AWARD_NEED_NUM = 10;
constexpr int32_t GLOBAL_HERO_SKILLUP_LEVEL = 200;
constexpr int32_t TOWER_NUM_EVERYDAY = 3;
constexpr int32_t TOWER_BUY_NUM_PRICE = 20;
constexpr int32_t LOTTERY_ONCE_PRICE = 50;
constexpr int32_t LOTTERY_ONCE_LOTTERY_PRICE = 10;
constexpr int32_t MAX_MERCENARY_NUM = 10;
constexpr int32_t MAX_MERCENARY_LEVEL = 30;
constexpr int32_t MAX_MERCENARY_STAR = 12;
constexpr float EQUIP_FUMO_VALUE = 0.05f;
// An eight-bit number like the next two limits. Streams print this type as a character, so convert
// it to int before writing it out; sums are computed as int, but wrap at 256 when stored back.
constexpr uint8_t MAX_FUMO_NUM = 10;
constexpr uint8_t MAX_EXTRA_LEVEL = 100;
constexpr uint8_t MAX_EXTRA_SKILL_LEVEL = 50;
constexpr int32_t MAX_BOOK_USE_NUM = 1000;
constexpr int32_t TOTAL_PLAY_NUM = 1000;
constexpr int32_t MAX_FUWEN_SHOP_ITEM_LEVEL = 6;
constexpr int32_t SECRET_SHOP_REFRESH_PRICE = 100;
constexpr int32_t PAY_FOR_FATEFRUIT_NEED_DIAMOND = 5000;
constexpr int32_t MAX_LUCKY_FRUIT_NUM = 10;
constexpr int32_t LUCKY_FRUIT_LUCK_NUM = 500;
constexpr int32_t MAX_CHICKEN_NUM = 10000;
constexpr int32_t DROGRAN_BLOOD_HP_NUM = 10;
constexpr int32_t MAX_BLOOD_HP = 100000;
// One hour; TimeToString shows it as "01:00:00".
constexpr int32_t HUAWEI_GIFT_WAIT_TIME = 3600; // seconds
constexpr int32_t MAX_ADVERTISING_NUM = 10;

// Objects, bind points and bones of models; fixed words.
constexpr const char* BIND_BP_L_Weapon = "BP_L_Weapon";
constexpr const char* BIND_BP_R_Weapon = "BP_R_Weapon";
constexpr const char* BIND_BP_L_Hand = "BP_L_Hand";
constexpr const char* BIND_BP_R_Hand = "BP_R_Hand";
// The blank is part of the name. GetBone compares the body's own name in full, so a shortened or
// differently spelled form does not match it.
constexpr const char* BONE_Spine = "Bip01 Spine";
constexpr const char* BONE_Bip01 = "Bip01";

// Assets.
constexpr const char* ASSETBUNDLE_PATH_CAMERA_EFFECT_SHELTER = "resources/effect/camera/camera_yun.x";
constexpr const char* ASSETBUNDLE_PATH_GUANGMU = "resources/effect/other/other_guangmu.x";
constexpr const char* ASSETBUNDLE_PATH_CHUANSONG2 = "resources/cardbackground/prefab/building/chuansongmen2.x";
constexpr const char* ASSETBUNDLE_PATH_RAIN = "resources/effect/other/weather_rain.x";
constexpr const char* ASSETBUNDLE_PATH_SNOW = "resources/effect/other/weather_snow.x";
// A folder and not an asset, unlike the paths above: the file name has to be appended. Two of
// these constants cannot be joined with +, as both are pointers; make one a std::string first or
// use engine::Concat.
constexpr const char* ASSETBUNDLE_PATH_FOG_PASS = "resources/effect/texture/";

// Icon folders and the first loading picture.
constexpr const char* DEFUALT_ITEM_ICON_PATH = "resources/uiresources/texture/itemicon/";
constexpr const char* DEFUALT_PARTNER_ICON_PATH = "resources/uiresources/texture/headicon/";
constexpr const char* AVATAR_SKILL_ICON_PATH = "resources/uiresources/texture/skillicon/";
constexpr const char* DEFUALT_PUBLIC_ICON_PATH = "resources/uiresources/texture/public/";
constexpr const char* DEFUALT_TAROT_ICON_PATH = "resources/uiresources/texture/tarot/";
// The parent of the five icon folders above. All six end in a slash, so a file name can follow
// directly.
constexpr const char* DEFUALT_TEXTURE_PATH = "resources/uiresources/texture/";
// A bare name, without folder or extension, in contrast to the asset paths above.
constexpr const char* LOADING_DEFAULT_TEXTURE = "loading_01";

// Colours of materials.
constexpr engine::Color MATERIAL_COLOR_HARD_GOLD{0.7961f, 0.8078f, 0.0078f, 1};
constexpr engine::Color MATERIAL_COLOR_HARD_BLUE{0.0745f, 0.1569f, 1, 1};

// Sprites by quality: entry i belongs to quality i + 1. Clamp the index to the array.
inline constexpr std::array ITEM_FRAME_NAME{"floor_card_copper1", "floor_card_green1", "floor_card_blue1",
                                            "floor_card_purple1", "floor_card_gold1",  "floor_card_darkgold1",
                                            "floor_card_red",     "floor_card_cyan"};
// The sprite names follow no strict pattern, as the last one lacks the closing 3, so take them
// from the array and do not build them from a colour and a digit.
inline constexpr std::array EQUIP_QULITY_ITEM_ICON{"floor_card_copper3", "floor_card_green3", "floor_card_blue3",
                                                   "floor_card_purple3", "floor_card_gold3",  "floor_card_darkgold3",
                                                   "floor_card_red3",    "floor_card_cyan"};
// The length comes from the entries, so limit the index with size() and not with a written 8.
// Subtract 1 from the quality as a signed number: 0 gives -1, which turns into a huge index if it
// is converted before clamping.
inline constexpr std::array EQUIP_QULITY_ITEM_FROOL{
    "floor_small_copper1", "floor_small_green1",    "floor_small_blue1", "floor_small_purple1",
    "floor_small_gold1",   "floor_small_darkgold1", "floor_small_red",   "floor_small_cyan"};
// Its colour words differ from the arrays above, white for copper and orange for darkgold, but the
// positions mean the same qualities. GetQualityColor is indexed by the quality itself, so an index
// for this array is one too low there.
inline constexpr std::array TRANSFORM_QUALITY_FLOOR{"transfer_white",  "transfer_green", "transfer_blue",
                                                    "transfer_purple", "transfer_gold",  "transfer_orange",
                                                    "transfer_red",    "transfer_cyan"};

} // namespace game::DEFINE
