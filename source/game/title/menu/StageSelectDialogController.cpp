/*
 * Shows the next level of a chosen puzzle mode and leads into it. ChooseMode sets the mode, its
 * boosters and its scene and fills the info panel; Reopen sets up the booster toggles, opens the
 * dialog and starts a tutorial where one is due. TryLoadingGameMode checks the lives and starts
 * the loading, UseBoosts then spends the chosen boosters on the same press, and ReturnIfUnopened
 * takes it all back if the level does not open. These steps share _mode, so a mode has to be
 * chosen before the others run.
 */
#include "StageSelectDialogController.h"

#include "LevelSelectGoal.h"
#include "LevelTexts.h"
#include "engine/interface/Button.h"
#include "engine/world/World.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "game/common/analytics/AnalyticsPlatform.h"
#include "game/levelframe/items/BoosterShopPopup.h"
#include "game/levelframe/items/BoosterToggle.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/SceneButtons.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/shop/lives/OutOfLivesDialogController.h"
#include "game/menu/streak/WinStreakProgressBarUI.h"
#include "game/events/manager/EventManager.h"
#include "game/match3/session/Match3GameSettings.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/tutorial/TutorialHook.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(StageSelectDialogController)

namespace
{
constexpr const char* WinStreakTutorial = "WinStreak";
}

using Common::ProgressionHandler;
using Common::Show;
using CoreKit::LevelOutline;
using CoreKit::PuzzleMode;
using StatDescriptions::GAME_MODE;

void StageSelectDialogController::OnCreated()
{
    BasePopupDialogController::OnCreated();
    // A second dialog destroys itself and leaves the first one registered.
    if (Instance)
        return GetObject().Destroy();
    Instance = this;

    // Height and text position are remembered once, because Dress adds a difficulty's extra to
    // them. Added to the current values, the extras would pile up from level to level.
    if (_dialogTransform)
        _dialogBaseHeight = _dialogTransform->GetSize().Y;
    if (_buttonTextTransform)
        _buttonBaseYPos = _buttonTextTransform->GetAnchoredPosition().Y;
}

void StageSelectDialogController::OnStarted()
{
    if (!_outOfLivesDialog)
        _outOfLivesDialog = World::First<Common::OutOfLivesDialogController>();
    // Reopen keeps the mode chosen last, where OpenDialog would go back to match-3.
    if (_outOfLivesDialog)
        _outOfLivesDialog->OnOpenDialog.Add(this, &StageSelectDialogController::Reopen);
    // A mode chosen before the start is kept.
    if (!_mode)
        ChooseMode(GAME_MODE);
    // After the press has led into the level, or has been refused and switched all toggles off.
    if (Button* play = _loadGameSceneButton ? _loadGameSceneButton->Get<Button>() : nullptr)
        play->OnClick.Add(this, &StageSelectDialogController::UseBoosts);
}

// What the next level is like.

bool StageSelectDialogController::IsForMatch3() const
{
    return _mode->GetName() == GAME_MODE;
}

void StageSelectDialogController::ChooseMode(const std::string& gameMode)
{
    PuzzleMode* mode = PuzzleMode::Find(gameMode);
    // An unknown name leaves the present mode in place. The same mode again skips the setup, so
    // the info panel is filled only when the mode changes.
    if (!mode || mode == _mode)
        return;
    _mode = mode;
    const auto* items = Common::GameModeSettings::GetBoosterAndPowerupGameModeSettings(gameMode);
    // A mode without settings gets an empty list, not the boosters of the mode before it.
    _boosterInfos = items ? items->BoosterLibrary : Common::ItemInfos{};
    if (const auto scene = ValueOf<ScenesInBuild>(gameMode); scene && _loadGameSceneButton)
        _loadGameSceneButton->NextScene = *scene;
    if (_title)
        _title->SetMode(gameMode);
    // Comes last, as it reads the level from the new _mode.
    SetUpInfoPanel();
}

