/*
 * Runs a cabinet whose bulbs share one colour and step through a repeating pattern of colours, one
 * step per move. SetColorType builds the pattern and starts listening for moves; OnMoveComplete
 * only raises a flag, and LateUpdate starts the change once no disco has to be waited for. The
 * index moves on when the first bulb reports that it has changed, so until then matches are judged
 * by the old colour. Hits break random bulbs, and the last one takes the cabinet off the board.
 */
#include "LightbulbObstacle.h"

#include "GemSpawnObstacleManager.h"
#include "LightbulbPiece.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/powerups/BurstsDataManager.h"

REGISTER_COMPONENT(Match3::LightbulbObstacle)

namespace Match3
{
namespace
{
constexpr PieceType DEFAULT_COLOR_PATTERN[] = {PieceType::RED, PieceType::YELLOW, PieceType::GREEN, PieceType::BLUE,
                                               PieceType::PURPLE};
}

void LightbulbObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    // Set after the base call, so that the number of bulbs decides. OnLightbulbMatched lowers both
    // together.
    HitsRemaining = static_cast<int>(_lightbulbs.size());
}

// --- Colours --------------------------------------------------------------------------------------------------------

void LightbulbObstacle::SetColorType(PieceType startColor)
{
    BuildColorPattern(startColor);
    const auto start = std::ranges::find(_activeColorPattern, startColor);
    if (start == _activeColorPattern.end())
    {
        // An empty pattern makes MindsMatchOf refuse every colour. Returning here also skips the
        // move listener, so the cabinet never changes and only powerups break its bulbs.
        _activeColorPattern.clear();
        return Log::Error("Lightbulb cannot start with color of {} as it is not an available gem color",
                          NameOf(startColor));
    }
    // A colour that is in the pattern more than once starts at its first place.
    _index = static_cast<std::size_t>(start - _activeColorPattern.begin());
    for (const Ref<LightbulbPiece>& bulb : _lightbulbs)
        bulb->InitColor(startColor);
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->AddOnMoveCompleteListener(this, &LightbulbObstacle::OnMoveComplete);
}

bool LightbulbObstacle::CanGlow(PieceType color) const
{
    return std::ranges::find(GetIgnoreColorTypes(), color) == GetIgnoreColorTypes().end();
}

void LightbulbObstacle::BuildColorPattern(PieceType startColor)
{
    const std::vector<PieceInfo> gems = Board::Instance->GetLevelConfigFile().GetAvailableGems();
    for (const PieceType color : DEFAULT_COLOR_PATTERN)
    {
        if (!CanGlow(color))
            continue;
        // A colour goes in as often as the level lists it, in the fixed order above. Gems of blue,
        // red and blue give RED, BLUE, BLUE, so blue stays for two moves in a row.
        const auto dealt = static_cast<std::size_t>(std::ranges::count(gems, color, &PieceInfo::PieceType));
        _activeColorPattern.insert(_activeColorPattern.end(), dealt, color);
        // A magic hat brings purple gems to levels that deal none.
        if (color == PieceType::PURPLE && dealt == 0 &&
            (startColor == PieceType::PURPLE || GemSpawnObstacleManager::IsActive(ObstacleType::MAGICHAT)))
            _activeColorPattern.push_back(color);
    }
}

bool LightbulbObstacle::MindsMatchOf(PieceType color) const
{
    return !_activeColorPattern.empty() && color == _activeColorPattern[_index];
}

void LightbulbObstacle::OnMoveComplete(Piece* movedPiece, Piece*, PieceType swappedPieceType)
{
    // A move that completes while the bulbs are still changing doesn't count towards another
    // change.
    if (_lightbulbs.empty() || _isChanging)
        return;
    _moveMade = true;
    // A disco combo, or a call without a moved piece, lets the colour change without waiting.
    _waitForDisco = movedPiece && !BurstsDataManager::Instance->IsDiscoCombo(*movedPiece, swappedPieceType);
}

// Checked each frame, so a change held back by a firing disco starts as soon as that is over.
// _moveMade is only set through the listener, which needs a pattern that isn't empty, so
// GetNextIndex doesn't divide by zero.
void LightbulbObstacle::LateUpdate()
{
    if (_moveMade && !_isChanging && !_lightbulbs.empty() &&
        !(_waitForDisco && Board::Instance->BoardView->FiringDiscoPowerups()))
        ChangeColor();
}

void LightbulbObstacle::ChangeColor()
{
    _waitForDisco = false;
    _moveMade = false;
    _isChanging = true;
    // A magic hat may have become active since the pattern was built. Purple is added before the
    // next index is worked out: with RED, BLUE at index 1 the next colour is then purple at index
    // 2, not red at 0.
    const bool hasPurple = std::ranges::count(_activeColorPattern, PieceType::PURPLE) > 0;
    if (!hasPurple && CanGlow(PieceType::PURPLE) && GemSpawnObstacleManager::IsActive(ObstacleType::MAGICHAT))
        _activeColorPattern.push_back(PieceType::PURPLE);
    const PieceType next = _activeColorPattern[GetNextIndex()];
    // Each bulb gets the callback, because any of them may break during the change and then never
    // report.
    for (const Ref<LightbulbPiece>& bulb : _lightbulbs)
        bulb->AnimateChangeColor(next, [this] { SetNextIndex(); });
}

void LightbulbObstacle::SetNextIndex()
{
    // The first report clears the flag and moves the index; the others find it cleared and do
    // nothing. Otherwise three bulbs would move it three places.
    if (std::exchange(_isChanging, false))
        _index = GetNextIndex();
}

// --- Hits -----------------------------------------------------------------------------------------------------------

void LightbulbObstacle::OnHit(int numHits, PieceType color)
{
    if (_lightbulbs.empty())
        return Log::Error("Lightbulb Cabinet cannot be hit with zero lightbulbs");
    const bool isPowerup = Piece::IsPowerup(color);
    if (!isPowerup && !MindsMatchOf(color))
        return;
    // Only a powerup strong enough for all the bulbs breaks more than one. With 5 left, a powerup
    // with 5 hits breaks all five, one with 3 hits breaks one, and so does a match. The count is
    // fixed before the loop, since HitsRemaining falls inside it.
    for (int bulbs = isPowerup && numHits >= HitsRemaining ? HitsRemaining : 1; bulbs > 0; --bulbs)
        OnLightbulbMatched();
}

void LightbulbObstacle::OnLightbulbMatched()
{
    // The upper bound is the last index, so there must be at least one bulb; OnHit sees to that.
    const auto bulb = _lightbulbs.begin() + Random::Play().Integer(0, static_cast<int>(_lightbulbs.size()) - 1);
    (*bulb)->Match();
    // The bulb leaves the list at once, so later hits and colour changes pass it by while its
    // break animation plays.
    _lightbulbs.erase(bulb);
    --HitsRemaining;
    _animator->SetTrigger("HIT");
    PlayRestartSfx(SoundDictionary::LIGHTBULB_HIT);
    GoalsManager::Instance->Increment(GoalType::LIGHTBULB, PieceType::NONE, 1);
    if (_lightbulbs.empty())
        OnMatch();
}

void LightbulbObstacle::OnMatch()
{
    ShowEffect(_onMatchedEffectPrefab);
    PlaySingleInstanceSfx(SoundDictionary::LIGHTBULB_MATCH);
    RemoveFromBoard();
}
}
