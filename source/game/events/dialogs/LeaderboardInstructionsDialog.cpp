#include "LeaderboardInstructionsDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"

REGISTER_COMPONENT(Common::LeaderboardInstructionsDialog)

namespace Common
{
void LeaderboardInstructionsDialog::Initialize(const std::string& countString, const std::string& rankString)
{
    Write(_countText, countString);
    Write(_rankText, Texts::Fill(RANK_TEXT, {{"0", rankString}}));
}
}
