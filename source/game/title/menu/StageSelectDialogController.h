/*
 * Declares the dialog that stands between the menu and a level. OpenDialog takes no mode and
 * serves match-3, while OpenMode names the mode; _mode then holds whose level is being prepared.
 * The references, prefabs and looks per difficulty come with the scene's data through FIELDS_OF,
 * and what is worked out while running stays out of that list.
 */
#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"
#include "game/common/progression/BoosterAndPowerupSettings.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

// Forward declarations are enough here, because the members hold these types through Ref or a
// pointer. A source file that uses their members must include the full definitions.
class CanvasGroup;
class Image;
class LoadGameSceneButton;
class Rectangle;
class SetNextLevelText;
namespace Common
{
class BoosterShopPopup;
class BoosterToggle;
class OutOfLivesDialogController;
class WinStreakProgressBarUI;
namespace TutorialKit
{
class TutorialHook;
}
}
namespace CoreKit
{
struct LevelOutline;
class PuzzleMode;
}

// How the dialog looks for harder levels.
struct LevelDifficultyDisplay
{
    // The two measures start at 0, so an entry that leaves them alone asks for no extra height and
    // no shift of the button's text.
    float dialogExtraHeight = 0;
    Asset<Picture> dialogBackground;
    Asset<Picture> dialogBanner;
    Ref<Object> dialogDifficultyTextGO;
    Asset<Picture> buttonFrameImage;
    Ref<Object> buttonDifficultyTextGO;
    float buttonTextOffset = 0;
    FIELDS(dialogExtraHeight, dialogBackground, dialogBanner, dialogDifficultyTextGO, buttonFrameImage,
           buttonDifficultyTextGO, buttonTextOffset)
};

// The last stop before a level: what it asks for, which boosters to take along, and the way in.
class StageSelectDialogController : public Common::BasePopupDialogController
{
public:
    // Being inline, this has one definition shared by every file that includes the header.
    static inline Ref<StageSelectDialogController> Instance;

    // Virtual, so a caller that holds only a BasePopupDialogController reference still gets this
    // version.
    void OpenDialog() override; // for match-3
    void OpenMode(const std::string& gameMode);
    void CloseDialog() override; // the booster shop first, when it is open
    void HideDialog() override;

    void TryLoadingGameMode();
    void UseBoosts();
    void SetUpInfoPanel();
    void DisableToggles();

    void OnCreated() override;
    void OnStarted() override;

private:
    Ref<LoadGameSceneButton> _loadGameSceneButton;
    Ref<Common::OutOfLivesDialogController> _outOfLivesDialog; // else the scene's
    Ref<Object> _normalLevelInfoParent;
    Ref<Object> _bonusLevelInfoParent;
    Ref<Object> _goalsParent;
    Ref<Object> _infoPanelViewParent;
    Asset<Template> _levelSelectGoalPrefab;
    Ref<Common::WinStreakProgressBarUI> _winStreakParent;
    Ref<Object> _boosterParent;
    Ref<CanvasGroup> _levelScreenCanvasGroup;
    Ref<Common::BoosterShopPopup> _boosterShopPopup;
    Ref<Common::TutorialKit::TutorialHook> _tutorialHook;
    Ref<Rectangle> _dialogTransform;
    // Not in FIELDS_OF, so it doesn't come with the scene's data; it is 0 until code sets it. The
    // same goes for _buttonBaseYPos.
    float _dialogBaseHeight = 0;
    Ref<Image> _dialogBackground;
    Ref<Image> _dialogBanner;
    Ref<Image> _buttonFrameImage;
    Ref<Rectangle> _buttonTextTransform;
    float _buttonBaseYPos = 0;
    // The order carries meaning: a new look goes after the first entry, or it would become the
    // look of ordinary levels.
    std::vector<LevelDifficultyDisplay> _levelDifficultyDisplays; // the first is for ordinary levels
    Common::ItemInfos _boosterInfos;
    Ref<SetNextLevelText> _title;
    // A plain pointer that owns nothing, null until a mode has been set.
    CoreKit::PuzzleMode* _mode = nullptr; // whose level it is
    std::vector<Ref<Common::BoosterToggle>> _boosterToggles;
    std::vector<int> _spentBoosters; // by number, for the level that is loading

    bool IsForMatch3() const;
    void ChooseMode(const std::string& gameMode);
    void Reopen();
    bool HasUsedUpNewBooster(int nextLevel) const;
    void StartTutorial(int nextLevel);
    bool BringsWinStreak(int nextLevel) const;
    void ExplainNewBooster(int nextLevel) const;
    void Dress(int difficulty);
    void ShowGoals(const CoreKit::LevelOutline& level);
    void SetPlayable(bool playable);
    Routine ReturnIfUnopened();

    // A new member that is to be set in the scene must be listed here too. Run-time state such as
    // _mode, _boosterToggles and _spentBoosters is left out on purpose.
    FIELDS_OF(BasePopupDialogController, _loadGameSceneButton, _outOfLivesDialog, _normalLevelInfoParent,
              _bonusLevelInfoParent, _goalsParent, _infoPanelViewParent, _levelSelectGoalPrefab, _winStreakParent,
              _boosterParent, _levelScreenCanvasGroup, _boosterShopPopup, _tutorialHook, _dialogTransform,
              _dialogBackground, _dialogBanner, _buttonFrameImage, _buttonTextTransform, _levelDifficultyDisplays,
              _title)
    OPERATIONS_OF(BasePopupDialogController, TryLoadingGameMode, OpenMode)
};
