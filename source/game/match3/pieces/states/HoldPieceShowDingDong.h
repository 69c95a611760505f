#pragma once

#include "engine/core/Fields.h"

namespace Match3
{
// When the pop-ups for event goals of a held piece are shown.
enum class HoldPieceShowDingDong
{
    DontShow,
    OnEnter,
    OnExit
};
NAMES(HoldPieceShowDingDong, DontShow, OnEnter, OnExit)
}
