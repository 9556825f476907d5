// A web server on this very computer, for tests of what the network brings.
#pragma once

#include "engine/base/Text.hpp"

#include <arpa/inet.h>
#include <functional>
#include <stdexcept>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace engine {

// Answers every connection with what its function makes of the request, then closes it.
class LoopbackServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;

    // The address is zeroed, so its port is 0 and the system picks a free one, which getsockname
    // then reads back. If socket fails it gives -1, bind refuses that, and the same exception
    // follows.
    explicit LoopbackServer(Answer answer) : m_answer(std::move(answer)), m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(m_socket, 8) != 0) {
            throw std::runtime_error("no free port");
        }
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        m_address = Concat("http://127.0.0.1:", ntohs(address.sin_port), "/");
        // Started last because Run uses the other members. Connections that come earlier wait in
        // the queue that listen opened.
        m_thread = std::thread([this] { Run(); });
    }
    ~LoopbackServer() { Stop(); }

    // May be called repeatedly, and the destructor calls it as well. It waits for an answer still
    // in the making, so the function must come to an end.
    void Stop() {
        if (m_thread.joinable()) {
            // Wakes the thread from accept, which then fails and ends Run. Closing comes after the
            // join, so the thread never uses a descriptor that has been given away again.
            shutdown(m_socket, SHUT_RDWR);
            m_thread.join();
            close(m_socket);
        }
    }
    const std::string& Address() const { return m_address; }

private:
    // Serves one connection after the other, on the server's own thread, so the answer function
    // must guard what it shares with the test.
    void Run() {
        for (int connection; (connection = accept(m_socket, nullptr, nullptr)) >= 0; close(connection)) {
            std::string request;
            char buffer[4096];
            // Searches all that has come so far, as the blank line may be split between two reads.
            while (request.find("\r\n\r\n") == std::string::npos) {
                const ssize_t count = recv(connection, buffer, sizeof buffer, 0);
                if (count <= 0) {
                    break;
                }
                request.append(buffer, static_cast<size_t>(count));
            }
            const std::string answer = m_answer(request);
            // MSG_NOSIGNAL keeps a client that has already left, for instance after a timeout,
            // from ending the process with SIGPIPE.
            send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
    }

    Answer m_answer;
    int m_socket;
    std::string m_address;
    std::thread m_thread;
};

inline LoopbackServer::Answer Always(const std::string& answer) {
    // Captures a copy, so the text may be a temporary.
    return [=](const std::string&) { return answer; };
}

} // namespace engine
