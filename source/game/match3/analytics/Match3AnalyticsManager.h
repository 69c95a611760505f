/*
 * Declares the component that holds the record of the current attempt, the calls that fill it and
 * the outcomes it can end with.
 */
#pragma once

#include "game/common/analytics/AnalyticsPayloads.h"
#include "game/match3/pieces/PieceType.h"
#include "game/match3/session/GameModeMatch3.h"

namespace Match3
{
// Keeps one record of each attempt at a level, and reports it when the attempt ends.
class Match3AnalyticsManager : public Component
{
public:
    enum class AttemptOutcomeType
    {
        WIN,
        LOSS,
        ABORT
    };

    static inline Ref<Match3AnalyticsManager> Instance;
    // Empty until the first attempt begins, so test it before use.
    std::optional<Common::LevelsAttemptAnalyticPayload> LevelAttemptPayload;

    void CreateNewPayload();
    void AddPowerupUsed(GameModeMatch3::PowerupCode powerupCode);
    void AddContinueUsed();
    void AddInitialWinstreakInfo(const std::vector<PieceType>& burstRewards, bool isFullBoost);
    void SendLevelAttempt(AttemptOutcomeType outcome);
    static std::int64_t GetTimestampInSeconds();

    void OnCreated() override;
};
// These names end up in the report, so renaming an enumerator changes what is sent.
NAMES(Match3AnalyticsManager::AttemptOutcomeType, WIN, LOSS, ABORT)
}
