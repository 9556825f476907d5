/*
 * Lays text out late and draws it as textured quads. Setters that bear on the lines go through
 * Set, which marks the layout as stale; Settle then makes it anew when a size, a pen or a picture
 * is asked for, and may change the widget's own size. Whatever reads m_layout or m_printedFontSize
 * therefore has to settle first, mostly by way of TopLeft. Captions come from one source shared by
 * all labels and give way to a text set by hand.
 */
#include "engine/ui/Label.hpp"

#include "engine/base/Text.hpp"
#include "engine/scene/Scene.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(Label);

namespace {

// Shrinking ends here, even if the text still does not fit.
constexpr float SmallestFont = 8;

Label::TextSource& Captions() {
    static Label::TextSource source;
    return source;
}

} // namespace

// --- text ---

template <class T>
void Label::Set(T& member, const T& value) {
    // An equal value costs no new layout.
    if (!(member == value)) {
        member = value;
        m_settled = false;
        Changed();
    }
}

void Label::SetText(std::string text) {
    // Set even when the text stays the same: from now on ShowCaption leaves this label alone.
    m_ownText = true;
    Set(m_text, text);
}

// Labels that already show a caption keep it until ReloadCaptions.
void Label::SetTextSource(TextSource source) {
    Captions() = std::move(source);
}

void Label::ReloadCaptions() {
    for (Label* const label : Scene::GetAll<Label>(Object::Find::All)) {
        label->ShowCaption();
    }
}

void Label::ShowCaption() {
    if (m_caption != 0 && !m_ownText && Captions()) {
        // Through Set and not SetText, which would mark the text as the label's own and shut out
        // later reloads.
        Set(m_text, Captions()(m_caption));
    }
}

void Label::OnWake() {
    ShowCaption();
}

void Label::SetFont(Ref<Font> font) {
    Set(m_font, font);
}

void Label::SetFontSize(int size) {
    Set(m_fontSize, std::max(size, 1));
}

void Label::SetOverflow(Overflow overflow) {
    Set(m_overflow, overflow);
}

void Label::SetAlignment(Alignment alignment) {
    Set(m_alignment, alignment);
}

void Label::SetMaxLines(int lines) {
    Set(m_maxLines, lines);
}

void Label::SetSpacing(int x, int y) {
    Set(m_spacingX, x);
    Set(m_spacingY, y);
}

void Label::SetWrapAtSpaces(bool wrap) {
    Set(m_wrapAtSpaces, wrap);
}

void Label::SetTags(bool read) {
    Set(m_tags, read);
}

// --- looks ---

void Label::SetEffect(Effect effect) {
    // Effects and gradients move no letter, so these setters go through SetLook and leave
    // m_settled as it is.
    SetLook(m_rim.effect, effect);
}

void Label::SetEffectColor(Color color) {
    SetLook(m_rim.color, color);
}

void Label::SetPartialEffect(Effect effect) {
    SetLook(m_partialRim.effect, effect);
}

void Label::SetPartialEffectColor(Color color) {
    SetLook(m_partialRim.color, color);
}

void Label::SetGradient(bool on) {
    SetLook(m_gradient, on);
}

void Label::SetGradientColors(Color top, Color bottom) {
    SetLook(m_gradientTop, top);
    SetLook(m_gradientBottom, bottom);
}

// --- sizes ---

TextStyle Label::Style(float size) const {
    TextStyle style;
    style.size = size;
    style.spacingX = static_cast<float>(m_spacingX);
    style.spacingY = static_cast<float>(m_spacingY);
    style.tags = m_tags;
    style.wrapAtSpaces = m_wrapAtSpaces;
    style.maxLines = m_maxLines;
    // The share of the free width that goes to the left of a line. ToLeft, ToMiddle and ToRight
    // are 1, 2 and 3 and become 0, 0.5 and 1; with Pivot the widget's own pivot gives the share.
    style.alignment = m_alignment == Alignment::Pivot ? PivotPart(GetPivot()).x
                                                      : static_cast<float>(static_cast<int>(m_alignment) - 1) / 2;
    return style;
}

