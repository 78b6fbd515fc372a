/*
 * Works out an enemy attack on a cell: its strength, the price of having it early, when it shows
 * on the map, and what it does to the buildings while the player is away. Strength starts from the
 * player's counters and grows with Power; the speed-up price and the offline strike both build on
 * it. OfflineAttak changes the map itself, removing destroyed buildings and freeing a lost cell,
 * and returns a report from which GetInfo makes the text.
 */
#include "common/terra/holding/ReverseAttack.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    EReverseAttackDirection ReverseAttack::GetAttackDirection() const
    {
        // With equal X the cells are told apart by Y, otherwise by X alone. A target at (3, 4)
        // with its frontier at (3, 5) is attacked FromS.
        if (Target.X == Frontier.X)
            return Target.Y < Frontier.Y ? EReverseAttackDirection::FromS : EReverseAttackDirection::FromN;
        return Target.X < Frontier.X ? EReverseAttackDirection::FromE : EReverseAttackDirection::FromW;
    }

    float ReverseAttack::GetCP(const TerraPlayer& player) const
    {
        // Power 0 still has the base strength; Power 2 has three times that.
        return player.Counters.GetReverseAttakCP() * static_cast<float>(Power + 1);
    }

    float ReverseAttack::GetCP(const BaseTerra& map) const
    {
        const auto player = map.GetPlayer(Target);
        // Without a player at the target there is nothing to scale from, so the offline strike
        // then has no power.
        return player ? GetCP(*player) : 0;
    }

    float ReverseAttack::GetCPWhithWaves(const TerraPlayer& player) const
    {
        // Each wave beyond the first adds a tenth: 5 waves give 1.4 times the strength of one.
        return GetCP(player) * (static_cast<float>(Waves) * 0.1F + 0.9F);
    }

    int ReverseAttack::GetSpeedUpCost(const TerraPlayer& player) const
    {
        constexpr float fullPriceFrom = 600; // seconds
        const float cp = GetCP(player);
        const float time = std::min(static_cast<float>(Times::GlobalSecondsFromNow(Time)) / fullPriceFrom, 1.0F);
        CLOG(Info, fmt::format("GetSpeedUpCost: cp={0}, %t={1}, Waves={2}", cp, time, Waves));
        // With 300 seconds left, a cp of 100 and 3 waves this is 0.5 * 300 = 150 times the
        // coefficient, cut to a whole number.
        return ToIntTruncated(time * (cp * static_cast<float>(Waves)) * MainConstants::ReverseSpeedupCostCoef);
    }

    bool ReverseAttack::IsCanSpeedup() const
    {
        const int left = Times::GlobalSecondsFromNow(Time);
        return left > Times::ReverseSpeedupFrom && left < Times::ReverseSpeedupTo;
    }

    // In force: ReverseAttackSystem::OnFrame, 60 seconds before.
    bool ReverseAttack::IsNeedShowByTime() const
    {
        return Times::GlobalSecondsFromNow(Time) < Times::ReverseOnlineTimeout;
    }

    // In force: ReverseAttackSystem::OnFrame, 60 seconds before.
    bool ReverseAttack::IsTryOnMap()
    {
        // Far and FinalBoss attacks count as on the map from the start, so their Status is left
        // alone.
        if (!IsOnMap() && IsNeedShowByTime())
            Status = EReverseAttackState::Shown;
        return IsOnMap();
    }

    bool ReverseAttack::IsEqual(const ReverseAttack& attack) const
    {
        // Only the two cells count: attacks that differ in time or type are still equal when these
        // match.
        return Target.IsEqual(attack.Target) && Frontier.IsEqual(attack.Frontier);
    }

    bool ReverseAttack::IsCorrect(const BaseMap& map) const
    {
        const auto target = map.GetTerraOrNull(Target);
        const auto frontier = map.GetTerraOrNull(Frontier);
        return frontier && !frontier->ITC && target && target->ITC;
    }

    namespace
    {
        // The attack on the buildings of one cell.
        struct Assault
        {
            BaseBuildings& Buildings;
            OfflineAttakReport& Report;
            int Defence; // combat potential of all buildings
            float Power; // what is left of the attack's

            void Hit(const Ref<Building>& building)
            {
                // Defence stays the same for the whole strike while Power shrinks from hit to hit.
                // With Defence 100, a draw of 150 and Power 75 the damage is 0.5; once Power is at
                // or below 0 there is none.
                const float strength = Power / static_cast<float>(Util::Rand(Defence, 2 * Defence));
                const float damage = strength > 0 ? std::min(strength, 1.0F) : 0;
                const float before = building->HP;
                building->HP -= damage;
                // The floor is drawn anew at each hit but does not lift HP above what it was: from
                // 0.5, a hit of 0.45 with a draw of 12 leaves 0.12, while 0.03 remains 0.03.
                if (building->IsCapsuleOrFlag()) // these always keep a little
                    building->HP =
                        std::max(building->HP, std::min(before, static_cast<float>(Util::Rand(5, 20)) / 100));
                // Damage uses up power in step with the building's CP, so the order of the list
                // decides who meets the attack at full strength.
                Power -= damage * static_cast<float>(building->GetCP());
                Report.Damage += damage;
                if (building->HP > 0)
                    return;
                Buildings.Remove(building); // it can be raised again
                CollectionsExtensions::AddCount(Report.DestroyedBuildings, building->Id);
            }
        };
    }

    Ref<OfflineAttakReport> ReverseAttack::OfflineAttak(BaseTerra& map, float coef) const
    {
        auto report = MakeRef<OfflineAttakReport>();
        // A copy, so that the report holds the attack as it was at the strike.
        report->Attack = MakeRef<ReverseAttack>(*this);
        // The result is then still None, which GetInfo words as an attack that did not begin.
        if (!IsCorrect(map.Map))
            return report;

        // Taken before any hit: the mean at the end is over the buildings that the cell had then,
        // destroyed ones included.
        const auto buildings = map.Buildings.GetBuildings(Target);
        int defence = 0;
        for (const auto& building : buildings)
            defence += building->GetCP();
        Assault assault{map.Buildings, *report, defence, GetCP(map) * coef};
        report->Power = ToIntTruncated(assault.Power);
        for (const auto& building : buildings)
            assault.Hit(building);
        // What power is left goes once more over the buildings still there; there is no third
        // round.
        if (assault.Power > 0)
            for (const auto& building : map.Buildings.GetBuildings(Target))
                assault.Hit(building);

        const auto holdsLand = [](const auto& building) { return building->IsFlag() || building->IsLanding(); };
        report->Result = EReverseAttackResult::Damage;
        // A cell with no buildings at all counts as captured too.
        if (std::ranges::none_of(map.Buildings.GetBuildings(Target), holdsLand))
        {
            report->Result = EReverseAttackResult::Capture;
            map.FreeTerra(map.Map.GetTerra(Target));
        }
        if (!buildings.empty())
            report->Damage /= static_cast<float>(buildings.size());
        return report;
    }

    std::string ReverseAttack::ToString() const
    {
        return fmt::format("{0}->{1} {2} min., {3}/{4} waves", Frontier.ToString(), Target.ToString(),
                           Times::GlobalSecondsFromNow(Time) / Times::Minute, WavesCurrent, Waves);
    }

    std::string ReverseAttack::ToStringName() const
    {
        return fmt::format("{0} x{1}", NameOf(Type), Waves);
    }

    std::string OfflineAttakReport::GetInfo() const
    {
        // The template is picked by language at run time, so translations must keep the numbered
        // placeholders; fmt can check them only while formatting.
        const auto prefix = fmt::format(fmt::runtime(InLanguage("Вражеская атака на землю ({0}) с ({1}) ")),
                                        Attack->Target.ToString(), Attack->Frontier.ToString());
        int destroyed = 0;
        for (const auto& [id, count] : DestroyedBuildings)
            destroyed += count;
        const auto details = fmt::format(
            fmt::runtime(InLanguage("{0} мощностью {1} уничтожила {2} зданий. Повреждения составили {3:.0f}%. ")),
            prefix, Power, destroyed, Damage * 100);
        switch (Result)
        {
        case EReverseAttackResult::Failed: return prefix + TextResource::НеСостоялась;
        case EReverseAttackResult::Damage: return details;
        case EReverseAttackResult::Capture: return details + TextResource::СтабилизаторРазрушенЗемляУтрачена;
        default: return prefix + TextResource::НеНачиналась;
        }
    }
}
