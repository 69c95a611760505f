/*
 * Takes a piece from its explosion to its removal. On entry the piece is reported as matched,
 * shows effects if it is a colour piece, and is hidden. It is then destroyed at once, or later by
 * DestroyEvent or the variant's animation. The flag _isWaiting links the two halves: leaving the
 * state or destroying the piece clears it, and a late callback then does nothing. DestroyEvent and
 * VariantAnimatorSystem must be set before entry, the only time they are read.
 */
#include "ExplodingPieceState.h"

#include "engine/core/Log.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/effects/MatchEffectsFactory.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/VariantExplodeAnimationSystem.h"
#include "game/match3/powerups/BurstsDataManager.h"
#include "game/match3/session/BoardGameMode.h"

REGISTER_COMPONENT(Match3::ExplodingPieceState)

namespace Match3
{
namespace
{
// These count as exploded at once, the others when they have done their work.
bool CountsAtOnce(PieceType type)
{
    return type == PieceType::ROCKET_VERTICAL || type == PieceType::ROCKET_HORIZONTAL || type == PieceType::BOMB;
}

// No type may be in both lists, or it would be counted twice. A type in neither is not reported
// from here.
bool CountsAtTheEnd(PieceType type)
{
    return type == PieceType::HELICOPTER || type == PieceType::DISCO;
}
}

void ExplodingPieceState::OnEnter()
{
    Piece->NotifyMatched(nullptr);
    if (Piece->IsColorPiece())
        ShowEffects();
    // Must come before ScheduleDestruction, which may destroy the piece at once, while the report
    // needs its tile.
    if (CountsAtOnce(Piece->GetPieceType()))
        NotifyTileExploded("OnEnter");
    Piece->Hide();
    ScheduleDestruction();
}

void ExplodingPieceState::ShowEffects() const
{
    if (MatchEffectsFactory::Instance)
        MatchEffectsFactory::Instance->CreateNormalMatchEffect(Piece->GetObject().GetPosition(), Piece->GetPieceType(),
                                                               DoColorMatchParticles);
    if (DoColorMatchSfx)
        SoundManager::SoundManager::TryPlay(SoundDictionary::NORMAL_MATCH_ID);
}

void ExplodingPieceState::ScheduleDestruction()
{
    _isWaiting = true;
    // What shows the end of a piece may outlive it: a retry takes only the piece away.
    const auto destroy = [self = Ref<ExplodingPieceState>(this)]
    {
        // The callback can come after the state object is gone or after the piece has moved on to
        // another state, so both are checked.
        if (self && self->_isWaiting)
            self->DestroyPiece();
    };
    // DestroyEvent goes before the animation: with both set, the animation still plays but does
    // not decide when the piece goes.
    if (DestroyEvent)
        DestroyEvent->Add(this, destroy);
    else if (VariantAnimatorSystem)
        VariantAnimatorSystem->AddListenerToExplode(destroy);
    // Started after the listener is in place, so that even an explode state reached at once is
    // heard. With neither source there is nothing to wait for.
    if (VariantAnimatorSystem)
        VariantAnimatorSystem->StartAnimator();
    else if (!DestroyEvent)
        DestroyPiece();
}

void ExplodingPieceState::DestroyPiece()
{
    _isWaiting = false;
    // Without a tile nothing is counted or destroyed.
    if (!Piece->Tile)
        return;
    // Reported while the piece still has its tile, which is what gets passed on.
    if (CountsAtTheEnd(Piece->GetPieceType()))
        NotifyTileExploded("DestroyPiece");
    if (BurstsDataManager::Instance)
        BurstsDataManager::Instance->RemoveHelicopterTarget(Piece);
    Piece->LeaveTiles();
    Piece->SetTile(nullptr, false);
    Piece->GetObject().Destroy();
}

// The end of a level must not keep a piece on the board.
void ExplodingPieceState::NotifyTileExploded(const char* caller) const
{
    if (!EndGameManager::Instance)
        return;
    // An exception here would skip the rest of OnEnter or DestroyPiece, so it is logged and
    // reported, and the removal goes on.
    try
    {
        EndGameManager::Instance->OnTileExploded(Piece->Tile);
    }
    catch (const std::exception&)
    {
        const std::string report = fmt::format("[ExplodingPieceState] Missing EndGameManager from {}() for {}", caller,
                                               NameOf(Piece->GetPieceType()));
        // A count of -1 means that there is no game mode to ask.
        const int reloadCount = BoardGameMode::Instance ? BoardGameMode::Instance->ReloadCount : -1;
        if (Common::AnalyticsManager::Instance)
            Common::AnalyticsManager::Instance->SendCrashReport(report, reloadCount);
        Log::Error("{}, reloadCount: {}", report, reloadCount);
    }
}
}
