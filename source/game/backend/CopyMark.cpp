/*
 * Keeps the mark of the device's copy in the preferences, and reads the mark out of a record.
 * Advance and BeginAnew keep name and number in step, so that IsOlderThan can compare two copies
 * of one line.
 */
#include "CopyMark.h"

#include "game/common/cloud/CloudServiceHandler.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "services/Device.h"

namespace Common
{
namespace
{
const std::string ACCOUNT_KEY = "COPY_ACCOUNT";
}

CopyMark CopyMark::Of(const std::string& record)
{
    CopyMark mark;
    Json::Read(record, mark);
    return mark;
}

CopyMark CopyMark::OfDevice()
{
    // DeletedAccounts stays empty here; that list has its own preference, DELETED_KEY.
    return {Preferences::GetText(NAME_KEY), Preferences::GetInteger(NUMBER_KEY)};
}

void CopyMark::Advance()
{
    Preferences::SetInteger(NUMBER_KEY, Preferences::GetInteger(NUMBER_KEY) + 1);
}

void CopyMark::BeginAnew(const std::string& account)
{
    Preferences::SetText(NAME_KEY, Device::MakeToken());
    // The Advance before the first write makes this 1.
    Preferences::SetInteger(NUMBER_KEY, 0);
    SetAccount(account);
}

std::string CopyMark::GetAccount()
{
    return Preferences::GetText(ACCOUNT_KEY);
}

void CopyMark::SetAccount(const std::string& account)
{
    Preferences::SetText(ACCOUNT_KEY, account);
}

CopyOwner CopyMark::GetOwner()
{
    return CopyOwner(Preferences::GetText(OWNER_KEY));
}

void CopyMark::SetOwner(const CopyOwner& owner)
{
    Preferences::SetText(OWNER_KEY, owner.ToText());
}

bool CopyMark::IsOfAnotherPlayer()
{
    const std::string account = GetAccount();
    const std::string present = CloudServiceHandler::Instance ? CloudServiceHandler::Instance->GetUserId() : "";
    // An empty id on either side means that it isn't known, and counts as no.
    return !account.empty() && !present.empty() && present != account;
}
}
