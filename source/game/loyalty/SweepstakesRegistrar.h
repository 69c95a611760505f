#pragma once

// Counts the player's wins for the partner's sweepstakes. Nothing is counted for a player who has not entered.
class SweepstakesRegistrar
{
public:
    static void SendAllSweepstakesEntries() {}
};
