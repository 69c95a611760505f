/*
 * Clips the drawing to the world box of the object's rectangle while IsWorking.
 */
#include "RectangleMask.h"
#include "engine/drawing/Drawing.h"
#include "Rectangle.h"

REGISTER_COMPONENT(RectangleMask)

void RectangleMask::BeginDrawing(Drawing& drawing) const
{
    if (IsWorking())
        drawing.Clip(GetObject().GetRectangle()->GetWorldBox());
}
