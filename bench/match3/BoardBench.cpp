/*
 * Measures a 9 x 11 Match3 board at rest, cascading, and crowded with special kinds, each with and
 * without painting the window. Every benchmark builds its own board, which loads a level and lets
 * the entrance pass, and then repeats one step of the game. The cascading ones first remove a few
 * resting pieces, so the board keeps refilling. The game mode's instance is used only after a
 * board exists.
 */
#include "Allocations.h"
#include "PaintedWindow.h"
#include "engine/core/Random.h"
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
    // Takes the entries of two JSON lists without their brackets; empty texts leave the lists
    // empty.
    explicit FullBoard(const std::string& obstacles = "", const std::string& pieces = "")
    {
        // Seeded before the load, so what the board draws by chance is the same in each run.
        Random::Seed(1);
        Load(fmt::format(R"({{"Width": 9, "Height": 11, "TotalMoves": 1000, "Obstacles": [{}], "SpecifiedPieces": [{}],
                 "Goals": [{{"_goalType": 3, "_threshold": 1000000}}, {{"_goalType": 42, "_threshold": 1000000}}],
                 "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"]}})",
                         obstacles, pieces));
        Step(120); // the entrance
    }
    // Kinds that go on by themselves or are made of many parts, and pieces that answer every move.
    static FullBoard MakeBusy()
    {
        // These take up rows 0 to 5; the loop below fills rows 6 to 10.
        std::string obstacles = R"(
            {"ObstacleType": "LIGHTBULB", "ColorType": "RED", "PositionX": 0, "PositionY": 0},
            {"ObstacleType": "MOLEBOX", "PositionX": 2, "PositionY": 0},
            {"ObstacleType": "CUPBOARD", "PositionX": 5, "PositionY": 0},
            {"ObstacleType": "SOIL", "Width": 3, "Height": 2, "PositionX": 2, "PositionY": 1},
            {"ObstacleType": "TEACUPSHELF", "Width": 3, "Height": 2, "PositionX": 0, "PositionY": 3},
            {"ObstacleType": "CURTAIN", "ColorType": "RED", "HitsRemaining": 99, "Width": 3, "Height": 3, "PositionX": 6, "PositionY": 3})";
        std::string pieces;
        for (int x = 0; x < 9; ++x)
            for (int y = 6; y < 11; ++y)
            {
                // The comma can lead without a check, because the list above is never empty.
                obstacles += fmt::format(R"(, {{"ObstacleType": "JELLY", "PositionX": {}, "PositionY": {}}})", x, y);
                // Every third diagonal gets a special piece, 15 on the 45 cells. The kind changes
                // with the diagonal: (0, 6) gives 6 / 3 % 4 = 2, a FROG, and (3, 9) gives 12 / 3 %
                // 4 = 0, a BOWTIE.
                if ((x + y) % 3 == 0)
                    pieces += fmt::format(R"({}{{"PieceType": "{}", "PositionX": {}, "PositionY": {}}})",
                                          pieces.empty() ? "" : ",",
                                          std::array{"BOWTIE", "LANTERN", "FROG", "DUCK"}[(x + y) / 3 % 4], x, y);
            }
        // Built directly in the caller's variable, so no board is copied or moved.
        return FullBoard(obstacles, pieces);
    }
    void TestBody() override {}
    using WorldTest::Step;
    static void BreakSome()
    {
        // A piece that is still moving is passed over; a resting one goes with a chance of 4 %, so
        // a full board loses about four a step.
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (tile->Piece && tile->Piece->IsAtRest() && Random::Play().Chance(0.04f))
                Remove(tile->BoardPos.X, tile->BoardPos.Y);
    }
};

void RestingBoard(benchmark::State& state)
{
    FullBoard board;
    GameModeMatch3::Instance->HintSystemEnabled = false; // a board that hints is not at rest
    // One step with hints switched off before the counting starts.
    board.Step();
    const std::size_t before = CountAllocations();
    for (auto _ : state)
        board.Step();
    // The difference leaves out the setup, and the counter divides it by the number of iterations.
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

void BusyKindsCascading(benchmark::State& state)
{
    FullBoard board = FullBoard::MakeBusy();
    for (auto _ : state)
    {
        board.BreakSome();
        board.Step();
    }
}
BENCHMARK(BusyKindsCascading)->Unit(benchmark::kMicrosecond);

// As in a window without a graphics card. The processor time is that of all cores together: on a machine with nothing
// else to do, divide by their number.
void Paint(benchmark::State& state, FullBoard& board, bool isAtRest = false)
{
    // Set on every call, because the resting case needs hints off and the others on.
    GameModeMatch3::Instance->HintSystemEnabled = !isAtRest;
    // Its constructor paints the first picture, so the loop times only the ones that follow.
    PaintedWindow window;
    for (auto _ : state)
    {
        if (!isAtRest)
            board.BreakSome();
        board.Step();
        // Painted after the step, so each picture shows the removals of its own iteration.
        window.Paint();
    }
}

void CascadingBoardPainted(benchmark::State& state)
{
    FullBoard board;
    Paint(state, board);
}
// The processor time is reported, but real time decides how many iterations are run.
BENCHMARK(CascadingBoardPainted)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void BusyKindsPainted(benchmark::State& state)
{
    FullBoard board = FullBoard::MakeBusy();
    Paint(state, board);
}
BENCHMARK(BusyKindsPainted)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void RestingBoardPainted(benchmark::State& state)
{
    FullBoard board;
    Paint(state, board, true);
}
BENCHMARK(RestingBoardPainted)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
}
