/*
 * Sorts files by type and project for build scripts, and edits property lists. FileData turns the
 * texts of a build list into enum values and decides from them whether a file is to be built.
 * PathData reads a watched folder from one line of text and tests file names against its endings.
 * Plist reads its file once, changes the lines in memory and writes nothing until Save.
 */
#include "game/ui/dev/BuildFiles.hpp"

#include "engine/assets/FileRequest.hpp"
#include "engine/base/Text.hpp"
#include "game/core/logging/MyLog.hpp"

#include <algorithm>
#include <fstream>

namespace game {

namespace {

// The place of a name is the value of its enumerator in ResourcesType, so the order here and in
// the enum must stay the same. Projects and ProjectType are tied in the same way.
constexpr const char* Types[] = {"StaticData", "Texture", "Prefab",   "Scene",  "Lightmap",
                                 "Sound",      "UI",      "Material", "Shader", "Atlas"};
constexpr const char* Projects[] = {"Project_StaticData", "Project_UiDesign_V2",   "Project_Sound",
                                    "Project_Other",      "Project_Effect",        "Project_Model",
                                    "Project_Scene",      "Project_CardBackGround"};

// By ResourcesType.
const std::vector<std::string> Suffixes[] = {{"txt"},    {"png", "tga", "jpg"},
                                             {"prefab"}, {"scene.json"},
                                             {"exr"},    {"ogg", "wav", "mp3"},
                                             {"prefab"}, {"mat"},
                                             {"shader"}, {"prefab"}};

// "Texture" is found at index 1 and becomes ResourcesType::Texture; a text that is not listed
// becomes Start, which is -1.
template <class Type, size_t Count>
Type Convert(const char* const (&names)[Count], const std::string& name) {
    const auto found = std::ranges::find(names, name);
    return found == std::end(names) ? Type::Start : static_cast<Type>(found - std::begin(names));
}

// What stands before the name of the packaged files' folder, with its slash.
std::string Around() {
    // "/a/b/data" gives "/a/b/". Without a slash, rfind answers npos, adding 1 wraps to 0, and the
    // result is empty.
    const std::string& packaged = engine::Folders::Packaged();
    return packaged.substr(0, packaged.rfind('/') + 1);
}

std::string Attribute(const FileData::Element& element, const char* name) {
    const auto found = element.find(name);
    return found == element.end() ? "" : found->second;
}

} // namespace

// --- one file ---

void FileData::Init(const Element& element) {
    path = Attribute(element, "file");
    resType = ConvertResourcesType(Attribute(element, "buildType"));
    // Comes last because it is worked out from the two fields above. A missing attribute reads as
    // an empty text, which leads to false here.
    needBuild = GetBuildState(path, projectType, resType);
}

ResourcesType FileData::ConvertResourcesType(const std::string& name) {
    return Convert<ResourcesType>(Types, name);
}

ProjectType FileData::ConvertProjectType(const std::string& name) {
    return Convert<ProjectType>(Projects, name);
}

bool FileData::GetBuildState(const std::string& path, ProjectType project, ResourcesType type) {
    if (path.empty() || project <= ProjectType::Start || project >= ProjectType::Project_End) {
        return false;
    }
    // The first dot counts, not the last: "map.scene.json" must give "scene.json", as the list for
    // scenes has it. The projects for static data and sound take a file whatever its ending.
    const size_t dot = path.find('.');
    return project == ProjectType::Project_StaticData || project == ProjectType::Project_Sound ||
           (dot != std::string::npos && GetBuildState(engine::ToLower(path.substr(dot + 1)), type));
}

bool FileData::GetBuildState(const std::string& suffix, ResourcesType type) {
    // The range check guards the index into Suffixes, as Start and End have no entry there.
    // Endings are expected in lower case and without a dot.
    return type > ResourcesType::Start && type < ResourcesType::End &&
           std::ranges::find(Suffixes[static_cast<size_t>(type)], suffix) != Suffixes[static_cast<size_t>(type)].end();
}

// --- a folder ---

PathData::PathData(const std::string& text) {
    const auto parts = engine::Split(text, '$');
    if (parts.size() != 2) {
        return;
    }
    resType = FileData::ConvertResourcesType(std::string(parts[0]));
    // "Texture$pictures/icons~.png~.jpg" gives the path "pictures/icons" and the endings ".png"
    // and ".jpg". With no ending after the folder, the type is set but path and suffix stay empty.
    const auto pieces = engine::Split(parts[1], '~');
    if (pieces.size() >= 2) {
        path = pieces[0];
        suffix.assign(pieces.begin() + 1, pieces.end());
    }
}

bool PathData::CheckFile(const std::string& fileName) const {
    // Compared from the last dot on, dot included, and capitals count: ".PNG" does not match
    // ".png".
    const size_t dot = fileName.rfind('.');
    return dot != std::string::npos && std::ranges::find(suffix, fileName.substr(dot)) != suffix.end();
}

std::string PathData::GetAssetPath(const std::string& path) {
    const std::string around = Around();
    // A path from elsewhere comes back unchanged.
    return path.starts_with(around) ? path.substr(around.size()) : path;
}

std::string PathData::GetAbsolutePath(const std::string& assetPath) {
    return Around() + assetPath;
}

// --- a property list ---

Plist::Plist(std::string path) : filePath(std::move(path)) {
    std::ifstream file(filePath);
    if (!file) {
        MyLog::LogError(filePath + "路径下文件不存在");
    }
    for (std::string line; std::getline(file, line);) {
        contents.push_back(line);
    }
}

void Plist::AddKey(const std::string& key) {
    // Stepping back two lines needs at least two. Of five lines, the new one goes in after the
    // third.
    if (contents.size() > 1) {
        contents.insert(contents.end() - 2, key);
    }
}

void Plist::RePlaceKey(const std::string& key, const std::string& replace) {
    for (std::string& line : contents) {
        line = engine::Replaced(line, key, replace);
    }
}

bool Plist::Save() const {
    std::ofstream file(filePath);
    for (const std::string& line : contents) {
        file << line << '\n';
    }
    // Flushing first brings out write errors that buffering would still hide, so the answer covers
    // them.
    return bool(file.flush());
}

} // namespace game
