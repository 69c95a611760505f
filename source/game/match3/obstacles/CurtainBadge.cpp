/*
 * The curtain fills this sign in with text, colour and size, and later lets it tumble off the
 * screen by itself. Update takes a kinematic body for one that still hangs; BreakOff hands the
 * body over to physics, and from then on Update waits to destroy it below the screen.
 */
#include "CurtainBadge.h"

#include "engine/core/Random.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/Text.h"
#include "engine/world/Body.h"

REGISTER_COMPONENT(Match3::CurtainBadge)

namespace Match3
{
namespace
{
constexpr float BelowTheScreen = -10;
}

void CurtainBadge::SetText(const std::string& text)
{
    _countText->SetContent(text);
}

void CurtainBadge::SetBadgeColor(PieceType color)
{
    if (const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _colorSpriteInfos))
        _badgeRend->Sprite = pair->_sprite;
}

void CurtainBadge::SetObstacleSize(int width, int height)
{
    _badgeRend->Size = {_widthMultiply * static_cast<float>(width) + _widthAdd,
                        _heightMultiply * static_cast<float>(height) + _heightAdd};
}

void CurtainBadge::BreakOff()
{
    Random& chance = Random::Looks();
    // Cut loose first, so that it neither moves nor goes with the curtain.
    GetObject().SetParent(nullptr);
    _countText->GetObject().SetActive(false);
    _rigidbody->GravityScale = _gravityScale;
    _rigidbody->SetKinematic(false);
    // The throw leans at most about 27 degrees from straight up, and normalizing gives it the same
    // strength at any angle.
    _rigidbody->AddForce(Vector2{chance.Real(-0.5f, 0.5f), 1}.Normalized() * _force);
    _rigidbody->Spin(chance.Chance(0.5f) ? _torque : -_torque);
}

void CurtainBadge::Update()
{
    if (!_rigidbody->IsKinematic && GetObject().GetPosition().Y < BelowTheScreen)
        GetObject().Destroy();
}
}
