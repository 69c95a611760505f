#pragma once

#include "engine/world/Component.h"

namespace BubblePop
{
// Names the things that frame the playfield.
class LevelFraming : public Component
{
public:
    Ref<Object> LeftWallObj;
    Ref<Object> RightWallObj;
    Ref<Object> JudgementLineObj;
    Ref<Object> DarkenerObj;
    Ref<Object> SafeTouchArea;
    Ref<Object> GameBoardArea;

    void Init(int /*levelWidth*/, int /*levelHeight*/) {} // every level has the same frame

private:
    FIELDS(LeftWallObj, RightWallObj, JudgementLineObj, DarkenerObj, SafeTouchArea, GameBoardArea)
};
}
