// One HTTP GET. It runs beside the frames; the answer comes on the main thread.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace engine {

struct HttpAnswer {
    int status = 0;    // 0 when no whole answer came; the rest but the error is empty then
    std::string error; // empty when one did, whatever its status
    std::string body;
    std::map<std::string, std::string> headers; // names in lower case; of several with one name the first
    bool Ok() const { return status >= 200 && status < 300; }
};

class HttpGet {
public:
    struct Options {
        float timeout = 10; // seconds of real time, for everything from the look-up of the host to the last byte
        size_t mostBytes = 1 << 20; // a longer body is an error
        std::map<std::string, std::string> headers;
    };
    using Callback = std::function<void(const HttpAnswer&)>;

    HttpGet() = default; // no request
    // http and https only, for redirects too. Answers exactly once, in a later frame, unless the request is dropped
    // before.
    HttpGet(const std::string& url, Options options, Callback callback);
    ~HttpGet(); // ends the request without an answer
    HttpGet(HttpGet&&) noexcept;
    HttpGet& operator=(HttpGet&&) noexcept;

    bool Done() const; // answered, or there never was a request

    // Requests to this very computer without an answer yet: a clock that runs faster than real time waits for them.
    static int Outstanding();
    static void DeliverAnswers(); // called by the engine once a frame

private:
    struct Request;
    class Transfers;
    std::shared_ptr<Request> m_request;
};

} // namespace engine
