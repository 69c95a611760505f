/*
 * Opens a dialog when the player has no need of more lives, and shows either its full or its
 * infinite content.
 */
#include "FullLivesDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::FullLivesDialogController)

namespace Common
{
void FullLivesDialogController::TryOpenDialogOnButtonPress()
{
    if (!ProgressionHandler::Exists())
        return;
    const ProgressionHandler& player = *ProgressionHandler::Instance();
    const bool isInfinite = !player.HasInfiniteTimeExpired(StatDescriptions::INFINITE_LIVES_END_TIME);
    // With 3 of 5 lives nothing opens. With 5 of 5, or while infinite lives last, the dialog does.
    if (!isInfinite && player.GetNumLives() < player.GetMaxLives())
        return;
    OpenDialog();
    Write(_numFullLivesText, player.GetNumLives());
    Show(_fullLivesContentParent, !isInfinite);
    Show(_infiniteLivesContentParent, isInfinite);
}
}
