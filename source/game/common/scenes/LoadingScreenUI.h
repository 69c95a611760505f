#pragma once

#include "engine/world/Component.h"
#include "game/common/scenes/SceneName.h"

#include <deque>

class Canvas;
class Image;
class Text;

namespace Common
{
struct LoadingStep
{
    int progress = 0;  // units that it adds to the target
    std::string Table; // its caption
    std::string Entry;
    bool parallel = false;
    FIELDS(progress, Table, Entry)
};

// The bar that fills while the game starts. It follows a target that the boot raises step by step, and goes on where the
// last scene's bar stopped.
class LoadingScreenUI : public Component
{
public:
    static LoadingScreenUI* Instance() { return _instance; }

    void StartLoadingStep(int step, bool parallel = false);
    void FinishParallelLoadingStep(int step);
    void ParallelLoadingProgressComplete(const LoadingStep&) {}
    void LoadingComplete(const std::string& sceneName);
    void ShowDownloadProgress(float currentMB, float totalMB);
    void DownloadComplete(bool immediate);
    void ShowComplete();

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

private:
    static inline Ref<LoadingScreenUI> _instance;
    // These go on across scenes, for one run of the game.
    static inline int _run = -1;
    static inline int _targetLoadingAmount = 0;
    static inline LoadingStep _lastText;

    int _loadingProgressGoal = 100;
    float _loadingProgressRate = 30; // units a second
    float _loadingStepMinDuration = 0.25f;
    std::vector<LoadingStep> _loadingSteps;
    bool _adaptLoadingParentPosByAspect = false;
    float _wideAspectLoadingYPos = 15;
    float _tallAspectLoadingYPos = 120;
    SceneName _lastSceneName = "MainMenuScene";
    float _downloadFinishedDelay = 0.1f;

    Ref<Object> _loadingParent;
    Ref<Text> _loadingText;
    Ref<Image> _loadingProgressFill;
    Ref<Text> _loadingProgressText;
    Ref<Object> _downloadParent;
    Ref<Image> _downloadProgressFill;
    Ref<Text> _downloadProgressText;

    int _currentLoadingAmount = 0;
    float _loadingProgressRemainder = 0;
    double _nextLoadingChangeTime = 0;
    float _downloadFinishedDelayRemaining = 0;
    bool _targetIsLast = false;
    std::deque<LoadingStep> _loadingStepQueue;

    static const bool _isChecked;

    std::string FindMistake() const;
    void RaiseTarget(int units);
    void ShowNextCaption();
    void MoveBar();
    void UpdateLoadingProgress();
    void ShowCaption(const LoadingStep& step);
    void ShowBar(bool isBar); // or the download

    FIELDS(_loadingProgressGoal, _loadingProgressRate, _loadingStepMinDuration, _loadingSteps,
           _adaptLoadingParentPosByAspect, _wideAspectLoadingYPos, _tallAspectLoadingYPos, _lastSceneName,
           _downloadFinishedDelay, _loadingParent, _loadingText, _loadingProgressFill, _loadingProgressText,
           _downloadParent, _downloadProgressFill, _downloadProgressText)
    WATCH(_currentLoadingAmount)
};
}
