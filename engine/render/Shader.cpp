/*
 * Keeps shaders findable by name and turns families of them into bytes and back. Each Shader
 * enters itself into Living, which owns nothing, and leaves it when destroyed; Kept holds the
 * references that make built-in and read ones stay. Read goes through ReadSource, which must take
 * the fields in the order in which WriteSource puts them.
 */
#include "engine/render/Shader.hpp"

#include "engine/render/BuiltInShaders.hpp"
#include "engine/render/DeviceProgram.hpp"

#include <unordered_map>

namespace engine {

namespace {

const AssetKind shaders("shader", &Shader::Read);

// By name. Never destroyed: shaders held by static variables end after everything else.
std::unordered_map<std::string, Shader*>& Living() {
    static auto& living = *new std::unordered_map<std::string, Shader*>;
    return living;
}

// Built-in ones and those read from bundles stay, so that they are found by name whoever holds them.
std::vector<Ref<Shader>>& Kept() {
    // The built-in ones fill the front of the list and read ones are appended behind them;
    // LetGoOfRead relies on this order when it cuts the list to their number.
    static std::vector<Ref<Shader>> kept = [] {
        std::vector<Ref<Shader>> builtIn;
        for (Shader::Source& source : BuiltInShaders()) {
            builtIn.push_back(MakeShared<Shader>(std::move(source)));
        }
        return builtIn;
    }();
    return kept;
}

// Enums here count up from 0 without gaps, so one comparison with the last value is enough: a
// blend of 6 fails, as Premultiplied is 5. The word is returned even then; Read discards the
// family once the reader has failed. A value added at an enum's end must also become the limit in
// ReadSource.
template <class T>
T GetWord(ByteReader& bytes, T last) {
    const T word = bytes.Get<T>();
    if (word > last) {
        bytes.Fail();
    }
    return word;
}

Shader::Source ReadSource(ByteReader& bytes) {
    Shader::Source source;
    source.name = bytes.GetText();
    source.queue = bytes.Get<int32_t>();
    source.properties.resize(bytes.GetCount(sizeof(uint32_t)));
    for (Shader::Property& property : source.properties) {
        property.name = bytes.GetText();
        property.kind = GetWord(bytes, Shader::PropertyKind::Texture);
        property.value = bytes.Get<Vector4>();
    }
    source.passes.resize(bytes.GetCount(sizeof(uint32_t)));
    for (Shader::Pass& pass : source.passes) {
        pass.name = bytes.GetText();
        pass.code = bytes.GetText();
        pass.blend = GetWord(bytes, Shader::Blend::Premultiplied);
        pass.cull = GetWord(bytes, Shader::Cull::None);
        pass.depthTest = GetWord(bytes, Shader::DepthTest::Greater);
        pass.depthWrite = bytes.GetBool();
        pass.once = bytes.GetBool();
        pass.with = bytes.GetText();
    }
    return source;
}

void WriteSource(ByteWriter& writer, const Shader::Source& source) {
    writer.PutText(source.name);
    writer.Put(int32_t{source.queue});
    writer.Put(static_cast<uint32_t>(source.properties.size()));
    for (const Shader::Property& property : source.properties) {
        writer.PutText(property.name);
        writer.Put(property.kind);
        writer.Put(property.value);
    }
    writer.Put(static_cast<uint32_t>(source.passes.size()));
    for (const Shader::Pass& pass : source.passes) {
        writer.PutText(pass.name);
        writer.PutText(pass.code);
        writer.Put(pass.blend);
        writer.Put(pass.cull);
        writer.Put(pass.depthTest);
        writer.Put(pass.depthWrite);
        writer.Put(pass.once);
        writer.PutText(pass.with);
    }
}

} // namespace

// m_programs takes its size from m_source, not from the emptied parameter, which works because
// m_source is declared first. A second shader of the same name takes over the entry in Living.
Shader::Shader(Source source) : m_source(std::move(source)), m_programs(m_source.passes.size()) {
    SetName(m_source.name);
    Living()[m_source.name] = this;
}

Shader::~Shader() {
    const auto found = Living().find(m_source.name);
    // The entry may by now belong to a younger shader of the same name, which must stay findable.
    if (found != Living().end() && found->second == this) {
        Living().erase(found);
    }
}

const Shader::Property* Shader::FindProperty(const std::string& name) const {
    for (const Property& property : m_source.properties) {
        if (property.name == name) {
            return &property;
        }
    }
    return nullptr;
}

Ref<Shader> Shader::Find(const std::string& name) {
    // Called for its effect: the first call makes the built-in shaders, which enter themselves
    // into Living.
    Kept();
    const auto found = Living().find(name);
    return found == Living().end() ? nullptr : found->second;
}

Ref<Asset> Shader::Read(ByteReader& bytes, AssetLinks&) {
    std::vector<Source> family(bytes.GetCount(sizeof(uint32_t)));
    for (Source& source : family) {
        source = ReadSource(bytes);
    }
    if (bytes.Failed() || family.empty()) {
        return nullptr;
    }
    // Copied now, because the loop may move the source and its name away.
    const std::string first = family[0].name;
    for (Source& source : family) {
        if (!Find(source.name)) { // several bundles may bring the same one
            Kept().push_back(MakeShared<Shader>(std::move(source)));
        }
    }
    // By name again, since it may be a shader that was there before this asset.
    return Find(first);
}

void Shader::LetGoOfRead() {
    Kept().resize(BuiltInShaders().size());
}

Bytes Shader::Write(const std::vector<Source>& family) {
    ByteWriter writer;
    writer.Put(static_cast<uint32_t>(family.size()));
    for (const Source& source : family) {
        WriteSource(writer, source);
    }
    return writer.Take();
}

} // namespace engine
