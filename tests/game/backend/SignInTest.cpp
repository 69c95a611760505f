/*
 * Plays sign-in, linking, logout, guest and account-deletion stories against a server, and checks
 * whose account the game ends in and whose progress it shows. Start sets up a game and Connect
 * takes it to the server; login data, secrets and auth types are set between the two, so that the
 * connection finds them. Tell steers how the server answers, SetLevels and Change alter the
 * player's record, and Save followed by Pass gives an upload time to finish. Several tests loop
 * over cases and call ForgetAll at the head of each round, so that no case inherits accounts or
 * copies from the one before.
 */
#include "CloudTest.h"

#include "engine/core/Json.h"
#include "game/backend/KeptCopy.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/shop/purchases/AwaitedOrders.h"
#include "game/title/account/ZQTAccountDeletionDialogController.h"
#include "game/title/cloud/VelmoraTalesMetaData.h"
#include "game/title/cloud/ZQTNakamaDataManager.h"

#include <regex>

namespace
{
using SignIn = CloudTest;

// Asks the world at each call and caches nothing, because tests call Start several times and must
// not carry a reference from one start to the next. The pointer is dereferenced at once, so an
// authenticator has to exist by then.
QuorvNakama::NakamaAuthenticator& Accounts()
{
    return *World::First<QuorvNakama::NakamaAuthenticator>();
}
}

// Supplies the parameter of the TEST_P cases below. Some compare GetParam() with "local" or "real"
// to leave out what can't be played against that server.
ON_EACH_SERVER(SignIn);

TEST_P(SignIn, TheDeviceIsTheWayInUntilAnotherIsKnown)
{
    Start();
    Connect();
    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::DEVICE);
    EXPECT_EQ(Accounts().GetAuthStatus(), Common::AuthStatus::NONE);
    EXPECT_EQ(Accounts().GetLinkedAuthTypes().LinkedAuthTypesList, std::vector<std::string>{"DEVICE"});
    const std::string deviceAccount = Hub().GetUserId();
    // This start gets no device id of its own, unlike later tests that set nakama.deviceId, so the
    // same device account is expected.
    Start(1);
    Connect();
    EXPECT_EQ(Hub().GetUserId(), deviceAccount);

    // An account elsewhere that carries a Facebook identity.
    const auto other = Hub().GetConnection().Client->SignInWithFacebook("token-of-a-friend", true, false);
    // The sign-in was only started above; its result is read after time has passed for the answer.
    Pass(0.5);
    const std::string facebookAccount = other.GetResult().UserId;
    // Both the type and the token have to be set after Start and before Connect, or the connection
    // would not try the Facebook way.
    const auto startWith = [this](const char* token)
    {
        Start(1);
        Accounts().SetAuthType(Common::AuthTypes::FACEBOOK);
        Accounts().SetLoginData(Common::AuthTypes::FACEBOOK, token);
    };
    startWith("token-of-a-friend");
    // With the kept token gone, the connection has to go through the Facebook sign-in, which is
    // what the listeners below count.
    Secrets::Delete("nakama.authToken");
    int calls = 0;
    Accounts().AddListenerOnAuth(Common::AuthTypes::FACEBOOK, &Accounts(), [&] { ++calls; });
    // The two listeners add different amounts to one counter: a sum of 1 means one Facebook call
    // and no Apple call, while 11 would mean that both were told.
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
    // A token that the server won't accept makes the game fall back to the Facebook sign-in, so
    // that the answer set next comes into play.
    Secrets::Set("nakama.authToken", "worthless");
    Tell({"answer", "SignInWithFacebook", "fail"});
    Connect();
    Pass(2); // a lost connection is tried again
    EXPECT_FALSE(Hub().IsOnline());
    startWith("token-of-nobody");
    Secrets::Set("nakama.authToken", "worthless");
    Connect();
    // The id is read from the session itself, since Hub().GetUserId() is expected to be empty for
    // a guest, as AGuestKeepsWhatThePlayerHasAndFindsBack checks.
    EXPECT_EQ(Hub().GetConnection().Session->UserId, deviceAccount);
    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::FACEBOOK);
}

namespace
{
constexpr int Stars = 40; // of the record that each of these tests begins with
}

