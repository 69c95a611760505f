/*
 * Prepares the main menu: music, the picture of the player's area, and the tutorial to run.
 * SetupForTutorials chooses _tutorialToRun, which SetupTutorialListeners then reads, so they must
 * run in that order. When the welcome tutorial begins, Welcome either tells the opening story,
 * whose end calls EndOpeningStory, or goes straight on; both paths end in the welcome dialog's
 * Begin.
 */
#include "ZQTMainMenuMetaController.h"

#include "BackgroundImageFadeIn.h"
#include "BackgroundMatchAspect.h"
#include "QuibWelcomeTutorialDialogController.h"

#include "game/common/sound/SoundManager.h"
#include "game/common/ui/hud/CoinsHUDView.h"
#include "game/common/ui/hud/StarsHUDView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/account/profile/ProfileHUDView.h"
#include "game/menu/streak/WinStreakCTAButton.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"
#include "game/common/utilities/Utilities.h"
#include "game/narrative/NarrativeManager.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(ZQTMainMenuMetaController)

using Common::NarrativeKit::NarrativeManager;

namespace
{
constexpr int LastLevelWithTutorial = 20; // whoever is past it still gets that one
constexpr float BackgroundFade = 2;
}

void ZQTMainMenuMetaController::OnCreated()
{
    // Set before the base class does its work, so whatever that calls can already find this menu.
    ZQTInstance = this;
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->SwapMusicTracks("Menu", 0);
    MainMenuMetaController::OnCreated();
    SetBackground();
}

int ZQTMainMenuMetaController::GetAreaIndex() const
{
    // A player without a stored area counts as being in area 0. The stored number goes through
    // Clamp because it is used as an index into the area data.
    return _metaAreas->Clamp(Common::ProgressionHandler::GetInt(Common::StatDescriptions::CURRENT_AREA_INDEX, 0));
}

void ZQTMainMenuMetaController::ShowArea(BackgroundMatchAspect& image, int areaIndex) const
{
    // Lifts a negative index to 0, since the cast would turn -1 into a huge one. There is no upper
    // check here, so callers pass an index that comes from GetAreaIndex.
    image.SetSprite(_metaAreas->GetSortedAreaData()[static_cast<std::size_t>(std::max(0, areaIndex))].BackgroundImage);
}

void ZQTMainMenuMetaController::SetBackground()
{
    ShowArea(*_backgroundImage, GetAreaIndex());
}

void ZQTMainMenuMetaController::ReplaceBackground()
{
    // The stored index has already moved on: at area 3 this image shows area 2 and the other one
    // area 3. In area 0 both show the same picture.
    ShowArea(*_previousBackgroundImage, GetAreaIndex() - 1);
    _previousBackgroundImage->GetObject().SetActive(true);
    ShowArea(*_backgroundImage, GetAreaIndex());
    _backgroundFadeIn->Run(BackgroundFade);
}

void ZQTMainMenuMetaController::SetupForTutorials()
{
    MainMenuMetaController::SetupForTutorials();
    TutorialManager* tutorials = TutorialManager::Instance;
    if (!tutorials)
    {
        Log::Warning("<color=#FFE800>[MainMenuMetaController]</color> No Tutorial Manager found");
        return;
    }
    tutorials->Initialize(MAIN_MENU_TUTORIAL_PATH);
    const int level = ZQTProgressionHandler::ZQTInstance->GetTotalLevelsCompleted();
    _tutorialToRun = tutorials->GetRunnableTutorialNameByLevel(level, TutorialStartType::IMMEDIATE);
    // Someone with 25 levels and no tutorial for that number is offered the one for level 20.
    // Someone with 12 levels and none of their own gets nothing.
    if (_tutorialToRun.empty() && level >= LastLevelWithTutorial)
        _tutorialToRun = tutorials->GetRunnableTutorialNameByLevel(LastLevelWithTutorial, TutorialStartType::IMMEDIATE);
}

void ZQTMainMenuMetaController::SetupTutorialListeners()
{
    // The name is lowered before the search, so its capitals don't matter: "QuibWelcomeTutorial"
    // matches.
    if (_quibWelcomeDialogController && Utilities::ToLower(_tutorialToRun).find("quibwelcome") != std::string::npos)
    {
        Action<> onBegin;
        onBegin.Add(this, &ZQTMainMenuMetaController::Welcome);
        TutorialManager::Instance->TutorialBeginAddListener(onBegin);
    }
    MainMenuMetaController::SetupTutorialListeners();
}

void ZQTMainMenuMetaController::Welcome()
{
    // False means that no story will call back, so the dialog has to begin here.
    if (!TellOpeningStory())
        _quibWelcomeDialogController->Begin();
}

bool ZQTMainMenuMetaController::TellOpeningStory()
{
    const bool isKnown = Common::ProgressionHandler::GetInt(StatDescriptions::HEARD_OPENING_STORY, 0) == 1;
    if (!_storyteller || isKnown || ZQTProgressionHandler::ZQTInstance->GetTotalLevelsCompleted() > 0)
        return false;
    // The lines below use the manager without a test, so they rely on the storyteller bringing one
    // with it.
    if (!NarrativeManager::Instance)
        Object::Create(*_storyteller);
    Action<> onEnd;
    onEnd.Add(this, &ZQTMainMenuMetaController::EndOpeningStory);
    // When the story can't be loaded, the welcome goes on without it and the mark stays unset, so
    // it can be tried another time.
    if (!NarrativeManager::Instance->Load(_openingStory, {}, onEnd))
        return false;
    // Only once the story is loaded; otherwise a failed load would leave a cleared page.
    _quibWelcomeDialogController->ClearHomepage();
    return true;
}

void ZQTMainMenuMetaController::EndOpeningStory()
{
    // Marked at the end, not the start, so a player who leaves midway hears the story again.
    Common::ProgressionHandler::SetInt(StatDescriptions::HEARD_OPENING_STORY, 1);
    _quibWelcomeDialogController->Begin();
}
