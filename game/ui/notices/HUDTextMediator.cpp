/*
 * Shows short lines of text as cards that a HUDGameObject moves. Both forms of ShowTextTip give
 * Open a callback that leads to Add, which drops echoes, makes way for a banner, fills a Tip and
 * passes its panel on. Meanwhile Update shifts the whole strip by the room that a banner needs.
 * AddEvent comes before all this, as it notes the strip's normal height and finds the mover.
 */
#include "game/ui/notices/HUDTextMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

namespace game {

namespace {

constexpr float TipDistance = 56;
constexpr float BesideText = 52 + 24; // in the frame: left, with the mark, and right
constexpr float MostWidth = 900;      // a longer text shrinks

// A tip: the text in a frame that says whether the news is good.
class Tip : WidgetHolder {
public:
    // Red and Green serve as codes here: they choose the frame and a softer text colour. Another
    // colour is used as it is, in the plain frame.
    Tip(CPanel& panel, const std::string& text, engine::Color color) : WidgetHolder(panel) {
        const bool bad = color == HUDTextMediator::Red;
        const bool good = color == HUDTextMediator::Green;
        m_frame->SetSprite(bad ? "tip-bad" : good ? "tip-good" : "tip-plain");
        m_text->SetColor(bad ? engine::Color::FromText("#f08a78") : good ? engine::Color::FromText("#7fd069") : color);
        m_text->SetText(text);
        if (const engine::Label* const label = m_text->MyLabel()) {
            // A text measured at 300.2 gets a width of 302 and a frame of 378. Its label then goes
            // to 52 - 189 = -137, which is 52 in from the left edge of a frame centred on 0.
            const float width = std::min(std::ceil(label->Measure(label->Text()).x) + 1, MostWidth);
            m_text->SetLabelSize({width, m_text->LabelSize().y});
            m_frame->SetSpriteSize({width + BesideText, m_frame->GetSpriteSize().y});
            m_text->SetLocalPosition({52 - (width + BesideText) / 2, 0, 0});
        }
    }

private:
    Bound<CSprite> m_frame{this, "(Sprite)tipframe"};
    Bound<CLabel> m_text{this, "(Label)tiptext"};
};

} // namespace

void HUDTextMediator::ShowTextTip(const std::string& tiptext, engine::Color color) {
    engine::Log::Info("Tip: ", tiptext);
    // Captured by value, since the callback may run after the caller's string is gone.
    Open([=, this] { Add(tiptext, color); });
}

void HUDTextMediator::ShowTextTip(const std::string& tiptext, engine::Color color, float intervalTime) {
    Open([=, this] {
        const double now = engine::Clock::GameTime();
        // With an interval of 2, after a tip at 10 s one at 11.5 s is dropped and one at 12 s
        // passes. The first always passes, as m_time is still empty.
        if (!m_time || now - *m_time >= intervalTime) {
            m_time = now;
            engine::Log::Info("Tip: ", tiptext);
            Add(tiptext, color);
        }
    });
}

void HUDTextMediator::Add(const std::string& tiptext, engine::Color color) {
    constexpr double Echo = 0.5; // seconds
    const double now = engine::Clock::RealTime();
    // Counted from the last tip that was added, as a dropped echo leaves m_lastTime alone: after
    // one at 0 s, a repeat at 0.3 s is dropped and one at 0.5 s appears.
    if (m_hudText && (tiptext != m_lastText || now >= m_lastTime + Echo)) {
        m_lastText = tiptext;
        m_lastTime = now;
        if (BannerMediator::RoomForTips() > 0) {
            m_hudText->Clear(); // it would be pushed up over the banner
        }
        BannerMediator::Wait(1.5f); // until it has been read
        CPanel& panel = m_tips->AddItem("component_systip");
        const Tip tip(panel, tiptext, color);
        m_hudText->Add(panel, 0, TipDistance);
    }
}

void HUDTextMediator::AddEvent() {
    BaseMediator::AddEvent();
    if (!m_tips) {
        return;
    }
    // Taken here because Update moves this object and counts its goal from the original height.
    m_top = m_tips->ElementObj()->Parent()->GetTransform().LocalPosition().y;
    m_hudText = &m_tips->ElementObj()->GetOrAdd<HUDGameObject>();
    m_hudText->ItemCDynamicComponent = &*m_tips;
    // Tips grow to their plain size, not to the 1.3 that is the default.
    m_hudText->scaleCurve = engine::Curve::Line(0, 0, 0.15f, 1);
}

void HUDTextMediator::Update() {
    constexpr float Speed = 800; // units a second
    BaseMediator::Update();
    if (m_tips) {
        engine::Transform& band = m_tips->ElementObj()->Parent()->GetTransform();
        engine::Vector3 place = band.LocalPosition();
        const float goal = m_top - BannerMediator::RoomForTips();
        // With tips in view the strip slides, 80 units in 0.1 s; with none it can jump unseen.
        place.y =
            m_hudText->IsVisible() ? engine::MoveTowards(place.y, goal, Speed * engine::Clock::RealDelta()) : goal;
        band.SetLocalPosition(place);
    }
}

void HUDTextMediator::Release() {
    BaseMediator::Release();
    if (m_hudText) {
        m_hudText->Clear();
    }
}

} // namespace game
