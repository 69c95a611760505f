#pragma once

#include "WaveBomb.h"

namespace Match3
{
// The blast of a dynamite box. Lines as wide as the box race along its rows and columns, the quarters between them fill
// up behind, and each tile of the board is hit once.
class DynamiteBoxBomb : public WaveBomb
{
public:
    static constexpr int FINISHED_EXPLODE_ANIMATOR_STATE = 0;

    void Init(Vector2 centre, const std::vector<Ref<Tile>>& startTiles);

private:
    float _haloMaxScaleSize = 30;
    Queue _checkNowQueue;  // this frame
    Queue _checkNextQueue; // the next one
    Queue _checkFutureQueue;
    bool _waveIsLinear = true; // this frame the lines advance
    bool _noMoreLinesWaves = false;
    Ref<Tile> _bottomLeft;
    Ref<Tile> _topLeft;
    Ref<Tile> _bottomRight;
    Ref<Tile> _topRight;
    int _lineOffset = 2; // of the next cells of the lines from the corners

    void HitAlgorithm() override;
    void HitTile(Tile& tile);
    bool AdvanceLines();
    void QueueLines(int distance, Queue& queue);

    FIELDS_OF(Bomb, _haloMaxScaleSize)
};
}
