/*
 * Opens a websocket and keeps it alive from a thread of its own. Open builds a Connection, hands
 * it to the Keeper and waits until the thread changes its state, another call replaces it or the
 * deadline passes. The thread swaps lines when the wanted Connection is no longer the present one.
 * Both sides share the wanted pointer and the context under the guard, and the Connection's
 * atomics without it.
 */
#include "PresenceSocket.h"

#include "Deadline.h"
#include "Request.h"
#include "engine/world/Pace.h"

#include <atomic>
#include <charconv>
#include <libwebsockets.h>
#include <mutex>
#include <thread>

namespace
{
constexpr double Patience = 30; // seconds

struct Connection
{
    std::string Host;
    std::string HostAndPort; // as the server is asked for
    int Port = 80;
    bool IsEncrypted = false;
    std::string Path;

    enum State
    {
        Connecting,
        Standing,
        Ended
    };
    // Written by the thread and polled by Open, hence atomic. It leaves Connecting for Standing or
    // Ended.
    std::atomic<State> Now = Connecting;
    std::atomic<bool> IsUnwanted = false;
    lws* Handle = nullptr; // the thread's own
};
using SharedConnection = std::shared_ptr<Connection>;

// The thread that keeps the line: it answers the server's pings.
class Keeper
{
public:
    static Keeper& Get()
    {
        static Keeper keeper;
        return keeper;
    }

    // None only closes the present one.
    void Replace(SharedConnection next)
    {
        const std::lock_guard lock(_guard);
        // Marked before it is let go, so an Open that still waits for it ends with RequestCanceled
        // without waiting for the thread to close the line.
        if (_wanted)
            _wanted->IsUnwanted = true;
        _wanted = std::move(next);
        if (_wanted && !_thread.joinable())
            _thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
        Wake();
    }

private:
    std::mutex _guard;
    SharedConnection _wanted;
    lws_context* _context = nullptr; // the thread's, which also changes it only under the guard
    std::jthread _thread;

    Keeper() = default;
    ~Keeper()
    {
        // The stop is requested before the wake-up, so the woken loop sees it. The guard is
        // released before the join, because the thread takes it too on its way out.
        _thread.request_stop();
        {
            const std::lock_guard lock(_guard);
            Wake();
        }
        if (_thread.joinable())
            _thread.join();
    }

    void Wake()
    {
        // Without a context the thread has not begun its loop, or has left it; a beginning loop
        // looks at the wanted connection first, so no change is missed.
        if (_context)
            lws_cancel_service(_context);
    }
    SharedConnection GetWanted()
    {
        const std::lock_guard lock(_guard);
        return _wanted;
    }
    void SetContext(lws_context* context)
    {
        const std::lock_guard lock(_guard);
        _context = context;
    }

    void Run(const std::stop_token& stop)
    {
        lws_set_log_level(0, nullptr); // it would print addresses, with their tokens
        const lws_protocols protocols[] = {{"presence", &Keeper::Hear, 0, 4096, 0, nullptr, 0}, {}};
        lws_context_creation_info info{};
        info.port = CONTEXT_PORT_NO_LISTEN;
        info.protocols = protocols;
        info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
        lws_context* const context = lws_create_context(&info);
        SetContext(context);
        SharedConnection present;
        while (context && !stop.stop_requested())
        {
            if (const SharedConnection wanted = GetWanted(); wanted != present)
            {
                // Hear writes to the old Connection through a raw pointer during this call, so
                // present must hold it until the call is over.
                if (present && present->Handle) // its end is heard before this returns
                    lws_set_timeout(present->Handle, PENDING_TIMEOUT_KILLED_BY_PARENT, LWS_TO_KILL_SYNC);
                present = wanted;
                if (present)
                    Connect(context, *present);
            }
            lws_service(context, 0);
        }
        // Taken away under the guard before it is destroyed, so Wake can't reach a context that is
        // gone. Destroying it can still call Hear, for which present keeps the Connection alive.
        SetContext(nullptr);
        if (context)
            lws_context_destroy(context);
    }

