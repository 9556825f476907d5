/*
 * Forwards a text field's value, events and limits to the engine's TextInput. Each method asks
 * MyInput() first: without the component a setter drops what it was given, handlers included, and
 * a getter answers with an empty text or 0. Handlers are wrapped in lambdas that are registered
 * with this widget as their owner.
 */
#include "game/ui/widgets/CInput.hpp"

#include "engine/ui/RecordTransform.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(Input, CInput);

using engine::TextInput;

std::string CInput::Text() const {
    const TextInput* const input = MyInput();
    return input ? input->Value() : std::string();
}

void CInput::SetText(const std::string& text) {
    if (TextInput* const input = MyInput()) {
        input->SetValue(text);
    }
}

void CInput::SetSubmitDelegate(Handler<CInput&> onSubmit) {
    if (TextInput* const input = MyInput()) {
        // The lambda holds a bare `this`, so the widget has to be alive when the event comes.
        input->onSubmit.Add(*this, "", [this, handler = std::move(onSubmit)] { handler(*this); });
    }
}

void CInput::SetChangeDelegate(Handler<CInput&, std::string> onInputChange) {
    if (TextInput* const input = MyInput()) {
        // The text is read when the event fires, not when the handler is set.
        input->onChange.Add(*this, "", [this, handler = std::move(onInputChange)] { handler(*this, Text()); });
    }
}

void CInput::SetClickDelegate(Handler<CInput&> onClick) {
    if (TextInput* const input = MyInput()) {
        input->onClick.Add(*this, "", [this, handler = std::move(onClick)] { handler(*this); });
    }
}

void CInput::RemoveClickDelegate() {
    if (TextInput* const input = MyInput()) {
        // Owner and key have to match those used in SetClickDelegate, or the listener would not be
        // found.
        input->onClick.Remove(*this, "");
    }
}

int CInput::MaxChars() const {
    const TextInput* const input = MyInput();
    // 0 also stands for a missing component.
    return input ? input->MaxChars() : 0;
}

void CInput::SetMaxChars(int characters) {
    if (TextInput* const input = MyInput()) {
        input->SetMaxChars(characters);
    }
}

void CInput::SetValidator(TextInput::Validator validator) {
    if (TextInput* const input = MyInput()) {
        input->SetValidator(std::move(validator));
    }
}

void CInput::SetInputValidator(TextInput::Validation validation) {
    if (TextInput* const input = MyInput()) {
        input->SetValidation(validation);
    }
}

void CInput::SetIsPassword(bool password) {
    if (TextInput* const input = MyInput()) {
        input->SetPassword(password);
    }
}

} // namespace game
