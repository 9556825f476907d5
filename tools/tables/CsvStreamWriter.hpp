// Writes table sources that CsvStreamReader reads back cell for cell.
#pragma once

#include "tools/tables/CsvStreamReader.hpp"

namespace CSV {

class CsvStreamWriter {
public:
    CsvStreamWriter() = default;
    explicit CsvStreamWriter(std::string fileName, Encoding encoding = Encoding::Utf16LittleEndian);

    // Counted from 1; records and cells before it are added empty. A place below 1 throws std::out_of_range.
    void SetItem(int row, int col, std::string value);
    const std::vector<Record>& GetRowList() const { return m_rows; }

    // With a byte-order mark. False when it could not be written; an older file is whole until the new one is. Throws
    // std::invalid_argument without a file name.
    bool Save() const;

private:
    std::string m_fileName;
    Encoding m_encoding = Encoding::Utf16LittleEndian;
    std::vector<Record> m_rows;
};

} // namespace CSV
