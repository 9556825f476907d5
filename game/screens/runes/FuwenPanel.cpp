/*
 * Runs the page where three stones are laid and the rune they make is awakened. Each change of a
 * stone leads to CheckActive, which has FuwenManager judge the three ids; ShowRune keeps the
 * result in m_nCurrFuwenID and sets text, button and glow by it. OnClickActive then hands this id
 * to the manager and clears the page. The owner has to call AddEvent for the buttons to work and
 * UpdatePanel to lay out the places.
 */
#include "game/screens/runes/FuwenPanel.hpp"

#include "game/core/Common.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/screens/runes/FuwenMediator.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

FuwenPanel::FuwenPanel(WidgetHolder* screen)
    : m_fuwenList(screen, "(DynamicComponent)fuwencomponent", FuwenInlayComponent::Component),
      lab_attr(screen, "(Label)fuwenattr"), btn_active(screen, "(Button)fuwenactive"),
      btn_fuwen(screen, "(Button)fuwenrecord") {}

void FuwenPanel::AddEvent() {
    btn_active->SetClickDelegate([this] { OnClickActive(); });
    btn_fuwen->SetClickDelegate([] { FuwenMediator::GetInst().Open(); });
}

void FuwenPanel::UpdatePanel() {
    constexpr int32_t Colours[] = {1, 2, 3};
    // Each number becomes the fuwenType of one place, and the handler becomes its onChange.
    m_fuwenList.Show(Colours, Handler<>([this] { CheckActive(); }));
    // The places begin empty, so a rune found earlier must not stay ready to be awakened.
    ShowRune(0);
}

void FuwenPanel::CheckActive() {
    std::vector<int32_t> stones;
    for (const auto& place : m_fuwenList) {
        // An empty place adds 0, so the list has an entry for each place and keeps the order red,
        // green, blue.
        stones.push_back(place->ItemID());
    }
    ShowRune(FuwenManager::GetInst().CheckActive(stones));
}

void FuwenPanel::ShowRune(int32_t fuwenID) {
    constexpr uint32_t Glow = 10001201;
    m_nCurrFuwenID = fuwenID;
    lab_attr->SetText(fuwenID != 0 ? FuwenManager::GetInst().GetFuwenDescribe(fuwenID)
                                   : Common::GetText(Texts::StonesAwakenRunes));
    btn_active->SetUsable(fuwenID != 0);
    // The old glow goes first, since this runs at every change of a stone and the new stones may
    // make nothing.
    btn_active->ReleaceParticle();
    if (fuwenID != 0) {
        btn_active->CreateParticle(Glow);
    }
}

void FuwenPanel::OnClickActive() {
    constexpr uint32_t Burst = 10002701;
    constexpr int32_t Sound = 2954;
    if (!FuwenManager::GetInst().ActiveFuwen(m_nCurrFuwenID)) {
        return;
    }
    // Empties the places and sets m_nCurrFuwenID back to 0, so it must come after the id has been
    // handed to ActiveFuwen. If that call fails, the stones stay as they lie.
    UpdatePanel();
    UIManager::GetInst().Tell(News::UpdateHpAndMp);
    CMusicManager::GetInst().CreateUISound(Sound);
    btn_fuwen->ReleaceParticle();
    btn_fuwen->CreateParticle(Burst, [](CUIEffectLoading& burst) { // it flies from the stones down to the record
        constexpr engine::Vector3 Stones{120, 378, 0};
        constexpr float Down = 162;
        burst.EffectObj()->GetTransform().SetLocalPosition(Stones);
        burst.EffectObj()->GetTransform().SetLocalRotation(engine::FromEuler({0, 0, Down}));
        burst.PlayOverRelease();
    });
}

} // namespace game
