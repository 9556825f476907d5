/*
 * Turns the widgets of a panel into meshes, with neighbours that share texture and material in one
 * draw call. DrawAll runs the frame: it finds widgets that moved, refills the changed ones,
 * regroups and rebuilds draw calls, then numbers and places them through all panels in order. A
 * widget knows its piece by its index, m_place, and m_changed lists such indices, so both hold
 * only until the next Sort. Panel alpha goes into the vertex colours, while the panel's position
 * and clipping are applied to finished meshes.
 */
#include "engine/ui/PanelPicture.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/ui/Font.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/UiRoot.hpp"
#include "engine/ui/Widget.hpp"

#include <algorithm>

namespace engine {

namespace {

constexpr int FirstQueue = 3000;
// Leaves three free queue numbers between two draw calls.
constexpr int QueueStep = 4;
constexpr const char* PictureShader = "Unlit/Transparent Colored";
constexpr const char* TextShader = "Unlit/Text";

// Runs at the end of DrawAll as long as its owner lives. The widget is kept by number, for finding
// the hook again.
struct QueueHook {
    uint64_t widget;
    Ref<Component> owner;
    std::function<void()> hook;
};
std::vector<QueueHook> s_hooks;
std::vector<Ref<Widget>> s_homeless; // widgets whose panel has gone
float s_pixelsPerUnit = 0;           // for which everything has been drawn
uint32_t s_fontGeneration = 0;

// Draw calls hang together at the top of the scene, out of the way of those who walk through a panel's children.
Object& DrawCallRoot() {
    static Ref<Object> root;
    if (!root) {
        root = &Object::Make("(draw calls)");
        root->SurviveSceneChanges();
    }
    return *root;
}

Matrix PoseOf(const Transform& transform) {
    return Pose(transform.LocalPosition(), transform.LocalRotation(), transform.LocalScale());
}

// From a widget's object into the panel. Made from local poses only, so it stays exactly the same while the panel
// moves.
Matrix ToPanel(const Object& object, const Object& panel) {
    // A widget on the panel's own object needs no way up.
    if (&object == &panel) {
        return Matrix(1);
    }
    Matrix matrix = PoseOf(object.GetTransform());
    for (const Object* above = object.Parent(); above && above != &panel; above = above->Parent()) {
        matrix = PoseOf(above->GetTransform()) * matrix;
    }
    return matrix;
}

// Of a widget together with the widgets above it in the same panel.
float AlphaOf(const Widget& widget, const Object& panel) {
    float alpha = widget.Alpha();
    // Reaches up to a widget on the panel's own object and includes it. The alpha of the panel
    // itself is left out; Build multiplies it in.
    for (const Object* object = &widget.GetObject(); object != &panel && object->Parent(); object = object->Parent()) {
        if (const Widget* const above = object->Parent()->Get<Widget>()) {
            alpha *= above->Alpha();
        }
    }
    return alpha;
}

uint32_t WithAlpha(uint32_t color, float factor) {
    // Alpha sits in the top eight bits. 255 at a factor of 0.5 gives 127.5 and is rounded to 128;
    // the clamp keeps the result within the byte.
    const float alpha = static_cast<float>(color >> 24) * std::clamp(factor, 0.0f, 1.0f);
    return (color & 0xFFFFFF) | static_cast<uint32_t>(alpha + 0.5f) << 24;
}

} // namespace

// --- which widgets ---

void PanelPicture::Add(Widget& widget) {
    if (widget.m_panel == &m_panel) {
        return;
    }
    // A widget belongs to one picture at a time, so the old one gives it up before m_place is
    // overwritten.
    if (widget.m_panel) {
        widget.m_panel->GetPicture().Remove(widget);
    }
    widget.m_panel = &m_panel;
    widget.m_place = m_pieces.size();
    // The flag spoke of the old picture's list; left on, it would keep FindMoved from listing the
    // widget here.
    widget.m_changed = false;
    m_pieces.push_back({&widget, &widget.GetTransform()});
    m_pieces.back().revision = widget.GetTransform().Revision() - 1; // has to be placed
    m_unsorted = true;
}

void PanelPicture::Remove(Widget& widget) {
    widget.m_panel = nullptr;
    widget.m_changed = false;
    // The emptied piece stays in its slot, so the indices of the other widgets remain right until
    // Sort.
    m_pieces[widget.m_place].widget = nullptr; // leaves at the next sorting
    m_unsorted = true;
}

// Lists the widget without looking at its flag; FindMoved and AllChanged look first, so that it is
// not filled twice.
void PanelPicture::Changed(const Widget& widget) {
    widget.m_changed = true;
    m_changed.push_back(widget.m_place);
}

void PanelPicture::AllChanged() {
    for (const Piece& piece : m_pieces) {
        if (piece.widget && !piece.widget->m_changed) {
            Changed(*piece.widget);
        }
    }
}

void PanelPicture::LetGo() {
    for (const Piece& piece : m_pieces) {
        if (piece.widget) {
            piece.widget->m_panel = nullptr;
            piece.widget->m_changed = false;
            // Held by Ref, since a widget may be gone before the next DrawAll looks at it.
            s_homeless.emplace_back(piece.widget);
        }
    }
    m_pieces.clear();
    m_unsorted = true;
}

void PanelPicture::Sort() {
    std::erase_if(m_pieces, [](const Piece& piece) { return !piece.widget; });
    std::ranges::sort(m_pieces, {},
                      [](const Piece& piece) { return std::pair(piece.widget->Depth(), piece.widget->Number()); });
    // The old indices mean nothing after sorting, so the list is made again from the widgets'
    // flags.
    m_changed.clear();
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        Widget& widget = *m_pieces[i].widget;
        widget.m_place = i;
        if (widget.m_changed) {
            m_changed.push_back(i);
        }
    }
    m_unsorted = false;
    m_regroup = true;
}

