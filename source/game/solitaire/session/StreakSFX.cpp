/*
 * Plays streak_1, streak_2 and so on, staying at _maxStreak until Reset.
 */
#include "StreakSFX.h"

#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Solitaire::StreakSFX)

namespace Solitaire
{
void StreakSFX::PlayNext()
{
    SoundManager::SoundManager::TryPlay(fmt::format("streak_{}", _nextIndex));
    _nextIndex = std::min(_nextIndex + 1, _maxStreak);
}
}
