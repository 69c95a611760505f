/*
 * Runs the loyalty client for the rest of the game: signing in, questions about the member and
 * changes of points. The static functions work on the one component in CurrentLmxInstance and on
 * its CurrentContext, so Initialize has to come first. Longer work runs as a routine that holds
 * the context it began with. Reset and KillConnectionProcess put a fresh context in its place, and
 * a routine learns from IsCurrent that its own is out of use. Reconnects and member questions
 * collect their callbacks in the context, so that one request answers all who wait.
 */
#include "LMX.h"

#include "AccountCreation.h"
#include "Auth.h"
#include "KeptPoints.h"
#include "MemberInfo.h"
#include "StoredLogin.h"

#include "engine/world/Phases.h"
#include "services/LoyaltyServer.h"

REGISTER_COMPONENT(ZQ_Lumiscape::LMX)

namespace ZQ_Lumiscape
{
namespace
{
Action<> memberSignedIn;

AT_START(Phases::AddReset([] { memberSignedIn.Clear(); }));

// Data is deduced from the callback alone, through type_identity_t; otherwise a plain nullptr
// could not be passed for a pointer to member data.
template <class... Data>
void Report(const std::function<void(eLmxError, Data...)>& callback, eLmxError error,
            std::type_identity_t<Data>... data)
{
    if (callback)
        callback(error, data...);
}

// Whoever asks while a question is open gets the same answer. True for the first, who has to ask it.
template <class... Data>
bool JoinAskers(ConnectionContext::Askers<Data...>& askers, std::function<void(eLmxError, Data...)> callback)
{
    // A null list means that no question is open. An empty callback joins like the others, and
    // Report skips it later.
    const bool isFirst = !askers;
    if (isFirst)
        askers = std::make_shared<std::vector<std::function<void(eLmxError, Data...)>>>();
    askers->push_back(std::move(callback));
    return isFirst;
}

// Answers all who joined, and closes the question first: they may ask anew.
template <class... Data>
std::function<void(eLmxError, Data...)> ReportToAll(const SharedContext& context,
                                                    ConnectionContext::Askers<Data...> ConnectionContext::*askers)
{
    // The list is captured here, so JoinAskers has to run before this.
    return [context, askers, all = (*context).*askers](eLmxError error, Data... data)
    {
        // The slot is emptied only while it still holds this very list. OnDestroyed may have
        // cleared it, and a newer question has to stay open.
        if ((*context).*askers == all)
            ((*context).*askers).reset();
        for (const auto& callback : *all)
            Report(callback, error, data...);
    };
}
}

// The client's life

void LMX::OnCreated()
{
    // A second component gives way to the first. It never had a context, so its OnDestroyed leaves
    // the first one untouched.
    if (CurrentLmxInstance)
        return GetObject().Destroy();
    CurrentLmxInstance = this;
}

void LMX::OnDestroyed()
{
    // Nobody will answer these any more, and some of them hold the context in turn.
    if (CurrentContext)
    {
        CurrentContext->Reconnecting.reset();
        CurrentContext->SummaryAskers.reset();
        CurrentContext->DetailsAskers.reset();
    }
    if (CurrentLmxInstance == this)
        CurrentLmxInstance = nullptr;
}

void LMX::Initialize(const std::string& ClientID, const std::string& ClientSecret, const std::string& DeviceUDID)
{
    // The component is made once; a further call only replaces its context. OnCreated sets
    // CurrentLmxInstance and has to run within Add, because the instance is used right after this
    // block.
    if (!CurrentLmxInstance)
    {
        Object& object = Object::Create("Velmora-Lumiscape");
        object.MakePersistent();
        object.Add<LMX>();
    }
    CurrentLmxInstance->CurrentContext = std::make_shared<ConnectionContext>(ClientID, ClientSecret, DeviceUDID);
}

void LMX::Shutdown()
{
    if (!CurrentLmxInstance)
        return;
    CurrentLmxInstance->GetObject().Destroy();
    // Cleared here and not only in OnDestroyed, so that IsInitialized is false at once and a
    // following Initialize makes a new component.
    CurrentLmxInstance = nullptr;
}

bool LMX::IsInitialized()
{
    return CurrentLmxInstance && CurrentLmxInstance->CurrentContext;
}

void LMX::Reset()
{
    if (!IsInitialized())
        return;
    // Holds the old context until its data is erased. By then the new one is in place, and
    // routines that still carry the old one fail IsCurrent.
    const SharedContext old = CurrentLmxInstance->CurrentContext;
    CurrentLmxInstance->CurrentContext = ConnectionContext::FreshClone(old);
    old->EraseUserData();
}

// Routines under way keep the old context and no longer pass IsCurrent. Unlike Reset, this leaves
// the old context's user data as it is.
void LMX::KillConnectionProcess()
{
    if (IsInitialized())
        CurrentLmxInstance->CurrentContext = ConnectionContext::FreshClone(CurrentLmxInstance->CurrentContext);
}

// Goes further than Reset: with the stored login gone, StayLoggedIn has nothing to sign in with.
void LMX::Disconnect()
{
    Reset();
    StoredLogin::Forget();
}

// Who plays now has a login of his own, or none.
void LMX::OnPlayerChanged()
{
    // Equal tokens mean that the login here is already the player's, or that neither has one. A
    // login that waits for its mailed code may have no token yet, so it would look the same as
    // nobody; it belongs to the player before and has to end too.
    if (!CurrentContext || (CurrentContext->RefreshToken == StoredLogin::Read() && !WaitingForEmailAuth()))
        return;
    // Not Disconnect, which would forget the stored login that StayLoggedIn reads next.
    Reset();
    StayLoggedIn();
}

void LMX::Join(const Preferences::Entries& other)
{
    // The stored login is joined first, because OnPlayerChanged compares the context with it.
    StoredLogin::Join(other);
    KeptPoints::Join(other);
    OnPlayerChanged();
}

// Compares the pointers, not the contents: a fresh clone of a context is another one.
bool LMX::IsCurrent(const SharedContext& context)
{
    return IsInitialized() && CurrentLmxInstance->CurrentContext == context;
}

void LMX::SignOut(const SharedContext& context)
{
    if (IsCurrent(context))
        Disconnect();
}

bool LMX::IsLoggedIn()
{
    return IsInitialized() && CurrentLmxInstance->CurrentContext->IsLoggedIn();
}

bool LMX::IsReconnecting()
{
    return IsInitialized() && CurrentLmxInstance->CurrentContext->Reconnecting;
}

bool LMX::StayLoggedIn()
{
    if (IsInitialized() && !IsLoggedIn() && !IsReconnecting() && !StoredLogin::Read().empty())
        Reconnect({});
    // Reconnect opens its list of askers before it starts the routine, so an attempt from just
    // above counts here, unless it ended within the call.
    return IsLoggedIn() || IsReconnecting();
}

std::string LMX::GetMember()
{
    // The number alone proves nobody: during Connect the context already holds what was typed in.
    return IsLoggedIn() || IsReconnecting() ? CurrentLmxInstance->CurrentContext->UserAccountNumber : "";
}

bool LMX::WaitingForEmailAuth()
{
    return IsInitialized() && CurrentLmxInstance->CurrentContext->WaitingForEmailCode();
}

std::string LMX::GetTokenApiURL()
{
    return LoyaltyServer::GetLoginAddress() + "oauth2/token";
}

std::string LMX::GetApiURL()
{
    return LoyaltyServer::GetApiAddress() + "lumiscape/v2/";
}

Action<>& LMX::MemberSignedIn()
{
    return memberSignedIn;
}

// Signing in

void LMX::Connect(const std::string& EmailAddress, const std::string& AccountNumber, const std::string& DateOfBirth,
                  BasicLmxCallback callback)
{
    if (!IsInitialized())
        return Report(callback, eLmxError::NOT_INITIALIZED);
    // The date of birth is always needed, together with the email address or the account number.
    if (DateOfBirth.empty() || (EmailAddress.empty() && AccountNumber.empty()))
        return Report(callback, eLmxError::ACCOUNT_BAD_CREDENTIALS);
    LMX& client = *CurrentLmxInstance;
    client.StartRoutine(
        client.StartAuthProcess(client.CurrentContext, EmailAddress, AccountNumber, DateOfBirth, std::move(callback)));
}

Routine LMX::StartAuthProcess(SharedContext context, std::string EmailAddress, std::string AccountNumber,
                              std::string DateOfBirth, BasicLmxCallback callback)
{
    context->UserEmailAddress = EmailAddress;
    context->UserAccountNumber = AccountNumber;
    context->UserDateOfBirth = DateOfBirth;
    // Tells after the wait whether this login is still the latest. With a count of 2 it expects 3;
    // if it finds 4, the fields belong to a later login and are left alone.
    const int login = context->LoginCount + 1; // the one that begins now
    co_await Auth::RunAuthAndOtp(&GetObject(), context, callback);
    if (context->LoginCount != login)
        co_return;
    // Without an access token the typed number is unproven, and PointsAdjustmentProcess would
    // store changes under it.
    if (context->AccessToken.empty())
        context->UserAccountNumber.clear();
    context->UserEmailAddress.clear();
    context->UserDateOfBirth.clear();
}

void LMX::SubmitOtpSecret(const std::string& OtpSecret, BasicLmxCallback callback)
{
    if (!IsInitialized())
        return Report(callback, eLmxError::NOT_INITIALIZED);
    LMX& client = *CurrentLmxInstance;
    // A code only makes sense once a login has got as far as an OTP transaction. An empty code is
    // turned down without a request, and the transaction stays open for another try.
    if (client.CurrentContext->OtpTransactionID.empty())
        return Report(callback, eLmxError::ACCOUNT_ERROR);
    if (OtpSecret.empty())
        return Report(callback, eLmxError::BAD_OTP_ENTRY);
    client.StartRoutine(
        Auth::ConnectWithOtpSecret(&client.GetObject(), client.CurrentContext, OtpSecret, std::move(callback)));
}

void LMX::Reconnect(BasicLmxCallback callback)
{
    if (!IsInitialized())
        return Report(callback, eLmxError::NOT_INITIALIZED);
    LMX& client = *CurrentLmxInstance;
    const SharedContext context = client.CurrentContext;
    // A running attempt works with the token in the context, so it is read anew only when none is
    // open. That way it is the login of whoever plays now.
    if (!context->Reconnecting)
        context->RefreshToken = StoredLogin::Read();
    if (context->RefreshToken.empty())
        return Report(callback, eLmxError::ACCOUNT_ERROR);
    if (context->UserAccountNumber.empty())
        context->UserAccountNumber = StoredLogin::ReadAccountNumber(); // what he earns before he is in is his too
    // Only the first asker starts the routine. ReportToAll is called after JoinAskers has made the
    // list that it captures.
    if (JoinAskers(context->Reconnecting, std::move(callback)))
        client.StartRoutine(Auth::RefreshTokenLogin(&client.GetObject(), context,
                                                    ReportToAll(context, &ConnectionContext::Reconnecting)));
}

// New members

void LMX::TryToCreateAccount(const std::string& Password, const std::string& FirstName, const std::string& LastName,
                             const std::string& Email, const std::string& Birthday, bool AcceptedDocuments,
                             BasicLmxCallback callback)
{
    // Comes before the checks, so even a call that is refused below signs out the present member
    // and forgets his stored login. The routine below then starts with the fresh context.
    Disconnect();
    if (!AcceptedDocuments || Password.empty() || FirstName.empty() || LastName.empty() || Email.empty())
        return Report(callback, eLmxError::ACCOUNT_BAD_CREDENTIALS);
    if (!IsInitialized())
        return Report(callback, eLmxError::NOT_INITIALIZED);
    LMX& client = *CurrentLmxInstance;
    client.StartRoutine(AccountCreation::TryToCreateAccount(
        &client.GetObject(), client.CurrentContext, {FirstName, LastName, Email, Birthday}, std::move(callback)));
}

void LMX::TryToCreateAccount_Lite(const std::string& FirstName, const std::string& LastName, const std::string& Email,
                                  const std::string& Birthday, bool AcceptedDocuments, BasicLmxCallback callback)
{
    // The word only gets past the check for an empty password, which isn't handed on to
    // AccountCreation.
    TryToCreateAccount("NONE", FirstName, LastName, Email, Birthday, AcceptedDocuments, std::move(callback));
}

void LMX::TryToRegisterNewUser(const NewMemberInfo&, BasicLmxCallback callback)
{
    Report(callback, eLmxError::FUNCTIONALITY_NOT_READY);
}

void LMX::SendMemberConsentAcceptance(BasicLmxCallback callback)
{
    if (!IsInitialized())
        return Report(callback, eLmxError::NOT_INITIALIZED);
    LMX& client = *CurrentLmxInstance;
    client.StartRoutine(MemberConsent::SendMemberConsentsAccepted(client.CurrentContext, std::move(callback)));
}

// The member

namespace
{
// One question at a time, and only of a member who is signed in or about to be.
template <class Data>
void AskOnce(ConnectionContext::Askers<const Data*> ConnectionContext::*askers,
             Routine (*ask)(SharedContext, std::function<void(eLmxError, const Data*)>, bool),
             void (*retry)(eLmxError, std::function<void(eLmxError, const Data*)>),
             std::function<void(eLmxError, const Data*)> callback)
{
    if (!LMX::IsInitialized())
        return Report(callback, eLmxError::NOT_INITIALIZED, nullptr);
    LMX& client = *LMX::CurrentLmxInstance;
    const SharedContext context = client.CurrentContext;
    // Checked before joining: a list opened here without a request would never be answered, and
    // later askers would join it in vain.
    if (!LMX::IsLoggedIn() && !LMX::IsReconnecting())
        return Report(callback, eLmxError::ACCOUNT_ERROR, nullptr);
    if (!JoinAskers((*context).*askers, std::move(callback)))
        return;
    const auto report = ReportToAll(context, askers);
    // A signed-in member is asked about at once, and the question may reconnect if the service
    // refuses its token. Otherwise the reconnect comes first and retry asks afterwards, without
    // leave to reconnect again. Either way there is one reconnect at most per question.
    if (LMX::IsLoggedIn())
        client.StartRoutine(ask(context, report, true));
    else
        LMX::Reconnect([retry, report](eLmxError error) { retry(error, report); });
}

// The second half of a question, after a reconnect. It asks with the context that is current now,
// not the one the question began with. The callback may stand for a whole list of askers, so each
// early way out has to report, or that list would stay open.
template <class Data>
void AskAgain(eLmxError error, Routine (*ask)(SharedContext, std::function<void(eLmxError, const Data*)>, bool),
              const std::function<void(eLmxError, const Data*)>& callback)
{
    if (!LMX::IsInitialized())
        return Report(callback, eLmxError::NOT_INITIALIZED, nullptr);
    if (error != eLmxError::SUCCESS)
        return Report(callback, error, nullptr);
    LMX& client = *LMX::CurrentLmxInstance;
    client.StartRoutine(ask(client.CurrentContext, callback, false));
}
}

void LMX::GetMemberSummary(MemberSummaryCallback callback)
{
    AskOnce(&ConnectionContext::SummaryAskers, &MemberInfo::GetAccountSummary, &RetryMemberSummaryAfterRefreshToken,
            std::move(callback));
}

void LMX::GetMemberDetails(MemberDetailCallback callback)
{
    AskOnce(&ConnectionContext::DetailsAskers, &MemberInfo::GetAccountDetails, &RetryMemberDetailsAfterRefreshToken,
            std::move(callback));
}

// This and its counterpart for the details have plain signatures, so that AskOnce and MemberInfo
// can pass them on as function pointers.
void LMX::RetryMemberSummaryAfterRefreshToken(eLmxError error, MemberSummaryCallback callback)
{
    AskAgain(error, &MemberInfo::GetAccountSummary, callback);
}

void LMX::RetryMemberDetailsAfterRefreshToken(eLmxError error, MemberDetailCallback callback)
{
    AskAgain(error, &MemberInfo::GetAccountDetails, callback);
}

// True means that the routine has started, not that points were credited; the results come through
// the callback. After false the callback isn't called.
bool LMX::AdjustMemberPoints(std::vector<PointsChangeRequest> ChangeList, MemberPointsAdjustCallback callback)
{
    if (!IsInitialized())
        return false;
    LMX& client = *CurrentLmxInstance;
    client.StartRoutine(
        MemberInfo::PointsAdjustmentProcess(client.CurrentContext, std::move(ChangeList), std::move(callback)));
    return true;
}

// The list is a copy, so the numbers that Add gives out don't reach the caller. Changes that have
// a number already are passed over.
void LMX::KeepFor(const std::string& accountNumber, std::vector<PointsChangeRequest> ChangeList)
{
    for (PointsChangeRequest& change : ChangeList)
        KeptPoints::Add(change, accountNumber);
}

std::vector<PointsChangeRequest> LMX::GetKeptChanges()
{
    // A reconnect under way isn't enough here: TakeAll writes the account number into ownerless
    // changes for good.
    if (!IsLoggedIn())
        return {};
    auto changes = KeptPoints::TakeAll(CurrentLmxInstance->CurrentContext->UserAccountNumber);
    std::erase_if(changes, [](const PointsChangeRequest& change) { return MemberInfo::IsOnItsWay(change.Number); });
    return changes;
}
}
