#pragma once

#include <compare>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <typeinfo>
#include <utility>

class Referable;

// What all references to one thing share. It outlives the thing and then answers "gone".
struct Anchor
{
    Referable* Target = nullptr;
    std::uint64_t Id = 0;
    int References = 0;
    Referable* Copy = nullptr; // while its tree is being cloned: what the copies refer to instead
};

// Anything that may be referred to beyond a call: objects, components, and plain things whose identity matters.
// Ids are never used twice, so "who hit me" stays true when memory is recycled.
class Referable
{
public:
    Referable();
    Referable(const Referable&) : Referable() {}
    Referable& operator=(const Referable&) { return *this; }
    virtual ~Referable();

    std::uint64_t Id() const { return _id; }
    Anchor* GetAnchor();

    // Who still runs inside it keeps its memory, though nobody finds it any more; see Kept.
    void Keep() { ++_keepers; }
    void Release();

protected:
    // All references go absent now; the memory follows when nobody keeps it.
    void Retire();

private:
    Anchor* _anchor = nullptr;
    std::uint64_t _id;
    int _keepers = 0;
    bool _retired = false;

    void LetGoOfAnchor();
};

// Holds the memory of a thing.
class Kept
{
public:
    Kept() = default;
    explicit Kept(Referable& thing) : _thing(&thing) { thing.Keep(); }
    Kept(Kept&& other) noexcept : _thing(std::exchange(other._thing, nullptr)) {}
    Kept& operator=(Kept&& other) noexcept
    {
        std::swap(_thing, other._thing);
        return *this;
    }
    ~Kept()
    {
        if (_thing)
            _thing->Release();
    }

private:
    Referable* _thing = nullptr;
};

// What -> and * on an absent reference throw.
[[noreturn]] void ThrowAbsent(const std::type_info& type);

// What the references of all types do alike.
class AnyRef
{
public:
    AnyRef() = default;
    explicit AnyRef(Anchor* anchor) : _anchor(anchor)
    {
        if (_anchor)
            ++_anchor->References;
    }
    AnyRef(const AnyRef& other) : AnyRef(other._anchor) {}
    AnyRef(AnyRef&& other) noexcept : _anchor(std::exchange(other._anchor, nullptr)) {}
    AnyRef& operator=(AnyRef other) noexcept
    {
        std::swap(_anchor, other._anchor);
        return *this;
    }
    ~AnyRef()
    {
        if (_anchor && --_anchor->References == 0 && !_anchor->Target)
            delete _anchor;
        _anchor = nullptr;
    }

    // Stays what it was after the thing is gone; 0 when there never was one.
    std::uint64_t Id() const { return _anchor ? _anchor->Id : 0; }
    Anchor* GetAnchor() const { return _anchor; }
    Referable* GetTarget() const { return _anchor ? _anchor->Target : nullptr; }

private:
    Anchor* _anchor = nullptr;
};

// The way to keep an object or component: it is absent once the thing is gone. T may be forward-declared.
template <class T>
class Ref : public AnyRef
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
    Ref(U* target) requires std::is_convertible_v<U*, T*> : AnyRef(target ? AnchorOf(target) : nullptr)
    {
    }
    template <class U>
    Ref(const Ref<U>& other) requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
        : AnyRef(other.GetAnchor())
    {
    }

    T* Get() const
    {
        Referable* const target = GetTarget();
        if (!target)
            return nullptr;
        if constexpr (std::is_base_of_v<Referable, T>)
            return static_cast<T*>(target);
        else
            return dynamic_cast<T*>(target);
    }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        T* const target = Get();
        if (!target) [[unlikely]]
            ThrowAbsent(typeid(T));
        return *target;
    }
    operator T*() const { return Get(); }
    explicit operator bool() const { return GetTarget() != nullptr; }

    bool operator==(const Ref& other) const { return GetTarget() == other.GetTarget(); }
    bool operator==(std::nullptr_t) const { return !GetTarget(); }
    template <class U>
    bool operator==(U* other) const requires std::is_convertible_v<U*, const T*>
    {
        return Get() == other;
    }
    std::strong_ordering operator<=>(const Ref& other) const { return Id() <=> other.Id(); }

private:
    template <class U>
    static Anchor* AnchorOf(U* target)
    {
        if constexpr (std::is_base_of_v<Referable, U>)
            return const_cast<std::remove_const_t<U>*>(target)->GetAnchor();
        else
            return dynamic_cast<Referable*>(target)->GetAnchor();
    }
};

template <class T>
struct std::hash<Ref<T>>
{
    std::size_t operator()(const Ref<T>& reference) const { return std::hash<std::uint64_t>{}(reference.Id()); }
};
