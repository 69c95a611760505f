/*
 * Runs a level of the card mode from the deal to its end. DelayedSpawn loads the config, fits the
 * table, deals board and deck and sets CurrentGameState to INTRO_ANIMATION. From then on
 * UpdateMode carries the state on: to BOOSTS once the cards have landed, to TUTORIAL with the
 * first draw, and to PLAYING when OnTutorialEnd finds no lesson left. TeachNews can lead from
 * PLAYING back to TUTORIAL. TestEnd watches for the end, and FinishLevel turns it into one of the
 * two GAMEOVER states. Board, Deck and Discard are shared instances that hold the cards between
 * these steps.
 */
#include "GameModeSolitaire.h"

#include "BoardView.h"
#include "StatDescriptions.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/levelframe/StillCounts.h"
#include "game/common/ui/Parts.h"
#include "game/levelkit/boosts/BoostsManager.h"
#include "game/levelkit/goals/LevelGoalsUI.h"
#include "game/solitaire/cards/AllUsedCards.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardFactory.h"
#include "game/solitaire/cards/CardView.h"
#include "game/solitaire/session/ScoreManager.h"
#include "game/solitaire/states/BoardStates.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialTargetName.h"

REGISTER_COMPONENT(Solitaire::GameModeSolitaire)

namespace Solitaire
{
namespace
{
constexpr int FewCards = 2;
constexpr int GoodRun = 2; // what it multiplies the cards by

// Lowest cards first, and from the top of the table down.
bool BoardCardComparer(const BoardCard& b1, const BoardCard& b2)
{
    // The negated height puts higher cards first within one order: (order 1, Y 3) comes before
    // (order 1, Y -1), and both before (order 2, Y 5).
    return std::pair(b1.SortingOrder, -b1.PositionY) < std::pair(b2.SortingOrder, -b2.PositionY);
}
}

// The deal.

void GameModeSolitaire::AwakenMode()
{
    TableMode::AwakenMode();
    Instance = this;
    Settings = Common::GameModeSettings::GetSettings<SolitaireGameSettings>(GAME_MODE);
}

Routine GameModeSolitaire::LoadAndInitialize()
{
    LoadTutorials();
    co_await NextFrame{};
}

void GameModeSolitaire::StartMode()
{
    LoadLevelIndex();
    SetUpPowerups();
    StartRoutine(DelayedSpawn());
}

Routine GameModeSolitaire::DelayedSpawn()
{
    Config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GAME_MODE, _levelIndex);
    if (Config)
        Config->Repair();
    if (Config && BoardView::Instance)
        BoardView::Instance->FitTable(Config->BoardCards);
    co_await Seconds{_timeBeforeDeal};
    // Without settings or a level nothing is dealt, and the state stays NONE, so UpdateMode does
    // nothing either.
    if (!Settings || !Config)
    {
        LeaveUnopened();
        co_return;
    }
    SoundManager::SoundManager::TryPlay(_shuffleSFX);
    DealBoard();
    DealDeck();
    Common::Show(_startGameAnimation, true);
    CurrentGameState = GameState::INTRO_ANIMATION;
    SetUpGoals();
    CreateSettingsMenu(Settings->InGameSettingsPrefab);
}

void GameModeSolitaire::DealBoard() const
{
    std::vector<BoardCard> places = Config->BoardCards;
    std::ranges::stable_sort(places, BoardCardComparer);
    // The starts are spread over the whole deal time: 25 cards in 2.5 seconds start 0.1 apart, the
    // last at 2.4. The lower bound of 1 keeps an empty board from dividing by zero.
    const float interval = _totalDealTime / static_cast<float>(std::max<std::size_t>(places.size(), 1));
    float delay = 0;
    for (const BoardCard& place : places)
    {
        DealBoardCard(place, delay);
        delay += interval;
    }
}

