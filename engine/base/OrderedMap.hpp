// A map that is walked in the order in which its entries were added. An entry added after removals takes the place
// that became free last.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

template <class Key, class T, class Hash = std::hash<Key>>
class OrderedMap {
public:
    using Entry = std::pair<const Key, T>;

    // The value under the key, or nullptr. It stays where it is until it is removed.
    T* Find(const Key& key) {
        const auto found = m_places.find(key);
        return found == m_places.end() ? nullptr : &m_entries[found->second]->second;
    }
    const T* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return m_places.contains(key); }
    size_t Size() const { return m_places.size(); }
    bool Empty() const { return m_places.empty(); }

    // False, and nothing changes, when the key is there already.
    bool Add(const Key& key, T value) {
        if (m_places.contains(key)) {
            return false;
        }
        Place(key, std::move(value));
        return true;
    }
    // The value under the key, made when missing.
    T& operator[](const Key& key) {
        T* const found = Find(key);
        return found ? *found : Place(key, T());
    }
    // False when there was nothing under the key.
    bool Remove(const Key& key) {
        const auto found = m_places.find(key);
        if (found == m_places.end()) {
            return false;
        }
        const uint32_t place = found->second;
        m_places.erase(found);
        m_free.push_back(place);
        m_entries[place].reset();
        return true;
    }
    void Clear() {
        m_places.clear();
        m_entries.clear();
        m_free.clear();
    }

    // Entries may be changed during a walk; walk a copy of the keys to add or remove.
    template <bool Constant>
    class Walker {
        using Map = std::conditional_t<Constant, const OrderedMap, OrderedMap>;

    public:
        Walker(Map* map, size_t place) : m_map(map), m_place(place) { SkipFree(); }
        auto& operator*() const { return *m_map->m_entries[m_place]; }
        auto* operator->() const { return &**this; }
        Walker& operator++() {
            ++m_place;
            SkipFree();
            return *this;
        }
        bool operator==(const Walker& other) const { return m_place == other.m_place; }

    private:
        void SkipFree() {
            while (m_place < m_map->m_entries.size() && !m_map->m_entries[m_place]) {
                ++m_place;
            }
        }
        Map* m_map;
        size_t m_place;
    };
    auto begin() { return Walker<false>(this, 0); }
    auto end() { return Walker<false>(this, m_entries.size()); }
    auto begin() const { return Walker<true>(this, 0); }
    auto end() const { return Walker<true>(this, m_entries.size()); }

    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        keys.reserve(Size());
        for (const auto& [key, value] : *this) {
            keys.push_back(key);
        }
        return keys;
    }

private:
    T& Place(const Key& key, T value) {
        uint32_t place = static_cast<uint32_t>(m_entries.size());
        if (m_free.empty()) {
            m_entries.emplace_back();
        } else {
            place = m_free.back();
            m_free.pop_back();
        }
        m_entries[place].emplace(key, std::move(value));
        m_places.emplace(key, place);
        return m_entries[place]->second;
    }

    std::unordered_map<Key, uint32_t, Hash> m_places;
    std::deque<std::optional<Entry>> m_entries; // a deque: values never move
    std::vector<uint32_t> m_free;
};

} // namespace engine
