#include "PinnedRow.h"

#include "LeaderboardEntry.h"

#include "engine/interface/Rectangle.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::PinnedRow)

namespace Common
{
void PinnedRow::Follow(const LeaderboardEntry* row)
{
    _row = row;
    _hasPlace = true;
}

void PinnedRow::LateUpdate()
{
    if (const bool shouldPin = _hasPlace && !IsInView(); shouldPin != _isPinned)
        Pin(shouldPin);
    Show(_pinned, _isPinned); // also after it was written anew
}

// In the whole list, the part behind the pinned row included: there the one takes the place of the other.
bool PinnedRow::IsInView() const
{
    if (!_row || !_row->GetObject().IsActive())
        return false;
    const Rectangle& list = *GetObject().GetRectangle();
    const Box view = list.GetWorldBox();
    const Box row = _row->GetObject().GetRectangle()->GetWorldBox();
    const float behind = _isPinned ? _room * view.Size.Y / list.GetSize().Y : 0;
    const float middle = row.Min.Y + row.Size.Y / 2;
    return middle > view.Min.Y - behind && middle < view.Min.Y + view.Size.Y;
}

void PinnedRow::Pin(bool isPinned)
{
    _isPinned = isPinned;
    Rectangle& list = *GetObject().GetRectangle();
    const float change = isPinned ? _room : -_room;
    list.SetSizeDelta(list.GetSizeDelta() - Vector2{0, change});
    list.SetAnchoredPosition(list.GetAnchoredPosition() + Vector2{0, change * list.GetPivot().Y});
}
}
