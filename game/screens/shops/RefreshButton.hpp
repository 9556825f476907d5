// Below the wares of a shop: when new ones come, and a button that brings them at once. It rests a moment after each
// time.
#pragma once

#include "game/core/Common.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/RefreshLock.hpp"

namespace game {

class RefreshButton {
public:
    explicit RefreshButton(WidgetHolder* shop)
        : btn_refresh(shop, "(Button)refresh"), lab_time(shop, "(Label)time"), lab_refresh(shop, "(Label)tip") {}

    void OnClick(Handler<> refresh) { btn_refresh->SetClickDelegate(std::move(refresh)); }
    void ShowPrice(const std::string& price) { lab_refresh->SetText(price); }
    void Rest() { m_lock.Start(*btn_refresh); }
    void Update(const std::string& time) { // once a frame
        lab_time->SetText(time);
        m_lock.Update(*btn_refresh);
    }
    void SetActive(bool active) {
        btn_refresh->SetActive(active);
        lab_refresh->SetActive(active);
    }

private:
    Bound<CButton> btn_refresh;
    Bound<CLabel> lab_time;
    Bound<CLabel> lab_refresh;
    RefreshLock m_lock;
};

} // namespace game
