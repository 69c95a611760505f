/*
 * Creates effects from the templates in the current game mode's settings. These are read at each
 * call, so a game mode must exist by then. Normal, crash and disco effects hang under the shared
 * parent, formed and glow effects under the object passed in, and the helicopter explosion is
 * given no parent.
 */
#include "MatchEffectsFactory.h"

#include "NormalMatchEffect.h"
#include "PowerupFormMatchEffect.h"
#include "engine/drawing/Particles.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::MatchEffectsFactory)

namespace Match3
{
namespace
{
const Match3GameSettings& GetSettings()
{
    return *GameModeBase::Instance->GameSettings;
}
}

void MatchEffectsFactory::CreateNormalMatchEffect(Vector2 position, PieceType pieceType, bool doColorMatchParticles)
{
    const Asset<Template>& prefab = GetSettings().NormalMatchEffectPrefab;
    if (!prefab)
        return;
    auto* effect = Object::Create(*prefab, position, _matchEffectsParent).Get<NormalMatchEffect>();
    // Init comes before Play, so the colours are set before the parts are turned on.
    effect->Init(pieceType, doColorMatchParticles);
    effect->Play();
}

void MatchEffectsFactory::CreatePowerupFormedEffect(Object& piece, std::optional<int> overrideLayer)
{
    const Asset<Template>& prefab = GetSettings().PowerupMatchEffectPrefab;
    if (!prefab)
        return;
    auto* effect = Object::Create(*prefab, &piece).Get<PowerupFormMatchEffect>();
    // The test is for presence, not value: a layer of 0 is applied too, and without one the
    // template's own order stays.
    if (overrideLayer)
        effect->Init(*overrideLayer);
    effect->Play();
}

void MatchEffectsFactory::CreateHelicopterExplosionEffect(Vector2 position)
{
    if (const Asset<Template>& prefab = GetSettings().HelicopterExplosionEffectPrefab)
        Object::Create(*prefab, position);
}

void MatchEffectsFactory::CreateHelicopterCrashEffect(Vector2 position)
{
    if (const Asset<Template>& prefab = GetSettings().HelicopterCrashEffectPrefab)
        Object::Create(*prefab, position, _matchEffectsParent);
}

void MatchEffectsFactory::CreateDiscoExplosionEffect(Vector2 localPosition)
{
    // The position is relative to the shared parent and is turned into a world position here, so
    // that parent must be set for this effect.
    if (const Asset<Template>& prefab = GetSettings().DiscoExplosionEffectPrefab)
        Object::Create(*prefab, _matchEffectsParent->ToWorld(localPosition), _matchEffectsParent); // bursts at once
}

Particles* MatchEffectsFactory::CreatePowerupGlowEffect(Object& targetParent)
{
    const Asset<Template>& prefab = GetSettings().PowerupGlowEffectPrefab;
    // Null when the settings name no template, so the caller has to check before playing it.
    return prefab ? Object::Create(*prefab, &targetParent).Get<::Particles>() : nullptr;
}
}
