/*
 * The cover, if there is one, takes the first hit, and each plate takes one more. Hits are first
 * sorted by who sent them, then OnHit opens the cover or breaks a plate. _animatorState is kept by
 * hand beside the animator and decides what a hit does. The animator reports back through exit
 * listeners: the cover is hidden, the HIT flag cleared, and after DESTROY the cupboard leaves the
 * board.
 */
#include "CupboardObstacle.h"

#include "CupboardPlate.h"

#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/testing/ContentCheck.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"

REGISTER_COMPONENT(Match3::CupboardObstacle)

namespace Match3
{
using Common::AnimatorStateHandler;

AT_START(AnimatorStateHandler::Await<CupboardObstacle>(CupboardObstacle::AnimatorState::OPENING,
                                                       CupboardObstacle::AnimatorState::HIT,
                                                       CupboardObstacle::AnimatorState::DESTROY));

// With any other number it would break too early, or never.
const bool CupboardObstacle::_isChecked = ContentCheck::AddComponent<CupboardObstacle>(&CupboardObstacle::CheckHits);

std::string CupboardObstacle::CheckHits(const CupboardObstacle& cupboard)
{
    // A cover and three plates need 4, so HitsRemaining reaches zero just as the last plate
    // breaks.
    const int needed = static_cast<int>(cupboard._plates.size()) + (cupboard._cover ? 1 : 0);
    return cupboard._maxHits == needed ? "" : fmt::format("its cover and plates take {} hits", needed);
}

void CupboardObstacle::OnCreated()
{
    auto& states = *Get<AnimatorStateHandler>();
    states.AddListenerExit(static_cast<int>(AnimatorState::OPENING), this, &CupboardObstacle::ExitHideCover);
    states.AddListenerExit(static_cast<int>(AnimatorState::HIT), this, &CupboardObstacle::ExitHit);
    states.AddListenerExit(static_cast<int>(AnimatorState::DESTROY), this, &CupboardObstacle::OnMatch);
}

void CupboardObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    HitsRemaining = _maxHits;
    _goalType = GoalType::CUPBOARD;
    _openSfx = SoundDictionary::OPEN_CUPBOARD;
    _hitSfx = SoundDictionary::HIT_PLATE;
    _matchSfx = SoundDictionary::MATCH_CUPBOARD;
}

// --- Who hits -------------------------------------------------------------------------------------------------------

bool CupboardObstacle::IsRepeatOfInitialHitter(const Referable* source)
{
    if (!source)
        return false;
    // Asking also remembers: the first hitter is stored and gets false, and later calls with the
    // same one get true. So the match that opens the cover doesn't go on to break a plate.
    if (!_initialHitter)
    {
        _initialHitter = source->Id();
        return false;
    }
    return _initialHitter == source->Id();
}

void CupboardObstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    if (!IsRepeatOfInitialHitter(match.get()))
        OnHit(numHits);
}

void CupboardObstacle::OnTileMatched(Referable* source, int numHits)
{
    if (HandleRocketBombHits(source))
        return;
    const auto* hitter = dynamic_cast<const Hitter*>(source);
    // The test for a repeat stands first because it stores the hitter; behind the other one it
    // would be skipped for a hitter that hits again.
    if (!IsRepeatOfInitialHitter(source) || (hitter && hitter->HitsAgain()))
        OnHit(numHits);
}

bool CupboardObstacle::HandleRocketBombHits(Referable* source)
{
    HitterInfo* combination = HitRecord::GetRocketBombCombination(source);
    if (!combination)
        return false;

    // Near the origin, the first hit on an untouched cupboard uses up half the limit. With a limit
    // of 6 and a cover it weighs 3 and later ones 1, so four hits get through. Farther away each
    // weighs 1, but until the cover is open the same source counts only once.
    int weight = 1;
    if (IsNear(combination->Origin))
        weight = _animatorState == AnimatorState::NONE ? _rocketBombComboHitLimit / 2 : 1;
    else if (_animatorState <= AnimatorState::OPENING && _hitters.Count(*source) > 0)
        return true;
    // True without damage: the hit is used up, and OnTileMatched must not treat it as an ordinary
    // one.
    if (_hitters.Count(*combination) >= _rocketBombComboHitLimit)
        return true;

    // The combination is recorded for the limit, the source for the test of repeats above.
    _hitters.Add(*combination, weight);
    _hitters.Add(*source);
    OnHit(1);
    return true;
}

