/*
 * Follows the game by comparing each frame with the one before. Follow first moves the old
 * belongings to Former and counts new ones, then updates the level, and last the touches. The
 * level's part needs Former to be fresh, and the finger's part may overwrite the frame count that
 * the level's part has just set. It has to be called once per frame, or "a frame ago" is no longer
 * true.
 */
#include "LevelRecord.h"

#include "engine/interface/Control.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "engine/world/World.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"

using Common::ProgressionHandler;
using CoreKit::GameModeRuntimeManager;
using CoreKit::PuzzleMode;

namespace
{
constexpr std::size_t TouchesToTell = 15;
}

// Without a progression handler everything counts as zero. The levels won are summed over the
// modes, since the handler counts them for each mode by name.
LevelRecord::Belongings LevelRecord::Belongings::Count()
{
    if (!ProgressionHandler::Exists())
        return {};
    const ProgressionHandler& player = *ProgressionHandler::Instance();
    Belongings all{0, player.GetNumStars(), player.GetNumLives(), player.GetNumCoins()};
    for (const PuzzleMode* mode : PuzzleMode::GetAll())
        all.LevelsWon += player.GetLevelsCompleted(mode->GetName());
    return all;
}

void LevelRecord::Follow()
{
    Former = std::exchange(Now, Belongings::Count());
    FollowLevel();
    FollowFinger();
}

void LevelRecord::FollowLevel()
{
    const PuzzleMode* former = std::exchange(Mode, PuzzleMode::FindRunning());
    // True only in the frame where a mode runs and none did before.
    Begins = Mode && !former;
    if (Begins)
    {
        _level = Mode->GetNextLevel();
        AtStart = Former; // its life is paid already
        // Set to open before the exchange below, so that FormerVerdict starts open and the last
        // level's win can't hide a new one.
        Verdict = Result::Open;
        StarsDue = CoinsEarned = 0;
        _hasSeenWin = false;
    }
    FormerVerdict = std::exchange(Verdict, Mode ? Mode->GetResult() : Result::Open);
    const bool wasInMenu = std::exchange(_isInMenu, !Mode && World::GetActiveScene() == "MainMenuScene");
    IsLeft = _isInMenu && !wasInMenu;
    FramesSinceLevel = Mode ? 0 : FramesSinceLevel + 1;

    // Happens once per win, in the frame where the verdict turns from open to won.
    if (Verdict == Result::Won && IsDecided())
    {
        _hasSeenWin = true;
        BeforeWin = Former;
        StarsDue = !GameModeRuntimeManager::PeekMode()->IsRandomLevel();
    }
    // Read again in each frame after the win, as the tally may grow later. The maximum keeps the
    // highest number seen, even if the tally is emptied, until the next level begins.
    if (const Common::InGameStats* tally = Common::InGameStats::Instance; tally && _hasSeenWin)
        CoinsEarned = std::max(CoinsEarned, tally->StatsCache.Get(Common::StatDescriptions::NUM_COINS, 0));
}

void LevelRecord::FollowFinger()
{
    if (!Input::WentDown())
        return;
    const Vector2 place = Input::GetPosition();
    const Control* control = Picking::ControlAt(place);
    const std::string what = control ? control->GetObject().Name : fmt::format("{:.0f} {:.0f}", place.X, place.Y);
    // Touches of the same thing in a row share one entry: three taps on one button are one entry
    // with Times at 3. Only one entry can be added per call, so removing one below is enough to
    // keep the limit.
    if (!_touches.empty() && _touches.back().What == what)
        ++_touches.back().Times;
    else
        _touches.push_back({what});
    if (_touches.size() > TouchesToTell)
        _touches.pop_front();
    if (what == "ChestButton")
        FramesSinceLevel = LongAgo; // the coins of a whole area come now
}

std::string LevelRecord::Describe() const
{
    std::string touches;
    for (const Touch& touch : _touches)
        touches += ", " + touch.What + (touch.Times > 1 ? fmt::format(" ({} times)", touch.Times) : "");
    // The list begins with ", ", and substr(1) drops the comma but keeps the space: ", A, B (2
    // times)" becomes "after A, B (2 times)".
    return fmt::format("in {} {}, after{}", Mode ? Mode->GetName() : "the menu after level", _level,
                       touches.empty() ? " nothing" : touches.substr(1));
}
