// A monster's own page, over the album: its model, what each quality gives, and where it is found.
#pragma once

#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/world/previews/NpcLoading.hpp"

namespace game {

struct CollectContent;

class CollectInfoAttrComponent : public WidgetHolder { // what a quality gives
public:
    CollectInfoAttrComponent(CPanel& panel, int32_t quality, const CollectContent& monster);

private:
    // Holds the name of the quality in its color, or in grey while the monster has not reached it.
    Bound<CLabel> lab_lock{this, "(Label)quality"};
    Bound<CLabel> lab_attr{this, "(Label)attr"};
};

// One page serves all monsters, so Show has to write or clear whatever the last one left behind.
class CollectInfoMediator : public BaseMediator, public SingletonObject<CollectInfoMediator> {
public:
    CollectInfoMediator() : BaseMediator("panel_ui_collectinfo") {}

    void SetInfo(const CollectContent& monster); // opens it

    void GoBack() override;
    void ResetLabelLanguage() override;
    // Called at the end of Show, when the page has been filled.
    void OpenEffect() override { BlurBehind(eUICameraType::OrthographicThree); }

private:
    void Show(const CollectContent& monster);
    void CreateNpc(const CollectContent& monster);

    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_phyple{this, "(Label)race"};
    Bound<CUITexture> tex_phyple{this, "(Texture)race"};
    Bound<CLabel> lab_drop{this, "(Label)droparea"};
    // Cleared and refilled by each Show, from Normal up to and including Red.
    Rows<CollectInfoAttrComponent> m_attrs{this, "(DynamicComponent)attrcomponent", "component_collectinfo_attr"};
    // Its loadComplete is replaced for each monster, since the camera position comes from that
    // monster's row.
    NpcLoading m_avatarLoading{this, "(Texture)collect"};
};

} // namespace game
