/*
 * Runs HttpGet against small servers on the same machine and checks what its callbacks receive. A
 * request works in the background, but its answer is handed over inside HttpGet::DeliverAnswers,
 * so a test has to keep calling that until the request is done. Ask wraps this for one request;
 * the last test drives several by hand to see what dropping them does. The fixture checks after
 * each test that no request is left over.
 */
#include "engine/net/HttpGet.hpp"

#include "tests/engine/net/LoopbackServer.hpp"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <stdexcept>
#include <thread>

using namespace engine;

namespace {

// Polls about once a millisecond, up to 5000 times. It returns nothing because ASSERT_TRUE needs a
// void function; on failure it leaves this function alone, and the caller goes on.
void DeliverUntil(const std::function<bool()>& done) {
    for (int i = 0; i < 5000 && !done(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        HttpGet::DeliverAnswers();
    }
    ASSERT_TRUE(done()) << "no answer for 5 seconds";
}

HttpAnswer Ask(const std::string& url, const HttpGet::Options& options = {}) {
    // Declared before the request, whose callback writes into it, so that it outlives the request.
    HttpAnswer answer;
    const HttpGet request(url, options, [&](const HttpAnswer& given) { answer = given; });
    // Holds even if the server has already replied, since nothing is handed over before
    // DeliverAnswers runs.
    EXPECT_FALSE(request.Done());
    DeliverUntil([&] { return request.Done(); });
    return answer;
}

class HttpGetTest : public testing::Test {
protected:
    // Keeps a proxy set in the environment from being used for the loopback address.
    HttpGetTest() { setenv("no_proxy", "127.0.0.1", 1); }
    ~HttpGetTest() override { EXPECT_EQ(HttpGet::Outstanding(), 0); }
};

TEST_F(HttpGetTest, AnswersWithStatusHeadersAndBody) {
    std::string request;
    LoopbackServer server([&](const std::string& text) {
        request = text;
        // Without a Content-Length the body ends where the server closes the connection.
        return "HTTP/1.1 404 Not here\r\nDate:  Tue, 15 Nov 1994 08:12:31 GMT \r\nX-Twice: 1\r\nx-twice: 2\r\n"
               "Empty:\r\n\r\nsome text";
    });
    const HttpAnswer answer =
        Ask(server.Address() + "a?b=c", {.headers = {{"Accept-Language", "zh"}, {"X-Empty", ""}}});
    // Joins the server's thread, which wrote to request, so that the string can be read here
    // without a race.
    server.Stop();
    EXPECT_TRUE(request.starts_with("GET /a?b=c HTTP/1.1\r\n")) << request;
    EXPECT_NE(request.find("\r\nAccept-Language: zh\r\n"), std::string::npos);
    EXPECT_NE(request.find("\r\nX-Empty:\r\n"), std::string::npos);
    // A 404 is a complete answer: Ok() is false, but error stays empty and the body is kept.
    EXPECT_EQ(answer.status, 404);
    EXPECT_FALSE(answer.Ok());
    EXPECT_EQ(answer.error, "");
    EXPECT_EQ(answer.body, "some text");
    // Names come in lower case and values trimmed. Of two headers whose names differ in case alone
    // the first wins, and one without a value is kept as an empty string.
    EXPECT_EQ(answer.headers, (std::map<std::string, std::string>{
                                  {"date", "Tue, 15 Nov 1994 08:12:31 GMT"}, {"x-twice", "1"}, {"empty", ""}}));
}

TEST_F(HttpGetTest, FollowsRedirectsOverHttpOnly) {
    LoopbackServer server([](const std::string& request) -> std::string {
        // The space after the path makes this match the whole path, not just its beginning.
        if (request.starts_with("GET /old ")) {
            return "HTTP/1.1 302 Found\r\nLocation: /new\r\nX-Old: 1\r\n\r\nmoved";
        }
        if (request.starts_with("GET /new ")) {
            return "HTTP/1.1 200 OK\r\n\r\nhere";
        }
        if (request.starts_with("GET /file ")) {
            return "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\n\r\n";
        }
        // Reached by /round, which leads back to itself, so the request has to give up at some
        // point.
        return "HTTP/1.1 302 Found\r\nLocation: /round\r\n\r\n";
    });
    const HttpAnswer moved = Ask(server.Address() + "old");
    EXPECT_EQ(moved.body, "here");
    // X-Old came with the redirect and must not show up among the headers of the final answer.
    EXPECT_TRUE(moved.headers.empty());
    for (const char* path : {"file", "round"}) {
        const HttpAnswer answer = Ask(server.Address() + path);
        EXPECT_EQ(answer.status, 0) << path;
        EXPECT_EQ(answer.body, "") << path;
        EXPECT_NE(answer.error, "") << path;
    }
}

TEST_F(HttpGetTest, SaysWhyNoWholeAnswerCame) {
    std::atomic<bool> over = false;
    // Holds its connection open until over is set, so the client's timeout is what ends the
    // request.
    LoopbackServer silent([&](const std::string&) {
        while (!over) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return "";
    });
    LoopbackServer large(Always("HTTP/1.1 200 OK\r\n\r\n" + std::string(2000, 'x')));
    LoopbackServer cut(Always("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this"));
    LoopbackServer careless(Always("HTTP/1.1 200 OK\r\nno header at all\r\n\r\n"));
    LoopbackServer chatter(Always("nothing that a web server says\r\n\r\n"));
    LoopbackServer gone(Always(""));
    // Its address stays known, but nobody listens there any more.
    gone.Stop();
    const struct {
        std::string url;
        std::string error;
    } cases[] = {
        {silent.Address(), "timed out"},
        {large.Address(), "longer than 1999 bytes"},
        {cut.Address(), " bytes "},
        {careless.Address(), "Header"},
        {chatter.Address(), "HTTP/0.9"},
        {gone.Address(), "connect to"},
        {"file:///etc/passwd", "Protocol"},
        {"", "URL"},
        {"no address", "URL"},
    };
    for (const auto& [url, error] : cases) {
        // The silent server gets 0.2 seconds to keep the test short. The limit of 1999 is one byte
        // less than the large body.
        const HttpAnswer answer = Ask(url, {.timeout = url == silent.Address() ? 0.2f : 10, .mostBytes = 1999});
        EXPECT_EQ(answer.status, 0) << url;
        EXPECT_EQ(answer.body, "") << url;
        EXPECT_NE(answer.error.find(error), std::string::npos) << url << ": " << answer.error;
    }
    // Must come before silent is destroyed: its destructor waits for the thread, which would
    // otherwise stay in the loop above forever.
    over = true;
    // A body of exactly the permitted length still passes.
    EXPECT_EQ(Ask(large.Address(), {.mostBytes = 2000}).body.size(), 2000u);
}

TEST_F(HttpGetTest, ADroppedRequestNeverAnswers) {
    LoopbackServer server(Always("HTTP/1.1 200 OK\r\n\r\n"));
    int answers = 0;
    const auto count = [&](const HttpAnswer&) { ++answers; };
    HttpGet replaced(server.Address(), {}, count);
    HttpGet kept(server.Address(), {}, count);
    EXPECT_EQ(HttpGet::Outstanding(), 2);
    // Drops the request that replaced held and takes over the other, so one of the two callbacks
    // never runs.
    replaced = std::move(kept);
    EXPECT_EQ(HttpGet::Outstanding(), 1);
    DeliverUntil([&] { return replaced.Done(); });
    EXPECT_EQ(answers, 1);

    // Two that finish in the same frame: the one that answers first drops both.
    HttpGet requests[2];
    for (HttpGet& request : requests) {
        request = HttpGet(server.Address(), {}, [&](const HttpAnswer&) {
            ++answers;
            // One of these two assignments drops the request whose callback is running. Its
            // captures are still used afterwards, so the callback has to stay alive until it
            // returns or throws.
            requests[0] = {};
            requests[1] = {};
            throw std::runtime_error("expected by this test");
        });
    }
    // Gives both time to finish before the first delivery, so that they are due in the same call.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    DeliverUntil([] { return HttpGet::Outstanding() == 0; });
    // One more round would bring out a late second answer: 1 from above and 1 from here make 2.
    // The exception must not get out of DeliverAnswers either.
    HttpGet::DeliverAnswers();
    EXPECT_EQ(answers, 2);
}

} // namespace