TEST_P(SignIn, AnIdentityIsLinkedOrLeadsToItsOwnAccountAndBack)
{
    Start();
    Connect();
    Change(Stars);
    int calls = 0;
    Accounts().AddListenerOnAuth(Common::AuthTypes::FACEBOOK, &Accounts(), [&] { ++calls; });
    const std::string own = Hub().GetUserId();
    // An empty token has to be turned down without telling the listener: after this attempt and
    // the good one below, calls is 1.
    EXPECT_FALSE(Succeeds(Accounts().TryLinkFacebook("", true)));
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    EXPECT_EQ(Hub().GetUserId(), own);
    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::FACEBOOK);
    EXPECT_EQ(Accounts().GetAuthStatus(), Common::AuthStatus::NONE);
    EXPECT_EQ(GetNumber(), Stars);
    EXPECT_EQ(calls, 1);

    // A second identity has an account of its own, which is further.
    const auto other = Hub().GetConnection().Client->SignInWithFacebook("ben", true, false);
    Pass(0.5);
    // Makes a record that is further by raising the local game to 9 levels and the number 90,
    // writing it out as JSON, and setting the game back to 2 and 40. The text then goes straight
    // into ben's storage with his own session, because the device is still in ann's account.
    SetLevels(9);
    Change(90);
    const std::string further = Json::Write(Player().GetLocalData());
    SetLevels(2);
    Change(Stars);
    Hub().GetConnection().Client->WriteStorage(other.GetResult(), {{"stats", "metadata", further}}, {});
    Pass(0.5);
    // Ben's identity already has an account, so a successful link here doesn't join it to the
    // current one. The game moves into ben's account and takes the record of 9 and 90 from there.
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
    EXPECT_EQ(Hub().GetUserId(), other.GetResult().UserId);
    EXPECT_EQ(GetLevels(), 9);
    EXPECT_EQ(GetNumber(), 90);

    // Logging out leads back to the account that the device had from the start, though ann is
    // linked to it and ben's was the last in use.
    Await(Accounts().LogOutOfThirdPartyServiceAsync());
    EXPECT_EQ(Hub().GetUserId(), own);
    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::DEVICE);
    EXPECT_EQ(GetNumber(), Stars); // ann's, who is known there: ben's copy stays in his account
}

// Whether ann's account is the device's own, or one that she came to.
TEST_P(SignIn, ANewcomerBeginsHisOwnTaleAndAnnFindsHers)
{
    for (const bool isDevices : {true, false})
    {
        SCOPED_TRACE(isDevices);
        ForgetAll();
        Start();
        Connect();
        // In the second round ann gets an account by a direct sign-in first. TryLinkFacebook then
        // leads her there, while in the first round it links her to the device's own account.
        if (!isDevices)
            Await(Hub().GetConnection().Client->SignInWithFacebook("ann", true, false));
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        const std::string anns = Hub().GetUserId();
        SetLevels(5);
        Change(Stars);
        Await(Accounts().LogOutOfThirdPartyServiceAsync());
        EXPECT_EQ(GetLevels(), 5); // she plays on

        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        EXPECT_NE(Hub().GetUserId(), anns);
        EXPECT_EQ(GetLevels(), 0);
        // Ben's 9 is there to tell the copies apart: when ann comes back she must find her 5,
        // neither his 9 nor the 0 he began with.
        SetLevels(9);
        Await(Accounts().LogOutOfThirdPartyServiceAsync());
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        EXPECT_EQ(Hub().GetUserId(), anns);
        EXPECT_EQ(GetLevels(), 5);
        EXPECT_EQ(GetNumber(), Stars);
    }
}

// A look for the server fails in the same frame. Signed in once more, he still gets what he wins on another device later.
TEST_P(SignIn, WhoIsLetInHasHisOwnGameWhateverElseFails)
{
    Start();
    Connect();
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    SetLevels(9);
    // Takes the record at 9 levels and gives it another CopyName, so that it passes for one
    // written by a different device. The local game then goes back to 5, which is ann's.
    VelmoraTalesMetaData further = Player().GetLocalData();
    further.CopyName = "another device's";
    SetLevels(5);
    Save();
    Pass(1);
    // The listener runs as part of ben's sign-in and puts the hub offline at that moment, so what
    // follows in that frame can't count on the server. Ben must still see 0 levels and not ann's
    // 5.
    Accounts().AddListenerOnAuth(Common::AuthTypes::FACEBOOK, &Accounts(),
                                 [] { Hub().OnlineStatus = Common::CloudServiceHandler::OnlineState::OFFLINE; });
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
    EXPECT_EQ(GetLevels(), 0);

    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
    const QuorvNakama::NakamaGameConnection& connection = Hub().GetConnection();
    Await(connection.Client->WriteStorage(*connection.Session, {{"stats", "metadata", Json::Write(further)}}, {}));
    // Coming back from a pause, with ten seconds to run, has to bring in the record of 9 that was
    // written to his storage behind the game's back.
    Hub().OnPaused(false);
    Pass(10);
    EXPECT_EQ(GetLevels(), 9);
}

