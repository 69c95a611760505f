#include "Layout.h"

#include "LayoutGroup.h"
#include "engine/core/Guard.h"
#include "engine/world/Phases.h"

namespace
{
// Groups in groups settle in a few rounds; two that never agree on a size are left as they are.
constexpr int MostRounds = 16;

std::vector<Ref<LayoutGroup>> waiting;
bool isSettling = false;

AT_START(Phases::Add(Phase::Layout, Layout::Settle));
AT_START(Phases::AddReset([] { waiting.clear(); }));
}

bool Layout::_pending = false;

void Layout::Invalidate(Component& group)
{
    const auto isGroup = [&](const Ref<LayoutGroup>& one) { return one == &group; };
    if (std::none_of(waiting.begin(), waiting.end(), isGroup))
        waiting.emplace_back(static_cast<LayoutGroup*>(&group));
    _pending = !isSettling; // what reads a size while the groups are placed gets the latest one
}

void Layout::ChildrenChanged(const Object& parent)
{
    if (const Rectangle* rectangle = parent.GetRectangle(); rectangle && rectangle->_arranger)
        Invalidate(*rectangle->_arranger);
}

void Layout::Settle()
{
    if (!_pending)
        return;
    _pending = false;
    isSettling = true;
    for (int round = 0; round < MostRounds && !waiting.empty(); ++round)
        for (const Ref<LayoutGroup>& group : std::exchange(waiting, {}))
            if (group && group->IsWorking())
                Guard([&] { group->Place(); }, [&] { return group->GetObject().GetPath() + ": the layout"; });
    waiting.clear();
    isSettling = false;
}
