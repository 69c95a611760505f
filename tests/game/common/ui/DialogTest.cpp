#include "engine/interface/Canvas.h"
#include "PlayerTest.h"

#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/ui/dialogs/InternetConnectionLostDialogController.h"

namespace
{
class DialogTest : public PlayerTest
{
protected:
    // Made after the PlayerTest part is complete, so the popup manager and the menu are there
    // before the first dialog.
    Common::BasePopupDialogController& Dialog = MakePlain();

    static Common::BasePopupDialogController& MakePlain()
    {
        Object& object = Object::Create("Dialog");
        object.Add<Canvas>();
        return object.Add<Common::BasePopupDialogController>();
    }
};
}

TEST_F(DialogTest, OpenDialogsAreCountedOnce)
{
    auto& other = MakePlain();
    other.OpenDialog();
    // Dialog may count for one at most. Were Hide and Close each to take one off, the first check
    // would fail; were the second Open to add one, the last would.
    Dialog.OpenDialog();
    Dialog.OpenDialog();
    Dialog.HideDialog();
    Dialog.CloseDialog();
    EXPECT_TRUE(Popups.IsPopupOpen());
    other.GetObject().Destroy(); // as when its scene goes
    Step();
    EXPECT_FALSE(Popups.IsPopupOpen());
}

TEST_F(DialogTest, TheMenuAnswersWhileNoDialogShows)
{
    const auto answers = [this]
    {
        // The menu is given a frame to notice the change before it is asked.
        Step();
        return Menu.IsInputEnabled;
    };
    bool wasShowing = false;
    // Runs inside the hiding itself, when the dialog must still say that it shows.
    Dialog.OnHideDialog.Add(&Dialog, [&] { wasShowing = Dialog.IsDialogShowing(); });
    Dialog.OpenDialog();
    Dialog.HideDialog();
    EXPECT_TRUE(wasShowing);
    EXPECT_TRUE(answers());

    auto& other = MakePlain();
    other.OpenDialog();
    Dialog.CloseDialog(); // hidden already: nothing changes
    EXPECT_FALSE(answers());
    other.GetObject().Destroy(); // as when its scene goes
    Step();
    EXPECT_TRUE(answers());

    wasShowing = false;
    Dialog.OpenDialog();
    EXPECT_FALSE(answers());
    // The flag stays false: destroying must not tell listeners of a hiding while the dialog still
    // shows.
    Dialog.DestroyDialog();
    EXPECT_FALSE(wasShowing);
    EXPECT_TRUE(answers());
    Step();
    EXPECT_FALSE(Popups.IsPopupOpen());
}

namespace
{
// Takes the place of Instance when created and only remembers who asked for the search to stop.
class SearchingServer : public Common::CloudServiceHandler
{
public:
    Ref<Referable> Stopped;

    Task<> Initialize() override { return Task<>::Of(); }
    void StopConnectionCheck(Ref<Referable> source, std::function<void()>, bool) override { Stopped = source; }
    void OnCreated() override { Instance = this; }
};
}
REGISTER_COMPONENT(SearchingServer)

TEST_F(DialogTest, ClosingTheLostConnectionEndsTheSearchForIt)
{
    auto& server = Object::Create("Server").Add<SearchingServer>();
    auto& dialog = Make<Common::InternetConnectionLostDialogController>("dialogs/connection_lost");
    // The menu is passed as the source, and the same source must come back when the search is
    // stopped.
    dialog.OpenDialog(&Menu);
    EXPECT_FALSE(server.Stopped);
    Click(dialog, "OkButton");
    EXPECT_TRUE(server.Stopped == &Menu);
    EXPECT_FALSE(dialog.IsDialogShowing());
}
