/*
 * Passes each collider within the radius that fits the contact mask to OnTouch.
 */
#include "Burst.h"

void Burst::CheckCollisions()
{
    for (const Hit& hit : Physics::InCircle(GetObject().GetPosition(), _size, GetContactMask()))
        OnTouch(*hit.What);
}
