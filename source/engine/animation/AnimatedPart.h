#pragma once

#include "AnimatorData.h"
#include "engine/drawing/Color.h"
#include "engine/world/Object.h"

// One property of one object that an animator moves. It remembers where code placed the thing, and moves it from there.
class AnimatedPart
{
public:
    AnimatedPart(const Object& root, const AnimatorData::Part& part);

    bool IsFound() const { return !_places.empty(); }
    void Set(const AnimatorData::Values& values);
    void SetSprite(const Asset<Picture>& sprite);
    void Rest();

private:
    using Values = AnimatorData::Values;
    struct Place
    {
        Ref<Referable> Owner; // the pointers lead into it
        Object* Moved = nullptr;
        Color* Tint = nullptr;
        float* Alpha = nullptr;
        Asset<Picture>* Sprite = nullptr;

        Values Placed{}; // by code
        Values Written{};
        Asset<Picture> PlacedSprite;
        Asset<Picture> WrittenSprite;
    };
    AnimatorData::Property _property;
    std::vector<Place> _places;

    void FindColors(Object& object);
    bool AddColor(Component& component);
    void AddSprite(Object& object);
    Values Read(const Place& place) const;
    void Write(const Place& place, const Values& values) const;
};
