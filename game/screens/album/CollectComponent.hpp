// A monster of the album: its picture, what it gives at present, and the souls for its next quality. A tap opens its
// own page; the round button raises it.
#pragma once

#include "game/ui/lists/Rows.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CProgressBar.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/world/previews/NpcLoading.hpp"

namespace game {

struct CollectContent;

class CollectComponent : public WidgetHolder {
public:
    CollectComponent(CPanel& panel, const CollectContent& monster, Handler<> onRaised);
    void ShowQuality(); // and all that depends on it

private:
    void ShowMonster();
    void OnClickAdd();
    void Celebrate();

    const CollectContent& m_monster;
    const Handler<> m_onRaised;

    Bound<CButton> btn_click{this, "(Button)click"};
    Bound<CButton> btn_add{this, "(Button)add"};
    Bound<CUITexture> tex_quality{this, "(Texture)quality"}; // the lands of its race
    Bound<CSprite> spr_quality{this, "(Sprite)qualitybg"};
    Bound<CSprite> spr_isBoss{this, "(Sprite)boss"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_attr{this, "(Label)attr"};
    Bound<CProgressBar> bar_process{this, "(ProgressBar)process"};
    Bound<CLabel> lab_process{this, "(Label)process"};
    NpcLoading npcLoading{this, "(Texture)icon", NpcLoading::eLook::Picture};
};

} // namespace game
