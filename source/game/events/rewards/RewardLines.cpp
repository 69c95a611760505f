/*
 * Lays out reward icons in lines, opening a new line when none has room. AddIcon asks FindLine for
 * a line, then adds a plus sign if needed and a holder with the icon.
 */
#include "RewardLines.h"

#include "EventRewardIconDictionaryScriptableObject.h"

#include "engine/interface/Rectangle.h"

#include <algorithm>

namespace Common
{
void RewardLines::AddIcon(const EventRewardParameter& reward)
{
    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    // Checked before FindLine, so that a reward without an entry leaves no empty line or stray
    // plus sign behind.
    if (!icons.GetRewardIconParameter(reward))
        return;
    Object& line = FindLine();
    if (!line.GetChildren().empty())
        Object::Create(*_plusSymbolPrefab, &line);
    Object& holder = Object::Create("GridRewardHolder", &line);
    holder.Add<Rectangle>().SetSizeDelta(_gridItemSize);
    if (BaseEventRewardIcon* icon = icons.ShowIcon(reward, true, holder))
        icon->SetUpShowDescriptionButton({});
    ++_totalItemCount;
}

Object& RewardLines::FindLine()
{
    // For 3 rewards per line this is 5 children: 3 holders and 2 plus signs. A line with 3
    // children still takes a plus and a holder, one with 5 is full.
    const auto most = static_cast<std::size_t>(2 * _maxRewardsPerLine - 1); // with the plus signs
    const auto line =
        std::ranges::find_if(_allRewardsLines, [most](const auto& one) { return one->GetChildren().size() < most; });
    if (line != _allRewardsLines.end())
        return **line;
    Object& added = Object::Create(*_rewardsLinePrefab, &GetLinesParent());
    added.Name += std::to_string(_allRewardsLines.size());
    _allRewardsLines.emplace_back(&added);
    return added;
}

void RewardLines::Clear()
{
    for (Object* line : _allRewardsLines)
        line->Destroy();
    _allRewardsLines.clear();
    _totalItemCount = 0;
}
}
