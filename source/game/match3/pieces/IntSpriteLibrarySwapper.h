#pragma once

#include "SpriteLibrarySwapper.h"

namespace Match3
{
// A look for each stage.
class IntSpriteLibrarySwapper : public SpriteLibrarySwapper<int>
{
    FIELDS_OF(SpriteLibrarySwapper<int>)
};
}
