/*
 * Fills a small panel with an attribute's name, explanation and optional cap, and ties it to a
 * widget's hold gesture. Both callbacks go through the singleton.
 */
#include "game/screens/tips/AttrTipMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/screens/tips/AttrTexts.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/widgets/CTouchable.hpp"

namespace game {

void AttrTipMediator::ShowWhileHeld(CTouchable& widget, int32_t attribute, const std::string& cap) {
    // The cap is copied into the callback, as the caller's string may be gone when the hold
    // begins.
    widget.HoldForTip([attribute, cap] { GetInst().SetAttrInfo(attribute, cap); }, [] { GetInst().Close(); });
}

void AttrTipMediator::SetAttrInfo(int32_t attribute, const std::string& cap) {
    Open([=, this] {
        lab_name->SetText(AttrTexts::OfFighter(attribute, 0).name);
        lab_des->SetText(AttrTexts::Explanation(attribute) +
                         (cap.empty() ? std::string() : "," + Common::GetTextS(Texts::CappedAt, cap)));
        constexpr float Edge = 20;
        // Just the height follows the text: a label 60 high at y -40 gives 60 + 40 + 20 = 120.
        const engine::Vector2 size(spr_tipsBg->GetSpriteSize().x,
                                   lab_des->LabelSize().y - lab_des->LocalPosition().y + Edge);
        spr_tipsBg->SetSpriteSize(size);
        Panel()->SetLocalPosition(Common::GetTipsPos(size.x, size.y, 0));
    });
}

} // namespace game
