/*
 * Fills the dialog offered for another try at a level. SetUp comes first, because both the booster
 * toggles and the level text use the _currLevel it works out; the Show that takes callbacks then
 * connects the buttons and opens the dialog.
 */
#include "RetryDialog.h"

#include "game/common/items/BoosterToggle.h"
#include "game/common/progression/ProgressionHandler.h"

namespace Common
{
void RetryDialog::SetUp(const std::string& gameMode)
{
    // The level to retry is one more than those completed: with none stored it is 1.
    if (ProgressionHandler::Exists())
        _currLevel = ProgressionHandler::GetInt(ProgressionHandler::GetProgressKey(gameMode), 0) + 1;
}

std::vector<Ref<BoosterToggle>> RetryDialog::CreateBoosterToggles(int numBoosters, const ItemInfos& infos)
{
    std::vector<Ref<BoosterToggle>> toggles;
    // The toggles need the shop popup, so without it the caller gets an empty list.
    if (!_boosterShopPopup)
        return toggles;
    _boosterShopPopup->Init(infos, {}, {});
    // Toggles count from 1, in their names as well as in SetUp.
    for (int number = 1; number <= numBoosters; ++number)
    {
        auto* toggle = Object::Create(*_boosterTogglePrefab, _boosterToggleParent).Get<BoosterToggle>();
        toggle->GetObject().Name = "BoosterToggle" + std::to_string(number);
        toggle->SetUp(_currLevel, number, infos, _mainPanelCanvasGroup, _boosterShopPopup);
        toggles.emplace_back(toggle);
    }
    return toggles;
}

void RetryDialog::Show(const Action<>& tryAgainCallback, const Action<>& cancelCallback)
{
    _tryAgainCallback = tryAgainCallback;
    _cancelCallback = cancelCallback;
    _tryAgainButton->OnClick.Add(this, &RetryDialog::OnTryAgain);
    _cancelButton->OnClick.Add(this, &RetryDialog::OnCancel);
    _levelText->SetContent(_levelPrefix + " " + std::to_string(_currLevel));
    Show();
    // The dialog opens with the shop closed.
    if (_boosterShopPopup)
        _boosterShopPopup->GetObject().SetActive(false);
}

void RetryDialog::Show()
{
    GetObject().SetActive(true);
}
}
