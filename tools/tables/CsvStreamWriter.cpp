/*
 * Collects cells in memory and writes them as tab-separated text. SetItem may be called in any
 * order and makes the table grow as needed; nothing touches the disk before Save, which quotes,
 * joins and encodes all cells and then replaces the target file in one step. Save changes nothing
 * in the writer, so it can be called again.
 */
#include "tools/tables/CsvStreamWriter.hpp"

#include "engine/base/Text.hpp"

#include <filesystem>
#include <fstream>
#include <stdexcept>

namespace CSV {

namespace {

// Quotes inside are doubled, so a finished cell holds an even number of them, which is how
// CsvStreamReader finds its end.
std::string Quoted(const std::string& cell) {
    if (cell.find_first_of("\t\"\r\n") == cell.npos) {
        return cell;
    }
    return "\"" + engine::Replaced(cell, "\"", "\"\"") + "\"";
}

std::string Encode(const std::string& text, Encoding encoding) {
    if (encoding == Encoding::Utf8) {
        return "\xEF\xBB\xBF" + text;
    }
    std::string bytes;
    const auto add = [&](char32_t unit) {
        const char high = static_cast<char>(unit >> 8), low = static_cast<char>(unit);
        const bool bigEndian = encoding == Encoding::Utf16BigEndian;
        bytes.push_back(bigEndian ? high : low);
        bytes.push_back(bigEndian ? low : high);
    };
    // The byte-order mark goes through add as well and so comes out in the byte order of the text.
    add(0xFEFF);
    for (size_t place = 0; place < text.size();) {
        const char32_t character = engine::NextCharacter(text, place);
        if (character < 0x10000) {
            add(character);
        } else {
            // 1F600 becomes D83D and DE00 (hexadecimal): less 10000 it is F600, whose upper bits
            // are 3D and lower ten bits 200.
            add(0xD800 + ((character - 0x10000) >> 10));
            add(0xDC00 + ((character - 0x10000) & 0x3FF));
        }
    }
    return bytes;
}

} // namespace

CsvStreamWriter::CsvStreamWriter(std::string fileName, Encoding encoding)
    : m_fileName(std::move(fileName)), m_encoding(encoding) {}

void CsvStreamWriter::SetItem(int row, int col, std::string value) {
    if (row < 1) {
        throw std::out_of_range("行数不能小于0");
    }
    if (col < 1) {
        throw std::out_of_range("列数不能小于0");
    }
    // Only ever grows; rows and cells that were skipped stay empty.
    m_rows.resize(std::max(m_rows.size(), static_cast<size_t>(row)));
    Record& record = m_rows[static_cast<size_t>(row) - 1];
    record.resize(std::max(record.size(), static_cast<size_t>(col)));
    record[static_cast<size_t>(col) - 1] = std::move(value);
}

bool CsvStreamWriter::Save() const {
    if (m_fileName.empty()) {
        throw std::invalid_argument("缺少文件名");
    }
    std::string text;
    for (const Record& record : m_rows) {
        for (size_t i = 0; i < record.size(); ++i) {
            text.append(i > 0 ? "\t" : "").append(Quoted(record[i]));
        }
        text.push_back('\n');
    }
    // Written beside the target first, so a failed write leaves an existing file as it was.
    const std::string unfinished = m_fileName + ".new";
    std::ofstream file(unfinished, std::ios::binary);
    file << Encode(text, m_encoding);
    // Closed before the test below, since the last bytes may fail to be written only now.
    file.close();
    std::error_code error;
    if (file) {
        std::filesystem::rename(unfinished, m_fileName, error);
    }
    return file && !error;
}

} // namespace CSV
