#include "CollectionEventDataScriptableObject.h"

#include <cstdint>
#include <limits>

namespace Common
{
std::string CollectionEventDataScriptableObject::GetFault() const
{
    std::int64_t total = 0;
    for (const CollectionEventStepData& step : _eventSteps)
    {
        if (step.StepGoal() <= 0)
            return "it has a step without a goal";
        total += step.StepGoal();
    }
    return total > std::numeric_limits<int>::max() ? "its goals are out of reach"
                                                   : BaseEventDataScriptableObject::GetFault();
}

std::string CollectionEventDataScriptableObject::ValidateChildItems() const
{
    return BaseEventStepData::ValidateAll(BaseEventSteps());
}
}
