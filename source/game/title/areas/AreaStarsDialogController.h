#pragma once

#include "game/shop/lives/OutOfStarsDialogController.h"

// Tells the stars of this place, which lead on, from all that the player has, and offers the games that bring more.
class AreaStarsDialogController : public Common::OutOfStarsDialogController
{
public:
    void OpenDialog() override;
    void OpenDialogOnButtonPress() override;

private:
    Ref<Text> _starsHereText;
    Ref<Object> _ways;       // to the next star
    Ref<Object> _playMatch3; // unless all its levels are won
    Ref<Object> _otherGames;
    Ref<Object> _okButton;

    void ShowWays(bool isShort);
    static std::string DescribeWays(bool hasMatch3Levels);

    FIELDS_OF(OutOfStarsDialogController, _starsHereText, _ways, _playMatch3, _otherGames, _okButton)
};
