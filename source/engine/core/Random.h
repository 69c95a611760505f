#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>

// Chance that play depends on and chance that is only looks are two streams of one seed, so that an added spark never
// changes a level. Tokens, codes and device ids come from the system instead.
class Random
{
public:
    static Random& Play();
    static Random& Looks();
    static void Seed(std::uint64_t seed); // both streams; at start they are seeded by the system

    int Integer(int lowest, int highest);            // both included
    float Real(float lowest = 0, float highest = 1); // both included
    bool Chance(float share) { return Real() < share; }

    template <class List>
    void Shuffle(List& list)
    {
        for (int last = static_cast<int>(list.size()) - 1; last > 0; --last)
            std::swap(list[last], list[Integer(0, last)]);
    }
    template <class List>
    auto& Pick(List& list)
    {
        return list[Integer(0, static_cast<int>(list.size()) - 1)];
    }

    explicit Random(std::uint64_t seed) : _state(seed) {}

private:
    std::uint64_t _state;
    std::uint64_t Next();
};
