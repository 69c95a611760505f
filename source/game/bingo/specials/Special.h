#pragma once

#include "SpecialsManager.h"

#include "engine/interface/Text.h"

namespace Bingo
{
// What a streak earns. A new kind is a new child of the specials manager.
class Special : public Component
{
public:
    virtual void Use() = 0;
    virtual void OnTileClicked(Tile& tile) = 0;
    virtual bool BlockingInput() = 0;   // the cards are not meant while it is in use
    virtual bool CanBeUsed() const = 0; // there is something to use it on
    void PutDown();                     // unused

    SpecialsManager::SpecialType GetSpecialType() const { return _specialType; }
    const Asset<Picture>& GetSprite() const { return _sprite; }

protected:
    Ref<Object> _uiParent; // shown while it is in use

    FIELDS(_specialType, _sprite, _uiParent)

private:
    SpecialsManager::SpecialType _specialType = SpecialsManager::SpecialType::NONE;
    Asset<Picture> _sprite;
};

// Matches any square that the player taps.
class FreeDaubSpecial : public Special
{
public:
    void Use() override;
    void OnTileClicked(Tile& tile) override;
    bool BlockingInput() override { return false; }
    bool CanBeUsed() const override;

private:
    FIELDS_OF(Special)
};

class GoldenBallOption;

// Lets the player choose the newest ball's number out of a few.
class GoldenBallSpecial : public Special
{
public:
    static inline Ref<GoldenBallSpecial> Instance;

    void Use() override;
    void OnTileClicked(Tile&) override {}
    bool BlockingInput() override;
    bool CanBeUsed() const override;
    void OnGoldenBallOptionClicked(GoldenBallOption& option);
    const std::vector<Ref<GoldenBallOption>>& GetOptions() const { return _options; }

    void OnCreated() override { Instance = this; }

private:
    std::vector<Ref<GoldenBallOption>> _options;
    Ref<GoldenBallOption> _replaced; // shows the number that it has so far

    FIELDS_OF(Special, _options, _replaced)
};

// One of them, with its column's colour.
class GoldenBallOption : public Component
{
public:
    int Number = 0;

    void ShowNumber(int number);
    void Choose() { GoldenBallSpecial::Instance->OnGoldenBallOptionClicked(*this); }

private:
    Ref<Button> _button;
    Ref<Image> _ballImage;
    Ref<Text> _text;
    Ref<Text> _columnText;
    std::vector<Asset<Picture>> _bingoBallSprites; // by column

    FIELDS(_button, _ballImage, _text, _columnText, _bingoBallSprites)
    WATCH(Number)
    OPERATIONS(Choose)
};
}
