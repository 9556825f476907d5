/*
 * Turns the text of a shader file into shader sources, one per "shader" line and one per "also"
 * line. ParseShaders first expands the includes, then hands the Parser one trimmed line after
 * another, and at last lets Take check the result and add the other names. Lines act on what came
 * before them: on the latest shader, and within it on the latest pass. Mistakes are thrown from
 * any depth and end as one message.
 */
#include "engine/render/ShaderSource.hpp"

#include "engine/base/Text.hpp"

#include <iterator>
#include <sstream>
#include <stdexcept>

namespace engine {

namespace {

constexpr int DeepestInclude = 8;

template <class T>
using Words = std::initializer_list<std::pair<std::string_view, T>>;

// One word after "depth" sets both test and write, so the two cannot be chosen apart in the text.
struct DepthState {
    Shader::DepthTest test;
    bool write;
};
const Words<Shader::Blend> Blends = {
    {"none", Shader::Blend::None},         {"alpha", Shader::Blend::Alpha},
    {"add", Shader::Blend::Add},           {"softadd", Shader::Blend::SoftAdd},
    {"multiply", Shader::Blend::Multiply}, {"premultiplied", Shader::Blend::Premultiplied}};
const Words<Shader::Cull> Culls = {
    {"back", Shader::Cull::Back}, {"front", Shader::Cull::Front}, {"none", Shader::Cull::None}};
const Words<DepthState> Depths = {{"write", {Shader::DepthTest::LessEqual, true}},
                                  {"read", {Shader::DepthTest::LessEqual, false}},
                                  {"off", {Shader::DepthTest::Always, false}},
                                  {"behind", {Shader::DepthTest::Greater, false}}};
const Words<Shader::PropertyKind> Kinds = {
    {"float", Shader::PropertyKind::Float},    {"int", Shader::PropertyKind::Int},
    {"color", Shader::PropertyKind::Color},    {"vector", Shader::PropertyKind::Vector},
    {"matrix", Shader::PropertyKind::Matrix4}, {"texture", Shader::PropertyKind::Texture}};

// Points into the table, or is null for a word that is not there. ReadLine uses the null to go on
// trying other words, where Choose throws.
template <class T>
const T* Find(const Words<T>& words, const std::string& word) {
    for (const auto& [name, value] : words) {
        if (name == word) {
            return &value;
        }
    }
    return nullptr;
}

template <class T>
const T& Choose(const Words<T>& words, const std::string& word) {
    const T* const found = Find(words, word);
    return found ? *found : throw std::runtime_error("unknown word \"" + word + "\"");
}

// The text with all that it includes.
std::string Expanded(std::string_view text, const ShaderFiles& files, int depth = 0) {
    constexpr std::string_view Include = "#include \"";
    std::string whole;
    for (const std::string_view line : Split(text, '\n')) {
        if (!line.starts_with(Include)) {
            whole.append(line).append("\n");
            continue;
        }
        // What stands between the opening quote and the last one: in #include "common.glsl" the
        // name starts at 10 and the last quote is at 21, which leaves 11 letters.
        const std::string name(line.substr(Include.size(), line.rfind('"') - Include.size()));
        // The limit is what ends a circle of includes: text at depths 0 to 7 may include, text at
        // depth 8 may not.
        const std::optional<std::string> included = depth < DeepestInclude ? files(name) : std::nullopt;
        if (!included) {
            throw std::runtime_error("there is no file \"" + name + "\", or it includes itself");
        }
        whole += Expanded(*included, files, depth + 1);
    }
    return whole;
}

// One walk over the text. What is wrong is thrown, and caught in ParseShaders.
class Parser {
public:
    explicit Parser(const ShaderFiles& files) : m_files(files) {}

