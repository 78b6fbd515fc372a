/*
 * Keeps the register of battle units, as one list of all, one of heroes and one for each side, and
 * answers searches over it. Add and Remove keep these lists together and tell listeners last.
 * Searches by side pass over the Fractions table and return fresh lists or a single unit, while
 * the homeward orders change the brains of listed mobs. Links can be null, so each walk tests them
 * before use.
 */
#include "client/battle/units/PersonList.h"

#include <fmt/format.h>

#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/toolkit/ClientPositionExt.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        using Persons = PersonList::Persons;

        // Squared distances spare a root, and the edge itself is outside. The test for a positive
        // radius matters: -5 would otherwise square to 25 and match units.
        bool IsWithin(const Person& person, Vector3 point, float radius)
        {
            return radius > 0 && Vector3::SqrDistance(person.Position(), point) < radius * radius;
        }

        // Matches are appended to what `into` already holds. The two lists must differ, since
        // growing the one being walked would invalidate the loop.
        template <class Test>
        void Collect(const Persons& from, Persons& into, Test test)
        {
            for (const auto& link : from)
                if (const Person* person = link; person && test(*person))
                    into.push_back(link);
        }

        template <class Test>
        Persons OfSides(const std::vector<Fraction>& sides, EFraction own, bool areAllied, Test test)
        {
            Persons found;
            // Results come grouped by side, in the order of Fractions, and within a side in the
            // order of its list.
            for (const auto& side : sides)
                if (side.IsAlly(own) == areAllied)
                    Collect(side.Persons, found, test);
            return found;
        }

        constexpr auto Anybody = [](const Person&) { return true; };

        void SendHome(EnemyProfile& brain, Vector3 home, float time)
        {
            // The old MoveType is copied when the lambda is made, so this must come before the
            // order below overwrites it. With a time of 0 or less no return is planned.
            if (time > 0)
                Dock::SetDelay(&brain, time, [&brain, before = brain.MoveType] { brain.MoveType = before; });
            brain.SetMoveTypeToPointNoFight(home);
        }

        void ThrowBack(const Persons& mobs, float time)
        {
            // The loop runs over a copy, because callers pass the live list of a side, which may
            // change while orders are given.
            for (const Person* person : Persons(mobs))
            {
                auto* brain = person ? person->Mob() : nullptr;
                // A mob already on its way home is skipped. A second order would save
                // ToPointNoFight as the mode to restore, and the mob would never take up its
                // former behaviour.
                if (!brain || brain->MoveType == EMoveType::ToPointNoFight)
                    continue;
                const auto* origin = brain->SpawnPoint.Get();
                // With a spawn point, both the test and the goal use the spawn side; without one,
                // both fall back to BasePoint.
                if (origin ? !brain->IsOnHomeTerra()
                           : !ClientPositionExt::IsOnOneLand(person->Position(), brain->BasePoint))
                    SendHome(*brain, origin ? origin->GetTransform().Position() : brain->BasePoint, time);
            }
        }
    }

    PersonList& PersonList::I()
    {
        static PersonList instance;
        return instance;
    }

    void PersonList::InitFractions()
    {
        Fractions.clear();
        // GetFraction uses the id as an index, so sides must be created in the order of their
        // numbers, starting at 0.
        for (const auto id : ValuesOf<EFraction>())
        {
            auto& side = Fractions.emplace_back(Fraction{id, {}, {}});
            // A side is related to itself, and Neutral to everyone: Player with Neutral gives
            // true, Player with Enemy and Enemy with Boss give false.
            for (const auto other : ValuesOf<EFraction>())
                side.Relations.push_back(id == other || id == EFraction::Neutral || other == EFraction::Neutral);
        }
    }

    void PersonList::Clear()
    {
        // OnRemovePerson is not raised here. Players is only swept by RemoveDead, so heroes can
        // stay in it while All and the side lists start empty.
        All.clear();
        RemoveDead(Players);
        InitFractions();
    }

    void PersonList::Add(Person* person)
    {
        if (!person)
            return EngineLog::Error("Adding null person to person lists");
        All.emplace_back(person);
        // The side is read once, at this moment; a later change of fraction does not move the unit
        // to another list.
        GetFraction(person->GetEFraction()).Persons.emplace_back(person);
        if (person->IsPlayer)
            Players.emplace_back(person);
        // Raised last, so that listeners already find the unit in the lists.
        OnAddPerson(*person);
    }

    void PersonList::Remove(Person& person)
    {
        const auto take = [&person](Persons& list)
        { return std::erase_if(list, [&person](const Person* listed) { return !listed || listed == &person; }); };
        // Every side is searched, not just the unit's present one, so a unit that changed sides
        // leaves no link behind. Null links are swept out on the way.
        for (auto& side : Fractions)
            take(side.Persons);
        take(Players);
        if (take(All) > 0)
            OnRemovePerson(person);
    }

    // ---- queries ----

    Persons PersonList::Simuls()
    {
        Persons found;
        Collect(Allies(), found,
                [](const Person& person) { return EnumsExtensions::GetGroup(person.Id) == EPersonGoup::Citizen; });
        return found;
    }

    Persons PersonList::GetEnemies(EFraction fraction)
    {
        return OfSides(Fractions, fraction, false, Anybody);
    }

    Persons PersonList::GetEnemies(const Person& person)
    {
        return GetEnemies(person.GetEFraction());
    }

    Persons PersonList::GetEnemies(const Person& person, float radius)
    {
        return GetEnemies(person, person.Position(), radius);
    }

    // A hidden ally or a fallen hero stays listed, but nothing that strikes an area reaches him.
    Persons PersonList::GetEnemies(const Person& person, Vector3 point, float radius)
    {
        return OfSides(Fractions, person.GetEFraction(), false, [&](const Person& enemy)
                       { return IsWithin(enemy, point, radius) && enemy.IsActive() && !enemy.IsDead(); });
    }

    Persons PersonList::GetAllies(const Person& person)
    {
        return OfSides(Fractions, person.GetEFraction(), true, Anybody);
    }

    Persons PersonList::GetAllies(const Person& person, Vector3 point, float radius)
    {
        // Unlike the enemy search by radius, this one also returns inactive and dead units.
        return OfSides(Fractions, person.GetEFraction(), true,
                       [&](const Person& ally) { return IsWithin(ally, point, radius); });
    }

    Persons PersonList::GetAllExceptBuildyngs(Vector3 point, float radius)
    {
        Persons found;
        Collect(All, found, [&](const Person& person)
                { return person.CurPersonRace != EPersonRace::Turret && IsWithin(person, point, radius); });
        return found;
    }

    Person* PersonList::GetNearestEnemy(Vector3 point, EFraction ofFraction, bool buildings)
    {
        Person* nearest = nullptr;
        // Starting from infinity lets any first candidate win, and null is returned if there is
        // none. Squared distances order units just as true ones do, and a tie keeps the earlier
        // unit.
        float least = std::numeric_limits<float>::infinity();
        ForEachEnemy(ofFraction,
                     [&](Person& enemy)
                     {
                         if (!buildings && enemy.CurPersonRace == EPersonRace::Turret)
                             return;
                         if (const float distance = Vector3::SqrDistance(enemy.Position(), point); distance < least)
                         {
                             least = distance;
                             nearest = &enemy;
                         }
                     });
        return nearest;
    }

    Person* PersonList::GetEnemyInRange(Vector3 point, EFraction ofFraction, float range)
    {
        Person* first = nullptr;
        ForEachEnemy(ofFraction,
                     [&](Person& enemy)
                     {
                         // ForEachEnemy can't be stopped early, so later units are passed over
                         // once one is found.
                         if (!first && IsWithin(enemy, point, range))
                             first = &enemy;
                     });
        return first;
    }

    // ---- sending mobs home ----

    void PersonList::MobsGoHome(const Persons& mobs, float time, bool all)
    {
        for (const Person* person : Persons(mobs))
        {
            auto* brain = person ? person->Mob() : nullptr;
            if (!brain || brain->MoveType == EMoveType::ToPointNoFight ||
                (!all && ClientPositionExt::IsOnOneLand(person->Position(), brain->BasePoint)))
                continue;
            SendHome(*brain, brain->BasePoint, time);
        }
    }

    void PersonList::MobsGoHome(float time, bool all)
    {
        MobsGoHome(Enemies(), time, all);
        MobsGoHome(Boss(), time, all);
    }

    void PersonList::ThrowBack(float time)
    {
        // The namespace has to be named, because inside the class the member ThrowBack hides the
        // free function.
        Client::ThrowBack(Enemies(), time);
        Client::ThrowBack(Boss(), time);
    }

    void PersonList::MobsGoHomeShield()
    {
        // This is a copy of the side's list, so adding bosses to it leaves the register unchanged.
        auto mobs = Enemies();
        Collect(Boss(), mobs,
                [](const Person& boss) { return EnumsExtensions::GetGroup(boss.Id) != EPersonGoup::CastleBoss; });
        // A negative time means no timer, so the mobs are not switched back from here.
        Client::ThrowBack(mobs, -1);
    }

    // ---- for developers ----

    void PersonList::RemoveNulls()
    {
        if (const auto count = RemoveDead(All); count > 0)
            Log::Error(fmt::format("Remove null persons: {0}", count));
    }

    std::string PersonList::FractionsString() const
    {
        std::string head = "Fractions: ", lines;
        for (const auto& side : Fractions)
        {
            // Comparing addresses finds the first side, which gets no separator. Each later row
            // lists its relations in the same order as this heading.
            head += (&side == &Fractions.front() ? "" : "\t| ") + NameOf(side.Id);
            lines += "\n" + NameOf(side.Id) + ":\t";
            for (size_t i = 0; i < side.Relations.size(); ++i)
                lines.append(i > 0 ? "\t| " : "").append(side.Relations[i] ? "True" : "False");
        }
        return head + lines;
    }

    std::string PersonList::DebugStringPersons() const
    {
        auto text = fmt::format("All: {0}", All.size());
        for (const auto& side : Fractions)
            text += ", " + side.ToString();
        return text;
    }
}
