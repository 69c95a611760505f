/*
 * Switches a bow tie between open and closed after moves, and lets ordinary matches take it only
 * while open. OnMoveComplete marks the change as due, Update starts it once it is allowed, and the
 * animator's CLOSED or OPEN state ends it through Show. _activeState tells which way it stands and
 * _transitionState how far a change has got. OnMatched moves it to MATCHING, after which moves no
 * longer flip it.
 */
#include "BowTiePieceVariant.h"

#include "Piece.h"
#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Template.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/consumables/Consumable.h"
#include "game/match3/obstacles/DrillObstacle.h"

REGISTER_COMPONENT(Match3::BowTiePieceVariant)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<BowTiePieceVariant>(BowTiePieceVariant::ActiveState::CLOSED,
                                                                 BowTiePieceVariant::ActiveState::OPEN));

namespace
{
constexpr int Either = 2; // start state: chance decides
}

void BowTiePieceVariant::OnCreated()
{
    PieceVariant::OnCreated();
    _rend = Get<SpriteRenderer>();
    _animator = Get<Animator>();
    auto* states = Get<Common::AnimatorStateHandler>();
    states->AddListener(static_cast<int>(ActiveState::CLOSED), this, &BowTiePieceVariant::OnClose);
    states->AddListener(static_cast<int>(ActiveState::OPEN), this, &BowTiePieceVariant::OnOpen);
}

void BowTiePieceVariant::SetExtraDetails(int startState, const std::vector<std::string>&)
{
    // Mutes the sound of the first state shown; Show clears it.
    _initialStateSet = true;
    const int state = startState == Either ? Random::Play().Integer(0, 1) : startState;
    if (state == 0 || state == 1)
    {
        _activeState = state == 1 ? ActiveState::OPEN : ActiveState::CLOSED;
        _rend->Sprite = state == 1 ? _openedSprite : _closedSprite;
    }
    else
        Log::Error("Start State of {} is not a valid State for BowTiePieceVariants", startState);
    // Plays the animation for the chosen state without flipping it.
    DoTransition(false);
}

void BowTiePieceVariant::DoTransition(bool swapState)
{
    _transitionState = TransitionState::IS_TRANSITIONING;
    OnTransition();
    // Flipped before the animation ends, so OnMatched already treats a tie that is starting to
    // open as open.
    if (swapState)
        _activeState = _activeState == ActiveState::OPEN ? ActiveState::CLOSED : ActiveState::OPEN;
    _animator->SetTrigger(NameOf(_activeState));
}

void BowTiePieceVariant::OnClose()
{
    _rend->Sprite = _closedSprite;
    Show(ActiveState::CLOSED, SoundDictionary::BOW_TIE_CLOSE);
}

void BowTiePieceVariant::OnOpen()
{
    _rend->Sprite = _openedSprite;
    Show(ActiveState::OPEN, SoundDictionary::BOW_TIE_OPEN);
}

void BowTiePieceVariant::Show(ActiveState state, const char* sound)
{
    _activeState = state;
    _transitionState = TransitionState::NONE;
    // The exchange stands first so that the flag is cleared whether or not an obstacle on the tile
    // also keeps it silent.
    if (!std::exchange(_initialStateSet, false) && !(Piece->Tile && Piece->Tile->ObstacleBlocksMatching()))
        SoundManager::SoundManager::TryPlaySingle(sound);
}

void BowTiePieceVariant::OnMoveComplete(Match3::Piece* movedPiece, Match3::Piece* swappedPiece, Match3::PieceType)
{
    if (_activeState == ActiveState::MATCHING || !MayTransition())
        return;
    Remember(movedPiece, swappedPiece);
    // Only marks the change; Update makes it when CanInitiateTransition agrees.
    _transitionState = TransitionState::CAN_TRANSITION;
}

void BowTiePieceVariant::Update()
{
    if (_transitionState == TransitionState::CAN_TRANSITION && _activeState != ActiveState::MATCHING &&
        CanInitiateTransition())
        DoTransition(true);
}

bool BowTiePieceVariant::OnMatched(int numHits, Referable* source, const SharedMatch&)
{
    // A consumable or a hit of exactly the drill's strength takes the tie even when closed. Other
    // hits need it open, and get false otherwise.
    const bool breaksClosed = dynamic_cast<Consumable*>(source) || numHits == DrillObstacle::DRILL_NUM_HITS;
    if (_activeState != ActiveState::OPEN && !breaksClosed)
        return false;
    _activeState = ActiveState::MATCHING;
    if (_onMatchedEffectPrefab)
        Object::Create(*_onMatchedEffectPrefab, GetObject().GetPosition());
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::BOW_TIE_MATCH);
    return true;
}
}
