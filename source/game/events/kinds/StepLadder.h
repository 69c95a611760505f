#pragma once

#include <vector>

namespace Common
{
// The steps of an event, filled one after another. Collection events, adverts and the season pass climb the same ladder:
// each copies the goals and the amounts in, lets them change, and takes the amounts back.
class StepLadder
{
public:
    struct Step
    {
        int Goal = 0; // of this step alone
        int Amount = 0;
        bool IsRewarded = false;

        bool IsFull() const { return Amount >= Goal; }
    };
    std::vector<Step> Steps;

    int Count() const { return static_cast<int>(Steps.size()); }
    int CurrentStep() const; // the first one that isn't full; the last one when all are; 0 without steps
    // Of the steps up to this one; -1 for a step that doesn't exist.
    int CumulativeGoal(int stepIndex) const;
    int CumulativeAmount(int stepIndex) const;

    struct Poured
    {
        int Left = 0;             // beyond the last step
        bool ReachedStep = false; // one that is full, also if it was before
    };
    Poured Pour(int amount);

    // After the goals have changed: everything collected so far is poured again. Rewarded steps stay full.
    void PourAgain();
};
}