// Const because it fills in what the setters left open, on the first question. Without a font it
// does nothing and the label stays unsettled.
void Label::Settle() const {
    if (m_settled || !m_font) {
        return;
    }
    m_settled = true;
    const bool fixedHeight = m_overflow == Overflow::Clamp || m_overflow == Overflow::Shrink;
    // A width of 0 turns wrapping off.
    const float width = m_overflow == Overflow::ResizeFreely ? 0 : static_cast<float>(m_width);
    const float height = fixedHeight ? static_cast<float>(m_height) : 0;
    m_printedFontSize = static_cast<float>(m_fontSize);
    m_layout = TextLayout(*m_font, m_text, Style(m_printedFontSize), width, height);
    const auto fits = [&] { return !m_layout.cutOff && m_layout.size.y <= height && m_layout.size.x <= width; };
    // Lays the whole text out again for each step of one unit, say 22, 21, 20, until it fits or
    // reaches SmallestFont. A long text in a small box therefore costs many layouts.
    while (m_overflow == Overflow::Shrink && m_printedFontSize > SmallestFont && !fits()) {
        m_printedFontSize -= 1;
        m_layout = TextLayout(*m_font, m_text, Style(m_printedFontSize), width, height);
    }
    // Written straight to the members: SetSize would mark the fresh layout as stale again. Rounded
    // up, so 40.2 becomes 41 and the text keeps its room.
    if (!fixedHeight) {
        m_height = static_cast<int>(std::ceil(m_layout.size.y));
    }
    if (m_overflow == Overflow::ResizeFreely) {
        m_width = static_cast<int>(std::ceil(m_layout.size.x));
    }
}

void Label::SetSize(int width, int height) {
    m_settled = false;
    Widget::SetSize(width, height);
}

void Label::SetPivot(Pivot pivot) {
    // With Alignment::Pivot the lines are aligned by the pivot, so they have to be laid out again.
    m_settled = false;
    Widget::SetPivot(pivot);
}

