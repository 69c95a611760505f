/*
 * Plays an HTTP server over real sockets on the loopback address. One thread waits on the listener
 * and gives each connection a thread of its own, which reads one request, records it, gets the
 * test's reply and then sends it, hangs up or holds the line. These threads share the request list
 * and the callback under one mutex. Their loops wait by short polls, so that they soon see
 * _isEnding once the destructor sets it.
 */
#include "TestServer.h"

#include <algorithm>
#include <arpa/inet.h>
#include <charconv>
#include <fmt/format.h>
#include <netinet/in.h>
#include <openssl/evp.h>
#include <poll.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

namespace
{
constexpr int Moment = 10; // milliseconds

// Hang-ups and errors count as news too, as poll reports them unasked; ReadMore() then returns
// false and ends the caller's loop.
bool HasNews(int socket)
{
    pollfd waiting{socket, POLLIN, 0};
    return poll(&waiting, 1, Moment) > 0;
}

bool ReadMore(int socket, std::string& text)
{
    char part[4096];
    const ssize_t length = recv(socket, part, sizeof(part), 0);
    if (length > 0)
        text.append(part, static_cast<std::size_t>(length));
    return length > 0;
}
}

// The name must be in lower case, as Serve() lowers the names in Head. The 4 skips the line break,
// the colon and the space. A missing header and an empty one both give "".
std::string TestServer::Request::GetHeader(const std::string& name) const
{
    const std::size_t found = Head.find("\r\n" + name + ": ");
    if (found == std::string::npos)
        return "";
    const std::size_t begin = found + name.size() + 4;
    return Head.substr(begin, Head.find("\r\n", begin) - begin);
}

std::string TestServer::ToBase64(const std::string& text)
{
    // EVP_EncodeBlock makes 4 letters of every 3 bytes begun and adds a zero byte: 20 bytes get 34
    // places here and need 29, and the resize leaves 28.
    std::string encoded(text.size() * 4 / 3 + 8, '\0');
    encoded.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()),
                                   reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size())));
    return encoded;
}

std::string TestServer::MakeToken(const std::string& claims)
{
    std::string middle = ToBase64(claims);
    std::erase(middle, '=');
    std::ranges::replace(middle, '+', '-');
    std::ranges::replace(middle, '/', '_');
    return "head." + middle + ".signature";
}

TestServer::Reply TestServer::OpenSocket(const Request& request)
{
    const std::string key = request.GetHeader("sec-websocket-key") + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    std::string sum(20, '\0');
    EVP_Digest(key.data(), key.size(), reinterpret_cast<unsigned char*>(sum.data()), nullptr, EVP_sha1(), nullptr);
    return {.Status = 101,
            .Body = "",
            .How = Reply::Kept,
            .Headers = "Upgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: " + ToBase64(sum) + "\r\n"};
}

TestServer::TestServer(Answer answer) : _answer(std::move(answer))
{
    _listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof(address);
    auto* const plain = reinterpret_cast<sockaddr*>(&address);
    // Port 0 lets the system choose a free one, and getsockname writes that choice into address.
    if (bind(_listener, plain, size) != 0 || listen(_listener, 16) != 0 || getsockname(_listener, plain, &size) != 0)
        throw std::runtime_error("the test's server can't start");
    _port = ntohs(address.sin_port);
    _door = std::jthread([this] { Welcome(); });
}

TestServer::~TestServer()
{
    // The flag comes first, or the joins would never end. Welcome() adds to _visitors, so its
    // thread must finish before clear() joins the others.
    _isEnding = true;
    _door.join();
    _visitors.clear();
    close(_listener);
}

std::vector<TestServer::Request> TestServer::TakeRequests()
{
    const std::lock_guard lock(_guard);
    return std::exchange(_requests, {});
}

void TestServer::Welcome()
{
    // The capture accepts on this thread; left to the new one, the same connection could wake the
    // next poll again.
    while (!_isEnding)
        if (HasNews(_listener))
            _visitors.emplace_back([this, visitor = accept4(_listener, nullptr, nullptr, SOCK_CLOEXEC)]
                                   { Serve(visitor); });
}

void TestServer::Serve(int visitor)
{
    std::string text;
    std::size_t head = std::string::npos;
    while (!_isEnding && (head = text.find("\r\n\r\n")) == std::string::npos)
        if (HasNews(visitor) && !ReadMore(visitor, text))
            break;
    if (head == std::string::npos)
    {
        close(visitor);
        return;
    }
    // Head keeps its last header's line break, by which GetHeader() and the loop below find the
    // end of a line.
    Request request{text.substr(0, text.find(" HTTP/")), text.substr(0, head + 2), text.substr(head + 4)};
    for (std::size_t line = request.Head.find("\r\n") + 2; line < request.Head.size();
         line = request.Head.find("\r\n", line) + 2)
        for (std::size_t place = line; request.Head[place] != ':' && request.Head[place] != '\r'; ++place)
            request.Head[place] = static_cast<char>(std::tolower(static_cast<unsigned char>(request.Head[place])));
    const std::string length = request.GetHeader("content-length");
    std::size_t expected = 0;
    std::from_chars(length.data(), length.data() + length.size(), expected);
    while (!_isEnding && request.Body.size() < expected)
        if (HasNews(visitor) && !ReadMore(visitor, request.Body))
            break;

    Reply reply;
    {
        // The callback runs under this lock, so it must not call TakeRequests(), which takes the
        // same one.
        const std::lock_guard lock(_guard);
        _requests.push_back(request);
        reply = _answer(request);
    }
    if (reply.How == Reply::Answered || reply.How == Reply::Kept)
    {
        const std::string size = reply.How == Reply::Kept
                                     ? ""
                                     : fmt::format("Connection: close\r\nContent-Length: {}\r\n", reply.Body.size());
        const std::string answer =
            fmt::format("HTTP/1.1 {} Status\r\n{}{}\r\n{}", reply.Status, size, reply.Headers, reply.Body);
        // Without MSG_NOSIGNAL, a client that has already gone could end the test program by
        // SIGPIPE.
        send(visitor, answer.data(), answer.size(), MSG_NOSIGNAL);
    }
    if (reply.How == Reply::Silent || reply.How == Reply::Kept)
        StayWith(visitor);
    close(visitor);
}

// Reading on, though the bytes are dropped, is what shows that the other end has closed. The count
// rises after a Kept answer is sent, so a test may briefly see the old number.
void TestServer::StayWith(int visitor)
{
    ++_kept;
    std::string ignored;
    while (!_isEnding)
        if (HasNews(visitor) && !ReadMore(visitor, ignored))
            break;
    --_kept;
}
