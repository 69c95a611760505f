#pragma once

#include "engine/drawing/Picture.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/Slider.h"
#include "engine/world/Template.h"

namespace Common
{
// A bar that fills with the score, with an icon at each score that earns something. Its "Earned" part shows from then on.
class ScoreMeterUI : public Component
{
public:
    static inline const std::string SCORE_KEY = "SCORE";

    void Init(const std::vector<int>& scoreThresholds); // ascending
    void UpdateMeter(int currScore);
    void ShowProgress(float val); // 0 to 1
    void SetIconTexture(const Asset<Picture>&) {}

    void Update() override;

private:
    Asset<Template> _meterSpacerPrefab;
    Asset<Template> _meterIconPrefab;
    Ref<Object> _tierIconsParent;
    Ref<Slider> _progressMeter;
    bool _autoUpdate = false; // follows the level's tally by itself
    std::vector<int> _scoreThresholds{10, 100, 1000};
    std::vector<Ref<Object>> _meterIcons;
    std::vector<Ref<LayoutElement>> _meterSpacers;

    void SetUpTierMeter();
    void SizeMeterSpacers();

protected:
    FIELDS(_meterSpacerPrefab, _meterIconPrefab, _tierIconsParent, _progressMeter, _autoUpdate, _scoreThresholds)
    WATCH(_meterIcons, _meterSpacers)
};
}
