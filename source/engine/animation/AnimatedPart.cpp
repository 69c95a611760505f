/*
 * Finds what one animated property leads to, and moves it relative to where code has put it. The
 * constructor collects the places, then Set or SetSprite writes to them and Rest takes the
 * animator's share away again. Each place keeps two values: what code placed and what was last
 * written here. When the current value differs from the written one, code has changed it since,
 * and that becomes the new base.
 */
#include "AnimatedPart.h"

#include "engine/drawing/Color.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"

using Property = AnimatorData::Property;

AnimatedPart::AnimatedPart(const Object& root, const AnimatorData::Part& part) : _property(part.What)
{
    Object* object = part.Path.empty() ? const_cast<Object*>(&root) : root.FindChild(part.Path);
    if (!object)
        return;
    if (_property == Property::Sprite)
        AddSprite(*object);
    else if (_property == Property::Tint || _property == Property::Alpha)
        FindColors(*object);
    else
        _places.push_back({object, object});
    // Both start as the current value, so the first Set moves the object from where it stands now.
    for (Place& place : _places)
        if (!place.Sprite)
            place.Placed = place.Written = Read(place);
}

void AnimatedPart::FindColors(Object& object)
{
    // A group's alpha already covers what is below it, so the single colours are left alone.
    if (auto* group = object.Get<CanvasGroup>(); group && _property == Property::Alpha)
    {
        _places.push_back({group, nullptr, nullptr, &group->Alpha});
        return;
    }
    for (Component* component : object.GetComponents())
        AddColor(*component);
    // Children count only if the object itself has nothing with a colour.
    if (_places.empty())
        for (Component* component : object.GetAllInChildren<Component>(true))
            AddColor(*component);
}

bool AnimatedPart::AddColor(Component& component)
{
    Color* tint = nullptr;
    if (auto* sprite = dynamic_cast<SpriteRenderer*>(&component))
        tint = &sprite->Tint;
    else if (auto* graphic = dynamic_cast<Graphic*>(&component))
        tint = &graphic->Tint;
    if (tint)
        _places.push_back({&component, nullptr, tint, &tint->A});
    return tint;
}

void AnimatedPart::AddSprite(Object& object)
{
    Place place;
    if (auto* sprite = object.Get<SpriteRenderer>())
        place = {sprite, nullptr, nullptr, nullptr, &sprite->Sprite};
    else if (auto* image = object.Get<Image>())
        place = {image, nullptr, nullptr, nullptr, &image->Sprite};
    else
        return;
    // The sprite found here is the one that Rest brings back.
    place.PlacedSprite = place.WrittenSprite = *place.Sprite;
    _places.push_back(std::move(place));
}

AnimatedPart::Values AnimatedPart::Read(const Place& place) const
{
    const auto pair = [](Vector2 vector) { return Values{vector.X, vector.Y, 0}; };
    switch (_property)
    {
    case Property::Position:
        if (const Rectangle* rectangle = place.Moved->GetRectangle())
            return pair(rectangle->GetAnchoredPosition());
        return pair(place.Moved->GetLocalPosition());
    case Property::Scale: return pair(place.Moved->GetLocalScale());
    case Property::Rotation: return {place.Moved->GetLocalRotation(), 0, 0};
    case Property::Tint: return {place.Tint->R, place.Tint->G, place.Tint->B};
    case Property::Alpha: return {*place.Alpha, 0, 0};
    case Property::Sprite: break;
    }
    return {};
}

void AnimatedPart::Write(const Place& place, const Values& values) const
{
    const Vector2 pair{values[0], values[1]};
    switch (_property)
    {
    case Property::Position:
        if (Rectangle* rectangle = place.Moved->GetRectangle())
            return rectangle->SetAnchoredPosition(pair);
        return place.Moved->SetLocalPosition(pair);
    case Property::Scale: return place.Moved->SetLocalScale(pair);
    case Property::Rotation: return place.Moved->SetLocalRotation(values[0]);
    // Alpha is a property of its own, so a tint leaves it as it is.
    case Property::Tint: *place.Tint = {values[0], values[1], values[2], place.Tint->A}; return;
    case Property::Alpha: *place.Alpha = values[0]; return;
    case Property::Sprite: return;
    }
}

// Positions and rotations are added to the base, the others multiply it. With a base of 100 and a
// value of 10 it writes 110; if code then sets 200, the next call takes 200 as the base and writes
// 210.
void AnimatedPart::Set(const Values& values)
{
    const bool adds = _property == Property::Position || _property == Property::Rotation;
    for (Place& place : _places)
    {
        // The place's pointers lead into the owner and must not be followed once it is gone.
        if (!place.Owner)
            continue;
        const Values now = Read(place);
        if (now != place.Written)
            place.Placed = now;
        Values wanted;
        for (std::size_t index = 0; index < wanted.size(); ++index)
            wanted[index] = adds ? place.Placed[index] + values[index] : place.Placed[index] * values[index];
        if (wanted == now)
        {
            place.Written = now;
            continue;
        }
        Write(place, wanted);
        // Read back, not copied from wanted: if the setter stores it slightly differently, the
        // next call would take the difference for a move by code.
        place.Written = Read(place);
    }
}

void AnimatedPart::SetSprite(const Asset<Picture>& sprite)
{
    for (Place& place : _places)
    {
        if (!place.Owner || *place.Sprite == sprite)
            continue;
        // Code has changed the sprite since the last write, so its choice is what Rest should
        // return to.
        if (*place.Sprite != place.WrittenSprite)
            place.PlacedSprite = *place.Sprite;
        *place.Sprite = place.WrittenSprite = sprite;
    }
}

void AnimatedPart::Rest()
{
    // Rest values go the same way as animated ones, so a move by code since the last write is
    // still noticed.
    if (_property != Property::Sprite)
        return Set(AnimatorData::RestOf(_property));
    // A sprite that code has set in the meantime is not the written one, and stays.
    for (Place& place : _places)
        if (place.Owner && *place.Sprite == place.WrittenSprite && *place.Sprite != place.PlacedSprite)
            *place.Sprite = place.WrittenSprite = place.PlacedSprite;
}