// The server has linked ben, and he read that it didn't work.
TEST_P(SignIn, ACopyIsHisWhoseLinkWasOnlyNotAnswered)
{
    // Ann either has an account already or is new to the server. In both rounds she must end
    // outside the account that ben's lost link took.
    for (const bool isAnnKnown : {true, false})
    {
        SCOPED_TRACE(isAnnKnown);
        ForgetAll();
        Start();
        Connect();
        SetLevels(5);
        Change(Stars);
        const std::string bens = Hub().GetUserId();
        if (isAnnKnown)
            Await(Hub().GetConnection().Client->SignInWithFacebook("ann", true, false));
        Tell({"answer", "LinkFacebook", "lost"});
        ASSERT_FALSE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        // The answer is set back before ann's turn; otherwise her link would be reported as failed
        // too.
        Tell({"answer", "LinkFacebook", "ok"});

        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        EXPECT_NE(Hub().GetUserId(), bens);
        // The copy with 5 levels and the number 40 belongs to the account that ben is linked to on
        // the server. Ann begins at 0, and the copy waits until he signs in again and finds both
        // values.
        EXPECT_EQ(GetLevels(), 0);
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        EXPECT_EQ(Hub().GetUserId(), bens);
        EXPECT_EQ(GetLevels(), 5);
        EXPECT_EQ(GetNumber(), Stars);
    }
}

TEST_P(SignIn, ASecondWayInLeadsToTheSameAccount)
{
    Start();
    Connect();
    const std::string own = Hub().GetUserId();
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    // The Apple identity is added to the account that already carries the Facebook one. The user
    // id stays the same, and the account then has both ids filled in.
    EXPECT_TRUE(Succeeds(Accounts().TryLinkApple("ann's apple")));
    EXPECT_EQ(Hub().GetUserId(), own);
    EXPECT_NE(Hub().GetConnection().Account->FacebookId, "");
    EXPECT_NE(Hub().GetConnection().Account->AppleId, "");
}

TEST_P(SignIn, WhoIsKnownToAppleButNotHereIsSavedLikeEverybody)
{
    Start();
    // No account carries this Apple identity. The player must come in through the device as an
    // ordinary player, not as a guest, and the number saved here has to be found at the next
    // start.
    Accounts().SetAuthType(Common::AuthTypes::APPLE);
    Accounts().SetLoginData(Common::AuthTypes::APPLE, "ann's apple");
    Connect();
    EXPECT_FALSE(Accounts().IsGuest());
    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::DEVICE);
    Change(Stars);
    Save();
    Pass(1);
    Start(1);
    Connect();
    EXPECT_EQ(GetNumber(), Stars);
}

// Facebook doesn't answer for one start. The device is let in as a guest, and its copy stays the player's.
TEST_P(SignIn, AGuestKeepsWhatThePlayerHasAndFindsBack)
{
    using enum Common::AuthTypes;
    // Three ways out of being a guest: the login works at the next start, he signs in by hand, or
    // he signs out and falls back to the device's own account.
    for (const std::string wayBack : {"next start", "signed in again", "signed out"})
    {
        SCOPED_TRACE(wayBack);
        ForgetAll();
        Start();
        Connect();
        Change(Stars);
        Save();
        Pass(1);
        const std::string own = Hub().GetUserId();
        const auto other = Hub().GetConnection().Client->SignInWithFacebook("ben", true, false);
        Pass(0.5);
        const std::string players = other.GetResult().UserId;
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        ASSERT_EQ(Hub().GetUserId(), players);
        SetLevels(5);
        // Each stage gets its own number, so that the checks can tell the copies apart: 40 in the
        // device's account, 41 in ben's, then 42 and 43 in the two starts as a guest.
        Change(Stars + 1);
        Save();
        Pass(1);

        for (int start = 0; start < 2; ++start)
        {
            // No login data follows this Start, which plays the part of Facebook not answering.
            // Two rounds show that a guest also keeps his game from one guest start to the next.
            Start();
            Connect();
            EXPECT_TRUE(Accounts().IsGuest());
            EXPECT_EQ(Hub().GetUserId(), "");
            Change(Stars + 2 + start);
            Save();
            Pass(1);
        }
        if (wayBack == "next start")
        {
            Start();
            Accounts().SetLoginData(FACEBOOK, "ben");
            Connect();
        }
        else if (wayBack == "signed in again")
            EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        else
            Await(Accounts().LogOutOfThirdPartyServiceAsync());
        Pass(1);
        EXPECT_FALSE(Accounts().IsGuest());
        // Signing out leads to the device's account and the other two ways to ben's. The number is
        // 43 in each case: what the guest did last wins over the 40 or 41 that the account held.
        EXPECT_EQ(Hub().GetUserId(), wayBack == "signed out" ? own : players);
        EXPECT_EQ(GetNumber(), Stars + 3);
        Save();
        Pass(1);
        Start(1);
        // Only the ways that ended in ben's account need his login for the last look; after
        // signing out, the device alone has to lead there.
        if (wayBack != "signed out")
        {
            Accounts().SetAuthType(FACEBOOK);
            Accounts().SetLoginData(FACEBOOK, "ben");
        }
        Connect();
        EXPECT_EQ(GetNumber(), Stars + 3) << "the server has it";
    }
}

