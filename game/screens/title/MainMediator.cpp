/*
 * Runs one panel that serves both as title menu and as loading screen, told apart by ShowMainMenu.
 * Its background is either a single picture or the same scene in swaying layers. The picture fills
 * in until the layers' atlas arrives, and SetBGPath decides between them by asking whether the sky
 * has its atlas. So any change to the layers must be followed by SetBGPath, as SetLayers does.
 */
#include "game/screens/title/MainMediator.hpp"

#include "engine/assets/BuiltIn.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Texture.hpp"
#include "engine/ui/Sprite.hpp"
#include "engine/ui/Tween.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/core/loading/CLoadingCommon.hpp"
#include "game/screens/settings/ChangeLanguageMediator.hpp"
#include "game/screens/settings/PauseGameMediator.hpp"
#include "game/screens/title/SelectRoleMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/AnchorCamera.hpp"

namespace game {

using engine::Object;
using engine::Texture;
using engine::Vector2;
using engine::BuiltIn::Get;

namespace {

constexpr const char* LayersAtlas = "atlas_ui_title";

struct PictureLayer {
    // Also the name of the child under "layers" that carries the sprite.
    const char* name;
    float way; // how far it sways to each side
};
// From far to near the way grows. Road and hero share 14, so the hero does not slide over the
// ground.
constexpr PictureLayer Layers[] = {{"sky", 2},        {"hills", 4}, {"town-far", 6}, {"town-mid", 9},
                                   {"town-near", 12}, {"road", 14}, {"hero", 14},    {"foreground", 24}};

} // namespace

void MainMediator::AddEvent() {
    btn_beginGame->SetClickDelegate([this] { OnBeginClick(); });
    btn_setting->SetClickDelegate([] { PauseGameMediator::GetInst().Open(false); });
    btn_language->SetClickDelegate([] { ChangeLanguageMediator::GetInst().Open(); });
    if (AnchorCamera* const camera = MyAnchorCamera()) {
        // A new fit can change the screen size, on which the scale of the layers and the cut of
        // the picture depend. A closed panel is passed over, or it would fetch its picture again.
        camera->onFit.Add(*this, "picture", [this] {
            if (IsOpen()) {
                SetBGPath();
            }
        });
    }
}

void MainMediator::ResetLabelLanguage() {
    btn_beginGame->SetText(Common::GetText(Texts::Begin));
    btn_continue->SetText(Common::GetText(Texts::Continue));
    btn_setting->SetText(Common::GetText(Texts::Settings));
    btn_huddle->SetText(Common::GetText(Texts::Friends));
}

void MainMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    // The exchange reads the flag and clears it in one step: the first update leaves the text as
    // it is, later ones pick a tip.
    if (!std::exchange(m_firstLoading, false)) {
        RandomTips();
    }
    SetBGPath();
    lab_version->SetText("Ver:" + entrySettings.Version);
    _logo->SetTexture(Get<Texture>("logo"));
}

void MainMediator::ShowMainMenu(bool bShow) {
    if (bShow) {
        ResetLabelLanguage();
        _mapIntro->SetText(Common::GetText(Texts::LongRoadLampByLamp));
    }
    const std::initializer_list<CElementBase*> title = {&*btn_beginGame, &*btn_setting, &*btn_language, &*_logo,
                                                        &*lab_version};
    for (CElementBase* const widget : title) {
        widget->SetActive(bShow);
    }
    ShowLayers(bShow);
    // The waiting sign is the opposite of the menu. The text line below stays on in both states,
    // with a fixed sentence in the menu and tips while loading.
    ShowChild("bottomleft/wait", !bShow);
    btn_huddle->SetActive(false);
    _mapIntro->SetActive(true);
}

void MainMediator::RandomTips() {
    std::vector<int32_t> tips;
    for (const auto& [id, row] : HolderManager::m_TipsHolder.GetDict()) {
        tips.push_back(row.Loadtips);
    }
    // With an empty table the old text stays, as there is nothing to pick from.
    if (!tips.empty()) {
        _mapIntro->SetText(Common::GetText(engine::Random::Pick(tips)));
    }
}

// --- pictures ---

void MainMediator::PreloadPictures() {
    CLoadingCommon::PreloadAtlas(LayersAtlas);
}