void StageSelectDialogController::SetUpInfoPanel()
{
    if (!ProgressionHandler::Exists())
        return;
    using Difficulty = LevelOutline::Difficulty;
    // Empty when there is no such level to read: the play button is then locked and the dialog
    // wears its plainest look.
    const std::optional<LevelOutline> level = _mode->ReadLevel(_mode->GetNextLevel());
    SetPlayable(level.has_value());
    const Difficulty difficulty = level ? level->LevelDifficulty : Difficulty::NONE;
    const bool isHarder = difficulty == Difficulty::MEDIUM || difficulty == Difficulty::DIFFICULT;
    // Index 0 is the look for everything that is not harder. The harder ones sit at their enum
    // value less one, so a value of 2 takes index 1.
    Dress(isHarder ? static_cast<int>(difficulty) - 1 : 0);

    const bool isBonus = difficulty == Difficulty::BONUS;
    Show(_bonusLevelInfoParent, isBonus);
    Show(_normalLevelInfoParent, !isBonus);
    if (isBonus)
        return;
    // In match-3 the win streak bar replaces the goals once it is unlocked. The test for a missing
    // bar also protects the call on it further down.
    const bool showsGoals =
        !IsForMatch3() || ProgressionHandler::Instance()->IsBonusWinStreakLocked(false) || !_winStreakParent;
    Show(_winStreakParent, !showsGoals);
    Show(_goalsParent, showsGoals);
    if (!showsGoals)
        _winStreakParent->InitFromMainMenu(true, _levelScreenCanvasGroup, true);
    else if (level)
        ShowGoals(*level);
}

void StageSelectDialogController::Dress(int difficulty)
{
    if (_levelDifficultyDisplays.empty())
        return;
    const int last = static_cast<int>(_levelDifficultyDisplays.size()) - 1;
    // A difficulty beyond the list takes the last look: index 2 with two displays becomes 1.
    const LevelDifficultyDisplay& chosen = _levelDifficultyDisplays[std::min(difficulty, last)];
    _dialogBackground->Sprite = chosen.dialogBackground;
    _dialogBanner->Sprite = chosen.dialogBanner;
    _buttonFrameImage->Sprite = chosen.buttonFrameImage;
    _dialogTransform->SetSize({_dialogTransform->GetSize().X, _dialogBaseHeight + chosen.dialogExtraHeight});
    _buttonTextTransform->SetAnchoredPosition(
        {_buttonTextTransform->GetAnchoredPosition().X, _buttonBaseYPos + chosen.buttonTextOffset});
    // Compares addresses, which works because chosen refers into this same list; one display
    // matches and the texts of the others are hidden.
    for (const LevelDifficultyDisplay& display : _levelDifficultyDisplays)
    {
        Show(display.dialogDifficultyTextGO, &display == &chosen);
        Show(display.buttonDifficultyTextGO, &display == &chosen);
    }
}

void StageSelectDialogController::ShowGoals(const LevelOutline& level)
{
    if (!_levelSelectGoalPrefab)
        return;
    for (Object* child : _infoPanelViewParent->GetChildren())
    {
        // Switched off as well, so that an old goal is out of sight even if its destruction is
        // completed later.
        child->SetActive(false);
        child->Destroy();
    }
    for (const LevelOutline::Goal& goal : level.Goals)
        Object::Create(*_levelSelectGoalPrefab, _infoPanelViewParent).Get<LevelSelectGoal>()->Init(goal);
}

// Opening and closing.

void StageSelectDialogController::OpenDialog()
{
    OpenMode(GAME_MODE);
}

void StageSelectDialogController::OpenMode(const std::string& gameMode)
{
    ChooseMode(gameMode);
    Reopen();
}

