/*
 * Runs all requests on one background thread with libcurl and gives the answers back on the thread
 * that calls DeliverAnswers. The constructor puts a request into a list and wakes the background
 * thread, which transfers it and moves it to a second list, from which DeliverAnswers takes it.
 * Both sides share ownership of a request, so an HttpGet may go while curl still writes into its
 * request. The counters are plain numbers, so HttpGet objects are made, dropped and delivered on
 * one thread.
 */
#include "engine/net/HttpGet.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Text.hpp"

#include <atomic>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace engine {

namespace {

constexpr long MostRedirects = 5;
constexpr int LongestWaitInMilliseconds = 250; // until a dropped request is noticed that gets no data

// Requests that were neither delivered nor dropped; the second counts those among them that go to
// this computer.
int unanswered = 0;
int unansweredLocal = 0;

struct Freer {
    void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    void operator()(CURLU* url) const { curl_url_cleanup(url); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    void operator()(char* text) const { curl_free(text); }
};

// On its own, because libcurl may call both kinds of handle void.
struct GroupFreer {
    void operator()(CURLM* handles) const { curl_multi_cleanup(handles); }
};

bool IsThisComputer(const std::string& url) {
    const std::unique_ptr<CURLU, Freer> parts(curl_url());
    char* found = nullptr;
    // Both calls give 0 for success. An address that cannot be read counts as elsewhere.
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) ||
        curl_url_get(parts.get(), CURLUPART_HOST, &found, 0)) {
        return false;
    }
    // The text belongs to the caller and stays readable through the raw pointer until this goes.
    const std::unique_ptr<char, Freer> host(found);
    return std::string_view(found).starts_with("127.") || ToLower(found) == "localhost" ||
           std::string_view(found) == "[::1]";
}

} // namespace

// The transfer's thread fills the answer and then hands the request over. All else that changes belongs to the main
// thread, above all the callback: what it holds may only be let go there.
struct HttpGet::Request {
    std::string url;
    Options options;
    Callback callback;
    bool local = false;
    // Set on delivery and on dropping alike; the transfer's thread does not touch it.
    bool done = false;
    std::atomic<bool> dropped = false;

    HttpAnswer answer;
    std::unique_ptr<CURL, Freer> handle;
    // Curl keeps only a pointer to this list and to the text below, so both live in the request,
    // as long as the transfer.
    std::unique_ptr<curl_slist, Freer> headers;
    char reason[CURL_ERROR_SIZE] = {};

    void Prepare();
    void Finish(CURLcode result);
    void CountOut();
    static size_t ReadBody(const char* bytes, size_t one, size_t count, Request* request);
    static size_t ReadHeader(const char* bytes, size_t one, size_t count, Request* request);
};

// Called on the transfer's thread, before the handle joins the others. Curl gets raw pointers to
// this request, which must therefore not move.
void HttpGet::Request::Prepare() {
    handle.reset(curl_easy_init());
    CURL* const curl = handle.get();
    for (const auto& [name, value] : options.headers) {
        // An empty value has a spelling of its own: with a colon it would only take a header away.
        const std::string line = value.empty() ? name + ";" : name + ": " + value;
        // Appending gives back the head of the same list. Without the release, the reset would
        // free the list that it is about to keep.
        headers.reset(curl_slist_append(headers.release(), line.c_str()));
    }
    curl_easy_setopt(curl, CURLOPT_PRIVATE, this);
    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
    // Redirects are held to the same two protocols, so an answer cannot lead to a local file.
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, MostRedirects);
    // For curl 0 means no limit of time, so a timeout of 0.0004 seconds, which rounds to 0,
    // becomes 1 millisecond.
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, std::max(1L, std::lround(options.timeout * 1000)));
    curl_easy_setopt(curl, CURLOPT_FORBID_REUSE, 1L);
    // Curl's timeouts must not use signals in a program with several threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L); // never waits for the look-up of a host that nobody asks for now
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, reason);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &ReadBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, &ReadHeader);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, this);
}

