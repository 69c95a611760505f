/*
 * Replaces a text's content with the localised one when an entry is named.
 */
#include "Widgets.h"

#include "Texts.h"

void Text::OnCreated()
{
    if (!Entry.empty())
        Content = Texts::Get(Table, Entry);
}
