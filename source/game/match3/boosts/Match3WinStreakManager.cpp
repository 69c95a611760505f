/*
 * Gives the powerups earned by a win streak: it picks the gifts for the streak's length, draws
 * random tiles with basic pieces, shows a tray and flies the gifts to the board. GiveStreakBonus
 * begins this; when it has to wait for a tile, DoDelayedStreakBonus tries again after a move. The
 * animator's SPAWNING event launches the flights, Update sends the tray away when _spawningCount
 * is down to zero, and the DONE event leads to OnComplete, which resets the state.
 */
#include "Match3WinStreakManager.h"

#include "BonusPlacing.h"
#include "Match3WinStreakABTest.h"

#include "engine/world/Clock.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/animation/BezierCurve.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/ending/LevelCompleteDialog.h"
#include "game/match3/pieces/IntSpriteLibrarySwapper.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::Match3WinStreakManager)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<Match3WinStreakManager>(Match3WinStreakManager::AnimationState::SPAWNING,
                                                                     Match3WinStreakManager::AnimationState::DONE));

void Match3WinStreakManager::OnCreated()
{
    if (Instance)
        return GetObject().Destroy();
    Instance = this;
    // Code that knows just the common base class finds the same object here.
    WinStreakManager::Instance = this;
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::SPAWNING), this,
                                       &Match3WinStreakManager::DoSpawnBursts);
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::DONE), this,
                                       &Match3WinStreakManager::OnComplete);
}

void Match3WinStreakManager::GiveStreakBonus()
{
    const bool hasPlayer = Common::ProgressionHandler::Exists();
    if (hasPlayer && Common::ProgressionHandler::Instance()->IsBonusWinStreakLocked(false))
        return;
    const int streak = hasPlayer ? Common::ProgressionHandler::Instance()->GetTempCachedBonusWinStreak() : 0;
    if (streak <= 0)
        return OnComplete();
    ChooseGifts(streak);
    if (_currGiftList.empty())
        return OnComplete();

    DrawTiles();
    // Without a tile there are two ways: wait for a later move or, if the boosters already had to
    // wait, show the tray anyway with no flights.
    _waitForValidTile = _targetTiles.empty() && !DidWaitForBoosters;
    if (_waitForValidTile)
        return;
    _spawningCount = 0; // the tray leaves at once when there is nowhere to fly to
    ShowTray();
}

void Match3WinStreakManager::ChooseGifts(int streak)
{
    _currGiftList.clear();
    _rewards = Match3WinStreakABTest::AdjustWinStreakRewards(_rewards);
    if (Match3WinStreakABTest::HasConfig())
        _use_alternate_system = Match3WinStreakABTest::UseAlternateSystem();
    if (_rewards.empty())
        return;
    const int last = static_cast<int>(_rewards.size()) - 1;
    // With three reward entries, a streak of 1 gives index 0, a streak of 3 gives 2, and a streak
    // of 7 stays at 2.
    const int level = std::min(streak - 1, last);
    for (const std::string& name : _rewards[static_cast<std::size_t>(level)].reward_list)
        _currGiftList.push_back(LevelConfigFile::GetPieceType(name));
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->AddInitialWinstreakInfo(_currGiftList, level == last);
    SetupForAnimation(level);
}

void Match3WinStreakManager::SetupForAnimation(int level)
{
    _visualParent->SetActive(true);
    if (_tray)
        _tray->SetLibrary(level);
    for (const PieceType gift : _currGiftList)
    {
        // A gift without an entry in _burstObjects gets no object, so TakeGift later returns null
        // for it.
        const auto look = std::ranges::find(_burstObjects, gift, &PieceTypePrefabParentSet::PieceType);
        if (look != _burstObjects.end())
            _activeRewards.emplace_back(gift, &Object::Create(*look->Prefab, look->TargetParent));
    }
}

void Match3WinStreakManager::DrawTiles()
{
    _targetTiles = Board::Instance->GetRandomTilesWithBasicPiece(static_cast<int>(_currGiftList.size()));
}

void Match3WinStreakManager::ShowTray()
{
    _animationState = AnimationState::SHOW;
    _animator->SetTrigger(NameOf(AnimationState::SHOW));
}

