#pragma once

#include "TutorialData.h"
#include "TutorialDynamicConfig.h"

#include "engine/world/Component.h"

class Animator;
class Image;

namespace Common
{
class AnimatorStateHandler;
}

namespace Common::TutorialKit
{
// A picture whose sprite may be chosen by whoever starts the tutorial.
struct ConfigurableTutorialGraphic
{
    std::string GraphicKey;
    Ref<Image> TargetImage;

    FIELDS(GraphicKey, TargetImage)
};

// A character or prop that stays for a whole tutorial, and moves where stages begin and end. Its animation can lead the
// tutorial on.
class TutorialGraphic : public Component
{
public:
    virtual void SetUp(const TutorialGraphicScriptableObject* config,
                       const TutorialDynamicConfig::Graphics& configurableGraphics);

    void OnTutorialBegin();
    void OnNextStageStart();
    void OnCurrStageEnd();
    void OnTutorialEnd() { GetObject().Destroy(); }

    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    void AdvanceTutorial();
    void ShowStage(); // for its animation: now the elements that wait for it appear

private:
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    std::vector<ConfigurableTutorialGraphic> _configurableGraphics;
    const TutorialGraphicScriptableObject* _configData = nullptr;
    int _currStageIndex = 0;
    const TutorialGraphicToggleData* _activeToggleData = nullptr;

    void Apply(TutorialGraphicToggleData::StageTriggers trigger);
    void Animate();

    FIELDS(_animator, _animatorStateHandler, _configurableGraphics)
    OPERATIONS(AdvanceTutorial, ShowStage)
};
}
