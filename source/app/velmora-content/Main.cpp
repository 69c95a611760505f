/*
 * Checks the content and prints each mistake as folder, file, line and text. The exit code is 0
 * when there is none, and 1 for mistakes or a missing folder.
 */
#include "engine/core/AssetFolders.h"
#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"
#include "engine/world/Startup.h"

constexpr const char* Usage =
    R"(velmora-content [DIR]     reads all content, the game's own unless another folder is named, and lists every mistake
)";

int main(int count, char** arguments)
{
    Startup::ExplainIfAsked(count, arguments, Usage);
    Startup::FindContent();
    // Replaces only the content folder; the built one found above is kept.
    if (count > 1)
        AssetFolders::Set(arguments[1], AssetFolders::GetBuilt());
    // The folder as it was typed, so the printed paths start the way the user named it.
    const std::string folder = count > 1 ? arguments[1] : "content";
    if (!std::filesystem::is_directory(AssetFolders::GetContent()))
    {
        fmt::print(stderr, "there is no folder {}\n", AssetFolders::GetContent().string());
        return 1;
    }
    Log::SetQuiet(true); // the mistakes are listed once, below
    const auto mistakes = ContentCheck::Run();
    for (const ContentCheck::Mistake& mistake : mistakes)
        fmt::print("{}/{}:{}: {}\n", folder, mistake.File, mistake.Line, mistake.Text);
    if (mistakes.empty())
        fmt::print("No mistake in the content\n");
    return mistakes.empty() ? 0 : 1;
}
