/*
 * Turns social events of the game into analytics records. FollowSocial hooks the handlers to the
 * events; after that a summary of the player's ties is written when the social map's event comes,
 * an entry goes out for each paid deed of his brigade, and the balance of an operation follows
 * once its party is in the state Defeat. The figures are read at the moment of the event from the
 * shared PlayerModel, the saved chats and the party itself. The handlers keep nothing between
 * events, so each record stands on its own.
 */
#include <algorithm>

#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/services/AnaliticsController.h"
#include "client/services/analytics/AnalyticsNames.h"
#include "client/toolkit/GameEvents.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMember.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"

// The neighbours' map and the operations.

namespace Trelvane::Client
{
    using namespace AnalyticsNames;

    namespace
    {
        // std::size is unsigned for containers; the cast makes it a plain int like the other
        // figures of a record.
        int Size(const auto& list)
        {
            return static_cast<int>(std::size(list));
        }

        // Through std::invoke, `of` may be a pointer to a member, as &Trofeer::Sent, or something
        // callable. Entries are dereferenced unchecked, so the list must hold no null; an empty
        // one gives 0.
        int Sum(const auto& list, auto of)
        {
            int sum = 0;
            for (const auto& entry : list)
                sum += std::invoke(of, *entry);
            return sum;
        }

        // Walks the history of every saved chat and adds the test's answer as 0 or 1. Only what
        // ChatSaver holds is counted, and a message kept in two histories counts twice.
        int CountMessages(auto test)
        {
            int count = 0;
            for (const auto& [chat, history] : ChatSaver::I().Messages())
                for (const auto& [id, message] : history)
                    count += test(*message);
            return count;
        }

        // What an operation has brought, by its use.
        struct Spoils
        {
            // Cost gathers the worth of all items whatever their type; the other fields are
            // amounts of one kind each.
            int Crystals = 0, Trophies = 0, Soft = 0, Chaos = 0, Elements = 0, Materials = 0, Cost = 0;

            void Add(const AnyItem& item)
            {
                // Before the types are told apart, so that an item which fits no branch below
                // still adds to the worth.
                Cost += item.GetCost();
                if (item.Type == EVictoryPrizeType::Element)
                    Elements += item.Count;
                else if (item.Type == EVictoryPrizeType::Collection)
                    Materials += item.Count;
                else if (item.Type == EVictoryPrizeType::Bonus || item.Type == EVictoryPrizeType::Currency)
                    AddMoney(item.GetCurrency(), item.Count);
            }

            // Sorts an amount into one of four counters. With 2 Crystal, 5 SoulShard and 3
            // BossHeart, Crystals grows by 2 and Soft by 5, while the 3 show only in Cost, which
            // Add has raised already.
            void AddMoney(ECurrency currency, int count)
            {
                using enum ECurrency;
                switch (currency)
                {
                case Crystal: Crystals += count; break;
                case Trofey: Trophies += count; break;
                case CyberKeys:
                case SecretFire:
                case SoulShard: Soft += count; break;
                case CyberCube:
                case BossHeart:
                case MemorySphere: break;
                // Takes every currency not named above, so a new one in the enum lands here until
                // it gets a case of its own.
                default: Chaos += count;
                }
            }
        };
    }

