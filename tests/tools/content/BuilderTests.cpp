/*
 * Builds small content folders into packages and checks what is written, what is left alone and
 * which faults are told. Each test writes a places.txt and some sources, lets Build run over the
 * folder and reads the packages back as bundles. Two kinds of source are defined for these tests:
 * one makes an asset of each file, the other reads a file outside its own. Runs within a test
 * share a folder, so the counts in a Report depend on what the runs before it left.
 */
#include "engine/assets/AssetsEncrypt.hpp"
#include "engine/assets/DataRecord.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"
#include "tools/content/Builder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace content;
namespace fs = std::filesystem;
using engine::Bundle;
using testing::ElementsAre;

namespace {

// Makes one asset of each file, as tables do.
const SourceKind manyFiles("test-many", [](Source& source) {
    for (const std::string& file : source.Files()) {
        source.Add(fs::path(file).stem(), "text", source.Read(file));
    }
});
// Reads a file that is not its own.
const SourceKind borrowers("test-borrower", [](Source& source) { source.Add("text", source.Read("shared.part")); });

class BuilderTest : public testing::Test {
protected:
    void Write(const std::string& file, const std::string& text) const {
        m_root.Write("content/" + file, text);
        // Two writes within one tick of the file system's clock must differ as well.
        static int writes = 0;
        // The count is static and goes on rising from test to test: the first write is dated one
        // second ahead, the next one two.
        fs::last_write_time(m_root / "content" / file,
                            fs::file_time_type::clock::now() + std::chrono::seconds(++writes));
    }
    Report Run() const {
        return Build(m_root / "content", m_root / "packaged", [](const std::string&) {});
    }
    engine::Bytes File(const std::string& file) const { return m_root.Read("packaged/" + file + ".android"); }
    // Gives "none" both for a package that is no bundle and for a bundle without such a text, so
    // removed packages can be tested too.
    std::string Text(const std::string& file, const std::string& name) const {
        const engine::Ref<Bundle> bundle = Bundle::FromBytes(File(file));
        const engine::Ref<engine::TextAsset> text = bundle ? bundle->Load<engine::TextAsset>(name) : nullptr;
        return text ? text->text : "none";
    }

    const engine::TestFolder m_root;
};

} // namespace

TEST_F(BuilderTest, PlacesSayWhereEachSourceGoes) {
    // Spaces and tabs both part the columns: which files, what kind, which package. Without a star
    // in the third column the files share one package, as a and inner/b do in "first". A dash for
    // the kind makes nothing.
    Write("places.txt", "# a comment\n"
                        "\n"
                        "texts/first/*.txt  text       first\n"
                        "texts/deep/*       text\tresources/texts/*.x  scrambled\n"
                        "texts/             test-many  all/*\n"
                        "many/              test-many  resources/many/*.y\n"
                        "*.part             -\n");
    Write("texts/first/a.txt", "A");
    Write("texts/first/inner/b.txt", "B");
    Write("texts/deep/long.name.txt", std::string(100, 'C'));
    Write("many/d.txt", "D");
    Write("many/below/e.txt", "E");
    Write("shared.part", "");
    Write("README.md", "");
    const Report report = Run();
    EXPECT_THAT(LinesOf(report.faults), ElementsAre());
    // Counts sources, not packages: the line for many/ is one source, though it makes d.y and e.y.
    EXPECT_EQ(report.built, 4);
    EXPECT_EQ(Text("first", "a"), "A");
    EXPECT_EQ(Text("first", "inner/b"), "B");
    EXPECT_EQ(Text("resources/many/d.y", "d"), "D");
    EXPECT_EQ(Text("resources/many/e.y", "e"), "E");

    EXPECT_EQ(Text("all/b", "b"), "B") << "every line that fits holds";

    engine::Bytes scrambled = File("resources/texts/long.name.x");
    EXPECT_FALSE(Bundle::FromBytes(scrambled));
    // The same call that scrambles also restores, so the bytes are a bundle again afterwards.
    engine::AssetsEncrypt::EncryptBytes(scrambled);
    EXPECT_THAT(Bundle::FromBytes(scrambled)->Names(), ElementsAre("long")) << "up to the first full stop";
}

