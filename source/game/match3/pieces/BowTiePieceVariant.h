#pragma once

#include "MoveStateChangePieceVariant.h"
#include "engine/drawing/Picture.h"

class Animator;
class SpriteRenderer;

namespace Match3
{
// Opens and closes from move to move. Only an open one can be matched; a hammer or drill also breaks a closed one.
class BowTiePieceVariant : public MoveStateChangePieceVariant
{
public:
    enum class ActiveState
    {
        CLOSED,
        OPEN,
        MATCHING
    };

    void SetExtraDetails(int startState, const std::vector<std::string>& extraDetails) override;
    bool CanBeHit() const override { return _activeState == ActiveState::OPEN; }
    bool OnMatched(int numHits, Referable* source, const SharedMatch& match) override;

    void OnCreated() override;
    void Update() override;

protected:
    void OnMoveComplete(Match3::Piece* movedPiece, Match3::Piece* swappedPiece, Match3::PieceType) override;

private:
    Ref<SpriteRenderer> _rend;
    Ref<Animator> _animator;
    Asset<Picture> _openedSprite;
    Asset<Picture> _closedSprite;
    Asset<Template> _onMatchedEffectPrefab;
    ActiveState _activeState = ActiveState::CLOSED;
    bool _initialStateSet = true; // it stands as it came: no sound

    void DoTransition(bool swapState);
    void OnClose();
    void OnOpen();
    void Show(ActiveState state, const char* sound);

    FIELDS_OF(MoveStateChangePieceVariant, _openedSprite, _closedSprite, _onMatchedEffectPrefab)
    WATCH(_activeState)
};
NAMES(BowTiePieceVariant::ActiveState, CLOSED, OPEN, MATCHING)
}
