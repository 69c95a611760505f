/*
 * Destroys a piece, reports a powerup hit on it straight after, and raises the hit's destroy event
 * one step later. Run looks for a piece and takes the first step at once; the next Update takes
 * the second, which ends the run. Progress is logged around each action, so the last message tells
 * how far a run came.
 */
#include "DebugMatch3Freeze.h"

#include "engine/core/Log.h"
#include "engine/world/World.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::DebugMatch3Freeze)

namespace Match3
{
namespace
{
constexpr int PiecesToTry = 1000;

void Tell(const std::string& message)
{
    Log::Error("Freeze: {}", message);
}
}

void DebugMatch3Freeze::OnCreated()
{
    Instance = this;
    GetObject().MakePersistent();
}

void DebugMatch3Freeze::Run()
{
    _run = true;
    FindPiece();
    RunStep();
}

void DebugMatch3Freeze::Update()
{
    if (_run)
        RunStep();
}

void DebugMatch3Freeze::FindPiece()
{
    Tell("Searching for piece");
    // Tries the names Piece0 to Piece999 and keeps the first object that has a Piece component.
    for (int index = 0; index < PiecesToTry; ++index)
        if (const Object* object = World::Find(fmt::format("Piece{}", index)))
            if (Piece* piece = object->Get<Piece>())
            {
                _piece = piece;
                return Tell("Found piece: " + object->Name);
            }
    Tell("Cannot find piece");
}

void DebugMatch3Freeze::RunStep()
{
    if (_state == State::DESTROYED)
    {
        Tell("Invoking destroy event");
        _destroyEvent();
        Tell("Setting state to NONE");
        _state = State::NONE;
        _run = false;
        return;
    }
    if (!_piece)
    {
        _run = false;
        return;
    }
    // With _destroy off, the same hit is played on a piece that is not destroyed here.
    if (_destroy)
    {
        Tell("Destroying piece");
        _piece->GetObject().Destroy();
    }
    Tell("Exploding powerup");
    _piece->OnExplodedByPowerup({}, this, &_destroyEvent, 1, false);
    Tell("Changing state to DESTROYED");
    _state = State::DESTROYED;
}
}
