/*
 * Brings later buildings to the form of the first of their group, lists the next prizes and picks
 * the kind of piece a player should get next. OwnBuilds draws the line: KeepStep leaves those
 * buildings alone and overwrites the others, while GetNextPrizes drops the others before it draws.
 * GetNextPiece is separate and compares piece counts with the unlock prices.
 */
#include "common/player/bonuses/Unlocking.h"

#include <algorithm>
#include <array>
#include <map>
#include <ranges>

#include "common/player/bonuses/BonusUnlockData.h"
#include "common/player/bonuses/PlayerUnlock.h"
#include "common/player/progress/League.h"
#include "common/terra/buildings/BuildingType.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr std::array OwnBuilds{EBuilding::DTurret, EBuilding::DTurretB, EBuilding::EcoAmplifier};

        template <class List, class T>
        bool Has(const List& list, T value)
        {
            return std::ranges::find(list, value) != list.end();
        }

        void Follow(PlayerProgresses<EBuilding>& set, EBuilding follower, EBuilding first)
        {
            // Without the leader in the set there is nothing to copy. The second test also keeps a
            // leader that is in OwnBuilds from being copied onto itself.
            const auto* before = set.Get(first);
            if (!before || Has(OwnBuilds, follower))
                return;
            // Both values are read out before Add, which may move the entries that before points
            // into.
            const int form = before->Form;
            const float progress = before->Progress;
            auto* known = set.Get(follower);
            auto& entry = known ? *known : set.Add(follower);
            entry.Form = form;
            entry.Progress = progress;
        }
    }

    bool Unlocking::IsFollower(const AnyItem& prize)
    {
        return prize.Type == EVictoryPrizeType::Building && !Has(OwnBuilds, prize.GetBuilding());
    }

    void Unlocking::KeepStep(PlayerUnlock& unlock)
    {
        for (const auto group : {EBuildingGroup::Defence, EBuildingGroup::Upgrades})
        {
            const auto lines = BuildingTypeData::Lines(group);
            for (const auto kind : lines | std::views::values | std::views::join)
                if (kind != EBuilding::EcoPlate) // it has one form
                    Follow(unlock.Builds, kind, lines.at(0).front());
        }
    }

    std::vector<AnyItem> Unlocking::GetNextPrizes(const PlayerUnlock& unlock)
    {
        // Works on a copy, so that dropping the followers leaves the player's record alone. The
        // pointers lead into that copy, hence the conversion to AnyItem before it goes.
        auto own = unlock;
        std::erase_if(own.Builds.Progress, [](const auto& building) { return !Has(OwnBuilds, building.Id); });
        std::vector<AnyItem> prizes;
        for (const auto* progress : own.GetNextPrizes())
            prizes.push_back(progress->ToAnyItem());
        return prizes;
    }

    EBonus Unlocking::GetNextPiece(const PlayerUnlock& unlock, const League& league)
    {
        constexpr size_t nearest = 2; // with one alone the first would come in an evening, with all of them never

        using Lack = std::pair<int, EBonus>; // how many of a kind
        std::multimap<int, Lack> wanted;     // by how many pieces are lacking in all
        const auto look = [&](const BonusCostUnlock& price)
        {
            // Each lack stops at zero, so a surplus of one kind does not make up for the other:
            // needing 10 and 6 while holding 12 and 2 gives 0 and 4, in all 4.
            const Lack first{std::max(price.Sum1 - unlock.Count(price.Bonus1), 0), price.Bonus1};
            const Lack second{std::max(price.Sum2 - unlock.Count(price.Bonus2), 0), price.Bonus2};
            if (const int all = first.first + second.first; price.Lvl < league.MaxLevel() && all > 0)
                wanted.emplace(all, second.first > first.first ? second : first);
        };
        for (const auto& [ally, price] : BonusUnlockData::MobCost())
            if (!unlock.Allies.Contains(ally))
                look(price);
        for (const auto& [node, price] : BonusUnlockData::ProgressCost())
            if (!Has(unlock.TreeNodes, node) && node != EBonus::TCitizensNeeds) // nothing counts for that one
                look(price);
        // If the two nearest unlocks lack 3 of one kind and 5 of another, the second kind wins; on
        // a tie the nearer unlock does. With nothing wanted the answer is None.
        Lack most{0, EBonus::None};
        for (const auto& lack : wanted | std::views::take(nearest) | std::views::values)
            if (lack.first > most.first)
                most = lack;
        return most.second;
    }
}
