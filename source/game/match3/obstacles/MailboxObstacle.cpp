/*
 * Hands out one item per hit, each with a grow and a shrink animation, until its goal has been
 * given enough. OnHit reserves the item in MailboxManager and either starts the animation or adds
 * to the waiting ones; the item leaves when the growth is complete, and the end of the shrinking
 * starts the next. Update closes the mailbox when enough items have left, whichever mailbox they
 * came from, and reports it as matched when the goal's own count is full.
 */
#include "MailboxObstacle.h"

#include "MailboxManager.h"

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/FlyToUIParent.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/powerups/Rocket.h"
#include "game/match3/powerups/RocketPair.h"

REGISTER_COMPONENT(Match3::MailboxObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<MailboxObstacle>(MailboxObstacle::AnimationState::NONE,
                                                              MailboxObstacle::AnimationState::SHRINKING));

void MailboxObstacle::OnCreated()
{
    // Reaching a state tells that the phase before it is over: SHRINKING means that the growth is
    // complete, NONE that the shrinking is.
    auto& states = *Get<Common::AnimatorStateHandler>();
    states.AddListener(static_cast<int>(AnimationState::NONE), this, &MailboxObstacle::OnShrinkComplete);
    states.AddListener(static_cast<int>(AnimationState::SHRINKING), this, &MailboxObstacle::OnGrowComplete);
}

// --- Hits -----------------------------------------------------------------------------------------------------------

void MailboxObstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    _playSingle = true;
    Obstacle::OnAdjacentTileMatched(match, numHits);
}

void MailboxObstacle::OnTileMatched(Referable* source, int numHits)
{
    // A rocket is heard at each one that it passes.
    _playSingle = !dynamic_cast<RocketPair*>(source) && !dynamic_cast<Rocket*>(source);
    Obstacle::OnTileMatched(source, numHits);
}

bool MailboxObstacle::CanBeHit() const
{
    // Items that are promised but haven't left count as given here, so hits stop being taken
    // before the goal gets too many.
    return !_closed && MailboxManager::Instance->GetRemaining(_goalType, false) > 0;
}

void MailboxObstacle::OnHit(int)
{
    if (_closed)
        return;
    // Reserved at the hit, not when the item leaves, so that other mailboxes with this goal see it
    // at once. One hit call is one item, whatever its number of hits.
    MailboxManager::Instance->AddToQueue(_goalType);
    // The item being animated isn't part of _queuedItems: three hits in a row start one animation
    // and leave 2 waiting.
    if (_currentState == AnimationState::NONE)
        ShowAnimation();
    else
        ++_queuedItems;
}

// --- One letter after another ---------------------------------------------------------------------------------------

void MailboxObstacle::ShowAnimation()
{
    BeginWork();
    _currentState = AnimationState::GROWING;
    _animator->SetBool(ANIMATE_MAILBOX, true);
}

void MailboxObstacle::OnGrowComplete()
{
    CheckForClose(); // another one may have handed out the last letter in this very frame
    if (_closed)
        return;
    // Set before the item leaves, so a hit from here on still waits its turn until the shrinking
    // is over.
    _currentState = AnimationState::SHRINKING;
    _animator->SetBool(ANIMATE_MAILBOX, false);
    if (_playSingle)
        PlaySingleInstanceSfx(_onHitSfx);
    else
        PlaySfx(_onHitSfx);
    ShowEnvelope();
}

// Turns the item reserved in OnHit into one that has left, which may be what closes the mailboxes
// with this goal.
void MailboxObstacle::ShowEnvelope() const
{
    FlyToUIParent::Instance->CreateAt(*_spawnItemPrefab, _itemSpawnPos->GetPosition());
    MailboxManager::Instance->Spawn(_goalType);
}

void MailboxObstacle::OnShrinkComplete()
{
    // Back to NONE first, so that the state is right whether the mailbox closes, rests or starts
    // on the next item.
    _currentState = AnimationState::NONE;
    CheckForClose();
    if (_closed)
        return;
    if (_queuedItems == 0)
        return EndWork();
    --_queuedItems;
    ShowAnimation();
}

// --- The goal has enough --------------------------------------------------------------------------------------------

void MailboxObstacle::Update()
{
    // Two separate ends: closing goes by the items that have left, being matched by what
    // GoalsManager has counted.
    CheckForClose();
    if (!_isMatched && IsGoalComplete())
        OnMatch();
}

void MailboxObstacle::CheckForClose()
{
    // Queued items don't count as gone here, so the mailbox stays open until they have left.
    // Without such a goal in the level nothing remains, and it closes on its first update.
    if (_closed || MailboxManager::Instance->GetRemaining(_goalType, true) > 0)
        return;
    // Closes once only. From now on hits are ignored, and the animation callbacks return without
    // handing anything out.
    _closed = true;
    EndWork();
    Close();
}

void MailboxObstacle::Close()
{
    _animator->SetBool(NameOf(AnimationState::CLOSE), true);
    PlaySingleInstanceSfx(SoundDictionary::MAILBOX_CLOSE);
}

bool MailboxObstacle::IsGoalComplete() const
{
    const LevelGoal* goal = Board::Instance->GetLevelConfigFile().GetGoal(_goalType);
    // A level without the goal counts as complete, in keeping with GetRemaining, which gives 0 for
    // it.
    return !goal || GoalsManager::Instance->GetCurrentVal(_goalType, goal->GetColorPieceType()) >= goal->GetThreshold();
}

void MailboxObstacle::OnMatch()
{
    // Keeps Update from counting the mailbox again in the next frame, as the goal stays complete.
    _isMatched = true;
    CountObstacleMatched();
}
}
