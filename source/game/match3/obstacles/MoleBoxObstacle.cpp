/*
 * Sends moles down one by one as hits arrive and, after a move that leaves the box alone, brings
 * the last one back up. One index splits the row of moles: those before it are down, those from it
 * on are still to be hit, so index and remaining hits add up to the number of moles. The action
 * state keeps the two directions apart: a hit overrides a planned return, and a return is planned
 * only from NONE.
 */
#include "MoleBoxObstacle.h"

#include "MolePiece.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::MoleBoxObstacle)

namespace Match3
{
void MoleBoxObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    for (const Ref<Object>& place : _molePieceTransforms)
    {
        auto* mole = Object::Create(*_molePiecePrefab, place.Get()).Get<MolePiece>();
        mole->AddOnHideListener(this, &MoleBoxObstacle::OnMoleHideComplete);
        _moles.emplace_back(mole);
    }
    // Replaces the hits that came with the settings: three places make three hits.
    HitsRemaining = static_cast<int>(_moles.size());
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->AddOnMoveCompleteListener(this, &MoleBoxObstacle::OnMoveComplete);
}

// --- Down -----------------------------------------------------------------------------------------------------------

void MoleBoxObstacle::OnHit(int numHits)
{
    _actionState = ActionState::HIT;
    // Anything short of clearing the box counts as a single mole: with 3 left, a hit of 2 sends
    // one down, a hit of 3 all three. The count is taken once, as OnMoleMatched lowers
    // HitsRemaining while the loop runs.
    for (int moles = numHits < HitsRemaining ? 1 : HitsRemaining; moles > 0; --moles)
        OnMoleMatched();
}

void MoleBoxObstacle::OnMoleMatched()
{
    _moles[_hitIndex]->Hit();
    ++_hitIndex;
    --HitsRemaining;
    _animator->SetTrigger("HIT");
    PlayRestartSfx(SoundDictionary::MOLE_HIT);
    GoalsManager::Instance->Increment(GoalType::MOLEBOX, GetColorType(), 1);
    if (HitsRemaining <= 0)
        OnMatch();
}

void MoleBoxObstacle::OnMatch()
{
    _actionState = ActionState::MATCHING;
    ShowEffect(_onMatchedEffectPrefab);
    PlaySingleInstanceSfx(SoundDictionary::MOLE_BOX_MATCH);
    RemoveFromBoard();
}

void MoleBoxObstacle::OnMoleHideComplete()
{
    // Only HIT gives way here; a callback that comes later must not undo MATCHING or a planned
    // REVERT.
    if (_actionState == ActionState::HIT)
        _actionState = ActionState::NONE;
}

// --- And up again ---------------------------------------------------------------------------------------------------

// A move is complete before its own matches hit anything: such a hit calls off what is planned here.
void MoleBoxObstacle::OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType)
{
    if (_actionState != ActionState::NONE)
        return;
    _movedPiece = movedPiece;
    _swappedPiece = swappedPiece;
    _actionState = ActionState::REVERT;
}

void MoleBoxObstacle::Update()
{
    if (_actionState == ActionState::REVERT && CanRevert())
        Revert();
}

bool MoleBoxObstacle::CanRevert() const
{
    // An empty reference counts as settled, so a move with just one piece doesn't hold the box up.
    const auto moves = [](const Ref<Piece>& piece) { return piece && !piece->IsAtRest(); };
    return !moves(_movedPiece) && !moves(_swappedPiece) && !Board::Instance->BoardView->HasFiringPowerups();
}

void MoleBoxObstacle::Revert()
{
    _movedPiece = nullptr;
    _swappedPiece = nullptr;
    _actionState = ActionState::NONE;
    if (_hitIndex == 0)
        return;
    // The index names the next mole to hit, so it steps back first: with two of three down it goes
    // from 2 to 1, _moles[1] shows, and the goal gives back the point it got.
    --_hitIndex;
    ++HitsRemaining;
    _moles[_hitIndex]->Show();
    PlayRestartSfx(SoundDictionary::MOLE_SHOW);
    GoalsManager::Instance->Increment(GoalType::MOLEBOX, GetColorType(), -1);
}
}
