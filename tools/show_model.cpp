// show_model PACKAGED_FILES MODEL PICTURE.png [clip=run] [moments=8] [turn=35] [right=WEAPON] [left=WEAPON]
//     [shader=NAME] [over=materials_debuff_dongjie]
//
// Draws a model off screen as the game does: one clip in a row of moments, or the model from all sides. MODEL is a name
// like hero_warrior, or the path of a file like resources/scenes/prefab/building/smithy.x.
#include "engine/animation/AnimationWork.hpp"
#include "engine/animation/Animator.hpp"
#include "engine/animation/ClipPlayer.hpp"
#include "engine/app/Window.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Template.hpp"
#include "tools/content/Files.hpp"

#include <cstdio>

using namespace engine;

namespace {

constexpr int Width = 320, Height = 360;

// The words of the command line. Options are kept as text under the name before their "=", and
// read with a fallback where they are needed.
struct Wish {
    std::filesystem::path packaged;
    std::string model, picture;
    std::map<std::string, std::string> options;

    std::string Get(const std::string& option, const std::string& otherwise = {}) const {
        const auto found = options.find(option);
        return found == options.end() ? otherwise : found->second;
    }
    // An empty value counts as missing. Text that does not begin with a number gives 0, as strtof
    // does.
    float Number(const std::string& option, float otherwise) const {
        const std::string text = Get(option);
        return text.empty() ? otherwise : std::strtof(text.c_str(), nullptr);
    }
};

// Takes paths without the ending of packaged files: "resources/npc/hero_warrior_model.x" is read
// from that path with ".android" behind it.
Ref<Bundle> Open(const Wish& wish, const std::string& path) {
    Bytes bytes;
    content::ReadFile(wish.packaged / (path + ".android"), bytes);
    const Ref<Bundle> bundle = Bundle::FromBytes(std::move(bytes), path);
    if (!bundle) {
        throw std::runtime_error(path + " cannot be read");
    }
    return bundle;
}

// What models refer to: shaders and materials stay loaded.
void LoadLooks(const Wish& wish) {
    // Static, so that the references hold these assets until the program ends.
    static std::vector<Ref<Asset>> looks;
    for (const char* const folder : {"resources/npc/shader", "resources/effect/shader", "resources/scenes/shader",
                                     "resources/scenes/fbx/materials"}) {
        // With an error code, a folder that is missing gives an empty loop instead of an
        // exception.
        std::error_code none;
        for (const auto& entry : std::filesystem::directory_iterator(wish.packaged / folder, none)) {
            // stem() drops the last ending alone: "stone.x.android" becomes "stone.x", to which
            // Open adds ".android" again.
            const std::string path = Concat(folder, "/", entry.path().stem().string());
            const Ref<Bundle> bundle = Open(wish, path);
            for (const std::string& name : bundle->Names()) {
                looks.push_back(bundle->Load(name));
            }
        }
    }
}

// A bare name like hero_warrior becomes resources/npc/hero_warrior_model.x; anything with a "/" is
// taken as a path already.
std::string PathOf(const std::string& model) {
    return model.find('/') == std::string::npos ? Concat("resources/npc/", model, "_model.x") : model;
}

Ref<Template> Load(const Wish& wish, const std::string& path) {
    const std::string file = path.substr(path.rfind('/') + 1);
    // The template is named like its file up to the first dot: "smithy" for
    // resources/scenes/prefab/building/smithy.x.
    const Ref<Template> source = Open(wish, path)->Load<Template>(file.substr(0, file.find('.')));
    return source ? source : throw std::runtime_error(path + " holds no model");
}

// Hangs a weapon below a bone of the body. Without the option, or in a model that lacks the bone,
// nothing happens.
void Hold(const Wish& wish, const Object& body, const char* hand, const char* bone) {
    Object* const holder = body.Descendant(bone);
    if (const std::string weapon = wish.Get(hand); !weapon.empty() && holder) {
        Copy(Load(wish, PathOf(weapon))->Root()).SetParent(holder, Object::Keep::LocalPose);
    }
}

// Seconds of the clip that plays now; 0 when nothing does.
float Play(const Wish& wish, Object& body) {
    // The result also tells Draw what to make: with a length it shows moments of the clip, with 0
    // it goes around the model.
    const std::string clip = wish.Get("clip");
    if (Animator* const animator = body.Get<Animator>()) {
        // An Animator gets its controller from a second file beside the model:
        // hero_warrior_model.x leads to hero_warrior_ctrl.x. It must be set before the animator is
        // asked for the clip.
        const Ref<Template> clips = Load(wish, Replaced(PathOf(wish.model), "_model", "_ctrl"));
        animator->SetController(clips->Root().Get<Animator>()->GetController());
        if (!clip.empty() && !animator->Has(clip)) {
            throw std::runtime_error(Concat(wish.model, " has no clip ", clip));
        }
        animator->Play(clip);
        return clip.empty() ? 0 : animator->Length();
    }
    if (ClipPlayer* const player = body.Get<ClipPlayer>(); player && !clip.empty()) {
        player->Play(clip);
        return player->Length(clip);
    }
    return 0;
}

// Places a new camera so that the model fits the picture. The bounds include weapons, because Draw
// hangs them below the body first.
Camera& Aim(const Object& body, float turn) {
    std::optional<Bounds> all;
    for (const Renderer* const renderer : body.GetAllBelow<Renderer>()) {
        Include(all, renderer->GetBounds());
    }
    Camera& camera = Object::Make("camera").Add<Camera>();
    camera.settings.background = Color::FromText("#39405a");
    camera.settings.fieldOfView = 30;
    const Vector3 middle = all ? all->centre : Vector3(0);
    // The distance grows with the half diagonal of the bounds. Extents of (0.5, 1, 0.5) have the
    // length 1.22, which puts the eye about 3.9 away. The lower limit keeps it from sitting inside
    // tiny models, and a body without renderers is treated as having extents of 1.
    const float far = std::max(glm::length(all ? all->extents : Vector3(1)) * 3.2f, 0.5f);
    camera.settings.farthest = far * 3;
    // Steps back against the direction of view. The 180 puts the eye on the Forward side of the
    // model when `turn` is 0.
    camera.GetTransform().SetPosition(middle + FromEuler({20, 180 + turn, 0}) * Forward * -far);
    camera.GetTransform().LookAt(middle);
    return camera;
}

// Another shader for all of it, or a material laid over it.
void ChangeLooks(const Wish& wish, const Object& body) {
    const std::string shader = wish.Get("shader"), over = wish.Get("over");
    for (Renderer* const renderer : body.GetAllBelow<Renderer>()) {
        std::vector<Ref<Material>> materials = renderer->SharedMaterials();
        for (const Ref<Material>& material : materials) {
            if (!shader.empty() && material) {
                // Changes the shared material itself, so everything else that uses this material
                // changes with it, and the renderer needs no new list.
                material->SetShader(Shader::Find(shader));
            }
        }
        if (!over.empty()) {
            // The list is a copy, so the added material reaches the renderer through
            // SetSharedMaterials below.
            materials.push_back(
                Open(wish, Concat("resources/effect/effectmaterials/", over, ".x"))->Load<Material>(over));
            renderer->SetSharedMaterials(std::move(materials));
        }
    }
}

// Swings the eye around a vertical axis through the point. Position and rotation get the same
// turn, so the distance stays and the point keeps its place in the picture.
void TurnAbout(Transform& eye, Vector3 point, float degrees) {
    const Quaternion turn = AngleAxis(degrees, Up);
    eye.SetPosition(point + turn * (eye.Position() - point));
    eye.SetRotation(turn * eye.Rotation());
}

void Draw(const Wish& wish) {
    // Comes before the model is loaded, because models refer to these shaders and materials.
    LoadLooks(wish);
    Object& body = Copy(Load(wish, PathOf(wish.model))->Root());
    // Comes before the weapons are attached, so the material laid over the body is not added to
    // theirs.
    ChangeLooks(wish, body);
    Hold(wish, body, "right", "Bip01 Prop1");
    Hold(wish, body, "left", "Bip01 Prop2");
    const float length = Play(wish, body);
    // Without the option there are 8 moments of a clip, or 4 views around a still model. At least
    // one is drawn, since a strip of no width would hold nothing.
    const int moments = std::max(static_cast<int>(wish.Number("moments", length > 0 ? 8 : 4)), 1);
    Camera& camera = Aim(body, wish.Number("turn", 35));
    Image strip = Image::Plain(Width * moments, Height, Color());
    for (int i = 0; i < moments; ++i) {
        Painter::DrawFrame();
        strip.Put(Width * i, 0, Painter::Picture()->ReadBack());
        if (length > 0) {
            // The steps lie between the pictures, so the first shows the start and the last the
            // end: 8 moments of a clip of 1.4 seconds are 0.2 apart. The inner limit avoids a
            // division by zero when there is a single moment.
            AnimationWork::Advance(length / static_cast<float>(std::max(moments - 1, 1)));
        } else {
            // Equal parts of a full circle: 4 moments are 90 degrees apart. The camera moves and
            // the model stays as it is.
            TurnAbout(camera.GetTransform(), body.GetTransform().Position(), 360 / static_cast<float>(moments));
        }
    }
    if (!strip.SavePng(wish.picture)) {
        throw std::runtime_error(wish.picture + " cannot be written");
    }
}

} // namespace

