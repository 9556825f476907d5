// How one kind of source becomes assets. A new kind is one new file in this folder:
//
//     const SourceKind texts("text", [](Source& source) { source.Add("text", source.Read()); });
//
// content/places.txt says which sources are of which kind. They are built side by side, so a kind keeps nothing from one
// source to the next.
#pragma once

#include "engine/assets/Bundle.hpp"

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace content {

using Path = std::filesystem::path;

// What is wrong, and where: shown as "file:line: text".
struct Fault {
    std::string file; // below the source folder
    int line = 0;     // 0: the file as a whole
    std::string text;
};

class Source {
public:
    using Options = std::map<std::string, std::string>;
    Source(Path root, std::string path, std::vector<std::string> files, std::string name, Options options,
           Path workshop = {});

    // --- what there is ---
    const std::string& GetPath() const { return m_path; }              // of a file or a folder, below the source folder
    const std::vector<std::string>& Files() const { return m_files; } // the file itself, or all in the folder, by name
    const std::string& Name() const { return m_name; }                // of the asset that the game asks for
    bool Has(const std::string& option) const { return m_options.contains(option); }
    std::string Option(const std::string& option, std::string otherwise = {}) const; // "option=value" in places.txt
    float Number(const std::string& option, float otherwise) const;

    // --- reading; whatever was read, also other sources' files, builds this source again when it changes ---
    engine::Bytes Read(const std::string& file);
    engine::Bytes Read() { return Read(m_path); }
    std::string ReadText(const std::string& file); // UTF-8, without a byte-order mark
    bool Exists(const std::string& file);
    Path FullPath(const std::string& file); // for other programs
    const Path& Workshop() const { return m_workshop; } // a folder for what is worth keeping until the next build

    // --- answers ---
    void Add(std::string kind, engine::Bytes bytes) { Add(m_name, std::move(kind), std::move(bytes)); }
    // More assets in the same bundle. The same one again changes nothing.
    void Add(std::string name, std::string kind, engine::Bytes bytes);
    // A source with faults makes nothing. What ends the work at once may also be thrown, as a Fault or any exception.
    void Blame(std::string file, int line, std::string text);
    void Tell(std::string text) { m_news.push_back(std::move(text)); }  // looks wrong, but is built as it is
    void Note(std::string text) { m_notes.push_back(std::move(text)); } // worth knowing, and nothing is wrong

private:
    friend class Builder;
    Path m_root;
    Path m_workshop;
    std::string m_path;
    std::vector<std::string> m_files;
    std::string m_name;
    Options m_options;
    std::vector<std::string> m_read;
    std::vector<engine::PackedAsset> m_assets;
    std::vector<Fault> m_faults;
    std::vector<std::string> m_news;
    std::vector<std::string> m_notes;
};

class SourceKind {
public:
    using Build = void (*)(Source& source);
    SourceKind(const char* name, Build build);
    static Build Find(const std::string& name); // nullptr when there is none
};

} // namespace content
