#include "SoundDescriptions.h"

#include "engine/core/Json.h"
#include "engine/core/KnownNames.h"
#include "engine/device/Audio.h"
#include "engine/testing/ContentCheck.h"
#include "game/common/scenes/SceneName.h"

#include <algorithm>
#include <set>

namespace
{
void Check(const Common::SoundDescriptions& all, const ContentCheck::Report& report)
{
    std::set<std::string> ids;
    for (std::size_t index = 0; index < all.Sounds.size(); ++index)
        if (!ids.insert(all.Sounds[index].id).second)
            report(fmt::format("/Sounds/{}", index), fmt::format("there are two sounds {}", all.Sounds[index].id));
    for (std::size_t mode = 0; mode < all.Music.size(); ++mode)
    {
        const std::string& name = all.Music[mode].GameMode;
        if (name != "Menu" && !AssetSource<SceneFile>::Exists(name))
            report(fmt::format("/Music/{}", mode), fmt::format("there is no mode {}", name));
        for (const std::string& track : all.Music[mode].TrackIds)
            if (!ids.contains(track))
                report(fmt::format("/Music/{}", mode), fmt::format("there is no sound {}", track));
    }
    for (std::size_t index = 0; index < all.Sounds.size(); ++index)
    {
        std::vector<std::string> clips = all.Sounds[index].RisingClips;
        clips.push_back(all.Sounds[index].audioClip);
        for (const std::string& clip : clips)
            if (Audio::GetLength(clip) == 0)
                report(fmt::format("/Sounds/{}", index), fmt::format("there is no clip {}", clip));
    }
}

AT_START(ContentCheck::AddRecord<Common::SoundDescriptions>("tables/sounds.json", &Check));
}

bool AssetSource<SoundManager::SoundInfo>::Exists(const std::string& id)
{
    static KnownNames known(
        []
        {
            Common::SoundDescriptions all;
            Json::Read(Assets::ReadText("tables/sounds.json").value_or(""), all);
            std::set<std::string> ids;
            for (const SoundManager::SoundInfo& sound : all.Sounds)
                ids.insert(sound.id);
            return ids;
        });
    return known.Has(id);
}
