/*
 * Lets a firefly grow from nothing and count once it is there. It registers as unstable and not
 * countable; Appear waits for PARTICLE_DELAY and then makes it both, while Update scales the
 * picture over the same time. Touching a basic bubble destroys it, which also takes it off the
 * LevelController's list.
 */
#include "FireflyObject.h"

#include "LevelController.h"
#include "engine/world/Clock.h"
#include "engine/world/Collider.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/motion/Curve.h"

REGISTER_COMPONENT(BubblePop::FireflyObject)

namespace BubblePop
{
void FireflyObject::OnCreated()
{
    if (VisualRoot)
        VisualRoot->SetLocalScale(0);
    if (auto* const collider = Get<Collider>())
        collider->Entered.Add(this, &FireflyObject::OnContact);
}

void FireflyObject::OnStarted()
{
    CanBeCountedTowardsTheCurrentGoal = false;
    LevelController::RegisterPlayfieldObject(this);
    SoundManager::SoundManager::TryPlay("sparkle02_V1");
    StartRoutine(Appear());
}

Routine FireflyObject::Appear()
{
    co_await Seconds{PARTICLE_DELAY};
    if (FlashParticlePref)
        Object::Create(*FlashParticlePref, GetObject().GetPosition()).SetDepth(GetObject().GetWorld().Depth - 1);
    CanBeCountedTowardsTheCurrentGoal = true;
    Stablized = true;
}

void FireflyObject::Update()
{
    if (!VisualRoot)
        return;
    // Runs from 0 to 1, not in seconds: with a delay of 0.5 s, a frame of 0.05 s adds 0.1.
    CurrentTime += Clock::GetFrameTime() / PARTICLE_DELAY;
    if (CurrentTime >= 1)
    {
        CurrentTime = 1;
        SetEnabled(false);
    }
    VisualRoot->SetLocalScale(Common::EaseBy(ScaleCurve, CurrentTime));
}

void FireflyObject::OnContact(Collider* other)
{
    if (other->GetObject().Name.find("BubbleObj-Basic") != std::string::npos)
        GetObject().Destroy();
}

void FireflyObject::OnDestroyed()
{
    LevelController::KillPlayfieldObject(this);
}
}
