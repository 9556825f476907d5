// What comes into the middle of a fight and goes by itself: which battle or floor begins, and how long until the next
// wave.
#pragma once

#include "game/battle/stage/StageClock.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

#include <array>
#include <optional>

namespace game {

class StageBanner : public engine::Referable, public WidgetHolder {
public:
    explicit StageBanner(CPanel& panel);

    void Clear(); // a battle begins: the last one may have ended under it, and with seconds left
    void Announce(const std::string& name);
    void SetLeftTimeText(int32_t seconds);
    void Update(); // every frame

private:
    std::array<CElementBase*, 3> Parts() const;
    void FadeTime(float from, float to);

    Bound<CSprite> spr_typeBg{this, "(Sprite)typebottom"};
    Bound<CLabel> lab_typeTip{this, "(Label)typename"};
    Bound<CUITexture> m_cuitTypeIconBottom{this, "(Texture)typeicon"};

    Bound<CSprite> spr_finalFrame{this, "(Sprite)finalframe"};
    Bound<CLabel> leftTimelabel{this, "(Label)finalwavetip"};
    std::optional<StageTimer> m_showTextTime;
};

} // namespace game
