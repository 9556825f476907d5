/*
 * Runs the content builder over small .glb files made in memory and checks what comes out.
 * GlbWriter joins a JSON tree and lists of numbers to one binary file, and BodyLists adds the
 * lists in the order in which BodyTree counts on them. The fixture writes the file into a folder,
 * builds a model and a controller from it and loads either one back. One test reads a good file,
 * the other breaks one thing at a time and looks for the fault that names it.
 */
#include "engine/animation/Animator.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Template.hpp"
#include "tests/engine/base/LogLines.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"
#include "tools/content/Builder.hpp"

#include <gmock/gmock.h>

using namespace content;
using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A .glb file, made of its tree and the lists that it names by their number.
class GlbWriter {
public:
    // The order of the calls gives each list its number, which view and accessor share. T must fit
    // kind, as uint16_t fits 5123: the byte length comes from T, while the file states only kind.
    template <class T>
    GlbWriter& List(int kind, const char* shape, size_t count, const std::vector<T>& numbers) {
        m_views += Concat(m_views.empty() ? "" : ",", R"({"buffer":0,"byteOffset":)", m_buffer.size(),
                          R"(,"byteLength":)", numbers.size() * sizeof(T), "}");
        m_accessors += Concat(m_accessors.empty() ? "" : ",", R"({"bufferView":)", m_count++, R"(,"componentType":)",
                              kind, R"(,"count":)", count, R"(,"type":")", shape, R"("})");
        const auto* const bytes = reinterpret_cast<const char*>(numbers.data());
        m_buffer.append(bytes, numbers.size() * sizeof(T));
        // Fills up to a multiple of 4 so that the next list begins aligned: 6 bytes would become
        // (6 + 3) / 4 * 4 = 8.
        m_buffer.resize((m_buffer.size() + 3) / 4 * 4);
        return *this;
    }
    GlbWriter& Floats(const char* shape, size_t count, const std::vector<float>& numbers) {
        return List(5126, shape, count, numbers);
    }
    std::string File(const std::string& tree) const {
        std::string json = Concat("{", tree, R"(,"accessors":[)", m_accessors, R"(],"bufferViews":[)", m_views, "]}");
        json.resize((json.size() + 3) / 4 * 4, ' ');
        ByteWriter writer;
        // The third number is the length of the whole file: 12 bytes for these three numbers, 8
        // for the size and kind of each of the two chunks, together 28, and then both contents.
        for (const uint32_t number : {0x46546C67u, 2u, static_cast<uint32_t>(28 + json.size() + m_buffer.size())}) {
            writer.Put(number);
        }
        const auto chunk = [&](uint32_t kind, const std::string& content) {
            writer.Put(static_cast<uint32_t>(content.size()));
            writer.Put(kind);
            writer.PutRaw(content.data(), content.size());
        };
        chunk(0x4E4F534A, json);
        chunk(0x004E4942, m_buffer);
        return {writer.GetBytes().begin(), writer.GetBytes().end()};
    }

private:
    std::string m_views, m_accessors, m_buffer;
    int m_count = 0;
};

// A square of two triangles that looks along +z, to the right of who looks that way; it follows "Bip01 Head".
const std::string BodyTree = R"(
"nodes": [{"name": "body", "mesh": 0, "skin": 0},
          {"name": "Bip01", "translation": [-0.5, 1, 0], "children": [2]},
          {"name": "Bip01 Head", "translation": [0, 1, 0]},
          {"name": "somebody", "children": [0, 1]}],
"meshes": [{"primitives": [{"attributes": {"POSITION": 0, "JOINTS_0": 2, "WEIGHTS_0": 3}, "indices": 1, "material": 0}]}],
"materials": [{"pbrMetallicRoughness": {"baseColorFactor": [1, 0, 0, 1]}}],
"skins": [{"joints": [1, 2], "inverseBindMatrices": 4}],
"animations": [
  {"name": "attack", "channels": [{"sampler": 0, "target": {"node": 1, "path": "translation"}}], "samplers": [{"input": 5, "output": 6}]},
  {"name": "idle", "channels": [{"sampler": 0, "target": {"node": 2, "path": "rotation"}}], "samplers": [{"input": 5, "output": 7}]}])";

// The calls must keep the order that BodyTree expects: 0 positions, 1 indices, 2 joints, 3
// weights, 4 matrices, 5 times, 6 places of the root bone, 7 turns of the head. The skin has two
// joints, so joint may be 0 or 1; 2 makes a faulty file.
GlbWriter BodyLists(uint8_t joint = 1) {
    GlbWriter lists;
    lists.Floats("VEC3", 4, {-1, 0, 0, -2, 0, 0, -2, 1, 0, -1, 1, 0});
    lists.List<uint16_t>(5123, "SCALAR", 6, {0, 2, 1, 0, 3, 2});
    lists.List<uint8_t>(5121, "VEC4", 4, std::vector<uint8_t>(16, joint));
    std::vector<float> weights(16);
    std::vector<float> matrices(32);
    for (size_t i = 0; i < 4; ++i) {
        // The first of a vertex's four joints gets the whole weight. Steps of 5 below set the
        // diagonal of a 4x4 matrix, at 0, 5, 10 and 15, once for each joint of the skin.
        weights[i * 4] = 1;
        for (const size_t matrix : {0, 16}) {
            matrices[matrix + i * 5] = 1;
        }
    }
    lists.Floats("VEC4", 4, weights).Floats("MAT4", 2, matrices);
    lists.Floats("SCALAR", 2, {0, 2});
    lists.Floats("VEC3", 2, {-0.5f, 1, 0, -0.5f, 1.5f, 4}); // up and ahead
    lists.Floats("VEC4", 2, {0, 0, 0, 1, 0, 0.7071068f, 0, 0.7071068f});
    return lists;
}

