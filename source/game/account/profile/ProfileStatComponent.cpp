/*
 * Fills in one statistic's icon, name and value, and names the object after the statistic, so
 * "Wins" gives "ProfileStatComponent_Wins".
 */
#include "ProfileStatComponent.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::ProfileStatComponent)

void Common::ProfileStatComponent::Init(const Asset<Picture>& icon, const std::string& statName,
                                        const std::string& statValue)
{
    // The icon's image may be left unassigned.
    if (_statIcon)
        _statIcon->Sprite = icon;
    Write(_statNameText, statName);
    Write(_statValueText, statValue);
    GetObject().Name = "ProfileStatComponent_" + statName;
}
