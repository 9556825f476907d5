/*
 * Draws a frame: the cameras are taken by depth, and what one sees is sorted by queue and distance
 * and drawn as solid things, sky, shadows and see-through things, with hooks and picture passes
 * around it. Cameras without a target of their own share one picture, which is then shown in the
 * window or written to files. A window frame that would look like the last is mostly skipped,
 * judged by a description of its content. The state between frames lies behind Get, and Stop sets
 * it back.
 */
#include "engine/render/Painter.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Device.hpp"
#include "engine/render/GroundShadow.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/render/Sky.hpp"
#include "engine/scene/Object.hpp"

#include <span>

namespace engine {

namespace {

// A renderer that hides what is drawn before it, so that DrawFrame and Draw may leave that out.
struct Cover {
    Ref<Camera> camera;
    Ref<Renderer> picture;
};

struct State {
    Painter::Mode mode = Painter::Mode::None;
    int width = 1280;
    int height = 720;
    int bar = 0;
    Ref<RenderTexture> picture;
    std::vector<std::string> files; // wanted of this frame
    Ref<Mesh> shared;               // of what faces the camera
    std::vector<Cover> covers;
    int drawCalls = 0;
    // Absent when it could not be told, and then the next frame is new.
    std::optional<Bytes> look; // of what the window shows
    bool isNew = true;
};
State& Get() {
    static State state;
    return state;
}

// One part of something visible.
struct Item {
    int queue;
    float order; // within the queue
    Renderer* renderer;
    Ref<Mesh> mesh; // absent for what faces the camera
    size_t part;
    Ref<Material> material;
};

// Tests a box against the six planes where clip x, y or z equals w or -w, each a sum or difference
// of matrix rows. reach is how far the box extends along a plane's normal: extents (2, 1, 1) and
// normal (1, 0, 0) give 2, so a centre 1.5 behind the plane still counts as visible and one 3
// behind does not. A box near a corner may pass though it is outside, which costs a draw and loses
// nothing.
bool Visible(const Bounds& bounds, const Matrix& worldToClip) {
    const Matrix rows = glm::transpose(worldToClip);
    for (int axis = 0; axis < 3; ++axis) {
        for (const float side : {-1.0f, 1.0f}) {
            const Vector4 plane = rows[3] + rows[axis] * side;
            const float reach = glm::dot(glm::abs(Vector3(plane)), bounds.extents);
            if (glm::dot(plane, Vector4(bounds.centre, 1)) < -reach) {
                return false;
            }
        }
    }
    return true;
}

std::vector<Item> FindVisible(const Camera& camera, const Matrix& view, const Matrix& worldToClip) {
    std::vector<Item> items;
    for (Renderer* const renderer : Renderer::AllRunning()) {
        const bool onLayer = (camera.settings.layers >> renderer->GetObject().Layer() & 1) != 0;
        const Bounds bounds = onLayer ? renderer->GetBounds() : Bounds();
        const bool visible = onLayer && Visible(bounds, worldToClip);
        const bool facing = visible && renderer->FacesCameras();
        const Ref<Mesh> mesh = visible && !facing ? renderer->GetMesh() : nullptr;
        if (!mesh && !facing) {
            continue;
        }
        // The layers of an effect share its place, so that nothing comes between them.
        const Vector3 place = facing ? renderer->GetTransform().Position() : bounds.centre;
        const float distance = (view * Vector4(place, 1)).z;
        const std::vector<Ref<Material>>& materials = renderer->SharedMaterials();
        for (size_t part = 0; part < materials.size(); ++part) {
            if (const Ref<Material>& material = materials[part]) {
                const int queue = material->Queue();
                // Depths of 3 and 8 sort as 3, 8 among solid things, so that near ones come first,
                // and as -8, -3 among see-through ones, which must be laid over what is behind
                // them.
                items.push_back(
                    {queue, queue < Material::FarToNear ? distance : -distance, renderer, mesh, part, material});
            }
        }
    }
    // Stable, so that equal things keep the order of the list and do not swap from frame to frame.
    // DrawInOrder counts on the queues being in order.
    std::stable_sort(items.begin(), items.end(), [](const Item& left, const Item& right) {
        return left.queue != right.queue ? left.queue < right.queue : left.order < right.order;
    });
    return items;
}

void DrawPasses(Mesh& mesh, size_t part, const Material& material, const Matrix& toWorld, const DrawValues& values) {
    const Ref<Shader>& shader = material.GetShader();
    for (int pass = 0; shader && pass < shader->PassCount(); ++pass) {
        Device::Draw(mesh, part, material, pass, toWorld, values);
    }
}

// All that face the camera and share a material, from the first one on. Answers with the item behind them.
size_t DrawFacing(const Camera& camera, std::span<const Item> items, size_t first) {
    Ref<Mesh>& mesh = Get().shared;
    if (!mesh) {
        mesh = MakeShared<Mesh>();
    }
    Mesh::Content triangles = mesh->Replace({}); // no new memory
    for (auto* const list : {&triangles.uvs, &triangles.uvs2}) {
        list->clear();
    }
    triangles.positions.clear();
    triangles.colors.clear();
    triangles.parts.resize(1);
    triangles.parts[0].clear();
    size_t next = first;
    // The first item fits by itself, so at least one is taken and DrawItems always moves on. The
    // run ends at another material or a real mesh, because drawing later items early would break
    // the sorted order.
    for (; next < items.size() && !items[next].mesh && items[next].material == items[first].material; ++next) {
        items[next].renderer->Write(camera, triangles);
    }
    mesh->Replace(std::move(triangles));
    // One draw serves many renderers, so it has no place and no draw values of its own; the
    // vertices must already be in the world.
    DrawPasses(*mesh, 0, *items[first].material, Matrix(1), {});
    return next;
}

void DrawItems(const Camera& camera, std::span<const Item> items) {
    for (size_t i = 0; i < items.size();) {
        const Item& item = items[i];
        if (item.mesh) {
            DrawPasses(*item.mesh, item.part, *item.material, item.renderer->GetTransform().LocalToWorld(),
                       item.renderer->GetDrawValues());
            ++i;
        } else {
            i = DrawFacing(camera, items, i);
        }
    }
}

// Solid things first, then what lies behind and below them all, then what one can see through.
void DrawInOrder(const Camera& camera, std::span<const Item> items) {
    const auto isSolid = [](const Item& item) { return item.queue < Material::FarToNear; };
    // A search by halves, which works because the items are sorted by queue.
    const size_t solid = static_cast<size_t>(std::ranges::partition_point(items, isSolid) - items.begin());
    DrawItems(camera, items.first(solid));
    if (const std::optional<Sky>& sky = Sky::Current(); sky && camera.settings.clear == Camera::Clear::Sky) {
        sky->Draw();
    }
    GroundShadow::DrawAll(camera.settings.layers);
    DrawItems(camera, items.subspan(solid));
}

// False when it may look different each time: with light, with the clock, or as another camera's picture.
bool Describe(const Item& item, ByteWriter& look) {
    constexpr std::string_view Plain = "Unlit/"; // those shaders know only the mesh and the material
    const Ref<Shader>& shader = item.material->GetShader();
    if (!item.mesh || !shader || !shader->Name().starts_with(Plain)) {
        return false;
    }
    look.PutText(shader->Name());
    for (const Shader::Property& property : shader->GetSource().properties) {
        const Ref<Texture> texture = item.material->GetTexture(property.name);
        // Its pixels may change while its number stays the same.
        if (dynamic_cast<const RenderTexture*>(texture.Get())) {
            return false;
        }
        look.Put(texture.Number());
        look.Put(item.material->GetVector(property.name));
        look.Put(item.material->TextureScale(property.name));
        look.Put(item.material->TextureOffset(property.name));
    }
    const Mesh::Content& content = item.mesh->GetContent();
    look.Put(item.renderer->GetTransform().LocalToWorld());
    // The vertices themselves are put in, so a mesh that was changed in place is noticed.
    look.PutList(content.positions);
    look.PutList(content.uvs);
    look.PutList(content.colors);
    for (const std::vector<uint32_t>& part : content.parts) {
        look.PutList(part);
    }
    return true;
}

const Renderer* CoverOf(const Camera& camera) {
    for (const Cover& cover : Get().covers) {
        if (cover.camera.Get() == &camera && cover.picture && cover.picture->Running()) {
            return cover.picture.Get();
        }
    }
    return nullptr;
}

std::vector<Ref<Camera>> CamerasByDepth() {
    // A copy, for hooks may start or end cameras while the frame is drawn; equal depths keep their
    // order.
    std::vector<Ref<Camera>> cameras(Camera::AllRunning().begin(), Camera::AllRunning().end());
    std::stable_sort(cameras.begin(), cameras.end(), [](const Ref<Camera>& left, const Ref<Camera>& right) {
        return left->settings.depth < right->settings.depth;
    });
    return cameras;
}

// What is drawn where nobody sees it. Drivers prepare a shader anew for each kind of mesh, texture and target, so all
// are those of the game.
struct Trial {
    Ref<Mesh> plain, colored, facing;
    Ref<Mesh> body, held; // in somebody's hand
    Ref<Texture> picture = MakeShared<Texture>(Image::Plain(3, 3, {}));
    Ref<Texture> even = MakeShared<Texture>(Image::Plain(4, 4, {})); // its sides are powers of two

