/*
 * Hands the matches found on the board to MatchHandler in each frame, then reshuffles or runs the
 * hints, and calls PostRun last. It does nothing before the mode is loaded or while the end of the
 * game is skipped.
 */
#include "Automatcher.h"

#include "Match3HintManager.h"
#include "MatchCalculator.h"
#include "MatchHandler.h"
#include "NoMovesRemainingCalculator.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/session/GameModeMatch3.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::Automatcher)

namespace Match3
{
void Automatcher::OnCreated()
{
    Instance = this;
}

void Automatcher::LateUpdate()
{
    const GameModeMatch3* mode = GameModeMatch3::Instance;
    if (!mode || !mode->IsLoaded || (EndGameManager::Instance && EndGameManager::Instance->DoSkip))
        return;
    Run();
    PostRun();
}

void Automatcher::Run()
{
    // No swapped tiles are passed, so Match3MatchHandler forms a powerup on the first tile of its
    // match.
    MatchHandler::Instance->HandleMatches(MatchCalculator::Instance->CalcAutoMatches(ShouldWaitForLargerMatches()), {},
                                          true);
    NoMovesRemainingCalculator& moves = *NoMovesRemainingCalculator::Instance;
    if (moves.NeedsReshuffle())
        moves.Reshuffle(SHUFFLE_ATTEMPTS);
    else if (Match3HintManager::Instance)
        Match3HintManager::Instance->RunHints();
}

bool Automatcher::ShouldWaitForLargerMatches() const
{
    GameModeMatch3& mode = *GameModeMatch3::Instance;
    // Once the goals are met, the setting alone decides.
    return mode.HasGoalsRemaining() || mode.GameSettings->WaitForMatchesInPostGame;
}
}
