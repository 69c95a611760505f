#pragma once

#include "Layers.h"
#include "engine/world/Component.h"

// Sorts all that is drawn below its object as one.
class SortingGroup : public Component
{
public:
    SortingLayerName SortingLayer = "Default";
    int Order = 0;

    void BeginDrawing(Drawing& drawing) const override;

private:
    FIELDS(SortingLayer, Order)
};
