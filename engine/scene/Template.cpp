/*
 * Builds object trees from data and copies existing trees into the scene. Both work in passes
 * because components may refer to others that come later in the tree: Builder makes all objects
 * and components before it reads component fields, and Twins makes the whole copy before it copies
 * fields. During a copy the source tree itself holds the links to its twins in m_twin, so Make,
 * CopyFields and Forget have to run in this order over the same tree.
 */
#include "engine/scene/Template.hpp"

#include "engine/assets/DataRecord.hpp"
#include "engine/base/Log.hpp"

namespace engine {

namespace {

const AssetKind templates("template", &Template::Read);

// What data says of an object itself.
struct Head {
    // These defaults hold for whatever the data leaves out, so an object without "scale" gets 1 on
    // all axes.
    std::string name;
    std::string tag = "Untagged";
    int32_t layer = 0;
    bool active = true;
    Vector3 position{0};
    Quaternion rotation = NoRotation;
    Vector3 scale{1};

    static void Describe(Fields& fields) {
        fields.Add("name", &Head::name);
        fields.Add("tag", &Head::tag);
        fields.Add("layer", &Head::layer);
        fields.Add("active", &Head::active);
        fields.Add("position", &Head::position);
        fields.Add("rotation", &Head::rotation);
        fields.Add("scale", &Head::scale);
    }
};

// Makes the whole tree first, then reads the components' fields, for they refer to each other.
class Builder {
public:
    explicit Builder(AssetLinks& links) { m_reader.assets = &links; }

    std::unique_ptr<Object> Build(const Data& data) {
        std::unique_ptr<Object> root = Object::MakeOutside("");
        m_reader.tree = root.get();
        Fill(*root, data);
        // Fill has noted the components with their data, parents before children. The count of
        // faults taken before each one lets NameFaults mark just the faults that this component
        // adds.
        for (const auto& [component, source] : m_components) {
            const size_t faults = m_reader.faults.size();
            for (const auto& [name, value] : source->AsMap()) {
                // Fill has used these two already; they belong to the component as such, not to
                // the fields of its kind.
                if (name != "kind" && name != "enabled") {
                    component->Kind().fields.Read(component, name, value, m_reader);
                }
            }
            NameFaults(faults, component->GetObject().Name(), component->Kind().name);
        }
        return root;
    }
    std::vector<std::string>& Faults() { return m_reader.faults; }

private:
    void Fill(Object& object, const Data& data) {
        Head head;
        const size_t faults = m_reader.faults.size();
        for (const auto& [name, value] : data.AsMap()) {
            if (name != "components" && name != "children") {
                FieldsOf<Head>().Read(&head, name, value, m_reader);
            }
        }
        object.SetName(std::move(head.name));
        object.SetTag(std::move(head.tag));
        object.SetLayer(head.layer);
        object.SetActive(head.active);
        object.GetTransform().SetLocalPosition(head.position);
        object.GetTransform().SetLocalRotation(head.rotation);
        object.GetTransform().SetLocalScale(head.scale);
        for (const Data& component : data["components"].AsList()) {
            const std::string& name = component["kind"].AsText();
            const ComponentKind* const kind = ComponentKind::Find(name);
            // A kind without a make function cannot be built from data and is reported like an
            // unknown one. The rest of the object is still built.
            if (!kind || !kind->make) {
                m_reader.faults.push_back(Concat("unknown kind of component \"", name, "\""));
                continue;
            }
            Component& added = object.Add(kind->make(), *kind);
            added.SetEnabled(component["enabled"].AsBool(true));
            m_components.emplace_back(&added, &component);
        }
        // Before the children are filled, or their faults would get this object's name in front as
        // well.
        NameFaults(faults, object.Name(), "object");
        for (const Data& child : data["children"].AsList()) {
            Fill(Object::Make("", &object), child);
        }
    }

    // Puts the origin before all faults from index `first` on. With two faults there before, first
    // is 2 and a third one, "x", found in the object Lamp becomes "Lamp, object: x".
    void NameFaults(size_t first, const std::string& object, const std::string& part) {
        for (size_t i = first; i < m_reader.faults.size(); ++i) {
            m_reader.faults[i] = Concat(object, ", ", part, ": ", m_reader.faults[i]);
        }
    }

