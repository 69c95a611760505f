#pragma once

#include "BoardGameMode.h"

namespace Match3
{
// Swap two neighbours, match three. When every level is done, they come back at random.
class GameModeMatch3 : public BoardGameMode
{
public:
    enum class PowerupCode
    {
        HAMMER = 1,
        HORIZONTAL_SWEEP,
        VERTICAL_SWEEP,
        SHUFFLE
    };
    static constexpr const char* GAME_MODE = "Match3";

    static inline Ref<GameModeMatch3> Instance;

    std::string GetGameName() override { return GAME_MODE; }
    Routine LoadAndInitialize() override;

    static bool IsRandomMode();

protected:
    std::shared_ptr<LevelConfigFile> LoadConfig() override;
    void PlayGoalCompletedSound(bool isLastGoal) override;
    Common::TutorialKit::TutorialSubjects FindSubjects() override;
};
}
