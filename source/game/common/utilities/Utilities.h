#pragma once

#include "engine/core/Log.h"
#include "engine/core/Vector.h"
#include "engine/drawing/Color.h"

#include <fmt/ranges.h>
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace Json
{
class Tree;
}

class Canvas;
class Object;
class Rectangle;
class Texture;

// Small helpers that belong nowhere else.
class Utilities
{
public:
    static double SystemTimeInMilliseconds(); // since 1970

    // What the main camera sees, in units, and how far the screen is from the size that everything is drawn for.
    static float WorldWidth();
    static float WorldHeight();
    static float XScale();
    static float YScale();

    static float EaseIn(float t) { return t * t * t; }
    static float EaseOut(float t) { return 1 - EaseIn(1 - t); }
    static Vector2 Rotate(Vector2 v, float degrees) { return Rotated(v, degrees); }

    // The first touch, whatever the button.
    static Vector2 MousePosition(); // (0, 0) when nothing touches
    static bool MouseDown(int mouseButtonNumber = 0);
    static bool MouseUp(int mouseButtonNumber = 0);
    static bool MouseNone();

    static Canvas* GetCanvas(const Object& object); // the nearest one around it
    static void SetLayer(Object& object, int layer, bool applyToChildren = false);
    static void DestroyAllChildren(Object& parent);
    // Where the pivot of one rectangle lies, as another sees it.
    static Vector2 SwitchToRectTransform(const Rectangle& from, const Rectangle& to);
    static Texture CreateTexture(int width, int height, const Color& color);

    static char CharToLower(char letter) { return letter >= 'A' && letter <= 'Z' ? letter + ('a' - 'A') : letter; }
    static char CharToUpper(char letter) { return letter >= 'a' && letter <= 'z' ? letter - ('a' - 'A') : letter; }
    static std::string ToLower(std::string text);
    static std::string ToUpper(std::string text);
    static std::string CalculateMD5Hash(const std::string& input); // 32 lower-case digits
    // Lines of fields, without quoting; a last line feed begins one more line.
    static std::vector<std::vector<std::string>> ParseCSVFile(const std::string& fileContents, char delimiter = ',');

    // Compact; with escapes, ready to stand inside a JSON text itself.
    static std::string ConvertToJsonString(const Json::Tree& data, bool addQuoteEscapes = false);

    // The first file of that name, without its extension; subfolders come after the folder's own files.
    static std::optional<std::string> FindFile(const std::string& fileName, const std::string& directory);
    // Those that match a pattern like "*.json", the nearest folders first.
    static std::vector<std::string> GetFilesRecursively(const std::string& path, const std::string& searchPattern);

    static int GCD(int a, int b); // 1 when either is below 1

    template <class T, class Function>
    static auto Map(const std::vector<T>& list, Function func)
    {
        std::vector<std::decay_t<std::invoke_result_t<Function, const T&>>> mapped;
        mapped.reserve(list.size());
        for (const T& item : list)
            mapped.push_back(func(item));
        return mapped;
    }
    // Takes out what the function says yes to.
    template <class T, class Function>
    static void Filter(std::vector<T>& list, Function func)
    {
        for (std::size_t place = list.size(); place-- > 0;)
            if (func(list[place]))
                list.erase(list.begin() + static_cast<std::ptrdiff_t>(place));
    }
    template <class T>
    static void SwapValue(T& value1, T& value2)
    {
        std::swap(value1, value2);
    }
    // Whether both hold the same items, in any order. What was matched is gone from both.
    template <class T>
    static bool CompareLists(std::vector<T>& list1, std::vector<T>& list2)
    {
        if (list1.size() != list2.size())
            return false;
        while (!list1.empty())
        {
            const auto match = std::ranges::find(list2, list1.back());
            if (match == list2.end())
                return false;
            list2.erase(match);
            list1.pop_back();
        }
        return true;
    }
    template <class T>
    static void PrintList(const std::vector<T>& list)
    {
        Log::Info("{}", fmt::join(list, ", "));
    }
};
