#pragma once

#include "game/solitaire/session/LevelConfigFile.h"

namespace Solitaire
{
// Lays out the board of a level: the cards are its children. They are dragged to their places; N adds one under the
// pointer, Delete takes it away, R turns it, V changes its variant, T puts it on top. F5 loads, F6 saves, F7 clears, PageDown and PageUp go through the levels.
// Levels are written into a folder of their own, never over those that the game plays.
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

    Ref<Card> _dragged;
    Vector2 _grip; // from the pointer to the middle of the dragged card

    std::vector<Card*> GetCards() const;
    void AddCard(const BoardCard& place);
    int GetOrderOnTop() const;
    void DragCard();
    void ChangeCards();
    static BoardCard Describe(const Card& card);

    FIELDS(LevelIndex, _folder)
    OPERATIONS(Load, Save, Clear)
};
}
