// The dialogue box of the stories: one line at a time is typed out, with its speaker's name and figure at one side. Or
// a caption on black, or over a picture.
#pragma once

#include "game/tables/StageEnums.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/TypeWriteEffectExtend.hpp"
#include "game/world/previews/AvatarLoading.hpp"
#include "game/world/previews/NpcLoading.hpp"

namespace game {

enum class eDialogType { Normal = 0, BlackDialog = 1, PlotWithoutDialog = 2, PlotWithBg = 3 };

class TaskMediator : public BaseMediator, public SingletonObject<TaskMediator> {
public:
    TaskMediator() : BaseMediator("panel_ui_task") {}

    // The speaker is one of the town (HomeNPCContent) or a monster, -1 the player's hero, 0 nobody. In the middle, name
    // and figure stay those of the line before.
    void InitPanel(int32_t speaker, const std::string& text, eDialogType type, eNpcNameType::Value side);
    void SetBottomActive(bool active); // the line with all that belongs to it
    void SetPlotBgActive(bool active); // the picture

    void AddEvent() override;
    void Update() override;
    void Release() override;

private:
    void PutToEdges();
    void ShowSpeaker(int32_t speaker, eNpcNameType::Value side);
    void ShowFigure(int32_t speaker, eNpcNameType::Value side);
    void ReleaseAvatar();
    void SetUIActive(eDialogType type);

    Bound<CLabel> m_labDialogText{this, "(Label)dialoguetext"};
    Bound<CLabel> m_labNpcName{this, "(Label)npcname"};
    Bound<CUITexture> m_avatarTexture{this, "(Texture)modle"};
    Bound<CUITexture> m_cuiTexture{this, "(Texture)plotbg"};
    Bound<CUITexture> m_cuiTexture2{this, "(Texture)plotbg2"};
    AvatarLoading m_avatarLoading{this, "(Texture)modle"};
    NpcLoading m_npcLoading{this, "(Texture)modle"};
    engine::Ref<TypeWriteEffectExtend> typeWriteEffect;

    int32_t m_speaker = 0;                           // whose figure is there; 0: nobody's
    eNpcNameType::Value m_side = eNpcNameType::Left; // where it stands
    engine::Vector3 m_linePlace{0};                  // as the layout has it
    engine::Vector2 m_lineSize{0};
};

} // namespace game
