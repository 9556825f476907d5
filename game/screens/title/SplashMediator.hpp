// The start: the makers' mark and then a few words of advice fade in and out, while the game loads behind them.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class SplashMediator : public BaseMediator, public SingletonObject<SplashMediator> {
public:
    SplashMediator() : BaseMediator("panel_ui_splash") {}

    void Close(CButton* source = nullptr) override;
    void UpdatePanel() override;

private:
    void ShowLogo();
    void OnTweenBeginFinished();
    void OnTweenEndFinished();
    void OnTextBeginFinished();
    void OnTextEndFinished();
    // The next step follows when the fade has ended.
    void Fade(engine::Object* object, float from, float to, float seconds, float delay, void (SplashMediator::*next)());

    Bound<CUITexture> tex_bg{this, "(Texture)bg"};
    Bound<CUITexture> tex_quol{this, "(Texture)quol"};
    Bound<CLabel> lab_title{this, "(Label)title"};
    Bound<CLabel> lab_content{this, "(Label)content"};
};

} // namespace game
