#pragma once

#include "CookieJarObstacle.h"

namespace Match3
{
// Only powerups and consumables make it launch.
class UfoLauncherObstacle : public CookieJarObstacle
{
public:
    UfoLauncherObstacle();
    bool MindsOnlyPowerups() const override { return true; }

private:
    FIELDS_OF(CookieJarObstacle)
};
}
