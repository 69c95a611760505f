/*
 * Writes the score into a label, either when UpdateText is called or, with _autoUpdate, from
 * InGameStats on each Update.
 */
#include "ScoreTextUI.h"

#include "game/common/progression/InGameStats.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::ScoreTextUI)

namespace Common
{
void ScoreTextUI::OnCreated()
{
    // A label set in the fields takes precedence.
    if (!_text)
        _text = Get<Text>();
}

void ScoreTextUI::UpdateText(int score)
{
    Write(_text, score);
}

void ScoreTextUI::Update()
{
    if (_autoUpdate && InGameStats::Instance)
        UpdateText(InGameStats::Instance->StatsCache.Get(SCORE_KEY, 0));
}
}