TEST_P(SignIn, ASessionThatTheServerEndedIsReplacedBeforeAnythingIsLost)
{
    if (GetParam() == std::string("local"))
        GTEST_SKIP() << "it never ends one early";
    Start();
    Connect();
    // Two rounds, so that a replaced session is shown to be replaceable again. The numbers saved
    // are 41 and 42, and the start after the loop must find 42.
    for (int restart = 1; restart <= 2; ++restart)
    {
        Tell({"restart"});
        Change(Stars + restart);
        Save();
        Pass(1);
        EXPECT_TRUE(Hub().IsConnectedToAccount());
        Pass(60);
    }
    Start(1);
    Connect();
    EXPECT_EQ(GetNumber(), Stars + 2);
}

TEST_P(SignIn, ARefusedKeyIsSaidOnce)
{
    if (GetParam() == std::string("local"))
        GTEST_SKIP() << "it has no keys";
    for (const char* key : {"VELMORA_BACKEND_HTTPKEY", "VELMORA_BACKEND_SERVERKEY"})
    {
        // Copied into a string before setenv, because the pointer that getenv returns may no
        // longer hold the old value after the variable is changed.
        const std::string right = getenv(key);
        setenv(key, "wrong", 1);
        Start();
        // Cleared after Start, so that only what connecting logs is counted. The hundred seconds
        // leave room for further tries, which must not add a second error.
        Log::Clear();
        Connect();
        Pass(100);
        EXPECT_FALSE(Hub().IsConnectedToAccount());
        EXPECT_EQ(std::ranges::count(Log::GetLines(), Log::Level::Error, &Log::Line::How), 1) << key;
        // Puts the right key back for the next round and the tests after it. The checks above are
        // EXPECTs, which let the test go on to this line even when they fail.
        setenv(key, right.c_str(), 1);
    }
}

TEST_P(SignIn, ADeletedAccountIsGoneAndARefusedDeletionLeavesEverything)
{
    Start();
    Connect();
    Change(Stars);
    Save();
    Pass(1);
    const std::string own = Hub().GetUserId();
    // Marks the deletion as asked for with 1, cancels the pending saves, and waits for the
    // deletion. The status it returns tells how that went: 0 after the refusal below, 2 once the
    // account is gone.
    const auto remove = [&]
    {
        Preferences::SetInteger("AccountDeletionStatus", 1);
        Accounts().SetAuthStatus(Common::AuthStatus::DELETING);
        Hub().CloudIOService->CancelSaveTasks();
        Await(Accounts().DeleteAccount());
        return Preferences::GetInteger("AccountDeletionStatus");
    };
    Tell({"answer", "delete_account", "13"});
    EXPECT_EQ(remove(), 0);
    // After the refusal the game must still be able to save: 41 is written now and found again in
    // the same account at the next start.
    Change(Stars + 1);
    Save();
    Pass(1);
    Start(1);
    Connect();
    EXPECT_EQ(GetNumber(), Stars + 1);
    EXPECT_EQ(Hub().GetUserId(), own);

    Tell({"answer", "delete_account", "ok"});
    EXPECT_EQ(remove(), 2);
    Start(1);
    Connect();
    EXPECT_NE(Hub().GetUserId(), own);
}

