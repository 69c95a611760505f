#pragma once

#include "game/common/QuietMode.h"
#include "game/common/ui/PlayerTest.h"

#include "engine/interface/Canvas.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/StatDescriptions.h"

// A mode with nothing but moves, which ends its levels with the kit.
class PlainMode : public QuietMode<>
{
public:
    int Moves = 0;
    int Reloads = 0;

    std::string GetGameName() override { return "BubblePop"; }
    void AddMovesRemaining(int moves) override { Moves += moves; }
    int GetMovesRemaining() override { return Moves; }
    void ReloadGame() override { ++Reloads; }

    bool IsLeaving() { return CoreKit::GameModeRuntimeManager::IsLeaving(*this); }
};

// A player in a level of that mode, with the kit's displays on the screen.
class LevelKitTest : public PlayerTest
{
protected:
    Object& Screen = Object::Create("Screen");
    PlainMode& Mode = Object::Create("Mode").Add<PlainMode>();

    LevelKitTest() { Screen.Add<Canvas>(); }

    static Common::StatsCache& Tally() { return Common::InGameStats::Instance->StatsCache; }
    static int GetTallyOfCoins() { return Tally().Get(Common::StatDescriptions::NUM_COINS, 0); }

    template <class T>
    T& Show(const std::string& name)
    {
        return *Object::Create(*Template::Find(name), &Screen).GetInChildren<T>(true);
    }

    // What content would set.
    template <class T>
    static void Set(Component& component, const char* field, const T& value)
    {
        *static_cast<T*>(component.GetType().Fields().Find(field)->In(dynamic_cast<void*>(&component))) = value;
    }
};
