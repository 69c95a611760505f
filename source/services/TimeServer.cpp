/*
 * Fetches a short text from a time server over plain TCP, away from the calling thread. The
 * background job splits the address into host and port, starts a connection that doesn't block,
 * and gathers bytes until the peer closes, the reply is long enough or the deadline passes.
 * Failures leave the job as exceptions.
 */
#include "TimeServer.h"

#include "Settings.h"

#include <chrono>
#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <system_error>
#include <unistd.h>

namespace
{
constexpr std::chrono::seconds TimeLimit{3};
constexpr std::size_t LongestReply = 1024;

std::string GetAddress()
{
    return Settings::Get("time", "Address");
}

class TimeConnection
{
public:
    TimeConnection() = default;
    TimeConnection(const std::string& host, const std::string& port)
        : TimeConnection() // so that a failure below closes it
    {
        const addrinfo wanted{.ai_socktype = SOCK_STREAM};
        addrinfo* found = nullptr;
        if (const int error = getaddrinfo(host.c_str(), port.c_str(), &wanted, &found))
            throw std::runtime_error(gai_strerror(error));
        const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> address(found, &freeaddrinfo);
        _socket = socket(found->ai_family, found->ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC, found->ai_protocol);
        // EINPROGRESS is the normal answer of a socket that doesn't block. A refused connection
        // shows up later, in poll and recv.
        if (_socket < 0 || (connect(_socket, found->ai_addr, found->ai_addrlen) != 0 && errno != EINPROGRESS))
            Fail();
    }
    ~TimeConnection() { close(_socket); }
    TimeConnection(const TimeConnection&) = delete;
    TimeConnection& operator=(const TimeConnection&) = delete;

    std::string ReadAll()
    {
        std::string reply;
        char part[256];
        // The size is checked before each read, so a reply can end up longer than the limit: at
        // most 1023 + 256 = 1279 bytes.
        while (reply.size() < LongestReply)
        {
            WaitForMore();
            const ssize_t length = recv(_socket, part, sizeof(part), 0);
            if (length < 0)
                Fail();
            // Zero bytes mean that the peer has closed the connection, which marks the end of the
            // reply.
            if (length == 0)
                break;
            reply.append(part, static_cast<std::size_t>(length));
        }
        return reply;
    }

private:
    using Clock = std::chrono::steady_clock;

    int _socket = -1;
    // One deadline for all reads together, so a server that sends byte by byte can't extend it.
    const Clock::time_point _latest = Clock::now() + TimeLimit;

    void WaitForMore() const
    {
        // What is left must be above zero before poll sees it, as a negative timeout would make
        // poll wait without end.
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(_latest - Clock::now()).count();
        pollfd waiting{_socket, POLLIN, 0};
        if (left <= 0 || poll(&waiting, 1, static_cast<int>(left)) <= 0)
            throw std::runtime_error("no answer in time");
    }
    [[noreturn]] static void Fail() { throw std::system_error(errno, std::generic_category()); }
};

std::string Query(const std::string& address)
{
    const std::size_t colon = address.rfind(':');
    const std::string port = colon == std::string::npos ? "13" : address.substr(colon + 1);
    return TimeConnection(address.substr(0, colon), port).ReadAll();
}
}

bool TimeServer::IsConfigured()
{
    return !GetAddress().empty();
}

Task<std::string> TimeServer::Ask()
{
    // The address is read here, when the lambda is made, so the background job doesn't touch the
    // settings.
    return Tasks::RunInBackground([address = GetAddress()] { return Query(address); });
}
