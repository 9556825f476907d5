// A file of named assets, in a container of our own.
//
// Layout: magic number, version, checksum over the rest, then a table of (name, kind, place, size) and the assets'
// bytes. The checksum is tested before anything else looks at the bytes; a damaged file is no bundle, never a crash.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/assets/MappedFile.hpp"

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

class Bundle final : public Referable {
public:
    // Absent when the bytes are no whole bundle. The path is how other bundles refer to this one.
    static Ref<Bundle> FromBytes(Bytes bytes, std::string path = {});
    // The same beside the frames; answers exactly once, in a later frame.
    using Answer = std::function<void(Ref<Bundle>)>;
    static void FromBytesLater(Bytes bytes, std::string path, Answer answer);
    static void FromFileLater(MappedFile file, std::string path, Answer answer);

    // Of a file that stays as it is; its bytes are only in memory while an asset is read.
    static Ref<Bundle> FromFile(const std::string& file, std::string path);

    // Reads the asset at the first call; the same one again while somebody holds it. Absent when there is none of the
    // name, when it is damaged, or when it is of another kind than T.
    Ref<Asset> Load(const std::string& name);
    template <class T>
    Ref<T> Load(const std::string& name) {
        return dynamic_cast<T*>(Load(name).Get());
    }
    std::vector<std::string> Names() const;

    // Lets go of the file. Loaded assets stay with those who hold them. Every Ref to the bundle reads absent.
    void Unload();

    static Ref<Bundle> FindLoaded(const std::string& path); // the one that was loaded last

    ~Bundle() override;

private:
    struct Content;
    struct Links;
    template <class T, class... Arguments>
    friend auto MakeShared(Arguments&&... arguments);
    explicit Bundle(std::unique_ptr<Content> content);
    static std::unique_ptr<Content> FindAssets(std::unique_ptr<Content> content); // on any thread; absent when damaged
    static void OpenLater(std::unique_ptr<Content> content, Answer answer);
    std::unique_ptr<Content> m_content;
};

// What the content builder puts into a bundle.
struct PackedAsset {
    std::string name;
    std::string kind;
    Bytes bytes;
};
Bytes PackBundle(const std::vector<PackedAsset>& assets);

} // namespace engine
