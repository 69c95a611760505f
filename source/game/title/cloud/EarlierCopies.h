#pragma once

// Copies that earlier versions of the game kept for the other players of a device: their records as the server has them,
// and the little that it knew nothing of.
class EarlierCopies
{
public:
    static void Renew(); // so that they are kept as any other
};
