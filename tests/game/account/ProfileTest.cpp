/*
 * Checks the profile dialogs on a bare canvas, with a fake cloud service in place of a server.
 * Subclasses empty the parts that would need a full layout and expose what a test wants to see.
 * The fake announces itself when its component is created, so a test decides by the moment of
 * adding it whether a dialog finds a service or none.
 */
#include "game/common/ui/PlayerTest.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/menu/leaderboard/ProfileAvatar.h"
#include "game/account/profile/EditProfileDialogController.h"
#include "game/account/profile/ProfileDialogController.h"
#include "game/account/profile/QuitEditingProfileDialogController.h"

#include "engine/interface/ScrollView.h"

namespace
{
using namespace Common;

// Is both the service and its own storage, so a dialog that saves through CloudIOService ends up
// in Saved.
class Juniper : public CloudServiceHandler, ICloudIOService
{
public:
    std::vector<std::string> Saved;

    Task<> Initialize() override { return Task<>::Of(); }
    std::string GetUsername() const override { return "Juniper"; }
    std::string GetUserJoinDate() const override { return "2025-03-14T08:00:00Z"; }
    Task<> SaveDataBySubscriberKeysAsync(std::vector<std::string> keys, bool, bool, bool) override
    {
        // Holds the keys of the latest call, not a sum of them; the finished task makes the save
        // succeed.
        Saved = keys;
        return Task<>::Of();
    }
    void OnCreated() override
    {
        // Adding the component is enough to be found. A dialog opened before that sees no service.
        Instance = this;
        CloudIOService = this;
    }
};

class PlainProfile : public ProfileDialogController
{
public:
    // Tells whether opening got as far as filling the dialog.
    int TimesFilled = 0;
    void SetUpStats() override { ++TimesFilled; }
    void SetUpAvatar() override {}
};

class PlainEditor : public EditProfileDialogController
{
public:
    bool DidSave() const { return _didSave; }
    void OnEditUsernameClick() override {}
    void SetUpAvatar() override {}
    void SetUpAvatarSelection() override {}
};

template <class T>
T& MakeDialog()
{
    Object& object = Object::Create("Dialog");
    object.Add<Canvas>();
    return object.Add<T>();
}
}

REGISTER_COMPONENT(Juniper)
REGISTER_COMPONENT(PlainProfile)
REGISTER_COMPONENT(PlainEditor)

class ProfileTest : public PlayerTest
{
};

TEST_F(ProfileTest, KnowsTheMonthInWhichThePlayerJoined)
{
    // The day isn't needed: "2025-11" gives "11/2025". Without a month to read, the part before
    // the T is shown as it is, and empty stays empty.
    for (const auto& [stored, shown] : std::initializer_list<std::pair<const char*, const char*>>{
             {"2025-03-14T08:00:00Z", "03/2025"}, {"2025-11", "11/2025"}, {"todayT1", "today"}, {"", ""}})
        EXPECT_EQ(ProfileDialogController::GetJoinDate(stored), shown) << stored;
}

TEST_F(ProfileTest, OpensOnlyForAPlayerWhoIsKnown)
{
    // The error is expected here, so it is kept quiet; it is counted all the same.
    Log::SetQuiet(true);
    auto& profile = MakeDialog<PlainProfile>();
    profile.OpenDialog();
    Log::SetQuiet(false);
    EXPECT_FALSE(profile.IsDialogShowing());
    // True stands for missing: no service has been added yet.
    EXPECT_EQ(CountLogged("Missing either CloudServiceHandler [True] or ProgressionHandler [False]."), 1);
    Object::Create("Server").Add<Juniper>();
    profile.OpenDialog();
    EXPECT_TRUE(profile.IsDialogShowing());
    EXPECT_EQ(profile.TimesFilled, 1);
}

TEST_F(ProfileTest, ChangesAreSavedOnTheServer)
{
    auto& editor = MakeDialog<PlainEditor>();
    auto& server = Object::Create("Server").Add<Juniper>();
    editor.OpenDialog();
    editor.ToggleChangeMade(true);
    editor.Save();
    // Saving and closing go on after Save returns, so frames must pass before the checks.
    Step(2);
    EXPECT_EQ(server.Saved, std::vector<std::string>{"STATS"});
    EXPECT_TRUE(editor.DidSave());
    EXPECT_FALSE(editor.IsDialogShowing());
}

TEST_F(ProfileTest, TheQuestionAboutChangesIsAnsweredOnce)
{
    auto& question = MakeDialog<QuitEditingProfileDialogController>();
    Listener& quit = Listener::Make();
    question.OpenDialog();
    question.OnQuitAction = quit.AsAction();
    question.OnQuitClick();
    EXPECT_FALSE(question.IsDialogShowing());
    // The second click meets a question already closed and must not run the action again, so Calls
    // stays 1.
    question.OnQuitClick();
    EXPECT_EQ(quit.Calls, 1);
}
