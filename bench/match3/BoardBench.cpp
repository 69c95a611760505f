#include "Allocations.h"
#include "engine/core/Random.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Screen.h"
#include "game/match3/BoardTest.h"
#include "game/match3/session/GameModeMatch3.h"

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
    GameModeMatch3::Instance->HintSystemEnabled = false; // a board that hints is not at rest
    board.Step();
    const std::size_t before = CountAllocations();
    for (auto _ : state)
        board.Step();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(CountAllocations() - before), benchmark::Counter::kAvgIterations);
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

// The processor time of all cores together: on a machine with nothing else to do, divide by their number.
void CascadingBoardPainted(benchmark::State& state)
{
    Screen::SetSize({1080, 1920});
    FullBoard board;
    Texture picture = Painter::Shoot(1080, 1920); // reads the sheets
    for (auto _ : state)
    {
        board.BreakSome();
        board.Step();
        Drawing drawing({1080, 1920});
        drawing.AddWorld();
        Painter::Paint(drawing.GetShapes(), picture);
    }
}
BENCHMARK(CascadingBoardPainted)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
}