    // The content gains and loses lists step by step, and each mesh takes a copy, so those made
    // before stay as they were. plain has texture coordinates, colored also colours, facing a
    // second set of coordinates too; body has just positions, colours and triangles, and held has
    // normals besides.
    Trial() {
        const Mesh::Content& quad = Mesh::Quad()->GetContent();
        Mesh::Content content{.positions = quad.positions, .uvs = quad.uvs, .parts = quad.parts};
        plain = MakeShared<Mesh>(content);
        content.colors.assign(quad.positions.size(), Color().ToBytes());
        colored = MakeShared<Mesh>(content);
        content.uvs2 = quad.uvs;
        facing = MakeShared<Mesh>(content);
        content.uvs.clear();
        content.uvs2.clear();
        body = MakeShared<Mesh>(content);
        content.normals = quad.normals;
        held = MakeShared<Mesh>(content);
    }
};
const Trial& GetTrial() {
    static const Trial trial;
    return trial;
}

void AimAside() {
    Device::GiveDepth(*Painter::Picture());
    Device::Aim(*Painter::Picture(), {0, 0, 16, 16}, {}); // the next frame begins with an empty one
}

} // namespace

bool Painter::Start(Mode mode, int width, int height, std::string& problem) {
    // Starting twice begins afresh, and a device that fails leaves mode None behind.
    Stop();
    if (mode != Mode::None && mode != Mode::Unseen && !Device::Start(problem)) {
        return false;
    }
    Get().mode = mode;
    Resize(width, height);
    return true;
}

void Painter::Stop() {
    // The picture and the shared mesh are let go first, before the device stops.
    Get() = State();
    Device::Stop();
}

Painter::Mode Painter::GetMode() {
    return Get().mode;
}

int Painter::Width() {
    return Get().width;
}

int Painter::Height() {
    return Get().height;
}

void Painter::Resize(int width, int height, int bar) {
    Get().width = std::max(width, 1);
    Get().height = std::max(height, 1);
    Get().bar = bar;
    // Made in the new size when Picture is next asked; without a look the next frame counts as
    // new.
    Get().picture = nullptr;
    Get().look.reset();
}

Ref<RenderTexture> Painter::Picture() {
    Ref<RenderTexture>& picture = Get().picture;
    if (!picture) {
        picture = MakeShared<RenderTexture>(Width(), Height());
    }
    return picture;
}

bool Painter::Sees(const Camera& camera, const Bounds& bounds) {
    return Visible(bounds, camera.Projection() * camera.View());
}

int Painter::DrawCalls() {
    return Get().drawCalls;
}

bool Painter::IsNew() {
    return Get().isNew;
}

bool Painter::SavePicture(const std::string& file) {
    if (!Device::Running()) {
        return false;
    }
    // Only noted here: true means that the next DrawFrame will try to write it after drawing, not
    // that it is written.
    Get().files.push_back(file);
    return true;
}

void Painter::DrawFrame() {
    const std::vector<Ref<Camera>> cameras = CamerasByDepth();
    // In the other modes nothing is drawn unless a file is wanted or a camera must draw.
    const bool wanted =
        GetMode() == Mode::Window || GetMode() == Mode::Picture || !Get().files.empty() ||
        std::any_of(cameras.begin(), cameras.end(), [](const Ref<Camera>& camera) { return camera->MustDraw(); });
    if (!wanted) {
        return;
    }
    constexpr int64_t Seldom = 30; // a desktop may have lost it without a word
    std::optional<Bytes> look = GetMode() == Mode::Window ? LookOf(cameras) : std::nullopt;
    // Without a look the frame is always drawn. If a window's look stays the same and no file is
    // wanted, frames 31 to 59 are skipped and 60 is drawn again.
    Get().isNew = !look || look != Get().look || !Get().files.empty() || Clock::Frame() % Seldom == 0;
    Get().look = std::move(look);
    if (!Get().isNew) {
        return;
    }
    const int before = Device::DrawCalls();
    size_t lowest = 0;     // camera that is seen
    bool isWanted = false; // by a pass
    for (size_t i = 0; i < cameras.size(); ++i) {
        const bool inPicture = !cameras[i]->settings.target;
        // The highest covered camera lets those below it be left out, but a cover above a camera
        // with a picture pass does not count, so that the pass still runs. With covers on 1 and 3
        // and a pass on 2, lowest is 1: camera 0 is left out and 3 draws over the rest. Cameras
        // with a target of their own take no part.
        lowest = inPicture && !isWanted && CoverOf(*cameras[i]) ? i : lowest;
        isWanted = isWanted || (inPicture && !cameras[i]->HooksOf(std::nullopt).empty());
    }
    const bool fillsWindow = GetMode() == Mode::Window && Get().bar == 0;
    Device::SetWindowPicture(fillsWindow ? Picture().Get() : nullptr);
    Picture()->Clear({0, 0, 0, 0});
    for (size_t i = 0; i < cameras.size(); ++i) { // hooks may end any of them
        if (const Ref<Camera>& camera = cameras[i]; camera && camera->Running()) {
            // A camera below lowest is still passed on, as unseen, because hooks that are not
            // marked whenSeen run all the same.
            Draw(*camera, i >= lowest || camera->settings.target, i == lowest ? CoverOf(*camera) : nullptr);
        }
    }
    if (GetMode() == Mode::Window && !fillsWindow) {
        Device::ShowBetweenBars(*Picture(), Get().bar);
    }
    Get().drawCalls = Device::DrawCalls() - before;
    // The list is emptied first, so a file that fails is reported once and not tried again.
    for (const std::string& file : std::exchange(Get().files, {})) {
        if (!Picture()->ReadBack().SavePng(file)) {
            Log::Error("Painter: cannot write the picture ", file);
        }
    }
}

std::optional<Bytes> Painter::LookOf(const std::vector<Ref<Camera>>& cameras) {
    ByteWriter look;
    for (const Ref<Camera>& camera : cameras) {
        const Camera::Settings& settings = camera->settings;
        // A running hook may change things, and a skipped frame would leave it uncalled.
        const bool isHooked = std::ranges::any_of(
            camera->m_hooks, [](const Camera::Hooked& hook) { return hook.owner && hook.owner->Running(); });
        if (isHooked || settings.target || (settings.clear == Camera::Clear::Sky && Sky::Current())) {
            return std::nullopt;
        }
        const Matrix view = camera->View(), worldToClip = camera->Projection() * view;
        look.Put(worldToClip);
        look.Put(camera->Pixels());
        look.Put(settings.clear);
        look.Put(settings.background);
        for (const Item& item : FindVisible(*camera, view, worldToClip)) {
            if (!Describe(item, look)) {
                return std::nullopt;
            }
        }
    }
    // Shadows are not described, so one that runs is enough to have each frame drawn.
    return GroundShadow::AllRunning().empty() ? std::optional(look.Take()) : std::nullopt;
}

void Painter::SetCover(Camera& camera, Renderer* picture) {
    // One cover per camera: the old one goes, together with those whose picture is gone. A null
    // picture just takes the cover away.
    std::erase_if(Get().covers, [&](const Cover& cover) { return !cover.picture || cover.camera.Get() == &camera; });
    if (picture) {
        Get().covers.push_back({&camera, picture});
    }
}

void Painter::WarmUp(const Object& tree) {
    AimAside();
    const Trial& trial = GetTrial();
    for (const Renderer* const renderer : tree.GetAllBelow<Renderer>()) {
        const std::vector<Ref<Material>>& materials = renderer->SharedMaterials();
        // Those that face cameras write their triangles while a frame is drawn, so a trial mesh
        // takes their place here.
        Ref<Mesh> mesh = renderer->FacesCameras() ? trial.facing : renderer->GetMesh();
        if (!mesh && dynamic_cast<const MeshRenderer*>(renderer)) {
            mesh = Mesh::Quad(); // code will give it one
        }
        for (size_t part = 0; mesh && part < materials.size(); ++part) {
            if (materials[part]) {
                DrawPasses(*mesh, part, *materials[part], Matrix(1), renderer->GetDrawValues());
            }
        }
    }
    struct Use {
        const char* shader;
        Ref<Mesh> mesh;
        Ref<Texture> picture;
    };
    // These are drawn whether or not a material of the tree uses them, each with the kind of mesh
    // and texture named here.
    for (const Use& use :
         {Use{"Hidden/Sky", Mesh::Cube(), nullptr}, Use{"Hidden/Round Shadow", trial.plain, nullptr},
          Use{"Hidden/Body Shadow", trial.body, nullptr}, Use{"Unlit/Ribbon", trial.colored, trial.even},
          Use{"Unlit/Transparent Colored with mask", trial.colored, trial.picture},
          Use{"Unlit/Particles", trial.facing, trial.picture}}) {
        const Ref<Material> material = MakeShared<Material>(Shader::Find(use.shader));
        for (const char* const texture : {"_MainTex", "_AlphaTex"}) {
            material->SetTexture(texture, use.picture);
        }
        Device::Draw(*use.mesh, 0, *material, 0, Matrix(1));
    }
}

void Painter::WarmUp(const Material& material, bool isHeld) {
    AimAside();
    const bool needsOutwards = isHeld || material.Has("_Expand");
    DrawPasses(needsOutwards ? *GetTrial().held : *GetTrial().body, 0, material, Matrix(1), {});
}

void Painter::WarmUpPicturePass(Material& material) {
    const Ref<RenderTexture> source = RenderTexture::Borrow(Width(), Height());
    Device::Copy(*Picture(), *source);
    DrawFullScreen(*source, nullptr, material);
    RenderTexture::GiveBack(source);
}

void Painter::Draw(Camera& camera, bool isSeen, const Renderer* lowest) {
    // Turns empty when a hook destroys the camera, so it is asked before the camera is used again.
    const Ref<Camera> alive = &camera;
    const auto runHooks = [&](Camera::Moment moment) {
        for (const Camera::Hooked& hook : camera.HooksOf(moment)) {
            if (alive && hook.owner && (isSeen || !hook.whenSeen)) {
                Guarded([&] { hook.hook(camera); });
            }
        }
    };
    // Comes before the matrices and the target are worked out, so a hook may still move the camera
    // or change its settings.
    runHooks(Camera::Moment::BeforeCull);
    if (!alive) {
        return;
    }
    const Ref<RenderTexture> target = camera.settings.target ? camera.settings.target : Picture();
    if (Device::Running() && isSeen) {
        const Matrix view = camera.View(), worldToClip = camera.Projection() * view;
        std::vector<Item> items = FindVisible(camera, view, worldToClip);
        // With no cover, or one that is out of view, nothing is found and the items stay.
        // Otherwise those sorted before it are hidden by it and go.
        if (const auto first = std::ranges::find(items, lowest, &Item::renderer); first != items.end()) {
            items.erase(items.begin(), first);
        }
        Device::GiveDepth(*target);
        Device::Aim(*target, camera.Pixels(), {worldToClip, camera.GetTransform().Position()});
        if (camera.settings.clear != Camera::Clear::Nothing) {
            // DepthOnly gives no colour, so the picture of the cameras before stays. For Sky the
            // background is filled in too, and shows when there is no sky to draw.
            Device::Clear(camera.settings.clear == Camera::Clear::DepthOnly ? nullptr : &camera.settings.background);
        }
        DrawInOrder(camera, items);
    }
    runHooks(Camera::Moment::AfterDraw);
    if (alive && isSeen) {
        RunPicturePasses(camera, *target);
    }
}

// Each pass reads what the one before has made; the last one draws into the target itself.
void Painter::RunPicturePasses(Camera& camera, RenderTexture& target) {
    const std::vector<Camera::Hooked> passes = camera.HooksOf(std::nullopt);
    if (passes.empty()) {
        return;
    }
    // The passes start from a copy, so that none reads the texture it draws into. With three of
    // them: target to A, A to B, B to C, C to target.
    Ref<RenderTexture> source = RenderTexture::Borrow(target.Width(), target.Height());
    Device::Copy(target, *source);
    for (size_t i = 0; i < passes.size(); ++i) {
        const bool last = i + 1 == passes.size();
        const Ref<RenderTexture> next = last ? &target : RenderTexture::Borrow(target.Width(), target.Height());
        // If the owner is gone or the pass fails, the picture goes on unchanged; otherwise the
        // next pass would read a texture that nobody has filled.
        if (!passes[i].owner || !Guarded([&] { passes[i].pass(*source, *next); })) {
            Device::Copy(*source, *next);
        }
        // Gives back what was just read. In the last round source becomes the target, which was
        // not borrowed and so is not given back.
        RenderTexture::GiveBack(std::exchange(source, next));
    }
}

} // namespace engine
