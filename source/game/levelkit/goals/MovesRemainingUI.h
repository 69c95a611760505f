#pragma once

#include "engine/interface/Text.h"

// How many moves the running mode has left, whatever it calls them: shots, balls, cards.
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

    FIELDS(_text, _caption)
};
