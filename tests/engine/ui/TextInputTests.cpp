/*
 * Drives a text field with simulated fingers and keys and checks its value, the label that shows
 * it and the hint for an empty field. The fixture builds a framed label and hands it to the input
 * by name, the way stored data would. Keys reach the field only after a tap has selected it, so
 * tests that type tap first. SetValue needs no tap, yet it is filtered by the same settings the
 * rule tests change.
 */
#include "engine/ui/TextInput.hpp"

#include "engine/base/Data.hpp"
#include "tests/engine/ui/FingerTest.hpp"

using namespace engine;

namespace {

class TextInputTest : public FingerTest {
protected:
    TextInputTest() {
        PictureBox& frame = AddWidget<PictureBox>(*m_panel, {0, 0}, 200, 56);
        frame.FitCollider();
        Label& label = AddObject("label", frame.GetObject(), {-90, 0}).Add<Label>();
        label.SetPivot(Pivot::CenterLeft);
        label.SetSize(180, 40);
        label.SetFont(TestFont());
        label.SetText("your code");
        m_input = &frame.GetObject().Add<TextInput>();
        // The reader starts from the frame's object, so the child called "label" has to exist
        // before the field is read.
        FieldReader reader{&frame.GetObject()};
        m_input->Kind().fields.Read(m_input.Get(), "label", Data("label"), reader);
        EXPECT_TRUE(reader.faults.empty());
        m_input->onChange.Add(*m_input, "test", [this] { ++m_changes; });
        Pass(0.03f);
    }
    static void Type(const std::string& text) {
        Input::Type(text);
        Pass(0.03f);
    }
    // Gives "" when there is no child "hint", when it is inactive and when its text is empty, so a
    // test cannot tell these apart. The fixture makes no such child; the input does.
    std::string Hint() const {
        const Object* const hint = m_input->GetObject().Child("hint");
        return hint && hint->Active() ? hint->Get<Label>()->Text() : "";
    }
    Ref<TextInput> m_input;
    // Counts tellings, not letters: "灯x" typed in one go adds 1.
    int m_changes = 0;
};

} // namespace

TEST_F(TextInputTest, TypesWhereTheCaretStands) {
    // Nothing is selected yet, so these letters are lost and do not count as a change.
    Type("unheard");
    EXPECT_EQ(m_input->Value(), "");
    Tap({0, 0});
    EXPECT_TRUE(m_input->Selected());
    EXPECT_EQ(Hint(), "your code");
    Type("灯x");
    // One step left passes only the x, so the next letters land between 灯 and x.
    Press("Left");
    Type("[-]");
    EXPECT_EQ(m_input->Value(), "灯[-]x");
    EXPECT_EQ(m_input->GetLabel()->Text(), "灯[-]x");
    EXPECT_EQ(Hint(), "");
    // The caret stands behind "]". Delete takes the x, Home and Delete take 灯, End and Backspace
    // take "]", which leaves "[-". Three removals and two typings make the five changes.
    Press("Delete");
    Press("Home");
    Press("Delete");
    Press("End");
    Press("Backspace");
    EXPECT_EQ(m_input->Value(), "[-");
    EXPECT_EQ(m_changes, 5);

    int submitted = 0;
    // Adds 1 only if Current() is this input while the listener runs.
    m_input->onSubmit.Add(*m_input, "test", [&] { submitted += TextInput::Current() == m_input.Get(); });
    Press("Return");
    EXPECT_EQ(submitted, 1);
    EXPECT_FALSE(m_input->Selected());
}

TEST_F(TextInputTest, ChosenLettersAreReplaced) {
    m_input->SetValue("lantern");
    Tap({0, 0});
    Input::Key("Left Shift", true);
    // With Shift held, Home chooses from the caret back to the first letter. The caret stood at
    // the end, so "a" replaces the whole word.
    Press("Home");
    Input::Key("Left Shift", false);
    Type("a");
    EXPECT_EQ(m_input->Value(), "a");

    m_input->SetValue("WWWW");
    const float letter = TestFont()->Advance('W') * 22;
    // Pressed behind the first W and dragged behind the third, the finger chooses the middle two.
    // Cutting them leaves the first and the fourth.
    Finger(true, {-90 + letter, 0});
    Finger(true, {-90 + 3 * letter, 0});
    Finger(false, {-90 + 3 * letter, 0});
    Input::Key("Left Ctrl", true);
    Press("X");
    Input::Key("Left Ctrl", false);
    EXPECT_EQ(m_input->Value(), "WW");
    EXPECT_EQ(Input::Clipboard(), "WW");
}

TEST_F(TextInputTest, RulesDecideWhatIsLetIn) {
    using enum TextInput::Validation;
    struct Case {
        TextInput::Validation validation;
        const char* typed;
        const char* value;
    };
    // A letter that breaks the rule is dropped and the rest go on: Integer keeps only the leading
    // minus, Float only the first point. Username also lowers capitals. Name drops the leading
    // space, joins double ones and sets capitals after a space or an apostrophe.
    for (const Case& each : {Case{None, "a\tb\n", "ab"},
                             {Integer, "-1-2.5x", "-125"},
                             {Float, "1.2.3", "1.23"},
                             {Alphanumeric, "a-B 3灯", "aB3"},
                             {Username, "An na7", "anna7"},
                             {Name, " anna  o'NEIL 灯7", "Anna O'Neil 灯"}}) {
        m_input->SetValidation(each.validation);
        m_input->SetValue(each.typed);
        EXPECT_EQ(m_input->Value(), each.value) << each.typed;
    }
    m_input->SetValidation(None);
    // The limit counts letters, not bytes: 灯 alone takes three bytes in UTF-8.
    m_input->SetMaxChars(2);
    m_input->SetValue("灯火温");
    EXPECT_EQ(m_input->Value(), "灯火");
    // The validator sees the text so far and returns the letter to put in: a at place 0 becomes b,
    // then b at place 1 becomes c.
    m_input->SetValidator(
        [](const std::string& text, size_t place, char32_t typed) { return text.size() == place ? typed + 1 : 0; });
    m_input->SetValue("ab");
    EXPECT_EQ(m_input->Value(), "bc");
    m_input->SetPassword(true);
    EXPECT_EQ(m_input->GetLabel()->Text(), "**");
}

TEST_F(TextInputTest, LongTextsShowTheCaretsEnd) {
    const std::string text(60, 'm');
    Tap({0, 0});
    Type(text + "!");
    EXPECT_TRUE(m_input->GetLabel()->Text().ends_with("m!"));
    EXPECT_LE(m_input->GetLabel()->Measure(m_input->GetLabel()->Text()).x, 180);
    // With the caret at the start the label is given the whole text again, not only the part
    // around the end.
    Press("Home");
    EXPECT_EQ(m_input->GetLabel()->Text(), text + "!") << "from the first letter; the label cuts the rest off";
}

TEST_F(TextInputTest, AClickListenerTakesTheTap) {
    int clicks = 0;
    m_input->onClick.Add(*m_input, "test", [&] { ++clicks; });
    Tap({0, 0});
    Tap({0, 0});
    EXPECT_EQ(clicks, 2);
    EXPECT_FALSE(m_input->Selected());
}
