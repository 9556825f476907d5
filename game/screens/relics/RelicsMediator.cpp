/*
 * Runs the relic screen, where gems are fed into three holes until the relic is full. A press on a
 * hole arrives in OnHolePress, which pays the gems, raises the hole, sends a flying gem on its way
 * and refreshes the texts. The longer the finger rests, the more gems go at once; _startTime holds
 * the beginning of that hold and must be cleared when it ends. Update moves the gems and drops the
 * finished ones, and Release clears what is still flying.
 */
#include "game/screens/relics/RelicsMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/relics/RelicsSpinWithMouse.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/widgets/UITweenControl.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game {

REGISTER_SCREEN(RelicsMediator);

void RelicsMediator::Loading() {
    if (const ReliceContent* const relic = ReliceManager::GetInst().GetRelice()) {
        PreloadResources(relic->path); // so that the relic is there when the screen is
    }
}

void RelicsMediator::AddEvent() {
    for (RelicHole& hole : m_holes) {
        // The delegate keeps a reference to the hole, so the holes must stay where they are in
        // memory.
        hole.SetFeedDelegate([this, &hole](bool pressed, bool isClick) { OnHolePress(hole, pressed, isClick); });
    }
    // The gems set their own positions in flight, and a grid at work would line them up.
    _mDynamicComponent->DisableGrid();
    _mRelicsLoading.SetSpinMouse(false); // it has its own way to turn
    // Set before UpdatePanel starts loading, since the model can be turned only once it exists.
    _mRelicsLoading.loadComplete = [this] { StartSpinning(); };
}

void RelicsMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    BlurBehind();
    const ReliceManager& manager = ReliceManager::GetInst();
    const ReliceContent* const relic = manager.GetRelice();
    if (!relic) {
        return;
    }
    lab_name->SetText(Common::GetText(relic->nName));
    _mRelicsLoading.InitRelics(relic->Key, manager.IsAllFull());
    for (RelicHole& hole : m_holes) {
        hole.FlyIn();
    }
    constexpr float Seconds = 0.5f; // once the holes are in their places
    ShowMaxAttribute();
    // Hidden by hand, because the fade waits half a second while the holes fly in.
    mMaxAttribute->SetAlpha(0);
    mMaxAttribute->GetTweenAlpha().Begin(mMaxAttribute->ElementObj(), 0, 1, Seconds, Seconds);
}

// Slowly by itself, and with the finger.
void RelicsMediator::StartSpinning() {
    if (engine::Object* const area = _spinwithmouse->ElementObj()) {
        area->GetOrAdd<RelicsSpinWithMouse>().target = _mRelicsLoading.Model();
        // Enabled explicitly, for Release switches off the same component when the screen goes.
        area->Get<RelicsSpinWithMouse>()->SetEnabled(true);
    }
}

void RelicsMediator::ShowMaxAttribute() {
    constexpr engine::Color Green{34, 255, 34, 255};
    constexpr engine::Color Gray{122, 122, 122, 255};
    const ReliceManager& manager = ReliceManager::GetInst();
    if (const ReliceContent* const relic = manager.GetRelice()) {
        mMaxAttribute->SetColor(manager.IsAllFull() ? Green : Gray);
        mMaxAttribute->SetText(engine::Concat("[ffffff]", Common::GetText(Texts::FullPower), ": [-]",
                                              DescribeBonus(relic->nFullDescribeID, relic->FullDescribeArgs)));
    }
}

// --- feeding ---

