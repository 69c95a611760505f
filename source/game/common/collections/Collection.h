/*
 * Builds the objects of a running game from their configs, once, at construction: a
 * NestedCollection makes a Collection for each of its configs, and a Collection makes a
 * CollectionItem for each item. A Collection holds its own copy of its config, but the item
 * configs stay shared through shared_ptr, so copying a Collection does not copy its items.
 */
#pragma once

#include "CollectionConfig.h"

// The collections of a running game.
namespace Collection
{
class CollectionItem
{
public:
    explicit CollectionItem(std::shared_ptr<CollectionItemConfig> config) : _config(std::move(config)) {}
    const CollectionItemConfig& Config() const { return *_config; }

private:
    std::shared_ptr<CollectionItemConfig> _config;
};

class Collection
{
public:
    explicit Collection(CollectionConfig config)
        : _config(std::move(config)), _items(_config.Items.begin(), _config.Items.end())
    {
    }
    const CollectionConfig& Config() const { return _config; }
    const std::vector<CollectionItem>& Items() const { return _items; }

private:
    CollectionConfig _config;
    // Must stay declared after _config: members are built in order of declaration, and the
    // constructor fills this one from _config.Items.
    std::vector<CollectionItem> _items;
};

class NestedCollection
{
public:
    explicit NestedCollection(NestedCollectionConfig config)
        : _config(std::move(config)), _collections(_config.Collections.begin(), _config.Collections.end())
    {
    }
    const std::vector<Collection>& Collections() const { return _collections; }

private:
    NestedCollectionConfig _config;
    std::vector<Collection> _collections;
};
}
