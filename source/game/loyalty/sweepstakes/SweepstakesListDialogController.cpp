/*
 * Builds the list of sweepstakes from the registrar's configuration and leads from it to the
 * details of one. A refresh of the configuration arrives at MarkForRefresh, which rebuilds the
 * panels at once or leaves a flag for OpenDialog, and adds or removes the home page icon. Deep
 * links enter through TryFollowDeepLink and take the same way to the details as a click on a
 * panel. Only the object that became Instance listens to the registrar and to links.
 */
#include "SweepstakesListDialogController.h"

#include "SweepstakesDetailsDialogController.h"
#include "SweepstakesDisplayPanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/startup/platform/DeepLinkManager.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialTargetName.h"

REGISTER_COMPONENT(SweepstakesListDialogController)

using Status = SweepstakesData::Status;

// The names given in ShowPanel, and the button names that the panel's Init derives from them, have
// to keep fitting these patterns.
AT_START(Common::TutorialKit::TutorialTargets::Add({"SweepstakesPanel_*_?", "SweepstakesPanel_*_?_Button"}));

namespace
{
// Of "...?sweepstake=ID&...": the first one that is there.
std::string FindId(std::string_view url)
{
    constexpr std::string_view Name = "sweepstake=";
    // The search starts at 1 so that url[at - 1] exists. In "x?mysweepstake=7&sweepstake=12&a=b"
    // the first match follows a "y" and is passed over; the second follows "&", and its rest
    // "12&a=b" is cut to "12". Without a further "&" the whole rest is the ID.
    for (std::size_t at = url.find(Name, 1); at != std::string_view::npos; at = url.find(Name, at + 1))
    {
        const std::string_view id = url.substr(at + Name.size());
        if ((url[at - 1] == '?' || url[at - 1] == '&') && !id.empty() && id[0] != '&')
            return std::string(id.substr(0, id.find('&')));
    }
    return {};
}
}

void SweepstakesListDialogController::OnCreated()
{
    SweepstakesDialog::OnCreated();
    if (!Instance)
    {
        Instance = this;
        SweepstakesRegistrar::Refreshed().Add(this, &SweepstakesListDialogController::MarkForRefresh);
        if (DeepLinkManager* const links = DeepLinkManager::Instance())
            links->RegisterListener(this, [this](const std::string& url) { return TryFollowDeepLink(url); });
    }
    MarkForRefresh();
}

void SweepstakesListDialogController::OnDestroyed()
{
    SweepstakesDialog::OnDestroyed();
    if (Instance != this)
        return;
    Instance = nullptr;
    // Exists is asked first, so Instance is only called while there is a manager.
    if (DeepLinkManager::Exists())
        DeepLinkManager::Instance()->UnregisterListener(this);
}

void SweepstakesListDialogController::MarkForRefresh()
{
    if (IsDialogShowing())
        Refresh();
    else
        _refresh = true;
    UpdateIcon();
}

void SweepstakesListDialogController::UpdateIcon()
{
    const bool isShown = SweepstakesRegistrar::DisplayHomeIcon();
    if (isShown && !_eventIcon && _eventIconPrefab)
        _eventIcon = &Object::Create(*_eventIconPrefab, _eventIconParent);
    else if (!isShown && _eventIcon)
    {
        _eventIcon->Destroy();
        _eventIcon = nullptr;
    }
}

void SweepstakesListDialogController::OpenDialog()
{
    // A refresh that came while the dialog was hidden is made up for here, before the player sees
    // the panels.
    if (_refresh)
        Refresh();
    SweepstakesDialog::OpenDialog();
    RunTutorial();
}

void SweepstakesListDialogController::RunTutorial()
{
    using namespace Common::TutorialKit;
    const std::string& name = StatDescriptions::SWEEPSTAKES_TUTORIAL_NAME;
    if (TutorialManager::Instance && SweepstakesRegistrar::IsAnyRunning() && // it is explained with one
        TutorialManager::Instance->HasRunnableTutorialWithName(name, TutorialStartType::HOOK, "", true))
        TutorialManager::Instance->Load(name, true);
}

