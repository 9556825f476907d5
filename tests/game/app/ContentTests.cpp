#include "engine/assets/AssetsEncrypt.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "tests/engine/base/LogLines.hpp"

#include <gmock/gmock.h>

#include <filesystem>

using namespace engine;

// Only this program knows every kind of component, so here is where a wrong field in a template comes to light.
TEST(Content, EveryPackagedAssetIsReadWithoutFaults) {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    const std::string folder = program.parent_path().parent_path() / "packaged";
    Folders::Set(folder, {});
    const LogLines log;

    std::vector<Ref<Bundle>> bundles; // all at once, for they refer to each other
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".android") {
            continue;
        }
        Bytes bytes = FileRequest::ReadNow(entry.path());
        const std::string path = entry.path().lexically_relative(folder).replace_extension();
        Ref<Bundle> bundle = Bundle::FromBytes(bytes, path);
        if (!bundle) {
            AssetsEncrypt::EncryptBytes(bytes);
            bundle = Bundle::FromBytes(std::move(bytes), path);
        }
        ASSERT_TRUE(bundle) << path;
        bundles.push_back(std::move(bundle));
    }
    EXPECT_GT(bundles.size(), 0u) << "the content has not been built";
    for (const Ref<Bundle>& bundle : bundles) {
        for (const std::string& name : bundle->Names()) {
            EXPECT_TRUE(bundle->Load(name)) << name;
        }
    }
    EXPECT_THAT(log.lines, testing::ElementsAre());
}
