/*
 * Builds a component from a layout in memory, hangs it below its parent and keeps its CPanel in
 * m_componentList, so callers hold only a reference. Removal destroys the object at once but moves
 * the panel to m_leaving, which FrameEnds() empties. After that FrameEnds() also drops panels
 * whose object has gone in another way.
 */
#include "game/ui/lists/ComponentFactory.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/Panel.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/Layouts.hpp"

namespace game {

using engine::Object;
using engine::Ref;

namespace {

// The drawing layers inside a component, such as lists of its own, lie over that of the screen.
void LiftAbove(const Object& parent, const Object& component) {
    const engine::Panel* const screen = parent.GetAbove<engine::Panel>();
    for (engine::Panel* const layer : component.GetAllBelow<engine::Panel>()) {
        // With the screen at depth 20 each layer gets 21; with no panel above, 0.
        layer->SetDepth(screen ? screen->Depth() + 1 : 0);
    }
}

// A layout that is kept in memory answers inside the call.
Object* Make(const std::string& sName) {
    const std::string path = UITool::GetComponentRelativePath(sName);
    Object* made = nullptr;
    if (LoadHelp::IsInMemory(path)) {
        // The callback holds made and sName by reference, so it must not outlive this call; hence
        // nothing is requested for a layout that is not in memory.
        LoadHelp::LoadObject(
            sName, path, LoadPriority::Normal,
            [&](const std::string&, const Ref<engine::Referable>& asset) { made = Instantiate(asset, sName); }, false,
            true);
    }
    return made;
}

} // namespace

CPanel& ComponentFactory::GetMemoryPanel(const std::string& sName, Object* parent) {
    if (!parent) {
        return m_missing;
    }
    Object* const made = Make(sName);
    if (!made) {
        MyLog::LogError(engine::Concat("ComponentFactory: ", sName, " has not been loaded"));
        return m_missing;
    }
    CPanel& panel = *m_componentList.emplace_back(std::make_unique<CPanel>(false, sName, made));
    panel.SetParentObj(parent);
    panel.SetLayer(parent->Layer());
    panel.PreloadUI();
    LiftAbove(*parent, *made);
    return panel;
}

void ComponentFactory::RemoveMemoryPanel(CPanel& panel) {
    // A panel that is not in the list, such as m_missing, is left alone.
    const auto entry = std::ranges::find(m_componentList, &panel, [](const auto& each) { return each.get(); });
    if (entry == m_componentList.end()) {
        return;
    }
    panel.ReleaseAllParticle();
    if (Object* const object = panel.ElementObj()) {
        object->SetActive(false);
        object->SetParent(nullptr);
        object->Destroy();
    }
    // Ownership moves out first, so erase() removes an empty entry and the panel lives on until
    // FrameEnds().
    KeepUntilFrameEnds(std::move(*entry));
    m_componentList.erase(entry);
}

void ComponentFactory::FrameEnds() {
    // Rows that go may call KeepUntilFrameEnds() for rows of their own. With the old list taken
    // out first, those land in a fresh m_leaving and go a frame later.
    std::exchange(m_leaving, {}).clear(); // what goes may have rows of its own
    std::erase_if(m_componentList, [](const std::unique_ptr<CPanel>& panel) { return !panel->ElementObj(); });
}

} // namespace game
