/*
 * Shows the dialogue box of the stories: text, name and a figure of whoever speaks. InitPanel
 * takes a line from CTalkStory, sets the speaker, moves things to the edges, chooses the layout
 * and then types the text. A callback places each figure once its model is loaded. m_speaker and
 * m_side remember between the lines who stands where.
 */
#include "game/world/stories/TaskMediator.hpp"

#include "engine/physics/CharacterController.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/core/Common.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/UITool.hpp"

namespace game {

using engine::Vector2;
using engine::Vector3;

namespace {

constexpr int32_t TheHero = -1;

int32_t HeroID() {
    const auto& hero = Player().MyAvatarData;
    return hero ? hero->PlayerID() : 0;
}

bool IsOfTheTown(int32_t speaker) {
    return HolderManager::m_HomeNPCHolder.Contains(speaker);
}

std::string NameOf(int32_t speaker) {
    if (speaker == TheHero) {
        const PlayerContent* const hero = HolderManager::m_PlayerHolder.GetStaticInfo(HeroID());
        return hero ? Common::GetText(hero->NpcName) : "";
    }
    // The town is asked before the monsters, so a number found in both means the one of the town.
    // An unknown number gives an empty name.
    if (IsOfTheTown(speaker)) {
        return Common::GetText(HolderManager::m_HomeNPCHolder.GetStaticInfo(speaker)->Name);
    }
    const MonsterContent* const monster = HolderManager::m_MonsterHolder.GetStaticInfo(speaker);
    return monster ? Common::GetText(monster->NpcName) : "";
}

// How high they are in the picture: the box hides an adult's legs, and nothing of a fox.
float FeetOf(int32_t speaker) {
    constexpr float Adult = 2.6f; // with the name over the head
    const bool isOfTheTown = speaker != TheHero && IsOfTheTown(speaker);
    const float height = isOfTheTown ? HolderManager::m_HomeNPCHolder.GetStaticInfo(speaker)->height : Adult;
    // Smaller people stand higher: a height of 2.6 gives -1.28, one of 1 gives -0.88.
    return 0.25f * (Adult - height) - 1.28f;
}

// How many times as far away as a human a monster must stand: of a dragon one would see but the neck.
float AwayOf(const engine::Object* monster) {
    constexpr float Human = 2; // metres
    const auto* const body = monster ? monster->Get<engine::CharacterController>() : nullptr;
    // A body 6 metres high stands 3 times as far away; one of 1.5 metres is not brought nearer.
    return body ? std::max(body->Height() / Human, 1.0f) : 1;
}

void MoveTo(engine::Object* object, float x) {
    if (object) {
        Vector3 place = object->GetTransform().LocalPosition();
        place.x = x;
        object->GetTransform().SetLocalPosition(place);
    }
}

} // namespace

void TaskMediator::AddEvent() {
    if (engine::Object* const line = m_labDialogText->ElementObj()) {
        typeWriteEffect = &line->GetOrAdd<TypeWriteEffectExtend>();
    }
    // Kept because SetUIActive moves and resizes the label for some layouts and needs the first
    // place and size again for Normal.
    m_linePlace = m_labDialogText->LocalPosition();
    m_lineSize = m_labDialogText->LabelSize();
    m_avatarLoading.SetSpinMouse(false);
    m_npcLoading.SetSpinMouse(false);
}

void TaskMediator::InitPanel(int32_t speaker, const std::string& text, eDialogType type, eNpcNameType::Value side) {
    if (!IsOpen()) {
        return;
    }
    // With Middle, name, figure and side stay as the line before left them.
    if (side != eNpcNameType::Middle) {
        ShowSpeaker(speaker, side);
    }
    PutToEdges();
    SetUIActive(type);
    if (typeWriteEffect) {
        typeWriteEffect->Type(text);
    }
}

void TaskMediator::Update() {
    BaseMediator::Update();
    PutToEdges(); // the window may change while somebody speaks
}

void TaskMediator::PutToEdges() {
    constexpr float FromEdge = 200;
    // On a screen 1280 wide the edge is 440 from the middle, and -440 on the left.
    const float edge = engine::UiRoot::ScreenSize().x / 2 - FromEdge;
    MoveTo(FindChild("bottom/tipobj"), edge);
    MoveTo(FindChild("bottom/names/name"), m_side == eNpcNameType::Left ? -edge : edge);
    MoveTo(m_avatarTexture->ElementObj(), m_side == eNpcNameType::Left ? -edge : edge);
}

// --- who speaks ---

void TaskMediator::ShowSpeaker(int32_t speaker, eNpcNameType::Value side) {
    m_labNpcName->SetText(speaker == 0 ? "" : NameOf(speaker));
    m_labNpcName->ShowGroup(speaker != 0);
    if (side == eNpcNameType::None) {
        ReleaseAvatar();
        return;
    }
    m_side = side;
    // The next line of the same speaker keeps his figure and loads nothing.
    if (m_speaker != speaker) {
        ShowFigure(speaker, side);
    }
}

void TaskMediator::ShowFigure(int32_t speaker, eNpcNameType::Value side) {
    // Has to come before m_speaker is set, since it clears it.
    ReleaseAvatar();
    m_speaker = speaker;
    BaseRenderAvatar& figure = speaker == TheHero ? static_cast<BaseRenderAvatar&>(m_avatarLoading) : m_npcLoading;
    // Set before loading starts, so that a model that is there at once is placed too.
    figure.loadComplete = [&figure, speaker, side] {
        const float towardsTheOther = side == eNpcNameType::Left ? 160.0f : 200.0f;
        const float away = speaker == TheHero || IsOfTheTown(speaker) ? 1 : AwayOf(figure.Model());
        // The whole vector is scaled, height as well as distance, so that the feet keep their
        // height in the picture.
        figure.Place(Vector3(0, FeetOf(speaker), 4.6f) * away, {0, towardsTheOther, 0});
    };
    if (speaker == TheHero) {
        m_avatarLoading.CreatPartner(HeroID());
    } else {
        m_npcLoading.CreatNpc(speaker, IsOfTheTown(speaker) ? NpcLoading::HomeNPC : NpcLoading::Monster);
    }
}

void TaskMediator::ReleaseAvatar() {
    m_speaker = 0;
    m_avatarLoading.Release();
    m_npcLoading.Release();
}

// --- how it looks ---

void TaskMediator::SetUIActive(eDialogType type) {
    const float width = engine::UiRoot::ScreenSize().x;
    // Also shows the label, which PlotWithoutDialog hides again below.
    SetBottomActive(true);
    switch (type) {
    case eDialogType::Normal:
        m_labDialogText->SetLocalPosition(m_linePlace);
        m_labDialogText->SetLabelSize(m_lineSize);
        return;
    case eDialogType::BlackDialog: {
        constexpr float Column = 574;
        m_labDialogText->SetLocalPosition({(width - Column) / 2, 521, 0});
        m_labDialogText->SetLabelSize({Column, m_lineSize.y});
        SetPlotBgActive(false);
        break;
    }
    case eDialogType::PlotWithoutDialog:
        m_labDialogText->SetActive(false);
        SetPlotBgActive(false);
        break;
    case eDialogType::PlotWithBg: {
        constexpr float Margin = 152, Column = 1013;
        m_labDialogText->SetLocalPosition({Margin, 461, 0});
        // A screen 1280 wide leaves 1280 - 304 = 976, which is less than 1013 and is taken; one
        // 1920 wide takes 1013.
        m_labDialogText->SetLabelSize({std::min(Column, width - 2 * Margin), m_lineSize.y});
        SetPlotBgActive(true);
        break;
    }
    }
    // SetBottomActive would not do here: it would hide the text as well and release the figure.
    // Normal returns before this line and keeps the box.
    ShowChild("bottom", false);
}

void TaskMediator::SetBottomActive(bool active) {
    ShowChild("bottom", active);
    m_labDialogText->SetActive(active);
    if (!active) {
        ReleaseAvatar();
    }
}

void TaskMediator::SetPlotBgActive(bool active) {
    if (active) {
        UITool::LoadIconTexture(*m_cuiTexture, "plot_outpost", eResType::Public);
        UITool::LoadIconTexture(*m_cuiTexture2, "plot_outpost2", eResType::Public);
    }
    m_cuiTexture->SetActive(active);
    m_cuiTexture2->SetActive(active);
}

void TaskMediator::Release() {
    BaseMediator::Release();
    SetPlotBgActive(false);
    m_labDialogText->SetText("");
    // Otherwise ShowSpeaker would take the figure for present when the same speaker comes first
    // next time, and load none.
    m_speaker = 0;
}

} // namespace game
