#pragma once

#include "engine/world/Component.h"

class Animator;
class Canvas;

namespace Common
{
// Lets a dialog's panel spring up each time its canvas begins to show.
class DialogEntrance : public Component
{
public:
    void OnCreated() override;
    void Update() override;

private:
    Ref<Canvas> _canvas;
    Ref<Animator> _animator;
    bool _isShown = false;

    FIELDS()
};
}
