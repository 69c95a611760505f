/*
 * Sends HTTP requests through libcurl on one background thread and hands the answers to waiting
 * coroutines. Send makes an Attempt, which shares a Transfer with Line; Line's thread prepares the
 * handle, drives it and calls Finish, whose last store hands the Transfer back. Send waits for
 * that flag, then returns the answer, throws, or pauses and tries again within the same time
 * limit. Whoever gives up only sets a flag and wakes the thread, since the curl handles are
 * touched on that thread alone.
 */
#include "HttpClient.h"

#include "Deadline.h"
#include "Device.h"
#include "engine/world/Pace.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <curl/curl.h>
#include <fmt/format.h>
#include <mutex>
#include <thread>

namespace
{
constexpr int MostAttempts = 3;
constexpr double PauseBetween = 0.5; // seconds

// One attempt. The game's thread makes it and reads it once it is over; in between it belongs to the other one.
struct Transfer
{
    HttpRequest Request;
    double Limit = 0;
    HttpAnswer Answer;
    CURLcode Result = CURLE_OK;
    bool IsTooLong = false;
    // These two flags are the only fields both threads may touch at the same time. Result, Answer
    // and IsTooLong may be read only after IsOver is seen as true.
    std::atomic<bool> IsOver = false;
    std::atomic<bool> IsAbandoned = false;

    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> Handle{nullptr, &curl_easy_cleanup};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> Headers{nullptr, &curl_slist_free_all};

    // Runs on Line's thread. Body and this are given to curl as bare pointers, so the Transfer has
    // to stay where it is until its handle is gone.
    void Prepare()
    {
        Handle.reset(curl_easy_init());
        CURL* const handle = Handle.get();
        curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
        curl_easy_setopt(handle, CURLOPT_URL, Request.Address.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, Request.Method.c_str());
        // Without this, curl may use signals for its timeouts, which doesn't go with several
        // threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L); // a name that can't be resolved keeps nobody waiting
        // To curl a timeout of 0 means none at all. With 0.0004 seconds left, rounding gives 0, so
        // at least 1 millisecond is asked for.
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, std::max(1L, std::lround(Limit * 1000)));
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Transfer::Take);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
        // The library sends once more by itself when a kept connection turns out to be closed.
        curl_easy_setopt(handle, CURLOPT_FRESH_CONNECT, Request.IsRepeatable ? 0L : 1L);
        if (!Request.User.empty())
        {
            curl_easy_setopt(handle, CURLOPT_USERNAME, Request.User.c_str());
            curl_easy_setopt(handle, CURLOPT_PASSWORD, "");
        }
        for (const std::string& header : Request.Headers)
            AddHeader(header);
        if (!Request.Body.empty())
        {
            AddHeader("Content-Type: " + Request.BodyType);
            AddHeader("Expect:"); // no question first whether a long body may come
            // The size is told because the body may hold zero bytes, and curl doesn't copy what
            // POSTFIELDS points to.
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(Request.Body.size()));
            curl_easy_setopt(handle, CURLOPT_POSTFIELDS, Request.Body.data());
        }
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, Headers.get());
    }

    // Everything is read from the handle before it is freed, as the Date header's text belongs to
    // it. IsOver comes last: from then on the game's thread may read or move the Answer.
    void Finish(CURLcode result)
    {
        Result = result;
        long status = 0;
        // Stays 0 when no response came.
        curl_easy_getinfo(Handle.get(), CURLINFO_RESPONSE_CODE, &status);
        Answer.Status = static_cast<int>(status);
        curl_header* date = nullptr;
        if (curl_easy_header(Handle.get(), "Date", 0, CURLH_HEADER, -1, &date) == CURLHE_OK)
            if (const time_t time = curl_getdate(date->value, nullptr); time > 0)
                Answer.ServerTime = DateTime::FromUnixSeconds(static_cast<double>(time));
        Handle.reset();
        IsOver = true;
    }

