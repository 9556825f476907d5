/*
 * Follows the table rows from an id to the asset paths behind it and asks the load queue for them
 * ahead of use. Heroes, monsters and mercenaries lead to skills, skills to actions, and actions to
 * effects and sounds; a missing row ends its branch. Requests go one of two ways: Keep leaves the
 * asset in memory until it is removed, while AddAsset also puts it on the list that ClearAssets
 * works off.
 */
#include "game/core/loading/CLoadingCommon.hpp"

#include "engine/base/Numbers.hpp"
#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/SkillTables.hpp"

#include <set>

namespace game {

namespace {

// Stays in memory until somebody lets go of it; CLoadingBase::AddAsset only until the next loading screen.
void Keep(const std::string& path) {
    // No callback is passed, as nobody needs the asset yet. The last two arguments keep the loaded
    // object but not its bundle.
    LoadHelp::LoadObject("", path, LoadPriority::Normal, nullptr, false, true);
}

std::string AtlasPath(const std::string& name) {
    return engine::Concat("resources/uiresources/atlas/", name, ".x");
}

void PreloadEffects(const ActionContent& action) {
    for (const int32_t effect : Common::GetPlayEffects(action)) {
        CLoadingCommon::PreloadEffect(effect);
    }
}

// One preload: remembers where it has been.
class Preload {
public:
    // Goes down the chain of following skills by recursion. If 1 leads to 2 and 2 back to 1, the
    // second visit to 1 fails at the insert and the recursion ends.
    void Skill(int32_t id) {
        const SkillContent* const skill = HolderManager::m_SkillHolder.GetStaticInfo(id);
        if (!skill || !m_skills.insert(id).second) {
            return;
        }
        CLoadingCommon::PreloadAction(skill->AttackID);
        CLoadingCommon::PreloadAction(skill->DefenceID);
        for (const int32_t next : skill->NextSkill) {
            // Only a skill that names itself is logged; longer circles end silently at the set.
            if (next == id) {
                MyLog::LogError(engine::Concat("PreloadSkill:", id, " error,deadcircle"));
            } else {
                Skill(next);
            }
        }
    }

    // father is the monster that changes into this one, 0 for the first. It serves only to log a
    // change straight back; longer circles end at the set of visited ids.
    void Monster(int32_t id, int32_t father) {
        const MonsterContent* const monster = HolderManager::m_MonsterHolder.GetStaticInfo(id);
        if (!monster || !m_monsters.insert(id).second) {
            return;
        }
        const MonsterModelContent* const model = monster->ModelLoader();
        if (!model) {
            MyLog::DebugLogException(engine::Concat("monstermodel is null,npcid:", id), "");
            return;
        }
        Body(*model, monster->WeaponID, monster->Skilllist);
        for (const int32_t event : monster->AIex) {
            const ExtraAIContent* const change = HolderManager::m_ExtraAIHolder.GetStaticInfo(event);
            if (!change || change->EventType != eExtraAIEvent::Shapeshift) {
                continue;
            }
            // Of the two parts only the first, the monster, is used: "205~3" leads to monster 205.
            // With any other number of parts the event is skipped.
            const std::vector<std::string_view> monsterAndAction = engine::Split(change->EventArg, '~');
            if (monsterAndAction.size() != 2) {
                continue;
            }
            // Text that is no number becomes 0, which for the first monster equals father and so
            // ends in the log.
            const int32_t next = engine::ParseInt32(monsterAndAction[0]).value_or(0);
            if (next == father || next == id) {
                MyLog::LogError("dead circle!!!!!!!!!!!!!!!!");
            } else {
                Monster(next, id);
            }
        }
    }

