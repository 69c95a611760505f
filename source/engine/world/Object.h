#pragma once

#include "Component.h"
#include "engine/core/Vector.h"

#include <string>
#include <vector>

class Rectangle;
class Template;
struct Scene;

// Where something stands in the plane: turned by degrees counter-clockwise, drawn in order of depth.
struct Placement
{
    // Maps (x, y) to (A x + C y + X, B x + D y + Y).
    float A = 1, B = 0, C = 0, D = 1, X = 0, Y = 0;
    float Depth = 0;

    Vector2 Apply(Vector2 point) const { return {A * point.X + C * point.Y + X, B * point.X + D * point.Y + Y}; }
    Vector2 ApplyToDirection(Vector2 way) const { return {A * way.X + C * way.Y, B * way.X + D * way.Y}; }
    Vector2 Undo(Vector2 point) const;
    Placement operator*(const Placement& child) const;
};

// A node of a scene's tree: a name, a place, children, and the components that give it behaviour.
class Object final : public Referable
{
public:
    std::string Name;
    int Layer = 0; // see Layers.h

    // An empty object, active, at its parent's origin.
    static Object& Create(std::string name, Object* parent = nullptr);
    // A copy of a template or of a living object; inner references point into the copy. It is created (OnCreated of
    // all its components) when the call returns.
    static Object& Create(const Template& prototype, Object* parent = nullptr);
    static Object& Create(const Template& prototype, Vector2 worldPosition, Object* parent = nullptr);
    static Object& Clone(const Object& original, Object* parent = nullptr);

    // Takes effect at the end of the frame and takes the children along; until then direct calls still work.
    void Destroy();
    bool IsDestroyed() const { return _destroyed; }

    void SetActive(bool active);
    bool IsActiveSelf() const { return _activeSelf; }
    bool IsActive() const { return _active; } // all its parents are active too
    // Leaves its scene and survives every load.
    void MakePersistent();

    // The tree. Children stand in drawing order of the interface: the last one in front.
    Object* GetParent() const { return _parent; }
    void SetParent(Object* parent, bool keepWorldPlace = true);
    const std::vector<Object*>& GetChildren() const { return _children; }
    Object* FindChild(std::string_view path) const; // "Panel/Title"; none when missing
    bool IsInside(const Object& ancestor) const;    // or the ancestor itself
    int GetSiblingIndex() const;
    void SetSiblingIndex(int index);
    std::string GetPath() const;

    // Components.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParents() const; // itself first
    template <class T>
    T* GetInChildren(bool evenInactive = false) const; // itself first
    template <class T>
    std::vector<T*> GetAllInChildren(bool evenInactive = false) const;
    template <class T>
    T& Add()
    {
        return static_cast<T&>(Add(*ComponentType::Of(typeid(T))));
    }
    Component& Add(const ComponentType& type);
    const std::vector<Component*>& GetComponents() const { return _components; }

    // Place, own and in the world.
    Vector2 GetLocalPosition() const;
    void SetLocalPosition(Vector2 position);
    Vector2 GetPosition() const;
    void SetPosition(Vector2 position);
    float GetDepth() const { return _depth; } // own; a smaller one is nearer
    void SetDepth(float depth);
    float GetLocalRotation() const { return _rotation; }
    void SetLocalRotation(float degrees);
    float GetRotation() const;
    void SetRotation(float degrees);
    Vector2 GetLocalScale() const { return _scale; }
    void SetLocalScale(Vector2 scale);
    void SetLocalScale(float scale) { SetLocalScale({scale, scale}); }
    // Turns the object so that its up points this way; (0, 0) leaves it.
    void SetUp(Vector2 direction);
    Vector2 GetUp() const;
    const Placement& GetWorld() const;
    Vector2 ToWorld(Vector2 local) const { return GetWorld().Apply(local); }
    Vector2 ToLocal(Vector2 world) const { return GetWorld().Undo(world); }

    // The interface rectangle, for objects below a canvas; none for others.
    Rectangle* GetRectangle() const { return _rectangle; }

    Scene* GetScene() const;
    ~Object() override;

private:
    friend class Component;
    friend class World;
    friend class Rectangle;
    friend class TemplateReader;
    friend class Template;

    Object* _parent = nullptr;
    std::vector<Object*> _children;
    std::vector<Component*> _components;
    Scene* _scene = nullptr; // roots only; none for the sleeping trees of templates
    Rectangle* _rectangle = nullptr;

    Vector2 _position;
    Vector2 _scale{1, 1};
    float _rotation = 0;
    float _depth = 0;
    mutable Placement _world;
    mutable bool _worldIsStale = true;

    bool _activeSelf = true;
    bool _active = false;
    bool _destroyed = false;
    bool _asleep = false; // part of a template: never created, never called

    Object() = default;
    void PlaceChanged() const;
    void Attach(Object* parent);
    void Detach();
    void Awaken(bool parentActive); // brings the states of the tree in line with its flags
    void CreateComponents();
    void Enable();
    void Disable();
    static Object& Copy(const Object& original, bool asleep);
    static void CopyFields(const Object& original, Object& copy);
    static void ForgetCopies(const Object& original);
    bool HasActiveParents() const;
};

template <class T>
T* Object::Get() const
{
    for (Component* component : _components)
        if (T* wanted = dynamic_cast<T*>(component))
            return wanted;
    return nullptr;
}

template <class T>
T* Object::GetInParents() const
{
    for (const Object* object = this; object; object = object->_parent)
        if (T* wanted = object->Get<T>())
            return wanted;
    return nullptr;
}

template <class T>
T* Object::GetInChildren(bool evenInactive) const
{
    if (!evenInactive && !_activeSelf)
        return nullptr;
    if (T* wanted = Get<T>())
        return wanted;
    for (const Object* child : _children)
        if (T* wanted = child->GetInChildren<T>(evenInactive))
            return wanted;
    return nullptr;
}

template <class T>
std::vector<T*> Object::GetAllInChildren(bool evenInactive) const
{
    std::vector<T*> found;
    const auto search = [&](const auto& self, const Object& object) -> void
    {
        if (!evenInactive && !object._activeSelf)
            return;
        for (Component* component : object._components)
            if (T* wanted = dynamic_cast<T*>(component))
                found.push_back(wanted);
        for (const Object* child : object._children)
            self(self, *child);
    };
    search(search, *this);
    return found;
}

template <class T>
T* Component::Get() const
{
    return _object->Get<T>();
}

template <class T>
T* Component::GetInParents() const
{
    return _object->GetInParents<T>();
}

template <class T>
T* Component::GetInChildren(bool evenInactive) const
{
    return _object->GetInChildren<T>(evenInactive);
}
