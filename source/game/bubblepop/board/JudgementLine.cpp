/*
 * Holds a line at a set share of the screen's height, tells falling bubbles when they touch it,
 * and sounds drums for what lands. The handler keeps the x it started with and works out its y
 * anew in each frame, so a changed screen or safe area moves it. The drum goes by the names of the
 * objects alone.
 */
#include "JudgementLine.h"

#include "BubbleObject.h"
#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Collider.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(BubblePop::JudgementLineHandler)
REGISTER_COMPONENT(BubblePop::JudgementLineDrum)

namespace BubblePop
{
void JudgementLineHandler::OnCreated()
{
    if (auto* const collider = Get<Collider>())
        collider->Entered.Add(this, &JudgementLineHandler::OnContact);
}

void JudgementLineHandler::OnStarted()
{
    Position = GetObject().GetPosition();
}

void JudgementLineHandler::Update()
{
    const Camera* const camera = Camera::GetMain();
    if (!camera)
        return;
    const float height = Screen::GetSize().Y;
    const Box safe = Screen::GetSafeArea();
    const float topInset = height - safe.Max().Y;
    // Screen y grows upwards. If the screen is 2000 high and the safe area spans 100 to 1900, the
    // top inset of 100 is halved and the line lies at 400 - 50 = 350. With no inset below, it
    // would be 300.
    const float offset = safe.Min.Y > 0 ? topInset / 2 : topInset;
    Position.Y = camera->ScreenToWorld({0, 0.2f * height - offset}).Y;
    if (GetObject().GetPosition() != Position)
        GetObject().SetPosition(Position);
}

// Shots start below the line, so only what falls ends here.
void JudgementLineHandler::OnContact(Collider* other)
{
    if (auto* const bubble = other->Get<BubbleObject>(); bubble && bubble->IsFalling())
        bubble->HitJudgementLine();
}

void JudgementLineDrum::OnCreated()
{
    if (auto* const collider = Get<Collider>())
        collider->Entered.Add(this, &JudgementLineDrum::OnContact);
}

void JudgementLineDrum::OnContact(Collider* other)
{
    const std::string& name = other->GetObject().Name;
    const auto play = [this](const char* drum)
    {
        SoundManager::SoundManager::TryPlay(drum, false, 0, Random::Looks().Real(0.5f, 1.5f));
        Struck();
    };
    if (name.find("Bubble") != std::string::npos)
        play("Djembe1");
    if (name.find("DroppingObject") != std::string::npos)
        play("Djembe2");
}
}
