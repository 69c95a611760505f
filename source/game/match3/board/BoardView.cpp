/*
 * Fits the board to the screen, sorts the level's moving objects into containers and drives the
 * animations of the interface. The containers double as state: whether something is forming,
 * firing or exploding is read from their children, so an object has to leave its container when it
 * is done, or the board never comes to rest. HideBoard and SetTileBorders are a pair: the first
 * moves the board away in depth, the second brings it back one frame later.
 */
#include "BoardView.h"

#include "Board.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"
#include "game/match3/effects/ShakeTransformEffect.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

#include <limits>

REGISTER_COMPONENT(Match3::BoardView)

namespace Match3
{
namespace
{
constexpr float HiddenDepth = 1000;
constexpr std::size_t PowerupsThatMayStillFly = 3; // rockets on their way off the board keep nobody waiting

bool HasChildren(const Ref<Object>& container)
{
    // A container that was not assigned counts as empty.
    return container && !container->GetChildren().empty();
}

void MoveInto(const Ref<Object>& container, Object& object)
{
    object.SetParent(container);
}
}

// --- Fitting the screen ---------------------------------------------------------------------------------------------

void BoardView::ZoomCamera()
{
    const GameModeBase* mode = GameModeBase::Instance;
    // The largest board the settings allow, not the current level's, so small levels don't change
    // the zoom. Without a mode or settings it is 9 by 11.
    const Vector2 cells = mode && mode->GameSettings ? mode->GameSettings->MaxBoardSize : Vector2{9, 11};
    // There is one gap fewer than cells: 9 tiles of width 1 with a spacing of 0.1 take 9.8.
    const Vector2 size =
        Vector2{_tileWidth, _tileHeight} * cells + Vector2{_tileSpacingX, _tileSpacingY} * (cells - Vector2{1, 1});
    const Vector2 screen = Screen::GetSize();
    const Vector2 share = _boardRect.Size;

    float zoom = 0;
    // The side that fills more of its share of the screen decides. The camera's size is half the
    // visible height: a board 9 wide with the full width of a 1000 by 2000 screen gives 2000 /
    // 1000 * 9 * 0.5 = 9, so 18 units are visible in height and 9 across.
    if (size.X / (share.X * screen.X) > size.Y / (share.Y * screen.Y))
        zoom = screen.Y / screen.X * size.X * 0.5f / share.X;
    else // a little more than half, for a margin above and below
        zoom = 0.535f * size.Y / (share.Y * (Screen::GetSafeArea().Size.Y / screen.Y));
    for (const Ref<Camera>& camera : _camerasToScale)
        if (camera)
            camera->Size = zoom;
}

void BoardView::CenterOnCamera()
{
    // Comes first, because the placement below uses the size it gives the camera.
    ZoomCamera();
    const Vector2 cells{static_cast<float>(_board->Width), static_cast<float>(_board->Height)};
    const Vector2 size =
        Vector2{_tileWidth, _tileHeight} * cells + Vector2{_tileSpacingX, _tileSpacingY} * (cells - Vector2{1, 1});
    // Here the level's own size counts. A grid of 8 by 10 units moves by (-4, -5), which puts its
    // middle on the parent's origin.
    _centeringParent->SetLocalPosition(size * -0.5f);

    if (const Camera* camera = Camera::GetMain())
    {
        const Vector2 screen = Screen::GetSize();
        // How far the rectangle's centre is from the middle of the screen, as a share of the
        // screen. With a centre at height 0.6 and a camera size of 10, the board moves up by 0.1 *
        // 20 = 2 units.
        const Vector2 middle = _boardRect.Center() - Vector2{0.5f, 0.5f};
        GetObject().SetLocalPosition(middle * Vector2{screen.X / screen.Y, 1} * (2 * camera->Size));
    }
}

Camera* BoardView::GetTopCamera() const
{
    return _topCamera;
}

int BoardView::GetUISortingLayer() const
{
    // The lowest int, so no layer sorts below it. A canvas whose layer isn't found gives 0
    // instead.
    if (!_mainUICanvas)
        return std::numeric_limits<int>::min();
    return Layers::FindSorting(_mainUICanvas->SortingLayer).value_or(0);
}

// --- Containers -----------------------------------------------------------------------------------------------------

void BoardView::AddChildToFormingPowerups(Object& object)
{
    MoveInto(_formingPowerupsParent, object);
}

void BoardView::AddChildToFiringNonDiscoPowerups(Object& object)
{
    MoveInto(_firingNonDiscoPowerupsParent, object);
}

void BoardView::AddChildToFiringDiscoPowerups(Object& object)
{
    MoveInto(_firingDiscoPowerupsParent, object);
}

void BoardView::AddChildToExplodingObstaclesParent(Object& object)
{
    MoveInto(_explodingObstaclesParent, object);
}

void BoardView::AddChildToPowerupParent(Object& object)
{
    MoveInto(_powerupParent, object);
}

void BoardView::AddChildToPiecesParent(Object& object)
{
    MoveInto(_piecesParent, object);
}

bool BoardView::HasFiringPowerups() const
{
    // Three objects in the powerup container are still ignored; the fourth counts as firing.
    return FiringNonDiscoPowerups() || FiringDiscoPowerups() ||
           (_powerupParent && _powerupParent->GetChildren().size() > PowerupsThatMayStillFly);
}

bool BoardView::HasExplodingObstacles() const
{
    return HasChildren(_explodingObstaclesParent);
}

bool BoardView::FiringNonDiscoPowerups() const
{
    return HasChildren(_firingNonDiscoPowerupsParent);
}

bool BoardView::FiringDiscoPowerups() const
{
    return HasChildren(_firingDiscoPowerupsParent);
}

bool BoardView::FormingPowerups() const
{
    return HasChildren(_formingPowerupsParent);
}

void BoardView::ClearGrid()
{
    // Destroys what is in the containers but not the containers, which the next level fills again.
    for (Object* container : _gridParent->GetChildren())
        for (Object* object : container->GetChildren())
            object->Destroy();
}

void BoardView::AddUniqueObjectToBoard(const Template& blueprint, const std::string& name)
{
    // The name is the key: a second call with the same name adds nothing, whatever the blueprint.
    if (!_centeringParent->FindChild(name))
        Object::Create(blueprint, Vector2{}, _centeringParent).Name = name;
}

void BoardView::Shake()
{
    if (_shaker)
        _shaker->Begin();
}

// --- The level's interface ------------------------------------------------------------------------------------------

void BoardView::InitialShowUI()
{
    // A bool that stays set, unlike the triggers for hiding and showing.
    if (_mainUIAnimator)
        _mainUIAnimator->SetBool(NameOf(MainUIAnimationStates::INITIAL_SHOW), true);
}

void BoardView::HideBottomUI()
{
    Trigger(MainUIAnimationStates::HIDEBOTTOM);
}

void BoardView::HideTopUI()
{
    Trigger(MainUIAnimationStates::HIDETOP);
}

void BoardView::ShowBottomUI()
{
    Trigger(MainUIAnimationStates::SHOWBOTTOM);
}

void BoardView::ShowTopUI()
{
    Trigger(MainUIAnimationStates::SHOWTOP);
}

void BoardView::Trigger(MainUIAnimationStates state)
{
    // The enumerators' names serve as the animator's parameter names, so the two have to be
    // renamed together.
    if (_mainUIAnimator)
        _mainUIAnimator->SetTrigger(NameOf(state));
}

// --- Borders --------------------------------------------------------------------------------------------------------

void BoardView::HideBoard()
{
    // The board has to be back before the next call, or the hidden depth would be remembered as
    // the default one.
    _defaultDepth = GetObject().GetDepth();
    _doResetPosition = true;
    GetObject().SetDepth(HiddenDepth);
}

void BoardView::SetTileBorders()
{
    for (const Ref<Tile>& tile : _board->GetAllTiles())
        tile->SetBorder();
    // Clears the flag as it reads it, so each HideBoard is undone once, and without one only the
    // borders are set.
    if (std::exchange(_doResetPosition, false))
        StartRoutine(ShowAgain());
}

Routine BoardView::ShowAgain()
{
    co_await NextFrame{};
    GetObject().SetDepth(_defaultDepth);
}
}
