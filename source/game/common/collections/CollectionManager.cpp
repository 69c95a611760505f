/*
 * Remembers for each collection ID whether its reward was claimed, and finds the icon for an item.
 * Initialize loads the records from Preferences, the claim methods work on the copy in memory, and
 * Save writes all of it back. A claim that was set but not saved is lost at the next Initialize,
 * which also runs when the player changes.
 */
#include "CollectionManager.h"

#include "engine/device/Preferences.h"
#include "game/common/json/SerializeJSON.h"

#include <algorithm>

namespace Collection
{
const Template* CollectionItemIcons::GetIcon(const CollectionItemConfig& item) const
{
    // Empty icon entries, templates without a CollectionItemIcon and items without a reward are
    // passed over and raise no error.
    for (const Asset<Template>& icon : _icons)
        if (const CollectionItemIcon* found = icon ? icon->GetRoot().Get<CollectionItemIcon>() : nullptr;
            found && item.Reward && found->GetRewardType() == item.Reward->GetRewardType())
            return icon.Get();
    return nullptr;
}

void CollectionManager::Initialize()
{
    const std::string text = Preferences::GetText(SAVE_KEY);
    _allData = text.empty() ? AllCollectionData() : Common::SerializeJSON::FromJson<AllCollectionData>(text);
}

CollectionData& CollectionManager::GetCollectionData(const std::string& collectionID)
{
    const auto found = std::ranges::find(_allData.AllData, collectionID, &CollectionData::CollectionID);
    // emplace_back may move the vector's storage, so a reference from an earlier call must not be
    // kept across one that adds an ID.
    return found != _allData.AllData.end() ? *found : _allData.AllData.emplace_back(CollectionData{collectionID});
}

void CollectionManager::SetCollectionRewardCollected(const std::string& collectionID)
{
    GetCollectionData(collectionID).CollectionRewardsClaimed = true;
}

bool CollectionManager::IsCollectionRewardCollected(const std::string& collectionID)
{
    return GetCollectionData(collectionID).CollectionRewardsClaimed;
}

void CollectionManager::Save() const
{
    Preferences::SetText(SAVE_KEY, Common::SerializeJSON::ToJson(_allData));
}

const Template* CollectionManager::GetIcon(const CollectionItemConfig& item) const
{
    return _icons ? _icons->GetIcon(item) : nullptr;
}
}
