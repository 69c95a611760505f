#pragma once

#include "Request.h"
#include "engine/core/DateTime.h"
#include "engine/world/Task.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// What the server answers when it refuses: an HTTP status and a code of its own.
struct ServerRefusal : std::runtime_error
{
    enum Reason // its own codes that the game tells apart
    {
        NotAccepted = 3, // a version that isn't the present one, a name that is taken, an object that isn't there
        NotFound = 5
    };
    std::int64_t StatusCode;
    std::int32_t GrpcCode;
    ServerRefusal(std::int64_t status, std::int32_t grpc, const std::string& message)
        : std::runtime_error(message), StatusCode(status), GrpcCode(grpc)
    {
    }
};

// The tokens are secrets: keep them in Secrets only, and out of the log.
struct ServerSession
{
    std::string Token;
    std::string RefreshToken;
    std::string UserId;
    DateTime ExpireTime; // by the server's clock
    DateTime RefreshExpireTime;

    bool HasExpired(DateTime at) const { return ExpireTime <= at; }
    bool HasRefreshExpired(DateTime at) const { return RefreshExpireTime <= at; }
};

struct ServerAccount
{
    std::string UserId;
    std::string Username;
    std::string DisplayName;
    std::string CreateTime; // as the server writes it
    std::string FacebookId; // these two as sums, which are the same on every server
    std::string AppleId;
    bool HasDevice = false; // that signs in to it by itself; only ReadAccount tells

    bool IsNamed() const { return !FacebookId.empty() || !AppleId.empty(); } // Facebook or Apple lead to it
};

struct StorageId
{
    std::string Collection;
    std::string Key;
    std::string UserId;
};
struct StorageObject
{
    std::string Collection;
    std::string Key;
    std::string Value; // JSON, perhaps in other spaces and order than written
    std::string Version;
    std::string UpdateTime; // 2030-05-17T12:00:00Z
};
struct StorageWrite
{
    std::string Collection;
    std::string Key;
    std::string Value;
    std::string Version; // "" writes always, "*" only what is new, all else must be the present one
    int PermissionRead = 1;
    int PermissionWrite = 1;
};
struct StorageAck
{
    std::string Collection;
    std::string Key;
    std::string Version;
};

struct BoardRecord
{
    std::string OwnerId;
    std::string Username;
    std::int64_t Score = 0;
    std::int64_t Rank = 0;
};
struct BoardPage
{
    std::vector<BoardRecord> Records;      // best first
    std::vector<BoardRecord> OwnerRecords; // of those asked for by name, in any order
};
enum class BoardOperator
{
    None, // the board's own
    Best,
    Set,
    Increment,
    Decrement
};

// The game's server: accounts, what they store, boards and friends. A request that fails throws one of the errors above,
// or any other when the way to the server broke. Each ends within its time limit, whatever the server does, and repeats
// itself where that is safe.
class GameServer
{
public:
    static constexpr double UsualLimit = 10; // seconds

    // The one whose address is set, or else the local one.
    static std::shared_ptr<GameServer> Connect();
    virtual ~GameServer() = default;

    virtual DateTime GetUtcNow() const = 0; // by its own clock, as far as that is known

    // Servers end sessions before their time when they are restarted, for one. Who can sign in again answers with the new
    // session, and the request that found out goes on with it; with none, or another player's, it fails.
    using SignInAgain = std::function<Task<std::optional<ServerSession>>(ServerSession ended)>;
    virtual void WhenSessionEnds(SignInAgain) {}

    // A procedure by name; without a session it is called with the game's own key.
    virtual Task<std::string> Call(std::string procedure, std::optional<ServerSession> session,
                                   double limit = UsualLimit) = 0;

    // From kept tokens, without asking the server. None when they make no session.
    virtual std::optional<ServerSession> RestoreSession(const std::string& token,
                                                        const std::string& refreshToken) const = 0;
    virtual Task<ServerSession> RefreshSession(ServerSession session) = 0;
    // Without `creates`, only an account that already has this identity is signed into.
    virtual Task<ServerSession> SignInWithDevice(std::string deviceId, bool creates) = 0;
    virtual Task<ServerSession> SignInWithFacebook(std::string token, bool creates, bool importsFriends) = 0;
    virtual Task<ServerSession> SignInWithApple(std::string token, bool creates) = 0;

    // Another way into the present account. Refused when the identity has an account already.
    virtual Task<> LinkFacebook(ServerSession /*session*/, std::string /*token*/, bool /*importsFriends*/)
    {
        throw std::logic_error("This server links no identities");
    }
    virtual Task<> LinkApple(ServerSession /*session*/, std::string /*token*/)
    {
        throw std::logic_error("This server links no identities");
    }
    virtual Task<> UnlinkFacebook(ServerSession /*session*/, std::string /*token*/)
    {
        throw std::logic_error("This server links no identities");
    }

    virtual Task<ServerAccount> ReadAccount(ServerSession session) = 0;
    // Those of them that exist, whoever asks.
    virtual Task<std::vector<ServerAccount>> FindAccounts(ServerSession session, std::vector<std::string> userIds) = 0;
    virtual Task<> Rename(ServerSession session, std::string username, std::string displayName) = 0;

    virtual Task<std::vector<StorageObject>> ReadStorage(ServerSession session, std::vector<StorageId> ids) = 0;
    // All or nothing.
    virtual Task<std::vector<StorageAck>> WriteStorage(ServerSession session, std::vector<StorageWrite> objects,
                                                       Cancellation cancellation) = 0;
    virtual Task<> DeleteStorage(ServerSession session, std::vector<StorageId> ids, Cancellation cancellation) = 0;

    virtual Task<> WriteScore(ServerSession session, std::string board, std::int64_t score, BoardOperator how) = 0;
    virtual Task<BoardPage> ListScores(ServerSession session, std::string board, int limit,
                                       std::vector<std::string> ownerIds, Cancellation cancellation) = 0;
    virtual Task<std::vector<BoardRecord>> ListScoresAround(ServerSession session, std::string board,
                                                            std::string ownerId, int limit,
                                                            Cancellation cancellation) = 0;
    virtual Task<std::vector<std::string>> ListFriends(ServerSession session, int limit, Cancellation cancellation) = 0;

    // Shows the player as online.
    virtual Task<> OpenSocket(ServerSession session) = 0;
    virtual void CloseSocket() = 0;
};
