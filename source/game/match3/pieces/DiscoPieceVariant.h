#pragma once

#include "PieceVariant.h"

namespace Match3
{
// A disco ball shows the colour that it was made of.
class DiscoPieceVariant : public PieceVariant
{
public:
    void OnEnabled() override;
};
}
