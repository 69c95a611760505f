#pragma once

#include "ConnectionContext.h"

#include "engine/world/Routine.h"

namespace ZQ_Lumiscape
{
// What the programme knows of a member, and the changes of his points.
class MemberInfo
{
public:
    // Seconds before a question, by how many went unanswered.
    static constexpr int RETRY_COOLDOWNS[] = {0, 1, 5, 10, 20, 30};

    // Signs in again when the service no longer knows the member, but not for ever.
    static Routine GetAccountSummary(SharedContext context, MemberSummaryCallback callback, bool mayReconnect = true);
    static Routine GetAccountDetails(SharedContext context, MemberDetailCallback callback, bool mayReconnect = true);

    // One after the other, in their order.
    static Routine PointsAdjustmentProcess(SharedContext context, std::vector<PointsChangeRequest> ChangeList,
                                           MemberPointsAdjustCallback callback);
    // Of the changes that are on their way now.
    static bool IsOnItsWay(int number);

    static eMemberTier GetTierFromName(std::string name); // in small or capital letters

private:
    static Routine LoyaltyBucketAdjustmentRequest(SharedContext context, std::shared_ptr<PointsChangeResult> result);
};
}
