/*
 * Opens a sorting group with its object's place while it works.
 */
#include "SortingGroup.h"

#include "Drawing.h"

REGISTER_COMPONENT(SortingGroup)

void SortingGroup::BeginDrawing(Drawing& drawing) const
{
    if (IsWorking())
        drawing.BeginGroup(SortingLayer, Order, GetObject().GetWorld());
}
