// The hero and the people of the town: whom it goes to, and what comes of it.
#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/Camera.hpp"
#include "engine/ui/Touch.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/MainStoryManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/platform/SocialSDK.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/world/WorldPort.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"
#include "game/world/town/MercenaryNameMediator.hpp"
#include "game/world/town/NpcMediator.hpp"

namespace game {

using engine::Object;

namespace {

constexpr const char* Hub = "panel_ui_home";
constexpr float Finger = 32; // units that a tap may miss by

const HomeNPCContent* RowOf(const Object& npc) {
    return HolderManager::m_HomeNPCHolder.GetStaticInfo(engine::ParseInt32(npc.Name()).value_or(0));
}

int32_t DrawStory(const HomeNPCContent& npc, int32_t toldLast) {
    std::vector<int32_t> stories;
    const auto add = [&](const IntList& range) {
        if (range.size() < 2) {
            return;
        }
        for (int32_t id = range[0]; id <= range[1]; ++id) {
            stories.push_back(id);
        }
    };
    add(npc.StroyIDs);
    if (npc.SnowJoke == 1 && FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::SnowJoke) == 1) {
        add(npc.Jokes);
    }
    if (stories.size() > 1) {
        std::erase(stories, toldLast);
    }
    return stories.empty() ? 0 : engine::Random::Pick(stories);
}

// Instead of the town's buttons; it may still be on its way.
bool HasOpenedScreen() {
    const BaseMediator* const hub = UIManager::GetInst().GetMediator(Hub);
    return hub && !hub->IsOpen() && hub->State() != BaseMediator::eBaseMediatorState::Loading;
}

// Whoever stands there, or has his name there, or else the nearest one whom a finger may have meant.
Object* FindTapped(engine::Vector2 place) {
    constexpr float Sight = 1000;
    const engine::Camera* const camera = CCamera::GetInst().GetCamera();
    if (!camera) {
        return nullptr;
    }
    if (const auto hit = engine::Physics::Cast(camera->RayThrough(place), Sight, 1u << DEFINE::HOMENPC_LAYER)) {
        return hit->object;
    }
    if (const CHomeBaseNpc* const named = CHomeNpc::GetInst().GetNpcTrans(NpcMediator::GetInst().Named(place))) {
        return named->gameObject();
    }
    Object* nearest = nullptr;
    float distance = Finger * UIManager::GetUIScale();
    for (const auto& npc : CHomeNpc::GetInst().All()) {
        if (Object* const body = npc->gameObject(); body && body->ActiveInScene()) {
            const engine::Vector3 chest = camera->WorldToScreen(body->GetTransform().Position() + engine::Up);
            if (chest.z > 0 && glm::distance(engine::Vector2(chest), place) < distance) {
                distance = glm::distance(engine::Vector2(chest), place);
                nearest = body;
            }
        }
    }
    return nearest;
}

// Whoever taps somebody once more on the way to him, or a line more than his story has, means no button that has come
// there just now.
void OpenUnderFinger(BaseMediator& screen) {
    constexpr float Hasty = 0.4f; // seconds
    screen.Open([&screen] {
        UIManager::GetInst().IsLockWiskEvent(true, &screen);
        BrioCallBackManager::GetInst().AddCallBack(Hasty, [&screen] { UIManager::GetInst().EndLockOf(screen); });
    });
}

} // namespace

// --- whom it goes to ---

void CPlayer::OnTap() {
    const engine::Vector2 place = engine::Input::PointerPosition();
    const auto isThereStill = [&] { return glm::distance(m_touchedAt, place) < Finger * UIManager::GetUIScale(); };
    if (engine::Input::PointerWentDown()) {
        // Whoever goes on tapping there means the same person, though the camera has moved on.
        const bool again = engine::Touch::SoonAfter(m_sentAt);
        m_tapsWorld = (!again || (isThereStill() && m_agentObj)) && !UIManager::MouseInWisk();
        m_touched = !m_tapsWorld ? nullptr : again ? m_agentObj.Get() : FindTapped(place);
        m_touchedAt = again ? m_touchedAt : place;
    }
    if (!engine::Input::PointerWentUp() || worldPort.GuideManager.IsGuide() || CStoryManage::GetInst().IsInStory()) {
        return;
    }
    if (HasOpenedScreen() || UIManager::MouseInWisk()) {
        StopStep();
    } else if (m_tapsWorld) {
        // While the hero runs the camera moves on, and whoever was touched is elsewhere when the finger lifts.
        if (Object* const npc = isThereStill() && m_touched ? m_touched.Get() : FindTapped(place)) {
            m_sentAt = engine::Clock::RealTime();
            ClickNpc(*npc);
        } else if (m_agentObj) { // he would run on, into whom he no longer means
            StopStep();
        }
    }
}

void CPlayer::ClickNpc(Object& npc, Handler<> opening) {
    if (!Model()) {
        return;
    }
    m_clickNpcCallback = std::move(opening);
    Object& person = npc.Root();
    if (IsNear(person) && MayTalk()) {
        StopStep();
        CheckIsNpc(person);
        return;
    }
    GoTo(&person);
    const engine::Vector3 place = Common::NavSamplePosition(person.GetTransform().Position());
    if (m_body.CanReach(place)) {
        SetDestPosition(place);
    }
}

