/*
 * Keeps a queue of requests and shows the front one in a single box. SetPopFrameText appends a
 * request and opens or refreshes the box; UpdatePanel fills it from the front entry and starts the
 * pop-in, at whose end clicks begin to count. The buttons, TapBeside and TapOk all go through
 * Answer, which takes the front entry off, runs its callback and closes. Close opens the box again
 * while requests are left.
 */
#include "game/ui/notices/PopFrameMediator.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/TextInput.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Vector2;
using engine::Vector3;

namespace {

constexpr float TextWidth = 400;

// Sprites that a text can name; each once.
constexpr const char* ItemIconNames[] = {"resource_diamond1", "resource_gold1"};

} // namespace

// --- requests ---

void PopFrameMediator::SetPopFrameText(PopFrameType frameType, const std::string& text, ButtonClickCallBack callBack,
                                       bool CanFullCancel) {
    engine::Log::Info("Message: ", text);
    // The text alone decides, and the request on the screen counts too. A dropped request's
    // callback is never run, and it does not change m_bCanFullCancel either.
    const bool waits = std::ranges::find(mPopList, text, &PopInfo::mText) != mPopList.end();
    if (text.empty() || waits) {
        return;
    }
    m_bCanFullCancel = CanFullCancel;
    mPopList.push_back({text, frameType, std::move(callBack)});
    if (IsOpen()) {
        // The front request stays on the screen and the new one waits behind it. The box pops in
        // anew, so clicks are ignored for that moment.
        UpdatePanel();
    } else {
        Open();
    }
}

bool PopFrameMediator::TapBeside() {
    if (!IsOpen() || !m_bCanFullCancel) {
        return false;
    }
    // The result is true even while the box pops in, when Answer ignores the tap.
    Answer(None);
    return true;
}

void PopFrameMediator::TapOk() {
    const engine::Object* const selected = engine::EventCamera::Selected();
    if (IsOpen() && !(selected && selected->Get<engine::TextInput>())) {
        Answer(clickOk);
    }
}

void PopFrameMediator::Answer(ClickType click) {
    // Keeps a second quick tap from answering the next request while its box is still popping in.
    if (!m_bCanClick) {
        return;
    }
    if (!mPopList.empty()) {
        // Taken off the queue before its callback runs, so the callback can make a new request,
        // even with the same text, without it being dropped as a repeat.
        const PopInfo answered = std::move(mPopList.front());
        mPopList.pop_front();
        answered.mBtnCallBack(click);
    }
    Close();
}

void PopFrameMediator::Close(CButton* source) {
    BaseMediator::Close(source);
    // Only Answer removes a request, so a box that was closed in another way comes back with the
    // same one.
    if (!mPopList.empty()) {
        Open();
    }
}

// --- the box ---

void PopFrameMediator::AddEvent() {
    BaseMediator::AddEvent();
    m_cbClose->SetClickDelegate({}, 0, true, false);
    msgCancel->SetClickDelegate([this] { Answer(clickCancel); });
    msgOk->SetClickDelegate([this] { Answer(clickOk); });
    tipOk->SetClickDelegate([this] { Answer(clickOk); });
}

void PopFrameMediator::ResetLabelLanguage() {
    msgCancel->SetText(Common::GetText(Texts::Cancel));
    msgOk->SetText(Common::GetText(Texts::Ok));
    tipOk->SetText(Common::GetText(Texts::Ok));
}

void PopFrameMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    if (!IsOpen()) {
        return;
    }
    if (mPopList.empty()) { // answered while something else had closed the box
        Close();
        return;
    }
    // Locked until the tween's finish delegate unlocks it. The close button loses its delegate for
    // the same time.
    m_bCanClick = false;
    m_cbClose->SetClickDelegate({}, 0, false, false);
    m_currType = mPopList.front().mType;
    SetPopFrameShow(mPopList.front());
    uiPort.LoadingCircleMediator.Close();

    engine::Object* const box = FindChild("box");
    if (!box) {
        return;
    }
    box->GetTransform().SetLocalScale(Vector3(0));
    // The box swells to 1.11 of its size, then settles at 1.
    const engine::Curve pop({{0, 0}, {0.2f, 1.11f}, {0.35f, 1}});
    UITweenControl<engine::TweenScale>& tween = Panel()->GetTweenScale();
    tween.Begin(box, Vector3(0), Vector3(1), 0.3f, 0, Curve::VariableCurve, engine::Tween::Easing::EaseIn,
                engine::Tween::Style::Once, 0, pop);
    tween.SetFinishDelegate([this] {
        m_bCanClick = true;
        // Otherwise the close button stays without a delegate, and only the other buttons answer.
        if (m_bCanFullCancel) {
            m_cbClose->SetClickDelegate([this] { Answer(None); }, 0, false, false);
        }
    });
}

