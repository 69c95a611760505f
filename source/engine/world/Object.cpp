/*
 * Builds, copies, switches, moves and ends the nodes of a scene's tree. A new node or copy is
 * first attached to a parent or to the current scene's roots, then Awaken works out which objects
 * are active and runs their components' hooks. Hooks may add components or switch objects while a
 * pass is under way, so the passes set their flags before they call. World placements are cached:
 * a change marks the tree below as stale, and GetWorld computes again on demand.
 */
#include "Object.h"

#include "Template.h"
#include "World.h"
#include "engine/interface/Rectangle.h"

#include <fmt/format.h>
#include <numbers>

namespace
{
// Scales first, then turns, then moves. At 90 degrees and scale (2, 3), A to D are 0, 2, -3, 0, so
// (1, 0) lands at (0, 2) from the position. Without a turn the sine and cosine are spared and the
// zeros are exact.
Placement MakePlacement(Vector2 position, float degrees, Vector2 scale, float depth)
{
    if (degrees == 0)
        return {scale.X, 0, 0, scale.Y, position.X, position.Y, depth};
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle);
    const float sine = std::sin(angle);
    return {cosine * scale.X, sine * scale.X, -sine * scale.Y, cosine * scale.Y, position.X, position.Y, depth};
}
}

// The child's mapping is applied first, then this one; the order matters. A child at X 3 in a
// parent at X 10 with scale 2 stands at 16. Depths simply add up, untouched by scale.
Placement Placement::operator*(const Placement& child) const
{
    const Vector2 origin = Apply({child.X, child.Y});
    return {A * child.A + C * child.B,
            B * child.A + D * child.B,
            A * child.C + C * child.D,
            B * child.C + D * child.D,
            origin.X,
            origin.Y,
            Depth + child.Depth};
}

Vector2 Placement::Undo(Vector2 point) const
{
    // The inverse of the four factors exists only when this is not 0. With A 2, D 4 and X 10, the
    // point (14, 8) gives the way (4, 8), the determinant 8 and the result (2, 2).
    const float determinant = A * D - B * C;
    if (determinant == 0) // shrunk to nothing
        return {};
    const Vector2 way = point - Vector2{X, Y};
    return {(D * way.X - C * way.Y) / determinant, (A * way.Y - B * way.X) / determinant};
}

Object::~Object()
{
    for (Object* child : _children) // that a task gave it after its end
        World::Delete(*child);
}

// --- Creation -------------------------------------------------------------------------------------------------------

Object& Object::Create(std::string name, Object* parent)
{
    Object& object = *new Object;
    object.Name = std::move(name);
    object.Attach(parent);
    object.Awaken(object.HasActiveParents());
    return object;
}

Object& Object::Create(const Template& prototype, Object* parent)
{
    return Clone(prototype.GetRoot(), parent);
}

Object& Object::Create(const Template& prototype, Vector2 worldPosition, Object* parent)
{
    Object& object = Copy(prototype.GetRoot(), false);
    object.Attach(parent);
    // After Attach, since a world position is converted into the parent's terms, and before
    // Awaken, so that OnCreated already finds the object in its place.
    object.SetPosition(worldPosition);
    object.Awaken(object.HasActiveParents());
    return object;
}

Object& Object::Clone(const Object& original, Object* parent)
{
    Object& object = Copy(original, false);
    object.Attach(parent);
    object.Awaken(object.HasActiveParents());
    return object;
}

// First the tree, so that references can find their copies, then the fields.
Object& Object::Copy(const Object& original, bool asleep)
{
    const auto copyTree = [asleep](const auto& self, const Object& source) -> Object&
    {
        Object& copy = *new Object;
        copy.Name = source.Name;
        copy.Layer = source.Layer;
        copy._position = source._position;
        copy._scale = source._scale;
        copy._rotation = source._rotation;
        copy._depth = source._depth;
        copy._activeSelf = source._activeSelf;
        copy._asleep = asleep;
        copy._components.reserve(source._components.size());
        // Destroyed components and children are left out here and in CopyFields alike. The copy is
        // not active yet, so Add calls no hooks.
        for (const Component* component : source._components)
            if (!component->_destroyed)
                copy.Add(*component->_type);
        copy._children.reserve(source._children.size());
        for (const Object* child : source._children)
        {
            if (child->_destroyed)
                continue;
            // Linked by hand, without Attach: only the top of the copy gets a scene or tells a
            // layout, once the whole tree stands.
            Object& childCopy = self(self, *child);
            childCopy._parent = &copy;
            copy._children.push_back(&childCopy);
        }
        // The note is written on the original, hence the const_cast. CopyFields finds the pair
        // through it, and ForgetCopies must clear it afterwards.
        const_cast<Object&>(source).GetAnchor()->Copy = &copy;
        return copy;
    };
    Object& copy = copyTree(copyTree, original);
    CopyFields(original, copy);
    ForgetCopies(original);
    return copy;
}

