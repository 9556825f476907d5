/*
 * Runs handed-over work on three threads that share one queue. The pool is made at first use; each
 * thread takes the oldest work under the lock and runs it without, so work is taken in order but
 * may end in another.
 */
#include "engine/assets/Workers.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/host/Host.hpp"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine::Workers {

namespace {

constexpr int ThreadCount = 3;

class Pool {
public:
    Pool() {
        Host::Attached(); // the host, to whom the work hands its results, is made first and so outlives the threads
        for (int i = 0; i < ThreadCount; ++i) {
            m_threads.emplace_back([this](std::stop_token stop) { Work(stop); });
        }
    }
    void Add(std::function<void()> work) {
        // Counted before it is queued: a thread could otherwise finish it first and bring the
        // count to -1.
        ++outstanding;
        {
            const std::lock_guard lock(m_mutex);
            m_queue.push_back(std::move(work));
        }
        m_news.notify_one();
    }
    std::atomic<int> outstanding = 0;

private:
    void Work(const std::stop_token& stop) {
        for (;;) {
            std::unique_lock lock(m_mutex);
            // Once told to stop, a thread leaves even if work still waits in the queue.
            if (!m_news.wait(lock, stop, [this] { return !m_queue.empty(); }) || stop.stop_requested()) {
                return;
            }
            std::function<void()> work = std::move(m_queue.front());
            m_queue.pop_front();
            lock.unlock();
            Guarded(work);
            // Let go before the count falls, so what the work held is released by the time it no
            // longer counts as outstanding.
            work = nullptr;
            --outstanding;
        }
    }

    std::mutex m_mutex; // guards the queue
    std::condition_variable_any m_news;
    std::deque<std::function<void()>> m_queue;
    std::vector<std::jthread> m_threads; // last: they end before the rest goes
};

Pool& ThePool() {
    static Pool pool;
    return pool;
}

} // namespace

void Run(std::function<void()> work) {
    ThePool().Add(std::move(work));
}

int Outstanding() {
    return ThePool().outstanding;
}

} // namespace engine::Workers
