// Small things that the whole game shares. Higher floors add theirs in headers of their own.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Text.hpp"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Object;
}

namespace game {
struct ActionContent;
struct PlayerContent;
} // namespace game

namespace game::Common {

// --- time scale: how fast game time runs ---

inline float BaseTimeScale = 1; // 2 in a battle at double speed
inline float CopyTimeScale = 1; // of the clock that TimerEx counts

float TimeScale();
void SetTimeScale(float factor); // on top of BaseTimeScale

// --- texts of the text table, in the player's language; empty where there is none ---

std::string GetText(int32_t id, bool lineBreaks = true); // without line breaks they become blanks
// Every "%s" replaced by the next argument; those left over disappear.
std::string GetTextS(int32_t id, const std::vector<std::string>& args);
template <class... Parts>
std::string GetTextS(int32_t id, const Parts&... parts) {
    return GetTextS(id, std::vector<std::string>{engine::ToText(parts)...});
}

std::string TimeToString(int32_t seconds); // "01:02:05"; hours of 100 and more in full

// --- names and colours; outside their tables white and the empty text ---

engine::Color GetQualityColor(uint8_t quality);
std::string GetColorName(uint8_t quality);
std::string GetColorString(engine::Color color); // "6ddb4f", for colour tags in labels
std::string GetPhyleString(int32_t race);        // ePhyleType; in the race's colour
std::string GetAttrString(int32_t attribute);    // eTechAttr
// What a row of the passive attributes gives, a line for each: "Strength + 30".
std::vector<std::string> GetTechStr(int32_t techID);

uint8_t GetJobType(const PlayerContent& hero); // eJobType

// --- what an action plays: drawn anew at each call ---

std::vector<int32_t> GetSounds(const ActionContent& action);
int32_t GetRandomEffect(const ActionContent& action); // 0 when it has none
std::vector<int32_t> GetPlayEffects(const ActionContent& action);

// --- scene objects and folders ---

void SetObjectAlllayer(engine::Object& object, int layer); // and everything below it

void CreatePath(const std::string& path); // a last piece with an extension is a file, and not made
// Deletes a folder with all it holds; links are not followed. True when it is gone. Works only below the folder of the
// player's data.
bool ClearDirectory(const std::string& path);

} // namespace game::Common
