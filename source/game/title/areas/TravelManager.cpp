/*
 * Finds the player's place in the sorted list of areas and leads on by one area at a time.
 * Progress and need are worked out from the areas' starting levels and the total of completed
 * levels, so a journey has just the area index to record. Travel first checks that the need is
 * met, then starts the sound and the animation, writes the record and renews background and names.
 * While the animation runs, the manager claims the menu's input and stage.
 */
#include "TravelManager.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Texts.h"
#include "engine/interface/Text.h"
#include "engine/interface/Image.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/title/menu/ZQTMainMenuMetaController.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(TravelManager)

namespace
{
constexpr double MusicPause = 4; // seconds: the sound of the journey has the stage

SoundManager::SoundManager* GetSounds()
{
    return SoundManager::SoundManager::Exists() ? SoundManager::SoundManager::Instance() : nullptr;
}
}

void TravelManager::OnCreated()
{
    if (ZQTProgressionHandler::ZQTInstance)
        Instance = this; // nobody travels without a player
    Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(AnimatorState::DONE), this,
                                                     &TravelManager::OnAnimationComplete);
}

// Throws for an index outside the list. Callers pass the clamped index, or the one after it once
// the final area has been ruled out.
const MetaAreaData& TravelManager::GetArea(int index) const
{
    return _metaDescription->GetSortedAreaData().at(static_cast<std::size_t>(index));
}

int TravelManager::GetCurrentAreaIndex() const
{
    return _metaDescription->Clamp(ZQTProgressionHandler::ZQTInstance->GetCurrentArea());
}

int TravelManager::GetLevelCountProgress() const
{
    const int levels = ZQTProgressionHandler::ZQTInstance->GetTotalLevelsCompleted();
    // In an area that starts at level 21, 20 completed levels give 0 and 25 give 5.
    return std::max(0, levels - GetArea(GetCurrentAreaIndex()).StartingLevel + 1); // a damaged record has too few
}

int TravelManager::GetLevelCount() const
{
    if (IsFinalArea())
        return -1;
    const int area = GetCurrentAreaIndex();
    // Starting levels of 21 and 41 make 20 levels for the area between them.
    return GetArea(area + 1).StartingLevel - GetArea(area).StartingLevel;
}

bool TravelManager::IsFinalArea() const
{
    // The index is clamped, so a record beyond the end of the list counts as the final area too.
    return GetCurrentAreaIndex() + 1 == _metaDescription->Count();
}

// Goes by the real progress, while TravelButton's method of the same name waits until the star has
// been shown. The final area is ruled out first, as its count of -1 would pass the comparison.
bool TravelManager::CanTravel() const
{
    return !IsFinalArea() && GetLevelCountProgress() >= GetLevelCount();
}

void TravelManager::Travel()
{
    if (!CanTravel())
        return;
    if (SoundManager::SoundManager* sounds = GetSounds())
    {
        sounds->Stop(SoundManager::SoundType::Music);
        sounds->Play(TRAVEL_SFX);
    }
    StartRoutine(PauseMusic());

    // Worked out before the record changes; after that GetCurrentAreaIndex would already lead one
    // area further.
    const int area = GetCurrentAreaIndex() + 1;
    const bool hasSection = GetArea(area).HasSectionName();
    _animator->SetTrigger(NameOf(hasSection ? AnimatorState::TRAVEL : AnimatorState::TRAVEL_SINGLE));
    // Has to be written before SetAreaName, which looks the current area up again.
    Common::ProgressionHandler::SetInt(Common::StatDescriptions::CURRENT_AREA_INDEX, area);
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendLocationSwitch("Background" + std::to_string(area), area);
    if (ZQTMainMenuMetaController::ZQTInstance)
        ZQTMainMenuMetaController::ZQTInstance->ReplaceBackground();
    SetAreaName();
}

bool TravelManager::IsTravelling() const
{
    // The parameters are asked as well as the states, so that a journey counts from the moment its
    // trigger is set, before the animator has changed state.
    const std::string& state = _animator->GetState();
    return state == "Travel" || state == "TravelSingle" || _animator->GetBool(NameOf(AnimatorState::TRAVEL)) ||
           _animator->GetBool(NameOf(AnimatorState::TRAVEL_SINGLE));
}

std::string TravelManager::GetAreaName() const
{
    const MetaAreaData& area = GetArea(GetCurrentAreaIndex());
    return area.AreaName.empty() ? "" : Texts::Get("Areas", area.AreaName);
}

void TravelManager::SetAreaName()
{
    const MetaAreaData& area = GetArea(GetCurrentAreaIndex());
    _areaName->SetContent(GetAreaName());
    _areaBadge->Sprite = area.Badge;
    if (area.HasSectionName())
        _sectionName->SetContent(Texts::Get("Areas", area.SectionName));
}

void TravelManager::OnAnimationComplete()
{
    _animator->SetBool(NameOf(AnimatorState::TRAVEL), false);
}

// After several journeys in a row the music comes back once, after the last one.
Routine TravelManager::PauseMusic()
{
    // For two journeys one second apart the count reaches 2; the first routine wakes, leaves 1 and
    // stays silent, and the second reaches 0 and starts the music.
    ++_numAreasTravelling;
    co_await Seconds{MusicPause};
    // Fetched anew after the wait, since the sound manager may have come or gone in the meantime.
    SoundManager::SoundManager* sounds = GetSounds();
    // The count goes down before sounds is tested, so it stays right without a sound manager.
    if (--_numAreasTravelling == 0 && sounds)
        sounds->PlayAtStart(SoundManager::SoundType::Music);
}
