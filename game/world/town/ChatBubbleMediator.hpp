// What somebody says, in a bubble over the head. It grows, can be read for a while and goes by itself.
#pragma once

#include "game/ui/panels/BillboardMediator.hpp"

namespace game {

class ChatBubbleMediator : public BillboardMediator, public SingletonObject<ChatBubbleMediator> {
public:
    ChatBubbleMediator() : BillboardMediator("panel_ui_chat_case", "(DynamicComponent)chat_case", {Component}) {}

    // In the place of what the same one said before. The bubble follows the speaker.
    void AddChatBobble(engine::Object& speaker, const std::string& text);

    void LateUpdate() override;
    void Release() override;

private:
    static constexpr const char* Component = "component_chatcase";
    struct Bubble {
        engine::Ref<engine::Object> speaker;
        engine::Ref<CPanel> panel;
    };
    void Grow(CPanel& bubble, const std::string& text);
    void Shrink(CPanel& bubble);
    void RemoveBubble(CPanel& bubble);

    std::vector<Bubble> m_bubbles;
};

} // namespace game
