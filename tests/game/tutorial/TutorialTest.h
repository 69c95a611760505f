/*
 * Builds the small scene that the tutorial tests share and turns fragments of JSON into tutorials
 * for the manager. Describe puts the fragments together and initializes the manager with them, and
 * Teach then loads the result. Taps pass through the engine's input over several frames, so
 * whatever covers a button can stop them as it would for a player.
 */
#pragma once

#include "WorldTest.h"

#include "engine/core/Json.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "game/tutorial/TutorialManager.h"

// A scene with two buttons, and the tutorials that a test writes down.
class TutorialTest : public WorldTest
{
protected:
    TutorialTest()
    {
        // The screen is 1920 pixels high and shows 16 units, twice this size, which makes 120
        // pixels a unit.
        Object::Create("MainCamera").Add<Camera>().Size = 8;
        _canvas = &Object::Create("Menu");
        _canvas->Add<Canvas>();
        _left = &AddButton("Left", {-300, 0});
        _right = &AddButton("Right", {300, 0});
        Object::Create(*Template::Find("tutorial/manager"));
        Step();
    }

    // The stages of a tutorial named "Lesson", and what else its description and that of all tutorials say.
    bool Teach(const std::string& stages, const std::string& more = "", const std::string& config = "")
    {
        Describe(stages, more, config);
        return GetManager().Load("Lesson", true);
    }
    // The two additions are joined differently: more stands before the stages and has to end with
    // a comma, while config gets its comma here and must not bring one.
    void Describe(const std::string& stages, const std::string& more = "", const std::string& config = "")
    {
        // Starts empty, so that nothing of an earlier description in the same test is left.
        _descriptions = {};
        Json::Problems problems;
        Json::Read(R"({"TutorialConfigData": {"TargetSortingLayer": "UITop")" + (config.empty() ? "" : ", " + config) +
                       R"(}, "Tutorials": [{"Name": "Lesson", "Repeateable": false, )" + more + R"("StageInfos": [)" +
                       stages + "]}]}",
                   _descriptions, &problems);
        // The message is put together only on failure, when there is a first problem to read.
        EXPECT_TRUE(problems.empty()) << problems.front().Text;
        GetManager().Initialize(_descriptions, "Descriptions");
    }

    static TutorialManager& GetManager() { return *TutorialManager::Instance; }
    static bool IsRunning() { return GetManager().IsTutorialRunning; }
    static int GetStage() { return GetManager().GetCurrStageIndex(); }

    // Press and release need a frame of their own to be noticed. A tap takes three frames, which
    // tests with a clock have to count.
    static void Tap(Vector2 pixel)
    {
        Input::Press(pixel);
        Step();
        Input::Release(pixel);
        Step(2);
    }
    static void Tap(const Object& object) { Tap(Picking::CenterOf(object)); }
    static void Tap(const Button& button) { Tap(button.GetObject()); }
    // An object that does not exist counts as not shown.
    static bool IsShown(const char* name)
    {
        const Object* object = World::Find(name);
        return object && Picking::IsShown(*object);
    }

    Ref<Object> _canvas;
    Ref<Button> _left;
    Ref<Button> _right;
    // Shared by both buttons, so a test that wants to know which one was clicked has to tap them
    // one at a time.
    int _clicks = 0;

private:
    Common::TutorialKit::TutorialScriptableObject _descriptions;

    Button& AddButton(const char* name, Vector2 place)
    {
        Object& object = Object::Create(name, _canvas);
        object.Add<Rectangle>().SetAnchoredPosition(place);
        object.Add<Image>();
        auto& button = object.Add<Button>();
        button.OnClick.Add(&button, [this] { ++_clicks; });
        return button;
    }
};
