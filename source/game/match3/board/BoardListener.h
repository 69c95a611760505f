#pragma once

namespace Match3
{
struct LevelConfigFile;

// For components that keep something as long as a level lasts. A retry clears the board and builds it again. Nobody
// registers: the board tells every active one in its scene.
class BoardListener
{
public:
    virtual ~BoardListener() = default;
    virtual void OnBoardCleared() {} // tiles, pieces and obstacles are about to go: forget them
    virtual void OnBoardBuilt(const LevelConfigFile& /*config*/) {} // they all stand
};
}
