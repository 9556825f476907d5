#include "game/battle/ConnectBattle.hpp"

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/effects/EffectsPort.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/save/SavePort.hpp"

namespace game {

void ConnectBattle() {
    effectsPort.BattleScene.GetNpc = [](uint32_t index) -> EffectTarget* { return BattleScene::GetInst().GetNpc(index); };
    savePort.BattleScene.BattleType = [] { return BattleScene::GetInst().BattleType; };
    savePort.BattleScene.UpdateMercenaryCard = [] {
        if (Mercenary* const mercenary = BattleScene::GetInst().GetMercenary()) {
            mercenary->UpdateMercenaryCard();
        }
    };
    featuresPort.BattleScene.UpdateMercenaryLevel = [] {
        if (Mercenary* const mercenary = BattleScene::GetInst().GetMercenary()) {
            mercenary->UpdateLevel();
        }
    };
    featuresPort.ScriptManager.RequestScript = [](int32_t scriptID) {
        ScriptManager::RequestScript(static_cast<uint32_t>(scriptID));
    };
    auto& slots = savePort.Avatar;
    slots.GetHp = [] { return Avatar::GetInst().GetHp(); };
    slots.GetMaxHp = [] { return Avatar::GetInst().GetMaxHp(); };
    slots.SetHp = [](int64_t hp) {
        if (!Avatar::GetInst().IsDead()) { // a new level does not raise the dead
            Avatar::GetInst().SetHp(hp);
        }
    };
    slots.AddHp = [](int64_t hp) { Avatar::GetInst().AddHp(hp, false, nullptr, false); };
    slots.GetMp = [] { return Avatar::GetInst().GetMp(); };
    slots.GetMaxMp = [] { return Avatar::GetInst().GetMaxMp(); };
    slots.SetMp = [](int32_t mp) { Avatar::GetInst().SetMp(mp); };
    slots.AddMp = [](int32_t mp) { Avatar::GetInst().AddMp(mp); };
    slots.UpdateOriginCard = [](const stCharacterCard& card) { Avatar::GetInst().UpdateOriginCard(card); };
    slots.ResetJewelSkillList = [](const auto& skills) { Avatar::GetInst().ResetJewelSkillList(skills); };
    slots.ResetEquipSkillList = [](const auto& skills) { Avatar::GetInst().ResetEquipSkillList(skills); };
    slots.ResetPhypleMapBuff = [] { Avatar::GetInst().ResetPhypleMapBuff(); };

    auto& hero = featuresPort.Avatar;
    hero.UpdateEquipExtraSkill = [] { Avatar::GetInst().UpdateEquipExtraSkill(); };
    hero.AddUnActiveSkill = [](int32_t skillUpID, int32_t level) {
        Avatar::GetInst().Passives().AddUnActiveSkill(static_cast<uint32_t>(skillUpID), level);
    };
    hero.RemoveUnActiveSkill = [](int32_t skillUpID) {
        Avatar::GetInst().Passives().RemoveUnActiveSkill(static_cast<uint32_t>(skillUpID));
    };
    hero.RequestScript = [](int32_t scriptID) {
        ScriptManager::RequestScript(static_cast<uint32_t>(scriptID), Avatar::GetInst());
    };
}

} // namespace game