void Object::CopyFields(const Object& original, Object& copy)
{
    // Components first learn of their copies, so that references in both directions are found.
    const auto pair = [](const auto& self, const Object& source, const auto& visit) -> void
    {
        Object& target = static_cast<Object&>(*const_cast<Object&>(source).GetAnchor()->Copy);
        // Counts living components only, to match the copy's list: of three with the second
        // destroyed, the third pairs with index 1.
        std::size_t index = 0;
        for (Component* component : source._components)
            if (!component->_destroyed)
                visit(*component, *target._components[index++]);
        for (const Object* child : source._children)
            if (!child->_destroyed)
                self(self, *child, visit);
    };
    pair(pair, original, [](Component& from, Component& to) { from.GetAnchor()->Copy = &to; });
    pair(pair, original,
         [](Component& from, Component& to)
         {
             // Set directly, as no hook may run yet; Enable reads it when the copy awakens.
             to._enabled = from._enabled;
             for (const Field& field : from._type->Fields().Fields)
             {
                 if (field.Watched)
                     continue;
                 // The cast to void* gives the start of the whole object, whatever base the
                 // pointer came through. Both have the same class, so a field is found the same
                 // way in each.
                 field.What->Copy(field.In(dynamic_cast<void*>(&to)), field.In(dynamic_cast<const void*>(&from)));
                 // The copied references still point into the original tree.
                 if (field.What->HoldsReferences)
                     RedirectReferences(*field.What, field.In(dynamic_cast<void*>(&to)));
             }
         });
    copy._worldIsStale = true;
}

void Object::ForgetCopies(const Object& original)
{
    const_cast<Object&>(original).GetAnchor()->Copy = nullptr;
    for (Component* component : original._components)
        component->GetAnchor()->Copy = nullptr;
    for (const Object* child : original._children)
        ForgetCopies(*child);
}

Component& Object::Add(const ComponentType& type)
{
    if (_asleep && _destroyed)
        throw std::logic_error(Name + " is gone and gets no more components");
    Component& component = *type.Make();
    component._object = this;
    // The component holds its object's memory until its destructor releases it.
    Keep();
    component._type = &type;
    _components.push_back(&component);
    // Remembered so that placing needs no search; from now on the rectangle decides the position
    // instead of _position.
    if (auto* rectangle = dynamic_cast<Rectangle*>(&component))
        _rectangle = rectangle;
    // On an inactive object the hooks wait for Awaken. Both calls walk the whole list, but the
    // flags make them pass over components already created or working.
    if (_active)
    {
        CreateComponents();
        Enable();
    }
    return component;
}

// --- Activity -------------------------------------------------------------------------------------------------------

bool Object::HasActiveParents() const
{
    // A root counts as having active parents, unless it sleeps in a template.
    return !_asleep && (!_parent || _parent->_active);
}

void Object::SetActive(bool active)
{
    if (_activeSelf == active)
        return;
    _activeSelf = active;
    if (_parent)
        Layout::ChildrenChanged(*_parent);
    // Below an inactive parent only the flag changes: _active stays false, so no hook runs.
    Awaken(HasActiveParents());
}

// All of a tree is created before the first of it is enabled, so that neighbours find each other.
void Object::Awaken(bool parentActive)
{
    // Settles the _active flags of the whole tree before any hook runs, and collects the objects
    // that changed, parents before children. Objects whose state stays the same get no calls.
    const auto activate = [](const auto& self, Object& object, bool parentIsActive,
                             std::vector<Object*>& changed) -> void
    {
        const bool active = parentIsActive && object._activeSelf && !object._asleep;
        if (active != object._active)
        {
            object._active = active;
            changed.push_back(&object);
        }
        for (std::size_t index = 0; index < object._children.size(); ++index)
            self(self, *object._children[index], active, changed);
    };
    std::vector<Object*> changed;
    activate(activate, *this, parentActive, changed);
    // The state is read again here and below, since a hook may have switched an object meanwhile.
    // Enable and Disable skip what is already done, so a nested Awaken causes no second call.
    for (Object* object : changed)
        if (object->_active)
            object->CreateComponents();
    for (Object* object : changed)
        object->_active ? object->Enable() : object->Disable();
}

