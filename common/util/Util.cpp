/*
 * Holds the shared random source and reads the short notations for link parameters and damage
 * bonuses. Both parsers rely on SplitTable leaving at least one cell in a row.
 */
#include "common/util/Util.h"

#include "base/Flags.h"
#include "base/RunSeed.h"
#include "common/equipment/combat/DamageBonus.h"

namespace Trelvane::Common::Util
{
    Random Rnd;

    namespace
    {
        // Exists for its initialiser, which runs at program start. It must stay below Rnd, because
        // variables of one file are initialised in the order of their definition.
        [[maybe_unused]] const bool isOfTheRun = RunSeed::Follow(Rnd);
    }

    std::optional<std::string> GetParam(std::string_view link, std::string_view par)
    {
        const auto query = link.find('?');
        if (query == std::string_view::npos)
            return std::nullopt;
        link = link.substr(query + 1);
        // The first entry with the name decides, and one without '=' gives no value.
        for (const auto& entry : StringExtensions::SplitTable(link.substr(0, link.find('#')), '&', '='))
            if (entry[0] == par)
                return entry.size() > 1 ? std::optional(entry[1]) : std::nullopt;
        return std::nullopt;
    }

    std::vector<DamageBonus> ParseDamageBonus(std::string_view s)
    {
        std::vector<DamageBonus> bonuses;
        if (s.empty())
            return bonuses;
        for (const auto& item : StringExtensions::SplitTable(s, '/', ':'))
        {
            auto& bonus = bonuses.emplace_back();
            if (item.size() < 2)
            {
                // The entry keeps its place in the list with a default bonus.
                CLog::Error("ParseDamage failed for: " + std::string(s));
                continue;
            }
            bonus.Targets = MathExtensions::TryParseToEnum<EPersonTarget>(item[0]);
            bonus.Coef = MathExtensions::TryParseToFloat(item[1], 0);
        }
        return bonuses;
    }

    std::string ToCsv(const std::vector<DamageBonus>& list)
    {
        std::string text;
        for (const auto& bonus : list)
            text += fmt::format("{0}{1}:{2}/", text.empty() ? "" : ", ", FlagsNameOf(bonus.Targets), bonus.Coef);
        return text;
    }
}
