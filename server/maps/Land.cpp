// What lies on the land: changes of a cell's scene, its markers and triggers, and what is picked up.

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerCollectionType.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/News.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/protocol/requests/TerraMusor.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/terra/LandRenewal.h"
#include "common/terra/Location.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "common/util/EnumsExtensions.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/maps/Maps.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Honest play stays far below them: a cell has some 17 things to destroy, and a land up to 49 cells.
        constexpr size_t MostChanges = 2000;                   // of the whole land, which is written with each of them
        // MostMarkers bounds the positions and the rewards of a request separately, 32 of each.
        constexpr size_t MostTriggers = 120, MostMarkers = 32; // of one cell
        constexpr size_t LongestPath = 64;                     // characters
        constexpr float LargestObject = 52;                    // the diagonal of a cell

        const Outcome NoCell = Invalid("there is no such cell");

        // Gives null where the map has no cell, so callers must test the result before they use
        // it.
        BaseMap::Cell CellAt(Request& request, const TerraPos& place)
        {
            return request.Cells().Map.GetTerraOrNull(PositionExt::GetMapPos(place));
        }

        // A later change of the same thing takes the place of the earlier one.
        bool HasRoomFor(const BaseMap& map, const TerrainDataDescription& cell, const std::string& path)
        {
            // The sum runs over the whole map, and a cell without a change list adds nothing. With
            // 1999 known changes a new path still fits and makes 2000; after that only a path this
            // cell already holds gets through, because replacing it leaves the total as it was.
            size_t changes = 0;
            map.ForAllTerras([&](const TerrainDataDescription& known)
                             { changes += known.Changes ? known.Changes->Changes.size() : 0; });
            return changes < MostChanges || (cell.Changes && cell.Changes->Changes.contains(path));
        }

        bool IsBlock(const DestroyRequest& target)
        {
            // A size of 0 is refused and exactly 52 still passes. The radar and the drone price
            // work with the size the client sent, so this test has to come before both.
            return IsMember(target.TerraObject) && target.Size > 0 && target.Size <= LargestObject;
        }

        // A radar with neighbours breaks blocks of its terra by itself, and gathers their gold as far as its budget
        // goes.
        void CountForRadar(Request& request, const MapPos& terra, const DestroyRequest& block)
        {
            // The first radar that fits takes the block and ends the search, so one block is never
            // counted for two radars. One for which IsBuild holds is passed over.
            for (const auto& radar : request.Buildings().GetPlayerBuildings(request.Me().Id())->BuildingsList)
                if (radar->Id == EBuilding::TacticRadar && radar->IsOnTerra(terra) && !radar->IsBuild() &&
                    radar->HasSynergyAddition())
                {
                    CapsulesConstants::RadarDestroyCube(*radar, block);
                    return SendBuilding(request, radar, EBuildingComand::Change);
                }
        }

        // Decides whether a deletion is covered: first by the drones that Destroy has just noted,
        // otherwise by a claim. False makes ChangeNode refuse the change.
        bool TryClear(Request& request, const TerraChangeCommand& command)
        {
            // The note is taken out and emptied at once, whether it fits or not, so one drone
            // order covers at most one deletion and an old note can't answer for a later block.
            const auto drones = std::exchange(request.By().Drones, std::nullopt);
            const bool isTheirs = drones && command.Destroy &&
                                  drones->Block.TerraObject == command.Destroy->TerraObject &&
                                  drones->Block.Size == command.Destroy->Size;
            // Destroy has already counted the radar, the drones and the deed for this block, so
            // nothing is counted here again. An order he could not pay for is refused right away
            // and does not fall back on a claim.
            if (isTheirs)
                return drones->IsPaid;
            if (!Claims::TryClear(request))
                return false;
            if (command.Destroy && IsBlock(*command.Destroy))
            {
                CountForRadar(request, command.Terra, *command.Destroy);
                // TryCount limits only the deed. When it says no, the block is still cleared and
                // the radar has still had its share.
                if (request.By().Blast.TryCount(Times::Now))
                    CountDeed(request, EDeed::Destroy, ToNumber(command.Destroy->TerraObject));
            }
            return true;
        }

        // The checks that only read come first and TryClear last, since it uses up the drone note
        // and a claim. A change refused for its form or for lack of room therefore costs the
        // player nothing.
        Outcome ChangeNode(Request& request, const TerraChangeCommand& command)
        {
            const auto cell = request.Cells().Map.GetTerraOrNull(command.Terra);
            if (!cell)
                return NoCell;
            // A path is made of digits and commas, such as "3,0,12", and has at most 64
            // characters. The null test on Change must stay in front, as the next test reads
            // through it.
            if (!command.Change || !IsMember(command.Change->C) || command.Path.size() > LongestPath ||
                command.Path.find_first_not_of("0123456789,") != std::string::npos)
                return Invalid("this is no change");
            if (!HasRoomFor(request.ReadTerra().Map, *cell, command.Path))
                return Failed("this land has too many changes");
            if (command.Change->C == ETerraNodeChange::Del && !TryClear(request, command))
                return Failed("nobody has paid for this block");
            (command.Destroy ? request.Terra() : request.Cells()).OnChange(command);
            return Done;
        }

        Outcome Explore(Request& request, int id)
        {
            constexpr int row = 10'000;
            // The id packs both coordinates into one number: 30007 gives 3 and 7. This works while
            // the second one stays below 10000.
            const auto cell = request.Cells().Map.GetTerraOrNull(id / row, id % row);
            if (!cell)
                return NoCell;
            // A cell explored earlier is a success without a deed, so repeating the request
            // doesn't count twice.
            if (ToNumber(cell->State) & ToNumber(ETerraState::Explored))
                return Done;
            // The bit is added to the state, so whatever other flags the cell has are kept.
            cell->State = static_cast<ETerraState>(ToNumber(cell->State) | ToNumber(ETerraState::Explored));
            CountDeed(request, EDeed::Explore, id);
            return Done;
        }

        // The client places a cell's markers when it first loads it; from then on they stay.
        Outcome AddRewards(Request& request, const TerraRewards& rewards)
        {
            // A position may be null, so it is tested before its kind is read.
            const auto isSound = [](const auto& marker) { return marker && IsMember(marker->R); };
            // An empty list has to be refused here, because the cell is found from the first
            // position below.
            if (rewards.Positions.empty() || rewards.Positions.size() > MostMarkers ||
                rewards.Rewards.size() > MostMarkers || !std::ranges::all_of(rewards.Positions, isSound) ||
                !std::ranges::all_of(rewards.Rewards, [](auto reward) { return IsMember(reward); }))
                return Invalid("these are no markers");
            const auto cell = CellAt(request, rewards.Positions.front()->P);
            if (!cell)
                return NoCell;
            // An entry without positions counts as not placed yet and is replaced. If there are
            // markers already, the new ones are dropped and the client still hears Done.
            if (!cell->Rewards || cell->Rewards->Positions.empty())
                cell->Rewards = MakeRef<TerraRewards>(rewards);
            return Done;
        }

        // Decides the path in TakeTrigger: a storage is emptied and stays in its cell, anything
        // else is removed or grows again.
        bool IsStorage(ETerraTrigger type)
        {
            return std::ranges::find(TerraTrigger::TerraStorages, type) != TerraTrigger::TerraStorages.end();
        }

        Outcome AddTrigger(Request& request, const TerraTrigger& wanted)
        {
            const auto cell = CellAt(request, wanted.P);
            if (!cell || !IsMember(wanted.Type) || wanted.Type == ETerraTrigger::None)
                return NoCell;
            // The list belongs to the location of this land, so a kind refused here may grow on
            // another.
            const auto& banned = request.ReadTerra().GetLocation().NoTriggers;
            if (std::ranges::find(banned, wanted.Type) != banned.end())
                return Failed("this does not grow here");
            // A place holds one trigger, and a second request for it succeeds without creating
            // anything, whatever kind it asks for. Since this comes before the count, a repeat
            // gets Done even in a full cell.
            if (cell->GetTrigger(wanted.P))
                return Done;
            if (cell->Triggers.size() >= MostTriggers)
                return Failed("this cell is full");
            request.Send(EventCode::TerraTrigger, *cell->CreateTrigger(wanted.Type, wanted.P));
            return Done;
        }

        // Gives one piece of a collection. Plants, pieces from the ground and debris all come
        // through here, so the claim, the deed and the goal are handled alike for them.
        Outcome Collect(Request& request, ECollection collection)
        {
            constexpr int piecesForAPoint = 20; // of the goal

            if (!IsMember(collection) || collection == ECollection::None || collection == ECollection::End)
                return Invalid("there is no such collection");
            // The claim is measured by the price of one piece and comes before the store is
            // touched, so a refusal leaves the collections unchanged.
            if (!Claims::TryPickUp(request, PlayerCollection{collection, 1}.GetCost()))
                return Failed("the land has no more to give now");
            auto& collections = request.Player().Collections;
            // Has to be read before the piece is added, as it is the only way to tell below
            // whether the store took it.
            const int before = collections.GetCollectionCount(collection);
            const auto& held = collections.AddCollection(collection, 1);
            request.Send(EventCode::Collection, held);
            CountDeed(request, EDeed::Harvest, ToNumber(collection));
            // Going from 39 to 40 pieces gives a point. In a store that is full at 40 the count
            // stays 40, and without the comparison with before each further harvest would give
            // another.
            if (held.Count > before && held.Count % piecesForAPoint == 0) // a full store takes no more
                CountGoal(request, ETask::GoalMaterial, 1);
            return Done;
        }

        // What is taken only once pays by its kind. A client may plant such things, so they count as finds.
        Outcome PayFind(Request& request, ETerraTrigger type)
        {
            constexpr int nuggetGold = 70;
            const bool isNugget = type == ETerraTrigger::TerraGold;
            // Other kinds pay nothing, and taking them is still a success.
            if (!isNugget && type != ETerraTrigger::Crystall)
                return Done;
            const auto find = isNugget ? AnyItem(ECurrency::Gold, nuggetGold) : AnyItem(ECurrency::Crystal, 1);
            // Gold is claimed as an amount and a crystal as an item; only what the claim allows is
            // handed over.
            const bool isLeft = isNugget ? Claims::TryPickUp(request, nuggetGold) : Claims::TryPickUp(request, find);
            return isLeft ? Receive(request, {find}, ECurrencySource::Trigger)
                          : Failed("the land has no more to give now");
        }

        // It stays, empty. When the land has no more to give now it is full again at once, and he is told to come back.
        Outcome OpenStorage(Request& request, TerraTrigger& storage)
        {
            // A kind without a reward is treated like a refused claim: the storage keeps its stage
            // and is sent back to the client as it is.
            const auto find = EnumsExtensions::GetReward(storage.Type);
            if (!find || !Claims::TryPickUp(request, *find))
            {
                request.Send(EventCode::TerraTrigger, storage);
                if (const auto* hero = request.Me().CurrentHero())
                    request.Send(
                        EventCode::Info,
                        InfoMessage{hero->HeroType,
                                    News::Text(hero->Name, "прежние находки ещё не разобраны, вернитесь сюда позже")});
                return Done;
            }
            // Off makes TakeTrigger refuse this storage until RenewLands finds it due and sets it
            // to Danger.
            storage.Stage = ETriggerStage::Off;
            CountDeed(request, EDeed::Storage, ToNumber(storage.Type));
            return Receive(request, {*find}, ECurrencySource::Trigger);
        }

        // What is no storage is gone when it is taken without a collection, and grows again with one.
        Outcome TakeTrigger(Request& request, const TakeTriggerCommand& command)
        {
            constexpr int mostOnTheWay = 300; // seconds: it grows on since it was taken, however long its box lay there

            // A piece from the ground belongs to no trigger, so the cell is not looked up at all.
            if (command.FromGround)
                return Collect(request, command.Collection);
            const auto cell = CellAt(request, command.Pos);
            const auto trigger = cell ? cell->GetTrigger(command.Pos) : nullptr;
            if (cell && !trigger && command.Collection != ECollection::None)
                return Collect(request, command.Collection); // a plant that was built over while a citizen carried it
            if (!trigger || trigger->Stage == ETriggerStage::Off)
                return Failed("nothing grows there");
            // Comes before the collection is looked at, so a storage is opened as one even if the
            // command names a collection.
            if (IsStorage(trigger->Type))
                return OpenStorage(request, *trigger);
            if (command.Collection == ECollection::None)
            {
                cell->RemoveTrigger(trigger);
                return PayFind(request, trigger->Type);
            }
            // With 300 seconds or less to go the plant is taken freely; with 301 it costs one of
            // the Hurried, and with none left it is refused and keeps growing.
            if (trigger->SecondsToGrow() > mostOnTheWay)
            {
                if (request.By().Hurried < 1)
                    return Failed("this is not ripe yet");
                --request.By().Hurried;
            }
            // Growth starts anew before Collect is asked, so the same plant can't be taken again
            // at once, whatever Collect answers.
            trigger->SetTimeTakedNow();
            trigger->Stage = ETriggerStage::Danger;
            return Collect(request, command.Collection);
        }

        // Only a trigger is named by its place; a block goes by a change of its cell.
        Outcome Destroy(Request& request, const DestroyRequest& target)
        {
            if (!IsBlock(target))
                return Invalid("there is no such object");
            auto& player = request.Player();
            const int cost = target.GetDestroyCost();
            const bool isPaid = player.TryBuy(ECurrency::DronYellow, cost);
            // Noted for a failed purchase too. The change of the cell that follows finds it in
            // TryClear and is refused, where without a note it would go on to a claim.
            request.By().Drones = {target, isPaid};
            if (!isPaid)
                return Failed("the player has not enough drones");
            auto& drones = request.Holding().Drons;
            drones.DronYellow().TryDoNotDestroy(cost, player);
            // TryClear returns early for a block of the drones and never reaches CountForRadar, so
            // the radar gets its share here.
            if (const auto radar = request.Buildings().GetPlayerBuildings(player._id)->GetRadarForDestroyCube())
                CapsulesConstants::RadarDestroyCube(*radar, target);
            // For anything but a trigger the cell stays null and nothing on the map changes here;
            // that block waits for its ChangeNode.
            if (const auto cell = target.TerraObject == ETerraObject::Trigger ? CellAt(request, target.Pos) : nullptr)
                cell->RemoveTrigger(cell->GetTrigger(target.Pos));
            SendCurrencies(request);
            request.Send(EventCode::Drons, drones);
            CountDroneWork(request, ECurrency::DronYellow, cost);
            CountDeed(request, target.TerraObject == ETerraObject::Trigger ? EDeed::DestroyTrigger : EDeed::Destroy,
                      ToNumber(target.TerraObject));
            return Done;
        }

        // Debris holds one collection of the lowest level.
        Outcome TakeDebris(Request& request, const Vector3Net& place)
        {
            // The kind is drawn here, as the request brings only a place.
            const auto found = PlayerCollectionTypes::GetRandom(1).Id;
            const auto outcome = Collect(request, found);
            request.Send(EventCode::TerraMusor, TerraMusor(AnyItem(found, 1), place));
            return outcome;
        }
    }

    // Wakes the triggers that are due on all cells of this player and sends each of them. The
    // result tells the caller whether anything was changed.
    bool RenewLands(Request& request)
    {
        bool isAnything = false;
        for (const auto& cell : request.Cells().Map.GetTerras(request.Me().Id()))
            for (const auto& trigger : cell->Triggers)
            {
                if (!LandRenewal::IsDue(*trigger))
                    continue;
                // Only an emptied trigger changes its stage; one in another stage keeps it and
                // just has its time set anew.
                if (trigger->Stage == ETriggerStage::Off)
                    trigger->Stage = ETriggerStage::Danger;
                trigger->SetTimeActive();
                request.Send(EventCode::TerraTrigger, *trigger);
                isAnything = true;
            }
        return isAnything;
    }

    // Binds each operation code to its handler. Payload handlers get the decoded command and
    // Explore the bare id; those that work on a cell are open only to an asker on the map.
    void AddLandRequests(RequestTable& table)
    {
        using Code = OperationCode;
        table.Payload(Code::TerraChange, EAsker::OnMap, &ChangeNode);
        table.Id(Code::TerraExplore, EAsker::OnMap, &Explore);
        table.Payload(Code::TerraRewardsAdd, EAsker::OnMap, &AddRewards);
        table.Payload(Code::TriggerAdd, EAsker::OnMap, &AddTrigger);
        table.Payload(Code::TriggerTake, EAsker::OnMap, &TakeTrigger);
        table.Payload(Code::Destroy, EAsker::OnMap, &Destroy);
        table.Payload(Code::TerraMusor, EAsker::OnMap, &TakeDebris);
        // Answered with Done and changes nothing. The plus turns the lambda into a plain function
        // pointer, the same form as the handlers above.
        table.Add<>(Code::Lootget, EAsker::Player, +[](Request&) { return Done; });
    }
}
