#pragma once

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceTypePairs.h"

class Body;
class SpriteRenderer;
class Text;

namespace Match3
{
// The sign on a curtain: which colour it wants, and how many. It falls off when the curtain opens.
class CurtainBadge : public Component
{
public:
    void SetText(const std::string& text);
    void SetBadgeColor(PieceType color);
    void SetObstacleSize(int width, int height);
    void BreakOff();

    void Update() override;

private:
    Ref<SpriteRenderer> _badgeRend;
    Ref<Text> _countText;
    std::vector<PieceTypeSpritePair> _colorSpriteInfos;
    Ref<Body> _rigidbody;
    float _torque = 100;
    float _force = 100;
    float _gravityScale = 1;
    // Its size, by the cells of the curtain.
    float _widthMultiply = 0;
    float _widthAdd = 1;
    float _heightMultiply = 0;
    float _heightAdd = 1;

    FIELDS(_badgeRend, _countText, _colorSpriteInfos, _rigidbody, _torque, _force, _gravityScale, _widthMultiply,
           _widthAdd, _heightMultiply, _heightAdd)
};
}
