#pragma once

#include "LevelEndState.h"

namespace Common
{
class ContinueDialog;

// Offers more moves for coins before the level is lost.
class LevelContinueState : public LevelEndState
{
public:
    static constexpr int MOVES_TO_RESTORE = 5;
    static constexpr int USUAL_PRICE = 900;

    void OnContinue();
    virtual void OnEndGame() = 0;  // the player declines
    virtual void DoContinue() = 0; // it is paid for
    void GoToShop();
    void OnMovesBought(); // in the store

protected:
    Asset<Template> _dialogPrefab;
    Ref<ContinueDialog> _dialog;
    int _continueCost = 0;

    virtual bool TakeFreeOne() { return false; } // else it costs coins
    void OpenDialog();                           // again: at the same price
    void CreateDialog(int price, const std::string& sound);
    void CloseAll(); // for play to go on

    FIELDS(_dialogPrefab)
    WATCH(_continueCost)
};
}
