/*
 * Creates the start-up tables and keeps one list of them, so that code can reach a table by its
 * static member, walk all of them in reading order, or look one up by class name. Each Make call
 * below runs during static initialisation, appends a record to the list and binds a member to the
 * new holder. The holders are filled later through the pointers in that list. Static initialisers
 * in other source files must not use these members, since nothing orders them after this file. The
 * functions at the end read rows or look them up through the members.
 */
#include "game/tables/HolderManager.hpp"

#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"

#include <algorithm>

namespace game {

namespace {

// The list is created on the first call, so the first Make finds it ready. It is held by reference
// to a heap object that is never deleted, so code that runs during program exit can still read it.
std::vector<HolderManager::Table>& Tables() {
    static auto& tables = *new std::vector<HolderManager::Table>();
    return tables;
}

// Allocates the holder and hands out a reference that stays valid for the whole run, as nothing
// here deletes it. Holder must derive from AnyHolder and have a Name(), which becomes the key that
// Find compares.
template <class Holder>
Holder& Make(const char* key) {
    Holder* const holder = new Holder();
    // The values follow the member order of Table: key, holder, table. When the vector grows it
    // moves these records only; the holders stay where they are, so references already bound
    // remain good.
    Tables().push_back({key, holder->Name(), holder});
    return *holder;
}

} // namespace

// Their order here is that of AssetDict.
GUITextHolder& HolderManager::m_GUITextHolder = Make<GUITextHolder>("guitext");
// The key names the bundle and need not resemble the class: this table comes from
// "resources/staticdata/sound.brio3d".
AudioHolder& HolderManager::m_AudioHolder = Make<AudioHolder>("sound");
ParticleHolder& HolderManager::m_ParticleHolder = Make<ParticleHolder>("pixiemodelres");
PanelHolder& HolderManager::m_PanelHolder = Make<PanelHolder>("panel");
SceneHolder& HolderManager::m_SceneHolder = Make<SceneHolder>("map");
SceneInfoHolder& HolderManager::m_SceneInfoHolder = Make<SceneInfoHolder>("mapinfo");
PlayerHolder& HolderManager::m_PlayerHolder = Make<PlayerHolder>("player");
MonsterModelHolder& HolderManager::m_MonsterModelHolder = Make<MonsterModelHolder>("monstermodel");
MonsterHolder& HolderManager::m_MonsterHolder = Make<MonsterHolder>("monster");
ItemHolder& HolderManager::m_ItemHolder = Make<ItemHolder>("item");
PetHolder& HolderManager::m_PetHolder = Make<PetHolder>("pet");
PetModelHolder& HolderManager::m_PetModelHolder = Make<PetModelHolder>("petmodel");
SkillHolder& HolderManager::m_SkillHolder = Make<SkillHolder>("skill");
ActionHolder& HolderManager::m_ActionHolder = Make<ActionHolder>("action");
BuffHolder& HolderManager::m_BuffHolder = Make<BuffHolder>("buff");
AttrHolder& HolderManager::m_AttrHolder = Make<AttrHolder>("attribute");
BaseAIHolder& HolderManager::m_BaseAIHolder = Make<BaseAIHolder>("aibase");
ExtraAIHolder& HolderManager::m_ExtraAIHolder = Make<ExtraAIHolder>("aiex");
CameraHolder& HolderManager::m_CameraHolder = Make<CameraHolder>("camera");
DropObjectHolder& HolderManager::m_DropObjectHolder = Make<DropObjectHolder>("dropobject");
ScriptHolder& HolderManager::m_ScriptHolder = Make<ScriptHolder>("script");
EquipHolder& HolderManager::m_EquipHolder = Make<EquipHolder>("equip");
// EquipContent::ModelLoader joins equipment rows to this table by ModelLoaderKey.
EquipModelHolder& HolderManager::m_EquipModelHolder = Make<EquipModelHolder>("equipmodel");
PetSkillHolder& HolderManager::m_PetSkillHolder = Make<PetSkillHolder>("petskill");
TechHolder& HolderManager::m_TechHolder = Make<TechHolder>("tech");
SkillUpHolder& HolderManager::m_SkillUpHolder = Make<SkillUpHolder>("skillup");
SkillEffectHolder& HolderManager::m_SkillEffectHolder = Make<SkillEffectHolder>("skilleffect");
AuraHolder& HolderManager::m_AuraHolder = Make<AuraHolder>("aura");
UIEffectHolder& HolderManager::m_UIEffectHolder = Make<UIEffectHolder>("uieffect");
UISceneHolder& HolderManager::m_UISceneHolder = Make<UISceneHolder>("uiscene");
ExtraSkillHolder& HolderManager::m_ExtraSkillHolder = Make<ExtraSkillHolder>("extraskill");
TipsHolder& HolderManager::m_TipsHolder = Make<TipsHolder>("tips");
HomeNPCHolder& HolderManager::m_HomeNPCHolder = Make<HomeNPCHolder>("homenpc");
ChallengeHolder& HolderManager::m_ChallengeHolder = Make<ChallengeHolder>("challenge");
AchieveHolder& HolderManager::m_AchieveHolder = Make<AchieveHolder>("achieve");
TarotHolder& HolderManager::m_TarotHolder = Make<TarotHolder>("tarot");
ShopHolder& HolderManager::m_ShopHolder = Make<ShopHolder>("shop");
MissionHolder& HolderManager::m_MissionHolder = Make<MissionHolder>("mission");
ForverFightHolder& HolderManager::m_ForverFightHolder = Make<ForverFightHolder>("forverfight");
DropItemHolder& HolderManager::m_DropItemHolder = Make<DropItemHolder>("dropitem");
LotteryHolder& HolderManager::m_LotteryHolder = Make<LotteryHolder>("lottery");
EquipSpecialHolder& HolderManager::m_EquipSpecialHolder = Make<EquipSpecialHolder>("equipspecial");
XilianHolder& HolderManager::m_XilianHolder = Make<XilianHolder>("xilian");
JewelHolder& HolderManager::m_JewelHolder = Make<JewelHolder>("jewel");
MercenaryHolder& HolderManager::m_MercenaryHolder = Make<MercenaryHolder>("mercenary");
GodRoadHolder& HolderManager::m_GodRoadHolder = Make<GodRoadHolder>("godroad");
ReliceHolder& HolderManager::m_ReliceHolder = Make<ReliceHolder>("relice");
ReliceTechHolder& HolderManager::m_ReliceTechHolder = Make<ReliceTechHolder>("relicetech");
// Two more keys that cannot be derived from the class name: "gamestory" here and "dialogue" for
// TalkHolder below.
SceneStoryHolder& HolderManager::m_SceneStoryHolder = Make<SceneStoryHolder>("gamestory");
TalkHolder& HolderManager::m_TalkHolder = Make<TalkHolder>("dialogue");
OpenHolder& HolderManager::m_OpenHolder = Make<OpenHolder>("open");
RandomEventHolder& HolderManager::m_RandomEventHolder = Make<RandomEventHolder>("randomevent");
SecretShopHolder& HolderManager::m_SecretShopHolder = Make<SecretShopHolder>("secretshop");
TanxianHolder& HolderManager::m_TanxianHolder = Make<TanxianHolder>("tanxian");
MainStoryHolder& HolderManager::m_MainStoryHolder = Make<MainStoryHolder>("mainstory");
FirstRechargeHolder& HolderManager::m_FirstRechargeHolder = Make<FirstRechargeHolder>("firstrecharge");
SignInHolder& HolderManager::m_SignInHolder = Make<SignInHolder>("signin");
SuitHolder& HolderManager::m_SuitHolder = Make<SuitHolder>("suit");
CollectHolder& HolderManager::m_CollectHolder = Make<CollectHolder>("collect");
CollectLockHolder& HolderManager::m_CollectLockHolder = Make<CollectLockHolder>("collectlock");
MapBuffHolder& HolderManager::m_MapBuffHolder = Make<MapBuffHolder>("mapbuff");
FuwenHolder& HolderManager::m_FuwenHolder = Make<FuwenHolder>("fuwen");
TransformHolder& HolderManager::m_TransformHolder = Make<TransformHolder>("transform");
SpecialWeaponHolder& HolderManager::m_SpecialWeaponHolder = Make<SpecialWeaponHolder>("specialweapon");
WeaponAttrHolder& HolderManager::m_WeaponAttrHolder = Make<WeaponAttrHolder>("weaponattr");
SponsorShopHolder& HolderManager::m_SponsorShopHolder = Make<SponsorShopHolder>("sponsorshop");
GiftHolder& HolderManager::m_GiftHolder = Make<GiftHolder>("gift");
GuideHolder& HolderManager::m_GuideHolder = Make<GuideHolder>("guide");
// Made without Make, so it has no bundle key, is absent from AssetDict, and Find("TriggerHolder")
// gives nullptr. The reference cannot be rebound, so each stage's triggers have to go into this
// same object.
TriggerHolder& HolderManager::m_TriggerHolder = *new TriggerHolder();

// Returns the live list, not a copy. The records are const, but their table pointers are not, so a
// caller can fill the holders through them.
const std::vector<HolderManager::Table>& HolderManager::AssetDict() {
    return Tables();
}

// Scans the list for an exact, case-sensitive match with the class name, not the bundle key:
// "ItemHolder" is found, "item" gives nullptr.
AnyHolder* HolderManager::Find(std::string_view holder) {
    const auto found = std::ranges::find(Tables(), holder, &Table::holder);
    return found == Tables().end() ? nullptr : found->table;
}

// Arg is read as pairs of first and last story value, both inclusive. With Arg = [5, 9, 20, 30], 9
// and 20 are open, while 10 falls between the pairs and is closed.
bool OpenContent::IsOpenAt(int32_t mainStory) const {
    // Testing i + 1 rather than subtracting from size() keeps an empty list from wrapping round to
    // a huge unsigned bound. A last value without a partner is ignored.
    for (size_t i = 0; i + 1 < Arg.size(); i += 2) {
        if (mainStory >= Arg[i] && mainStory <= Arg[i + 1]) {
            return true;
        }
    }
    // An empty Arg ends here too: no ranges means closed, not open at all times.
    return false;
}

// Looks the row up on every call. The body stands here because ItemTables.hpp does not include
// HolderManager.
const EquipModelContent* EquipContent::ModelLoader() const {
    return HolderManager::m_EquipModelHolder.GetStaticInfo(ModelLoaderKey);
}
const MonsterModelContent* MonsterContent::ModelLoader() const {
    return HolderManager::m_MonsterModelHolder.GetStaticInfo(ModelLoaderKey);
}
const PetModelContent* PetContent::ModelLoader() const {
    return HolderManager::m_PetModelHolder.GetStaticInfo(ModelLoaderKey);
}

} // namespace game
