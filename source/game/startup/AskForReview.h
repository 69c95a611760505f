#pragma once

#include "game/common/analytics/AnalyticsPlatform.h"

// Asks for a review in the store where the player is proud: on arrival in every second area.
class AskForReview : public Common::AnalyticsPlatform
{
public:
    void SendLocationSwitch(const std::string& newLocationName, int newLocationIndex) override;
};
