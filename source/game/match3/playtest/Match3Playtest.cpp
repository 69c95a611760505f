// How a playtest plays on the board and looks at it.

#include "engine/drawing/Camera.h"
#include "engine/testing/Playtest.h"
#include "game/common/utilities/Utilities.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/Tile.h"
#include "game/match3/debug/DebugTools.h"
#include "game/match3/input/MyExtensions.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
namespace
{
using Words = Playtest::Words;

// Reads the first two words as column and row. It throws when there is no board or no such cell,
// so callers can use the reference at once.
Tile& GetTile(const Words& words)
{
    const BoardPos cell{Playtest::ToInteger(words[0]), Playtest::ToInteger(words[1])};
    Tile* tile = Board::Instance ? Board::Instance->GetTile(cell) : nullptr;
    if (!tile)
        throw Playtest::Failure(fmt::format("there is no tile at {} {}", cell.X, cell.Y));
    return *tile;
}

Vector2 ToPixel(Vector2 place)
{
    return Camera::GetMain()->WorldToScreen(place);
}

void Swap(const Words& words)
{
    // The word is put in upper case before the lookup, so it may be typed in either case. NONE is
    // a valid name of the enum but leads nowhere, hence the second test.
    const auto direction = ValueOf<Directions>(Utilities::ToUpper(words[2]));
    if (!direction || *direction == Directions::NONE)
        throw Playtest::Failure(fmt::format("\"{}\" is no direction", words[2]));
    const Vector2 start = GetTile(words).GetObject().GetPosition();
    // The drag ends at the start plus the direction's vector. No tile is looked up there, so a
    // swap over the edge of the board is dragged all the same.
    Playtest::Drag(ToPixel(start), ToPixel(start + MyExtensions::ToVector2(*direction)), 0.1);
}

// One hit on a single cell, whatever stands there.
void Hammer(const Words& words)
{
    Playtest::Execute("tap HammerButton");
    // The game has to run on between the two taps, so that the button is dealt with before the
    // cell is touched. The longer run at the end leaves time for the hit.
    Playtest::RunSeconds(0.5);
    Playtest::Tap(ToPixel(GetTile(words).GetObject().GetPosition()));
    Playtest::RunSeconds(2);
}

std::string GetPieceName(const Tile& tile)
{
    return tile.Piece ? NameOf(tile.Piece->GetPieceType()) : "NONE";
}

// Joins the names with a plus, as in "A+B" for two obstacles, and passes over empty references.
std::string GetObstacleNames(const Tile& tile)
{
    std::string names;
    for (const Ref<Obstacle>& obstacle : tile.GetObstacles())
        if (obstacle)
            names += (names.empty() ? "" : "+") + NameOf(obstacle->GetObstacleType());
    return names.empty() ? "NONE" : names;
}

std::string DescribeTile(const Tile& tile)
{
    if (tile.IsMissingTile)
        return "-";
    std::string text = GetPieceName(tile);
    if (tile.Piece && !tile.Piece->IsAtRest())
        text += "*"; // it moves, or is on its way out
    if (tile.HasObstacle())
        text += "/" + GetObstacleNames(tile);
    return text;
}

// Tool is a debug component whose Run does the placing. Its object lives for one frame and is then
// destroyed. The kind must be typed just as the enum spells it, unlike the direction of a swap.
template <class Tool, class Type>
void Place(const Words& words)
{
    const auto type = ValueOf<Type>(words[2]);
    if (!type)
        throw Playtest::Failure(fmt::format("\"{}\" is no kind", words[2]));
    Object& tool = Object::Create("Tool");
    tool.Add<Tool>().Run(GetTile(words).BoardPos, *type);
    Playtest::RunFrames(1);
    tool.Destroy();
}

void PrintBoard(const Words&)
{
    if (!Board::Instance)
        throw Playtest::Failure("there is no board");
    // Rows count upwards from the bottom, so the highest is printed first. With a height of 9 that
    // is row 8, and row 0 comes last, as on the screen.
    for (int y = Board::Instance->Height - 1; y >= 0; --y)
    {
        std::string row;
        // Short texts are padded to ten characters, but longer ones are not cut and push the rest
        // of their row to the right.
        for (int x = 0; x < Board::Instance->Width; ++x)
            row += fmt::format("{:<10} ", DescribeTile(*Board::Instance->GetTile(x, y)));
        Playtest::Print(row);
    }
}

// The calls are joined by &&, so each is made only if the one before returned true. Commands act,
// while expressions give back a text.
AT_START(Playtest::AddCommand("swap", "X Y DIRECTION", &Swap) && Playtest::AddCommand("hammer", "X Y", &Hammer) &&
         Playtest::AddCommand("tile", "X Y",
                              [](const Words& words)
                              { Playtest::Tap(ToPixel(GetTile(words).GetObject().GetPosition())); }) &&
         Playtest::AddCommand("board", "", &PrintBoard) &&
         Playtest::AddCommand("place obstacle", "X Y TYPE", &Place<DebugPlaceObstacle, ObstacleType>) &&
         Playtest::AddCommand("place piece", "X Y TYPE", &Place<DebugReplacePiece, PieceType>) &&
         Playtest::AddExpression("piece", "X Y", [](const Words& words) { return GetPieceName(GetTile(words)); }) &&
         Playtest::AddExpression("obstacle", "X Y",
                                 [](const Words& words) { return GetObstacleNames(GetTile(words)); }));
}
}
