#pragma once

#include "engine/core/Action.h"

#include <string>

// What the player's device tells the game of the world outside.
class Device
{
public:
    static std::string GetId(); // random, and the same for as long as the player's folder lives
    // What a partner may know the device by: always the same, another one for each, and no way back to the id, which
    // opens the player's account.
    static std::string GetIdFor(const std::string& partner);
    static std::string MakeToken(); // random each time: 32 hexadecimal digits

    static bool IsOnline();
    static void SetOnline(bool online);

    // An address that opened the game or called it back to the front: "velmora://gift/5".
    static Action<std::string>& LinkOpened();
    static const std::string& GetLink(); // the latest; empty when the player came by himself
    static void OpenLink(const std::string& address);
};
