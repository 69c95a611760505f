/*
 * Looks up fields by name, builds field tables that last as long as the program, and turns the
 * references inside a copied value to the copies. RedirectReferences walks the value by its Type,
 * through records, lists, optionals and maps, and leaves the work to a type's own Redirect where
 * there is one.
 */
#include "Fields.h"

#include <deque>

// The first match wins: FIELDS_OF adds the fields of the base first, so a base field hides a later
// one of the same name.
const Field* FieldTable::Find(std::string_view name) const
{
    for (const Field& field : Fields)
        if (name == field.Name)
            return &field;
    return nullptr;
}

void FieldTable::Add(std::initializer_list<Field> fields)
{
    Fields.insert(Fields.end(), fields);
}

const FieldTable& FieldTable::Make(void (*visit)(FieldTable&))
{
    static std::deque<FieldTable> tables; // which never move
    FieldTable& table = tables.emplace_back();
    visit(table);
    return table;
}

void CopyReference(void* to, const void* from)
{
    *static_cast<AnyRef*>(to) = *static_cast<const AnyRef*>(from);
}

void SetReferenced(void* reference, Referable* target)
{
    *static_cast<AnyRef*>(reference) = target ? AnyRef(target->GetAnchor()) : AnyRef();
}

Referable* GetReferenced(const void* reference)
{
    return static_cast<const AnyRef*>(reference)->GetTarget();
}

// To the copy that was cloned along, if there is one.
void RedirectReference(void* reference)
{
    if (const Anchor* anchor = static_cast<AnyRef*>(reference)->GetAnchor(); anchor && anchor->Copy)
        SetReferenced(reference, anchor->Copy);
}

void RedirectReferences(const Type& type, void* value)
{
    // Prunes whole branches, so a big value without references costs one test.
    if (!type.HoldsReferences)
        return;
    if (type.Redirect)
        type.Redirect(value);
    else if (type.What == Kind::Record)
    {
        for (const Field& field : type.Fields().Fields)
            RedirectReferences(*field.What, field.In(value));
    }
    else if (type.At)
    {
        // Asked once for the element type, so a long list of plain numbers isn't walked item by
        // item.
        if (type.Element().HoldsReferences)
            for (std::size_t index = 0; index < type.Count(value); ++index)
                RedirectReferences(type.Element(), type.At(value, index));
    }
    else if (type.Visit)
        type.Visit(value, const_cast<Type*>(&type.Element()),
                   [](void* element, const void*, void* item)
                   { RedirectReferences(*static_cast<const Type*>(element), item); });
}