    // Expects a trimmed line, since names are cut off right behind the first word. Empty lines and
    // those that begin with # are passed over.
    void ReadLine(const std::string& line) {
        std::istringstream stream(line);
        m_words.assign(std::istream_iterator<std::string>(stream), {});
        const std::string word = Word(0);
        if (word.empty() || word.starts_with('#')) {
            return;
        }
        if (word == "shader") {
            // Starts as a copy of all that stood above the first shader: "queue 3000" up there
            // gives every shader of the file that queue until it sets its own.
            m_family.push_back(m_common);
            // The rest of the line rather than Word(1), because names such as "Unlit/Transparent
            // Colored" contain spaces.
            m_family.back().name = Trimmed(line.substr(word.size()));
        } else if (word == "also") {
            // Only the place is noted. The copy is made in Take, so that it also has the
            // properties and passes that follow this line, and a place stays valid while the
            // family grows.
            m_others.emplace_back(m_family.size() - 1, Trimmed(line.substr(word.size())));
        } else if (const Shader::PropertyKind* const kind = Find(Kinds, word)) {
            Current().properties.push_back({Word(1), *kind, ReadValue()});
        } else if (word == "queue") {
            Current().queue = static_cast<int>(Number(1));
        } else if (word == "pass") {
            Current().passes.push_back({.name = Word(1)});
        } else if (word == "blend") {
            Pass().blend = Choose(Blends, Word(1));
        } else if (word == "cull") {
            Pass().cull = Choose(Culls, Word(1));
        } else if (word == "depth") {
            const DepthState state = Choose(Depths, Word(1));
            Pass().depthTest = state.test;
            Pass().depthWrite = state.write;
        } else if (word == "once") {
            Pass().once = true;
        } else if (word == "with") {
            Pass().with = Word(1);
        } else if (word == "program") {
            Pass().code = ReadProgram();
        } else {
            throw std::runtime_error("unknown word \"" + word + "\"");
        }
    }

    std::vector<Shader::Source> Take() {
        // Checked before other names are added, so their copies are of complete shaders. A text
        // without any shader passes and gives an empty list.
        for (const Shader::Source& shader : m_family) {
            if (shader.name.empty() || shader.passes.empty()) {
                throw std::runtime_error("shader \"" + shader.name + "\" has no name or no pass");
            }
        }
        for (const auto& [place, name] : m_others) {
            // Copies go to the end and leave the noted places as they were. An "also" above the
            // first shader has a place outside the family, and at() throws.
            m_family.push_back(m_family.at(place));
            m_family.back().name = name;
        }
        return std::move(m_family);
    }

private:
    // Empty beyond the end of the line, so callers need not count words: Number makes 0 of it, and
    // Choose rejects it.
    std::string Word(size_t place) const { return place < m_words.size() ? m_words[place] : std::string(); }
    float Number(size_t place) const { return std::strtof(Word(place).c_str(), nullptr); }
    // "float _Cutoff 0.5" gives 0.5, 0, 0, 0, as absent numbers are 0. "white" and "black" are
    // both opaque.
    Vector4 ReadValue() const {
        if (Word(2) == "white" || Word(2) == "black") {
            return Vector4(Vector3(Word(2) == "white" ? 1 : 0), 1);
        }
        return {Number(2), Number(3), Number(4), Number(5)};
    }

    Shader::Source& Current() { return m_family.empty() ? m_common : m_family.back(); }
    Shader::Pass& Pass() {
        if (Current().passes.empty()) {
            throw std::runtime_error("this belongs below a pass");
        }
        return Current().passes.back();
    }

    // Words behind the file's name become defines ahead of its code: "program toon.glsl FOG" gives
    // "#define FOG" and then the file. Going through Expanded resolves the includes of the file
    // too.
    std::string ReadProgram() const {
        std::string defines;
        for (size_t i = 2; i < m_words.size(); ++i) {
            defines += "#define " + m_words[i] + "\n";
        }
        return defines + Expanded("#include \"" + Word(1) + "\"", m_files);
    }
    // Not a copy: the files must outlive the parser.
    const ShaderFiles& m_files;
    std::vector<std::string> m_words; // of the line
    Shader::Source m_common;
    std::vector<Shader::Source> m_family;
    std::vector<std::pair<size_t, std::string>> m_others; // more names for shaders of the family
};

} // namespace

std::optional<std::vector<Shader::Source>> ParseShaders(std::string_view text, const ShaderFiles& files,
                                                        std::string& problem) {
    Parser parser(files);
    int number = 0;
    try {
        const std::string whole = Expanded(text, files);
        for (const std::string_view line : Split(whole, '\n')) {
            // Counts lines of the expanded text, so those of included files count as well. It is
            // still 0 while includes are expanded, and such problems are reported without a line;
            // what Take finds carries the last one.
            ++number;
            parser.ReadLine(std::string(Trimmed(line)));
        }
        return parser.Take();
    } catch (const std::exception& error) {
        problem = number > 0 ? Concat("line ", number, ": ", error.what()) : error.what();
        return std::nullopt;
    }
}

} // namespace engine
