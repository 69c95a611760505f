/*
 * Declares the component behind the loyalty page, which stands between the controls of the layout
 * and the programme's answers. Methods listed in OPERATIONS are there for controls to call, while
 * those ending in Callback take an eLmxError and bring an answer. Between question and answer the
 * page keeps a few private flags about what is under way and how often it has failed. Panels,
 * inputs and texts are references listed in FIELDS, and a static flag lets other code say that the
 * balance shown is out of date.
 */
#pragma once

#include "InputParts.h"

#include "engine/interface/TextName.h"
#include "engine/world/Component.h"
#include "game/loyalty/LmxRecords.h"

// Names are enough here, because the class holds these only through Ref; code that calls into them
// needs the full headers.
class Button;
class InputField;
class Text;
class Toggle;
class BrevantaCardDisplay;

// The panels of the loyalty page, of which one shows at a time: a first look, signing in with a mailed code, becoming a
// member, and the member's card. Whatever the programme answers, each spinner gives way to another panel.
class BrevantaUiController : public Component
{
public:
    using eLmxError = ZQ_Lumiscape::eLmxError;
    using SummaryData = ZQ_Lumiscape::SummaryData;

    // One flag for the whole program and not for one page: it can be raised while no page exists
    // and stays raised until something lowers it. Raising it twice before then counts as once.
    static inline bool MarkAccountForUpdate = false; // the balance has changed
    static void UpdateAccountInformation() { MarkAccountForUpdate = true; }
    bool HasMemberSummary = false;

    void UpdatePanels(bool IsLaunch); // what suits the member's state; a launch begins with the first look
    void HideAllPanels();
    void ShowAccountInformationPanel();
    void ShowConnectingSpinnerPannel();
    void ShowVerifySpinnerPannel();
    void ShowOtpEntryPanel();
    void ShowLinkAccountPanel();

    // Signing in
    void SplashConnect_ButtonClick();
    void OnSignIn_ButtonClick();
    void OnOtpVerify_ButtonClick();
    void OnOTPVerify_ProgressFocus(int index);
    void StartOver_ButtonClick();
    void OnErrorPanelClose();

    // Becoming a member
    void OnCreateAccount_ShowPageButtonClick();
    void CreateAccount_AdjustCreateButtonVisibility();
    // Const and left out of OPERATIONS: it gives a verdict to code and changes nothing on the
    // page, so it can be asked after every edit.
    bool CreateAccount_CheckForValidEntries() const;
    void CreateAccount_ButtonClick();
    void CreateAccount_FailedButtonClick();
    void CreateAccount_CancelClick();
    void OnCreateAccountWebsite_ShowPageButtonClick();

    // The programme's web pages
    void OnCreateAccountWebsite_ButtonClick();
    void Splash_LocationsClick();
    void Splash_FAQClick();
    void GetSupport_ButtonClick();
    void CreateAccount_TosClick();
    void CreateAccount_PrivacyClick();

    // These four are not in OPERATIONS, since they are answers and not clicks. An answer comes
    // some time after its question, so the panel showing by then need not be the one that asked.
    void LmxConnectionCallback(eLmxError error);
    void LmxOtpCallback(eLmxError error);
    void LmxAccountCreationCallback(eLmxError error);
    // The summary is a pointer and may be null, whereas ShowMember takes a reference; it has to be
    // checked before it is passed on.
    void MemberSummaryCallback(eLmxError error, const SummaryData* summary);

    void OnStarted() override;
    void Update() override;

private:
    Ref<Object> ComingSoonPanel;
    Ref<Object> SplashPagePanel;
    Ref<Object> LinkAccountPanel;
    Ref<Object> ConnectingSpinnerPanel;
    Ref<Object> ErrorAccountPanel;
    Ref<Object> CreateAccountPanel;
    Ref<Object> CreateAccountWebsitePanel;
    Ref<Object> CreateAccountPasswordPanel;
    Ref<Object> CreatingSpinnerPanel;
    Ref<Object> CreateAccountFailedPanel;
    Ref<Object> OtpInputPanel;
    Ref<Object> VerifySpinnerPanel;
    Ref<Object> ErrorOtpPanel;
    Ref<Object> ErrorBannedPanel;
    Ref<Object> AccountInformationPanel;

    Ref<InputField> CurrentEmailInput;
    Ref<InputField> CurrentAccountNumberInput;
    // Signing in has a month and a year but no day; the form for new members below has all three.
    Ref<InputField> CurrentDobMonthInput;
    Ref<InputField> CurrentDobYearInput;
    // One field for each letter, in reading order. InputParts::ReadCode gives "" until six letters
    // stand, so a layout with five fields could never yield a code.
    InputParts::Code CurrentOtpInput;

