// Which sources are of which kind, and where their files go: content/places.txt, one line each.
//
//     # source               kind      file the game asks for              options
//     pictures/items/*       texture   resources/…/itemicon/*.tex          scale=2
//
// The star stands for the same text on both sides, without the source's ending; it may hold folders.
//   A source that ends in "/" is a whole folder.
//   A file without a star takes all that lead to it, each under its own name.
//   A folder without a star that leads to files with one makes as many as it likes, each with one asset.
// Every line that fits holds, so one picture can be an icon and a part of an atlas. The kind "-" is for files that only
// other sources read.
#pragma once

#include "tools/content/SourceKind.hpp"

namespace content {

struct Place {
    std::string source;
    std::string kind;
    std::string file;
    Source::Options options;

    bool IsFolder() const { return source.ends_with('/'); }
    // What the line takes of the file: the file itself, a folder around it with its "/", or nothing.
    std::string PartOf(const std::string& sourceFile) const;
    std::string Star(const std::string& part) const; // the text that the star stands for; empty without one
};

// Lines that cannot be read are named in `faults` and left out.
std::vector<Place> ReadPlaces(const std::string& text, const std::string& file, std::vector<Fault>& faults);

} // namespace content
