/*
 * Turns the player's input into powerup effects. The targeted ones remember the pressed square and
 * act when the release is on the same one; the random one starts from its button and lets Update
 * send out its drumsticks in turn. Consume is called once the use is certain, and
 * OnPowerupComplete hands control back to InGamePowerups.
 */
#include "Powerups.h"

#include "engine/world/Clock.h"
#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/bingo/board/BoardManager.h"
#include "game/bingo/session/Utils.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelkit/Utils.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/levelkit/powerups/UsePowerupScreen.h"

REGISTER_COMPONENT(Bingo::HammerPowerup)
REGISTER_COMPONENT(Bingo::HorizontalRocketPowerup)
REGISTER_COMPONENT(Bingo::VerticalRocketPowerup)
REGISTER_COMPONENT(Bingo::RandomMatchPowerup)

namespace Bingo
{
void TargetPowerup::MouseDown()
{
    _tile = Utils::Instance->GetTileUnderMouse();
}

void TargetPowerup::MouseUp()
{
    // Forgets the press whatever happens next, so one press serves one release at most.
    const Ref<Tile> pressed = std::exchange(_tile, nullptr);
    Tile* tile = Utils::Instance->GetTileUnderMouse();
    if (tile && pressed == tile && !IsAnimating())
        HandleMouseUpOnTile(*tile);
}

void HammerPowerup::HandleMouseUpOnTile(Tile& tile)
{
    // Leaves before Consume, so a tap on a matched square costs nothing and the player can aim
    // again.
    if (tile.IsMatched())
        return;
    Consume();
    _hammer = Object::Create(*_effect, tile.GetObject().GetPosition()).Get<HammerConsumable>();
    _hammer->Tile = &tile;
    _hammer->AnimationCompleteCallback.Add(this, &HammerPowerup::AnimationComplete);
    SoundManager::SoundManager::TryPlay("hammer_show");
    BallNumberGenerator::Instance->ConsumeNumber(tile.Number);
}

void HammerPowerup::AnimationComplete()
{
    // Cleared first, so that IsAnimating is already false when the completion is reported.
    _hammer = nullptr;
    InGamePowerups::Instance->OnPowerupComplete();
}

void HorizontalRocketPowerup::HandleMouseUpOnTile(Tile& tile)
{
    SweepRow(*_effect, tile.GetObject().GetPosition().Y, _distanceOffScreen);
}

void VerticalRocketPowerup::HandleMouseUpOnTile(Tile& tile)
{
    SweepColumn(*_effect, tile.GetObject().GetPosition().X, _offBoardDist);
}

void RandomMatchPowerup::Use()
{
    // Leftover squares would make IsAnimating true, and the button would then refuse the click.
    _tilesToMatch.clear();
    BingoPowerup::Use();
}

void RandomMatchPowerup::OnComplete()
{
    BingoPowerup::OnComplete();
    _tilesToMatch.clear();
}

void RandomMatchPowerup::OnButtonClicked()
{
    if (IsAnimating())
        return;
    Consume();
    UsePowerupScreen::Instance->Hide();
    ChooseTiles();
    // With nothing to strike, SpawnNext would never run to report the end, so it is reported here.
    if (_tilesToMatch.empty())
        InGamePowerups::Instance->OnPowerupComplete();
    else
        SpawnNext();
}

void RandomMatchPowerup::ChooseTiles()
{
    std::vector<Ref<Tile>> candidates = BoardManager::Instance->GetCurrentBoard()->Tiles;
    std::erase_if(candidates, [](const Ref<Tile>& tile) { return tile->IsMatched(); });
    _tilesToMatch = ::Utils::ChooseRandom(std::move(candidates), MATCH_COUNT);
}

void RandomMatchPowerup::SpawnNext()
{
    Tile& tile = *_tilesToMatch.front();
    // The reference is to the square itself, not to the list's entry, so it outlives this erase.
    _tilesToMatch.erase(_tilesToMatch.begin());
    Object::Create(*_effect, tile.GetObject().GetPosition()).Get<Drumstick>()->Tile = &tile;
    _timeUntilSpawn = _timeBetweenSpawns;
    // Reported when the last drumstick appears, not when it strikes; the final strikes may land
    // after the powerup has ended.
    if (_tilesToMatch.empty())
        InGamePowerups::Instance->OnPowerupComplete();
}

void RandomMatchPowerup::Update()
{
    if (_tilesToMatch.empty())
        return;
    // The first drumstick comes with the click, the others from here, at most one a frame. Six
    // squares thus need five more spawns.
    _timeUntilSpawn -= Clock::GetFrameTime();
    if (_timeUntilSpawn <= 0)
        SpawnNext();
}
}