    Ref<InputField> CreateAccount_Password;
    Ref<InputField> CreateAccount_ConfirmPassword;
    Ref<InputField> CreateAccount_Email;
    Ref<InputField> CreateAccount_FirstName;
    Ref<InputField> CreateAccount_LastName;
    Ref<InputField> CreateAccount_DOB_Day;
    Ref<InputField> CreateAccount_DOB_Month;
    Ref<InputField> CreateAccount_DOB_Year;
    Ref<Toggle> CreateAccount_TOSPrivacyToggle;
    Ref<Toggle> CreateAccount_MarketingToggle;
    Ref<Button> CreateAccount_CreateButton;

    Ref<BrevantaCardDisplay> MemberCardDisplay;
    Ref<Text> MemberName;
    Ref<Text> MemberAccountNumber;
    Ref<Text> MemberSinceDate;
    Ref<Text> CurrentPravixPoints;
    Ref<Text> CurrentTierCredits;
    // Names of entries in the "loyalty" table and not the words themselves, so the text still has
    // to be looked up before it is written.
    TextName<"loyalty"> _memberSinceString; // each with one argument
    TextName<"loyalty"> _pravixPointsString;
    TextName<"loyalty"> _tierCreditsString;
    Ref<Button> _signOutButton;

    // The state of the exchange with the programme. These four stay out of FIELDS, so a new page
    // begins with nothing awaited, nothing asked and no failures.
    bool _isWaitingForReconnect = false;
    bool _isAskingForSummary = false;
    // The member can change between a question and its answer. This marks the answer still to come
    // as another member's, so it has a meaning only while a summary is being asked for.
    bool _isSummaryOfFormerMember = false; // the one that is under way
    // A success has to set this back to 0 for the count to be "in a row": two failures, a success
    // and one more failure make 1, not 3.
    int _summaryFailures = 0;              // in a row

    void ShowOnly(Object* panel);
    void ShowSignInPanel(bool isLaunch);
    void RequestMemberSummary();
    void RetryMemberSummary(eLmxError error);
    // The static one merely raises a flag and needs no page; this one works on the panels and
    // texts of an instance.
    void _UpdateAccountInformation(); // NOLINT(bugprone-reserved-identifier): the static one has the plain name
    void ShowMember(const SummaryData& summary);

    // A new reference to a panel, input or text needs its place in this list as well as its
    // declaration above.
    FIELDS(HasMemberSummary, ComingSoonPanel, SplashPagePanel, LinkAccountPanel, ConnectingSpinnerPanel,
           ErrorAccountPanel, CreateAccountPanel, CreateAccountWebsitePanel, CreateAccountPasswordPanel,
           CreatingSpinnerPanel, CreateAccountFailedPanel, OtpInputPanel, VerifySpinnerPanel, ErrorOtpPanel,
           ErrorBannedPanel, AccountInformationPanel, CurrentEmailInput, CurrentAccountNumberInput,
           CurrentDobMonthInput, CurrentDobYearInput, CurrentOtpInput, CreateAccount_Password,
           CreateAccount_ConfirmPassword, CreateAccount_Email, CreateAccount_FirstName, CreateAccount_LastName,
           CreateAccount_DOB_Day, CreateAccount_DOB_Month, CreateAccount_DOB_Year, CreateAccount_TOSPrivacyToggle,
           CreateAccount_MarketingToggle, CreateAccount_CreateButton, MemberCardDisplay, MemberName,
           MemberAccountNumber, MemberSinceDate, CurrentPravixPoints, CurrentTierCredits, _memberSinceString,
           _pravixPointsString, _tierCreditsString, _signOutButton)
    OPERATIONS(SplashConnect_ButtonClick, OnSignIn_ButtonClick, OnOtpVerify_ButtonClick, OnOTPVerify_ProgressFocus,
               StartOver_ButtonClick, OnErrorPanelClose, OnCreateAccount_ShowPageButtonClick,
               CreateAccount_AdjustCreateButtonVisibility, CreateAccount_ButtonClick, CreateAccount_FailedButtonClick,
               CreateAccount_CancelClick, OnCreateAccountWebsite_ShowPageButtonClick,
               OnCreateAccountWebsite_ButtonClick, Splash_LocationsClick, Splash_FAQClick, GetSupport_ButtonClick,
               CreateAccount_TosClick, CreateAccount_PrivacyClick)
};
