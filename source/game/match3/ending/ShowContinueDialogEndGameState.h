#pragma once

#include "ContinueData.h"
#include "EndGameState.h"

#include "engine/world/Template.h"

namespace Common
{
class ContinueDialog;
}

namespace Match3
{
// Offers more moves, at a price that rises with every continue of the attempt, and sometimes for free.
class ShowContinueDialogEndGameState : public EndGameState
{
public:
    static constexpr int MOVES_TO_RESTORE = 5;

    bool RedeemFreeContinue = false; // goes on at once when it is entered

    void OnEnter() override;
    void OnStateUpdate() override {}
    void OnContinue();
    void OnEndGame(); // the player declines
    void GoToShop();
    void DoContinue();

private:
    Asset<Template> _dialogPrefab;
    std::string _dialogSFX = "show_continue_dialog";
    std::string _continueSFX = "level_continue";
    std::vector<ContinueData> _continueDatas;
    std::optional<ContinueData> _continueData;
    int _continueCost = 0;
    Ref<Common::ContinueDialog> _dialog;
    bool _isFreeContinueFromOffer = false;

    static int GetFreeOffersTaken();
    void CreateDialog();
    void ChoosePrice();
    void OpenDialog();
    void ShowFreeOffer();
    void OnFreeCoinsForExtraMovesBegin();
    void OnFreeCoinsForExtraMovesComplete();
    void AddBoosters() const;

    FIELDS(_dialogPrefab, _dialogSFX, _continueSFX, _continueDatas)
    WATCH(_continueCost, _isFreeContinueFromOffer)
};
}
