/*
 * Fills a row of the debug menu with a tutorial's name and, when its button is clicked, has the
 * manager reset that tutorial and removes the row.
 */
#include "DebugTutorialResetOption.h"

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "TutorialManager.h"

REGISTER_COMPONENT(DebugTutorialResetOption)

void DebugTutorialResetOption::Init(const std::string& tutorialName)
{
    _tutorialName = tutorialName;
    GetObject().Name = "DebugTutorialResetOption_" + tutorialName;
    _tutorialNameText->SetContent(tutorialName);
    _button->OnClick.Add(this, &DebugTutorialResetOption::OnButtonClick);
}

void DebugTutorialResetOption::OnButtonClick()
{
    // Without a name or a manager nothing can be reset, so the row stays.
    if (_tutorialName.empty() || !TutorialManager::Instance)
        return;
    TutorialManager::Instance->DebugResetSpecificTutorials(_tutorialName);
    GetObject().Destroy();
    WasReset(_tutorialName);
}
