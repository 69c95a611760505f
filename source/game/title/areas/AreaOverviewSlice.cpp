/*
 * Fills one slice of the map from an area's data and its range of levels: the tile makes the
 * picture, and the texts and marks follow from the range. The callback and the info template are
 * kept until a tap hands the one to the other, so LoadAreaOverview has to come before
 * OpenInfoPanel.
 */
#include "AreaOverviewSlice.h"

#include "AreaOverviewRenderTextureTile.h"
#include "MetaAreasScriptableObject.h"

#include "engine/interface/RawImage.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(AreaOverviewSlice)

using Common::Show;
using Common::Write;

void AreaOverviewSlice::LoadAreaOverview(const MetaAreaData& area, const Levels& levels, bool isCurrent,
                                         InfoPanelAction openInfoPanel)
{
    _areaOverviewRenderTextureTile->LoadAreaOverview(area.AreaOverviewPanel, *_sliceImage);
    _openInfoPanel = std::move(openInfoPanel);
    _areaInfoAssetReference = area.AreaInfoPanel;

    Write(_areaName, area.AreaName.empty() ? "" : Texts::Get("Areas", area.AreaName));
    // A Last of 0 means no end to name, hence the other entry. Both get the same values: a First
    // of 21 makes Before 20.
    const std::string entry = levels.Last > 0 ? "MapLevels" : "MapLastLevels";
    Write(_levelsText, Texts::Get("menu", entry,
                                  {{"Before", std::to_string(levels.First - 1)},
                                   {"First", std::to_string(levels.First)},
                                   {"Last", std::to_string(levels.Last)}}));
    Show(_currentMark, isCurrent);
    // Without the first test a Last of 0 would count as complete at once. With a Last of 20 the
    // mark appears from 20 completed levels on.
    Show(_completeMark, levels.Last > 0 && levels.Completed >= levels.Last);
}

void AreaOverviewSlice::OpenInfoPanel()
{
    _openInfoPanel(_areaInfoAssetReference);
}

void AreaOverviewSlice::Release()
{
    _areaOverviewRenderTextureTile->Release(*_sliceImage);
}
