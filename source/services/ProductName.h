#pragma once

#include "engine/core/Named.h"

struct StoreProduct;

// Of something that the store sells: content/tables/store.json lists them.
using ProductName = Named<StoreProduct>;

template <>
struct AssetSource<StoreProduct>
{
    static bool Exists(const std::string& id);
};
