/*
 * Sets up a bare playfield for tests: Build empties the world, puts in a camera and the playfield
 * template and loads a level, and Run then steps the bubbles and the world in place of the game
 * mode. Tests name bubbles by cell, shoot along a predicted path and look at the cells afterwards.
 * What a test holds from one Build doesn't outlast the next, so bubbles must be looked up again.
 */
#pragma once

#include "WorldTest.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Template.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/board/ShotPath.h"

// A playfield as the game has it, stepped without the mode around it.
class BubbleBoardTest : public WorldTest
{
protected:
    ~BubbleBoardTest() override
    {
        // An error in the log fails the test even if its own checks held, unless the text says
        // that something can't be played.
        for (const Log::Line& line : Log::GetLines())
            EXPECT_TRUE(line.How != Log::Level::Error || line.Text.find("can't be played") != std::string::npos)
                << line.Text;
    }

    using Controller = BubblePop::BubbleController;
    using Level = BubblePop::LevelController;
    using Bubble = BubblePop::BubbleObject;

    static constexpr float ShootSpeed = 40;

    Controller* Bubbles = nullptr;
    float FrameTime = 1.0f / 60;

    // Starts afresh, so that a test may try many boards.
    void Build(BubblePop::LevelConfigFile level, int number = 1)
    {
        World::Clear();
        Object& eye = Object::Create("MainCamera");
        eye.SetPosition({0, 8});
        // Follows height over width: a screen twice as tall as wide gives 12.
        eye.Add<Camera>().Size = 6 * Screen::GetSize().Y / Screen::GetSize().X;
        Object& playfield = Object::Create(*Template::Find("bubblepop/playfield"));
        Bubbles = playfield.Get<Controller>();
        Level::CurrentLevelControllerObj->ClampCeilingToTop();
        Bubbles->Initialize();
        Level::LoadLevel(level, number);
        Bubbles->RefreshSiblings();
    }
    // As the mode does each frame.
    void Run(int frames)
    {
        for (int frame = 0; frame < frames; ++frame)
        {
            Bubbles->UpdateBubbles(FrameTime);
            World::Frame(FrameTime);
        }
    }
    // Frames until everything rests; fails after ten seconds.
    int Settle()
    {
        int frames = 0;
        // The bubbles and the level rest separately, as a freed hatchling may still be flying off
        // after the last bubble. A board at rest gives 0 and isn't stepped.
        while (frames < 600 && (!Bubbles->IsStable() || !Level::IsStable()))
        {
            Run(1);
            ++frames;
        }
        EXPECT_LT(frames, 600) << "the board never rests";
        return frames;
    }
    static Ref<Bubble> Shoot(int colour, const BubblePop::ShotPath& path)
    {
        return Controller::ShootNewBubble(path.Corners.front(), colour, path.Corners, ShootSpeed);
    }
    static Bubble* At(int x, int y)
    {
        // Compares local positions, so it doesn't matter where the board stands in the world.
        // Falling bubbles are passed over, and an empty cell gives null.
        const Vector2 cell = Level::RawGridToGameGrid(x, y);
        for (const Ref<Bubble>& bubble : Controller::CurrentBubbleControllerObj->BubbleList)
            if (Distance(bubble->GetObject().GetLocalPosition(), cell) < 0.01f && !bubble->IsFalling())
                return bubble;
        return nullptr;
    }
    static BubblePop::BubbleSpawn Place(int x, int y, int type, const std::string& kind = "BUBBLE")
    {
        return {.PositionX = x, .PositionY = y, .ObjectType = kind, .BubbleType = type};
    }
};
