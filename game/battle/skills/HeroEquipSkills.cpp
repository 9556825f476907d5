// Skills that the hero has from what he wears: relics of the hallows, special pieces and complete suits.
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Dragonshard.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

// Makes a shard for one power and hands it to the scene. Init comes first, so the shard has its
// index and place before the list or the scene knows of it.
void BaseBattlePlayer::AddShard(const ExtraSkillContent& row) {
    constexpr uint32_t ShardType = 11000001;
    auto made = std::make_unique<Dragonshard>(row, *this);
    made->Init({.scene = CurrBattleScene(),
                .index = CurrBattleScene()->GetEmptyIndex(),
                .npcType = ShardType,
                .group = NpcGroup(),
                .level = Level(),
                .sort = eNpcSort::Dragonshard,
                .tag = DEFINE::UNTAGGED_OBJECT_TAG,
                .position = Body().GetPosition()});
    // The reference is taken while made still owns the shard. After the move into the scene
    // made.get() would be nullptr.
    m_DragonshardList.emplace_back(made.get());
    if (Body().Model()) {
        made->BindParentTransfrom();
    }
    CurrBattleScene()->AddNpc(std::move(made));
}

// Brings shards and passive skills into line with what is worn now. The pieces are read first,
// then shards are matched, then complete suits add their skills, and last comes the removal of
// what neither a piece nor a suit grants any more.
void BaseBattlePlayer::UpdateEquipExtraSkill() {
    std::vector<const ExtraSkillContent*> powers;
    std::vector<int32_t> granted;
    std::vector<int32_t> worn;
    int32_t redOnes = 0;
    for (const auto& item : Hero().EquipData()) {
        const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(item->ItemID());
        if (row && row->EquipType == eEquipType::Hallows && item->ExtraSkill() != 0) {
            if (const auto* const power = HolderManager::m_ExtraSkillHolder.GetStaticInfo(item->ExtraSkill())) {
                powers.push_back(power);
            }
        }
        const EquipSpecialContent* const special =
            row ? HolderManager::m_EquipSpecialHolder.GetStaticInfo(item->ExtraSkill2()) : nullptr;
        if (special && special->SpecialType == eEquipSpecialType::ExtraSkillUp) {
            ResetEquipUnactiveSkill(*special, granted, 1);
        }
        redOnes += item->Quality() >= eItemQuality::Red ? 1 : 0;
        worn.push_back(item->ItemID());
    }
    // The exchange empties the member list, which is filled again inside the loop, so nothing is
    // pushed into the list being walked. Rows are compared by address, and a power that finds its
    // shard leaves powers, so the loop below makes shards just for the rest.
    for (const engine::Ref<Dragonshard>& shard : std::exchange(m_DragonshardList, {})) {
        if (shard && std::erase(powers, &shard->Row()) > 0) {
            m_DragonshardList.push_back(shard); // it rests on, whatever else has changed
        } else if (shard) {
            CurrBattleScene()->RemoveNpc(shard->Index());
        }
    }
    for (const ExtraSkillContent* const power : powers) {
        AddShard(*power);
    }
    for (const auto& [key, suit] : HolderManager::m_SuitHolder.GetDict()) {
        const auto complete = std::ranges::count_if(
            suit.EquipList, [&](int32_t piece) { return std::ranges::find(worn, piece) != worn.end(); });
        // complete counts the listed pieces that are worn: with NeedNum 4 and a list of six, four
        // of them are enough. With fewer, an empty list takes the place of the suit's own.
        for (const int32_t id : complete >= suit.NeedNum ? suit.SuitSpecialList : IntList()) {
            const EquipSpecialContent* const special = HolderManager::m_EquipSpecialHolder.GetStaticInfo(id);
            // The number of pieces that are red or better becomes the level, so three of them give
            // level 3. With none the skill is not granted, and is lost below if the hero had it.
            if (special && special->SpecialType == eEquipSpecialType::EachRedEquipExtra && redOnes > 0) {
                ResetEquipUnactiveSkill(*special, granted, redOnes);
            } else if (special && special->SpecialType == eEquipSpecialType::ExtraSkillUp) {
                ResetEquipUnactiveSkill(*special, granted, 1);
            }
        }
    }
    // This has to wait until pieces and suits have both filled granted, or skills of a suit would
    // be taken for lost.
    std::erase_if(m_extraSkill2List, [&](int32_t skill) {
        const bool lost = std::ranges::find(granted, skill) == granted.end();
        if (lost) {
            Passives().RemoveUnActiveSkill(static_cast<uint32_t>(skill));
        }
        return lost;
    });
}

// One that it has keeps its level.
void BaseBattlePlayer::ResetEquipUnactiveSkill(const EquipSpecialContent& special, std::vector<int32_t>& granted,
                                               int32_t level) {
    if (special.SpecialArgs.empty()) {
        return;
    }
    const int32_t skill = special.SpecialArgs[0];
    // Noted before the early return, since a skill that the hero keeps would otherwise count as
    // lost in UpdateEquipExtraSkill.
    granted.push_back(skill);
    if (std::ranges::find(m_extraSkill2List, skill) != m_extraSkill2List.end()) {
        return;
    }
    // Listed only when it was really added, so that a later update takes away just what came from
    // here.
    if (Passives().AddUnActiveSkill(static_cast<uint32_t>(skill), level)) {
        m_extraSkill2List.push_back(skill);
    }
    const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skill);
    for (const int32_t script : row ? row->BornScriptID : IntList()) {
        if (script != 0) {
            ScriptManager::RequestScript(static_cast<uint32_t>(script), *this, {.srcNpc = this});
        }
    }
}

} // namespace game
