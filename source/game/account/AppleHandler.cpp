/*
 * Signs the player in with Apple and links that identity to the game's account. Initialize either
 * checks the state of a remembered Apple user or tries a quick login; SignInWithApple reuses the
 * stored token or asks Apple anew, and both ways lead to TryAuthenticate. The user ID is kept in
 * the preferences and the token among the secrets. _isAuthenticating is shared by these tasks and
 * holds off a second sign-in until the running one has ended.
 */
#include "AppleHandler.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/backend/NakamaConstants.h"
#include "game/backend/NakamaLogger.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"
#include "services/AppleSignIn.h"

REGISTER_COMPONENT(AppleHandler)

using Common::AuthTypes;
using LoginStatus = SignInWithStatusDialogsController::LoginStatus;
using QuorvNakama::NakamaLogger;

namespace
{
constexpr const char* Part = "AppleHandler";

// Without a dialog controller the status is dropped and the sign-in itself goes on.
void ShowAppleStatus(LoginStatus status)
{
    if (ZQTInstantiatedPopupDialogController::Instance)
        ZQTInstantiatedPopupDialogController::Instance->InstantiateSignInWithAppleStatusDialog(status);
}
}

void AppleHandler::OnCreated()
{
    // An instance turned away here keeps _isPlatformSupported false, so its Initialize, Update and
    // SignInWithApple do no Apple work.
    if (!Common::BecomeInstance(Instance, *this))
        return;
    _isPlatformSupported = AppleSignIn::IsSupported();
}

void AppleHandler::Update()
{
    if (_isInitialized && _isPlatformSupported)
        AppleSignIn::Update();
}

void AppleHandler::OnDestroyed()
{
    OnLoginStatusChanged.Clear();
}

std::string AppleHandler::GetToken()
{
    // A token found in the preferences replaces the one among the secrets. It is written there
    // before the old copy is deleted, so a stop between the two steps doesn't lose it.
    if (const std::string early = Preferences::GetText(APPLE_TOKEN_KEY); !early.empty())
    {
        Secrets::Set(APPLE_TOKEN_KEY, early);
        Preferences::Delete(APPLE_TOKEN_KEY);
    }
    return Secrets::Get(APPLE_TOKEN_KEY);
}

void AppleHandler::Forget()
{
    Preferences::Delete(APPLE_USER_ID_KEY);
    // Both copies of the token must go: one left in the preferences would be brought back by the
    // next GetToken.
    Preferences::Delete(APPLE_TOKEN_KEY);
    Secrets::Delete(APPLE_TOKEN_KEY);
    Secrets::Delete(QuorvNakama::NakamaConstants::AuthTokenKey);
}

// The start

void AppleHandler::Initialize()
{
    // The exchange comes first, so the flag is set even where Apple's sign-in isn't supported, and
    // a second call can't add the revocation listener twice.
    if (std::exchange(_isInitialized, true) || !_isPlatformSupported)
        return;
    InitializeSignInWithAppleMenu();
    _isInitialStatusCheck = false;
}

void AppleHandler::InitializeSignInWithAppleMenu()
{
    AppleSignIn::CredentialsRevoked().Add(this, &AppleHandler::OnCredentialsRevoked);
    if (Preferences::Has(APPLE_USER_ID_KEY))
        CheckCredentialStatusForUserID(Preferences::GetText(APPLE_USER_ID_KEY));
    else
        AttemptQuickLogin();
}

Task<> AppleHandler::CheckCredentialStatusForUserID(std::string appleUserID)
{
    using State = AppleSignIn::CredentialState;
    // Makes a press on the sign-in button return at once while this check is running.
    _isAuthenticating = true;
    try
    {
        const State state = co_await AppleSignIn::GetCredentialState(appleUserID);
        if (state == State::Revoked || state == State::NotFound)
        {
            // This also ends the attempt through End(false), so nothing is left to reset before
            // returning.
            OnCredentialsRevoked("the player is not known any more");
            co_return;
        }
        if (state == State::Authorized && Common::CloudServiceHandler::GetAccounts() && !GetToken().empty())
            Common::CloudServiceHandler::GetAccounts()->SetLoginData(AuthTypes::APPLE, GetToken());
        // A state other than Authorized, Revoked or NotFound ends as signed out but keeps the
        // stored ID and token.
        End(state == State::Authorized);
    }
    catch (const AppleSignIn::Error& error)
    {
        // A failed query says nothing about the player, so the stored ID stays and the next start
        // can ask again.
        _isAuthenticating = false;
        NakamaLogger::LogError(Part,
                               fmt::format("SignInWithAppleHandler.CheckCredentialStatusForUserID: Error trying to get "
                                           "credential state {} {}",
                                           error.Code, error.what()));
    }
}

