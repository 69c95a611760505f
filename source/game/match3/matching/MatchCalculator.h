#pragma once

#include "MatchGrid.h"
#include "MatchPattern.h"
#include "engine/world/Component.h"

#include <span>

namespace Match3
{
// Finds what matches on the board. Finds that touch are one match, of the best shape among them.
class MatchCalculator : public Component
{
public:
    static inline Ref<MatchCalculator> Instance;

    // What a swap makes. The two pieces stand on each other's tiles already.
    std::vector<SharedMatch> CalcMatchesIncluding(const std::vector<Ref<Tile>>& swappedTiles);
    // What falling pieces made. When waiting, a match that may still grow stays on the board for a later frame.
    std::vector<SharedMatch> CalcAutoMatches(bool waitForLargerMatches);
    std::vector<SharedMatch> CalcMatchesPattern(const std::vector<Ref<Tile>>& swappedTiles);

    const std::vector<MatchPattern>& GetAllPatterns() const { return _patterns; }

    void OnCreated() override;

private:
    std::vector<MatchPattern> _patterns;
    MatchGrid _standing; // kept, so that looking costs no memory
    MatchGrid _coming;

    void CalcPowerupUsedMatches(const std::vector<Ref<Tile>>& swappedTiles, std::vector<SharedMatch>& matches) const;
    void CalcMatches(std::vector<SharedMatch>& matches, MatchType matchType, bool overlap) const;
    bool HasPotentialLargerMatch(const Match& match) const;
    bool AreTilesAboveAtRest(const std::vector<Ref<Tile>>& tiles) const;
    static std::span<const MatchType> GetHigherPriorityMatches(MatchType matchType);

    FIELDS(_patterns)
};
}
