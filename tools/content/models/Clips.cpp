/*
 * Turns the animations of a .glb file into motions and adds them to the bundle. For each animation
 * AddChannel puts the keys of one channel after the other into the track of the object it moves,
 * and stretches the clip's length to fit. Only then can GiveWay split the root bone's path into a
 * way over the ground and a pose, and the events of steps be placed, since both need all channels.
 */
#include "tools/content/models/Clips.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>

namespace content {

using engine::Concat;
using engine::Data;
using engine::Motion;
using engine::Vector3;

namespace {

template <class T>
Motion::Keys<T> MakeKeys(const GlbFile& file, const Data& sampler, std::vector<T> values) {
    Motion::Keys<T> keys{file.Numbers(sampler["input"], 1), {}, {}};
    const std::string& between = sampler["interpolation"].AsText();
    if (between == "CUBICSPLINE") { // each key has a slope before and behind its value
        // Two keys come as six values: slope, value, slope, slope, value, slope. They become two
        // values and four slopes, so key i has its slopes at 2i and 2i + 1.
        for (size_t i = 0; i + 2 < values.size(); i += 3) {
            keys.values.push_back(values[i + 1]);
            keys.slopes.push_back(values[i]);
            keys.slopes.push_back(values[i + 2]);
        }
    } else if (between == "STEP") {
        file.Blame("has a clip that jumps from key to key: export it with straight lines between them");
    } else {
        // Straight lines need no slopes, so that list stays empty.
        keys.values = std::move(values);
    }
    return keys;
}

// Finds the object's track or adds an empty one. Use the answer before the next call, which may
// add a track and move the others.
Motion::Track& TrackOf(Motion::Content& motion, const std::string& object) {
    const auto found = std::ranges::find(motion.tracks, object, &Motion::Track::object);
    if (found != motion.tracks.end()) {
        return *found;
    }
    motion.tracks.push_back({object, {}, {}, {}});
    return motion.tracks.back();
}

void AddChannel(const GlbFile& file, const Data& animation, const Data& channel, Motion::Content& motion) {
    const Data& sampler = animation["samplers"][static_cast<size_t>(channel["sampler"].AsInt(-1))];
    const size_t node = static_cast<size_t>(channel["target"]["node"].AsInt(-1));
    const std::string& path = channel["target"]["path"].AsText();
    // A node that is not given is -1, which as size_t is the largest number, so this one question
    // catches it too.
    if (node >= file.Nodes().size()) {
        file.Blame("has a clip that moves something which is not there");
    }
    Motion::Track& track = TrackOf(motion, file.Nodes()[node].name);
    // Other paths, such as "weights", set no keys, but their times still count for the length
    // below.
    if (path == "translation") {
        track.position = MakeKeys(file, sampler, file.Points(sampler["output"]));
    } else if (path == "rotation") {
        track.rotation = MakeKeys(file, sampler, file.Rotations(sampler["output"]));
    } else if (path == "scale") {
        track.scale = MakeKeys(file, sampler, file.Scales(sampler["output"]));
    }
    for (const float time : file.Numbers(sampler["input"], 1)) {
        motion.length = std::max(motion.length, time);
    }
}

// Takes the way of the root bone out of the pose.
void GiveWay(Motion::Content& motion, Vector3 rest) {
    Motion::Keys<Vector3>& place = TrackOf(motion, RootBone).position;
    // A copy, so that the times and the number of values and slopes agree with the pose. If the
    // clip does not move the root bone, both are empty and the way is dropped at the end.
    motion.way = place;
    float farthest = 0;
    for (size_t i = 0; i < place.values.size(); ++i) {
        // Only x and z are taken, measured from the rest pose. With rest 0,1,0 a key at 0,1.1,2
        // gives the way 0,0,2 and leaves 0,1.1,0 in the pose: the body still bobs, but stays over
        // its place.
        const Vector3 way = (place.values[i] - rest) * Vector3(1, 0, 1);
        motion.way.values[i] = way;
        place.values[i] -= way;
        farthest = std::max(farthest, glm::length(way));
    }
    for (size_t i = 0; i < place.slopes.size(); ++i) {
        // The rest position does not change with time, so slopes need no subtraction of it: the
        // way takes x and z, the pose keeps y.
        motion.way.slopes[i].y = 0;
        place.slopes[i] -= motion.way.slopes[i];
    }
    // A clip that stays within a thousandth of a unit goes nowhere and needs no way.
    if (farthest < 0.001f) {
        motion.way = {};
    }
}

template <class List>
bool Has(const List& list, const std::string& name) {
    return std::ranges::find(list, name) != std::end(list);
}

} // namespace

std::vector<std::string> AddClips(Source& source, const GlbFile& file) {
    std::vector<std::string> names;
    const auto root = std::ranges::find(file.Nodes(), RootBone, &GlbFile::Node::name);
    for (const Data& animation : file["animations"].AsList()) {
        const std::string& name = animation["name"].AsText();
        Motion::Content motion;
        motion.loops = Has(EndlessClips, name);
        for (const Data& channel : animation["channels"].AsList()) {
            AddChannel(file, animation, channel, motion);
        }
        if (root != file.Nodes().end()) {
            GiveWay(motion, root->pose.position);
        }
        if (Has(ClipsOfSteps, name)) {
            // A walk of one second has its steps at 0 and 0.5.
            motion.events = {{0, "PlayStep", 0}, {motion.length / 2, "PlayStep", 1}};
        }
        source.Add(name, "motion", Motion::Write(motion));
        names.insert(name == "idle" ? names.begin() : names.end(), name);
    }
    return names;
}

} // namespace content
