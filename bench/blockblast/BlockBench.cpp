/*
 * Measures a step of a 9 x 11 BlockBlast board, once at rest and once with pieces being removed
 * all the time. Both build the board and let its entrance pass before the timing; the resting one
 * also reports allocations per step.
 */
#include "Allocations.h"
#include "engine/core/Random.h"
#include "game/match3/BoardTest.h"

#include <benchmark/benchmark.h>

namespace BlockBlast
{
namespace
{
class FullBoard : public Match3::BoardTest
{
public:
    FullBoard() : BoardTest("BlockBlast")
    {
        // The same seed before each load makes runs comparable.
        Random::Seed(1);
        Load(R"({"Width": 9, "Height": 11, "TotalMoves": 1000, "Goals": [{"_goalType": 3, "_threshold": 1000000}],
                 "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"]})");
        Step(120); // the entrance
    }
    void TestBody() override {}
    using WorldTest::Step;
    // Takes each resting piece with a chance of 4 %, about four a step on a full board; pieces
    // still moving are left alone.
    static void BreakSome()
    {
        for (const Ref<Match3::Tile>& tile : GetBoard().GetAllTiles())
            if (tile->Piece && tile->Piece->IsAtRest() && Random::Play().Chance(0.04f))
                Remove(tile->BoardPos.X, tile->BoardPos.Y);
    }
};

void RestingBlocks(benchmark::State& state)
{
    FullBoard board;
    // Read after the setup, so only the steps count.
    const std::size_t before = CountAllocations();
    for (auto _ : state)
        board.Step();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(CountAllocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(RestingBlocks)->Unit(benchmark::kMicrosecond);

void FallingBlocks(benchmark::State& state)
{
    FullBoard board;
    for (auto _ : state)
    {
        board.BreakSome();
        board.Step();
    }
}
BENCHMARK(FallingBlocks)->Unit(benchmark::kMicrosecond);
}
}
