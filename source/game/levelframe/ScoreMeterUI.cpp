/*
 * Lays out a score bar as a row of spacers and icons, one pair for each threshold, and keeps the
 * bar and the icons in step with the score. Init stores the thresholds and rebuilds the row.
 * Thresholds, spacers and icons share one index, so they must be replaced together. UpdateMeter is
 * called from outside or, with _autoUpdate, by Update.
 */
#include "ScoreMeterUI.h"

#include "engine/interface/LayoutGroup.h"
#include "game/common/progression/InGameStats.h"

#include <algorithm>

REGISTER_COMPONENT(Common::ScoreMeterUI)

namespace Common
{
namespace
{
constexpr float WholeWidth = 100;
}

void ScoreMeterUI::Init(const std::vector<int>& scoreThresholds)
{
    _scoreThresholds = scoreThresholds;
    SetUpTierMeter();
}

void ScoreMeterUI::SetUpTierMeter()
{
    // The old row goes first, so that a second Init doesn't add to it.
    for (const Ref<Object>& icon : _meterIcons)
        icon->Destroy();
    for (const Ref<LayoutElement>& spacer : _meterSpacers)
        spacer->GetObject().Destroy();
    _meterIcons.clear();
    _meterSpacers.clear();
    for (std::size_t tier = 0; tier < _scoreThresholds.size(); ++tier)
    {
        // The spacer is created before its icon and so stands in front of it.
        _meterSpacers.emplace_back(Object::Create(*_meterSpacerPrefab, _tierIconsParent).Get<LayoutElement>());
        _meterIcons.emplace_back(&Object::Create(*_meterIconPrefab, _tierIconsParent));
    }
    SizeMeterSpacers();
}

// The spacers take what the icons leave, so that each icon stands at its own share of the last score.
void ScoreMeterUI::SizeMeterSpacers()
{
    float iconWidth = 0;
    for (const Ref<Object>& icon : _meterIcons)
        if (const auto* element = icon->Get<LayoutElement>())
            iconWidth += element->Flexible.X;
    // Icons that ask for more than the whole width leave 0 for the spacers, never a negative
    // share.
    const float left = WholeWidth - std::clamp(iconWidth, 0.0f, WholeWidth);
    const float last = _scoreThresholds.empty() ? 0 : static_cast<float>(_scoreThresholds.back());
    int before = 0;
    for (std::size_t tier = 0; tier < _meterSpacers.size(); ++tier)
    {
        // The exchange returns the threshold before this one and stores the current one for the
        // next round. With 10, 100 and 1000 the steps are 10, 90 and 900. If the icons take 15 of
        // the width, 85 is left, and the spacers get 0.85, 7.65 and 76.5.
        const int step = _scoreThresholds[tier] - std::exchange(before, _scoreThresholds[tier]);
        _meterSpacers[tier]->Flexible.X = last > 0 ? left * static_cast<float>(step) / last : 0;
    }
    if (auto* layout = _tierIconsParent ? _tierIconsParent->Get<LayoutGroup>() : nullptr)
        layout->Invalidate();
}

// Without a score to reach, the meter is full.
void ScoreMeterUI::UpdateMeter(int currScore)
{
    const int last = _scoreThresholds.empty() ? 0 : _scoreThresholds.back();
    // A score of 250 with a last threshold of 1000 gives 0.25. The division is skipped when the
    // last threshold is 0 or less.
    ShowProgress(last > 0 ? static_cast<float>(currScore) / static_cast<float>(last) : 1);
    for (std::size_t tier = 0; tier < _meterIcons.size(); ++tier)
        if (Object* earned = _meterIcons[tier]->FindChild("Earned"))
            earned->SetActive(currScore >= _scoreThresholds[tier]);
}

void ScoreMeterUI::ShowProgress(float val)
{
    // A score beyond the last threshold keeps the bar full.
    if (_progressMeter)
        _progressMeter->Set(std::clamp(val, 0.0f, 1.0f));
}

void ScoreMeterUI::Update()
{
    if (_autoUpdate && InGameStats::Instance)
        UpdateMeter(InGameStats::Instance->StatsCache.Get(SCORE_KEY, 0));
}
}
