// The card mode as the menu and the tools know it.

#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/testing/Playtest.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardDescription.h"
#include "game/solitaire/session/GameModeSolitaire.h"
#include "game/solitaire/session/StatDescriptions.h"
#include "game/solitaire/states/BoardStates.h"

namespace Solitaire
{
namespace
{
using CoreKit::LevelOutline;
using GameState = GameModeSolitaire::GameState;
using Type = Card::CardVariantType;

constexpr double TimeToLook = 0.5;

void Tap(const Card& card)
{
    Playtest::Tap(Camera::GetMain()->WorldToScreen(card.GetObject().GetPosition()));
    Playtest::RunSeconds(TimeToLook);
}

bool IsPlayable(const Card& card)
{
    const Card* top = Discard::Instance->GetCount() > 0 ? Discard::Instance->GetTopCard() : nullptr;
    return card.FaceUp && card.CardVariant != Type::WILD &&
           (card.IsBurst() || card.CardVariant == Type::MASTER_KEY || (top && card.IsAdjacent(*top)));
}

// How many open cards would fit on it next. Keys first, bursts when nothing else fits.
int Judge(const Card& card)
{
    if (card.IsBurst())
        return -1;
    int worth = card.CardVariant == Type::KEY || card.CardVariant == Type::MASTER_KEY ? 10 : 0;
    for (const Ref<Card>& other : Board::Instance->GetCards())
        worth += other.Get() != &card && other->FaceUp && other->IsAdjacent(card);
    return worth;
}

const Card* ChooseCard(CoreKit::Skill skill)
{
    std::vector<const Card*> options;
    for (const Ref<Card>& card : Board::Instance->GetCards())
        if (IsPlayable(*card))
            options.push_back(card);
    if (options.empty())
        return nullptr;
    if (skill == CoreKit::Skill::NEWCOMER)
        return Random::Looks().Pick(options);
    return *std::ranges::max_element(options, {}, [](const Card* card) { return Judge(*card); });
}

class SolitairePuzzle : public CoreKit::PuzzleMode
{
public:
    SolitairePuzzle() : PuzzleMode(GameModeSolitaire::GAME_MODE, "ui/mode_cards") {}

    std::optional<LevelOutline> ReadLevel(int level) const override
    {
        const auto config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GetName(), level);
        if (!config)
            return std::nullopt;
        LevelOutline outline{static_cast<LevelOutline::Difficulty>(config->DifficultyLevel + 1)};
        if (const auto* settings = Common::GameModeSettings::GetSettings<SolitaireGameSettings>(GetName()))
            outline.Goals.push_back({settings->GoalImages.GetSprite(std::string(StatDescriptions::CARDS)),
                                     static_cast<int>(config->BoardCards.size())});
        return outline;
    }

    bool IsPlayersTurn() const override
    {
        return GameModeSolitaire::Instance && GameModeSolitaire::Instance->CurrentGameState == GameState::PLAYING;
    }

    bool MakeMove(CoreKit::Skill skill) override
    {
        if (const Card* card = ChooseCard(skill))
            Tap(*card);
        else if (Deck::Instance->GetCount() > 0)
            Tap(*Deck::Instance->GetTopCard());
        else
            Playtest::RunSeconds(TimeToLook); // something still flies, or it is over
        return true;
    }

    Result GetResult() const override
    {
        const GameModeSolitaire* mode = GameModeSolitaire::Instance;
        if (!mode || !mode->IsOver())
            return Result::Open;
        return mode->CurrentGameState == GameState::GAMEOVER_WIN ? Result::Won : Result::Lost;
    }

    int GetMovesLeft() const override { return GameModeSolitaire::Instance->GetMovesRemaining(); }
};

AT_START(CoreKit::PuzzleMode::Register<SolitairePuzzle>());
}
}
