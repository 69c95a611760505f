/*
 * Keeps the picture, name and draw order of a card in step with its state. The view holds its own
 * copy of the side shown, and a difference from the card's FaceUp starts the flip animation. The
 * animator reports back through OnFlipped once it reaches the expanding half, and there the
 * picture changes and the copy catches up.
 */
#include "CardView.h"

#include "game/common/sound/SoundManager.h"
#include "game/solitaire/variants/CardVariants.h"

REGISTER_COMPONENT(Solitaire::CardView)

namespace Solitaire
{
namespace
{
constexpr float OverlayDepth = -0.25f;
constexpr float DepthPerOrder = -0.01f;
AT_START(Common::AnimatorStateHandler::Await<CardView>(CardView::AnimationState::FLIP_EXPANDING));
}

void CardView::OnStarted()
{
    // Copied first, so a card that starts face up doesn't begin with a flip.
    _faceUp = _card->FaceUp;
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::FLIP_EXPANDING), this, &CardView::OnFlipped);
    UpdateView();
}

void CardView::Update()
{
    // Stays true from frame to frame until UpdateView brings _faceUp up to date; setting the flag
    // again changes nothing. Cards with a single face are left out.
    if (_faceUp != _card->FaceUp && !_card->GetVariants().GetVariant()->SingleFace())
        _animator->SetBool(NameOf(AnimationState::FLIP_SHRINKING), true);
}

void CardView::Refuse()
{
    _animator->SetTrigger("REFUSES");
    SoundManager::SoundManager::TryPlayRestart("card_refused");
}

void CardView::OnFlipped()
{
    // Cleared here, or the animator would still be told to shrink after the turn.
    _animator->SetBool(NameOf(AnimationState::FLIP_SHRINKING), false);
    UpdateView();
}

// Tutorials find the card by its name.
void CardView::UpdateView()
{
    _faceUp = _card->FaceUp;
    _card->GetVariants().GetVariant()->UpdateView();
    std::string name = NameOf(_card->CardValue) + "_" + NameOf(_card->CardSuit);
    if (_card->CardVariant != Card::CardVariantType::NONE)
        name += "_" + NameOf(_card->CardVariant);
    _card->GetObject().Name = std::move(name);
}

SpriteRenderer& CardView::AddOverlay(const Asset<Picture>& sprite) const
{
    Object& overlay = Object::Create("Overlay", &_spriteRenderer->GetObject());
    overlay.SetDepth(OverlayDepth);
    auto& renderer = overlay.Add<SpriteRenderer>();
    renderer.Sprite = sprite;
    renderer.SortingLayer = _spriteRenderer->SortingLayer;
    renderer.Order = GetSortingOrder();
    return renderer;
}

void CardView::SetVisible(bool visible) const
{
    for (SpriteRenderer* picture : _spriteRenderer->GetObject().GetAllInChildren<SpriteRenderer>(true))
        picture->SetEnabled(visible);
}

void CardView::SetOrderInLayer(int order) const
{
    for (SpriteRenderer* picture : _spriteRenderer->GetObject().GetAllInChildren<SpriteRenderer>(true))
        picture->Order = order;
    // A higher order also means a lower depth: order 12 gives -0.12.
    _card->GetObject().SetDepth(static_cast<float>(order) * DepthPerOrder);
}
}
