/*
 * Lends out component panels and takes them back for reuse. GetMemoryPanel looks for a free entry
 * of the same name, else lets Make copy a layout that is already in memory, and then hangs the
 * panel below its new parent. RemoveMemoryPanel resets it and parks it below Group(), where it
 * waits with bUsing off. Without a parent or a loaded layout the caller gets the shared m_missing,
 * so there is a reference to return in each case.
 */
#include "game/ui/framework/lists/ComponentFactory.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/Panel.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/framework/UITool.hpp"
#include "game/ui/framework/screens/Layouts.hpp"

namespace game {

using engine::Object;
using engine::Ref;

namespace {

// The drawing layers inside a component, such as lists of its own, lie over that of the screen.
void LiftAbove(const Object& parent, const Object& component) {
    const engine::Panel* const screen = parent.GetAbove<engine::Panel>();
    for (engine::Panel* const layer : component.GetAllBelow<engine::Panel>()) {
        // In a screen of depth 10 all inner layers get 11; without a panel above they get 0.
        layer->SetDepth(screen ? screen->Depth() + 1 : 0);
    }
}

} // namespace

CPanel& ComponentFactory::GetMemoryPanel(const std::string& sName, Object* parent) {
    if (!parent) {
        return m_missing;
    }
    // Panels whose object was destroyed elsewhere must not be lent again. This comes before the
    // search, since erasing would invalidate what it found.
    std::erase_if(m_componentList, [](const ComponentFactoryObj& entry) { return !entry.panel->ElementObj(); });
    const auto free = std::ranges::find_if(
        m_componentList, [&](const ComponentFactoryObj& entry) { return !entry.bUsing && entry.name == sName; });
    ComponentFactoryObj* entry = free == m_componentList.end() ? nullptr : &*free;
    if (!entry) {
        std::unique_ptr<CPanel> made = Make(sName);
        if (!made) {
            MyLog::LogError(engine::Concat("ComponentFactory: ", sName, " has not been loaded"));
            return m_missing;
        }
        entry = &m_componentList.emplace_back(sName, false, std::move(made));
    }
    entry->bUsing = true;
    // The panel is held by a pointer of its own, so the reference stays valid when the list moves
    // its entries.
    CPanel& panel = *entry->panel;
    panel.SetParentObj(parent);
    panel.SetLayer(parent->Layer());
    panel.PreloadUI();
    LiftAbove(*parent, *panel.ElementObj());
    return panel;
}

// A layout that is kept in memory answers inside the call.
std::unique_ptr<CPanel> ComponentFactory::Make(const std::string& sName) {
    const std::string path = UITool::GetComponentRelativePath(sName);
    Object* made = nullptr;
    // The callback writes to a local variable, so a load that answers after this function has
    // returned must not be started.
    if (LoadHelp::IsInMemory(path)) {
        LoadHelp::LoadObject(
            sName, path, LoadPriority::Normal,
            [&](const std::string&, const Ref<engine::Referable>& asset) { made = Instantiate(asset, sName); }, false,
            true);
    }
    return made ? std::make_unique<CPanel>(false, sName, made) : nullptr;
}

void ComponentFactory::RemoveMemoryPanel(CPanel& panel) {
    // Compared by address, as several entries may share a name; a panel that is not in the list,
    // such as m_missing, is left alone.
    const auto entry = std::ranges::find(m_componentList, &panel, [](const auto& each) { return each.panel.get(); });
    if (entry == m_componentList.end()) {
        return;
    }
    entry->bUsing = false;
    panel.SetActive(false);
    panel.BecomeNew();
    if (Object* const object = panel.ElementObj()) {
        // Away from the old parent, so that it does not perish together with that screen.
        object->SetParent(&Group(), Object::Keep::LocalPose);
    }
}

} // namespace game
