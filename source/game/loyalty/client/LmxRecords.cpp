/*
 * Turns the result of a change back into a request, and a registration date into text for display.
 */
#include "LmxRecords.h"

#include "game/common/time/DateTimeFormatExtensions.h"

namespace ZQ_Lumiscape
{
// FUNCTIONALITY_NOT_READY counts as completed too. The number is carried over, so KeptPoints still
// finds the change.
PointsChangeRequest::PointsChangeRequest(const PointsChangeResult& result)
    : Type(result.Type), Amount(result.ChangeAmout), CurrentValue(result.NewValue),
      Completed(result.ErrorCode == eLmxError::SUCCESS || result.ErrorCode == eLmxError::FUNCTIONALITY_NOT_READY),
      Number(result.Number), AccountNumber(result.AccountNumber)
{
}

std::string SummaryData::GetLocalizedRegistrationDate() const
{
    // 1999-03-07 becomes 3/7/1999.
    const auto date = DateTimeFormatExtensions::FromIso(registrationDate);
    return date ? DateTimeFormatExtensions::ToString(*date, "M/d/yyyy") : "";
}
}
