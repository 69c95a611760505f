/*
 * Writes an account's names into one text, and finds out whether two owners share one.
 */
#include "CopyOwner.h"

#include "services/GameServer.h"

#include <sstream>

namespace Common
{
CopyOwner::CopyOwner(const ServerAccount& account)
{
    // An unnamed account leaves the text empty, which makes its owner a guest.
    if (!account.IsNamed())
        return;
    _names = account.UserId;
    for (const std::string& login : {account.FacebookId, account.AppleId})
        if (!login.empty())
            _names += " " + login;
}

bool CopyOwner::IsSame(const CopyOwner& other) const
{
    std::istringstream names(_names);
    // One common name is enough. The spaces around both keep "12" from being found in "123".
    for (std::string name; names >> name;)
        if ((" " + other._names + " ").find(" " + name + " ") != std::string::npos)
            return true;
    return false;
}
}
