#include "Referee.h"

#include "engine/interface/Button.h"
#include "engine/interface/Picking.h"
#include "engine/testing/Playtest.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/levelframe/StillCounts.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/tutorial/TutorialManager.h"

using Common::PowerupUI;
using Common::ProgressionHandler;
using Result = LevelRecord::Result;

namespace
{
// Frames
constexpr int TimeToCountUp = 60; // in the menu, after a level
constexpr int TimeBetweenLooks = 15;
constexpr int TimeToRest = 30;
constexpr int TimeToPickUp = 25;
constexpr int LongestWait = 60 * 5;

constexpr int LooksInVain = 3; // what has just ended may keep a helper for a moment

bool IsTaught()
{
    return TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning;
}

int CountOwned(const PowerupUI& helper)
{
    return ProgressionHandler::Instance()->GetPowerupCount(helper.GetNumber());
}

std::vector<const PowerupUI*> GetOwnedHelpers()
{
    std::vector<const PowerupUI*> owned;
    if (const Common::PowerupManager* row = Common::PowerupManager::Instance)
        for (const PowerupUI* helper : row->GetObject().GetAllInChildren<PowerupUI>())
            if (!helper->IsLocked() && !helper->IsNew() && CountOwned(*helper) > 0)
                owned.push_back(helper);
    return owned;
}

// One that lies behind a menu or a notice needn't answer.
bool IsSilent(const PowerupUI* helper)
{
    return !helper->Get<Button>()->MayBeUsed() && Picking::IsShown(helper->GetObject()) &&
           !Picking::FindCover(helper->GetObject());
}
}

Referee::Referee()
{
    Playtest::Watch([this] { Watch(); });
}

Referee::~Referee()
{
    Playtest::Watch({});
}

void Referee::Watch()
{
    _record.Follow();
    if (!ProgressionHandler::Exists())
        return;
    LostLevelLacksGoal();
    WinCountsOnce();
    WinPaysWhatItTells();
    TryCostsOneLife();
    HelpersAnswerAtRest();
}

// When it is decided, and also when all has come to rest.
void Referee::LostLevelLacksGoal() const
{
    if (_record.Verdict == Result::Lost && _record.Mode->AreGoalsMet())
        Whistle("the level is lost, and all its goals are met");
    if (_record.Verdict == Result::Won && _record.IsDecided() && !_record.Mode->AreGoalsMet())
        Whistle("the level is won, and a goal is not met");
}

// As a level and as a star, from the moment in which it is recorded until the menu has taken it over.
void Referee::WinCountsOnce() const
{
    if (_record.FramesSinceLevel > TimeToCountUp)
        return;
    const int wins = _record.Now.LevelsWon - _record.AtStart.LevelsWon;
    const int stars = _record.Now.Stars - _record.AtStart.Stars;
    if (wins != _record.StarsDue)
        Whistle(fmt::format("{} levels are counted as won, not {}", wins, _record.StarsDue));
    if (stars != _record.StarsDue)
        Whistle(fmt::format("the level brings {} stars, not {}", stars, _record.StarsDue));
}

// Some of it at once, some during the celebration or after it.
void Referee::WinPaysWhatItTells() const
{
    const int paid = _record.Now.Coins - _record.BeforeWin.Coins;
    if (_record.CoinsEarned > 0 && _record.FramesSinceLevel == TimeToCountUp && paid != _record.CoinsEarned)
        Whistle(fmt::format("the level has paid {} coins, not {}", paid, _record.CoinsEarned));
}

// It is taken before the try, and a win gives it back. More may grow or be bought meanwhile.
void Referee::TryCostsOneLife()
{
    if (_record.IsLeft)
        _isTryPaid = false;
    if (const int lost = _record.Former.Lives - _record.Now.Lives; lost > 0)
    {
        if (_record.Mode && _record.FormerVerdict == Result::Open)
            Whistle("a life is lost while the level is played");
        if (lost > 1 || std::exchange(_isTryPaid, true))
            Whistle("a try costs more than one life");
        _livesBeforeTry = _record.Former.Lives;
    }
    const std::string& endless = Common::StatDescriptions::INFINITE_LIVES_END_TIME;
    if (_record.Begins && !_isTryPaid)
    {
        if (ProgressionHandler::Instance()->HasInfiniteTimeExpired(endless))
            Whistle("a level begins without a life");
        _livesBeforeTry = _record.Now.Lives; // an endless one takes none
    }
    if (!_record.IsDecided())
        return;
    _isTryPaid = false; // the next one isn't yet
    if (_record.Verdict == Result::Won && _record.Now.Lives < _livesBeforeTry)
        Whistle("a won level costs a life");
}

void Referee::HelpersAnswerAtRest()
{
    NoteRest();
    if (_framesAtRest % TimeBetweenLooks != 0)
        return;
    const std::vector<const PowerupUI*> owned = _framesAtRest > 0 ? GetOwnedHelpers() : std::vector<const PowerupUI*>{};
    const auto silent = std::ranges::find_if(owned, &IsSilent);
    _looksInVain = silent == owned.end() ? 0 : _looksInVain + 1;
    if (_looksInVain > LooksInVain)
        Whistle(fmt::format("{} doesn't answer, while all is at rest", (*silent)->GetObject().Name));
}

// How long nothing has moved, and the player was expected to.
void Referee::NoteRest()
{
    const CoreKit::PuzzleMode* mode = _record.Mode;
    const bool isTurn = mode && _record.Verdict == Result::Open && mode->IsPlayersTurn() && !mode->IsHelperInHand();
    _framesAtRest = isTurn && !IsTaught() ? _framesAtRest + 1 : 0;
    const bool isTimeToLook = _framesAtRest > 0 && _framesAtRest % TimeBetweenLooks == 0;
    if (isTimeToLook && Common::StillCounts::IsAny())
        _framesAtRest = 0;
}

void Referee::TryHelpers() const
{
    for (const PowerupUI* helper : GetOwnedHelpers())
        if (AwaitRest())
            PickUpAndPutBack(*helper);
}

// False when something else has to be done first.
bool Referee::AwaitRest() const
{
    for (int frame = 0; frame < LongestWait && _record.Verdict == Result::Open && !IsTaught(); ++frame)
    {
        if (_framesAtRest >= TimeToRest)
            return true;
        Playtest::RunFrames(1);
    }
    return false;
}

// By its own button, wherever the window has the board. The level may be decided meanwhile.
void Referee::PickUpAndPutBack(const PowerupUI& helper) const
{
    const std::string& name = helper.GetObject().Name;
    const int owned = CountOwned(helper);
    const Vector2 place = Picking::CenterOf(helper.GetObject());
    const auto tap = [&]
    {
        Playtest::Tap(place);
        Playtest::RunFrames(TimeToPickUp);
        return _record.Verdict == Result::Open;
    };
    if (!tap())
        return;
    if (!_record.Mode->IsHelperInHand())
        Whistle(name + " can't be picked up");
    if (!tap())
        return;
    if (_record.Mode->IsHelperInHand())
        Whistle(name + " can't be put back");
    if (CountOwned(helper) != owned)
        Whistle(name + " was put back, and is used up");
}

void Referee::Whistle(const std::string& fault) const
{
    throw Playtest::Failure(fmt::format("{}: {}", fault, _record.Describe()));
}