void Label::MakePixelPerfect() {
    // Measured without a width, so the text is wrapped nowhere and taken at the full font size,
    // not the shrunk one.
    const Vector2 size = glm::ceil(Measure(m_text));
    SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

float Label::PrintedFontSize() const {
    Settle();
    return m_printedFontSize;
}

Vector2 Label::Measure(const std::string& text, float width) const {
    // Makes a layout of its own and leaves the settled one alone, so any text may be asked about.
    return m_font ? TextLayout(*m_font, text, Style(static_cast<float>(m_fontSize)), width, 0).size : Vector2(0);
}

Vector2 Label::TopLeft() const {
    const Rect rect = LocalRect(); // settles
    // Read after LocalRect, which may have replaced the layout. In a box 100 wide a text of 60
    // leaves 40; aligned to the middle, it starts 20 from the left edge.
    const float room = rect.width - m_layout.size.x;
    const float upper = (rect.height - m_layout.size.y) * (1 - PivotPart(GetPivot()).y);
    return {rect.x + room * Style(1).alignment, rect.y + rect.height - upper};
}

// Goes through the letters in order and keeps the offset behind the last one that the point has
// passed. Letters of higher lines count as passed, as do those in the point's own line whose
// middle lies to its left. A point before all letters gives 0.
size_t Label::OffsetAt(Vector2 localPoint) const {
    const Vector2 point = localPoint - TopLeft();
    const float line = m_printedFontSize * Font::LineHeight;
    size_t offset = 0;
    for (const TextLayout::Letter& letter : m_layout.letters) {
        const float top = letter.pen.y + m_printedFontSize * Font::Ascent;
        // A letter with its pen at 10 and an advance of 0.5 has its middle at 15 in size 20: a
        // point at 14 falls before it, one at 16 behind it.
        const float middle = letter.pen.x + m_font->Advance(letter.character) * m_printedFontSize / 2;
        if (point.y < top - line || (point.y <= top && point.x > middle)) {
            size_t behind = letter.offset;
            // Steps over the whole character, which may take several bytes.
            NextCharacter(m_text, behind);
            offset = behind;
        }
    }
    return offset;
}

Vector2 Label::PenAt(size_t offset) const {
    const Vector2 corner = TopLeft();
    for (const TextLayout::Letter& letter : m_layout.letters) {
        // An offset at which no letter starts gets the pen of the next letter, and one behind the
        // last letter gets the end of the text.
        if (letter.offset >= offset) {
            return corner + letter.pen;
        }
    }
    return corner + m_layout.end;
}

// --- drawing ---

Ref<Texture> Label::GetTexture() const {
    return m_font ? m_font->GetTexture() : nullptr;
}

// The letters as rectangles, and where they go.
struct Label::Printing {
    struct Letter {
        Rect place;
        Rect uv;
        Color color;
    };
    Geometry& geometry;
    std::vector<Letter> letters;
    float alpha = 1;
};

void Label::AddRim(const Printing& printing, const Rim& rim) {
    // A shadow uses the first direction alone, right and down; an outline uses all four diagonals.
    static constexpr Vector2 Directions[] = {{1, -1}, {-1, 1}, {1, 1}, {-1, -1}};
    const size_t copies = rim.effect == Effect::Outline ? 4 : rim.effect == Effect::Shadow ? 1 : 0;
    for (size_t i = 0; i < copies; ++i) {
        const Vector2 shift = Directions[i] * rim.distance;
        for (const Printing::Letter& letter : printing.letters) {
            Rect place = letter.place;
            place.x += shift.x;
            place.y += shift.y;
            printing.geometry.AddQuad(place, letter.uv, rim.color * Color{1, 1, 1, printing.alpha});
        }
    }
}

// Needs a settled label, since the printed size is read before TopLeft could settle it;
// PanelPicture::Refill sees to that. Places are worked out in pixels, rounded there and divided
// back into units.
void Label::Fill(Geometry& geometry, const DrawPlace& place) const {
    const float scale = place.pixelsPerUnit;
    const int pixels = static_cast<int>(std::round(m_printedFontSize * scale));
    const Vector2 start = (TopLeft() + (place.straight ? place.origin : Vector2(0))) * scale;
    // The origin is added to round on the panel's pixels and taken off again, as quads are given
    // from the widget's object.
    const Vector2 back = place.straight ? place.origin : Vector2(0);
    Printing printing{geometry, {}, place.color.a};
    printing.letters.reserve(m_layout.letters.size());
    for (const TextLayout::Letter& letter : m_layout.letters) {
        // The baseline meets a row of pixels; sideways letters stand on quarters of one, each drawn for its quarter.
        const Vector2 pen = start + letter.pen * scale;
        // 10.3 becomes 41 quarters: column 10, quarter 1. Rounding down keeps the quarter between
        // 0 and 3 left of zero too: -0.3 becomes -1 quarters, which is column -1, quarter 3.
        const float quarters = std::round(pen.x * 4);
        const float column = std::floor(quarters / 4);
        const Font::Glyph& glyph = m_font->GetGlyph(letter.character, pixels, static_cast<int>(quarters - column * 4));
        if (glyph.size.x > 0) {
            const Vector2 corner = (Vector2(column, std::round(pen.y)) + glyph.offset) / scale - back;
            const Vector2 size = glyph.size / scale;
            Color color = letter.color.value_or(place.color);
            // A letter with a colour of its own still fades with the widget.
            color.a = place.color.a;
            printing.letters.push_back({{corner.x, corner.y, size.x, size.y}, glyph.uv, color});
        }
    }
    // Rims go in before the letters, because later quads are drawn over earlier ones.
    AddRim(printing, m_rim);
    AddRim(printing, m_partialRim);
    for (const Printing::Letter& letter : printing.letters) {
        const Color top = m_gradient ? letter.color * m_gradientTop : letter.color;
        const Color bottom = m_gradient ? letter.color * m_gradientBottom : letter.color;
        // Colours follow the corner order of Geometry, from left bottom to right bottom. The
        // gradient runs over each letter's own rectangle.
        geometry.AddQuad(CornersOf(letter.place), CornersOf(letter.uv), {bottom, top, top, bottom});
    }
}

void Label::Describe(Fields& fields) {
    DescribeWidget(fields);
    fields.Add("text", &Label::m_text);
    fields.Add("caption", &Label::m_caption);
    fields.Add("font size", &Label::m_fontSize);
    fields.Add("overflow", &Label::m_overflow, {"clamp", "shrink", "resize height", "resize freely"});
    fields.Add("alignment", &Label::m_alignment, {"pivot", "left", "middle", "right"});
    fields.Add("max lines", &Label::m_maxLines);
    fields.Add("spacing x", &Label::m_spacingX);
    fields.Add("spacing y", &Label::m_spacingY);
    fields.Add("wrap at spaces", &Label::m_wrapAtSpaces);
    fields.Add("effect", &Label::m_rim);
    fields.Add("partial effect", &Label::m_partialRim);
    fields.Add("gradient", &Label::m_gradient);
    fields.Add("gradient top", &Label::m_gradientTop);
    fields.Add("gradient bottom", &Label::m_gradientBottom);
}

void Label::Rim::Describe(Fields& fields) {
    fields.Add("kind", &Rim::effect, {"none", "shadow", "outline"});
    fields.Add("color", &Rim::color);
    fields.Add("distance", &Rim::distance);
}

} // namespace engine
