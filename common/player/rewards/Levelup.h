#pragma once

#include <optional>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    enum class EParamType : int;
    struct Character;
    struct Primaries;

    // The player's answer to an offer: one of the offered primary values, if there were any, and one dao kind.
    struct LevelupTake
    {
        std::vector<EParamType> Add;

        FIELDS(Add)
    };

    // The choices that a hero has earned by levels, and what was chosen.
    struct Levelup
    {
        int LevelPoints = 0;                                 // choices not yet taken
        std::optional<std::vector<EParamType>> AddPrimaries; // the offer for the next choice; it may be an empty one
        Ref<Common::Primaries> Primaries;                    // gained by choices
        int Destiny = 0;                                     // dao choices of each kind
        int Foresight = 0;
        int Endurance = 0;

        FIELDS(LevelPoints, AddPrimaries, Primaries, Destiny, Foresight, Endurance)

        Levelup();

        // How often a dao kind was chosen.
        int Get(EParamType p) const;

        // One more choice; draws the offer unless one is waiting.
        void AddLevel(Character& character);

        // Whether a player may take this: there is a point left, and the answer fits the offer. Ask before TakeLevel.
        bool IsCanTakeLevel(const LevelupTake& take) const;
        void TakeLevel(Character& character, const LevelupTake& take);

    private:
        void RandomizeLevel(const Character& character);
    };
}
