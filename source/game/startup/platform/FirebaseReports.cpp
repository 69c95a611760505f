/*
 * Turns the game's analytics calls into Firebase events. Level and tutorial events go through
 * SendOfLevel, which the derived class supplies and which adds the level's own parameters;
 * currency, promo and store events go straight to FirebaseEvents. No state is kept here, and
 * arguments that Firebase isn't given stay unnamed in the signatures.
 */
#include "FirebaseReports.h"

#include "FirebaseEvents.h"

#include "game/common/analytics/AnalyticEvents.h"
#include "game/common/analytics/AnalyticParams.h"

namespace Common
{
void FirebaseReports::SendEventTutorialStep(Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex,
                                            bool starting)
{
    // The flag picks only the event name; the parameters are the same. With starting true and
    // stage 2, TUTORIAL_STEP_START goes out with TUTORIAL_STAGE 2.
    SendOfLevel(starting ? AnalyticEvents::TUTORIAL_STEP_START : AnalyticEvents::TUTORIAL_STEP_COMPLETE, gameMode,
                levelIndex,
                {{AnalyticParams::TUTORIAL_NAME, tutorialName}, {AnalyticParams::TUTORIAL_STAGE, tutorialStageIndex}});
}

void FirebaseReports::SendTutorialComplete(Words gameMode, int levelIndex, Words tutorialName)
{
    SendOfLevel(AnalyticEvents::TUTORIAL_COMPLETE, gameMode, levelIndex,
                {{AnalyticParams::TUTORIAL_NAME, tutorialName}});
}

void FirebaseReports::SendLevelComplete(Words gameMode, int levelIndex)
{
    SendOfLevel(AnalyticEvents::LEVEL_END, gameMode, levelIndex);
}

void FirebaseReports::SendLevelStart(Words gameMode, int levelIndex, int)
{
    SendOfLevel(AnalyticEvents::LEVEL_START, gameMode, levelIndex);
}

void FirebaseReports::SendLevelContinue(Words gameMode, int levelIndex)
{
    SendOfLevel(AnalyticEvents::LEVEL_CONTINUE, gameMode, levelIndex);
}

void FirebaseReports::SendLevelExit(Words gameMode, int levelIndex)
{
    SendOfLevel(AnalyticEvents::LEVEL_EXIT, gameMode, levelIndex);
}

// Product, balance and source are dropped. The amount goes on unchanged here and when spending, so
// only the event name tells which way the currency moved.
void FirebaseReports::SendEarnVirtualCurrency(Words, Words currencyName, int amount, int, Words)
{
    FirebaseEvents::SendCurrency(AnalyticEvents::EARN_VIRTUAL_CURRENCY, currencyName, amount);
}

void FirebaseReports::SendSpendVirtualCurrency(Words, Words currencyName, int amount, int, Words)
{
    FirebaseEvents::SendCurrency(AnalyticEvents::SPEND_VIRTUAL_CURRENCY, currencyName, amount);
}

void FirebaseReports::SendPromoEventSeen(Words PromoID, Words EventID, bool, Words Param)
{
    FirebaseEvents::SendPromoSeen(PromoID, EventID, Param);
}

void FirebaseReports::SendFirstIapStoreVisit(Words ViewLocation)
{
    FirebaseEvents::SendStoreVisit(ViewLocation);
}
}
