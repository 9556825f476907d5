// Wearing equipment, and what it gives.
#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

// Puts equipment on and takes it off, and works out what the worn pieces give. The worn list and
// the bag belong to the hero; no sums are kept here, so queries go through the worn list anew.
// DoEquip and UnEquip move a record between the two lists, keep replaced skills in step through
// ReplaceEquipSpecial and RevertEquipSpecial, and finish with Changed, which spreads the news.
// Questions about special properties go through SpecialOf or the complete suits.
const EquipContent* RowOf(const ItemData& equip) {
    return HolderManager::m_EquipHolder.GetStaticInfo(equip.ItemID());
}

// A ring has two places; a type without a case fits anywhere.
bool Fits(uint8_t equipType, int32_t equipPos) {
    switch (equipType) {
    case eEquipType::Head:
        return equipPos == eEquipPos::Head;
    case eEquipType::Foot:
        return equipPos == eEquipPos::Foot;
    case eEquipType::Ring:
        return equipPos == eEquipPos::Ring1 || equipPos == eEquipPos::Ring2;
    case eEquipType::Necklace:
        return equipPos == eEquipPos::Necklace;
    case eEquipType::Hallows:
        return equipPos == eEquipPos::Hallows;
    default:
        return true;
    }
}

void Changed(const char* news, const engine::Args& args) {
    Player().UpdateAvatarCard();
    UIManager::GetInst().Tell(news, args);
    // The extra skills are refreshed only while a battle is running.
    if (GetCurrentState() == eGameState::Battle) {
        featuresPort.Avatar.UpdateEquipExtraSkill();
    }
}

// --- special properties ---

int32_t Argument(const EquipSpecialContent& special, size_t index = 0) {
    // An argument missing from the table counts as 0 and so adds nothing.
    return index < special.SpecialArgs.size() ? special.SpecialArgs[index] : 0;
}

// The first one of a piece, if it is of that kind. That of Hallows belongs to their shard.
const EquipSpecialContent* SpecialOf(const ItemData& equip, int32_t type) {
    const EquipContent* const row = RowOf(equip);
    // For Hallows ExtraSkill is an id of another table, and looking it up here could hit an
    // unrelated property. 0 stands for none.
    const int32_t id = row && row->EquipType != eEquipType::Hallows ? equip.ExtraSkill() : 0;
    const EquipSpecialContent* const special = HolderManager::m_EquipSpecialHolder.GetStaticInfo(id);
    return special && special->SpecialType == type ? special : nullptr;
}

std::vector<const EquipSpecialContent*> WornSpecials(int32_t type) {
    std::vector<const EquipSpecialContent*> specials;
    for (const auto& equip : Hero().EquipData()) {
        if (const EquipSpecialContent* const special = SpecialOf(*equip, type)) {
            specials.push_back(special);
        }
    }
    return specials;
}

} // namespace

// --- on and off ---

ItemManager::Item ItemManager::GetEquip(int32_t equipPos) const {
    return RecordAt(Hero().EquipData(), equipPos);
}

ItemManager::Item ItemManager::GetBetter(int32_t equipPos) const {
    // Quality decides and level only breaks ties: quality 5 at level 10 beats quality 4 at level
    // 60.
    const auto worth = [](const Item& equip) { return std::pair(equip->Quality(), equip->EquipLevel()); };
    Item best = GetEquip(equipPos);
    bool isBetter = false;
    for (const Item& item : Hero().ItemData()) {
        const EquipContent* const row = IsEquipID(item->ItemID()) ? RowOf(*item) : nullptr;
        // Strictly better is required, so a piece equal to the worn one is not offered. An empty
        // place takes the first that fits.
        if (row && Fits(row->EquipType, equipPos) && row->UseLevel <= Hero().Level() &&
            (!best || worth(item) > worth(best))) {
            best = item;
            isBetter = true;
        }
    }
    return isBetter ? best : Item();
}

bool ItemManager::HasBetter() const {
    using enum eEquipPos::Value;
    return std::ranges::any_of(std::array{Head, Necklace, Ring1, Ring2, Foot, Hallows},
                               [this](int32_t place) { return static_cast<bool>(GetBetter(place)); });
}

bool ItemManager::DoEquip(const Item& item, int32_t equipPos) {
    const EquipContent* const row = item && !IsItemID(item->ItemID()) ? RowOf(*item) : nullptr;
    // Up to the last check nothing has changed, so a refusal needs no undoing.
    if (!row || Hero().IsEquip(item)) {
        return false;
    }
    if (!Fits(row->EquipType, equipPos)) {
        return Refuse(Texts::DoesNotFitThere);
    }
    if (Hero().Level() < row->UseLevel) {
        return Refuse(Common::GetTextS(Texts::NeedsLevel, row->UseLevel));
    }

    const Item old = GetEquip(equipPos);
    // The key stays, because the same record goes on the worn list below.
    RemoveItem(item, true, false); // first: a full bag has a cell for the old piece then
    if (old) {
        // Must come before ReplaceEquipSpecial for the new piece: if both replace the same skill,
        // reverting later would undo what the new one has just done.
        RevertEquipSpecial(*old);
        // This AddEquip puts the old piece into the bag, while that of Hero() below adds to the
        // worn list.
        AddEquip(old);
        Hero().RemoveEquip(old);
    }
    Say(Common::GetTextS(Texts::Equipped, InQualityColor(Common::GetText(row->Name), item->Quality())));
    ReplaceEquipSpecial(*item);
    // Set before the piece joins the worn list, where GetEquip looks it up by its place.
    item->Pos = equipPos;
    item->IsNew = false;
    Hero().AddEquip(item, true);
    Changed(News::DoEquip, {item, old});
    return true;
}

