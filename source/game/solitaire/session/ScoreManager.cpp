/*
 * Keeps the length of the current run and turns it into points, and shows both score and
 * multiplier. ScoreManager writes to the tally in InGameStats; the two UI components read every
 * frame and act when a value differs from the one they last saw.
 */
#include "ScoreManager.h"

#include "GameModeSolitaire.h"
#include "StatDescriptions.h"
#include "engine/animation/Animator.h"
#include "engine/interface/Texts.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/ui/Parts.h"
#include "game/levelkit/goals/LevelGoals.h"

REGISTER_COMPONENT(Solitaire::ScoreManager)
REGISTER_COMPONENT(Solitaire::MultiplierUI)
REGISTER_COMPONENT(Solitaire::ScoreGainUI)

namespace Solitaire
{
void ScoreManager::OnCardMatched()
{
    // Counted before the multiplier is read, so a card profits from the step it reaches. With a
    // row of threshold 3 and multiplier 2, the first two cards earn 100 each and the third 200.
    ++_consecutiveMatches;
    OnCardRemoved();
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Increment(StatDescriptions::SCORE, GetMultiplier() * SCORE_PER_CARD);
}

void ScoreManager::OnCardRemoved()
{
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Increment(
            GoalUtils::GetStatsKey(std::string(StatDescriptions::CARDS)), 1);
}

int ScoreManager::GetMultiplier() const
{
    int best = 1;
    // The rows may stand in any order, and the result is never below 1.
    for (const MultiplierThreshold& row : _multiplierThresholds)
        if (row.Threshold <= _consecutiveMatches)
            best = std::max(best, row.Multiplier);
    return best;
}

void ScoreGainUI::Update()
{
    const bool isDealing = GameModeSolitaire::Instance->CurrentGameState == GameState::INTRO_ANIMATION;
    if (isDealing || !Common::InGameStats::Instance)
        return;
    Common::Show(_total, true);
    const int score = Common::InGameStats::Instance->StatsCache.Get(std::string(StatDescriptions::SCORE), 0);
    const int gain = score - std::exchange(_counted, score);
    // A tally that starts over, say from 4000 to 0, gives a negative gain. It is not shown, but
    // _counted already follows it.
    if (gain <= 0)
        return;
    Common::Write(_text, "+" + Texts::Number(gain));
    Common::Show(_text, true);
    _text->Get<Animator>()->Restart();
}

void MultiplierUI::Update()
{
    const int multiplier = ScoreManager::Instance->GetMultiplier();
    if (std::exchange(_shown, multiplier) == multiplier)
        return;
    Common::Write(_text, fmt::format("{}X", multiplier));
    if (auto* animator = Get<Animator>())
        animator->Restart();
}
}
