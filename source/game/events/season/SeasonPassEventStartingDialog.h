#pragma once

#include "game/events/dialogs/BaseEventDialog.h"
#include "game/tutorial/TutorialName.h"

class Text;

namespace Common::TutorialKit
{
class TutorialDynamicConfig;
class TutorialHook;
}

namespace Common
{
class SeasonPassEventScriptableObject;

// Welcomes the player to a new season. Who hasn't won anything in it yet is shown how it works.
class SeasonPassEventStartingDialog : public BaseEventDialog
{
public:
    static inline const std::string HERO_CHARACTER_TUTORIAL_CONFIG_GRAPHIC = "HeroCharacter";

    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void OnStartButtonPress();

private:
    Ref<Text> _titleText;
    Ref<Object> _behindCharacterLayoutParent; // places for the season's skins, by how many there are
    Ref<Object> _twoCharacterLayoutParent;
    Ref<Object> _threeCharacterLayoutParent;
    Asset<Picture> _heroGraphic; // who teaches, unless the season has someone of its own
    Ref<TutorialKit::TutorialHook> _tutorialHook;
    TutorialKit::TutorialName _tutorialToPlay;

    TutorialKit::TutorialDynamicConfig GetTeacher(const SeasonPassEventScriptableObject& season) const;

    FIELDS_OF(BaseEventDialog, _titleText, _behindCharacterLayoutParent, _twoCharacterLayoutParent,
              _threeCharacterLayoutParent, _heroGraphic, _tutorialHook, _tutorialToPlay)
    OPERATIONS_OF(BaseEventDialog, OnStartButtonPress)
};
}
