/*
 * Builds one card for each offered mode, passes the chosen name on to the stage select dialog, and
 * runs the button that opens the picker. GetOffered feeds the cards, the button's visibility and
 * its badge, so these agree on what is offered. The number offered at the last opening is stored
 * and compared when the button starts.
 */
#include "ModePickerDialogController.h"

#include "ModeCard.h"
#include "StageSelectDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/scenes/ScenesInBuild.h"
#include "game/common/ui/Parts.h"
#include "game/title/progression/StatDescriptions.h"

#include <algorithm>

REGISTER_COMPONENT(ModePickerDialogController)
REGISTER_COMPONENT(ModePickerButton)

using Common::ProgressionHandler;
using CoreKit::PuzzleMode;

namespace
{
const std::string SeenKey = "MODES_SEEN"; // how many were offered when the player looked last
}

std::vector<PuzzleMode*> ModePickerDialogController::GetOffered()
{
    std::vector<PuzzleMode*> modes = PuzzleMode::GetAll();
    std::erase_if(modes, [](const PuzzleMode* mode)
                  { return mode->GetName() == StatDescriptions::GAME_MODE || !mode->IsBuilt(); });
    std::ranges::sort(modes, {}, [](const PuzzleMode* mode) { return ValueOf<ScenesInBuild>(mode->GetName()); });
    return modes;
}

void ModePickerDialogController::OnStarted()
{
    const std::vector<PuzzleMode*> modes = GetOffered();
    for (const PuzzleMode* mode : modes)
    {
        auto& card = *Object::Create(*_cardPrefab, _cards).Get<ModeCard>();
        card.Init(*mode);
        card.OnChosen.Add(this, &ModePickerDialogController::Choose);
    }
    // The panel already has room for one card, so four cards add three heights. The size becomes a
    // float before 1 is taken off: an empty list gives -1, which max lifts to 0, where an unsigned
    // size would wrap around.
    const float more = _cardHeight * std::max(0.0f, static_cast<float>(modes.size()) - 1);
    _panel->SetSize(_panel->GetSize() + Vector2{0, more});
}

void ModePickerDialogController::Choose(const std::string& gameMode)
{
    HideDialog();
    _stageSelect->OpenMode(gameMode);
}

bool ModePickerButton::IsOffered()
{
    const bool hasBegun =
        ProgressionHandler::Exists() && ProgressionHandler::Instance()->GetLevelsCompleted(StatDescriptions::GAME_MODE);
    return hasBegun && !ModePickerDialogController::GetOffered().empty();
}

void ModePickerButton::OnStarted()
{
    GetObject().SetActive(IsOffered());
    // Only a number is stored, not names: 3 seen and 4 offered show the badge, 4 and 4 do not.
    Common::Show(_badge, ProgressionHandler::GetInt(SeenKey, 0) < std::ssize(ModePickerDialogController::GetOffered()));
}

void ModePickerButton::Open()
{
    // Stored at opening, so the badge stays away at the next start too, until more modes are
    // offered.
    ProgressionHandler::SetInt(SeenKey, static_cast<int>(ModePickerDialogController::GetOffered().size()));
    Common::Show(_badge, false);
    _dialog->OpenDialog();
}
