/*
 * Keeps the enabled ones in the order they were switched on: when the newest goes, the one before
 * it holds again.
 */
#include "platform/world/Surroundings.h"

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<Surroundings*> all;
    }

    Surroundings& Surroundings::Current()
    {
        return all.empty() ? Object::Create("Surroundings").AddComponent<Surroundings>() : *all.back();
    }

    void Surroundings::OnEnable()
    {
        all.push_back(this);
    }

    void Surroundings::OnDisable()
    {
        std::erase(all, this);
    }
}
