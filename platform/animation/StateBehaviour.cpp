/*
 * Keeps one register of state behaviour classes, keyed by name: Announce adds to it and Find looks
 * in it.
 */
#include "platform/animation/StateBehaviour.h"

#include <map>

#include "base/Records.h"

namespace Trelvane::Platform
{
    RECORDS(StateBehaviour)

    namespace
    {
        std::map<std::string, StateBehaviourClass, std::less<>>& Announced()
        {
            // Made at the first call, so that it is ready whichever of the two comes first.
            // Entries are not removed, so pointers from Find stay valid.
            static std::map<std::string, StateBehaviourClass, std::less<>> classes;
            return classes;
        }
    }

    const StateBehaviourClass* StateBehaviourClass::Find(std::string_view name)
    {
        const auto found = Announced().find(name);
        return found == Announced().end() ? nullptr : &found->second;
    }

    void StateBehaviourClass::Announce(const StateBehaviourClass& known)
    {
        if (!Announced().emplace(known.Name, known).second)
            throw std::logic_error("two state behaviours share a name: " + known.Name);
    }
}
