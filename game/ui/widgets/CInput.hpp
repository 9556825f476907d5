// "(Input)": a line of text that the player types.
#pragma once

#include "engine/ui/TextInput.hpp"
#include "game/ui/widgets/CElementBase.hpp"

namespace game {

class CInput final : public CElementBase {
public:
    std::string Text() const override;
    void SetText(const std::string& text) override;

    void SetSubmitDelegate(Handler<CInput&> onSubmit);
    void SetChangeDelegate(Handler<CInput&, std::string> onInputChange);
    void SetClickDelegate(Handler<CInput&> onClick); // a tap then calls it instead of starting to type
    void RemoveClickDelegate();

    int MaxChars() const;
    void SetMaxChars(int characters);
    void SetValidator(engine::TextInput::Validator validator);
    void SetInputValidator(engine::TextInput::Validation validation);
    void SetIsPassword(bool password);

    engine::TextInput* MyInput() const { return Component(m_uiInput); }

private:
    mutable engine::Ref<engine::TextInput> m_uiInput;
};

} // namespace game
