#pragma once

#include "StandIn.h"

// The network that delivers video ads. It has none, unless a tester says "service ads answer advert on".
class Adverts
{
public:
    static Task<Verdict> Start(std::string gameId);
    static Task<Verdict> Load(std::string unit);
    static Task<Verdict> Show(std::string unit); // answers when the ad is over
};
