#pragma once

#include "TutorialData.h"
#include "TutorialDynamicConfig.h"
#include "TutorialGameInfo.h"
#include "TutorialName.h"

#include "engine/world/Component.h"

#include <functional>
#include <optional>
#include <set>

class Camera;
class Canvas;
class Control;

namespace Common::TutorialKit
{
class TutorialComponentFactory;
class TutorialGraphic;
class TutorialHelperButton;
class TutorialRunner;
class TutorialStage;

enum class TutorialState
{
    NONE,
    LOADING,
    BEGIN,
    ADVANCING,
    WAIT_FOR_INPUT,
    COMPLETED,
    FAILED, // also when the player skips it
    EXITED  // its scene is gone
};
NAMES(TutorialState, NONE, LOADING, BEGIN, ADVANCING, WAIT_FOR_INPUT, COMPLETED, FAILED, EXITED)

// Leads the player through one tutorial at a time, over whatever scene is active, and remembers which ones are learned.
// It lives as long as the game. Each scene names its descriptions once; then:
//
//     TutorialManager::Instance->TutorialEndAddListener(onEnd);      listeners hear of one tutorial only
//     TutorialManager::Instance->Load("Level1", false);
//
// What a mode asks and tells is virtual, so that a test can teach without any content.
class TutorialManager : public Component
{
public:
    static constexpr const char* ALL_TUTORIALS_COMPLETED = "ALL_TUTORIALS_COMPLETED"; // the player's list
    static constexpr char SAVE_STRING_DELIMITER = ',';
    static constexpr const char* LOG_CODE = "<color=#FD6CFD>[Tutorial Manager] </color>";

    static inline Ref<TutorialManager> Instance;

    bool IsTutorialRunning = false;
    TutorialConfigData Config;

    // Its life.
    virtual void Initialize(const std::string& path);
    void Initialize(const TutorialScriptableObject& descriptions, const std::string& name); // which stay alive
    // Begins a tutorial; false when there is none of that name. With the flag, the manager itself watches the finger; a
    // mode that asks MouseOverHighlight before it acts leaves it out.
    virtual bool Load(const std::string& name, bool useManagerForMouseOverChecks);
    void ExitFromFailure(const std::string& message);
    // Begins what the level has to teach next: its own tutorial, then one after another those about new things in it.
    // The listener hears of its end, and asks again; false when nothing is left.
    bool TeachNext(const TutorialGameInfo& own, int level, const Action<>& onEnd, bool useManagerForMouseOverChecks);
    std::string FindNext(const TutorialGameInfo& own, int level) const; // ""
    void SetSubjects(TutorialSubjects subjects) { _subjects = std::move(subjects); }
    // A subject, or an object of the scene; of several names, "Left|Right", the first that is there.
    Object* FindTarget(const std::string& names) const;

    std::optional<std::string> GetCurrTutorialName() const;
    static bool IsTutorialWithNameRunning(const std::string& tutorialName);
    virtual int GetCurrStageIndex() const { return _stageIndex; }
    virtual std::optional<std::vector<TutorialHighlightData>> GetCurrStageHighlightDatas() const;
    bool HasCanvases() const;
    bool HasStages() const { return !_stageDatas.empty(); }
    std::optional<std::string> GetGameType() const;

    // What there is to learn. An empty path means the descriptions of this scene.
    virtual std::string GetRunnableTutorialNameByLevel(int level, TutorialStartType startType,
                                                       const std::string& descriptionsPath = "") const; // or ""
    bool HasRunnableTutorialWithName(const std::string& tutorialName, TutorialStartType startType,
                                     const std::string& descriptionsPath = "", bool ignoreWarning = false) const;
    // Learned or skipped, and not one that is told every time.
    bool IsLearned(const std::string& tutorialName) const;
    bool IsTutorialCompleted(const std::string& tutorialName, const TutorialScriptableObject* descriptions) const;
    const TutorialScriptableObject* GetDescriptionsFromPath(const std::string& descriptionsPath) const;
    std::string GetAllTutorialsCompleted() const;
    void SetAllTutorialsCompleted(const std::string& value);
    std::set<std::string> GetCompletedTutorialsHashSet() const;
    void AddCompletedTutorial(const std::string& tutorialName);
    void DebugResetSpecificTutorials(const std::string& tutorialsToReset);

