// How a playtest hears the game.

#include "SoundManager.h"

#include "engine/testing/Playtest.h"

namespace SoundManager
{
namespace
{
// The expression takes the sound's id as its first word and gives the count of its plays back as
// text.
AT_START(Playtest::AddExpression("sounds", "ID",
                                 [](const Playtest::Words& words)
                                 { return std::to_string(SoundManager::CountPlays(words[0])); }) &&
         Playtest::AddFault("[SoundManager] There is no Sound Info"));
}
}
