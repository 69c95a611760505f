#pragma once

#include "engine/world/Clock.h"
#include "engine/world/Physics.h"
#include "game/levelframe/StillCounts.h"
#include "game/levelkit/Utils.h"

// Strikes all that comes within its reach.
class Burst : public Component, public Common::StillCounts
{
protected:
    float _size = 0.4f; // radius

    void CheckCollisions();

    FIELDS(_size)

private:
    virtual std::uint32_t GetContactMask() const = 0;
    virtual void OnTouch(const Collider& what) = 0; // in each frame anew
};

// A burst that flies in a straight line, and is gone when it arrives.
template <class Kind>
class Flying : public Kind
{
public:
    void OnStarted() override
    {
        Kind::OnStarted();
        _dest = this->GetObject().GetPosition() + _destOffset;
    }
    void Update() override
    {
        Object& self = this->GetObject();
        self.SetPosition(Utils::MoveTowards(self.GetPosition(), _dest, _speed * Clock::GetFrameTime()));
        if (Utils::HasArrived(self.GetPosition(), _dest))
            self.Destroy();
        else
            this->CheckCollisions();
    }

protected:
    float _speed = 1; // units a second
    Vector2 _destOffset;

    FIELDS_OF(Kind, _speed, _destOffset)

private:
    Vector2 _dest;
};
