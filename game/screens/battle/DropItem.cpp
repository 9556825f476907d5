/*
 * Shows a dropped item as a card that moves in two flights. Create makes the panel and attaches a
 * DropItem to its object, Rise sends it from the place of the drop to a spot near the hero, and
 * OnRiseFinished sends it to the corner, where it is removed. Each flight begins when the former
 * one's finish delegate fires.
 */
#include "game/screens/battle/DropItem.hpp"

#include "engine/base/Random.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Vector3;
using Curve = AnimationCurveTool::CurveBaseType;
using Easing = engine::Tween::Easing;

namespace {

FlywordMediator& Screen() {
    return FlywordMediator::GetInst();
}

} // namespace

void DropItem::Create(Vector3 npcPosition, const engine::Ref<ItemData>& item) {
    // With the screen closed no card is made; the item itself is not touched here.
    if (!Screen().IsOpen()) {
        return;
    }
    CPanel& panel = Screen().DropItems().AddItem(EquipComponent::Component);
    if (engine::Object* const object = panel.ElementObj()) {
        auto& card = object->Add<DropItem>();
        card.m_card = std::make_unique<EquipComponent>(panel, 0);
        card.m_card->SetEquipInfo(item);
        card.Rise(panel, npcPosition);
    }
}

void DropItem::Rise(CPanel& panel, Vector3 npcPosition) {
    constexpr float Scale = 0.6f;
    constexpr float Seconds = 0.6f;
    constexpr float FromHero = 3; // metres, towards whoever dropped it
    m_panel = &panel;
    panel.SetLocalScale({Scale, Scale, 1});

    // Up to one metre of scatter on both ground axes, so that several drops do not cover each
    // other.
    const Vector3 aside(engine::Random::Between(0.0f, 1.0f), 0, engine::Random::Between(0.0f, 1.0f));
    Screen().UpdatePosition(
        panel, Common::GetRayPosition(Avatar::GetInst().Body().GetPosition(), npcPosition, FromHero) + aside);
    // The tween works in local positions. The panel is therefore put at its goal for a moment to
    // read the goal off, then moved back to the start.
    const Vector3 target = panel.LocalPosition();
    Screen().UpdatePosition(panel, npcPosition);
    panel.GetTweenPosition().Begin(panel.ElementObj(), panel.LocalPosition(), target, Seconds, 0, Curve::SubCurve,
                                   Easing::EaseOut);
    panel.GetTweenPosition().SetFinishDelegate([this] { OnRiseFinished(); });
}

void DropItem::OnRiseFinished() {
    constexpr float Seconds = 2;
    constexpr float Fading = 1; // the last of them
    const Vector3 here = m_panel->LocalPosition();
    // The same trick for the corner: go there, read the local position, return.
    m_panel->SetPosition({0, 0});
    const Vector3 corner = m_panel->LocalPosition();
    m_panel->SetLocalPosition(here);
    m_panel->GetTweenPosition().Begin(m_panel->ElementObj(), here, corner, Seconds, 0, Curve::AddCurve, Easing::EaseIn);
    // The delegate holds the panel itself and not this component, which sits on the object being
    // removed.
    m_panel->GetTweenPosition().SetFinishDelegate([panel = m_panel] { Screen().DropItems().RemoveItem(panel.Get()); });
    // Waits 2 - 1 = 1 second and fades during the next, so the fade ends together with the flight.
    m_card->FadeOut(Seconds - Fading, Fading);
}

} // namespace game
