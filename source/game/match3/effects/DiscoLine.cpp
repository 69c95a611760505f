/*
 * Moves its object to a target piece and stretches a flat strip from the starting point behind it.
 * SetUp notes the piece and starts Move, which in each frame reads the piece's place anew, steps
 * towards it and redraws the strip. A tile without a piece starts nothing.
 */
#include "DiscoLine.h"

#include "engine/drawing/Strip.h"
#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::DiscoLine)

namespace Match3
{
void DiscoLine::SetUp(const Tile& destTile)
{
    _destPiece = destTile.Piece;
    if (!_destPiece)
        return;
    _destPos = _destPiece->GetObject().GetPosition();
    SoundManager::SoundManager::TryPlay(SoundDictionary::DISCO_LINE_ID);
    StartRoutine(Move());
}

Routine DiscoLine::Move()
{
    const Vector2 start = GetObject().GetPosition();
    // Time for twice the first distance, plus the linger: over a distance of 3 at speed 1 the
    // trail stays for 6, though the head reaches a resting piece after 3.
    const float trailTime = _lingerTime + 2 * Distance(start, _destPos) / _speed;
    for (float time = 0; GetObject().GetPosition() != _destPos || time < trailTime; time += Clock::GetFrameTime())
    {
        if (_destPiece)
            _destPos = _destPiece->GetObject().GetPosition();
        else
            GetObject().Destroy();
        GetObject().SetPosition(MoveTowards(GetObject().GetPosition(), _destPos, _speed * Clock::GetFrameTime()));
        DrawTrail(start);
        co_await NextFrame{};
    }
    if (_trail)
        _trail->Corners.clear();
}

void DiscoLine::DrawTrail(Vector2 from)
{
    if (!_trail)
        return;
    const Vector2 to = GetObject().GetPosition();
    // Half the width to each side, at right angles to the beam: a width of 0.3 puts the edges 0.15
    // from its line.
    const Vector2 aside = Rotated((to - from).Normalized(), 90) * (_width / 2);
    _trail->Corners = {{from - aside, {0, 0}}, {from + aside, {0, 1}}, {to - aside, {1, 0}}, {to + aside, {1, 1}}};
}
}
