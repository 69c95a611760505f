/*
 * Follows the analytics record of one level attempt from loading to reloading. The test loads a
 * level, reports powerups, winstreak boosts and a move, sends the outcome, and reads the totals
 * from the payload that the manager keeps.
 */
#include "BoardTest.h"

#include "game/match3/analytics/Match3AnalyticsManager.h"

using namespace Match3;

namespace
{
class AttemptRecordTest : public BoardTest
{
protected:
    using PowerupCode = GameModeMatch3::PowerupCode;
    using Outcome = Match3AnalyticsManager::AttemptOutcomeType;

    // Dereferences the instance unchecked, so it is called only after Load.
    static Match3AnalyticsManager& Records() { return *Match3AnalyticsManager::Instance; }
};
}

TEST_F(AttemptRecordTest, TellsHowAnAttemptWent)
{
    Load(
        R"({"Width": 5, "Height": 5, "TotalMoves": 12, "LevelDifficulty": 4, "Goals": [{"_goalType": 8, "_threshold": 1}],
             "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"]})");
    // A copy, to compare with the id after the reload.
    const std::string attempt = Records().LevelAttemptPayload->AttemptId;
    for (const PowerupCode used : {PowerupCode::HAMMER, PowerupCode::HAMMER, PowerupCode::SHUFFLE})
        Records().AddPowerupUsed(used);
    Records().AddInitialWinstreakInfo({PieceType::ROCKET_VERTICAL, PieceType::ROCKET_HORIZONTAL, PieceType::BOMB},
                                      true);
    GameModeMatch3::Instance->OnMove();
    Records().SendLevelAttempt(Outcome::LOSS);

    const auto& record = *Records().LevelAttemptPayload;
    EXPECT_EQ(record.PowerupInfo.PowerupHammerUsed, 2);
    EXPECT_EQ(record.PowerupInfo.PowerupShuffleUsed, 1);
    // Vertical and horizontal rockets share one counter, so the pair gives 2.
    EXPECT_EQ(record.WinstreakInfo.WinstreakRocketActive, 2);
    EXPECT_EQ(record.WinstreakInfo.FullBoost, 1);
    EXPECT_EQ(record.Difficulty, "bonus");
    EXPECT_EQ(record.Outcome, "loss");
    EXPECT_EQ(record.StartingMoves, 12);
    // Twelve moves at the start less the one reported by OnMove.
    EXPECT_EQ(record.MovesLeft, 11);

    GameModeMatch3::Instance->ReloadGame();
    // Read through Records() again, because `record` was bound to the payload of the attempt that
    // has ended.
    EXPECT_NE(Records().LevelAttemptPayload->AttemptId, attempt);
    EXPECT_EQ(Records().LevelAttemptPayload->PowerupInfo.PowerupHammerUsed, 0);
}
