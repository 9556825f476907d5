/*
 * Tests how a component's fields are read from data, written back and copied by means of the list
 * its Describe fills. Everything has fields of many kinds, and a tree of two objects gives
 * references something to point at: paths start at the root held by the FieldReader, and assets
 * come through its links. Data that does not fit throws nothing; the reader collects faults in
 * words, and the tests compare that list.
 */
#include "engine/assets/Asset.hpp"
#include "engine/base/Curve.hpp"
#include "engine/base/Data.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gmock/gmock.h>

using namespace engine;

namespace {

enum class Fit : uint8_t { Clamp, Shrink };

struct Shade {
    Color color;
    std::vector<float> steps;
    static void Describe(Fields& fields) {
        fields.Add("color", &Shade::color);
        fields.Add("steps", &Shade::steps);
    }
};

struct Listener { // a second base that stands before Component
    virtual ~Listener() = default;
    // Not described, so reading and copying must leave the 7 alone; fields written from the wrong
    // base address could hit it.
    int64_t heard = 7;
};

struct Everything : Listener, Component {
    bool flag = false;
    uint8_t small = 0;
    int32_t whole = 0;
    float number = 0;
    Fit fit = Fit::Clamp;
    std::string text;
    Vector2 size{0};
    Vector3 place{0};
    Quaternion turn = NoRotation;
    Rect area;
    Curve curve;
    Shade shade;
    std::vector<Shade> shades;
    // std::vector<bool> packs its elements into bits, so there is no bool to point at as in other
    // lists.
    std::vector<bool> flags;
    Ref<TextAsset> asset;
    Ref<Object> object;
    Ref<Everything> partner;
    std::vector<Ref<Object>> objects;

    static void Describe(Fields& fields) {
        fields.Add("flag", &Everything::flag);
        fields.Add("small", &Everything::small);
        fields.Add("whole", &Everything::whole);
        fields.Add("number", &Everything::number);
        // The names stand in the order of the enumerators: index 1, "shrink", is Fit::Shrink.
        fields.Add("fit", &Everything::fit, {"clamp", "shrink"});
        fields.Add("text", &Everything::text);
        fields.Add("size", &Everything::size);
        fields.Add("place", &Everything::place);
        fields.Add("turn", &Everything::turn);
        fields.Add("area", &Everything::area);
        fields.Add("curve", &Everything::curve);
        fields.Add("shade", &Everything::shade);
        fields.Add("shades", &Everything::shades);
        fields.Add("flags", &Everything::flags);
        fields.Add("asset", &Everything::asset);
        fields.Add("object", &Everything::object);
        fields.Add("partner", &Everything::partner);
        fields.Add("objects", &Everything::objects);
    }
};

struct OneText : AssetLinks {
    Ref<TextAsset> text = MakeShared<TextAsset>("");
    // Knows one reference, with its bundle in front, so the bare name that writing gives would not
    // be found.
    Ref<Asset> Find(const std::string& reference) override { return reference == "other#words" ? text : nullptr; }
};

} // namespace

