/*
 * Turns the number of completed levels of a mode into the number of the next one and writes it
 * into the Text on the same object. The three labels share GetNextLevel, which asks the
 * progression handler anew on each call, so a label is only as fresh as its last SetLevelText or
 * Show.
 */
#include "LevelTexts.h"

#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(GameModeLevelText)
REGISTER_COMPONENT(SetNextLevelText)
REGISTER_COMPONENT(CurrentLevelText)

namespace
{
int GetNextLevel(const std::string& gameMode)
{
    // Without a handler the player counts as new and gets level 1; 41 completed levels give 42.
    const ZQTProgressionHandler* player = ZQTProgressionHandler::ZQTInstance;
    return player ? player->GetLevelsCompleted(gameMode) + 1 : 1;
}
}

void GameModeLevelText::SetLevelText()
{
    Get<Text>()->SetContent(std::to_string(GetNextLevel(NameOf(_gameMode))));
}

void SetNextLevelText::SetMode(const std::string& gameMode)
{
    _mode = gameMode;
    SetLevelText();
}

void SetNextLevelText::SetLevelText()
{
    const bool isForMatch3 = _mode.empty() || _mode == StatDescriptions::GAME_MODE;
    ZQTProgressionHandler* player = ZQTProgressionHandler::ZQTInstance;
    // The text then stays as it was laid out.
    if (!player)
        return;
    if (!isForMatch3)
        Get<Text>()->SetContent(Texts::Get("menu", _mode) + " " + std::to_string(GetNextLevel(_mode)));
    else if (player->IsInRandomMode(StatDescriptions::GAME_MODE))
        Get<Text>()->SetContent(Texts::Get("menu", _randomMode));
    else
        Get<Text>()->SetContent(Texts::Get("menu", _levelPrefix) + " " +
                                std::to_string(GetNextLevel(StatDescriptions::GAME_MODE)));
}

void CurrentLevelText::Show(const std::string& gameMode)
{
    Get<Text>()->SetContent("Level " + std::to_string(GetNextLevel(gameMode)));
}
