/*
 * Checks text against the lists in the BlockedWords asset; other code can reach the component
 * through Instance once OnCreated has run.
 */
#pragma once

#include "BlockedWordsData.h"

#include "engine/world/Component.h"

namespace Common
{
// Keeps names clean.
class ProfanityValidator : public Component
{
public:
    static inline Ref<ProfanityValidator> Instance;

    bool HasProfanity(const std::string& stringToCheck) const;

    void OnCreated() override;

private:
    Asset<BlockedWordsData> _textAssetBlockList{"BlockedWords"};

    FIELDS(_textAssetBlockList)
};
}
