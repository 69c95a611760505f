#pragma once

#include "WaveBomb.h"

namespace Match3
{
// Two disco balls: the board stands still, and a wave runs over all of it, one step a frame.
class DiscoBomb : public WaveBomb
{
public:
    void Init(int radius) override; // reaches everything, whatever the radius
    void PlaySound();               // called by its animation

private:
    static constexpr float HALO_SCALE = 30;

    Queue _checkNowQueue; // the front of the wave
    Queue _checkLaterQueue;

    void HitAlgorithm() override;
    void OnExploding() override;

    OPERATIONS(PlaySound)
};
}
