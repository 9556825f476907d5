/*
 * Announces newly opened features one at a time on a banner over the home screen. SetOpen() queues
 * them, and UpdatePanel() shows the first that is open now. The banner shrinks into place, then
 * OnScaleFinished() lets it fade while its icon flies to the feature's button, and the end of the
 * fade closes it. The front of m_openList is the feature on show throughout, so nothing may
 * reorder the list before Close() has dealt with it.
 */
#include "game/screens/guide/SystemOpenMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/screens/home/HomeMainMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Vector3;

namespace {

using Curve = AnimationCurveTool::CurveBaseType;
using engine::Tween;

constexpr float Read = 1.5f, Leave = 2; // seconds

// What has closed again meanwhile waits.
bool IsOpenNow(const OpenContent* feature) {
    return OpenManager::GetInst().IsOpen(feature->Key);
}

// Stays fully visible for Read and then fades for Leave, so it is gone 3.5 seconds after the call.
void Fade(CElementBase& widget) {
    widget.GetTweenAlpha().Begin(widget.ElementObj(), 1, 0, Leave, Read);
}

} // namespace

// A feature that is already queued is not added twice, and an unknown number is ignored.
void SystemOpenMediator::SetOpen(int32_t openID) {
    const OpenContent* const feature = HolderManager::m_OpenHolder.GetStaticInfo(openID);
    if (feature && std::ranges::find(m_openList, feature) == m_openList.end()) {
        m_openList.push_back(feature);
    }
}

bool SystemOpenMediator::HasNews() const {
    return HomeMainMediator::GetInst().IsOpen() && std::ranges::any_of(m_openList, IsOpenNow);
}

// True for queued features even if they have closed again, unlike HasNews().
bool SystemOpenMediator::IsWaiting(const std::string& homeButton) const {
    return std::ranges::any_of(m_openList, [&](const auto* feature) { return feature->HomeButton == homeButton; });
}

void SystemOpenMediator::AddEvent() {
    // Remembered once, because the flight to a button moves the icon away from here.
    m_iconPlace = spr_icon->LocalPosition();
}

void SystemOpenMediator::UpdatePanel() {
    constexpr uint32_t Sparks = 10003803;
    constexpr int32_t Fanfare = 1303;
    BaseMediator::UpdatePanel();
    if (m_openList.empty()) {
        Close();
        return;
    }
    // Open features move to the front and keep their order: closed A, open B, open C become B, C,
    // A.
    std::ranges::stable_partition(m_openList, IsOpenNow);
    const OpenContent& feature = *m_openList.front();
    spr_bg->CreateParticle(Sparks);
    CMusicManager::GetInst().CreateUISound(Fanfare);

    const bool hasIcon = !LoadHelp::IsNone(feature.Icon);
    spr_icon->SetActive(hasIcon);
    if (hasIcon) {
        spr_icon->SetSprite(feature.Icon);
        spr_icon->GetTweenPosition().Stop(spr_icon->ElementObj()); // the last one may still be on its way
        spr_icon->SetLocalPosition(m_iconPlace);
        if (feature.Size.size() > 1) {
            spr_icon->SetSpriteSize({feature.Size[0], feature.Size[1]});
        }
    }
    const std::string name = InGreen(Common::GetText(feature.Name)) + " " + Common::GetText(Texts::IsOpen);
    // One of two labels carries the name, depending on whether there is an icon; the other is
    // blanked, as it may still hold the last text.
    lab_name1->SetText(hasIcon ? name : "");
    lab_name2->SetText(hasIcon ? "" : name);
    spr_ground->SetActive(feature.Reason != 0);
    lab_reason->SetText(feature.Reason != 0 ? Common::GetText(feature.Reason) : "");
    for (CElementBase* const part : std::initializer_list<CElementBase*>{&*spr_bg, &*spr_icon, &*lab_name1, &*lab_name2,
                                                                         &*lab_reason, &*spr_ground}) {
        // From 1 to 1 looks idle, but it brings back parts that the last banner had faded out.
        part->GetTweenAlpha().Begin(part->ElementObj(), 1, 1, Leave);
    }
    auto& grow = Panel()->GetTweenScale();
    grow.Begin(FindChild("center/tween"), Vector3(1.5f), Vector3(1), 0.5f, 0, Curve::SubCurve, Tween::Easing::EaseOut);
    // The fade and the flight start from here, so they wait until the banner has reached its
    // normal size.
    grow.SetFinishDelegate([this] { OnScaleFinished(); });
}

void SystemOpenMediator::Update() {
    BannerMediator::Update();
    if (!HomeMainMediator::GetInst().IsOpen()) { // another screen hides it
        Close();
    }
}

// The sign goes to its button; one without a button fades with the banner.
void SystemOpenMediator::OnScaleFinished() {
    const CButton* const button = HomeMainMediator::GetInst().GetButton(m_openList.front()->HomeButton);
    engine::Object* const icon = spr_icon->ElementObj();
    Fade(*spr_bg);
    Fade(*lab_name1);
    Fade(*lab_name2);
    Fade(*lab_reason);
    Fade(*spr_ground);
    if (button && icon) {
        // The tween works in the space of the icon's parent, so the button's world position is
        // converted to it.
        const Vector3 there = icon->Parent()->GetTransform().ToLocal(button->ElementObj()->GetTransform().Position());
        spr_icon->GetTweenPosition().Begin(icon, m_iconPlace, there, Leave, Read, Curve::AddCurve,
                                           Tween::Easing::EaseIn);
    } else {
        Fade(*spr_icon);
    }
    spr_bg->GetTweenAlpha().SetFinishDelegate([this] { Close(); });
}

// Whoever closes it, be it a story: what could not be read yet comes again.
void SystemOpenMediator::Close(CButton* source) {
    // Must be worked out before the base class closes the panel, since IsOpen() is part of it.
    // Alpha below 1 means that the reading time had passed: closed 1 second after the growth, the
    // feature stays queued; after 2 seconds it counts as read.
    const bool wasRead = IsOpen() && !m_openList.empty() && spr_bg->GetAlpha() < 1;
    BannerMediator::Close(source);
    if (wasRead) {
        OpenManager::WasRead(m_openList.front()->Key);
        m_openList.pop_front();
        // Comes after the removal, so that IsWaiting() no longer counts this feature when the home
        // screen checks.
        HomeMainMediator::GetInst().CheckOpen();
    }
}

} // namespace game
