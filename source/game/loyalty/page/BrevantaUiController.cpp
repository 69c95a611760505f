/*
 * Drives the panels of the loyalty page. UpdatePanels is the hub: from the state of LMX it chooses
 * the spinner, the member's account, the code entry or the sign-in panels. Buttons start requests
 * on LMX with callbacks wrapped by TellLater, and the answers lead back to UpdatePanels or to an
 * error panel. The member's summary has a path of its own, with one request out at a time, a
 * limited number of attempts and a flag that drops an answer meant for a former member.
 */
#include "BrevantaUiController.h"

#include "BrevantaCardDisplay.h"

#include "engine/core/Log.h"
#include "engine/drawing/TextLayout.h"
#include "engine/interface/Button.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "engine/interface/Toggle.h"
#include "engine/world/Clock.h"
#include "game/common/ui/Parts.h"
#include "game/loyalty/LoyaltyReports.h"
#include "game/loyalty/LoyaltyWebsite.h"
#include "game/loyalty/client/LMX.h"

REGISTER_COMPONENT(BrevantaUiController)

using Common::Show;
using Common::Write;
using ZQ_Lumiscape::LMX;

namespace
{
// Counts the first request as well, so a summary is asked for again twice at most in one round.
constexpr int SummaryAttempts = 3;

// Screens close before answers arrive.
template <class... Data>
auto TellLater(BrevantaUiController* screen, void (BrevantaUiController::*callback)(Data...))
{
    // The Ref is tested when the answer comes, so a screen that is gone by then gets no call.
    return [screen = Ref<BrevantaUiController>(screen), callback](Data... data)
    {
        if (screen)
            (*screen.*callback)(data...);
    };
}

// "1990-05-17", or "" when there is no such day.
std::string ReadDay(const InputField* year, const InputField* month, const InputField* day)
{
    // Pads with zeros on the left: "5" with two digits becomes "05". The std::min keeps the
    // unsigned difference from wrapping round when the entry is longer than expected.
    const auto read = [](const InputField* field, std::size_t digits)
    {
        const std::string number = InputParts::Read(field);
        return std::string(digits - std::min(digits, number.size()), '0') + number;
    };
    // Parsed with the month first, unlike the text returned: "05/17/1990 00:00:00" goes in and
    // "1990-05-17" comes out. Days before 1900 or later than now in UTC are refused as well.
    const std::string date = read(month, 2) + "/" + read(day, 2) + "/" + read(year, 4);
    const std::optional<DateTime> birthday = DateTime::FromText(date + " 00:00:00");
    if (!birthday || *birthday < DateTime::At(1900) || *birthday > Clock::GetUtcNow())
        return "";
    return read(year, 4) + "-" + read(month, 2) + "-" + read(day, 2);
}

// Failures after which RetryMemberSummary may ask again. A ban or a demand for a code isn't among
// them, since repeating the question would not change it.
bool CanPass(BrevantaUiController::eLmxError error)
{
    using enum ZQ_Lumiscape::eLmxError;
    return error == BAD_CONNECTION || error == BAD_PROTOCAL || error == UNKNOWN_ERROR;
}
}

void BrevantaUiController::OnStarted()
{
    // HideAllPanels doesn't know this panel, so it is hidden here.
    Show(CreateAccountPasswordPanel, false);
    MarkAccountForUpdate = false;
    UpdatePanels(true);
}

void BrevantaUiController::Update()
{
    // The reconnect has ended, well or not. UpdatePanels clears the waiting flag and shows the
    // account or the way to sign in, so this runs once for each wait.
    if (_isWaitingForReconnect && !LMX::IsReconnecting())
        UpdatePanels(true);
    // Several marks set between two frames lead to a single update, as the mark is cleared only
    // afterwards.
    if (MarkAccountForUpdate)
        _UpdateAccountInformation();
    MarkAccountForUpdate = false;
}

// Panels

void BrevantaUiController::HideAllPanels()
{
    for (Object* panel : std::initializer_list<Object*>{
             ComingSoonPanel, SplashPagePanel, LinkAccountPanel, OtpInputPanel, AccountInformationPanel,
             ErrorAccountPanel, ErrorOtpPanel, ErrorBannedPanel, ConnectingSpinnerPanel, VerifySpinnerPanel,
             CreateAccountPanel, CreateAccountWebsitePanel, CreateAccountFailedPanel, CreatingSpinnerPanel})
        Show(panel, false);
}

void BrevantaUiController::ShowOnly(Object* panel)
{
    HideAllPanels();
    Show(panel, true);
}

void BrevantaUiController::ShowAccountInformationPanel()
{
    ShowOnly(AccountInformationPanel);
}

void BrevantaUiController::ShowConnectingSpinnerPannel()
{
    ShowOnly(ConnectingSpinnerPanel);
}