void GameModeSolitaire::DealBoardCard(const BoardCard& place, float delay)
{
    AllUsedCards& faces = *AllUsedCards::Instance;
    CardDescription face = place.CardType.GetCardDescription();
    // A blank card that lies open needs a face now. One that lies face down stays blank until
    // OnBoardCardState turns it. The variant is kept, because the random face would replace it.
    if (face.IsEmpty() && place.FaceUp)
    {
        const Card::CardVariantType variant = face.Variant;
        face = faces.GenerateRandomCard();
        face.Variant = variant;
    }
    faces.OnCardUsed(face);

    Card& card = CardFactory::Instance->CreateCard(face);
    // Position and rotation are set before the animation, since DeckToBoardCardState::OnEnter
    // takes the ones it finds as the end of the flight.
    card.GetObject().SetPosition({place.PositionX, place.PositionY});
    card.GetObject().SetRotation(place.Rotation);
    card.GetView().SetOrderInLayer(place.SortingOrder + Board::Instance->MinOrderInLayer);
    Board::Instance->AddCard(card);
    card.AnimateOntoBoard(place.FaceUp, delay);
}

void GameModeSolitaire::DealDeck() const
{
    Deck& deck = *Deck::Instance;
    for (int index = 0; index < Config->DeckSize; ++index)
    {
        CardDescription face = GetDeckCard(*Config, index);
        // Deck cards are plain ones: a variant named for them in the level has no effect.
        face.Variant = Card::CardVariantType::NONE;
        deck.AddCard(CardFactory::Instance->CreateCard(face));
    }
    for (const Ref<Card>& card : deck.GetCards())
        card->AddToDeck();
}

// Only the top card has a face from the start; the others get theirs when they are drawn.
CardDescription GameModeSolitaire::GetDeckCard(const LevelConfigFile& config, int indexInDeck)
{
    AllUsedCards& faces = *AllUsedCards::Instance;
    const auto listed = std::ranges::find(config.DeckCards, indexInDeck, &DeckCard::Index);
    // With a DeckSize of 20 and only index 5 listed, cards 5 and 19 get a face here and the other
    // 18 stay blank.
    if (listed == config.DeckCards.end() && indexInDeck != config.DeckSize - 1)
        return {};
    const CardDescription face =
        listed == config.DeckCards.end() ? faces.GenerateUseableCard() : listed->CardType.GetCardDescription();
    faces.OnCardUsed(face);
    return face;
}

void GameModeSolitaire::SetUpGoals()
{
    std::vector<LevelGoal>& goals = Config->LevelGoals.Goals;
    if (goals.empty())
        goals.push_back({StatDescriptions::CARDS, 0});
    // A goal for cards always means the whole board, so its threshold in the level is overwritten.
    // This counts the dealt cards and therefore has to follow DealBoard.
    for (LevelGoal& goal : goals)
        if (goal.Goal == StatDescriptions::CARDS)
            goal.Threshold = Board::Instance->GetCount();
    _goalsUI->Init(Config->LevelGoals, Settings->GoalImages);
}

bool GameModeSolitaire::IsAnimatingOntoBoard()
{
    return std::ranges::any_of(Board::Instance->GetCards(),
                               [](const Ref<Card>& card) { return card->IsAnimatingOntoBoard(); });
}

// The way into play.

void GameModeSolitaire::UpdateMode(float)
{
    if (CurrentGameState == GameState::NONE || IsOver())
        return;
    if (CurrentGameState == GameState::INTRO_ANIMATION)
    {
        // The cards land one by one, but join the board together, after the last has arrived.
        if (IsAnimatingOntoBoard())
            return;
        for (const Ref<Card>& card : Board::Instance->GetCards())
            card->AddToBoard();
        PrepareForBoosts();
    }
    else if (CurrentGameState == GameState::BOOSTS && (!BoostsManager::Instance || BoostsManager::Instance->IsDone()))
        BeginPlay();
    TestEnd();
    ShowMood(); // one a frame: a worry would hide the cheer
}

// A good run is worth more than the worry about the last cards.
void GameModeSolitaire::ShowMood() const
{
    if (!_character || CurrentGameState != GameState::PLAYING)
        return;
    if (ScoreManager::Instance->GetMultiplier() >= GoodRun)
        _character->DoWin();
    else if (Deck::Instance->GetCount() <= FewCards)
        _character->DoLowMoves();
    else
        _character->DoIdle();
}

