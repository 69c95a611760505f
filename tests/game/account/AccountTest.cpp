/*
 * Drives the rename dialog, a leaderboard row, rank suffixes and blocked-word variations as plain
 * calls. The dialog and the row are built from their layouts by Make and read back through texts
 * found by object name, so the tests judge what a player would see. The rename test carries one
 * dialog from typing through a refused name to an accepted one, so its steps build on each other.
 */
#include "game/common/ui/PlayerTest.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "game/common/cloud/ILeaderboardService.h"
#include "game/account/dialogs/ChangeNameDialogController.h"
#include "game/account/dialogs/ProfanityValidator.h"
#include "game/menu/leaderboard/GlobalLeaderboardEntry.h"

namespace
{
using namespace Common;

class AccountTest : public PlayerTest
{
protected:
    template <class T>
    static T& Part(const Component& whole, const std::string& name)
    {
        // Has to reach inactive objects too, or Read could never answer "hidden".
        const std::vector<T*> all = whole.GetObject().GetAllInChildren<T>(true);
        // The name must belong to a T below whole, since the iterator is dereferenced at once. Of
        // several with one name, the first is taken.
        return **std::ranges::find(all, name, [](const T* part) { return part->GetObject().Name; });
    }
    static std::string Read(const Component& whole, const char* label)
    {
        const Text& text = Part<Text>(whole, label);
        // The content left in an inactive text doesn't count, so a case can expect absence just as
        // it expects words.
        return text.GetObject().IsActive() ? text.Content : "hidden";
    }
};
}

TEST_F(AccountTest, ANameIsJudgedWhileItIsTyped)
{
    Object::Create("Validator").Add<ProfanityValidator>();
    auto& dialog = Make<ChangeNameDialogController>("account/change_name");
    std::string asked;
    CloudServiceHandler::StatusCode answer = CloudServiceHandler::StatusCode::FAIL;
    // Captures answer by reference, so setting it later decides what the next Confirm is told.
    const auto change = [&](std::string name)
    {
        asked = name;
        return Task<CloudServiceHandler::StatusCode>::Of(answer);
    };
    dialog.OnOpen(ChangeNameDialogController::ChangeNameDialogContext::CHANGE_NAME, change, "Juniper", false);
    InputField& field = *dialog.GetObject().GetInChildren<InputField>(true);
    const Button& submit = Part<Button>(dialog, "ChangeButton");

    struct Case
    {
        const char* Typed;
        const char* Status;
    };
    // "Ann" has 3 characters. "Juniper " equals the present name once its space is cut. Case and
    // inner spaces don't hide a blocked word, yet "Shelly" may contain one as part of a longer
    // name.
    for (const auto& [typed, status] : std::initializer_list<Case>{{"Ann", "Name must between 5 and 18 characters"},
                                                                   {"Juniper ", "That is your name already"},
                                                                   {"What The HELL", "Sorry this name is not accepted"},
                                                                   {"F u C k it", "Sorry this name is not accepted"},
                                                                   {"Shelly", ""},
                                                                   {"Ann of ", ""}})
    {
        field.Set(typed);
        EXPECT_EQ(Read(dialog, "Status"), status) << typed;
        EXPECT_EQ(submit.IsInteractable, std::string(status).empty()) << typed;
    }
    EXPECT_EQ(field.Content, "Ann of "); // another word may follow
    field.LeaveFocus();
    EXPECT_EQ(field.Content, "Ann of");

    dialog.Confirm();
    // The answer comes back through a task, so the dialog needs frames to show it.
    Step(2);
    EXPECT_EQ(asked, "Ann of");
    EXPECT_EQ(Read(dialog, "Status"), "Username is taken");
    EXPECT_FALSE(submit.IsInteractable);
    answer = CloudServiceHandler::StatusCode::SUCCESS;
    dialog.Confirm();
    Step(2);
    EXPECT_FALSE(dialog.IsDialogShowing());
}

TEST_F(AccountTest, ARowShowsItsPlaceAndWhoseItIs)
{
    auto& row = Make<GlobalLeaderboardEntry>("leaderboard/entry");
    struct Case
    {
        LeaderboardInfo Info;
        const char* Rank;
        const char* Score;
    };
    // Place 2 leaves the number text hidden, while 7 shows it. Both texts stop at 99999, so 150000
    // and 123456 read "99999+". Place 0 counts as unknown and hides even a score of 5.
    const std::initializer_list<Case> cases = {{{"2", "<b>Ann", "a", "70"}, "hidden", "70"},
                                               {{"7", "Ann", "a", "150000"}, "7", "99999+"},
                                               {{"123456", "Ann", "a", "5"}, "99999+", "5"},
                                               {{"0", "Ann", "a", "5"}, "?", "????"}};
    for (const auto& [info, rank, score] : cases)
    {
        row.SetEntry(info, "", {}, false, {});
        EXPECT_EQ(Read(row, "Rank"), rank);
        EXPECT_EQ(Read(row, "Score"), score);
        EXPECT_EQ(Read(row, "Username").find("<b>"), std::string::npos); // it is shown, not obeyed
    }
}

TEST(RankTags, TeensAreLikeNoOthers)
{
    // 111 and 113 end like 11 and 13 and take "th"; 102 and 1003 go by their last digit alone.
    const std::map<int, std::string> tags = {{1, "st"},   {2, "nd"},   {3, "rd"},   {4, "th"},
                                             {11, "th"},  {12, "th"},  {13, "th"},  {21, "st"},
                                             {102, "nd"}, {111, "th"}, {113, "th"}, {1003, "rd"}};
    for (const auto& [rank, tag] : tags)
        EXPECT_EQ(RankTagCodex::GetTag(rank), tag) << rank;
}

TEST(BlockedWords, AWordIsWrittenInAllItsWays)
{
    BlockedWordsData data;
    data.SwappableCharacters = {{"a", {"4", "@"}}, {"a", {"x"}}};
    // The word itself comes first. With two entries for one letter, each variation of the first
    // entry comes twice and "x" appears nowhere; order and repeats are part of the expectation.
    EXPECT_EQ(data.GetWordsWithVariations({"ab"}), (std::vector<std::string>{"ab", "4b", "4b", "@b", "@b"}));
}
