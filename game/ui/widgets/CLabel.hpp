// "(Label)": a text. Spacing and line breaks follow the player's language. Colours may have parts of 0 to 1 or to 255.
#pragma once

#include "engine/ui/Label.hpp"
#include "game/ui/widgets/CElementBase.hpp"

#include <optional>

namespace game {

class CLabel final : public CElementBase {
public:
    using Effect = engine::Label::Effect;

    std::string Text() const override;
    void SetText(const std::string& text) override; // "\n" may be written with a backslash, as in tables
    void SetText(int64_t number) { SetText(std::to_string(number)); }

    engine::Color GetColor() const;
    void SetColor(engine::Color color);
    static engine::Color ColorTrans(engine::Color c);
    float Alpha() const;
    void SetAlpha(float alpha);
    int Depth() const;
    void SetDepth(int depth);

    void SetEffectType(Effect effect);
    void SetEffectColor(engine::Color color); // parts of 0 to 255 only
    void SetEffectPartType(Effect effect);
    void SetGradient(bool gradient);
    void MulColorSet(bool applygradient, engine::Color colorTop, engine::Color colorBottom, engine::Color effectColor,
                     engine::Color effectPart, engine::Color color, Effect effectStyle, Effect effectPartStyle);

    void SetWordSpace(int spacingX, int spacingY); // until the next text
    void MakePixelPerfect();
    engine::Vector2 LabelSize() const;
    void SetLabelSize(engine::Vector2 size);
    engine::Vector2 CalculatePrintedSize() const;

    engine::Label* MyLabel() const;

private:
    mutable engine::Ref<engine::Label> m_uiLabel;
    mutable int m_spacingX = 0; // as the layout has it
    mutable int m_spacingY = 0;
};

} // namespace game
