/*
 * Checks the command line and runs one of two jobs: a contact sheet, drawn anew each time, or
 * texture sheets, skipped while their index is newer than what they are made from. Exceptions from
 * either job end in main as a message and exit code 1; a wrong number of arguments gives 2.
 */
#include "ContactSheet.h"
#include "Picture.h"
#include "SheetWriter.h"

#include <algorithm>
#include <charconv>
#include <iostream>
#include <stdexcept>
#include <string>
#include <string_view>

namespace
{

constexpr std::string_view Usage =
    "velmora-pictures PICTURES OUTPUT SCALE     draws a folder of SVG pictures into texture sheets\n"
    "velmora-pictures --contact PICTURES FILE   shows them all, with their names, on one PNG\n";

double ReadScale(std::string_view text)
{
    double scale = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), scale);
    // The whole text must be a number, so "2x" is refused. The negated range also refuses NaN, for
    // which both comparisons are false.
    if (error != std::errc() || end != text.data() + text.size() || !(scale > 0 && scale <= 4))
        throw std::runtime_error("the scale must be a number up to 4, not " + std::string(text));
    return scale;
}

// Folders count too: they change when a picture is removed. So does this tool.
bool IsUpToDate(const std::filesystem::path& pictures, const std::filesystem::path& index)
{
    if (!std::filesystem::exists(index))
        return false;

    const auto written = std::filesystem::last_write_time(index);
    const auto isNewer = [&](const std::filesystem::path& path)
    { return std::filesystem::last_write_time(path) > written; };
    // The folder is checked by itself because the iterator yields only what lies below it. The
    // default-made iterator in the braces is the end.
    return !isNewer("/proc/self/exe") && !isNewer(pictures) &&
           std::none_of(std::filesystem::recursive_directory_iterator(pictures), {}, isNewer);
}

void Run(const std::vector<std::string>& arguments)
{
    if (arguments[0] == "--contact")
    {
        std::vector<Pictures::Picture> pictures = Pictures::FindPictures(arguments[1]);
        Pictures::DrawPictures(pictures, 1);
        Pictures::WriteContactSheet(pictures, arguments[2]);
        return;
    }

    const double scale = ReadScale(arguments[2]);
    const std::filesystem::path output = arguments[1];
    const std::filesystem::path index = output / "pictures.json";
    if (IsUpToDate(arguments[0], index))
        return;

    // Taken before the first file is looked at, and later stamped on the index. With a run from
    // 10:00:00 to 10:00:20, a picture saved at 10:00:10 is newer than the index, and the next run
    // draws again.
    const auto start = std::filesystem::file_time_type::clock::now();

    std::vector<Pictures::Picture> pictures = Pictures::FindPictures(arguments[0]);
    Pictures::DrawPictures(pictures, scale);
    Pictures::WriteSheets(pictures, scale, output);
    std::filesystem::last_write_time(index, start); // a picture that changed since then may be drawn as it was
}

}

int main(int count, char** values)
{
    // Skips the program's name, so the first argument has index 0.
    const std::vector<std::string> arguments(values + 1, values + count);
    if (arguments.size() != 3)
    {
        std::cerr << Usage;
        return 2;
    }
    try
    {
        Run(arguments);
        return 0;
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
