#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"
#include "common/social/TitanPart.h"

namespace Trelvane::Common
{
    // None: the group builds no titan.
    ENUM(ETitan, int, None, Scaut, Warrior, King)

    // The titan that a group of players builds together, part by part.
    struct Titan
    {
        static constexpr int PartsCount = 12;
        static constexpr int TitanCP = 50'000; // combat power of a finished one

        ETitan Id = ETitan::None;
        std::string LiderId; // the player who leads the building
        std::vector<Ref<TitanPart>> Parts;

        FIELDS(Id, LiderId, Parts)

        Titan() = default;
        explicit Titan(ETitan id); // with all its parts, none of them taken

        float GetProgress() const; // 0 to 1
        int GetCP() const;

        // The first unfinished part of a player, or none.
        Ref<TitanPart> GetPart(std::string_view playerId) const;

        std::string ToString() const;
    };
}
