/*
 * Declares the four powerups of the card game, each with its own key number for the base class.
 * The hammer and both rockets answer a press on the board, and the shuffle a press on its button.
 * What is in progress is kept here: the hammer in one reference, the shuffle in its state and card
 * list.
 */
#pragma once

#include "Consumables.h"

#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"
#include "game/levelkit/powerups/Powerup.h"

namespace Solitaire
{
// Acts on the press itself.
class HammerPowerup : public OwnedPowerup
{
public:
    static constexpr int NUM_KEY = 1;

    HammerPowerup() : OwnedPowerup(NUM_KEY) {}
    void MouseDown() override;
    bool IsAnimating() override { return _hammer; }

private:
    Asset<Template> _hammerPrefab;
    // Doubles as the flag for IsAnimating: set on the press, cleared by AnimationComplete.
    Ref<HammerConsumable> _hammer; // in action

    void AnimationComplete();

    FIELDS_OF(OwnedPowerup, _hammerPrefab)
};

class HorizontalRocketPowerup : public OwnedPowerup
{
public:
    static constexpr int NUM_KEY = 2;

    HorizontalRocketPowerup() : OwnedPowerup(NUM_KEY) {}
    void MouseDown() override;

private:
    Asset<Template> _sweepPrefab;
    float _distOffBoard = 3;

    FIELDS_OF(OwnedPowerup, _sweepPrefab, _distOffBoard)
};

class VerticalRocketPowerup : public OwnedPowerup
{
public:
    static constexpr int NUM_KEY = 3;

    VerticalRocketPowerup() : OwnedPowerup(NUM_KEY) {}
    void MouseDown() override;

private:
    Asset<Template> _sweepPrefab;
    float _offBoardDist = 3;

    FIELDS_OF(OwnedPowerup, _sweepPrefab, _offBoardDist)
};

// Deals the plain cards onto each other's places.
class ShuffleCardsPowerup : public OwnedPowerup
{
public:
    // Goes from NONE to waiting in Use, to shuffling on the click, and back to NONE in OnComplete.
    enum class PowerupState
    {
        NONE,
        WAITING_BUTTON_PRESS,
        SHUFFLING
    };
    static constexpr int NUM_KEY = 4;

    ShuffleCardsPowerup() : OwnedPowerup(NUM_KEY) { _buttonText = "Shuffle"; }
    void Use() override;
    void OnComplete() override;
    void OnButtonClicked() override;
    bool IsAnimating() override { return _state == PowerupState::SHUFFLING; }

    void Update() override;

private:
    SoundName _powerupShuffleSFX = "powerup_shuffle_cards";
    PowerupState _state = PowerupState::NONE;
    // Filled when the button is clicked and emptied by OnComplete; cards in it may be destroyed in
    // between.
    std::vector<Ref<Card>> _cardsToShuffle;

    void DealAnew();

    FIELDS_OF(OwnedPowerup, _powerupShuffleSFX)
};
}
