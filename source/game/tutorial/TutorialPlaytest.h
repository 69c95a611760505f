#pragma once

namespace Common::TutorialKit
{
// A player for playtests who does what a tutorial asks: what its hand shows, or else a tap.
class TutorialPupil
{
public:
    static bool IsAsked(); // a stage waits for the player
    static void Obey();
};
}