void GameModeSolitaire::PrepareForBoosts()
{
    if (BoostsManager::Instance)
        BoostsManager::Instance->ApplyBoosts();
    CurrentGameState = GameState::BOOSTS;
}

void GameModeSolitaire::BeginPlay()
{
    // Has to be set before OnTutorialEnd is reached, which returns at once in any other state. It
    // also keeps TestEnd from counting down to a loss while the beginning is taught.
    CurrentGameState = GameState::TUTORIAL;
    DrawCard();
    ShowNews(FindSubjects());
    if (HasMoreToTeach(Config->TutorialGameInfo))
        StartRoutine(TeachSoon());
    else
        OnTutorialEnd();
}

void GameModeSolitaire::TeachNews()
{
    // OnBoardCardState calls this for a special card that turns up. During a lesson or after the
    // end the call is dropped; TeachSoon looks for subjects again by itself.
    if (CurrentGameState != GameState::PLAYING)
        return;
    ShowNews(FindSubjects());
    if (!HasMoreToTeach({}))
        return;
    CurrentGameState = GameState::TUTORIAL;
    StartRoutine(TeachSoon());
}

// The card turns over first, and a burst that still flies may take it.
Routine GameModeSolitaire::TeachSoon()
{
    co_await Seconds{0.4};
    while (IsPaused() || Common::StillCounts::IsAny())
        co_await NextFrame{};
    // The subjects are gathered anew, as cards may have turned or left the board during the wait.
    ShowNews(FindSubjects());
    OnTutorialEnd();
}

AT_START(Common::TutorialKit::TutorialTargets::AddEach<Card::Value>() &&
         Common::TutorialKit::TutorialTargets::AddEach<Card::CardVariantType>() &&
         Common::TutorialKit::TutorialTargets::Add({"*_HEARTS", "*_DIAMONDS", "*_SPADES", "*_CLUBS", "STREAK"}));

// A burst shows itself only from its face, all others from both sides.
Common::TutorialKit::TutorialSubjects GameModeSolitaire::FindSubjects()
{
    Common::TutorialKit::TutorialSubjects subjects;
    for (const Ref<Card>& card : Board::Instance->GetCards())
    {
        if (card->FaceUp)
        {
            // An open card replaces an entry that is already there, while a face-down one below
            // only fills a gap. So a lesson points at an open card of a variant if there is one.
            subjects[NameOf(card->CardVariant)] = &card->GetObject();
            subjects[NameOf(card->CardValue)] = &card->GetObject();
        }
        else if (!card->IsBurst())
            subjects.try_emplace(NameOf(card->CardVariant), &card->GetObject());
    }
    // Comes after the board, so for its value the discard pile wins over a board card.
    if (Discard::Instance->GetCount() > 0)
        subjects[NameOf(Discard::Instance->GetTopCard()->CardValue)] = &Discard::Instance->GetObject();
    if (const auto* streak = World::First<MultiplierUI>())
        subjects["STREAK"] = &streak->GetObject();
    return subjects;
}

void GameModeSolitaire::OnTutorialEnd()
{
    if (CurrentGameState != GameState::TUTORIAL)
        return; // it was another one's end
    // TeachNext gets this very method to call back, so lessons follow one another, with the state
    // still TUTORIAL, until it returns false.
    if (TeachNext(Config->TutorialGameInfo, To(&GameModeSolitaire::OnTutorialEnd)))
        return;
    // Only the first pass activates the menu; lessons that TeachNews starts later come through
    // here as well.
    if (!std::exchange(_hasBegun, true))
        ActivateSettingsMenu();
    CurrentGameState = GameState::PLAYING;
    UnlockPowerups();
}

void GameModeSolitaire::DrawCard()
{
    // Goes through the same click as a draw by the player, so the card's own state decides what
    // happens.
    if (Deck::Instance->GetCount() > 0)
        Deck::Instance->GetTopCard()->OnClicked();
}

