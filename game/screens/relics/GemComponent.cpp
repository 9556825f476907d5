/*
 * Flies a gem's icon along a curve into the relic, then shows a flash in its place. The owner
 * calls Update once a frame and destroys the gem when it returns true; the destructor takes the
 * item out of the grid. The curve is shared, so a new gem also redirects those in flight.
 */
#include "game/screens/relics/GemComponent.hpp"

#include "game/core/sound/CMusicManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

using engine::Vector3;

namespace {

constexpr uint32_t Trail = 10001704; // UIEffectContent
constexpr uint32_t Flash = 10001703;

float FlashSeconds() {
    const UIEffectContent* const row = HolderManager::m_UIEffectHolder.GetStaticInfo(Flash);
    return row ? row->Time : 0.41f;
}

// Below the icon it swings round, and falls into the relic from above.
Bezier PathFrom(Vector3 start, EnumGemHoleType type) {
    constexpr float Aside[] = {130, 300, 250}; // by type
    constexpr Vector3 End{5, -300, 0};         // in the relic: the layout's grid stands so much above it
    return {start, {Aside[type], -100, 0}, {-150, 200, 0}, End};
}

} // namespace

// The base class adds the grid item first, so the last one in the list is this gem's own panel.
GemComponent::GemComponent(CDynamicComponent& grid, const CUITexture& icon, EnumGemHoleType type)
    : WidgetHolder(grid.AddItem(Component)), mCDynamicComponent(grid), mPanel(*grid.GetList().back()),
      mSound(CMusicManager::GetInst().CreateUISound(1181)) {
    if (mPanel.ElementObj() && icon.ElementObj()) {
        mPanel.ElementObj()->GetTransform().SetPosition(icon.ElementObj()->GetTransform().Position());
    }
    m_gem->SetTexture(icon.GetTexture());
    mPanel.CreateParticle(Trail);
    // Read after the panel has moved to the icon, or the curve would start elsewhere.
    mBezier = PathFrom(mPanel.LocalPosition(), type);
}

GemComponent::~GemComponent() {
    if (mSound) {
        mSound->Stop();
    }
    mPanel.ReleaceParticle();
    mCDynamicComponent.RemoveItem(&mPanel);
}

bool GemComponent::Update() {
    constexpr float Slowest = 0.05f;
    if (m_state == State::fly) {
        mPanel.SetLocalPosition(mBezier.GetPointAtTime(mIndex));
        // At mSpeed 0 the flight takes about 20 frames, at 0.05 about 10.
        mIndex += Slowest + mSpeed;
        if (mIndex >= 1) {
            Burst();
        }
    } else if (m_state == State::bomb && mTimer.IsExpired(false)) {
        // The next call reports the end.
        m_state = State::Release;
    } else {
        return m_state == State::Release;
    }
    return false;
}

void GemComponent::Burst() {
    m_state = State::bomb;
    m_gem->SetActive(false);
    // The trail goes, but the panel stays to carry the flash.
    mPanel.ReleaceParticle();
    mPanel.CreateParticle(Flash);
    mTimer.SetTimer(FlashSeconds());
}

} // namespace game
