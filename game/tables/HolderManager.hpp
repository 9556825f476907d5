// The registry of all static tables: HolderManager::m_ItemHolder.GetStaticInfo(id) is the way to any row.
//
// Who looks into a row includes the header of its table too: ScreenTables, ItemTables, CharacterTables, SkillTables,
// BuffTables, EffectTables, ScriptTables, StageTables or ProgressTables.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

class AnyHolder;

class HolderManager {
public:
    static class GUITextHolder& m_GUITextHolder;
    static class AudioHolder& m_AudioHolder;
    static class ParticleHolder& m_ParticleHolder;
    static class PanelHolder& m_PanelHolder;
    static class SceneHolder& m_SceneHolder;
    static class SceneInfoHolder& m_SceneInfoHolder;
    static class PlayerHolder& m_PlayerHolder;
    static class MonsterModelHolder& m_MonsterModelHolder;
    static class MonsterHolder& m_MonsterHolder;
    static class ItemHolder& m_ItemHolder;
    static class PetHolder& m_PetHolder;
    static class PetModelHolder& m_PetModelHolder;
    static class SkillHolder& m_SkillHolder;
    static class ActionHolder& m_ActionHolder;
    static class BuffHolder& m_BuffHolder;
    static class AttrHolder& m_AttrHolder;
    static class BaseAIHolder& m_BaseAIHolder;
    static class ExtraAIHolder& m_ExtraAIHolder;
    static class CameraHolder& m_CameraHolder;
    static class DropObjectHolder& m_DropObjectHolder;
    static class ScriptHolder& m_ScriptHolder;
    static class EquipHolder& m_EquipHolder;
    static class EquipModelHolder& m_EquipModelHolder;
    static class PetSkillHolder& m_PetSkillHolder;
    static class TechHolder& m_TechHolder;
    static class SkillUpHolder& m_SkillUpHolder;
    static class SkillEffectHolder& m_SkillEffectHolder;
    static class AuraHolder& m_AuraHolder;
    static class UIEffectHolder& m_UIEffectHolder;
    static class UISceneHolder& m_UISceneHolder;
    static class ExtraSkillHolder& m_ExtraSkillHolder;
    static class TipsHolder& m_TipsHolder;
    static class HomeNPCHolder& m_HomeNPCHolder;
    static class ChallengeHolder& m_ChallengeHolder;
    static class AchieveHolder& m_AchieveHolder;
    static class TarotHolder& m_TarotHolder;
    static class ShopHolder& m_ShopHolder;
    static class MissionHolder& m_MissionHolder;
    static class ForverFightHolder& m_ForverFightHolder;
    static class DropItemHolder& m_DropItemHolder;
    static class LotteryHolder& m_LotteryHolder;
    static class EquipSpecialHolder& m_EquipSpecialHolder;
    static class XilianHolder& m_XilianHolder;
    static class JewelHolder& m_JewelHolder;
    static class MercenaryHolder& m_MercenaryHolder;
    static class GodRoadHolder& m_GodRoadHolder;
    static class ReliceHolder& m_ReliceHolder;
    static class ReliceTechHolder& m_ReliceTechHolder;
    static class SceneStoryHolder& m_SceneStoryHolder;
    static class TalkHolder& m_TalkHolder;
    static class OpenHolder& m_OpenHolder;
    static class RandomEventHolder& m_RandomEventHolder;
    static class SecretShopHolder& m_SecretShopHolder;
    static class TanxianHolder& m_TanxianHolder;
    static class MainStoryHolder& m_MainStoryHolder;
    static class FirstRechargeHolder& m_FirstRechargeHolder;
    static class SignInHolder& m_SignInHolder;
    static class SuitHolder& m_SuitHolder;
    static class CollectHolder& m_CollectHolder;
    static class CollectLockHolder& m_CollectLockHolder;
    static class MapBuffHolder& m_MapBuffHolder;
    static class FuwenHolder& m_FuwenHolder;
    static class TransformHolder& m_TransformHolder;
    static class SpecialWeaponHolder& m_SpecialWeaponHolder;
    static class WeaponAttrHolder& m_WeaponAttrHolder;
    static class SponsorShopHolder& m_SponsorShopHolder;
    static class GiftHolder& m_GiftHolder;
    static class GuideHolder& m_GuideHolder;
    static class TriggerHolder& m_TriggerHolder; // those of the current stage, bound anew for each

    struct Table {
        std::string key;    // the bundle is "resources/staticdata/" + key + ".brio3d"
        std::string holder; // class name: "ItemHolder"
        AnyHolder* table;
    };
    // The tables that are read at start, in this order: all but the triggers.
    static const std::vector<Table>& AssetDict();
    // The start-up table by the class name of its holder, or nullptr.
    static AnyHolder* Find(std::string_view holder);
};

} // namespace game
