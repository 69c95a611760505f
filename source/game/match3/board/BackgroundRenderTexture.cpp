#include "BackgroundRenderTexture.h"

#include "engine/Widgets.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/match3/session/Match3GameSettings.h"
#include "game/title/progression/StatDescriptions.h"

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
        const int area = Common::ProgressionHandler::GetInt(StatDescriptions::CURRENT_AREA_INDEX, 0);
        picture = Asset<Picture>(fmt::format("areas/area_{}_board", area + 1));
    }
    if (picture)
        image->Sprite = picture;
}
}
