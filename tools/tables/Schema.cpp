/*
 * Turns the columns of a holder into a schema, writes a schema as XML, and reads such XML back to
 * write a C++ row class from it. Types links the spellings of a column type, and both directions
 * search it. ToXml and MyXmlReader agree on the names of elements and attributes, so a change in
 * one needs the same change in the other. The constructor fills a reader; BeginText, ParserClass
 * and EndText then build up one text.
 */
#include "tools/tables/Schema.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/tables/BaseHolder.hpp"

#include <pugixml.hpp>

#include <algorithm>
#include <sstream>

namespace tables {

using engine::Concat;

namespace {

// `schema` is the spelling in XML, in lower case because the reader lowers a type before it
// compares; `code` is the spelling in the row classes.
struct TypeName {
    game::ColumnType type;
    const char* schema;
    const char* code;
};
constexpr TypeName Types[] = {
    {game::ColumnType::Bool, "bool", "bool"},
    {game::ColumnType::Byte, "byte", "uint8_t"},
    {game::ColumnType::Int, "int", "int32_t"},
    {game::ColumnType::Float, "float", "float"},
    {game::ColumnType::String, "string", "std::string"},
    {game::ColumnType::StringList, "stringlist", "StringList"},
    {game::ColumnType::IntList, "intlist", "IntList"},
    {game::ColumnType::FloatList, "floatlist", "FloatList"},
    {game::ColumnType::ByteList, "bytelist", "ByteList"},
    {game::ColumnType::StringListList, "stringlistlist", "StringListList"},
    {game::ColumnType::IntListList, "intlistlist", "IntListList"},
    {game::ColumnType::FloatListList, "floatlistlist", "FloatListList"},
    {game::ColumnType::Vector2, "vector2", "engine::Vector2"},
    {game::ColumnType::Vector3, "vector3", "engine::Vector3"},
    {game::ColumnType::Color, "color", "engine::Color"},
};

} // namespace

Schema SchemaOf(const game::AnyHolder& holder) {
    Schema schema;
    for (const game::Column& column : holder.Columns()) {
        // Every type that a holder's columns use needs a row in Types, as the result of the search
        // is used directly.
        const std::string type = std::ranges::find(Types, column.type, &TypeName::type)->schema;
        // The ending "list" covers lists of lists too: intlistlist gets ";" and ",", intlist and
        // vector2 get ";" alone, and int gets neither.
        const bool hasParts = type.ends_with("list") || type.starts_with("vector") || type == "color";
        // The size before the push serves as the index, so the columns count 0, 1, 2 in the
        // holder's order.
        schema.push_back({.name = std::string(column.name),
                          .index = static_cast<int32_t>(schema.size()),
                          .type = type,
                          .split1 = hasParts ? ";" : "",
                          .split2 = type.ends_with("listlist") ? "," : ""});
    }
    return schema;
}

std::string ToXml(const Schema& schema, const std::string& className) {
    pugi::xml_document document;
    pugi::xml_node table = document.append_child("Struct");
    table.append_attribute("name") = className.c_str();
    for (const XmlData& column : schema) {
        pugi::xml_node param = table.append_child("Param");
        param.append_attribute("name") = column.name.c_str();
        param.append_attribute("index") = column.index;
        param.append_attribute("type") = column.type.c_str();
        param.append_attribute("split1") = column.split1.c_str();
        param.append_attribute("split2") = column.split2.c_str();
        param.append_attribute("desc") = column.desc.c_str();
    }
    std::ostringstream text;
    document.save(text, "  ");
    return text.str();
}

MyXmlReader::MyXmlReader(const std::string& xmlPath, std::string holdClass, Faults& faults)
    : m_holdClass(std::move(holdClass)) {
    pugi::xml_document document;
    // A failed load is noted but does not end the constructor; the walk then runs over whatever
    // tree the load left.
    if (const auto result = document.load_file(xmlPath.c_str()); !result) {
        faults.push_back({xmlPath, 0, result.description()});
    }
    // Elements count at any depth. A second Struct would replace the class name, while its columns
    // would join the same list.
    document.find_node([&](pugi::xml_node node) {
        const std::string_view element = node.name();
        if (element == "Struct") {
            m_className = node.attribute("name").value();
        } else if (element == "Param") {
            const auto index = engine::ParseInt32(node.attribute("index").value());
            XmlData column{.name = engine::Replaced(node.attribute("name").value(), " ", ""),
                           .index = index.value_or(0),
                           .type = engine::ToLower(node.attribute("type").value()),
                           .split1 = node.attribute("split1").value(),
                           .split2 = node.attribute("split2").value(),
                           .desc = node.attribute("desc").value()};
            // The 0 filled in above for an unreadable index goes no further, since such a column
            // is not kept.
            if (!index) {
                faults.push_back({xmlPath, 0, Concat("the index of ", column.name, " is no number")});
            } else if (std::ranges::find(Types, column.type, &TypeName::schema) == std::end(Types)) {
                faults.push_back({xmlPath, 0, Concat(column.name, " has the unknown type \"", column.type, "\"")});
            } else {
                // Only columns with a known type get here, and ParserClass relies on that when it
                // looks the type up again.
                m_xmlList.push_back(std::move(column));
            }
        }
        return false; // go on to the next node
    });
}

// Searches by the index attribute, not by position, because the XML may leave columns out or give
// them in another order. Of two with the same index the first wins. The pointer leads into the
// reader's own list.
const XmlData* MyXmlReader::GetData(int32_t index) const {
    const auto found = std::ranges::find(m_xmlList, index, &XmlData::index);
    return found == m_xmlList.end() ? nullptr : &*found;
}

// Assigns where the later steps append, so a new call starts the text afresh.
void MyXmlReader::BeginText() {
    m_codeText = "#pragma once\n\n#include \"game/tables/BaseHolder.hpp\"\n\nnamespace game {\n\n";
}

// Leaves the struct open for EndText to close. Columns come out in the order of the XML, not by
// index.
void MyXmlReader::ParserClass() {
    m_codeText += Concat("struct ", m_className, " : BaseContent {\n");
    for (const XmlData& column : m_xmlList) {
        if (column.index != 0) { // BaseContent has the id
            const TypeName* const type = std::ranges::find(Types, column.type, &TypeName::schema);
            // An intlist column Drops without a description becomes "COLUMN(IntList, Drops);" with
            // nothing behind it.
            m_codeText += Concat("    COLUMN(", type->code, ", ", column.name, ");",
                                 column.desc.empty() ? "" : " // ", column.desc, "\n");
        }
    }
}

void MyXmlReader::EndText() {
    m_codeText += Concat("};\nclass ", m_holdClass, " : public BaseHolder<", m_className, "> {};\n\n",
                         "} // namespace game\n");
}

} // namespace tables