    // The lambdas capture nothing, so OnCollection and OnBrigades must stay static; `this` goes
    // only to Add and to the two handlers that are members.
    void AnaliticsController::FollowSocial(GameClient& game)
    {
        game.OnSocialMap.Add(this, &AnaliticsController::OnSocialMap);
        GameEvents::OnOperationPartyChangeState.Add(this, &AnaliticsController::OnOperationPartyChangeState);
        GameEvents::OnTitanBuild.Add(this,
                                     [](const TitanPart&, const AnyItem& cost)
                                     {
                                         // Two records for one payment: the number of pieces under
                                         // their collection, then their worth in gold for the
                                         // brigade.
                                         OnCollection(cost.GetCollection(), cost.Count, ParamTitan, 0);
                                         OnBrigades(ParamTitan, cost.GetCost());
                                     });
        GameEvents::OnTitanBilet.Add(this,
                                     []
                                     {
                                         // This event brings no cost, so it is worked out as the
                                         // price of 20 blue drones: at 3 gold for one, 60 would be
                                         // told.
                                         constexpr int drones = 20;
                                         OnBrigades(ParamTitan,
                                                    MainConstants::GetGoldCost(ECurrency::DronBlue) * drones);
                                     });
        GameEvents::OnSocialResearch.Add(this, [](const AnyItem& cost) { OnBrigades("Exploration", cost.GetCost()); });
        GameEvents::OnSocialPort.Add(this, [](const Ref<SocialMapBuilding>&, const AnyItem& cost)
                                     { OnBrigades("Spaceport", cost.GetCost()); });
        GameEvents::OnSocialTower.Add(this,
                                      [](const Ref<SocialMapBuilding>&, const AnyItem& cost)
                                      {
                                          // A tower may be paid for with other things than
                                          // collection pieces. Those skip this record, but their
                                          // worth still reaches the brigade's.
                                          if (cost.Type == EVictoryPrizeType::Collection)
                                              OnCollection(cost.GetCollection(), cost.Count, "Tower", 0);
                                          OnBrigades("Tower", cost.GetCost());
                                      });
    }

    // The map in the argument is not used. Player and TerraPlayer are dereferenced unchecked, so
    // the model must be filled before this event comes.
    void AnaliticsController::OnSocialMap(const Ref<SocialMapInfo>&)
    {
        const auto& model = *PlayerModel::I;
        const auto& circle = model.Friends;
        const auto& money = model.Player->Currencies;
        const auto& social = model.TerraPlayer->Social;
        // Purchases and sales together; 0 while there is no inventory.
        const auto deals =
            model.Inventory ? model.Inventory->Params.AuctionBuyd + model.Inventory->Params.AuctionSold : 0;
        // Each message count is its own walk through the saved chats. A message from the player to
        // himself would count in both. Without a social part of the TerraPlayer, Leader is 0.
        Analytics::Log(
            "Social",
            {{"MessagesPlus", CountMessages([](const auto& message) { return message.Reciver == PlayerModel::Id(); })},
             {"MessagesMinus", CountMessages([](const auto& message) { return message.OwnerId == PlayerModel::Id(); })},
             {"GiftsPlus", Sum(circle.Trofeers, &Trofeer::Recieved)},
             {"GiftsMinus", Sum(circle.Trofeers, &Trofeer::Sent)},
             {"Friends", Size(circle.Friends)},
             {"Referrals", Size(circle.Referrals)},
             {"Spawns", 0},
             {"Deals", deals},
             {"Orders", fmt::format("{}", model.Player->Results.Orders)},
             {"Trophies", money.GetMoney(ECurrency::Trofey)},
             {"Power", money.GetMoney(ECurrency::Power)},
             {"Leader", social ? ToNumber(social->Role) : 0},
             {"Keeper", 0},
             {"Hunter", 0},
             {"Seeker", 0},
             {"Awards", 0},
             {"DenPlus", 0},
             {"DenMinus", 0},
             {"TreasurePlus", 0},
             {"TreasureMinus", 0},
             {"Pyramid", money.GetMoney(ECurrency::Like)}});
    }

