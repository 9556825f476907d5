/*
 * Drives the widgets of one hole: its icons, gem count, progress, bonus text and the tip about
 * holding. Presses are passed on to the delegate from the screen, which does the feeding and then
 * calls SetHoleInfo to show the result. FlyIn resets the hole each time the screen is filled, and
 * Update must run every frame for the tip to fade out again.
 */
#include "game/screens/relics/RelicHole.hpp"

#include "engine/ui/Tween.hpp"
#include "game/core/Common.hpp"
#include "game/effects/particles/UIEffectBars.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/CPanel.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Concat;
using engine::Object;
using engine::Vector3;

namespace {

// The icon beside each number has a key that does not name its colour.
constexpr struct {
    // The rows are indexed by hole type, so their order has to match the enum.
    const char* gem;
    const char* value;
} Keys[] = {
    {"(Texture)greenicon", "(Label)redvalue"},
    {"(Texture)yellowicon", "(Label)greenvalue"},
    {"(Texture)redicon", "(Label)yellowvalue"},
};

constexpr uint32_t BarLight = 10001702; // UIEffectContent

void Fade(CLabel& label, float from, float to) {
    constexpr float Seconds = 2, Delay = 0.2f;
    label.GetTweenAlpha().Begin(label.ElementObj(), from, to, Seconds, Delay,
                                AnimationCurveTool::CurveBaseType::SubCurve);
}

} // namespace

std::string DescribeBonus(int32_t textID, const StringList& numbers) {
    std::vector<std::string> green;
    for (const std::string& number : numbers) {
        green.push_back(InGreen(number));
    }
    return Common::GetTextS(textID, green);
}

// The number counts from 1, so type 0 binds "(Button)holeclick1". It is declared before the
// widgets and therefore ready when their keys are put together.
RelicHole::RelicHole(WidgetHolder* screen, EnumGemHoleType hole)
    : type(hole), m_number(std::to_string(hole + 1)), mHole(screen, "(Button)holeclick" + m_number),
      mTexture(screen, "(Texture)hole" + m_number), mGem(screen, Keys[hole].gem), mGemValue(screen, Keys[hole].value),
      mGemProgessLab(screen, "(Label)progress" + m_number), mSbTip(screen, "(Label)sbTip" + m_number),
      mBar(screen, "(ProgressBar)exp" + m_number), mBarForeground(screen, "(Sprite)Foreground" + m_number),
      mAttribute(screen, "(Label)attribute" + m_number) {}

void RelicHole::SetFeedDelegate(Handler<bool, bool> feed) {
    constexpr uint32_t Sound = 1182;
    mHole->SetClickDelegate(
        [feed] {
            // A tap is a press and a release in one. The release ends the hold, so that a series
            // of taps does not speed up as holding does.
            feed(true, true);
            feed(false, true);
        },
        Sound);
    mHole->SetPressTime(0.2f, 0.1f);
    mHole->SetDurationPressDelegate([feed](CButton&, bool pressed) { feed(pressed, false); });
}

const CUITexture& RelicHole::Gem() const {
    return *mGem;
}

void RelicHole::FlyIn() {
    const std::string icon = UITool::IconOf(ReliceManager::GetInst().GetGem(type));
    UITool::LoadIconTexture(*mTexture, icon, eResType::ItemOrEquip);
    UITool::LoadIconTexture(*mGem, icon, eResType::ItemOrEquip);
    // A tip left from the last visit would go on fading, and its timer would start another fade,
    // so tween, alpha and timer are all reset.
    mSbTip->GetTweenAlpha().Stop(mSbTip->ElementObj());
    mSbTip->SetAlpha(0);
    m_tipTimer.Release();
    SetHoleInfo();

    const CPanel* const panel = mHole->ParentPanel();
    if (Object* const group = panel ? panel->FindChild("center/uplevel" + m_number) : nullptr) {
        constexpr float Seconds = 0.5f;
        engine::Transform& place = group->GetTransform();
        // The layout's place is kept from the first flight only. Read again during a later one, it
        // could be a point on the way, and the group would settle there.
        m_place = m_place.value_or(place.LocalPosition());
        place.SetLocalPosition(Vector3(0));
        place.SetLocalScale(Vector3(0));
        engine::TweenPosition::Begin(*group, Seconds, *m_place).easing = engine::Tween::Easing::EaseInOut;
        engine::TweenScale::Begin(*group, Seconds, Vector3(1)).easing = engine::Tween::Easing::EaseInOut;
    }
}

void RelicHole::SetHoleInfo() {
    constexpr int32_t Levels = 10;
    const ReliceManager& relic = ReliceManager::GetInst();
    const ReliceManager::Hole hole = relic.GetHole(type);
    const ReliceTechContent* const level = HolderManager::m_ReliceTechHolder.GetStaticInfo(hole.techID);
    if (!level) {
        return;
    }
    mGemValue->SetText(ItemManager::GetInst().GetItemNum(relic.GetGem(type)));
    // The last two digits of the key are the level within the hole. A key ending in 05 shows 4/10
    // while that level is being filled; a full hole whose key ends in 10 shows 10/10.
    const int32_t filled = level->Key % 100 - (relic.IsFull(type) ? 0 : 1); // bars, this level's one at the end
    mGemProgessLab->SetText(Concat(filled, "/", Levels));
    mAttribute->SetText(DescribeBonus(level->nDescribeID, level->DescribeArgs));
    // At least 1, so a level that needs nothing does not divide by zero.
    mBar->SetValue(static_cast<float>(hole.exp) / static_cast<float>(std::max(level->nNeedExp, 1)));
    mBarForeground->CreateParticle(BarLight, [this] { SetLineBar(); }); // unless it is there
    // The callback serves a light that is still loading, this call one that is already there. When
    // it is missing, SetLineBar just returns.
    SetLineBar();
}

// The light in the bar ends where the bar does.
void RelicHole::SetLineBar() {
    const CUIEffectLoading* const effect = mBarForeground->EffectObj();
    Object* const light = effect ? effect->EffectObj() : nullptr;
    UIEffectLineBar* const line = light ? light->GetBelow<UIEffectLineBar>() : nullptr;
    if (!line) {
        return;
    }
    const float percent = mBar->GetValuePercent();
    // Half the width to the left: a bar 200 wide puts the light at -100.
    light->GetTransform().SetLocalPosition({-mBarForeground->GetSpriteSize().x / 2, 0, 0});
    line->SetPercent(percent);
    if (Object* const end = line->GetObject().Child("gaoliang")) {
        // A full bar has no moving end, so the glow there is hidden.
        end->SetActive(percent < 1);
    }
}

void RelicHole::PressOnWarn() {
    constexpr float Seconds = 2;
    // While the tip is up, another tap only extends its time; the fade in would otherwise start
    // over at each tap.
    if (!m_tipTimer.IsStart()) {
        Fade(*mSbTip, 0, 1);
    }
    m_tipTimer.SetTimer(Seconds);
}

void RelicHole::Update() {
    if (m_tipTimer.IsExpired(false)) {
        // Released at once, so the fade out starts a single time and the next warning fades in
        // again.
        m_tipTimer.Release();
        Fade(*mSbTip, 1, 0);
    }
}

} // namespace game
