// References that know when their target has gone.
//
// Ref<T> works for every class derived from Referable. It reads as absent as soon as the target is destroyed, wherever
// that happened. Things made with MakeShared (assets) live as long as any Ref to them; everything else has an owner and
// is only watched. Main thread only, but for references that a thread made and has shown to nobody.
#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <utility>

namespace engine {

class Referable {
public:
    Referable() : m_number(s_lastNumber.fetch_add(1, std::memory_order_relaxed) + 1) {}
    Referable(const Referable&) : Referable() {}
    Referable& operator=(const Referable&) { return *this; }
    virtual ~Referable() { Expire(); }

    uint64_t Number() const { return m_number; } // never used again in this process

protected:
    // From now on every Ref reads as absent, though the thing itself may still be on the stack.
    void Expire() {
        if (m_link) {
            m_link->target = nullptr;
            if (m_link->refs == 0) {
                delete m_link;
            }
            m_link = nullptr;
        }
        m_expired = true;
    }

private:
    template <class T>
    friend class Ref;
    template <class T, class... Arguments>
    friend auto MakeShared(Arguments&&... arguments);

    // Stands between a thing and its references.
    struct Link {
        Referable* target;
        uint64_t number;
        uint32_t refs = 0;
        bool keepsAlive = false;
    };
    Link* GetLink() {
        if (!m_link && !m_expired) {
            m_link = new Link{this, m_number};
        }
        return m_link;
    }

    static inline std::atomic<uint64_t> s_lastNumber = 0;
    Link* m_link = nullptr;
    uint64_t m_number;
    bool m_expired = false;
};

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : m_target(target) {
        if (target) {
            const Referable* const referable = target;
            Take(const_cast<Referable*>(referable)->GetLink());
        }
    }
    Ref(const Ref& other) : m_target(other.m_target) { Take(other.m_link); }
    Ref(Ref&& other) noexcept : m_target(other.m_target), m_link(std::exchange(other.m_link, nullptr)) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : m_target(other.m_target) {
        Take(other.m_link);
    }
    ~Ref() { Drop(); }
    Ref& operator=(Ref other) noexcept {
        std::swap(m_target, other.m_target);
        std::swap(m_link, other.m_link);
        return *this;
    }

    // A raw pointer lives no longer than the function that got it.
    T* Get() const { return m_link && m_link->target ? m_target : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

    // The same thing seen as another class; absent when it is none.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(Get());
    }

    // Stays the same when the target goes, so a Ref can be a key. 0 for one that never had a target.
    uint64_t Number() const { return m_link ? m_link->number : 0; }
    friend bool operator==(const Ref& left, const Ref& right) { return left.Number() == right.Number(); }
    friend bool operator==(const Ref& ref, std::nullptr_t) { return !ref; }
    friend auto operator<=>(const Ref& left, const Ref& right) { return left.Number() <=> right.Number(); }

private:
    template <class U>
    friend class Ref;

    void Take(Referable::Link* link) {
        m_link = link;
        if (link) {
            ++link->refs;
        }
    }
    void Drop() {
        Referable::Link* const link = std::exchange(m_link, nullptr);
        if (!link || --link->refs > 0) {
            return;
        }
        if (!link->target) {
            delete link;
        } else if (link->keepsAlive) {
            link->keepsAlive = false; // its destructor may make and drop Refs to it
            delete link->target;      // frees the link as well
        }
    }

    T* m_target = nullptr;
    Referable::Link* m_link = nullptr;
};

// Makes something that lives as long as any Ref to it.
template <class T, class... Arguments>
auto MakeShared(Arguments&&... arguments) {
    T* const made = new T(std::forward<Arguments>(arguments)...);
    Referable* const referable = made;
    referable->GetLink()->keepsAlive = true;
    return Ref<T>(made);
}

} // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return std::hash<uint64_t>()(ref.Number()); }
};
