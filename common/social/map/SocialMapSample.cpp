/*
 * Makes up a social map that can be played at once, with invented neighbours, brigades, offers,
 * buildings, mines, lairs and monsters. Create sets the order: groups first, since Load builds
 * from them; then towers and spaceports, which need the loaded biomes; then mines and lairs, and
 * last the monsters, which need both lairs and ways. AddNeighbour, RenewOffers and GiveDeeds work
 * on a map that exists already and share NewNeighbour and NewOffer with Create. Much of the
 * content is drawn at random, so maps differ from one another.
 */
#include "common/social/map/SocialMapSample.h"

#include <algorithm>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/Titan.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int MinesAndLairs = 8;
        constexpr int PlacesInBiom = 3;
        constexpr int MonstersFromLairs = 6;
        constexpr int RaisedTowers = 3;
        constexpr int LongestStay = 40; // days

        // NewProfile puts this before the id and IsNeighbour looks for it, so changing it would
        // hide the neighbours already made.
        constexpr const char* NeighbourPrefix = "neighbour-";

        // One thing for another of the same worth.
        Ref<SocialExchange> NewOffer()
        {
            const int level = Util::Rand(1, 3);
            const auto& give = PlayerCollectionTypes::GetRandom(level);
            // A pointer, so that it can be drawn again until it differs from what is given. A
            // level with a single item would keep that loop running for ever, so each level needs
            // two.
            const auto* ask = &PlayerCollectionTypes::GetRandom(level);
            while (ask->Id == give.Id)
                ask = &PlayerCollectionTypes::GetRandom(level);
            const int count = Util::Rand(1, 4);
            auto offer = MakeRef<SocialExchange>();
            offer->From = MakeRef<AnyItem>(give.Id, count);
            offer->To = MakeRef<AnyItem>(ask->Id, count);
            return offer;
        }

        // He has done the more, the longer he is here.
        void AddDeeds(const PlayerParams& params, Character& hero, int days)
        {
            const auto& location = *LocationTypeData::Type(params.Terra->Location);
            // At least 1, so that a location without a target count still gives a valid range.
            const int most = std::max(location.TargetCount, 1);
            // The bound grows with the days: a TargetCount of 20 after 20 days gives 1 + 20 * 20 /
            // 40 = 11. After 40 days it would be one above the target, which min cuts off.
            params.TerraPlayer->Targets->AddProgress(location.GetTargetGroup(),
                                                     std::min(most, Util::Rand(1, 1 + most * days / LongestStay)));
            hero.Rating.Flags.Value = Util::Rand(days);
            // The bound is 1 + days / 8 in whole numbers: 1 for 5 days, 6 for 40. TargetMain is
            // given at least once whatever is drawn; the other two are left out on 0.
            for (const auto medal : {EMedal::TargetMain, EMedal::TargetSave, EMedal::TargetExplore})
                if (const int count = Util::Rand(1 + days / 8); count > 0 || medal == EMedal::TargetMain)
                    params.Player->Results.Medals.push_back({medal, std::max(count, 1)});
        }

        // A profile with what the map shows of a player: a hero, his units, his rating and what he has won.
        PlayerParams NewProfile(ELocation location)
        {
            PlayerParams params(MakeRef<Player>(), MakeRef<TerraPlayer>(), MakeRef<BaseTerra>());
            auto& player = *params.Player;
            player._id = NeighbourPrefix + Util::GetGuid();
            player.Account.NickName = TextLocalExt::GetRandomName();
            const int days = Util::Rand(1, LongestStay);
            player.Rating.Days.Value = days;
            player.Rating.TerraCP.Value = Util::Rand(1'000, 20'000);
            player.Currencies.Gold = Util::Rand(100, 10'000);

            const auto heroTypes = HeroTypeData::Heroes();
            auto hero = MakeRef<Character>();
            hero->NewId();
            hero->Name = TextLocalExt::GetRandomName();
            hero->HeroType = MathExtensions::RandomS(heroTypes).Hero;
            hero->Level = Util::Rand(1, 16);
            // CP grows with the level: at level 10 a factor between 50 and 200 gives 500 to 2,000.
            hero->CP = Util::Rand(50, 200) * hero->Level;
            hero->State = EHeroState::Selected;
            player.Characters.push_back(hero);

            params.TerraPlayer->_id = player._id;
            params.TerraPlayer->Counters.Officers = Util::Rand(1, 4);
            params.TerraPlayer->Counters.Loyalists = Util::Rand(1, 12);
            // Set before AddDeeds, which looks up the location's target through it.
            params.Terra->Location = location;
            AddDeeds(params, *hero, days);
            return params;
        }

        Ref<SocialMapPlayer> NewNeighbour(ELocation location, int site, const std::vector<int>& placesBusy)
        {
            auto neighbour = MakeRef<SocialMapPlayer>(NewProfile(location), site, placesBusy);
            for (const auto building :
                 {EBuilding::TacticOutpost, EBuilding::TacticPlant, EBuilding::TacticRadar, EBuilding::TacticHarvester})
                if (const int count = Util::Rand(4); count > 0)
                    neighbour->Builds[building] = count;
            neighbour->ListExchanges = {NewOffer(), NewOffer()};
            return neighbour;
        }

        Ref<SocialMapPlayers> NewGroup(ELocation location, int site, int players)
        {
            auto group = MakeRef<SocialMapPlayers>();
            group->Id = Util::GetGuid();
            group->Location = location;
            // Grows with each player, so that the next one is made knowing the places already
            // taken.
            std::vector<int> placesBusy;
            for (int i = 0; i < players; ++i)
            {
                group->Players.push_back(NewNeighbour(location, site, placesBusy));
                placesBusy.push_back(group->Players.back()->Place);
            }
            // An empty group has no first player to name as leader.
            if (players > 0)
                group->Brigada.LiderName = group->Players.front()->Name;
            group->Brigada.Ico = MathExtensions::RandomS(SocialMapBrigada::Icos());
            group->Brigada.CountCP(*group, site);
            group->Titan = MakeRef<Titan>(ETitan::Scaut);
            group->GetId();
            return group;
        }

        // Each its own.
        void NameBrigades(const SocialMapInfo& map)
        {
            // A copy of the names, from which each one used is struck. When there are more groups
            // than names, the rest keep the name they had.
            auto names = TextLocalExt::BrigadNames();
            for (const auto& group : map.Players)
                if (!names.empty())
                {
                    // Copied into the brigade first; erasing by that copy avoids comparing with an
                    // element of the list that is being shifted.
                    group->Brigada.Name = MathExtensions::RandomS(names);
                    std::erase(names, group->Brigada.Name);
                }
        }

        // The maps that belong to a hub; itself when it has none.
        std::vector<ELocation> LocationsOf(ELocation hub)
        {
            std::vector<ELocation> locations;
            for (const auto& [id, location] : LocationTypeData::Locations())
                if (location->Parent == hub && location->IsMap())
                    locations.push_back(id);
            // Never empty, as Create takes the site number modulo its size.
            return locations.empty() ? std::vector{hub} : locations;
        }

        // Needs a loaded map. Each spaceport is raised until it has left level 0; towers are only
        // collected at first, and then RaisedTowers draws are made among them.
        void RaiseBuildings(SocialMapInfo& map)
        {
            std::vector<Ref<SocialMapBuildingBiom>> towers;
            for (const auto& biom : map.BuildingBiomsData)
                if (IsTower(biom->building->TypeBuilding))
                    towers.push_back(biom);
                else if (biom->building->TypeBuilding == ESocMapBuilding::Spaceport)
                    while (biom->LevelBuilding == 0)
                        biom->LevelUpSpaceport();
            for (int i = 0; i < RaisedTowers; ++i)
            {
                const auto tower = MathExtensions::PeekRandom(towers);
                tower->Brick = 5;
                tower->Check(map);
            }
        }

    }

    void SocialMapSample::AddNeighbour(SocialMapInfo& map, SocialMapPlayers& group)
    {
        if (group.IsPlayersCountLimit())
            return;
        // The site is the group's index in map.Players, found by address. The group must be one of
        // the map's own, for a copy would give an index past the last site.
        const auto site = static_cast<int>(
            std::ranges::find(map.Players, &group, [](const auto& one) { return one.get(); }) - map.Players.begin());
        std::vector<int> placesBusy;
        for (const auto& player : group.Players)
            placesBusy.push_back(player->Place);
        group.Players.push_back(NewNeighbour(group.Location, site, placesBusy));
    }

    void SocialMapSample::AddMinesAndLairs(SocialMapInfo& map, int count)
    {
        std::vector<Ref<SocialMapBuildingBiom>> wild;
        std::ranges::copy_if(map.BuildingBiomsData, std::back_inserter(wild),
                             [](const auto& biom) { return IsTower(biom->building->TypeBuilding); });
        for (int i = 0; i < count; ++i)
        {
            const auto& biom = MathExtensions::RandomS(wild);
            const auto id = biom->building->IdBiom;
            // A result of 0 skips this turn, so fewer than count may be added. Even turns make
            // lairs and odd ones mines: of 8 at most 4 each.
            const int place = SocialMapBuilding::GetPosition(map.MineOrLair, id, PlacesInBiom);
            if (place == 0)
                continue;
            const auto type = i % 2 == 0 ? ESocMapBuilding::Lair : ESocMapBuilding::Mine;
            map.MineOrLair.push_back(MakeRef<SocialMapBuilding>(id, type, map.ModulesReward, place));
        }
        // Last, so that the new ones are in the counts that GetModulesFromSocialMap reads.
        CountMinesAndLairs(map);
    }

    // A biome without any promises its next modules. Where none will ever come up, it counts as if there were one.
    void SocialMapSample::CountMinesAndLairs(SocialMapInfo& map)
    {
        // Counted afresh from MineOrLair, so it can be called again at any time. The 1 keeps
        // GetModulesFromSocialMap, which wants less than 1, from promising modules there.
        for (const auto& biom : map.BuildingBiomsData)
            biom->CountMineOrLair = IsTower(biom->building->TypeBuilding)
                                        ? static_cast<int>(std::ranges::count(map.MineOrLair, biom->building->IdBiom,
                                                                              &SocialMapBuilding::IdBiom))
                                        : 1;
    }

    void SocialMapSample::AddMonsters(SocialMapInfo& map, int count)
    {
        std::vector<Ref<SocialMapBuilding>> lairs;
        std::ranges::copy_if(map.MineOrLair, std::back_inserter(lairs),
                             [](const auto& building) { return building->TypeBuilding == ESocMapBuilding::Lair; });
        // Without lairs nothing is added.
        for (int i = 0; i < count && !lairs.empty(); ++i)
        {
            const auto& lair = MathExtensions::RandomS(lairs);
            // An index into WayOfMonsters that becomes the monster's Position, so the ways must be
            // loaded by now.
            const int number = Util::Rand(static_cast<int>(map.WayOfMonsters.size()));
            const auto& way = map.WayOfMonsters[number];
            const int point = Util::Rand(static_cast<int>(way.Way.size()));
            map.Monsters.push_back(
                MakeRef<SocialMapBuilding>(lair->IdBiom, way, number, point, ESocialMapWay::Forward, lair->IdIco));
            // The map and the lair share one monster; RemoveSpentMonsters takes it out of both.
            lair->CountOfLivesMonster.push_back(map.Monsters.back());
        }
    }

    void SocialMapSample::RenewOffers(SocialMapPlayer& neighbour)
    {
        neighbour.ListExchangesRemove.clear();
        neighbour.ListExchanges = {NewOffer(), NewOffer()};
    }

    // Neighbours of older maps were made up without.
    void SocialMapSample::GiveDeeds(SocialMapPlayer& neighbour, ELocation location)
    {
        // An empty medal list is the sign that deeds are missing, so neighbours that have them are
        // not drawn anew.
        if (!neighbour.Medals.empty())
            return;
        // A whole neighbour is made only for its deeds; site 0 and the empty places do not reach
        // the real one, whose name, id and place stay.
        const auto other = NewNeighbour(location, 0, {});
        neighbour.TargetProgress = other->TargetProgress;
        neighbour.Medals = other->Medals;
        neighbour.Builds = other->Builds;
    }

    bool SocialMapSample::IsNeighbour(const std::string& playerId)
    {
        return playerId.starts_with(NeighbourPrefix);
    }

    Ref<SocialMapInfo> SocialMapSample::Create(ELocation hub, int playersInGroup)
    {
        const auto locations = LocationsOf(hub);
        auto map = MakeRef<SocialMapInfo>();
        map->NewId();
        map->Location = hub;
        map->Start = Times::Now;
        map->State = ESocialMapState::Open;
        // The locations take turns: with two of them, even sites get the first and odd sites the
        // second.
        for (int site = 0; site < Groups; ++site)
            map->Players.push_back(
                NewGroup(locations[static_cast<size_t>(site) % locations.size()], site, playersInGroup));
        NameBrigades(*map);
        // The groups must be in Players by now, as Load builds from them the biomes and ways that
        // the steps below work on.
        map->Load();
        map->CountDays();
        RaiseBuildings(*map);
        AddMinesAndLairs(*map, MinesAndLairs);
        AddMonsters(*map, MonstersFromLairs);
        return map;
    }
}
