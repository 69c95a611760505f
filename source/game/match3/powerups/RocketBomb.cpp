/*
 * Plays the merging of a rocket and a bomb, then fires up to six rockets. Init chooses a run
 * animation from where the partner stands, shows both pictures and starts it. When the animator
 * reports the fire state, CreatePowerups launches the rockets and destroys this object. OnCreated
 * must have run before Init, which needs the animator.
 */
#include "RocketBomb.h"

#include "PowerupsFactory.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/SortingGroup.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/obstacles/HitterInfo.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::RocketBomb)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<RocketBomb>(RocketBomb::FIRE_ANIMATOR_STATE));

// A type without an entry leaves all the pictures hidden.
void PowerupVisual::Show(const std::vector<PowerupVisual>& visuals, Match3::PieceType type)
{
    for (const PowerupVisual& visual : visuals)
        if (visual.VisualObject)
            visual.VisualObject->SetActive(visual.PieceType == type);
}

void RocketBomb::OnCreated()
{
    _animator = Get<Animator>();
    _animatorStateHandler = Get<Common::AnimatorStateHandler>();
    _animatorStateHandler->AddListener(FIRE_ANIMATOR_STATE, this, &RocketBomb::CreatePowerups);
}

void RocketBomb::Init(Tile& powerTile, PieceType partner, BoardPos partnerPos)
{
    _powerTile = &powerTile;
    _boardPos = powerTile.BoardPos;
    GetObject().SetLocalPosition(Board::Instance->BoardView->GetTileRestPos(_boardPos));

    const bool sameColumn = partnerPos.X == _boardPos.X;
    // Y grows upwards, and the run goes from the partner to the power tile. With the power tile at
    // (3,4), a partner at (3,3) makes it the top one and gives BOTTOM_TO_TOP_RUN; a partner at
    // (4,4) makes it the left one and gives RIGHT_TO_LEFT_RUN.
    const bool isTopLeft = sameColumn ? _boardPos.Y > partnerPos.Y : _boardPos.X < partnerPos.X;
    if (sameColumn)
        _directionalState = isTopLeft ? AnimationState::BOTTOM_TO_TOP_RUN : AnimationState::TOP_TO_BOTTOM_RUN;
    else
        _directionalState = isTopLeft ? AnimationState::RIGHT_TO_LEFT_RUN : AnimationState::LEFT_TO_RIGHT_RUN;

    // The power tile must still hold its piece here, while the partner is known only by its type
    // and cell.
    Piece& powerPiece = *powerTile.Piece;
    PowerupVisual::Show(isTopLeft ? _topLeftVisualObjects : _bottomRightVisualObjects, powerPiece.GetPieceType());
    PowerupVisual::Show(isTopLeft ? _bottomRightVisualObjects : _topLeftVisualObjects, partner);
    powerPiece.Hide();
    SoundManager::SoundManager::TryPlay(SoundDictionary::ROCKETXBOMB_COMBO_SPIN);
    _animator->SetTrigger(NameOf(_directionalState));
}

void RocketBomb::SetSortingGroupLayers(int topOrLeftIsAbove)
{
    _topLeftSortingGroup->Order = topOrLeftIsAbove ? _botLayerValue : _topLayerValue;
    _bottomRightSortingGroup->Order = topOrLeftIsAbove ? _topLayerValue : _botLayerValue;
}

void RocketBomb::CreatePowerups()
{
    // Owned jointly by the rockets, which still need it after this object has been destroyed
    // below.
    const auto combination = std::make_shared<HitterInfo>(_boardPos);
    PowerupsFactory& factory = *PowerupsFactory::Instance;
    // Columns off the board are left out: with the centre at X 0, the one at -1 is skipped and two
    // vertical rockets fly.
    for (const BoardPos side : {BoardPos{}, Right, Left})
        if (const BoardPos pos = _boardPos + side; pos.X >= 0 && pos.X < Board::Instance->Width)
            factory.CreateVerticalRocket(pos, combination, false);
    for (const BoardPos side : {BoardPos{}, Up, Down})
        if (const BoardPos pos = _boardPos + side; pos.Y >= 0 && pos.Y < Board::Instance->Height)
            factory.CreateHorizontalRocket(pos, combination, false);
    GetObject().Destroy();
}
}
