#pragma once

#include "CopyOwner.h"

#include "engine/core/Fields.h"

#include <string>

namespace Common
{
// Tells whose copy of the player's data one is, and how new. A device writes its copies under a random name of its own,
// with a number that grows each time. When it takes over another copy, or comes to another account, it goes on under a
// new name: so under one name the higher number is always the newer copy.
struct CopyMark
{
    static inline const std::string NAME_KEY = "COPY_NAME";
    static inline const std::string NUMBER_KEY = "COPY_NUMBER";
    static inline const std::string OWNER_KEY = "COPY_OWNER";
    static inline const std::string DELETED_KEY = "DELETED_ACCOUNTS";

    std::string CopyName;
    int CopyNumber = 0;
    std::string DeletedAccounts; // whose games this one replaces, with spaces between
    FIELDS(CopyName, CopyNumber, DeletedAccounts)

    static CopyMark Of(const std::string& record);
    static CopyMark OfDevice();
    bool IsOfEarlierVersion() const { return CopyName.empty(); } // of the game
    bool IsOlderThan(const CopyMark& other) const { return IsOfSameLine(other) && CopyNumber <= other.CopyNumber; }
    bool IsOfSameLine(const CopyMark& other) const { return !CopyName.empty() && CopyName == other.CopyName; }

    static void Advance(); // before each write
    static void BeginAnew(const std::string& account);
    static std::string GetAccount(); // where the device's copy belongs; "" before the first one was found
    static void SetAccount(const std::string& account);
    static CopyOwner GetOwner();
    static void SetOwner(const CopyOwner& owner);
    static bool IsOfAnotherPlayer(); // that copy, while the data of the one who has just signed in is taken over
};
}
