/*
 * Declares the quit panels that tell what an event loses when the level is left. The base finds
 * the event and shows the goal's image, while the two derived panels decide through WouldLose what
 * counts as a loss and write their own texts. DoDisplay fills in the organizer and the progress
 * that the Show methods depend on.
 */
#pragma once

#include "game/levelframe/QuitInfoPanel.h"

#include "engine/interface/TextName.h"

class Image;
class Text;

namespace Common
{
class CollectionEventOrganizer;

// What an event would have gained from this level.
class EventQuitInfoPanel : public QuitInfoPanel
{
public:
    bool DoDisplay() override;
    void Show() override;

protected:
    Ref<Image> _currentCollectionGoalImage;
    Ref<Text> _eventStepProgressBlurb;
    // Set by DoDisplay together with _currentProgress; a false answer leaves both as they were.
    Ref<CollectionEventOrganizer> _organizer;
    int _currentProgress = 0;

    // Asked for one organizer after another; the first true ends the search.
    virtual bool WouldLose(const CollectionEventOrganizer& organizer, int progress) const = 0;
    void WriteLoss(const std::string& entry, int count); // in the texts "events"

    FIELDS_OF(QuitInfoPanel, _currentCollectionGoalImage, _eventStepProgressBlurb)
    WATCH(_currentProgress)
};

// What was collected.
class EventProgressQuitInfoPanel : public EventQuitInfoPanel
{
public:
    void Show() override;

protected:
    bool WouldLose(const CollectionEventOrganizer& organizer, int progress) const override;

private:
    Ref<Text> _eventStepProgressAmountText;
    TextName<"events"> _eventProgressLossString;

    FIELDS_OF(EventQuitInfoPanel, _eventStepProgressAmountText, _eventProgressLossString)
};

// A reward that winning would bring.
class EventRewardQuitInfoPanel : public EventQuitInfoPanel
{
public:
    void Show() override;

protected:
    bool WouldLose(const CollectionEventOrganizer& organizer, int progress) const override;

private:
    Ref<Text> _eventStepProgressText;
    TextName<"events"> _eventRewardLossString;
    Ref<Object> _rewardIconParent;

    FIELDS_OF(EventQuitInfoPanel, _eventStepProgressText, _eventRewardLossString, _rewardIconParent)
};
}