// Any result but the number of bytes received makes curl break off the transfer, and so 0 ends a
// dropped or an overlong one.
size_t HttpGet::Request::ReadBody(const char* bytes, size_t one, size_t count, Request* request) {
    std::string& body = request->answer.body;
    if (request->dropped) {
        return 0;
    }
    // The body never exceeds the limit, so the difference cannot wrap around. With a limit of 1000
    // and 900 bytes read, 100 more fit and 101 do not.
    if (one * count > request->options.mostBytes - body.size()) {
        request->answer.error = Concat("the answer is longer than ", request->options.mostBytes, " bytes");
        return 0;
    }
    body.append(bytes, one * count);
    return one * count;
}

// Curl calls this once for each line, the status line and the empty last one included. Names are
// kept in lower case, since servers spell them as they like.
size_t HttpGet::Request::ReadHeader(const char* bytes, size_t one, size_t count, Request* request) {
    const std::string_view line(bytes, one * count);
    if (line.starts_with("HTTP/")) {
        request->answer.headers.clear(); // those so far belong to a redirect
    } else if (const size_t colon = line.find(':'); colon != std::string_view::npos) {
        request->answer.headers.emplace(ToLower(Trimmed(line.substr(0, colon))), Trimmed(line.substr(colon + 1)));
    }
    return line.size();
}

// Every status that a server sends, 404 too, is an answer; errors are only transfers that failed.
void HttpGet::Request::Finish(CURLcode result) {
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
        answer.status = static_cast<int>(status);
    } else {
        // The most exact text wins: our own, then curl's details, then its general words for the
        // code. It is copied first, because the next line throws away all that was received so
        // far.
        const std::string error = !answer.error.empty() ? answer.error : *reason ? reason : curl_easy_strerror(result);
        answer = {.error = error};
    }
    handle.reset();
}

// Runs once for each request, either on delivery or on dropping; done keeps the other from
// counting again.
void HttpGet::Request::CountOut() {
    done = true;
    --unanswered;
    unansweredLocal -= local;
}

// The thread on which all requests run.
class HttpGet::Transfers {
public:
    // The thread starts with the first request and ends when the program's static objects are
    // destroyed.
    static Transfers& Get() {
        static Transfers transfers;
        return transfers;
    }

    void Start(std::shared_ptr<Request> request) {
        const std::lock_guard lock(m_mutex);
        m_started.push_back(std::move(request));
        // Ends the wait in Run at once. If the thread is not waiting yet, its next wait returns
        // immediately, so no wake-up is lost.
        curl_multi_wakeup(m_handles.get());
    }

    std::vector<std::shared_ptr<Request>> TakeFinished() { return Take(m_finished); }

private:
    using Requests = std::vector<std::shared_ptr<Request>>;