// The server did as it was told, and may be out of reach since.
TEST_P(SignIn, ADeletionWhoseAnswerWasLostIsFinishedAsSoonAsThatIsKnown)
{
    const std::string earlier = "the device's own, asked for in an earlier version";
    // Each pair names the account to be deleted and the moment when the game learns that it is
    // gone: within the deletion itself, on a new connection during play, or at the next start.
    for (const auto& [account, end] :
         std::vector<std::pair<std::string, std::string>>{{"the device's own", "at once"},
                                                          {"the device's own", "in the game"},
                                                          {"the device's own", "next start"},
                                                          {earlier, "next start"},
                                                          {"ben's", "at once"},
                                                          {"ben's", "in the game"},
                                                          {"ben's", "next start"}})
    {
        SCOPED_TRACE(account + ", " + end);
        ForgetAll();
        Start();
        Connect();
        // An unrelated player's copy is stored on the device. Finishing the deletion must clear
        // only the deleted player's game and leave this one to be found at the end.
        const Common::CopyOwner another("another-player");
        QuorvNakama::KeptCopy kept;
        kept.SetOwner(another);
        QuorvNakama::KeptCopy::Store(kept);
        if (account == "ben's") // then the device's own is ann's, and stays
        {
            ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
            Await(Accounts().LogOutOfThirdPartyServiceAsync());
            ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        }
        SetLevels(5);
        Save();
        Pass(1);
        const std::string own = Hub().GetUserId();
        const auto effect = Accounts().FindDeletionEffect();
        Await(effect);
        EXPECT_TRUE(effect.GetResult().TakesPlayersAccount);
        // When the device's own account goes, the player begins anew. When ben's goes he doesn't,
        // since the device still has its own account, which ann is linked to.
        EXPECT_EQ(effect.GetResult().BeginsAnew, account != "ben's");
        if (end == "at once")
        {
            // The server deletes the account but its answer doesn't arrive. DeleteAccount has to
            // find that out by itself and end with status 2, so the rest of the round is skipped.
            Tell({"answer", "delete_account", "lost"});
            Accounts().SetAuthStatus(Common::AuthStatus::DELETING);
            Await(Accounts().DeleteAccount());
            EXPECT_EQ(Preferences::GetInteger("AccountDeletionStatus"), 2);
            continue;
        }
        // Builds by hand the state of a game that asked and never heard back: the account is
        // deleted directly at the server, and the user id is left in NakamaDeletionAsked.
        Await(Hub().GetConnection().Client->Call("delete_account", Hub().GetConnection().Session));
        Preferences::SetText("NakamaDeletionAsked", own);
        // The older form of that note is the integer 1 in place of a user id. It is written over
        // the text just set, so the order of these two steps matters.
        if (account == earlier)
            Preferences::SetInteger("NakamaDeletionAsked", 1);
        if (end == "in the game")
        {
            Hub().ConnectAnew();
            Pass(10);
        }
        else
        {
            Start();
            Accounts().SetLoginData(Common::AuthTypes::FACEBOOK, "ben");
            Connect();
        }
        Save();
        Pass(1);
        EXPECT_NE(Hub().GetUserId(), own);
        EXPECT_EQ(GetLevels(), 0);
        EXPECT_TRUE(QuorvNakama::KeptCopy::Find(another)) << "who plays here as well";
    }
}

// He has asked for it a second time, and begun anew, before the game hears what became of the first.
TEST_P(SignIn, ALateAnswerAboutADeletionLeavesTheNextGameAlone)
{
    Start();
    Connect();
    Preferences::SetText("NakamaDeletionAsked", "ben's account, which is gone");
    // Started but not awaited. The delay is set afterwards, so that the look is still under way
    // when the player begins anew below.
    const auto look = Accounts().NakamaAuthenticateAsync(Hub().GetConnection().Client, Common::AuthTypes::DEVICE);
    Tell({"delay", "2"}); // he is let in, and then it gets slow
    Pass(1);
    ZQTAccountDeletionDialogController::StartAfresh();
    // The 2 levels belong to the game begun after the look had started. When the late answer
    // comes, it must not clear them.
    SetLevels(2);
    Await(look);
    EXPECT_EQ(GetLevels(), 2);
}

// The game was still renewing its session, which has ended with the account.
TEST_P(SignIn, WhoDeletesHisAccountWhileTheGameConnectsCanBeginAnew)
{
    Start();
    Connect();
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    Start();
    Accounts().SetLoginData(Common::AuthTypes::FACEBOOK, "ann");
    Tell({"answer", "RefreshSession", "16"});
    // Kept without awaiting it, so that Logout can fall into the middle of the connection: the
    // server is slowed by 1 and only 0.5 passes before it.
    const auto connecting = Hub().Initialize();
    Tell({"delay", "1"});
    Pass(0.5);
    Hub().Logout();
    // The interrupted connection has to run out before the answer is set back and the game is
    // reset; otherwise it could still meddle with the new one.
    Await(connecting);
    Tell({"answer", "RefreshSession", "ok"});
    ZQTAccountDeletionDialogController::StartAfresh();
    Hub().Reset();
    Hub().Initialize();
    Pass(10);
    EXPECT_TRUE(Hub().IsConnectedToAccount());
}

// Whoever asked for a deletion in the old menu was never told how it went, and lost what he played next.
TEST_P(SignIn, WhenAnotherGameHasComeTheOldMenuTakesNoClickAnyMore)
{
    Start();
    const auto& scenes = Object::Create("Scenes").Add<Common::LoadingManager>();
    // Called directly, so the test needs no server. The loading manager is added first, because
    // the check looks at whether it has begun to load.
    World::First<ZQTNakamaDataManager>()->OnDataPulled();
    EXPECT_TRUE(scenes.IsLoading());
}

// Her account is the phone's own, and ann plays on the tablet.
TEST_P(SignIn, AnAccountStaysForOtherDevicesUnlessItIsGoneAlready)
{
    Start();
    Connect();
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    // A copy of the session, since the next Start replaces the connection. With it the account can
    // be deleted later as if from the phone.
    const ServerSession phone = *Hub().GetConnection().Session;
    Start(1);
    Secrets::Set("nakama.deviceId", "the-tablet-of-this-test");
    Connect();
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    for (const bool isGone : {false, true})
    {
        if (isGone)
            Await(Hub().GetConnection().Client->Call("delete_account", phone));
        // While the phone still has the account, deleting on the tablet leaves it standing; once
        // the phone has deleted it, it counts as taken. Beginning anew on the tablet holds in both
        // rounds.
        const auto effect = Accounts().FindDeletionEffect();
        Await(effect);
        EXPECT_EQ(effect.GetResult().TakesPlayersAccount, isGone);
        EXPECT_TRUE(effect.GetResult().BeginsAnew);
    }
    Await(Accounts().DeleteAccount());
    EXPECT_EQ(Preferences::GetInteger("AccountDeletionStatus"), 2);
}