void StageSelectDialogController::Reopen()
{
    // Rebuilt from the children at each opening. Without the clearing a toggle would be listed
    // twice, and UseBoosts would spend two for it.
    _boosterToggles.clear();
    if (_boosterShopPopup)
        _boosterShopPopup->Init(_boosterInfos, {}, {});
    // The level about to be played: 9 completed give 10, and a missing handler gives 1. Boosters
    // and tutorials are matched against this number.
    const int nextLevel =
        (ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLevelsCompleted(_mode->GetName()) : 0) + 1;
    for (const Object* child : _boosterParent->GetChildren())
        if (auto* toggle = child->Get<Common::BoosterToggle>())
        {
            toggle->SetUp(nextLevel, _boosterInfos, _levelScreenCanvasGroup, _boosterShopPopup);
            _boosterToggles.push_back(toggle);
        }
    Show(_boosterShopPopup, false);
    BasePopupDialogController::OpenDialog();
    if (IsForMatch3())
        StartTutorial(nextLevel);
    else
        ExplainNewBooster(nextLevel);
}

// Its gift came in another puzzle game and is gone: to teach it now would lead into the shop.
bool StageSelectDialogController::HasUsedUpNewBooster(int nextLevel) const
{
    // Looks only at boosters that arrive at exactly this level. Where none does, or without a
    // progression handler, the answer is false.
    return std::ranges::any_of(_boosterInfos,
                               [nextLevel](const Common::BoosterOrPowerupInfo& info)
                               {
                                   return info.Level == nextLevel && ProgressionHandler::Exists() &&
                                          ProgressionHandler::Instance()->GetBoostCount(info.NumKey) <= 0;
                               });
}

// What is new before this level.
void StageSelectDialogController::StartTutorial(int nextLevel)
{
    // A welcome tutorial that is under way moves on by one step, and no other is started over it.
    if (TutorialManager::IsTutorialWithNameRunning(StatDescriptions::WELCOME_TUTORIAL_NAME))
        return TutorialManager::Instance->DoManualAdvance();
    if (HasUsedUpNewBooster(nextLevel))
        return;
    if (!_tutorialHook)
        return;
    // Other levels ask for a tutorial by their number. The win streak has one by name, at whose
    // end its description opens.
    if (!BringsWinStreak(nextLevel))
        return _tutorialHook->StartTutorial(nextLevel, {}, {}, {}, true);
    Action<> onEnd;
    onEnd.Add(_winStreakParent.Get(), &Common::WinStreakProgressBarUI::OnOpenDescription);
    _tutorialHook->StartTutorial(WinStreakTutorial, {}, onEnd, {}, true);
}

// In other puzzles, where the same stock has other effects.
void StageSelectDialogController::ExplainNewBooster(int nextLevel) const
{
    const auto info = std::ranges::find(_boosterInfos, nextLevel, &Common::BoosterOrPowerupInfo::Level);
    // The tutorial's name is put together from mode and booster: a mode called Foo and NumKey 3
    // give FooBooster3.
    if (info != _boosterInfos.end() && _tutorialHook && !HasUsedUpNewBooster(nextLevel))
        _tutorialHook->StartTutorial(fmt::format("{}Booster{}", _mode->GetName(), info->NumKey), {}, {}, {}, true);
}

// The first level before which its bar takes the place of the goals.
bool StageSelectDialogController::BringsWinStreak(int nextLevel) const
{
    const auto* settings = Common::GameModeSettings::GetSettings<Match3::Match3GameSettings>(GAME_MODE);
    // Equal, not at least: the streak is introduced before this one level and not again before
    // later ones.
    return settings && nextLevel == settings->MinWinStreakLevel && _winStreakParent &&
           _winStreakParent->GetObject().IsActive();
}

void StageSelectDialogController::CloseDialog()
{
    // While the booster shop is open, closing shuts only the shop; the next call closes the dialog
    // itself.
    if (_boosterShopPopup && _boosterShopPopup->GetObject().IsActive())
        _boosterShopPopup->OnClose();
    else
        BasePopupDialogController::CloseDialog();
}

