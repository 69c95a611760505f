/*
 * Gives tests a fresh player, a popup manager and a menu, with helpers to make dialogs from
 * templates and press their buttons. Listener counts the calls a dialog makes to its caller.
 */
#pragma once

#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Button.h"
#include "engine/world/Template.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/popups/PopupManager.h"

// A new player on a menu without pages. Dialogs come from the game's content.
class PlayerTest : public WorldTest
{
protected:
    Common::PopupManager& Popups;
    Common::MainMenuInputController& Menu;

    PlayerTest()
        : Popups(Object::Create("Popups").Add<Common::PopupManager>()),
          Menu(Object::Create("Menu").Add<Common::MainMenuInputController>())
    {
        // Must come before the progression is created, or the player would start with what an
        // earlier test saved.
        Preferences::DeleteAll();
        Object::Create(*Template::Find("boot/progression"));
    }

    static Common::ProgressionHandler& Player() { return *Common::ProgressionHandler::Instance(); }

    // The template must exist and have a T on its root. One frame passes before the component is
    // returned.
    template <class T>
    static T& Make(const std::string& name)
    {
        T& component = *Object::Create(*Template::Find(name)).Get<T>();
        Step();
        return component;
    }
    // As a finger would, if the button may be used.
    static void Click(const Component& dialog, const std::string& button)
    {
        Button* found = nullptr;
        for (Button* candidate : dialog.GetObject().GetAllInChildren<Button>())
            if (candidate->GetObject().Name == button)
                found = candidate;
        // This leaves only Click, not the test that called it, which goes on after the failure.
        ASSERT_TRUE(found) << button;
        found->Click();
    }
};

// Stands for whoever listens to a dialog.
class Listener : public Component
{
public:
    int Calls = 0;
    void Call() { ++Calls; }

    static Listener& Make() { return Object::Create("Listener").Add<Listener>(); }
    Action<> AsAction()
    {
        // The action calls this very listener, so Calls shows how often it was run.
        Action<> action;
        action.Add(this, &Listener::Call);
        return action;
    }
};
