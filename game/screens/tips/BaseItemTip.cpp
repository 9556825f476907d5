/*
 * Fills one card for an item or a piece of equipment, from the top down. SetItemDetail resets the
 * card, looks the id up in the item and equipment tables, lets ShowItem or ShowEquip fill it, then
 * sizes the background and places the panel. The methods that add lines, texts or blocks share
 * m_height: they put their part at that depth and grow it by the room taken. So the order of calls
 * is the order on the card, and a part that doesn't grow m_height would be overlapped by the next.
 */
#include "game/screens/tips/BaseItemTip.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/screens/tips/TipComponents.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"

#include <set>

namespace game {

using engine::Concat;

namespace {

// The heights below are in the panel's own units. Scale shrinks the whole panel, so it matters
// again only where the card is measured against the screen.
constexpr float Scale = 0.8f;
constexpr float HeadHeight = 150;
constexpr float LineHeight = 30;
constexpr float TextGap = 20;
constexpr float Edge = 10;

// Lessons are dear: also what the skill does.
std::string About(const ItemContent& row) {
    const std::string text = row.DescribeID != 0 ? Common::GetText(row.DescribeID) : "";
    // For anything but a lesson the id stays 0, as it does when the argument is no number. Without
    // a skill row for the id, the plain description is returned.
    const int32_t skillUpID =
        row.ScriptID == eItemUseType::LearnSkill ? engine::ParseInt32(row.ScriptArg).value_or(0) : 0;
    const SkillUpContent* const skill = HolderManager::m_SkillUpHolder.GetStaticInfo(skillUpID);
    return skill ? Concat(text, "\n", SkillManager::GetSkillDesArgs(*skill, 1)) : text;
}

} // namespace

BaseItemTip::BaseItemTip(std::string panel)
    : BaseMediator(std::move(panel),
                   {EquipTipComponent::Component, ItemTipComponent::Component, SuitTipComponent::Component}) {}

// Runs before any card is filled: the suit blocks differ in height, so the grid is turned off and
// AddSuits places them itself. The shard skill block may be missing from a panel, which is why its
// users test the pointer.
void BaseItemTip::AddEvent() {
    Panel()->SetLocalScale(engine::Vector3(Scale));
    m_suitComonent->DisableGrid();
    m_extraSkillTrans = FindChild("tip/power");
}

void BaseItemTip::Release() {
    BaseMediator::Release();
    m_dynamicComponent->ClearItem();
    m_suitComonent->ClearItem();
}

// The panel is reused from item to item, so all optional parts are emptied or hidden first and the
// fill methods only turn on what they need.
void BaseItemTip::SetItemDetail(const Item& item, const Place& place) {
    m_height = HeadHeight;
    m_dynamicComponent->ClearItem();
    m_suitComonent->ClearItem();
    // An item fills just the first of these labels; without the reset, the other two would keep
    // the text of equipment shown before.
    for (CLabel* const text : {&*lab_itemdes, &*lab_ExtraSkill2, &*lab_fumo}) {
        text->SetText("");
    }
    for (CElementBase* const part : std::initializer_list<CElementBase*>{&*spr_question, &*tex_jewel, &*spr_hole}) {
        part->SetActive(false);
    }
    if (m_extraSkillTrans) {
        m_extraSkillTrans->SetActive(false);
    }

    const int32_t id = item->ItemID();
    if (const ItemContent* const row = ItemRow(id)) {
        ShowItem(item, *row);
    }
    if (const EquipContent* const row = EquipRow(id)) {
        ShowEquip(item, *row);
    }
    m_dynamicComponent->RepositionNow();

    // The width stays as it is. With two lines and nothing else the height is 150 + 2 * 30 + 10 =
    // 220. This has to come before the placing, which reads the size back.
    spr_tipsBg->SetSpriteSize({spr_tipsBg->GetSpriteSize().x, m_height + Edge});
    PutBesidePointer(place);
}

// All that are shown together stay on the screen.
void BaseItemTip::PutBesidePointer(const Place& place) {
    const engine::Vector2 size = spr_tipsBg->GetSpriteSize() * Scale;
    const float edge = UIManager::GetInst().GetScreenSize().x / 2;
    engine::Vector3 position = Common::GetTipsPos(size.x, size.y, place.posIndex);
    const float left = position.x - static_cast<float>(place.posIndex - place.first) * size.x;
    const float right = position.x + static_cast<float>(place.last - place.posIndex + 1) * size.x;
    position.x += std::max(-edge - left, 0.0f) - std::max(right - edge, 0.0f);
    Panel()->SetLocalPosition(position);
}

// --- an item ---

void BaseItemTip::ShowItem(const Item& item, const ItemContent& row) {
    ShowHead(row.Key, Common::GetText(row.Name), row.Quality);
    if (row.CanSave) {
        ShowLevel(row.Level);
    } else {
        lab_level->SetText(""); // money and the like are for everybody
    }
    ShowPrice(ItemManager::GetInst().SellPrice(item));
    if (row.Sort == eItemType::Map) {
        AddMapLines(*item, row);
    }
    // An empty name means that the item's use gives no line, and no room is taken.
    if (const AttrTexts::Line use = ItemTipComponent::UseLine(row.ScriptID, row.ScriptArg); !use.name.empty()) {
        AddLine(use);
    }
    AddText(*lab_itemdes, About(row));
}

// The map's own effect comes first, as words without a value, then one line for each attribute. An
// id without a table row still takes a blank line, so m_height and the list stay in step.
void BaseItemTip::AddMapLines(const ItemData& map, const ItemContent& row) {
    const SkillUpContent* const effect = HolderManager::m_SkillUpHolder.GetStaticInfo(row.ExtraArg);
    AddLine({effect ? Common::GetText(effect->Des) : "", ""});
    for (int32_t i = 0; i < map.ItemAttrCount(); ++i) {
        const engine::Ref<ItemAttr> attribute = map.GetItemAttr(i);
        const MapBuffContent* const change = HolderManager::m_MapBuffHolder.GetStaticInfo(attribute->Key());
        AddLine(change ? AttrTexts::OfMap(*change, attribute->Value()) : AttrTexts::Line());
    }
}

// --- a piece of equipment ---

void BaseItemTip::ShowEquip(const Item& item, const EquipContent& row) {
    const bool isFound = item->ItemAttrCount() > 0; // what a shop or chest promises has no attributes yet
    const std::string level = isFound ? ItemLook::Level(*item) : Concat("Lv.", row.UseLevel);
    ShowHead(row.Key, Concat(Common::GetText(row.Name), " ", level), item->Quality());
    ShowLevel(row.UseLevel);
    // A price of 0 makes ShowPrice hide caption, number and coin.
    ShowPrice(isFound ? ItemManager::GetInst().SellPrice(item) : 0);
    ItemLook::ShowHole(*item, *tex_jewel, *spr_hole);
    spr_question->SetActive(!isFound);

    // Attributes are listed by rising Key, whatever order the piece holds them in.
    item->SortItemAttr([](const ItemAttr& a, const ItemAttr& b) { return a.Key() < b.Key(); });
    for (int32_t i = 0; i < item->ItemAttrCount(); ++i) {
        const engine::Ref<ItemAttr> attribute = item->GetItemAttr(i);
        EquipTipComponent(m_dynamicComponent->AddItem(EquipTipComponent::Component), attribute->Key(),
                          attribute->Value());
        m_height += LineHeight;
    }
    AddSpecials(*item, row);
    AddSuits(item);
    if (item->FumoNum() > 0) {
        AddText(*lab_fumo, Concat(Common::GetText(Texts::Enchanted), ":", int32_t{item->FumoNum()}, " / ",
                                  int32_t{DEFINE::MAX_FUMO_NUM}));
    }
}

// Hallows show their first extra skill as a block of its own with name and description; other
// types show it as plain text in the description label. An id without a row gives an empty text,
// which takes no room.
void BaseItemTip::AddSpecials(const ItemData& equip, const EquipContent& row) {
    const auto describe = [](int32_t special) {
        const EquipSpecialContent* const effect = HolderManager::m_EquipSpecialHolder.GetStaticInfo(special);
        return effect ? Common::GetText(effect->Desc) : "";
    };
    if (row.EquipType == eEquipType::Hallows) {
        AddShardSkill(equip.ExtraSkill());
    } else {
        AddText(*lab_itemdes, describe(equip.ExtraSkill()));
    }
    AddText(*lab_ExtraSkill2, describe(equip.ExtraSkill2()));
}

void BaseItemTip::AddShardSkill(int32_t extraSkill) {
    constexpr float CaptionHeight = 30; // it stands above the block
    const ExtraSkillContent* const skill = HolderManager::m_ExtraSkillHolder.GetStaticInfo(extraSkill);
    if (!skill || !m_extraSkillTrans) {
        return;
    }
    // The caption's room is added before the block is placed, because the block's origin lies
    // below its caption. From m_height 210 the block goes to -240; a description 60 high at y -40
    // then adds 60 + 40 + 20, so the next part starts at 360.
    m_height += CaptionHeight;
    m_extraSkillTrans->SetActive(true);
    engine::Transform& place = m_extraSkillTrans->GetTransform();
    place.SetLocalPosition({place.LocalPosition().x, -m_height, 0});
    lab_extraSkill->SetText(Common::GetText(Texts::ShardSkill));
    lab_extraSkillName->SetText(Common::GetText(skill->Name));
    lab_extraSkillDes->SetText(Common::GetTextS(skill->CurrentDesc, skill->CurrentDescArg));
    m_height += lab_extraSkillDes->LabelSize().y - lab_extraSkillDes->LocalPosition().y + TextGap;
}

// Of a piece that is worn all worn parts count, of another one only itself.
void BaseItemTip::AddSuits(const Item& equip) {
    std::vector<int32_t> owned{equip->ItemID()};
    // MyAvatarData is tested first, so Hero() isn't asked while there is no avatar.
    if (Player().MyAvatarData && Hero().IsEquip(equip)) {
        owned.clear();
        for (const Item& worn : Hero().EquipData()) {
            owned.push_back(worn->ItemID());
        }
    }
    m_suitComonent->SetLocalPosition({0, -m_height, 0});
    float height = 0;
    std::set<uint8_t> shown;
    for (const auto& [id, suit] : HolderManager::m_SuitHolder.GetDict()) {
        // Several suit rows may share a SuitType; the insert fails for the second, so just the
        // first matching row in table order is shown.
        if (std::ranges::count(suit.EquipList, equip->ItemID()) == 0 || !shown.insert(suit.SuitType).second) {
            continue;
        }
        std::vector<int32_t> parts = suit.EquipList;
        // Keeps the suit's parts that are owned: of the list {1, 2, 3} with 2 and 3 worn, {2, 3}
        // goes to the block.
        std::erase_if(parts, [&](int32_t part) { return std::ranges::count(owned, part) == 0; });
        CPanel& block = m_suitComonent->AddItem(SuitTipComponent::Component);
        block.SetLocalPosition({0, -height, 0});
        // SetSuitInfo returns the height it used. Blocks are placed relative to the component, so
        // a local height is summed and added to m_height once at the end.
        height += SuitTipComponent(block).SetSuitInfo(suit, parts);
    }
    m_height += height;
}

// --- parts of the card ---

void BaseItemTip::ShowHead(int32_t itemID, const std::string& name, uint8_t quality) {
    lab_itemName->SetText(name);
    lab_itemName->SetColor(Common::GetQualityColor(quality));
    UITool::LoadIconTexture(*itemTexture, UITool::IconOf(itemID), eResType::ItemOrEquip, true);
    UITool::ShowQuality(*itemquality, *itemqualitybg, quality);
}

// Red when the hero's level is below the needed one; an equal level is enough. Without an avatar
// it stays white.
void BaseItemTip::ShowLevel(int32_t needed) {
    const bool isTooLow = Player().MyAvatarData && Hero().Level() < needed;
    lab_level->SetText(Concat(Common::GetText(Texts::Level), needed));
    lab_level->SetColor(isTooLow ? engine::Color{1, 0, 0, 1} : engine::Color{1, 1, 1, 1});
}

void BaseItemTip::ShowPrice(int32_t gold) {
    const bool hasPrice = gold > 0;
    lab_price_key->SetText(hasPrice ? Common::GetText(Texts::SellsFor) : "");
    lab_price->SetText(hasPrice ? engine::ToText(gold) : "");
    spr_goldIcon->SetActive(hasPrice);
}

void BaseItemTip::AddLine(const AttrTexts::Line& line) {
    ItemTipComponent(m_dynamicComponent->AddItem(ItemTipComponent::Component), line);
    m_height += LineHeight;
}

// The text is set even when empty, which clears the label, but only a text with content is stacked
// and takes up room.
void BaseItemTip::AddText(CLabel& label, const std::string& text) {
    label.SetText(text);
    if (!text.empty()) {
        Stack(label, m_height, TextGap);
    }
}

} // namespace game
