/*
 * Shows one tarot card and plays its movements. A card either lies face up from the start
 * (ShowTurned) or flies in face down (FlyIn) and waits for a tap. The tap tells TarotManager,
 * turns the card in two halves with the face put on between them, lists the effects and then calls
 * m_onTurned. Two things decide whether a tap counts: m_tweenPositionFinished, and whether
 * label_open is showing, which doubles as the mark that it is this card's turn.
 */
#include "game/screens/tarot/TarotComponent.hpp"

#include "game/core/Common.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/tarot/TarotTexts.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Vector3;
using Tween = engine::Tween;
using Curve = AnimationCurveTool::CurveBaseType;

namespace {

constexpr float Distance = 310; // from card to card
constexpr Vector3 Outside{1024, 0, 0};
constexpr float HalfTurn = 0.3f;        // seconds
constexpr uint32_t SuitGlow = 10002710; // UIEffectContent

// A card can have several effects, each a record of its own with the same TarotID.
std::vector<engine::Ref<TarotData>> EffectsOf(int32_t tarotID) {
    std::vector<engine::Ref<TarotData>> effects;
    std::ranges::copy_if(Account().TarotData(), std::back_inserter(effects),
                         [tarotID](const auto& effect) { return effect->TarotID() == tarotID; });
    return effects;
}

} // namespace

TarotAttrComponent::TarotAttrComponent(CPanel& panel, const engine::Ref<TarotData>& data) : WidgetHolder(panel) {
    if (CLabel* const label = panel.Get<CLabel>("(Label)attr")) {
        label->SetText(TarotTexts::Describe(*data));
        label->GetTweenAlpha().Begin(label->ElementObj(), 0, 1, 0.2f, 0);
    }
}

TarotComponent::TarotComponent(CPanel& panel, int32_t tarotID, int index, Handler<> onTurned)
    : WidgetHolder(panel), m_panel(panel), m_nTarotID(tarotID), m_index(index), m_onTurned(std::move(onTurned)) {
    btn_item->SetClickDelegate([this] { OnClickItem(); });
}

// The resting place: cards 0, 1 and 2 lie at x = 0, 310 and 620.
Vector3 TarotComponent::Place() const {
    return {static_cast<float>(m_index) * Distance, 0, 0};
}

// m_tweenPositionFinished stays false here, so taps on a card that was turned earlier do nothing,
// not even a refusal.
void TarotComponent::ShowTurned() {
    SetTarotInfo();
    SetAttr();
    m_panel.SetLocalPosition(Place());
    PingPong();
}

void TarotComponent::FlyIn(bool bOpen) {
    constexpr float Seconds = 0.6f;
    constexpr float Delay = 0.2f;
    UITool::LoadIconTexture(*tex_icon, "floor_card_back", eResType::Public);
    spr_side->SetActive(false);
    label_name->SetText("");
    SetCanOpen(bOpen);
    m_panel.SetLocalPosition(Outside);
    auto& flight = m_panel.GetTweenPosition();
    // Cards come one after another: card 2 sets off after 0.4 seconds and lands at 1.0.
    flight.Begin(m_panel.ElementObj(), Outside, Place(), Seconds, static_cast<float>(m_index) * Delay, Curve::SubCurve,
                 Tween::Easing::EaseIn);
    // Floating uses the panel's position tween too, so it has to wait until the flight is over.
    // Taps count from here on.
    flight.SetFinishDelegate([this] {
        m_tweenPositionFinished = true;
        PingPong();
    });
}

// Floats between its place and 8 units below it, without end. Each card starts half a second after
// its left neighbour, so they don't move in step.
void TarotComponent::PingPong() {
    constexpr float Seconds = 2;
    constexpr float Delay = 0.5f;
    m_panel.GetTweenPosition().Begin(m_panel.ElementObj(), Place(), Place() - Vector3(0, 8, 0), Seconds,
                                     static_cast<float>(m_index) * Delay, Curve::SubCurve, Tween::Easing::EaseIn,
                                     Tween::Style::PingPong);
}

void TarotComponent::SetCanOpen(bool bOpen) {
    label_open->SetActive(bOpen);
    if (bOpen) {
        label_open->GetTweenAlpha().Begin(label_open->ElementObj(), 1, 0.5f, 1, 0, Curve::ConstantCurve,
                                          Tween::Easing::Linear, Tween::Style::PingPong);
    }
}

// --- its face ---

void TarotComponent::SetTarotInfo() {
    const TarotContent* const row = HolderManager::m_TarotHolder.GetStaticInfo(m_nTarotID);
    if (!row) {
        return;
    }
    label_name->SetText(TarotTexts::Name(*row));
    label_open->SetActive(false);
    spr_side->SetActive(true);
    UITool::LoadIconTexture(*tex_icon, row->Icon, eResType::Tarot);
    // A reversed card is the same picture upside down, by a negative height.
    tex_icon->SetLocalScale({1, row->Isinvert ? -1 : 1, 1});
}

void TarotComponent::SetAttr() {
    m_attrList.Show(EffectsOf(m_nTarotID));
    UpdateMultiAttr();
}

void TarotComponent::UpdateMultiAttr() {
    const auto effects = EffectsOf(m_nTarotID);
    const auto isStronger = [](const auto& effect) { return effect->Multiple() > 1; };
    // The list is filled only by SetAttr, so an empty one means that the card is still face down,
    // and its effects must not be given away. Without a multiple above 1 there is nothing to add
    // either.
    if (m_attrList.empty() || std::ranges::none_of(effects, isStronger)) {
        return;
    }
    m_attrList.Show(effects);
    // This runs again whenever a card is turned, so the old glow is released first and there is
    // never a second one on top.
    tex_icon->ReleaceParticle();
    tex_icon->CreateParticle(SuitGlow, [](CUIEffectLoading& glow) {
        glow.EffectObj()->GetTransform().SetLocalScale({1.35f, 1.7f, 1}); // as large as the card
    });
}

// --- turning it ---

void TarotComponent::OnClickItem() {
    if (!m_tweenPositionFinished) {
        return;
    }
    if (!label_open->IsActive()) {
        Refuse(Texts::NotThisCardsTurn);
        return;
    }
    // Blocks further taps during the turn. Nothing sets it again afterwards, so a card can be
    // turned once only.
    m_tweenPositionFinished = false;
    constexpr int32_t Card = 1203; // AudioContent
    CMusicManager::GetInst().CreateUISound(Card);
    TarotManager::GetInst().TurnCard(m_nTarotID);
    auto& turn = btn_item->GetTweenRotation();
    // The first half stops at 90 degrees, where the card is seen edge-on and the change of picture
    // goes unnoticed. The second half goes back to 0 rather than on to 180, which would show the
    // face mirrored.
    turn.Begin(btn_item->ElementObj(), {0, 0, 0}, {0, 90, 0}, HalfTurn, 0, Curve::ConstantCurve);
    turn.SetFinishDelegate([this] { OnRotationFinished(); });
}

void TarotComponent::OnRotationFinished() {
    SetTarotInfo();
    auto& turn = btn_item->GetTweenRotation();
    turn.Begin(btn_item->ElementObj(), {0, 90, 0}, {0, 0, 0}, HalfTurn, 0, Curve::ConstantCurve);
    // The effects are listed before the handler is told, because the handler has all cards call
    // UpdateMultiAttr, which passes over cards with an empty list.
    turn.SetFinishDelegate([this] {
        SetAttr();
        m_onTurned();
    });
}

} // namespace game
