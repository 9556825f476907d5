// Holders: one static table each, its rows by id.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/tables/Columns.hpp"

#include <memory>

namespace game {

// Every row class adds its columns.
struct BaseContent {
    virtual ~BaseContent() = default;
    COLUMN(int32_t, Key);
};

// All that does not depend on the row class.
class AnyHolder {
public:
    virtual ~AnyHolder() = default;
    std::string Name() const; // of the class: "ItemHolder"

    // Replaces all rows. The first row of an id stays, and a row with too few values is left out; both are logged.
    void Init(const std::vector<FileStreamElement>& rows);
    std::vector<Column> Columns() const;
    bool Contains(int32_t key) const { return m_Dict->Contains(key); }

protected:
    using Rows = engine::OrderedMap<int32_t, std::unique_ptr<const BaseContent>>;

    const BaseContent* Find(int32_t key, int64_t asGiven) const;

    std::shared_ptr<const Rows> m_Dict = std::make_shared<Rows>();

private:
    virtual std::unique_ptr<const BaseContent> MakeRow() const = 0;

    bool m_bound = false;
};

template <class T>
class BaseHolder : public AnyHolder {
public:
    // All rows in table order; empty before the first Init. `for (const auto& [key, row] : holder.GetDict())`
    class Dict {
    public:
        size_t Size() const { return m_rows->Size(); }
        bool Empty() const { return m_rows->Empty(); }
        auto begin() const { return Walker{m_rows->begin()}; }
        auto end() const { return Walker{m_rows->end()}; }

    private:
        friend BaseHolder;
        struct Walker {
            decltype(std::declval<const Rows&>().begin()) place;
            std::pair<int32_t, const T&> operator*() const {
                return {place->first, static_cast<const T&>(*place->second)};
            }
            Walker& operator++() {
                ++place;
                return *this;
            }
            bool operator==(const Walker&) const = default;
        };
        explicit Dict(std::shared_ptr<const Rows> rows) : m_rows(std::move(rows)) {}
        std::shared_ptr<const Rows> m_rows;
    };
    Dict GetDict() const { return Dict(m_Dict); }

    // The row, or nullptr. An id that is missing is logged, but not the id 0 nor any id of a table that never arrived.
    const T* GetStaticInfo(int32_t key) const { return static_cast<const T*>(Find(key, key)); }
    const T* GetStaticInfo(uint32_t key) const {
        return static_cast<const T*>(Find(static_cast<int32_t>(key), key));
    }

    // The same row, for those who need it after this holder was bound anew.
    std::shared_ptr<const T> Keep(const T* row) const { return {m_Dict, row}; }

private:
    std::unique_ptr<const BaseContent> MakeRow() const override { return std::make_unique<T>(); }
};

} // namespace game
