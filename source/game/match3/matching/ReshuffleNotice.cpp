/*
 * Adds up frame time until the notice has been read, which plays the sound, and then until it
 * destroys itself.
 */
#include "ReshuffleNotice.h"

#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "game/common/sound/SoundManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ReshuffleNotice)

namespace Match3
{
bool ReshuffleNotice::IsBeingRead()
{
    return std::ranges::any_of(World::Working<ReshuffleNotice>(),
                               [](const ReshuffleNotice* notice) { return notice->_time < notice->_timeToRead; });
}

void ReshuffleNotice::Update()
{
    const bool wasBeingRead = _time < _timeToRead;
    _time += Clock::GetFrameTime();
    // The flag taken before the addition makes this true in one frame only, so the sound is tried
    // once.
    if (wasBeingRead && _time >= _timeToRead)
        SoundManager::SoundManager::TryPlay("reshuffle");
    if (_time >= _timeToStay)
        GetObject().Destroy();
}
}
