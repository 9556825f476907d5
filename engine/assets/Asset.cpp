/*
 * Keeps two tables: living assets by address, and reading functions by the name of their kind. The
 * first holds plain pointers and so keeps no asset alive. An asset is entered through EnterLiving
 * once it has been read, and its destructor takes it out again.
 */
#include "engine/assets/Asset.hpp"

#include "engine/base/Text.hpp"

#include <unordered_map>

namespace engine {

namespace {

// Neither registry is ever destroyed: assets held by static variables end after everything else.
std::unordered_map<std::string, Asset*>& Living() {
    static auto& living = *new std::unordered_map<std::string, Asset*>;
    return living;
}

// The pointer is compared because a newer asset may have taken the same address; the older one,
// when it ends, must not remove that entry.
void LeaveLiving(const std::string& address, const Asset* asset) {
    const auto found = Living().find(address);
    if (found != Living().end() && found->second == asset) {
        Living().erase(found);
    }
}

// Built at the first call, because AssetKind objects in other source files enter themselves before
// main, in no fixed order between files.
std::unordered_map<std::string, AssetKind::Read>& Kinds() {
    static auto& kinds = *new std::unordered_map<std::string, AssetKind::Read>;
    return kinds;
}

const AssetKind texts("text", &TextAsset::Read);

} // namespace

Asset::~Asset() {
    LeaveLiving(m_address, this);
}

Ref<Asset> Asset::FindLiving(const std::string& address) {
    const auto found = Living().find(address);
    return found == Living().end() ? nullptr : found->second;
}

void Asset::EnterLiving(std::string address) {
    LeaveLiving(m_address, this); // several bundles may bring the same shader
    m_address = std::move(address);
    Living()[m_address] = this;
}

// A name that is entered twice keeps its first reader, as emplace changes nothing then.
AssetKind::AssetKind(const char* name, Read read) {
    Kinds().emplace(name, read);
}

AssetKind::Read AssetKind::Find(const std::string& name) {
    const auto found = Kinds().find(name);
    return found == Kinds().end() ? nullptr : found->second;
}

Ref<Asset> TextAsset::Read(ByteReader& bytes, AssetLinks&) {
    const std::span<const uint8_t> raw = bytes.GetRaw(bytes.Left());
    std::string text(reinterpret_cast<const char*>(raw.data()), raw.size());
    return IsValidUtf8(text) ? MakeShared<TextAsset>(std::move(text)) : Ref<TextAsset>();
}

} // namespace engine
