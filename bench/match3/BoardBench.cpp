#include "engine/Random.h"
#include "game/match3/BoardTest.h"

#include <benchmark/benchmark.h>

namespace Match3
{
namespace
{
class FullBoard : public BoardTest
{
public:
    FullBoard()
    {
        Random::Seed(1);
        Load(R"({"Width": 9, "Height": 11, "Goals": [{"_goalType": 3, "_threshold": 1000000}],
                 "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"]})");
        Step(120); // the entrance
    }
    void TestBody() override {}
    using WorldTest::Step;
    static void BreakSome()
    {
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (tile->Piece && tile->Piece->IsAtRest() && Random::Play().Chance(0.04f))
                Remove(tile->BoardPos.X, tile->BoardPos.Y);
    }
};

void RestingBoard(benchmark::State& state)
{
    FullBoard board;
    for (auto _ : state)
        board.Step();
}
BENCHMARK(RestingBoard)->Unit(benchmark::kMicrosecond);

void CascadingBoard(benchmark::State& state)
{
    FullBoard board;
    for (auto _ : state)
    {
        board.BreakSome();
        board.Step();
    }
}
BENCHMARK(CascadingBoard)->Unit(benchmark::kMicrosecond);
}
}
