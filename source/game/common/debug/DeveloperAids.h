#pragma once

#include "engine/Component.h"

// What helps developers and does not exist for players: in this build, the game's content may name it, and it is gone as
// soon as it is made.
namespace Common
{
class NotForPlayers : public Component
{
public:
    void OnCreated() override { GetObject().Destroy(); }
};

class DebugPrintDialog : public NotForPlayers
{
};

class DestroyOnCheatsDisabled : public NotForPlayers
{
};

class EditorOnlyGameObject : public NotForPlayers
{
};

class IgnoredInBuildGameObject : public NotForPlayers
{
};

class DestroyOnPlatform_Android : public NotForPlayers
{
};

// A button that only developers see.
class DebugButton : public Component
{
public:
    bool IsVisible() const { return false; }
    void Update() override;

private:
    Ref<Object> _gameObject;
    FIELDS(_gameObject)
};
}
