/*
 * Runs the level editor from the keyboard and pointer. Each frame first handles files, then
 * dragging, then changes to the card under the pointer, and last refreshes the cards, so a change
 * shows in the same frame. The child cards are the state being edited: loading creates them from
 * the board list of a level, and saving describes them back into such a list. The config in memory
 * serves as a carrier between the two and is read afresh on saving.
 */
#include "LevelEditor.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/solitaire/cards/CardFactory.h"
#include "game/solitaire/cards/CardView.h"
#include "game/solitaire/session/BoardView.h"
#include "game/solitaire/session/GameModeSolitaire.h"
#include "game/solitaire/session/Utils.h"
#include "game/solitaire/states/BoardStates.h"
#include "game/solitaire/variants/CardVariants.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(Solitaire::LevelEditor)

namespace Solitaire
{
namespace
{
using Common::LoadLevelConfig;

// Null when the level doesn't exist; Load then leaves an empty board, and Save starts a new file.
std::shared_ptr<LevelConfigFile> ReadLevel(int level)
{
    if (!LoadLevelConfig::HasLevel(GameModeSolitaire::GAME_MODE, level))
        return nullptr;
    return LoadLevelConfig::LoadLevel<LevelConfigFile>(GameModeSolitaire::GAME_MODE, level);
}

Vector2 GetPointer()
{
    return Camera::GetMain()->ScreenToWorld(Input::GetPosition());
}

void Remove(const Card& card)
{
    // GetCards must not find the card any more in this frame, or the refresh in Update and a
    // following Save would still count it.
    card.GetObject().SetActive(false); // gone at once for all who ask
    card.GetObject().Destroy();
}
}

void LevelEditor::Update()
{
    if (Input::WasKeyPressed("F5"))
        Load();
    if (Input::WasKeyPressed("F6"))
        Save();
    if (Input::WasKeyPressed("F7"))
        Clear();
    // Each key press counts as 0 or 1, so both keys together cancel out and nothing is loaded.
    if (const int step = Input::WasKeyPressed("PageDown") - Input::WasKeyPressed("PageUp"); step != 0)
    {
        // Levels start at 1: PageUp on level 1 loads level 1 again.
        LevelIndex = std::max(LevelIndex + step, 1);
        Load();
    }
    DragCard();
    ChangeCards();

    for (Card* card : GetCards())
    {
        // Passes the variant through its setter, since V and the inspector write the field
        // directly.
        card->SetCardVariant(card->CardVariant); // the author may have changed it
        card->GetView().UpdateView();
        // Has to come after UpdateView, which sets a name of its own and leaves out the variant
        // when it is NONE. Here the name has three parts in each case.
        card->GetObject().Name =
            fmt::format("{}_{}_{}", NameOf(card->CardValue), NameOf(card->CardSuit), NameOf(card->CardVariant));
    }
    if (BoardView::Instance)
        BoardView::Instance->ZoomCamera();
}

std::vector<Card*> LevelEditor::GetCards() const
{
    return GetObject().GetAllInChildren<Card>();
}

void LevelEditor::Load()
{
    // The old cards go even if the new level turns out not to exist, and unsaved changes go with
    // them.
    Clear();
    _config = ReadLevel(LevelIndex);
    if (!_config)
        return Log::Warning("There is no level {} to edit", LevelIndex);
    for (const BoardCard& place : _config->BoardCards)
        AddCard(place);
}

void LevelEditor::AddCard(const BoardCard& place)
{
    Card& card = CardFactory::Instance->CreateCard(place.CardType.GetCardDescription());
    card.GetObject().SetPosition({place.PositionX, place.PositionY});
    card.GetObject().SetRotation(place.Rotation);
    card.GetView().SetOrderInLayer(place.SortingOrder);
    card.GetObject().SetParent(&GetObject());
    // The editor shows each card open, whatever the file says; Describe works out anew which ones
    // are open in the game. UpdateView follows to show the face without a turn.
    card.FaceUp = true;
    card.GetView().UpdateView();
}

void LevelEditor::Clear()
{
    _config = nullptr;
    for (const Card* card : GetCards())
        Remove(*card);
}

void LevelEditor::DragCard()
{
    if (Input::WentDown())
    {
        _dragged = Utils::Instance->GetCardUnderMouse();
        // Keeps the card from jumping to the pointer: a card at (3, 2) gripped at (2.5, 2) has a
        // grip of (0.5, 0), which is added to the pointer from then on.
        if (_dragged)
            _grip = _dragged->GetObject().GetPosition() - GetPointer();
    }
    if (_dragged)
        _dragged->GetObject().SetPosition(GetPointer() + _grip);
    // Checked after the move, so the card still follows the pointer in the frame of release.
    if (!Input::IsDown())
        _dragged = nullptr;
}

void LevelEditor::ChangeCards()
{
    if (Input::WasKeyPressed("N"))
    {
        const Vector2 place = GetPointer();
        // Leaves before the other keys are looked at. The card has no suit, value or variant yet,
        // as the last field keeps its defaults.
        return AddCard({place.X, place.Y, 0, GetOrderOnTop()});
    }
    Card* card = Utils::Instance->GetCardUnderMouse();
    if (!card)
        return;
    if (Input::WasKeyPressed("R"))
        card->GetObject().SetRotation(card->GetObject().GetRotation() + 15);
    // The card itself counts too, so one that is already on top at order 4 goes to 5.
    if (Input::WasKeyPressed("T"))
        card->GetView().SetOrderInLayer(GetOrderOnTop());
    // Steps through the variants by number and wraps from WILD to NONE. That relies on WILD being
    // the last value of the enum and on the numbers having no gaps.
    if (Input::WasKeyPressed("V"))
        card->CardVariant = card->CardVariant == Card::CardVariantType::WILD
                                ? Card::CardVariantType::NONE
                                : static_cast<Card::CardVariantType>(static_cast<int>(card->CardVariant) + 1);
    if (Input::WasKeyPressed("Delete"))
        Remove(*card);
}

int LevelEditor::GetOrderOnTop() const
{
    // An empty board gives 0; cards with orders 0 and 3 give 4.
    int order = 0;
    for (const Card* card : GetCards())
        order = std::max(order, card->GetView().GetSortingOrder() + 1);
    return order;
}

// Only the board is edited; the rest of the file passes through.
void LevelEditor::Save()
{
    // Read again, so that the parts other than the board come from the level with the current
    // index, even if LevelIndex was changed without loading.
    _config = ReadLevel(LevelIndex);
    if (!_config)
    {
        Log::Warning("There is no config file for level {}, creating new level file", LevelIndex);
        _config = std::make_shared<LevelConfigFile>();
    }
    _config->BoardCards.clear();
    for (const Card* card : GetCards())
        _config->BoardCards.push_back(Describe(*card));

    const std::string file = Preferences::GetFolder() + "/" + _folder + "/" +
                             LoadLevelConfig::GetLevelAddressableKey(GameModeSolitaire::GAME_MODE, LevelIndex);
    Log::Error("[SolitaireLevelEditor] Cannot Save Solitaire Level through the LoadLevelConfig Addressable system. "
               "Saving into StreamingAssets.");
    if (!_config->SaveToFile(file))
        Log::Error("The level can't be written to {}", file);
    else
        Log::Info("Level {} is saved in {}", LevelIndex, file);
}

BoardCard LevelEditor::Describe(const Card& card)
{
    const Vector2 place = card.GetObject().GetPosition();
    // Brings the angle into 0 up to 360. The inner fmod keeps the sign, so -15 becomes 345 after
    // adding 360, and 375 becomes 15, then 375, then 15 again.
    const float turn = std::fmod(std::fmod(card.GetObject().GetRotation(), 360.0f) + 360, 360.0f);
    // FaceUp can't be asked here, since the editor opens all it adds. A card starts open if
    // nothing lies on it and its variant allows it.
    const bool isOpen = OnBoardCardState::IsTopCard(card) && card.GetVariants().GetVariant()->CanBeFaceUp();
    return {place.X, place.Y, turn, card.GetView().GetSortingOrder(), isOpen, CardType(card.GetCardDescription())};
}
}
