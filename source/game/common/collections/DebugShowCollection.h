#pragma once

#include "CollectionConfig.h"
#include "engine/world/Component.h"

// Writes a collection and reads it back, when told to.
class DebugShowCollection : public Component
{
public:
    void Update() override;

private:
    bool _run = false;
    Collection::CollectionConfig _config;

    FIELDS(_run, _config)
};
