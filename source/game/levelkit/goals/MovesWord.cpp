/*
 * Puts the counter's word for moves into its own text once, on creation, or "moves" where there is
 * no counter.
 */
#include "MovesWord.h"

#include "MovesRemainingUI.h"
#include "engine/interface/Texts.h"

REGISTER_COMPONENT(MovesWord)

void MovesWord::OnCreated()
{
    const MovesRemainingUI* counter = MovesRemainingUI::Instance;
    Text& text = *Get<Text>();
    text.SetContent(Texts::Fill(text.Content, {{"0", counter ? counter->GetMovesName() : "moves"}}));
}
