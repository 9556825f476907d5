/*
 * Parses JSON text and copies it into the engine's own tree of values, so that the JSON library
 * stays inside this file. A syntax error becomes a Fault with its line.
 */
#include "tools/content/Json.hpp"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace content {

namespace {

using Json = nlohmann::ordered_json;
using engine::Data;

Data ToData(const Json& json) {
    switch (json.type()) {
    case Json::value_t::boolean: return json.get<bool>();
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned: return json.get<int64_t>();
    case Json::value_t::number_float: return json.get<double>();
    case Json::value_t::string: return json.get<std::string>();
    case Json::value_t::array: {
        Data::List list;
        std::transform(json.begin(), json.end(), std::back_inserter(list), ToData);
        return list;
    }
    case Json::value_t::object: {
        Data::Map map;
        // The ordered kind of JSON keeps the keys as they were written, and so does the map.
        for (const auto& [key, value] : json.items()) {
            map.emplace_back(key, ToData(value));
        }
        return map;
    }
    default: return {};
    }
}

} // namespace

Data ReadJson(Source& source, const std::string& file) {
    return ParseJson(source.ReadText(file), file);
}

Data ParseJson(std::string_view text, const std::string& file) {
    try {
        // The last two arguments make the parser throw on errors and skip comments.
        return ToData(Json::parse(text, nullptr, true, true));
    } catch (const Json::parse_error& error) {
        const auto end = text.begin() + static_cast<std::ptrdiff_t>(std::min(error.byte, text.size()));
        const std::string what = error.what(); // "[json…] parse error at line 1, column 2: what is wrong"
        throw Fault{file, 1 + static_cast<int>(std::count(text.begin(), end, '\n')), what.substr(what.find(": ") + 2)};
    }
}

} // namespace content
