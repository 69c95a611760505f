#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

namespace Common
{
// Tells the player on the main menu when progress was damaged, or can't be stored: each once in a run.
class SaveNotice : public Component
{
public:
    void OnCreated() override;
    void Update() override;

private:
    enum class Trouble
    {
        None,
        Mended,
        Lost,
        NotStoring
    };

    Asset<Template> _dialog;
    bool _toldOfDamage = false;
    bool _toldOfStoring = false;

    Trouble GetTrouble() const;
    void Show();

    FIELDS(_dialog)
};
}
