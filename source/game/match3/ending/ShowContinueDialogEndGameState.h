#pragma once

#include "ContinueData.h"

#include "game/levelframe/ending/LevelContinueState.h"
#include "game/common/sound/SoundName.h"

namespace Match3
{
// Offers more moves, at a price that rises with every continue of the attempt, and sometimes for free.
class ShowContinueDialogEndGameState : public Common::LevelContinueState
{
public:
    bool RedeemFreeContinue = false; // goes on at once when it is entered

    void OnEnter() override;
    void OnExit() override;
    void OnEndGame() override;
    void DoContinue() override;

private:
    SoundName _dialogSFX = "show_continue_dialog";
    SoundName _continueSFX = "level_continue";
    std::vector<ContinueData> _continueDatas;
    std::optional<ContinueData> _continueData;
    bool _isFreeContinueFromOffer = false;

    static int GetFreeOffersTaken();
    bool TakeFreeOne() override;
    int ChoosePrice();
    void ShowFreeOffer();
    void OnFreeCoinsForExtraMovesBegin();
    void OnFreeCoinsForExtraMovesComplete();
    void AddBoosters() const;

    FIELDS_OF(LevelContinueState, _dialogSFX, _continueSFX, _continueDatas)
    WATCH(_isFreeContinueFromOffer)
};
}
