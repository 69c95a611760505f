#pragma once

// How long someone waits for an answer. While the game is minimised or the computer asleep, nobody waits: what has come
// meanwhile, perhaps a purchase that is paid, still counts.
class Deadline
{
public:
    explicit Deadline(double seconds);

    double GetLeft() const;
    bool IsOver() const { return GetLeft() <= 0; }

private:
    double _end;
};
