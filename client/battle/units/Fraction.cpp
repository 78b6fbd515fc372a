/*
 * Answers which side a unit is on and whether that side counts another as an ally. A unit is
 * looked up by its EFraction in PersonList.
 */
#include "client/battle/units/Fraction.h"

#include <fmt/format.h>

#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"

namespace Trelvane::Client
{
    bool Fraction::SetAlly(EFraction to, bool ally)
    {
        // Relations must already reach this number, as indexing adds nothing; the other side's own
        // entry stays as it was.
        Relations[static_cast<size_t>(to)] = ally;
        return ally;
    }

    std::string Fraction::ToString() const
    {
        return fmt::format("{0}: {1}", NameOf(Id), Persons.size());
    }

    Fraction& FractionExt::GetFraction(const Person& person)
    {
        return GetFraction(person.GetEFraction());
    }

    Fraction& FractionExt::GetFraction(EFraction id)
    {
        return PersonList::I().GetFraction(id);
    }

    bool FractionExt::IsFriendOf(const Person& person, const Person& other)
    {
        return GetFraction(person).IsAlly(other.GetEFraction());
    }
}
