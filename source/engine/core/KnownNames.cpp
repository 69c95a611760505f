/*
 * Reads the names once for each content folder, then answers from memory.
 */
#include "KnownNames.h"

#include "AssetFolders.h"

bool KnownNames::Has(const std::string& name)
{
    const auto [names, isNew] = _names.try_emplace(AssetFolders::GetContent());
    if (isNew)
        names->second = _read();
    return names->second.contains(name);
}
