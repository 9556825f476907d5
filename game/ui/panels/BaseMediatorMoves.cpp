// How a screen's parts move as it opens.
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

namespace {

void Scale(CPanel& panel, Object* object, Vector3 from, Vector3 to, float seconds) {
    panel.GetTweenScale().Begin(object, from, to, seconds, 0, AnimationCurveTool::CurveBaseType::SubCurve);
}

} // namespace

// The callers have set m_TempObj and checked the panel. The lock is held in this screen's name
// until the move ends.
void BaseMediator::Move(Vector3 from, Vector3 to, float seconds, Curve curve, Handler<> moveCallBack) {
    UIManager::GetInst().IsLockWiskEvent(true, this);
    UITweenControl<engine::TweenPosition>& move = m_panel->GetTweenPosition();
    move.Begin(m_TempObj.Get(), from, to, seconds, 0, curve);
    move.SetFinishDelegate([this, moveCallBack = std::move(moveCallBack)] {
        // Unlocked before the callback, because a further move started there takes the lock anew
        // and would lose it if this came after.
        UIManager::GetInst().EndLockOf(*this);
        moveCallBack(); // may go on with another move
    });
}

void BaseMediator::StartTweenAnim(Object* obj, Vector3 startpos, Vector3 endpos, Growth growth, Handler<> moveCallBack,
                                  Curve curve) {
    if (!obj || !m_panel) {
        return;
    }
    m_TempObj = obj;
    m_startPos = startpos;
    m_endPos = endpos;
    // The move takes 0.3 seconds and the growth 0.4, so the callback runs while the last 0.1 of
    // the growth is still to come.
    Move(startpos, endpos, 0.3f, curve, std::move(moveCallBack));
    if (growth != Growth::None) {
        Scale(*m_panel, obj, Vector3(0), growth == Growth::BeyondFull ? BeyondFull : Vector3(1), 0.4f);
    }
}

void BaseMediator::StartTweenPositionAnim(Object* obj, Handler<> moveCallBack) {
    if (obj && m_panel) {
        m_TempObj = obj;
        // Both places are still zero if StartTweenAnim has not run before.
        Move(m_startPos, m_endPos, 0.3f, Curve::SubCurve, std::move(moveCallBack));
    }
}

void BaseMediator::EndTweenAnim(Object* obj, bool bscale, Handler<> moveCallBack) {
    if (!obj || !m_panel) {
        return;
    }
    m_TempObj = obj;
    // The places change sides: a part that came from 500 to 0 goes from 0 to 500, in half the
    // time.
    Move(m_endPos, m_startPos, 0.15f, Curve::SubCurve, std::move(moveCallBack));
    if (bscale) {
        Scale(*m_panel, obj, Vector3(1), Vector3(0), 0.1f);
    }
}

void BaseMediator::NewTween(Handler<> moveCallBack) {
    if (!m_TempObj || !m_panel) {
        return;
    }
    UIManager::GetInst().IsLockWiskEvent(true, this);
    // Starts at 1.2 whatever the size is now, so it belongs after a growth BeyondFull.
    Scale(*m_panel, m_TempObj.Get(), BeyondFull, Vector3(1), 0.2f);
    m_panel->GetTweenScale().SetFinishDelegate([this, moveCallBack = std::move(moveCallBack)] {
        UIManager::GetInst().EndLockOf(*this);
        moveCallBack();
    });
}

} // namespace game
