#pragma once

#include "MultiHitPieceVariant.h"

namespace Match3
{
// Two hits break each of these; they differ in look and sound.

class VasePieceVariant : public MultiHitPieceVariant
{
public:
    VasePieceVariant();
};

class OysterPieceVariant : public MultiHitPieceVariant
{
public:
    OysterPieceVariant();
};

class PumpkinPieceVariant : public MultiHitPieceVariant
{
public:
    PumpkinPieceVariant();
};

class SoapPieceVariant : public MultiHitPieceVariant
{
public:
    SoapPieceVariant();
};

// Flies to a treasure map, where there is one.
class TreasureBottlePieceVariant : public MultiHitPieceVariant
{
public:
    TreasureBottlePieceVariant();
};
}
