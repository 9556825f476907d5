/*
 * Opens the built-in bundle at the first call, and again with nothing held once its address
 * differs; a file that failed to open is not tried again under the same address.
 */
#include "engine/assets/BuiltIn.hpp"

#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Text.hpp"

#include <map>

namespace engine::BuiltIn {

namespace {

struct State {
    std::string address; // of the file that was read
    Ref<Bundle> bundle;
    std::map<std::string, Ref<Asset>> held;
};

State& Current() {
    static State state;
    const std::string address = Concat(Folders::Packaged(), "/", Path, ".android");
    if (state.address != address) {
        state = {address, Bundle::FromFile(address, Path), {}};
    }
    return state;
}

} // namespace

bool Whole() {
    return bool(Current().bundle);
}

Ref<Asset> Get(const std::string& name) {
    State& state = Current();
    // Load may come back into Get for another built-in asset; this reference survives that, since
    // inserting into a map moves no entries.
    Ref<Asset>& asset = state.held[name];
    if (!asset && state.bundle) {
        asset = state.bundle->Load(name);
    }
    return asset;
}

void LetGo(const std::string& name) {
    Current().held.erase(name);
}

} // namespace engine::BuiltIn
