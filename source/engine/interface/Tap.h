#pragma once

#include "Control.h"

// A press, and what it knows of the taps before it.
//
// What costs much answers a blink after its player brought it there, by a tap or a swipe, and a second after it came by
// itself. A tap that follows another one in its place never costs much, and little only where he had that second.
//
// So a double click, or a finger that hurries something along, buys nothing that has slipped under it. After a pause, or
// in another place, the same tap buys at once.
//
// Nor is a move made that nobody has seen coming: a double click makes one, and the click that brings the window back
// none. Who holds on is aiming, and means it. But that click never costs anything, however long it is held.
class Tap
{
public:
    static Tap Begin(Vector2 place);
    void End(bool isAnswered) const; // by a control; a swipe has no end
    static void NoteSwipe();         // which a control has followed
    bool IsDoubleClick() const;      // the second half of one
    static bool WasJustAnswered();   // or a swipe: what changes now is the player's doing

    bool MayCost(Cost cost, double readySince = LongAgo) const; // in real time
    bool MayCost(const Control& control) const { return MayCost(control.Costs, control.ReadySince()); }
    bool Expects(double readySince) const; // what the player has brought there himself
    bool MeansBoard() const;               // and not what has gone from above it
    bool MayMove() const;                  // on the board, where no move is taken back

    static void NoteWindow(bool hasFocus); // once a frame

    static bool IsOnePlace(Vector2 one, Vector2 other); // for a finger that trembles

private:
    static constexpr double LongAgo = -1e9;

    Vector2 _place;
    double _time = 0;
    bool _followsAnother = false;
    double _lastAnswer = LongAgo; // to the taps in this place: what it has left there is new
    double _lastDeed = LongAgo;   // that a control has answered, in any place
    double _lastMove = LongAgo;   // that taps in this place may have made
    bool _isBlind = false;        // came too soon after that, or with the window

    bool HasSeen(Cost cost, double readySince) const;
};