void Match3WinStreakManager::DoDelayedStreakBonus()
{
    if (_waitForValidTile && !_wait.IsRunning())
        _wait = StartRoutine(ShowWhenAtRest());
}

Routine Match3WinStreakManager::ShowWhenAtRest()
{
    co_await BonusPlacing::WaitForRest();
    DrawTiles();
    // If there is still no fitting tile, the flag stays set and the next move starts a new wait.
    _waitForValidTile = _targetTiles.empty();
    if (!_waitForValidTile)
        ShowTray();
}

// Flights

void Match3WinStreakManager::DoSpawnBursts()
{
    _animationState = AnimationState::SPAWNING;
    // Set before the first launch, so that Update can't see zero while flights are still to start.
    // It counts tiles, not gifts.
    _spawningCount = static_cast<int>(_targetTiles.size());
    StartRoutine(LaunchAll());
}

Routine Match3WinStreakManager::LaunchAll()
{
    for (std::size_t index = 0; index < _targetTiles.size(); ++index)
    {
        // Flights overlap: with 0.25 seconds between starts and 0.75 seconds in the air, the
        // second gift leaves well before the first one lands.
        StartRoutine(Fly(_targetTiles[index], _currGiftList[index]));
        co_await Seconds{_delayBetweenSpawns};
    }
}

Routine Match3WinStreakManager::Fly(Ref<Tile> tile, PieceType gift)
{
    const Ref<Object> flyer = TakeGift(gift);
    if (flyer && tile)
    {
        const Vector2 start = flyer->GetPosition();
        const Vector2 end = tile->GetObject().GetPosition();
        // The middle point lies halfway in X and _arcAmount above the start: from (0, 0) to (4, 2)
        // with an amount of 5 it is (2, 5).
        const Common::BezierCurve arc(start, {(start.X + end.X) / 2, start.Y + _arcAmount}, end);
        for (float elapsed = 0; elapsed < _flyDuration;)
        {
            elapsed += Clock::GetFrameTime();
            flyer->SetPosition(arc.GetPosition(elapsed / _flyDuration));
            co_await NextFrame{};
        }
        flyer->Destroy();
        // The tile may have gone during the flight, so it is tested again.
        if (tile)
            BonusPlacing::Place(*tile, gift, Piece::BonusSource::WinStreak, 0);
    }
    // Counted down even when the gift or the tile was missing, or the tray would never leave.
    --_spawningCount;
}

Object* Match3WinStreakManager::TakeGift(PieceType gift)
{
    for (auto reward = _activeRewards.rbegin(); reward != _activeRewards.rend(); ++reward)
        if (reward->first == gift)
        {
            Object* object = reward->second;
            // The base of a reverse iterator lies one element further on, so the base of the next
            // one is the match itself. For index 2 of three, the base is the end and the next
            // one's base is index 2.
            _activeRewards.erase(std::next(reward).base());
            return object;
        }
    return nullptr;
}

void Match3WinStreakManager::Update()
{
    if (_animationState != AnimationState::SPAWNING || _spawningCount > 0)
        return;
    _animationState = AnimationState::REMOVE;
    _animator->SetTrigger(NameOf(AnimationState::REMOVE));
}

void Match3WinStreakManager::OnComplete()
{
    WinStreakManager::OnComplete();
    Reset();
}

void Match3WinStreakManager::Reset()
{
    // Routines stop first, since LaunchAll may still be walking the tile list that is cleared
    // below.
    StopRoutines();
    for (const auto& [type, gift] : _activeRewards)
        if (gift)
            gift->Destroy(); // it had nowhere to go
    _activeRewards.clear();
    _targetTiles.clear();
    _waitForValidTile = false;
    DidWaitForBoosters = false;
    _visualParent->SetActive(false);
    _onCompleteSpawnAction.Clear();
    _animationState = AnimationState::NONE;
}

void Match3WinStreakManager::NotifyGameContinued()
{
    if (Match3WinStreakABTest::Instance)
        Match3WinStreakABTest::Instance->NotifyGameContinued();
}

void Match3WinStreakManager::CelebrateInGameStreakMax(Object* flyingUIOrigin, float delaySeconds)
{
    if (LevelCompleteDialog::Instance)
        LevelCompleteDialog::Instance->ShowStreakMax(flyingUIOrigin, delaySeconds);
}
}
