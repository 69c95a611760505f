#pragma once

#include "EventGoals.h"

#include "engine/world/Template.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

#include <memory>

namespace Common
{
class BaseEventDataScriptableObject;

// What must hold for an event, or for a race, beside its own sums: all that it names is there and fits it, and it takes
// nothing from another event. There are two who ask. velmora-content lists every mistake in the game's own, with its line;
// what comes from afar is left out for the first one.
class EventRules
{
public:
    struct Mistake
    {
        std::string Place; // "/_eventSteps/3/ProductID"
        std::string Text;
    };
    const std::vector<Mistake>& GetMistakes() const { return _mistakes; }
    bool AllHold() const { return _mistakes.empty(); }
    std::string GetFirst() const; // "_eventIconKey: ...", or ""

    void Need(bool holds, const std::string& place, const std::string& mistake);
    void NeedText(const std::string& place, const std::string& table, const std::string& entry);
    void NeedRewards(const std::string& place, const std::vector<EventRewardParameter>& rewards);
    void NeedGoal(const std::string& place, const EventGoalSubTypePair& goal);
    void NeedProduct(const std::string& place, const std::string& productID, const std::string& buyer);

    // An icon, or a dialog, of this class.
    template <class Icon>
    void NeedIcon(const std::string& place, const std::string& key)
    {
        NeedPart<Icon>(place, key, FindIcon(key));
    }
    template <class Dialog>
    void NeedDialog(const std::string& place, const std::string& key)
    {
        NeedPart<Dialog>(place, key, FindDialog(key));
    }
    template <class Dialog>
    void NeedDialogIfAny(const std::string& place, const std::string& key)
    {
        if (!key.empty())
            NeedDialog<Dialog>(place, key);
    }

    // What is bought for an event, and what is won in its race, is stored under names that no other may use.
    void NeedOwnNames(const BaseEventDataScriptableObject& event,
                      const std::vector<std::shared_ptr<const BaseEventDataScriptableObject>>& all);

private:
    std::vector<Mistake> _mistakes;

    static const Template* FindIcon(const std::string& key);
    static const Template* FindDialog(const std::string& key);

    template <class Part>
    void NeedPart(const std::string& place, const std::string& key, const Template* prefab)
    {
        Need(prefab && prefab->GetRoot().Get<Part>(), place,
             "\"" + key + "\" is no " + ScriptableObjectExtensions::ShortName<Part>());
    }
};
}
