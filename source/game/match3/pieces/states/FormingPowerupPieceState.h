#pragma once

#include "PieceState.h"
#include "game/match3/board/Match.h"

namespace Match3
{
class Tile;

// Slides into the powerup that its match forms; the master piece becomes it.
class FormingPowerupPieceState : public PieceState
{
public:
    Ref<Tile> DestTile;
    SharedMatch Match;
    bool FormBurstCombo = false;
    bool IsMasterPiece = false;

    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;

private:
    float _moveTime = 1;
    bool _doExpand = false; // first outwards, for a run-up
    float _expandTime = 1;
    float _expandPaddingX = 0.1f;
    float _expandPaddingY = 0.1f;

    float _timeRemaining = 0;
    float _expandTimeRemaining = 0;
    bool _doneExpanding = false;
    Vector2 _startPos;
    Vector2 _destPos;
    Vector2 _expandPos;
    std::vector<Ref<Match3::Piece>> _matchedPieces; // the master's: all the others

    void Expand();
    void FormPowerup();
    void RemoveMatchedPieces();
    void BecomePowerup();

    FIELDS(_moveTime, _doExpand, _expandTime, _expandPaddingX, _expandPaddingY)
};
}
