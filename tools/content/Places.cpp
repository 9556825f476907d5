#include "tools/content/Places.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>
#include <iterator>
#include <sstream>

namespace content {

std::optional<std::string> Place::Match(const std::string& path) const {
    const size_t star = source.find('*');
    if (star == std::string::npos) {
        return path == source ? std::optional(std::string()) : std::nullopt;
    }
    const std::string_view before = std::string_view(source).substr(0, star);
    const std::string_view behind = std::string_view(source).substr(star + 1);
    if (path.size() <= before.size() + behind.size() || !path.starts_with(before) || !path.ends_with(behind)) {
        return std::nullopt;
    }
    std::string text = path.substr(before.size(), path.size() - before.size() - behind.size());
    const size_t ending = text.rfind('.');
    if (behind.empty() && ending != std::string::npos && text.find('/', ending) == std::string::npos) {
        text.erase(ending);
    }
    return text;
}

std::vector<Place> ReadPlaces(const std::string& text, const std::string& file, std::vector<Fault>& faults) {
    std::vector<Place> places;
    int number = 0;
    for (const std::string_view line : engine::Split(text, '\n')) {
        ++number;
        std::istringstream stream{std::string(line)};
        const std::vector<std::string> words(std::istream_iterator<std::string>(stream), {});
        if (words.empty() || words[0].starts_with('#')) {
            continue;
        }
        const auto stars = [](const std::string& word) { return std::count(word.begin(), word.end(), '*'); };
        if (words.size() < 2 || (words[1] != "-" && words.size() < 3) || stars(words[0]) > 1 ||
            (words.size() > 2 && stars(words[2]) > 1)) {
            faults.push_back({file, number, "should be: source, kind, file, options; with at most one star each"});
            continue;
        }
        if (words[1] != "-" && !SourceKind::Find(words[1])) {
            faults.push_back({file, number, "there is no kind \"" + words[1] + "\""});
            continue;
        }
        Place place{words[0], words[1], words.size() > 2 ? words[2] : std::string(), {}};
        for (size_t i = 3; i < words.size(); ++i) {
            const size_t equals = words[i].find('=');
            place.options[words[i].substr(0, equals)] =
                equals == std::string::npos ? std::string() : words[i].substr(equals + 1);
        }
        places.push_back(std::move(place));
    }
    return places;
}

} // namespace content
