/*
 * Asks the world to quit when Quit is called.
 */
#include "SecondStartNotice.h"

#include "engine/world/World.h"

REGISTER_COMPONENT(SecondStartNotice)

void SecondStartNotice::Quit()
{
    World::RequestQuit();
}
