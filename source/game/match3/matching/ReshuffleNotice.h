#pragma once

#include "engine/world/Component.h"

namespace Match3
{
// Says that no move was left, before the pieces fly through each other. It takes itself away.
class ReshuffleNotice : public Component
{
public:
    static bool IsBeingRead(); // the pieces wait

    void Update() override;

private:
    float _timeToRead = 0;
    float _timeToStay = 0;
    float _time = 0;

    FIELDS(_timeToRead, _timeToStay)
};
}
