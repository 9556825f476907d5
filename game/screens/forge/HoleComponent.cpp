/*
 * Draws one piece of equipment with its hole and jewel, or an empty place. SetItem also ends a
 * running effect, so CreateParticle has to come after it.
 */
#include "game/screens/forge/HoleComponent.hpp"

#include "game/screens/tips/ItemLook.hpp"
#include "game/ui/UITool.hpp"

namespace game {

HoleComponent::HoleComponent(CPanel& panel, Handler<> onTap) : WidgetHolder(panel) {
    UITool::LoadIconTexture(*tex_bg, "floor_partnermelee_countdown", eResType::Public);
    tex_item->SetClickDelegate([onTap = std::move(onTap)] { onTap(); });
    // A new cell starts empty, with hole and jewel hidden.
    SetItem({});
}

void HoleComponent::SetItem(const engine::Ref<ItemData>& item) {
    tex_bg->ReleaceParticle();
    // Without an item there is nothing for ShowHole to read, so the jewel and the hole are
    // switched off here.
    if (!item) {
        tex_item->ResetTexture();
        tex_jewel->SetActive(false);
        spr_hole->SetActive(false);
        return;
    }
    UITool::LoadIconTexture(*tex_item, UITool::IconOf(item->ItemID()), eResType::ItemOrEquip, true);
    ItemLook::ShowHole(*item, *tex_jewel, *spr_hole);
}

void HoleComponent::CreateParticle() {
    constexpr uint32_t Done = 10000703;
    tex_bg->CreateParticle(Done);
}

} // namespace game
