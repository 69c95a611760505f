/*
 * Puts a powerup into the player's hand and, for an owned one, shows and hides the screen that
 * explains it. A sweep uses the powerup up, starts beyond the edge of the screen and puts the
 * powerup down at once, while the sweep itself goes on.
 */
#include "Powerup.h"

#include "InGamePowerups.h"
#include "UsePowerupScreen.h"
#include "engine/world/Template.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelkit/CameraAdjust.h"

void Powerup::PickUp()
{
    InGamePowerups* hand = InGamePowerups::Instance;
    if (!hand)
        return;
    // UsePowerup ignores a new one while another is held, so that one must go first. One that is
    // already animating is not put back, and then the new one is ignored.
    hand->PutBack();
    hand->UsePowerup(this);
}

void OwnedPowerup::Use()
{
    UsePowerupScreen::Instance->Show(_numKey, _buttonText);
}

void OwnedPowerup::OnComplete()
{
    UsePowerupScreen::Instance->Hide();
}

void OwnedPowerup::Consume() const
{
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->ConsumePowerup(_numKey, 1);
}

void OwnedPowerup::SweepRow(const Template& sweep, float height, float distance) const
{
    Consume();
    const float edge = Bingo::CameraAdjust::Instance->GetScreenDimensions().X / 2;
    // Measured from a screen centred on 0: with a width of 10 and a distance of 2, the sweep
    // starts at x = -7.
    Object::Create(sweep, {-(distance + edge), height});
    InGamePowerups::Instance->OnPowerupComplete();
}

void OwnedPowerup::SweepColumn(const Template& sweep, float x, float distance) const
{
    SoundManager::SoundManager::TryPlay("cannon_show");
    Consume();
    const float edge = Bingo::CameraAdjust::Instance->GetScreenDimensions().Y / 2;
    // With a height of 16 and a distance of 2, it starts at y = 10.
    Object::Create(sweep, {x, distance + edge});
    InGamePowerups::Instance->OnPowerupComplete();
}
