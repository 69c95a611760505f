#pragma once

class Component;

namespace Common
{
// For components that have the main menu to themselves for a while: an open dialog, a journey, a gift on its way to its
// counter. Nobody registers, and nobody gives anything back: the menu asks every working one, in each frame.
class ClaimsMenu
{
public:
    ClaimsMenu();
    ClaimsMenu(const ClaimsMenu&) = delete;
    ClaimsMenu& operator=(const ClaimsMenu&) = delete;
    virtual ~ClaimsMenu();

    virtual bool HasInput() const { return false; } // the pages answer to no finger
    virtual bool HasStage() const { return false; } // no popup opens
    static bool IsInputTaken();
    static bool IsStageTaken();

private:
    const Component* _self = nullptr; // once it was asked

    static bool IsTaken(bool (ClaimsMenu::*claims)() const);
};
}
