// The words that tables may use.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace tables {

using Names = std::set<std::string, std::less<>>;

// "; do you mean attack1?" when one of them is like the name, else nothing.
std::string Guess(std::string_view name, const Names& known);

// --- the values of enumerations, with their names as the compiler spells them ---

struct Word {
    int32_t value;
    std::string_view name;
};
using Words = std::vector<Word>;

// Empty when the enumeration has no such value: that is spelled "Value = (game::eSkillType::Value)9".
template <auto Value>
constexpr std::string_view Spelled() {
    std::string_view text = __PRETTY_FUNCTION__; // "… [with auto Value = game::eSkillType::GrabType; …]"
    text.remove_prefix(text.find("Value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.starts_with('(') ? std::string_view() : text.substr(text.rfind(':') + 1);
}

constexpr int32_t BlockSize = 64;

template <class Enum, int32_t First, int32_t... Steps>
void AddBlock(Words& words, std::integer_sequence<int32_t, Steps...>) {
    for (const Word& word : {Word{First + Steps, Spelled<static_cast<Enum>(First + Steps)>()}...}) {
        if (!word.name.empty()) {
            words.push_back(word);
        }
    }
}

// Finds those from 0 to 63, or in blocks as long that begin elsewhere.
template <class Enum, int32_t... Firsts>
Words WordsOf() {
    constexpr std::make_integer_sequence<int32_t, BlockSize> steps;
    Words words;
    if constexpr (sizeof...(Firsts) == 0) {
        AddBlock<Enum, 0>(words, steps);
    } else {
        (AddBlock<Enum, Firsts>(words, steps), ...);
    }
    return words;
}

} // namespace tables
