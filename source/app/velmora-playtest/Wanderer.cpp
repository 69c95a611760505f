#include "Player.h"

#include "engine/core/Random.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Button.h"
#include "engine/interface/Picking.h"
#include "engine/testing/Playtest.h"
#include "engine/world/World.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/levelframe/items/PowerupUI.h"

using Common::ProgressionHandler;
using CoreKit::PuzzleMode;
using CoreKit::Skill;

namespace
{
constexpr int Boosters = 3;
constexpr int Helpers = 4;
constexpr int ManyCoins = 20000;
constexpr int TimeInMenu = 90; // frames, until it has counted up what the last level brought

// Plays levels from the whole range of a mode in changing moods: wins and loses them, uses helpers or not, looks into
// menus and shops, buys moves, tries again or leaves.
class Wanderer : public Player
{
public:
    explicit Wanderer(const std::string& mode) : Player(mode), _mode(mode)
    {
        _ways.insert(_ways.end(), {"ContinueButton", "QuitButton", "QuitConfirmButton", "PowerupBuyButton",
                                   "ConsumableButton", "UsePowerupButton", "TryAgainCloseButton"});
    }

    void Play(int levels)
    {
        for (int level = 0; level < levels;)
        {
            if (!IsNextLevelOffered())
            {
                GoOn();
                continue;
            }
            Pass(TimeInMenu, true);
            DrawLevel();
            while (!PuzzleMode::FindRunning())
                GoOn();
            ++level;
            _hasTriedHelpers = false;
        }
        while (!IsNextLevelOffered())
            GoOn();
    }

private:
    std::string _mode;
    Skill _skill = Skill::PLAIN;
    bool _hasTriedHelpers = false;

    static bool Feels(float share) { return Random::Looks().Chance(share); }

    // With all that is needed on the way.
    void DrawLevel()
    {
        ProgressionHandler& player = *ProgressionHandler::Instance();
        const int levels = Common::LoadLevelConfig::CountLevels(_mode);
        player.SetLevelsCompleted("Match3", std::max(player.GetLevelsCompleted("Match3"), 1));
        player.SetLevelsCompleted(_mode, Random::Looks().Integer(_mode == "Match3" ? 1 : 0, levels));
        player.AddCoins("playtest", ManyCoins - player.GetNumCoins());
        player.UpdateLives("playtest", player.GetMaxLives() - player.GetNumLives());
        for (int number = 1; number <= Boosters; ++number)
            player.UpdateBoost(number, 3 - player.GetBoostCount(number));
        for (int number = 1; number <= Helpers; ++number)
            player.UpdatePowerup(number, Random::Looks().Integer(0, 3) - player.GetPowerupCount(number));
        _skill = Feels(0.4f) ? Skill::PLAIN : Skill::NEWCOMER;
        Playtest::Print(fmt::format("{} {}", _mode, player.GetLevelsCompleted(_mode) + 1));
    }

    Skill GetSkill() const override { return _skill; }

    bool FollowsWhim(const PuzzleMode& mode) override
    {
        if (mode.IsHelperInHand())
            return Feels(0.3f) && TapSomewhere();
        if (!_hasTriedHelpers && Feels(0.2f))
        {
            _hasTriedHelpers = true;
            _referee.TryHelpers();
            return true;
        }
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

    template <class T>
    static bool TapSome()
    {
        const std::vector<T*> all = World::All<T>();
        if (!all.empty())
            Playtest::Tap(Picking::CenterOf(Random::Looks().Pick(all)->GetObject()));
        return !all.empty();
    }

    const Control* Choose(const std::vector<const Control*>& ways) override
    {
        const bool isInLevel = PuzzleMode::FindRunning();
        return isInLevel && Feels(0.5f) ? Random::Looks().Pick(ways) : ways.front();
    }
};

AT_START(Playtest::AddCommand("play games", "MODE COUNT",
                              [](const Playtest::Words& words)
                              { Wanderer(words[0]).Play(Playtest::ToInteger(words[1])); }));
}
