/*
 * Plays a number of levels of one mode and varies how each is played. For each level, progress,
 * goods and mood are set in the menu, then single steps of the player lead into the level and back
 * to where the next one is offered, while wins and losses are counted. The steps themselves are
 * the base class's; it asks here for the skill, for a whim in place of a move, and for the choice
 * among several ways on. The referee inherited from there watches all the while.
 */
#include "Player.h"

#include "engine/core/Random.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Button.h"
#include "engine/interface/Picking.h"
#include "engine/testing/Playtest.h"
#include "engine/world/World.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/levelframe/items/BoosterToggle.h"
#include "game/levelframe/items/PowerupUI.h"

using Common::ProgressionHandler;
using CoreKit::PuzzleMode;
using CoreKit::Skill;
using Result = PuzzleMode::Result;

namespace
{
constexpr int Boosters = 3;
constexpr int Helpers = 4;
constexpr int ManyCoins = 20000;
constexpr int MostFewMoves = 8;
constexpr int TimeInMenu = 90; // frames, until it has counted up what the last level brought

// Plays levels from the whole range of a mode in changing moods: wins and loses them, uses helpers or not, looks into
// menus and shops, buys moves, tries again or leaves.
class Wanderer : public Player
{
public:
    // Without a level, each is another one.
    Wanderer(const std::string& mode, int level) : Player(mode), _mode(mode), _level(level)
    {
        // Put at the end, these rank behind the usual ways, but ahead of close buttons that aren't
        // listed.
        _ways.insert(_ways.end(), {"ContinueButton", "QuitButton", "QuitConfirmButton", "PowerupBuyButton", "BuyButton",
                                   "ConsumableButton", "UsePowerupButton", "TryAgainCloseButton"});
    }

    void Play(int levels)
    {
        // The first level, too, is set up from the menu, before anything is begun.
        ReachMenu();
        for (int level = 0; level < levels; ++level)
        {
            DrawLevel();
            while (!PuzzleMode::FindRunning())
            {
                if (Feels(0.1f))
                    TapSome<Common::BoosterToggle>();
                GoOn();
            }
            ReachMenu();
        }
        Playtest::Print(fmt::format("{}: {} levels, {} times won, {} times lost", _mode, levels, _won, _lost));
    }

private:
    std::string _mode;
    int _level;
    Skill _skill = Skill::PLAIN;
    int _fewMoves = 0;        // that a short level has
    bool _isHeedless = false; // moves anywhere
    bool _isHasty = false;    // taps before it is his turn, and whatever there is
    bool _hasTriedHelpers = false;
    Result _result = Result::Open;
    // Kept apart from the base class's private count, which goes by taps on a button; these go by
    // the mode's result. A level lost twice counts as two losses.
    int _won = 0;
    int _lost = 0;

    void ReachMenu()
    {
        while (!IsNextLevelOffered())
        {
            const PuzzleMode* mode = PuzzleMode::FindRunning();
            if (mode && _isHasty && Feels(0.05f))
                Feels(0.5f) ? TapSomewhere() : TapSome<Control>();
            GoOn();
            mode = PuzzleMode::FindRunning();
            const Result result = mode ? mode->GetResult() : Result::Open;
            // A result stays for many steps and counts only when it changes: Open, Won, Won, then
            // no mode at all, is one win. Without a mode it falls back to Open, so that the next
            // win counts again.
            if (std::exchange(_result, result) == result)
                continue;
            _won += result == Result::Won;
            _lost += result == Result::Lost;
        }
        Pass(TimeInMenu, true);
    }

    static bool Feels(float share) { return Random::Looks().Chance(share); }