private:
    void AddHeader(const std::string& header)
    {
        // Appending returns the head of the list, which is the old pointer unless the list was
        // empty. So the old one is released first; a plain reset would free the list it is about
        // to keep.
        if (curl_slist* const all = curl_slist_append(Headers.get(), header.c_str()))
        {
            (void)Headers.release();
            Headers.reset(all);
        }
    }
    static std::size_t Take(const char* part, std::size_t, std::size_t length, void* transfer)
    {
        auto& self = *static_cast<Transfer*>(transfer);
        // The body is never longer than LongestAnswer, so the subtraction can't wrap around. With
        // a limit of 100 and 90 bytes kept, a part of 10 still fits and one of 11 doesn't.
        self.IsTooLong = length > self.Request.LongestAnswer - self.Answer.Body.size();
        // Taking fewer bytes than offered makes curl end the transfer with a write error;
        // TakeAnswer tells that case by IsTooLong.
        if (self.IsTooLong)
            return 0;
        self.Answer.Body.append(part, length);
        return length;
    }
};
using SharedTransfer = std::shared_ptr<Transfer>;

// The thread on which all transfers run. It comes with the first.
class Line
{
public:
    static Line& Get()
    {
        static Line line;
        return line;
    }

    void Add(SharedTransfer transfer)
    {
        const std::lock_guard lock(_guard);
        _added.push_back(std::move(transfer));
        Wake();
    }
    // The one call on _all that other threads may make. If the thread isn't sleeping yet, its next
    // poll returns at once, so no wake-up is lost.
    void Wake() { curl_multi_wakeup(_all); }

private:
    static constexpr int LongestSleep = 1000; // milliseconds

    CURLM* _all = nullptr;
    std::mutex _guard;
    std::vector<SharedTransfer> _added;
    std::vector<SharedTransfer> _running; // the thread's own
    std::jthread _thread;

    Line()
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _all = curl_multi_init();
        // Started last, because Run uses _all and the other members from its first moment.
        _thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
    }
    ~Line()
    {
        // The thread has to be woken to notice the stop, and joined before _all is cleaned up
        // under it.
        _thread.request_stop();
        Wake();
        _thread.join();
        curl_multi_cleanup(_all);
    }

    void Run(const std::stop_token& stop)
    {
        while (!stop.stop_requested())
        {
            Begin();
            int count = 0;
            curl_multi_perform(_all, &count);
            // The message is curl's own and ends when its handle is removed, so End gets the two
            // values out of it rather than the message.
            while (const CURLMsg* const message = curl_multi_info_read(_all, &count))
                End(message->easy_handle, message->data.result);
            DropAbandoned();
            curl_multi_poll(_all, nullptr, 0, LongestSleep, nullptr);
        }
        // Handles leave _all before the transfers that own them are let go.
        for (const SharedTransfer& transfer : _running)
            curl_multi_remove_handle(_all, transfer->Handle.get());
        _running.clear();
    }
    void Begin()
    {
        std::vector<SharedTransfer> added;
        {
            // The lock is held for the swap only, so that Add on the game's thread never waits for
            // Prepare.
            const std::lock_guard lock(_guard);
            added.swap(_added);
        }
        for (SharedTransfer& transfer : added)
        {
            transfer->Prepare();
            curl_multi_add_handle(_all, transfer->Handle.get());
            _running.push_back(std::move(transfer));
        }
    }
    void End(CURL* handle, CURLcode result)
    {
        // Searched before Finish, which frees the handle by which the transfer is found.
        const auto ended = std::ranges::find(_running, handle, [](const auto& one) { return one->Handle.get(); });
        curl_multi_remove_handle(_all, handle);
        (*ended)->Finish(result);
        _running.erase(ended);
    }
    void DropAbandoned()
    {
        // A transfer abandoned before it began is started by Begin first and dropped here.
        std::erase_if(_running,
                      [this](const SharedTransfer& transfer)
                      {
                          const bool isAbandoned = transfer->IsAbandoned; // asked once: it changes at any time
                          if (isAbandoned)
                              curl_multi_remove_handle(_all, transfer->Handle.get());
                          return isAbandoned;
                      });
    }
};