bool CupboardObstacle::IsNear(BoardPos origin) const
{
    return std::ranges::any_of(Tiles,
                               [&](const Ref<Tile>& tile)
                               {
                                   // Diagonals count: a tile at (4, 4) is near the origin (5, 3),
                                   // but not near (6, 4).
                                   const BoardPos away = tile->BoardPos - origin;
                                   return std::abs(away.X) <= 1 && std::abs(away.Y) <= 1;
                               });
}

// --- What a hit does ------------------------------------------------------------------------------------------------

void CupboardObstacle::OnHit(int numHits)
{
    // The last plate is gone and only the animation is awaited, so there is nothing left to break.
    if (_animatorState == AnimatorState::DESTROY)
        return;
    const bool isClosed = _cover && _animatorState == AnimatorState::NONE;
    // A hit that isn't larger than what is left does one step, whatever its number: with 3 left,
    // numHits 3 breaks one plate, and only 4 would clear them all.
    if (numHits <= HitsRemaining)
        return isClosed ? OpenCover() : BreakPlate();

    // More than it can take: the plates burst behind the door.
    if (isClosed)
        --HitsRemaining;
    // The cover's hit was taken off above, so the last plate brings the count to exactly zero.
    // With a cover and three plates it runs 4, 3, then 2, 1, 0.
    while (!_plates.empty())
        BreakPlate();
}

void CupboardObstacle::OpenCover()
{
    // Changed at once, so the next hit goes to a plate even while the cover is still moving.
    _animatorState = AnimatorState::OPENING;
    PlaySingleInstanceSfx(_openSfx);
    _animator->SetBool("OPENING", true);
    --HitsRemaining;
}

void CupboardObstacle::ExitHideCover()
{
    _cover->SetActive(false);
    _animator->SetBool("OPENING", false);
    _animator->SetBool("OPEN", true);
    if (_animatorState == AnimatorState::OPENING) // else the last plate broke meanwhile
        _animatorState = AnimatorState::OPEN;
}

void CupboardObstacle::BreakPlate()
{
    // There must be a plate left, since the chosen one is used without a check.
    const int last = static_cast<int>(_plates.size()) - 1;
    const auto plate = _plates.begin() + (_matchPlatesInOrder ? 0 : Random::Play().Integer(0, last));
    (*plate)->OnMatched(_onPlateMatchedEffectPrefab);
    _plates.erase(plate);
    _animator->SetBool("HIT", true);
    GoalsManager::Instance->Increment(_goalType, GetColorType(), 1);
    // Only exactly zero ends the cupboard, which is why CheckHits insists on the right number of
    // hits.
    if (--HitsRemaining == 0)
        FullyMatch();
    else
        PlaySingleInstanceSfx(_hitSfx);
}

void CupboardObstacle::ExitHit()
{
    _animator->SetBool("HIT", false);
}

void CupboardObstacle::FullyMatch()
{
    _canBeHit = false;
    // From here on OnHit does nothing, and the end of the DESTROY state calls OnMatch.
    _animatorState = AnimatorState::DESTROY;
    PlaySingleInstanceSfx(_matchSfx);
    _animator->SetBool("DESTROY", true);
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(GetObject()); // the level waits for it
}

void CupboardObstacle::OnMatch()
{
    ShowEffect(_onMatchedEffectPrefab);
    RemoveFromBoard();
}
}
