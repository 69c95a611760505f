/*
 * Runs the two specials from Use, which opens their panel, until they report back to
 * SpecialsManager. A free daub waits for a tap on a tile, a golden ball for a click on an option.
 * Either one then closes the panel, applies its effect, consumes the number in BallNumberGenerator
 * and calls OnPowerupComplete.
 */
#include "Special.h"

#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/bingo/balls/BingoBallsContainer.h"
#include "game/bingo/board/BoardManager.h"
#include "game/bingo/board/BoardNumberGenerator.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/bingo/session/Utils.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::FreeDaubSpecial)
REGISTER_COMPONENT(Bingo::GoldenBallSpecial)
REGISTER_COMPONENT(Bingo::GoldenBallOption)

namespace Bingo
{
void Special::PutDown()
{
    _uiParent->SetActive(false);
}

void FreeDaubSpecial::Use()
{
    _uiParent->SetActive(true);
}

void FreeDaubSpecial::OnTileClicked(Tile& tile)
{
    // A tap on a matched tile is not spent: the special stays in use and waits for another.
    if (tile.IsMatched())
        return;
    PutDown();
    // Must come before Match: a crate gives the number back there, and consuming it afterwards
    // would undo that.
    BallNumberGenerator::Instance->ConsumeNumber(tile.Number);
    tile.Match(true); // or breaks its crate, which gives the number back
    SpecialsManager::Instance->OnPowerupComplete();
    SoundManager::SoundManager::TryPlay("bingo_special");
}

bool FreeDaubSpecial::CanBeUsed() const
{
    // False when every card is cleared. SpecialsManager also asks this each frame while the
    // special is in use.
    return std::ranges::any_of(BoardManager::Instance->Boards, [](const Ref<Board>& card) { return !card->IsCleared; });
}

void GoldenBallSpecial::Use()
{
    // Relies on CanBeUsed having found a top ball, which OnPowerupButtonClicked checks before it
    // calls Use.
    BingoBall& ball = *BingoBallsContainer::Instance->GetTopBall();
    ball.InterruptSpin();
    _uiParent->SetActive(true);
    _replaced->ShowNumber(ball.Number);
    std::vector<int> offered;
    for (const Ref<GoldenBallOption>& option : _options)
    {
        // The list grows as it goes: the third call is given the first two numbers.
        offered.push_back(BallNumberGenerator::Instance->GenerateNumberOnBoard(offered));
        option->ShowNumber(offered.back());
    }
}

bool GoldenBallSpecial::CanBeUsed() const
{
    return BingoBallsContainer::Instance->GetTopBall() && !BallNumberGenerator::Instance->IsEmpty();
}

bool GoldenBallSpecial::BlockingInput()
{
    return _uiParent->IsActive();
}

void GoldenBallSpecial::OnGoldenBallOptionClicked(GoldenBallOption& option)
{
    // Once the panel is closed, a further click on an option can't change the ball again.
    if (!BlockingInput())
        return;
    PutDown();
    BingoBall& ball = *BingoBallsContainer::Instance->GetTopBall();
    ball.InterruptSpin();
    ball.Number = option.Number;
    ball.GetStreakTimer().Restart();
    ball.GetBingoBallView().UpdateView();
    SpecialsManager::Instance->OnPowerupComplete();
    BallNumberGenerator::Instance->ConsumeNumber(option.Number);
    SoundManager::SoundManager::TryPlay("bingo_special");
}

void GoldenBallOption::ShowNumber(int number)
{
    Number = number;
    Common::Write(_text, number);
    Common::Write(_columnText, Utils::GetLetter(number));
    _ballImage->Sprite = _bingoBallSprites[BoardNumberGenerator::GetColumnIndex(number)];
}
}
