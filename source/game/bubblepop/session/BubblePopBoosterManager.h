#pragma once

#include "game/levelframe/items/BoostManager.h"

#include <map>

namespace BubblePop
{
class BubblePopGame;

// Gives what the player chose for the level, one after another: more shots, a longer aim line, a longer row of bubbles.
class BubblePopBoosterManager : public Common::BoostManager
{
public:
    enum class BoosterType
    {
        NONE,
        MORE_MOVES,
        FULL_LINE,
        TRIPLE_SWAP
    };
    static constexpr int EXTRA_MOVES_DONE_STATE = 0; // of the visual: now the shots count

    static inline Ref<BubblePopBoosterManager> Instance;

    void Init(BubblePopGame* bubblePopGame) { _bubblePopGame = bubblePopGame; }
    void StartBoosts(const std::vector<std::string>& allBoosts) override;
    void DoDelayedBoosts() override {}
    void UseBoost(int boostNum, int numToUse) override;
    void ActivateBoost(const std::string& boostName);
    void GiveMoveMovesBooster();

    void OnCreated() override;

private:
    std::map<std::string, BoosterType> _boostDict{{"NUM_BOOST1", BoosterType::MORE_MOVES},
                                                  {"NUM_BOOST2", BoosterType::FULL_LINE},
                                                  {"NUM_BOOST3", BoosterType::TRIPLE_SWAP}};
    float _delayBetweenSpawns = 0.25f;
    Ref<Object> _extraMovesVisual;
    Ref<BubblePopGame> _bubblePopGame;
    int _extraMovesToGive = 0; // when the visual says so

    Routine ActivateBoosts();

    FIELDS(_delayBetweenSpawns, _extraMovesVisual)
};
}