void Object::CreateComponents()
{
    // By index, as OnCreated may add components and so move the list's storage. The flag is set
    // before the call, or a nested Add would create the same component twice.
    for (std::size_t index = 0; index < _components.size(); ++index)
    {
        Component& component = *_components[index];
        if (component._created)
            continue;
        component._created = true;
        World::Call(component, &Component::OnCreated, "creation");
    }
}

void Object::Enable()
{
    // Stops as soon as a hook deactivates the object; the components not yet reached then stay
    // idle.
    for (std::size_t index = 0; index < _components.size() && _active; ++index)
    {
        Component& component = *_components[index];
        if (component._working || !component._enabled || component._destroyed || _destroyed || !component._created)
            continue;
        component._working = true;
        World::Schedule(component);
        World::Call(component, &Component::OnEnabled, "enabling");
    }
}

void Object::Disable()
{
    for (std::size_t index = 0; index < _components.size(); ++index)
    {
        Component& component = *_components[index];
        // Asked before _working, because a disabled component on an active object may still run
        // routines. _enabled is left alone, so activating the object again brings back the same
        // components.
        if (component._hasRoutines)
            component.StopRoutines();
        if (!component._working)
            continue;
        component._working = false;
        World::Unschedule(component);
        World::Call(component, &Component::OnDisabled, "disabling");
    }
}

void Object::Destroy()
{
    if (_destroyed || _asleep)
        return;
    // Only the top is handed over; the objects below are just marked. Nothing is called or
    // deactivated here, but frame calls and routines end at once.
    World::RemoveLater(*this);
    const auto mark = [](const auto& self, Object& object) -> void
    {
        object._destroyed = true;
        for (Component* component : object._components)
        {
            World::Unschedule(*component);
            if (component->_hasRoutines)
                component->StopRoutines();
        }
        for (Object* child : object._children)
            self(self, *child);
    };
    mark(mark, *this);
}

void Object::MakePersistent()
{
    // Made a root first, with its place in the world kept.
    if (_parent)
        SetParent(nullptr);
    World::MoveToPersistent(*this);
}

// --- The tree -------------------------------------------------------------------------------------------------------

void Object::Attach(Object* parent)
{
    // The object must stand in no list yet: a new one does, an old one has to go through Detach.
    _parent = parent;
    if (parent)
    {
        parent->_children.push_back(this);
        Layout::ChildrenChanged(*parent);
        _asleep = parent->_asleep;
    }
    else if (!_asleep)
    {
        // Only roots carry a scene; a sleeping root gets none.
        _scene = &World::CurrentScene();
        _scene->Roots.push_back(this);
    }
    PlaceChanged();
}

// Leaves the object in no list at all, so the caller must give it a new place right away.
void Object::Detach()
{
    if (_parent)
    {
        std::erase(_parent->_children, this);
        Layout::ChildrenChanged(*_parent);
    }
    else if (_scene)
        std::erase(_scene->Roots, this);
    _parent = nullptr;
    _scene = nullptr;
}

void Object::SetParent(Object* parent, bool keepWorldPlace)
{
    // A parent inside this object's own tree, or the object itself, would close a ring, and every
    // walk up to the root would run forever.
    if (parent == _parent || (parent && parent->IsInside(*this)))
        return;
    // Taken before Detach, while the old parents still count. The placement is a copy, because the
    // cached one is overwritten later.
    const Vector2 position = GetPosition();
    const float rotation = GetRotation();
    const Placement world = GetWorld();
    Scene* scene = GetScene();

    Detach();
    // A child that becomes a root stays in its old scene; Attach would put it into the current
    // one.
    if (!parent && scene)
    {
        _scene = scene;
        scene->Roots.push_back(this);
        PlaceChanged();
    }
    else
        Attach(parent);

    if (keepWorldPlace)
    {
        const Placement outer = parent ? parent->GetWorld() : Placement{};
        // The lengths of the parent's axes, which are its scales whatever its turn. With a
        // parent's width of 2 and a world width of 6, the own scale becomes 3. Below a parent
        // shrunk to nothing the own scale stays as it was.
        const float width = std::hypot(outer.A, outer.B);
        const float height = std::hypot(outer.C, outer.D);
        if (width > 0 && height > 0)
            _scale = {std::hypot(world.A, world.B) / width, std::hypot(world.C, world.D) / height};
        _depth = world.Depth - outer.Depth;
        SetRotation(rotation);
        SetPosition(position);
    }
    // The new parent may be active where the old one was not, or the reverse.
    Awaken(HasActiveParents());
    if (_destroyed)
        World::RemoveLater(*this); // who leaves a destroyed parent goes all the same
}

