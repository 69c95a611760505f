/*
 * Switches its object off at creation while too few match-3 levels are completed: with 5 required,
 * 4 hide it and 5 leave it untouched.
 */
#include "ShownFromLevel.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/title/progression/StatDescriptions.h"

REGISTER_COMPONENT(ShownFromLevel)

void ShownFromLevel::OnCreated()
{
    using Common::ProgressionHandler;
    const int completed = ProgressionHandler::Exists()
                              ? ProgressionHandler::Instance()->GetLevelsCompleted(StatDescriptions::GAME_MODE)
                              : 0;
    if (completed < _levelsCompleted)
        GetObject().SetActive(false);
}