    static void Connect(lws_context* context, Connection& connection)
    {
        lws_client_connect_info info{};
        info.context = context;
        info.address = connection.Host.c_str();
        info.host = connection.HostAndPort.c_str();
        info.origin = info.address;
        info.port = connection.Port;
        info.path = connection.Path.c_str();
        info.ssl_connection = LCCSCF_HTTP_NO_FOLLOW_REDIRECT | (connection.IsEncrypted ? LCCSCF_USE_SSL : 0);
        info.local_protocol_name = "presence";
        info.opaque_user_data = &connection;
        info.pwsi = &connection.Handle;
        if (!lws_client_connect_via_info(&info))
        {
            connection.Handle = nullptr;
            connection.Now = Connection::Ended;
        }
    }

    static int Hear(lws* handle, lws_callback_reasons reason, void*, void*, std::size_t)
    {
        // Events of the context itself carry no Connection and are passed over.
        auto* const connection = handle ? static_cast<Connection*>(lws_get_opaque_user_data(handle)) : nullptr;
        if (!connection)
            return 0;
        if (reason == LWS_CALLBACK_CLIENT_ESTABLISHED)
            connection->Now = Connection::Standing;
        if (reason == LWS_CALLBACK_CLIENT_CONNECTION_ERROR || reason == LWS_CALLBACK_CLIENT_CLOSED ||
            reason == LWS_CALLBACK_WSI_DESTROY)
        {
            // Several of these events can come for one line; repeating the two writes changes
            // nothing. Without the handle, Run won't try to kill a line that is gone.
            connection->Handle = nullptr;
            connection->Now = Connection::Ended;
        }
        return 0;
    }
};

// Splits the address. For https with port 8443 and the folder /base, and the path /ws, the port is
// first 443 and then 8443, the path becomes /base/ws, and HostAndPort keeps the :8443 that Host
// loses.
SharedConnection MakeConnection(std::string address, std::string path)
{
    auto connection = std::make_shared<Connection>();
    connection->IsEncrypted = address.starts_with("https://");
    connection->Port = connection->IsEncrypted ? 443 : 80;
    if (const std::size_t scheme = address.find("://"); scheme != std::string::npos)
        address.erase(0, scheme + 3);
    if (const std::size_t slash = address.find('/'); slash != std::string::npos)
    {
        path.insert(0, address.substr(slash));
        address.resize(slash);
    }
    connection->HostAndPort = address;
    // A bracketed IPv6 host without a port ends in ] and its colons are its own. When no number
    // follows the colon, from_chars leaves the scheme's usual port.
    if (const std::size_t colon = address.rfind(':'); colon != std::string::npos && !address.ends_with(']'))
    {
        std::from_chars(address.data() + colon + 1, address.data() + address.size(), connection->Port);
        address.resize(colon);
    }
    connection->Host = std::move(address);
    connection->Path = std::move(path);
    return connection;
}
}

Task<> PresenceSocket::Open(std::string address, std::string path)
{
    const Pace pace;
    const SharedConnection connection = MakeConnection(std::move(address), std::move(path));
    Keeper::Get().Replace(connection);
    const Deadline deadline(Patience);
    const Until isDecided{[connection, deadline] {
        return connection->Now != Connection::Connecting || connection->IsUnwanted || deadline.IsOver();
    }};
    co_await isDecided;
    // Asked first, and without Close: by now the Keeper may hold a newer connection, which Close
    // would end.
    if (connection->IsUnwanted)
        throw RequestCanceled("The socket isn't wanted any more");
    if (connection->Now == Connection::Standing)
        co_return;
    // Noted before Close, after which the thread sets the state to Ended and a late line would
    // look like a failed one.
    const bool isLate = connection->Now == Connection::Connecting;
    Close();
    if (isLate)
        throw RequestTimeout("The socket didn't open in time");
    throw std::runtime_error("The socket can't be opened");
}

void PresenceSocket::Close()
{
    Keeper::Get().Replace(nullptr);
}
