#pragma once

#include "engine/interface/Text.h"

// From how long a run on, what each card is worth.
struct MultiplierThreshold
{
    int Threshold = 1;
    int Multiplier = 1;

    FIELDS(Threshold, Multiplier)
};

namespace Solitaire
{
// Counts the cards that leave the board, and what they are worth. A draw ends the run.
class ScoreManager : public Component
{
public:
    static constexpr int SCORE_PER_CARD = 100;

    static inline Ref<ScoreManager> Instance;

    void OnCardMatched();
    static void OnCardRemoved(); // it counts for the goal, but is no play
    void OnCardDrawn() { _consecutiveMatches = 0; }
    int GetMultiplier() const;

    void OnCreated() override { Instance = this; }

private:
    int _consecutiveMatches = 0;
    std::vector<MultiplierThreshold> _multiplierThresholds;

    FIELDS(_multiplierThresholds)
    WATCH(_consecutiveMatches)
};

// What the last card earned, each time anew, and the total. While the cards are dealt, the tally is still the last level's.
class ScoreGainUI : public Component
{
public:
    void Update() override;

private:
    Ref<Text> _text;
    Ref<Object> _total;
    int _counted = 0;

    FIELDS(_text, _total)
};

class MultiplierUI : public Component
{
public:
    void Update() override;

private:
    Ref<Text> _text;
    int _shown = 0;

    FIELDS(_text)
};
}
