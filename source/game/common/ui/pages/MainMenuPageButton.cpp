/*
 * Sends a click to one of the two actions given to Init, chosen by the lock state at the moment of
 * the click, so SetState can change the outcome later without another Init.
 */
#include "MainMenuPageButton.h"

REGISTER_COMPONENT(Common::MainMenuPageButton)

namespace Common
{
void MainMenuPageButton::Init(State lockState, std::function<void(int)> unlockedAction,
                              std::function<void()> lockedAction)
{
    // Keeps a repeated Init from adding the handler twice; it drops other listeners too.
    OnClick.Clear();
    SetState(lockState);
    _unlockedAction = std::move(unlockedAction);
    _lockedAction = std::move(lockedAction);
    OnClick.Add(this, &MainMenuPageButton::OnButtonClick);
}

void MainMenuPageButton::SetState(State lockState)
{
    _lockState = lockState;
    // NONE leaves the visuals as they are, and clicks then do nothing.
    if (lockState == State::NONE)
        return;
    if (_unlockedVisuals)
        _unlockedVisuals->SetActive(lockState == State::UNLOCKED);
    if (_lockedVisuals)
        _lockedVisuals->SetActive(lockState == State::LOCKED);
}

void MainMenuPageButton::OnButtonClick()
{
    if (_lockState == State::UNLOCKED)
        OnUnlockedClick();
    else if (_lockState == State::LOCKED)
        OnLockedClick();
}

void MainMenuPageButton::OnUnlockedClick()
{
    if (_unlockedAction)
        _unlockedAction(static_cast<int>(NextPage));
}

void MainMenuPageButton::OnLockedClick()
{
    if (_lockedAction)
        _lockedAction();
}
}
