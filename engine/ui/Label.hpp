// Text. Sizes and lines are right as soon as the text is set.
#pragma once

#include "engine/ui/Font.hpp"
#include "engine/ui/TextLayout.hpp"
#include "engine/ui/Widget.hpp"

#include <functional>
#include <string>

namespace engine {

class Label final : public Widget {
public:
    const std::string& Text() const { return m_text; }
    void SetText(std::string text); // "\n" is a line break

    // A caption of the game's text table, shown until somebody sets a text. 0: none.
    int TextId() const { return m_textId; }
    static void SetTextSource(std::function<std::string(int id)> source);
    static void ReloadTexts(); // after the language has changed

    const Ref<Font>& GetFont() const { return m_font; }
    void SetFont(Ref<Font> font); // without one nothing shows
    int FontSize() const { return m_fontSize; }
    void SetFontSize(int size);

    enum class Overflow : uint8_t {
        Clamp,        // lines that do not fit are left out
        Shrink,       // a smaller font
        ResizeHeight, // the widget grows and shrinks downwards from its pivot
        ResizeFreely, // both, without wrapping
    };
    Overflow GetOverflow() const { return m_overflow; }
    void SetOverflow(Overflow overflow);
    void SetAlignment(Pivot side); // the widget's pivot at first; only left, middle, right count
    void SetMaxLines(int lines);   // 0: any
    int SpacingX() const { return m_spacingX; }
    int SpacingY() const { return m_spacingY; }
    void SetSpacing(int x, int y);
    void SetWrapAtSpaces(bool wrap); // else at any letter
    void SetTags(bool read);         // off: they are shown as they stand

    enum class Effect : uint8_t { None, Shadow, Outline };
    void SetEffect(Effect effect);
    void SetEffectColor(Color color);
    void SetEffectDistance(Vector2 distance);
    // A second, thinner rim, drawn in the four diagonal directions between the effect and the letters.
    void SetPartialEffect(Effect effect);
    void SetPartialEffectColor(Color color);
    void SetGradient(bool on, Color top = {}, Color bottom = {});

    // Of the text as it is printed now.
    Vector2 PrintedSize() const;
    Vector2 EndPosition() const; // behind the last letter, on its baseline, from the object's position
    // How large a text would be in this label's font and wrap width.
    Vector2 Measure(const std::string& text, float width = 0) const;
    // Byte offset of the letter gap nearest to a point of the label, and where the gap in front of an offset stands.
    size_t OffsetAt(Vector2 localPoint) const;
    Vector2 PointAt(size_t offset) const;

    void MakePixelPerfect() override;
    void SetSize(int width, int height) override;
    Ref<Texture> GetTexture() const override;
    bool IsText() const override { return true; }
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

protected:
    void Fill(Geometry& geometry, Color color) const override;
    void Settle() const override;

private:
    void TextChanged();
    TextStyle Style(float size) const;
    float AlignmentPart() const;
    Vector2 TopLeft() const; // of the printed text

    std::string m_text;
    int m_textId = 0;
    Ref<Font> m_font;
    int m_fontSize = 22;
    Overflow m_overflow = Overflow::Clamp;
    int m_alignment = -1;
    int m_maxLines = 0;
    int m_spacingX = 0;
    int m_spacingY = 0;
    bool m_wrapAtSpaces = false;
    bool m_tags = true;
    Effect m_effect = Effect::None;
    Color m_effectColor{0, 0, 0, 1};
    Vector2 m_effectDistance{1, 1};
    Effect m_partialEffect = Effect::None;
    Color m_partialColor{0, 0, 0, 1};
    bool m_gradient = false;
    Color m_gradientTop;
    Color m_gradientBottom{0.7f, 0.7f, 0.7f, 1};

    mutable TextLayout m_layout;
    mutable float m_printedFontSize = 0;
    mutable bool m_settled = false;
};

} // namespace engine
