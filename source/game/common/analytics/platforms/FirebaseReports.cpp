/*
 * Turns the game's reports into Firebase events. What happens in a level goes through SendOfLevel
 * with the game mode and level index; currency, promos and store visits go to FirebaseEvents,
 * which holds their parameter names. Arguments left unnamed here are accepted but not sent.
 */
#include "FirebaseReports.h"

#include "FirebaseEvents.h"

namespace Common
{
void FirebaseReports::SendEventTutorialStep(Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex,
                                            bool starting)
{
    // One method serves both ends of a step: stage 2 with `starting` true goes out as
    // tutorial_step_start, with false as tutorial_step_complete, each with tutorial_stage 2.
    SendOfLevel(starting ? "tutorial_step_start" : "tutorial_step_complete", gameMode, levelIndex,
                {{"tutorial_name", tutorialName}, {"tutorial_stage", tutorialStageIndex}});
}

void FirebaseReports::SendTutorialComplete(Words gameMode, int levelIndex, Words tutorialName)
{
    SendOfLevel("tutorial_complete", gameMode, levelIndex, {{"tutorial_name", tutorialName}});
}

void FirebaseReports::SendLevelComplete(Words gameMode, int levelIndex)
{
    SendOfLevel("level_end", gameMode, levelIndex);
}

void FirebaseReports::SendLevelStart(Words gameMode, int levelIndex, int)
{
    SendOfLevel("level_start", gameMode, levelIndex);
}

void FirebaseReports::SendLevelContinue(Words gameMode, int levelIndex)
{
    SendOfLevel("level_continue", gameMode, levelIndex);
}

void FirebaseReports::SendLevelExit(Words gameMode, int levelIndex)
{
    SendOfLevel("level_exit", gameMode, levelIndex);
}

void FirebaseReports::SendEarnVirtualCurrency(Words, Words currencyName, int amount, int, Words)
{
    // Earning and spending differ here only in the event's name; the amount is passed on with its
    // sign as given.
    FirebaseEvents::SendCurrency("earn_virtual_currency", currencyName, amount);
}

void FirebaseReports::SendSpendVirtualCurrency(Words, Words currencyName, int amount, int, Words)
{
    FirebaseEvents::SendCurrency("spend_virtual_currency", currencyName, amount);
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
