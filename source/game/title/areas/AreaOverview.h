#pragma once

#include "MetaAreasScriptableObject.h"

#include "engine/world/Component.h"

class AreaAhead;
class AreaInfoPanelView;
class AreaOverviewSlice;
class LayoutGroup;
class Rectangle;
class ScrollView;

// The player's map: every area reached, the current one on top, and above it the next one, still locked. A few slices
// show all that were reached, since one that leaves the view comes back in at its other end with the next area.
class AreaOverview : public Component
{
public:
    void SetUpAreaOverviewScrollRect(); // anew when the player has got on since
    void UpdateListItemPositions();     // whenever the map has moved
    void Release();                     // the pictures, until the next set-up

    void OpenAreaInfoPanel(Asset<Template> reference);
    void CloseAreaInfoPanel();
    bool IsShowingAreaInfoPanel() const { return static_cast<bool>(_showingAreaInfoPanel); }

    void OnDestroyed() override;

private:
    Asset<MetaAreasScriptableObject> _metaAreas;
    Ref<ScrollView> _scrollView;
    Ref<Object> _areaInfoParent;
    Ref<AreaAhead> _areaAhead;
    Ref<LayoutGroup> _areaVerticalLayoutGroup; // holds the distances; the slices are placed by hand
    Ref<Rectangle> _areaVerticalLayoutGroupRectTransform;
    std::vector<Ref<AreaOverviewSlice>> _areaOverviewSlices;
    Ref<AreaInfoPanelView> _showingAreaInfoPanel;
    int _numAreasVisible = 0;
    float _distance = 0;              // from one area to the next
    float _wayAhead = 0;              // that the next area takes above the current one
    int _currentScrollThreshold = -1; // the lowest area that has a slice

    int CountSlices() const { return static_cast<int>(_areaOverviewSlices.size()); }
    void ShowAreaAhead();
    void ShowAreasFrom(int lowest);
    void ShowArea(AreaOverviewSlice& slice, int area);

    FIELDS(_metaAreas, _scrollView, _areaInfoParent, _areaAhead, _areaVerticalLayoutGroup,
           _areaVerticalLayoutGroupRectTransform, _areaOverviewSlices)
    WATCH(_numAreasVisible, _currentScrollThreshold)
    OPERATIONS(UpdateListItemPositions)
};
