#include "CoinPieceVariant.h"

#include "Piece.h"
#include "engine/Camera.h"
#include "engine/Rectangle.h"
#include "engine/Screen.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/FlyToUIParent.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::CoinPieceVariant)

namespace Match3
{
bool CoinPieceVariant::OnMatched(int, Referable*, const SharedMatch&)
{
    const Asset<Template>& prefab = GameModeBase::Instance->GameSettings->CoinPrefab;
    const Camera* camera = Camera::GetMain();
    if (prefab && camera && FlyToUIParent::Instance)
    {
        const Vector2 pixel = camera->WorldToScreen(Piece->GetObject().GetPosition());
        Object& coin = Object::Create(*prefab, pixel - Screen::GetSize() / 2,
                                      &FlyToUIParent::Instance->GetRectTransform());
        if (Rectangle* rectangle = coin.GetRectangle())
            rectangle->SetSizeDelta(camera->WorldToScreen({1, 1}) - camera->WorldToScreen({0, 0}));
    }
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::END_GAME_SPAWN_COIN);
    return true;
}
}
