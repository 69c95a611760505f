#include "LevelPlayer.h"

#include "engine/core/Assets.h"
#include "engine/core/Random.h"
#include "engine/world/World.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/Board.h"
#include "game/match3/goals/FlyToUIParent.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/matching/MatchHandler.h"
#include "game/match3/playtest/PlainPlayer.h"
#include "game/match3/session/GameModeMatch3.h"

namespace Match3
{
namespace
{
constexpr int LongestWait = 60 * 60; // frames; no cascade takes a minute

class Game
{
public:
    Game(int level, std::uint64_t seed, Skill skill) : _skill(skill)
    {
        Random::Seed(seed);
        const std::string mode = GameModeMatch3::GAME_MODE;
        Common::LoadLevelConfig::UseFile(mode, Assets::GetContentFolder() / "levels" /
                                                   Common::LoadLevelConfig::GetLevelAddressableKey(mode, level, ""));
        CoreKit::GameModeRuntimeManager::MaybeCreateInstance();
        World::LoadScene(GameModeMatch3::GAME_MODE, SceneMode::Single);
    }
    ~Game() { World::Clear(); }

    GameResult Play()
    {
        if (!WaitFor([] { return GameModeMatch3::Instance && GameModeMatch3::Instance->IsLoaded; }))
            return _result;
        MatchHandler* handler = MatchHandler::Instance;
        handler->PreHandleMatches.Add(handler, [this](const auto& matches, const auto&, bool automatch)
                                      { CountMatches(static_cast<int>(matches.size()), automatch); });
        while (WaitFor([this] { return IsOver() || PlainPlayer::IsPlayersTurn(); }) && !IsOver())
        {
            if (PlainPlayer::MakeMove(_skill))
                continue;
            _result.How = GameResult::Ending::Stuck;
            break;
        }
        return _result;
    }

private:
    Skill _skill;
    GameResult _result;
    int _cascade = 0;
    bool _isShuffling = false;

    template <class Condition>
    bool WaitFor(const Condition& holds)
    {
        for (int frame = 0; frame < LongestWait; ++frame)
        {
            if (holds())
                return true;
            World::Frame(1.0 / 60);
            CountReshuffles();
        }
        _result.How = GameResult::Ending::Stuck;
        return false;
    }

    // Letters and pieces on their way to a goal still count.
    static bool IsStill()
    {
        return Board::Instance->IsBoardAtRest(true) &&
               !(FlyToUIParent::Instance && FlyToUIParent::Instance->HasChildren());
    }

    bool IsOver()
    {
        GameModeMatch3& mode = *GameModeMatch3::Instance;
        _result.MovesLeft = mode.GetMovesRemaining();
        if (!mode.HasGoalsRemaining())
            _result.How = GameResult::Ending::Won;
        else if (_result.MovesLeft <= 0 && IsStill())
            _result.How = GameResult::Ending::Lost;
        else
            return false;
        return true;
    }

    void CountMatches(int count, bool automatch)
    {
        if (!automatch)
            _cascade = 0;
        _cascade += count;
        _result.LongestCascade = std::max(_result.LongestCascade, _cascade);
    }

    void CountReshuffles()
    {
        const auto* hand =
            HandlePlayerClicks::Instance ? HandlePlayerClicks::Instance->Get<Match3HandlePlayerClicks>() : nullptr;
        const bool isShuffling = hand && hand->GetInputState() == "SHUFFLING";
        _result.Reshuffles += isShuffling && !_isShuffling;
        _isShuffling = isShuffling;
    }
};
}
}

GameResult LevelPlayer::Play(int level, std::uint64_t seed, Match3::Skill skill)
{
    return Match3::Game(level, seed, skill).Play();
}
