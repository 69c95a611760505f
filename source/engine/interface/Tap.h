#pragma once

#include "Control.h"

// A press, and what it knows of the taps before it.
//
// A tap that follows another one in its place never costs much, and little only where its player had a second to see it.
//
// So a double click, or a finger that hurries something along, buys nothing that has slipped under it. After a pause, or
// in another place, the same tap buys at once.
class Tap
{
public:
    static Tap Begin(Vector2 place);
    void End(bool isAnswered) const; // by a control; a swipe has no end

    bool MayCost(Cost cost, double inSightSince = LongAgo) const; // in real time
    bool MayCost(const Control& control) const { return MayCost(control.Costs, control.InSightSince()); }

private:
    static constexpr double LongAgo = -1e9;

    Vector2 _place;
    double _time = 0;
    bool _followsAnother = false;
    double _lastAnswer = LongAgo; // to the taps in this place: what it has left there is new
};
