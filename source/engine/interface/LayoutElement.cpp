/*
 * Registers the component whose wishes LayoutGroup::CollectItems reads from a child.
 */
#include "LayoutElement.h"

REGISTER_COMPONENT(LayoutElement)
