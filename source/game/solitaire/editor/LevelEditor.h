#pragma once

#include "game/solitaire/session/LevelConfigFile.h"

namespace Solitaire
{
// Lays out the board of a level: the cards are its children. F5 loads, F6 saves, F7 clears. Levels are written into a
// folder of their own, never over those that the game plays.
class LevelEditor : public Component
{
public:
    int LevelIndex = 1;

    void Load();
    void Save();
    void Clear();

    void Update() override;

private:
    std::shared_ptr<LevelConfigFile> _config;
    std::string _folder = "StreamingAssets"; // among the player's data

    std::vector<Card*> GetCards() const;
    void AddCard(const BoardCard& place);
    static BoardCard Describe(const Card& card);

    FIELDS(LevelIndex, _folder)
    OPERATIONS(Load, Save, Clear)
};
}
