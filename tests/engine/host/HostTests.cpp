/*
 * Checks the two ways between the game and its Host. Send and RunOnMainThread may be called on any
 * thread and only put work in a queue, which runs in order on the thread that calls
 * DeliverMessages. In the other direction the game calls the attached Host by method name.
 * Receivers and the attached Host are static, so a test must remove its own before the locals they
 * refer to are gone.
 */
#include "engine/host/Host.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>
#include <thread>

using namespace engine;
using testing::ElementsAre;

TEST(Host, DeliversFromAnyThreadInLaterFramesInOrder) {
    const std::thread::id mainThread = std::this_thread::get_id();
    std::vector<std::string> received;
    Host::Receive("PayResult", [&](const std::string& text) {
        EXPECT_EQ(std::this_thread::get_id(), mainThread);
        received.push_back(text);
        // What is sent during a delivery waits for the next one, so a receiver that answers itself
        // cannot keep a frame from ending. The exception must not stop the messages behind it
        // either: "function" and "2" still arrive.
        if (text == "1") {
            Host::Send("PayResult", "answer to 1");
            throw std::runtime_error("expected by this test");
        }
    });
    std::thread([&] {
        Host::Send("PayResult", "1");
        // A message without a receiver is dropped and does not hold up the ones after it.
        Host::Send("nobody listens", "lost");
        Host::RunOnMainThread([&] { received.push_back("function"); });
        Host::Send("PayResult", "2");
    }).join();
    EXPECT_TRUE(received.empty());
    Host::DeliverMessages();
    EXPECT_THAT(received, ElementsAre("1", "function", "2"));
    Host::DeliverMessages();
    EXPECT_THAT(received, ElementsAre("1", "function", "2", "answer to 1"));

    // Passing nullptr ends the receiving, so the message sent next is not added to the four.
    Host::Receive("PayResult", nullptr);
    Host::Send("PayResult", "too late");
    Host::DeliverMessages();
    EXPECT_EQ(received.size(), 4u);
}

TEST(Host, ManyThreadsLoseNothing) {
    int sum = 0;
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i) {
        threads.emplace_back([&] {
            for (int n = 0; n < 1000; ++n) {
                // The plain int needs no lock, because all these functions run on the thread that
                // delivers, whichever thread sent them.
                Host::RunOnMainThread([&] { ++sum; });
            }
        });
    }
    for (std::thread& thread : threads) {
        // Delivers while other threads may still be sending. What they send after that is picked
        // up by the delivery that follows the last join.
        Host::DeliverMessages();
        thread.join();
    }
    Host::DeliverMessages();
    EXPECT_EQ(sum, 4000);
}

TEST(Host, IsReachedByNameWhileAttached) {
    struct Activity : Host {
        std::vector<std::string>& calls;
        explicit Activity(std::vector<std::string>& list) : calls(list) {}
        void Call(const std::string& method, const std::string& text) override { calls.push_back(method + text); }
    };
    std::vector<std::string> calls;
    EXPECT_EQ(Host::Attached(), nullptr);
    Host::Attach(std::make_unique<Activity>(calls));
    Host::Attached()->Call("Pay", "6~Diamonds~1001");
    // Activity does not override Ask, so this is the answer of Host itself.
    EXPECT_EQ(Host::Attached()->Ask("Channel"), "");
    Host::Attach(nullptr);
    EXPECT_EQ(Host::Attached(), nullptr);
    EXPECT_THAT(calls, ElementsAre("Pay6~Diamonds~1001"));
}
