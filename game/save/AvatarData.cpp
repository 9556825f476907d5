/*
 * Holds the lists of what one hero owns and has learned, and changes them together with their
 * saved form. Load fills them through the same add methods that the game uses, with saving
 * switched off. Runes and god road nodes are no record lists: they are read as a whole, changed as
 * a copy and written back as a whole.
 */
#include "game/save/AvatarData.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/save/SavePort.hpp"

namespace game {

void AvatarData::Load() {
    m_equipData.Load([this](const auto& item) { AddEquip(item, false); });
    m_itemData.Load([this](const auto& item) { AddItem(item, false); });
    // AddSkill also filters here: of two saved skills with the same SkillUpID only the first is
    // taken.
    m_skillData.Load([this](const auto& skill) { AddSkill(skill, false); });
    m_shopData.Load([this](const auto& item) { AddShopItem(item, false); });
    m_skillShopData.Load([this](const auto& skill) { AddShopSkill(skill, false); });
    m_mercenaryData.Load([this](const auto& mercenary) { AddMercenary(mercenary, false); });
    m_mercenaryShopData.Load([this](const auto& offer) { AddMercenaryShop(offer, false); });
    m_secretShopData.Load([this](const auto& offer) { AddSecretShopItem(offer, false); });
    m_tanxianData.Load([this](const auto& entry) { AddTanxianItem(entry, false); });
    m_collectData.Load([this](const auto& monster) { AddCollect(monster, false); });
    // Not through AddExtraAttr, which would make a new record and save it.
    m_extraAttr.Load([this](const auto& bonus) { m_extraAttr.Add(bonus, false); });
    m_fuwenShopData.Load([this](const auto& item) { AddFuwenShopItem(item, false); });
}

// --- lists ---

void AvatarData::AddItem(const Item& item, bool save) {
    // Add is told not to save, because the bag is written through SaveItem, which passes its own
    // argument to Save.
    m_itemData.Add(item, false);
    if (save) {
        SaveItem();
    }
}

void AvatarData::RemoveItem(const Item& item, bool save, bool deleteKey) {
    // The bag is written only if Remove reports success. Without deleteKey the record's own data
    // stays, as an item may just move to another list, such as what is worn.
    if (m_itemData.Remove(item, deleteKey ? Entries::Go : Entries::Stay, false) && save) {
        SaveItem();
    }
}

void AvatarData::AddSkill(const Skill& skill, bool save) {
    // An empty reference is ignored. Skills are compared by SkillUpID, so a second record of a
    // known one is not added.
    if (skill && !m_skillData.Find([&](const auto& known) { return known.SkillUpID() == skill->SkillUpID(); })) {
        m_skillData.Add(skill, save);
    }
}

void AvatarData::RemoveMercenary(const Mercenary& mercenary, bool save) {
    if (m_mercenaryData.Remove(mercenary, Entries::Go, save)) {
        // One that was paid for may wait for the free slot. Not now: whoever removes this one may walk the list.
        BrioCallBackManager::GetInst().AddCallBack(0, [] { savePort.AvatarDataManager.GiveHeldGoods(); });
    }
}

AvatarData::Exploration AvatarData::GetTanxianData(int32_t tanxianID) const {
    return m_tanxianData.Find([&](const auto& entry) { return entry.TanxianID() == tanxianID; });
}

AvatarData::Monster AvatarData::GetCollectData(int32_t collectID) const {
    return m_collectData.Find([&](const auto& monster) { return monster.CollectID() == collectID; });
}

// --- runes, god road, lasting bonuses ---

void AvatarData::AddActiveFuwen(int32_t id) {
    std::vector<int32_t> active = FuwenList();
    // A rune that is already active causes no write.
    if (std::ranges::find(active, id) == active.end()) {
        active.push_back(id);
        FuwenList = active;
    }
}

// Nothing is written when the rune was not active.
bool AvatarData::RemoveFuwen(int32_t id) {
    std::vector<int32_t> active = FuwenList();
    if (std::erase(active, id) == 0) {
        return false;
    }
    FuwenList = active;
    return true;
}

AvatarData::GodRoad AvatarData::GetGodRoadData() const {
    GodRoad nodes;
    // Kept in a local variable, since the pieces are views into this text and must not outlive it.
    const std::string text = m_godRoadData();
    for (const std::string_view piece : engine::Split(text, '$')) {
        const auto parts = engine::Split(piece, '~');
        // Pieces that do not begin with a number are skipped. "1001~1$1002~0$" gives 1001 as
        // learned and 1002 as not learned; a missing mark also means not learned.
        if (const auto id = engine::ParseInt32(parts[0])) {
            nodes[*id] = parts.size() > 1 && parts[1] == "1";
        }
    }
    // Added after the saved nodes, so the start node is there even when nothing was saved yet.
    nodes.Add(DEFINE::GOD_ROAD_START_ID, true);
    return nodes;
}

// Replaces the whole saved text and keeps the order of the nodes, which GetGodRoadData relies on.
void AvatarData::SaveGodRoadData(const GodRoad& nodes) {
    std::string text;
    for (const auto& [id, learned] : nodes) {
        text += engine::Concat(id, learned ? "~1$" : "~0$");
    }
    m_godRoadData = text;
}

int32_t AvatarData::GetExtraAttr(int32_t attribute) const {
    const auto bonus = m_extraAttr.Find([&](const auto& each) { return each.Key() == attribute; });
    return bonus ? bonus->Value() : 0;
}

void AvatarData::AddExtraAttr(int32_t attribute, int32_t value) {
    if (const auto known = m_extraAttr.Find([&](const auto& each) { return each.Key() == attribute; })) {
        // Values add up: 5 and then -2 leave 3. The list gains no record here, so only the value
        // changes, and a record stays even when its sum is 0.
        known->Value += value;
        return;
    }
    const auto bonus = MakeRecord<AttrData>();
    // The key is cut to a byte, so attributes must lie between 0 and 255: 300 would become 44, and
    // a search for 300 would not find it.
    bonus->Key = static_cast<uint8_t>(attribute);
    bonus->Value = value;
    // Added last, so that the record is complete when the list is saved.
    m_extraAttr.Add(bonus, true);
}

} // namespace game
