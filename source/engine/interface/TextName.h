#pragma once

#include "Texts.h"
#include "engine/core/Named.h"

#include <algorithm>

// An entry of one table of texts, which the type of the field names: TextName<"menu"> _title;
struct TableName
{
    char Letters[32] = {};

    template <std::size_t Size>
    consteval TableName(const char (&name)[Size])
    {
        std::copy_n(name, Size, Letters);
    }
};

template <TableName Table>
struct TextTable;

template <TableName Table>
using TextName = Named<TextTable<Table>>;

template <TableName Table>
struct AssetSource<TextTable<Table>>
{
    static bool Exists(const std::string& entry) { return Texts::Has(Table.Letters, entry); }
};