    // Shared by monsters and mercenaries. The model goes on the list of ClearAssets, while the
    // animation and the weapon's models are kept beyond it.
    void Body(const MonsterModelContent& model, int32_t weapon, const IntList& skills) {
        CLoadingBase::AddAsset(model.Path);
        Keep(model.AniPath);
        CLoadingCommon::PreloadEquip(weapon);
        for (const int32_t skill : skills) {
            Skill(skill);
        }
        CLoadingCommon::PreloadAction(model.DeadActID);
    }

private:
    std::set<int32_t> m_skills;
    std::set<int32_t> m_monsters;
};

} // namespace

void CLoadingCommon::PreloadAvatar(int32_t heroID, bool inBattle) {
    const PlayerContent* const hero = HolderManager::m_PlayerHolder.GetStaticInfo(heroID);
    if (!hero) {
        return;
    }
    Keep(LoadHelp::AnimatorPath(hero->ModelPath));
    // Outside battle only the animator and the weapon's models are asked for, not the hero's own
    // model.
    if (inBattle) {
        CLoadingBase::AddAsset(hero->ModelPath); // or the fight would begin without him
        PreloadSkill(hero->NormalSkill);
        PreloadAction(hero->m_DeadActID);
    }
    PreloadEquip(hero->Weapon);
}

void CLoadingCommon::PreloadMonster(int32_t monsterID) {
    // The visited ids last for this one call. A later call walks the same rows again, and the load
    // queue joins or answers the repeated requests.
    Preload().Monster(monsterID, 0);
}

void CLoadingCommon::PreloadMercenary(int32_t mercenaryID) {
    const MercenaryContent* const mercenary = HolderManager::m_MercenaryHolder.GetStaticInfo(mercenaryID);
    const MonsterModelContent* const model =
        mercenary ? HolderManager::m_MonsterModelHolder.GetStaticInfo(mercenary->ModelID) : nullptr;
    // A model is found only through a mercenary's row, so mercenary cannot be null inside.
    if (model) {
        Preload().Body(*model, mercenary->WeaponID, mercenary->ActiveSkillList);
    }
}

void CLoadingCommon::PreloadSkill(int32_t skillID) {
    Preload().Skill(skillID);
}

void CLoadingCommon::PreloadAction(int32_t actionID) {
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(actionID);
    if (!action) {
        return;
    }
    PreloadEffects(*action);
    if (action->ExtraArgs.size() == 3) { // the last one is an action that follows
        const int32_t id = engine::ParseInt32(action->ExtraArgs[2]).value_or(0);
        // Of the following action only the effects are taken, not its sounds or a follower of its
        // own, so actions that name each other cannot go round in a circle here.
        if (const ActionContent* const next = HolderManager::m_ActionHolder.GetStaticInfo(id)) {
            PreloadEffects(*next);
        }
    }
    for (const int32_t sound : Common::GetSounds(*action)) {
        PreloadSound(sound);
    }
}

void CLoadingCommon::PreloadEquip(int32_t equipID) {
    const EquipContent* const equip = HolderManager::m_EquipHolder.GetStaticInfo(equipID);
    const EquipModelContent* const model = equip ? equip->ModelLoader() : nullptr;
    if (model) {
        for (const std::string& path : model->ModelPath) {
            Keep(path);
        }
    }
}

void CLoadingCommon::PreloadEffect(int32_t particleID) {
    if (const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(particleID)) {
        AddAsset(effect->Path);
    }
}

void CLoadingCommon::PreloadSound(int32_t soundID) {
    if (const AudioContent* const sound = HolderManager::m_AudioHolder.GetStaticInfo(soundID)) {
        AddAsset(sound->Path);
    }
}

void CLoadingCommon::PreloadUIScene(int32_t uiSceneID) {
    if (const UISceneContent* const scene = HolderManager::m_UISceneHolder.GetStaticInfo(uiSceneID)) {
        // Kept rather than added to the list, so ClearAssets does not drop the scene and its
        // lightmap.
        Keep(scene->ScenePath);
        Keep(scene->LightmapPath);
    }
}

void CLoadingCommon::PreloadAtlas(const std::string& name) {
    Keep(AtlasPath(name));
}

void CLoadingCommon::ReleaseEffect(int32_t particleID) {
    if (const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(particleID)) {
        // The path stays on the list of ClearAssets. If the effect is not loaded again,
        // RemoveObject finds no entry there and returns.
        LoadHelp::RemoveObject(effect->Path, true);
    }
}

void CLoadingCommon::ReleaseAtlas(const std::string& name) {
    // Uses the same AtlasPath as PreloadAtlas, so the path matches the entry made there.
    LoadHelp::RemoveObject(AtlasPath(name), true);
}

} // namespace game
