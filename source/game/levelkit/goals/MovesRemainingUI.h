#pragma once

#include "engine/interface/Text.h"

// How many moves the running mode has left, whatever it calls them: shots, balls, cards. The last ones are a warning.
class MovesRemainingUI : public Component
{
public:
    static inline Ref<MovesRemainingUI> Instance;

    std::string GetMovesName() const; // as in "5 moves"
    Vector2 GetPosition() const;      // coins for unused moves start here

    void OnCreated() override;
    void Update() override;

private:
    Ref<Text> _text;
    Ref<Text> _caption;
    std::optional<int> _shown;
    int _lowMoves = 5;
    bool _canRunLow = false; // a level that begins with so few warns of nothing
    bool _isLow = false;

    void Warn(int moves);

    FIELDS(_text, _caption, _lowMoves)
};
