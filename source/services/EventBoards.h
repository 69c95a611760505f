#pragma once

#include "GameServer.h"

#include "engine/core/DateTime.h"

// The players who climb one board together while an event runs.
struct EventBoard
{
    std::vector<BoardRecord> Records; // best first
    std::int64_t MostPlayers = 0;
};

// Boards of events. They come with the game, also when it has a real server: that one keeps its own for itself.
//
// Each player gets a board of his own with some thirty rivals, who go on collecting until the event ends. For tests this is
// the service "boards", whose requests are named as below.
class EventBoards
{
public:
    explicit EventBoards(std::string userId, std::string username)
        : _userId(std::move(userId)), _username(std::move(username))
    {
    }

    // The boards come without a calendar: the game knows when the event of one ends.
    static void EndAt(const std::string& board, DateTime end);

    // Joins the board. Who claimed his result begins a new one.
    Task<EventBoard> Roll(std::string board, Cancellation cancellation) const;
    Task<EventBoard> Get(std::string board, Cancellation cancellation) const;
    // Adds to what the player has. Refused unless he has joined, and after he claimed; adding nothing only looks.
    Task<EventBoard> Update(std::string board, std::int64_t score, std::int64_t subscore,
                            Cancellation cancellation) const;
    // Ends the board for the player. However often he asks, the result stays the same.
    Task<EventBoard> Claim(std::string board, Cancellation cancellation) const;

    enum Reason // of a refusal
    {
        NotActive = 3,
        NotJoined = 9
    };

private:
    std::string _userId;
    std::string _username;
};
