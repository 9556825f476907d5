/*
 * Leads a new player through a chain of steps from a table, each naming its successor. DoGuide()
 * enters a step: a walk starts at once, while a tap waits for Update() to find its widget on an
 * open screen. Arrival or the tap calls GuideCallback(), which goes on to the next step. Step 0,
 * or one that leads nowhere, ends the chain and stores that the guide is finished.
 */
#include "game/screens/guide/GuideManager.hpp"

#include "engine/render/Camera.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/guide/ForceguideMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game {

namespace {

enum GuideType : uint8_t { Walk = 1, Click = 2 };

// Where a step's widget is: "screen~component~index~element".
struct Place {
    BaseMediator* screen = nullptr;
    std::string component;
    std::string index;
    std::string element;

    // "a~b~0~c" gives screen a, component b, index 0 and element c. With any other number of parts
    // the screen stays null, which DoGuide() takes as a step that leads nowhere.
    explicit Place(const std::string& text) {
        const std::vector<std::string_view> parts = engine::Split(text, '~');
        if (parts.size() == 4) {
            screen = UIManager::GetInst().GetMediator(std::string(parts[0]));
            component = parts[1];
            index = parts[2];
            element = parts[3];
        }
    }
    CElementBase* Find(const std::string& name) const {
        return screen && screen->IsOpen() ? screen->GetComponent(component, index, name) : nullptr;
    }
};

} // namespace

const GuideContent* GuideManager::Current() const {
    return HolderManager::m_GuideHolder.GetStaticInfo(m_nCurrGuideID);
}

void GuideManager::CheckGuide() {
    const ForverData& account = Account();
    if (account.IsGuideFished() == 1) {
        return;
    }
    const auto steps = HolderManager::m_GuideHolder.GetDict();
    const bool knowsTheWay = account.TowerFloor() > 0; // found by himself, after the first story had been cut off
    // Step 0 goes straight to End(), so a player who has already won a floor is marked as finished
    // without seeing a step. Otherwise the first entry of the table begins.
    DoGuide(knowsTheWay || steps.Empty() ? 0 : (*steps.begin()).first);
}

void GuideManager::TellHowToFight() {
    const ForverData& account = Account();
    if (account.TowerFloor() == 0 && Player().CurrChallengeID == DEFINE::CHALLENGE_TOWER_ID) {
        for (const auto& [seconds, text] :
             {std::pair(2.5f, Texts::HowToWalkAndStrike), std::pair(8.0f, Texts::HowToRoll)}) {
            // Checked when the time is up and not now, since the battle may end within those
            // seconds.
            BrioCallBackManager::GetInst().AddCallBack(seconds, [text] {
                if (!BattleScene::GetInst().IsGameOver()) { // it would lie on the result
                    Say(text);
                }
            });
        }
    }
}

void GuideManager::DoGuide(int32_t guideID) {
    m_nCurrGuideID = guideID;
    const GuideContent* const step = guideID != 0 ? Current() : nullptr;
    // A tap step needs only a known screen here. Whether the screen is open and has the widget is
    // left to Update(), because the player may still be on the way there.
    const bool leads =
        step && (step->GuideType == Walk ? ClickNpc(*step) : step->GuideType == Click && Place(step->GudeiArg).screen);
    if (!leads) {
        if (guideID != 0) {
            MyLog::LogError(engine::Concat("GuideManager: step ", guideID, " leads nowhere"));
        }
        End();
    }
}

// Also reached from a step that leads nowhere, so that a bad entry cannot leave the player behind
// the touch blocker.
void GuideManager::End() {
    m_nCurrGuideID = 0;
    Account().IsGuideFished = 1;
    ForceguideMediator::GetInst().Close();
}

void GuideManager::GuideCallback() {
    if (const GuideContent* const step = Current()) {
        DoGuide(step->NextID);
    }
}

// --- walking ---

bool GuideManager::ClickNpc(const GuideContent& step) {
    // An argument that is no number is looked up as 0. False makes DoGuide() end the guide.
    const CHomeBaseNpc* const npc = CHomeNpc::GetInst().GetNpcTrans(engine::ParseInt32(step.GudeiArg).value_or(0));
    if (!npc || !npc->gameObject()) {
        return false;
    }
    // Opened without a hole: the player can tap nothing until the hero has arrived.
    ForceguideMediator::GetInst().OpenBoxCollider({}, Common::GetText(step.Tip));
    CPlayer::GetInst().ClickNpc(*npc->gameObject(), [this] { GuideCallback(); });
    return true;
}

// --- tapping ---

void GuideManager::Update() {
    if (IsGuide()) {
        // Renewed every frame, so banners are held back for as long as the guide leads.
        BannerMediator::Wait(1); // its marks would lie on them
    }
    // Once m_element is set the step is prepared, and nothing more is done until it is tapped.
    // This keeps the hole and the mark from being set up again each frame.
    const GuideContent* const step = IsGuide() && !m_element ? Current() : nullptr;
    if (step && step->GuideType == Walk && !CPlayer::GetInst().GoesToSomebody() &&
        !CStoryManage::GetInst().IsInStory()) {
        ClickNpc(*step); // a key that was still held had led him away
    }
    if (!step || step->GuideType != Click) {
        return;
    }
    const Place place(step->GudeiArg);
    CElementBase* const element = place.Find(place.element);
    if (!element || !element->ElementObj()) {
        // The screen or its widget is not there yet; the next frame tries again.
        return;
    }
    m_element = element;
    element->OnceClick = [this](CElementBase& clicked) {
        clicked.OnceClick = {};
        OnceClick();
    };
    const engine::Vector3 middle = element->ElementObj()->GetTransform().Position();
    // Converted with the camera of the widget's own screen, because OpenBoxCollider() expects
    // window pixels.
    ForceguideMediator::GetInst().OpenBoxCollider(engine::Vector2(place.screen->MyCamera()->WorldToScreen(middle)),
                                                  Common::GetText(step->Tip));

    // The mark may sit on another element than the one to tap, but within the same component and
    // index.
    m_effectElementBase = place.Find(step->EffectElement);
    if (m_effectElementBase) {
        const auto putOver = [offset = step->Effectoffset](CUIEffectLoading& mark) {
            constexpr int OverAll = 1000;
            mark.EffectObj()->GetTransform().SetLocalPosition(offset);
            mark.SetDepth(OverAll);
        };
        m_effectElementBase->CreateParticle(static_cast<uint32_t>(step->EffectID), putOver);
    }
}

void GuideManager::OnceClick() {
    // Cleared before the next step begins, or Update() would take that step as already prepared
    // and never look for its widget.
    m_element = nullptr;
    if (m_effectElementBase) {
        m_effectElementBase->ReleaceParticle();
    }
    GuideCallback();
}

} // namespace game
