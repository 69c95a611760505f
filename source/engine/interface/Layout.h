#pragma once

class Component;
class Object;

// Layout groups report here that their children need placing; it happens once, before anyone reads a place or size.
class Layout
{
public:
    static void Invalidate(Component& group);          // a LayoutGroup
    static void ChildrenChanged(const Object& parent); // one came, went, moved or changed its size
    static void Settle();
    static bool IsPending() { return _pending; }

private:
    static bool _pending;
};
