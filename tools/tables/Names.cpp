/*
 * Checks that the names in the tables lead to something: files, points of scenes, clips and bones
 * of models, widgets of screens. First the source folder is walked to learn which path is made
 * from which file, and the later checks find their scenes, controllers and layouts through that
 * map. A name that leads nowhere is blamed on its row and column, together with a guess drawn from
 * the names that do exist. Clips and widgets are read when first needed and then remembered. The
 * check of bodies must run before that of actors, which relies on the clips it gathers.
 */
#include "tools/tables/Check.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "tools/content/Json.hpp"
#include "tools/content/Places.hpp"
#include "tools/content/models/GlbFile.hpp"
#include "tools/tables/Words.hpp"

#include <algorithm>
#include <filesystem>
#include <map>

namespace tables {

using namespace game;
using engine::Concat;
namespace fs = std::filesystem;

namespace {

struct NamedFiles {
    // Put into the fault as it is: "there is no picture sword".
    const char* what;
    // Compared with a table's key, not with its name.
    const char* table;
    const char* columns;
    const char* file; // the star stands for the cell
};
// With a lone star the cell itself is the path. With more around it the cell is only the part in
// between: "sword" becomes resources/uiresources/texture/itemicon/sword.tex.
const NamedFiles Files[] = {
    {"picture", "item", "m_icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "equipmodel", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "shop", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "collectlock", "PhypleSign", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "achieve", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "mission", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "open", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "godroad", "Icon", "resources/uiresources/texture/itemicon/*.tex"},
    {"picture", "skill", "Icon", "resources/uiresources/texture/skillicon/*.tex"},
    {"picture", "skillup", "SkillIcon", "resources/uiresources/texture/skillicon/*.tex"},
    {"head", "player", "Icon", "resources/uiresources/texture/headicon/*.tex"},
    {"tarot picture", "tarot", "Icon", "resources/uiresources/texture/tarot/*.tex"},
    {"public picture", "challenge", "icon", "resources/uiresources/texture/public/*.tex"},
    {"public picture", "collectlock", "Racebg", "resources/uiresources/texture/public/*.tex"},
    {"screen", "panel", "PanelName", "resources/uiresources/panel/*.x"},
    {"sound", "sound", "Path", "*"},
    {"model", "item", "m_path", "*"},
    {"model", "equipmodel", "ModelPath TexturePath", "*"},
    {"model", "player", "ModelPath", "*"},
    {"model", "monstermodel", "Path AniPath", "*"},
    {"model", "petmodel", "Path", "*"},
    {"model", "relice", "path", "*"},
    {"model", "homenpc", "ResPath AnimatorPath", "*"},
    {"place", "mapinfo", "Path", "resources/scenes/scene/*.scene"},
    {"place", "uiscene", "ScenePath", "*"},
    {"effect", "pixiemodelres", "Path", "*"},
    {"effect", "uieffect", "EffectPath", "*"},
    {"effect", "skilleffect", "Path", "*"},
    {"file", "gamestory", "PathSource", "*"},
};

// Empty and "0" both stand for no name, so neither is looked up.
bool IsName(const std::string& cell) {
    return !cell.empty() && cell != "0";
}

// One run over all tables. It keeps references to the tables, the source and the faults, so these
// have to outlive it.
class NameCheck {
public:
    NameCheck(const std::vector<SourceTable>& tables, content::Source& source, Faults& faults)
        : m_tables(tables), m_source(source), m_faults(faults) {}

    void Run() {
        FindMadeFiles();
        // Without any made file each name in the tables would be blamed, so nothing is checked at
        // all.
        if (m_made.empty()) {
            return;
        }
        for (const NamedFiles& named : Files) {
            CheckFiles(named);
        }
        // This has to follow the loop above, which fills m_used. The answer of Exists is not used;
        // only the asking counts.
        for (const std::string& file : m_used) {
            m_source.Exists(file); // whoever takes it away hears of it
        }
        CheckStages();
        CheckBodies();
        CheckActors();
        CheckWidgets();
    }

private:
    // All that the content makes but the tables, by the paths that the game asks for, and what it is made of.
    void FindMadeFiles() {
        Faults faults; // the builder tells them
        const auto places = content::ReadPlaces(m_source.ReadText("places.txt"), "places.txt", faults);
        const fs::path root = m_source.FullPath("");
        for (const auto& entry : fs::recursive_directory_iterator(root)) {
            const std::string file = entry.path().lexically_relative(root);
            for (const content::Place& place : places) {
                // An empty part means that the file does not belong to this place, and a table is
                // treated the same way.
                const std::string part = place.kind == "table" ? std::string() : place.PartOf(file);
                if (!part.empty()) {
                    // When two files make the same path, emplace keeps the one met first.
                    m_made.emplace(engine::Replaced(place.file, "*", place.Star(part)), file);
                }
            }
        }
    }

    // Calls the test with table, row, column and cell for each cell that is a name. Several tables
    // may share a key, and a cell that lists several texts gives a call for each of them.
    template <class Test>
    void ForEachCell(const char* key, const char* columns, const Test& test) {
        for (const SourceTable& table : m_tables) {
            for (size_t row = 0; table.key == key && row < table.rows->content.size(); ++row) {
                for (const std::string_view column : engine::Split(columns, ' ')) {
                    for (const std::string& cell : GetTexts(table, row, column)) {
                        if (IsName(cell)) {
                            test(table, row, column, cell);
                        }
                    }
                }
            }
        }
    }

    // --- files ---

    void CheckFiles(const NamedFiles& named) {
        ForEachCell(named.table, named.columns, [&](const auto& table, size_t row, auto column, const auto& cell) {
            // The cell is put where the star is, and the outcome must be a path in m_made exactly
            // as written.
            const auto found = m_made.find(engine::Replaced(named.file, "*", cell));
            if (found != m_made.end()) {
                m_used.insert(found->second);
            } else {
                // The names to guess from are gathered only here, because Like goes through all
                // made files.
                Blame(table, row, column, Concat("there is no ", named.what, " ", cell, Guess(cell, Like(named.file))),
                      m_faults);
            }
        });
    }

    // What the star can stand for.
    Names Like(std::string_view pattern) const {
        const std::string_view before = pattern.substr(0, pattern.find('*'));
        const std::string_view behind = pattern.substr(before.size() + 1);
        Names names;
        for (const auto& [file, from] : m_made) {
            if (file.starts_with(before) && file.ends_with(behind)) {
                // The two ends must not overlap in the file, or the length would wrap around. They
                // cannot with the patterns used here: what stands before the star is empty or ends
                // with a slash, and no slash comes after it.
                names.insert(file.substr(before.size(), file.size() - before.size() - behind.size()));
            }
        }
        return names;
    }

    // --- points and regions of places ---

    void CheckStages() {
        constexpr const char* Group = "points";
        const auto places = Bind<SceneInfoHolder>(m_tables, "mapinfo");
        // Stages can share both triggers and place. Each such pair is checked once, or its faults
        // would be told again for each stage.
        std::set<std::pair<const SourceTable*, std::string>> seen;
        for (const auto& [key, stage] : Bind<SceneHolder>(m_tables, "map").GetDict()) {
            if (stage.TriggerFatherName != Group) {
                BlameRow(m_tables, "map", key, "TriggerFatherName", Concat("is always ", Group), m_faults);
            }
            const SceneInfoContent* const place = places.GetStaticInfo(stage.MapInfo);
            // The stage names its table of triggers by the table's name, not by its key.
            const auto triggers = std::ranges::find(m_tables, stage.ConfigName, &SourceTable::name);
            // The order matters: only when both are found may they be followed, and only then is
            // the pair remembered.
            if (place && triggers != m_tables.end() && seen.emplace(&*triggers, place->Path).second) {
                CheckPoints(*triggers, place->Path);
            }
        }
    }

    void CheckPoints(const SourceTable& triggers, const std::string& place) {
        const auto made = m_made.find(Concat("resources/scenes/scene/", place, ".scene"));
        // A place without a scene is blamed already by the check of files, which looks up the same
        // path of mapinfo.
        if (made == m_made.end()) {
            return;
        }
        Names points;
        const engine::Data scene = content::ReadJson(m_source, made->second);
        // Only the keys count, since they are the names that triggers use; what a point holds is
        // not looked at.
        for (const auto& [name, point] : scene["points"].AsMap()) {
            points.insert(name);
        }
        for (size_t row = 0; row < triggers.rows->content.size(); ++row) {
            // The column is passed along only to be blamed; the points are the same for all
            // columns, regions included.
            const auto check = [&](std::string_view column, const std::string& name) {
                if (IsName(name) && !points.contains(name)) {
                    Blame(triggers, row, column, Concat(place, " has no point ", name, Guess(name, points)), m_faults);
                }
            };
            for (const std::string_view column : {"MonsterAreas", "DynamicNames", "PortalName"}) {
                for (const std::string& name : GetTexts(triggers, row, column)) {
                    check(column, name);
                }
            }
            // A buff is a list of parts, and the first of them is the name of the point.
            for (const auto& buff : GetParts(triggers, row, "BuffList")) {
                check("BuffList", buff.empty() ? std::string() : buff[0]);
            }
            const auto conditions = GetNumbers(triggers, row, "Conditions");
            const auto arguments = GetParts(triggers, row, "ArgList");
            // The two columns run side by side, the argument at i belonging to the condition at i.
            // When one is longer, its rest is not looked at.
            for (size_t i = 0; i < std::min(conditions.size(), arguments.size()); ++i) {
                const int32_t condition = conditions[i][0];
                // Only for these two conditions is the first argument the name of a region. For
                // others it may mean anything, so it is left alone.
                if (condition == eTriggerCondition::EnterRegion || condition == eTriggerCondition::ExitRegion) {
                    check("ArgList", arguments[i].empty() ? std::string() : arguments[i][0]);
                }
            }
        }
    }

    // --- clips ---

    // Of a model's controller; none when there is no such file. Its bones are remembered as well.
    const Names& ClipsOf(const std::string& controller) {
        // An unknown controller gets an entry too, with no clips, and CheckClip then keeps silent
        // about it. The returned reference stays good while others are added, because a std::map
        // does not move its elements.
        const auto [clips, isNew] = m_clips.try_emplace(controller);
        const auto made = m_made.find(controller);
        // The file is opened only the first time, as later calls find their entry in the map.
        if (isNew && made != m_made.end()) {
            const content::GlbFile file(m_source, made->second);
            for (const engine::Data& clip : file["animations"].AsList()) {
                clips->second.insert(clip["name"].AsText());
            }
            for (const content::GlbFile::Node& node : file.Nodes()) {
                m_bones.insert(node.name);
            }
        }
        return clips->second;
    }

    // Clips and bones that nobody has.
    void CheckBodies() {
        Names all;
        // This loop has to come first. ClipsOf fills m_bones on the way, so the check of bones
        // below would blame good names without it.
        for (const std::string& name : Like("resources/npc/*_ctrl.x")) {
            const Names& clips = ClipsOf(Concat("resources/npc/", name, "_ctrl.x"));
            all.insert(clips.begin(), clips.end());
        }
        // An action does not say whose it is, so its clip is good as soon as one body has it.
        // Whether the right body has it is seen by CheckActors.
        ForEachCell("action", "ActionName BeatDownName BeatFlyName",
                    [&](const auto& table, size_t row, auto column, const auto& cell) {
                        if (!all.contains(cell)) {
                            Blame(table, row, column, Concat("nobody has a clip ", cell, Guess(cell, all)), m_faults);
                        }
                    });
        ForEachCell("pixiemodelres", "BindPoint", [&](const auto& table, size_t row, auto column, const auto& cell) {
            if (!m_bones.contains(cell)) {
                Blame(table, row, column, Concat("nobody has a bone ", cell, Guess(cell, m_bones)), m_faults);
            }
        });
        // From here on CheckAction can tell a clip that nobody has from one that only this body
        // lacks.
        m_allClips = std::move(all);
    }

    // Follows whoever acts to the controller of his body, and from his skills to the actions and
    // clips that they need. Monsters and mercenaries get there by a row of monstermodel, heroes by
    // the path of their model, people at home by their own AnimatorPath.
    void CheckActors() {
        const auto models = Bind<MonsterModelHolder>(m_tables, "monstermodel");
        const auto upgrades = Bind<SkillUpHolder>(m_tables, "skillup");
        // An unknown model gives an empty path, which has no clips, so nothing more is said about
        // it here.
        const auto controller = [&](int32_t model) {
            const MonsterModelContent* const row = models.GetStaticInfo(model);
            return row ? row->AniPath : std::string();
        };
        // A hero's row names only the model; the controller lies beside it, as knight_ctrl.x
        // beside knight_model.x.
        const auto ofBody = [](const std::string& model) { return engine::Replaced(model, "_model", "_ctrl"); };

        for (const auto& [key, body] : models.GetDict()) {
            CheckAction("monstermodel", key, "BirthActID", body.AniPath, body.BirthActID);
            CheckAction("monstermodel", key, "DeadActID", body.AniPath, body.DeadActID);
            // No cell holds these names, so a missing one is blamed on AniPath, the column that
            // chose the controller.
            for (const char* const clip : {"idle", "walk", "run", "hit", "down", "fly", "yun"}) { // whoever he is
                CheckClip("monstermodel", key, "AniPath", body.AniPath, clip);
            }
        }
        for (const auto& [key, monster] : Bind<MonsterHolder>(m_tables, "monster").GetDict()) {
            CheckSkills("monster", key, "Skilllist", controller(monster.ModelLoaderKey), monster.Skilllist);
        }
        for (const auto& [key, mercenary] : Bind<MercenaryHolder>(m_tables, "mercenary").GetDict()) {
            const std::string clips = controller(mercenary.ModelID);
            CheckSkills("mercenary", key, "NormalAttack", clips, {mercenary.NormalAttack});
            CheckSkills("mercenary", key, "ActiveSkillList", clips, mercenary.ActiveSkillList);
        }
        for (const auto& [key, hero] : Bind<PlayerHolder>(m_tables, "player").GetDict()) {
            const std::string clips = ofBody(hero.ModelPath);
            CheckAction("player", key, "m_DeadActID", clips, hero.m_DeadActID);
            CheckSkills("player", key, "NormalSkill", clips, {hero.NormalSkill});
            CheckSkills("player", key, "RollSkill", clips, {hero.RollSkill});
            for (const int32_t id : hero.SkillList) {
                // SkillList holds ids of skillup and not of skill. Only an active one leads on to
                // a skill with an action.
                const SkillUpContent* const upgrade = upgrades.GetStaticInfo(id);
                if (upgrade && upgrade->SkillType == eSkillUpType::Active) {
                    CheckSkills("player", key, "SkillList", clips, {upgrade->SkillId});
                }
            }
        }
        const auto people = Bind<HomeNPCHolder>(m_tables, "homenpc");
        for (const auto& [key, person] : people.GetDict()) {
            CheckClip("homenpc", key, "EventAction", person.AnimatorPath, person.EventAction);
        }
        for (const auto& [key, step] : Bind<SceneStoryHolder>(m_tables, "gamestory").GetDict()) {
            const StringList& arguments = step.ExtraArgToSingleList;
            if (step.StoryType == eCameraStoryType::PLAY_ANIMATUIN && arguments.size() > 1) {
                // The first argument is the id of a person in homenpc, the second the clip to
                // play. Text that is no number counts as id 0, and an unknown person is passed
                // over.
                const auto* const person = people.GetStaticInfo(engine::ParseInt32(arguments[0]).value_or(0));
                CheckClip("gamestory", key, "ExtraArgToSingleList", person ? person->AnimatorPath : "", arguments[1]);
            }
        }
    }

    // With all that follow in their combos.
    void CheckSkills(const char* table, int32_t key, std::string_view column, const std::string& controller,
                     IntList skills) {
        // Counted by index, as push_back may move the list and break iterators.
        for (size_t i = 0; i < skills.size(); ++i) {
            if (const SkillContent* const skill = m_skills.GetStaticInfo(skills[i])) {
                CheckAction(table, key, column, controller, skill->AttackID);
                for (const int32_t next : skill->NextSkill) {
                    if (std::ranges::find(skills, next) == skills.end()) {
                        skills.push_back(next);
                    }
                }
            }
        }
    }

    // Needs m_allClips, so CheckBodies must have run. The fault falls on the row that uses the
    // action, and names the action as the reason.
    void CheckAction(const char* table, int32_t key, std::string_view column, const std::string& controller,
                     int32_t id) {
        const ActionContent* const action = m_actions.GetStaticInfo(id);
        if (action && m_allClips.contains(action->ActionName)) { // otherwise its own row is to blame
            CheckClip(table, key, column, controller, action->ActionName, Concat(" for action ", id));
        }
    }

    void CheckClip(const char* table, int32_t key, std::string_view column, const std::string& controller,
                   const std::string& clip, const std::string& why = {}) {
        const Names& clips = ClipsOf(controller);
        // No clips means that the controller is not made or holds none. One fault for each clip
        // would say little then, so it stays silent.
        if (!clips.empty() && IsName(clip) && !clips.contains(clip)) {
            BlameRow(m_tables, table, key, column,
                     Concat(fs::path(controller).stem().string(), " has no clip ", clip, why, Guess(clip, clips)),
                     m_faults);
        }
    }

    // --- widgets of screens ---

    void CheckWidgets() {
        // These cells hold names in the form that AddWidgets makes, such as "(Button)start".
        ForEachCell("open", "HomeButton", [&](const auto& table, size_t row, auto column, const auto& cell) {
            CheckWidget(table, row, column, "panel/panel_ui_home", cell);
        });
        for (const SourceTable& table : m_tables) {
            for (size_t row = 0; table.key == "guide" && row < table.rows->content.size(); ++row) {
                const std::string text = GetTexts(table, row, "GudeiArg")[0];
                const auto place = engine::Split(text, '~');
                // Texts with another number of parts are passed over. For "a~b~0~(Button)start"
                // the layout panel/a must exist, and component/b must have the widget
                // (Button)start.
                if (place.size() == 4) { // screen, component, which of them, widget
                    // With an empty widget only the layout itself is checked.
                    CheckWidget(table, row, "GudeiArg", Concat("panel/", place[0]), "");
                    CheckWidget(table, row, "GudeiArg", Concat("component/", place[1]), place[3]);
                    CheckWidget(table, row, "EffectElement", Concat("component/", place[1]),
                                GetTexts(table, row, "EffectElement")[0]);
                }
            }
            for (size_t row = 0; table.key == "godroad" && row < table.rows->content.size(); ++row) {
                for (const auto& chains : GetParts(table, row, "Suolians")) {
                    for (const std::string& chain : chains) {
                        if (IsName(chain)) {
                            // The cell has only the bare name, so the type is put before it to
                            // match the form of the known widgets.
                            CheckWidget(table, row, "Suolians", "panel/panel_ui_godroad", Concat("(Sprite)", chain));
                        }
                    }
                }
            }
        }
    }

    // The layout is the part of the path for the star: "panel/panel_ui_home" stands for
    // resources/uiresources/panel/panel_ui_home.x. A missing layout is blamed once and ends the
    // check, as it has no widgets to compare with.
    void CheckWidget(const SourceTable& table, size_t row, std::string_view column, const std::string& layout,
                     std::string_view widget) {
        constexpr const char* Layouts = "resources/uiresources/*.x";
        const auto made = m_made.find(engine::Replaced(Layouts, "*", layout));
        if (made == m_made.end()) {
            Blame(table, row, column, Concat("there is no screen ", layout, Guess(layout, Like(Layouts))), m_faults);
            return;
        }
        const auto [widgets, isNew] = m_widgets.try_emplace(layout);
        if (isNew) {
            AddWidgets(made->second, widgets->second);
            // The shared pieces are added to each layout, so their widgets are accepted on any
            // screen.
            AddWidgets("screens/pieces.txt", widgets->second);
        }
        if (!widget.empty() && widget != "0" && !widgets->second.contains(widget)) {
            Blame(table, row, column, Concat(layout, " has no widget ", widget, Guess(widget, widgets->second)),
                  m_faults);
        }
    }

    // "Button start …" is known as "(Button)start".
    void AddWidgets(const std::string& file, Names& widgets) {
        const std::string text = m_source.ReadText(file);
        for (const std::string_view line : engine::Split(text, '\n')) {
            const auto words = engine::Split(engine::Trimmed(line), ' ');
            if (words.size() > 1) {
                widgets.insert(Concat("(", words[0], ")", words[1]));
            }
        }
    }

    const std::vector<SourceTable>& m_tables;
    content::Source& m_source;
    Faults& m_faults;
    // From the path that the game asks for to the source file that makes it.
    std::map<std::string, std::string> m_made;
    Names m_used;                           // sources whose files the tables name
    std::map<std::string, Names> m_clips;   // by controller
    std::map<std::string, Names> m_widgets; // by layout
    // The clips of all controllers together; empty until CheckBodies is done.
    Names m_allClips;
    Names m_bones = {"BP_R_Weapon", "BP_L_Weapon"}; // the game knows where weapons are held
    // This and the next member are bound from m_tables while the object is built. Members are set
    // up in the order they are declared, so m_tables has to stay above them.
    const SkillHolder m_skills = Bind<SkillHolder>(m_tables, "skill");
    const ActionHolder m_actions = Bind<ActionHolder>(m_tables, "action");
};

} // namespace

void CheckNames(const std::vector<SourceTable>& tables, content::Source& source, Faults& faults) {
    NameCheck(tables, source, faults).Run();
}

} // namespace tables