// An attempt that is called off when its owner goes.
class Attempt
{
public:
    Attempt(const HttpRequest& request, double limit)
    {
        _transfer->Request = request;
        _transfer->Limit = limit;
        Line::Get().Add(_transfer);
    }
    ~Attempt()
    {
        // If the transfer ends right after this check, the flag is set on one that Line no longer
        // holds, and nothing happens. The shared pointer keeps it alive for whichever side is
        // last.
        if (_transfer->IsOver)
            return;
        _transfer->IsAbandoned = true;
        Line::Get().Wake();
    }
    Attempt(const Attempt&) = delete;
    Attempt& operator=(const Attempt&) = delete;

    bool IsOver() const { return _transfer->IsOver; }

    // Only to be asked once IsOver is true. A 503 for a repeatable request is tried again; a 404
    // is an answer. A timeout falls under default.
    bool IsWorthRepeating() const
    {
        switch (_transfer->Result)
        {
        case CURLE_OK: return _transfer->Answer.Status >= 500 && _transfer->Request.IsRepeatable;
        case CURLE_COULDNT_CONNECT: return true; // the server can't have heard of it
        case CURLE_SSL_CONNECT_ERROR:
        case CURLE_SEND_ERROR:
        case CURLE_RECV_ERROR:
        case CURLE_GOT_NOTHING:
        case CURLE_PARTIAL_FILE: return _transfer->Request.IsRepeatable;
        default: return false;
        }
    }
    HttpAnswer TakeAnswer()
    {
        // Asked first, or the answer that was cut off here would be reported as a mere write
        // error.
        if (_transfer->IsTooLong)
            throw std::runtime_error("The server's answer is too long");
        if (_transfer->Result == CURLE_OPERATION_TIMEDOUT)
            throw RequestTimeout("The server gave no answer in time");
        if (_transfer->Result != CURLE_OK) // in words that hold no address
            throw std::runtime_error(fmt::format("No answer: {}", curl_easy_strerror(_transfer->Result)));
        return std::move(_transfer->Answer);
    }

private:
    SharedTransfer _transfer = std::make_shared<Transfer>();
};

void ThrowIfUseless(const Cancellation& cancellation)
{
    if (cancellation.IsCanceled())
        throw RequestCanceled("The request was called off");
    if (!Device::IsOnline())
        throw std::runtime_error("The device is offline");
}
}

Task<HttpAnswer> HttpClient::Send(HttpRequest request, Cancellation cancellation)
{
    // One deadline for all attempts: each gets only what the earlier ones and the pauses have
    // left.
    const Deadline deadline(request.Limit);
    for (int number = 1;; ++number)
    {
        ThrowIfUseless(cancellation);
        std::optional<Pace> pace(std::in_place);
        Attempt attempt(request, deadline.GetLeft());
        // Refers to the attempt in this coroutine's frame, which outlives the wait.
        const Until isOver{[&attempt, cancellation, deadline] {
            return attempt.IsOver() || cancellation.IsCanceled() || !Device::IsOnline() || deadline.IsOver();
        }};
        co_await isOver;
        // Being called off or offline counts for more than an answer that has just come.
        ThrowIfUseless(cancellation);
        if (!attempt.IsOver())
            throw RequestTimeout("The server gave no answer in time");
        const double pause = PauseBetween * number;
        // Pauses last 0.5 and then 1 second; the third attempt is the last. When no repetition
        // follows, the present outcome counts, so a 503 is returned as an answer and a broken
        // connection throws.
        if (number == MostAttempts || pause >= deadline.GetLeft() || !attempt.IsWorthRepeating())
            co_return attempt.TakeAnswer();
        pace.reset(); // nobody is asked during the pause
        const Deadline rest(pause);
        // A cancellation cuts the pause short, and the next round begins by throwing for it.
        const Until mayRepeat{[rest, cancellation] { return cancellation.IsCanceled() || rest.IsOver(); }};
        co_await mayRepeat;
    }
}

std::string HttpClient::Escape(const std::string& text)
{
    // Turns "a b&c" into "a%20b%26c". Curl allocates the text, so curl_free has to release it; on
    // failure the result is empty.
    const std::unique_ptr<char, decltype(&curl_free)> escaped(
        curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), &curl_free);
    return escaped ? escaped.get() : "";
}
