/*
 * Lays the areas reached so far out as a scrolling column, the newest on top, using a few slices
 * for however many areas there are. SetUpAreaOverviewScrollRect sizes the content and fills the
 * first slices; UpdateListItemPositions then turns the scroll position into the lowest area to
 * show, and ShowAreasFrom refills only the slices whose area changed. Release clears the
 * remembered count, so the next set-up runs in full.
 */
#include "AreaOverview.h"

#include "AreaAhead.h"
#include "AreaInfoPanelView.h"
#include "AreaOverviewSlice.h"

#include "engine/interface/LayoutGroup.h"
#include "engine/interface/ScrollView.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/Parts.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(AreaOverview)

void AreaOverview::SetUpAreaOverviewScrollRect()
{
    const int current = Common::ProgressionHandler::GetInt(Common::StatDescriptions::CURRENT_AREA_INDEX, 0);
    const int visible = _metaAreas->Clamp(current) + 1;
    if (visible == _numAreasVisible || _areaOverviewSlices.empty())
        return;
    _numAreasVisible = visible;
    const LayoutGroup& group = *_areaVerticalLayoutGroup;
    _distance = _areaOverviewSlices.front()->GetObject().GetRectangle()->GetSize().Y + group.Spacing;
    // Comes first because it sets _wayAhead, which the height includes.
    ShowAreaAhead();

    Rectangle& content = *_areaVerticalLayoutGroupRectTransform;
    // The last area has no spacing after it: 3 areas at a distance of 110 with a spacing of 10
    // take 320, before margins and the way ahead.
    const float height = _distance * static_cast<float>(visible) - group.Spacing + group.Top + group.Bottom + _wayAhead;
    content.SetSize({content.GetSize().X, height});
    content.SetAnchoredPosition({content.GetAnchoredPosition().X, 0});
    _scrollView->StopMoving();

    for (int place = 0; place < CountSlices(); ++place)
        _areaOverviewSlices[place]->GetObject().SetActive(place < visible);
    // Makes ShowAreasFrom fill all the slices in use, as if none had been shown.
    _currentScrollThreshold = -1;
    ShowAreasFrom(std::max(0, visible - CountSlices()));
}

void AreaOverview::ShowAreaAhead()
{
    const std::vector<MetaAreaData>& areas = _metaAreas->GetSortedAreaData();
    const bool isAhead = _areaAhead && _numAreasVisible < std::ssize(areas);
    Common::Show(_areaAhead, isAhead);
    _wayAhead = isAhead ? _distance : 0;
    // Indexes count from 0, so the number of visible areas is also the index of the next one.
    if (isAhead)
        _areaAhead->ShowArea(areas[_numAreasVisible]);
}

void AreaOverview::UpdateListItemPositions()
{
    const int most = _numAreasVisible - CountSlices();
    if (most <= 0)
        return;
    // All steps of the way are of one length, and in each of them the slices reach beyond both ends of the view.
    const float way = _scrollView->Content->GetSize().Y - _scrollView->GetObject().GetRectangle()->GetSize().Y;
    // The stretch for the area ahead has no slice, so the position is rescaled to the rest: with a
    // way of 1000 and 200 of it ahead, 0.8 becomes 1.
    const float height = _scrollView->GetNormalizedPosition().Y * way / (way - _wayAhead);
    // With most at 7, a height of 0.5 gives area 4; from 1 upwards the clamp holds it at 7.
    ShowAreasFrom(std::clamp(static_cast<int>(height * static_cast<float>(most + 1)), 0, most));
}

// An area always has the same slice, so that however far a throw goes, those that stay in view stay as they are.
void AreaOverview::ShowAreasFrom(int lowest)
{
    if (lowest == _currentScrollThreshold)
        return;
    const int before = std::exchange(_currentScrollThreshold, lowest);
    // With 5 slices, going from 3 to 4 fills only area 8, in the slice that held area 3.
    for (int area = lowest; area < std::min(lowest + CountSlices(), _numAreasVisible); ++area)
        if (before < 0 || area < before || area >= before + CountSlices())
            ShowArea(*_areaOverviewSlices[area % CountSlices()], area);
}

void AreaOverview::ShowArea(AreaOverviewSlice& slice, int area)
{
    const std::vector<MetaAreaData>& areas = _metaAreas->GetSortedAreaData();
    AreaOverviewSlice::Levels levels{areas[area].StartingLevel};
    if (area + 1 < std::ssize(areas))
        levels.Last = areas[area + 1].StartingLevel - 1;
    if (ZQTProgressionHandler::ZQTInstance)
        levels.Completed = ZQTProgressionHandler::ZQTInstance->GetTotalLevelsCompleted();

    Rectangle& place = *slice.GetObject().GetRectangle();
    const int fromTop = _numAreasVisible - 1 - area;
    const float top = _areaVerticalLayoutGroup->Top + _wayAhead + _distance * static_cast<float>(fromTop);
    // Down is negative, and the last term leads from the slice's top edge to its pivot: 50 further
    // down for a height of 100 and a pivot of 0.5.
    place.SetAnchoredPosition({place.GetAnchoredPosition().X, -top - place.GetSize().Y * (1 - place.GetPivot().Y)});
    AreaOverviewSlice::InfoPanelAction open;
    open.Add(this, &AreaOverview::OpenAreaInfoPanel);
    slice.LoadAreaOverview(areas[area], levels, fromTop == 0, std::move(open));
}

void AreaOverview::Release()
{
    for (AreaOverviewSlice* slice : _areaOverviewSlices)
        slice->Release();
    _numAreasVisible = 0;
}

void AreaOverview::OpenAreaInfoPanel(Asset<Template> reference)
{
    if (!reference)
        return Log::Error("AreaOverviewDialogController|Area Info load failed");
    // Keeps it to one open panel at a time.
    CloseAreaInfoPanel();
    _showingAreaInfoPanel = Object::Create(*reference, _areaInfoParent).Get<AreaInfoPanelView>();
    Action<> close;
    close.Add(this, &AreaOverview::CloseAreaInfoPanel);
    _showingAreaInfoPanel->SetCloseButtonListeners(close);
}

void AreaOverview::CloseAreaInfoPanel()
{
    if (_showingAreaInfoPanel)
        _showingAreaInfoPanel->GetObject().Destroy();
    _showingAreaInfoPanel = nullptr;
}

void AreaOverview::OnDestroyed()
{
    CloseAreaInfoPanel();
}
