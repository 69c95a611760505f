#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

#include <memory>

class Camera;
class RawImage;
class RenderTexture;

namespace Common
{
// A picture as large as the screen, yet no larger than the areas are painted, in which cameras show the scenery. It lives
// as long as the game.
class GeneratedRenderTexture : public Component
{
public:
    static inline Ref<GeneratedRenderTexture> Instance;

    // What is shown of pictures of this size on a screen; both in whole pixels.
    static Vector2 FitSize(Vector2 screen, Vector2 painted);

    const std::shared_ptr<RenderTexture>& RTexture() const { return _rTexture; }
    bool IsGameBackground() const { return _isGameBackground; }
    float GetCameraOrthographicSize(Vector2 targetAssetDimensions, float defaultOrthographicSize) const;

    void OnCreated() override;

private:
    bool _useNativeScreenRes = true;
    Vector2 _targetAssetDimensions{1736, 2894};
    Vector2 _defaultRenderTextureDimensions{2048, 2048};
    bool _isGameBackground = true;
    std::shared_ptr<RenderTexture> _rTexture;
    float _screenAspectRatio = 0; // only when the screen gives the size

    FIELDS(_useNativeScreenRes, _targetAssetDimensions, _defaultRenderTextureDimensions, _isGameBackground)
};

// Shows the scenery behind a game, if there is any.
class SetRawImageAreaRenderTexture : public Component
{
public:
    void OnCreated() override;

private:
    FIELDS()
};
}

// Draws the scenery.
class RenderTextureCameraController : public Component
{
public:
    Camera* RenderTextureCamera() const;

    void OnCreated() override;

private:
    FIELDS()
};