    Transfers() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_handles.reset(curl_multi_init());
        // Comes last, because the thread uses the handles from its first moment.
        m_thread = std::thread([this] { Run(); });
    }
    // The thread has to be over before the members go that it works with.
    ~Transfers() {
        m_ending = true;
        curl_multi_wakeup(m_handles.get());
        m_thread.join();
    }

    void Run() {
        while (!m_ending) {
            AddStarted();
            int running = 0;
            curl_multi_perform(m_handles.get(), &running);
            HandOverFinished();
            RemoveDropped();
            curl_multi_poll(m_handles.get(), nullptr, 0, LongestWaitInMilliseconds, nullptr);
        }
        // What still runs is detached first, so that no handle is cleaned up while it belongs to
        // the group.
        for (const auto& request : m_running) {
            curl_multi_remove_handle(m_handles.get(), request->handle.get());
        }
    }

    // Swaps the whole list out under the lock, so neither thread waits while the other works
    // through its requests.
    Requests Take(Requests& shared) {
        const std::lock_guard lock(m_mutex);
        return std::exchange(shared, {});
    }

    void AddStarted() {
        for (const auto& request : Take(m_started)) {
            request->Prepare();
            curl_multi_add_handle(m_handles.get(), request->handle.get());
            // Keeps the request alive while curl holds pointers into it, even if its HttpGet is
            // gone.
            m_running.push_back(request);
        }
    }

    void HandOverFinished() {
        int left = 0;
        while (const CURLMsg* const message = curl_multi_info_read(m_handles.get(), &left)) {
            // Copied now, because the message is no longer valid once its handle is removed.
            const CURLcode result = message->data.result;
            const auto request = std::find_if(m_running.begin(), m_running.end(), [&](const auto& running) {
                return running->handle.get() == message->easy_handle;
            });
            curl_multi_remove_handle(m_handles.get(), message->easy_handle);
            (*request)->Finish(result);
            // Taken only after Finish: from here on the other thread may read the answer, and the
            // lock makes all that was written visible to it.
            const std::lock_guard lock(m_mutex);
            m_finished.push_back(std::move(*request));
            m_running.erase(request);
        }
    }

    void RemoveDropped() {
        std::erase_if(m_running, [&](const auto& request) {
            // Read just once: if two reads differed, a request could be erased while its handle is
            // still in the group.
            const bool dropped = request->dropped; // it may change at any moment
            if (dropped) {
                curl_multi_remove_handle(m_handles.get(), request->handle.get());
            }
            return dropped;
        });
    }

    // Declared first and so destroyed last, after the requests and their handles.
    std::unique_ptr<CURLM, GroupFreer> m_handles;
    Requests m_running; // the thread's own
    std::mutex m_mutex; // guards the next two
    Requests m_started;
    Requests m_finished;
    std::atomic<bool> m_ending = false;
    std::thread m_thread;
};

HttpGet::HttpGet(const std::string& url, Options options, Callback callback) : m_request(std::make_shared<Request>()) {
    m_request->url = url;
    m_request->options = std::move(options);
    m_request->callback = std::move(callback);
    m_request->local = IsThisComputer(url);
    ++unanswered;
    unansweredLocal += m_request->local;
    // The request must be complete by now, as the other thread may read it at once.
    Transfers::Get().Start(m_request);
}

// One that was moved from has no request, and one that is done was already counted out.
HttpGet::~HttpGet() {
    if (m_request && !m_request->done) {
        m_request->CountOut();
        // This wakes nobody: the thread sees it when data comes or its wait is over.
        m_request->dropped = true;
        // This object still holds the request here, so whatever the callback holds is let go on
        // this thread, even if the other one releases its share first.
        m_request->callback = nullptr;
    }
}

HttpGet::HttpGet(HttpGet&&) noexcept = default;

HttpGet& HttpGet::operator=(HttpGet&& other) noexcept {
    std::swap(m_request, other.m_request);
    // Takes over the former request and drops it at the end of this function, instead of leaving
    // it to run until the other object goes.
    HttpGet ended(std::move(other));
    return *this;
}

bool HttpGet::Done() const {
    return !m_request || m_request->done;
}

// Only requests to this computer are counted; others may be under way while this is 0.
int HttpGet::Outstanding() {
    return unansweredLocal;
}

void HttpGet::DeliverAnswers() {
    // With nothing to wait for, neither the lock is taken nor the thread started.
    if (unanswered == 0) {
        return;
    }
    for (const auto& request : Transfers::Get().TakeFinished()) {
        // A callback earlier in this loop may have dropped a later request, which was then counted
        // out already.
        if (!request->dropped) {
            // Comes before the callback, so that the request is done when the callback asks, and
            // dropping it there does not count it twice.
            request->CountOut();
            // Moved out of the request, so what it holds is released after this one call and not
            // only with the HttpGet.
            const Callback callback = std::move(request->callback); // which may drop the request
            Guarded([&] { callback(request->answer); });
        }
    }
}

} // namespace engine
