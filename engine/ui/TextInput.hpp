// A line of text that the player types. What its label says at first is a hint, seen while the text is empty.
#pragma once

#include "engine/ui/Label.hpp"
#include "engine/ui/Listeners.hpp"
#include "engine/ui/PictureBox.hpp"
#include "engine/ui/TouchListener.hpp"

#include <functional>
#include <string>

namespace engine {

class TextInput final : public Component, public Control, public Teller<TextInput> {
public:
    const std::string& Value() const { return m_value; }
    void SetValue(const std::string& value); // what its rules do not allow is left out
    Listeners<> onChange;
    Listeners<> onSubmit; // the return key
    Listeners<> onClick;  // with anybody here a tap calls them and starts no typing

    int MaxChars() const { return m_maxChars; } // 0: any number
    void SetMaxChars(int characters) { m_maxChars = characters; }
    void SetPassword(bool password); // shown as stars
    enum class Validation : uint8_t { None, Integer, Float, Alphanumeric, Username, Name };
    void SetValidation(Validation validation) { m_validation = validation; }
    // Answers with the character to put in behind so many others, or with 0 for none. Wins over the kinds above.
    using Validator = std::function<char32_t(const std::string& text, size_t place, char32_t typed)>;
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
    char32_t Checked(char32_t typed) const;
    void Put(std::u32string_view typed); // instead of the chosen letters
    void TakeKeys();
    void MoveCaret(size_t place, bool choosing);
    void FollowFinger(bool choosing);
    void TextChanged(); // tells when it really has
    void MakeParts();
    void Show();
    void ShowCaret();

    std::string m_value;
    std::u32string m_text; // the value in letters
    int m_maxChars = 0;
    bool m_password = false;
    Validation m_validation = Validation::None;
    Validator m_validator;
    Ref<Label> m_label;
    Ref<Label> m_hint;       // a copy of the label
    Ref<PictureBox> m_caret; // these two are there while it is selected
    Ref<PictureBox> m_choice;
    size_t m_place = 0;  // of the caret: so many letters stand before it
    size_t m_anchor = 0; // the letters between this and the caret are chosen
    size_t m_first = 0;  // letter that is seen, when there are too many for the label
    bool m_selected = false;
    double m_blinkStart = 0;
};

} // namespace engine
