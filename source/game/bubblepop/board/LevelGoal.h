/*
 * Gives all kinds of goal one interface: a text for the player, the amount required, the amount
 * reached and a test for completion. The settings of a goal are public fields, filled in by
 * whoever makes it, and the answers are worked out from them on each call. LevelController owns
 * the goals through pointers to the base class and finds a certain kind by its dynamic type.
 */
#pragma once

#include "BubbleTypes.h"
#include "engine/core/Ref.h"

#include <string>

namespace BubblePop
{
// What a level asks for. It reads the living board whenever it is asked.
class LevelGoal : public Referable
{
public:
    virtual std::string ToString() const = 0;
    virtual bool IsComplete() const = 0;
    virtual int GetRequirement() const = 0;
    virtual int GetCurrentCount() const = 0;
    // The base version divides the current count by the requirement, so both have to be in the
    // same unit.
    virtual float GetPercentComplete() const; // a share, from 0 to 1
    virtual std::string GetName() const = 0;
};

// Done when no bubble is alive, so unlike the goals below it does not compare its count with its
// requirement. The requirement comes from the level's total of bubbles.
class ClearLevelOfBubblesGoal : public LevelGoal
{
public:
    int Amount = 0;

    std::string ToString() const override { return "Clear all bubbles"; }
    bool IsComplete() const override;
    int GetRequirement() const override;
    int GetCurrentCount() const override; // bubbles left
    std::string GetName() const override { return "ClearLevelOfBubblesGoal"; }
};

class DropObjectsGoal : public LevelGoal
{
public:
    DroppingObjectType Type = DroppingObjectType::Pie;
    int Amount = 0;
    // When set, Type is ignored and objects of all kinds count together.
    bool AnyType = false;

    std::string ToString() const override;
    // At least, not exactly: the count can grow by more than one at a time, so with an Amount of 5
    // it may go from 4 to 6.
    bool IsComplete() const override { return GetCurrentCount() >= Amount; }
    int GetRequirement() const override { return Amount; }
    int GetCurrentCount() const override;
    std::string GetName() const override { return "DropObjectsGoal"; }
};

// Counts the fireflies that are registered in the playfield at that moment, not those ever
// spawned. One that is taken off the level's list no longer counts.
class FireflyGoal : public LevelGoal
{
public:
    DroppingObjectType Type = DroppingObjectType::Pie;
    int Amount = 0;

    std::string ToString() const override;
    bool IsComplete() const override { return GetCurrentCount() >= Amount; }
    int GetRequirement() const override { return Amount; }
    int GetCurrentCount() const override;
    std::string GetName() const override { return "FireflyGoal"; }
};

// No level asks for the following: nothing on the board is collected yet, so they never complete.
class CollectCollectablesGoal : public LevelGoal
{
public:
    CollectableBubbleType Type = CollectableBubbleType::Fish;
    int Amount = 0;

    std::string ToString() const override;
    bool IsComplete() const override { return false; }
    int GetRequirement() const override { return Amount; }
    int GetCurrentCount() const override { return 0; }
    std::string GetName() const override { return "CollectCollectablesGoal"; }
};

class CollectBubblesGoal : public LevelGoal
{
public:
    ColorBubbleType Type = ColorBubbleType::Red;
    int Amount = 0;

    std::string ToString() const override;
    bool IsComplete() const override { return false; }
    int GetRequirement() const override { return Amount; }
    int GetCurrentCount() const override { return 0; }
    std::string GetName() const override { return "CollectBubblesGoal"; }
};

class CollectRandomBubblesGoal : public LevelGoal
{
public:
    RandomBubbleType Type = RandomBubbleType::Random1;
    ColorBubbleType ConcreteType = ColorBubbleType::Red;
    int Amount = 0;

    std::string ToString() const override;
    bool IsComplete() const override { return false; }
    int GetRequirement() const override { return Amount; }
    int GetCurrentCount() const override { return 0; }
    std::string GetName() const override { return "CollectRandomBubblesGoal"; }
};
}
