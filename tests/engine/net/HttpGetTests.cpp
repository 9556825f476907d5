#include "engine/net/HttpGet.hpp"

#include "engine/base/Text.hpp"

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <stdexcept>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace {

// Answers every connection with what its function makes of the request, then closes it.
class Server {
public:
    using Answer = std::function<std::string(const std::string& request)>;

    explicit Server(Answer answer) : m_answer(std::move(answer)), m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(m_socket, 8) != 0) {
            throw std::runtime_error("no free port");
        }
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        m_address = Concat("http://127.0.0.1:", ntohs(address.sin_port), "/");
        m_thread = std::thread([this] { Run(); });
    }
    ~Server() { Stop(); }

    void Stop() {
        if (m_thread.joinable()) {
            shutdown(m_socket, SHUT_RDWR);
            m_thread.join();
            close(m_socket);
        }
    }
    const std::string& Address() const { return m_address; }

private:
    void Run() {
        for (int connection; (connection = accept(m_socket, nullptr, nullptr)) >= 0; close(connection)) {
            std::string request;
            char buffer[4096];
            while (request.find("\r\n\r\n") == std::string::npos) {
                const ssize_t count = recv(connection, buffer, sizeof buffer, 0);
                if (count <= 0) {
                    break;
                }
                request.append(buffer, static_cast<size_t>(count));
            }
            const std::string answer = m_answer(request);
            send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
    }

    Answer m_answer;
    int m_socket;
    std::string m_address;
    std::thread m_thread;
};

Server::Answer Always(const std::string& answer) {
    return [=](const std::string&) { return answer; };
}

void DeliverUntil(const std::function<bool()>& done) {
    for (int i = 0; i < 5000 && !done(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        HttpGet::DeliverAnswers();
    }
    ASSERT_TRUE(done()) << "no answer for 5 seconds";
}

HttpAnswer Ask(const std::string& url, const HttpGet::Options& options = {}) {
    HttpAnswer answer;
    const HttpGet request(url, options, [&](const HttpAnswer& given) { answer = given; });
    EXPECT_FALSE(request.Done());
    DeliverUntil([&] { return request.Done(); });
    return answer;
}

class HttpGetTest : public testing::Test {
protected:
    HttpGetTest() { setenv("no_proxy", "127.0.0.1", 1); }
    ~HttpGetTest() override { EXPECT_EQ(HttpGet::Outstanding(), 0); }
};

TEST_F(HttpGetTest, AnswersWithStatusHeadersAndBody) {
    std::string request;
    Server server([&](const std::string& text) {
        request = text;
        return "HTTP/1.1 404 Not here\r\nDate:  Tue, 15 Nov 1994 08:12:31 GMT \r\nX-Twice: 1\r\nx-twice: 2\r\n"
               "Empty:\r\n\r\nsome text";
    });
    const HttpAnswer answer =
        Ask(server.Address() + "a?b=c", {.headers = {{"Accept-Language", "zh"}, {"X-Empty", ""}}});
    server.Stop();
    EXPECT_TRUE(request.starts_with("GET /a?b=c HTTP/1.1\r\n")) << request;
    EXPECT_NE(request.find("\r\nAccept-Language: zh\r\n"), std::string::npos);
    EXPECT_NE(request.find("\r\nX-Empty:\r\n"), std::string::npos);
    EXPECT_EQ(answer.status, 404);
    EXPECT_FALSE(answer.Ok());
    EXPECT_EQ(answer.error, "");
    EXPECT_EQ(answer.body, "some text");
    EXPECT_EQ(answer.headers, (std::map<std::string, std::string>{
                                  {"date", "Tue, 15 Nov 1994 08:12:31 GMT"}, {"x-twice", "1"}, {"empty", ""}}));
}

TEST_F(HttpGetTest, FollowsRedirectsOverHttpOnly) {
    Server server([](const std::string& request) -> std::string {
        if (request.starts_with("GET /old ")) {
            return "HTTP/1.1 302 Found\r\nLocation: /new\r\nX-Old: 1\r\n\r\nmoved";
        }
        if (request.starts_with("GET /new ")) {
            return "HTTP/1.1 200 OK\r\n\r\nhere";
        }
        if (request.starts_with("GET /file ")) {
            return "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\n\r\n";
        }
        return "HTTP/1.1 302 Found\r\nLocation: /round\r\n\r\n";
    });
    const HttpAnswer moved = Ask(server.Address() + "old");
    EXPECT_EQ(moved.body, "here");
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
    Server silent([&](const std::string&) {
        while (!over) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return "";
    });
    Server large(Always("HTTP/1.1 200 OK\r\n\r\n" + std::string(2000, 'x')));
    Server cut(Always("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this"));
    Server careless(Always("HTTP/1.1 200 OK\r\nno header at all\r\n\r\n"));
    Server chatter(Always("nothing that a web server says\r\n\r\n"));
    Server gone(Always(""));
    gone.Stop();
    const struct {
        std::string url;
        std::string error;
    } cases[] = {
        {silent.Address(), "timed out"},
        {large.Address(), "longer than 1999 bytes"},
        {cut.Address(), "transfer closed"},
        {careless.Address(), "Header"},
        {chatter.Address(), "HTTP/0.9"},
        {gone.Address(), "connect to"},
        {"file:///etc/passwd", "not supported"},
        {"", "URL"},
        {"no address", "URL"},
    };
    for (const auto& [url, error] : cases) {
        const HttpAnswer answer = Ask(url, {.timeout = url == silent.Address() ? 0.2f : 10, .mostBytes = 1999});
        EXPECT_EQ(answer.status, 0) << url;
        EXPECT_EQ(answer.body, "") << url;
        EXPECT_NE(answer.error.find(error), std::string::npos) << url << ": " << answer.error;
    }
    over = true;
    EXPECT_EQ(Ask(large.Address(), {.mostBytes = 2000}).body.size(), 2000u);
}

TEST_F(HttpGetTest, ADroppedRequestNeverAnswers) {
    Server server(Always("HTTP/1.1 200 OK\r\n\r\n"));
    int answers = 0;
    const auto count = [&](const HttpAnswer&) { ++answers; };
    HttpGet replaced(server.Address(), {}, count);
    HttpGet kept(server.Address(), {}, count);
    EXPECT_EQ(HttpGet::Outstanding(), 2);
    replaced = std::move(kept);
    EXPECT_EQ(HttpGet::Outstanding(), 1);
    DeliverUntil([&] { return replaced.Done(); });
    EXPECT_EQ(answers, 1);

    // Two that finish in the same frame: the one that answers first drops both.
    HttpGet requests[2];
    for (HttpGet& request : requests) {
        request = HttpGet(server.Address(), {}, [&](const HttpAnswer&) {
            ++answers;
            requests[0] = {};
            requests[1] = {};
            throw std::runtime_error("expected by this test");
        });
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    DeliverUntil([] { return HttpGet::Outstanding() == 0; });
    HttpGet::DeliverAnswers();
    EXPECT_EQ(answers, 2);
}

} // namespace
