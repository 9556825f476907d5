/*
 * Lends out copies of loaded templates and takes them back for the next request of the same path.
 * GetMemoryObj first looks for a parked copy and only then asks the load queue for the template;
 * RemoveMemoryObj cleans a copy and parks it, inactive, below Group. m_memoryList lists both, and
 * bUsing tells them apart. Calls on objects can run hooks that change this list, so entries are
 * looked up again or copied out around them.
 */
#include "game/core/objects/ObjectFactory.hpp"

#include "engine/scene/Template.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/sound/CMusicManager.hpp"

#include <algorithm>

namespace game {

using engine::Object;
using engine::Ref;

Object& BaseFactory::Group() {
    // One root serves all pools. It and the group are checked at each call and made again if they
    // were destroyed.
    static Ref<Object> root;
    if (!root) {
        root = &Object::Make("MemoryPoolFactory");
        root->SurviveSceneChanges();
    }
    if (!m_group) {
        m_group = &Object::Make(m_name, root.Get());
    }
    return *m_group;
}

void ObjectFactory::GetMemoryObj(const std::string& path, Answer answer) {
    if (Object* const parked = TakeParked(path)) {
        answer(parked, true);
        return;
    }
    const auto loaded = [this, path, answer = std::move(answer)](const std::string&,
                                                                 const Ref<engine::Referable>& asset) {
        const Ref<engine::Template> source = asset.As<engine::Template>();
        if (!source) {
            answer(nullptr, false);
            return;
        }
        Object& made = engine::Copy(source->Root());
        made.SetName(path);
        // Listed before the answer, since the receiver may return the object at once and
        // RemoveMemoryObj ignores what is not in the list.
        m_memoryList.push_back({path, &made});
        answer(&made, false);
    };
    LoadHelp::LoadObject("", path, LoadPriority::Normal, loaded, false, true);
}

Object* ObjectFactory::TakeParked(const std::string& path) {
    std::erase_if(m_memoryList, [](const FactoryObject& entry) { return !entry.obj; });
    // Each round takes one parked copy. With two parked and the first refused by Reuse, the first
    // is destroyed and the second is tried; when none is left, the caller has to load.
    for (;;) {
        const auto free = std::ranges::find_if(
            m_memoryList, [&](const FactoryObject& entry) { return !entry.bUsing && entry.path == path; });
        if (free == m_memoryList.end()) {
            return nullptr;
        }
        // Marked first, so that a request made by a hook cannot get the same object, and the next
        // round does not find a refused one again. The iterator is not used after the next line.
        free->bUsing = true; // hooks run from here on
        const Ref<Object> object = free->obj;
        object->SetParent(nullptr);
        if (Reuse(*object)) {
            return object.Get();
        }
        object->Destroy();
    }
}

FactoryObject* ObjectFactory::Find(const Object& object) {
    const auto found =
        std::ranges::find_if(m_memoryList, [&](const FactoryObject& entry) { return entry.obj.Get() == &object; });
    return found == m_memoryList.end() ? nullptr : &*found;
}

void ObjectFactory::RemoveMemoryObj(Object& object) {
    const FactoryObject* const entry = Find(object);
    if (!entry) {
        return;
    }
    // InitObject may have given it another name and layer; both are put back here.
    object.SetName(entry->path);
    CMusicManager::GetInst().RemoveSoundsOf(object);
    object.SetLayer(0);
    corePort.ResetParticleColors(object);
    object.SetActive(false);
    object.SetParent(&Group());
    if (FactoryObject* const parked = Find(object)) { // its hooks may have changed the list
        // Only now can it be lent again, when the cleaning is done.
        parked->bUsing = false;
    }
}

void ObjectFactory::ClearAllMemory(bool includeUsing) {
    // Entries that stay move to the front in their old order. With A used, B parked and C used,
    // the list becomes A, C, B and only B leaves; with includeUsing all three do.
    const auto leaving =
        std::stable_partition(m_memoryList.begin(), m_memoryList.end(),
                              [&](const FactoryObject& entry) { return entry.bUsing && !includeUsing; });
    // The leaving entries are copied out and erased before anything is destroyed, so hooks meet a
    // list that is already complete.
    const std::vector<FactoryObject> left(leaving, m_memoryList.end());
    m_memoryList.erase(leaving, m_memoryList.end());
    for (const FactoryObject& entry : left) {
        ReleaseAssets(entry.path);
        if (entry.obj) {
            entry.obj->Destroy();
        }
    }
}

void ObjectFactory::ReleaseAssets(const std::string& path) {
    LoadHelp::RemoveObject(path, true);
}

} // namespace game
