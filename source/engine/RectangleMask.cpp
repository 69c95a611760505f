/*
 * While it is working, limits drawing to its rectangle's box in the world.
 */
#include "Drawing.h"
#include "Widgets.h"

REGISTER_COMPONENT(RectangleMask)

void RectangleMask::BeginDrawing(Drawing& drawing) const
{
    if (IsWorking())
        drawing.Clip(GetObject().GetRectangle()->GetWorldBox());
}
