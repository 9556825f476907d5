// Functions that want to hear of something. Each is known by its owner and purpose: adding the same one again replaces
// it, so a screen may bind its widgets anew each time it opens. They end with their owner.
#pragma once

#include "engine/base/Barrier.hpp"
#include "engine/base/Ref.hpp"

#include <algorithm>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

template <class... Arguments>
class Listeners {
public:
    using Function = std::function<void(Arguments...)>;
    enum class Times { Always, Once };

    void Add(Referable& owner, std::string purpose, Function function, Times times = Times::Always) {
        Remove(owner, purpose);
        m_entries.push_back({&owner, std::move(purpose), std::move(function), times, ++m_lastNumber});
    }
    void Remove(const Referable& owner, const std::string& purpose) {
        std::erase_if(m_entries, [&](const Entry& entry) {
            return entry.owner.Number() == owner.Number() && entry.purpose == purpose;
        });
    }
    void Clear() { m_entries.clear(); }
    bool Empty() const {
        return std::ranges::none_of(m_entries, [](const Entry& entry) { return bool(entry.owner); });
    }

    // Behind the barrier. The list may change meanwhile: who is removed hears nothing more, who is added hears the
    // next.
    void Tell(Arguments... arguments) {
        const std::vector<Entry> walked = m_entries;
        for (const Entry& entry : walked) {
            const auto listed = std::ranges::find(m_entries, entry.number, &Entry::number);
            if (listed == m_entries.end()) {
                continue;
            }
            if (!entry.owner || entry.times == Times::Once) {
                m_entries.erase(listed);
            }
            if (entry.owner && entry.function) {
                Guarded([&] { entry.function(arguments...); });
            }
        }
    }

    Listeners() = default;
    // Listeners belong to the original: a copied widget is bound anew.
    Listeners(const Listeners&) {}
    Listeners& operator=(const Listeners&) { return *this; }

private:
    struct Entry {
        Ref<Referable> owner;
        std::string purpose;
        Function function;
        Times times;
        uint64_t number;
    };
    std::vector<Entry> m_entries;
    uint64_t m_lastNumber = 0;
};

// The base of widgets whose listeners may ask who it is that tells them something.
template <class T>
class Teller {
public:
    static T* Current() { return s_current; } // nullptr outside a notice

protected:
    ~Teller() = default;
    void Tell(Listeners<>& listeners) {
        T* const outer = std::exchange(s_current, static_cast<T*>(this));
        listeners.Tell();
        s_current = outer;
    }

private:
    static inline T* s_current = nullptr;
};

} // namespace engine
