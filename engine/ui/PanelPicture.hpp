// How the widgets of one panel become draw calls. Consecutive widgets with the same texture share one, and only what
// has changed is built anew: a panel at rest costs a look at each widget's transform.
#pragma once

#include "engine/render/Mesh.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Geometry.hpp"
#include "engine/ui/Panel.hpp"

#include <functional>
#include <vector>

namespace engine {

class Material;
class Texture;
class Widget;

class PanelPicture {
public:
    explicit PanelPicture(Panel& panel) : m_panel(panel) {}

    void Add(Widget& widget);
    void Remove(Widget& widget);
    void Resort() { m_unsorted = true; }
    void Changed(const Widget& widget);
    void AllChanged();
    void LetGo(); // of all widgets; those still running find another panel at the next Draw
    void Hide();
    void Destroy();

    int QueueOf(const Widget& widget) const;

    // The frame's work on all panels.
    static void DrawAll();

    static void AddQueueHook(const Widget& widget, Component& owner, std::function<void()> hook);
    static void RemoveQueueHook(const Widget& widget, const Component& owner);

private:
    struct Piece {
        Widget* widget;
        const Transform* transform;
        uint32_t revision = 0;
        uint32_t call = 0; // 1 for the first; 0: in none
        Matrix toPanel{0};
        Ref<Texture> texture;
        Ref<Material> material;
        std::vector<Vector3> positions;
        std::vector<Vector2> uvs;
        std::vector<uint32_t> colors;
    };
    struct Call {
        size_t first, last; // pieces; those without a texture between them do not count
        bool changed = true;
        Ref<Object> object;
        Ref<Mesh> mesh;
        Ref<Material> material;
        int queue = 0;
        bool clipped = false;
    };

    void Sort();
    void FindMoved();
    void Refill(Piece& piece);
    void Regroup();
    void Build(Call& call);
    int Number(int queue); // answers with the next free queue
    void Place();          // the draw calls where the panel is, with its clipping and alpha
    void Update();
    static void SetClip(Material& material, const std::optional<Panel::Clip>& clip);

    Panel& m_panel;
    std::vector<Piece> m_pieces; // in drawing order
    std::vector<Call> m_calls;
    std::vector<size_t> m_changed; // places of pieces
    bool m_unsorted = false;
    bool m_regroup = false;
    float m_alpha = 0;       // drawn into the colours
    uint32_t m_revision = 0; // of the panel's transform
    Vector3 m_position{0};
};

} // namespace engine
