#include "DeveloperAids.h"

REGISTER_COMPONENT(Common::DebugPrintDialog)
REGISTER_COMPONENT(Common::DestroyOnCheatsDisabled)
REGISTER_COMPONENT(Common::EditorOnlyGameObject)
REGISTER_COMPONENT(Common::IgnoredInBuildGameObject)
REGISTER_COMPONENT(Common::DestroyOnPlatform_Android)
REGISTER_COMPONENT(Common::DebugButton)

namespace Common
{
void DebugButton::Update()
{
    if (_gameObject)
        _gameObject->SetActive(false);
}
}
