/*
 * Decides which swaps a running tutorial permits. Allow first checks that the stage awaits one of
 * three game actions, then lets FindCell turn the names of its highlights into cells, among which
 * both tiles must be. Without a running tutorial each pair passes.
 */
#include "TutorialSwaps.h"

#include "game/common/utilities/Utilities.h"
#include "game/match3/board/Tile.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>
#include <charconv>
#include <sstream>

namespace Match3
{
namespace
{
// Allow tests these three as a range from first to last, so their values must stay consecutive.
constexpr int PieceBrokeGameAction = 1;
constexpr int SwapGameAction = 2;
constexpr int PowerupFormedGameAction = 3;

// "Tile_3_4" is the one at (3, 4). What the level calls otherwise may lie on one, too.
std::optional<BoardPos> FindCell(const std::string& targetName)
{
    // If no such target is found, the given name itself is read.
    const Object* target = TutorialManager::Instance->FindTarget(targetName);
    const std::string name = Utilities::ToUpper(target ? target->Name : targetName);
    if (name.find("TILE") == std::string::npos)
        return std::nullopt;
    // Only parts that are numbers to their end count, and there must be two: "TILE_3_4" gives (3,
    // 4), but "TILE_3A_4" and "TILE_3_4_5" give nothing.
    std::vector<int> numbers;
    std::istringstream parts(name);
    for (std::string part; std::getline(parts, part, '_');)
    {
        int number = 0;
        const char* const end = part.data() + part.size();
        if (const auto read = std::from_chars(part.data(), end, number); read.ec == std::errc{} && read.ptr == end)
            numbers.push_back(number);
    }
    return numbers.size() == 2 ? std::optional(BoardPos{numbers[0], numbers[1]}) : std::nullopt;
}
}

bool TutorialSwaps::Allow(const Tile& from, const Tile& to)
{
    const TutorialManager* tutorial = TutorialManager::Instance;
    if (!tutorial || !tutorial->IsTutorialRunning)
        return true;
    const int awaited = tutorial->GetGameActionTriggerValue();
    const auto highlights = tutorial->GetCurrStageHighlightDatas();
    if (awaited < PieceBrokeGameAction || awaited > PowerupFormedGameAction || !highlights)
        return false;

    std::vector<BoardPos> cells;
    // A highlight that blocks input adds no cell, even if it names a tile.
    for (const Common::TutorialKit::TutorialHighlightData& highlight : *highlights)
        if (const auto cell = highlight.BlockInput ? std::nullopt : FindCell(highlight.TargetName))
            cells.push_back(*cell);
    return cells.empty() || (std::ranges::count(cells, from.BoardPos) && std::ranges::count(cells, to.BoardPos));
}

bool TutorialSwaps::IsSwapAwaited()
{
    return TutorialManager::Instance && TutorialManager::Instance->GetGameActionTriggerValue() == SwapGameAction;
}
}
