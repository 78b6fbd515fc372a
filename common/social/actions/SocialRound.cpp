/*
 * Plays one round of a social map and collects what players have earned in it. Play lets the map
 * move first, then runs towers and other buildings, then the wilds with their mines, lairs and
 * monsters, then the titans; brigades and clocks are counted last, from the state that all this
 * leaves. Gains are gathered in one list along the way, and those of neighbours are struck from it
 * at the end. Where a step depends on missed rounds, CountPassed tells how many there were, and it
 * must be asked before map.Round is set to the new number.
 */
#include "common/social/actions/SocialRound.h"

#include <algorithm>

#include "common/equipment/modules/BaseModule.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusList.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPack.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialMapTask.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/actions/SocialWork.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common::SocialRound
{
    namespace
    {
        // Monsters and tasks come when the played round is itself a multiple, so a multiple that
        // was missed is not made up. Offers are due if a multiple lies anywhere among the passed
        // rounds.
        constexpr int MonsterEvery = 5, TasksEvery = 10, OffersEvery = 36; // rounds
        constexpr int MinesAndLairs = 8, PlacesInBiom = 6;
        constexpr size_t MostMonsters = 30;
        constexpr int LastBlowOfLair = 20;
        // Also the most rounds that CountPassed reports, so after a long stop at most one day is
        // made up.
        constexpr int RoundsOfDay = 86'400 / SocialMapInfo::RoundSeconds;
        constexpr int MostStars = 6;

        using Gains = std::vector<Gain>;

        // Rounds that this one stands for: itself, and those that the map has missed.
        int CountPassed(const SocialMapInfo& map, int number)
        {
            // With map.Round 100 and number 104 this is 4: the rounds 101 to 104. A map that has
            // not been played yet, or a number that is not later, counts as 1.
            return map.Round > 0 && map.Round < number ? std::min(number - map.Round, RoundsOfDay) : 1;
        }

        AnyItem RandomBonus()
        {
            const auto kinds = BonusList::UniBonuses();
            return {kinds[static_cast<size_t>(Util::Rand(static_cast<int>(kinds.size())))], 1};
        }

        // ---- towers: whoever is inside lays a brick ----

        void LayBricks(const SocialMapInfo& map, SocialMapBuildingBiom& tower)
        {
            constexpr int full = 3;
            auto& credited = tower.ListPlayersForBonusOld;
            map.ForAllPlayers(
                [&](SocialMapPlayer& player)
                {
                    // Each person inside adds a brick, so two persons of one player add two. A
                    // tower of level 3 takes no more, and then nobody is credited either.
                    for (const auto& person : player.Persons)
                        if (person->PositionInBiom == tower.building->_id && tower.LevelBuilding < full)
                        {
                            ++tower.Brick;
                            ++person->Bricks;
                            // A player's person of one name is credited once, however many rounds
                            // he lays bricks while the list stands.
                            if (std::ranges::none_of(
                                    credited, [&](const auto& known)
                                    { return known->IdPlayer == player.Id && known->Name == person->Name; }))
                                credited.push_back(MakeRef<SocialPerson>(*person));
                        }
                });
        }

        void RunTower(SocialMapInfo& map, SocialMapBuildingBiom& tower, int number, Gains& gains)
        {
            // Bricks are laid before Check, so that it sees those of this round.
            LayBricks(map, tower);
            tower.Check(map);
            // The list is emptied as it is read, so the next round does not pay the same persons
            // again.
            for (const auto& person :
                 std::exchange(tower.ListPlayersForBonus, {})) // it may have risen since the last round
                gains.push_back({person->IdPlayer, RandomBonus()});

            // Taken offers could be seen until now; a new round starts without them.
            tower.ListExchangesGoldRemove.clear();
            // A built tower without strength keeps one open offer, and a new one is made only when
            // none is left. As soon as it has strength, the open ones are withdrawn.
            if (tower.LevelBuilding > 0 && tower.building->Strength < 1 && tower.ListExchangesGold.empty())
                tower.CreateOffer(RandomBonus().GetBonus());
            else if (tower.building->Strength >= 1)
                tower.ListExchangesGold.clear();

            if (number % TasksEvery == 0)
            {
                for (const auto& task : tower.CreateTask())
                    if (task->CurrencyCount > 0)
                        gains.push_back({task->PlayerId, {task->Item->GetCollection(), task->CurrencyCount}});
                // Each id in the list brings one flag to the group that its player belongs to.
                // CountBrigades reads the flags later in the same round.
                for (const auto& id : std::exchange(tower.ListPlayersForFlag, {}))
                    for (const auto& group : map.Players)
                        if (std::ranges::any_of(group->Players, [&](const auto& player) { return player->Id == id; }))
                            ++group->Brigada.Flags;
            }
        }

        // ---- mines, lairs and their monsters ----

        void Breed(SocialMapInfo& map, SocialMapBuilding& lair)
        {
            // Two limits hold: 30 monsters on the whole map, and CountMonster living ones for each
            // lair.
            if (map.Monsters.size() >= MostMonsters || std::ssize(lair.CountOfLivesMonster) >= lair.CountMonster)
                return;
            // near gets the paths that start or end in the lair's biome, and all gets the others.
            // all is used only when near is empty, and then it does hold every path.
            std::vector<int> near, all;
            // The index found in Paths is used for WayOfMonsters below, so both must keep the same
            // order.
            for (int i = 0; const auto& path : BiomInfo::Paths())
            {
                (path.Start == lair.IdBiom || path.End == lair.IdBiom ? near : all).push_back(i);
                ++i;
            }
            const int number = MathExtensions::RandomS(near.empty() ? all : near);
            const auto& way = map.WayOfMonsters[number];
            // A new monster starts halfway along its path: at index 3 of a way of 7 steps.
            const int middle = static_cast<int>(way.Way.size()) / 2;
            map.Monsters.push_back(
                MakeRef<SocialMapBuilding>(lair.IdBiom, way, number, middle, ESocialMapWay::Forward, lair.IdIco));
            // The lair and the map share this monster. RunWilds later drops it from the lair's
            // list once the map no longer knows its id.
            lair.CountOfLivesMonster.push_back(map.Monsters.back());
        }

        void AddMineOrLair(SocialMapInfo& map)
        {
            std::vector<EBiom> wild;
            for (const auto& biom : map.BuildingBiomsData)
                if (IsTower(biom->building->TypeBuilding)) // nobody holds the others, and so nobody would get in
                    wild.push_back(biom->building->IdBiom);
            const auto id = MathExtensions::RandomS(wild);
            const auto lairs = std::ranges::count(map.MineOrLair, ESocMapBuilding::Lair,
                                                  [](const auto& place) { return place->TypeBuilding; });
            // Lairs and mines are kept about even. Of 5 places with 2 lairs, 4 < 5 makes the next
            // a lair; of 4 with 2 lairs it is a mine, and so is the first place on an empty map.
            const auto type = 2 * lairs < std::ssize(map.MineOrLair) ? ESocMapBuilding::Lair : ESocMapBuilding::Mine;
            // A position of 0 means that nothing is added in this round; the next round draws a
            // biome anew.
            if (const int place = SocialMapBuilding::GetPosition(map.MineOrLair, id, PlacesInBiom))
                map.MineOrLair.push_back(MakeRef<SocialMapBuilding>(id, type, map.ModulesReward, place));
        }

        void RunWilds(SocialMapInfo& map, int number, Gains& gains)
        {
            // The ids are collected first, so that places are not removed from MineOrLair while it
            // is being walked.
            std::vector<std::string> spent;
            for (const auto& place : map.MineOrLair)
                if (place->TimeLife <= 0)
                    spent.push_back(place->_id);
            for (const auto& id : spent)
            {
                const auto place = map.GetMineOrLair(id);
                // A lair whose time runs out strikes the tower of its biome once more before it
                // goes. A mine goes without a blow.
                if (const auto tower = map.GetBuilding(place->IdBiom);
                    place->TypeBuilding == ESocMapBuilding::Lair && IsTower(tower->building->TypeBuilding))
                    tower->CountStrengthDown(LastBlowOfLair, map);
                // What players had added to either pack goes back to them, and this has to happen
                // before the place is removed.
                for (const auto& pack : {place->PackForClean, place->PackForIgnore}) // nobody has decided
                    if (pack)
                        ReturnReward(*pack, gains);
                SocialWork::Remove(map, id);
            }
            // At most one place is added in a round, so going from 5 back to 8 takes at least
            // three rounds.
            if (std::ssize(map.MineOrLair) < MinesAndLairs)
                AddMineOrLair(map);

            for (const auto& place : map.MineOrLair)
            {
                // Monsters that have merged or struck live no longer under their own ids.
                std::erase_if(place->CountOfLivesMonster,
                              [&](const auto& monster) { return !map.GetMonster(monster->_id); });
                // The dead have been dropped from the list just before, so their room can be
                // filled in this same round.
                if (place->TypeBuilding == ESocMapBuilding::Lair && number % MonsterEvery == 0)
                    Breed(map, *place);
            }
            SocialMapSample::CountMinesAndLairs(map);
        }

        // ---- the titan ----

        // A neighbour fills a part a day. For each real player one part is left.
        void BuildTitan(SocialMapPlayers& group, int number)
        {
            // Each round gives the difference between two running totals, so a day's shares add up
            // to exactly need, whatever the rounding. If a day had 144 rounds, a need of 10 would
            // give 140/144 - 130/144 = 0 in round 13 of the day and 150/144 - 140/144 = 1 in round
            // 14.
            const auto share = [number](int need)
            {
                const int hour = number % RoundsOfDay;
                return need * (hour + 1) / RoundsOfDay - need * hour / RoundsOfDay;
            };
            if (!group.Titan)
                return;
            auto& parts = group.Titan->Parts;
            auto isFree = [](const auto& part) { return part->PlayerId.empty(); };
            const auto real = std::ranges::count_if(group.Players, [](const auto& player)
                                                    { return !SocialMapSample::IsNeighbour(player->Id); });
            for (const auto& player : group.Players)
            {
                if (!SocialMapSample::IsNeighbour(player->Id))
                    continue;
                auto part = group.Titan->GetPart(player->Id);
                // Free parts are counted anew for each neighbour, as every claim lowers them. With
                // 2 real players and 4 free parts, two neighbours get one and a third gets none. A
                // neighbour who already has a part keeps it.
                if (!part && std::ranges::count_if(parts, isFree) > real)
                {
                    part = *std::ranges::find_if(parts, isFree);
                    part->PlayerId = player->Id;
                }
                // Progress stops at the need, also when a part was taken in the middle of a day
                // and is filled past its end.
                if (part)
                    part->Progress = std::min(part->Need->Count, part->Progress + share(part->Need->Count));
            }
        }

        bool HasNeighbour(const SocialMapPlayers& group)
        {
            return std::ranges::any_of(group.Players,
                                       [](const auto& player) { return SocialMapSample::IsNeighbour(player->Id); });
        }

        // What the neighbours do now and then.
        void RenewNeighbours(const SocialMapInfo& map)
        {
            map.ForAllPlayers(
                [](SocialMapPlayer& player)
                {
                    if (SocialMapSample::IsNeighbour(player.Id))
                        SocialMapSample::RenewOffers(player);
                });
            // The position of a group in map.Players gives the place of its port, so the order of
            // the groups must not change. CountBrigades relies on this too.
            for (int site = 0; const auto& group : map.Players)
            {
                auto& port = *map.GetBuilding(SocialMapBiomData::GetPlace(site++));
                const int missing = port.StrengthMax() - port.building->CountStrength;
                // A port that is not built yet is left alone, and so are the ports of groups
                // without neighbours.
                if (HasNeighbour(*group) && port.LevelBuilding > 0 && missing > 0)
                    port.StrenghtUpSpacePort(missing);
            }
        }

        // By the rounds that are left: while the server is stopped, the clock goes on and the map does not.
        void SetTimes(SocialMapInfo& map)
        {
            // The answer is the global second at which a round begins, that many rounds after the
            // present one. The present round is read once, so all clocks of the map are set from
            // the same moment.
            const auto after = [now = NumberOf(Times::Now)](int rounds)
            { return (now + rounds) * SocialMapInfo::RoundSeconds; };
            const auto setTest = [&](SocialMapBuilding& building)
            {
                // A running test ends at the start of the next round at the earliest, even when
                // its count is already 0.
                if (building.TestGo)
                    building.TimerTest = after(std::max(1, building.TimeTest));
            };
            for (const auto& biom : map.BuildingBiomsData)
            {
                setTest(*biom->building);
                if (biom->building->TypeBuilding == ESocMapBuilding::Spaceport)
                    for (const auto* offers : {&biom->ListExchangesGold, &biom->ListExchangesCrystal})
                        for (const auto& offer : *offers)
                            offer->TimeCreate = after(biom->Time.at(static_cast<size_t>(offer->Number)) + 1);
            }
            for (const auto& place : map.MineOrLair)
            {
                setTest(*place);
                place->TimerLife = after(place->TimeLife);
            }
        }

        int CountStars(const SocialMapPlayers& group)
        {
            int sum = 0;
            // Each player counts for at most 6 before the average is taken, and the fraction is
            // dropped: 6, 9 and 1 give (6 + 6 + 1) / 3 = 4. An empty group has 0.
            for (const auto& player : group.Players)
                sum += std::min(MostStars, ToNumber(player->Zvanie));
            return group.Players.empty() ? 0 : sum / static_cast<int>(group.Players.size());
        }
    }

    void ReturnReward(const SocialMapPack& pack, std::vector<Gain>& gains)
    {
        // Each bonus goes back under the id of the player who added it. The gains are appended,
        // and those already in the list stay.
        for (const auto& [player, bonuses] : pack.Items)
            for (const auto& bonus : bonuses)
                gains.push_back({player, {bonus.Id, bonus.Count}});
    }

    int NumberOf(int second)
    {
        return second / SocialMapInfo::RoundSeconds;
    }

    int NextRound(int second)
    {
        // At the very second when a round begins, this already gives the one after it. If a round
        // had 600 seconds, 1200 would give 1800, and so would 1799.
        return (NumberOf(second) + 1) * SocialMapInfo::RoundSeconds;
    }

    void CountBrigades(SocialMapInfo& map)
    {
        const auto everybody = map.GetAllPlayers();
        for (int site = 0; const auto& group : map.Players)
        {
            auto& brigade = group->Brigada;
            // Flags have to be up to date here, which is why Play calls this only after the towers
            // have run.
            brigade.CountCP(*group, brigade.Flags);
            brigade.AvgStars = CountStars(*group);
            brigade.Ports = map.GetBuilding(SocialMapBiomData::GetPlace(site++))->LevelBuilding > 0;
            // Counted from zero each time, so calling this again after another change does not add
            // up.
            brigade.Towers = 0;
            for (const auto& biom : map.BuildingBiomsData)
                if (IsTower(biom->building->TypeBuilding))
                {
                    // A tower belongs to a group only when nobody else has heads there: 3 of 3
                    // counts, 3 of 4 does not, and 0 of 0 does not either.
                    const int own = biom->CountHead(group->Players);
                    brigade.Towers += own > 0 && own == biom->CountHead(everybody);
                }
        }
    }

    bool BringsOffers(const SocialMapInfo& map, int number)
    {
        // Compares how many multiples of 36 lie before and after the passed rounds. From round 70
        // to 73, 73 / 36 = 2 and 70 / 36 = 1, so offers come although round 72 itself was missed.
        return number / OffersEvery != (number - CountPassed(map, number)) / OffersEvery;
    }

    std::vector<Gain> Play(SocialMapInfo& map, int number)
    {
        // Both answers depend on the old map.Round. Asked after it is set below, they would see a
        // single round and lose those that were missed.
        const bool bringsOffers = BringsOffers(map, number);
        const int passed = CountPassed(map, number);
        map.Round = number;
        Gains gains;
        map.PersonExecuteTask.clear();
        // Only the missed rounds are taken off here, not the one being played: a TimeClick of 10
        // with 4 passed becomes 7. It does not fall below 1.
        map.ForAllPlayers([passed](SocialMapPlayer& player)
                          { player.TimeClick = std::max(1, player.TimeClick - passed + 1); });
        map.Raund();
        for (const auto& biom : map.BuildingBiomsData)
            if (IsTower(biom->building->TypeBuilding))
                RunTower(map, *biom, number, gains);
            else
                biom->Raund();
        RunWilds(map, number, gains);
        if (bringsOffers)
            RenewNeighbours(map);
        for (const auto& group : map.Players)
        {
            // Each missed round is built on its own, because the share depends on the round's
            // place in the day. For number 104 with 4 passed these are 101 to 104.
            for (int round = number - passed + 1; round <= number; ++round)
                BuildTitan(*group, round);
            for (const auto& player : group->Players)
            {
                player->ListExchangesRemove.clear();
                if (SocialMapSample::IsNeighbour(player->Id))
                    SocialMapSample::GiveDeeds(*player, group->Location);
            }
        }
        SocialWork::SortTasks(map);
        CountBrigades(map);
        map.CountDays();
        // Stands after everything that changes the rounds left or adds a place, so that the clocks
        // shown fit the new state.
        SetTimes(map);
        // Neighbours are paid like anyone else above; their gains are dropped here, and the caller
        // gets only those of real players.
        std::erase_if(gains, [](const Gain& gain) { return SocialMapSample::IsNeighbour(gain.PlayerId); });
        return gains;
    }
}
