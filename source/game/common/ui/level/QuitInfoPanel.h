#pragma once

#include "engine/world/Component.h"

namespace Common
{
enum class ViewPanelState
{
    NONE,
    LIVES,
    WIN_STREAK,
    EVENT_PROGRESS,
    EVENT_REWARD,
    QUIT
};
NAMES(ViewPanelState, NONE, LIVES, WIN_STREAK, EVENT_PROGRESS, EVENT_REWARD, QUIT)

// Tells one thing that the player loses by leaving a level.
class QuitInfoPanel : public Component
{
public:
    virtual void Show() { GetObject().SetActive(true); }
    virtual void Hide() { GetObject().SetActive(false); }
    virtual bool DoDisplay() { return true; } // is there anything to lose?

protected:
    ViewPanelState _viewPanelType = ViewPanelState::NONE;

    FIELDS(_viewPanelType)
};

class LivesQuitInfoPanel : public QuitInfoPanel
{
public:
    void Show() override;
    void OnCreated() override;

private:
    Ref<Object> _infiniteLifePanel;
    Ref<Object> _limitedLifePanel;

    void ShowLife();

    FIELDS_OF(QuitInfoPanel, _infiniteLifePanel, _limitedLifePanel)
};

// Several things at once, so that nobody has to be asked about each of them. A layout group places them.
class QuitInfoPanelList : public QuitInfoPanel
{
public:
    bool DoDisplay() override;
    void Show() override;

private:
    std::vector<Ref<QuitInfoPanel>> _infoPanels;
    bool _showsOnlyFirst = false; // of those that have something to tell

    FIELDS_OF(QuitInfoPanel, _infoPanels, _showsOnlyFirst)
};

// Shows the gift that the streak had earned: the child of that place.
class WinStreakQuitInfoPanel : public QuitInfoPanel
{
public:
    bool DoDisplay() override;
    void Show() override;

private:
    Ref<Object> _winStreakGraphicTransform;
    int _currWinStreak = 0;

    FIELDS_OF(QuitInfoPanel, _winStreakGraphicTransform)
    WATCH(_currWinStreak)
};
}
