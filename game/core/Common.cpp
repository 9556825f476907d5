/*
 * Collects helpers for time scale, texts, object layers and folders. GetTextS builds on GetText,
 * and that on RawText, which looks up the column for the current language. ClearDirectory deletes
 * only what Place and IsInside show to lie below the folder of the player's data.
 */
#include "game/core/Common.hpp"

#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/texts/StrHelper.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"

#include <filesystem>

namespace game::Common {

namespace fs = std::filesystem;

namespace {

std::string RawText(int32_t id) {
    // Indexed by the value of eLanguageType, so the order must match that enum. None and values
    // past the end have no column and give an empty text.
    constexpr std::string GUITextContent::*Columns[] = {
        nullptr, // eLanguageType::None
        &GUITextContent::SimpleChinese,
        &GUITextContent::TraditionalChinese,
        &GUITextContent::English,
        &GUITextContent::YinDu,
        &GUITextContent::TaiGuo,
        &GUITextContent::HanGuo,
        &GUITextContent::YueNan,
    };
    const GUITextContent* const row = HolderManager::m_GUITextHolder.GetStaticInfo(id);
    const size_t language = static_cast<size_t>(CGameConfig::GetInst().LanguageType());
    const auto column = language < std::size(Columns) ? Columns[language] : nullptr;
    if (!row || !column) {
        return {};
    }
    return (row->*column).empty() ? row->English : row->*column; // until somebody has translated it
}

// Where a path leads once every link on the way has been followed, but not one at its end.
fs::path Place(const fs::path& path) {
    // The empty part adds a closing separator that parent_path takes off again, so "a/b" and
    // "a/b/" come out alike. Only the parent is resolved: a link at the end stays itself, and
    // deleting it leaves its target alone.
    const fs::path whole = fs::absolute(path / "").lexically_normal().parent_path();
    return fs::weakly_canonical(whole.parent_path()) / whole.filename();
}

bool IsInside(const fs::path& path, const fs::path& folder) {
    // Compares whole path elements, so "/data2" is not inside "/data". Something must be left of
    // the path, so a folder is not inside itself.
    const auto [inFolder, inPath] = std::ranges::mismatch(folder, path);
    return inFolder == folder.end() && inPath != path.end();
}

} // namespace

float TimeScale() {
    return engine::Clock::TimeScale();
}

void SetTimeScale(float factor) {
    // TimeScale returns the engine's value, which already contains BaseTimeScale, and not the
    // factor given here.
    engine::Clock::SetTimeScale(BaseTimeScale * factor);
}

std::string GetText(int32_t id, bool lineBreaks) {
    return engine::Replaced(RawText(id), "@", lineBreaks ? "\n" : " ");
}

std::string GetTextS(int32_t id, const std::vector<std::string>& args) {
    constexpr std::string_view Slot = "%s";
    std::string text = GetText(id);
    size_t slot = text.find(Slot);
    if (slot == std::string::npos) {
        return text;
    }

    // Texts are cut and joined: a formatter would trust what stands in the table.
    std::string filled;
    size_t begin = 0;
    size_t used = 0;
    for (; slot != std::string::npos; slot = text.find(Slot, begin)) {
        // "%s of %s" with 3, 10 and x becomes "3 of 10x", and a fourth argument is only logged.
        // Slots without an argument turn out empty.
        filled.append(text, begin, slot - begin);
        if (used < args.size()) {
            filled += args[used++];
        }
        begin = slot + Slot.size();
    }
    filled.append(text, begin);
    if (used < args.size()) {
        filled += args[used++]; // one more than there are slots stands at the end
    }
    for (; used < args.size(); ++used) {
        MyLog::LogError("Args lenght more than split string!");
    }
    return filled;
}

std::string TimeToString(int32_t seconds) {
    return StrHelper::SecondTohms(seconds);
}

void SetObjectAlllayer(engine::Object& object, int layer) {
    object.SetLayer(layer);
    for (const auto& child : object.Children()) {
        SetObjectAlllayer(*child, layer);
    }
}

void CreatePath(const std::string& path) {
    const fs::path whole = engine::Replaced(path, "\\", "/");
    std::error_code failed;
    // A name with an extension is taken for a file, so "a/b/c.txt" creates only "a/b". Failures
    // end in the error code and are not reported.
    fs::create_directories(whole.has_extension() ? whole.parent_path() : whole, failed);
}

bool ClearDirectory(const std::string& path) {
    try {
        const std::string& data = engine::Folders::Persistent();
        // The data folder itself is refused as well: "save/.." below it is reduced to that folder
        // before the comparison. What passes is removed together with its own folder, not just
        // emptied.
        if (path.empty() || data.empty() || !IsInside(Place(path), Place(data))) {
            MyLog::LogError(engine::Concat("Common::ClearDirectory: not a folder of the player's data: ", path));
            return false;
        }
        fs::remove_all(Place(path));
        return true;
    } catch (const fs::filesystem_error& failure) {
        MyLog::LogError(engine::Concat("Common::ClearDirectory: ", failure.what()));
        return false;
    }
}

} // namespace game::Common
