/*
 * Finds the known name that is most like a mistyped one, by an edit distance counted row by row,
 * and words it as a question for the end of a fault.
 */
#include "tools/tables/Words.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>

namespace tables {

namespace {

// So many letters are wrong, missing, too many or swapped with their neighbour.
size_t CountTypos(std::string_view left, std::string_view right) {
    std::vector<size_t> last, before(right.size() + 1), now(right.size() + 1);
    for (size_t j = 0; j <= right.size(); ++j) {
        before[j] = j;
    }
    for (size_t i = 1; i <= left.size(); ++i) {
        now[0] = i;
        for (size_t j = 1; j <= right.size(); ++j) {
            now[j] = std::min({before[j] + 1, now[j - 1] + 1, before[j - 1] + (left[i - 1] != right[j - 1])});
            if (i > 1 && j > 1 && left[i - 1] == right[j - 2] && left[i - 2] == right[j - 1]) {
                now[j] = std::min(now[j], last[j - 2] + 1);
            }
        }
        // Moves the rows on by one: last is needed for swapped neighbours, which look two rows
        // back. now is copied, not moved, and so keeps its length.
        last = std::exchange(before, now);
    }
    return before.back();
}

} // namespace

std::string Guess(std::string_view name, const Names& known) {
    const std::string* nearest = nullptr;
    // The most typos allowed: 1 up to 7 letters, 2 from 8 to 15.
    size_t fewest = name.size() / 8 + 1;
    for (const std::string& each : known) {
        const size_t typos = CountTypos(name, each);
        // Exactly that many will do for the first find; later ones must be better.
        if (typos < fewest || (!nearest && typos == fewest)) {
            nearest = &each;
            fewest = typos;
        }
    }
    return nearest ? engine::Concat("; do you mean ", *nearest, "?") : std::string();
}

} // namespace tables
