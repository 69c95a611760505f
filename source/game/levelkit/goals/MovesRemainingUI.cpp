#include "MovesRemainingUI.h"

#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/utilities/Utilities.h"

REGISTER_COMPONENT(MovesRemainingUI)

void MovesRemainingUI::OnCreated()
{
    Instance = this;
    _text->GetObject().SetActive(false);
}

void MovesRemainingUI::Update()
{
    CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode();
    if (!mode || mode->GetMovesRemaining() == _shown)
        return;
    _shown = mode->GetMovesRemaining();
    _text->GetObject().SetActive(true);
    _text->SetContent(std::to_string(*_shown));
}

std::string MovesRemainingUI::GetMovesName() const
{
    return Utilities::ToLower(_caption->Content);
}

Vector2 MovesRemainingUI::GetPosition() const
{
    return _text->GetObject().GetPosition();
}
