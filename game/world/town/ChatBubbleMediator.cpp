/*
 * Shows a line of speech in a bubble that grows in, stays to be read and fades out. The label's
 * alpha tween drives the stages through its finish delegate: AddChatBobble makes the panel, Grow
 * ends in Shrink, and Shrink ends in RemoveBubble. m_bubbles pairs each panel with its speaker, so
 * that LateUpdate can keep the panel with the speaker or take it away once the speaker is gone.
 */
#include "game/world/town/ChatBubbleMediator.hpp"

#include "game/effects/camera/CCamera.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

namespace {

constexpr float Change = 0.8f; // seconds that it takes to come and to go
constexpr float Reading = 4.8f;

void Resize(CSprite& bubble, engine::Vector2 from, engine::Vector2 to, float delay) {
    bubble.GetTweenWidth().Begin(bubble.ElementObj(), engine::ToInt32(from.x), engine::ToInt32(to.x), Change, delay);
    bubble.GetTweenHeight().Begin(bubble.ElementObj(), engine::ToInt32(from.y), engine::ToInt32(to.y), Change, delay);
}

} // namespace

void ChatBubbleMediator::AddChatBobble(engine::Object& speaker, const std::string& text) {
    // The callback holds a Ref and a copy of the text, so it does not lean on the caller's
    // arguments. A speaker that is gone by then gets no bubble.
    Open([this, who = engine::Ref(&speaker), text] {
        if (!who || !m_pDymComponent) {
            return;
        }
        if (const auto old = std::ranges::find(m_bubbles, who, &Bubble::speaker); old != m_bubbles.end()) {
            RemoveBubble(*old->panel);
        }
        SetCamera(CCamera::GetInst().GetCamera());
        CPanel& bubble = m_pDymComponent->AddItem(Component);
        m_bubbles.push_back({who, &bubble});
        Grow(bubble, text);
    });
}

void ChatBubbleMediator::Grow(CPanel& bubble, const std::string& text) {
    constexpr engine::Vector2 Rim{35, 12};
    auto* const chatLabel = bubble.Get<CLabel>("(Label)left_text");
    auto* const chatSpri = bubble.Get<CSprite>("(Sprite)left_chat");
    if (!chatLabel || !chatSpri) {
        return;
    }
    chatLabel->SetText(text);
    const engine::Vector2 textSize = chatLabel->CalculatePrintedSize();
    const auto spacing = static_cast<float>(chatLabel->MyLabel()->SpacingY());
    chatLabel->SetLocalPosition({-textSize.x / 2, chatLabel->LocalPosition().y, 0});
    chatSpri->SetLocalPosition(chatLabel->LocalPosition() - engine::Vector3(spacing, textSize.y + spacing, 0));
    // The sprite ends a rim larger than the text: a text of 100 by 20 gets a bubble of 135 by 32.
    Resize(*chatSpri, {0, 0}, textSize + Rim, 0);

    chatLabel->SetAlpha(0);
    chatLabel->GetTweenAlpha().Begin(chatLabel->ElementObj(), 0, 1, Change, 0.2f);
    chatLabel->GetTweenAlpha().SetFinishDelegate([this, &bubble] { Shrink(bubble); });
}

void ChatBubbleMediator::Shrink(CPanel& bubble) {
    auto* const chatLabel = bubble.Get<CLabel>("(Label)left_text");
    auto* const chatSpri = bubble.Get<CSprite>("(Sprite)left_chat");
    // The text waits 4.8 s and fades for 0.8 s, so its delegate removes the panel after 5.6 s. The
    // sprite starts 0.2 s behind the text.
    Resize(*chatSpri, chatSpri->GetSpriteSize(), {0, 0}, Reading + 0.2f);
    chatLabel->GetTweenAlpha().Begin(chatLabel->ElementObj(), 1, 0, Change, Reading);
    chatLabel->GetTweenAlpha().SetFinishDelegate([this, &bubble] { RemoveBubble(bubble); });
}

void ChatBubbleMediator::RemoveBubble(CPanel& bubble) {
    std::erase_if(m_bubbles, [&](const Bubble& each) { return each.panel.Get() == &bubble; });
    RemoveItem(&bubble);
}

void ChatBubbleMediator::LateUpdate() {
    // Goes through a copy, because RemoveBubble erases from m_bubbles and would break the
    // iteration over it.
    for (const Bubble& bubble : std::vector(m_bubbles)) {
        if (bubble.speaker) {
            UpdatePosition(*bubble.panel, bubble.speaker->GetTransform().Position());
        } else {
            RemoveBubble(*bubble.panel);
        }
    }
}

void ChatBubbleMediator::Release() {
    BillboardMediator::Release();
    m_bubbles.clear();
    ClearItem();
}

} // namespace game
