/*
 * Checks where tutorial elements stand on the screen and when they can be seen. A test writes one
 * stage as JSON, passes it to Teach, and finds what the stage made by the target's name plus an
 * ending, such as Left_Highlight. Positions are read straight after that, or after some frames
 * where movement matters. The last test calls a graphic's stage events itself, in the order in
 * which they let the popup through.
 */
#include "TutorialTest.h"

#include "engine/drawing/SpriteRenderer.h"
#include "game/tutorial/TutorialArrow.h"
#include "game/tutorial/TutorialGesture.h"
#include "game/tutorial/TutorialGraphic.h"
#include "game/tutorial/TutorialHighlight.h"

using namespace Common::TutorialKit;

namespace
{
// Ends in a comma, so another member has to follow it. No test here gives the stage a reason to
// end, so its elements stay to be measured.
const std::string Lasting = R"("TriggerNextStageAction": {"TriggerType": "MANUAL"}, )";

Vector2 PlaceOf(const char* name)
{
    return World::Find(name)->GetPosition();
}
}

TEST_F(TutorialTest, AHighlightCoversItsTargetInTheInterfaceAndOnTheBoard)
{
    auto& tile = Object::Create("Tile_0_0").Add<SpriteRenderer>();
    tile.Size = {1, 1};
    tile.GetObject().SetPosition({2, 3});
    _left->GetObject().SetLocalRotation(30);
    Teach("{" + Lasting + R"("HighlightInfos": [{"TargetName": "Left", "Padding": 10}, {"TargetName": "Tile_0_0"}]})");

    const Object& overLeft = *World::Find("Left_Highlight");
    EXPECT_EQ(overLeft.GetPosition(), Vector2(-300, 0));
    // The button is 100 wide, so a padding of 10 is shared by both sides, 5 on each.
    EXPECT_EQ(overLeft.GetRectangle()->GetSize(), Vector2(110, 110));
    EXPECT_FLOAT_EQ(overLeft.GetRotation(), 30);
    const Object& overTile = *World::Find("Tile_0_0_Highlight");
    EXPECT_EQ(overTile.GetPosition(), Vector2(240, 360)); // 120 pixels are one unit
    EXPECT_EQ(overTile.GetRectangle()->GetSize(), Vector2(120, 120));
}

TEST_F(TutorialTest, ElementsStandBesideTheirTargetAndPopupsStayOnTheScreen)
{
    _left->GetObject().GetRectangle()->SetAnchoredPosition({-300, 900});
    Teach("{" + Lasting + R"("ArrowInfos": [{"TargetName": "Left", "TargetSide": "Right", "Spacing": 10}],
        "PopupInfos": [{"TargetName": "Left", "TargetSide": "Above", "Text": "Up"},
                       {"TargetName": "Right", "TargetSide": "Below", "Spacing": 20, "Text": "Down"}]})");
    // Half the button is 50, the spacing 10, and the arrow's centre lies 90 further on, at -150.
    EXPECT_EQ(PlaceOf("Left_Arrow"), Vector2(-300 + 50 + 10 + 90, 900));
    EXPECT_FLOAT_EQ(World::Find("Left_Arrow")->GetLocalRotation(), 180);
    // Above the button the centre would be 900 + 50 + 87.5 = 1037.5, past the upper edge at 960,
    // so the popup is moved down until it fits.
    EXPECT_EQ(PlaceOf("Left_Popup"), Vector2(0, 960 - 87.5f));
    EXPECT_EQ(PlaceOf("Right_Popup"), Vector2(0, -50 - 20 - 87.5f));
}

TEST_F(TutorialTest, AHandSlidesToItsDestinationVanishesAndBeginsAnew)
{
    // Travels 600 pixels in 60 frames, 10 in each, then is hidden for 30 more, so a round takes 90
    // frames.
    Teach("{" + Lasting + R"("GestureInfos": [{"TargetName": "Left", "DestinationName": "Right", "Side": "Below",
        "AnimationType": "LINEAR_MOVEMENT", "Duration": 1, "HideTime": 0.5}]})");
    const Object& hand = *World::Find("Left_Gesture");
    const auto isVisible = [&] { return hand.GetInChildren<Image>() != nullptr; };
    EXPECT_EQ(hand.GetPosition(), Vector2(-300, 0));
    Step(30);
    EXPECT_NEAR(hand.GetPosition().X, 0, 11);
    Step(40);
    EXPECT_FALSE(isVisible());
    Step(30);
    EXPECT_TRUE(isVisible());
    // Frame 100 is the tenth of the second round, near -200.
    EXPECT_LT(hand.GetPosition().X, -150);
}

TEST_F(TutorialTest, AGraphicMayHoldBackWhatTheStageShows)
{
    Object& character = Object::Create("Character", _canvas);
    character.Add<Rectangle>();
    auto& graphic = character.Add<TutorialGraphic>();
    TutorialGraphicScriptableObject config;
    using Toggle = TutorialGraphicToggleData;
    config.ToggleData = {
        {.ToggleStatus = Toggle::ToggleState::SHOW, .AnimationBehavior = Toggle::AnimationBehaviorType::SHOW_STAGE},
        {.ToggleStatus = Toggle::ToggleState::HIDE, .StageTrigger = Toggle::StageTriggers::ON_END}};
    graphic.SetUp(&config, {});
    // A popup without a target has an empty name before its ending, hence _Popup.
    Teach("{" + Lasting +
          R"("WaitForGraphicAnimations": true, "PopupInfos": [{"TargetSide": "Free", "Text": "Hello"}]})");
    graphic.OnTutorialBegin();
    EXPECT_FALSE(character.IsActive());
    graphic.ShowStage(); // not its turn yet
    EXPECT_FALSE(IsShown("_Popup"));
    // From here on the same ShowStage call that did nothing before brings up the popup.
    graphic.OnNextStageStart();
    EXPECT_TRUE(character.IsActive());
    graphic.ShowStage();
    EXPECT_TRUE(IsShown("_Popup"));
    graphic.OnCurrStageEnd();
    EXPECT_FALSE(character.IsActive());
}
