#pragma once

#include "engine/core/Ref.h"
#include "engine/world/Component.h"

#include <string>

namespace Common
{
// Says that a service is a trial. Its object hides once the service has an address, and shows what it stood for.
class TrialNote : public Component
{
public:
    void OnCreated() override;

private:
    std::string _service;
    Ref<Object> _standsFor; // may be absent

    FIELDS(_service, _standsFor)
};
}
