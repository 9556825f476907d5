/*
 * Reads trees of objects and components from data into a Template, then checks the finished tree,
 * the faults told about bad data, and the copies made from it. TemplateLamp refers to an asset, an
 * object and another component, so one description exercises three sorts of reference, while
 * OneText answers the lookup of assets. The counter wakes is shared by the tests: the fixture sets
 * it to zero before a test body runs and clears the scene work afterwards.
 */
#include "engine/assets/DataRecord.hpp"
#include "engine/base/Clock.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/scene/Template.hpp"

#include <gmock/gmock.h>

using namespace engine;

namespace {

// Tells objects that merely exist from objects that have woken: a template must leave it at 0, a
// copy raises it.
int wakes = 0;

struct TemplateLamp : Component {
    Ref<TextAsset> words;
    Ref<Object> wick;
    Ref<TemplateLamp> neighbour;
    float strength = 1;
    int seen = 0; // not described

    // Keeps what neighbour was at this very moment. If waking came before the references were
    // filled in, seen would stay 0 even though neighbour is set later.
    void OnWake() override {
        ++wakes;
        seen = neighbour ? 1 : 0;
    }
    // The names given here are the keys used in the data, and they come back in fault messages
    // such as "TemplateLamp: wick: ...".
    static void Describe(Fields& fields) {
        fields.Add("words", &TemplateLamp::words);
        fields.Add("wick", &TemplateLamp::wick);
        fields.Add("neighbour", &TemplateLamp::neighbour);
        fields.Add("strength", &TemplateLamp::strength);
    }
};
REGISTER_COMPONENT(TemplateLamp);

struct OneText : AssetLinks {
    Ref<TextAsset> text = MakeShared<TextAsset>("Light");
    Ref<Asset> Find(const std::string& reference) override { return reference == "words" ? text : nullptr; }
};

class TemplateTest : public testing::Test {
protected:
    TemplateTest() { wakes = 0; }
    // Runs also when a failed ASSERT has left the test body early, so the tests need no clean-up
    // of their own.
    ~TemplateTest() override { SceneWork::Clear(); }

    // Paths count from the root of the template, not from the object that holds the component: the
    // lamp on "small" names its own parent "left" and the root ".". The two lamps refer to each
    // other, and the root's lamp names one that comes later in the data, so references cannot be
    // resolved in a single pass from top to bottom.
    const Data m_lamps = Data::Map{
        {"name", "lamps"},
        {"tag", "Light"},
        {"layer", 5},
        {"position", Data::List{1, 2, 3}},
        {"rotation", Data::List{0, 90, 0}},
        {"components", Data::List{Data::Map{{"kind", "TemplateLamp"}, {"neighbour", "left/small"}, {"strength", 4}}}},
        {"children",
         Data::List{Data::Map{
             {"name", "left"},
             {"active", false},
             {"children", Data::List{Data::Map{{"name", "small"},
                                               {"components", Data::List{Data::Map{{"kind", "TemplateLamp"},
                                                                                   {"enabled", false},
                                                                                   {"words", "words"},
                                                                                   {"wick", "left"},
                                                                                   {"neighbour", "."}}}}}}}}}},
    };
};

} // namespace

TEST_F(TemplateTest, IsReadFromABundlesBytesAndSearchedWithoutRunning) {
    ByteWriter writer;
    WriteData(writer, m_lamps);
    OneText links;
    ByteReader reader(writer.GetBytes());
    const Ref<Asset> asset = AssetKind::Find("template")(reader, links);
    const Template* const lamps = dynamic_cast<Template*>(asset.Get());
    ASSERT_TRUE(lamps);
    Object& root = lamps->Root();
    EXPECT_EQ(root.Tag(), "Light");
    EXPECT_EQ(root.Layer(), 5);
    // A turn of 90 degrees about the y axis carries the forward direction onto x; the tolerance
    // takes up the rounding of the rotation.
    EXPECT_NEAR(root.GetTransform().Forward().x, 1, 1e-5);
    const TemplateLamp* const small = root.Child("left/small")->Get<TemplateLamp>();
    EXPECT_EQ(small->words->text, "Light");
    EXPECT_EQ(small->wick.Get(), root.Child("left"));
    EXPECT_EQ(root.Get<TemplateLamp>()->neighbour.Get(), small);
    EXPECT_EQ(small->neighbour.Get(), root.Get<TemplateLamp>());
    // The tree is complete and can be searched, yet nothing has woken and the scene has no roots.
    EXPECT_EQ(wakes, 0);
    EXPECT_TRUE(Scene::Roots().empty());

    // Half of the bytes end in the middle of the data. The reader has to answer with null instead
    // of a partly filled template.
    ByteReader damaged(std::span(writer.GetBytes()).first(writer.GetBytes().size() / 2));
    EXPECT_FALSE(AssetKind::Find("template")(damaged, links));
}

