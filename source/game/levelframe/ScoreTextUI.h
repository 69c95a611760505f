#pragma once

#include "engine/interface/Text.h"

namespace Common
{
// The score as a plain number, on the label's own object.
class ScoreTextUI : public Component
{
public:
    static inline const std::string SCORE_KEY = "SCORE";

    void UpdateText(int score);

    void OnCreated() override;
    void Update() override;

private:
    Ref<Text> _text;
    bool _autoUpdate = false; // follows the level's tally by itself

protected:
    FIELDS(_text, _autoUpdate)
};
}
