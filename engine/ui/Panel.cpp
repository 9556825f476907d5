/*
 * Keeps the list of running panels and answers which panel an object belongs to, how opaque it is
 * and where it is cut off. Panels enter the list in OnEnable and leave it in OnDisable; their
 * pictures take over or let go of the widgets at the same moments. Alpha and clipping are worked
 * out on demand by asking the next panel above, so a change there needs no notice to those below.
 */
#include "engine/ui/Panel.hpp"

#include "engine/ui/PanelPicture.hpp"
#include "engine/ui/Widget.hpp"

#include <algorithm>
#include <unordered_map>

namespace engine {

REGISTER_COMPONENT(Panel);

namespace {

// The same running panels twice: in drawing order, and by object for the walk up the tree in
// Above.
struct Shown {
    std::vector<Panel*> inOrder;
    std::unordered_map<const Object*, Panel*> byObject;
};
Shown& All() {
    static Shown all;
    return all;
}

void Sort(std::vector<Panel*>& panels) {
    // The number decides between equal depths, so the order does not waver from one sort to the
    // next.
    std::ranges::sort(panels, {}, [](const Panel* panel) { return std::pair(panel->Depth(), panel->Number()); });
}

} // namespace

Panel::Panel() : m_picture(std::make_unique<PanelPicture>(*this)) {}

// Stands here because the header knows PanelPicture by name only, and unique_ptr needs the whole
// type to delete it.
Panel::~Panel() = default;

void Panel::SetDepth(int depth) {
    if (depth != m_depth) {
        m_depth = depth;
        Sort(All().inOrder);
    }
}

float Panel::FinalAlpha() const {
    // Starts at the parent: from its own object a running panel would find itself and never come
    // to an end. Two nested panels of 0.5 give 0.25.
    const Panel* const outer = GetObject().Parent() ? Above(*GetObject().Parent()) : nullptr;
    return outer ? m_alpha * outer->FinalAlpha() : m_alpha;
}

bool Panel::Shows(Vector3 worldPoint) const {
    // Each panel tests the point in its own space, so the world point is handed on unchanged.
    if (m_clips && !FinalClipRegion().ToRect().Contains(GetTransform().ToLocal(worldPoint))) {
        return false;
    }
    const Panel* const outer = GetObject().Parent() ? Above(*GetObject().Parent()) : nullptr;
    return !outer || outer->Shows(worldPoint);
}

std::optional<Panel::Clip> Panel::FinalClip() const {
    std::optional<Clip> clip;
    if (m_clips) {
        clip = Clip{FinalClipRegion().ToRect(), m_softness};
    }
    const Panel* const outer = GetObject().Parent() ? Above(*GetObject().Parent()) : nullptr;
    const std::optional<Clip> outerClip = outer ? outer->FinalClip() : std::nullopt;
    if (!outerClip) {
        return clip;
    }
    // The outer window as it lies in this panel; good for panels that are moved, scaled or tilted, not rolled.
    const Matrix toOuter = outer->GetTransform().WorldToLocal() * GetTransform().LocalToWorld();
    // A side that cannot be carried over, because the scale is almost 0, stays practically
    // unlimited.
    Vector2 low(-1e9f), high(1e9f), softness = clip ? clip->softness : outerClip->softness;
    const Vector2 outerLow(outerClip->rect.x, outerClip->rect.y);
    const Vector2 outerHigh = outerLow + Vector2(outerClip->rect.width, outerClip->rect.height);
    for (int axis = 0; axis < 2; ++axis) {
        const float scale = toOuter[axis][axis];
        if (std::abs(scale) > 1e-6f) {
            // Solves outer = scale * own + shift for the edges. Edges 0 and 100 with scale 2 and
            // shift 20 become -10 and 40; a negative scale swaps them, hence min and max.
            const float one = (outerLow[axis] - toOuter[3][axis]) / scale;
            const float other = (outerHigh[axis] - toOuter[3][axis]) / scale;
            low[axis] = std::min(one, other);
            high[axis] = std::max(one, other);
        }
    }
    if (clip) {
        low = glm::max(low, Vector2(clip->rect.x, clip->rect.y));
        high = glm::min(high, Vector2(clip->rect.x + clip->rect.width, clip->rect.y + clip->rect.height));
    }
    // Windows that do not meet give an empty rectangle instead of a negative size.
    high = glm::max(low, high);
    return Clip{{low.x, low.y, high.x - low.x, high.y - low.y}, softness};
}

const std::vector<Panel*>& Panel::InOrder() {
    return All().inOrder;
}

Panel* Panel::Above(const Object& object) {
    const Shown& all = All();
    for (const Object* above = &object; above; above = above->Parent()) {
        if (const auto found = all.byObject.find(above); found != all.byObject.end()) {
            return found->second;
        }
    }
    return nullptr;
}

void Panel::OnEnable() {
    Shown& all = All();
    // An object that is already listed keeps its first panel; OnDisable erases by panel, so a
    // second one leaves that entry alone.
    all.byObject.emplace(&GetObject(), this);
    all.inOrder.push_back(this);
    Sort(all.inOrder);
    // Widgets that were shown by a panel above, or by none, now belong here.
    for (Widget* const widget : GetObject().GetAllBelow<Widget>(Object::Find::Active)) {
        // Asks the list just updated: widgets under a nearer running panel stay with it.
        if (widget->Running() && Above(widget->GetObject()) == this) {
            m_picture->Add(*widget);
        }
    }
}

void Panel::OnDisable() {
    Shown& all = All();
    std::erase(all.inOrder, this);
    std::erase_if(all.byObject, [this](const auto& entry) { return entry.second == this; });
    // The widgets look for another panel in the next DrawAll. The draw calls are hidden, not
    // destroyed, and can be used again.
    m_picture->LetGo();
    m_picture->Hide();
}

void Panel::OnDestroyed() {
    m_picture->Destroy();
}

void Panel::Region::Describe(Fields& fields) {
    fields.Add("centre", &Region::centre);
    fields.Add("size", &Region::size);
}

void Panel::Describe(Fields& fields) {
    fields.Add("depth", &Panel::m_depth);
    fields.Add("alpha", &Panel::m_alpha);
    fields.Add("clips", &Panel::m_clips);
    fields.Add("region", &Panel::m_region);
    fields.Add("softness", &Panel::m_softness);
}

} // namespace engine
