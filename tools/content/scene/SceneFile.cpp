/*
 * Reads the source of a place and turns its parts into object trees and components. The
 * constructor checks the content at once, so later methods can count on the point "born", whole
 * rows of ground colours and five light numbers for each piece. Positions pass through At, which
 * mirrors x; turns and the rows of ground colours are mirrored to match. What is wrong goes to
 * Blame, which throws a Fault with the path of the source.
 */
#include "tools/content/scene/SceneFile.hpp"

#include "engine/base/Text.hpp"
#include "engine/render/Texture.hpp"
#include "tools/content/Json.hpp"
#include "tools/content/Picture.hpp"

#include <algorithm>

namespace content {

using engine::Concat;
using engine::Data;
using engine::Vector2;
using engine::Vector3;

SceneFile::SceneFile(Source& source) : m_source(source), m_content(ReadJson(source, source.GetPath())) {
    Check();
}

void SceneFile::Blame(const std::string& what) const {
    throw Fault{m_source.GetPath(), 0, what};
}

// What would only be noticed when somebody stands there and looks.
void SceneFile::Check() const {
    if (m_content["points"]["born"]["at"].AsList().size() != 3) {
        Blame("has no point \"born\", where the hero begins");
    }
    const Data& light = m_content["ground_light"];
    // 12 colours in 4 columns make 3 rows, while 10 are refused. Zero columns are caught before
    // the division. A negative number becomes a huge size_t, leaves a remainder and is refused
    // too.
    const size_t colors = light["colours"].AsList().size(), columns = static_cast<size_t>(light["columns"].AsInt());
    if (columns == 0 || colors == 0 || colors % columns != 0) {
        Blame(Concat("ground_light has ", colors, " colours, which is no number of whole rows of ", columns));
    }
    for (const Data& piece : m_content["pieces"].AsList()) {
        if (piece["at"].AsList().size() != 3 || piece["light"].AsList().size() != 5) {
            Blame(Concat("the piece ", piece["piece"].AsText(), " lacks its place or its light"));
        }
    }
    // Called for its checks alone: it throws when the ground is missing or not level.
    GetGround();
}

// --- space ---

Vector3 SceneFile::At(const Data& point) {
    return {-point[0].AsFloat(), point[1].AsFloat(), point[2].AsFloat()};
}

// Mirroring x keeps the sense of a turn about x and reverses those about y and z: 90 degrees about
// y become -90.
Vector3 SceneFile::Angles(const Data& degrees) {
    return {degrees[0].AsFloat(), -degrees[1].AsFloat(), -degrees[2].AsFloat()};
}

Data SceneFile::MakeObject(const std::string& name, const Data& placed) {
    // The same change of sign as in Angles. A "rotation" list goes before this "turn".
    const Vector3 angles(0, -placed["turn"].AsFloat(), 0);
    const float even = placed["scale"].AsFloat(1);
    Data object = Data::Map{{"name", name}};
    object.Set("position", ToData(At(placed["at"])));
    object.Set("rotation", ToData(placed["rotation"].IsList() ? Angles(placed["rotation"]) : angles));
    // A list gives each axis its own scale, and a single number serves all three, with 1 when
    // there is none. Sizes have no direction, so x is not negated.
    object.Set("scale", placed["scale"].IsList() ? placed["scale"] : ToData(Vector3(even)));
    return object;
}

Data SceneFile::MakeCamera(Vector3 at, Vector3 look, const Data& fieldOfView, const Data& lens) {
    constexpr double Farthest = 500;
    Data camera = Data::Map{{"kind", "Camera"}};
    camera.Set("settings", Data::Map{{"fieldOfView", fieldOfView}, {"farthest", Farthest}});
    Data::List components{camera};
    std::ranges::copy(lens.AsList(), std::back_inserter(components));
    // The camera is turned along the line from `at` to `look`, so the two must differ.
    return Data::Map{{"name", "Main Camera"},
                     {"tag", "MainCamera"},
                     {"position", ToData(at)},
                     {"rotation", ToData(engine::ToEuler(engine::LookRotation(look - at)))},
                     {"components", std::move(components)}};
}

// --- ground and light ---

SceneFile::Ground SceneFile::GetGround() const {
    // The first ground collider with corners decides, and later ones are not looked at.
    for (const Data& collider : m_content["colliders"].AsList()) {
        const Data::List& corners = collider["polygon"].AsList();
        if (collider["kind"].AsText() != "ground" || corners.empty()) {
            continue;
        }
        // Starts at a corner with no size, so that the origin does not slip into the bounds.
        engine::Bounds bounds{At(corners[0]), Vector3(0)};
        for (const Data& corner : corners) {
            bounds.Include(At(corner));
        }
        // In a rectangle along the axes each corner lies exactly the extents away from the centre.
        // Corners at x 0 and 4 and z 0 and 6 give the centre (2, 3) and the extents (2, 3), and
        // nothing is left over. A rectangle turned askew has its corners elsewhere and fails.
        const bool isRectangle = corners.size() == 4 && std::ranges::all_of(corners, [&](const Data& corner) {
                                     const Vector3 far = glm::abs(At(corner) - bounds.centre) - bounds.extents;
                                     return std::abs(far.x) + std::abs(far.y) + std::abs(far.z) < 0.01f;
                                 });
        if (!isRectangle || bounds.extents.y > 0) {
            Blame("the ground is no level rectangle");
        }
        return {bounds.centre, Vector2(bounds.extents.x, bounds.extents.z) * 2.0f};
    }
    Blame("has no ground");
}

Data SceneFile::MakeGroundLight(float shadowHeight) const {
    const Data& light = m_content["ground_light"];
    const Data::List& colors = light["colours"].AsList();
    const int columns = light["columns"].AsInt();
    // Since x is mirrored, each row must run the other way. Check has made sure that the rows fill
    // the list, so the steps of `columns` land exactly on its end.
    Data::List mirrored = colors;
    for (auto row = mirrored.begin(); row != mirrored.end(); row += columns) {
        std::reverse(row, row + columns);
    }
    const double step = light["step"].AsNumber();
    // The last column of the source becomes the first. From x 2 with step 1 and 4 columns, the
    // source covers 2 to 5, so the mirrored row begins at -2 - 3 = -5.
    const double left = -light["from"][0].AsNumber() - step * (columns - 1);
    return Data::Map{{"kind", "GroundLight"},
                     {"from", Data::List{left, light["from"][1].AsNumber()}},
                     {"step", step},
                     {"columns", columns},
                     {"colors", std::move(mirrored)},
                     {"fromSun", ToData(At(m_content["sun"]["direction"]))},
                     {"shadowHeight", static_cast<double>(shadowHeight)}};
}

Data::List SceneFile::AddLightMaps() const {
    // Starting at 0 means that the first light map is read even for a place without pieces. Each
    // number up to the highest index needs its picture, including those that no piece uses.
    int last = 0;
    for (const Data& piece : m_content["pieces"].AsList()) {
        last = std::max(last, piece["light"][0].AsInt());
    }
    Data::List names;
    for (int i = 0; i <= last; ++i) {
        const std::string name = Concat(m_content["name"].AsText(), "_light_", i);
        const std::string file = Path(m_source.GetPath()).parent_path() / (name + ".png");
        const engine::Image image = ReadPicture(m_source, file, 1);
        m_source.Add(name, "texture", engine::Texture::Write(image, engine::Filter::Smooth, engine::Wrap::Clamp));
        names.emplace_back(name);
    }
    return names;
}

} // namespace content
