#pragma once

#include "engine/world/Template.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/narrative/NarrativeData.h"
#include "game/title/areas/MetaAreasScriptableObject.h"

class BackgroundImageFadeIn;
class BackgroundMatchAspect;
class QuibWelcomeTutorialDialogController;

// This title's main menu: before the picture of the player's area, with a tutorial for some numbers of levels.
class ZQTMainMenuMetaController : public Common::MainMenuMetaController
{
public:
    static inline Ref<ZQTMainMenuMetaController> ZQTInstance;

    const MetaAreasScriptableObject* MetaAreas() const { return _metaAreas.Get(); }
    void SetBackground();
    void ReplaceBackground(); // after a journey: the new area's picture fades in over the last one's

    void OnCreated() override;

protected:
    void SetupForTutorials() override;
    void SetupTutorialListeners() override;

private:
    Asset<MetaAreasScriptableObject> _metaAreas;
    Ref<BackgroundMatchAspect> _backgroundImage;
    Ref<BackgroundMatchAspect> _previousBackgroundImage;
    Ref<BackgroundImageFadeIn> _backgroundFadeIn;
    Ref<QuibWelcomeTutorialDialogController> _quibWelcomeDialogController;
    Asset<Template> _storyteller; // of the story that comes before the welcome
    Common::NarrativeKit::NarrativeName _openingStory;

    int GetAreaIndex() const;
    void Welcome();
    bool TellOpeningStory(); // once, to newcomers; false when there is nothing to tell
    void EndOpeningStory();
    void ShowArea(BackgroundMatchAspect& image, int areaIndex) const;

    FIELDS_OF(Common::MainMenuMetaController, _metaAreas, _backgroundImage, _previousBackgroundImage, _backgroundFadeIn,
              _quibWelcomeDialogController, _storyteller, _openingStory)
};
