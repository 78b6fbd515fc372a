/*
 * Builds the catalogue of hero classes from a fixed grid and the table of abilities. MakeClasses
 * first enters each class of the grid with its tier, characteristic and place, then hands out the
 * abilities, and last gives placeholders to classes that received none. Classes() runs this once,
 * on first use, and GetData looks up a single class in the result.
 */
#include "common/equipment/abilities/PlayerClass.h"

#include <stdexcept>

namespace Trelvane::Common
{
    namespace
    {
        struct ClassRow
        {
            int Tier;
            // The column is cast to ECharacteristic, so the first six numbers of that enum must
            // keep this order.
            std::array<EHeroClass, 6> Classes; // by characteristic
        };

        using enum EHeroClass;

        // By place on the growth line. Kaster and Haker stand the other way round than on the lines themselves.
        // clang-format off
        constexpr std::array<ClassRow, 6> Rows{{
            //  power,     speed,    intellect, endurance, dexterity, wisdom
            {1, {Warlok,    Warlord,  Master,    Guard,     Hero,      Hunter}},
            {1, {Shadow,    Warrior,  Enchanter, Titan,     Knight,    Alchemist}},
            {1, {Leader,    Duelist,  Ranger,    Immortal,  Catcher,   Judge}},
            {2, {Mag,       Stalker,  Gravitor,  Leviafan,  Mutant,    Mentalist}},
            {2, {Construct, Kaster,   Haker,     Cyborg,    Jin,       Paladin}},
            {3, {Lord,      Resident, Legat,     Flash,     Prophet,   Attendant}},
        }};
        // clang-format on

        OrderedMap<EHeroClass, PlayerClass> MakeClasses()
        {
            OrderedMap<EHeroClass, PlayerClass> classes;
            classes.reserve(Rows.size() * 6);
            for (size_t position = 0; position < Rows.size(); ++position)
                for (size_t line = 0; line < 6; ++line)
                {
                    // Haker, for example, stands in row 4 and column 2: it gets tier 2, place 5 on
                    // its line and the characteristic of number 2.
                    const auto type = Rows[position].Classes[line];
                    auto& playerClass = classes[type];
                    playerClass.Tier = Rows[position].Tier;
                    playerClass.Type = type;
                    playerClass.Characteristic = static_cast<ECharacteristic>(line);
                    playerClass.PositionOnLine = static_cast<int>(position) + 1;
                }
            // Each class gets its own copy of the ability, with the synergies already linked. An
            // ability whose class is not in the grid is passed over.
            for (const auto& [id, ability] : PlayerAbilityCollection::Abilities())
                if (auto* owner = classes.TryGet(ability.Class))
                    owner->Abilities.push_back(ability);
            // This must come after the abilities are handed out, or the placeholders would stand
            // beside real ones. A class with at least one ability is not filled up to six.
            for (auto& [type, playerClass] : classes)
                if (playerClass.Abilities.empty())
                    playerClass.Abilities = PlayerClassCollection::NoAbility(type);
            return classes;
        }
    }

    std::string PlayerClass::ToString() const
    {
        return NameOf(Type) + " (" + NameOf(Characteristic) + ")";
    }

    const OrderedMap<EHeroClass, PlayerClass>& PlayerClassCollection::Classes()
    {
        static const auto classes = MakeClasses();
        return classes;
    }

    // Throws for a type outside the grid, EHeroClass::None among them.
    const PlayerClass& PlayerClassCollection::GetData(EHeroClass type)
    {
        const auto* playerClass = Classes().TryGet(type);
        if (!playerClass)
            throw std::out_of_range("there is no hero class " + NameOf(type));
        return *playerClass;
    }

    std::vector<PlayerAbility> PlayerClassCollection::NoAbility(EHeroClass type)
    {
        using enum EAbilityEnergy;
        std::vector<PlayerAbility> places;
        // The Id of a placeholder stays None; only its class and energy are set.
        for (const auto energy : {Morale, Passive, RageMorale, Morale, Passive, RageMorale})
        {
            auto& place = places.emplace_back();
            place.Class = type;
            place.Energy = energy;
        }
        return places;
    }
}
