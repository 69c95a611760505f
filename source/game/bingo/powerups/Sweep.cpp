#include "Sweep.h"

#include "engine/world/Clock.h"
#include "engine/world/Physics.h"
#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/bingo/session/Utils.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelkit/Utils.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::HorizontalBurst)
REGISTER_COMPONENT(Bingo::VerticalBurst)
REGISTER_COMPONENT(Bingo::HorizontalSweepConsumable)
REGISTER_COMPONENT(Bingo::VerticalSweepConsumable)

namespace Bingo
{
namespace
{
using Common::AnimatorStateHandler;
using Rows = HorizontalSweepConsumable::AnimationStates;
using Columns = VerticalSweepConsumable::AnimationStates;
AT_START(AnimatorStateHandler::Await<HorizontalSweepConsumable>(Rows::SWEEPING, Rows::DONE));
AT_START(AnimatorStateHandler::Await<VerticalSweepConsumable>(Columns::SWEEPING, Columns::DONE));
}

void Burst::OnStarted()
{
    _dest = GetObject().GetPosition() + _destOffset;
}

void Burst::Update()
{
    Object& self = GetObject();
    self.SetPosition(::Utils::MoveTowards(self.GetPosition(), _dest, _speed * Clock::GetFrameTime()));
    if (::Utils::HasArrived(self.GetPosition(), _dest))
        self.Destroy();
    else
        CheckCollisions();
}

void Burst::CheckCollisions()
{
    for (const Hit& hit : Physics::InCircle(GetObject().GetPosition(), _size, Utils::Instance->GetTileMask()))
    {
        Tile* tile = hit.What->GetInParents<Tile>();
        if (!tile || std::ranges::find(_tilesHit, Ref<Tile>(tile)) != _tilesHit.end())
            continue;
        _tilesHit.emplace_back(tile);
        OnHit(*tile);
    }
}

void Burst::OnHit(Tile& tile)
{
    if (tile.IsMatched())
        return;
    BallNumberGenerator::Instance->ConsumeNumber(tile.Number);
    tile.Match(false); // or breaks its crate, which gives the number back
}

void Sweep::OnStrike()
{
    SoundManager::SoundManager::TryPlay("rocket");
    _burst->GetObject().SetActive(true);
    _burst->SetEnabled(true);
}

void Sweep::Update()
{
    if (!_burst)
        _animator->SetTrigger("DONE");
}

void Sweep::OnAnimationComplete()
{
    GameModeBingo::Instance->TogglePowerups();
    GetObject().Destroy();
}
}
