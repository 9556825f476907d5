/*
 * Hands the battle's answers to the layers below it, which know only the slots of effectsPort and
 * featuresPort. Each slot gets a small function that looks up the scene, the hero or the script
 * manager when it is called, and passes the request on. Nothing is asked of the battle while the
 * slots are being filled.
 */
#include "game/battle/ConnectBattle.hpp"

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/effects/EffectsPort.hpp"
#include "game/features/FeaturesPort.hpp"

namespace game {

void ConnectBattle() {
    // The return type is spelled out so that the actor found is handed on as an EffectTarget, all
    // that the effects need to know of it.
    effectsPort.BattleScene.GetNpc = [](uint32_t index) -> EffectTarget* {
        return BattleScene::GetInst().GetNpc(index);
    };
    featuresPort.BattleScene.BattleType = [] { return BattleScene::GetInst().BattleType; };
    featuresPort.BattleScene.UpdateMercenaryCard = [] {
        // Looked up on each call, since there may be no mercenary; then the request is dropped.
        if (Mercenary* const mercenary = BattleScene::GetInst().GetMercenary()) {
            mercenary->UpdateMercenaryCard();
        }
    };
    featuresPort.BattleScene.UpdateMercenaryLevel = [] {
        if (Mercenary* const mercenary = BattleScene::GetInst().GetMercenary()) {
            mercenary->UpdateLevel();
        }
    };
    // Scripts and passive skills are numbered with signed values in the slots but unsigned ones in
    // the battle, hence the casts here and below.
    featuresPort.ScriptManager.RequestScript = [](int32_t scriptID) {
        ScriptManager::RequestScript(static_cast<uint32_t>(scriptID));
    };
    auto& hero = featuresPort.Avatar;
    hero.GetHp = [] { return Avatar::GetInst().Health().GetHp(); };
    hero.GetMaxHp = [] { return Avatar::GetInst().Health().GetMaxHp(); };
    // The check is made at the time of the call, so health set while the hero is dead is ignored
    // rather than kept for later.
    hero.SetHp = [](int64_t hp) {
        if (!Avatar::GetInst().IsDead()) { // a new level does not raise the dead
            Avatar::GetInst().Health().SetHp(hp);
        }
    };
    hero.AddHp = [](int64_t hp) { Avatar::GetInst().Health().AddHp(hp); };
    hero.GetMp = [] { return Avatar::GetInst().Health().GetMp(); };
    hero.GetMaxMp = [] { return Avatar::GetInst().Health().GetMaxMp(); };
    hero.SetMp = [](int32_t mp) { Avatar::GetInst().Health().SetMp(mp); };
    hero.AddMp = [](int32_t mp) { Avatar::GetInst().Health().AddMp(mp); };
    hero.UpdateOriginCard = [](const stCharacterCard& card) { Avatar::GetInst().UpdateOriginCard(card); };
    hero.ResetJewelSkillList = [](const auto& skills) { Avatar::GetInst().ResetJewelSkillList(skills); };
    hero.ResetEquipSkillList = [](const auto& skills) { Avatar::GetInst().ResetEquipSkillList(skills); };
    hero.ResetPhypleMapBuff = [] { Avatar::GetInst().ResetPhypleMapBuff(); };
    hero.UpdateEquipExtraSkill = [] { Avatar::GetInst().UpdateEquipExtraSkill(); };
    hero.AddUnActiveSkill = [](int32_t skillUpID, int32_t level) {
        Avatar::GetInst().Passives().AddUnActiveSkill(static_cast<uint32_t>(skillUpID), level);
    };
    hero.RemoveUnActiveSkill = [](int32_t skillUpID) {
        Avatar::GetInst().Passives().RemoveUnActiveSkill(static_cast<uint32_t>(skillUpID));
    };
    // Unlike the slot of ScriptManager above, this one runs the script with the hero as its actor.
    // IsInVain below asks about the same pair of script and hero.
    hero.RequestScript = [](int32_t scriptID) {
        ScriptManager::RequestScript(static_cast<uint32_t>(scriptID), Avatar::GetInst());
    };
    hero.IsInVain = [](int32_t scriptID) {
        return ScriptManager::IsInVain(static_cast<uint32_t>(scriptID), Avatar::GetInst());
    };
}

} // namespace game