// --- what has changed ---

void PanelPicture::FindMoved() {
    // Sorting comes first because it throws out emptied pieces; the loop below expects a widget in
    // each.
    if (m_unsorted) {
        Sort();
    }
    const Object& panel = m_panel.GetObject();
    std::vector<Widget*> moved; // to another panel
    for (Piece& piece : m_pieces) {
        if (piece.revision == piece.transform->Revision()) {
            continue;
        }
        piece.transform->LocalToWorld(); // from here on its number grows again
        piece.revision = piece.transform->Revision();
        if (Panel::Above(piece.widget->GetObject()) != &m_panel) {
            moved.push_back(piece.widget);
            continue;
        }
        const Matrix toPanel = ToPanel(piece.widget->GetObject(), panel);
        // A widget that merely went along with its panel has the same matrix and keeps its
        // vertices.
        if (toPanel != piece.toPanel) {
            piece.toPanel = toPanel;
            if (!piece.widget->m_changed) {
                Changed(*piece.widget);
            }
        }
    }
    // Done after the loop, so that m_pieces is not altered while it is walked. Remove marks the
    // list unsorted, and Update then clears the empty pieces before it reads any.
    for (Widget* const widget : moved) {
        Remove(*widget);
        widget->OnEnable();
    }
}

// Asks the widget for its quads and keeps them in panel space. The mesh is not touched yet: the
// draw call is marked, and Build collects the pieces later.
void PanelPicture::Refill(Piece& piece) {
    static Geometry geometry;
    const Widget& widget = *piece.widget;
    // Before anything is read, as settling may change the size and layout that Fill draws from.
    widget.Settle();
    widget.m_changed = false;
    const Ref<Material> material = widget.GetMaterial();
    const Ref<Texture> texture = widget.GetTexture();
    // Another texture or material may split or join draw calls.
    if (texture != piece.texture || material != piece.material) {
        piece.texture = texture;
        piece.material = material;
        m_regroup = true;
    }

    const Matrix& toPanel = piece.toPanel;
    DrawPlace place;
    place.color = widget.GetColor();
    place.color.a = AlphaOf(widget, m_panel.GetObject());
    place.pixelsPerUnit = s_pixelsPerUnit;
    place.origin = toPanel[3];
    // Compared exactly: the slightest turn or scale makes the widget give up whole pixels.
    place.straight = glm::mat3(toPanel) == glm::mat3(1);
    geometry.Clear();
    // An invisible widget ends up with no vertices, but its piece stays and keeps its place in a
    // draw call.
    if ((texture || material) && place.color.a > 0) {
        Guarded([&] { widget.Fill(geometry, place); });
    }
    piece.positions.resize(geometry.positions.size());
    for (size_t i = 0; i < geometry.positions.size(); ++i) {
        piece.positions[i] = toPanel * Vector4(geometry.positions[i], 0, 1);
    }
    piece.uvs = geometry.uvs;
    piece.colors = geometry.colors;
    // Calls are counted from 1, and 0 stands for none. The number may be out of date until
    // Regroup, hence the check of the upper end.
    if (piece.call > 0 && piece.call <= m_calls.size()) {
        m_calls[piece.call - 1].changed = true;
    }
}

// --- draw calls ---

