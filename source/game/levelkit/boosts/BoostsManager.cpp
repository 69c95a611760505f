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
    CalcActivatedBoosts();
    if (!_activatedBoosts.empty())
        StartRoutine(ActivateNextBoost());
}

void BoostsManager::CalcActivatedBoosts()
{
    _activatedBoosts.clear();
    for (std::size_t index = 0; index < _boosts.size(); ++index)
        if (IsBoostActive(static_cast<int>(index) + 1))
            _activatedBoosts.push_back(_boosts[index]);
}

bool BoostsManager::IsBoostActive(int oneIndexedBoost)
{
    const std::string key = Common::StatDescriptions::NUM_BOOST + std::to_string(oneIndexedBoost);
    return Common::InGameStats::Instance && Common::InGameStats::Instance->StatsCache.Get(key, 0) > 0;
}

bool BoostsManager::IsDone() const
{
    return _activatedBoosts.empty() &&
           std::ranges::all_of(_boosts, [](const Ref<Boost>& boost) { return !boost || boost->IsDone(); });
}

Routine BoostsManager::ActivateNextBoost()
{
    while (!_activatedBoosts.empty())
    {
        const Ref<Boost> next = _activatedBoosts.front();
        _activatedBoosts.erase(_activatedBoosts.begin());
        next->Use();
        if (!_activatedBoosts.empty())
            co_await Seconds{_timeBetweenBoosts};
    }
}
