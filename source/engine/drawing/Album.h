#pragma once

// Keeps the pixels of all pictures.
class Album
{
public:
    // A graphics card is quick when neighbours on the screen share a sheet. Our own painter doesn't care, and so has each
    // picture by itself, from the first time it is seen.
    static void UseSheets(bool areUsed);
    // Between two frames: what wasn't seen for the longest time makes room.
    static void Tidy();
};
