/*
 * Gives the mailbox the jar's sounds and goal, and an end with an effect.
 */
#include "CookieJarObstacle.h"

#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::CookieJarObstacle)

namespace Match3
{
CookieJarObstacle::CookieJarObstacle() : _onMatchSfx(SoundDictionary::COOKIE_JAR_MATCH)
{
    // Members of a base class can't stand in the initializer list.
    _onHitSfx = SoundDictionary::COOKIE_JAR_HIT;
    _goalType = GoalType::COOKIEJAR;
}

void CookieJarObstacle::OnMatch()
{
    PlaySingleInstanceSfx(_onMatchSfx);
    ShowEffect(_onMatchedEffectPrefab);
    RemoveFromBoard();
}
}
