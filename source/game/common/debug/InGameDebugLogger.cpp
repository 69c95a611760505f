/*
 * Builds on-screen log lines from a template and keeps their list within a limit. PostMessage
 * numbers a message and hands it to AddDebugLine, which other lists can use with their own limit
 * and order.
 */
#include "InGameDebugLogger.h"

#include "engine/interface/Text.h"
#include "engine/interface/ScrollView.h"

REGISTER_COMPONENT(Common::InGameDebugLogger)

namespace Common
{
void AddDebugLine(const Ref<ScrollView>& list, const Asset<Template>& line, const std::string& text, int limit,
                  NewestLine where)
{
    if (!list || !list->Content || !line)
        return;
    Object& lines = list->Content->GetObject();
    Object& newest = Object::Create(*line, &lines);
    if (Text* label = newest.GetInChildren<Text>())
        label->SetContent(text);
    const bool isFirst = where == NewestLine::First;
    if (isFirst)
        newest.SetSiblingIndex(0);
    // Each call adds one line, so taking out one is enough: at a limit of 30, the 31st line pushes
    // out the oldest.
    if (std::ssize(lines.GetChildren()) > limit)
    {
        Object& oldest = isFirst ? *lines.GetChildren().back() : *lines.GetChildren().front();
        oldest.SetParent(nullptr); // it lives until the frame ends, and must not be counted again
        oldest.Destroy();
    }
    if (!isFirst)
        list->SetNormalizedPosition({0, 0});
}

void InGameDebugLogger::PostMessage(const std::string& message)
{
    // Tested here too, so that no number is used up without a list or a template.
    if (_loggerScrollRect && _debugTextPrefab)
        AddDebugLine(_loggerScrollRect, _debugTextPrefab, fmt::format("({}) {}", _numerification++, message),
                     MessageLimit, NewestLine::Last);
}
}
