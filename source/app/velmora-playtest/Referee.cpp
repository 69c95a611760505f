#include "Referee.h"
#include <sstream>

#include "engine/drawing/Screen.h"
#include "engine/interface/Button.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "engine/interface/Toggle.h"
#include "engine/testing/Playtest.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/levelframe/StillCounts.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/tutorial/TutorialManager.h"

using Common::PowerupUI;
using Common::ProgressionHandler;
using CoreKit::GameModeInterface;
using CoreKit::GameModeRuntimeManager;
using CoreKit::PuzzleMode;

namespace
{
constexpr std::size_t TouchesToTell = 15;
constexpr int TimeToAnswer = 30; // frames at rest, after which everything answers
constexpr int FramesBetweenLooks = 15;
constexpr int MostLooksInVain = 3; // what has just ended may hold it for a moment
constexpr int TimeToSettle = 60 * 5;
constexpr int TimeToShow = 25; // frames, for a helper that was touched

GameModeInterface* GetInterface()
{
    return GameModeRuntimeManager::Instance ? GameModeRuntimeManager::PeekMode() : nullptr;
}

bool IsTaught()
{
    return TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning;
}

// Nothing lies over the level: no menu, shop or notice.
bool IsInFront(const Object& button)
{
    return Picking::IsShown(button) && !Picking::FindCover(button);
}
}

Referee::Referee() : _former(CountBelongings()), _atStart(_former), _livesBeforeTry(_former.Lives)
{
    Playtest::Watch([this] { Watch(); });
}

Referee::~Referee()
{
    Playtest::Watch({});
}

Referee::Belongings Referee::CountBelongings()
{
    if (!ProgressionHandler::Exists())
        return {};
    const ProgressionHandler& player = *ProgressionHandler::Instance();
    Belongings now{0, player.GetNumStars(), player.GetNumLives(), player.GetNumCoins()};
    for (const PuzzleMode* mode : PuzzleMode::GetAll())
        now.LevelsWon += player.GetLevelsCompleted(mode->GetName());
    return now;
}

void Referee::Watch()
{
    NoteTouch();
    if (!ProgressionHandler::Exists())
        return;
    const Belongings now = CountBelongings();
    FollowLevel();
    const Result former = std::exchange(_result, _mode ? _mode->GetResult() : Result::Open);
    if (_mode && _result != former)
        JudgeResult();
    JudgeLives(now, former);
    JudgeWin(now);
    JudgeReward(now, former);
    if (_mode)
        JudgeRest();
    _former = now;
}

void Referee::FollowLevel()
{
    const PuzzleMode* mode = PuzzleMode::FindRunning();
    if (mode && !std::exchange(_mode, mode))
        BeginLevel();
    _mode = mode;
    _framesSinceLevel = mode ? 0 : _framesSinceLevel + 1;
    if (mode)
    {
        _hasWon = mode->GetResult() == Result::Won;
        _isRandomLevel = GetInterface()->IsRandomLevel();
    }
    const bool isInMenu = !mode && World::GetActiveScene() == "MainMenuScene";
    if (isInMenu && !std::exchange(_isInMenu, isInMenu))
        _isTryPaid = false;
    _isInMenu = isInMenu;
}

// Its life is paid already, and nothing else has changed.
void Referee::BeginLevel()
{
    _level = _mode->GetNextLevel();
    _atStart = _former;
    _result = Result::Open;
    _framesAtRest = 0;
    if (!_isTryPaid &&
        ProgressionHandler::Instance()->HasInfiniteTimeExpired(Common::StatDescriptions::INFINITE_LIVES_END_TIME))
        Whistle("a level is entered without a life");
}

// --- The rules ---

void Referee::JudgeResult() const
{
    if (_result == Result::Lost && _mode->AreGoalsMet())
        Whistle("the level is lost, and all its goals are met");
    if (_result == Result::Won && !_mode->AreGoalsMet())
        Whistle("the level is won, and a goal is unmet");
}

// From the moment in which it is recorded until the menu has taken everything over. Levels that come back at random
// bring neither a star nor a place.
void Referee::JudgeWin(const Belongings& now) const
{
    if (!_mode && _framesSinceLevel > TimeToCountUp)
        return;
    const int wins = _hasWon && !_isRandomLevel;
    if (now.LevelsWon != _atStart.LevelsWon + wins)
        Whistle(fmt::format("{} levels are counted as won, not {}", now.LevelsWon - _atStart.LevelsWon, wins));
    if (now.Stars > _atStart.Stars + wins || (_mode && now.Stars < _atStart.Stars + wins))
        Whistle(fmt::format("it brought {} stars, not {}", now.Stars - _atStart.Stars, wins));
}

// The player finds in his purse what the level says that he has earned, whenever it was paid.
void Referee::JudgeReward(const Belongings& now, Result former)
{
    if (_result == Result::Won && former != Result::Won)
    {
        _coinsBeforeWin = _former.Coins;
        _coinsEarned = 0;
    }
    if (!_hasWon || _framesSinceLevel > TimeToCountUp || !Common::InGameStats::Instance)
        return;
    _coinsEarned =
        std::max(_coinsEarned, Common::InGameStats::Instance->StatsCache.Get(Common::StatDescriptions::NUM_COINS, 0));
    if (_framesSinceLevel == TimeToCountUp && now.Coins != _coinsBeforeWin + _coinsEarned)
        Whistle(fmt::format("it brought {} coins, not {}", now.Coins - _coinsBeforeWin, _coinsEarned));
}

