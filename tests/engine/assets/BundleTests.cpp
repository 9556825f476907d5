/*
 * Packs assets into bundle bytes in memory, opens them with Bundle::FromBytes and checks what Load
 * hands out. A small asset kind of its own, written by PackPair and read by Pair::Read, shows how
 * references are resolved within a bundle and across bundles. The later tests damage the bytes:
 * first with the checksum left as it was, so that opening must fail, then with the checksum made
 * to fit, so that the readers of the single kinds meet the wrong content.
 */
#include "engine/assets/Bundle.hpp"
#include "engine/assets/Checksum.hpp"
#include "engine/assets/DataRecord.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Mesh.hpp"
#include "engine/render/Atlas.hpp"
#include "engine/ui/Font.hpp"

#include <gtest/gtest.h>

using namespace engine;

namespace {

Bytes ToBytes(std::string_view text) {
    return {text.begin(), text.end()};
}

// Refers to two others by their references, one a line.
struct Pair : Asset {
    Ref<TextAsset> first;
    Ref<Asset> second;
    // Takes the two texts in the order in which PackPair puts them. Failure is asked for once,
    // after both reads, so a record that is cut short gives no asset instead of half a pair. A
    // reference that finds nothing is no failure: the pair loads and that member stays empty.
    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links) {
        Ref<Pair> pair = MakeShared<Pair>();
        pair->first = links.Find<TextAsset>(bytes.GetText());
        pair->second = links.Find(bytes.GetText());
        return bytes.Failed() ? nullptr : pair;
    }
};
// Nothing uses this object by its name; it ties the kind's text to Pair::Read. The text must equal
// the one that PackPair writes, or no pair can be loaded.
const AssetKind pairs("test pair", &Pair::Read);

PackedAsset PackPair(std::string name, std::string_view first, std::string_view second) {
    ByteWriter bytes;
    bytes.PutText(first);
    bytes.PutText(second);
    return {std::move(name), "test pair", bytes.Take()};
}

// Has a value of every sort that must survive writing and reading: an empty one, a fraction, a
// negative number, one that needs more than 32 bits (2 to the power of 40), and a map within a
// list.
Data Sample() {
    Data data;
    data.Set("name", "lamp").Set("nothing here", {});
    data.Set("size", 0.25);
    data.Set("count", -7);
    data.Set("large", int64_t{1} << 40);
    data.Set("lit", true);
    data.Set("list", Data::List{1, "two", Data::Map{{"three", 3.5}}});
    return data;
}

} // namespace

TEST(Bundle, HandsOutItsAssetsByNameAndKind) {
    ByteWriter record;
    WriteData(record, Sample());
    const Ref<Bundle> bundle = Bundle::FromBytes(
        PackBundle({{"hello", "text", ToBytes("你好")}, {"record", "data", record.Take()}, {"odd", "no such kind", {}}}));
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Names(), (std::vector<std::string>{"hello", "record", "odd"}));
    const Ref<TextAsset> hello = bundle->Load<TextAsset>("hello");
    ASSERT_TRUE(hello);
    EXPECT_EQ(hello->text, "你好");
    EXPECT_EQ(hello->Name(), "hello");
    // Compares the references and not the texts: a second Load gives the same asset that is
    // already held.
    EXPECT_EQ(bundle->Load("hello"), hello);
    EXPECT_TRUE(bundle->Load<DataRecord>("record")->data == Sample());
    EXPECT_FALSE(bundle->Load<DataRecord>("hello"));
    // An asset of an unknown kind is listed among the names, yet loading it gives nothing and does
    // not spoil the rest of the bundle.
    EXPECT_FALSE(bundle->Load("odd"));
    EXPECT_FALSE(bundle->Load("none"));
}

TEST(Bundle, ReferencesLeadToLoadedBundlesAndLivingAssets) {
    // The second argument is the name by which other bundles refer to this one: "words#a" means
    // asset "a" in the bundle "words", while a bare "inner" is looked up in the bundle that holds
    // the reference.
    Ref<Bundle> words = Bundle::FromBytes(PackBundle({{"a", "text", ToBytes("A")}, {"b", "text", ToBytes("B")}}), "words");
    const Bytes pair = PackBundle({PackPair("pair", "words#a", "inner"), {"inner", "text", ToBytes("C")},
                                   PackPair("ring", "words#b", "ring")});
    const Ref<Bundle> bundle = Bundle::FromBytes(pair);
    const Ref<Pair> read = bundle->Load<Pair>("pair");
    EXPECT_EQ(read->first->text, "A");
    EXPECT_EQ(read->second, bundle->Load("inner"));

    EXPECT_EQ(Bundle::FindLoaded("words"), words);
    // Unloading empties even the reference held here. Of its assets "a" lives on through
    // read->first, but "b" was never loaded by anyone and can no longer be found.
    words->Unload();
    EXPECT_FALSE(words);
    EXPECT_FALSE(Bundle::FindLoaded("words"));
    EXPECT_EQ(read->first->text, "A") << "a loaded asset stays with its holder";
    EXPECT_EQ(Bundle::FromBytes(pair)->Load<Pair>("pair")->first, read->first) << "and can still be referred to";
    const Ref<Pair> ring = bundle->Load<Pair>("ring");
    EXPECT_FALSE(ring->first) << "nobody held it";
    EXPECT_FALSE(ring->second) << "an asset cannot refer to itself";
}

