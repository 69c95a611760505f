/*
 * Fills a card from a puzzle mode and keeps the mode's name, which Choose hands to the listeners,
 * so Init has to come first.
 */
#include "ModeCard.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(ModeCard)

void ModeCard::Init(const CoreKit::PuzzleMode& mode)
{
    _mode = mode.GetName();
    GetObject().Name = _mode + "Card";
    _picture->Sprite = mode.GetPicture();
    Common::Write(_name, Texts::Get("menu", _mode));
    // Without a handler the card shows level 1; with 6 completed levels it shows 7.
    const int completed =
        Common::ProgressionHandler::Exists() ? Common::ProgressionHandler::Instance()->GetLevelsCompleted(_mode) : 0;
    Common::Write(_level, Texts::Get("menu", "Level") + " " + std::to_string(completed + 1));
}