// One is taken before each try, none during it, and a win gives it back. More may grow or be bought at any time.
void Referee::JudgeLives(const Belongings& now, Result former)
{
    if (const int lost = _former.Lives - now.Lives; lost > 0)
    {
        if (_mode && former == Result::Open)
            Whistle("a life is lost while the level is played");
        if (lost > 1 || std::exchange(_isTryPaid, true))
            Whistle("a try costs more than one life");
        _livesBeforeTry = _former.Lives;
    }
    if (!_mode || _result == former || _result == Result::Open)
        return;
    _isTryPaid = false; // the next one isn't yet
    if (_result == Result::Won && now.Lives < _livesBeforeTry)
        Whistle("a won level costs a life");
}

void Referee::JudgeRest()
{
    if (_result == Result::Lost && _mode->AreGoalsMet())
        Whistle("the level was lost, and then its last goal was met");
    const bool isTurn = _result == Result::Open && _mode->IsPlayersTurn() && !IsTaught() && !_mode->IsHelperInHand();
    _framesAtRest = isTurn ? _framesAtRest + 1 : 0;
    if (_framesAtRest % FramesBetweenLooks != 0)
        return;
    if (_framesAtRest > 0 && Common::StillCounts::IsAny())
        _framesAtRest = 0;
    const PowerupUI* silent = _framesAtRest > 0 ? FindSilentHelper() : nullptr;
    _looksInVain = silent ? _looksInVain + 1 : 0;
    if (_looksInVain > MostLooksInVain)
        Whistle(fmt::format("{} doesn't answer, while all is at rest", silent->GetObject().Name));
}

const PowerupUI* Referee::FindSilentHelper()
{
    for (const PowerupUI* helper : GetOwnedHelpers())
        if (IsInFront(helper->GetObject()) && !helper->Get<Button>()->MayBeUsed())
            return helper;
    return nullptr;
}

std::vector<const PowerupUI*> Referee::GetOwnedHelpers()
{
    std::vector<const PowerupUI*> owned;
    const Common::PowerupManager* row = Common::PowerupManager::Instance;
    if (!row || !ProgressionHandler::Exists())
        return owned;
    for (const PowerupUI* helper : row->GetObject().GetAllInChildren<PowerupUI>())
        if (!helper->IsLocked() && !helper->IsNew() &&
            ProgressionHandler::Instance()->GetPowerupCount(helper->GetNumber()) > 0)
            owned.push_back(helper);
    return owned;
}

void Referee::TryHelpers()
{
    const PuzzleMode* mode = PuzzleMode::FindRunning();
    for (const PowerupUI* helper : GetOwnedHelpers())
    {
        for (int frame = 0; _framesAtRest < TimeToAnswer; ++frame)
        {
            if (frame > TimeToSettle || _mode != mode || _result != Result::Open || IsTaught())
                return; // there is more to do first
            Playtest::RunFrames(1);
        }
        const std::string name = helper->GetObject().Name;
        const int number = helper->GetNumber();
        const int count = ProgressionHandler::Instance()->GetPowerupCount(number);
        const Vector2 place = Picking::CenterOf(helper->GetObject());
        Playtest::Tap(place);
        Playtest::RunFrames(TimeToShow);
        if (!mode->IsHelperInHand())
            Whistle(name + " can't be picked up");
        if (helper->Get<Toggle>())
            Playtest::Tap(place);
        else
            Playtest::Tap(Screen::GetSize() * Vector2{0.5f, 0.16f}); // beside the board
        Playtest::RunFrames(TimeToShow);
        if (mode->IsHelperInHand())
            Whistle(name + " can't be put back");
        if (ProgressionHandler::Instance()->GetPowerupCount(number) != count)
            Whistle(name + " was put back, and is gone");
    }
}

// --- What it tells ---

void Referee::NoteTouch()
{
    if (!Input::WentDown())
        return;
    const Vector2 place = Input::GetPosition();
    const Control* control = Picking::ControlAt(place);
    const std::string what = control ? control->GetObject().Name : fmt::format("{:.0f} {:.0f}", place.X, place.Y);
    if (!_touches.empty() && _touches.back().What == what)
        ++_touches.back().Times;
    else
        _touches.push_back({what});
    if (_touches.size() > TouchesToTell)
        _touches.pop_front();
}

void Referee::Whistle(const std::string& what) const
{
    if (const char* look = getenv("REFEREE_LOOK")) // SCRATCH
    {
        std::istringstream lines(look);
        for (std::string line; std::getline(lines, line, ';');)
            try
            {
                Playtest::Execute(line);
            }
            catch (const std::exception& e)
            {
                Playtest::Print(line + ": " + e.what());
            }
    }
    std::string touches;
    for (const Touch& touch : _touches)
        touches += (touches.empty() ? "" : ", ") + touch.What +
                   (touch.Times > 1 ? fmt::format(" ({} times)", touch.Times) : "");
    throw Playtest::Failure(
        fmt::format("{} ({} level {}). The last touches: {}", what, _mode ? _mode->GetName() : "no", _level, touches));
}
