/*
 * Declares a button that carries the page it leads to and a lock state, and leaves the turning
 * itself to a callback that receives the page's index.
 */
#pragma once

#include "engine/interface/Button.h"

#include <functional>

// The pages, from left to right.
enum class MainMenuPageType
{
    // OnUnlockedClick passes these values on as page indices, so they must start at 0 and keep the
    // order of the strip's pages.
    LEFT,
    CENTER_LEFT,
    CENTER,
    CENTER_RIGHT,
    RIGHT
};
NAMES(MainMenuPageType, LEFT, CENTER_LEFT, CENTER, CENTER_RIGHT, RIGHT)

namespace Common
{
// Leads to a page, unless the page is still locked.
class MainMenuPageButton : public Button
{
public:
    enum class State
    {
        NONE,
        UNLOCKED,
        LOCKED
    };
    MainMenuPageType NextPage = MainMenuPageType::CENTER;

    virtual void Init(State lockState, std::function<void(int)> unlockedAction, std::function<void()> lockedAction);
    void SetState(State lockState);

protected:
    virtual void OnUnlockedClick();
    virtual void OnLockedClick();

private:
    Ref<Object> _unlockedVisuals;
    Ref<Object> _lockedVisuals;
    std::function<void(int)> _unlockedAction;
    std::function<void()> _lockedAction;
    // Clicks are ignored until Init or SetState gives another state.
    State _lockState = State::NONE;

    void OnButtonClick();

    FIELDS_OF(Button, NextPage, _unlockedVisuals, _lockedVisuals)
};
}
