// A model inside a screen: a hero, a monster, a weapon, a relic.
//
//     class PlayerInfoMediator : public ResourceMediator {
//         AvatarLoading m_avatar{this, "(Texture)avatar"};
//
//     m_avatar.CreatPartner(heroID); // in UpdatePanel; the next one takes its place
//
// It fills the texture widget, wherever that moves, and turns when it is dragged. Through what it leaves free one sees
// what lies behind the screen; the screen's other widgets lie over it. It goes with its screen, or with its row.
//
// Models of screens stand far below the world, each before a camera of its own.
#pragma once

#include "game/core/objects/CObject.hpp"
#include "game/ui/framework/widgets/Bound.hpp"
#include "game/ui/framework/widgets/CUITexture.hpp"

#include <map>
#include <optional>

namespace engine {
class Camera;
class Renderer;
class RenderTexture;
} // namespace engine

namespace game {

class BodyLook;

class BaseRenderAvatar : public engine::Referable, public AnyShown {
public:
    enum class eLook {
        Free,    // weapons and wings may reach out of the widget
        Limited, // cut off at the widget's edges
        Picture, // stands still: for lists of many
    };
    BaseRenderAvatar(WidgetHolder* holder, const std::string& key, eLook look = eLook::Free);
    BaseRenderAvatar(); // stands in the world, where its owner puts it
    ~BaseRenderAvatar() override;

    std::function<void()> loadComplete; // told each time that everything is there
    engine::Object* Model() const { return m_model.Get(); }

    // Instead of filling the widget: where it stands as seen from the camera, in metres. Once it is there.
    void Place(engine::Vector3 position, engine::Vector3 degrees, float scale = 1);
    void SetGray(float gray);                      // 0 to 1
    void SetDepth(int depth) { m_depth = depth; }  // of its camera; at first just behind that of the screen
    void SetSpinMouse(bool on) { bSpinMouse = on; } // whether it can be turned; before it is loaded
    engine::Camera* GetCamera() const;             // absent until the model is there

    // Something that stands behind or beside the model, in metres from its feet. After the model has been asked for.
    void CreateStage(const std::string& path, engine::Vector3 position, engine::Vector3 degrees);

    virtual void Release(); // now, not only with its screen
    void Clear() override { Release(); }

protected:
    // --- for each kind of model ---

    // Lets go of the last model and loads all files, so that everything appears at once. Then PreloadCompleted makes
    // the objects, of which one stands before the camera, and ends with LoadAllComplete.
    void Preload(const std::vector<std::string>& paths);
    virtual void PreloadCompleted() = 0;
    engine::Ref<engine::Referable> File(const std::string& path) const;
    // One more object out of its pool; `loaded` is not called when there is none.
    void Make(const std::string& path, eObjectType type, std::function<void(engine::Object& object)> loaded);
    void Stand(engine::Object& model);
    void LoadAllComplete();

    engine::Object& Rig(); // what all of it hangs on

private:
    class MyUIViewport;
    std::optional<engine::Rect> PlaceOnScreen() const;
    void Aim(engine::Camera& camera);
    void StepBack(engine::Camera& camera, float aspect);
    void TakePicture(engine::Camera& camera, engine::Vector2 size);
    void AddSpinMouse(engine::Object& model);
    void ShowGray();
    void ReleaseRig();

    CUITexture* Widget() const { return m_widget ? &**m_widget : nullptr; }
    std::optional<Bound<CUITexture>> m_widget;
    const eLook m_look = eLook::Free;
    std::optional<int> m_depth;
    bool bSpinMouse = true;
    float m_gray = 0;

    engine::Ref<engine::Object> m_rootObj;
    engine::Ref<engine::Object> m_model;
    bool m_placed = false; // by now the camera knows where to stand
    engine::Ref<engine::RenderTexture> m_picture;

    uint32_t m_loading = 0; // counts them: answers to an earlier one come late
    std::map<std::string, engine::Ref<engine::Referable>> m_files;
    std::vector<std::unique_ptr<CObject>> m_objects;
    std::vector<std::unique_ptr<BodyLook>> m_grayLooks;
};

} // namespace game