// --- its content ---

void PopFrameMediator::SetPopFrameShow(const PopInfo& info) {
    const bool question = info.mType == PopFrameType::okCancelButton;
    const bool notice = info.mType == PopFrameType::singleOkButton;
    const bool tips = info.mType == PopFrameType::tips;
    // Questions and notices share one layout, tips have their own. Both icons are hidden first, so
    // one left from an earlier question does not show up here.
    ShowChild("box/msg", question || notice);
    ShowChild("box/tip", tips);
    mItemIcon1->SetActive(false);
    mItemIcon2->SetActive(false);
    if (tips) {
        ShowTips(info.mText);
    } else if (question || notice) {
        msgCancel->SetActive(question);
        msgCancel->SetLocalPosition({-115, -90, 0});
        // Beside Cancel at -115, OK stands at 115; alone it takes the middle.
        msgOk->SetLocalPosition({question ? 115 : 0, -90, 0});
        ShowMessage(info.mText, question);
    }
}

// Short texts stand in the middle, longer ones start at the left.
void PopFrameMediator::Fit(CLabel& label, const std::string& text, float y) {
    engine::Label* const shown = label.MyLabel();
    if (!shown) {
        return;
    }
    label.SetText(text);
    const Vector2 size = shown->Measure(shown->Text(), TextWidth) + Vector2(10);
    // The size includes 10 of padding. At font size 20 the limit is 40: one line of about 20 gives
    // 30 and passes, two lines give about 50 and do not.
    const bool oneLine = size.y < 2.0f * static_cast<float>(shown->FontSize());
    shown->SetOverflow(engine::Label::Overflow::ResizeHeight);
    shown->SetAlignment(engine::Label::Alignment::Pivot);
    shown->SetPivot(oneLine ? engine::Pivot::Center : engine::Pivot::CenterLeft);
    label.SetLabelSize(size);
    // A pivot at the left needs half the width as offset: a label 410 wide goes to -205, so the
    // block is still centred.
    label.SetLocalPosition({oneLine ? 0 : -size.x / 2, y, 0});
}

void PopFrameMediator::ShowTips(const std::string& text) {
    const std::vector<std::string_view> parts = engine::Split(text, '$');
    // Exactly one '$' makes a title: "Hello$Welcome back" gives "Hello" above "Welcome back".
    // Without one the whole text stands below an empty title.
    const bool titled = parts.size() == 2;
    tipTitle->SetText(titled ? std::string(parts[0]) : std::string());
    Fit(*tipText, std::string(parts[titled ? 1 : 0]), 0);
}

void PopFrameMediator::ShowMessage(std::string text, bool question) {
    const std::string gap(CGameConfig::GetInst().IsChinese() ? 7 : 9, ' ');
    CSprite* icon = &*mItemIcon1;
    for (const char* const name : ItemIconNames) {
        const size_t place = text.find(name);
        // Only a name that occurs exactly once gives way to a gap; the search from place + 1 finds
        // a second one.
        if (icon && place != std::string::npos && text.find(name, place + 1) == std::string::npos) {
            text.replace(place, std::string_view(name).size(), gap);
            icon->SetSprite(name);
            // The first name found takes the first icon, the next the second. The order is that of
            // ItemIconNames, not that of the text.
            icon = icon == &*mItemIcon1 ? &*mItemIcon2 : nullptr;
        }
    }
    // "%p" marks the gap in which the first icon is to be seen.
    const size_t marked = text.find("%p" + gap);
    text = engine::Replaced(text, "%p", "");
    Fit(*msgText, text, 32);
    const engine::Label* const label = msgText->MyLabel();
    if (question && marked != std::string::npos && label) {
        Vector2 middle = (label->PenAt(marked) + label->PenAt(marked + gap.size())) / 2.0f;
        middle.y += 0.35f * static_cast<float>(label->FontSize()); // from the baseline
        mItemIcon1->SetActive(true);
        mItemIcon1->SetLocalPosition(msgText->LocalPosition() + Vector3(middle, 0));
    }
}

} // namespace game
