// Screens in tests: layouts written on the spot, the cameras, and frames turned by hand, with fingers.
#pragma once

#include "engine/app/Engine.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/DataRecord.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Touch.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/engine/render/PictureTest.hpp"
#include "tests/game/save/Rows.hpp"

#include <thread>

namespace game {

// Plays the part of the main loop for screens. A test writes layouts as bundles into its own
// folder, opens a screen and then turns frames, in which loading, callbacks and the UI move on;
// fingers are set between frames through Input.
class ScreenTest : public engine::PictureTest {
protected:
    using Data = engine::Data;

    ScreenTest() {
        engine::Folders::Set(m_folder.path, m_folder.path);
        engine::Input::Reset();
        CGameConfig::GetInst().SetLanguageType(eLanguageType::SimpleChinese);
        Resize(1366, 768);
        UIManager::GetInst().CreateCameras();
    }
    // Local screens and the members of derived tests are destroyed by now. A second of frames lets
    // what they began run out before the loaded bundles go, while m_folder still exists.
    ~ScreenTest() override {
        Turn(1);
        LoadHelp::LetGoOfAll();
    }

    static void Resize(int width, int height) { engine::Painter::Resize(width, height); }

    // --- layouts ---

    struct Widget {
        const char* key; // "(Button)ok"; without a kind it is not recorded
        Data::List components = {};
        engine::Vector2 place{0};
        std::vector<Widget> inside = {};
    };
    static Data Part(const char* kind) { return Data::Map{{"kind", kind}}; }
    static Data Area(float width, float height) {
        return Data::Map{{"kind", "BoxCollider"}, {"size", Data::List{width, height, 0}}};
    }
    static Data Text(const char* text = "") { return Data::Map{{"kind", "Label"}, {"text", text}}; }
    static Data Picture(const char* atlas) { return Data::Map{{"kind", "Sprite"}, {"atlas", atlas}}; }

    void WriteLayout(const std::string& path, const std::vector<Widget>& widgets) {
        Data::List recorded;
        // Objects also fills the recorded list, so it has to run before the root is put together
        // from both.
        const Data::List children = Objects(widgets, "", recorded);
        const Data root = Data::Map{
            {"name", "root"},
            {"components", Data::List{Part("Panel"), Data::Map{{"kind", "RecordTransform"}, {"list", recorded}}}},
            {"children", children}};
        engine::ByteWriter bytes;
        WriteData(bytes, root);
        Write(path, "template", bytes.Take());
    }
    // Builds the tree and, in the same walk, one flat list of the keyed widgets with their paths.
    // A "(Button)msg_ok" inside "msg" inside "box" is recorded as "box/msg/(Button)msg_ok"; the
    // two outer ones have no kind and only lengthen the path.
    static Data::List Objects(const std::vector<Widget>& widgets, const std::string& above, Data::List& recorded) {
        Data::List objects;
        for (const Widget& widget : widgets) {
            const std::string key = widget.key;
            if (key.starts_with('(')) {
                recorded.push_back(
                    Data::Map{{"type", key.substr(1, key.find(')') - 1)}, {"key", key}, {"object", above + key}});
            }
            objects.push_back(Data::Map{{"name", key},
                                        {"position", Data::List{widget.place.x, widget.place.y, 0}},
                                        {"components", widget.components},
                                        {"children", Objects(widget.inside, above + key + "/", recorded)}});
        }
        return objects;
    }
    void WritePanel(const std::string& name, const std::vector<Widget>& widgets = {}) {
        WriteLayout(UITool::GetPanelRelativePath(name), widgets);
    }
    void WriteComponent(const std::string& name, const std::vector<Widget>& widgets = {}) {
        WriteLayout(UITool::GetComponentRelativePath(name), widgets);
    }
    void Write(const std::string& path, const std::string& kind, engine::Bytes asset) {
        // The asset is named after the file alone, without folders or extension, while the bundle
        // keeps the whole path plus ".android".
        const std::string name = std::filesystem::path(path).stem();
        m_folder.Write(path + ".android", engine::PackBundle({{name, kind, std::move(asset)}}));
    }

    // Further columns as in the panel table.
    static FileStreamElement PanelRow(const char* name, std::vector<std::pair<std::string, Cell>> columns = {}) {
        // Counts on through all tests of the process, so no two rows from here share a key. The
        // first one gets 2.
        static int32_t key = 1;
        columns.insert(columns.end(), {{"Key", ++key}, {"PanelName", std::string(name)}, {"AnchorDot", 8}});
        // Only UIType gives way to the caller's column. Key, PanelName and AnchorDot are added
        // regardless, so a row with another anchor is built with Row directly.
        if (std::ranges::find(columns, "UIType", &std::pair<std::string, Cell>::first) == columns.end()) {
            columns.emplace_back("UIType", 2);
        }
        return Row<PanelHolder>(columns);
    }

    // --- frames ---

    static void Frame(float seconds = engine::Engine::FrameLength) {
        engine::Engine::Frame(seconds);
        LoadHelp::Update();
        BrioCallBackManager::GetInst().Update();
        UIManager::GetInst().Update();
        UIManager::GetInst().LateUpdate();
        while (engine::FileRequest::Outstanding() > 0) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    // Rounds up to whole frames: any time above 0 turns at least one, and 0 turns none.
    static void Turn(float seconds) {
        for (float left = seconds; left > 0; left -= engine::Engine::FrameLength) {
            Frame();
        }
    }
    // Presses a widget where it can be touched, for so long.
    static void Press(const std::string& key, float seconds = 0) {
        const std::optional<engine::Vector2> place = engine::EventCamera::Find(key);
        ASSERT_TRUE(place) << key << " cannot be touched";
        // After an earlier tap the next one may have to wait; without these frames two presses in
        // a row could lose the second.
        while (!engine::Touch::MayTap(*place)) {
            Frame();
        }
        engine::Input::Pointer(0, true, *place);
        Frame();
        Turn(seconds);
        engine::Input::Pointer(0, false, *place);
        Frame();
    }

    const engine::TestFolder m_folder;
};

} // namespace game
