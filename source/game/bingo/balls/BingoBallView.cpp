/*
 * Shows what the ball holds at the moment: the joker sprite in place of the labels, or number,
 * letter and column sprite, all taken from Number.
 */
#include "BingoBallView.h"

#include "BingoBall.h"
#include "game/bingo/board/BoardNumberGenerator.h"
#include "game/bingo/session/Utils.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Bingo::BingoBallView)

namespace Bingo
{
void BingoBallView::UpdateView()
{
    // Nothing here shows the labels again, so a joker keeps its look.
    if (_bingoBall->IsJokerBall)
    {
        Common::Show(_text, false);
        Common::Show(_columnText, false);
        return Common::Show(_jokerSprite, true);
    }
    Common::Write(_text, _bingoBall->Number);
    Common::Write(_columnText, Utils::GetLetter(_bingoBall->Number));
    _spriteRenderer->Sprite = _bingoBallSprites[BoardNumberGenerator::GetColumnIndex(_bingoBall->Number)];
}
}
