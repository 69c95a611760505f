#pragma once

#include <string>

namespace ZQ_Lumiscape
{
// What signs the member in again the next time the game starts.
class StoredLogin
{
public:
    static std::string Read();
    static void Keep(const std::string& refreshToken);
    static std::string ReadAccountNumber(); // whose it is
    static void KeepAccountNumber(const std::string& accountNumber);
    static void Forget();
};
}
