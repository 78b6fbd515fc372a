/*
 * Converts a spell between a table row, its fields and JSON. The constructor reads 16 cells by
 * position and ToCsv writes the same 16 in the same order, so a changed column has to change in
 * both. ToString goes through SpellText, which holds the names of enum members in place of their
 * numbers.
 */
#include "common/equipment/abilities/Spell.h"

#include <fmt/format.h>

#include "common/protocol/Serialization.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // A spell as a person reads it: names instead of numbers.
        struct SpellText
        {
            // ToString fills this by position, so the order of declaration counts: two swapped
            // strings would still compile and end up under the wrong names.
            std::string Id, Buff, Target, Energy;
            int EnergyCost = 0;
            std::string Condition;
            float CastTime = 0, BreakDamage = 0;
            std::string Animation, CastEffect;
            bool NoEffect = false;
            float Distance = 0, Value = 0, Time = 0, Radius = 0, Interval = 0;

            FIELDS(Id, Buff, Target, Energy, EnergyCost, Condition, CastTime, BreakDamage, Animation, CastEffect,
                   NoEffect, Distance, Value, Time, Radius, Interval)
        };

        RECORDS(SpellText)

        // Members of number 0 are left out, like every other zero.
        template <class E>
        std::string Named(E member)
        {
            return ToNumber(member) == 0 ? "" : NameOf(member);
        }
    }

    // The row needs at least 16 cells, as a span does not check its index; SpellList drops shorter
    // rows beforehand. A number that cannot be read becomes 0, not the default from the header: an
    // unreadable EnergyCost gives 0 rather than 30.
    Spell::Spell(std::span<const std::string> row)
    {
        using namespace MathExtensions;
        const auto number = [&](size_t cell) { return TryParseToFloat(row[cell], 0); };
        Id = TryParseToEnum<EAbility>(row[0]);
        Buff = TryParseToEnum<EBuff>(row[1]);
        Target = TryParseToEnum<ESpellTarget>(row[2]);
        Energy = TryParseToEnum<EAbilityEnergy>(row[3]);
        EnergyCost = TryParseToInt(row[4], 0);
        Condition = TryParseToEnum<ESpellCondition>(row[5]);
        CastTime = number(6);
        BreakDamage = number(7);
        Animation = row[8];
        CastEffect = TryParseToEnum<EVisualEffect>(row[9]);
        // Only the first letter counts, so "True" from ToCsv and "true" both set the flag, while
        // an empty cell leaves it false.
        NoEffect = row[10].starts_with('t') || row[10].starts_with('T');
        Distance = number(11);
        Value = number(12);
        Time = number(13);
        Radius = number(14);
        Interval = number(15);
    }

    std::string Spell::ToCsv() const
    {
        // Without a format, fmt writes the shortest digits that read back as the same float, such
        // as 0.5 or 3.
        return fmt::format("{0}\t{1}\t{2}\t{3}\t{4}\t{5}\t{6}\t{7}\t{8}\t{9}\t{10}\t{11}\t{12}\t{13}\t{14}\t{15}",
                           NameOf(Id), NameOf(Buff), NameOf(Target), NameOf(Energy), EnergyCost, NameOf(Condition),
                           CastTime, BreakDamage, Animation, NameOf(CastEffect), NoEffect ? "True" : "False", Distance,
                           Value, Time, Radius, Interval);
    }

    std::string Spell::ToString() const
    {
        return Serialization::ToJsonMin(SpellText{Named(Id), Named(Buff), Named(Target), Named(Energy), EnergyCost,
                                                  Named(Condition), CastTime, BreakDamage, Animation, Named(CastEffect),
                                                  NoEffect, Distance, Value, Time, Radius, Interval});
    }
}
