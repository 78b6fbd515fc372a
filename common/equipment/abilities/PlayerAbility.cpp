/*
 * Turns the text table of hero abilities into a map from ability to its data and answers lookups
 * in it. Parse reads the rows and notes which abilities name the same synergy group; once all rows
 * are in, it links the members of each group to one another. Abilities() does this on its first
 * call and keeps the result until the program ends, so references from Get stay valid.
 */
#include "common/equipment/abilities/PlayerAbility.h"

#include "common/texts/FileResource.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        using MathExtensions::TryParseToEnum;

        constexpr size_t AbilityCell = 5;
        constexpr size_t FirstSynergyCell = 6;
        constexpr size_t SynergyEnd = 11;
        // Parse checks a row against this once, which lets Read index the cells without further
        // checks.
        constexpr size_t Cells = 12;

        // Text that matches none of the three, an empty cell too, counts as Passive.
        EAbilityEnergy ParseEnergy(std::string_view text)
        {
            return text == "Я"    ? EAbilityEnergy::Rage
                   : text == "М"  ? EAbilityEnergy::Morale
                   : text == "ЯМ" ? EAbilityEnergy::RageMorale
                                  : EAbilityEnergy::Passive;
        }

        PlayerAbility Read(const StringExtensions::Row& row)
        {
            PlayerAbility ability;
            ability.Class = TryParseToEnum<EHeroClass>(row[0]);
            ability.Energy = ParseEnergy(row[1]);
            ability.Taer = MathExtensions::TryParseToInt(row[2], 0);
            ability.Characteristic = TryParseToEnum<EParamType>(row[3]);
            ability.Effect = TryParseToEnum<EAbilityEffect>(row[4]);
            ability.Id = PlayerAbilityCollection::GetId(row);
            return ability;
        }
    }

    const PlayerAbility& PlayerAbilitySynergy::GetAbility() const
    {
        return PlayerAbilityCollection::Get(AbilityId);
    }

    std::vector<PlayerAbilitySynergy> PlayerAbility::GetSynergyAbilities(int max) const
    {
        const auto count = static_cast<size_t>(std::max(max, 0));
        if (count >= Synergy.size())
            return Synergy;
        // Entries are taken in turn from each type, so that one crowded type does not fill the
        // list. With three entries of one type, one of another and a max of 3, pass 0 takes one of
        // each and pass 1 a second one of the first type. The loop ends because count is below the
        // number of entries here.
        OrderedMap<EAbilitySynergy, std::vector<PlayerAbilitySynergy>> types;
        for (const auto& entry : Synergy)
            types[entry.SynergyType].push_back(entry);
        std::vector<PlayerAbilitySynergy> chosen;
        for (size_t pass = 0; chosen.size() < count; ++pass)
            for (const auto& [type, entries] : types)
                if (pass < entries.size() && chosen.size() < count)
                    chosen.push_back(entries[pass]);
        return chosen;
    }

    const PlayerAbilityCollection::Table& PlayerAbilityCollection::Abilities()
    {
        static const auto table = Parse(FileResource::PAbilities().value_or(""));
        return table;
    }

    const PlayerAbility& PlayerAbilityCollection::Get(EAbility id)
    {
        const auto* ability = Abilities().TryGet(id);
        if (!ability)
            throw std::out_of_range("no hero class has the ability " + NameOf(id));
        return *ability;
    }

    EAbility PlayerAbilityCollection::GetId(const std::vector<std::string>& row)
    {
        return TryParseToEnum<EAbility>(row.at(AbilityCell));
    }

    // Partners are looked up in Abilities(), so Get throws for one that is not there.
    std::vector<const PlayerAbility*> PlayerAbilityCollection::GetSynergyAbilities(const PlayerAbility& ability)
    {
        std::vector<const PlayerAbility*> partners;
        for (const auto& entry : ability.Synergy)
            partners.push_back(&entry.GetAbility());
        return partners;
    }

    PlayerAbilityCollection::Table PlayerAbilityCollection::Parse(const std::string& text)
    {
        Table table;
        OrderedMap<std::string, std::vector<PlayerAbilitySynergy>> groups;
        for (const auto& row : StringExtensions::SplitTable(text))
        {
            if (row.size() < Cells)
            {
                CLog::Error("The table of abilities has a short row: " + row[0]);
                continue;
            }
            const auto id = GetId(row);
            table[id] = Read(row);
            // The column's number becomes the type of synergy, so the numbers of EAbilitySynergy
            // must follow the columns.
            for (size_t cell = FirstSynergyCell; cell < SynergyEnd; ++cell)
                if (!row[cell].empty() && row[cell] != "0")
                    groups[row[cell]].push_back({id, static_cast<EAbilitySynergy>(cell)});
        }
        // Linking waits for the last row, since a partner may stand further down the table. In a
        // group of A, B and C, A receives B and C, each with the type of the column in the
        // partner's own row.
        for (const auto& [name, members] : groups)
            for (size_t own = 0; own < members.size(); ++own)
                for (size_t other = 0; other < members.size(); ++other)
                    if (own != other)
                        table[members[own].AbilityId].Synergy.push_back(members[other]);
        return table;
    }
}
