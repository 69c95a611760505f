#pragma once

#include "engine/core/Fields.h"
#include "engine/world/Task.h"

#include <stdexcept>
#include <string>
#include <vector>

namespace Common
{
enum class AuthTypes // the numbers are stored
{
    NONE,
    DEVICE,
    FACEBOOK,
    APPLE
};
NAMES(AuthTypes, NONE, DEVICE, FACEBOOK, APPLE)

enum class AuthStatus
{
    NONE,
    LOGGING,
    DELETING
};

// The kinds of sign-in that lead to the player's account, by name, in the order in which they were first used.
struct LinkedAuthTypes
{
    std::vector<std::string> LinkedAuthTypesList;
    FIELDS(LinkedAuthTypesList)
    bool operator==(const LinkedAuthTypes&) const = default;
};

struct DeletionEffect
{
    bool TakesPlayersAccount = true; // else only the device's own goes, and his stays for other devices
    bool BeginsAnew = true;          // else the device goes on with another player's game
};

struct SignInNeeded : std::runtime_error
{
    SignInNeeded() : std::runtime_error("the player has to sign in first") {}
};

// Who the player is to the server.
class IAuthenticationService
{
public:
    virtual ~IAuthenticationService() = default;
    virtual AuthTypes GetAuthType() const = 0; // remembered by the device
    virtual void SetAuthType(AuthTypes type) = 0;
    virtual AuthStatus GetAuthStatus() const = 0;
    virtual void SetAuthStatus(AuthStatus status) = 0;
    virtual std::string GetDeviceId() const = 0;
    // The player has signed in with Facebook or Apple, which can't be asked now; the account in hand is only this device's
    // own. What the device holds of the player is neither compared with it nor saved there.
    virtual bool IsGuest() const = 0;

    // Told of each sign-in with Facebook; other kinds tell nobody.
    virtual void AddListenerOnAuth(AuthTypes type, Ref<Referable> owner, std::function<void()> callback) = 0;
    virtual void RemoveListenerOnAuth(AuthTypes type, Ref<Referable> owner) = 0;

    // The outside token that a sign-in of this kind needs, while the game runs.
    virtual void SetLoginData(AuthTypes type, const std::string& loginData) = 0;
    virtual std::string GetLoginData() const = 0; // of the present kind, or ""
    virtual void ResetData() = 0;

    // Gives the player's account another way in. When that leads to another account already, the player moves there:
    // his progress here is saved, and the account's own is taken over. False when neither came about.
    virtual Task<bool> TryLinkFacebook(std::string accessToken, bool importFriends) = 0;
    virtual Task<bool> TryLinkApple(std::string token) = 0;
    virtual Task<> LogOutOfThirdPartyServiceAsync() = 0; // back to the device's own account
    // How it ended stands in the preference "AccountDeletionStatus": 2 when it is gone, 0 when it is still there.
    virtual Task<> DeleteAccount() = 0;
    // Throws when the server can't be asked, and SignInNeeded.
    virtual Task<DeletionEffect> FindDeletionEffect() = 0;
    virtual bool IsDeletionUnclear() const = 0; // its answer was lost, and the server couldn't be asked since

    virtual LinkedAuthTypes GetLinkedAuthTypes() const = 0;
    virtual void SetLinkedAuthTypes(const LinkedAuthTypes& data) = 0;
};
}
