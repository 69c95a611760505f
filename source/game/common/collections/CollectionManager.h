/*
 * Joins a title's list of collections, the saved claims and the icon templates. A title supplies
 * the list by overriding GetAllCollections, and the screens ask the single instance for it and for
 * icons. Claims live in _allData between Initialize and Save, and are found by CollectionID alone.
 */
#pragma once

#include "Collection.h"
#include "engine/world/Template.h"
#include "game/common/progression/KnowsPlayer.h"
#include "game/common/singletons/MonoBehaviourSingleton.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Collection
{
class CollectionItemIcon : public Component
{
public:
    // Compared with the type of an item's reward when GetIcon picks a template, so it must answer
    // on the template itself, before Init.
    virtual std::string GetRewardType() const = 0;
    virtual void Init(const CollectionItemConfig& colletionItem) = 0;
};

struct CollectionItemIcons
{
    std::vector<Asset<Template>> _icons;
    FIELDS(_icons)

    const Template* GetIcon(const CollectionItemConfig& item) const; // the first for its reward's type
};

struct CollectionData
{
    std::string CollectionID = "Unknown ID";
    bool CollectionRewardsClaimed = false;
    FIELDS(CollectionID, CollectionRewardsClaimed)
};

struct AllCollectionData
{
    std::vector<CollectionData> AllData;
    FIELDS(AllData)
};
}
SETTINGS_ASSET(Collection::CollectionItemIcons)

namespace Collection
{
// Which collections there are, and whose completion was rewarded. A title derives from it to list its own.
class CollectionManager : public Common::MonoBehaviourSingleton<CollectionManager>, public Common::KnowsPlayer
{
public:
    virtual std::vector<Collection> GetAllCollections() = 0;
    virtual Collection CreateDebugCollection(const std::string& collectionName) = 0;

    void Initialize(); // reads what was claimed
    CollectionData& GetCollectionData(const std::string& collectionID);
    void SetCollectionRewardCollected(const std::string& collectionID);
    // Not const: asking about an unknown ID adds an unclaimed record for it, which the next Save
    // writes too.
    bool IsCollectionRewardCollected(const std::string& collectionID);
    void Save() const;
    const Template* GetIcon(const CollectionItemConfig& item) const;
    void OnPlayerChanged() override { Initialize(); }

protected:
    Asset<CollectionItemIcons> _icons;
    // Changing this text would leave the claims saved so far unread.
    const std::string SAVE_KEY = "ALL_COLLECTIONS_DATA";
    AllCollectionData _allData;

    FIELDS(_icons)
};
}
