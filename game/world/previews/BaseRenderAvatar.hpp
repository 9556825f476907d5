// A model inside a screen: a hero, a monster, a weapon, a relic.
//
//     class PlayerInfoMediator : public ResourceMediator {
//         AvatarLoading m_avatar{this, "(Texture)avatar"};
//
//     m_avatar.CreatPartner(heroID); // in UpdatePanel; the next one takes its place
//
// It fills the texture widget and turns when it is dragged. It goes with its screen, or with its row of a list.
//
// Models of screens stand far from the world, each before a camera of its own, which draws what the widget shows.
#pragma once

#include "game/core/objects/CObject.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CUITexture.hpp"

#include <map>
#include <optional>

namespace engine {
class Camera;
}

namespace game {

class BodyLook;

class BaseRenderAvatar : public engine::Referable, public AnyShown {
public:
    enum class eLook {
        Free,    // weapons and wings may reach out of the widget
        Limited, // cut off at its edges
        Picture, // the same, and it stands still: for lists of many
    };
    BaseRenderAvatar(WidgetHolder* holder, const std::string& key, eLook look = eLook::Free);
    BaseRenderAvatar(); // stands in the world, where its owner puts it
    ~BaseRenderAvatar() override;

    std::function<void()> loadComplete; // told each time that everything is there
    engine::Object* Model() const { return m_model.Get(); }

    // Instead of filling the widget: where it stands as seen from the camera, in metres. Once it is there.
    void Place(engine::Vector3 position, engine::Vector3 degrees, float scale = 1);
    void SetGray(float gray);                       // 0 to 1
    void SetSpinMouse(bool on) { bSpinMouse = on; } // whether it can be turned; before it is loaded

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
    float m_fieldOfView = 30;
    float m_size = 1; // 1 fills the widget

private:
    class MyUIViewport;
    void Aim(engine::Camera& camera);
    void StepBack(engine::Camera& camera, float aspect);
    void ShowIn(engine::PictureBox& widget, engine::Camera& camera);
    void AddSpinMouse(engine::Object& model);
    void ShowGray();
    void ReleaseRig();

    CUITexture* Widget() const { return m_widget ? &**m_widget : nullptr; }
    std::optional<Bound<CUITexture>> m_widget;
    const eLook m_look = eLook::Free;
    bool bSpinMouse = true;
    float m_gray = 0;

    engine::Ref<engine::Object> m_rootObj;
    engine::Ref<engine::Object> m_model;
    bool m_placed = false;                     // by now the camera knows where to stand
    engine::Ref<engine::PictureBox> m_picture; // on the widget

    uint32_t m_loading = 0; // counts them: answers to an earlier one come late
    std::map<std::string, engine::Ref<engine::Referable>> m_files;
    std::vector<std::unique_ptr<CObject>> m_objects;
    std::vector<std::unique_ptr<BodyLook>> m_grayLooks;
};

} // namespace game
