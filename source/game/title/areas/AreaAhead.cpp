/*
 * Fills the panel of the next area with its darkened painting, its name and the level to be
 * completed before it.
 */
#include "AreaAhead.h"

#include "MetaAreasScriptableObject.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/utilities/Utilities.h"

REGISTER_COMPONENT(AreaAhead)

void AreaAhead::ShowArea(const MetaAreaData& area)
{
    // Otherwise paintings would pile up over repeated calls.
    Utilities::DestroyAllChildren(*_paintingParent);
    if (area.AreaOverviewPanel)
        for (Image* image : Object::Create(*area.AreaOverviewPanel, _paintingParent).GetAllInChildren<Image>())
            image->Tint = _dusk;
    Common::Write(_areaName, area.AreaName.empty() ? "" : Texts::Get("Areas", area.AreaName));
    // An area that starts at level 21 gives 20.
    Common::Write(_levelsText, Texts::Get("menu", "MapAhead", {{"Before", std::to_string(area.StartingLevel - 1)}}));
}
