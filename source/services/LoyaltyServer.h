#pragma once

#include "HttpClient.h"

// The partner's loyalty programme. Settings of the service "loyalty": LoginAddress and ApiAddress, its two hosts, the
// ClientKey that the partner gave the game, the Issuer that its tokens name, and the Website.
//
// Without addresses a stand-in on this computer answers. It keeps its members in the player's folder and writes the
// one-time codes into a mailbox file there. Testers choose the next codes with "service loyalty answer code ABC123".
class LoyaltyServer
{
public:
    static constexpr const char* ClientId = "Quorvalex"; // who the game is to the partner

    static std::string GetLoginAddress(); // both end with a slash
    static std::string GetApiAddress();
    static std::string GetClientKey();
    static std::string GetIssuer();
    static std::string GetWebsite(); // ends with a slash; "" when unknown

    // The addresses are those above. Secrets travel only over a safe connection, or within this computer.
    static Task<HttpAnswer> Send(HttpRequest request);

    // Only the stand-in has one.
    static bool HasMailbox();
    static void OpenMailbox(); // shows it in the player's text viewer
};
