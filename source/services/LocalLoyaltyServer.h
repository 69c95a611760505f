#pragma once

#include "HttpClient.h"

#include <filesystem>

// The loyalty programme that comes with the game: its members, their balances and consents, in the player's folder. Its
// one-time codes are mailed into a file beside it.
//
// For tests it is the service "loyalty", and each request can be told apart by the last part of its address:
//
//     service loyalty answer code ABC123            the codes that are mailed from now on
//     service loyalty answer summary 401            refuses with this status; also: fail, silent
//     service loyalty answer token lost             does it, but the answer never arrives
//     service loyalty answer banned yes             the programme wants none of its members
//     service loyalty answer issuer X               what tokens say; also: audience, seconds (how long they hold)
class LocalLoyaltyServer
{
public:
    static Task<HttpAnswer> Send(HttpRequest request, std::string path);
    static std::filesystem::path GetMailbox(); // empty where nothing is stored
};
