#pragma once

#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/Text.h"

namespace Bingo
{
class BingoBall;

// A ball in the colour of its column, with letter and number. The labels lie below the sprite and are sorted with it.
class BingoBallView : public Component
{
public:
    void UpdateView();
    void AdjustOrderInLayer(int adjustment) { _spriteRenderer->Order += adjustment; }
    void Hide() { GetObject().SetActive(false); }

private:
    Ref<BingoBall> _bingoBall;
    Ref<Text> _text;
    Ref<Text> _columnText;
    Ref<SpriteRenderer> _spriteRenderer;
    std::vector<Asset<Picture>> _bingoBallSprites; // by column
    Ref<SpriteRenderer> _jokerSprite;

    FIELDS(_bingoBall, _text, _columnText, _spriteRenderer, _bingoBallSprites, _jokerSprite)
};
}
