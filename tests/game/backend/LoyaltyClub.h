/*
 * Adds up the points of the accounts asked for from two sources on the device: the record in the
 * services folder and the changes kept in the preferences. A kept change counts only until the
 * record lists it.
 */
#pragma once

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/loyalty/client/LMX.h"
#include "services/LoyaltyServer.h"

#include <fstream>
#include <set>
#include <sstream>

// The loyalty programme, as the device knows it.
struct LoyaltyClub
{
    struct Member
    {
        std::string AccountNumber;
        int Points = 0;
        std::vector<std::string> Changes;
        FIELDS(AccountNumber, Points, Changes)
    };
    std::vector<Member> Members;
    FIELDS(Members)

    // What these members have, and what still waits to be credited to the player.
    static int CountPoints(const std::set<std::string>& accounts)
    {
        LoyaltyClub club;
        std::ostringstream text;
        text << std::ifstream(Preferences::GetFolder() + "/services/loyalty.data").rdbuf();
        Json::Read(text.str(), club);
        int points = 0;
        std::set<std::string> credited;
        for (const Member& member : club.Members)
        {
            if (accounts.contains(member.AccountNumber))
                points += member.Points;
            // Gathered from every member, whether asked for or not, since the kept changes below
            // are counted without regard to an account.
            credited.insert(member.Changes.begin(), member.Changes.end());
        }
        std::vector<ZQ_Lumiscape::PointsChangeRequest> kept;
        Json::Read(Preferences::GetText("LUMISCAPE_KEPT_CHANGES"), kept);
        // With 30 points recorded, a kept change of 5 makes 35. Once its id and time, joined by
        // one space, are listed, it adds nothing.
        for (const ZQ_Lumiscape::PointsChangeRequest& change : kept)
            if (!credited.contains(change.TransactionId + " " + change.TransactionTime))
                points += change.Amount;
        return points;
    }
};
