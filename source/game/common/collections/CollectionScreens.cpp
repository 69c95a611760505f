/*
 * Fills the collection screens at the moment they are shown; nothing here follows later changes.
 * The page asks CollectionManager for the collections and hands them to AllCollectionCardDisplays,
 * which creates a card for each. A click on a card's info button creates a dialog, gives it the
 * card's collection and opens it, and the dialog then fills its items, bar and title.
 * RewardSourceView stands apart and switches between a purchase button and a view button.
 */
#include "CollectionScreens.h"

#include "CollectionManager.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Collection::CollectionProgressBar)
REGISTER_COMPONENT(Collection::CollectionDisplay)
REGISTER_COMPONENT(Collection::CollectionDialog)
REGISTER_COMPONENT(Collection::CollectionCardDisplay)
REGISTER_COMPONENT(Collection::AllCollectionCardDisplays)
REGISTER_COMPONENT(Collection::CollectionPageController)
REGISTER_COMPONENT(Collection::RewardSourceView)

namespace Collection
{
using Common::Write;

void CollectionProgressBar::Show(const Collection& collection)
{
    const int collected = collection.Config().CalculateCollectedCount();
    const auto total = static_cast<int>(collection.Items().size());
    // An empty collection gives 0 instead of a division by zero; 2 collected of 8 give 0.25.
    if (_slider)
        _slider->Set(total > 0 ? static_cast<float>(collected) / static_cast<float>(total) : 0);
    Write(_progressText, fmt::format("{}/{}", collected, total));
}

void CollectionDisplay::Show(const Collection& collection)
{
    // Items without a matching icon are left out here, though the progress bar still counts them.
    // Icons are added and none removed, so show a display once.
    for (const CollectionItem& item : collection.Items())
        if (const Template* icon = CollectionManager::Instance()->GetIcon(item.Config()))
            Object::Create(*icon, _itemsParent).Get<CollectionItemIcon>()->Init(item.Config());
}

void CollectionDialog::OnCreated()
{
    BasePopupDialogController::OnCreated();
    _xButton->OnClick.Add(this, &CollectionDialog::OnCloseClicked);
}

void CollectionDialog::OpenDialog()
{
    BasePopupDialogController::OpenDialog();
    _dialogCanvas->DrawnBy = Camera::GetMain();
    // Without an earlier Init the dialog still opens, but its items, bar and title are not filled.
    if (!_collection)
        return;
    _collectionDisplay->Show(*_collection);
    _progressBar->Show(*_collection);
    Write(_titleText, _collection->Config().DisplayName);
}

void CollectionCardDisplay::OnCreated()
{
    _infoButton->OnClick.Add(this, &CollectionCardDisplay::OnInfoClicked);
}

void CollectionCardDisplay::Show(const Collection& collection)
{
    // Kept as a copy, since the click that needs it comes later, when the caller's list may be
    // gone.
    _collection = collection;
    Write(_titleText, collection.Config().DisplayName);
    _progressBar->Show(collection);
}

void CollectionCardDisplay::OnInfoClicked()
{
    if (!_collection || !_dialogPrefab)
        return;
    CollectionDialog& dialog = *Object::Create(*_dialogPrefab).Get<CollectionDialog>();
    // Init must come before OpenDialog, which reads the collection to fill the dialog.
    dialog.Init(*_collection);
    dialog.OpenDialog();
}

void AllCollectionCardDisplays::Show(const std::vector<Collection>& collections)
{
    // Old cards go first, or showing the page again would list the collections twice.
    Clear();
    for (const Collection& collection : collections)
        Object::Create(*_cardDisplayPrefab, _cardsParent).Get<CollectionCardDisplay>()->Show(collection);
}

void AllCollectionCardDisplays::Clear()
{
    for (Object* card : _cardsParent->GetChildren())
        card->Destroy();
}

void CollectionPageController::ShowPage()
{
    BasePageController::ShowPage();
    // Without a manager the page still opens, and its cards stay as they were.
    if (CollectionManager::Exists())
        _cardDisplays->Show(CollectionManager::Instance()->GetAllCollections());
}

void RewardSourceView::Show(const RewardSource& rewardSource)
{
    // A source type other than these two leaves the view unchanged.
    if (rewardSource.GetSourceType() == RewardSource::CURRENCY)
        ShowCurrency(rewardSource.Cost.value_or(RewardCost()));
    else if (rewardSource.GetSourceType() == RewardSource::UNAVAILABLE)
        ShowUnavailable();
}

void RewardSourceView::ShowCurrency(const RewardCost& cost)
{
    Common::Show(_purchaseButton, true);
    Common::Show(_viewButton, false);
    Write(_currencyAmountText, cost.Amount);
    // Two currencies have an icon here: for NONE or CURRENCY_3 the amount is written and both
    // icons stay as they were.
    const bool isFirst = cost.Currency == RewardCost::CurrencyType::CURRENCY_1;
    if (!isFirst && cost.Currency != RewardCost::CurrencyType::CURRENCY_2)
        return;
    Common::Show(_currency1Icon, isFirst);
    Common::Show(_currency2Icon, !isFirst);
}

void RewardSourceView::ShowUnavailable()
{
    Common::Show(_purchaseButton, false);
    Common::Show(_viewButton, true);
}
}
