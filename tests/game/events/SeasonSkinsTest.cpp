/*
 * Checks which picture a SeasonPassIdleSkinSkinner puts on an Image, which way it faces and how
 * high it sits. The season names the skins with their places and directions, and SkinCatalogue
 * answers for their pictures. Each case builds a new object, gives its skinner a place and reads
 * the result from the image, the scale and the position.
 */
#include "EventsTest.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/events/rewards/BaseEventRewardIcon.h"
#include "game/events/season/IdleSkinDataFetcher.h"
#include "game/events/season/SeasonPassIdleSkinners.h"

namespace
{
using namespace Common;

// A companion game with a close-up of everyone but the statue.
class SkinCatalogue : public IdleSkinDataFetcher
{
public:
    bool HasCloseupIcon(const EventRewardParameter& skin) const override { return skin.IdleSkinName != "Statue"; }
    // The close-up and the full picture have different names, so the test can tell which one was
    // chosen.
    Asset<Picture> GetCloseupIcon(const EventRewardParameter&) const override { return Asset<Picture>("ui/character"); }
    Asset<Picture> GetFullIcon(const EventRewardParameter&) const override
    {
        return Asset<Picture>("ui/character_idle");
    }
    std::string GetBusinessName(const EventRewardParameter& skin) const override { return skin.IdleBusinessName; }
    std::string GetSkinName(const EventRewardParameter& skin) const override { return skin.IdleSkinName; }
    int GetSkinPoints(const EventRewardParameter&) const override { return 5; }
};

class SeasonSkinsTest : public EventsTest
{
};
}

REGISTER_COMPONENT(SkinCatalogue)

TEST_F(SeasonSkinsTest, TheSkinsOfASeasonLookAtTheMiddleOfTheScreen)
{
    Files.WriteText("Season", R"({ "_eventDataType": "SeasonPassEventScriptableObject", "_startingDate": "01/2030",
        "_startingTimeUTC": "12:00 AM", "_gameMode": "Match3", "_eventGoal": "RedGems",
        "_eventSteps": [{ "_stepGoal": 9, "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 1 }] }],
        "_idleSkins": [
          { "IdleSkinName": "Fox", "FullIconDirection": "RIGHT", "CloseupIconDirection": "LEFT",
            "SkinLocations": ["STARTING_DIALOG_LEFT", "STARTING_DIALOG_RIGHT", "ICON"] },
          { "IdleSkinName": "Statue", "FullIconDirection": "STATIC", "CloseupIconDirection": "DO_NOT_USE_CLOSEUP",
            "SkinLocations": ["EVENT_DIALOG_RIGHT", "STARTING_DIALOG_CENTER"] }] })");
    Start();
    Visit();
    Object::Create("Catalogue").Add<SkinCatalogue>();

    struct Case
    {
        const char* Place;
        const char* Picture; // "" when nothing is there
        float Way;
        float Height;
    };
    // Way is the horizontal scale, and -1 mirrors the picture. The Fox's full picture looks right:
    // on the left side it stays as it is, on the right side it is turned. Its close-up looks left
    // and is turned for the icon. The Statue is STATIC and isn't turned even on the right. Only
    // EVENT_DIALOG_RIGHT is moved by the 30 that each skinner is given.
    for (const auto& [place, picture, way, height] :
         std::initializer_list<Case>{{"STARTING_DIALOG_LEFT", "ui/character_idle", 1, 0},
                                     {"STARTING_DIALOG_RIGHT", "ui/character_idle", -1, 0},
                                     {"ICON", "ui/character", -1, 0},
                                     {"EVENT_DIALOG_RIGHT", "ui/character_idle", 1, 30},
                                     {"STARTING_DIALOG_CENTER", "ui/character_idle", 1, 0},
                                     {"HEADER", "", 1, 0}})
    {
        SCOPED_TRACE(place);
        Object& object = Object::Create("Place");
        object.Add<Rectangle>();
        auto& image = object.Add<Image>();
        auto& skinner = object.Add<SeasonPassIdleSkinSkinner>();
        ASSERT_TRUE(
            Json::Read(fmt::format(R"({{ "_skinLocation": "{}", "_fullIconPosYAdjustment": 30 }})", place), skinner));
        // The skinner was added before its place was read, so it is switched off and on to start
        // over with that place.
        object.SetActive(false);
        object.SetActive(true);
        Step();
        EXPECT_EQ(image.IsEnabled() ? image.Sprite.GetName() : "", picture);
        EXPECT_EQ(object.GetLocalScale().X, way);
        EXPECT_EQ(object.GetRectangle()->GetAnchoredPosition().Y, height);
    }
}
