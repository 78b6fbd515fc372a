/*
 * Puts short questions to the player in a bubble over the hero or another place, and places orders
 * for drones and allies out of the gold on hand. Questions go through Ask, which hands the answers
 * and their callbacks to a bubble; an order made from an answer checks the slot again, because
 * time may have passed. OrderDrons and OrderAllies skip the question, send the request at once and
 * let Announce tell when it comes. TryShow is the gate before the drone offer and relies on the
 * shared CanDelivery and OrderDronDelay.
 */
#include "client/base/info/OrdersSelection.h"

#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/FloatRegistry.h"
#include "client/ui/floats/FloatSelectionController.h"
#include "client/ui/floats/UIImages.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/holding/AllyPlaces.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RESETS(Player, OrdersSelection::IsFirstWaveAsked, OrdersSelection::CanDelivery)
    RESETS(Run, OrdersSelection::OrderDronDelay)

    namespace
    {
        using Answer = FloatSelectionController::Answer;

        int Affordable(int price)
        {
            // Division rounds down and the cap bounds one order: at a price of 100, 1050 gold
            // gives 10 and 5000 gold gives 20, not 50. A price of 0 gives 0, which keeps the
            // division legal and reads as nothing to order, since callers refuse counts below 1.
            constexpr int largestOrder = 20;
            return price == 0 ? 0 : std::min(largestOrder, PlayerModel::I->Player->Currencies.Gold / price);
        }

        std::vector<ECurrency> OpenDrones()
        {
            // The result may be empty, and the callers treat that differently: OrderDrons falls
            // back to all kinds, ShowDeliveryDron asks nothing.
            std::vector<ECurrency> open;
            for (const auto& drone : PlayerModel::I->TerraPlayer->Drons.Drons)
                if (drone.Open)
                    open.push_back(drone.Id);
            return open;
        }

        // One question after the other: both would have the same place.
        bool IsHeroAsked()
        {
            return UIImages::I && PlayerLinks::PlayerTransform &&
                   FloatRegistry::Find(UIImages::I->FloatSelections, *PlayerLinks::PlayerTransform);
        }

        void Ask(const Transform* over, const std::string& question, const Ref<Sprite>& picture, Answer first,
                 Answer second = {})
        {
            // Without a place or UIImages no bubble is made, and the answers are dropped with
            // their callbacks unused.
            if (auto* bubble = over && UIImages::I ? UIImages::I->CreateFloatSelection(*over) : nullptr)
                bubble->Show(*over, question, picture, std::move(first), std::move(second));
        }

        // The question may have waited: the last slot may be taken by now, and the gold spent.
        void OrderDrones(ECurrency color, int count)
        {
            if (!OrdersSelection::IsDelyverySlot())
                return PlayerLinks::ShowReplicaSystem(TextResource::Нетслотов);
            // The price is reckoned anew at the tap, while the count is the one named in the
            // question. The request and the hero's reply both wait in the callback, so neither
            // comes before TryBuy runs it.
            PlayerModel::I->TryBuy(count * PlayerModel::I->TerraPlayer->GetCurrencyCost(color), ECurrency::Gold,
                                   [=]
                                   {
                                       ServerController::Game->SendOrderDrons(color, count);
                                       PlayerLinks::ShowReplica(
                                           LocalText::Get("BaseOrderDronesReply", TextLocalExt::Name(color)));
                                   });
        }

        // The commander's question stays over the hero for a while: it may have been answered before.
        void TakeQuestOf(EMob giver)
        {
            auto& quests = *PlayerModel::I->TerraPlayer->Dayliks;
            const auto* commander = quests.GetQuestPerson(EMob::GeneralArgus);
            // These checks look at the commander whichever giver was tapped; the giver only goes
            // into the request. The awaited check keeps a second tap from sending the request
            // twice.
            if (commander && commander->CanGiveQuest() && !quests.GetDaylik(EMob::GeneralArgus) &&
                !RequestCounts::IsAwaited(OperationCode::SessionQuest))
                ServerController::Game->SendGetQuest(giver);
        }

        Answer QuestOf(EMob giver, const std::string& key)
        {
            constexpr int rewardSize = 20;

            // One key leads to three texts: "BaseCampQuest" is the answer, "BaseCampQuestReward"
            // the coloured line under it and "BaseCampQuestReply" what is said after the tap.
            // RewardColor has no hash sign, so the format adds it.
            const auto reward =
                fmt::format("<color=#{0}>{1}</color>", OrdersSelection::RewardColor, LocalText::Get(key + "Reward"));
            return {LocalText::Get(key) + "\n" + SceneComponentsExt::InSize(reward, rewardSize),
                    LocalText::Get(key + "Reply"), [giver] { TakeQuestOf(giver); }};
        }
    }

    bool OrdersSelection::IsDelyverySlot()
    {
        return PlayerModel::I->GetFreeSlotsCount(ESlot::Delivery) > 0;
    }

    int OrdersSelection::GetDronsMax(ECurrency d)
    {
        return Affordable(PlayerModel::I->TerraPlayer->GetCurrencyCost(d));
    }

    int OrdersSelection::GetAlliesMax(EMob a)
    {
        return Affordable(PlayerModel::I->TerraPlayer->GetAllyCost(a));
    }

    bool OrdersSelection::OrderDrons()
    {
        auto colors = OpenDrones();
        // With no kind open all kinds compete, which also keeps the search for the smallest from
        // running over an empty list.
        if (colors.empty())
            colors.assign(PlayerDrons::DronTypes.begin(), PlayerDrons::DronTypes.end());
        // Stocks of 40, 12 and 30 pick the second kind; among equals the first in the list wins.
        const auto fewest = std::ranges::min(colors, {}, [](ECurrency id) { return PlayerModel::I->GetMoney(id); });
        const int count = GetDronsMax(fewest);
        if (count < 1 || !IsDelyverySlot())
            return false;
        // No TryBuy here: GetDronsMax has already held the count to what the gold covers.
        ServerController::Game->SendOrderDrons(fewest, count);
        Announce(count, TextLocalExt::Name(fewest));
        return true;
    }

    bool OrdersSelection::OrderAllies()
    {
        const auto& own = PlayerModel::I->TerraPlayer->Allies;
        if (own.Allies.empty() || !IsDelyverySlot())
            return false;
        // Kinds without a line can't be sent to fight: one that has died out would be ordered for ever.
        auto kinds = own.Allies;
        // The filter works on a copy, so the player's own list keeps its kinds without a line.
        std::erase_if(kinds, [&](const auto& ally) { return !AllyPlaces::HasLine(own, *ally); });
        // If the filter leaves nothing, the whole list is used; it was found not empty above, so
        // there is a smallest one.
        const auto fewest =
            std::ranges::min(kinds.empty() ? own.Allies : kinds, {}, [](const auto& ally) { return ally->GetAll(); });
        const int count = GetAlliesMax(fewest->Id);
        if (count < 1)
            return false;
        ServerController::Game->SendBuyAlly(fewest, count);
        Announce(count, TextLocalExt::Name(fewest->Id));
        return true;
    }

    // An order uses up a charge before its time is reckoned, and a slot that is used up works slower.
    int OrdersSelection::TimeOfNext(const PlayerSlot& slot, EOrderType type, int count)
    {
        // The trial order goes into a copy of the slot, which then gives the time as it would be
        // after that order.
        auto next = slot;
        const auto order = MakeRef<OrderItemResult>();
        order->Type = type;
        order->Item.Count = count;
        next.PutOrder(order);
        return next.GetOrderTime();
    }

    void OrdersSelection::Announce(int count, const std::string& name)
    {
        // With no free slot there is no time to reckon, and nothing is said.
        if (const auto slot = PlayerModel::I->TerraPlayer->Slots.GetFreeSlot(ESlot::Delivery))
            PlayerLinks::ShowReplicaSystem(LocalText::Get(
                "BaseWillBeDelivered", count, name, Times::ToTimeStringHS(TimeOfNext(*slot, EOrderType::Dron, count))));
    }

    void OrdersSelection::TryShow()
    {
        if (!PlayerLinks::IsBattle && CanDelivery && Times::TimeFromStartup >= OrderDronDelay && IsDelyverySlot() &&
            !IsHeroAsked())
            ShowDeliveryDron();
    }

    void OrdersSelection::ShowDeliveryDron()
    {
        // With the cap of 20 in Affordable, the offer comes only for counts from 15 to 20: at a
        // price of 100 that takes at least 1500 gold.
        constexpr int worthAsking = 15;
        constexpr float pause = 1200;

        const auto colors = OpenDrones();
        if (colors.empty())
            return;
        const auto color = Chance::Source().Pick(colors);
        const int count = GetDronsMax(color);
        // Leaving here does not move OrderDronDelay, so the next TryShow may pick another colour
        // and ask after all.
        if (count < worthAsking)
            return;
        // The callback copies colour and count, because the bubble outlives this call. The refusal
        // has no reply and no action.
        Ask(PlayerLinks::PlayerTransform, LocalText::Get("BaseOrderDrones", count), ImageExt::GetSprite(color),
            {LocalText::Get("BaseYes"), "", [=] { OrderDrones(color, count); }},
            {LocalText::Get("BaseNo"), "", nullptr});
        // The pause starts with the question, whatever the answer: asked at 400, the next offer
        // comes no sooner than 1600.
        OrderDronDelay = Times::TimeFromStartup + pause;
    }

    void OrdersSelection::ShowTitan()
    {
        if (ReverseAttackSystem::IsHeld() || IsHeroAsked()) // the captain asks about the first wave
            return;
        Ask(PlayerLinks::PlayerTransform, LocalText::Get("BaseCommander"), ImageExt::GetSprite(EBonus::PPriestSeal),
            QuestOf(EMob::Robot4, "BaseTitanQuest"), QuestOf(EMob::GeneralArgus, "BaseCampQuest"));
    }

    void OrdersSelection::ShowStartBattle(Transform& from)
    {
        // Set when the question is put, not when it is answered, so leaving it unanswered counts
        // as asked too.
        IsFirstWaveAsked = true;
        Ask(&from, LocalText::Get("BaseFirstWave"), ImageExt::GetSprite(ETask::DefendTerra),
            {LocalText::Get("BaseYes"), LocalText::Get("BaseFirstWaveReply"), []
             {
                 // Looked up at the tap, since the system may have gone while the bubble was open.
                 if (ReverseAttackSystem::I)
                     ReverseAttackSystem::I->CallHeld();
             }});
    }
}