void MainMediator::SetBGPath() {
    const Vector2 screen = glm::round(UIManager::GetInst().GetScreenSize());
    if (Object* const layers = FindChild("layers")) {
        constexpr float LayersWidth = 1890; // that they cover wherever they have drifted
        // Screens up to 1890 wide keep the scale 1; one of 2268 gets 1.2, so the edges stay
        // covered.
        layers->GetTransform().SetLocalScale(engine::Vector3(std::max(1.0f, screen.x / LayersWidth)));
    }
    const bool isSeen = !LayersCover();
    _loadingMap->SetActive(isSeen);
    if (!isSeen) {
        // The layers hide the picture completely, so its texture need not stay in memory.
        ReleasePicture();
        return;
    }
    const engine::Ref<Texture> picture = Get<Texture>(DEFINE::LOADING_DEFAULT_TEXTURE);
    _loadingMap->SetTexture(picture);
    _loadingMap->SetSize(screen);
    if (picture &&
        _loadingMap->MyTexture()) { // fills the screen; what is too wide or too high is cut off on both sides
        // Compares the shape of the screen with that of the picture. A screen of 2000 by 1000 and
        // a picture of 1600 by 1200 give 2 * 0.75 = 1.5: the full width is used and 1 / 1.5 =
        // 0.667 of the height, starting at 0.167. Below 1 the sides are cut instead.
        const float wider =
            screen.x / screen.y * static_cast<float>(picture->Height()) / static_cast<float>(picture->Width());
        const Vector2 part = glm::min(Vector2(1), Vector2(wider, 1 / wider));
        _loadingMap->MyTexture()->SetPart({(1 - part.x) / 2, (1 - part.y) / 2, part.x, part.y});
    }
}

// --- the same picture in layers ---

void MainMediator::ShowLayers(bool bShow) {
    // Comes before the load, because the callback takes an inactive "layers" to mean that the menu
    // has gone.
    ShowChild("layers", bShow);
    if (!bShow) {
        // Drops the atlas from the sprites and, through SetBGPath, brings the whole picture back.
        SetLayers(nullptr);
        return;
    }
    // The menu may have been hidden while the atlas was loading, so this checks again. The release
    // must follow SetLayers, once the sprites have the atlas.
    const auto arrived = [](const std::string&, const engine::Ref<engine::Referable>& atlas) {
        const Object* const layers = GetInst().FindChild("layers");
        if (layers && layers->Active()) {
            GetInst().SetLayers(atlas.As<engine::Atlas>());
            CLoadingCommon::ReleaseAtlas(LayersAtlas); // they hold it themselves now
        }
    };
    LoadHelp::LoadObject("", UITool::GetAtlasUIRelativePath(LayersAtlas), LoadPriority::High, arrived);
}

void MainMediator::SetLayers(const engine::Ref<engine::Atlas>& atlas) {
    for (const PictureLayer& layer : Layers) {
        Object* const object = FindChild(engine::Concat("layers/", layer.name));
        if (auto* const sprite = object ? object->Get<engine::Sprite>() : nullptr) {
            sprite->SetAtlas(atlas);
        }
    }
    // If the atlas did not load, nothing drifts and the whole picture stays.
    if (atlas) {
        StartDrift();
    }
    // Must follow the loop, since LayersCover looks at the atlas just set or removed.
    SetBGPath();
}

bool MainMediator::LayersCover() const {
    const Object* const farthest = FindChild("layers/sky");
    const auto* const sky = farthest ? farthest->Get<engine::Sprite>() : nullptr;
    return sky && sky->GetAtlas();
}

// They sway as if the onlooker moved a little: what is nearer goes farther.
void MainMediator::StartDrift() {
    constexpr float Seconds = 16; // from one side to the other
    for (const PictureLayer& layer : Layers) {
        if (Object* const object = FindChild(engine::Concat("layers/", layer.name))) {
            // The foreground goes from -24 to 24 in 16 seconds and back in another 16. Starting at
            // half way puts it at 0, so no jump shows when the layers replace the picture.
            auto& drift = engine::TweenPosition::Begin(*object, Seconds, {layer.way, 0, 0});
            drift.from = {-layer.way, 0, 0};
            drift.style = engine::Tween::Style::PingPong;
            drift.easing = engine::Tween::Easing::EaseInOut;
            drift.Show(0.5f); // where the whole picture has them
        }
    }
}

void MainMediator::Close(CButton* source) {
    BaseMediator::Close(source);
    // Hiding the layers makes SetBGPath fetch the whole picture again, so the textures have to be
    // released after it and not before.
    ShowLayers(false);
    ReleaseTexture();
}

void MainMediator::ReleasePicture() {
    // The widget gives up the texture before the built-in store is told to let it go;
    // ReleaseTexture keeps the same order for the logo.
    _loadingMap->ResetTexture();
    engine::BuiltIn::LetGo(DEFINE::LOADING_DEFAULT_TEXTURE);
}

void MainMediator::ReleaseTexture() {
    ReleasePicture();
    _logo->ResetTexture();
    engine::BuiltIn::LetGo("logo");
}

// --- buttons ---

void MainMediator::OnBeginClick() {
    // The title closes and frees its pictures before the role choice begins to load.
    Close();
    SelectRoleMediator::GetInst().PreloadUI();
    corePort.ClientMain.SetGameState(eGameState::ChooseRole);
}

} // namespace game
