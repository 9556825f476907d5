/*
 * Builds each table from its rows, finds rows by id and lists a row class's columns. Rows are made
 * without arguments, so a RowReader must stand before MakeRow is called.
 */
#include "game/tables/BaseHolder.hpp"

#include "engine/base/Log.hpp"

#include <cxxabi.h>

#include <cstdlib>
#include <typeinfo>

namespace game {

using namespace engine;

std::string AnyHolder::Name() const {
    // The demangled name is allocated with malloc, hence std::free.
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr), std::free);
    const std::string full = name ? name.get() : typeid(*this).name();
    // "game::ItemHolder" becomes "ItemHolder"; without a colon, npos + 1 is 0 and the whole name
    // stays.
    return full.substr(full.rfind(':') + 1);
}

void AnyHolder::Init(const std::vector<FileStreamElement>& rows) {
    // A new map: whoever kept a row of the old one keeps that whole map alive.
    const auto dict = std::make_shared<Rows>();
    for (size_t i = 0; i < rows.size(); ++i) {
        const RowReader reader(rows[i]);
        std::unique_ptr<const BaseContent> row = MakeRow();
        const int32_t key = row->Key;
        if (!reader.IsComplete()) {
            Log::Error(Name(), ": row ", i + 1, " has too few values and is left out");
        } else if (!dict->Add(key, std::move(row))) {
            Log::Info(Name(), "has the same key:", key);
        }
    }
    m_Dict = dict;
    m_bound = true;
}

std::vector<Column> AnyHolder::Columns() const {
    std::vector<Column> columns;
    const RowReader reader(columns);
    MakeRow();
    return columns;
}

// asGiven keeps the caller's number for the log, as a large unsigned id turns negative in key.
const BaseContent* AnyHolder::Find(int32_t key, int64_t asGiven) const {
    const auto* const row = key == 0 ? nullptr : m_Dict->Find(key);
    if (!row && key != 0 && m_bound) {
        Log::Error("can't fing id:", asGiven, " in staticdata:", Name());
    }
    return row ? row->get() : nullptr;
}

} // namespace game
