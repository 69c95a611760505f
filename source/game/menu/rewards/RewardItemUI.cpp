/*
 * Lets a reward appear, fly and report its landing. Init hands the flight to the FlyToTargetUI on
 * the same object, whose callback leads to Complete and so to the action set from outside.
 */
#include "RewardItemUI.h"

#include "FlyToTargetUI.h"

#include "engine/drawing/Picture.h"
#include "engine/interface/Image.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Common::RewardItemUI)

namespace Common
{
void RewardItemUI::Init(Object* destination, int amount, int)
{
    _flyToDestination = destination;
    _amount = amount;
    // Sounds must be muted before Init, as this one plays at once.
    PlaySound(_appearSoundId);
    FlyToTargetUI* motor = Get<FlyToTargetUI>();
    motor->Init(destination, false);
    Action<> landed;
    landed.Add(this, &RewardItemUI::Complete);
    // Set before the start, so that the landing finds it.
    motor->SetCompleteCallback(std::move(landed));
    motor->StartAnimation();
}

void RewardItemUI::Land()
{
    // Goes through the motor, so an early landing takes the same path to Complete.
    Get<FlyToTargetUI>()->Land();
}

void RewardItemUI::Complete()
{
    PlaySound(_collectedSoundId);
    _completeAction();
}

void RewardItemUI::PlaySound(const std::string& id) const
{
    if (!id.empty() && !_ignoreSounds)
        SoundManager::SoundManager::TryPlay(id);
}

void RewardItemUI::ShowPicture(Image& image, const std::vector<Asset<Picture>>& library, int number)
{
    if (number >= 1 && number <= static_cast<int>(library.size()))
        image.Sprite = library[static_cast<std::size_t>(number - 1)];
}
}
