/*
 * Plays one level by stepping the world at 60 frames a second without painting. The seed, log and
 * level file are set before the scene loads; then moves are made whenever it is the player's turn,
 * until the mode has a result. Each wait and each run of fruitless moves has a limit, so a game
 * that hangs comes back as Stuck.
 */
#include "LevelPlayer.h"

#include "engine/core/AssetFolders.h"
#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/world/World.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"

#include <algorithm>

using Common::LoadLevelConfig;
using CoreKit::PuzzleMode;

namespace
{
constexpr int LongestWait = 60 * 60; // frames; no cascade takes a minute
constexpr int MostIdleMoves = 500;   // one after the other that cost nothing: the same one is chosen again and again

// Asks before each frame, so a condition that already holds costs no frame. False after 3600
// frames.
template <class Condition>
bool WaitFor(const Condition& holds)
{
    for (int frame = 0; frame < LongestWait; ++frame)
    {
        if (holds())
            return true;
        World::Frame(1.0 / 60);
    }
    return false;
}

void Play(PuzzleMode& mode, CoreKit::Skill skill, GameResult& result)
{
    const auto isOver = [&mode] { return mode.GetResult() != PuzzleMode::Result::Open; };
    const auto goesOn = [&] { return isOver() || mode.IsPlayersTurn(); };
    // Holds for every early return below; only a game that is over replaces it.
    result.How = GameResult::Ending::Stuck;
    if (!WaitFor(goesOn))
        return;
    mode.StartCounting(result.Counts);
    for (int idleMoves = 0; !isOver() && idleMoves < MostIdleMoves;)
    {
        const int movesLeft = mode.GetMovesLeft();
        if (!mode.MakeMove(skill) || !WaitFor(goesOn))
            return;
        // Any change in the moves left starts the count anew: 12 to 12 adds one, 12 to 11 sets it
        // to 0.
        idleMoves = mode.GetMovesLeft() == movesLeft ? idleMoves + 1 : 0;
    }
    if (!isOver())
        return;
    result.How = mode.GetResult() == PuzzleMode::Result::Won ? GameResult::Ending::Won : GameResult::Ending::Lost;
    result.MovesLeft = mode.GetMovesLeft();
}

void NoteError(GameResult& result)
{
    const std::vector<Log::Line>& lines = Log::GetLines();
    const auto error = std::ranges::find(lines, Log::Level::Error, &Log::Line::How);
    // Cuts the text to 199 characters; the array starts zeroed, so its last character still ends
    // the text.
    if (error != lines.end())
        error->Text.copy(result.Error.data(), result.Error.size() - 1);
}
}

GameResult LevelPlayer::Play(PuzzleMode& mode, int level, std::uint64_t seed, CoreKit::Skill skill)
{
    const std::string& name = mode.GetName();
    Random::Seed(seed);
    // Otherwise an error of an earlier game in this process would be noted for this one.
    Log::Clear();
    LoadLevelConfig::UseFile(name, AssetFolders::GetContent() / "levels" /
                                       LoadLevelConfig::GetLevelAddressableKey(name, level));
    CoreKit::GameModeRuntimeManager::MaybeCreateInstance();
    Object::Create("Stats")
        .Add<Common::InGameStats>()
        .GetObject()
        .MakePersistent(); // some modes count their goals there
    World::LoadScene(name, SceneMode::Single);
    GameResult result;
    ::Play(mode, skill, result);
    // Before the world is cleared, so errors logged while clearing don't count.
    NoteError(result);
    World::Clear();
    return result;
}