bool CPlayer::IsNear(const Object& npc) const {
    constexpr float Usual = 4;
    const HomeNPCContent* const row = RowOf(npc);
    return Common::GetHorizontalDis(npc.GetTransform().Position(), GetPosition()) <= (row ? row->EventDistance : Usual);
}

bool CPlayer::IsThere(const Object& npc) {
    const HomeNPCContent* const row = RowOf(npc);
    return row && CHomeNpc::GetInst().GetNpcTrans(row->Key);
}

void CPlayer::GoTo(Object* npc) {
    if (npc && npc == m_agentObj.Get()) {
        return;
    }
    m_agentObj = npc;
    if (m_npcSelectParticle != 0) {
        CParticleManager::GetInst().AddDestroyParticle(std::exchange(m_npcSelectParticle, 0));
    }
    if (npc) {
        m_npcSelectParticle = CParticleManager::GetInst().CreateGroundEffect(
            DEFINE::SELECT_NPC_PARTICLEID, npc->GetTransform().Position(), engine::Vector3(0));
    }
}

void CPlayer::StopStep() {
    GoTo(nullptr);
    Stand();
}

// Whoever is tapped while the town's buttons come back, or the player is asked something, waits for it.
bool CPlayer::MayTalk() {
    const BaseMediator* const hub = UIManager::GetInst().GetMediator(Hub);
    return (!hub || hub->IsOpen()) && !UIManager::GetInst().IsLocked() && !PopFrameMediator::GetInst().IsOpen();
}

// --- what comes of it ---

void CPlayer::CheckIsNpc(const Object& npc) {
    const HomeNPCContent* const row = RowOf(npc);
    if (!row) {
        return;
    }
    m_storyteller = 0;
    const auto told = [this, person = row->Key] {
        StoryOver();
        m_storyteller = person;
        BannerMediator::Wait(0.5f); // it would begin between the story and his screen
    };
    if (MainStoryManager::GetInst().CheckMainStory(row->Key, told)) {
        return;
    }
    if (const int32_t story = DrawStory(*row, m_toldLast); story != 0) {
        m_toldLast = story;
        featuresPort.CStoryManage.SetInitStoryEffect(story, told);
    } else {
        Serve(*row);
    }
    Meet(*row);
}

void CPlayer::Serve(const HomeNPCContent& npc) {
    if (npc.ShowHuddle == 1) {
        SocialSDK::ShowPanel();
    } else if (npc.UiName != "0") {
        std::exchange(m_clickNpcCallback, {})();
        OpenNpcUI(npc);
    }
}

// Who came for somebody need not tap him again. A story may also have led elsewhere, to a fight.
void CPlayer::ServeAfterStory() {
    const BaseMediator* const hub = UIManager::GetInst().GetMediator(Hub);
    if (m_storyteller == 0 || !hub || !hub->IsOpen() || UIManager::GetInst().IsLocked()) {
        return;
    }
    if (const HomeNPCContent* const row =
            HolderManager::m_HomeNPCHolder.GetStaticInfo(std::exchange(m_storyteller, 0))) {
        Serve(*row);
    }
}

void CPlayer::StoryOver() {
    UIManager::GetInst().OpenMediator(Hub);
    CHomeNpc::GetInst().InitNpcName();
    MercenaryNameMediator::GetInst().Open();
    if (CPlayer& hero = GetInst(); !hero.m_pet.IsThere()) { // the story may have brought one
        hero.ReLoadPet(OpenManager::GetInst().PetAlong());
    }
}

void CPlayer::OpenNpcUI(const HomeNPCContent& npc) {
    UIManager& screens = UIManager::GetInst();
    if (BaseMediator* const screen = screens.GetMediator(npc.UiName)) {
        if (BaseMediator* const hub = screens.GetMediator(Hub)) {
            hub->Close();
        }
        OpenUnderFinger(*screen);
    }
    if (m_npcSound) {
        m_npcSound->Stop();
    }
    if (!npc.Sounds.empty()) {
        m_npcSound = CMusicManager::GetInst().CreateUISound(engine::Random::Pick(npc.Sounds));
    }
}

// The first time somebody does something of his own, and may have a gift.
void CPlayer::Meet(const HomeNPCContent& npc) {
    ForverData& account = Account();
    if (account.HasGetEgg(npc.Key)) {
        return;
    }
    account.AddEgg(npc.Key);
    if (npc.ClickEvent == 1) {
        GiveEgg(npc);
        CHomeNpc::GetInst().InitNpcName(); // it no longer calls the hero
    }
    if (CHomeBaseNpc* const person = CHomeNpc::GetInst().GetNpcTrans(npc.Key)) {
        person->PlayAction(npc.EventAction);
    }
}

void CPlayer::GiveEgg(const HomeNPCContent& npc) {
    if (npc.EventArg.size() < 2) {
        MyLog::LogError(engine::Concat("CPlayer: the gift of ", npc.Key, " names no item and count"));
        return;
    }
    const int32_t itemID = npc.EventArg[0], count = npc.EventArg[1];
    const auto item = ItemManager::GetInst().AddItem(itemID, count);
    HUDAwardMediator::GetInst().ShowAward(itemID, item ? item->Quality() : uint8_t{0}, count);
    if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        Announce(Common::GetTextS(Texts::YouReceived, count, Common::GetText(row->Name)));
    }
}

} // namespace game
