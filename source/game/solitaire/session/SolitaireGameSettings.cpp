/*
 * Registers the content check for the mode's settings file at start.
 */
#include "SolitaireGameSettings.h"

#include "engine/testing/ContentCheck.h"

namespace Solitaire
{
namespace
{
AT_START(ContentCheck::AddRecord<SolitaireGameSettings>("settings/SolitaireGameSettings.json"));
}
}
