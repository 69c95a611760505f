/*
 * Shows the visual that belongs to a matched piece, hides the others and starts the flight to that
 * piece's goal.
 */
#include "FlyingPieceUI.h"

#include "engine/interface/Rectangle.h"
#include "FlyToGoalUI.h"
#include "GoalsManager.h"

REGISTER_COMPONENT(Match3::FlyingPieceUI)

namespace Match3
{
void FlyingPieceUI::Init(PieceType pieceType)
{
    for (const FlyingPieceUIInfo& visual : _visuals)
    {
        const bool isShown = visual.PieceType == pieceType;
        // Set both ways, so whatever the template left active is corrected.
        visual.GameObject->SetActive(isShown);
        if (isShown && !visual.IsDefaultStartSize())
            GetObject().GetRectangle()->SetSize(visual.StartSize);
    }
    _flyToUI->Init(GoalsManager::GetPieceGoal(pieceType), true);
}
}
