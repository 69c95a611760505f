/*
 * Fills the dialog for a lost level with its title, its booster toggles and a sign for harder
 * levels. SetUp has to come first, since the toggles and the title use _currLevel and
 * ShowDifficulty uses _gameMode. The Show with callbacks is meant for one call per dialog, because
 * it adds listeners and may enlarge the panel. The plain Show only makes the dialog visible again.
 */
#include "RetryDialog.h"

#include "game/levelframe/LevelFrame.h"
#include "game/levelframe/items/BoosterToggle.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/ProgressionHandler.h"

namespace Common
{
void RetryDialog::SetUp(const std::string& gameMode)
{
    _gameMode = gameMode;
    if (ProgressionHandler::Exists())
        _currLevel = ProgressionHandler::GetInt(ProgressionHandler::GetProgressKey(gameMode), 0) + 1;
}

std::vector<Ref<BoosterToggle>> RetryDialog::CreateBoosterToggles(int numBoosters, const ItemInfos& infos)
{
    std::vector<Ref<BoosterToggle>> toggles;
    // Without the popup there are no toggles, and the caller gets an empty list.
    if (!_boosterShopPopup)
        return toggles;
    _boosterShopPopup->Init(infos, {}, {});
    // Boosters are numbered from 1, so three of them become BoosterToggle1 to BoosterToggle3.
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
    _levelText->SetContent(LevelFrame::GetTitle(_levelPrefix, _currLevel, _randomModeName));
    // This call is virtual, so a derived dialog's own Show runs here too.
    Show();
    ShowDifficulty();
    if (_boosterShopPopup)
        _boosterShopPopup->GetObject().SetActive(false);
}

// As the dialog before the level did.
void RetryDialog::ShowDifficulty()
{
    using Difficulty = CoreKit::LevelOutline::Difficulty;
    const CoreKit::PuzzleMode* const mode = CoreKit::PuzzleMode::Find(_gameMode);
    const auto level = mode ? mode->ReadLevel(mode->GetNextLevel()) : std::nullopt;
    // A level that can't be read, or one of another difficulty, leaves the panel as it is.
    if (!level || (level->LevelDifficulty != Difficulty::MEDIUM && level->LevelDifficulty != Difficulty::DIFFICULT))
        return;
    const std::size_t sign = level->LevelDifficulty == Difficulty::MEDIUM ? 0 : 1;
    if (sign >= _harderLevelSigns.size())
        return;
    _ribbon->Sprite = _harderLevelSigns[sign].Ribbon;
    _harderLevelSigns[sign].Caption->SetActive(true);
    _panel->SetSize(_panel->GetSize() + Vector2{0, _signHeight});
    // With the pivot in the middle, a sign height of 40 adds 20 above and 20 below. Moving the
    // panel by 20 then keeps its lower edge in place.
    _panel->SetAnchoredPosition(_panel->GetAnchoredPosition() + Vector2{0, _signHeight / 2}); // upwards
}

void RetryDialog::Show()
{
    GetObject().SetActive(true);
}
}
