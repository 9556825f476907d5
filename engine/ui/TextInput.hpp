// A line of text that the player types.
#pragma once

#include "engine/ui/Label.hpp"
#include "engine/ui/Listeners.hpp"
#include "engine/ui/TouchListener.hpp"

#include <functional>
#include <string>

namespace engine {

class TextInput final : public Component, public Control {
public:
    const std::string& Value() const { return m_value; }
    void SetValue(const std::string& value); // what its rules do not allow is left out

    Listeners<> onSubmit; // the return key, or leaving the field
    Listeners<> onChange;
    Listeners<> onClick;         // with anybody here a tap calls them instead of starting to type
    static TextInput* Current(); // whose notice is being told

    int MaxChars() const { return m_maxChars; } // 0: any number
    void SetMaxChars(int characters) { m_maxChars = characters; }

    enum class Type : uint8_t { Standard, Automatic, Password };
    void SetType(Type type); // a password is shown as stars

    enum class Validation : uint8_t { None, Integer, Float, Alphanumeric, Username, Name };
    void SetValidation(Validation validation) { m_validation = validation; }
    // Answers with the character to put in at the position, or with 0 for none. Wins over the kind above.
    using Validator = std::function<char32_t(const std::string& text, size_t position, char32_t typed)>;
    void SetValidator(Validator validator) { m_validator = std::move(validator); }

    bool Selected() const { return m_selected; } // the player types here
    void SetSelected(bool selected);
    Label* GetLabel() const { return m_label.Get(); }

    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnPress(bool down) override;
    void OnDrag(Vector2 pixels) override;
    void OnSelect(bool selected) override;
    static void Describe(Fields& fields);

private:
    void Insert(const std::string& text);
    void Show();
    void Tell(Listeners<>& listeners);
    void TakeKeys();
    size_t OffsetUnderFinger() const;

    std::string m_value;
    std::string m_hint; // shown while it is empty
    int m_hintTextId = 0;
    int m_maxChars = 0;
    Type m_type = Type::Standard;
    Validation m_validation = Validation::None;
    Validator m_validator;
    Ref<Label> m_label;
    Ref<Widget> m_caret;
    Ref<Widget> m_selection; // behind the chosen letters
    Ref<Widget> m_frame;     // its focused look
    Color m_textColor;
    Color m_hintColor{0.62f, 0.66f, 0.78f, 1};
    size_t m_caretOffset = 0; // bytes
    size_t m_selectionStart = 0;
    bool m_selected = false;
    double m_caretTime = 0;
};

} // namespace engine
