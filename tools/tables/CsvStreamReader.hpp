// Table sources: one record per line, cells separated by tabs. A cell in double quotes may hold tabs, line breaks and
// doubled quotes. The first record is the header: it names the columns and says how many cells every record has.
#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace CSV {

enum class Encoding { Utf16LittleEndian, Utf16BigEndian, Utf8 };

using Record = std::vector<std::string>; // the texts of its cells, in UTF-8

class CsvStreamReader {
public:
    CsvStreamReader() = default;
    // A byte-order mark at the start of the file wins over the encoding.
    explicit CsvStreamReader(std::string fileName, Encoding encoding = Encoding::Utf16LittleEndian);

    // Appends the file's records up to its end or to a line that starts with a tab. Whatever is odd goes to Problems()
    // with its line; a record with too few cells is filled up with empty ones. False when the file cannot be read or
    // ends inside a quoted cell: the records before stay.
    bool LoadCsvFile();
    struct Problem {
        size_t line; // counted from 1
        std::string text;
    };
    const std::vector<Problem>& Problems() const { return m_problems; }

    const std::vector<Record>& GetRowList() const { return m_rows; } // the header first
    size_t LineOf(size_t record) const { return m_lines[record]; }   // where the record starts, counted from 1

    // Counted from 1, the header being row 1. A place outside the table throws std::out_of_range; a cell that only its
    // own record lacks is empty.
    const std::string& Item(int row, int col) const;
    int RowCount() const { return static_cast<int>(m_rows.size()); }
    int ColCount() const; // of the longest record
    // Throw the same when the table has fewer rows or columns; -1 asks for nothing.
    void CheckMaxRowValid(int maxRow) const;
    void CheckMaxColValid(int maxCol) const;

private:
    void AddNewDataLine(const std::string& text, size_t line);

    std::string m_fileName;
    Encoding m_encoding = Encoding::Utf16LittleEndian;
    size_t m_columns = 0; // of the header that was read last
    std::vector<Record> m_rows;
    std::vector<size_t> m_lines;
    std::vector<Problem> m_problems;
};

} // namespace CSV