void BrevantaUiController::ShowVerifySpinnerPannel()
{
    ShowOnly(VerifySpinnerPanel ? VerifySpinnerPanel : ConnectingSpinnerPanel);
}

void BrevantaUiController::ShowOtpEntryPanel()
{
    ShowOnly(OtpInputPanel);
    InputParts::ClearCode(CurrentOtpInput);
}

void BrevantaUiController::ShowLinkAccountPanel()
{
    for (InputField* field : std::initializer_list<InputField*>{CurrentEmailInput, CurrentAccountNumberInput,
                                                                CurrentDobMonthInput, CurrentDobYearInput})
        InputParts::Clear(field);
    ShowOnly(LinkAccountPanel);
    if (CurrentEmailInput)
        CurrentEmailInput->Focus();
}

// On launch a running reconnect is waited for, and without a member the splash page comes first;
// with false, the sign-in form follows directly. A signed-in member takes precedence over a code
// that is still awaited.
void BrevantaUiController::UpdatePanels(bool IsLaunch)
{
    // The member of last time may be signed in at any moment; starting over now would sign him out.
    _isWaitingForReconnect = IsLaunch && !LMX::IsLoggedIn() && LMX::IsReconnecting();
    if (_isWaitingForReconnect)
        return ShowConnectingSpinnerPannel();

    Show(_signOutButton, LMX::IsLoggedIn());
    if (LMX::IsLoggedIn())
    {
        // Figures from an earlier summary stay in view while new ones are fetched; the spinner
        // appears only when there are none.
        ShowOnly(HasMemberSummary ? AccountInformationPanel : ConnectingSpinnerPanel);
        // Starts a new round of attempts. RetryMemberSummary calls RequestMemberSummary directly
        // and so keeps its count.
        _summaryFailures = 0;
        return RequestMemberSummary();
    }
    if (LMX::WaitingForEmailAuth())
        return ShowOtpEntryPanel();
    ShowSignInPanel(IsLaunch);
}

void BrevantaUiController::ShowSignInPanel(bool isLaunch)
{
    HasMemberSummary = false;
    // An answer still on its way belongs to the member who has gone. MemberSummaryCallback drops
    // it, even if somebody else has signed in by then.
    _isSummaryOfFormerMember = _isAskingForSummary;
    if (isLaunch && SplashPagePanel)
    {
        LMX::Reset(); // drops a sign-in that was left half-way
        ShowOnly(SplashPagePanel);
    }
    else
        ShowLinkAccountPanel();
    if (MemberCardDisplay)
        MemberCardDisplay->SetCard(nullptr);
}

// Signing in

void BrevantaUiController::SplashConnect_ButtonClick()
{
    // No longer a launch: with true, UpdatePanels would bring the splash page back.
    UpdatePanels(false);
}

void BrevantaUiController::OnSignIn_ButtonClick()
{
    ShowConnectingSpinnerPannel();
    // Month and year go out as they were typed, without the padding of ReadDay: 5 and 1990 become
    // "5/1990".
    LMX::Connect(InputParts::Read(CurrentEmailInput), InputParts::Read(CurrentAccountNumberInput),
                 InputParts::Read(CurrentDobMonthInput) + "/" + InputParts::Read(CurrentDobYearInput),
                 TellLater(this, &BrevantaUiController::LmxConnectionCallback));
}

// The common end of signing in, of verifying a code and of a summary that failed for good. Success
// and a demand for a code go to UpdatePanels, which reads the next step from LMX; a ban and a
// wrong code have panels of their own, and other errors share ErrorAccountPanel.
void BrevantaUiController::LmxConnectionCallback(eLmxError error)
{
    if (error == eLmxError::SUCCESS)
        return UpdatePanels(false);
    Log::Warning("LMX connection error: {}", NameOf(error));
    switch (error)
    {
    case eLmxError::OTP_VERIFICATION_REQUIRED: return UpdatePanels(false);
    case eLmxError::ACCOUNT_BANNED: return ShowOnly(ErrorBannedPanel);
    case eLmxError::OTP_VERIFICATION_UNSUCCESSFUL:
    case eLmxError::BAD_OTP_ENTRY: return ShowOnly(ErrorOtpPanel);
    default: break;
    }
    // A failed summary can lead here while the member is still signed in, and then he needs the
    // button to sign out.
    Show(_signOutButton, LMX::IsLoggedIn());
    ShowOnly(ErrorAccountPanel);
}

void BrevantaUiController::OnOtpVerify_ButtonClick()
{
    const std::string code = InputParts::ReadCode(CurrentOtpInput);
    // Without a code nothing is sent, and the entry panel stays open.
    if (code.empty())
        return;
    ShowVerifySpinnerPannel();
    LMX::SubmitOtpSecret(code, TellLater(this, &BrevantaUiController::LmxOtpCallback));
}

