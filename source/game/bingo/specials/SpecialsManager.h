#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"

namespace Bingo
{
class Special;
class SpecialButton;
class Tile;

// The specials that the player has earned and not yet used, and the one in use.
class SpecialsManager : public Component
{
public:
    enum class SpecialType
    {
        NONE,
        FREE_DAUB,
        GOLDEN_BALL,
        COUNT
    };

    static inline Ref<SpecialsManager> Instance;

    void AddPowerup(SpecialType specialType); // dropped when the bar is full
    int GetPowerupsCount() const;
    SpecialButton* GetNewestButton() const; // none when nothing is held
    Special* GetSpecial(SpecialType specialType) const;
    static SpecialType GetNextSpecialType();

    void OnPowerupButtonClicked(SpecialButton* clicked); // uses the newest one, whichever was clicked
    bool IsSpecialInUse() const { return static_cast<bool>(_currentPowerup); }
    bool IsSpecialBlockingInput() const;
    void OnTileClicked(Tile& tile);
    void OnPowerupComplete();
    void PutDown(); // the level ends: nothing of it stays on the screen
    void Show();
    void Hide();

    void OnCreated() override { Instance = this; }
    void Update() override;

private:
    Ref<Object> _ballsParent;
    Ref<Special> _currentPowerup;
    std::vector<Ref<SpecialButton>> _powerupButtons;

    FIELDS(_ballsParent, _powerupButtons)
    WATCH(_currentPowerup)
};
NAMES(SpecialsManager::SpecialType, NONE, FREE_DAUB, GOLDEN_BALL, COUNT)

// One place in the bar.
class SpecialButton : public Component
{
public:
    void ShowPowerup(Special& special);
    void Hide();
    bool IsShowing() const { return GetObject().IsActiveSelf(); }
    Special* GetPowerup() const;
    void Use();

private:
    Ref<Button> _button;
    Ref<Image> _powerupImage;
    Ref<Special> _powerup;

    FIELDS(_button, _powerupImage)
    OPERATIONS(Use)
};
}
