// The message box: asks the player something, or tells it. Requests wait for each other; the same text is not asked
// twice at a time.
//
//     PopFrameMediator::GetInst().SetPopFrameText(PopFrameType::okCancelButton, Common::GetText(2000012),
//                                                 [this](auto click) { if (click == PopFrameMediator::clickOk) … });
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <deque>

namespace game {

enum class PopFrameType {
    None = 0,
    singleOkButton = 1, // a notice
    okCancelButton = 2, // a question
    tips = 3,           // a notice with a title: "title$text"
};

class PopFrameMediator : public BaseMediator, public SingletonObject<PopFrameMediator> {
public:
    enum ClickType { None = 0, clickOk = 1, clickCancel = 2 }; // None: beside the box
    using ButtonClickCallBack = Handler<ClickType>;

    PopFrameMediator() : BaseMediator("panel_ui_messagebox") {}

    // "%p" followed by "resource_gold1" or "resource_diamond1" shows that coin in the text of a question.
    // CanFullCancel: a tap beside the box answers as well; the last request decides that for all.
    void SetPopFrameText(PopFrameType frameType, const std::string& text, ButtonClickCallBack callBack = {},
                         bool CanFullCancel = true);
    // The back key: answers as a tap beside the box does. False if there is no box, or one that wants a button.
    bool TapBeside();
    void TapOk(); // the return key; nothing while there is no box, or the player types
    PopFrameType CurrentPopFrameType() const { return m_currType; }

    void Close(CButton* source = nullptr) override; // comes back while requests wait
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void AddEvent() override;

private:
    struct PopInfo {
        std::string mText;
        PopFrameType mType;
        ButtonClickCallBack mBtnCallBack;
    };
    void Answer(ClickType click);
    void SetPopFrameShow(const PopInfo& info);
    void ShowMessage(std::string text, bool question);
    void ShowTips(const std::string& text);
    static void Fit(CLabel& label, const std::string& text, float y);

    Bound<CButton> msgCancel{this, "(Button)msg_cancel"};
    Bound<CButton> msgOk{this, "(Button)msg_ok"};
    Bound<CButton> tipOk{this, "(Button)tip_ok"};
    Bound<CButton> m_cbClose{this, "(Button)Close"};
    Bound<CLabel> msgText{this, "(Label)msg_text"};
    Bound<CLabel> tipText{this, "(Label)tip_text"};
    Bound<CLabel> tipTitle{this, "(Label)tip_title"};
    Bound<CSprite> mItemIcon1{this, "(Sprite)itemicon1"};
    Bound<CSprite> mItemIcon2{this, "(Sprite)itemicon2"};

    std::deque<PopInfo> mPopList; // the first one is on the screen
    PopFrameType m_currType = PopFrameType::None;
    bool m_bCanFullCancel = true;
    bool m_bCanClick = false; // not while the box pops in
};

} // namespace game
