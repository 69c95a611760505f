/*
 * Creates the animated character named by the mode's settings under this object and publishes
 * itself, so that GetCharacter can hand the character out without a reference to the scene.
 * Without a mode, settings or a prefab there is no character, and the camera is switched off.
 */
#include "CharacterUIController.h"

#include "Match3GameSettings.h"

#include "engine/world/Template.h"
#include "engine/world/World.h"
#include "game/common/modes/GameModeInterface.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/levelframe/AnimatedCharacterUI.h"

REGISTER_COMPONENT(Match3::CharacterUIController)

namespace Match3
{
void CharacterUIController::OnCreated()
{
    Instance = this;
    const std::vector<CoreKit::GameModeInterface*> modes = World::All<CoreKit::GameModeInterface>();
    // Just the first mode found counts: its game name selects the settings.
    const auto* settings =
        modes.empty() ? nullptr
                      : Common::GameModeSettings::GetSettings<Match3GameSettings>(modes.front()->GetGameName());
    if (settings && settings->AnimatedCharacterUIPrefab)
        AnimatedCharacterUI =
            Object::Create(*settings->AnimatedCharacterUIPrefab, &GetObject()).Get<Match3::AnimatedCharacterUI>();
    if (_characterCamera)
        _characterCamera->SetActive(static_cast<bool>(AnimatedCharacterUI));
}

AnimatedCharacterUI* CharacterUIController::GetCharacter()
{
    return Instance ? Instance->AnimatedCharacterUI.Get() : nullptr;
}
}