TEST(Bundle, DamagedFilesAreNone) {
    const Bytes whole = PackBundle({{"hello", "text", ToBytes("some text")}, {"record", "data", Bytes(40)}});
    ASSERT_TRUE(Bundle::FromBytes(whole));
    // Tries each shorter length, from no bytes at all to a single byte missing.
    for (size_t size = 0; size < whole.size(); ++size) {
        EXPECT_FALSE(Bundle::FromBytes(Bytes(whole.begin(), whole.begin() + size))) << size;
    }
    for (size_t bit = 0; bit < whole.size() * 8; ++bit) {
        Bytes flipped = whole;
        // Counts through all bits of the file, header included: bit 19 is in byte 2, and the mask
        // is 1 << 3, which is 8.
        flipped[bit / 8] ^= 1 << bit % 8;
        EXPECT_FALSE(Bundle::FromBytes(flipped)) << bit;
    }
}

// The checksum keeps accidents out. What a wrong builder or a bad joker writes must do no harm either.
TEST(Bundle, WrongContentIsRefusedOrRead) {
    ByteWriter tree;
    WriteData(tree, Data::Map{{"name", "root"},
                              {"components", Data::List{Data::Map{{"kind", "BoxCollider"}, {"size", Data::List{1, 2, 3}}}}},
                              {"children", Data::List{Data::Map{{"name", "child"}}}}});
    Shader::Source shader{"Fuzzed", 3000, {{"_Color", Shader::PropertyKind::Color, Vector4(1)}}, {{"pass", "code"}}};
    const Bytes whole = PackBundle({
        {"data", "data", tree.GetBytes()},
        {"template", "template", tree.GetBytes()},
        {"texture", "texture", Texture::Write(Image::Plain(3, 2, {1, 0, 0, 1}), Filter::Smooth, Wrap::Repeat)},
        {"atlas", "atlas", Atlas::Write({"texture", 2, {{"sprite", {0, 0, 3, 2}, {}, {}}}})},
        {"shader", "shader", Shader::Write({shader})},
        {"material", "material", Material::Write({"Fuzzed", 1, {{"_Color", Vector4(1)}}, {{"_MainTex", "texture"}}})},
        {"mesh", "mesh", Mesh::Write(Mesh::Quad()->GetContent())},
        {"font", "font", Font::Write("none.ttf", 0)},
    });
    // The checksum fills bytes 8 to 15 and covers everything from byte 16 on. Both numbers must
    // follow the bundle format; if they were off, the checksum would refuse the rounds and the
    // readers behind it would go untested.
    constexpr size_t ChecksumPlace = 8, HeaderSize = 16;
    // A fixed start makes every run try the same changes, so a failure can be repeated.
    uint32_t random = 1;
    for (int round = 0; round < 3000; ++round) {
        Bytes wrong = whole;
        // Changes one to three bytes: round 3 changes one, round 5 three. The shifts drop the
        // lowest bits of the random number, which repeat soonest in a generator of this sort.
        for (int change = 0; change <= round % 3; ++change) {
            random = random * 1664525 + 1013904223;
            wrong[HeaderSize + (random >> 8) % (wrong.size() - HeaderSize)] = static_cast<uint8_t>(random >> 3);
        }
        const uint64_t sum = Checksum(std::span(wrong).subspan(HeaderSize));
        std::memcpy(&wrong[ChecksumPlace], &sum, sizeof sum);
        // There is nothing to expect of the result, since a changed bundle may be refused, load in
        // part or load whole. The test fails when a reader crashes or lets an exception out.
        if (const Ref<Bundle> bundle = Bundle::FromBytes(std::move(wrong))) {
            for (const std::string& name : bundle->Names()) {
                bundle->Load(name);
            }
        }
    }
}
