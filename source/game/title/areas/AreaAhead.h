#pragma once

#include "engine/drawing/Color.h"
#include "engine/world/Component.h"

class Text;
struct MetaAreaData;

// The next place on the map, seen from afar and locked.
class AreaAhead : public Component
{
public:
    void ShowArea(const MetaAreaData& area);

private:
    Ref<Object> _paintingParent;
    Ref<Text> _areaName;
    Ref<Text> _levelsText;
    Color _dusk; // over its painting

    FIELDS(_paintingParent, _areaName, _levelsText, _dusk)
};
