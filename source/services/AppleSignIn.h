#pragma once

#include "StandIn.h"

#include "engine/core/Action.h"

#include <stdexcept>

// Sign in with Apple. No device that this game runs on has it; checks may switch on a stand-in, which then knows one
// person:
//
//     service apple answer Supported yes
//     service apple answer QuickLogin yes          the device knows who is there, without asking
//     service apple answer State Revoked           of whoever signed in before: also NotFound, Transferred
//     service apple answer Revoke "in settings"    takes the credentials back now
//     service apple answer Credential Password     signs in with something else than an Apple id
//     service apple answer Token ""                signs in without proof
class AppleSignIn
{
public:
    enum class CredentialState
    {
        Revoked,
        Authorized,
        NotFound,
        Transferred
    };
    struct Credential
    {
        std::string Type;
        std::string User;
        std::string IdentityToken; // a secret

        bool IsAppleId() const { return Type == "AppleIDCredential"; }
    };
    struct Error : std::runtime_error
    {
        std::string Code;
        explicit Error(const Verdict& verdict);
    };

    static bool IsSupported();
    // These three throw an Error.
    static Task<Credential> LogIn();
    static Task<Credential> QuickLogIn();
    static Task<CredentialState> GetCredentialState(std::string user);

    static Action<std::string>& CredentialsRevoked(); // with the reason, during Update
    static void Update();
};
