/*
 * Checks the table of sounds and tells which sound ids exist. The check, registered at the start,
 * gathers the ids first and then holds component defaults, music tracks and clips against them and
 * the audio device. Separately, Exists answers for fields that name a sound, from a set of ids
 * that it reads from the same table.
 */
#include "SoundDescriptions.h"

#include "SoundName.h"

#include "engine/core/Json.h"
#include "engine/core/KnownNames.h"
#include "engine/device/Audio.h"
#include "engine/testing/ContentCheck.h"
#include "game/common/scenes/SceneName.h"

#include <algorithm>
#include <set>

namespace
{
// What components play unless their template says otherwise.
void CheckDefaults(const std::set<std::string>& ids, const ContentCheck::Report& report)
{
    // Makes one component of each type just to read its default ids; an empty id means no sound
    // and passes.
    for (const ComponentType* type : ComponentType::All())
    {
        const std::unique_ptr<Component> component(type->Make());
        // The cast to void* gives the address of the whole derived object, which needn't be that
        // of its Component part.
        for (const Field& field : type->Fields().Fields)
            if (field.What == &TypeOf<SoundName>())
                if (const std::string id = field.What->GetAssetName(field.In(dynamic_cast<void*>(component.get())));
                    !id.empty() && !ids.contains(id))
                    report("/Sounds", fmt::format("there is no sound {}, which {} plays", id, type->ShortName));
    }
}

void Check(const Common::SoundDescriptions& all, const ContentCheck::Report& report)
{
    std::set<std::string> ids;
    // An insert that adds nothing shows a repeat: for the ids a, b, a the report names /Sounds/2.
    for (std::size_t index = 0; index < all.Sounds.size(); ++index)
        if (!ids.insert(all.Sounds[index].id).second)
            report(fmt::format("/Sounds/{}", index), fmt::format("there are two sounds {}", all.Sounds[index].id));
    CheckDefaults(ids, report);
    for (std::size_t mode = 0; mode < all.Music.size(); ++mode)
    {
        const std::string& name = all.Music[mode].GameMode;
        // Menu is the one mode that needs no scene file.
        if (name != "Menu" && !AssetSource<SceneFile>::Exists(name))
            report(fmt::format("/Music/{}", mode), fmt::format("there is no mode {}", name));
        for (const std::string& track : all.Music[mode].TrackIds)
            if (!ids.contains(track))
                report(fmt::format("/Music/{}", mode), fmt::format("there is no sound {}", track));
    }
    for (std::size_t index = 0; index < all.Sounds.size(); ++index)
    {
        // A copy, so that the main clip can join the rising ones and get the same test. A length
        // of 0 counts as a missing clip.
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
            // The result isn't looked at, so a table that is absent brings no message from here.
            Json::Read(Assets::ReadText("tables/sounds.json").value_or(""), all);
            std::set<std::string> ids;
            for (const SoundManager::SoundInfo& sound : all.Sounds)
                ids.insert(sound.id);
            return ids;
        });
    return known.Has(id);
}
