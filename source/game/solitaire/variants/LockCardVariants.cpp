/*
 * Runs the locks and the keys that open them. No key tells a lock anything: a lock searches the
 * board whenever it is asked, and is open once no card there uses the matching key. Playing or
 * knocking off the last key is thus enough, and several locks open together. The locks look again
 * in Update to change their picture.
 */
#include "LockCardVariants.h"

#include "CardVariants.h"
#include "game/common/sound/SoundManager.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/session/ScoreManager.h"

#include <algorithm>

REGISTER_COMPONENT(Solitaire::LockCardVariant)
REGISTER_COMPONENT(Solitaire::MasterLockCardVariant)
REGISTER_COMPONENT(Solitaire::KeyCardVariant)
REGISTER_COMPONENT(Solitaire::MasterKeyCardVariant)

namespace Solitaire
{
namespace
{
// Without a board the answer is yes, so locks stay shut. Only the behaviour in use counts,
// whichever way up the card lies. The two key classes are siblings, so a master key doesn't hold a
// plain lock shut.
template <class Key>
bool IsOnBoard()
{
    return !Board::Instance ||
           std::ranges::any_of(Board::Instance->GetCards(), [](const Ref<Card>& card)
                               { return dynamic_cast<const Key*>(card->GetVariants().GetVariant()); });
}
}

void AnyLockCardVariant::UpdateView()
{
    const bool isLocked = IsLocked();
    // Three looks: locked, unlocked but still face down, and the ordinary face once it is turned
    // over.
    if (!isLocked && GetCardView().IsFaceUp())
        CardVariant::UpdateView();
    else
        GetCardView().SetSprite(isLocked ? _lockedSprite : _unlockedSprite);
}

void AnyLockCardVariant::OnClicked()
{
    if (IsLocked() || !IsUseable())
        return GetCardView().Refuse();
    Play();
}

void AnyLockCardVariant::OnHitByBurst(Vector2 impact)
{
    // A burst can't remove a locked card; its key has to go first.
    if (!IsLocked())
        KnockOff(impact);
}

bool LockCardVariant::IsLocked() const
{
    return IsOnBoard<KeyCardVariant>();
}

void LockCardVariant::Update()
{
    // A card carries other behaviours besides the one in use, so this one first makes sure that
    // the card is a lock at all. It acts only between the opening and the turning over.
    if (_card->CardVariant != Card::CardVariantType::LOCK || _card->FaceUp || IsLocked())
        return;
    // The flag is set as it is read, so the sound comes once although this runs again and again.
    if (!std::exchange(_playedSound, true))
        SoundManager::SoundManager::TryPlayRestart("lock_unlocked");
    CardVariant::UpdateView();
}

bool MasterLockCardVariant::IsLocked() const
{
    return IsOnBoard<MasterKeyCardVariant>();
}

void MasterLockCardVariant::Update()
{
    if (_card->CardVariant == Card::CardVariantType::MASTER_LOCK)
        UpdateView();
}

void AnyKeyCardVariant::ShowKey()
{
    // The overlay is made the first time only, but its order is renewed at each call, as that of
    // the card may have changed.
    if (!_spriteRenderer)
        _spriteRenderer = &GetCardView().AddOverlay(_sprite);
    _spriteRenderer->Order = GetCardView().GetSortingOrder();
}

void KeyCardVariant::UpdateView()
{
    CardVariant::UpdateView();
    ShowKey();
}

void KeyCardVariant::OnClicked()
{
    if (!IsUseable())
        return GetCardView().Refuse();
    SoundManager::SoundManager::TryPlay("key_match");
    Play();
}

void KeyCardVariant::OnHitByBurst(Vector2 impact)
{
    SoundManager::SoundManager::TryPlay("key_match");
    KnockOff(impact);
}

void MasterKeyCardVariant::OnClicked()
{
    // No test against the discard pile here: a master key can be tapped whatever lies there.
    SoundManager::SoundManager::TryPlay("master_key_match");
    ScoreManager::Instance->OnCardMatched();
    _card->OnHitByRandomBurst();
}

void MasterKeyCardVariant::OnHitByBurst(Vector2 impact)
{
    SoundManager::SoundManager::TryPlay("master_key_match");
    KnockOff(impact);
}
}
