/*
 * Turns bought or awarded loyalty points into change requests and gets them to the member's
 * account. MakeChanges builds the requests, Adjust sends them, and LMXConnectionCallback receives
 * the answer. After a failure the requests wait in _resendChangeRequests until ResendPointRewards
 * sends them again, following a successful OTP check or a new sign-in. Points that can't be sent
 * at once, because no suitable member is signed in, are handed to LMX to keep.
 */
#include "ZQTIAPManager.h"

#include "ZQTIAPProductSubtypes.h"

#include "engine/core/Log.h"
#include "game/loyalty/client/LMX.h"
#include "game/loyalty/page/BrevantaUiController.h"
#include "game/loyalty/points/BrevantaDialogsController.h"

REGISTER_COMPONENT(ZQTIAPManager)

using ZQ_Lumiscape::eLmxError;
using ZQ_Lumiscape::ePointsType;
using ZQ_Lumiscape::LMX;
using ZQ_Lumiscape::PointsChangeRequest;
using ZQ_Lumiscape::PointsChangeResult;

ZQTIAPManager* ZQTIAPManager::Find()
{
    // The dynamic cast gives null both when there is no manager and when the manager is of another
    // type, so callers must check.
    return dynamic_cast<ZQTIAPManager*>(static_cast<IAPManager*>(Instance));
}

void ZQTIAPManager::OnCreated()
{
    IAPManager::OnCreated();
    LMX::MemberSignedIn().Add(this, &ZQTIAPManager::ResendKeptRewards);
}

void ZQTIAPManager::OnPlayerChanged()
{
    IAPManager::OnPlayerChanged();
    _resendChangeRequests.clear(); // the client keeps them with their player
}

std::string ZQTIAPManager::GetMember() const
{
    return LMX::GetMember();
}

// A payment may be approved after the member has signed out, or when somebody else is in.
bool ZQTIAPManager::ProcessGameSpecificPayout(const StorePayout& payout)
{
    // No changes means that the subtype isn't one of this title's points; false tells the caller
    // so. True means taken care of, which includes points that are only kept for later.
    PointsChanges changes = MakeChanges(payout.Subtype, payout.GetWholeQuantity());
    if (changes.empty())
        return false;
    // Points go out at once only to the member who ordered, or to whoever is signed in if the
    // order names nobody. If A ordered and B is in now, they are kept for A.
    if (LMX::StayLoggedIn() && (_order.Member.empty() || _order.Member == LMX::GetMember()))
        SendPointRewards(std::move(changes));
    else
        LMX::KeepFor(_order.Member, std::move(changes));
    return true;
}

ZQTIAPManager::PointsChanges ZQTIAPManager::MakeChanges(const std::string& type, int quantity)
{
    // The combined product pays the full quantity of each kind: 50 makes one change of 50 points
    // and another of 50 tier credits. An unknown type leaves the list empty.
    const bool isBoth = type == ZQTIAPProductSubtypes::PRAVIX_POINTS_AND_TIER_CREDITS;
    PointsChanges changes;
    if (isBoth || type == ZQTIAPProductSubtypes::PRAVIX_POINTS)
        changes.emplace_back(ePointsType::PRAVIX, quantity);
    if (isBoth || type == ZQTIAPProductSubtypes::TIER_CREDITS)
        changes.emplace_back(ePointsType::TIER_CREDITS, quantity);
    return changes;
}

bool ZQTIAPManager::ProcessPointRewards(const std::string& type, int quantity)
{
    PointsChanges changes = MakeChanges(type, quantity);
    if (changes.empty())
        return false;
    SendPointRewards(std::move(changes));
    return true;
}

void ZQTIAPManager::SendPointRewards(PointsChanges changes)
{
    if (LMX::StayLoggedIn())
        Adjust(std::move(changes));
    else
        LMX::KeepFor("", std::move(changes));
}

bool ZQTIAPManager::Adjust(PointsChanges changes)
{
    return LMX::AdjustMemberPoints(std::move(changes),
                                   [self = Ref<ZQTIAPManager>(this)](std::vector<PointsChangeResult> results)
                                   {
                                       // The answer may come after this component is gone, so the
                                       // callback holds a Ref and tests it before use.
                                       if (self)
                                           self->LMXConnectionCallback(std::move(results));
                                   });
}

void ZQTIAPManager::ResendPointRewards()
{
    if (_resendChangeRequests.empty())
        return;
    // The result isn't needed here: whether the sending works shows in what Adjust returns.
    LMX::StayLoggedIn();
    // The answer may come within the call, and add to the list.
    PointsChanges changes = std::exchange(_resendChangeRequests, {});
    // Adjust gets a copy, so that the list can be put back when the request isn't accepted.
    if (!Adjust(changes))
        _resendChangeRequests = std::move(changes);
}

void ZQTIAPManager::ResendKeptRewards()
{
    // The client knows all that it ever sent for this member and that was not confirmed.
    std::erase_if(_resendChangeRequests, [](const PointsChangeRequest& change) { return change.Number != 0; });
    const PointsChanges kept = LMX::GetKeptChanges();
    // Kept changes go in front of the unnumbered ones that remain. With numbers 0 and 7 in the
    // list and 7 and 8 kept by the client, the result is 7, 8, 0, and 7 isn't sent twice.
    _resendChangeRequests.insert(_resendChangeRequests.begin(), kept.begin(), kept.end());
    ResendPointRewards();
}

void ZQTIAPManager::LMXConnectionCallback(std::vector<PointsChangeResult> results)
{
    BrevantaDialogsController* const dialogs = BrevantaDialogsController::Instance;
    // The first failure found decides which dialog appears; success needs every result to be a
    // success.
    const auto failed = std::ranges::find_if(results, [](const PointsChangeResult& result)
                                             { return result.ErrorCode != eLmxError::SUCCESS; });
    if (failed == results.end())
    {
        BrevantaUiController::UpdateAccountInformation();
        if (dialogs)
            dialogs->ShowSuccessDialog(std::move(results));
        return;
    }
    // The list is filled before the check for dialogs, so a resend stays possible when there is no
    // dialog to show.
    for (const PointsChangeResult& result : results)
        _resendChangeRequests.emplace_back(result);
    Log::Warning("LMX connection error: {}", NameOf(failed->ErrorCode));
    if (!dialogs)
        return;
    switch (failed->ErrorCode)
    {
    case eLmxError::OTP_VERIFICATION_REQUIRED: return dialogs->ShowOTPDialog();
    case eLmxError::ACCOUNT_BANNED: return dialogs->ShowBannedDialog();
    case eLmxError::BAD_CONNECTION: return dialogs->ShowBadConnectionDialog();
    default: return dialogs->CloseSpinner();
    }
}

void ZQTIAPManager::LMXOTPCallback(eLmxError error)
{
    BrevantaDialogsController* const dialogs = BrevantaDialogsController::Instance;
    // The resend starts before the spinner is closed below, and it happens even without a dialogs
    // controller.
    if (error == eLmxError::SUCCESS)
        ResendPointRewards();
    if (!dialogs)
        return;
    switch (error)
    {
    case eLmxError::SUCCESS: return dialogs->CloseSpinner();
    case eLmxError::ACCOUNT_BANNED: return dialogs->ShowBannedDialog();
    case eLmxError::OTP_VERIFICATION_UNSUCCESSFUL:
    case eLmxError::BAD_OTP_ENTRY: return dialogs->ShowOTPFailedDialog();
    default: return dialogs->ShowBadConnectionDialog();
    }
}
