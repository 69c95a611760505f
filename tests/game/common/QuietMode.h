/*
 * Fills in a mode's calls with empty bodies, so that a test overrides only those it is about;
 * loading and unloading finish without a wait, and the base class can be exchanged.
 */
#pragma once

#include "game/common/modes/GameModeInterface.h"

// A mode that does nothing of its own.
template <class Base = CoreKit::GameModeInterface>
class QuietMode : public Base
{
public:
    void AwakenMode() override {}
    Routine LoadAndInitialize() override { co_return; }
    void StartMode() override {}
    void UpdateMode(float) override {}
    Routine ShutdownAndUnload() override { co_return; }
    void FixedUpdateMode(float) override {}
    std::optional<CoreKit::GameModeCompletionData> GetGameData() override { return {}; }
    void EndGame(bool) override {}
    void AddMovesRemaining(int) override {}
    void ReloadGame() override {}
};
