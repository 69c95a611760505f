#pragma once

#include "engine/device/Preferences.h"

namespace ZQ_Lumiscape
{
// What signs the member in again the next time the game starts. It is the player's: while another one plays here, it waits
// for him and serves nobody else.
class StoredLogin
{
public:
    static std::string Read();
    static void Keep(const std::string& refreshToken);
    static std::string ReadAccountNumber(); // whose it is
    static void KeepAccountNumber(const std::string& accountNumber);
    static void Forget();
    static void Join(const Preferences::Entries& other); // a copy of the player that gives way
};
}
