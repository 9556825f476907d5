/*
 * Checks how files and bundles reach the game from the packaged folder: by a FileRequest that
 * works beside the frames, by Bundle::FromBytesLater, whose answers wait for
 * Host::DeliverMessages, and by BuiltIn, which answers at once. The fixture points the static
 * Folders at a fresh temporary folder before each test, so paths have to be built from
 * Folders::Packaged() or root after that. The last test needs no folder and checks that
 * AssetsEncrypt undoes its own work.
 */
#include "engine/assets/AssetsEncrypt.hpp"
#include "engine/assets/BuiltIn.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/host/Host.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gtest/gtest.h>

#include <thread>

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Adding i / 256 shifts the pattern with each block of 256 bytes: byte 0 is 0 and byte 256 is 1.
// Blocks that were swapped or read twice would therefore show.
Bytes Numbered(size_t size) {
    Bytes bytes(size);
    for (size_t i = 0; i < size; ++i) {
        bytes[i] = static_cast<uint8_t>(i * 7 + i / 256);
    }
    return bytes;
}

Bytes OneText(const std::string& name, const std::string& text) {
    return PackBundle({{name, "text", Bytes(text.begin(), text.end())}});
}

// A packaged-files folder of its own for each test.
class FileTest : public testing::Test {
protected:
    FileTest() {
        fs::create_directories(root / "packaged/inner");
        Folders::Set(root / "packaged", root / "persistent");
    }
    // Yields until the request is done, whether it went well or failed; the caller tells the two
    // apart by Error().
    static FileRequest Finished(const std::string& address) {
        FileRequest request(address);
        while (!request.Done()) {
            std::this_thread::yield();
        }
        return request;
    }

    const TestFolder root;
};

} // namespace

TEST_F(FileTest, ReadsPackagedFilesAndNothingElse) {
    const Bytes large = Numbered(1'000'000);
    root.Write("packaged/inner/large.android", large);
    root.Write("secret", large);
    // Its path begins with the same letters as the packaged folder, so comparing the beginnings of
    // the texts would not be enough to keep it out.
    root.Write("packaged_too", large);
    // Both links lie inside the packaged folder but lead out of it. A check of the address alone
    // would let them pass.
    fs::create_symlink(root / "secret", root / "packaged/link");
    fs::create_directory_symlink(root.path, root / "packaged/up");

    FileRequest request = Finished(Folders::Packaged() + "/inner/large.android");
    EXPECT_EQ(request.Error(), "");
    EXPECT_EQ(request.Progress(), 1);
    EXPECT_EQ(request.TakeBytes(), large);

    for (const std::string& address :
         {Folders::Packaged() + "/missing", Folders::Packaged() + "/inner", Folders::Packaged() + "/../secret",
          Folders::Packaged() + "/link", Folders::Packaged() + "/up/secret", Folders::Packaged() + "_too",
          (root / "secret").string(), std::string("/etc/passwd"), std::string()}) {
        FileRequest refused = Finished(address);
        EXPECT_NE(refused.Error(), "") << address;
        EXPECT_TRUE(refused.TakeBytes().empty()) << address;
    }
}

TEST_F(FileTest, BundlesMadeBesideTheFramesAnswerOnceAndLater) {
    std::vector<std::string> answers;
    const auto answer = [&](const Ref<Bundle>& bundle) {
        answers.push_back(bundle ? bundle->Load<TextAsset>("word")->text : "none");
    };
    Bundle::FromBytesLater(OneText("word", "yes"), "words", answer);
    // Waits for the work only, not for the answer. Letting the first bundle finish before the
    // second starts also settles the order of the answers expected below.
    while (FileRequest::Outstanding() > 0) {
        std::this_thread::yield();
    }
    Bundle::FromBytesLater(Numbered(100), "damaged", answer);
    while (FileRequest::Outstanding() > 0) {
        std::this_thread::yield();
    }
    EXPECT_TRUE(answers.empty());
    Host::DeliverMessages();
    // A second delivery would show an answer that is given twice.
    Host::DeliverMessages();
    EXPECT_EQ(answers, (std::vector<std::string>{"yes", "none"}));
}

TEST_F(FileTest, BuiltInAssetsAreThereAtOnce) {
    EXPECT_FALSE(BuiltIn::Get("config"));
    // Moves the packaged folder to where the file is written next. That the Get before this found
    // nothing must not keep the later one from finding it.
    Folders::Set(root / "packaged/inner", "");
    root.Write("packaged/inner/builtin.android", OneText("config", "first"));
    // Keeps the number and no reference, so the test itself does not hold the asset. After LetGo
    // the same content is loaded as a new asset, which only the number can tell.
    const uint64_t first = BuiltIn::Get("config").Number();
    EXPECT_EQ(BuiltIn::Get<TextAsset>("config")->text, "first");
    EXPECT_EQ(BuiltIn::Get("config").Number(), first);
    BuiltIn::LetGo("config");
    EXPECT_NE(BuiltIn::Get("config").Number(), first);
    EXPECT_FALSE(BuiltIn::Get("no such asset"));
}

TEST(AssetsEncrypt, PutsScrambledFilesBackInOrder) {
    // The sizes lie on both sides of LongestUntouched. Up to that length the bytes stay as they
    // are, beyond it they must differ, and a second pass of the same function has to restore them.
    for (const size_t size : {0, 1, 64, 65, 66, 67, 1000}) {
        const Bytes plain = Numbered(size);
        Bytes bytes = plain;
        AssetsEncrypt::EncryptBytes(bytes);
        EXPECT_EQ(bytes == plain, size <= AssetsEncrypt::LongestUntouched) << size;
        AssetsEncrypt::EncryptBytes(bytes);
        EXPECT_EQ(bytes, plain) << size;
    }
    // The text makes the bundle long enough to be changed at all; a shorter one would still open
    // after the first pass.
    Bytes bundle = OneText("word", "a text that is longer than the shortest files");
    AssetsEncrypt::EncryptBytes(bundle);
    EXPECT_FALSE(Bundle::FromBytes(bundle));
    AssetsEncrypt::EncryptBytes(bundle);
    EXPECT_TRUE(Bundle::FromBytes(bundle));
}
