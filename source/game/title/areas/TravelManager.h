#pragma once

#include "MetaAreasScriptableObject.h"

#include "engine/world/Component.h"
#include "game/common/ui/pages/ClaimsMenu.h"

class Animator;
class Image;
class Text;

// Knows how far the player is through an area, and leads on to the next one.
class TravelManager : public Component, public Common::ClaimsMenu
{
public:
    enum class AnimatorState
    {
        NONE,
        TRAVEL,
        TRAVEL_SINGLE,
        DONE
    };
    static inline Ref<TravelManager> Instance;
    static inline const std::string TRAVEL_SFX = "meta_travel";

    int GetCurrentAreaIndex() const;
    int GetLevelCountProgress() const; // levels completed since the area began
    int GetLevelCount() const;         // those it takes; -1 in the last area
    bool IsFinalArea() const;
    bool CanTravel() const;
    // The menu's input comes back when the journey has been seen.
    void Travel();
    std::string GetAreaName() const; // of the current area
    void SetAreaName();
    bool HasInput() const override { return IsTravelling(); }
    bool HasStage() const override { return IsTravelling(); }

    void OnCreated() override;

private:
    Asset<MetaAreasScriptableObject> _metaDescription;
    Ref<Text> _areaName;
    Ref<Text> _sectionName;
    Ref<Image> _areaBadge;
    Ref<Animator> _animator;
    int _numAreasTravelling = 0; // whose music has not yet come back

    const MetaAreaData& GetArea(int index) const;
    bool IsTravelling() const;
    void OnAnimationComplete();
    Routine PauseMusic();

    FIELDS(_metaDescription, _areaName, _sectionName, _areaBadge, _animator)
    WATCH(_numAreasTravelling)
};
NAMES(TravelManager::AnimatorState, NONE, TRAVEL, TRAVEL_SINGLE, DONE)