void BrevantaUiController::OnOTPVerify_ProgressFocus(int index)
{
    InputParts::MoveOn(CurrentOtpInput, index);
}

void BrevantaUiController::LmxOtpCallback(eLmxError error)
{
    // Reported here because LmxConnectionCallback serves other paths too and can't tell a verified
    // code from them.
    if (error == eLmxError::SUCCESS)
        LoyaltyReports::Send("SignIn");
    LmxConnectionCallback(error);
}

void BrevantaUiController::StartOver_ButtonClick()
{
    // Has to come first: as long as LMX waits for the code, UpdatePanels would lead straight back
    // to the code entry.
    LMX::Reset();
    UpdatePanels(false);
}

// Perhaps only the login was out of reach: then the member needs no new one.
void BrevantaUiController::OnErrorPanelClose()
{
    // The answer of StayLoggedIn serves as IsLaunch: with true, UpdatePanels can wait behind the
    // spinner for a reconnect; with false, it doesn't wait and skips the splash page.
    UpdatePanels(LMX::StayLoggedIn());
}

// Becoming a member

void BrevantaUiController::OnCreateAccount_ShowPageButtonClick()
{
    if (!CreateAccountPanel)
        return;
    for (InputField* field : std::initializer_list<InputField*>{
             CreateAccount_Password, CreateAccount_ConfirmPassword, CreateAccount_Email, CreateAccount_FirstName,
             CreateAccount_LastName, CreateAccount_DOB_Day, CreateAccount_DOB_Month, CreateAccount_DOB_Year})
        InputParts::Clear(field);
    for (Toggle* toggle : std::initializer_list<Toggle*>{CreateAccount_TOSPrivacyToggle, CreateAccount_MarketingToggle})
        if (toggle)
            toggle->Set(false);
    ShowOnly(CreateAccountPanel);
    // The fields have just been emptied and fail the check, so the button starts out disabled.
    CreateAccount_AdjustCreateButtonVisibility();
}

void BrevantaUiController::CreateAccount_AdjustCreateButtonVisibility()
{
    if (!CreateAccount_CreateButton)
        return;
    CreateAccount_CreateButton->IsInteractable = CreateAccount_CheckForValidEntries();
    if (CanvasGroup* looks = CreateAccount_CreateButton->Get<CanvasGroup>())
        looks->Alpha = CreateAccount_CreateButton->IsInteractable ? 1 : 0.45f;
}

// Two empty passwords pass, as they are equal and contain no e-mail; CreateAccount_ButtonClick
// sends no password. The e-mail must be tested for emptiness before the search, because an empty
// text is found in every password and would fail the check for the wrong reason.
bool BrevantaUiController::CreateAccount_CheckForValidEntries() const
{
    const std::string password = InputParts::Read(CreateAccount_Password);
    const std::string email = InputParts::Read(CreateAccount_Email);
    const auto isOn = [](const Toggle* toggle) { return toggle && toggle->IsOn; };
    const InputField* const needed[] = {CreateAccount_Email, CreateAccount_FirstName, CreateAccount_LastName};
    return std::ranges::none_of(needed, [](const InputField* field) { return InputParts::Read(field).empty(); }) &&
           !ReadDay(CreateAccount_DOB_Year, CreateAccount_DOB_Month, CreateAccount_DOB_Day).empty() &&
           password == InputParts::Read(CreateAccount_ConfirmPassword) && password.find(email) == std::string::npos &&
           isOn(CreateAccount_TOSPrivacyToggle) && isOn(CreateAccount_MarketingToggle);
}

void BrevantaUiController::CreateAccount_ButtonClick()
{
    // Checks the fields again at the moment of the click, so the birthday read below is not empty.
    if (!CreateAccount_CheckForValidEntries())
        return;
    const std::string birthday = ReadDay(CreateAccount_DOB_Year, CreateAccount_DOB_Month, CreateAccount_DOB_Day);
    ShowOnly(CreatingSpinnerPanel);
    LMX::TryToCreateAccount_Lite(InputParts::Read(CreateAccount_FirstName), InputParts::Read(CreateAccount_LastName),
                                 InputParts::Read(CreateAccount_Email), birthday, true,
                                 TellLater(this, &BrevantaUiController::LmxAccountCreationCallback));
}

void BrevantaUiController::LmxAccountCreationCallback(eLmxError error)
{
    // A demand for a code counts as a created account too; UpdatePanels then shows the code entry
    // if LMX is waiting for one.
    if (error == eLmxError::SUCCESS || error == eLmxError::OTP_VERIFICATION_REQUIRED)
    {
        LoyaltyReports::Send("AccountCreated");
        return UpdatePanels(false);
    }
    Log::Warning("LMX connection error: {}", NameOf(error));
    ShowOnly(CreateAccountFailedPanel);
}

