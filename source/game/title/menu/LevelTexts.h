#pragma once

#include "engine/interface/TextName.h"
#include "engine/world/Component.h"

#include <string>

class Text;

// Labels with the number of the level that comes next.

// Of one mode.
class GameModeLevelText : public Component
{
public:
    enum class GameMode
    {
        MATCH3,
        BLOCKBLAST,
        BUBBLEPOP,
        SOLITAIRE,
        BINGO
    };

    void SetLevelText();
    void OnEnabled() override { SetLevelText(); }

private:
    GameMode _gameMode = GameMode::MATCH3;

    FIELDS(_gameMode)
};
NAMES(GameModeLevelText::GameMode, MATCH3, BLOCKBLAST, BUBBLEPOP, SOLITAIRE, BINGO)

// "Level 42", or what the jam session is called while it runs; for another mode than match-3 "Block Blast 7".
class SetNextLevelText : public Component
{
public:
    void SetMode(const std::string& gameMode);
    void SetLevelText();
    void OnEnabled() override { SetLevelText(); }

private:
    TextName<"menu"> _levelPrefix;
    TextName<"menu"> _randomMode;
    std::string _mode; // match-3 when empty

    FIELDS(_levelPrefix, _randomMode)
};

class CurrentLevelText : public Component
{
public:
    void Show(const std::string& gameMode);

private:
    FIELDS()
    OPERATIONS(Show)
};
