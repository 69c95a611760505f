#pragma once

#include "HintInfo.h"
#include "engine/world/Component.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/input/Directions.h"

namespace Match3
{
class MoveSearch;
class Piece;

enum class HintState
{
    NONE,
    INITIAL_WAIT,
    WAITING,
    SHOWING
};
NAMES(HintState, NONE, INITIAL_WAIT, WAITING, SHOWING)

// Shows a player who hesitates what could be done next: one move after another, until something stirs.
class Match3HintManager : public Component, public BoardListener
{
public:
    static inline Ref<Match3HintManager> Instance;

    void RunHints(); // every frame
    void Reset();
    void OnBoardCleared() override { Reset(); }

    void OnCreated() override { Instance = this; }

private:
    float _hintDuration = 5;
    HintState _currentState = HintState::NONE;
    std::vector<HintInfo> _hints; // in the order in which they were found
    std::vector<HintInfo> _hintsToShow;

    std::size_t _currIndex = 0;

    static bool AreHintsWanted();
    static bool IsQuiet();
    Routine ShowHints();
    static void Show(const HintInfo& hint);
    static void Hide(const HintInfo& hint);
    static Directions GetDirections(const HintInfo& info);

    void CalculateHints();
    void AddPowerupHints(Tile& tile);
    void AddMoves(const MoveSearch& shape, MatchType matchType);
    void AddFormation(HintInfo hint);
    void BuildHintsToShow();
    bool Has(HintCategories category) const;

    FIELDS(_hintDuration)
    WATCH(_currentState, _currIndex)
};
}
