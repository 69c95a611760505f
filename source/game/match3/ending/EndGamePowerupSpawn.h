#pragma once

#include "EndGameManager.h"

#include "engine/core/Vector.h"
#include "engine/world/Template.h"

class Particles;

namespace Match3
{
// A remaining move on its way from the counter to the piece that it turns into a powerup. It flies across the
// interface, but at the board's pace.
class EndGamePowerupSpawn : public Component
{
public:
    static constexpr const char* SPAWN_SFX = "end_game_powerup_spawn";

    EndGameManager::SpawnData SpawnData;

    bool IsRunning() const { return _running; }
    static Vector2 MoveTowards(Vector2 from, Vector2 to, float maxDistance);

    void OnCreated() override;
    void Update() override;

private:
    float _flySpeed = 10;
    Ref<Particles> _particles;
    Asset<Template> _landingPrefab; // the firework where it lands
    Vector2 _position;              // on the board
    bool _running = true;

    void Land();

    FIELDS(_flySpeed, _particles, _landingPrefab)
};
}
