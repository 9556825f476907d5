/*
 * Drives a panel that it does not own: a progress bar for the health, a sprite behind it that
 * shrinks more slowly, and a name label. The rank picks which sprites are used and how wide they
 * are. The panel may vanish at any time, so each method tests it first, and the destructor gives
 * it back in a state fit for the next user.
 */
#include "game/battle/body/HpBar.hpp"

#include "game/battle/BattlePort.hpp"
#include "game/ui/panels/BillboardMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CProgressBar.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

namespace {

constexpr const char* Bar = "(ProgressBar)fightblood";

bool IsPlain(eNpcSortType rank) {
    return rank == eNpcSortType::NormalMonster || rank == eNpcSortType::Ghost;
}

engine::Vector2 Size(eNpcSortType rank) {
    return IsPlain(rank) ? engine::Vector2(98, 9) : engine::Vector2(250, 12);
}

} // namespace

HpBar::HpBar(CPanel& panel, eNpcSortType rank, eNpcGroup group, const std::string& name)
    : m_panel(&panel), m_rank(rank) {
    SetName(name);
    if (auto* const bar = panel.Get<CProgressBar>(Bar)) {
        bar->SetValue(1);
    }
    for (const char* const key : {IsPlain(rank) ? "(Sprite)colorhp" : "(Sprite)fightblood",
                                  IsPlain(rank) ? "(Sprite)deepcolorhp" : "(Sprite)deepfightblood"}) {
        CSprite* const sprite = panel.Get<CSprite>(key, false);
        // A mercenary's sprite keeps the picture and size that its panel came with.
        if (!sprite || rank == eNpcSortType::Mercenary) {
            continue;
        }
        if (IsPlain(rank) && group <= eNpcGroup::Evil) {
            sprite->SetSprite(group == eNpcGroup::Justice ? "progressbar_green_full" : "progressbar_monster_full");
        }
        sprite->SetSpriteSize(Size(rank));
    }
}

HpBar::~HpBar() {
    Aim(true); // whoever gets it next may have a name
    if (m_panel) {
        battlePort.HpFrameMediator.RemoveItem(*m_panel);
    }
}

void HpBar::SetName(const std::string& name) {
    m_special = name.starts_with('[');
    if (CLabel* const label = m_panel ? m_panel->Get<CLabel>("(Label)name", false) : nullptr) {
        label->SetText(name);
    }
}

void HpBar::Aim(bool aimedAt) {
    // Only a plain rank whose name does not start with '[' loses its label when the hero looks
    // away.
    const bool named = aimedAt || m_special || !IsPlain(m_rank);
    if (named == m_named) {
        return;
    }
    // m_named changes only when a label was there to switch, so a call without one is tried again
    // next time.
    if (CLabel* const label = m_panel ? m_panel->Get<CLabel>("(Label)name", false) : nullptr) {
        label->SetActive(named);
        m_named = named;
    }
}

void HpBar::SetValue(float share) {
    auto* const bar = m_panel ? m_panel->Get<CProgressBar>(Bar) : nullptr;
    if (!bar) {
        return;
    }
    // The old share is kept because the sprite behind has to start from it.
    const float before = std::exchange(m_value, std::clamp(share, 0.0f, 1.0f));
    SetShown(true);
    bar->SetValue(m_value);
    CSprite* const lost =
        m_panel->Get<CSprite>(IsPlain(m_rank) ? "(Sprite)deepcolorhp" : "(Sprite)deepfightblood", false);
    if (lost && lost->ElementObj()) {
        // Widths are in the sprite's own units: a normal monster that falls from 0.8 to 0.5
        // shrinks from 78 to 49 of 98, within half a second.
        const float width = lost->MySprite() && m_rank == eNpcSortType::Mercenary ? 97 : Size(m_rank).x;
        lost->GetTweenWidth().Begin(lost->ElementObj(), static_cast<int>(before * width),
                                    static_cast<int>(m_value * width), 0.5f, 0);
    }
}

void HpBar::SetShown(bool shown) {
    if (m_panel && m_panel->IsActive() != shown) {
        m_panel->SetActive(shown);
    }
}

void HpBar::Follow(engine::Vector3 point) {
    // A hidden bar is not moved; SetValue shows it again, and the next Follow puts it in place.
    if (m_panel && m_panel->IsActive()) {
        battlePort.HpFrameMediator.UpdatePosition(*m_panel, point);
    }
}

void HpBar::GoOutOfSight() {
    if (m_panel) {
        BillboardMediator::MoveOutOfSight(*m_panel);
    }
}

} // namespace game
