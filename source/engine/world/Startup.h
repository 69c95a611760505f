#pragma once

// What every program of the game does first.
class Startup
{
public:
    // Whoever asks with --help or -h gets the usage, and the program ends here.
    static void ExplainIfAsked(int count, char** words, std::string_view usage);
    // content/ and assets/ stand beside the folder of the program, which ends here when nothing was built there.
    static void FindContent();
    // The first of content/tables/scenes.json: { "Scenes": ["Start", "Menu"] }. It stands after the next frame.
    static void OpenFirstScene();
};
