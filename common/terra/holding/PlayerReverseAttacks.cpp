/*
 * Makes the counter-attacks on a player's border cells, sets their times and resolves those that
 * fall due while he is away. GenerateReverseAttacks is the main path: it surveys the border, drops
 * attacks that no longer fit, tops the list up, then delays old timers and times the new attacks.
 * While Total is 0 it can make the first group instead and return. LastEnd, from which the calm is
 * measured, decides whether nearby attacks are delayed and whether OfflineAttak may strike. An
 * attack with Time 0 or less counts as not yet timed.
 */
#include "common/terra/holding/PlayerReverseAttacks.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/positions/PositionExt.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // Attacks of a story or of a boss keep their own time.
        bool IsOrdinary(const Ref<ReverseAttack>& attack)
        {
            return attack->Type != EReverseAttack::FinalBoss && attack->Type != EReverseAttack::Boss;
        }

        bool IsNearby(const ReverseAttack& attack)
        {
            return attack.Type == EReverseAttack::Small || attack.Type == EReverseAttack::Big;
        }

        bool IsFought(const ReverseAttack& attack)
        {
            return attack.Status == EReverseAttackState::Shown;
        }

        Ref<ReverseAttack> NewAttack(const ReverseTerras& border)
        {
            return MakeRef<ReverseAttack>(border.To->GetPosition(), border.From->GetPosition());
        }
    }

    int ReverseAttackTerras::SidesCount() const
    {
        // Counts borders, not cells: an enemy cell that touches two of the player's cells counts
        // twice.
        size_t count = 0;
        for (const auto& [own, enemies] : ReversePotential)
            count += enemies.size();
        return static_cast<int>(count);
    }

    // ---- making them ----

    ReverseAttackTerras PlayerReverseAttacks::GetReverseAttackTerras(const BaseMap& map, const std::string& playerId,
                                                                     const BaseMap::Test& filter)
    {
        ReverseAttackTerras terras{playerId, {}, 0, 0};
        for (const auto& own : map.GetTerras(playerId))
        {
            // The entry is made even if no enemy turns up. The reference stays good because
            // nothing more is added to the vector until the next round.
            auto& enemies = terras.ReversePotential.emplace_back(own, BaseMap::Cells()).second;
            for (const auto& pos : PositionExt::MakeNearCoordsSetBorders(own->GetPosition()))
            {
                const auto near = map.GetTerraOrNull(pos);
                // A neighbour off the map counts as blocked, like Dummy and Silver. One that fails
                // the filter, or the ITC test when there is no filter, goes into neither count.
                if (!near || near->T == ETerraType::Dummy || near->T == ETerraType::Silver)
                    ++terras.Nulls;
                else if (filter ? filter(*near) : !near->ITC)
                    enemies.push_back(near);
            }
            terras.Oks += static_cast<int>(enemies.size());
        }
        return terras;
    }

    std::vector<ReverseTerras> PlayerReverseAttacks::GetReversePositions(const ReverseAttackTerras& terras)
    {
        std::vector<ReverseTerras> borders;
        for (const auto& [own, enemies] : terras.ReversePotential)
            for (const auto& enemy : enemies)
                borders.push_back({enemy, own});
        return borders;
    }

    int PlayerReverseAttacks::AddToRate(const ReverseAttackTerras& terras, int rate)
    {
        const auto before = static_cast<int>(Attacks.size());
        auto borders = GetReversePositions(terras);
        // The rate is the wanted size of the whole list, not the number to add: with 3 attacks and
        // a rate of 4 one is made. A picked border is struck out, so one call does not use it
        // twice.
        while (static_cast<int>(Attacks.size()) < rate && !borders.empty())
        {
            const auto picked = borders.begin() + Util::Rand(static_cast<int>(borders.size()));
            Attacks.push_back(NewAttack(*picked));
            borders.erase(picked);
        }
        return static_cast<int>(Attacks.size()) - before;
    }

    int PlayerReverseAttacks::RemoveIncorrects(const BaseMap& map)
    {
        const auto isIncorrect = [&](const auto& attack)
        {
            if (attack->IsCorrect(map))
                return false;
            // A big attack leaves LastEnd alone. For the others max moves it up to now, but not
            // back from a later moment.
            if (!attack->IsBig())
                LastEnd = std::max(LastEnd, Times::Now); // the peace of a chapter is longer
            return true;
        };
        return static_cast<int>(std::erase_if(Attacks, isIncorrect));
    }

    bool PlayerReverseAttacks::IsDefenceStrong(const BaseTerra& map, const ReverseAttack& attack)
    {
        int defence = 0;
        for (const auto& building : map.Buildings.GetBuildings(attack.Target))
            defence += building->GetCP();
        // Equal strength is not enough: 100 against 100 answers false. A target without buildings
        // has a defence of 0.
        return attack.GetCP(map) < static_cast<float>(defence);
    }

    int PlayerReverseAttacks::GenerateReverseAttacks(const BaseTerra& map, const Player& player, bool moveTimers)
    {
        const auto& location = map.GetLocation();
        // Before the first attacks such a location stops here; later the border is still surveyed
        // for Sides and ToDebugString2, and the return comes further down.
        if (location.NoReverseAttacks && IsFirst())
            return 0;
        terras_ = MakeRef<ReverseAttackTerras>(GetReverseAttackTerras(map.Map, player._id, nullptr));
        const int borders = terras_->SidesCount() + terras_->Nulls;
        Sides = std::max(borders, 4);
        if (IsFirst() && !location.NoReverseStart)
        {
            // They wait for his word, and come from where his border is by then. Only what is being fought stays.
            std::erase_if(Attacks, [&](const auto& attack) { return moveTimers || !IsFought(*attack); });
            // With moveTimers the fought ones were removed too. The waiting ones are made afresh
            // at each such call, so their countdown starts again until Total leaves 0.
            return StartFirst();
        }
        if (location.NoReverseAttacks)
            return 0;

        int changes = RemoveIncorrects(map.Map); // first: a new one comes only when none is left
        // A rate of 1 adds an attack only to an empty list. Blocked sides count in borders, but
        // AddToRate finds nothing to pick among them.
        changes += AddToRate(*terras_, borders == 0 ? 0 : 1);
        if (Attacks.empty())
            return changes;
        const auto scorched = static_cast<float>(player.Achivements.GetCount(EStartMapBonus::ScorchedEarth));
        // One count of ScorchedEarth adds a quarter: with 2 of them and a ReverseInterval of 600
        // the result is 1.5 * 600 = 900.
        const int interval = ToIntTruncated((scorched * 0.25F + 1) * static_cast<float>(location.ReverseInterval));
        CLOG(Info, fmt::format("LogsBonus playerreverseattack 600   {0}", interval));
        // The later moment wins, so the limit set by StopAttacksFor also holds for attacks timed
        // with next.
        const int next = std::max(Times::After(interval), NoAttackBefore);
        // Runs before Schedule and skips untimed attacks, so it moves just the timers that were
        // there already.
        if (moveTimers)
            changes += MoveTimers(next);
        return changes + Schedule(map, next);
    }

    int PlayerReverseAttacks::StartFirst()
    {
        constexpr int first = 4;
        const int added = AddToRate(*terras_, first);
        // Attacks still being fought count towards the rate, so fewer are added, and they keep
        // their waves, type and time.
        for (const auto& attack : Attacks)
        {
            if (IsFought(*attack))
                continue;
            attack->Waves = 1;
            attack->Status = EReverseAttackState::New;
            attack->Type = EReverseAttack::Small;
            attack->Time = Times::After(Times::ReverseFirstTimeout);
        }
        LastEnd = Times::Now;
        return added;
    }

    int PlayerReverseAttacks::MoveTimers(int next)
    {
        int moved = 0;
        for (const auto& attack : Attacks)
        {
            // Small and Big ones are put off only after a long enough calm; the other types do not
            // wait for that.
            if (IsNearby(*attack) && !IsNeedMoveTimer())
                continue;
            const bool isBoss = attack->Type == EReverseAttack::Boss;
            const int earliest = isBoss ? Times::After(Times::ReverseBossTimeout) : next;
            // Timers move later, not earlier: with earliest at 1500 a time of 1000 becomes 1500,
            // while 1800 stays. Untimed attacks are left to Schedule.
            if (attack->Time <= 0 || attack->Time >= earliest)
                continue;
            attack->Time = earliest;
            ++moved;
        }
        return moved;
    }

    int PlayerReverseAttacks::Schedule(const BaseTerra& map, int next)
    {
        int scheduled = 0;
        bool hasNearby = std::ranges::any_of(Attacks, [](const auto& attack) { return IsNearby(*attack); });
        for (const auto& attack : Attacks)
        {
            // Comes before the time check, so far attacks that are already timed keep up when
            // Waves rises.
            if (attack->Type == EReverseAttack::Far)
                attack->Waves = std::max(attack->Waves, Waves);
            if (attack->Time > 0)
                continue;
            // Measured before Power, Type and Waves are set below, so on the attack as it stood.
            const bool isStrong = IsDefenceStrong(map, *attack);
            // Two bools added, so Power runs from 0 to 2: one point when a nearby attack exists
            // already, one for a strong defence.
            attack->Power = hasNearby + isStrong;
            attack->Type = hasNearby ? EReverseAttack::Far : EReverseAttack::Small;
            attack->Time = hasNearby ? Times::After(Times::ReverseOfflineTimeout) : next;
            // Early on the number follows the player's Waves but is at least 1: 0 and 1 give 1, 2
            // gives 2. From 3 on it is drawn at random.
            attack->Waves = Waves <= 2 ? std::max(Waves, 1) : Util::Rand(2, 5);
            // One untimed attack at most becomes Small in a call; those after it turn Far.
            hasNearby = true;
            ++scheduled;
        }
        return scheduled;
    }

    Ref<ReverseAttack> PlayerReverseAttacks::AddRandomAttack(const BaseTerra& map, const std::string& playerId,
                                                             const std::string& attackerId)
    {
        const auto bordersWith = [&](const std::string& owner)
        {
            return GetReversePositions(
                GetReverseAttackTerras(map.Map, playerId, [&](const auto& terra) { return terra.Owner == owner; }));
        };
        auto borders = bordersWith(attackerId);
        // If the attacker has no cell beside the land, cells without an owner are tried. An empty
        // attackerId has asked for those already.
        if (borders.empty() && !attackerId.empty())
            borders = bordersWith({});
        if (borders.empty())
        {
            CLog::Error("No terras near player: " + playerId);
            return nullptr;
        }
        return Attacks.emplace_back(NewAttack(MathExtensions::RandomS(borders)));
    }

    // ---- their times ----

    bool PlayerReverseAttacks::IsNeedMoveTimer() const
    {
        // A LastEnd in the future makes the difference negative, which counts as a calm not yet
        // long enough.
        return Times::Now - LastEnd > Times::ReverseNoOfflinePeriod;
    }

    void PlayerReverseAttacks::StopAttacksFor(int globalSecond)
    {
        // Replaces the former limit, even by an earlier one. Before the first attacks it is just
        // remembered, since StartFirst does not look at it.
        NoAttackBefore = globalSecond;
        if (IsFirst())
            return;
        for (const auto& attack : Attacks)
            if (IsOrdinary(attack))
                attack->Time = std::max(attack->Time, globalSecond);
    }

    // Works both ways: a negative addTime brings the attacks nearer, without the lower bound of
    // MoveTimeTo2Min.
    void PlayerReverseAttacks::MoveTime(int addTime)
    {
        for (const auto& attack : Attacks)
            if (attack->Type != EReverseAttack::Far)
                attack->Time += addTime;
    }

    void PlayerReverseAttacks::MoveTimeTo2Min(int addTime)
    {
        const int earliest = Times::After(Times::ReverseMinTime);
        // Brings an attack nearer but not below earliest, and does not put it off. With earliest
        // 1120 and a time of 2000, -300 gives 1700 and -1500 gives 1120; a time of 1050 stays.
        for (const auto& attack : Attacks)
            attack->Time = std::min(attack->Time, std::max(attack->Time + addTime, earliest));
    }

    void PlayerReverseAttacks::AddTimeForMob()
    {
        for (const auto& attack : Attacks)
            attack->Time += Times::ReverseAddTimeForMob;
    }

    // ---- while the player is away ----

    Ref<OfflineAttakReport> PlayerReverseAttacks::OfflineAttak(BaseTerra& map)
    {
        // Takes the first ordinary attack in list order, not the one that is due soonest.
        const auto ordinary = std::ranges::find_if(Attacks, &IsOrdinary);
        if (!IsNeedMoveTimer() || ordinary == Attacks.end())
            return nullptr;
        const auto attack = *ordinary;
        Attacks.erase(ordinary);
        // Must not be negative, or pow gives no number; this needs ReverseNoOfflinePeriod to be no
        // shorter than ReverseOnlineTimeout. The factor grows slowly: 10000 seconds give 10 / 20 =
        // 0.5, and 160000 give 1.
        const int away = Times::Now - LastEnd - Times::ReverseOnlineTimeout;
        return attack->OfflineAttak(map, static_cast<float>(std::pow(away, 0.25)) / 20);
    }

    int PlayerReverseAttacks::OfflineAttakFar(BaseTerra& map)
    {
        int resolved = 0;
        // A copy is walked because the loop erases from Attacks.
        const auto attacks = Attacks;
        for (const auto& attack : attacks)
        {
            if (attack->Type != EReverseAttack::Far || attack->Time <= 0 || attack->Time > TimeAttackOffline())
                continue;
            // Without a report the previous one is kept, yet the attack is removed and counted. Of
            // several reports the last one stays.
            if (auto report = attack->OfflineAttak(map, 1))
                LastOfflineAttak = std::move(report);
            std::erase(Attacks, attack);
            ++resolved;
        }
        return resolved;
    }

    int PlayerReverseAttacks::TimeAttackOffline()
    {
        // A moment in the past: a far attack must have been due for the online timeout and the
        // attack time together before OfflineAttakFar resolves it.
        return Times::After(-(Times::ReverseOnlineTimeout + Times::ReverseAttackTime));
    }

    // ---- queries ----

    Ref<ReverseAttack> PlayerReverseAttacks::GetAttack(const ReverseAttack& attack) const
    {
        // Compares by IsEqual, not by Ref, so a copy finds the stored attack; null when none
        // matches.
        return CollectionsExtensions::Find(Attacks, [&](const auto& known) { return known->IsEqual(attack); });
    }

    int PlayerReverseAttacks::TimedCount() const
    {
        return static_cast<int>(std::ranges::count_if(Attacks, [](const auto& attack) { return attack->Time > 0; }));
    }

    std::string PlayerReverseAttacks::ToString() const
    {
        std::vector<int> minutes;
        for (const auto& attack : Attacks)
            minutes.push_back(Times::GlobalSecondsFromNow(attack->Time) / Times::Minute);
        return "Attacks=(" + StringExtensions::ToStringJoin(minutes, ", ") + ")";
    }

    std::string PlayerReverseAttacks::ToDebugString() const
    {
        std::vector<std::string> texts;
        for (const auto& attack : Attacks)
            texts.push_back(NameOf(attack->Status) + " " +
                            Times::ToTimeStringHMS(Times::GlobalSecondsFromNow(attack->Time)));
        return "Время до офлайн-возвраток: " + StringExtensions::ToStringJoin(texts, ", ");
    }

    std::string PlayerReverseAttacks::ToDebugString2() const
    {
        // terras_ is not among the FIELDS and is filled by GenerateReverseAttacks, so both texts
        // stay empty until that has surveyed the border.
        const auto sides = terras_ ? std::to_string(terras_->SidesCount()) : "";
        const auto nulls = terras_ ? std::to_string(terras_->Nulls) : "";
        return fmt::format("ReverseAttacks: {0}, Pasts={1}, (Sides={2}+{3})", ToString(), Waves, sides, nulls);
    }
}