    // Listeners.
    virtual void TutorialBeginAddListener(Action<> listener) { _beginEvent.push_back(std::move(listener)); }
    virtual void TutorialEndAddListener(Action<> listener) { _endEvent.push_back(std::move(listener)); }
    void OnFlaggedCompleteAddListener(Action<> listener) { _onFlagCompleteEvent.push_back(std::move(listener)); }
    virtual void AddTutorialFailedListener(Action<> listener) { _onTutorialFailedEvent.push_back(std::move(listener)); }
    virtual void TutorialStageStartAddListener(int stageIndex, Action<> listener)
    {
        _stageStartEventDict[stageIndex].push_back(std::move(listener));
    }
    void TutorialStageEndAddListener(int stageIndex, Action<> listener)
    {
        _stageEndEventDict[stageIndex].push_back(std::move(listener));
    }
    // Told the tutorial's name, a description of what the stage waits for, the stage and the state; these stay.
    template <class Owner, class Callback>
    auto AddAnalyticsListener(Owner* owner, Callback callback)
    {
        return _analyticsDelegate.Add(owner, callback);
    }
    template <class... Callback>
    void RemoveAnalyticsListener(Callback... callback)
    {
        _analyticsDelegate.Remove(callback...);
    }

    // From stage to stage.
    // The player has done what the stage waits for; it goes on once the condition holds.
    virtual void TriggerNextStage(int gameActionNumber, std::function<bool()> advanceCondition);
    virtual void DoManualAdvance();
    virtual int GetGameActionTriggerValue() const;          // what the stage waits for; -1 for none
    virtual std::string GetButtonActionTriggerName() const; // "" when it waits for no button
    bool CompareTriggerType(TriggerType type) const;
    bool IsWaitingForPlayer() const; // rather than for game code or its clock
    void ShowStage(bool showPostGraphicAnimations);
    void NextStage();

    // The finger.
    virtual bool MouseOverHighlight(); // whether it may reach the game; may end the stage
    // Whether a tap at this point of the screen is passed on to a button that lies below the darkness.
    bool PassesTapTo(const Object& object, Vector2 screenPoint) const;

    // For what a tutorial shows.
    const Ref<TutorialComponentFactory>& Factory() const { return _factory; }
    const Ref<Common::TutorialKit::TutorialRunner>& TutorialRunner() const { return _tutorialRunner; }
    const Ref<::Camera>& Camera() const { return _tutorialCamera; } // sees the scene as the game's camera does
    const Ref<::Camera>& GameCamera() const { return _gameCamera; }
    Vector2 PopupConstraintsX() const { return _popupConstraintsX; }
    Vector2 PopupConstraintsY() const { return _popupConstraintsY; }
    Canvas* MainCanvas() const;
    Object* CopiedOverlaysParent() const; // for parts of the interface that shall be seen above the darkened screen
    Vector2 GetGameCameraOffset() const;
    TutorialDynamicConfig& DynamicConfig() { return _dynamicConfig; }
    void SetDynamicConfig(TutorialDynamicConfig config) { _dynamicConfig = std::move(config); }
    const TutorialStageData* GetCurrStageData() const;

    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override;

private:
    using Listeners = std::vector<Action<>>;

    TutorialName FTUE_TUTORIAL_NAME = "Level1"; // the very first steps
    Action<std::string, std::string, int, TutorialState> _analyticsDelegate;
    Ref<TutorialComponentFactory> _factory;
    Asset<Template> _tutorialRunnerPrefab;
    Ref<Common::TutorialKit::TutorialRunner> _tutorialRunner;
    Ref<::Camera> _tutorialCamera;
    Ref<::Camera> _gameCamera;
    int _canvasSortOrder = 40;
    Vector2 _popupConstraintsX{0, 1};
    Vector2 _popupConstraintsY{0, 1};