    // With all that is needed on the way.
    void DrawLevel()
    {
        ProgressionHandler& player = *ProgressionHandler::Instance();
        const int levels = Common::LoadLevelConfig::CountLevels(_mode);
        player.SetLevelsCompleted("Match3", std::max(player.GetLevelsCompleted("Match3"), 1));
        const int level = Random::Looks().Integer(_mode == "Match3" ? 2 : 1, levels + 1);
        // The next level on offer follows the completed ones, so level 12 needs 11 of them. A
        // level given with the command replaces the drawn one.
        player.SetLevelsCompleted(_mode, (_level > 0 ? _level : level) - 1);
        // Only the difference is handed over, which is negative for who owns more; the boosters
        // and helpers below are set in the same way.
        player.AddCoins("playtest", ManyCoins - player.GetNumCoins());
        player.UpdateLives("playtest", std::max(0, player.GetMaxLives() - player.GetNumLives())); // some own more
        for (int number = 1; number <= Boosters; ++number)
            player.UpdateBoost(number, 3 - player.GetBoostCount(number));
        for (int number = 1; number <= Helpers; ++number)
            player.UpdatePowerup(number, Random::Looks().Integer(0, 3) - player.GetPowerupCount(number));
        _skill = Feels(0.4f) ? Skill::PLAIN : Skill::NEWCOMER;
        _isHeedless = Feels(0.25f);
        _isHasty = Feels(0.25f);
        _hasTriedHelpers = false;
        // Zero leaves the level its own number of moves.
        _fewMoves = Feels(0.5f) ? Random::Looks().Integer(1, MostFewMoves) : 0;
    }

    Skill GetSkill() const override { return _skill; }

    // Asked only on the player's turn, with nothing over the board. True takes the place of the
    // move, false lets the base class make one. The order counts: with a helper in hand, none of
    // the later whims is reached.
    bool FollowsWhim(const PuzzleMode& mode) override
    {
        // Spent at the first call, so that moves bought later in the level aren't taken away
        // again.
        const int moves = std::exchange(_fewMoves, 0);
        if (moves > 0 && mode.GetName() != "Solitaire") // the cards of a deck stay there
            while (mode.GetMovesLeft() > moves)
                CoreKit::GameModeRuntimeManager::PeekMode()->AddMovesRemaining(-1);
        if (mode.IsHelperInHand())
            return Feels(0.3f) && TapSomewhere();
        if (!_hasTriedHelpers && Feels(0.2f))
        {
            // Once for each level drawn; trying the same level again doesn't bring it back.
            _hasTriedHelpers = true;
            _referee.TryHelpers();
            return true;
        }
        if (_isHeedless && Feels(0.5f))
            return TapSomewhere();
        if (Feels(0.03f))
            return TapSome<Common::PowerupUI>();
        if (Feels(0.01f))
            return TapNamed("SettingsButton");
        return false;
    }

    static bool TapSomewhere()
    {
        const Vector2 share{Random::Looks().Real(0.05f, 0.95f), Random::Looks().Real(0.2f, 0.8f)};
        Playtest::Tap(Screen::GetSize() * share);
        return true;
    }

    static bool TapNamed(const char* name)
    {
        const Object* button = World::Find(name);
        if (button)
            Playtest::Tap(Picking::CenterOf(*button));
        return button;
    }

    // Takes any that exists, without asking whether it is shown, covered or usable. False when
    // there is none, and then an ordinary move follows.
    template <class T>
    static bool TapSome()
    {
        const std::vector<T*> all = World::All<T>();
        if (!all.empty())
            Playtest::Tap(Picking::CenterOf(Random::Looks().Pick(all)->GetObject()));
        return !all.empty();
    }

    // The ways are never empty here and come best first. Within a level, every other choice is
    // left to chance, so that leaving or buying gets its turn; in the menu the best one leads
    // straight on.
    const Control* Choose(const std::vector<const Control*>& ways) override
    {
        const bool isInLevel = PuzzleMode::FindRunning();
        return isInLevel && Feels(0.5f) ? Random::Looks().Pick(ways) : ways.front();
    }
};

AT_START(Playtest::AddCommand("play games", "MODE COUNT [LEVEL]",
                              [](const Playtest::Words& words)
                              {
                                  // Zero stands for no level given, and one is then drawn each
                                  // time.
                                  const int level = words.size() > 2 ? Playtest::ToInteger(words[2]) : 0;
                                  Wanderer(words[0], level).Play(Playtest::ToInteger(words[1]));
                              }));
}
