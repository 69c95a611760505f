/*
 * Shows one product and carries its purchase from the tap to the outcome. Texts come from the
 * store if it knows the product, else from the game's own catalogue, and are written again once
 * the store is initialized. PurchaseProduct locks the button, and each of the three outcomes
 * unlocks it and tells whoever placed the item. A one-time offer is also noted as bought and hides
 * itself, which a carousel takes as the sign to rebuild.
 */
#include "IAPShopItem.h"

#include "engine/interface/Button.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Text.h"
#include "engine/testing/ContentCheck.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/shop/purchases/ProductGoods.h"
#include "game/common/ui/Parts.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

REGISTER_COMPONENT(Common::IAPShopItem)

namespace Common
{
namespace
{
// Stores add the game's name to a title: "Pouch of Coins (Velmora Tales)".
std::string ShortTitle(const std::string& title)
{
    // Here the cut at the bracket leaves "Pouch of Coins " and the next line drops the blank. A
    // title without a bracket is kept whole, since find then gives npos.
    const std::string name = title.substr(0, title.find('('));
    return name.substr(0, name.find_last_not_of(' ') + 1);
}

// Returns a copy, because the catalogue it searches lives only as long as this call.
std::optional<StoreCatalogueEntry> FindEntry(const std::string& productID)
{
    const StoreCatalogue catalogue = StoreCatalogue::Load();
    const auto entry = std::ranges::find(catalogue.Products, productID, &StoreCatalogueEntry::Id);
    return entry == catalogue.Products.end() ? std::nullopt : std::optional(*entry);
}
}

const bool IAPShopItem::_isChecked = ContentCheck::AddComponent<IAPShopItem>(
    [](const IAPShopItem& item) -> std::string
    {
        // A missing button is no error here; only one that says it costs nothing is reported.
        const Button* button = item._purchaseButton;
        return button && button->Costs == Cost::Nothing ? "its _purchaseButton must say what it \"Costs\"" : "";
    });

// Asked before it is created, too.
bool IAPShopItem::GetOneTimePurchase() const
{
    if (_oneTimePurchase)
        return true;
    // Needs nothing but ProductID, which is why it works on a template too.
    const std::optional<StoreCatalogueEntry> entry = FindEntry(ProductID);
    return entry && entry->IsOneTime;
}

bool IAPShopItem::IsProductActive() const
{
    return IAPShopItemBase::IsProductActive() && !(IAPManager::Instance && IAPManager::Instance->IsSoldOut(ProductID));
}

void IAPShopItem::OnCreated()
{
    IAPShopItemBase::OnCreated();
    UpdateText();
    // Until the store is ready the item shows what the catalogue says; this brings the store's
    // texts and price when they arrive.
    if (IAPManager::Instance && !IAPManager::Instance->IsInitialized())
        IAPManager::Instance->OnInitialize.Add(this, &IAPShopItem::UpdateText);
    IAPManager::AskAgain();
}

void IAPShopItem::UpdateText()
{
    const IAPManager* store = IAPManager::Instance;
    const StoreProduct* product = store ? store->GetProduct(ProductID) : nullptr;
    if (!product)
    {
        ShowWithoutStore();
        // The price stays blank where there is no store at all; the no-price text is for a store
        // that doesn't know the product.
        return Write(_priceText, store ? IAPManager::GetNoPriceString() : "");
    }
    Write(_titleText, ShortTitle(product->Metadata.LocalizedTitle));
    Write(_descriptionText, product->Metadata.LocalizedDescription);
    Write(_priceText, product->Metadata.LocalizedPriceString);
    ShowContents(product->Definition);
}

// The game knows what it sells; only the price is the store's.
void IAPShopItem::ShowWithoutStore()
{
    const std::optional<StoreCatalogueEntry> entry = FindEntry(ProductID);
    if (!entry)
        return;
    Write(_titleText, entry->Title);
    Write(_descriptionText, entry->Description);
    ShowContents(entry->GetDefinition());
}

void IAPShopItem::ShowContents(const StoreProductDefinition& product)
{
    // UpdateText can run more than once, and without this check the rewards would be added again
    // each time.
    if (!_contents || !_contents->GetChildren().empty()) // they stay the same when the price comes
        return;
    const Vector2 place = _contents->Get<LayoutGroup>()->CellSize;
    for (const EventRewardParameter& reward : GetRewards(product))
    {
        Object& cell = Object::Create("Reward", _contents);
        cell.Add<Rectangle>().SetSizeDelta(place);
        EventRewardIconDictionaryScriptableObject::Get().ShowIcon(reward, true, cell);
    }
}

void IAPShopItem::PurchaseProduct()
{
    // Stops a second tap while the purchase is open.
    _purchaseButton->IsInteractable = false;
    // Called before the store is looked for, so that every attempt, even one that fails at once,
    // is followed by an outcome: a carousel that paused here would otherwise stay paused.
    _purchaseAttemptCallback();
    IAPManager* store = IAPManager::Instance;
    if (!store)
        return OnPurchaseFailed();
    store->SetIAPAnalytics(_analyticsItemType, _analyticsItemName, "", _analyticsSubsource);
    const auto callTo = [this](void (IAPShopItem::*operation)())
    {
        Action<> action;
        action.Add(this, operation);
        return action;
    };
    // A purchase that the store doesn't take on counts as failed; this unlocks the button.
    if (!store->PurchaseProduct(ProductID, callTo(&IAPShopItem::OnPurchaseSuccess),
                                callTo(&IAPShopItem::OnPurchaseFailed), callTo(&IAPShopItem::OnPurchaseDeferred)))
        OnPurchaseFailed();
}

void IAPShopItem::OnPurchaseSuccess()
{
    _purchaseButton->IsInteractable = true;
    _purchaseSuccessCallback();
    if (!GetOneTimePurchase())
        return;
    // Noted only on success and only for one-time offers, before the item is hidden.
    _oneTimePurchaseCallback(ProductID);
    GetObject().SetActive(false);
}

void IAPShopItem::OnPurchaseFailed()
{
    _purchaseButton->IsInteractable = true;
    _purchaseFailedCallback();
}

// Nothing is noted or hidden yet, so the offer stays and can be tapped again.
void IAPShopItem::OnPurchaseDeferred()
{
    _purchaseButton->IsInteractable = true;
    _purchaseDeferredCallback();
}
}