    const TutorialScriptableObject* _tutorialDescriptions = nullptr;
    std::string _descriptionsName;
    std::map<std::string, const TutorialData*> _tutorialDataDict;
    const TutorialData* _currTutorial = nullptr;
    std::vector<const TutorialStageData*> _stageDatas;
    Ref<TutorialStage> _currStage; // absent once it is cleaned up
    bool _setup = false;
    TutorialState _tutorialState = TutorialState::NONE;
    int _runs = 0; // that have ended; tells whether one ended in the middle of a step
    int _stageIndex = 0;
    std::vector<Ref<TutorialGraphic>> _tutorialGraphics;
    TutorialDynamicConfig _dynamicConfig;
    TutorialSubjects _subjects;
    std::set<std::string> _told; // in this scene

    const Common::TutorialKit::TriggerNextStageAction* _nextTrigger = nullptr;
    std::vector<Ref<Control>> _nextTriggerButtons;
    int _gameActionNumber = -1;
    bool _triggeringNextStage = false; // the stage ends: nothing more is taken
    std::function<bool()> _advanceCondition;
    bool _manualAdvance = false;

    bool _useManagerForMouseOverChecks = false;
    bool _clickStartedInHighlight = false;
    double _readBy = 0; // no touch ends the stage before
    float _waitForSkipDuration = 10;
    int _tapsToShowSkipButton = 7;
    Asset<Template> _skipButtonPrefab; // without one nothing can be skipped
    Ref<TutorialHelperButton> _skipButton;
    RoutineHandle _showSkipButtonRoutine;
    std::set<Ref<Object>> _absoluteClickTargets; // the tutorial is not meant by a touch on these
    int _numTaps = 0;

    Listeners _beginEvent;
    Listeners _endEvent;
    Listeners _onFlagCompleteEvent;
    Listeners _onTutorialFailedEvent;
    bool _stageHasOnTutorialFailedEvent = false;
    std::map<int, Listeners> _stageStartEventDict;
    std::map<int, Listeners> _stageEndEventDict;

    static void Call(Listeners listeners);
    static void Call(const std::map<int, Listeners>& listeners, int stageIndex);

    // Life.
    void Reset();
    void FindCamera();
    void FollowGameCamera();
    void ApplyConfig();
    void CreateRunner();
    void CreateGraphics();
    void Begin();
    void End();
    void CleanUpStage();
    void ResetRun();
    void OnActiveSceneChanged();
    const TutorialData* FindTutorial(const std::string& name) const;
    void RememberAsLearned(const TutorialData& tutorial);

    // Reports.
    void SendNotice(const TutorialData& tutorial, const TutorialStageData* stage, TutorialState state);
    void SendStageEvent(bool isStart) const;
    void SendCompleteEvent() const;

    // Stages.
    bool SetUpStage(); // false when the tutorial ended meanwhile
    bool SetUpNextTrigger();
    bool BindTriggerButtons();
    bool BindTriggerButton(const std::string& name);
    void ReleaseTriggerButtons();
    Routine DelayAdvance();
    void AdvanceStage();
    void LeaveStage();
    bool ManualAdvanceCondition() const { return _manualAdvance; }

    // The finger.
    static std::vector<Object*> GetMouseoverResults(); // topmost first
    bool IsOverHighlight(const std::vector<Object*>& touched) const;
    Control* FindTriggerButton(const std::vector<Object*>& touched) const;
    void PassToTriggerButton();
    void EndByClick();
    void HandleTapsForSkipButton();
    void StartSkipRoutine();
    Routine ShowSkipButtonLater();
    void CreateSkipButton();
    void HandleSkipForNextStage();
    void ExitFromFailureSkipButton();
    void ResetSkip();
    bool IsSkipButtonDisabled() const;

    FIELDS(FTUE_TUTORIAL_NAME, _tutorialRunnerPrefab, _waitForSkipDuration, _tapsToShowSkipButton, _skipButtonPrefab)
    WATCH(IsTutorialRunning, _stageIndex, _tutorialState, _gameActionNumber)
};
}

// The rest of the game knows it by these names.
using Common::TutorialKit::TutorialManager;
using Common::TutorialKit::TutorialStartType;