// Ben is new on the tablet, whose own account nobody is linked to, though ann has played there.
TEST_P(SignIn, AnAccountThatNoDeviceOwnsCanBeDeleted)
{
    for (const std::string answer : {"arrives", "is lost at first"})
    {
        SCOPED_TRACE(answer);
        ForgetAll();
        Start();
        Connect();
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        SetLevels(5);
        Save();
        Pass(1);
        // Called twice with the same device id, so the second call returns to the same tablet
        // after the deletion.
        const auto beginOnTablet = [this]
        {
            Start(1);
            Secrets::Set("nakama.deviceId", "the-player-of-the-tablet");
            Connect();
        };
        beginOnTablet();
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        Await(Accounts().LogOutOfThirdPartyServiceAsync());
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        SetLevels(7);
        Save();
        Pass(1);
        const auto effect = Accounts().FindDeletionEffect();
        Await(effect);
        // Unlike ann's account in the test before, ben's was made here by signing in and is no
        // device's own, so the deletion takes it.
        EXPECT_TRUE(effect.GetResult().TakesPlayersAccount);
        EXPECT_TRUE(effect.GetResult().BeginsAnew);

        if (answer == "is lost at first")
        {
            Tell({"answer", "delete_account", "lost"});
            Await(Accounts().DeleteAccount());
            // Status 0 means the deletion is not settled yet. The player can ask again, and the
            // second request, now answered, brings it to 2.
            EXPECT_EQ(Preferences::GetInteger("AccountDeletionStatus"), 0);
            Tell({"answer", "delete_account", "ok"});
        }
        Await(Accounts().DeleteAccount());
        EXPECT_EQ(Preferences::GetInteger("AccountDeletionStatus"), 2);
        ZQTAccountDeletionDialogController::StartAfresh();
        beginOnTablet();
        EXPECT_EQ(GetLevels(), 0); // not what ann left there
        // Ben finds nothing of his 7 levels in his new account, while ann still has the 5 that she
        // saved before the tablet came into play.
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        EXPECT_EQ(GetLevels(), 0);
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        EXPECT_EQ(GetLevels(), 5);
    }
}

// Ben signs in right after it, and the game is killed before his own has come.
TEST_P(SignIn, TheGameAfterADeletionIsAGuestsUntilItsPlayerIsKnown)
{
    Start();
    Connect();
    Await(Accounts().DeleteAccount());
    ZQTAccountDeletionDialogController::StartAfresh();
    Preferences::SetText("NakamaThirdPartyUser", "ben"); // who signs in now, and whose own game isn't here yet
    Start();
    // The copy on the device is still the fresh one made after the deletion. It must not carry
    // ben's name after the restart, because his own game hasn't come yet.
    EXPECT_EQ(Preferences::GetText("COPY_OWNER"), "");
}

// Ann has deleted it on her phone, and begun anew there. Then she opens her tablet, which still has the former game, and an
// order that somebody has yet to approve.
TEST_P(SignIn, ADeletedGameGivesWayToTheNewOneUnlessSheHasPlayedOn)
{
    for (const bool hasPlayedOn : {false, true})
    {
        SCOPED_TRACE(hasPlayedOn);
        ForgetAll();
        const auto begin = [this](int device, const char* login)
        {
            Start(device);
            Object::Create(*Template::Find("boot/purchases"));
            Secrets::Set("nakama.deviceId", "the-device-number-" + std::to_string(device));
            Accounts().SetLoginData(Common::AuthTypes::FACEBOOK, login);
            Connect();
        };
        // Raises the main levels and those of BlockBlast together, so that the checks can show
        // that both parts of the game give way or stay as one.
        const auto win = [this](int levels)
        {
            SetLevels(levels);
            Player().SetLevelsCompleted("BlockBlast", levels);
            Save();
            Pass(1);
        };
        begin(0, "");
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        win(8);
        begin(1, "");
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        EXPECT_EQ(GetLevels(), 8);
        const std::string order = Common::AwaitedOrders::Ask("coins_pouch", "");

        begin(0, "ann");
        Await(Accounts().DeleteAccount());
        ZQTAccountDeletionDialogController::StartAfresh();
        begin(0, "");
        win(2);
        // Device 0 now has ann linked again, with 2 levels, while device 1 still holds the 8 of
        // the deleted game. A plain comparison of levels would wrongly let the 8 win.
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
        begin(1, "");
        if (hasPlayedOn)
            win(9);
        // Device 1 comes first and settles which game holds, device 0 must then agree, and the
        // last round shows that it stays so. All see 2, or 9 if she played on after the deletion.
        for (const int device : {1, 0, 1})
        {
            begin(device, "ann");
            EXPECT_EQ(GetLevels(), hasPlayedOn ? 9 : 2);
            EXPECT_EQ(Player().GetLevelsCompleted("BlockBlast"), hasPlayedOn ? 9 : 2);
            // The order was asked for on device 1 and is expected there only, even when the game
            // it was asked in has given way.
            EXPECT_EQ(Common::AwaitedOrders::HasAsked(order), device == 1);
        }
    }
}

