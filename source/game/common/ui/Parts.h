#pragma once

#include <string>

class Button;
class Component;
class Object;
class Text;

// For the parts of a display, each of which a layout may leave out.
namespace Common
{
void Show(Object* part, bool shown);
void Show(Component* part, bool shown); // its whole object
// The nearest one there is to that place; the others are hidden.
void ShowOnlyChild(Object* parent, int index);
// Smaller, when the row or column of its children is longer than it.
void ShrinkToFit(Object& list);
void Write(Text* label, std::string content);
void Write(Text* label, int number); // 1,000
// One that can't be used is pale, if it has a CanvasGroup.
void SetUsable(Button* button, bool usable);
}
