#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Counts who shows each of the large pictures. One that nobody shows any more gives its memory back.
class AddressableReferenceManager : public Component
{
public:
    static inline Ref<AddressableReferenceManager> Instance;

    bool AssetHasReferences(const std::string& picture) const { return _loadedAssets.contains(picture); }
    void IncrementReference(const std::string& picture) { ++_loadedAssets[picture]; }
    void DecrementReference(const std::string& picture);

    void OnCreated() override;

private:
    std::map<std::string, int> _loadedAssets;

    WATCH(_loadedAssets)
};
}