void PanelPicture::Regroup() {
    // Joins pieces only with their predecessor in drawing order: textures A A B A give three
    // calls. Joining the last A with the first two would draw it under B.
    size_t count = 0;
    const Piece* last = nullptr;
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        Piece& piece = m_pieces[i];
        piece.call = 0;
        // Skipped without ending the run: its neighbours may still join across it. Build leaves it
        // out by its call number of 0.
        if (!piece.texture && !piece.material) {
            continue;
        }
        const bool joins = last && last->texture == piece.texture && last->material == piece.material &&
                           last->widget->IsText() == piece.widget->IsText();
        if (!joins) {
            // Calls from the last grouping are used again with their objects and meshes; the list
            // grows only when there are too few.
            m_calls.resize(std::max(m_calls.size(), ++count));
            m_calls[count - 1].first = i;
        }
        m_calls[count - 1].last = i;
        m_calls[count - 1].changed = true;
        piece.call = static_cast<uint32_t>(count);
        last = &piece;
    }
    while (m_calls.size() > count) {
        // A call that was never built has no object yet.
        if (m_calls.back().object) {
            m_calls.back().object->DestroyNow(); // later comes after the next picture
        }
        m_calls.pop_back();
    }
    m_regroup = false;
}

void PanelPicture::Build(Call& call) {
    const Piece& first = m_pieces[call.first];
    if (!call.object) {
        call.object = &Object::Make(m_panel.GetObject().Name(), &DrawCallRoot());
        call.object->Add<MeshRenderer>();
        call.mesh = MakeShared<Mesh>();
        // Makes Place treat the panel as moved, so that the new object gets its position.
        m_revision = m_panel.GetTransform().Revision() - 1; // has to be placed
    }
    if (!first.material) {
        call.material = MakeShared<Material>(Shader::Find(first.widget->IsText() ? TextShader : PictureShader));
        call.material->SetTexture("_MainTex", first.texture);
    }

    static Mesh::Content content;
    // Static to use its memory again, so what the last mesh left in it must go first.
    content.positions.clear();
    content.uvs.clear();
    content.colors.clear();
    for (size_t i = call.first; i <= call.last; ++i) {
        const Piece& piece = m_pieces[i];
        if (piece.call > 0) {
            content.positions.insert(content.positions.end(), piece.positions.begin(), piece.positions.end());
            content.uvs.insert(content.uvs.end(), piece.uvs.begin(), piece.uvs.end());
            for (const uint32_t color : piece.colors) {
                // The panel's alpha is part of the mesh, which is why Update rebuilds all calls
                // when it changes.
                content.colors.push_back(WithAlpha(color, m_alpha));
            }
        }
    }
    content.parts.resize(1);
    std::vector<uint32_t>& triangles = content.parts[0];
    triangles.clear();
    // Counts on four corners a quad. The second one starts at 4 and gives the triangles 4 5 6 and
    // 4 6 7.
    for (uint32_t corner = 0; corner < content.positions.size(); corner += 4) {
        triangles.insert(triangles.end(), {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3});
    }
    const bool empty = triangles.empty();
    content = call.mesh->Replace(std::move(content));
    call.object->Get<MeshRenderer>()->SetMesh(empty ? nullptr : call.mesh);
    call.changed = false;
}

void PanelPicture::Update() {
    if (m_unsorted) { // widgets have come from other panels
        FindMoved();
    }
    // A widget that settles may change others, which then stand at the list's end.
    for (size_t i = 0; i < m_changed.size(); ++i) {
        Refill(m_pieces[m_changed[i]]);
    }
    m_changed.clear();
    // After the refills, which may ask for it, and before Build, which needs the new ranges.
    if (m_regroup) {
        Regroup();
    }
    const float alpha = m_panel.FinalAlpha();
    // Stores the new alpha and compares it with the old one in one go; Build and Place read
    // m_alpha.
    const bool faded = std::exchange(m_alpha, alpha) != alpha;
    for (Call& call : m_calls) {
        if (call.changed || faded) {
            Build(call);
        }
    }
}

// Three calls from 3000 on get 3000, 3004 and 3008; the returned 3012 is where the next panel
// starts.
int PanelPicture::Number(int queue) {
    for (Call& call : m_calls) {
        call.queue = queue;
        queue += QueueStep;
    }
    return queue;
}

// Runs each frame for all calls, after Number has set their queues. Moving a panel changes just
// these objects, not the meshes.
void PanelPicture::Place() {
    const Object& object = m_panel.GetObject();
    const Transform& transform = object.GetTransform();
    const bool moved = transform.Revision() != m_revision;
    const std::optional<Panel::Clip> clip = m_panel.FinalClip();
    if (moved) {
        m_position = UiRoot::OnWholePixels(object);
        m_revision = transform.Revision();
    }
    for (Call& call : m_calls) {
        if (moved) {
            Transform& place = call.object->GetTransform();
            place.SetLocalPosition(m_position);
            // The panel's world rotation and scale serve as local ones, since the object hangs
            // under DrawCallRoot and not under the panel.
            place.SetLocalRotation(transform.Rotation());
            place.SetLocalScale(transform.Scale());
        }
        if (call.object->Layer() != object.Layer()) {
            call.object->SetLayer(object.Layer());
        }
        call.object->SetActive(m_alpha > 0);
        const Piece& first = m_pieces[call.first];
        if (first.material) { // the game may change its own at any time
            // Queue and clipping are written to a copy, so the widget's own material stays as the
            // game set it.
            call.material = MakeShared<Material>(*first.material);
            call.material->SetTexture("_MainTex", first.texture);
        }
        call.material->SetQueue(call.queue);
        // A call that was clipped until now is visited once more, to set its clip count back to 0.
        if (clip || call.clipped) {
            SetClip(*call.material, clip);
        }
        call.clipped = clip.has_value();
        call.object->Get<MeshRenderer>()->SetSharedMaterial(call.material);
    }
}

