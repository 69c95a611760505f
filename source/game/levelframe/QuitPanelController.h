#pragma once

#include "QuitInfoPanel.h"

namespace Common
{
// Leaving a level is asked again where there is more to lose than a life: a press of the quit button shows the next panel
// that has something to tell, and only the press after the last one leaves.
class QuitPanelController : public Component
{
public:
    struct ViewPanelInfo
    {
        Common::ViewPanelState ViewPanelState = Common::ViewPanelState::NONE;
        Ref<QuitInfoPanel> InfoPanel;
        FIELDS(ViewPanelState, InfoPanel)
    };

    void Init(const Action<>& quitCallback) { _quitCallback = quitCallback; }
    void AddSettingsCloseListener(const Action<>& callback) { _closeCallback = callback; }

    void OnOpen();
    bool ChangeToPanel(ViewPanelState targetState); // false, with nothing changed, when it has nothing to show
    void OnQuitClick();
    void OnCloseClick();

private:
    std::vector<ViewPanelInfo> _viewPanelInfos;
    ViewPanelState _viewPanelState = ViewPanelState::NONE;
    Action<> _quitCallback;
    Action<> _closeCallback;

    void Quit();

    FIELDS(_viewPanelInfos)
    WATCH(_viewPanelState)
    OPERATIONS(OnOpen, OnQuitClick, OnCloseClick)
};
}