Object* Object::FindChild(std::string_view path) const
{
    const std::size_t end = path.find('/');
    const std::string_view first = path.substr(0, end);
    for (Object* child : _children)
    {
        if (child->Name != first)
            continue;
        if (end == std::string_view::npos)
            return child;
        // A miss goes on to the next child of the same name, so "Panel/Title" is found even if
        // only the second Panel has a Title.
        if (Object* found = child->FindChild(path.substr(end + 1)))
            return found;
    }
    return nullptr;
}

bool Object::IsInside(const Object& ancestor) const
{
    for (const Object* object = this; object; object = object->_parent)
        if (object == &ancestor)
            return true;
    return false;
}

int Object::GetSiblingIndex() const
{
    // A root is counted among its scene's roots, so one without a scene must not be asked.
    const auto& siblings = _parent ? _parent->_children : GetScene()->Roots;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index)
{
    auto& siblings = _parent ? _parent->_children : GetScene()->Roots;
    std::erase(siblings, this);
    // Clamped after the removal: of four siblings three remain, so 9 becomes 3, the end. The index
    // is thus the final one.
    index = std::clamp(index, 0, static_cast<int>(siblings.size()));
    siblings.insert(siblings.begin() + index, this);
    if (_parent)
        Layout::ChildrenChanged(*_parent);
}

std::string Object::GetPath() const
{
    return _parent ? _parent->GetPath() + "/" + Name : Name;
}

Scene* Object::GetScene() const
{
    const Object* root = this;
    while (root->_parent)
        root = root->_parent;
    return root->_scene;
}

// --- Place ----------------------------------------------------------------------------------------------------------

void Object::PlaceChanged() const
{
    // Holds because GetWorld refreshes the parent before the child: nothing fresh ever stands
    // below something stale. Clearing the flag in any other order would leave old places below.
    if (_worldIsStale)
        return; // so are all below
    _worldIsStale = true;
    for (const Object* child : _children)
        child->PlaceChanged();
}

const Placement& Object::GetWorld() const
{
    // A pending layout may still move rectangles, so it is settled before the cache is trusted.
    if (Layout::IsPending())
        Layout::Settle();
    if (_worldIsStale)
    {
        const Vector2 position = _rectangle ? _rectangle->PlaceInParent() : _position;
        const Placement own = MakePlacement(position, _rotation, _scale, _depth);
        _world = _parent ? _parent->GetWorld() * own : own;
        _worldIsStale = false;
    }
    return _world;
}

Vector2 Object::GetLocalPosition() const
{
    if (!_rectangle)
        return _position;
    Layout::Settle();
    return _rectangle->PlaceInParent();
}

void Object::SetLocalPosition(Vector2 position)
{
    if (_rectangle)
    {
        // Moves by the difference, so the anchors need not be known: from (10, 0) to (25, 0) adds
        // 15 to X.
        _rectangle->AnchoredPosition += position - GetLocalPosition();
        PlaceChanged();
        return;
    }
    _position = position;
    PlaceChanged();
}

Vector2 Object::GetPosition() const
{
    const Placement& world = GetWorld();
    return {world.X, world.Y};
}

void Object::SetPosition(Vector2 position)
{
    // Below a parent shrunk to nothing, Undo gives (0, 0) and the object lands on the parent's
    // origin.
    SetLocalPosition(_parent ? _parent->GetWorld().Undo(position) : position);
}

void Object::SetDepth(float depth)
{
    _depth = depth;
    PlaceChanged();
}

void Object::SetLocalRotation(float degrees)
{
    _rotation = degrees;
    PlaceChanged();
}

float Object::GetRotation() const
{
    // A plain sum that is not wrapped: 350 below 20 gives 370.
    float degrees = 0;
    for (const Object* object = this; object; object = object->_parent)
        degrees += object->_rotation;
    return degrees;
}

void Object::SetRotation(float degrees)
{
    // Asked for 90 below a parent turned by 30, the object's own turn becomes 60.
    SetLocalRotation(_parent ? degrees - _parent->GetRotation() : degrees);
}

void Object::SetLocalScale(Vector2 scale)
{
    _scale = scale;
    PlaceChanged();
}

void Object::SetUp(Vector2 direction)
{
    if (direction != Vector2{})
        SetRotation(AngleFromUp(direction));
}

Vector2 Object::GetUp() const
{
    // Scale stretches the direction, so its length is brought back to 1: scale (1, 3) without a
    // turn gives (0, 3), then (0, 1).
    return GetWorld().ApplyToDirection({0, 1}).Normalized();
}
