/*
 * Finds the row's place within the content and turns it into a position from 0 at the bottom to 1
 * at the top.
 */
#include "ScrollTo.h"

#include <algorithm>

namespace Common
{
float GetScrollPositionFor(const ScrollView& list, const Object& row)
{
    const Rectangle& content = *list.Content;
    const float length = content.GetSize().Y;
    const float view = content.GetObject().GetParent()->GetRectangle()->GetSize().Y;
    if (length <= view)
        return 1;
    const Box all = content.GetWorldBox();
    const Box rowBox = row.GetRectangle()->GetWorldBox();
    const float middle = (rowBox.Min.Y + rowBox.Size.Y / 2 - all.Min.Y) / all.Size.Y * length;
    // For a content of 1000, a view of 400 and a row at 500: (500 - 200) / 600 = 0.5.
    return std::clamp((middle - view / 2) / (length - view), 0.0f, 1.0f);
}
}
