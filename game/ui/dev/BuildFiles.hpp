// What build and upload scripts say about the game's files. Nothing in the running game needs them.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace game {

enum class ResourcesType : int32_t {
    Start = -1,
    StaticData = 0,
    Texture = 1,
    Prefab = 2,
    Scene = 3,
    Lightmap = 4,
    Sound = 5,
    UI = 6,
    Material = 7,
    Shader = 8,
    Atlas = 9,
    End = 10,
};

enum class ProjectType : int32_t {
    Start = -1,
    Project_StaticData = 0,
    Project_UiDesign_V2 = 1,
    Project_Sound = 2,
    Project_Other = 3,
    Project_Effect = 4,
    Project_Model = 5,
    Project_Scene = 6,
    Project_CardBackGround = 7,
    Project_End = 8,
};

// One file of a build list.
struct FileData {
    using Element = std::map<std::string, std::string>; // its attributes, "file" and "buildType" among them

    explicit FileData(ProjectType project) : projectType(project) {}
    void Init(const Element& element);

    static ResourcesType ConvertResourcesType(const std::string& name); // Start for other texts; so is the next one
    static ProjectType ConvertProjectType(const std::string& name);
    static bool GetBuildState(const std::string& path, ProjectType project, ResourcesType type);
    static bool GetBuildState(const std::string& suffix, ResourcesType type);

    ResourcesType resType = ResourcesType::Start;
    bool needBuild = false;
    std::string path;
    ProjectType projectType;
};

// A folder that is watched, from a text like "Texture$pictures/icons~.png~.jpg".
struct PathData {
    explicit PathData(const std::string& text);        // stays empty when the text is none
    bool CheckFile(const std::string& fileName) const; // by its ending

    // Paths that begin with the folder of packaged files, and whole ones.
    static std::string GetAssetPath(const std::string& path);
    static std::string GetAbsolutePath(const std::string& assetPath);

    std::string path;
    ResourcesType resType = ResourcesType::Start;
    std::vector<std::string> suffix; // with their dots
};

// A property list, held as lines.
class Plist {
public:
    explicit Plist(std::string path);
    void AddKey(const std::string& key); // before the last two lines, which close the list
    void RePlaceKey(const std::string& key, const std::string& replace); // everywhere
    bool Save() const;

private:
    std::string filePath;
    std::vector<std::string> contents;
};

// One upload; the address is there once it has been asked for.
struct FtpData {
    std::optional<std::string> request;
    std::string fileName;
};

} // namespace game