void BrevantaUiController::CreateAccount_FailedButtonClick()
{
    // Only the passwords are emptied; names, e-mail, birthday and toggles stay for the next try.
    InputParts::Clear(CreateAccount_Password);
    InputParts::Clear(CreateAccount_ConfirmPassword);
    ShowOnly(CreateAccountPanel);
    CreateAccount_AdjustCreateButtonVisibility();
}

void BrevantaUiController::CreateAccount_CancelClick()
{
    // Treated like a launch, so that a cancelled form leads back to the splash page where there is
    // one.
    UpdatePanels(true);
}

void BrevantaUiController::OnCreateAccountWebsite_ShowPageButtonClick()
{
    ShowOnly(CreateAccountWebsitePanel);
}

// The programme's web pages

void BrevantaUiController::OnCreateAccountWebsite_ButtonClick()
{
    LoyaltyWebsite::Open("sign-up");
}

void BrevantaUiController::Splash_LocationsClick()
{
    LoyaltyWebsite::Open("discover/locations");
}

void BrevantaUiController::Splash_FAQClick()
{
    LoyaltyWebsite::Open("faq");
}

void BrevantaUiController::GetSupport_ButtonClick()
{
    LoyaltyWebsite::Open("help");
}

void BrevantaUiController::CreateAccount_TosClick()
{
    LoyaltyWebsite::Open("loyalty-rewards-program-terms-and-conditions");
}

void BrevantaUiController::CreateAccount_PrivacyClick()
{
    LoyaltyWebsite::Open("privacy-policy");
}

// The member

void BrevantaUiController::_UpdateAccountInformation()
{
    // With neither a member nor a reconnect under way nothing changes; an update would otherwise
    // empty a sign-in form that is being filled in.
    if (LMX::IsLoggedIn())
        UpdatePanels(false);
    else if (LMX::IsReconnecting())
        UpdatePanels(true);
}

void BrevantaUiController::RequestMemberSummary()
{
    // Sets the flag and looks at its former value in one step. A call made while a request is out
    // asks nothing, since the coming answer will serve it or lead to a new request.
    if (std::exchange(_isAskingForSummary, true))
        return;
    LMX::GetMemberSummary(TellLater(this, &BrevantaUiController::MemberSummaryCallback));
}

void BrevantaUiController::MemberSummaryCallback(eLmxError error, const SummaryData* summary)
{
    // Cleared before anything else, or the new requests made below would be turned away by
    // RequestMemberSummary.
    _isAskingForSummary = false;
    // Good or bad, this answer is about somebody else. The present member's own request was held
    // back while it was out, so it is made now.
    if (std::exchange(_isSummaryOfFormerMember, false))
    {
        if (LMX::IsLoggedIn())
            RequestMemberSummary();
        return;
    }
    if (error != eLmxError::SUCCESS || !summary)
        return RetryMemberSummary(error);
    _summaryFailures = 0;
    ShowMember(*summary);
}

// Chooses between another attempt, the figures already shown and an error panel. The first and
// second passing failures ask again at once; the third keeps old figures if there are any. Without
// figures, after a lasting error or once signed out, LmxConnectionCallback takes over.
void BrevantaUiController::RetryMemberSummary(eLmxError error)
{
    if (LMX::IsLoggedIn() && CanPass(error))
    {
        if (++_summaryFailures < SummaryAttempts)
            return RequestMemberSummary();
        if (HasMemberSummary)
            return; // old figures are better than none
    }
    LmxConnectionCallback(error);
}

void BrevantaUiController::ShowMember(const SummaryData& summary)
{
    // The strings passed as entry are names within the "loyalty" texts, not the texts themselves;
    // the value is handed over as their argument "0".
    const auto write = [](Text* label, const std::string& entry, const std::string& value) {
        Write(label, Texts::Get("loyalty", entry, {{"0", value}}));
    };
    ShowAccountInformationPanel();
    Write(MemberAccountNumber, TextLayout::ToPlain(summary.accountNumber));
    Write(MemberName, TextLayout::ToPlain(summary.firstName + " " + summary.lastName));
    write(CurrentTierCredits, _tierCreditsString, Texts::Number(summary.totalTierCredits));
    write(CurrentPravixPoints, _pravixPointsString, Texts::Number(summary.totalPravixPoints));
    write(MemberSinceDate, _memberSinceString, summary.GetLocalizedRegistrationDate());
    if (MemberCardDisplay)
        MemberCardDisplay->SetCard(&summary);
    // From here on UpdatePanels keeps the account in view during a refresh, and RetryMemberSummary
    // can fall back on it, until ShowSignInPanel takes the flag back.
    HasMemberSummary = true;
}
