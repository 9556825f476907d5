// The title: the town at dusk, and the way into the game. The same picture covers the screen while the game loads.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class MainMediator : public BaseMediator, public SingletonObject<MainMediator> {
public:
    MainMediator() : BaseMediator("panel_ui_loading") {}

    static void PreloadPictures(); // so that the first opening is quick

    // Call it in the callback of each opening. Title: logo and menu. Otherwise a tip is all there is to read.
    void ShowMainMenu(bool bShow);

    void Close(CButton* source = nullptr) override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void AddEvent() override;

private:
    void RandomTips();
    void SetBGPath();
    void ShowLayers(bool bShow); // with the menu; they are only in memory then
    void SetLayers(const engine::Ref<engine::Atlas>& atlas);
    bool LayersCover() const; // the whole picture, which need not be there then
    void StartDrift();
    void ReleasePicture();
    void ReleaseTexture();

    void OnBeginClick();

    Bound<CUITexture> _loadingMap{this, "(Texture)load_map"};
    Bound<CUITexture> _logo{this, "(Texture)logo"};
    Bound<CLabel> _mapIntro{this, "(Label)info"};
    Bound<CLabel> lab_version{this, "(Label)version"};
    Bound<CButton> btn_beginGame{this, "(Button)begin"};
    Bound<CButton> btn_continue{this, "(Button)continue"};
    Bound<CButton> btn_setting{this, "(Button)set"};
    Bound<CButton> btn_huddle{this, "(Button)huddle"};
    Bound<CButton> btn_language{this, "(Button)language"};

    bool m_firstLoading = true; // the tips are not there yet
};

} // namespace game
