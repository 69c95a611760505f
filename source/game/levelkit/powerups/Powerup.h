#pragma once

#include "engine/world/Component.h"

class Template;

// Something that the player picks up beside the board and uses on it. NUM_KEY names it in the mode's library: 1 is the
// hammer, 2 the row rocket, 3 the column rocket, 4 what has no target.
class Powerup : public Component
{
public:
    virtual void Use() = 0;        // picked up: shows how it is used
    virtual void OnComplete() = 0; // put down, used or not
    virtual void MouseDown() = 0;
    virtual void MouseUp() = 0;
    virtual void OnButtonClicked() = 0; // on the screen that explains it
    virtual bool IsAnimating() { return false; }
    virtual int GetNumKey() const { return 0; }

    void PickUp(); // for its button; what was in hand is put back

protected:
    FIELDS()
    OPERATIONS(PickUp)
};

// The screen explains it while it is held, and the player owns one fewer once it has worked.
class OwnedPowerup : public Powerup
{
public:
    void Use() override;
    void OnComplete() override;
    void MouseDown() override {}
    void MouseUp() override {}
    void OnButtonClicked() override {}
    int GetNumKey() const override { return _numKey; }

protected:
    explicit OwnedPowerup(int numKey) : _numKey(numKey) {}
    void Consume() const;
    // Uses it up for a sweep that comes from so far beyond the left or upper edge of the screen.
    void SweepRow(const Template& sweep, float height, float distance) const;
    void SweepColumn(const Template& sweep, float x, float distance) const;

    std::string _buttonText; // "": it needs a target

    FIELDS_OF(Powerup, _buttonText)

private:
    int _numKey;
};
