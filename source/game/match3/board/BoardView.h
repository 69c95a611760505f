#pragma once

#include "BoardPos.h"
#include "engine/world/Component.h"

class Animator;
class Camera;
class Canvas;
class Template;

namespace Match3
{
class Board;
class ShakeTransformEffect;

enum class MainUIAnimationStates
{
    NONE,
    INITIAL_SHOW,
    HIDEBOTTOM,
    HIDETOP,
    SHOWBOTTOM,
    SHOWTOP
};
NAMES(MainUIAnimationStates, NONE, INITIAL_SHOW, HIDEBOTTOM, HIDETOP, SHOWBOTTOM, SHOWTOP)

// The board as it is seen: where cells lie, how the board fits the screen, and the containers that pieces and
// powerups move through. What is in a firing container keeps the board busy.
class BoardView : public Component
{
public:
    // The middle of a cell, seen from the parent of tiles, pieces and obstacles.
    Vector2 GetTileRestPos(BoardPos tile) const
    {
        return {_tileWidth * 0.5f + static_cast<float>(tile.X) * (_tileWidth + _tileSpacingX),
                _tileHeight * 0.5f + static_cast<float>(tile.Y) * (_tileHeight + _tileSpacingY)};
    }

    void CenterOnCamera();
    void ZoomCamera(); // always for the largest board, so that cells have one size in all levels
    Camera* GetTopCamera() const;
    int GetUISortingLayer() const;

    void AddChildToFormingPowerups(Object& object);
    void AddChildToFiringNonDiscoPowerups(Object& object);
    void AddChildToFiringDiscoPowerups(Object& object);
    void AddChildToExplodingObstaclesParent(Object& object);
    void AddChildToPowerupParent(Object& object); // has done its work on the board but is still to be seen
    void AddChildToPiecesParent(Object& object);

    bool HasFiringPowerups() const;
    bool HasExplodingObstacles() const;
    bool FiringNonDiscoPowerups() const;
    bool FiringDiscoPowerups() const;
    bool FormingPowerups() const;

    void Shake();
    void ClearGrid();
    // Adds a copy under that name, once.
    void AddUniqueObjectToBoard(const Template& blueprint, const std::string& name);

    void InitialShowUI();
    void HideBottomUI();
    void HideTopUI();
    void ShowBottomUI();
    void ShowTopUI();

    void HideBoard(); // until a frame after its borders are set
    void SetTileBorders();

private:
    Ref<Board> _board;
    float _tileWidth = 1;
    float _tileHeight = 1;
    float _tileSpacingX = 0;
    float _tileSpacingY = 0;
    Box _boardRect{{0, 0}, {1, 1}}; // the board's share of the screen
    Ref<Object> _centeringParent;
    Ref<Object> _formingPowerupsParent;
    Ref<Object> _firingNonDiscoPowerupsParent;
    Ref<Object> _firingDiscoPowerupsParent;
    Ref<Object> _explodingObstaclesParent;
    Ref<Object> _powerupParent;
    Ref<Object> _piecesParent;
    Ref<Object> _gridParent;
    Ref<ShakeTransformEffect> _shaker;
    std::vector<Ref<Camera>> _camerasToScale;
    Ref<Camera> _topCamera;
    Ref<Canvas> _mainUICanvas;
    Ref<Animator> _mainUIAnimator;
    float _defaultDepth = 0;
    bool _doResetPosition = false;

    void Trigger(MainUIAnimationStates state);
    Routine ShowAgain();

    FIELDS(_board, _tileWidth, _tileHeight, _tileSpacingX, _tileSpacingY, _boardRect, _centeringParent,
           _formingPowerupsParent, _firingNonDiscoPowerupsParent, _firingDiscoPowerupsParent, _explodingObstaclesParent,
           _powerupParent, _piecesParent, _gridParent, _shaker, _camerasToScale, _topCamera, _mainUICanvas,
           _mainUIAnimator)
};
}
