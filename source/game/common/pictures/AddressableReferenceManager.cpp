/*
 * Counts the holders of each picture by its name, and releases the pixels when the last one lets
 * go.
 */
#include "AddressableReferenceManager.h"

#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"

REGISTER_COMPONENT(Common::AddressableReferenceManager)

namespace Common
{
void AddressableReferenceManager::OnCreated()
{
    if (Instance)
        return;
    Instance = this;
    GetObject().MakePersistent();
}

void AddressableReferenceManager::DecrementReference(const std::string& picture)
{
    const auto holders = _loadedAssets.find(picture);
    if (holders == _loadedAssets.end() || --holders->second > 0)
        return;
    // No entry stays at 0, as AssetHasReferences only asks whether there is one.
    _loadedAssets.erase(holders);
    if (const Picture* released = Picture::Find(picture))
        released->GetTexture().ReleasePixels();
}
}
