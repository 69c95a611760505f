/*
 * Follows a sign-in from the first request through the mailed code to the stored refresh token,
 * along with ways in which it fails. SignUp and Connect end in OTP_VERIFICATION_REQUIRED when a
 * code was mailed, and Submit completes the request with that code. Reconnect needs no code, since
 * it uses the token stored under TokenKey, which is why tests call Start to play the next launch.
 * Disconnect ends the login and leaves nothing to reconnect with.
 */
#include "LoyaltyTest.h"

class LoyaltySignInTest : public LoyaltyTest
{
};

TEST_F(LoyaltySignInTest, SignsUpWithTheMailedCodeAndInAgainAtTheNextStart)
{
    EXPECT_EQ(SignUp(), Error::OTP_VERIFICATION_REQUIRED);
    EXPECT_TRUE(LMX::WaitingForEmailAuth());
    const std::string code = ReadMail();
    EXPECT_EQ(Submit(code), Error::SUCCESS);
    EXPECT_TRUE(LMX::IsLoggedIn());
    const auto summary = GetSummary();
    ASSERT_TRUE(summary);
    EXPECT_EQ(summary->firstName, "Ann");
    // The date comes from the clock that Start sets, and month and day are written without leading
    // zeros.
    EXPECT_EQ(summary->GetLocalizedRegistrationDate(), "5/17/2030");

    // Noted before the restart, because Reconnect replaces the stored token with a new one.
    const std::string token = Secrets::Get(TokenKey);
    EXPECT_FALSE(token.empty());
    Start();
    EXPECT_FALSE(LMX::IsLoggedIn());
    EXPECT_EQ(Reconnect(), Error::SUCCESS);
    EXPECT_TRUE(LMX::IsLoggedIn());
    EXPECT_NE(Secrets::Get(TokenKey), token);

    LMX::Disconnect();
    EXPECT_FALSE(LMX::IsLoggedIn());
    EXPECT_EQ(Reconnect(), Error::ACCOUNT_ERROR);
}

TEST_F(LoyaltySignInTest, ACodeWorksOnceForItsOwnRequestAndForFewTries)
{
    Join();
    EXPECT_EQ(Submit(ReadMail()), Error::OTP_VERIFICATION_UNSUCCESSFUL); // used

    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    const std::string first = ReadMail();
    // A new request makes the code of the earlier one worthless, even though that code was never
    // used.
    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    EXPECT_EQ(Submit(first), Error::OTP_VERIFICATION_UNSUCCESSFUL); // of another request
    EXPECT_EQ(Submit(ReadMail()), Error::SUCCESS);                  // after a wrong one

    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    // Five wrong entries use up the request, so the right code is refused after them as well.
    for (int wrong = 0; wrong < 5; ++wrong)
        EXPECT_EQ(Submit("000000"), Error::OTP_VERIFICATION_UNSUCCESSFUL);
    EXPECT_EQ(Submit(ReadMail()), Error::OTP_VERIFICATION_UNSUCCESSFUL);

    // Fixes the next code to one with letters, so that entering it in small letters shows that
    // case doesn't matter.
    Tell("code", "ABC123");
    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    EXPECT_EQ(Submit("abc123"), Error::SUCCESS);
}

TEST_F(LoyaltySignInTest, SaysWhatWentWrong)
{
    EXPECT_EQ(Submit("ABC123"), Error::ACCOUNT_ERROR); // none was asked for
    // A missing address or birth month gets an error of its own, different from the ACCOUNT_ERROR
    // for details that match nobody.
    EXPECT_EQ(Connect("", "5/1990"), Error::ACCOUNT_BAD_CREDENTIALS);
    EXPECT_EQ(Connect("ann@example.com", ""), Error::ACCOUNT_BAD_CREDENTIALS);
    EXPECT_EQ(Connect(), Error::ACCOUNT_ERROR); // nobody of that name
    Join();
    EXPECT_EQ(SignUp(), Error::ACCOUNT_ERROR); // known already
    EXPECT_EQ(Connect("ann@example.com", "6/1990"), Error::ACCOUNT_ERROR);
    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    // An empty entry is told apart from a wrong code, even while a code is awaited.
    EXPECT_EQ(Submit(""), Error::BAD_OTP_ENTRY);

    Tell("token", "fail");
    EXPECT_EQ(Connect(), Error::BAD_CONNECTION);
    // Each fault is put right before the next one is set, so that every error here has a single
    // cause.
    Tell("token", "ok");
    Tell("consent-document", "fail");
    EXPECT_EQ(SignUp("bea@example.com"), Error::BAD_CONNECTION); // she can't have agreed to anything
    Tell("consent-document", "ok");
    Tell("banned", "yes");
    EXPECT_EQ(Connect(), Error::ACCOUNT_BANNED);

    // After this Connect still answers its callback, with NOT_INITIALIZED, while
    // AdjustMemberPoints refuses by returning false.
    LMX::Shutdown();
    EXPECT_EQ(Connect(), Error::NOT_INITIALIZED);
    EXPECT_FALSE(LMX::AdjustMemberPoints({}, {}));
}

