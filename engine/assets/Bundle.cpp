/*
 * Packs named assets into one block of bytes and opens such a block as a bundle, from memory or
 * from a mapped file, at once or on a worker. Each way in passes through FindAssets, so a Bundle
 * is only made of content that passed its tests; it then enters itself in Loaded, which holds
 * plain pointers. Load reads an asset on demand with the reader of its kind and hands it Links,
 * through which that reader may come back into Load for the assets it refers to.
 */
#include "engine/assets/Bundle.hpp"

#include "engine/assets/BuiltIn.hpp"
#include "engine/assets/Checksum.hpp"
#include "engine/assets/Workers.hpp"
#include "engine/base/Barrier.hpp"
#include "engine/base/Log.hpp"
#include "engine/host/Host.hpp"

#include <map>
#include <unordered_map>

namespace engine {

namespace {

constexpr uint32_t Magic = 0x4C444E42; // "BNDL"
constexpr uint32_t Version = 1;

struct Header {
    uint32_t magic;
    uint32_t version;
    uint64_t checksum; // of all that follows
};

// Several bundles may be loaded under one path: one is being let go while the next is already there.
std::multimap<std::string, Bundle*>& Loaded() {
    // Never destroyed, because a bundle held by a static variable, such as the one in BuiltIn,
    // takes itself out of this map when the program ends.
    static auto& loaded = *new std::multimap<std::string, Bundle*>;
    return loaded;
}

} // namespace

// Either file or mapped holds the bytes, and the entries' spans point into them, so neither may
// change once FindAssets has run. The makers fill path, file and mapped by position: keep their
// order.
struct Bundle::Content {
    struct Entry {
        std::string kind;
        std::span<const uint8_t> bytes; // in the file
        bool reading = false;           // assets that refer to each other in a ring must not read for ever
    };
    std::string path;
    Bytes file;
    MappedFile mapped;              // instead
    bool forgets = false;           // what has been read of it
    std::vector<std::string> names; // in the file's order
    std::unordered_map<std::string, Entry> entries;
};

Bytes PackBundle(const std::vector<PackedAsset>& assets) {
    ByteWriter table;
    table.Put(static_cast<uint32_t>(assets.size()));
    uint64_t size = 0;
    for (const PackedAsset& asset : assets) {
        table.PutText(asset.name);
        table.PutText(asset.kind);
        // Counted from the first byte behind the table: assets of 10 and 5 bytes get the places 0
        // and 10.
        table.Put(size); // its place behind the table
        table.Put(static_cast<uint64_t>(asset.bytes.size()));
        size += asset.bytes.size();
    }
    // Room for the header, which is written last because its checksum covers everything behind it.
    Bytes file(sizeof(Header));
    file.reserve(sizeof(Header) + table.GetBytes().size() + size);
    file.insert(file.end(), table.GetBytes().begin(), table.GetBytes().end());
    for (const PackedAsset& asset : assets) {
        file.insert(file.end(), asset.bytes.begin(), asset.bytes.end());
    }
    const Header header{Magic, Version, Checksum(std::span(file).subspan(sizeof(Header)))};
    std::memcpy(file.data(), &header, sizeof header);
    return file;
}

std::unique_ptr<Bundle::Content> Bundle::FindAssets(std::unique_ptr<Content> content) {
    const std::span<const uint8_t> file = content->file.empty() ? content->mapped.Bytes() : std::span(content->file);
    ByteReader reader(file);
    const Header header = reader.Get<Header>();
    // Failed comes first: with fewer bytes than a header, subspan would reach past the end.
    if (reader.Failed() || header.magic != Magic || header.version != Version ||
        header.checksum != Checksum(file.subspan(sizeof header))) {
        return nullptr;
    }
    struct Place {
        uint64_t start;
        uint64_t size;
    };
    // Kept aside until the whole table is read, since places count from its end, which is not
    // known before.
    std::vector<Place> places;
    // 24 bytes: 4 for each of the two texts and 16 for the place and size.
    constexpr size_t SmallestEntry = 2 * sizeof(uint32_t) + sizeof(Place);
    for (uint32_t left = reader.GetCount(SmallestEntry); left > 0; --left) {
        std::string name = reader.GetText();
        // If a name comes twice, the later kind and bytes replace the earlier ones, while names
        // lists it twice.
        content->entries[name].kind = reader.GetText();
        content->names.push_back(std::move(name));
        places.push_back(reader.Get<Place>());
    }
    const std::span<const uint8_t> assets = reader.GetRaw(reader.Left());
    for (size_t i = 0; i < places.size(); ++i) {
        const auto [start, size] = places[i];
        // Subtracting avoids a sum that could wrap round. With 100 bytes of assets, start 90 and
        // size 20 are refused because 20 is more than the 10 left; the first test keeps the
        // subtraction from going below zero.
        if (start > assets.size() || size > assets.size() - start) {
            return nullptr;
        }
        content->entries[content->names[i]].bytes = assets.subspan(start, size);
    }
    return reader.Failed() ? nullptr : std::move(content);
}

Ref<Bundle> Bundle::FromBytes(Bytes bytes, std::string path) {
    auto content = FindAssets(std::make_unique<Content>(std::move(path), std::move(bytes)));
    return content ? MakeShared<Bundle>(std::move(content)) : Ref<Bundle>();
}

Ref<Bundle> Bundle::FromFile(const std::string& file, std::string path) {
    auto content = FindAssets(std::make_unique<Content>(std::move(path), Bytes(), MappedFile(file)));
    if (!content) {
        return nullptr;
    }
    content->forgets = true;
    // The checksum has just run through the whole file, so all of it was touched; Load lets go
    // again after each asset.
    content->mapped.Forget();
    return MakeShared<Bundle>(std::move(content));
}

void Bundle::FromBytesLater(Bytes bytes, std::string path, Answer answer) {
    OpenLater(std::make_unique<Content>(std::move(path), std::move(bytes)), std::move(answer));
}

void Bundle::FromFileLater(MappedFile file, std::string path, Answer answer) {
    OpenLater(std::make_unique<Content>(std::move(path), Bytes(), std::move(file)), std::move(answer));
}

void Bundle::OpenLater(std::unique_ptr<Content> content, Answer answer) {
    struct Job {
        std::unique_ptr<Content> content;
        Answer answer; // made, called and let go on the main thread
    };
    auto job = std::make_shared<Job>(std::move(content), std::move(answer));
    Workers::Run([job = std::move(job)]() mutable {
        // The content is moved out before the work starts, so if FindAssets throws, job->content
        // stays null and the answer gets an absent bundle.
        Guarded([&] { job->content = FindAssets(std::move(job->content)); }); // an answer comes anyway
        // The job is moved, not copied, so that the worker keeps no share in it and the answer
        // ends on the main thread.
        Host::RunOnMainThread([job = std::move(job)] {
            job->answer(job->content ? MakeShared<Bundle>(std::move(job->content)) : Ref<Bundle>());
        });
    });
}

Bundle::Bundle(std::unique_ptr<Content> content) : m_content(std::move(content)) {
    if (m_content->path.empty()) {
        m_content->path = Concat("bundle ", Number()); // its assets need an address of their own
    }
    Loaded().emplace(m_content->path, this);
}

Bundle::~Bundle() {
    // Compared by pointer, as another bundle may be loaded under the same path.
    std::erase_if(Loaded(), [this](const auto& entry) { return entry.second == this; });
}

// Must not be called while this bundle's Load is running, for instance from a reader: Load still
// uses the entry and the content afterwards.
void Bundle::Unload() {
    delete this;
}

Ref<Bundle> Bundle::FindLoaded(const std::string& path) {
    const auto [first, end] = Loaded().equal_range(path);
    // Equal keys keep the order in which they were entered, so the last one is the newest.
    return first == end ? nullptr : std::prev(end)->second;
}

std::vector<std::string> Bundle::Names() const {
    return m_content->names;
}

// How the assets of one bundle find others.
struct Bundle::Links : AssetLinks {
    explicit Links(Bundle& owner) : bundle(owner) {}
    Ref<Asset> Find(const std::string& reference) override {
        if (reference.empty()) {
            return nullptr;
        }
        const size_t mark = reference.find('#');
        if (mark == std::string::npos) {
            return bundle.Load(reference);
        }
        const Ref<Asset> found = FindElsewhere(reference.substr(0, mark), reference.substr(mark + 1));
        if (!found) {
            Log::Warning(bundle.m_content->path, ": \"", reference, "\" is not loaded");
        }
        return found;
    }
    static Ref<Asset> FindElsewhere(const std::string& path, const std::string& name) {
        // Goes through BuiltIn, which opens its bundle when needed and holds what it hands out.
        if (path == BuiltIn::Path) {
            return BuiltIn::Get(name);
        }
        // Asked before the loaded bundles, because an asset may outlive the bundle it came from.
        if (const Ref<Asset> living = Asset::FindLiving(Concat(path, "#", name))) {
            return living;
        }
        const Ref<Bundle> other = FindLoaded(path);
        return other ? other->Load(name) : nullptr;
    }
    Bundle& bundle;
};

Ref<Asset> Bundle::Load(const std::string& name) {
    const auto found = m_content->entries.find(name);
    // If "a" refers to "b" and "b" back to "a", the inner Load of "a" finds reading set and
    // returns nothing; "b" is finished without it, and then "a" gets its "b".
    if (found == m_content->entries.end() || found->second.reading) {
        return nullptr;
    }
    std::string address = Concat(m_content->path, "#", name);
    // The address is made of path and name only, so an asset still held from an earlier bundle of
    // the same path is returned instead of this bundle's own.
    if (Ref<Asset> living = Asset::FindLiving(address)) {
        return living;
    }
    Content::Entry& entry = found->second;
    const AssetKind::Read read = AssetKind::Find(entry.kind);
    Ref<Asset> asset;
    if (read) {
        ByteReader bytes(entry.bytes);
        Links links(*this);
        entry.reading = true;
        asset = read(bytes, links);
        entry.reading = false;
        if (m_content->forgets) {
            m_content->mapped.Forget();
        }
    }
    // Also reached when no reader is entered for the kind. Nothing is remembered of the failure,
    // so the next call tries again.
    if (!asset) {
        Log::Error("Bundle.Load: ", address, " cannot be read as ", entry.kind);
        return nullptr;
    }
    asset->SetName(name);
    // Only now can others find the asset by its address; until then the reading flag stands guard
    // against a second read.
    asset->EnterLiving(std::move(address));
    return asset;
}

} // namespace engine