// Ends with 2 when words are missing, and 1 when the window, the painter or the drawing fails.
int main(int count, char** words) {
    if (count < 4) {
        std::fprintf(stderr,
                     "Usage: %s PACKAGED_FILES MODEL PICTURE.png [clip=NAME] [moments=8] [turn=35] [right=WEAPON] "
                     "[left=WEAPON] [shader=NAME] [over=MATERIAL]\n",
                     words[0]);
        return 2;
    }
    Wish wish{words[1], words[2], words[3], {}};
    // Options begin at the fifth word; with exactly four words the span is empty. "clip=run" is
    // stored as "run" under "clip", and a later option of the same name replaces the earlier one.
    for (const std::string_view option : std::span(words + 4, words + count)) {
        const size_t equals = std::min(option.find('='), option.size() - 1);
        wish.options[std::string(option.substr(0, equals))] = option.substr(equals + 1);
    }
    std::string problem;
    // The painter is started after the window has opened, and not at all when that fails.
    // Whichever fails leaves its reason in `problem`.
    if (!Window::Open("show_model", Width, Height, true, problem) ||
        !Painter::Start(Painter::Mode::Picture, Width, Height, problem)) {
        std::fprintf(stderr, "%s\n", problem.c_str());
        return 1;
    }
    try {
        Draw(wish);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
