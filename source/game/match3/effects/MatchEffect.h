#pragma once

#include "engine/world/Component.h"

namespace Match3
{
// Something to look at that ends with the last of its parts.
class MatchEffect : public Component
{
public:
    void Play();

    void Update() override;
};
}