    FieldReader m_reader;
    // Neither is owned: the components belong to the tree being built, the data to the caller, and
    // both must last until Build is through.
    std::vector<std::pair<Component*, const Data*>> m_components;
};

} // namespace

// Returns a template whatever faults there are, and adds them to those already in the caller's
// list.
Ref<Template> Template::FromData(const Data& data, AssetLinks& links, std::vector<std::string>& faults) {
    Builder builder(links);
    std::unique_ptr<Object> root = builder.Build(data);
    faults.insert(faults.end(), builder.Faults().begin(), builder.Faults().end());
    return MakeShared<Template>(std::move(root));
}

Ref<Asset> Template::Read(ByteReader& bytes, AssetLinks& links) {
    const Data data = ReadData(bytes);
    // Unreadable bytes or a top level that is no map give no template at all; smaller faults are
    // logged and the rest is used.
    if (bytes.Failed() || !data.IsMap()) {
        return nullptr;
    }
    std::vector<std::string> faults;
    const Ref<Template> read = FromData(data, links, faults);
    for (const std::string& fault : faults) {
        Log::Warning("Template ", read->Root().Name(), ": ", fault);
    }
    return read;
}

// --- copies ---

Object* Twins::Of(const Object& object) {
    return object.m_twin;
}

Component* Twins::Of(const Component& component) {
    // Null outside a copy, and also during one if the component lies outside the tree or was left
    // out by Make.
    return component.m_twin;
}

std::unique_ptr<Object> Twins::Make(const Object& object) {
    std::unique_ptr<Object> twin = Object::MakeOutside(object.m_name);
    object.m_twin = twin.get();
    twin->m_tag = object.m_tag;
    twin->m_layer = object.m_layer;
    twin->m_active = object.m_active;
    twin->m_transform.SetLocalPosition(object.m_transform.LocalPosition());
    twin->m_transform.SetLocalRotation(object.m_transform.LocalRotation());
    twin->m_transform.SetLocalScale(object.m_transform.LocalScale());
    twin->m_components.reserve(object.m_components.size());
    for (const auto& component : object.m_components) {
        const ComponentKind& kind = component->Kind();
        if (!kind.make) {
            Log::Warning("Copy of ", object.m_name, ": left out a component that is only made with arguments");
            continue;
        }
        component->m_twin = &twin->Add(kind.make(), kind);
        component->m_twin->m_enabled = component->m_enabled;
    }
    twin->m_children.reserve(object.m_children.size());
    for (const auto& child : object.m_children) {
        twin->m_children.push_back(Make(*child));
        // The child was made as a tree of its own, so its link to the parent is set by hand.
        twin->m_children.back()->m_parent = twin.get();
    }
    return twin;
}

// Needs the finished tree from Make: a field of the first child may refer to the last one, whose
// twin must exist by then. Components without a twin are passed over.
void Twins::CopyFields(const Object& object) {
    for (const auto& component : object.m_components) {
        if (component->m_twin) {
            component->Kind().fields.Copy(component->m_twin, component.get());
        }
    }
    for (const auto& child : object.m_children) {
        CopyFields(*child);
    }
}

// Twins left behind would mislead a later copy: a reference into this tree from another source
// would lead to the old copy instead of staying.
void Twins::Forget(const Object& object) {
    object.m_twin = nullptr;
    for (const auto& component : object.m_components) {
        component->m_twin = nullptr;
    }
    for (const auto& child : object.m_children) {
        Forget(*child);
    }
}

Object& Copy(const Object& source, Object* parent) {
    std::unique_ptr<Object> copy = Twins::Make(source);
    Twins::CopyFields(source);
    Twins::Forget(source);
    // Only the top object is renamed: Lamp becomes Lamp(Clone), and a copy of that
    // Lamp(Clone)(Clone).
    copy->SetName(source.Name() + "(Clone)");
    return Object::Enter(std::move(copy), parent);
}

} // namespace engine
