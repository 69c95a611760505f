#pragma once

#include "SeasonPassSkinners.h"

class Text;

namespace Common
{
class BaseEventRewardIcon;

// A skin of the season at one place of the screen, turned towards its middle.
class SeasonPassIdleSkinSkinner : public SeasonPassSkinner
{
public:
    bool FullIconAssetFacingSameDirection(FullIconAssetDirection direction) const;
    bool CloseupIconAssetFacingSameDirection(CloseupIconAssetDirection direction) const;

private:
    IdleSkinLocation _skinLocation = IdleSkinLocation::NONE;
    Ref<Image> _idleSkinImage;
    float _fullIconPosYAdjustment = 0; // where the full picture stands in for a close-up
    Ref<Object> _idleSkinParent;       // of a reward icon, in offers
    EventText _skinDetailsString;      // {0}: the skin, {1}: its points, {2}: the business
    Ref<Text> _skinDetailsText;
    Ref<BaseEventRewardIcon> _currentRewardIcon;
    float _usualHeight = 0;

    void ApplySkin(const SeasonPassEventOrganizer& season) override;
    bool IsInOffer() const { return _skinLocation >= IdleSkinLocation::MOVES_LEFT; }
    bool IsSmall() const;
    bool ShowPicture(const SeasonPassIdleSkinSkinningData& skin, const EventRewardParameter& reward);
    bool ShowRewardIcon(const EventRewardParameter& reward);
    bool UsesCloseup(const SeasonPassIdleSkinSkinningData& skin, const EventRewardParameter& reward) const;

    void OnCreated() override;

    FIELDS(_skinLocation, _idleSkinImage, _fullIconPosYAdjustment, _idleSkinParent, _skinDetailsString,
           _skinDetailsText)
};

// A skin that the pass would bring, beside its offer. For seasons without skins at places of their own.
class SeasonPassIdleTileSkinner : public SeasonPassSkinner
{
private:
    IdleSkinTileLocation _tileLocation = IdleSkinTileLocation::MOVES_LEFT;
    Ref<Object> _idleSkinParent;
    Ref<BaseEventRewardIcon> _currentRewardIcon;

    void ApplySkin(const SeasonPassEventOrganizer& season) override;
    bool ShowSkinOf(const SeasonPassEventScriptableObject& season, const SeasonPassIdleTileSkinningData& tile);
    bool MustTurn(IdleSkinAssetDirection direction) const;

    FIELDS(_tileLocation, _idleSkinParent)
};
}
