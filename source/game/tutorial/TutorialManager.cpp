/*
 * Runs one tutorial at a time for the current scene. Initialize stores a scene's descriptions and
 * indexes them by name; FindNext picks what is due, Load builds the runner and graphics, Begin
 * starts the first stage, and End puts everything away and tells the listeners. Load refuses until
 * Initialize has succeeded and while another tutorial runs. _tutorialState and IsTutorialRunning
 * steer these steps, and listeners called by End may already load the next tutorial.
 */
#include "TutorialManager.h"

#include "TutorialComponentFactory.h"
#include "TutorialGraphic.h"
#include "TutorialRunner.h"
#include "TutorialStage.h"

#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Layers.h"
#include "engine/world/World.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/utilities/Utilities.h"

#include <fmt/format.h>
#include <algorithm>
#include <ranges>

REGISTER_COMPONENT(Common::TutorialKit::TutorialManager)

namespace Common::TutorialKit
{
namespace
{
constexpr const char* CameraLayer = "Tutorial";
constexpr int CameraDepth = 100;
}

void TutorialManager::OnCreated()
{
    // The extra instance leaves before it registers anything, and OnDestroyed clears Instance only
    // for its owner, so the first one stays in charge.
    if (Instance)
    {
        Log::Warning("{}Instance of TutorialManager already exists. Destroying extra instance.", LOG_CODE);
        return GetObject().Destroy();
    }
    Instance = this;
    GetObject().MakePersistent();
    _factory = Get<TutorialComponentFactory>();
    FindCamera();
    World::ActiveSceneChanged().Add(this, &TutorialManager::OnActiveSceneChanged);
}

void TutorialManager::OnDestroyed()
{
    if (Instance == this)
        Instance = nullptr;
    _analyticsDelegate.Clear();
}

// --- Where it looks --------------------------------------------------------------------------------------------------

// It only tells where things of the scene are on the screen; the canvases are drawn over all cameras without it.
void TutorialManager::FindCamera()
{
    _tutorialCamera = GetInChildren<::Camera>(true);
    if (_tutorialCamera)
        return;
    auto& camera = Object::Create("Tutorial Camera", &GetObject()).Add<::Camera>();
    camera.SetEnabled(false);
    camera.Clears = false;
    camera.Mask = Layers::Mask(CameraLayer);
    camera.Depth = CameraDepth;
    _tutorialCamera = &camera;
}

void TutorialManager::FollowGameCamera()
{
    if (!_tutorialCamera || !_gameCamera)
        return;
    // Copies the view as it is at this moment; a later move of the game camera needs another call.
    _tutorialCamera->Size = _gameCamera->Size;
    _tutorialCamera->GetObject().SetPosition(_gameCamera->GetObject().GetPosition());
}

Vector2 TutorialManager::GetGameCameraOffset() const
{
    return _gameCamera ? _gameCamera->GetObject().GetPosition() : Vector2{};
}

Canvas* TutorialManager::MainCanvas() const
{
    return _tutorialRunner ? _tutorialRunner->MainCanvas() : nullptr;
}

Object* TutorialManager::CopiedOverlaysParent() const
{
    return _tutorialRunner ? _tutorialRunner->CopiedOverlaysParent() : nullptr;
}

bool TutorialManager::HasCanvases() const
{
    return _tutorialRunner && _tutorialRunner->HasCanvases();
}

// --- A scene's descriptions ------------------------------------------------------------------------------------------

void TutorialManager::Initialize(const std::string& path)
{
    // Reset comes before the lookup, so a path without descriptions leaves the manager not set up
    // and Load refuses.
    Reset();
    const TutorialScriptableObject* descriptions = path.empty() ? nullptr : GetDescriptionsFromPath(path);
    if (descriptions)
        Initialize(*descriptions, path);
    else
        Log::Warning("{}No tutorial descriptions found at path {}. Ignoring initialization...", LOG_CODE, path);
}

void TutorialManager::Initialize(const TutorialScriptableObject& descriptions, const std::string& name)
{
    Reset();
    // Only pointers to the descriptions and their tutorials are kept, so they must stay in memory
    // for as long as the manager uses them.
    _tutorialDescriptions = &descriptions;
    _descriptionsName = name;
    ApplyConfig();
    _tutorialDataDict.clear();
    // The first tutorial of a name wins; a second one is reported and cannot be found by name.
    for (const TutorialData& tutorial : descriptions.Tutorials)
        if (!_tutorialDataDict.emplace(tutorial.Name, &tutorial).second)
            Log::Warning("{}There are two tutorials named {} in {}", LOG_CODE, tutorial.Name, name);
    _setup = true;
}

void TutorialManager::Reset()
{
    // Drops a running tutorial without going through End, so its end listeners are not called. The
    // list of what was told is emptied too, so new descriptions start afresh.
    _setup = false;
    StopRoutines();
    ReleaseTriggerButtons();
    ResetRun();
    _currTutorial = nullptr;
    _currStage = nullptr;
    _tutorialGraphics.clear();
    _stageDatas.clear();
    _dynamicConfig.Reset();
    _subjects.clear();
    _told.clear();
    _tutorialState = TutorialState::NONE;
    if (_tutorialRunner) // of a scene that was left in the middle
        _tutorialRunner->GetObject().Destroy();
}

void TutorialManager::ApplyConfig()
{
    Config = _tutorialDescriptions->TutorialConfigData;
    // An empty name, or "main" in upper or lower case, means the main camera; a name that finds
    // nothing leaves no game camera.
    if (Config.CameraName.empty() || Utilities::ToLower(Config.CameraName) == "main")
        _gameCamera = ::Camera::GetMain();
    else
    {
        const Object* named = World::Find(Config.CameraName);
        _gameCamera = named ? named->Get<::Camera>() : nullptr;
    }
    _canvasSortOrder = Config.CanvasSortOrder;
    _popupConstraintsX = Config.PopupConstraintsX;
    _popupConstraintsY = Config.PopupConstraintsY;
}

const TutorialScriptableObject* TutorialManager::GetDescriptionsFromPath(const std::string& descriptionsPath) const
{
    // An empty path stands for the descriptions already in use, which may be none.
    if (descriptionsPath.empty())
        return _tutorialDescriptions;
    return ScriptableObjectExtensions::LoadResource<TutorialScriptableObject>(descriptionsPath);
}

const TutorialData* TutorialManager::FindTutorial(const std::string& name) const
{
    const auto found = _tutorialDataDict.find(name);
    return found == _tutorialDataDict.end() ? nullptr : found->second;
}

// --- What a level has to teach ---------------------------------------------------------------------------------------

bool TutorialManager::TeachNext(const TutorialGameInfo& own, int level, const Action<>& onEnd,
                                bool useManagerForMouseOverChecks)
{
    // While listeners hear that a scene change ended a tutorial, the state is still EXITED, so
    // they cannot begin another one from here.
    if (_tutorialState == TutorialState::EXITED)
        return false;
    const std::string name = FindNext(own, level);
    if (name.empty())
        return false;
    // Added before Load, since Begin runs inside it and can already end the tutorial.
    TutorialEndAddListener(onEnd);
    if (Load(name, useManagerForMouseOverChecks))
        return true;
    // Load returns false only before Begin, when no listener has been called, so the last one is
    // still onEnd.
    _endEvent.pop_back();
    return false;
}

std::string TutorialManager::FindNext(const TutorialGameInfo& own, int level) const
{
    const auto isNew = [&](const std::string& name) { return !_told.contains(name) && !IsLearned(name); };
    // The level's own tutorial goes first; after it, the order in the descriptions decides.
    if (own.TriggerOnStart && isNew(own.Name))
        return own.Name;
    if (!_tutorialDescriptions)
        return "";
    const auto isDue = [&](const TutorialData& tutorial)
    {
        // Without About a tutorial is not due. Otherwise its subject must be registered and still
        // there, and the level reached: at level 5, a RunLevel of 3 is due and 6 is not.
        const auto subject = tutorial.About.empty() ? _subjects.end() : _subjects.find(tutorial.About);
        return subject != _subjects.end() && subject->second && tutorial.RunLevel <= level && isNew(tutorial.Name);
    };
    const auto found = std::ranges::find_if(_tutorialDescriptions->Tutorials, isDue);
    return found == _tutorialDescriptions->Tutorials.end() ? "" : found->Name;
}

Object* TutorialManager::FindTarget(const std::string& names) const
{
    // The first name that leads to an object wins. With "CRATE|POWERUP2", a registered CRATE whose
    // reference is empty is passed over and POWERUP2 comes next; the world is searched only for
    // names that are not subjects.
    for (const auto part : std::views::split(names, '|'))
    {
        const std::string name(part.begin(), part.end());
        const auto subject = _subjects.find(name);
        if (Object* target = subject == _subjects.end() ? World::Find(name) : subject->second.Get())
            return target;
    }
    return nullptr;
}

// --- Beginning and end -----------------------------------------------------------------------------------------------

bool TutorialManager::Load(const std::string& name, bool useManagerForMouseOverChecks)
{
    if (!_setup)
    {
        Log::Warning("{}Not set up yet, so {} is not loaded", LOG_CODE, name);
        return false;
    }
    if (IsTutorialRunning)
    {
        Log::Warning("{}{} has to wait for the end of {}", LOG_CODE, name, _currTutorial->Name);
        return false;
    }
    _tutorialState = TutorialState::LOADING;
    // Noted before the lookup, so FindNext does not offer a name again that turns out to be
    // unknown.
    _told.insert(name);
    const TutorialData* tutorial = FindTutorial(name);
    if (name.empty())
        Log::Error("{}Tutorial name is empty or null", LOG_CODE);
    else if (!tutorial)
        Log::Error("{}No tutorial found by name of {}", LOG_CODE, name);
    if (!tutorial)
        return false;

    Log::Info("{}Loading {}...", LOG_CODE, name);
    FollowGameCamera();
    // The runner comes before the graphics, which need its canvases, and _currTutorial before
    // CreateGraphics and Begin, which read it.
    CreateRunner();
    _currTutorial = tutorial;
    _stageDatas.clear();
    for (const TutorialStageData& stage : tutorial->StageInfos)
        _stageDatas.push_back(&stage);
    CreateGraphics();
    _useManagerForMouseOverChecks = useManagerForMouseOverChecks;
    Begin();
    // True even if Begin failed: End has then told the listeners already.
    return true;
}

void TutorialManager::CreateRunner()
{
    _tutorialRunner = _tutorialRunnerPrefab
                          ? Object::Create(*_tutorialRunnerPrefab).Get<Common::TutorialKit::TutorialRunner>()
                          : nullptr;
    // Not reported here; Begin then finds no canvases and fails the tutorial.
    if (!_tutorialRunner)
        return;
    _tutorialRunner->Init(_canvasSortOrder, Config.TargetSortingLayer);
    _factory->Init(_tutorialRunner);
}

void TutorialManager::CreateGraphics()
{
    _tutorialGraphics.clear();
    if (!HasCanvases())
        return;
    for (const TutorialGraphicData& data : _currTutorial->GraphicInfos)
        if (TutorialGraphic* graphic = _factory->CreateGraphic(data, _dynamicConfig.GetConfigurableGraphics()))
        {
            // The count so far makes names differ: two graphics named Guide become Guide0 and
            // Guide1.
            graphic->GetObject().Name += std::to_string(_tutorialGraphics.size());
            _tutorialGraphics.push_back(graphic);
        }
}

void TutorialManager::Begin()
{
    if (!HasCanvases())
        return ExitFromFailure("Cannot begin tutorial because there are no canvases");
    if (!HasStages())
        return ExitFromFailure("Cannot begin tutorial because there are no stages");
    _tutorialState = TutorialState::BEGIN;
    // Set before the begin listeners are called, so that they find the tutorial running.
    IsTutorialRunning = true;
    SendNotice(*_currTutorial, GetCurrStageData(), _tutorialState);
    Call(_beginEvent);
    // HideOnStart applies first, so the toggles of the first stage, applied below, have the last
    // word.
    for (const Ref<TutorialGraphic>& graphic : _tutorialGraphics)
        graphic->OnTutorialBegin();
    if (!SetUpStage())
        return;
    SendStageEvent(true);
    for (const Ref<TutorialGraphic>& graphic : _tutorialGraphics)
        graphic->OnNextStageStart();
}

void TutorialManager::ExitFromFailure(const std::string& message)
{
    if (!_currTutorial)
        return;
    _tutorialState = TutorialState::FAILED;
    Log::Error("{}failed for {}. Message: {}", LOG_CODE, _currTutorial->Name, message);
    End();
}

void TutorialManager::OnActiveSceneChanged()
{
    if (!IsTutorialRunning)
        return;
    _tutorialState = TutorialState::EXITED;
    End();
}

// Listeners may begin the next tutorial, so all that belongs to this one is put away before they are told.
void TutorialManager::End()
{
    StopRoutines();
    for (const Ref<TutorialGraphic>& graphic : std::exchange(_tutorialGraphics, {}))
        if (graphic)
            graphic->OnTutorialEnd();
    CleanUpStage();
    ReleaseTriggerButtons();
    // Kept aside, because a listener that loads the next tutorial changes the member.
    const TutorialState state = _tutorialState;
    if (state == TutorialState::COMPLETED)
        SendCompleteEvent();

    const TutorialData& ended = *_currTutorial;
    const TutorialStageData* firstStage = HasStages() ? _stageDatas.front() : nullptr;
    ++_runs;
    // Load refuses while IsTutorialRunning is set, so it is cleared before an end listener can ask
    // for the next tutorial.
    ResetRun();
    if (_tutorialRunner)
        _tutorialRunner->GetObject().Destroy();
    _tutorialRunner = nullptr;

    _beginEvent.clear();
    // The lists are emptied before the calls, so listeners added meanwhile belong to the next
    // tutorial and are neither called nor lost here.
    const Listeners failed = std::exchange(_onTutorialFailedEvent, {});
    const Listeners flagged = std::exchange(_onFlagCompleteEvent, {});
    const Listeners over = std::exchange(_endEvent, {});
    if (state == TutorialState::FAILED)
    {
        Call(failed);
        Call(flagged);
    }
    Call(over);

    SendNotice(ended, firstStage, state);
    // A tutorial cut off by a scene change does not count as learned; a completed or failed one is
    // handed on.
    if (state != TutorialState::EXITED)
        RememberAsLearned(ended);
    // A listener has begun the next tutorial: _currTutorial, the stages and the dynamic config are
    // already its own.
    if (IsTutorialRunning)
        return;
    _currTutorial = nullptr;
    _stageDatas.clear();
    _dynamicConfig.Reset();
    if (state != TutorialState::FAILED)
        _tutorialState = TutorialState::NONE;
}

void TutorialManager::CleanUpStage()
{
    // The member is empty before CleanUp runs, so a nested call finds nothing left to do.
    if (TutorialStage* stage = std::exchange(_currStage, nullptr))
        stage->CleanUp();
}

void TutorialManager::ResetRun()
{
    // _currTutorial and the end listeners are left alone, since End still needs them after this.
    IsTutorialRunning = false;
    _triggeringNextStage = false;
    _advanceCondition = nullptr;
    _nextTrigger = nullptr;
    _gameActionNumber = -1;
    _stageIndex = 0;
    _manualAdvance = false;
    _useManagerForMouseOverChecks = false;
    _clickStartedInHighlight = false;
    _stageHasOnTutorialFailedEvent = false;
    _stageStartEventDict.clear();
    _stageEndEventDict.clear();
    ResetSkip();
}

// Takes a copy, so a listener may add others without disturbing the loop.
void TutorialManager::Call(Listeners listeners)
{
    for (const Action<>& listener : listeners)
        listener();
}

void TutorialManager::Call(const std::map<int, Listeners>& listeners, int stageIndex)
{
    if (const auto found = listeners.find(stageIndex); found != listeners.end())
        Call(found->second);
}

// --- What runs -------------------------------------------------------------------------------------------------------

std::optional<std::string> TutorialManager::GetCurrTutorialName() const
{
    return _currTutorial ? std::optional(_currTutorial->Name) : std::nullopt;
}

bool TutorialManager::IsTutorialWithNameRunning(const std::string& tutorialName)
{
    return Instance && Instance->IsTutorialRunning && Instance->GetCurrTutorialName() == tutorialName;
}

const TutorialStageData* TutorialManager::GetCurrStageData() const
{
    // A negative index turns into a huge one, so the one comparison covers both ends.
    const auto index = static_cast<std::size_t>(_stageIndex);
    return index < _stageDatas.size() ? _stageDatas[index] : nullptr;
}

std::optional<std::vector<TutorialHighlightData>> TutorialManager::GetCurrStageHighlightDatas() const
{
    const TutorialStageData* stage = GetCurrStageData();
    // No value means no stage; an empty list means a stage without highlights.
    return stage ? std::optional(stage->HighlightInfos) : std::nullopt;
}

std::optional<std::string> TutorialManager::GetGameType() const
{
    // A game mode that is there names the game; the tutorial's own setting counts only without
    // one.
    if (CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode())
        return mode->GetGameName();
    if (!_currTutorial || _currTutorial->CustomGameModeName.empty())
        return std::nullopt;
    return _currTutorial->CustomGameModeName;
}
}
