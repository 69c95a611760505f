#pragma once

namespace Common
{
// For reports that tell newcomers apart.
class FirstLaunch
{
public:
    static bool WasWithinADay(); // false when nobody knows
};
}
