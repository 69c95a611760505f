#pragma once

#include "engine/drawing/Picture.h"
#include "game/common/scenes/SceneName.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

// The items of each mode: boosters are chosen before a level, powerups used during it.
namespace Common
{
struct BoosterOrPowerupInfo
{
    int NumKey = 0; // under which the inventory counts it; entry n - 1 of its list has number n
    int Level = 0;  // at which it unlocks
    int NumAwardedAfterUnlock = 0;
    Asset<Picture> Texture;
    std::string Name;
    std::string Description;
    std::string BuyDescription;
    int QuickBuyCost = 0; // coins for one pack
    int QuickBuyAmount = 0;
    std::string ItemID; // for analytics
    FIELDS(NumKey, Level, NumAwardedAfterUnlock, Texture, Name, Description, BuyDescription, QuickBuyCost,
           QuickBuyAmount, ItemID)
};
using ItemInfos = std::vector<BoosterOrPowerupInfo>;

// None when the list has no item of that number.
const BoosterOrPowerupInfo* FindItem(const ItemInfos& items, int numKey);

struct BoosterAndPowerupGameModeLibrary
{
    SceneName GameMode;
    ItemInfos BoosterLibrary;
    ItemInfos PowerupLibrary;
    FIELDS(GameMode, BoosterLibrary, PowerupLibrary)
};

struct BoosterAndPowerupSettings
{
    std::vector<BoosterAndPowerupGameModeLibrary> BoosterAndPowerupLibraries;
    FIELDS(BoosterAndPowerupLibraries)
};
}
