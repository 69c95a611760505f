/*
 * Plain records that travel through the hub to the platforms by const reference, so a report with
 * many values needs one argument. Currency amounts are held as a base and a power of ten, while
 * the record of a level attempt groups boosters, powerups and win streak in records of their own.
 * Each record names its members again in FIELDS, so a change to the members concerns that list
 * too.
 */
#pragma once

#include "engine/core/Fields.h"

#include <cstdint>
#include <string>

// What some reports carry in place of loose arguments.
namespace Common
{
// Base times ten to the power Exp.
struct DoubleParts
{
    // These defaults stand for zero, and SplitFloat returns the same pair for zero and for input
    // that is not finite.
    double Base = 0;
    int Exp = 1;
};

struct CurrencyAnalyticPayload
{
    // Belongs together with AmountExp: 2500 is held as 2.5 and 3, so neither means anything alone.
    double AmountBase = 0;
    int AmountExp = 1;
    std::string CurrencyName;
    // The long constructor has no parameter for this, so it stays false until it is set on the
    // finished record.
    bool Direction = false;
    std::string Source;
    std::string Subsource;
    std::string ItemType;
    std::string ItemSubtype;
    std::string ItemName;
    // Split in the same way as the amount.
    double CurrencyBalanceBase = 0;
    int CurrencyBalanceExp = 1;
    int ItemCount = 0;
    std::string Details;
    std::string TransactionId;

    CurrencyAnalyticPayload() = default;
    // The order differs from that of the members: amount and balance stand between itemType and
    // itemSubtype. Neighbouring texts, and the two numbers, can be swapped without a word from the
    // compiler.
    CurrencyAnalyticPayload(std::string currencyName, std::string source, std::string subsource, std::string itemType,
                            int amount, int balance, std::string itemSubtype, std::string itemName, int itemCount,
                            std::string details, std::string transactionId);

    // Gives a base from 1 up to 10 for positive input, apart from rounding; negative input comes
    // back whole with exponent 0.
    static DoubleParts SplitFloat(float d);

    FIELDS(AmountBase, AmountExp, CurrencyName, Direction, Source, Subsource, ItemType, ItemSubtype, ItemName,
           CurrencyBalanceBase, CurrencyBalanceExp, ItemCount, Details, TransactionId)
};

// Flags say that a booster was placed, from the inventory or by its infinite timer; inventories are those at the end.
struct LevelsAttemptAnalyticBoosterInfo
{
    // The flags are small integers, not bool, while the inventories below are full ints.
    std::int16_t BoosterTNTUsed = 0;
    std::int16_t BoosterRocketUsed = 0;
    std::int16_t BoosterRainbowUsed = 0;
    std::int16_t InfiniteBoosterTNTActive = 0;
    std::int16_t InfiniteBoosterRocketActive = 0;
    std::int16_t InfiniteBoosterRainbowActive = 0;
    int BoosterTNTInventory = 0;
    int BoosterRocketInventory = 0;
    int BoosterRainbowInventory = 0;
    FIELDS(BoosterTNTUsed, BoosterRocketUsed, BoosterRainbowUsed, InfiniteBoosterTNTActive, InfiniteBoosterRocketActive,
           InfiniteBoosterRainbowActive, BoosterTNTInventory, BoosterRocketInventory, BoosterRainbowInventory)
};

// The Used members have sixteen bits and hold at most 32767; the inventories are full ints.
struct LevelsAttemptAnalyticPowerupInfo
{
    std::int16_t PowerupHammerUsed = 0;
    std::int16_t PowerupColumnSweepUsed = 0;
    std::int16_t PowerupRowSweepUsed = 0;
    std::int16_t PowerupShuffleUsed = 0;
    int PowerupHammerInventory = 0;
    int PowerupColumnSweepInventory = 0;
    int PowerupRowSweepInventory = 0;
    int PowerupShuffleInventory = 0;
    FIELDS(PowerupHammerUsed, PowerupColumnSweepUsed, PowerupRowSweepUsed, PowerupShuffleUsed, PowerupHammerInventory,
           PowerupColumnSweepInventory, PowerupRowSweepInventory, PowerupShuffleInventory)
};

struct LevelsAttemptAnalyticWinstreakInfo
{
    std::int16_t WinstreakTNTActive = 0;
    std::int16_t WinstreakRocketActive = 0;
    std::int16_t WinstreakPropellerActive = 0;
    std::int16_t WinstreakRainbowActive = 0;
    // A full int, unlike its sixteen-bit neighbours.
    int Winstreak = 0;
    std::int16_t FullBoost = 0;
    FIELDS(WinstreakTNTActive, WinstreakRocketActive, WinstreakPropellerActive, WinstreakRainbowActive, Winstreak,
           FullBoost)
};

// One attempt at a level, whatever its end.
struct LevelsAttemptAnalyticPayload
{
    std::string AttemptId;           // new for each record
    std::int64_t StartTimestamp = 0; // seconds since 1970
    std::int64_t EndTimestamp = 0;
    std::string Content;    // "normal" or "endOfContentMode"
    std::string Difficulty; // "normal", "hard", "superHard", "bonus" or none
    std::string Outcome;    // "win", "loss" or "abort"
    int CoinsUsed = 0;
    std::int16_t ContinueUsed = 0;
    std::int16_t StartingMoves = 0;
    std::int16_t MovesLeft = 0;
    std::int16_t StartingLives = 0;
    int StartCoinBalance = 0;
    LevelsAttemptAnalyticBoosterInfo BoosterInfo;
    LevelsAttemptAnalyticPowerupInfo PowerupInfo;
    LevelsAttemptAnalyticWinstreakInfo WinstreakInfo;

    // Draws a new AttemptId each time and throws std::runtime_error if no random bytes can be had.
    // A copy keeps the identifier of its source, so copying does not start a new attempt.
    LevelsAttemptAnalyticPayload();

    // The three grouped records are listed as single members here; their contents are listed in
    // their own FIELDS.
    FIELDS(AttemptId, StartTimestamp, EndTimestamp, Content, Difficulty, Outcome, CoinsUsed, ContinueUsed,
           StartingMoves, MovesLeft, StartingLives, StartCoinBalance, BoosterInfo, PowerupInfo, WinstreakInfo)
};
}
