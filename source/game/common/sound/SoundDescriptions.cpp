#include "SoundDescriptions.h"

#include "engine/core/Json.h"

#include <algorithm>

bool AssetSource<SoundManager::SoundInfo>::Exists(const std::string& id)
{
    Common::SoundDescriptions known;
    Json::Read(Assets::ReadText("tables/sounds.json").value_or(""), known);
    return std::ranges::find(known.Sounds, id, &SoundManager::SoundInfo::id) != known.Sounds.end();
}
