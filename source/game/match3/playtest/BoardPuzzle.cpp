/*
 * Lets a playtest play a mode on the match-3 board. It reads what a level asks for, says when the
 * player may act, turns a chosen move into a tap or a drag on the screen, and reads the outcome
 * from the game's managers. MakeMove uses the camera, the board and the tiles unchecked, so
 * IsPlayersTurn must hold before it is called. StartCounting needs a running game mode and a match
 * handler, and hooks onto both.
 */
#include "BoardPuzzle.h"

#include "engine/drawing/Camera.h"
#include "engine/testing/Playtest.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/matching/MatchHandler.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

#include <algorithm>

namespace Match3
{
using CoreKit::GameCounts;
using CoreKit::LevelOutline;

namespace
{
bool IsShuffling()
{
    // Without a board nothing shuffles, so a wait for the end of a shuffle is also over once the
    // board is gone.
    return Board::Instance && std::ranges::any_of(Board::Instance->GetAllTiles(), [](const Ref<Tile>& tile)
                                                  { return tile->Piece && tile->Piece->IsShuffling(); });
}

// Counts a shuffle once, however many frames it lasts: after the start it waits until no piece
// shuffles before it looks for the next. The loop has no end of its own.
Routine CountReshuffles(GameCounts* counts)
{
    const Until begins{&IsShuffling};
    const Until ends{[] { return !IsShuffling(); }};
    for (;;)
    {
        co_await begins;
        ++counts->Reshuffles;
        co_await ends;
    }
}
}

// Gives nothing when the level cannot be loaded. The settings are needed for the goals' sprites,
// so without them the outline has a difficulty but no goals.
std::optional<LevelOutline> BoardPuzzle::ReadLevel(int level) const
{
    const auto config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GetName(), level);
    if (!config)
        return std::nullopt;
    LevelOutline outline{LevelOutline::ReadDifficulty(config->LevelDifficulty, LevelOutline::Difficulty::NONE)};
    if (const auto* settings = Common::GameModeSettings::GetSettings<Match3GameSettings>(GetName()))
        for (const LevelGoal& goal : config->Goals)
            outline.Goals.push_back(
                {GoalsManager::GetGoalSprite(*settings, goal.GetGoalType(), goal.GetColorPieceType()),
                 goal.GetThreshold()});
    return outline;
}

bool BoardPuzzle::IsPlayersTurn() const
{
    // The board and the calculator are not tested for null, which is why the loaded game mode is
    // asked for first.
    return GameModeBase::Instance && GameModeBase::Instance->IsLoaded && HandlePlayerClicks::Instance &&
           HandlePlayerClicks::Instance->AwaitsTouch() && Board::Instance->IsBoardAtRest(true) &&
           NoMovesRemainingCalculator::Instance->HasMovesRemaining();
}

bool BoardPuzzle::MakeMove(CoreKit::Skill skill)
{
    const auto move = ChooseMove(skill);
    if (!move)
        return false;
    const auto pixel = [](BoardPos cell)
    { return Camera::GetMain()->WorldToScreen(Board::Instance->GetTile(cell)->GetObject().GetPosition()); };
    if (move->From == move->To)
        Playtest::Tap(pixel(move->From));
    else
        Playtest::Drag(pixel(move->From), pixel(move->To), 1 / 60.0);
    return true;
}

BoardPuzzle::Result BoardPuzzle::GetResult() const
{
    const EndGameManager* ending = EndGameManager::Instance;
    // HasWon is read only once HasResult is set. Until then the level is open.
    if (!ending || !ending->HasResult)
        return Result::Open;
    return ending->HasWon ? Result::Won : Result::Lost;
}

bool BoardPuzzle::AreGoalsMet() const
{
    return GameModeBase::Instance && GameModeBase::Instance->IsLoaded && GameModeBase::Instance->DidPlayerWin();
}

int BoardPuzzle::GetMovesLeft() const
{
    return GameModeBase::Instance ? GameModeBase::Instance->GetMovesRemaining() : 0;
}

bool BoardPuzzle::IsHelperInHand() const
{
    return HandlePlayerClicks::Instance &&
           HandlePlayerClicks::Instance->GetInputState() == NameOf(HandlePlayerClicks::InputState::CONSUMABLE_SELECTED);
}

// Both the routine and the callback keep hold of counts, so it must outlive them.
void BoardPuzzle::StartCounting(GameCounts& counts) const
{
    GameModeBase::Instance->StartRoutine(CountReshuffles(&counts));
    const auto countCascade = [&counts, cascade = 0](const auto& matches, const auto&, bool automatch) mutable
    {
        // cascade lives on between calls. A batch that is no automatch starts it afresh, later
        // ones add to it: batches of 1, 2 and 1 matches, the last two automatches, make it 1, 3
        // and 4.
        cascade = static_cast<int>(matches.size()) + (automatch ? cascade : 0);
        counts.LongestCascade = std::max(counts.LongestCascade, cascade);
    };
    MatchHandler::Instance->PreHandleMatches.Add(MatchHandler::Instance.Get(), countCascade);
}
}
