#include "CloudTest.h"

namespace
{
using SignIn = CloudTest;

QuorvNakama::NakamaAuthenticator& Accounts()
{
    return *World::First<QuorvNakama::NakamaAuthenticator>();
}
}

TEST_F(SignIn, TheDeviceIsTheWayInUntilAnotherIsKnown)
{
    Start();
    Connect();
    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::DEVICE);
    EXPECT_EQ(Accounts().GetAuthStatus(), Common::AuthStatus::NONE);
    EXPECT_EQ(Accounts().GetLinkedAuthTypes().LinkedAuthTypesList, std::vector<std::string>{"DEVICE"});
    const std::string deviceAccount = Hub().GetUserId();
    Start(1);
    Connect();
    EXPECT_EQ(Hub().GetUserId(), deviceAccount);

    // An account elsewhere that carries a Facebook identity.
    const auto other = Hub().GetConnection().Client->SignInWithFacebook("token-of-a-friend", true, false);
    Pass(0.5);
    const std::string facebookAccount = other.GetResult().UserId;
    const auto startWith = [this](const char* token)
    {
        Start(1);
        Accounts().SetAuthType(Common::AuthTypes::FACEBOOK);
        Accounts().SetLoginData(Common::AuthTypes::FACEBOOK, token);
    };
    startWith("token-of-a-friend");
    Secrets::Delete("nakama.authToken");
    int calls = 0;
    Accounts().AddListenerOnAuth(Common::AuthTypes::FACEBOOK, &Accounts(), [&] { ++calls; });
    Accounts().AddListenerOnAuth(Common::AuthTypes::APPLE, &Accounts(), [&] { calls += 10; });
    Connect();
    EXPECT_EQ(Hub().GetUserId(), facebookAccount);
    EXPECT_EQ(calls, 1);

    startWith("token-of-a-friend"); // the kept session does without the sign-in
    Tell({"answer", "SignInWithFacebook", "16"});
    Connect();
    EXPECT_EQ(Hub().GetUserId(), facebookAccount);

    // A break in the network must not lead into the other account; a refusal does, and the way is tried again later.
    startWith("token-of-a-friend");
    Secrets::Set("nakama.authToken", "worthless");
    Tell({"answer", "SignInWithFacebook", "fail"});
    Connect();
    EXPECT_FALSE(Hub().IsOnline());
    startWith("token-of-nobody");
    Secrets::Set("nakama.authToken", "worthless");
    Connect();
    EXPECT_EQ(Hub().GetUserId(), deviceAccount);
    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::FACEBOOK);
}
