#pragma once

#include "LevelConfigFile.h"

#include "engine/interface/Rectangle.h"
#include "game/levelkit/CameraAdjust.h"

namespace Solitaire
{
// Fits the table between the bars.
class BoardView : public Bingo::CameraAdjust
{
public:
    static inline Ref<BoardView> Instance;

    void ZoomCamera() { Run(); }
    // As near as these cards allow, with the piles below them at the lower edge.
    void FitTable(const std::vector<BoardCard>& cards);

    void OnCreated() override
    {
        CameraAdjust::OnCreated();
        Instance = this;
    }
    void OnStarted() override { ZoomCamera(); }

private:
    float _pilesWidth = 7.5f; // units that deck, discard pile and streak need side by side
    float _pilesHeight = 2;   // and above the lower edge

    Ref<Rectangle> _streak; // stays beside the open card, however near that is

    void PlaceStreak() const;

    FIELDS_OF(CameraAdjust, _pilesWidth, _pilesHeight, _streak)
};
}
