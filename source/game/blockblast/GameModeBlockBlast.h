#pragma once

#include "game/match3/session/BoardGameMode.h"

namespace BlockBlast
{
// Tap a group of one colour, and it is gone. The board, its goals and the end of a level are those of match-3. After the
// last level the player begins again with the first.
class GameModeBlockBlast : public Match3::BoardGameMode
{
public:
    static constexpr const char* GAME_MODE = "BlockBlast";

    static inline Ref<GameModeBlockBlast> Instance;

    std::string GetGameName() override { return GAME_MODE; }
    Routine LoadAndInitialize() override;
    void GiveStartBonusesDebug() {} // the start itself gives them

private:
    std::shared_ptr<Match3::LevelConfigFile> LoadConfig() override;
    Common::TutorialKit::TutorialSubjects FindSubjects() override;
};
}
