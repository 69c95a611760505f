#pragma once

#include "BingoBall.h"

#include "engine/world/Template.h"

namespace Bingo
{
// The row of drawn balls, and how many may still be drawn.
class BingoBallsContainer : public Component
{
public:
    static constexpr int VISIBLE_BALLS = 3; // whose numbers may be matched

    static inline Ref<BingoBallsContainer> Instance;

    int BallsRemaining = 0;

    BingoBall& Spawn();
    BingoBall* GetTopBall() const { return GetBallAtIndexFromEnd(0); } // the newest; none before the first draw
    int GetIndexFromEnd(const BingoBall& ball) const;
    BingoBall* GetBallAtIndexFromEnd(int indexFromEnd) const;
    BingoBall* GetMatchingBall(int ballNumber) const; // a visible one with the number, else a joker
    BingoBall* GetPreviousBall(int ballNumber) const; // the oldest at rest with the number
    const std::vector<Ref<BingoBall>>& GetPreviousBalls() const { return _previousBalls; }
    // Only out of sight: a ball goes on spinning and counting down.
    void Hide() { _isHidden = true; }
    void Show() { _isHidden = false; }

    void OnCreated() override { Instance = this; }
    void BeginDrawing(Drawing& drawing) const override;

private:
    Asset<Template> _ballPrefab;
    std::vector<Ref<BingoBall>> _previousBalls; // the newest last
    bool _isHidden = false;

    FIELDS(_ballPrefab)
    WATCH(_previousBalls, BallsRemaining, _isHidden)
};
}
