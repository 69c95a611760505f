/*
 * Finds the tile under the finger with a physics query at its world position, limited to the tile
 * layer from the game settings.
 */
#include "TilePicking.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "engine/world/Physics.h"
#include "game/match3/board/Tile.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

namespace Match3
{
Tile* GetTileUnderMouse::Run()
{
    const bool isTouching = Input::GetPhase() != TouchPhase::None && !Input::IsOnControl();
    const Camera* camera = Camera::GetMain();
    if (!isTouching || !camera)
        return nullptr;
    const auto layers = static_cast<std::uint32_t>(GameModeBase::Instance->GameSettings->TileLayer);
    const std::vector<Hit> hits = Physics::At(camera->ScreenToWorld(Input::GetPosition()), layers);
    // What was hit may be a part of the tile, so the tile is sought among its parents.
    return hits.empty() ? nullptr : hits.front().What->GetInParents<Tile>();
}

std::optional<Vector2> GetMousePositionGame::Run()
{
    if (!GetTileUnderMouse::Run())
        return std::nullopt;
    // A tile was found, so there is a main camera and it needs no second check.
    return Camera::GetMain()->ScreenToWorld(Input::GetPosition());
}
}
