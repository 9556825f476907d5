// Shaders, written as engine/render/ShaderSource.hpp tells. Their GLSL files lie beside them or in a folder above.
#include "engine/render/ShaderSource.hpp"
#include "tools/content/SourceKind.hpp"

#include <charconv>

namespace content {

namespace {

const SourceKind shaders("shader", [](Source& source) {
    const auto findProgram = [&](const std::string& name) -> std::optional<std::string> {
        for (Path folder = Path(source.GetPath()).parent_path(); !folder.empty(); folder = folder.parent_path()) {
            if (const std::string file = folder / name; source.Exists(file)) {
                return source.ReadText(file);
            }
        }
        return std::nullopt;
    };
    std::string problem; // "line 12: what is wrong"
    const auto family = engine::ParseShaders(source.ReadText(source.GetPath()), findProgram, problem);
    if (!family) {
        int line = 0;
        std::from_chars(problem.data() + problem.find(' ') + 1, problem.data() + problem.size(), line);
        throw Fault{source.GetPath(), line, problem.substr(problem.find(": ") + 2)};
    }
    source.Add("shader", engine::Shader::Write(*family));
});

} // namespace

} // namespace content