Task<> AppleHandler::AttemptQuickLogin()
{
    _isAuthenticating = true;
    try
    {
        const AppleSignIn::Credential credential = co_await AppleSignIn::QuickLogIn();
        if (credential.IsAppleId())
        {
            // With the ID stored, the next start checks the credential state instead of trying a
            // quick login.
            Preferences::SetText(APPLE_USER_ID_KEY, credential.User);
            if (Common::CloudServiceHandler::GetAccounts())
            {
                Secrets::Set(APPLE_TOKEN_KEY, credential.IdentityToken);
                Common::CloudServiceHandler::GetAccounts()->SetLoginData(AuthTypes::APPLE, credential.IdentityToken);
                Common::CloudServiceHandler::GetAccounts()->SetAuthType(AuthTypes::APPLE);
            }
            _isSignedIn = true;
        }
    }
    catch (const AppleSignIn::Error&) // nobody is there, which is no trouble
    {
        _isSignedIn = false;
    }
    // The flags are set here without End, so OnLoginStatusChanged isn't raised by a quick login.
    _isAuthenticating = false;
}

// The player asks

void AppleHandler::SignInWithApple()
{
    if (!_isInitialized || !_isPlatformSupported)
        return Log::Warning(
            "<color=#FFBF00>[AppleHandler] </color>SignInWithAppleHandler.SignInWithApple: Invalid auth "
            "instance!");
    // Tests and takes the flag in one step. Each path from here has to reach End, or later presses
    // would be ignored.
    if (std::exchange(_isAuthenticating, true))
        return;
    ShowAppleStatus(LoginStatus::LoggingIn);
    const AuthTypes type = Common::CloudServiceHandler::GetAccounts()
                               ? Common::CloudServiceHandler::GetAccounts()->GetAuthType()
                               : AuthTypes::NONE;
    // Signed in with an APPLE or FACEBOOK account, the stored token is enough to try the link
    // again; with NONE, for instance, Apple is asked for a new credential.
    if (_isSignedIn && (type == AuthTypes::FACEBOOK || type == AuthTypes::APPLE))
        TryAuthenticate(GetToken());
    else
        LogIn();
}

Task<> AppleHandler::LogIn()
{
    AppleSignIn::Credential credential;
    try
    {
        credential = co_await AppleSignIn::LogIn();
    }
    catch (const AppleSignIn::Error& error)
    {
        OnSignInFailed();
        NakamaLogger::LogError(Part,
                               fmt::format("SignInWithAppleHandler.SignInWithApple: Sign in with Apple failed: {} {}",
                                           error.Code, error.what()));
        co_return;
    }
    std::string trouble;
    // The first test that fails names the trouble, so the token is only looked at for an Apple ID
    // credential with an account service present.
    if (!credential.IsAppleId())
        trouble = "Credential was not an Apple ID credential: " + credential.Type;
    else if (!Common::CloudServiceHandler::GetAccounts())
        trouble = "No cloud service handler, cannot link";
    else if (credential.IdentityToken.empty())
        trouble = "Credential has no identity token";
    // Stored even if the sign-in fails below for want of an account service or a token.
    if (credential.IsAppleId())
        Preferences::SetText(APPLE_USER_ID_KEY, credential.User);
    if (!trouble.empty())
    {
        NakamaLogger::LogError(Part, "SignInWithApple: " + trouble);
        OnSignInFailed();
        co_return;
    }
    // Kept before linking, so the token is still there for the next start's check if the link
    // fails.
    Secrets::Set(APPLE_TOKEN_KEY, credential.IdentityToken);
    co_await TryAuthenticate(credential.IdentityToken);
}

Task<> AppleHandler::TryAuthenticate(std::string token)
{
    // Stays false for an empty token, a missing account service or an exception, so all of them
    // end in the failure dialog.
    bool isLinked = false;
    try
    {
        if (!token.empty() && Common::CloudServiceHandler::GetAccounts())
            isLinked = co_await Common::CloudServiceHandler::GetAccounts()->TryLinkApple(token);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogError(Part, fmt::format("TryLinkApple threw: {}", error.what()));
    }
    ShowAppleStatus(isLinked ? LoginStatus::LoginSuccess : LoginStatus::LoginFail);
    End(isLinked);
}

void AppleHandler::OnSignInFailed()
{
    ShowAppleStatus(LoginStatus::LoginFail);
    End(false);
}

void AppleHandler::End(bool isSignedIn)
{
    // Both flags are settled before the listeners run: they read the new state and may even begin
    // another sign-in.
    _isSignedIn = isSignedIn;
    _isAuthenticating = false;
    OnLoginStatusChanged();
}

// The game's account is left when the player closes the dialog.
void AppleHandler::OnCredentialsRevoked(const std::string& reason)
{
    // Comes before End, so listeners already find the token gone.
    Forget();
    ShowAppleStatus(_isInitialStatusCheck ? LoginStatus::Revoked : LoginStatus::LogoutSuccess);
    End(false);
    Log::Info("The Apple credentials were revoked: {}", reason);
}
