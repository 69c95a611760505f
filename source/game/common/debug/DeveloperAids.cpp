/*
 * Registers the developer components, so that content naming them can be made, and holds the code
 * of those that act. DebugText and DebugButton work frame by frame to keep their objects hidden,
 * DebugLoggerView writes at its start or on request, and DeveloperTools adds its template only if
 * the environment asks for it.
 */
#include "DeveloperAids.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Toggle.h"
#include "engine/world/Clock.h"
#include "engine/interface/Text.h"
#include "game/common/ui/Parts.h"
#include "game/common/utilities/Utilities.h"

#include <cstdlib>
#include <string_view>

REGISTER_COMPONENT(Common::DebugPrintDialog)
REGISTER_COMPONENT(Common::DestroyOnCheatsDisabled)
REGISTER_COMPONENT(Common::EditorOnlyGameObject)
REGISTER_COMPONENT(Common::IgnoredInBuildGameObject)
REGISTER_COMPONENT(Common::DestroyOnPlatform_Android)
REGISTER_COMPONENT(Common::DeveloperTools)
REGISTER_COMPONENT(Common::DebugMode)
REGISTER_COMPONENT(Common::DebugButtonsManager)
REGISTER_COMPONENT(Common::DebugText)
REGISTER_COMPONENT(Common::DebugLoggerView)
REGISTER_COMPONENT(Common::DebugButton)

namespace Common
{
void DebugPrintDialog::Show()
{
    if (Canvas* canvas = Get<Canvas>())
        canvas->SetEnabled(true);
}

void DebugPrintDialog::Hide()
{
    if (Canvas* canvas = Get<Canvas>())
        canvas->SetEnabled(false);
}

void DebugPrintDialog::Toggle()
{
    const Canvas* canvas = Get<Canvas>();
    // Without a canvas this goes to Show, which then does nothing.
    canvas && canvas->IsEnabled() ? Hide() : Show();
}

void DebugPrintDialog::Clear()
{
    if (_contentTrans)
        Utilities::DestroyAllChildren(*_contentTrans);
}

// No file can bring them, so that a player never meets them.
void DeveloperTools::OnCreated()
{
    const char* wish = std::getenv("VELMORA_DEVELOPER_TOOLS");
    // getenv gives null for an unset variable, and a string_view must not be compared with null,
    // so wish is tested first. The match is exact: "10" or "true" brings nothing.
    if (_tools && wish && wish == std::string_view("1"))
        Object::Create(*_tools, &GetObject());
}

void DebugText::OnCreated()
{
    Instance = this;
    Hide();
}

void DebugText::Hide()
{
    // Qualified because the class's own Show hides the free function.
    Common::Show(_text, false);
}

void DebugText::Update()
{
    if (!_text || !_text->GetObject().IsActiveSelf())
        return;
    // Show leaves the time at 0, so a text switched on elsewhere is hidden by the next Update.
    _showTimeRemaining -= Clock::GetFrameTime();
    if (_showTimeRemaining <= 0)
        Hide();
}

void DebugLoggerView::PrintLog()
{
    Write(_debugText, DebugLogger::Instance ? DebugLogger::Instance->GetDebugStringsFormatted(_logType)
                                            : "The instance of DebugLogger you are trying to access is null!\n"
                                              "Maybe it was removed from ProgramStart?");
}

void DebugButton::Update()
{
    // Repeated each frame, so that switching the object on elsewhere doesn't last.
    if (_gameObject)
        _gameObject->SetActive(false);
}
}
