/*
 * Puts skins of the season on the screen, either as a plain picture or as a reward icon. Each
 * ApplySkin first clears what an earlier call showed, then looks for an entry meant for its own
 * location, shows it and mirrors it if it would look away from the middle. One skinner works from
 * the season's list of skins. The other steps in when there is no such list and the pass isn't
 * active, and takes the skin from the pass rewards of a step.
 */
#include "SeasonPassIdleSkinners.h"

#include "IdleSkinDataFetcher.h"
#include "SeasonPassEventOrganizer.h"

#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

#include <algorithm>

REGISTER_COMPONENT(Common::SeasonPassIdleSkinSkinner)
REGISTER_COMPONENT(Common::SeasonPassIdleTileSkinner)

namespace Common
{
namespace
{
bool IsOnTheRight(IdleSkinLocation location)
{
    using enum IdleSkinLocation;
    // Places not listed count as left, including ICON, HEADER and STARTING_DIALOG_CENTER. A new
    // location on the right has to be added here, or its pictures will be turned outwards.
    switch (location)
    {
    case STARTING_DIALOG_RIGHT:
    case STARTING_DIALOG_BEHIND:
    case EVENT_DIALOG_RIGHT:
    case MOVES_RIGHT:
    case SHOP_RIGHT: return true;
    default: return false;
    }
}

std::string InCapitals(std::string text)
{
    // Changes only the letters a to z: 'c' is 99, and 99 - 97 + 65 gives 67, which is 'C'. Bytes
    // of accented letters in UTF-8 lie outside that range and stay as they are.
    std::ranges::transform(text, text.begin(),
                           [](char letter) { return letter >= 'a' && letter <= 'z' ? letter - 'a' + 'A' : letter; });
    return text;
}

// Clearing the reference matters as much as destroying the object, since ApplySkin later takes a
// set reference to mean that an icon has just been shown.
void Remove(Ref<BaseEventRewardIcon>& icon)
{
    if (icon)
        icon->GetObject().Destroy();
    icon = nullptr;
}
}

bool SeasonPassIdleSkinSkinner::FullIconAssetFacingSameDirection(FullIconAssetDirection direction) const
{
    // True means that no mirroring is needed. On the right a picture has to look LEFT, elsewhere
    // RIGHT: at SHOP_RIGHT, LEFT compares true with true and stays, while RIGHT compares true with
    // false and gets turned. STATIC pictures and skinners without a location are left alone.
    return direction == FullIconAssetDirection::STATIC || _skinLocation == IdleSkinLocation::NONE ||
           IsOnTheRight(_skinLocation) == (direction == FullIconAssetDirection::LEFT);
}

bool SeasonPassIdleSkinSkinner::CloseupIconAssetFacingSameDirection(CloseupIconAssetDirection direction) const
{
    return direction == CloseupIconAssetDirection::DO_NOT_USE_CLOSEUP ||
           direction == CloseupIconAssetDirection::STATIC || _skinLocation == IdleSkinLocation::NONE ||
           IsOnTheRight(_skinLocation) == (direction == CloseupIconAssetDirection::LEFT);
}

void SeasonPassIdleSkinSkinner::OnCreated()
{
    // Without an assigned image, the one on the same object is used. Its height is kept as the
    // base from which ShowPicture places every picture.
    if (!_idleSkinImage)
        _idleSkinImage = Get<Image>();
    if (_idleSkinImage)
        _usualHeight = _idleSkinImage->GetObject().GetRectangle()->GetAnchoredPosition().Y;
}

void SeasonPassIdleSkinSkinner::ApplySkin(const SeasonPassEventOrganizer& season)
{
    Remove(_currentRewardIcon);
    // Switched off before the early returns below, so that no old picture stays when there is
    // nothing to show. ShowPicture switches it on again.
    if (_idleSkinImage)
        _idleSkinImage->SetEnabled(false);
    const auto& skins = season.SeasonPassEventData().IdleSkins();
    if (!skins || !IdleSkinDataFetcher::Instance)
        return;
    // The first skin that lists this location wins, so the order of the season's list decides
    // between two that name the same place.
    const auto skin = std::ranges::find_if(*skins, [this](const SeasonPassIdleSkinSkinningData& one)
                                           { return std::ranges::count(one.SkinLocations, _skinLocation) > 0; });
    if (skin == skins->end())
        return;
    EventRewardParameter reward;
    reward.EventReward = EventRewardType::IdleSkin;
    reward.IdleBusinessName = skin->IdleBusinessName;
    reward.IdleDecorationName = skin->IdleDecorationName;
    reward.IdleSkinName = skin->IdleSkinName;
    // Offers use a reward icon, other places the image. Either method returns false when the
    // object it needs isn't there, and past this line one of the two is on display.
    if (!(IsInOffer() ? ShowRewardIcon(reward) : ShowPicture(*skin, reward)))
        return;

    // The direction has to be that of the picture really shown, because a close-up may look the
    // other way than the full one. UsesCloseup answers for ShowPicture too, which keeps them in
    // step.
    const bool looksInwards = UsesCloseup(*skin, reward)
                                  ? CloseupIconAssetFacingSameDirection(skin->CloseupIconDirection)
                                  : FullIconAssetFacingSameDirection(skin->FullIconDirection);
    // A reward icon is new each time, so it is flipped only when needed. The image is reused, so
    // its scale is written in both cases, or an earlier mirroring would remain.
    if (_currentRewardIcon && !looksInwards)
        _currentRewardIcon->FlipVisual();
    else if (!_currentRewardIcon)
        _idleSkinImage->GetObject().SetLocalScale(looksInwards ? Vector2{1, 1} : Vector2{-1, 1});
    if (!_skinDetailsString.Entry.empty())
        Write(_skinDetailsText,
              Texts::Get(_skinDetailsString.Table, _skinDetailsString.Entry,
                         {{"0", InCapitals(IdleSkinDataFetcher::Instance->GetSkinName(reward))},
                          {"1", std::to_string(IdleSkinDataFetcher::Instance->GetSkinPoints(reward))},
                          {"2", InCapitals(IdleSkinDataFetcher::Instance->GetBusinessName(reward))}}));
}

// Small places show the face, where there is such a picture.
bool SeasonPassIdleSkinSkinner::IsSmall() const
{
    using enum IdleSkinLocation;
    return IsInOffer() || _skinLocation == ICON || _skinLocation == HEADER || _skinLocation == EVENT_DIALOG_LEFT ||
           _skinLocation == EVENT_DIALOG_RIGHT;
}

bool SeasonPassIdleSkinSkinner::UsesCloseup(const SeasonPassIdleSkinSkinningData& skin,
                                            const EventRewardParameter& reward) const
{
    // Uses the fetcher without a check, so it may only be called after ApplySkin has found that
    // there is one.
    return IsSmall() && skin.CloseupIconDirection != CloseupIconAssetDirection::DO_NOT_USE_CLOSEUP &&
           IdleSkinDataFetcher::Instance->HasCloseupIcon(reward);
}

bool SeasonPassIdleSkinSkinner::ShowPicture(const SeasonPassIdleSkinSkinningData& skin,
                                            const EventRewardParameter& reward)
{
    if (!_idleSkinImage)
        return false;
    const bool isCloseup = UsesCloseup(skin, reward);
    _idleSkinImage->Sprite = isCloseup ? IdleSkinDataFetcher::Instance->GetCloseupIcon(reward)
                                       : IdleSkinDataFetcher::Instance->GetFullIcon(reward);
    _idleSkinImage->SetEnabled(true);
    Rectangle& place = *_idleSkinImage->GetObject().GetRectangle();
    const bool isRaised = IsSmall() && skin.CloseupIconDirection == CloseupIconAssetDirection::DO_NOT_USE_CLOSEUP;
    // Counted from the stored height and not from the present one, so repeated calls don't add up.
    // With a usual height of 10 and an adjustment of 5, a raised picture is at 15 every time.
    place.SetAnchoredPosition({place.GetAnchoredPosition().X, _usualHeight + (isRaised ? _fullIconPosYAdjustment : 0)});
    return true;
}

bool SeasonPassIdleSkinSkinner::ShowRewardIcon(const EventRewardParameter& reward)
{
    if (_idleSkinParent)
        _currentRewardIcon = EventRewardIconDictionaryScriptableObject::Get().ShowIcon(reward, false, *_idleSkinParent);
    return static_cast<bool>(_currentRewardIcon);
}

void SeasonPassIdleTileSkinner::ApplySkin(const SeasonPassEventOrganizer& season)
{
    Remove(_currentRewardIcon);
    const SeasonPassEventScriptableObject& data = season.SeasonPassEventData();
    // Comes after the removal, so once the pass is active the next call takes the icon away and
    // puts no new one in its place.
    if (data.IdleSkins() || season.IsVipActive() || !_idleSkinParent)
        return;
    for (const SeasonPassIdleTileSkinningData& tile : data.IdleSkinTiles())
        if (tile.TileLocation == _tileLocation && ShowSkinOf(data, tile))
            return;
}

bool SeasonPassIdleTileSkinner::ShowSkinOf(const SeasonPassEventScriptableObject& season,
                                           const SeasonPassIdleTileSkinningData& tile)
{
    const auto& steps = season.SeasonPassEventSteps();
    // The index comes from the season's data, so one outside the list of steps means no skin here.
    // With 30 steps, 0 to 29 are accepted.
    if (tile.IdleSkinVIPStepIndex < 0 || tile.IdleSkinVIPStepIndex >= std::ssize(steps))
        return false;
    // Only the first skin that yields an icon is shown. Once _currentRewardIcon is set, further
    // skins of the step are passed over.
    for (const EventRewardParameter& reward :
         steps[static_cast<std::size_t>(tile.IdleSkinVIPStepIndex)].VipStepRewards())
        if (reward.EventReward == EventRewardType::IdleSkin && !_currentRewardIcon)
            _currentRewardIcon =
                EventRewardIconDictionaryScriptableObject::Get().ShowIcon(reward, false, *_idleSkinParent);
    if (_currentRewardIcon && MustTurn(tile.AssetDirection))
        _currentRewardIcon->FlipVisual();
    return static_cast<bool>(_currentRewardIcon);
}

bool SeasonPassIdleTileSkinner::MustTurn(IdleSkinAssetDirection direction) const
{
    const bool isRight =
        _tileLocation == IdleSkinTileLocation::MOVES_RIGHT || _tileLocation == IdleSkinTileLocation::SHOP_RIGHT;
    // A picture that looks outwards is turned: RIGHT on the right side, LEFT on the left. STATIC
    // matches neither.
    return direction == (isRight ? IdleSkinAssetDirection::RIGHT : IdleSkinAssetDirection::LEFT);
}
}
