// The week of presents for coming back. One can be taken a day; whoever stays away finds it where he left off.
#pragma once

namespace game::SignInCalendar {

void Update(); // moves on once a new day has begun and the last present was taken; may be called at any time
void Take();   // marks today's present as taken

} // namespace game::SignInCalendar
