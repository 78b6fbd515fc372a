/*
 * Keeps the table of spells in memory, in table order and with an index by ability. The table is
 * loaded on first use, and FromCsv puts another in its place.
 */
#include "common/equipment/abilities/SpellList.h"

#include <algorithm>

#include "base/OrderedMap.h"
#include "common/texts/ReadOnce.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr size_t Cells = 16;

        struct Table
        {
            std::vector<Spell> Spells;
            // Holds indexes rather than pointers, because Spells moves its elements when it grows.
            OrderedMap<EAbility, size_t> Places;

            explicit Table(std::string csv)
            {
                // Runs over the whole text before it is split, so a comma cannot separate cells,
                // and one in an animation name turns into a dot too.
                std::ranges::replace(csv, ',', '.'); // decimal commas
                for (const auto& row : StringExtensions::SplitTable(csv))
                {
                    if (row.size() < Cells)
                    {
                        CLog::Error("The table of spells has a short row: " + row[0]);
                        continue;
                    }
                    const auto& spell = Spells.emplace_back(row);
                    // If an ability has two rows, both stay in the list and Get finds the later
                    // one.
                    Places[spell.Id] = Spells.size() - 1;
                }
            }
        };

        TextLocalExt::ReadOnce<Table> Current([] { return Table(TextLocalExt::LoadSpellsData().value_or("")); });
    }

    const std::vector<Spell>& SpellList::List()
    {
        return (*Current).Spells;
    }

    const Spell* SpellList::Get(EAbility ability)
    {
        const auto& table = *Current;
        const auto* place = table.Places.TryGet(ability);
        return place ? &table.Spells[*place] : nullptr;
    }

    void SpellList::FromCsv(const std::string& csv)
    {
        // The new table is parsed in full before Set, so an exception while parsing leaves the old
        // list in place.
        Current.Set(Table(csv));
    }

    std::string SpellList::ToCsv()
    {
        std::string csv;
        for (const auto& spell : List())
            csv += (csv.empty() ? "" : "\n") + spell.ToCsv();
        return csv;
    }
}
