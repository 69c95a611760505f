#pragma once

#include "GameServer.h"
#include "StandIn.h"

// The server that comes with the game. It remembers its accounts in the player's folder, apart from the preferences, so
// that a player who lost those still finds his copy.
//
// For tests it is the service "backend", and each of its requests can be told apart:
//
//     service backend answer WriteStorage lost      does it, but the answer never arrives
//     service backend answer ReadStorage 13         refuses with this code; also: fail, silent
//     service backend answer TokenSeconds 60        how long new sessions last, RefreshSeconds for their renewal
//     service backend answer Device second          takes the player's device for another one
class LocalGameServer : public GameServer
{
public:
    DateTime GetUtcNow() const override;
    Task<std::string> Call(std::string procedure, std::optional<ServerSession> session, double limit) override;

    std::optional<ServerSession> RestoreSession(const std::string& token,
                                                const std::string& refreshToken) const override;
    Task<ServerSession> RefreshSession(ServerSession session) override;
    Task<ServerSession> SignInWithDevice(std::string deviceId, bool creates) override;
    Task<ServerSession> SignInWithFacebook(std::string token, bool creates, bool importsFriends) override;
    Task<ServerSession> SignInWithApple(std::string token, bool creates) override;
    Task<> LinkFacebook(ServerSession session, std::string token, bool importsFriends) override;
    Task<> LinkApple(ServerSession session, std::string token) override;
    Task<> UnlinkFacebook(ServerSession session, std::string token) override;

    Task<ServerAccount> ReadAccount(ServerSession session) override;
    Task<std::vector<ServerAccount>> FindAccounts(ServerSession session, std::vector<std::string> userIds) override;
    Task<> Rename(ServerSession session, std::string username, std::string displayName) override;

    Task<std::vector<StorageObject>> ReadStorage(ServerSession session, std::vector<StorageId> ids) override;
    Task<std::vector<StorageAck>> WriteStorage(ServerSession session, std::vector<StorageWrite> objects,
                                               Cancellation cancellation) override;
    Task<> DeleteStorage(ServerSession session, std::vector<StorageId> ids, Cancellation cancellation) override;

    Task<> WriteScore(ServerSession session, std::string board, std::int64_t score, BoardOperator how) override;
    Task<BoardPage> ListScores(ServerSession session, std::string board, int limit, std::vector<std::string> ownerIds,
                               Cancellation cancellation) override;
    Task<std::vector<BoardRecord>> ListScoresAround(ServerSession session, std::string board, std::string ownerId,
                                                    int limit, Cancellation cancellation) override;
    Task<std::vector<std::string>> ListFriends(ServerSession session, int limit, Cancellation cancellation) override;

    Task<> OpenSocket(ServerSession session) override;
    void CloseSocket() override {}

    // Those of them that it remembers, also when the game has moved to another server since.
    static std::vector<ServerAccount> Recall(const std::vector<std::string>& userIds);
};