// The end.

bool GameModeSolitaire::IsOver() const
{
    return CurrentGameState == GameState::GAMEOVER_WIN || CurrentGameState == GameState::GAMEOVER_LOSS;
}

void GameModeSolitaire::TestEnd()
{
    // Asked before the loss: whoever clears the last card with an empty deck has won.
    if (IsGameWon())
        return FinishLevel(true);
    if (!IsGameLost() || CurrentGameState == GameState::TUTORIAL) // a lesson would lie over the way to go on
    {
        // The wait starts afresh whenever the level is not lost. Only a loss that lasts
        // _timeUntilGameLost without a break, 0.25 seconds by default, ends the level.
        _timeBeforeGameLost = _timeUntilGameLost;
        return;
    }
    _timeBeforeGameLost -= Clock::GetFrameTime();
    if (_timeBeforeGameLost <= 0)
        FinishLevel(false);
}

bool GameModeSolitaire::IsGameWon()
{
    return Board::Instance->GetCount() == 0;
}

bool GameModeSolitaire::IsGameLost()
{
    return Deck::Instance->GetCount() == 0 && !HasAvailableMoves() && !Common::StillCounts::IsAny();
}

bool GameModeSolitaire::HasAvailableMoves()
{
    using Type = Card::CardVariantType;
    // With an empty discard pile there is nothing to match, and only keys and bursts can still be
    // moves.
    const Card* top = Discard::Instance->GetCount() > 0 ? Discard::Instance->GetTopCard() : nullptr;
    const auto isMove = [top](const Ref<Card>& card)
    {
        if (card->CardVariant == Type::WILD)
            return false;
        // A key counts as soon as nothing covers it, whichever side it shows. A burst has to be
        // open, but needs no matching card.
        if (card->CardVariant == Type::MASTER_KEY)
            return OnBoardCardState::IsTopCard(*card);
        return card->FaceUp && (card->IsBurst() || (top && card->IsAdjacent(*top)));
    };
    return std::ranges::any_of(Board::Instance->GetCards(), isMove);
}

void GameModeSolitaire::FinishLevel(bool playerWon)
{
    // The first result stands: a later call, also one through EndGame, changes nothing.
    if (IsOver() || !Config)
        return;
    CurrentGameState = playerWon ? GameState::GAMEOVER_WIN : GameState::GAMEOVER_LOSS;
    EndLevel(playerWon, GetCoinReward(), Settings->GoalImages);
}

int GameModeSolitaire::GetCoinReward() const
{
    return Settings->GetCoinReward(Config->GetDifficultyLevel());
}

int GameModeSolitaire::GetMovesRemaining()
{
    return Deck::Instance ? Deck::Instance->GetCount() : 0;
}

void GameModeSolitaire::IncrementMoves(int moves, bool insertAtBeginning)
{
    Deck& deck = *Deck::Instance;
    std::vector<Ref<Card>> cards;
    for (int move = 0; move < moves; ++move)
    {
        Card& card = CardFactory::Instance->CreateCard({});
        // Index 0 is the bottom. At the other end the count grows with every card, so each lands
        // on top of the one before.
        deck.InsertCard(card, insertAtBeginning ? 0 : deck.GetCount());
        cards.emplace_back(&card);
    }
    for (const Ref<Card>& card : cards)
        card->AddToDeck();
}

void GameModeSolitaire::AddMovesRemaining(int moves)
{
    // A negative amount takes one card from the bottom, whatever its size. The card is hidden, not
    // destroyed here.
    if (moves < 0)
    {
        if (Deck::Instance->GetCount() == 0)
            return;
        const Card& paid = *Deck::Instance->GetCard(0);
        Deck::Instance->RemoveCard(paid);
        return paid.GetView().SetVisible(false);
    }
    IncrementMoves(moves, false);
    // After a loss the time is used up. Were it not refilled, a single new card that is drawn and
    // doesn't fit would end the level in the next test.
    _timeBeforeGameLost = _timeUntilGameLost;
    PlayOn();
    DrawCard();
}
}
