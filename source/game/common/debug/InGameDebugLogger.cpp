#include "InGameDebugLogger.h"

#include "engine/interface/Text.h"
#include "engine/interface/ScrollView.h"

REGISTER_COMPONENT(Common::InGameDebugLogger)

namespace Common
{
void InGameDebugLogger::PostMessage(const std::string& message)
{
    if (!_loggerScrollRect || !_loggerScrollRect->Content || !_debugTextPrefab)
        return;
    Object& lines = _loggerScrollRect->Content->GetObject();
    if (Text* line = Object::Create(*_debugTextPrefab, &lines).GetInChildren<Text>())
        line->SetContent(fmt::format("({}) {}", _numerification++, message));
    if (std::ssize(lines.GetChildren()) <= MessageLimit)
        return;
    Object& oldest = *lines.GetChildren().front();
    oldest.SetParent(nullptr); // it lives until the frame ends, and must not be counted again
    oldest.Destroy();
}
}
