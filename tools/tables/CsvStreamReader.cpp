/*
 * Reads tab-separated table sources into records of UTF-8 cells. LoadCsvFile decodes the whole
 * file, joins lines until the quotes of a record are even, and gives each finished record to
 * AddNewDataLine, which cuts it at tabs and fits it to the width of the header. Rows and their
 * line numbers are kept in two vectors that must grow together. Oddities in the text are collected
 * as problems while reading goes on, whereas asking for a place outside the table throws.
 */
#include "tools/tables/CsvStreamReader.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace CSV {

using engine::Concat;

namespace {

// Pairs of surrogates are joined, and one without a partner becomes U+FFFD. A single byte left at
// the end is ignored.
std::string FromUtf16(std::string_view bytes, bool bigEndian) {
    std::string text;
    const auto unitAt = [&](size_t place) {
        // bigEndian counts as 0 or 1 here and so picks which byte of the pair is the low one.
        const auto low = static_cast<uint8_t>(bytes[place + bigEndian]);
        const auto high = static_cast<uint8_t>(bytes[place + !bigEndian]);
        return static_cast<char32_t>(high << 8 | low);
    };
    for (size_t place = 0; place + 1 < bytes.size(); place += 2) {
        char32_t character = unitAt(place);
        if (character >= 0xD800 && character < 0xDC00 && place + 3 < bytes.size()) {
            const char32_t second = unitAt(place + 2);
            if (second >= 0xDC00 && second < 0xE000) {
                // D83D DE00 gives 10000 + (3D << 10) + 200 = 1F600, all in hexadecimal.
                character = 0x10000 + ((character - 0xD800) << 10) + (second - 0xDC00);
                place += 2;
            }
        }
        engine::AppendCharacter(text, character >= 0xD800 && character < 0xE000 ? 0xFFFD : character);
    }
    return text;
}

// The given encoding matters only when no byte-order mark is found. The mark itself is taken off,
// or it would end up in the name of the first column.
std::string Decode(std::string bytes, Encoding encoding) {
    const std::string_view all = bytes;
    if (all.starts_with("\xEF\xBB\xBF")) {
        return bytes.substr(3);
    }
    if (all.starts_with("\xFF\xFE")) {
        return FromUtf16(all.substr(2), false);
    }
    if (all.starts_with("\xFE\xFF")) {
        return FromUtf16(all.substr(2), true);
    }
    return encoding == Encoding::Utf8 ? bytes : FromUtf16(all, encoding == Encoding::Utf16BigEndian);
}

// The text up to the next "\r\n", "\n" or "\r", which is taken off as well.
std::string_view TakeLine(std::string_view& text) {
    const size_t end = std::min(text.find_first_of("\r\n"), text.size());
    const std::string_view line = text.substr(0, end);
    // The outer min covers a last line without a line break, where there is nothing more to take
    // off.
    text.remove_prefix(std::min(end + (text.substr(end).starts_with("\r\n") ? 2 : 1), text.size()));
    return line;
}

// Doubled quotes inside a cell add two, so an odd count means that a quoted cell is still open.
bool HasOddQuotes(std::string_view text) {
    return std::ranges::count(text, '"') % 2 == 1;
}
// Quotes within a cell are doubled, so an odd run at the start is an opening quote plus complete
// pairs: three quotes and a letter open a cell whose text starts with a quote.
bool StartsWithOddQuotes(std::string_view text) {
    return std::min(text.find_first_not_of('"'), text.size()) % 2 == 1;
}
bool EndsWithOddQuotes(std::string_view text) {
    const size_t last = text.find_last_not_of('"');
    return (last == text.npos ? text.size() : text.size() - 1 - last) % 2 == 1;
}

// A tab was inside quotes when the piece before it opens a cell that it does not close.
bool OpensCell(std::string_view piece) {
    // A lone quote both starts and ends with an odd run, yet can only open a cell; the size test
    // catches it. The last test catches pieces such as three quotes in a row, which look closed at
    // both ends.
    return StartsWithOddQuotes(piece) && (!EndsWithOddQuotes(piece) || piece.size() < 3 || HasOddQuotes(piece));
}

// Takes off the outer quotes and halves the doubled ones. Cells that lack a quote at either end
// stay as they are.
std::string Unquoted(std::string_view cell) {
    if (cell.size() < 3 || cell.front() != '"' || cell.back() != '"') {
        return std::string(cell);
    }
    return engine::Replaced(cell.substr(1, cell.size() - 2), "\"\"", "\"");
}

} // namespace

CsvStreamReader::CsvStreamReader(std::string fileName, Encoding encoding)
    : m_fileName(std::move(fileName)), m_encoding(encoding) {}

