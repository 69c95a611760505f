#include "engine/interface/Canvas.h"
#include "PlayerTest.h"

#include "game/common/ui/dialogs/BasePopupDialogController.h"

namespace
{
class DialogTest : public PlayerTest
{
protected:
    Common::BasePopupDialogController& Dialog = Make();

    static Common::BasePopupDialogController& Make()
    {
        Object& object = Object::Create("Dialog");
        object.Add<Canvas>();
        return object.Add<Common::BasePopupDialogController>();
    }
};
}

TEST_F(DialogTest, OpenDialogsAreCountedOnce)
{
    auto& other = Make();
    other.OpenDialog();
    Dialog.OpenDialog();
    Dialog.OpenDialog();
    Dialog.HideDialog();
    Dialog.CloseDialog();
    EXPECT_TRUE(Popups.IsPopupOpen());
    other.GetObject().Destroy(); // as when its scene goes
    Step();
    EXPECT_FALSE(Popups.IsPopupOpen());
}

TEST_F(DialogTest, AHiddenDialogLeavesTheMenuToTheNextOne)
{
    bool wasShowing = false;
    Dialog.OnHideDialog.Add(&Dialog, [&] { wasShowing = Dialog.IsDialogShowing(); });
    Dialog.OpenDialog();
    Dialog.HideDialog();
    EXPECT_TRUE(wasShowing);
    EXPECT_FALSE(Menu.IsInputEnabled);
    Dialog.CloseDialog(); // hidden already: nothing changes
    EXPECT_FALSE(Menu.IsInputEnabled);

    wasShowing = false;
    Dialog.OpenDialog();
    Dialog.DestroyDialog(true);
    EXPECT_FALSE(wasShowing);
    EXPECT_TRUE(Menu.IsInputEnabled);
    Step();
    EXPECT_FALSE(Popups.IsPopupOpen());
}
