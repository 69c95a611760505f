// What a player does with a finger and a keyboard, and what the player sees of the interface.

#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "engine/interface/Text.h"
#include "engine/testing/Playtest.h"
#include "engine/world/World.h"
#include "game/tutorial/TutorialManager.h"

namespace
{
using Words = Playtest::Words;
using Failure = Playtest::Failure;

// For callers that can't go on without the object; those that can take its absence ask World::Find
// themselves.
Object& FindObject(const std::string& name)
{
    if (Object* object = World::Find(name))
        return *object;
    throw Failure(fmt::format("there is no active object \"{}\"", name));
}

// Takes two words from the given place on, and both must be there.
Vector2 ReadPoint(const Words& words, std::size_t first)
{
    return {static_cast<float>(Playtest::ToNumber(words[first])),
            static_cast<float>(Playtest::ToNumber(words[first + 1]))};
}

// A tutorial darkens the screen, and passes on what is meant for the button that it shows.
bool IsPassedOn(const Object& object)
{
    return TutorialManager::Instance && TutorialManager::Instance->PassesTapTo(object, Picking::CenterOf(object));
}

// Taps as a player could: an object that is not shown or lies under another fails the script
// instead of being tapped. The one cover that is let through is a tutorial that passes the tap on.
// The point tested there is the same centre that is tapped in the end.
void TapObject(const std::string& name)
{
    const Object& object = FindObject(name);
    if (!Picking::IsShown(object))
        throw Failure(fmt::format("\"{}\" is not shown", name));
    if (const Object* cover = Picking::FindCover(object); cover && !IsPassedOn(object))
        throw Failure(fmt::format("\"{}\" is covered by \"{}\"", name, cover->GetPath()));
    Playtest::Tap(Picking::CenterOf(object));
}

// A single word is a name; otherwise the first two are a point on the screen, which is tapped
// without asking what is there.
void Tap(const Words& words)
{
    if (words.size() == 1)
        TapObject(words[0]);
    else
        Playtest::Tap(ReadPoint(words, 0));
}

// The start is in words 0 and 1, the end in 2 and 3, and the duration in 4.
void Drag(const Words& words)
{
    Playtest::Drag(ReadPoint(words, 0), ReadPoint(words, 2), Playtest::ToNumber(words[4]));
}

// The frame lets the game run with the input before the script's next line looks at it.
void Type(const Words& words)
{
    Input::Type(words[0]);
    Playtest::RunFrames(1);
}

void PressKey(const Words& words)
{
    Input::PressKey(words[0]);
    Playtest::RunFrames(1);
}

// An object that can't be found counts as not shown, so a script can ask about it without failing.
std::string IsShown(const Words& words)
{
    const Object* object = World::Find(words[0]);
    return object && Picking::IsShown(*object) ? "1" : "0";
}

// A text on the object itself is returned even if it is not shown. Only without one are the
// children searched, and there the first shown text counts.
std::string ReadText(const Words& words)
{
    const Object& object = FindObject(words[0]);
    if (const Text* own = object.Get<Text>())
        return own->Content;
    for (const Text* text : object.GetAllInChildren<Text>())
        if (Picking::IsShown(text->GetObject()))
            return text->Content;
    throw Failure(fmt::format("\"{}\" shows no text", words[0]));
}

AT_START(Playtest::AddCommand("tap", "NAME|X [Y]", &Tap) &&
         Playtest::AddCommand("drag", "X1 Y1 X2 Y2 SECONDS", &Drag) && Playtest::AddCommand("type", "TEXT", &Type) &&
         Playtest::AddCommand("key", "NAME", &PressKey) && Playtest::AddExpression("shown", "NAME", &IsShown) &&
         Playtest::AddExpression("text", "NAME", &ReadText));
}
