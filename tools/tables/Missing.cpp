/*
 * Tells in a few lines which files the tables name although the content makes none of them, and
 * how many texts are still placeholders. The source folder is walked once, and what its files
 * become is kept as the paths that the game asks for. Each cell that names a file is then turned
 * into such a path by the patterns in the list and looked up among them. What is not found is
 * gathered by kind, so a name that several tables share counts once in its line.
 */
#include "tools/tables/Check.hpp"

#include "engine/base/Text.hpp"
#include "tools/content/Places.hpp"

#include <filesystem>
#include <map>
#include <set>

namespace tables {

using engine::Concat;
namespace fs = std::filesystem;

namespace {

struct NamedFiles {
    // Entries with the same words here end up in one line of the outcome.
    const char* what;
    const char* table;
    // Split at the spaces, so that one entry can cover several columns.
    const char* columns;
    const char* file; // the star stands for the cell
};
// A lone star means that the cell is the whole path. Otherwise the cell only fills the gap:
// "sword" in m_icon asks for resources/uiresources/texture/itemicon/sword.tex. The cells of
// mapinfo need two files each, yet one that lacks both is told once.
const NamedFiles Files[] = {
    {"item pictures", "item", "m_icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"item pictures", "equipmodel", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"item pictures", "shop", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"item pictures", "collectlock", "PhypleSign", "resources/uiresources/texture/itemicon/*.tex"},
    {"item pictures", "achieve", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"item pictures", "mission", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"skill pictures", "skill", "Icon", "resources/uiresources/texture/skillicon/*.tex"},
    {"skill pictures", "skillup", "SkillIcon", "resources/uiresources/texture/skillicon/*.tex"},
    {"heads", "player", "Icon", "resources/uiresources/texture/headicon/*.tex"},
    {"tarot pictures", "tarot", "Icon", "resources/uiresources/texture/tarot/*.tex"},
    {"public pictures", "challenge", "icon", "resources/uiresources/texture/public/*.tex"},
    {"public pictures", "collectlock", "Racebg", "resources/uiresources/texture/public/*.tex"},
    {"sounds", "sound", "Path", "*"},
    {"models", "item", "m_path", "*"},
    {"models", "equipmodel", "ModelPath TexturePath", "*"},
    {"models", "player", "ModelPath", "*"},
    {"models", "monstermodel", "Path AniPath", "*"},
    {"models", "petmodel", "Path", "*"},
    {"models", "relice", "path", "*"},
    {"models", "homenpc", "ResPath AnimatorPath", "*"},
    {"scenes", "mapinfo", "Path", "resources/scenes/scene/*.scene"},
    {"scenes", "mapinfo", "Path", "resources/scenes/rvd/*_rvd.x"},
    {"scenes", "uiscene", "ScenePath", "*"},
    {"effects", "pixiemodelres", "Path", "*"},
    {"effects", "uieffect", "EffectPath", "*"},
    {"effects", "skilleffect", "Path", "*"},
};

// All that the content makes, by the paths that the game asks for.
std::set<std::string> FindMadeFiles(content::Source& source) {
    Faults faults; // the builder tells them
    const std::vector<content::Place> places = content::ReadPlaces(source.ReadText("places.txt"), "places.txt", faults);
    const fs::path root = source.FullPath("");
    std::set<std::string> made;
    for (const auto& entry : fs::recursive_directory_iterator(root)) {
        const std::string file = entry.path().lexically_relative(root);
        // The search goes on after a match, because one source file may serve several places.
        for (const content::Place& place : places) {
            if (const std::string part = place.PartOf(file); !part.empty()) {
                made.insert(engine::Replaced(place.file, "*", place.Star(part)));
            }
        }
    }
    return made;
}

size_t CountPlaceholders(const std::vector<SourceTable>& tables) {
    size_t count = 0;
    for (const SourceTable& table : tables) {
        // The test of the key stands in the loop's condition, so other tables get no round at all.
        for (size_t row = 0; table.key == "guitext" && row < table.rows->content.size(); ++row) {
            count += GetTexts(table, row, "English").at(0).starts_with('#');
        }
    }
    return count;
}

} // namespace

std::vector<std::string> DescribeMissing(const std::vector<SourceTable>& tables, content::Source& source) {
    const std::set<std::string> made = FindMadeFiles(source);
    // The keys only view the words in the list, which live as long as the program.
    std::map<std::string_view, std::set<std::string>> missing;
    for (const NamedFiles& named : Files) {
        for (const SourceTable& table : tables) {
            for (size_t row = 0; table.key == named.table && row < table.rows->content.size(); ++row) {
                for (const std::string_view column : engine::Split(named.columns, ' ')) {
                    for (const std::string& cell : GetTexts(table, row, column)) {
                        // Empty and "0" both mean that the row names no file.
                        const bool isNamed = !cell.empty() && cell != "0";
                        if (isNamed && !made.contains(engine::Replaced(named.file, "*", cell))) {
                            missing[named.what].insert(cell);
                        }
                    }
                }
            }
        }
    }
    std::vector<std::string> lines;
    if (const size_t placeholders = CountPlaceholders(tables); placeholders > 0) {
        lines.push_back(Concat("Texts that are only \"#\" and their id: ", placeholders));
    }
    for (const auto& [what, cells] : missing) {
        // With bow and sword missing this reads "Missing item pictures: 2 bow sword"; the set
        // keeps the names sorted.
        std::string line = Concat("Missing ", what, ": ", cells.size());
        for (const std::string& cell : cells) {
            line += " " + cell;
        }
        lines.push_back(std::move(line));
    }
    return lines;
}

} // namespace tables
