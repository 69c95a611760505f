#pragma once

#include "engine/world/Component.h"

namespace Bingo
{
// Calls out a number: the sound of its letter, then those of the number.
class BingoBallSFX : public Component
{
public:
    static inline Ref<BingoBallSFX> Instance;

    void PlaySFX(int number);

    void OnCreated() override { Instance = this; }

private:
    float _soundDelay = 0.5f; // from one part to the next

    static std::vector<std::string> ListSounds(int number);
    Routine Play(std::vector<std::string> ids);

    FIELDS(_soundDelay)
};

// Lets a developer hear one call after the other.
class DebugBingoBallSFX : public Component
{
public:
    void Run();

    void Update() override;

private:
    bool _run = false; // asks for the next one
    int _number = 1;

    FIELDS(_run, _number)
};
}
