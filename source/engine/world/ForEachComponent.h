#pragma once

#include "Object.h"

// Visits every component of a tree, inactive ones too. What is added meanwhile is visited as well.
template <class Visit>
void ForEachComponent(const Object& object, const Visit& visit)
{
    for (std::size_t index = 0; index < object.GetComponents().size(); ++index)
        visit(*object.GetComponents()[index]);
    for (std::size_t index = 0; index < object.GetChildren().size(); ++index)
        ForEachComponent(*object.GetChildren()[index], visit);
}
