#include "Player.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Control.h"
#include "engine/interface/Picking.h"
#include "engine/testing/Playtest.h"
#include "engine/world/World.h"
#include "game/title/areas/TravelButton.h"
#include "game/title/areas/TravelManager.h"
#include "game/tutorial/TutorialPlaytest.h"

using Common::TutorialKit::TutorialPupil;
using CoreKit::PuzzleMode;

namespace
{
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

// By a dialog: the mode waits for the player, who has to answer that first.
bool IsBoardCovered()
{
    return !Picking::At(Screen::GetSize() / 2).empty();
}

// Short of stars, the way to the next area only tells how to get them.
bool LeadsOn(const Control& control)
{
    return !control.Get<TravelButton>() || (TravelManager::Instance && TravelManager::Instance->CanTravel());
}
}

// All but match-3 are reached by a card among the other games.
Player::Player(const std::string& mode) : _ways(std::begin(WaysOn), std::end(WaysOn))
{
    if (mode == "Match3")
        return;
    const auto levelButton = std::ranges::find(_ways, "LevelButton");
    *levelButton = "GamesButton";
    _ways.insert(levelButton, mode + "Card");
}

void Player::PlayFor(double seconds)
{
    for (_framesLeft = std::lround(seconds * 60); _framesLeft > 0;)
        GoOn();
}

void Player::WinLevels(int count)
{
    while (_won < count || !IsNextLevelOffered())
        GoOn();
}

void Player::WinNext()
{
    const auto isWon = []
    {
        const Object* button = World::Find("LevelCompleteButton");
        return button && Picking::IsShown(*button);
    };
    while (!isWon())
        GoOn();
}

void Player::CloseGreetings()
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

bool Player::IsFree(const Control& control)
{
    return LeadsOn(control) && control.MayBeUsed() && Picking::IsShown(control.GetObject()) &&
           !Picking::FindCover(control.GetObject());
}

bool Player::IsNextLevelOffered()
{
    const Object* button = World::Find("LevelButton");
    return button && IsFree(*button->Get<Control>());
}

std::size_t Player::Rank(const Control& control) const
{
    const std::string& name = control.GetObject().Name;
    const auto known = std::ranges::find(_ways, name);
    return known == _ways.end() && !name.ends_with("CloseButton") ? std::string::npos : known - _ways.begin();
}

// Those that did not lead in a circle.
const Control* Player::FindWayOn()
{
    std::vector<const Control*> ways;
    for (const Control* control : World::All<Control>())
        if (Rank(*control) != std::string::npos && _tried[control->GetObject().Name] < Tries)
            ways.push_back(control);
    std::erase_if(ways, [](const Control* control) { return !IsFree(*control); });
    std::ranges::stable_sort(ways, {}, [this](const Control* control) { return Rank(*control); });
    return ways.empty() ? nullptr : Choose(ways);
}

void Player::GoOn()
{
    if (TutorialPupil::IsAsked())
    {
        TutorialPupil::Obey();
        _tried.clear();
        return Pass(FramesBetweenTaps, true);
    }
    PuzzleMode* mode = PuzzleMode::FindRunning();
    if (mode && mode->IsPlayersTurn() && !IsBoardCovered())
    {
        if (FollowsWhim(*mode))
            return Pass(2, false);
        if (mode->MakeMove(GetSkill()))
        {
            _tried.clear();
            const int movesBefore = std::exchange(_movesLeft, mode->GetMovesLeft());
            return Pass(2, _movesLeft != movesBefore);
        }
    }
    const Control* way = FindWayOn();
    if (way && way->Costs != Cost::Nothing)
    {
        Pass(TimeToThink, true); // a hasty tap wouldn't count
        way = FindWayOn();
    }
    if (way)
        return Take(*way);
    if (_idle > Hesitation)
        Playtest::Tap(Screen::GetSize() * Vector2{0.5f, 0.16f}); // beside the board: what was begun is called off
    Pass(FramesBetweenTaps, false);
}

void Player::Take(const Control& way)
{
    const std::string& name = way.GetObject().Name;
    if (name == "ChestCollectButton")
        _tried.clear();                          // the next area may be complete already, and has a chest of its own
    const bool isFirstTry = ++_tried[name] == 1; // a closing dialog may take a second tap
    _won += isFirstTry && name == "LevelCompleteButton";
    Playtest::Tap(Picking::CenterOf(way.GetObject()));
    Pass(FramesBetweenTaps, true);
}

// Moves and whims have taken their time, too; a script's time to play is what lies between them.
void Player::Pass(int frames, bool hasPlayed)
{
    Playtest::RunFrames(frames);
    const long passed = Clock::GetFrame() - std::exchange(_lastFrame, Clock::GetFrame());
    _framesLeft -= frames;
    _idle = hasPlayed ? 0 : _idle + passed;
    if (_idle > Patience)
        _referee.Whistle("nothing leads on from here");
}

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
