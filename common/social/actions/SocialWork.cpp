/*
 * Carries out what a player asks to do on his group's social map: explore a biome, work on a
 * building, strike a monster, settle a mine or lair, or serve a tower's task. Research, Work and
 * DoTask test the request against the group's own state, then take the price, and change the map
 * last, so no refusal follows a change to the map. An empty Refusal means that the work is done.
 * Work passes each command to a helper and lets winnings out through Yield instead of paying them
 * here. After a successful DoTask, the players' task lists are rebuilt from the towers.
 */
#include "common/social/actions/SocialWork.h"

#include <algorithm>

#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/GenerateModule.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialMapPack.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialMapTask.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/requests/BiomResearchCommand.h"
#include "common/social/requests/SocialMapBuildingExchangeCommand.h"
#include "common/social/requests/SocialMapTaskCommand.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common::SocialWork
{
    namespace
    {
        constexpr int AlliesForTower = 5, DronsForTower = 1, StrengthForTower = 10;
        constexpr int PortRepair[]{0, 500, 1000, 2000}; // gold, by its level
        constexpr int GoldOfMonster = 5;                // for each point that it had

        const Failure NoAction{"the player has no action left"}, TooDear{"the player has not enough for this"};

        // A link is stored once but leads both ways, so the biome is looked for at either end. For
        // Four, the pair None-Four matches by its second end and Four-Seven by its first; None or
        // Seven explored is enough.
        bool HasExploredNeighbour(const SocialActor& who, EBiom biom)
        {
            return std::ranges::any_of(BiomInfo::linkBioms(),
                                       [&](const LinkBiom& link)
                                       {
                                           return (link.BiomFrom->Id == biom && who.IsExplored(link.BiomTo->Id)) ||
                                                  (link.BiomTo->Id == biom && who.IsExplored(link.BiomFrom->Id));
                                       });
        }

        // ---- biome buildings ----

        Refusal RaisePort(SocialActor& who, SocialMapBuildingBiom& port)
        {
            // CountGold is the price of the next level, and 0 means that there is none left to
            // buy.
            if (port.CountGold == 0 || !who.StandsIn(port.building->IdBiom))
                return Failure{"the spaceport is complete, or the player has nobody there"};
            if (!who.TryPay({ECurrency::Gold, port.CountGold}))
                return TooDear;
            port.LevelUpSpaceport();
            return std::nullopt;
        }

        // The price depends on the level of the port, not on the damage: at level 2 it is 1000
        // gold whether 1 point is missing or 50. All that is missing is restored at once. Unlike
        // RaisePort, it needs nobody at the port.
        Refusal RepairPort(SocialActor& who, SocialMapBuildingBiom& port)
        {
            const int missing = port.StrengthMax() - port.building->CountStrength;
            if (missing <= 0)
                return Failure{"the spaceport is whole"};
            // The clamp keeps the index within the four prices, whatever level the building has.
            if (!who.TryPay({ECurrency::Gold, PortRepair[std::clamp(port.LevelBuilding, 0, 3)]}))
                return TooDear;
            port.StrenghtUpSpacePort(missing);
            return std::nullopt;
        }

        // Only a tower that has been built and whose Strength is below 1 can be repaired, by
        // somebody inside it. The kind of goods comes from the tower, but the amount from here: 5
        // if it asks for a mob, otherwise 1. It is set on a copy, so the tower's own item keeps
        // its count.
        Refusal RepairTower(SocialActor& who, SocialMapBuildingBiom& tower)
        {
            if (!who.IsInside(tower.building->_id) || tower.LevelBuilding < 1 || tower.building->Strength >= 1)
                return Failure{"the tower is whole, or the player has nobody inside"};
            auto price = tower.ItemForStrenght->GetCopy();
            price.Count = price.Type == EVictoryPrizeType::Mob ? AlliesForTower : DronsForTower;
            if (!who.TryPay(price))
                return TooDear;
            tower.StrenghtUpTower(StrengthForTower);
            tower.Check(who.Map);
            return std::nullopt;
        }

        // A building in an unexplored biome is refused just like an unknown id.
        Refusal WorkOnBuilding(SocialActor& who, const std::string& id, bool isRepair)
        {
            const auto biom = who.Map.GetBuilding(id);
            if (!biom || !who.IsExplored(biom->building->IdBiom))
                return Failure{"there is no such building"};
            const auto type = biom->building->TypeBuilding;
            if (type == ESocMapBuilding::Spaceport)
                return isRepair ? RepairPort(who, *biom) : RaisePort(who, *biom);
            if (IsTower(type) && !isRepair)
                return RepairTower(who, *biom);
            return Failure{"nobody can work on this"};
        }

        // ---- mines and lairs ----

        // The module lies in a mine; a lair is guarded by who gives one for leaving it alone.
        Refusal Decide(SocialActor& who, const std::string& id, bool isCleaning, Yield& yield)
        {
            const auto place = who.Map.GetMineOrLair(id);
            if (!place || !who.IsInside(id))
                return Failure{"the player has nobody there"};
            yield.Won = (isCleaning ? place->PackForClean : place->PackForIgnore)->GetItems();
            const bool isLair = place->TypeBuilding == ESocMapBuilding::Lair;
            // True for a mine that is cleared and for a lair that is ignored. Clearing a lair or
            // ignoring a mine leaves the module out of the winnings.
            if (place->ModuleReward && isLair != isCleaning)
                yield.Won.emplace_back(place->ModuleReward);
            if (isCleaning)
                place->CleanMineOrLair(place->CountStrength);
            if (isCleaning || !isLair)
            {
                // Only one of the two packs is won. What players had added to the other goes back
                // to them: after clearing, the pack for ignoring, and the reverse for an ignored
                // mine. It must be read before Remove drops the place from the map.
                SocialRound::ReturnReward(isCleaning ? *place->PackForIgnore : *place->PackForClean, yield.Returned);
                Remove(who.Map, id);
                return std::nullopt;
            }
            // The lair stays, with another thing to win, and who was inside goes home.
            place->PackForIgnore = MakeRef<SocialMapPack>(id);
            // The old module is already among the winnings, so the lair gets a new one of the same
            // impact type. A lair without a module stays without.
            if (place->ModuleReward)
                place->ModuleReward =
                    GenerateModule::GenerateModuleForSocial(place->ModuleReward->GetModuleType()->ImpactType);
            who.Me.GetPersonByPositionInBiom(id)->PositionInBiom.clear();
            return std::nullopt;
        }

        // ---- monsters ----

        // Of the towers in which he has somebody.
        int BestTower(const SocialActor& who)
        {
            // Stays 0 if he has nobody in a tower, and PlanBlow then refuses the blow by tower.
            int best = 0;
            for (const auto& biom : who.Map.BuildingBiomsData)
                if (IsTower(biom->building->TypeBuilding) && who.IsInside(biom->building->_id))
                    best = std::max(best, biom->LevelBuilding);
            return best;
        }

        // What a strike would do, worked out before anything is paid or changed. A Price with
        // Count 0 marks a blow that uses up one of the player's clicks; any other Price is paid in
        // goods instead.
        struct Blow
        {
            int Points = 0;
            int Kind = 0; // in CountClickMonster
            AnyItem Price;
        };

        // Gives the blow, or nothing if the player lacks the building or the role for it. With a
        // tower of level 2 it has 10 * 2 + 10 = 30 points, with a spaceport of level 2 it has 5 *
        // 2 + 10 = 20, and either is doubled against more than one monster. The last case grows
        // with the full number: 20 points for each, so 60 against three.
        std::optional<Blow> PlanBlow(const SocialActor& who, const SocialMapBuildingExchangeCommand& command,
                                     const SocialMapBuilding& monster, EBrigadMember role)
        {
            constexpr int allies = 5;
            const int many = monster.GetCountMonster() > 1 ? 2 : 1;
            // The level in the command can only lower the blow, as the real level of the building
            // caps it below: 3 asked with a tower of level 1 counts as 1.
            const int level = std::clamp(command.LevelBuildingData, 0, 3);
            switch (command.Command)
            {
            case ESocialMapsBuildingCommand::MonsterStrengthDownByPlayer:
                return command.Item ? Blow{20, 0, {EMob::Any, allies}} : Blow{10, 0, {}};
            case ESocialMapsBuildingCommand::MonsterStrengthDownByTower:
                if (const int of = std::min(level, BestTower(who)); of > 0)
                    return Blow{(10 * of + 10) * many, 2, {}};
                return std::nullopt;
            case ESocialMapsBuildingCommand::MonsterStrengthDownBySpaceport:
                if (const int of = std::min(level, who.Map.GetBuilding(who.Me.PositionPlayer)->LevelBuilding);
                    of > 0 && role == EBrigadMember::Sublider)
                    return Blow{(5 * of + 10) * many, 1, {}};
                return std::nullopt;
            default:
                if (role == EBrigadMember::Lider)
                    return Blow{20 * monster.GetCountMonster(), 3, {}};
                return std::nullopt;
            }
        }

        // Allies can be sent at any time; all other blows are counted.
        Refusal Strike(SocialActor& who, const SocialMapBuildingExchangeCommand& command, EBrigadMember role,
                       Goods& won)
        {
            const auto monster = who.Map.GetMonster(command.BiomData->_id);
            const auto blow = monster ? PlanBlow(who, command, *monster, role) : std::nullopt;
            if (!blow)
                return Failure{"the monster is gone, or out of his reach"};
            const bool isCounted = blow->Price.Count == 0;
            auto& left = who.Me.CountClickMonster[blow->Kind];
            // Both limits hold here: clicks left for this kind of blow, and an action left. With
            // the lock off neither is asked, so the count may already be 0, which is why it is
            // kept from going negative further down.
            if (isCounted && MainConstants::IsLockEnabled && (left < 1 || !who.HasAction()))
                return NoAction;
            if (!isCounted && !who.TryPay(blow->Price))
                return TooDear;
            if (isCounted)
                left = std::max(0, left - 1);
            who.SpendAction();
            monster->CountStrengthDown(blow->Points);
            if (monster->CountStrength > 0)
                return std::nullopt;
            // The reward follows the monster's full strength, not the last blow: with a
            // StrengthMax of 100 it is 500 gold, all for the player who strikes last.
            won.emplace_back(ECurrency::Gold, monster->StrengthMax * GoldOfMonster);
            RemoveMonster(who.Map, monster->_id);
            return std::nullopt;
        }

        Refusal Report(const SocialActor& who, const std::string& id)
        {
            const auto monster = who.Map.GetMonster(id);
            if (!monster || monster->Visible)
                return Failure{"the monster is gone, or seen by all"};
            monster->Visible = true;
            return std::nullopt;
        }

        // ---- tasks ----

        Refusal Select(SocialActor& who, const SocialMapBuildingBiom& tower, SocialMapTask& task)
        {
            const auto person = FindFree(who.Me, tower);
            if (task.Selected || !person)
                return Failure{"the task is taken, or the player has nobody for it"};
            task.Selected = true;
            // The task keeps its own copy of the person, so FindFree has to compare names and not
            // pointers.
            task.IdPerson = MakeRef<SocialPerson>(*person);
            task.PlayerId = who.Me.Id;
            task.PlayerName = who.Me.Name;
            return std::nullopt;
        }

        // In as many parts as he likes. A task that is done lays a brick.
        Refusal Deliver(SocialActor& who, SocialMapBuildingBiom& tower, SocialMapTask& task)
        {
            if (!task.Selected || task.Done || task.PlayerId != who.Me.Id)
                return Failure{"this is not the player's task"};
            auto goods = task.Item->GetCopy();
            // Takes no more than the task still needs and no more than he owns. If 10 are asked, 4
            // are delivered and he has 3, then 3 are paid and 3 remain open.
            goods.Count = std::min(who.Owner.GetCount(goods), task.Item->Count - task.CurrencyCount);
            if (!who.TryPay(goods))
                return TooDear;
            task.DoingTask(goods.Count);
            task.Time = SocialMapTask().Time; // it waits for the rest
            // Done was false on entry, so this is true only for the delivery that completes the
            // task, and a task lays one brick at most.
            if (task.Done)
            {
                ++tower.Brick;
                tower.Check(who.Map);
            }
            return std::nullopt;
        }
    }

    // Only the id is read from the command; state and price come from the group's own biome. One
    // without ItemForResearch cannot be explored at all. The action is tested before the payment,
    // so that nobody pays and is then refused for want of one, and it is spent only when the
    // points are added.
    Refusal Research(SocialActor& who, const BiomResearchCommand& command)
    {
        const auto biom = command.BiomData ? who.Group.FindBiom(command.BiomData->Id) : nullptr;
        if (!biom || biom->Explored || !biom->ItemForResearch || !HasExploredNeighbour(who, biom->Id))
            return Failure{"this biome cannot be explored"};
        if (!who.HasAction())
            return NoAction;
        if (!who.TryPay(*biom->ItemForResearch))
            return TooDear;
        biom->ResearchBiom(ResearchOfUnit, who.Group.BiomsData);
        who.SpendAction();
        return std::nullopt;
    }

    Refusal Work(SocialActor& who, const SocialMapBuildingExchangeCommand& command, EBrigadMember role, Yield& yield)
    {
        using C = ESocialMapsBuildingCommand;
        if (!command.BiomData)
            return Failure{"it says not on what"};
        const auto& id = command.BiomData->_id;
        const auto kind = command.Command;
        // The range relies on the order of the enum: a command placed between these two would
        // count as a blow. Strike tests actions itself, since a blow paid in goods needs none
        // left.
        if (kind >= C::MonsterStrengthDownByPlayer && kind <= C::MonsterStrengthDownByTitan)
            return Strike(who, command, role, yield.Won);
        if (kind == C::TellAboutMonster)
            return Report(who, id);
        if (kind == C::ClearMineOrLair || kind == C::IgnoreMineOrLair)
            return Decide(who, id, kind == C::ClearMineOrLair, yield);
        if (kind != C::SpacePortLevelUp && kind != C::SpacePortStrenght)
            return Failure{"there is no such work"};
        if (!who.HasAction())
            return NoAction;
        // The action is spent only when the work succeeds; a refusal costs none.
        const auto refusal = WorkOnBuilding(who, id, kind == C::SpacePortStrenght);
        if (!refusal)
            who.SpendAction();
        return refusal;
    }

    Refusal DoTask(SocialActor& who, const SocialMapTaskCommand& command)
    {
        const auto tower = who.Map.GetBuilding(command.IdBuilding);
        if (!tower || !command.Task || !who.IsInside(command.IdBuilding))
            return Failure{"the player has nobody in this tower"};
        // The command's task serves only to find the tower's own, and the work is done on that
        // one. If the list has changed since the player saw it, nothing matches and he is refused.
        const auto task =
            std::ranges::find_if(tower->ListTask, [&](const auto& known) { return known->IsEqual(*command.Task); });
        if (task == tower->ListTask.end())
            return Failure{"there is no such task any more"};
        const auto refusal = command.Command == ESocialTaskCommand::SelectedTask ? Select(who, *tower, **task)
                                                                                 : Deliver(who, *tower, **task);
        if (refusal)
            return refusal;
        SortTasks(who.Map);
        return std::nullopt;
    }

    Ref<SocialPerson> FindFree(const SocialMapPlayer& player, const SocialMapBuildingBiom& tower)
    {
        // A person is busy if a task of this tower names both him and his player; a person of the
        // same name with another player does not matter. Finished tasks count too, as long as they
        // are in the list.
        const auto isFree = [&](const auto& person)
        {
            return person->PositionInBiom == tower.building->_id &&
                   std::ranges::none_of(tower.ListTask,
                                        [&](const auto& taken)
                                        {
                                            return taken->PlayerId == player.Id && taken->IdPerson &&
                                                   taken->IdPerson->Name == person->Name;
                                        });
        };
        const auto person = std::ranges::find_if(player.Persons, isFree);
        return person == player.Persons.end() ? nullptr : *person;
    }

    // The towers' lists are the source, and the players' lists are emptied and filled again from
    // them. All are emptied first, so nothing is listed twice and no dropped task lingers. A task
    // whose player is no longer on the map lands in no list.
    void SortTasks(SocialMapInfo& map)
    {
        const auto players = map.GetAllPlayers();
        for (const auto& player : players)
            player->Tasks.clear();
        for (const auto& biom : map.BuildingBiomsData)
            for (const auto& task : biom->ListTask)
                if (task->Selected)
                    for (const auto& player : players)
                        if (player->Id == task->PlayerId)
                            player->Tasks.push_back(task);
    }

    // Frees the persons inside and those queueing before the place goes, so that no person is left
    // with the id of a place that no longer exists. A queue and its test are cleared together.
    void Remove(SocialMapInfo& map, const std::string& mineOrLair)
    {
        const std::string id = mineOrLair; // it may be the name of what goes
        map.ForAllPlayers(
            [&](SocialMapPlayer& player)
            {
                for (const auto& person : player.Persons)
                {
                    if (person->PositionInBiom == id)
                        person->PositionInBiom.clear();
                    if (person->Queue == id)
                    {
                        person->Queue.clear();
                        person->Test = nullptr;
                    }
                }
            });
        std::erase_if(map.MineOrLair, [&](const auto& place) { return place->_id == id; });
    }

    // A monster may be listed both on the map and in the lair it came from, so both lists are
    // searched. Strike passes the monster's own _id; the copy keeps the comparison independent of
    // the object being erased.
    void RemoveMonster(SocialMapInfo& map, const std::string& monster)
    {
        const std::string id = monster;
        const auto isIt = [&](const auto& other) { return other->_id == id; };
        for (const auto& lair : map.MineOrLair)
            std::erase_if(lair->CountOfLivesMonster, isIt);
        std::erase_if(map.Monsters, isIt);
    }
}
