#pragma once

#include <string>
#include <vector>

#include "base/Event.h"
#include "client/battle/units/Fraction.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Client
{
    // Every living battle unit of the scene, by side. The lists that queries answer are the caller's own: units may die
    // while he walks them.
    struct PersonList
    {
        using Persons = std::vector<Link<Person>>;

        static PersonList& I();

        Event<Person&> OnAddPerson;
        Event<Person&> OnRemovePerson;
        Persons All;                     // in the order of their coming
        Persons Players;                 // heroes
        std::vector<Fraction> Fractions; // each at the number of its id

        PersonList() { InitFractions(); }

        void Add(Person* person); // a unit does both itself
        void Remove(Person& person);
        void Clear();
        void InitFractions();

        Fraction& GetFraction(EFraction id) { return Fractions[static_cast<size_t>(id)]; }
        const Persons& Allies() { return GetFraction(EFraction::Player).Persons; }
        const Persons& Enemies() { return GetFraction(EFraction::Enemy).Persons; }
        const Persons& Boss() { return GetFraction(EFraction::Boss).Persons; }
        Persons Simuls(); // the player's citizens

        Persons GetEnemies(EFraction fraction);
        Persons GetEnemies(const Person& person);
        Persons GetEnemies(const Person& person, float radius);
        Persons GetEnemies(const Person& person, Vector3 point, float radius);
        Persons GetAllies(const Person& person); // itself too
        Persons GetAllies(const Person& person, Vector3 point, float radius);
        Persons GetAllExceptBuildyngs(Vector3 point, float radius);
        Person* GetNearestEnemy(Vector3 point, EFraction ofFraction, bool buildings);
        Person* GetEnemyInRange(Vector3 point, EFraction ofFraction, float range); // the first, not the nearest

        // Without a list, for searches of every frame. Nobody may die or change sides in the call.
        template <class Visit>
        void ForEachEnemy(EFraction ofFraction, Visit visit)
        {
            for (const auto& side : Fractions)
                if (!side.IsAlly(ofFraction))
                    for (const auto& link : side.Persons)
                        if (Person* person = link)
                            visit(*person);
        }

        // They walk to their base points without fighting, and after `time` seconds, if that is above 0, go on as
        // before. Unless `all`, who is on his home land stays.
        void MobsGoHome(float time, bool all);
        static void MobsGoHome(const Persons& mobs, float time, bool all);

        // The raid shield. Home is where they have come from: their base point may be the building that they attack.
        void ThrowBack(float time);
        void MobsGoHomeShield(); // enemies and the bosses that may leave

        void RemoveNulls();
        std::string FractionsString() const;
        std::string DebugStringPersons() const;
    };
}
