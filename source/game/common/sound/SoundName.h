#pragma once

#include "SoundDescriptions.h"

#include "engine/core/Named.h"

// Of a sound in content/tables/sounds.json.
using SoundName = Named<SoundManager::SoundInfo>;
