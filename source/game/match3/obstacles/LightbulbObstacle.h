#pragma once

#include "CabinetObstacle.h"

class Animator;

namespace Match3
{
class LightbulbPiece;
class Piece;

// A cabinet of bulbs that glow in one colour, and in the next one after each move. Only a match of the colour that they
// show breaks one.
class LightbulbObstacle : public CabinetObstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    // The colour that the bulbs start with; the cabinet itself has none.
    void SetColorType(PieceType startColor) override;
    using CabinetObstacle::OnHit;
    void OnHit(int numHits, PieceType color) override;
    void OnMatch() override;
    bool MindsMatchOf(PieceType color) const override;

    void LateUpdate() override;

private:
    std::vector<Ref<LightbulbPiece>> _lightbulbs; // those that are whole
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab;
    std::vector<PieceType> _activeColorPattern; // empty when it can't change
    std::size_t _index = 0;
    bool _moveMade = false;
    bool _isChanging = false;
    bool _waitForDisco = false; // that colour is being collected

    void BuildColorPattern(PieceType startColor);
    bool CanGlow(PieceType color) const;
    void OnLightbulbMatched();
    void OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType swappedPieceType);
    void ChangeColor();
    std::size_t GetNextIndex() const { return (_index + 1) % _activeColorPattern.size(); }
    void SetNextIndex(); // the first bulb that has changed speaks for all

    FIELDS_OF(CabinetObstacle, _lightbulbs, _animator, _onMatchedEffectPrefab)
    WATCH(_activeColorPattern, _index, _isChanging)
};
}
