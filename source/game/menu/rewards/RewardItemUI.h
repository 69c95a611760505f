#pragma once

#include "RewardType.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/common/sound/SoundName.h"
#include "game/common/ui/pages/ClaimsMenu.h"

class Image;

namespace Common
{
// A reward that appears and flies to where it is kept.
class RewardItemUI : public Component, public ClaimsMenu
{
public:
    virtual void Init(Object* destination, int amount, int numKey); // and off it goes
    virtual void Complete();                                        // it has landed
    void Land();                                                    // now
    void SetCompleteAction(Action<> action) { _completeAction = std::move(action); }
    void SetIgnoreSounds(bool ignore) { _ignoreSounds = ignore; }
    bool HasStage() const override { return true; }

protected:
    int _amount = 0;

    // Pictures are numbered from 1; any other number leaves the image as content has it.
    static void ShowPicture(Image& image, const std::vector<Asset<Picture>>& library, int number);

private:
    RewardType _rewardType = RewardType::NONE;
    SoundName _appearSoundId;
    SoundName _collectedSoundId;
    Ref<Object> _flyToDestination;
    Action<> _completeAction;
    bool _ignoreSounds = false;

    void PlaySound(const std::string& id) const;

protected:
    FIELDS(_rewardType, _appearSoundId, _collectedSoundId)
};
}
