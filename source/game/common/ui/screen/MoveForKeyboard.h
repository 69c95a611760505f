#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class Rectangle;

namespace Common
{
// Lifts a panel while the screen's keyboard would hide the field that the player types into.
class MoveUIForKeyboard : public Component
{
public:
    void OnCreated() override;
    void Update() override;

protected:
    Ref<Rectangle> _rectToMove;
    Ref<Rectangle> _rectToCheck;

    FIELDS(_rectToMove, _rectToCheck)

private:
    Vector2 _rectToMoveDefaultPosition;
};

// The same for all of the main menu: each field tells it when it is chosen.
class MoveMainMenuForKeyboard : public MoveUIForKeyboard
{
public:
    static inline Ref<MoveMainMenuForKeyboard> Instance;

    void SetIntersectingRect(Rectangle* field) { _rectToCheck = field; }

    void OnCreated() override;
    void OnDestroyed() override { Instance = nullptr; }

private:
    FIELDS_OF(MoveUIForKeyboard)
};

class MoveMainMenuForKeyboardNotifier : public Component
{
public:
    void NotifySelected();

private:
    FIELDS()
    OPERATIONS(NotifySelected)
};
}
