#pragma once

#include "engine/core/Fields.h"

// The scenes that others ask for; the loader knows them by these names.
enum class ScenesInBuild
{
    StubScene,
    TitleScene,
    MainMenuScene,
    Match3,
    BlockBlast,
    BubblePop,
    Solitaire,
    Bingo,
    MainMenuDebugScene
};
NAMES(ScenesInBuild, StubScene, TitleScene, MainMenuScene, Match3, BlockBlast, BubblePop, Solitaire, Bingo,
      MainMenuDebugScene)
