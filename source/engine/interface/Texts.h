#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Words and numbers as the player reads them. Texts stand in content/texts/TABLE.json by entry; "{0}" or "{Name}" are
// places for arguments.
class Texts
{
public:
    using Arguments = std::vector<std::pair<std::string, std::string>>;

    static std::string Get(const std::string& table, const std::string& entry, const Arguments& arguments = {});
    static bool Has(const std::string& table, const std::string& entry);
    static std::string Fill(std::string form, const Arguments& arguments); // {{"0", "12"}, {"Name", "Ann"}}

    static std::string Number(std::int64_t number);                       // 1,000
    static std::string Price(double amount, const std::string& currency); // $4.99
};
