#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/levelframe/items/BoosterShopPopup.h"
#include "game/common/progression/BoosterAndPowerupSettings.h"

namespace Common
{
class BoosterToggle;

// A lost level, and boosters for the next try. Each mode shows in its own dialog what was reached.
class RetryDialog : public Component
{
public:
    void SetUp(const std::string& gameMode); // before it is shown
    std::vector<Ref<BoosterToggle>> CreateBoosterToggles(int numBoosters, const ItemInfos& infos);
    void Show(const Action<>& tryAgainCallback, const Action<>& cancelCallback);
    virtual void Show();
    void Hide() { GetObject().SetActive(false); }

    virtual void OnTryAgain() { _tryAgainCallback(); }
    virtual void OnCancel() { _cancelCallback(); }

protected:
    Ref<Object> _goalsParent;
    Ref<CanvasGroup> _mainPanelCanvasGroup; // fades behind the shop for boosters

private:
    Ref<Button> _tryAgainButton;
    Ref<Button> _cancelButton;
    Ref<Text> _levelText;
    std::string _levelPrefix;
    std::string _randomModeName;
    Asset<Template> _boosterTogglePrefab;
    Ref<Object> _boosterToggleParent;
    Ref<BoosterShopPopup> _boosterShopPopup;
    struct HarderLevelSign
    {
        Asset<Picture> Ribbon;
        Ref<Object> Caption;
        FIELDS(Ribbon, Caption)
    };
    Ref<Rectangle> _panel;
    Ref<Image> _ribbon;
    std::vector<HarderLevelSign> _harderLevelSigns; // of a hard level, and of a super hard one
    float _signHeight = 0;                          // that the panel grows by
    Action<> _tryAgainCallback;
    Action<> _cancelCallback;
    std::string _gameMode;
    int _currLevel = 0;

    void ShowDifficulty();

protected:
    FIELDS(_tryAgainButton, _cancelButton, _levelText, _levelPrefix, _randomModeName, _goalsParent,
           _boosterTogglePrefab, _boosterToggleParent, _mainPanelCanvasGroup, _boosterShopPopup, _panel, _ribbon,
           _harderLevelSigns, _signHeight)
    WATCH(_currLevel)
};
}
