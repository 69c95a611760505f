/*
 * Turns _config into JSON and back when _run is set, drops the result, and clears the flag so that
 * it happens once.
 */
#include "DebugShowCollection.h"

#include "SerializeCollectionJson.h"

REGISTER_COMPONENT(DebugShowCollection)

void DebugShowCollection::Update()
{
    if (std::exchange(_run, false))
        SerializeCollectionJson::FromJson<Collection::CollectionConfig>(SerializeCollectionJson::ToJson(_config));
}
