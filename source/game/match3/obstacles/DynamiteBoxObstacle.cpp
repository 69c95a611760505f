/*
 * Breaks sticks of dynamite one after the other and sets off a blast when none is left. Hits from
 * matches carry the colour of the match, other hits that of a bomb, and both end in
 * OnDynamiteMatched, which takes a stick from _breakablePartitions and lowers HitsRemaining. At
 * zero LightFuse closes the box to further matches and starts the countdown; the DONE state then
 * calls OnMatch, which clears the box away and creates the bomb.
 */
#include "DynamiteBoxObstacle.h"

#include "DynamiteBreakablePiece.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/powerups/DynamiteBoxBomb.h"

REGISTER_COMPONENT(Match3::DynamiteBoxObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<DynamiteBoxObstacle>(DynamiteBoxObstacle::AnimatorState::HIT,
                                                                  DynamiteBoxObstacle::AnimatorState::DONE));

namespace
{
constexpr int NumSticks = 8;
constexpr const char* HitFlag = "HIT";
constexpr const char* TickDownTrigger = "TICK_DOWN";
}

void DynamiteBoxObstacle::OnCreated()
{
    auto* states = Get<Common::AnimatorStateHandler>();
    states->AddListener(static_cast<int>(AnimatorState::DONE), this, &DynamiteBoxObstacle::OnMatch);
    states->AddListenerExit(static_cast<int>(AnimatorState::HIT), this, &DynamiteBoxObstacle::OnHitFinish);
}

void DynamiteBoxObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    // The box has its own number of hits, whatever the base class has set, and the count must
    // agree with the sticks in the libraries.
    HitsRemaining = NumSticks;
    for (const DynamiteBreakablePieceLibrary& library : _pieceLibraries)
        for (const Ref<DynamiteBreakablePiece>& stick : library.BreakablePieces)
        {
            stick->SetColor(library.ColorType);
            stick->Init(true);
        }
    // A working copy that shrinks as sticks break. It refers to the same sticks, while
    // _pieceLibraries keeps the full list.
    _breakablePartitions = _pieceLibraries;
}

// --- Hits -----------------------------------------------------------------------------------------------------------

void DynamiteBoxObstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    // What broke outside of a match has no colour to tell.
    if (DamageState == DamageStates::MATCH || !match || !_hitters.AddMatch(match))
        return;
    // The match has just been entered in _hitters, so its other tiles beside the box don't break
    // more sticks.
    if (const std::optional<PieceType> color = match->GetColor())
        OnHit(numHits, *color);
    else
        Log::Error("no valid tiles in match");
}

void DynamiteBoxObstacle::OnHit(int numHits, PieceType color)
{
    if (_pieceLibraries.empty())
        return Log::Error("Dynamite Box hit with zero dynamites!!!");
    // A hit breaks one stick unless it is stronger than all that is left: with 3 remaining, 1 to 3
    // hits break one and 4 break all three. The number is taken before the loop, because the loop
    // shrinks the lists.
    const int sticks = HitsRemaining >= numHits ? 1 : CountSticks();
    for (int count = 0; count < sticks; ++count)
        OnDynamiteMatched(color);
}

bool DynamiteBoxObstacle::MindsMatchOf(PieceType color) const
{
    // Asks about the sticks still standing, so a colour stops counting once its last one has
    // broken.
    return std::ranges::find(_breakablePartitions, color, &DynamiteBreakablePieceLibrary::ColorType) !=
           _breakablePartitions.end();
}

int DynamiteBoxObstacle::CountSticks() const
{
    int sticks = 0;
    for (const DynamiteBreakablePieceLibrary& library : _breakablePartitions)
        sticks += static_cast<int>(library.BreakablePieces.size());
    return sticks;
}

void DynamiteBoxObstacle::OnDynamiteMatched(PieceType color)
{
    // Picks among colours and not among sticks: with three red and one blue left, each colour has
    // a chance of one half.
    if (Piece::IsPowerup(color) && !_breakablePartitions.empty())
        color = Random::Play().Pick(_breakablePartitions).ColorType;
    const auto partition = std::ranges::find(_breakablePartitions, color, &DynamiteBreakablePieceLibrary::ColorType);
    // Without a stick of this colour the hit costs nothing: no sound, no goal and no change to
    // HitsRemaining.
    if (partition == _breakablePartitions.end())
        return;

    auto& sticks = partition->BreakablePieces;
    sticks.front()->Break();
    sticks.erase(sticks.begin());
    // An empty colour must go, since the random pick and front() above count on at least one
    // stick. The reference into the partition is not to be used after this.
    if (sticks.empty())
        _breakablePartitions.erase(partition);
    PlaySingleInstanceSfx(SoundDictionary::DYNAMITE_BOX_HIT);
    GoalsManager::Instance->Increment(GoalType::DYNAMITEBOX, GetColorType(), 1);

    if (--HitsRemaining <= 0)
        return LightFuse();
    _animator->SetBool(HitFlag, true);
    for (const DynamiteBreakablePieceLibrary& library : _breakablePartitions)
        for (const Ref<DynamiteBreakablePiece>& stick : library.BreakablePieces)
            stick->Shake();
}

void DynamiteBoxObstacle::OnHitFinish()
{
    _animator->SetBool(HitFlag, false);
}

// --- The end --------------------------------------------------------------------------------------------------------

void DynamiteBoxObstacle::LightFuse()
{
    // From here on matches beside the box are turned away, while the countdown runs.
    DamageState = DamageStates::MATCH;
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(GetObject());
    PlayRestartSfx(SoundDictionary::DYNAMITE_BOX_MATCH);
    _animator->SetTrigger(TickDownTrigger);
}

void DynamiteBoxObstacle::OnMatch()
{
    // Copied before the box leaves the board, because the bomb still needs to know where it stood.
    const std::vector<Ref<Tile>> tiles = Tiles;
    RemoveFromBoard();
    const Vector2 place = GetObject().GetPosition();
    if (_onMatchedEffectPrefab)
        Object::Create(*_onMatchedEffectPrefab, place);
    // Without this prefab the box just disappears, with no blast.
    if (!_explosionEffectPrefab)
        return;
    Object& blast = Object::Create(*_explosionEffectPrefab, place);
    Board::Instance->BoardView->AddChildToFiringNonDiscoPowerups(blast);
    blast.Get<DynamiteBoxBomb>()->Init(place, tiles);
}
}