TEST_F(LoyaltySignInTest, RefusesATokenThatIsNotForThisGame)
{
    Join();
    // Each case spoils one property: who issued the token, whom it is meant for, and how long it
    // lasts, where a negative time means that it is already over.
    const std::pair<const char*, const char*> cases[] = {
        {"issuer", "https://somebody.else/"}, {"audience", "AnotherGame"}, {"seconds", "-60"}};
    for (const auto& [key, value] : cases)
    {
        SCOPED_TRACE(key);
        Start();
        Tell(key, value);
        EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
        // The mailed code itself is right; the sign-in fails afterwards, on the token that comes
        // back for it.
        EXPECT_EQ(Submit(ReadMail()), Error::ACCOUNT_ERROR);
        EXPECT_FALSE(LMX::IsLoggedIn());
        // Join had stored a refresh token, so this also shows that a refused sign-in leaves none
        // behind for a later Reconnect.
        EXPECT_EQ(Secrets::Get(TokenKey), "");
    }
}

TEST_F(LoyaltySignInTest, ALateAnswerSignsNobodyIn)
{
    Join();
    Start();
    std::vector<Error> answers;
    LMX::Reconnect([&](Error error) { answers.push_back(error); });
    // No frame passes before this, so the player signs out while Reconnect is under way. Its
    // callback must still be called once, but not with success.
    LMX::Disconnect();
    Pass(5);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_NE(answers[0], Error::SUCCESS);
    EXPECT_FALSE(LMX::IsLoggedIn());
    EXPECT_EQ(Secrets::Get(TokenKey), "");

    // A sign-in that overtakes another one.
    LMX::Connect("ann@example.com", "", "5/1990", [&](Error error) { answers.push_back(error); });
    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    EXPECT_EQ(Submit(ReadMail()), Error::SUCCESS);
    // The overtaken Connect is answered too: one answer from the Reconnect above and one from it
    // make 2.
    EXPECT_EQ(answers.size(), 2u);
}

TEST_F(LoyaltySignInTest, EveryRequestEndsInTenSeconds)
{
    Join();
    StandIn::Tell("loyalty", {"silent"});
    const double start = Clock::GetRealTime();
    // Get waits 15 seconds, longer than the ten allowed for a request. One that never ended would
    // come back as UNKNOWN_ERROR instead.
    EXPECT_EQ(Connect(), Error::BAD_CONNECTION);
    EXPECT_NEAR(Clock::GetRealTime() - start, 10, 0.5);
}

TEST_F(LoyaltySignInTest, KeepsItsSecrets)
{
    // Puts a token where it lies open. Reconnect must move it to Secrets, and keep it there
    // although the service refuses it.
    Preferences::SetText(TokenKey, "kept-in-the-open");
    EXPECT_EQ(Reconnect(), Error::REFRESH_TOKEN_EXPIRED); // tried, and still there for the next time
    EXPECT_FALSE(Preferences::Has(TokenKey));
    EXPECT_EQ(Secrets::Get(TokenKey), "kept-in-the-open");

    Join();
    const std::string code = ReadMail();
    const auto context = LMX::CurrentLmxInstance->CurrentContext;
    const std::string secrets[] = {context->AccessToken, context->RefreshToken, context->ID_Token, code,
                                   "the-client-key"};
    for (const std::string& secret : secrets)
    {
        // An empty text would be found anywhere or nowhere, so the search below proves something
        // only for a real value.
        ASSERT_FALSE(secret.empty());
        EXPECT_EQ(CountLogged(secret), 0);
    }
    World::Clear(); // everything is stored
    for (const auto& file : std::filesystem::recursive_directory_iterator(GetFolder()))
    {
        std::ostringstream text;
        text << std::ifstream(file.path(), std::ios::binary).rdbuf();
        // The refresh token has to be stored somewhere for the next start, so a file with "secret"
        // in its name may hold it. In all others a plain search must not find it.
        const bool isProtected = file.path().filename().string().find("secret") != std::string::npos;
        EXPECT_TRUE(isProtected || text.str().find(secrets[1]) == std::string::npos) << file.path();
    }
}
