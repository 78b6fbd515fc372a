#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/quests/persons/ECharacterTrait.h"

namespace Trelvane::Common
{
    struct QuestPerson;

    // One side of a hero's way: the more points, the more of its traits count.
    struct DaoLine
    {
        static constexpr std::array TraitLevelDao{0, 5, 15, 30, 50, 100, 200, 500, 1000}; // points for each trait

        int Dao = 0;
        int Nonstop = 0;                     // gains in a row
        std::vector<ECharacterTrait> Traits; // in the order in which they are unlocked

        FIELDS(Dao, Nonstop, Traits)

        bool IsCurrentTrait(ECharacterTrait trait) const; // unlocked

        // Three gains in a row take a point from the opposite line.
        void AddDao(ECharacterTrait trait, int dao, DaoLine& opposite);

        std::string ToString() const;
    };

    // A hero's moral balance. Deeds that show a trait move the line that holds it, and the trust of whoever
    // was talked to.
    struct CharacterDao
    {
        DaoLine DaoUp;
        DaoLine DaoDown;
        ECharacterTrait Last = ECharacterTrait::None; // shown last

        FIELDS(DaoUp, DaoDown, Last)

        int GetDao() const { return DaoUp.Dao - DaoDown.Dao; }
        void AddDao(ECharacterTrait trait, int dao, QuestPerson* questPerson);

        int TraitEffect(ECharacterTrait ht) const;       // above 0 on the upward line, below 0 on the other
        int TraitActiveEffect(ECharacterTrait ht) const; // the same, 1 or -1, for unlocked traits only

        std::string ToDebugString() const;
        std::string ToString() const { return ToDebugString(); }
    };
}
