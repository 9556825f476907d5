/*
 * Shows short tips that rise one above the other in a clipped band. ShowTextTip hands Open a
 * callback, which leads to Add; Add takes a component from m_tips, lets Tip dress it and passes it
 * to m_hudText, which moves it from then on. AddEvent has to run before that, as it sets up
 * m_hudText; without it Add drops the text. Release clears the tips that are left.
 */
#include "game/ui/framework/HUDTextMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/ui/framework/CLabel.hpp"
#include "game/ui/framework/CSprite.hpp"

namespace game {

namespace {

constexpr float TipHeight = 48;
// Leaves a gap of 12 between tips that are 48 high.
constexpr float TipDistance = 60;
constexpr float BandHeight = 180; // room for three

// A tip: the text on a frame that says whether the news is good.
class Tip : WidgetHolder {
public:
    Tip(CPanel& panel, const std::string& text, engine::Color color) : WidgetHolder(panel) {
        // Only the exact constants count as bad or good news; any other color, even a similar red,
        // is kept for the text and gets the plain frame.
        const bool bad = color == HUDTextMediator::Red;
        const bool good = color == HUDTextMediator::Green;
        m_text->SetText(text);
        m_text->SetColor(bad ? engine::Color::FromText("#f08a75") : good ? engine::Color::FromText("#7fd069") : color);
        const float left = good || bad ? 52 : 24; // the mark stands there
        const float textWidth = m_text->CalculatePrintedSize().x;
        const float width = left + textWidth + 24;
        m_text->SetLabelSize({textWidth + 2, TipHeight});
        // Centers text and margins together: a good tip with a text 100 wide has a frame of 52 +
        // 100 + 24 = 176, so the text starts at 52 - 88 = -36.
        m_text->SetLocalPosition({left - width / 2, 0, 0});
        m_frame->SetSprite(bad ? "tip-bad" : good ? "tip-good" : "panel");
        m_frame->SetSpriteSize({width, TipHeight});
    }

private:
    Bound<CSprite> m_frame{this, "(Sprite)tipframe"};
    Bound<CLabel> m_text{this, "(Label)tiptext"};
};

} // namespace

void HUDTextMediator::ShowTextTip(const std::string& tiptext, engine::Color color) {
    Open([=, this] { Add(tiptext, color); });
}

void HUDTextMediator::ShowTextTip(const std::string& tiptext, engine::Color color, float intervalTime) {
    Open([=, this] {
        const double now = engine::Clock::GameTime();
        // Only a tip that is shown restarts the wait. With an interval of 2, one shown at 10
        // blocks one at 11, but not one at 12.
        if (!m_time || now - *m_time >= intervalTime) {
            m_time = now;
            Add(tiptext, color);
        }
    });
}

void HUDTextMediator::Add(const std::string& tiptext, engine::Color color) {
    CPanel* const panel = m_hudText ? m_tips->AddItem("component_systip") : nullptr;
    if (panel) {
        // Needed only while it sets up the widgets; the panel lives on without it.
        const Tip tip(*panel, tiptext, color);
        m_hudText->Add(*panel, 0, TipDistance);
    }
}

void HUDTextMediator::AddEvent() {
    BaseMediator::AddEvent();
    if (!m_tips) {
        return;
    }
    m_hudText = &m_tips->ElementObj()->GetOrAdd<HUDGameObject>();
    m_hudText->ItemCDynamicComponent = &*m_tips;
    m_hudText->scaleCurve = engine::Curve::Line(0, 0, 0.15f, 1);
    if (engine::Panel* const panel = Panel()->GetUIPanel()) {
        const float top = panel->GetTransform().ToLocal(m_tips->ElementObj()->GetTransform().Position()).y;
        panel->SetClips(true);
        panel->SetClipSoftness({0, 24});
        // With top at 0 the middle lies at 90 - 30 = 60, so the band reaches from -30 to 150:
        // three places of 60, the first centered on the newest tip.
        panel->SetClipRegion({{0, top + BandHeight / 2 - TipDistance / 2}, {engine::UiRoot::ScreenSize().x, BandHeight}});
    }
}

void HUDTextMediator::Release() {
    BaseMediator::Release();
    if (m_hudText) {
        m_hudText->Clear();
    }
}

} // namespace game