TEST(Fields, EveryTypeIsReadWrittenAndCopied) {
    const std::unique_ptr<Object> tree = Object::MakeOutside("tree");
    Object& below = Object::Make("below", tree.get());
    Everything& first = tree->Add<Everything>();
    Everything& second = below.Add<Everything>();
    OneText links;
    links.text->SetName("words");
    // Many values take the less plain way: 300 is too large for a byte, whole numbers go into
    // floats, and a colour is text or three numbers with alpha 1 filled in. A curve key is time,
    // value and two tangents, and the null makes the incoming one infinite. Object paths start at
    // the tree: "." is the tree itself, "" is no object.
    const Data data = Data::Map{
        {"flag", true},
        {"small", 300},
        {"whole", -5},
        {"number", 0.5},
        {"fit", "shrink"},
        {"text", "Hello"},
        {"size", Data::List{1, 2}},
        {"place", Data::List{1, 2.5, 3}},
        {"turn", Data::List{0, 90, 0}},
        {"area", Data::List{1, 2, 3, 4}},
        {"curve", Data::List{Data::List{0, 1}, Data::List{2, 5, Data(), 1}}},
        {"shade", Data::Map{{"color", "#ff000080"}, {"steps", Data::List{1, 2, 3}}}},
        {"shades", Data::List{Data::Map{}, Data::Map{{"color", Data::List{0, 0, 1}}}}},
        {"flags", Data::List{true, false, true}},
        {"asset", "other#words"},
        {"object", "below"},
        {"partner", "below"},
        {"objects", Data::List{".", "below", ""}},
    };
    FieldReader reader{tree.get(), &links};
    const Fields& fields = first.Kind().fields;
    // Listener stands in front, so this cast shifts the pointer to the Component part, the address
    // from which the field list works.
    fields.Read(static_cast<Component*>(&first), data, reader);
    EXPECT_THAT(reader.faults, testing::IsEmpty());

    const auto expectAll = [&](const Everything& each) {
        EXPECT_EQ(each.heard, 7);
        EXPECT_TRUE(each.flag);
        EXPECT_EQ(each.small, 255); // saturated
        EXPECT_EQ(each.whole, -5);
        EXPECT_EQ(each.number, 0.5f);
        EXPECT_EQ(each.fit, Fit::Shrink);
        EXPECT_EQ(each.text, "Hello");
        EXPECT_EQ(each.size, Vector2(1, 2));
        EXPECT_EQ(each.place, Vector3(1, 2.5f, 3));
        EXPECT_NEAR((each.turn * Forward).x, 1, 1e-5);
        EXPECT_EQ(each.area, (Rect{1, 2, 3, 4}));
        EXPECT_EQ(each.curve.At(3), 5);
        EXPECT_TRUE(std::isinf(each.curve.Keys().at(1).inTangent));
        EXPECT_EQ(each.shade.color, Color::FromBytes(255, 0, 0, 128));
        EXPECT_EQ(each.shade.steps, (std::vector<float>{1, 2, 3}));
        // Leaves just this lambda when it fails, but keeps the next line from reading past the
        // end.
        ASSERT_EQ(each.shades.size(), 2u);
        EXPECT_EQ(each.shades[1].color, (Color{0, 0, 1, 1}));
        EXPECT_EQ(each.flags, (std::vector<bool>{true, false, true}));
        EXPECT_EQ(each.asset, links.text);
        EXPECT_EQ(each.object.Get(), &below);
        EXPECT_EQ(each.partner.Get(), &second);
        EXPECT_EQ(each.objects, (std::vector<Ref<Object>>{tree.get(), &below, nullptr}));
    };
    expectAll(first);

    // Target first, then source. References are copied as they are, so the partner of second is
    // now second itself.
    fields.Copy(static_cast<Component*>(&second), static_cast<Component*>(&first));
    expectAll(second);

    Data written = fields.Write(static_cast<Component*>(&first), tree.get());
    EXPECT_EQ(written["fit"], Data("shrink"));
    EXPECT_EQ(written["asset"], Data("words")); // in which bundle it lay is not known any more
    EXPECT_EQ(written["objects"], Data(Data::List{".", "below", ""}));
    // Puts the bundle back so that the links find the asset. Text and shades are emptied below, so
    // reading has to fill them again.
    written.Set("asset", "other#words");
    second.text.clear();
    second.shades.clear();
    fields.Read(static_cast<Component*>(&second), written, reader);
    EXPECT_THAT(reader.faults, testing::IsEmpty());
    expectAll(second);
}

TEST(Fields, WhatDoesNotFitIsNamed) {
    const std::unique_ptr<Object> tree = Object::MakeOutside("tree");
    Everything& each = tree->Add<Everything>();
    each.number = 3;
    OneText links;
    FieldReader reader{tree.get(), &links};
    each.Kind().fields.Read(static_cast<Component*>(&each),
                            Data::Map{{"txet", "Hello"},
                                      {"number", "three"},
                                      {"place", Data::List{1, 2}},
                                      {"asset", "missing"},
                                      {"partner", "nobody"},
                                      {"shade", Data::Map{{"colour", 1}, {"color", "red"}}}},
                            reader);
    // Faults come in the order of the data and do not stop the reading. Those inside a struct
    // carry the name of its field in front, as in "shade: color".
    EXPECT_THAT(reader.faults,
                testing::ElementsAre(
                    "unknown field \"txet\"", "number: a value that does not fit", "place: a value that does not fit",
                    "asset: nothing that fits is called \"missing\"", "partner: nothing that fits is called \"nobody\"",
                    "shade: unknown field \"colour\"", "shade: color: a value that does not fit"));
    // A value that does not fit leaves the field as it was.
    EXPECT_EQ(each.number, 3);
}