void StageSelectDialogController::HideDialog()
{
    // A booster chosen now must not still be on at the next opening.
    DisableToggles();
    BasePopupDialogController::HideDialog();
}

void StageSelectDialogController::DisableToggles()
{
    for (const Ref<Common::BoosterToggle>& toggle : _boosterToggles)
        toggle->ToggleOff();
}

// Into the level.

void StageSelectDialogController::TryLoadingGameMode()
{
    if (!ProgressionHandler::Exists())
        return;
    ProgressionHandler& player = *ProgressionHandler::Instance();
    if (player.GetNumLives() <= 0)
    {
        // Besides closing, this turns the toggles off, so the refused press costs no boosters.
        HideDialog();
        if (_outOfLivesDialog)
            _outOfLivesDialog->OpenDialog();
        return;
    }
    // Keeps a second press from entering twice while the level loads. ReturnIfUnopened unlocks the
    // button again.
    SetPlayable(false);
    const std::string& mode = _mode->GetName();
    player.PrepareToEnterLevel(mode, player.IsInRandomMode(mode)
                                         ? Common::AnalyticsPlatform::MISC_PRODUCTS__END_OF_CONTENT
                                         : Common::AnalyticsPlatform::MISC_PRODUCTS__LEVEL);
    player.SetAndCacheWinStreaks();
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->PrepareForInGameEvents();
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->SwapMusicTracks(mode, 0);
    _loadGameSceneButton->LoadNextScene();
    StartRoutine(ReturnIfUnopened());
    Common::ProgressionHandler::SavePlayerToCloud();
}

void StageSelectDialogController::UseBoosts()
{
    if (!ProgressionHandler::Exists())
        return;
    ProgressionHandler& player = *ProgressionHandler::Instance();
    for (const Ref<Common::BoosterToggle>& toggle : _boosterToggles)
    {
        if (!toggle->IsToggleOn())
            continue;
        // Compared with the count after the use: 3 down to 2 puts the booster on the list of those
        // to give back, while 3 that stays 3 does not.
        const int owned = player.GetBoostCount(toggle->BoosterNum());
        player.UseBoost(toggle->BoosterNum(), 1);
        if (player.GetBoostCount(toggle->BoosterNum()) < owned) // none is spent while they are infinite
            _spentBoosters.push_back(toggle->BoosterNum());
    }
}

// The level takes the place of this dialog. Where both are still here after the loading, it failed.
Routine StageSelectDialogController::ReturnIfUnopened()
{
    // Forgets what an earlier attempt spent. UseBoosts has to add its entries after this, or they
    // would be missing from the return below.
    _spentBoosters.clear();
    if (!Common::LoadingManager::Instance)
        co_return;
    // Gives the loading a frame to begin before its state is asked for.
    co_await NextFrame{};
    // The instance is tested anew in each frame, since it can go away during the wait.
    while (Common::LoadingManager::Instance && Common::LoadingManager::Instance->IsLoading())
        co_await NextFrame{};
    if (ProgressionHandler::Exists())
    {
        // One back for each entry, as UseBoosts took one for each toggle.
        for (const int booster : _spentBoosters)
            ProgressionHandler::Instance()->UpdateBoost(booster, 1);
        ProgressionHandler::Instance()->ReturnFromUnopenedLevel();
    }
    // From here on the rest of the entry is undone: the cached stats, the level's music, the
    // chosen toggles and the locked button.
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->ClearCache();
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->SwapMusicTracks("Menu", 0);
    DisableToggles();
    SetPlayable(true);
}

// Locks the button when there is no level or one is loading, and frees it otherwise. Both the
// scene button and its Button may be missing.
void StageSelectDialogController::SetPlayable(bool playable)
{
    if (Button* play = _loadGameSceneButton ? _loadGameSceneButton->Get<Button>() : nullptr)
        play->IsInteractable = playable;
}
