#pragma once

#include "CardVariant.h"

namespace Solitaire
{
// Stays face down while one of its keys is on the board.
class AnyLockCardVariant : public CardVariant
{
public:
    void UpdateView() override;
    void OnClicked() override;
    void OnHitByBurst(Vector2 impact) override;
    bool CanBeFaceUp() const override { return !IsLocked(); }
    virtual bool IsLocked() const = 0;

protected:
    Asset<Picture> _lockedSprite;
    Asset<Picture> _unlockedSprite;

    FIELDS_OF(CardVariant, _lockedSprite, _unlockedSprite)
};

class LockCardVariant : public AnyLockCardVariant
{
public:
    bool IsLocked() const override;
    void Update() override;

private:
    bool _playedSound = false;

    FIELDS_OF(AnyLockCardVariant)
};

class MasterLockCardVariant : public AnyLockCardVariant
{
public:
    bool IsLocked() const override;
    void Update() override;

private:
    FIELDS_OF(AnyLockCardVariant)
};

// Carries the picture of its key.
class AnyKeyCardVariant : public CardVariant
{
protected:
    Ref<SpriteRenderer> _spriteRenderer;
    Asset<Picture> _sprite;

    void ShowKey();

    FIELDS_OF(CardVariant, _sprite)
};

// Opens the locks by being played or knocked off.
class KeyCardVariant : public AnyKeyCardVariant
{
public:
    void UpdateView() override;
    void OnClicked() override;
    void OnHitByBurst(Vector2 impact) override;

private:
    FIELDS_OF(AnyKeyCardVariant)
};

// The same for master locks; it needs no neighbour, and has only one side.
class MasterKeyCardVariant : public AnyKeyCardVariant
{
public:
    void UpdateView() override { ShowKey(); }
    void OnClicked() override;
    void OnHitByBurst(Vector2 impact) override;
    bool SingleFace() const override { return true; }

private:
    FIELDS_OF(AnyKeyCardVariant)
};
}
