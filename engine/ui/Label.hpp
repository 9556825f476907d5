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

    // A caption from the game's table of texts, shown until somebody sets a text.
    using TextSource = std::function<std::string(int id)>;
    static void SetTextSource(TextSource source);
    static void ReloadCaptions(); // after the language has changed

    const Ref<Font>& GetFont() const { return m_font; }
    void SetFont(Ref<Font> font); // without one nothing shows
    int FontSize() const { return m_fontSize; }
    void SetFontSize(int size);

    enum class Overflow : uint8_t {
        Clamp,        // lines that do not fit are left out
        Shrink,       // a smaller font
        ResizeHeight, // the widget becomes as high as its lines need
        ResizeFreely, // as wide as well, without wrapping
    };
    void SetOverflow(Overflow overflow);
    enum class Alignment : uint8_t { Pivot, ToLeft, ToMiddle, ToRight }; // the first: as the pivot stands
    void SetAlignment(Alignment alignment);
    void SetMaxLines(int lines);                // 0: any number
    int SpacingX() const { return m_spacingX; } // between letters
    int SpacingY() const { return m_spacingY; } // between lines
    void SetSpacing(int x, int y);
    void SetWrapAtSpaces(bool wrap); // else at any Chinese letter
    void SetTags(bool read);         // off: they are shown as they stand

    enum class Effect : uint8_t { None, Shadow, Outline };
    void SetEffect(Effect effect);
    void SetEffectColor(Color color);
    // A second effect between the first one and the letters.
    void SetPartialEffect(Effect effect);
    void SetPartialEffectColor(Color color);
    void SetGradient(bool on);
    void SetGradientColors(Color top, Color bottom);

    float PrintedFontSize() const; // smaller than the font size when shrunk
    // How large a text would be in this label's font, wrapped at the width; 0: not wrapped.
    Vector2 Measure(const std::string& text, float width = 0) const;

    // For typing: between which letters a point lies, as an offset into the text in bytes, and where the pen stands
    // there.
    size_t OffsetAt(Vector2 localPoint) const;
    Vector2 PenAt(size_t offset) const;

    void MakePixelPerfect() override; // as large as the text
    void SetSize(int width, int height) override;
    void SetPivot(Pivot pivot) override;
    Ref<Texture> GetTexture() const override;
    bool IsText() const override { return true; }
    void OnWake() override;
    static void Describe(Fields& fields);

protected:
    void Fill(Geometry& geometry, const DrawPlace& place) const override;
    void Settle() const override;

private:
    struct Printing;
    struct Rim { // around or behind the letters
        Effect effect = Effect::None;
        Color color{0, 0, 0, 1};
        Vector2 distance{1, 1};
        static void Describe(Fields& fields);
    };
    template <class T>
    void Set(T& member, const T& value); // and has the text laid out again
    void ShowCaption();
    TextStyle Style(float size) const;
    Vector2 TopLeft() const; // of the printed text, from the object
    static void AddRim(const Printing& printing, const Rim& rim);

    std::string m_text;
    int m_caption = 0; // text id
    bool m_ownText = false;
    Ref<Font> m_font;
    int m_fontSize = 22;
    Overflow m_overflow = Overflow::Clamp;
    Alignment m_alignment = Alignment::Pivot;
    int m_maxLines = 0;
    int m_spacingX = 0;
    int m_spacingY = 0;
    bool m_wrapAtSpaces = false;
    bool m_tags = true;
    Rim m_rim;
    Rim m_partialRim;
    bool m_gradient = false;
    Color m_gradientTop;
    Color m_gradientBottom{0.7f, 0.7f, 0.7f, 1};

    mutable TextLayout m_layout;
    mutable float m_printedFontSize = 0;
    mutable bool m_settled = false;
};

} // namespace engine
