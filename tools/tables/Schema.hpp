// What the cells of a table's sources hold. It follows from the columns of the row class; other programs get it, and
// give theirs, as XML.
#pragma once

#include "tools/content/SourceKind.hpp"

#include <cstdint>
#include <string>
#include <vector>

namespace game {
class AnyHolder;
} // namespace game

namespace tables {

using Faults = std::vector<content::Fault>;

struct XmlData {
    std::string name;
    int32_t index = 0; // which cell of a record, from 0
    std::string type;  // one of the fifteen column types: "int", "stringlistlist", …
    // Every character separates. The first set: the items of a list, the lists of a list of lists, the parts of a
    // vector or colour. The second set: the items of an inner list.
    std::string split1;
    std::string split2;
    std::string desc;
};
using Schema = std::vector<XmlData>;

// The columns in their order, with ";" between items and "," inside them.
Schema SchemaOf(const game::AnyHolder& holder);
std::string ToXml(const Schema& schema, const std::string& className);

class MyXmlReader {
public:
    // Reads the file at once. What is wrong in it is named in `faults` and left out.
    MyXmlReader(const std::string& xmlPath, std::string holdClass, Faults& faults);

    const Schema& XmlList() const { return m_xmlList; }
    const XmlData* GetData(int32_t index) const; // nullptr when no column has it

    // Writes the table's row class and holder as they stand in game/tables, step by step in this order.
    void BeginText();
    void ParserClass();
    void EndText();
    const std::string& CodeText() const { return m_codeText; }

private:
    Schema m_xmlList;
    std::string m_className;
    std::string m_holdClass;
    std::string m_codeText;
};

} // namespace tables