    // Nothing without a map: there is no brigade to tell of.
    void AnaliticsController::OnBrigades(const std::string& act, int costInGold)
    {
        // Both are needed: the group gives the brigade and its id, the map gives the wagon, the
        // start and the order of the groups.
        const auto& players = PlayerModel::I->SocialMapPlayers;
        const auto& map = PlayerModel::I->SocialMap;
        if (!players || !map)
            return;
        const auto& brigade = players->Brigada;
        // Groups are compared by id, not by address. The place in the list becomes the zone,
        // counted from 0; -1 tells that the player's group is not on this map.
        const auto zone =
            std::ranges::find_if(map->Players, [&](const auto& group) { return group->GetId() == players->GetId(); });
        // The deed itself is the key and its cost the value: "Tower" with 300 gives an entry Tower
        // = 300. So each act has a column of its own, and its name must not equal another key
        // here.
        Tell("Brigades", {{ItemId, players->GetId()},
                          {"Zone", zone == map->Players.end() ? -1 : static_cast<int>(zone - map->Players.begin())},
                          {"Wagon", map->_id},
                          {act, costInGold},
                          {"TD", 0},
                          {ParamCP, brigade.CP},
                          {"Flags", brigade.Flags},
                          {"Rating", brigade.Rating},
                          {"Biomes", 0},
                          {"Lifetime", Times::Now - map->Start}});
    }

    // Only the new state matters; the operation as it was before is ignored.
    void AnaliticsController::OnOperationPartyChangeState(const Ref<PlayerOperation>&, const Ref<PlayerOperation>& is)
    {
        // From the outside in: the operation and its party may each be missing, and must be
        // checked before the state is read.
        if (!is || !is->Party || is->Party->State != EOperationPartyState::Defeat)
            return;
        auto& party = *is->Party;
        const auto& results = party.GetResults();
        int drones = 0, mercenaries = 0;
        // The condition picks the counter, and the sum goes into it. Members of 10 drones, 3
        // others and 5 drones give 15 and 3.
        for (const auto& member : party.Members)
            (member->IsDron() ? drones : mercenaries) += member->Count;
        Spoils spoils;
        for (const auto& item : results.Items)
            spoils.Add(item);
        int experience = 0;
        for (const auto& gained : results.XP)
            experience += gained.N;
        // Makes a flag of 0 or 1. Without a leader the && stops before the test, so the tests
        // below may read him freely.
        const auto leads = [&](auto test) { return int{party.Lider && test(*party.Lider)}; };
        const int enemyCp = party.Enemy ? party.Enemy->GetCp() : 0;
        // Taken off for each one in StartCount, in the same unit as the worth of the spoils.
        constexpr int stackCost = 150;

        // Value is what was won less what was put in, and may be negative. Spoils worth 2000 with
        // a StartCount of 5 leave 2000 - 750 = 1250; two used bonuses at 100 each would make it
        // 1050. Duration runs from StartMoveTime to now.
        Analytics::Log("Elements",
                       {{ItemId, NameOf(is->Id)},
                        {ParamCP, party.GetCp()},
                        {ParamEnemyCP, enemyCp},
                        {"Stacks", enemyCp},
                        {"MercenariesPlus", party.StartAllies},
                        {"MercenariesMinus", mercenaries},
                        {"DronesPlus", party.StartDrons},
                        {"DronesMinus", drones},
                        {ParamHelp, party.UsedBonuses},
                        {"Flags", party.Flags},
                        {Score, experience},
                        {"Trophies", spoils.Trophies},
                        {"Element", spoils.Elements},
                        {"Material", spoils.Materials},
                        {"Crystals", spoils.Crystals},
                        {"Soft", spoils.Soft},
                        {"Chaos", spoils.Chaos},
                        {"Orders", party.Orders},
                        {"Duration", Times::Now - party.StartMoveTime},
                        {"Officer", leads([](const auto& lider) { return lider.Id == EMob::Officer; })},
                        {"Sergeant", leads([](const auto& lider) { return lider.Id == EMob::Loyalist; })},
                        {"Quest", leads([](const auto& lider)
                                        { return EnumsExtensions::GetGroup(lider.Id) == EPersonGoup::Quest; })},
                        {"Character", leads([](const auto& lider) { return lider.Hero != nullptr; })},
                        {Value, spoils.Cost - party.StartCount * stackCost -
                                    party.UsedBonuses * EnumsExtensions::GetGoldCost(EBonus::D4MarchThrow)}});
    }
}
