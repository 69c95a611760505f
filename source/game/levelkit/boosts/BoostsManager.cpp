/*
 * Picks the ordered boosters from the list and uses them with a pause between them.
 * _activatedBoosts is the queue of those still to be used, which IsDone reads as well.
 */
#include "BoostsManager.h"

#include "game/common/progression/InGameStats.h"
#include "game/common/progression/StatDescriptions.h"

#include <algorithm>

REGISTER_COMPONENT(BoostsManager)

void BoostsManager::OnCreated()
{
    Instance = this;
}

void BoostsManager::ApplyBoosts()
{
    _activatedBoosts.clear();
    if (!Common::InGameStats::Instance)
        return;
    const std::vector<std::string> ordered = Common::InGameStats::Instance->TakeBoosters();
    // The place in the list gives the name, so index 0 matches the number 1. Boosters run in list
    // order, and one ordered twice is used once.
    for (std::size_t index = 0; index < _boosts.size(); ++index)
        if (std::ranges::count(ordered, Common::StatDescriptions::NUM_BOOST + std::to_string(index + 1)))
            _activatedBoosts.push_back(_boosts[index]);
    if (!_activatedBoosts.empty())
        StartRoutine(ActivateNextBoost());
}

bool BoostsManager::IsDone() const
{
    // An unused boost reports that it is done, so the queue must be empty too.
    return _activatedBoosts.empty() &&
           std::ranges::all_of(_boosts, [](const Ref<Boost>& boost) { return !boost || boost->IsDone(); });
}

Routine BoostsManager::ActivateNextBoost()
{
    while (!_activatedBoosts.empty())
    {
        const Ref<Boost> next = _activatedBoosts.front();
        // Leaves the queue before the wait, so the pause follows only if another is due: three
        // start at 0, 0.25 and 0.5 seconds.
        _activatedBoosts.erase(_activatedBoosts.begin());
        next->Use();
        if (!_activatedBoosts.empty())
            co_await Seconds{_timeBetweenBoosts};
    }
}
