/*
 * Keeps the table of kinds and does the work of a Source during its build. Each SourceKind enters
 * its function in the table under a name, and Find gets it back. A Source given to such a function
 * reads files below its root, remembers each path it was asked for, and gathers assets and faults.
 */
#include "tools/content/SourceKind.hpp"

#include "engine/base/Text.hpp"
#include "tools/content/Files.hpp"

#include <algorithm>
#include <charconv>
#include <unordered_map>

namespace content {

namespace {

std::unordered_map<std::string, SourceKind::Build>& Kinds() {
    // Made at the first call, so kinds that are globals in other files can enter themselves before
    // main, in whatever order those files are initialized.
    static std::unordered_map<std::string, SourceKind::Build> kinds;
    return kinds;
}

} // namespace

SourceKind::SourceKind(const char* name, Build build) {
    // If a name is entered twice, the first function stays.
    Kinds().emplace(name, build);
}

SourceKind::Build SourceKind::Find(const std::string& name) {
    const auto found = Kinds().find(name);
    return found == Kinds().end() ? nullptr : found->second;
}

Source::Source(Path root, std::string path, std::vector<std::string> files, std::string name, Options options,
               Path workshop)
    : m_root(std::move(root)), m_workshop(std::move(workshop)), m_path(std::move(path)), m_files(std::move(files)),
      m_name(std::move(name)), m_options(std::move(options)) {}

std::string Source::Option(const std::string& option, std::string otherwise) const {
    const auto found = m_options.find(option);
    return found == m_options.end() ? otherwise : found->second;
}

float Source::Number(const std::string& option, float otherwise) const {
    const std::string text = Option(option);
    // Writes to `otherwise` only if the text starts with a number, so a missing, empty or wordy
    // option leaves the default in place. "2x" gives 2.
    std::from_chars(text.data(), text.data() + text.size(), otherwise);
    return otherwise;
}

Path Source::FullPath(const std::string& file) {
    // Noted before anything is opened, so a file that was looked for and not found is remembered
    // as well.
    m_read.push_back(file);
    return m_root / file;
}

bool Source::Exists(const std::string& file) {
    return std::filesystem::is_regular_file(FullPath(file));
}

engine::Bytes Source::Read(const std::string& file) {
    engine::Bytes bytes;
    if (!ReadFile(FullPath(file), bytes)) {
        throw Fault{file, 0, "cannot be read"};
    }
    return bytes;
}

std::string Source::ReadText(const std::string& file) {
    const engine::Bytes bytes = Read(file);
    std::string text(bytes.begin(), bytes.end());
    if (text.starts_with("\xEF\xBB\xBF")) {
        text.erase(0, 3);
    }
    int line = 1;
    // Goes line by line only to name the line in the fault. Cutting at line breaks is harmless, as
    // that byte is never part of a longer UTF-8 character.
    for (const std::string_view piece : engine::Split(text, '\n')) {
        if (!engine::IsValidUtf8(piece)) {
            throw Fault{file, line, "is not UTF-8"};
        }
        ++line;
    }
    return text;
}

void Source::Add(std::string name, std::string kind, engine::Bytes bytes) {
    const auto same = std::ranges::find(m_assets, name, &engine::PackedAsset::name);
    if (same != m_assets.end()) {
        // Blame only notes the fault and the first asset stays, so the build goes on and can find
        // more.
        if (same->kind != kind || same->bytes != bytes) {
            Blame(m_path, 0, engine::Concat("makes two different assets with the name ", name));
        }
        return;
    }
    m_assets.push_back({std::move(name), std::move(kind), std::move(bytes)});
}

void Source::Blame(std::string file, int line, std::string text) {
    m_faults.push_back({std::move(file), line, std::move(text)});
}

} // namespace content