void RelicsMediator::OnHolePress(RelicHole& hole, bool pressed, bool isClick) {
    constexpr int32_t MostGems = 100; // at once
    constexpr float TipInterval = 2;
    if (!pressed) {
        // The next press starts again from the slowest speed.
        _startTime = {};
        return;
    }
    const float speed = HoldSpeed();
    GemComponent::mSpeed = speed * 0.05f;
    // Three seconds of holding give a speed of 0.3 and about 30 gems, five give 100. A tap gives
    // 0, which is raised to 1 below.
    const int32_t gems = engine::ToInt32(speed * MostGems * (entrySettings.QuickReliceUp ? 100 : 1));

    ReliceManager& relic = ReliceManager::GetInst();
    const ItemContent* const gem = HolderManager::m_ItemHolder.GetStaticInfo(relic.GetGem(hole.type));
    if (!gem) {
        return;
    }
    if (relic.IsFull(hole.type)) {
        HUDTextMediator::GetInst().ShowTextTip(Common::GetText(Texts::SocketIsFull), HUDTextMediator::Green,
                                               TipInterval);
        return;
    }
    const int32_t left = ItemManager::GetInst().GetItemNum(gem->Key);
    // With 30 wanted, 12 left and 20 needed, 12 are paid. With none left the count is still 1, so
    // that the payment fails and the player reads what is missing.
    const int32_t count = std::max(std::min({gems, left, relic.GetNeed(hole.type)}), 1); // what it cannot take is kept
    if (!ItemManager::GetInst().PayItem(gem->Key, count)) {
        HUDTextMediator::GetInst().ShowTextTip(Common::GetTextS(Texts::YouNeedMore, Common::GetText(gem->Name)),
                                               HUDTextMediator::Red, TipInterval);
        return;
    }
    // Taken before the request, which may move the hole to another level.
    const int32_t levelBefore = relic.GetHole(hole.type).techID;
    const int32_t level = relic.RequestUpRelice(hole.type, {{static_cast<uint32_t>(gem->Key), count}}).techID;
    // Only a tap brings the advice to hold, and only while the hole can take more.
    if (isClick && !relic.IsFull(hole.type)) {
        hole.PressOnWarn();
    }
    mComponentList.push_back(std::make_unique<GemComponent>(*_mDynamicComponent, hole.Gem(), hole.type));
    hole.SetHoleInfo();
    ShowMaxAttribute();
    // Filling the last level need not change techID, so fullness is asked as well. A hole that was
    // full before has already returned above, so this happens once.
    if (level != levelBefore || relic.IsFull(hole.type)) {
        OnLevelUp(hole);
    }
}

float RelicsMediator::HoldSpeed() {
    static const engine::Curve mAnimationCurve({{0, 0}, {3, 0.3f}, {5, 1}}); // by seconds
    const double now = engine::Clock::GameTime();
    // The first call of a hold sets the start and thus yields 0; later ones measure from it.
    _startTime = _startTime.value_or(now);
    return mAnimationCurve.At(static_cast<float>(now - *_startTime));
}

void RelicsMediator::OnLevelUp(const RelicHole& hole) {
    constexpr int32_t LevelLight = 70000115; // ParticleContent; the next one is that of a full hole
    const ReliceManager& relic = ReliceManager::GetInst();
    CMusicManager::GetInst().CreateUISound(1183);
    _mRelicsLoading.UpdataRelice(relic.IsAllFull());
    // The bool adds 1 for a full hole and so picks the next particle.
    _mRelicsLoading.PlayParticle(LevelLight + relic.IsFull(hole.type));
    if (relic.IsAllFull()) {
        CPlayer::GetInst().ReloadRelice(relic.GetRelice()->Key); // that one awakes as well
    }
}

void RelicsMediator::Update() {
    BaseMediator::Update();
    // Erasing a gem destroys it, which also takes its item out of the grid.
    std::erase_if(mComponentList, [](const auto& gem) { return gem->Update(); });
    for (RelicHole& hole : m_holes) {
        hole.Update();
    }
}

void RelicsMediator::Release() {
    // The gems go first: their destructors still use the grid and its panels.
    mComponentList.clear();
    _startTime = {};
    if (engine::Object* const area = _spinwithmouse->ElementObj()) {
        area->GetOrAdd<RelicsSpinWithMouse>().SetEnabled(false); // its relic goes
    }
    BaseMediator::Release();
}

} // namespace game