// The guest's own account had it all. His new one doesn't yet, and another device of his saves there first.
TEST_P(SignIn, WhatAGuestBroughtHoldsUntilItHasArrived)
{
    const auto begin = [this](int device)
    {
        Start(device);
        Secrets::Set("nakama.deviceId", "the-device-number-" + std::to_string(device));
        Accounts().SetLoginData(Common::AuthTypes::FACEBOOK, "ann");
        Connect();
    };
    const auto win = [this](int levels)
    {
        SetLevels(levels);
        Save();
        Pass(1);
    };
    begin(0);
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    win(1);

    begin(1);
    win(6);
    // Ann's account can't take the 6 levels at the moment she signs in here, so they exist only on
    // this device when the other one saves its 2.
    Tell({"answer", "WriteStorage", "fail"});
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    Pass(1);
    Tell({"answer", "WriteStorage", "ok"});

    begin(0);
    win(2);
    begin(1);
    Pass(2);
    // The 6 were brought along and never arrived, so they must still hold against the 2 that the
    // account received in between.
    EXPECT_EQ(GetLevels(), 6);
}

// He begins anew where the device's own account is ann's, before the server can be reached.
TEST_P(SignIn, AGuestNeitherReplacesNorDeletesAnothersGame)
{
    Start();
    Connect();
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    SetLevels(3);
    Change(Stars);
    Save();
    Pass(1);
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
    Accounts().SetAuthStatus(Common::AuthStatus::DELETING);
    Await(Accounts().DeleteAccount());
    ZQTAccountDeletionDialogController::StartAfresh();
    Start();
    // Won before Connect, while nobody knows yet whose game this is. Once connected, the device's
    // account shows ann's 3 levels and 40, and the 9 are set aside.
    SetLevels(9);
    Connect();
    EXPECT_EQ(GetLevels(), 3);
    EXPECT_EQ(GetNumber(), Stars);

    EXPECT_EQ(Accounts().GetAuthType(), Common::AuthTypes::DEVICE);
    const auto effect = Accounts().FindDeletionEffect();
    Await(effect);
    // Though the auth type is DEVICE, the account behind the device is ann's. Asking what a
    // deletion would do has to fail until somebody signs in, and the deletion tried next must
    // leave her 3 levels alone.
    EXPECT_THROW(effect.GetResult(), Common::SignInNeeded);
    Accounts().SetAuthStatus(Common::AuthStatus::DELETING);
    Await(Accounts().DeleteAccount());
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ann", true)));
    EXPECT_EQ(GetLevels(), 3);
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true))); // who finds what he has won since
    EXPECT_EQ(GetLevels(), 9);
    // A newcomer gets neither ann's 3 nor ben's 9: the set-aside copy has already gone to ben, who
    // signed in before him.
    EXPECT_TRUE(Succeeds(Accounts().TryLinkFacebook("cid", true)));
    EXPECT_EQ(GetLevels(), 0);
}

TEST_P(SignIn, EachGuestWhoWaitsKeepsWhatHeHas)
{
    Start();
    for (const int levels : {3, 5})
    {
        // Stored without an owner, as a guest's copy is. The second must not replace the first.
        QuorvNakama::KeptCopy copy;
        copy.Integers["levels"] = levels;
        QuorvNakama::KeptCopy::Store(copy);
    }
    for (const int levels : {3, 5})
    {
        // Guests are taken out in the order they were stored, 3 and then 5, and taking removes the
        // copy: the third call finds none.
        const auto copy = QuorvNakama::KeptCopy::TakeGuests();
        ASSERT_TRUE(copy);
        EXPECT_EQ(copy->Integers.at("levels"), levels);
    }
    EXPECT_FALSE(QuorvNakama::KeptCopy::TakeGuests());
}

