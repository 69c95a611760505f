#pragma once

#include "engine/world/Template.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Rectangle;
class StageSelectDialogController;
namespace CoreKit
{
class PuzzleMode;
}

// The other puzzle games, one below the other. Whoever chooses one sees its next level, and pays for it with a life as in
// match-3.
class ModePickerDialogController : public Common::BasePopupDialogController
{
public:
    static std::vector<CoreKit::PuzzleMode*> GetOffered(); // those that are built, in the order of their scenes

    void Choose(const std::string& gameMode);

    void OnStarted() override;

private:
    Asset<Template> _cardPrefab;
    Ref<Object> _cards;
    Ref<Rectangle> _panel; // as high as one card needs
    float _cardHeight = 0;
    Ref<StageSelectDialogController> _stageSelect;

    FIELDS_OF(BasePopupDialogController, _cardPrefab, _cards, _panel, _cardHeight, _stageSelect)
};

// On the home page, from the first won level on. A badge tells of games that the player has not seen yet.
class ModePickerButton : public Component
{
public:
    static bool IsOffered();
    void Open();

    void OnStarted() override;

private:
    Ref<ModePickerDialogController> _dialog;
    Ref<Object> _badge;

    FIELDS(_dialog, _badge)
    OPERATIONS(Open)
};