void PanelPicture::SetClip(Material& material, const std::optional<Panel::Clip>& clip) {
    material.SetInt("_ClipCount", clip ? 1 : 0);
    if (clip) {
        // The shader gets centre and half size: from x 10 with a width of 100 that is 60 and 50.
        // The rectangle is in panel space, like the vertices.
        const Vector2 half = Vector2(clip->rect.width, clip->rect.height) / 2.0f;
        const Vector2 centre = Vector2(clip->rect.x, clip->rect.y) + half;
        material.SetVector("_ClipArea", {centre, half});
        material.SetVector("_ClipSoftness", {clip->softness, 0, 0});
    }
}

// The objects stay for later; Place switches them on again once the panel is drawn.
void PanelPicture::Hide() {
    for (const Call& call : m_calls) {
        if (call.object) {
            call.object->SetActive(false);
        }
    }
}

void PanelPicture::Destroy() {
    for (const Call& call : m_calls) {
        if (call.object) {
            call.object->Destroy();
        }
    }
    m_calls.clear();
}

// The widget must belong to this picture, as its index is used unchecked. Gives 0 while it has no
// draw call.
int PanelPicture::QueueOf(const Widget& widget) const {
    const uint32_t call = m_pieces[widget.m_place].call;
    return call > 0 && call <= m_calls.size() ? m_calls[call - 1].queue : 0;
}

// --- the frame ---

void PanelPicture::DrawAll() {
    // The list is emptied before the walk, so widgets let go meanwhile wait for the next frame.
    // Those that a panel has already taken are passed over.
    for (const Ref<Widget>& widget : std::exchange(s_homeless, {})) {
        if (widget && widget->Running() && !widget->m_panel) {
            widget->OnEnable();
        }
    }
    const bool rescaled = s_pixelsPerUnit != UiRoot::PixelsPerUnit();
    s_pixelsPerUnit = UiRoot::PixelsPerUnit();
    // A copy, as panels may come and go while widgets are being handled.
    const std::vector<Panel*> panels = Panel::InOrder();
    // For all panels before the first Update: a widget that moves to an earlier panel is then
    // still drawn there in this frame.
    for (Panel* const panel : panels) {
        panel->GetPicture().FindMoved();
    }
    for (Panel* const panel : panels) {
        if (rescaled) {
            panel->GetPicture().AllChanged();
        }
        panel->GetPicture().Update();
    }
    // The letters' texture was full and has been started anew: what was drawn before shows wrong letters.
    if (s_fontGeneration != Font::Generation()) {
        // Panels already updated in this frame may hold old letters too, so all of them are filled
        // again.
        s_fontGeneration = Font::Generation();
        for (Panel* const panel : panels) {
            panel->GetPicture().AllChanged();
            panel->GetPicture().Update();
        }
    }
    // One count through all panels, so the calls of a later panel come after those of the earlier
    // ones.
    int queue = FirstQueue;
    for (Panel* const panel : panels) {
        queue = panel->GetPicture().Number(queue);
        panel->GetPicture().Place();
    }
    // Last, so that QueueOf already gives this frame's numbers. Walks a copy, since a hook may add
    // or remove others.
    for (const QueueHook& hook : std::vector(s_hooks)) {
        if (hook.owner) {
            Guarded(hook.hook);
        }
    }
}

void PanelPicture::AddQueueHook(const Widget& widget, Component& owner, std::function<void()> hook) {
    // Leaves one hook for each pair of widget and owner; adding again replaces it.
    RemoveQueueHook(widget, owner);
    s_hooks.push_back({widget.Number(), &owner, std::move(hook)});
}

void PanelPicture::RemoveQueueHook(const Widget& widget, const Component& owner) {
    std::erase_if(s_hooks, [&](const QueueHook& hook) {
        // Hooks whose owner has gone are swept out along the way, whichever widget they were for.
        return !hook.owner || (hook.widget == widget.Number() && hook.owner.Number() == owner.Number());
    });
}

} // namespace engine