// Whoever signs in first, and whether he is still in the game or waits while another one plays.
TEST_P(SignIn, ACopyWaitsForItsPlayerThoughTheServerHasForgottenHim)
{
    Start();
    Connect();
    const std::vector<std::pair<std::string, int>> players = {{"ann", 5}, {"ben", 7}, {"cid", 9}};
    for (const auto& [name, levels] : players)
    {
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook(name, true)));
        SetLevels(levels);
        Change(levels);
        Save();
        Pass(1);
    }
    // The server no longer knows any of the accounts, so the levels and numbers checked from here
    // on have to come from the copies on the device.
    ForgetAccounts();
    Start();
    Accounts().SetLoginData(Common::AuthTypes::FACEBOOK, "cid");
    Connect();
    EXPECT_EQ(GetLevels(), 9);
    // A newcomer while cid is still in the game: his 9 must be put aside, not handed on, to be
    // found with the others in the loop below.
    ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("dan", true)));
    EXPECT_EQ(GetLevels(), 0);
    for (const auto& [name, levels] : players)
    {
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook(name, true)));
        EXPECT_EQ(GetLevels(), levels) << name;
        EXPECT_EQ(GetNumber(), levels) << name;
    }
}

namespace
{
// As the game of 2026 kept it, but for what a new player has as well.
constexpr const char* EarlierCopies = R"({ "BEN": {
    "Records": [
        { "Key": "metadata", "Data": "{\"CurrentLevel\":3,\"NumStars\":2,\"NumCoins\":2099,\"NumsLives\":5,\"CompletedTutorials\":\"Level1,Rocket\",\"LinkedAuthTypes\":{\"LinkedAuthTypesList\":[\"DEVICE\",\"FACEBOOK\"]},\"InfiniteLivesEndTime\":\"0\",\"PaidOrders\":[{\"TransactionId\":\"0acffc7f\",\"ProductId\":\"coins_pouch\"}],\"CopyName\":\"70eed993\",\"CopyNumber\":8,\"CopyOwner\":\"BEN\"}" },
        { "Key": "SeasonPass", "Data": "" },
        { "Key": "Race_SaveData", "Data": "{\"Score\":3}" }
    ],
    "OtherProgress": "{\"Modes\":[{\"Name\":\"BlockBlast\",\"LevelsCompleted\":2},{\"Name\":\"Bingo\",\"LevelsCompleted\":5}],\"EventRuns\":{\"EventRunCounts\":[{\"EventID\":\"Race\",\"RunCount\":1}]},\"HeardOpeningStory\":true}",
    "ChangeTime": "01/05/2026 12:01:23", "Version": "694485341a4ba5fe", "AgreedSum": "18444338791941294104" } })";
}

TEST_P(SignIn, WhoWaitedWhileTheGameWasUpdatedFindsEverything)
{
    for (const std::string server : {"stays", "is lost after a start", "gives way to another"})
    {
        if (server == "gives way to another" && GetParam() == std::string("real"))
            continue; // only the one that came with the game leaves its memory there
        SCOPED_TRACE(server);
        ForgetAll();
        Start();
        Connect();
        const auto ben = Hub().GetConnection().Client->SignInWithFacebook("ben", true, false);
        Await(ben);
        // The server makes up ben's id, so the placeholder BEN is replaced by it both as key and
        // as CopyOwner; only then can the copies be matched to his account.
        Preferences::SetText("KEPT_COPIES",
                             std::regex_replace(std::string(EarlierCopies), std::regex("BEN"), ben.GetResult().UserId));
        if (server == "gives way to another")
            MoveToRealServer();
        Start();
        Connect();
        if (server == "is lost after a start")
        {
            // The start before this has already read the old copies, so this case checks that they
            // also outlast a server that forgets the accounts afterwards.
            ForgetAccounts();
            Start();
            Connect();
        }
        ASSERT_TRUE(Succeeds(Accounts().TryLinkFacebook("ben", true)));
        // The record says CurrentLevel 3, which is expected to read as 2 levels won. The coins
        // come from the same record, and the Bingo and BlockBlast levels from OtherProgress.
        EXPECT_EQ(GetLevels(), 2);
        EXPECT_EQ(Player().GetNumCoins(), 2099);
        EXPECT_EQ(Player().GetLevelsCompleted("Bingo"), 5);
        EXPECT_EQ(Player().GetLevelsCompleted("BlockBlast"), 2);
        // Looks only for a piece of the stored text, so that these checks don't depend on how the
        // rest of each entry is written.
        const auto has = [](const std::string& key, const std::string& part)
        { return Preferences::GetText(key).find(part) != std::string::npos; };
        EXPECT_TRUE(has("PAID_ORDERS", "0acffc7f"));
        EXPECT_TRUE(has("ALL_TUTORIALS_COMPLETED", "Rocket"));
        EXPECT_TRUE(has("EVENT_RUN_COUNTS", "Race"));
        EXPECT_TRUE(has("Race_SaveData", "3"));
        EXPECT_FALSE(QuorvNakama::KeptCopy::TakeGuests()) << "nobody else has waited";
    }
}
