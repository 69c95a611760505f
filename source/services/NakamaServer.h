/*
 * Declares the server that the game reaches over the network; GameServer::Connect makes one when
 * the backend has an Address. A session comes from a sign-in or from RestoreSession and is then
 * passed to the calls that act for a player. Their arguments are taken by value, since the work
 * goes on after the call has returned, and what fails is thrown to whoever awaits the Task.
 */
#pragma once

#include "GameServer.h"

// The game's real server, over its REST interface and its socket.
class NakamaServer : public GameServer
{
public:
    NakamaServer(std::string address, std::string serverKey, std::string httpKey);
    ~NakamaServer() override;

    DateTime GetUtcNow() const override;
    // Replaces the function given before. Requests already under way use the new one too, as they
    // look it up only when a renewal is refused.
    void WhenSessionEnds(SignInAgain signInAgain) override;
    // Without a session the call is made with the HTTP key, in the game's name and not a player's.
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
    // Needs at least one id.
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
    void CloseSocket() override;

    // Public, because the free functions of the .cpp have to name the type.
    struct Link; // what requests that outlive this one still need
private:
    // Set by the constructor and never replaced. A shared_ptr manages with the mere declaration of
    // Link here, as it gets its deleter where the object is made.
    std::shared_ptr<Link> _link;
};
