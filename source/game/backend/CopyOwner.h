#pragma once

#include <string>

struct ServerAccount;

namespace Common
{
// Whose a copy of a player's data is: the account that Facebook or Apple lead him to, and these logins. A server that has
// lost the account, or is another one than before, gives him a new one, and he is the same.
class CopyOwner
{
public:
    CopyOwner() = default; // a guest, who hasn't signed in with either yet
    explicit CopyOwner(std::string text) : _names(std::move(text)) {}
    explicit CopyOwner(const ServerAccount& account);

    bool IsGuest() const { return _names.empty(); }
    std::string GetAccount() const { return _names.substr(0, _names.find(' ')); }
    bool HasLogins() const { return _names.find(' ') != std::string::npos; } // earlier versions didn't note them
    bool IsSame(const CopyOwner& other) const;                               // not so of guests

    const std::string& ToText() const { return _names; }

private:
    std::string _names; // the account's, then the logins, with spaces between
};
}