// The panels

void SweepstakesListDialogController::Refresh()
{
    _refresh = false;
    ShowAll({_comingSoonDisplay}, SweepstakesRegistrar::DisplayComingSoon());
    ShowAll({_comingSoonDefault}, true);

    // Counts the panels of each status. The count before the increment numbers the panel within
    // its group, and afterwards the mere presence of a key tells that the group isn't empty.
    std::map<Status, int> counts;
    const auto count = static_cast<std::size_t>(SweepstakesRegistrar::GetSweepstakesCount());
    for (std::size_t index = 0; index < count; ++index)
    {
        const auto config = SweepstakesRegistrar::GetSweepstakesNode(static_cast<int>(index));
        ShowPanel(index, *config, counts[config->GetStatus()]++);
    }
    // Panels are reused by index, so only the surplus at the end goes: with 5 panels and 3
    // sweepstakes, the last two are destroyed.
    for (; _panels.size() > count; _panels.pop_back())
        if (_panels.back())
            _panels.back()->GetObject().Destroy();

    ShowAll({_activeParent}, counts.contains(Status::Active));
    ShowAll({_inactiveParent}, counts.contains(Status::Ended));
    if (counts.contains(Status::Upcoming))
        ShowAll({_comingSoonDefault}, false);
    // Whatever the list has shown as active no longer counts as new, which clears it from the
    // icon's badge.
    SweepstakesRegistrar::SetSweepstakesSeen(
        SweepstakesRegistrar::GetActiveSweepstakesIds().value_or(std::vector<std::string>()));
}

Object* SweepstakesListDialogController::GetParentFor(Status status) const
{
    return status == Status::Active ? _activeParent : status == Status::Upcoming ? _comingSoonParent : _inactiveParent;
}

void SweepstakesListDialogController::ShowPanel(std::size_t index, const SweepstakesData& config, int number)
{
    const Status status = config.GetStatus();
    Object* const parent = GetParentFor(status);
    // Refresh counts up from 0, so the index is at most the size, and one new panel is enough to
    // make _panels[index] valid.
    if (index == _panels.size())
        _panels.push_back(Object::Create(*_panelPrefab, parent).Get<SweepstakesDisplayPanel>());
    SweepstakesDisplayPanel& panel = *_panels[index];
    panel.GetObject().SetParent(parent, false);
    // Moved to the end of its parent each time. A reused panel may come from another group, and
    // this keeps each group in the order of the configuration.
    panel.GetObject().SetSiblingIndex(static_cast<int>(parent->GetChildren().size()) - 1);
    // The first ended one becomes "SweepstakesPanel_Inactive_0". This must come before Init, which
    // builds the button's name from it.
    panel.GetObject().Name =
        fmt::format("SweepstakesPanel_{}_{}", status == Status::Ended ? "Inactive" : NameOf(status), number);
    panel.Init(this, config);
}

// One of them

void SweepstakesListDialogController::OpenSweepstakeDetails(const SweepstakesData& config)
{
    HideDialog();
    // The details dialog is made on first use and kept; Init gives it the new sweepstake each
    // time.
    if (!_detailsDialog)
        _detailsDialog = Object::Create(*_detailsDialogPrefab).Get<SweepstakesDetailsDialogController>();
    _detailsDialog->Init(config);
    _detailsDialog->OpenDialog();
}

bool SweepstakesListDialogController::TryFollowDeepLink(const std::string& url)
{
    const std::string id = FindId(url);
    const auto* const teacher = Common::TutorialKit::TutorialManager::Instance.Get();
    if (id.empty() || (IsDialogShowing() && teacher && teacher->IsTutorialRunning))
        return false; // the lesson needs the list; the link stays for the next visit to the menu
    // An ID that isn't in the configuration still counts as handled: it opens the list.
    if (const auto config = SweepstakesRegistrar::GetSweepstakesNode(id))
        OpenSweepstakeDetails(*config);
    else
        OpenDialog();
    return true;
}
