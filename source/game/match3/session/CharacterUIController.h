#pragma once

#include "engine/world/Component.h"

namespace Match3
{
class AnimatedCharacterUI;

// Brings the character of the mode's settings into the level's display, when they name one.
class CharacterUIController : public Component
{
public:
    static inline Ref<CharacterUIController> Instance;
    Ref<Match3::AnimatedCharacterUI> AnimatedCharacterUI;

    static Match3::AnimatedCharacterUI* GetCharacter(); // none in a level without one

    void OnCreated() override;

private:
    Ref<Object> _characterCamera; // draws nothing else

    FIELDS(_characterCamera)
};
}
