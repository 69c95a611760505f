/*
 * Invalidate and Settle do nothing here; the pending flag starts as false.
 */
#include "Rectangle.h"

bool Layout::_pending = false;

void Layout::Invalidate(Component&)
{
}

void Layout::Settle()
{
}
