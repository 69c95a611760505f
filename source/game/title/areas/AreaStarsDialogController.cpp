/*
 * Prepares the out-of-stars dialog in one of two forms before the base class opens it. OpenDialog
 * tells the stars of the current area and offers ways to more, provided that another area follows;
 * OpenDialogOnButtonPress tells the player's total instead. ShowWays sets the texts and buttons
 * for both.
 */
#include "AreaStarsDialogController.h"

#include "MetaAreasScriptableObject.h"
#include "TravelManager.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/title/menu/ModePickerDialogController.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(AreaStarsDialogController)

using Common::Show;
using Common::Write;

void AreaStarsDialogController::OpenDialog()
{
    ShowWays(true);
    OutOfStarsDialogController::OpenDialog();
}

void AreaStarsDialogController::OpenDialogOnButtonPress()
{
    ShowWays(false);
    OutOfStarsDialogController::OpenDialogOnButtonPress();
}

void AreaStarsDialogController::ShowWays(bool isShort)
{
    const TravelManager* travel = TravelManager::Instance;
    // In the final area GetLevelCount is -1, so there is no number of stars to ask for and the
    // dialog offers just its OK button.
    const bool leadsOn = isShort && travel && !travel->IsFinalArea();
    Show(_starsHereText, leadsOn || !isShort);
    Show(_ways, leadsOn);
    Show(_okButton, !leadsOn);
    ZQTProgressionHandler& player = *ZQTProgressionHandler::ZQTInstance;
    const bool hasMatch3Levels = !player.IsInRandomMode(StatDescriptions::GAME_MODE);
    if (!isShort)
    {
        Write(_starsHereText, Texts::Get("menu", "StarsTotal", {{"Stars", Texts::Number(player.GetNumStars())}}));
        Write(_getStarsText, Texts::Get("menu", hasMatch3Levels ? "StarsAll" : "StarsFromOtherGames"));
    }
    // From here on travel is not null, since leadsOn includes that test.
    if (!leadsOn)
        return;
    // With 12 levels completed since the area began and 20 to the next one, Stars is 12 and Needed
    // is 20.
    Write(_starsHereText, Texts::Get("menu", "StarsHere",
                                     {{"Stars", std::to_string(travel->GetLevelCountProgress())},
                                      {"Needed", std::to_string(travel->GetLevelCount())},
                                      {"Place", travel->GetAreaName()}}));
    Write(_notEnoughStarsText, DescribeWays(hasMatch3Levels));
    Show(_playMatch3, hasMatch3Levels);
    Show(_otherGames, ModePickerButton::IsOffered());
}

// Without match-3 levels left to play, the other games are named whether or not the mode picker is
// offered; otherwise the picker decides if they are named beside the levels.
std::string AreaStarsDialogController::DescribeWays(bool hasMatch3Levels)
{
    if (!hasMatch3Levels)
        return Texts::Get("menu", "StarsFromOtherGames");
    return Texts::Get("menu", ModePickerButton::IsOffered() ? "StarsFromAllGames" : "StarsFromLevels");
}
