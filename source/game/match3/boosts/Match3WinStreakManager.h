/*
 * Holds the state of a streak gift from choice to landing. _animationState tells the phase, while
 * _waitForValidTile and _wait cover the time before a delayed tray shows. _currGiftList and
 * _targetTiles are matched by index, and _activeRewards keeps the tray's objects until a flight
 * takes them. Reset brings the manager back to idle.
 */
#pragma once

#include "Match3WinStreakRewards.h"

#include "engine/animation/Animator.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/pieces/PieceTypePairs.h"

namespace Common
{
class AnimatorStateHandler;
}

namespace Match3
{
class IntSpriteLibrarySwapper;
class Tile;

// Serves the gift for levels won in a row: a tray with powerups that fly to the board, the richer the longer the
// streak.
class Match3WinStreakManager : public Common::WinStreakManager, public BoardListener
{
public:
    // Both numbers and names matter: the listeners register SPAWNING as 2 and DONE as 4, and the
    // names of SHOW and REMOVE are the animator's triggers.
    enum class AnimationState
    {
        NONE,
        SHOW,
        SPAWNING,
        REMOVE,
        DONE
    };

    static inline Ref<Match3WinStreakManager> Instance;
    // Set by the booster manager. True keeps GiveStreakBonus from waiting for a tile as well;
    // Reset clears it.
    bool DidWaitForBoosters = false;

    bool UseAlternateSystem() const override { return _use_alternate_system; }
    void GiveStreakBonus() override;
    void DoDelayedStreakBonus() override; // after each move of the player
    void NotifyGameContinued() override;
    void CelebrateInGameStreakMax(Object* flyingUIOrigin, float delaySeconds) override;
    void OnComplete() override;
    // False while a gift merely waits for a later move, as no routine runs then.
    bool IsServing() const { return _animationState != AnimationState::NONE || _wait.IsRunning(); }
    void Reset(); // for a fresh attempt
    void OnBoardCleared() override { Reset(); }

    void OnCreated() override;
    void Update() override;

private:
    bool _use_alternate_system = false;
    // The last entry also serves longer streaks.
    std::vector<Match3WinStreakRewards> _rewards; // for a streak of one, of two, ...
    Ref<Object> _visualParent;
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    Ref<IntSpriteLibrarySwapper> _tray; // its look tells how long the streak is
    std::vector<PieceTypePrefabParentSet> _burstObjects;
    double _delayBetweenSpawns = 0.25;
    float _arcAmount = 5;
    float _flyDuration = 0.75f;

    AnimationState _animationState = AnimationState::NONE;
    bool _waitForValidTile = false;
    RoutineHandle _wait;
    std::vector<PieceType> _currGiftList;
    std::vector<Ref<Tile>> _targetTiles;
    // Flights not yet finished, including those still to be launched.
    int _spawningCount = 0;
    std::vector<std::pair<PieceType, Ref<Object>>> _activeRewards;

    void ChooseGifts(int streak);
    void SetupForAnimation(int level);
    void DrawTiles();
    void ShowTray();
    Routine ShowWhenAtRest();
    void DoSpawnBursts();
    Routine LaunchAll();
    Routine Fly(Ref<Tile> tile, PieceType gift);
    Object* TakeGift(PieceType gift);

    FIELDS(_use_alternate_system, _rewards, _visualParent, _animator, _animatorStateHandler, _tray, _burstObjects,
           _delayBetweenSpawns, _arcAmount, _flyDuration)
    WATCH(_animationState, _waitForValidTile, _currGiftList, DidWaitForBoosters)
};
NAMES(Match3WinStreakManager::AnimationState, NONE, SHOW, SPAWNING, REMOVE, DONE)
}
