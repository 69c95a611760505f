/*
 * A thing and its references share an anchor, made on demand and deleted by whichever side lets go
 * last.
 */
#include "Ref.h"

#include "TypeName.h"

#include <stdexcept>

void ThrowAbsent(const std::type_info& type)
{
    throw std::logic_error("the " + TypeName(type) + " that is wanted here is absent");
}

Referable::Referable()
{
    static std::uint64_t lastId = 0;
    _id = ++lastId;
}

Referable::~Referable()
{
    LetGoOfAnchor();
}

Anchor* Referable::GetAnchor()
{
    if (!_anchor && !_retired)
        _anchor = new Anchor{this, _id, 0};
    return _anchor;
}

void Referable::LetGoOfAnchor()
{
    if (!_anchor)
        return;
    _anchor->Target = nullptr;
    if (_anchor->References == 0)
        delete _anchor;
    _anchor = nullptr;
}

void Referable::Retire()
{
    // Set first, so that GetAnchor makes no new anchor; the memory goes here or with the last
    // Release.
    _retired = true;
    LetGoOfAnchor();
    if (_keepers == 0)
        delete this;
}

void Referable::Release()
{
    if (--_keepers == 0 && _retired)
        delete this;
}