class ModelTest : public testing::Test {
protected:
    // One file falls under two rules, so some.glb becomes both some_model.x and some_ctrl.x. An
    // empty result means that the build found no fault.
    std::vector<std::string> Make(const std::string& file) {
        m_root.Write("content/places.txt", "*.glb model *_model.x with=BoxCollider\n*.glb controller *_ctrl.x\n");
        m_root.Write("content/some.glb", file);
        return LinesOf(Build(m_root / "content", m_root / "packaged", [](const std::string&) {}).faults);
    }
    Ref<Template> Load(const std::string& name) {
        const Ref<Bundle> bundle = Bundle::FromBytes(m_root.Read(Concat("packaged/", name, ".x.android")));
        return bundle ? bundle->Load<Template>(name) : nullptr;
    }
    const TestFolder m_root;
};

} // namespace

TEST_F(ModelTest, BodiesComeWithBonesAndClips) {
    const LogLines log;
    ASSERT_THAT(Make(BodyLists().File(BodyTree)), ElementsAre());
    const Ref<Template> model = Load("some_model"), controller = Load("some_ctrl");
    ASSERT_TRUE(model && controller);
    const Object& body = model->Root();
    EXPECT_TRUE(body.Get<Animator>() && body.Get<CharacterController>() && body.Child("shadow") &&
                body.Get<BoxCollider>());
    const Object* const head = body.Child("Bip01/Bip01 Head");
    ASSERT_TRUE(head);
    // x changes its sign on the way from the file, here from -0.5 to 0.5; the square's x of -1 and
    // -2 turns positive likewise.
    EXPECT_EQ(head->Parent()->GetTransform().LocalPosition(), Vector3(0.5f, 1, 0)) << "mirrored";

    const SkinnedRenderer* const renderer = body.Child("body")->Get<SkinnedRenderer>();
    ASSERT_TRUE(renderer && renderer->GetSkin());
    // All vertices hang on joint 1, the head, so Bip01 moves none of them and is left out.
    EXPECT_THAT(renderer->Bones(), ElementsAre(Ref<Object>(const_cast<Object*>(head)))) << "only those that it needs";
    const SkinnedMesh::Content& shape = renderer->GetSkin()->GetContent();
    EXPECT_EQ(shape.positions.size(), 4u) << "faces share their vertices";
    EXPECT_EQ(shape.triangles.size(), 6u);
    EXPECT_EQ(shape.colors[shape.triangles[2]], 0x0000FFu);
    EXPECT_EQ(shape.normals[shape.triangles[2]], Forward);
    for (const Vector3& position : shape.positions) {
        EXPECT_GT(position.x, 0);
    }

    const Ref<Controller> clips = controller->Root().Get<Animator>()->GetController();
    ASSERT_TRUE(clips);
    ASSERT_EQ(clips->Find("idle"), 0) << "the first one is what it begins with";
    ASSERT_EQ(clips->Find("attack"), 1);
    EXPECT_TRUE(clips->States()[0]->Loops());
    EXPECT_FALSE(clips->States()[1]->Loops());
    EXPECT_FLOAT_EQ(clips->States()[1]->Length(), 2);
    // In 2 seconds the root goes 0.5 up and 4 ahead, so after 1 it is 2 ahead. That part leaves
    // the bone's pose and becomes the body's way; the climb of 0.25 stays in the pose.
    EXPECT_EQ(clips->States()[1]->WayAt(1), Vector3(0, 0, 2)) << "what the root bone goes is the body's way";
    EXPECT_EQ(clips->PoseOf(0, 1, 1).position, Vector3(0.5f, 1.25f, 0));
    EXPECT_EQ(clips->PoseOf(1, 1, 1).position, Vector3(0, 1, 0)) << "at rest";
    // The file has a quarter turn about y; mirrored it is -90, which reads as 270.
    EXPECT_NEAR(ToEuler(clips->PoseOf(1, 0, 2).rotation).y, 270, 0.01);
    EXPECT_THAT(log.lines, ElementsAre());
}

TEST_F(ModelTest, WrongFilesAreNamed) {
    const std::string whole = BodyLists().File(BodyTree);
    const auto with = [](const char* before, const char* after) {
        return BodyLists().File(Replaced(BodyTree, before, after));
    };
    // Without its last 8 bytes the file is shorter than its headers say. List 99 lies beyond the
    // eight lists and node 7 beyond the four nodes. Node 3 already has Bip01 as its child, so
    // making it a child of Bip01 closes a ring.
    const std::pair<std::string, const char*> cases[] = {
        {"a picture", "is no .glb file"},
        {whole.substr(0, whole.size() - 8), "ends too early"},
        {BodyLists(2).File(BodyTree), "a joint which its skeleton has not"},
        {with(R"("indices": 1)", R"("indices": 99)"), "bytes that it has not"},
        {with(R"("translation": [0, 1, 0])", R"("matrix": [1])"), "has a matrix"},
        {with(R"("children": [2])", R"("children": [3])"), "no tree"},
        {with(R"("node": 2)", R"("node": 7)"), "something which is not there"},
    };
    for (const auto& [file, fault] : cases) {
        EXPECT_THAT(Make(file), testing::Contains(HasSubstr(fault))) << fault;
    }
}
