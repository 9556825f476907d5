/*
 * Reads the table of places and matches the paths of sources against it. ReadPlaces turns each
 * line into a Place or a fault. PartOf then tells which part of a path a place takes, and Star
 * cuts out of that part what the star stands for, so Star must be given what PartOf returned.
 */
#include "tools/content/Places.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>
#include <iterator>
#include <sstream>

namespace content {

std::string Place::PartOf(const std::string& sourceFile) const {
    const size_t star = source.find('*');
    const std::string_view before = std::string_view(source).substr(0, star);
    const std::string_view behind = star == std::string::npos ? "" : std::string_view(source).substr(star + 1);
    const auto fits = [&](const std::string& path) {
        return star == std::string::npos ? path == source
                                         : path.size() > before.size() + behind.size() && path.starts_with(before) &&
                                               path.ends_with(behind);
    };
    if (!IsFolder()) {
        return fits(sourceFile) ? sourceFile : std::string();
    }
    for (size_t end = sourceFile.find('/'); end != std::string::npos; end = sourceFile.find('/', end + 1)) {
        std::string folder = sourceFile.substr(0, end + 1);
        if (fits(folder)) {
            return folder;
        }
    }
    return {};
}

std::string Place::Star(const std::string& part) const {
    const size_t star = source.find('*');
    if (star == std::string::npos) {
        return {};
    }
    const size_t behind = source.size() - star - 1;
    std::string text = part.substr(star, part.size() - star - behind);
    const size_t ending = text.rfind('.');
    // Only a star at the very end takes in the file's ending, so only there is it cut off:
    // "a/b.png" becomes "a/b". A dot in a folder's name is no ending, so "v1.2/moth" stays whole.
    if (behind == 0 && ending != std::string::npos && text.find('/', ending) == std::string::npos) {
        text.erase(ending);
    }
    return text;
}

std::vector<Place> ReadPlaces(const std::string& text, const std::string& file, std::vector<Fault>& faults) {
    std::vector<Place> places;
    int number = 0;
    for (const std::string_view line : engine::Split(text, '\n')) {
        // Empty lines and remarks count too, so that faults name the right line.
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
            // An option without "=" gets an empty value; that it is there is what counts. If one
            // is given twice, the last holds.
            const size_t equals = words[i].find('=');
            place.options[words[i].substr(0, equals)] =
                equals == std::string::npos ? std::string() : words[i].substr(equals + 1);
        }
        places.push_back(std::move(place));
    }
    return places;
}

} // namespace content
