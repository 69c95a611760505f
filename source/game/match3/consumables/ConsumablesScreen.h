#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/utilities/CameraDepths.h"

namespace Match3
{
class Consumable;

// Tells how to use the consumable that the player has picked up.
class ConsumablesScreen : public Component
{
public:
    static inline Ref<ConsumablesScreen> Instance;

    void Show(const Consumable& consumable);
    void Hide();
    void HideButKeepDepth(); // while the consumable's own animation plays in front

    void OnCreated() override;

private:
    Ref<Object> _parent;
    Ref<Text> _nameText;
    Ref<Text> _descriptionText;
    Ref<Image> _image;
    Ref<Button> _consumableButton; // confirms what has no target
    Token _confirmation = 0;
    std::vector<Ref<Camera>> _camerasToPushBack;
    int _cameraDepthBelowTiles = -1;
    Ref<Object> _topPanelObject;
    Common::CameraDepths _depths;
    Ref<Object> _tutorialTopPanel; // its copy above a tutorial

    void ShowAboveTutorial();

    FIELDS(_parent, _nameText, _descriptionText, _image, _consumableButton, _camerasToPushBack, _cameraDepthBelowTiles,
           _topPanelObject)
};
}
