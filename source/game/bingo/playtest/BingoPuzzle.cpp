// Bingo as the menu and the tools know it.

#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/testing/Playtest.h"
#include "game/bingo/balls/BingoBallsContainer.h"
#include "game/bingo/board/BingoCalculator.h"
#include "game/bingo/board/BoardManager.h"
#include "game/bingo/board/MultiboardSelection.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/bingo/session/GoalsManager.h"
#include "game/bingo/specials/Special.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/levelkit/powerups/InGamePowerups.h"

namespace Bingo
{
namespace
{
using CoreKit::LevelOutline;
using GameState = GameModeBingo::GameState;

// Counted in seconds. Each tap runs the game on for this long, so the next decision sees what the
// tap has done.
constexpr double TimeToLook = 0.6; // an attentive player's

// The square whose best line lacks the fewest others; special ones first.
Tile* FindBestTile(const Board& card)
{
    // Stays null when no open line has an open square, as on a card without open lines; UseSpecial
    // then goes on to the next card.
    Tile* best = nullptr;
    int least = 100;
    for (const BingoDescription& line : card.GetBingoCalculator().GetOpenLines())
    {
        const auto isOpen = [](const Ref<Tile>& tile) { return !tile->IsMatched(); };
        const int missing = static_cast<int>(std::ranges::count_if(line.Tiles, isOpen));
        // Doubling the count leaves the square's type to decide only between equal lines. With two
        // squares missing, a plain one costs 4 and a special one 3; with one missing, a plain one
        // costs 2 and still wins. The strict comparison keeps the first of equal squares.
        for (const Ref<Tile>& tile : line.Tiles)
            if (const int cost = missing * 2 - (tile->Type != Tile::TileType::NONE); isOpen(tile) && cost < least)
            {
                least = cost;
                best = tile;
            }
    }
    return best;
}

// For things in the world, whose position goes through the main camera to become a point on the
// screen.
void Tap(const Object& thing)
{
    Playtest::Tap(Camera::GetMain()->WorldToScreen(thing.GetPosition()));
    Playtest::RunSeconds(TimeToLook);
}

// For things on the canvas, which has its own conversion to the screen; the camera's would not fit
// them.
void TapButton(const Object& button)
{
    Playtest::Tap(Canvas::WorldToScreen(button.GetPosition()));
    Playtest::RunSeconds(TimeToLook);
}

// What lies on the table comes first, then the other cards.
bool MatchCalledNumber()
{
    const BoardManager& cards = *BoardManager::Instance;
    if (const Tile* tile = cards.GetCurrentBoard()->FindCalledTile())
        return Tap(tile->GetObject()), true;
    // Only the card's icon is tapped here. Its square is left to a later move, which finds it
    // through the branch above once that card is the current one.
    for (const Ref<MultiboardOption>& icon : MultiboardSelection::Instance->GetOptions())
        if (cards.Boards[icon->BoardIndex]->FindCalledTile())
            return Tap(icon->GetObject()), true;
    return false;
}

// Answers whatever special is waiting. A golden ball that blocks input gets its first option;
// otherwise the first card in board order with a useful square is taken, even if a later card has
// a better one.
void UseSpecial()
{
    if (GoldenBallSpecial::Instance->BlockingInput())
        return TapButton(GoldenBallSpecial::Instance->GetOptions().front()->GetObject());
    for (const Ref<Board>& card : BoardManager::Instance->Boards)
        if (const Tile* tile = FindBestTile(*card))
        {
            // A square can be tapped only while its card is shown, so the card's icon goes first.
            // The wait inside Tap gives the change time to happen.
            if (card != BoardManager::Instance->GetCurrentBoard())
                for (const Ref<MultiboardOption>& icon : MultiboardSelection::Instance->GetOptions())
                    if (BoardManager::Instance->Boards[icon->BoardIndex] == card)
                        Tap(icon->GetObject());
            return Tap(tile->GetObject());
        }
}

// Keeps no state of its own: it reads the running mode through the singletons, and plays by
// tapping the screen as a player would.
class BingoPuzzle : public CoreKit::PuzzleMode
{
public:
    BingoPuzzle() : PuzzleMode(GameModeBingo::GAME_MODE, "ui/mode_bingo") {}

    // Works from the level's file alone, without a running mode. An unreadable level gives
    // nullopt; missing settings give an outline without goals, because the goal images come from
    // there.
    std::optional<LevelOutline> ReadLevel(int level) const override
    {
        const auto config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GetName(), level);
        if (!config)
            return std::nullopt;
        LevelOutline outline{LevelOutline::ReadDifficulty(config->DifficultyLevel)};
        if (const auto* settings = Common::GameModeSettings::GetSettings<BingoGameSettings>(GetName()))
            for (const LevelGoal& goal : config->LevelGoals.Goals)
                outline.Goals.push_back({settings->GoalImages.GetSprite(goal.Goal), goal.Threshold});
        return outline;
    }

    bool IsPlayersTurn() const override
    {
        if (!GameModeBingo::Instance || GameModeBingo::IsPaused())
            return false;
        const GameState state = GameModeBingo::Instance->CurrentGameState;
        // In plain play the turn begins when the newest ball has come to rest. Before the first
        // ball there is none, and so no turn.
        const BingoBall* newest = BingoBallsContainer::Instance->GetTopBall();
        return state == GameState::USING_POWERUP || (state == GameState::PLAYING && newest && newest->IsAtRest());
    }

    // Often there is nothing to do but to wait for the next ball.
    bool MakeMove(CoreKit::Skill skill) override
    {
        // A newcomer overlooks the called number on about half of the moves and then turns to a
        // special or waits.
        const bool looksAway = skill == CoreKit::Skill::NEWCOMER && Random::Looks().Chance(0.5f);
        if (GameModeBingo::Instance->CurrentGameState == GameState::USING_POWERUP)
            UseSpecial();
        else if (looksAway || !MatchCalledNumber())
        {
            if (SpecialButton* special = SpecialsManager::Instance->GetNewestButton())
                TapButton(special->GetObject());
            else
                Playtest::RunSeconds(TimeToLook);
        }
        return true;
    }

    // HasWon is false while the level runs, so the open case must be told apart first or it would
    // count as lost.
    Result GetResult() const override
    {
        const GameModeBingo* mode = GameModeBingo::Instance;
        if (!mode || !mode->IsOver())
            return Result::Open;
        return mode->HasWon() ? Result::Won : Result::Lost;
    }

    bool AreGoalsMet() const override
    {
        return GoalsManager::Instance && GoalsManager::Instance->AreAllGoalsComplete();
    }
    int GetMovesLeft() const override { return GameModeBingo::Instance->GetMovesRemaining(); }
    // True both while a powerup is being aimed and while a special waits for its square.
    bool IsHelperInHand() const override
    {
        return InGamePowerups::HasActivePowerup() ||
               GameModeBingo::Instance->CurrentGameState == GameState::USING_POWERUP;
    }
};

AT_START(CoreKit::PuzzleMode::Register<BingoPuzzle>());
}
}
