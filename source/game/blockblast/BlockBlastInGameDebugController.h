/*
 * Adapts the match-three debug controller to this mode: it keeps the created component in a static
 * reference and names the last line as the newest.
 */
#pragma once

#include "game/match3/debug/BoardInGameDebugController.h"

namespace BlockBlast
{
// Its log grows downwards.
class BlockBlastInGameDebugController : public Match3::BoardInGameDebugController
{
public:
    static inline Ref<BlockBlastInGameDebugController> Instance;

    void OnCreated() override { Instance = this; }

protected:
    Common::NewestLine GetNewestLine() const override { return Common::NewestLine::Last; }
};
}
