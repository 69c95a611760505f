#pragma once

namespace Common
{
// For components that have the main menu to themselves for a while: a journey, a gift on its way to its counter. No popup
// opens meanwhile. Nobody registers: the popups ask every active one before they open.
class ClaimsMenu
{
public:
    virtual ~ClaimsMenu() = default;
    virtual bool HasMenu() const { return true; }
};
}
