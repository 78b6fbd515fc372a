#pragma once

#include <vector>

#include "base/Fields.h"
#include "common/equipment/ERarety.h"

namespace Trelvane::Common
{
    // What the kinds of weapon and module have in common.
    struct BaseEquipmentType
    {
        float Price = 0;
        float Weight = 0;
        float Anomality = 0;
        ERarety Chance = ERarety::Regular; // the group in which a random draw finds this kind

        FIELDS(Price, Weight, Anomality, Chance)

        // A random kind of that group; of all when the group is empty. The list is not.
        template <class T>
        static const T& GetRandomEquipment(ERarety chanceGroup, const std::vector<const T*>& objects)
        {
            std::vector<const T*> group;
            for (const auto* object : objects)
                if (object->Chance == chanceGroup)
                    group.push_back(object);
            const auto& candidates = group.empty() ? objects : group;
            return *candidates.at(static_cast<size_t>(RandomIndex(candidates.size())));
        }

    private:
        static int RandomIndex(size_t count);
    };
}
