/*
 * Chooses the picture behind the board once, at the start: the fixed one from the settings, or the
 * one of the player's current area. Without settings or an Image on the object nothing changes.
 */
#include "BackgroundRenderTexture.h"

#include "engine/drawing/Picture.h"
#include "engine/interface/Image.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::BackgroundRenderTexture)

namespace Match3
{
void BackgroundRenderTexture::OnStarted()
{
    const auto* settings = Common::GameModeSettings::GetSettings<Match3GameSettings>("Match3");
    Image* image = Get<Image>();
    if (!settings || !image)
        return;
    Asset<Picture> picture(settings->RenderTextureBackground);
    if (settings->UseGeneratedRenderTexture)
    {
        const int area = Common::ProgressionHandler::GetInt(Common::StatDescriptions::CURRENT_AREA_INDEX, 0);
        // Area indexes count from 0 but picture names from 1, so index 0 asks for
        // "areas/area_1_board".
        picture = Asset<Picture>(fmt::format("areas/area_{}_board", area + 1));
    }
    if (picture)
        image->Sprite = picture;
}
}
