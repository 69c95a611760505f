/*
 * Declares a slice that can be loaded again and again, each time with another area, whose picture,
 * texts, marks and callback then replace the former ones.
 */
#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

class AreaOverviewRenderTextureTile;
class RawImage;
class Text;
struct MetaAreaData;

// One area on the map. A tap tells its story.
class AreaOverviewSlice : public Component
{
public:
    using InfoPanelAction = Action<Asset<Template>>;
    // Both ends belong to the range: First 21 and Last 40 are twenty levels, complete when
    // Completed reaches 40.
    struct Levels
    {
        int First = 1;
        int Last = 0; // 0 where the map ends
        int Completed = 0;
    };

    void LoadAreaOverview(const MetaAreaData& area, const Levels& levels, bool isCurrent,
                          InfoPanelAction openInfoPanel);
    void OpenInfoPanel();
    void Release(); // its picture

private:
    Ref<RawImage> _sliceImage;
    Ref<AreaOverviewRenderTextureTile> _areaOverviewRenderTextureTile;
    Ref<Text> _areaName;
    Ref<Text> _levelsText;
    Ref<Object> _currentMark;
    Ref<Object> _completeMark;
    // Set by each load and called with _areaInfoAssetReference, so the slice need not know who
    // shows the panel.
    InfoPanelAction _openInfoPanel;
    Asset<Template> _areaInfoAssetReference;

    FIELDS(_sliceImage, _areaOverviewRenderTextureTile, _areaName, _levelsText, _currentMark, _completeMark)
    OPERATIONS(OpenInfoPanel)
};
