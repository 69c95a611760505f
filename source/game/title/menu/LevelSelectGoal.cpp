#include "LevelSelectGoal.h"

#include "engine/interface/Text.h"
#include "engine/interface/Image.h"
#include "game/common/ui/Parts.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/LevelGoal.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(LevelSelectGoal)

void LevelSelectGoal::Init(const Match3::LevelGoal& goal, const Match3::Match3GameSettings& gameModeSettings)
{
    _image->Sprite =
        Match3::GoalsManager::GetGoalSprite(gameModeSettings, goal.GetGoalType(), goal.GetColorPieceType());
    Common::Write(_text, goal.GetThreshold());
}
