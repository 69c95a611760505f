#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

class ScrollView;

namespace Common
{
enum class MessageType
{
    NONE,
    WARNING,
    ERROR
};

// Who collects lines for the log on the screen.
class IInGameDebugLogPoster
{
public:
    virtual ~IInGameDebugLogPoster() = default;
    virtual void LogMessage(const std::string& logCode, const std::string& message, MessageType messageType) = 0;
    virtual void AddStoredMessage(const std::string& message) = 0;
    virtual std::vector<std::string> GetStoredMessages() const = 0;
    virtual void ClearStoredMessages() = 0;
};

enum class NewestLine
{
    First,
    Last // and in view
};
// Adds a line to a list that scrolls. Beyond the limit the oldest one goes.
void AddDebugLine(const Ref<ScrollView>& list, const Asset<Template>& line, const std::string& text, int limit,
                  NewestLine where);

// A log on the screen: the newest thirty lines, numbered from the game's start.
class InGameDebugLogger : public Component
{
public:
    static inline Ref<InGameDebugLogger> Instance; // the latest one
    static constexpr int MessageLimit = 30;

    virtual void PostMessage(const std::string& message);

    void OnCreated() override { Instance = this; }

protected:
    Ref<ScrollView> _loggerScrollRect;
    Asset<Template> _debugTextPrefab; // a line

    FIELDS(_loggerScrollRect, _debugTextPrefab)

private:
    static inline int _numerification = 1;
};
}
