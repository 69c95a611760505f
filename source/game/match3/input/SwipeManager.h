#pragma once

#include "Match3Swiping.h"

#include "engine/core/TypeName.h"

namespace Match3
{
// Answers whether the finger has made a swipe, by the way of swiping that is chosen.
class SwipeManager : public Component
{
public:
    static inline Ref<SwipeManager> Instance;

    Ref<Match3Swiping> CurrentSwipeMode;

    void StartSwiping();
    Directions CheckForSwipe();
    void StopSwiping();

    Match3Swiping* GetSwipeMode() const { return CurrentSwipeMode; }
    template <class T>
    void SetSwipeMode()
    {
        if (T* mode = GetInChildren<T>(true))
            CurrentSwipeMode = mode;
        else
            ReportMissing(TypeName<T>());
    }

    void OnCreated() override;

private:
    static void ReportMissing(const std::string& type);

    FIELDS(CurrentSwipeMode)
};
}
