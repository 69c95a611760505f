/*
 * Shows collections at two levels: cards on a page, each with a title and its progress, and a
 * dialog with the items of the card that was clicked. Card and dialog each hold an optional copy
 * of their Collection, empty until Show or Init sets it. The dialog counts progress anew when it
 * opens, so it need not agree with a card that was filled earlier.
 */
#pragma once

#include "Collection.h"
#include "engine/world/Template.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/common/ui/pages/BasePageController.h"

// Names are enough for the Ref members; CollectionScreens.cpp includes the full headers.
class Button;
class Image;
class Slider;
class Text;

// The main menu's page of collections, and the dialog that shows the items of one.
namespace Collection
{
class CollectionProgressBar : public Component
{
public:
    void Show(const Collection& collection);

private:
    // May be unset: the progress is then written as text alone.
    Ref<Slider> _slider;
    Ref<Text> _progressText;

    FIELDS(_slider, _progressText)
};

class CollectionDisplay : public Component
{
public:
    void Show(const Collection& collection);

private:
    // Icons are created below this object, one for each item that has a matching template.
    Ref<Object> _itemsParent;

    FIELDS(_itemsParent)
};

class CollectionDialog : public Common::BasePopupDialogController
{
public:
    void Init(const Collection& collection) { _collection = collection; }
    void OpenDialog() override;
    void OnCloseClicked() { CloseDialog(); }

    void OnCreated() override;

private:
    Ref<CollectionDisplay> _collectionDisplay;
    Ref<Button> _xButton;
    Ref<CollectionProgressBar> _progressBar;
    Ref<Text> _titleText;
    // Set in code by Init and therefore not among the FIELDS; OpenDialog fills nothing while it is
    // empty.
    std::optional<Collection> _collection;

    FIELDS_OF(BasePopupDialogController, _collectionDisplay, _xButton, _progressBar, _titleText)
};

class CollectionCardDisplay : public Component
{
public:
    void Show(const Collection& collection);
    void OnInfoClicked();

    void OnCreated() override;

private:
    Ref<Slider> _progressSlider;
    Ref<CollectionProgressBar> _progressBar;
    Ref<Text> _titleText;
    Ref<Button> _infoButton;
    // The object created from it must carry a CollectionDialog. While it is unset, a click on the
    // info button does nothing.
    Asset<Template> _dialogPrefab;
    std::optional<Collection> _collection;

    FIELDS(_progressSlider, _progressBar, _titleText, _infoButton, _dialogPrefab)
};

class AllCollectionCardDisplays : public Component
{
public:
    void Show(const std::vector<Collection>& collections);
    void Clear();

private:
    Asset<Template> _cardDisplayPrefab;
    // Clear destroys all children of this object, so it should hold nothing but cards.
    Ref<Object> _cardsParent;

    FIELDS(_cardDisplayPrefab, _cardsParent)
};

class CollectionPageController : public Common::BasePageController
{
public:
    void ShowPage() override;

private:
    Ref<AllCollectionCardDisplays> _cardDisplays;

    FIELDS_OF(BasePageController, _cardDisplays)
};

// How an item can be had: for a price, or not at all.
class RewardSourceView : public Component
{
public:
    void Show(const RewardSource& rewardSource);
    void ShowCurrency(const RewardCost& cost);
    void ShowUnavailable();
    bool CanAfford(const RewardCost&) const { return true; }
    void SetPurchaseClickedCallback(const Action<>&) {} // titles that sell items override the view
    void SetViewClickedCallback(const Action<>&) {}

private:
    Ref<Button> _purchaseButton;
    Ref<Button> _viewButton;
    // For CURRENCY_1 and CURRENCY_2, ShowCurrency shows one of these two icons and hides the
    // other.
    Ref<Image> _currency1Icon;
    Ref<Image> _currency2Icon;
    Ref<Text> _currencyAmountText;

    FIELDS(_purchaseButton, _viewButton, _currency1Icon, _currency2Icon, _currencyAmountText)
};
}