TEST_F(TemplateTest, FaultsAreNamedAndTheRestIsRead) {
    // Three independent faults: a misspelt key, a component of an unregistered kind and a path
    // that leads nowhere.
    const Data data = Data::Map{
        {"name", "door"},
        {"lyaer", 3},
        {"components", Data::List{Data::Map{{"kind", "Hinge"}}, Data::Map{{"kind", "TemplateLamp"}, {"wick", "x"}}}}};
    OneText links;
    std::vector<std::string> faults;
    const Ref<Template> door = Template::FromData(data, links, faults);
    EXPECT_THAT(faults, testing::ElementsAre("door, object: unknown field \"lyaer\"",
                                             "door, object: unknown kind of component \"Hinge\"",
                                             "door, TemplateLamp: wick: nothing that fits is called \"x\""));
    // The unknown component is dropped, while the lamp stays although its wick could not be found.
    EXPECT_EQ(door->Root().Components().size(), 1u);
}

TEST_F(TemplateTest, CopiesReferToThemselvesAndOutliveTheTemplate) {
    OneText links;
    std::vector<std::string> faults;
    Ref<Template> lamps = Template::FromData(m_lamps, links, faults);
    // Drops the reference held by the lookup, so from here on the text lives through the template,
    // and later through its copies.
    links.text = nullptr;
    Object& parent = Object::Make("parent");
    parent.GetTransform().SetLocalPosition({10, 0, 0});

    Object& copy = Copy(lamps->Root(), &parent);
    // Dropped before the first check, so whatever the copy still needed from the template would
    // show below.
    lamps = nullptr;
    EXPECT_EQ(copy.Name(), "lamps(Clone)");
    EXPECT_EQ(copy.Tag(), "Light");
    // The local position (1, 2, 3) is kept under a parent at (10, 0, 0), which gives (11, 2, 3).
    EXPECT_EQ(copy.GetTransform().Position(), Vector3(11, 2, 3));
    TemplateLamp& lamp = *copy.Get<TemplateLamp>();
    const TemplateLamp& small = *copy.Child("left/small")->Get<TemplateLamp>();
    EXPECT_EQ(wakes, 1); // the small one stands below an inactive object
    EXPECT_EQ(lamp.seen, 1) << "fields are there when it wakes";
    EXPECT_EQ(lamp.neighbour.Get(), &small);
    EXPECT_EQ(small.neighbour.Get(), &lamp);
    EXPECT_EQ(small.wick.Get(), copy.Child("left"));
    EXPECT_FALSE(small.Enabled());
    EXPECT_EQ(small.words->text, "Light");

    // A living object is copied as it is now; what it refers to outside stays.
    lamp.strength = 9;
    lamp.wick = &parent;
    // Copied without a parent, so the position is the local (1, 2, 3) again and the 10 of the
    // former parent is gone.
    Object& second = Copy(copy);
    EXPECT_EQ(second.Name(), "lamps(Clone)(Clone)");
    EXPECT_EQ(second.Parent(), nullptr);
    EXPECT_EQ(second.GetTransform().Position(), Vector3(1, 2, 3));
    EXPECT_EQ(second.Get<TemplateLamp>()->strength, 9);
    EXPECT_EQ(second.Get<TemplateLamp>()->wick.Get(), &parent);
    // The neighbour lies inside the copied tree and is therefore exchanged for its counterpart in
    // the new one, unlike the wick above, which lies outside.
    EXPECT_EQ(second.Get<TemplateLamp>()->neighbour.Get(), second.Child("left/small")->Get<TemplateLamp>());
}
