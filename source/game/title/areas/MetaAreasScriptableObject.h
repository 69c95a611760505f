#pragma once

#include "engine/drawing/Picture.h"
#include "engine/interface/TextName.h"
#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

#include <algorithm>

// One area of the map, from its first level on. Levels of all modes count.
struct MetaAreaData
{
    int StartingLevel = 1;
    Asset<Picture> BackgroundImage;
    Asset<Picture> Badge;
    Asset<Template> AreaOverviewPanel;
    Asset<Template> AreaInfoPanel;
    TextName<"Areas"> AreaName;    // an entry of the table "Areas", as the next
    TextName<"Areas"> SectionName; // "" for an area without sections
    FIELDS(StartingLevel, BackgroundImage, Badge, AreaOverviewPanel, AreaInfoPanel, AreaName, SectionName)

    bool HasSectionName() const { return !SectionName.empty(); }
};

// The areas of the map. An area is known everywhere by its place in the sorted list.
class MetaAreasScriptableObject
{
public:
    const std::vector<MetaAreaData>& GetSortedAreaData() const;
    int Count() const { return static_cast<int>(_metaAreas.size()); }
    // The player's area may come from a build with more of them: that one is then the last here.
    int Clamp(int areaIndex) const { return std::clamp(areaIndex, 0, std::max(0, Count() - 1)); }

private:
    mutable std::vector<MetaAreaData> _metaAreas;
    mutable bool _sorted = false;

    FIELDS(_metaAreas)
};
SETTINGS_ASSET(MetaAreasScriptableObject)