TEST_F(BuilderTest, BuildsOnlyWhatChanged) {
    Write("places.txt", "texts/* text *.x\nmany/ test-many many/*.x\nborrow/* test-borrower *.y\nshared.part -\n");
    Write("texts/a.txt", "A");
    Write("texts/b.txt", "B");
    Write("many/c.txt", "C");
    Write("many/d.txt", "D");
    Write("borrow/e.txt", "");
    Write("shared.part", "one");
    // The files a, b and e are a source each, while c and d are one together.
    EXPECT_EQ(Run().built, 4);
    EXPECT_EQ(Run().built, 0);

    Write("texts/a.txt", "new");
    EXPECT_EQ(Run().built, 1);
    EXPECT_EQ(Text("a.x", "a"), "new");
    Write("shared.part", "two");
    EXPECT_EQ(Run().built, 1) << "a source that reads other files depends on them";
    EXPECT_EQ(Text("e.y", "e"), "two");
    // The content stays as it is here, so Build has to look at the packages as well as the
    // sources.
    fs::remove(m_root / "packaged/b.x.android");
    EXPECT_EQ(Run().built, 1) << "a lost file is made again";
    m_root.Write("packaged/b.x.android", "damaged");
    EXPECT_EQ(Run().built, 1) << "and so is a damaged one";
    EXPECT_EQ(Text("b.x", "b"), "B");

    fs::remove(m_root / "content/texts/a.txt");
    fs::remove(m_root / "content/many/d.txt");
    const Report report = Run();
    // The one built is many/, whose list of files has shrunk. The two removed are a.x and
    // many/d.x.
    EXPECT_EQ(report.built, 1);
    EXPECT_EQ(report.removed, 2);
    EXPECT_EQ(Text("a.x", "a"), "none");
    EXPECT_EQ(Text("many/d.x", "d"), "none");
    EXPECT_EQ(Text("many/c.x", "c"), "C");
}

TEST_F(BuilderTest, NamesEveryFaultySourceAndKeepsWhatWasWhole) {
    Write("places.txt", "data/* data *.x\n");
    Write("data/good.json", "{\"size\": 2, // a comment\n \"list\": [1.5, true, null, \"text\"]}");
    // A whole version comes first, so that there is a torn.x to keep when the source is spoilt
    // below.
    Write("data/torn.json", "{}");
    EXPECT_THAT(LinesOf(Run().faults), ElementsAre());
    const engine::Ref<Bundle> good = Bundle::FromBytes(File("good.x"));
    EXPECT_TRUE(good->Load<engine::DataRecord>("good")->data ==
                engine::Data(engine::Data::Map{{"size", 2}, {"list", engine::Data::List{1.5, true, {}, "text"}}}));

    Write("places.txt", "data/* data *.x\nodd\ntexts/* nothing *.x\ntext/* text *.x\n");
    Write("data/torn.json", "{\n  \"size\": 1,\n  \"list\": [1, 2\n}");
    Write("data/code.json", "{\"text\": \"\xFF\"}");
    Write("text/good.txt", "a second good.x");
    Write("nobody/takes.this", "");
    const engine::Bytes before = File("torn.x");
    const std::vector<std::string> lines = LinesOf(Run().faults);
    EXPECT_THAT(
        lines, ElementsAre("data/code.json:1: is not UTF-8", testing::StartsWith("data/torn.json:4: syntax error"),
                           "nobody/takes.this:0: no line of places.txt takes it",
                           testing::StartsWith("places.txt:2: should be"), "places.txt:3: there is no kind \"nothing\"",
                           "text/good.txt:0: makes good.x, as does data/good.json"));
    EXPECT_EQ(File("torn.x"), before);
    // A faulty source must not count as done, or the second run would pass over it in silence.
    EXPECT_EQ(LinesOf(Run().faults), lines) << "they are named until they are mended";
}
