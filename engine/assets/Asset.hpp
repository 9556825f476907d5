// Something that was made before the game runs and is found by its name: a picture, a sound, a table, an object tree.
// Assets live as long as anyone holds a Ref to them.
#pragma once

#include "engine/base/Bytes.hpp"
#include "engine/base/Ref.hpp"

#include <string>

namespace engine {

class Asset : public Referable {
public:
    Asset() = default;
    Asset(const Asset& other) : Referable(other), m_name(other.m_name) {} // a copy is of no bundle
    Asset& operator=(const Asset&) = delete;
    ~Asset() override;

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }

    // The living asset that came from a bundle, by "path#name". The bundle itself may have been let go.
    static Ref<Asset> FindLiving(const std::string& address);

private:
    friend class Bundle;
    void EnterLiving(std::string address);
    std::string m_name;
    std::string m_address; // empty for assets of no bundle
};

// Looks up the assets that another one refers to, while it is read. In files a reference is a text: "name" in the same
// bundle, "path#name" in another one, which must be loaded by then, or its asset still held by somebody.
class AssetLinks {
public:
    virtual ~AssetLinks() = default;
    virtual Ref<Asset> Find(const std::string& reference) = 0; // absent when it is not there
    template <class T>
    Ref<T> Find(const std::string& reference) {
        return dynamic_cast<T*>(Find(reference).Get());
    }
};

// How one kind of asset is read from a bundle. A kind is entered by one line in its source file:
//   static const AssetKind textures("texture", &Texture::Read);
// Whoever writes the kind (the content builder) uses a function that stands beside the reader.
class AssetKind {
public:
    // Absent when the bytes are damaged. Runs on the main thread.
    using Read = Ref<Asset> (*)(ByteReader& bytes, AssetLinks& links);
    AssetKind(const char* name, Read read);
    static Read Find(const std::string& name); // nullptr when there is none
};

// The kind "text": the bytes are the text.
class TextAsset final : public Asset {
public:
    explicit TextAsset(std::string content = {}) : text(std::move(content)) {}
    std::string text;

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
};

} // namespace engine
