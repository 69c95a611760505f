/*
 * Carries out three boosts, each in two parts: Use sets the effect going and returns at once, and
 * IsDone tells whether it has ended. The automatch boost watches its hammers, the extra balls
 * their text, and the free specials a flag that their routine clears.
 */
#include "Boosts.h"

#include "game/bingo/board/BoardManager.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/bingo/specials/SpecialsManager.h"
#include "game/levelkit/Utils.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::AutomatchBoost)
REGISTER_COMPONENT(Bingo::ExtraBallsBoost)
REGISTER_COMPONENT(Bingo::FreeSpecialsBoost)

namespace Bingo
{
void AutomatchBoost::Use()
{
    ChooseTiles();
    for (const Ref<Tile>& tile : _tiles)
    {
        auto* hammer = Object::Create(*_hammerPrefab, tile->GetObject().GetPosition()).Get<HammerConsumable>();
        hammer->Tile = tile;
        _hammers.emplace_back(hammer);
    }
}

void AutomatchBoost::ChooseTiles()
{
    // This is a copy, so the erasing below leaves the card alone. Crated and matched squares drop
    // out before the random choice.
    _tiles = BoardManager::Instance->Boards.front()->Tiles;
    std::erase_if(_tiles, [](const Ref<Tile>& tile) { return tile->Obstacle || tile->IsMatched(); });
    _tiles = ::Utils::ChooseRandom(std::move(_tiles), _automatchCount);
}

bool AutomatchBoost::IsDone()
{
    // With no hammers this is true at once, so a card without free squares holds nothing up.
    return std::ranges::all_of(_hammers, [](const Ref<HammerConsumable>& hammer) { return !hammer; });
}

void ExtraBallsBoost::Use()
{
    GameModeBingo::IncrementMoves(EXTRA_BALLS);
    _textParent->SetActive(true);
}

bool ExtraBallsBoost::IsDone()
{
    return !_textParent->IsActive() || _text->Tint.A <= 0;
}

void FreeSpecialsBoost::Use()
{
    _active = true;
    StartRoutine(DelayedAddBoosts());
}

Routine FreeSpecialsBoost::DelayedAddBoosts()
{
    // A count of 2 adds two specials and ends at -1. The pause also follows the last one, so at
    // 0.25 seconds the boost ends after about half a second.
    while (_boostsCount-- > 0)
    {
        SpecialsManager::Instance->AddPowerup(SpecialsManager::SpecialType::FREE_DAUB);
        co_await Seconds{_timeBetweenSpawns};
    }
    _active = false;
}
}
