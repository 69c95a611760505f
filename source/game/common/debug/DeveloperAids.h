#pragma once

#include "DebugLogger.h"
#include "InGameDebugLogger.h"

#include "game/common/singletons/MonoBehaviourSingleton.h"

class Canvas;
class Text;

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
public:
    static inline Ref<DebugPrintDialog> Instance; // never there for long

    void Show();
    void Hide();
    void Toggle();
    void Clear();
    void PostMessage(const std::string&) {}
    void LogMessage(const std::string&, MessageType) {}

private:
    Ref<Object> _contentTrans; // holds the lines

    FIELDS(_contentTrans)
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

// Brings a developer's tools into a scene when the game is started with VELMORA_DEVELOPER_TOOLS=1.
class DeveloperTools : public Component
{
public:
    void OnCreated() override;

private:
    Asset<Template> _tools;
    FIELDS(_tools)
};

class DebugMode : public Component
{
public:
    static bool IsDebugMode() { return false; }
};

class DebugButtonsManager : public MonoBehaviourSingleton<DebugButtonsManager>
{
public:
    bool ShowButtons = true;
};

// A line that shows for some seconds, to developers only.
class DebugText : public Component
{
public:
    static inline Ref<DebugText> Instance; // the latest one
    static constexpr float SHOW_TIME = 3;

    void Show(const std::string&, float = SHOW_TIME) {}
    void Hide();

    void OnCreated() override;
    void Update() override;

private:
    Ref<Text> _text;
    float _showTimeRemaining = 0;

    FIELDS(_text)
};

// Prints what the logger has kept of one kind.
class DebugLoggerView : public Component
{
public:
    void PrintLog();

    void OnStarted() override { PrintLog(); }

private:
    DebugLogger::DebugLogType _logType = DebugLogger::DebugLogType::Generic;
    Ref<Text> _debugText;

    FIELDS(_logType, _debugText)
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
