#pragma once

#include "Obstacle.h"

#include "game/match3/goals/GoalType.h"

class Animator;

namespace Match3
{
class CupboardPlate;

// Plates behind a door. The first hit opens it, each further one breaks a plate; the cupboard goes with the last.
class CupboardObstacle : public Obstacle
{
public:
    enum class AnimatorState
    {
        NONE, // closed, or never had a cover
        OPENING,
        OPEN,
        HIT,
        DESTROY
    };

    void SetObstacleType(ObstacleType obstacle) override;
    void OnTileMatched(Referable* source, int numHits) override;
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override;
    bool BlocksFalling() const override { return true; }
    bool CanBeHit() const override { return _canBeHit; }
    bool IsHitByEachPieceOfDisco() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;
    bool HandleRocketBombHits(Referable* source) override;

    void OnCreated() override;

protected:
    GoalType _goalType = GoalType::CUPBOARD;
    std::string _openSfx;
    std::string _hitSfx;
    std::string _matchSfx;

    bool IsCovered() const { return _cover && _cover->IsActiveSelf(); }

private:
    int _maxHits = 11; // one for the cover, one for each plate
    Ref<Object> _cover;
    std::vector<Ref<CupboardPlate>> _plates; // that still stand
    Ref<Animator> _animator;
    bool _matchPlatesInOrder = false; // else at random
    Asset<Template> _onMatchedEffectPrefab;
    Asset<Template> _onPlateMatchedEffectPrefab;
    bool _canBeHit = true;
    std::optional<std::uint64_t> _initialHitter;
    AnimatorState _animatorState = AnimatorState::NONE;

    // Only the very first source is held to one hit.
    bool IsRepeatOfInitialHitter(const Referable* source);
    bool IsNear(BoardPos origin) const; // corners included
    void OpenCover();
    void ExitHideCover();
    void BreakPlate();
    void ExitHit();
    void FullyMatch();

    static std::string CheckHits(const CupboardObstacle& cupboard);
    static const bool _isChecked;

    FIELDS_OF(Obstacle, _maxHits, _cover, _plates, _animator, _matchPlatesInOrder, _onMatchedEffectPrefab,
              _onPlateMatchedEffectPrefab)
};
}