bool CsvStreamReader::LoadCsvFile() {
    std::ifstream file(m_fileName, std::ios::binary);
    if (!file) {
        m_problems.push_back({0, "cannot be read"});
        return false;
    }
    const std::string text = Decode({std::istreambuf_iterator<char>(file), {}}, m_encoding);
    std::string_view rest = text;
    // Makes the first record of this file its header, even when records of an earlier load are
    // kept.
    m_columns = 0;
    std::string record; // grows over several lines while a quoted cell is open
    size_t line = 0, firstLine = 0;
    while (!rest.empty()) {
        const std::string_view next = TakeLine(rest);
        ++line;
        if (next.starts_with('\t')) {
            break;
        }
        if (record.empty()) {
            firstLine = line;
            record = next;
        } else {
            // Line breaks within a cell become "\r\n", whichever kind the file has.
            record.append("\r\n").append(next);
        }
        if (!HasOddQuotes(record)) {
            AddNewDataLine(record, firstLine);
            record.clear();
        }
    }
    if (!record.empty()) {
        m_problems.push_back({firstLine, "a quoted cell does not end"});
    }
    // Text is left over only if the input ended, or a line starting with a tab stopped the loop,
    // inside a quoted cell.
    return record.empty();
}

void CsvStreamReader::AddNewDataLine(const std::string& text, size_t line) {
    if (text.empty()) {
        return;
    }
    const bool isHeader = m_columns == 0;
    Record cells;
    std::string open; // a quoted cell that a tab has cut
    for (const std::string_view piece : engine::Split(text, '\t')) {
        if (!open.empty()) {
            // Puts back the tab that the split took out, as it belongs to the text of the cell.
            open.append("\t").append(piece);
            if (EndsWithOddQuotes(piece)) {
                cells.push_back(Unquoted(open));
                open.clear();
            }
        } else if (OpensCell(piece)) {
            open = piece;
        } else if (!isHeader || !piece.empty()) {
            cells.push_back(Unquoted(piece));
        } else {
            // The empty name is dropped, not kept: a header of A, nothing and B has two columns,
            // and B then reads the second cell of each row instead of the third.
            m_problems.push_back({line, "an empty cell in the header: columns behind it shift"});
        }
    }
    // Even quotes in the record do not prove that they match: "a, a tab and b"c have two, but the
    // second does not end its cell. The text is kept with its quotes.
    if (!open.empty()) {
        m_problems.push_back({line, "the quotes of a cell do not match"});
        cells.push_back(open);
    }
    if (isHeader) {
        m_columns = cells.size();
    } else if (cells.size() < m_columns) {
        // This test must stay before the next one, which steps m_columns cells ahead and relies on
        // there being that many.
        m_problems.push_back({line, Concat(cells.size(), " cells where the header has ", m_columns)});
    } else if (std::any_of(cells.begin() + static_cast<ptrdiff_t>(m_columns), cells.end(),
                           [](const std::string& cell) { return !cell.empty(); })) {
        m_problems.push_back({line, Concat("more than the header's ", m_columns, " cells; the last are not read")});
    }
    // Fills short records with empty cells and cuts long ones, so every record is as wide as its
    // own header.
    cells.resize(m_columns);
    m_rows.push_back(std::move(cells));
    m_lines.push_back(line);
}

const std::string& CsvStreamReader::Item(int row, int col) const {
    if (row < 1) {
        throw std::out_of_range("行数不能小于0");
    }
    if (row > RowCount()) {
        throw std::out_of_range("没有当前行的数据");
    }
    if (col < 1) {
        throw std::out_of_range("列数不能小于0");
    }
    if (col > ColCount()) {
        throw std::out_of_range("没有当前列的数据");
    }
    // Static, because the function returns a reference that has to stay valid after the call.
    static const std::string none;
    const Record& record = m_rows[static_cast<size_t>(row) - 1];
    return static_cast<size_t>(col) > record.size() ? none : record[static_cast<size_t>(col) - 1];
}

// Loads with different headers can leave records of different widths, so the longest has to be
// searched for; each call goes through all rows.
int CsvStreamReader::ColCount() const {
    size_t longest = 0;
    for (const Record& record : m_rows) {
        longest = std::max(longest, record.size());
    }
    return static_cast<int>(longest);
}

void CsvStreamReader::CheckMaxRowValid(int maxRow) const {
    if (maxRow == 0 || maxRow < -1) {
        throw std::out_of_range("行数不能等于0或小于-1");
    }
    // A maxRow of -1 passes without a case of its own, as a row count is never below it.
    if (RowCount() < maxRow) {
        throw std::out_of_range("没有当前行的数据");
    }
}
void CsvStreamReader::CheckMaxColValid(int maxCol) const {
    if (maxCol == 0 || maxCol < -1) {
        throw std::out_of_range("列数不能等于0或小于-1");
    }
    if (ColCount() < maxCol) {
        throw std::out_of_range("没有当前列的数据");
    }
}

} // namespace CSV
