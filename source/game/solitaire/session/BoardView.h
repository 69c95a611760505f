#pragma once

#include "game/bingo/board/CameraAdjust.h"

namespace Solitaire
{
// Fits the table between the bars.
class BoardView : public Bingo::CameraAdjust
{
public:
    static inline Ref<BoardView> Instance;

    void ZoomCamera() { Run(); }

    void OnCreated() override { Instance = this; }
    void OnStarted() override { ZoomCamera(); }
};
}
