// A player for playtests who wants to go on: wins level after level, and takes whatever leads there.

#include "engine/drawing/Screen.h"
#include "engine/interface/Control.h"
#include "engine/interface/Picking.h"
#include "engine/testing/Playtest.h"
#include "engine/world/World.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/title/areas/TravelButton.h"
#include "game/title/areas/TravelManager.h"
#include "game/tutorial/TutorialPlaytest.h"

#include <map>

namespace
{
using Common::TutorialKit::TutorialPupil;
using CoreKit::PuzzleMode;

// What leads on, the best first; the last ones only lead away from where nobody wanted to go.
constexpr std::string_view WaysOn[] = {"TermsAcceptButton",  "LevelCompleteButton", "ChestCollectButton",
                                       "ChestButton",        "TravelButton",        "RefillLivesButton",
                                       "TryAgainButton",     "GiveUpButton",        "StageSelectPlayButton",
                                       "LevelButton",        "WinStreakOkButton",   "OkButton",
                                       "CollectButton",      "PassContinueButton",  "KeepPlayingButton",
                                       "SettingsMenuButton", "PageButton2",         "SkipStoryButton"};
constexpr int FramesBetweenTaps = 20;
constexpr int TimeToThink = 60; // frames, before something is paid
constexpr int Tries = 4;
constexpr int Hesitation = 60 * 10;
constexpr int Patience = 60 * 60; // frames

// Short of stars, the way to the next area only tells how to get them.
bool LeadsOn(const Control& control)
{
    return !control.Get<TravelButton>() || (TravelManager::Instance && TravelManager::Instance->CanTravel());
}

bool IsFree(const Control& control)
{
    return LeadsOn(control) && control.MayBeUsed() && Picking::IsShown(control.GetObject()) &&
           !Picking::FindCover(control.GetObject());
}

class Player
{
public:
    Player() : _ways(std::begin(WaysOn), std::end(WaysOn)) {}
    // Its levels are reached by a card among the other games.
    explicit Player(const std::string& mode) : Player()
    {
        const auto levelButton = std::ranges::find(_ways, "LevelButton");
        *levelButton = "GamesButton";
        _ways.insert(levelButton, mode + "Card");
    }

    void PlayFor(double seconds)
    {
        for (_framesLeft = std::lround(seconds * 60); _framesLeft > 0;)
            GoOn();
    }

    // Ends in the menu, where the next level can be begun.
    void WinLevels(int count)
    {
        while (_won < count || !IsNextLevelOffered())
            GoOn();
    }

    // To the next level, and through it; its end still shows.
    void WinNext()
    {
        const auto isWon = []
        {
            const Object* button = World::Find("LevelCompleteButton");
            return button && Picking::IsShown(*button);
        };
        while (!isWon())
            GoOn();
    }

    // Greetings and gifts come one after the other; the last one has gone when none follows for a while.
    static void CloseGreetings()
    {
        constexpr int quiet = 60 * 6;
        for (int waited = 0; waited < quiet; waited += FramesBetweenTaps)
        {
            for (const Control* control : World::All<Control>())
                if (const std::string& name = control->GetObject().Name;
                    (name.ends_with("CloseButton") || name == "CollectButton") && IsFree(*control))
                {
                    Playtest::Tap(Picking::CenterOf(control->GetObject()));
                    waited = 0;
                    break;
                }
            Playtest::RunFrames(FramesBetweenTaps);
        }
    }

private:
    std::vector<std::string> _ways;
    int _won = 0;
    int _movesLeft = 0;
    int _idle = 0;
    long _framesLeft = 0;

    std::map<std::string, int> _tried; // since the last move

    std::size_t Rank(const Control& control) const
    {
        const std::string& name = control.GetObject().Name;
        const auto known = std::ranges::find(_ways, name);
        return known == _ways.end() && !name.ends_with("CloseButton") ? std::string::npos : known - _ways.begin();
    }

    // The best way that did not lead in a circle.
    const Control* FindWayOn()
    {
        std::vector<const Control*> ways;
        for (const Control* control : World::All<Control>())
            if (Rank(*control) != std::string::npos && _tried[control->GetObject().Name] < Tries)
                ways.push_back(control);
        std::ranges::stable_sort(ways, {}, [this](const Control* control) { return Rank(*control); });
        const auto free = std::ranges::find_if(ways, [](const Control* control) { return IsFree(*control); });
        return free == ways.end() ? nullptr : *free;
    }

    static bool IsNextLevelOffered()
    {
        const Object* button = World::Find("LevelButton");
        return button && IsFree(*button->Get<Control>());
    }

    void GoOn()
    {
        if (TutorialPupil::IsAsked())
        {
            TutorialPupil::Obey();
            _tried.clear();
            return Pass(FramesBetweenTaps, true);
        }
        PuzzleMode* mode = PuzzleMode::FindRunning();
        if (mode && mode->IsPlayersTurn() && mode->MakeMove(CoreKit::Skill::PLAIN))
        {
            _tried.clear();
            const int movesBefore = std::exchange(_movesLeft, mode->GetMovesLeft());
            return Pass(2, _movesLeft != movesBefore);
        }
        const Control* way = FindWayOn();
        if (way && way->Costs != Cost::Nothing)
        {
            Pass(TimeToThink, true); // a hasty tap wouldn't count
            way = FindWayOn();
        }
        if (!way)
        {
            if (_idle > Hesitation)
                Playtest::Tap(Screen::GetSize() *
                              Vector2{0.5f, 0.16f}); // beside the board: what was begun is called off
            return Pass(FramesBetweenTaps, false);
        }
        const std::string& name = way->GetObject().Name;
        if (name == "ChestCollectButton")
            _tried.clear(); // the next area may be complete already, and has a chest of its own
        const bool isFirstTry = ++_tried[name] == 1; // a closing dialog may take a second tap
        _won += isFirstTry && name == "LevelCompleteButton";
        Playtest::Tap(Picking::CenterOf(way->GetObject()));
        Pass(FramesBetweenTaps, true);
    }

    void Pass(int frames, bool hasPlayed)
    {
        Playtest::RunFrames(frames);
        _framesLeft -= frames;
        _idle = hasPlayed ? 0 : _idle + frames;
        if (_idle > Patience)
            throw Playtest::Failure("nothing leads on from here");
    }
};

AT_START(Playtest::AddCommand("play", "SECONDS",
                              [](const Playtest::Words& words) { Player().PlayFor(Playtest::ToNumber(words[0])); }) &&
         Playtest::AddCommand("close greetings", "", [](const Playtest::Words&) { Player::CloseGreetings(); }) &&
         Playtest::AddCommand("win next", "[MODE]",
                              [](const Playtest::Words& words)
                              { (words.empty() ? Player() : Player(words[0])).WinNext(); }) &&
         Playtest::AddCommand("win games", "MODE COUNT",
                              [](const Playtest::Words& words)
                              { Player(words[0]).WinLevels(Playtest::ToInteger(words[1])); }) &&
         Playtest::AddCommand("win levels", "COUNT",
                              [](const Playtest::Words& words) { Player().WinLevels(Playtest::ToInteger(words[0])); }));
}
