/*
 * Loads a table of bonuses and picks from it the candidates for a player's offer. Parse reads the
 * rows and passes each filled cell to Add, which files it under standing, activity, one skill
 * level and the style. GetPremiumShopData works out the player's levels and gathers the lists of
 * his pronounced styles through Get. Add and Get both choose the skill by IsCraft and locate the
 * segment with Find, so they have to stay in step.
 */
#include "common/player/shop/PremiumShopData.h"

#include <fmt/format.h>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/texts/FileResource.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr size_t LevelCells = 4; // before the lists of bonuses
        constexpr std::string_view Bestseller = "bestseller";

        std::vector<EBonus> ParseBonuses(const std::string& cell)
        {
            std::vector<EBonus> bonuses;
            for (const auto& name : StringExtensions::SplitList(cell, ','))
            {
                auto bonus = MathExtensions::TryParseToEnum<EBonus>(name);
                // An unknown name is logged and replaced, so one typing error does not cost the
                // rest of the list.
                if (bonus == EBonus::None)
                {
                    CLog::Error("ParseShop: " + name + " not bonus");
                    bonus = EBonus::PackArmor;
                }
                bonuses.push_back(bonus);
            }
            return bonuses;
        }

        bool IsBlank(std::string_view cell)
        {
            return cell.find_first_not_of(" \t") == std::string_view::npos;
        }
    }

    const PremiumShopData& PremiumShopData::I()
    {
        // Parsed once, on first use. Without the resource the table has no entries, and
        // GetPremiumShopData falls back to its last resort.
        static const auto table = []
        {
            PremiumShopData loaded;
            loaded.Parse(FileResource::PremiumShopData().value_or(""));
            return loaded;
        }();
        return table;
    }

    void PremiumShopData::Parse(std::string_view source)
    {
        const auto rows = StringExtensions::SplitTable(source);
        for (size_t i = 1; i < rows.size(); ++i)
        {
            const auto& row = rows[i];
            // A row that ends with the levels has no lists to offer.
            if (row.size() <= LevelCells)
                continue;
            // The surplus cells would have no style name above them, and reading one from the
            // first row would run past its end.
            if (row.size() > rows[0].size())
            {
                CLog::Error(fmt::format("ParseShop: row {0} is longer than the first one", i));
                continue;
            }
            // Turns the table's count from 1 into the count from 0. Text that is no number becomes
            // 0 - 1 = -1, which Find rejects.
            const auto level = [&row](size_t cell) { return MathExtensions::TryParseToInt(row[cell], 0) - 1; };
            for (size_t cell = LevelCells; cell < row.size(); ++cell)
                if (!IsBlank(row[cell]))
                    Add(level(3), level(2), level(1), level(0), rows[0][cell], ParseBonuses(row[cell]));
        }
    }

    void PremiumShopData::Add(int age, int activ, int combat, int craft, std::string_view archi,
                              std::vector<EBonus> bonuses)
    {
        // A later list for the same segment and style replaces the earlier one. Find is const
        // because Get needs it too; Add itself is not, so the cast reaches a cell of a table that
        // may be changed.
        if (const auto* cell = Find(age, activ, IsCraft(archi) ? craft : combat))
            (*const_cast<Cell*>(cell))[std::string(archi)] = std::move(bonuses);
    }

    const std::vector<EBonus>* PremiumShopData::Get(int age, int activ, int combat, int craft,
                                                    std::string_view archi) const
    {
        const auto* cell = Find(age, activ, IsCraft(archi) ? craft : combat);
        return cell ? cell->TryGet(archi) : nullptr;
    }

    const PremiumShopData::Cell* PremiumShopData::Find(int age, int activ, int skill) const
    {
        for (const int level : {age, activ, skill})
            if (level < 0 || level >= MaxSize)
            {
                CLog::Error(fmt::format("PremiumShopData: no segment {0}, {1}, {2}", age, activ, skill));
                return nullptr;
            }
        // Flattens three levels into one index: 1, 2, 3 gives (1 * 5 + 2) * 5 + 3 = 38, and the
        // highest, 4, 4, 4, gives 124. The range check above keeps one level from spilling into
        // the next.
        return &cells_[static_cast<size_t>((age * MaxSize + activ) * MaxSize + skill)];
    }

    bool PremiumShopData::IsCraft(std::string_view archi)
    {
        // These names must match both the first row of the table and the names of the styles, or
        // the wrong skill level is used.
        return archi == "craft" || archi == "craftquest" || archi == "sharp" || archi == "melt";
    }

    std::vector<EBonus> PremiumShopData::GetPremiumShopData(const Player& player,
                                                            const PlayerArchetype& archetype) const
    {
        const int age = PlayerArchetype::GetStandingGroup(player);
        const int activ = archetype.GetGroupActivity();
        const int combat = PlayerArchetype::GetCombatSkillGroup(player);
        const int craft = PlayerArchetype::GetCraftSkillGroup(player);

        std::vector<EBonus> candidates;
        const auto append = [&](std::string_view archi)
        {
            if (const auto* bonuses = Get(age, activ, combat, craft, archi))
                candidates.insert(candidates.end(), bonuses->begin(), bonuses->end());
        };
        std::string styles;
        // Several styles may pass the threshold. Their lists are joined, and a bonus named by two
        // of them is in the candidates twice.
        for (const auto& style : archetype.Params)
            if (style.Avg > MainConstants::ArchtypeAvgCoef)
            {
                append(NameOf(style.Name));
                styles += (styles.empty() ? "" : ", ") + style.ToString();
            }
        // The general list stands in when no style qualified or none had an entry. It goes by
        // combat skill, as IsCraft does not know it.
        if (candidates.empty())
            append(Bestseller);
        if (candidates.empty())
        {
            CLog::Error(
                fmt::format("GetPremiumShopData no data for: age={0}, activ={1}, combat={2}, craft={3}, arhs={4}", age,
                            activ, combat, craft, styles));
            // Keeps the promise of a list that is never empty, on which the drawing in PremiumShop
            // relies.
            candidates.push_back(EBonus::SBochka);
        }
        return candidates;
    }
}
