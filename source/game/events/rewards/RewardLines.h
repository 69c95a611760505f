#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Template.h"
#include "game/common/rewards/EventRewardParameter.h"

#include <vector>

namespace Common
{
// Lists rewards in lines, with plus signs between them.
class RewardLines : public Component
{
public:
    void AddIcon(const EventRewardParameter& reward); // left out when it has no icon
    void Clear();
    int CountItems() const { return _totalItemCount; }

protected:
    virtual Object& GetLinesParent() const = 0;

private:
    Asset<Template> _plusSymbolPrefab;
    Asset<Template> _rewardsLinePrefab;
    Vector2 _gridItemSize{100, 100};
    int _maxRewardsPerLine = 3;

    std::vector<Ref<Object>> _allRewardsLines;
    int _totalItemCount = 0;

    Object& FindLine();

protected:
    FIELDS(_plusSymbolPrefab, _rewardsLinePrefab, _gridItemSize, _maxRewardsPerLine)
    WATCH(_totalItemCount)
};
}
