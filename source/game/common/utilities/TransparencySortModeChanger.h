#pragma once

#include "engine/drawing/Camera.h"

// Tells the camera beside it which way its pictures lie behind each other.
class TransparencySortModeChanger : public Component
{
public:
    void OnCreated() override;

private:
    SortingAxis _transparencySortAxis;

    FIELDS(_transparencySortAxis)
};
