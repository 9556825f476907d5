// What the game asks of the system it runs on.
#pragma once

#include <string>

namespace engine::Platform {

// The game's rules branch on it, so it is a start-up setting and not what the machine really is.
enum class Kind { Phone, Other };
Kind GetKind();
void SetKind(Kind kind);

std::string SystemLanguage(); // "zh_CN", "en_GB", …; empty when the system does not say

// Ends the program at the end of this frame, through the normal quit.
void RequestQuit(int exitCode = 0);
bool QuitRequested();
int ExitCode(); // the first one that is not 0

void Reset(); // as at the start

} // namespace engine::Platform
