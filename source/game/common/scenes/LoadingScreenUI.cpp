/*
 * Shows how far loading has come, with a bar and captions or with a separate panel for downloads.
 * Loading steps raise a target and queue their captions, and Update shows the next caption when it
 * is due and moves the bar towards the target. LoadingComplete just marks that the target is
 * final; Update fills the bar when it has got there and no caption is waiting. A new screen in the
 * same run carries on from the target and caption reached so far.
 */
#include "LoadingScreenUI.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Texts.h"
#include "engine/testing/ContentCheck.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "engine/interface/Text.h"
#include "engine/interface/Image.h"

#include <fmt/format.h>

REGISTER_COMPONENT(Common::LoadingScreenUI)

namespace Common
{
namespace
{
constexpr float MostUnitsAFrame = 5;

// "12.5" and "12", as people write it.
std::string UpToTwoDecimals(float number)
{
    std::string text = fmt::format("{:.2f}", number);
    text.erase(text.find_last_not_of('0') + 1);
    if (text.back() == '.')
        text.pop_back();
    return text;
}
}

const bool LoadingScreenUI::_isChecked = ContentCheck::AddComponent<LoadingScreenUI>(&LoadingScreenUI::FindMistake);

std::string LoadingScreenUI::FindMistake() const
{
    for (const LoadingStep& step : _loadingSteps)
        if (!step.Entry.empty() && !Texts::Has(step.Table, step.Entry))
            return fmt::format("there is no text \"{}\" in the table \"{}\"", step.Entry, step.Table);
    return "";
}

void LoadingScreenUI::StartLoadingStep(int step, bool parallel)
{
    // An unknown step still adds one unit unless it is parallel, but it has no caption to queue.
    if (step < 0 || step >= std::ssize(_loadingSteps))
        return parallel ? void() : RaiseTarget(1);
    LoadingStep started = _loadingSteps[step];
    started.parallel = parallel;
    // A parallel step adds its units later, in FinishParallelLoadingStep.
    if (!parallel)
        RaiseTarget(started.progress);
    _lastText = started;
    _loadingStepQueue.push_back(started);
}

void LoadingScreenUI::FinishParallelLoadingStep(int step)
{
    RaiseTarget(step >= 0 && step < std::ssize(_loadingSteps) ? _loadingSteps[step].progress : 1);
}

void LoadingScreenUI::RaiseTarget(int units)
{
    // With a goal of 100 and a target of 95, a step of 10 ends at 100.
    _targetLoadingAmount = std::min(_loadingProgressGoal, _targetLoadingAmount + units);
}

void LoadingScreenUI::LoadingComplete(const std::string& sceneName)
{
    // An empty name counts as the last scene.
    if (sceneName.empty() || sceneName == _lastSceneName)
        _targetIsLast = true;
}

void LoadingScreenUI::ShowDownloadProgress(float currentMB, float totalMB)
{
    ShowBar(false);
    // A total of zero shows an empty bar instead of dividing by zero.
    if (_downloadProgressFill)
        _downloadProgressFill->Amount = totalMB > 0 ? currentMB / totalMB : 0;
    if (_downloadProgressText)
        _downloadProgressText->SetContent(fmt::format("{}/{:.2f}MB", UpToTwoDecimals(currentMB), totalMB));
}

void LoadingScreenUI::DownloadComplete(bool immediate)
{
    if (immediate)
        ShowBar(true);
    else
        _downloadFinishedDelayRemaining = _downloadFinishedDelay;
}

void LoadingScreenUI::ShowComplete()
{
    ShowBar(true);
    _currentLoadingAmount = _loadingProgressGoal;
    _targetLoadingAmount = _loadingProgressGoal;
    UpdateLoadingProgress();
}

void LoadingScreenUI::ShowBar(bool isBar)
{
    if (_loadingParent)
        _loadingParent->SetActive(isBar);
    if (_downloadParent)
        _downloadParent->SetActive(!isBar);
}

void LoadingScreenUI::OnCreated()
{
    // Progress belongs to one run of the world; the next starts from zero without a caption.
    if (_run != World::GetRun())
    {
        _run = World::GetRun();
        _targetLoadingAmount = 0;
        _lastText = {};
    }
    if (_instance)
        _instance->GetObject().Destroy();
    _instance = this;
    if (Canvas* canvas = Get<Canvas>())
        canvas->SetEnabled(true);
    // Starts at the target, so the bar does not climb from zero again when one screen replaces
    // another.
    _currentLoadingAmount = _targetLoadingAmount;
    ShowCaption(_lastText);
    UpdateLoadingProgress();
}

void LoadingScreenUI::OnStarted()
{
    const Canvas* canvas = Get<Canvas>();
    if (!canvas || !_adaptLoadingParentPosByAspect || !_loadingParent || !_loadingParent->GetRectangle())
        return;
    Rectangle& panel = *_loadingParent->GetRectangle();
    panel.SetAnchoredPosition(
        {panel.GetAnchoredPosition().X, canvas->MatchHeight != 0 ? _tallAspectLoadingYPos : _wideAspectLoadingYPos});
}

void LoadingScreenUI::Update()
{
    ShowNextCaption();
    MoveBar();
    if (_targetIsLast && _currentLoadingAmount == _targetLoadingAmount &&
        _currentLoadingAmount < _loadingProgressGoal && _loadingStepQueue.empty())
        ShowComplete();
    if (_downloadFinishedDelayRemaining > 0)
    {
        _downloadFinishedDelayRemaining -= Clock::GetFrameTime();
        if (_downloadFinishedDelayRemaining <= 0)
            ShowBar(true);
    }
}

void LoadingScreenUI::ShowNextCaption()
{
    if (_loadingStepQueue.empty() || Clock::GetTime() < _nextLoadingChangeTime)
        return;
    // Keeps captions readable when steps come quickly: with a minimum of 0.5 seconds, three queued
    // together appear at about 0, 0.5 and 1.
    _nextLoadingChangeTime = Clock::GetTime() + _loadingStepMinDuration;
    ShowCaption(_loadingStepQueue.front());
    _loadingStepQueue.pop_front();
}

void LoadingScreenUI::ShowCaption(const LoadingStep& step)
{
    // A step without a text leaves the caption that is there.
    if (step.Table.empty() || step.Entry.empty() || !_loadingText)
        return;
    _loadingText->Table = step.Table;
    _loadingText->Entry = step.Entry;
}

void LoadingScreenUI::MoveBar()
{
    const int target = _targetLoadingAmount;
    if (_currentLoadingAmount >= target)
        return;
    // Fractions of a unit are saved up: 0.4 left over and 2.3 new make 2.7, so the bar moves by 2
    // and keeps 0.7. The cap prevents a big jump after a long frame.
    _loadingProgressRemainder += std::min(_loadingProgressRate * Clock::GetFrameTime(), MostUnitsAFrame);
    if (_loadingProgressRemainder >= 1)
    {
        const int whole = static_cast<int>(_loadingProgressRemainder);
        _loadingProgressRemainder -= static_cast<float>(whole);
        _currentLoadingAmount = std::min(_currentLoadingAmount + whole, target);
        // A fraction left here would draw the bar past its target.
        if (_currentLoadingAmount == target)
            _loadingProgressRemainder = 0;
    }
    UpdateLoadingProgress();
}

void LoadingScreenUI::UpdateLoadingProgress()
{
    int& target = _targetLoadingAmount;
    // The bar never runs backwards: a target below the amount shown is raised to it.
    target = target < _currentLoadingAmount ? _currentLoadingAmount : std::min(target, _loadingProgressGoal);
    if (_loadingProgressText)
        _loadingProgressText->SetContent(fmt::format("{}/{}", _currentLoadingAmount, _loadingProgressGoal));
    // The fraction is included so that the bar glides, while the text counts whole units.
    if (_loadingProgressFill)
        _loadingProgressFill->Amount =
            (_loadingProgressRemainder + static_cast<float>(_currentLoadingAmount)) / _loadingProgressGoal;
}
}
