#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "engine/world/Startup.h"
#include "engine/world/World.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/manager/EventManager.h"
#include "services/StandIn.h"

#include <benchmark/benchmark.h>

using Common::EventManager;

// At most 0.1 ms.
static void FrameOfAMenuWithTenEvents(benchmark::State& state)
{
    World::Clear();
    Clock::SetUtc(DateTime::At(2030, 1, 2, 12));
    Preferences::SetInteger("ACCEPTED_TOS", 1);
    Preferences::SetInteger("MATCH3_LEVELS_COMPLETED", 20);
    // The identifiers differ by number, More0 to More7, and the icon location alternates between 1
    // and 2.
    for (int number = 0; number < 8; ++number)
        StandIn::Tell("config",
                      {"answer", "Event" + std::to_string(number),
                       fmt::format(R"({{"_eventDataType": "CollectionEventDataScriptableObject", "_eventID": "More{}",
                              "_iconLocation": {}, "_eventIconKey": "DiscoNights", "_eventDialogKey": "DiscoNights",
                              "_startingDialogKey": "DiscoNightsStart",
                              "_eventGoal": "RocketsMade", "_eventSteps": [{{"_stepGoal": 3, "_stepRewards": [{{}}]}}]}})",
                                   number, 1 + number % 2)});
    Startup::OpenFirstScene();
    // The manager has no instance at first, so that is asked before its list is read.
    const auto areRunning = []
    { return EventManager::Instance && EventManager::Instance->RunningEventOrganizers().size() == 10; };
    // Gives up after 6000 frames, 100 seconds of game time, so a start that fails can't hang the
    // run.
    for (int frame = 0; frame < 6000 && !areRunning(); ++frame)
    {
        World::Frame(1.0 / 60);
        for (auto* dialog : World::All<Common::BasePopupDialogController>())
            if (dialog->IsDialogShowing())
                dialog->CloseDialog();
    }
    // After this the timed loop below runs no iteration.
    if (!areRunning())
        state.SkipWithError("the events did not begin");
    // Five seconds of game time for what the start set going, kept out of the measurement.
    for (int frame = 0; frame < 300; ++frame)
        World::Frame(1.0 / 60);
    for (auto _ : state)
        World::Frame(1.0 / 60);
    World::Clear();
}
BENCHMARK(FrameOfAMenuWithTenEvents)->Unit(benchmark::kMillisecond);
