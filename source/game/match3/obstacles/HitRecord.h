#pragma once

#include "HitterInfo.h"

#include "game/match3/board/Match.h"

#include <map>

namespace Match3
{
// Who has hit an obstacle or a piece already, and how often, for as long as it stands. What follows from that is for
// each family to say. Matches and sources share no ids, so one memory serves both.
class HitRecord
{
public:
    int Count(const Referable& source) const
    {
        const auto found = _hits.find(source.Id());
        return found == _hits.end() ? 0 : found->second;
    }
    void Add(const Referable& source, int hits = 1) { _hits[source.Id()] += hits; }
    // Each source hits once, a helicopter each time it arrives. Notes the ones that may; no source always may.
    bool Allow(const Referable* source);
    // Notes it. False for a match that was here before; one without a record always counts.
    bool AddMatch(const SharedMatch& match) { return !match || _hits.emplace(match->Id(), 1).second; }

    static HitterInfo* GetRocketBombCombination(Referable* source); // none for any other source
    static bool IsPowerupOrConsumable(const Referable* source);     // false for pieces and for no source

private:
    std::map<std::uint64_t, int> _hits;
};
}
