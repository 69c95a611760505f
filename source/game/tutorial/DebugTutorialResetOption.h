#pragma once

#include "engine/world/Component.h"

#include <string>

class Button;
class Text;

// A row of the debug menu that lets one tutorial be told again.
class DebugTutorialResetOption : public Component
{
public:
    void Init(const std::string& tutorialName);
    void OnButtonClick(); // the row goes: it is for what is learned
    Action<std::string> WasReset;

private:
    Ref<Text> _tutorialNameText;
    Ref<Button> _button;
    std::string _tutorialName;

    FIELDS(_tutorialNameText, _button, _tutorialName)
};