bool ItemManager::UnEquip(const Item& item) {
    if (!item || !RowOf(*item) || !Hero().IsEquip(item)) {
        return false;
    }
    // Noted before the piece moves, for the news at the end.
    const int32_t equipPos = item->Pos();
    RevertEquipSpecial(*item);
    AddEquip(item);
    Hero().RemoveEquip(item);
    Changed(News::UnEquip, {item, equipPos});
    return true;
}

void ItemManager::ReplaceEquipSpecial(const ItemData& equip) {
    if (const EquipSpecialContent* const special = SpecialOf(equip, eEquipSpecialType::SkillReplace)) {
        // Argument 0 is the skill that gives way, argument 1 the one that takes its place;
        // reverting swaps them.
        SkillManager::GetInst().ReplaceSkill(Argument(*special, 0), Argument(*special, 1));
    }
}

void ItemManager::RevertEquipSpecial(const ItemData& equip) {
    const EquipSpecialContent* const special = SpecialOf(equip, eEquipSpecialType::SkillReplace);
    const auto keepsIt = [&](const Item& other) {
        // The piece is still on the worn list at this point and must not count as its own reason
        // to keep the skill. Comparing pointers works because both come from the same table.
        return other->gameDataStr != equip.gameDataStr && SpecialOf(*other, eEquipSpecialType::SkillReplace) == special;
    };
    // With two rings of the same property, taking one off leaves the skill replaced; it returns
    // with the second.
    if (special && std::ranges::none_of(Hero().EquipData(), keepsIt)) {
        SkillManager::GetInst().ReplaceSkill(Argument(*special, 1), Argument(*special, 0));
    }
}

// --- what it gives ---

std::map<int32_t, double> ItemManager::GetEquipAttrValue() const {
    std::map<int32_t, double> sum;
    for (const Item& equip : Hero().EquipData()) {
        for (int32_t i = 0; i < equip->ItemAttrCount(); ++i) {
            const Attr attr = equip->GetItemAttr(i);
            // The same attribute on several pieces adds up: 0.05 and 0.03 give 0.08. A new key
            // starts at 0.
            sum[attr->Key()] += attr->Value();
        }
    }
    return sum;
}

int32_t ItemManager::EquipSpecialAddLevel() const {
    int32_t levels = 0;
    for (const EquipSpecialContent* const special : WornSpecials(eEquipSpecialType::SkillLevel)) {
        levels += Argument(*special);
    }
    for (const EquipSpecialContent* const special : GetSuitSpecials()) {
        // Suits give properties of all kinds, so the kind is checked here; WornSpecials has done
        // that for the pieces.
        levels += special->SpecialType == eEquipSpecialType::SkillLevel ? Argument(*special) : 0;
    }
    return levels;
}

int32_t ItemManager::EquipSpecialAddDrop() const {
    int32_t most = 0;
    for (const EquipSpecialContent* const special : WornSpecials(eEquipSpecialType::DropNum)) {
        // Only the highest counts, unlike skill levels: 10 and 25 give 25, not 35.
        most = std::max(most, Argument(*special));
    }
    return most;
}

std::vector<int32_t> ItemManager::EquipSpecialSkillList() const {
    std::vector<int32_t> skills;
    for (const Item& equip : Hero().EquipData()) {
        const EquipContent* const row = RowOf(*equip);
        // A piece without a row is treated as having an empty list.
        for (const int32_t id : row ? row->EquipSpecialID2 : IntList()) {
            const EquipSpecialContent* const special = HolderManager::m_EquipSpecialHolder.GetStaticInfo(id);
            if (special && special->SpecialType == eEquipSpecialType::ExtraSkillUp) {
                skills.push_back(Argument(*special));
            }
        }
    }
    return skills;
}

std::vector<const EquipSpecialContent*> ItemManager::GetSuitSpecials() const {
    const auto isWorn = [](int32_t equipID) {
        return std::ranges::any_of(Hero().EquipData(), [&](const Item& equip) { return equip->ItemID() == equipID; });
    };
    std::vector<const EquipSpecialContent*> specials;
    for (const auto& [id, suit] : HolderManager::m_SuitHolder.GetDict()) {
        // Counts entries of the suit's list, not worn pieces: two rings with the same id fill one
        // entry. With a NeedNum of 3, any three of five entries complete the suit.
        if (std::ranges::count_if(suit.EquipList, isWorn) < suit.NeedNum) {
            continue;
        }
        for (const int32_t specialID : suit.SuitSpecialList) {
            if (const auto* const special = HolderManager::m_EquipSpecialHolder.GetStaticInfo(specialID)) {
                specials.push_back(special);
            }
        }
    }
    return specials;
}

int32_t ItemManager::EquipSpecialReplaceSkill(int32_t skillUpID) const {
    for (const EquipSpecialContent* const special : WornSpecials(eEquipSpecialType::SkillReplace)) {
        // The first match answers and its result is not looked up again: a property with 101 and
        // 205 turns 101 into 205, even if another one replaces 205.
        if (Argument(*special, 0) == skillUpID) {
            return Argument(*special, 1);
        }
    }
    return skillUpID;
}

} // namespace game
