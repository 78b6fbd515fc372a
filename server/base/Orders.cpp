// Allies, drones, elements and collections: what is ordered into the production slots, taken out of them, sold and
// melted.

#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/EMeltType.h"
#include "common/terra/holding/AllyPlaces.h"
#include "common/terra/holding/LentDrons.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Bounds a single request in both directions. Because of it, negating a count further down
        // cannot overflow.
        constexpr int LargestOrder = 999;
        // Strengthen adds the requested number to the melts already made and compares the sum with
        // this: from 7 melts 2 more are accepted, 3 more are refused.
        constexpr int MostMelts = 9;     // of one ally, drone or form
        constexpr int SoldForAThird = 3; // a collection

        // Invalid answers a request whose values make no sense by themselves, Failed one that the
        // present state of the player or the land does not allow.
        const Outcome NoCount = Invalid("this is no quantity");
        const Outcome NoSlot = Failed("no slot is free");
        const Outcome TooFew = Failed("the player has not so many");
        const Outcome SoldEnough = Failed("nobody buys more here now");

        // Lets zero and negative counts through on purpose: for orders of allies and drones the
        // sign chooses between buying, selling and opening a line. Whoever needs one sign only, as
        // Melt and GiveAway do, has to check it beside this.
        bool IsQuantity(int count)
        {
            return count >= -LargestOrder && count <= LargestOrder;
        }

        // Each beginning of a chapter brings new ones.
        bool TrySell(Request& request, int gold)
        {
            // Outside a chapter the first half already decides and no claim is touched. In a
            // chapter the answer of TryPickUp decides whether this gold may still be earned.
            return !request.ReadTerra().IsChapter() || Claims::TryPickUp(request, gold);
        }

        // The closing step of a sale. It checks nothing, so the goods must have been counted and
        // taken before. The currencies it sends also show the client the drones that were sold,
        // since those are kept as money.
        void PaySale(Request& request, int gold)
        {
            request.Player().AddGold(gold, ECurrencySource::None);
            SendCurrencies(request);
            CountDeed(request, EDeed::Sale, 0, gold);
        }

        // The number comes from the client and is merely cast to the enum, so this test has to
        // precede any lookup by id. Both ends are excluded.
        bool IsCollection(ECollection id)
        {
            return id > ECollection::None && id < ECollection::End;
        }

        // ---- allies ----

        Outcome OpenAllyLine(Request& request, EMob kind, int line)
        {
            // Opening a line means adding the kind with a count of zero and giving it the slot;
            // nothing is paid and no production slot is used.
            auto& allies = request.Holding().Allies;
            // Two things block the request: another ally on the wanted line, or this same kind
            // having a line already. Allies of the kind that stand in no line do not block it, and
            // so can be given one.
            const auto isInTheWay = [&](const auto& ally)
            { return ally->Slot == line || (ally->Id == kind && AllyPlaces::HasLine(allies, *ally)); };
            // Valid lines run from 0 to Lines - 1, so with 4 lines the last one is 3. The kind
            // must also be among the player's unlocked allies.
            const bool isAllowed = line >= 0 && line < allies.Lines &&
                                   std::ranges::none_of(allies.Allies, isInTheWay) &&
                                   request.ReadPlayer().Unlock.Allies.Contains(kind);
            if (isAllowed)
                allies.Add(kind, 0)->Slot = line;
            // Also after a refusal: the client has entered the kind already.
            request.Send(EventCode::Allies, allies);
            return Done;
        }

        // The sign of the count picks the action: zero opens a line, a positive count goes through
        // Order into a production slot, and a negative one sells at once without a slot.
        Outcome OrderAlly(Request& request, EMob kind, int line, int count)
        {
            if (!IsQuantity(count))
                return NoCount;
            if (count == 0)
                return OpenAllyLine(request, kind, line);
            auto& holding = request.Holding();
            const auto ally = holding.Allies.GetAlly(kind);
            if (!ally)
                return Failed("the player has no such allies");
            const int league = holding.Counters.League;
            // The price handed over is for one ally; Order multiplies it by the count.
            if (count > 0)
                return Order(request, EOrderType::Ally, {kind, count}, ally->GetBuyPrice(league));
            // For a sale of 5 the count is -5, so a player with 4 allies is refused here, before
            // TrySell can use up a claim for a sale that could not take place.
            if (ally->GetAll() < -count)
                return TooFew;
            const int gold = ally->GetSellPrice(league) * -count;
            // Must stay before Remove: when the sale is refused, the allies have not been touched
            // yet.
            if (!TrySell(request, gold))
                return SoldEnough;
            ally->Remove(-count);
            request.Send(EventCode::Allies, holding.Allies);
            PaySale(request, gold);
            return Done;
        }

        // Works in both directions: a negative count moves allies the other way and needs no
        // places, which is why the checks for places below look at positive counts only.
        Outcome SendToBattle(Request& request, EMob kind, int count)
        {
            auto& holding = request.Holding();
            const auto ally = holding.Allies.GetAlly(kind);
            if (!IsQuantity(count))
                return NoCount;
            // How many places are lacking: sending 5 with 3 places free gives 2, while 8 free
            // places give -3, which means that nobody has to make way.
            const int missing =
                count - holding.GetFreeAllyBattlePlaces(request.ReadPlayer(), request.ReadTerra().GetLocation());
            const bool isInLine = ally && AllyPlaces::HasLine(holding.Allies, *ally);
            // Only a kind that has a line may push others aside, and at most as many as CountInWay
            // finds. For a kind without a line the allowance is 0, so the free places alone must
            // suffice.
            if (count > 0 && missing > (isInLine ? AllyPlaces::CountInWay(holding.Allies) : 0))
                return Failed("the land bears no more allies");
            // MoveToBattle both tests and moves, and the missing ally is caught before it is
            // called. Others are made to give way only after this has succeeded, so a refusal
            // displaces nobody.
            if (!ally || !ally->MoveToBattle(count))
                return TooFew;
            if (count > 0)
                AllyPlaces::MakeWay(holding.Allies, missing);
            request.Send(EventCode::Allies, holding.Allies);
            return Done;
        }

        // ---- drones ----

        Outcome OrderDrones(Request& request, ECurrency kind, int count)
        {
            // Any currency number can arrive here, so the kind is checked before GetDronType looks
            // it up.
            if (!IsDrone(kind) || !IsQuantity(count))
                return Invalid("these are no drones");
            auto& holding = request.Holding();
            auto& drone = holding.Drons.GetDronType(kind);
            if (count == 0)
            {
                // As with allies, a count of zero asks for a line. It costs nothing and leaves the
                // production slots alone.
                if (!holding.Drons.CanAddLine(kind))
                    return Failed("no line is free");
                drone.Open = true;
                request.Send(EventCode::Drons, holding.Drons);
                return Done;
            }
            const int league = holding.Counters.League;
            // As soon as one kind is open, only open kinds can be ordered. This matters for buying
            // alone; the sale below does not look at it.
            const bool isOpen = drone.Open || std::ranges::none_of(holding.Drons.Drons, &PlayerDron::Open);
            if (count > 0) // who has no line yet may order any kind
                return isOpen ? Order(request, EOrderType::Dron, {kind, count}, drone.GetBuyPrice(league))
                              : Failed("this kind is not open");
            // Lent drones are part of the money but are not the player's to sell: with 10 in stock
            // and 3 of them lent, 7 can be sold and 8 are refused. TryBuy, which takes the drones,
            // is not reached in the second case.
            const int lent = LentDrons::Count(kind, holding, request.ReadPlayer().Tutorial.TutorialStep);
            // Drones of another colour would pay too, but they have their own price.
            if (request.Player().Currencies.GetMoney(kind) - lent < -count || !request.Player().TryBuy(kind, -count))
                return TooFew;
            const int gold = drone.GetSellPrice(league) * -count;
            if (!TrySell(request, gold))
                return SoldEnough;
            PaySale(request, gold);
            return Done;
        }

        // ---- collections ----

        Outcome GiveAway(Request& request, const PlayerCollection& change)
        {
            // AddCollection with a negative count is what takes the goods away. Therefore a count
            // of zero or more is refused, or a request to give away would add to the store
            // instead.
            auto& collections = request.Player().Collections;
            if (!IsCollection(change.Id) || change.Count >= 0 || !IsQuantity(change.Count))
                return NoCount;
            if (collections.GetCollectionCount(change.Id) < -change.Count)
                return TooFew;
            request.Send(EventCode::Collection, collections.AddCollection(change.Id, change.Count, true));
            return Done;
        }

        // Taking comes first and paying second, and a refusal from GiveAway is passed on as it is.
        // The id has been checked there too, so Type can be asked for the price afterwards.
        Outcome Sell(Request& request, const PlayerCollection& change)
        {
            if (auto given = GiveAway(request, change); !given.IsDone())
                return given;
            // The division comes before the multiplication and drops the remainder for each piece:
            // at a cost of 50, two pieces bring 16 * 2 = 32, not 33.
            PaySale(request, change.Type().GoldCost / SoldForAThird * -change.Count);
            return Done;
        }

        // What can be strengthened by melting.
        struct Meltable
        {
            // Points into the holding's own ally, drone or form, so that Strengthen changes the
            // real counter. Null says that nothing fitting was found.
            int* Melts = nullptr;
            int Form = 0;
            // What one melt costs; Strengthen passes the number of melts separately when it pays.
            std::vector<PlayerCollection> Needs;
            AnyItem Item;
        };

        // The same number may name an ally, a currency and a building, so each lookup counts only
        // together with the matching type. Allies and drones are melted in their present form; the
        // requested form is heeded for buildings alone.
        Meltable MeltableOf(TerraPlayer& holding, EMeltType type, int id, int form, int count)
        {
            if (const auto ally = holding.Allies.GetAlly(static_cast<EMob>(id)); ally && type == EMeltType::Ally)
                return {&ally->Melt, ally->Form, PlayerCollectionTypes::AllyNeeds(ally->Form), {ally->Id, count}};
            if (const auto kind = static_cast<ECurrency>(id); type == EMeltType::Dron && IsDrone(kind))
            {
                auto& drone = holding.Drons.GetDronType(kind);
                return {&drone.Melt, drone.Form, PlayerCollectionTypes::DronNeeds(drone.Form), {kind, count}};
            }
            // The form comes from the client and is held between 0 and the open form before
            // GetForm uses it.
            if (const auto line = FindLine(holding, id);
                type == EMeltType::Building && line && form >= 0 && form <= line->GetOpenForm())
                return {&line->GetForm(form)->Melt, form, PlayerCollectionTypes::BuildNeeds(form), {line->Id, count}};
            // The empty result has null Melts, which Strengthen turns into a refusal.
            return {};
        }

        // It works at once, and keeps the slot busy for its time.
        Outcome Strengthen(Request& request, EMeltType type, int id, int form, int count)
        {
            auto& holding = request.Holding();
            const auto target = MeltableOf(holding, type, id, form, count);
            // The null test must come first, since the last one reads through the pointer. Form 0
            // cannot be melted at all.
            if (!target.Melts || target.Form < 1 || *target.Melts + count > MostMelts)
                return Failed("this cannot be melted");
            // The last step that can refuse. The counter is raised only once the collections are
            // paid.
            if (!request.Player().Collections.TryMeltCollection(target.Needs, count))
                return TooDear;
            *target.Melts += count;
            // This order merely occupies the slot. Deliver has no branch for its type, so fetching
            // it frees the slot and hands out nothing more.
            holding.Slots.AddOrder(EOrderType::BlockMelt, target.Item);
            if (type == EMeltType::Building)
            {
                // Standing buildings carry a Melt of their own beside the one in the research
                // line. Those of this type and form get the new value here, or they would keep the
                // old one.
                const auto own = request.Buildings().GetPlayerBuildings(request.Me().Id());
                for (const auto& building : own->GetAllBuildingsOfTypeAndLevel(target.Item.GetBuilding(), form))
                    building->Melt = *target.Melts;
            }
            SendStock(request, type, id);
            return Done;
        }

        // Unlike Strengthen, this yields nothing at once: the ingredients are taken now, and the
        // finished collection waits in the slot until Deliver hands it over.
        Outcome Assemble(Request& request, ECollection id, int count)
        {
            // An empty list of needs marks a collection that is not assembled. Without this test
            // such a collection would have no ingredients to pay with.
            if (!IsCollection(id) || PlayerCollectionTypes::Type(id).Neded.empty())
                return Invalid("this is not made of others");
            if (!request.Player().Collections.TryMeltCollection(PlayerCollection{id, count}))
                return TooDear;
            request.Holding().Slots.AddOrder(EOrderType::Collection, {id, count});
            return Done;
        }

        Outcome Melt(Request& request, EMeltType type, int id, int form, int count)
        {
            // IsQuantity lets zero and negative numbers pass, but here a negative one would lower
            // the melt counter, so at least 1 is demanded.
            if (count < 1 || !IsQuantity(count))
                return NoCount;
            // Checked before either branch runs, because both take the collections first and then
            // add an order without asking for room again.
            if (request.Holding().Slots.GetFreeSlotsCount(ESlot::Melt) < 1)
                return NoSlot;
            if (auto made = type == EMeltType::Collection ? Assemble(request, static_cast<ECollection>(id), count)
                                                          : Strengthen(request, type, id, form, count);
                !made.IsDone())
                return made;
            request.Send(EventCode::Slots, request.Holding().Slots);
            request.Send(EventCode::Collections, request.Player().Collections);
            return Done;
        }

        // ---- out of the slot ----

        void Deliver(Request& request, const OrderItemResult& order)
        {
            // The type of the order decides which part of the item is read. A type with no branch
            // here, such as BlockMelt, gives nothing, and neither does an element order whose
            // element is unknown.
            auto& player = request.Player();
            const auto& item = order.Item;
            if (order.Type == EOrderType::Ally)
                GiveAllies(request, item.GetMob(), item.Count);
            else if (order.Type == EOrderType::Dron)
                player.AddMoney(item.GetCurrency(), item.Count, ECurrencySource::Buy);
            else if (order.Type == EOrderType::Collection) // it is paid for: a full store does not lose it
                request.Send(EventCode::Collection,
                             player.Collections.AddCollection(item.GetCollection(), item.Count, true));
            else if (const auto* element = BaseElementTypes::Type(item.GetElement());
                     element && order.Type == EOrderType::Element)
            {
                request.Me().Inventory->TryAddToInventory(MakeRef<BaseElement>(element->GetNewElement(item.Count)));
                SendElement(request, element->_id);
                AddHistory(request, EHistory::ElementBuy, item.SubType, item.Count);
            }
        }

        // Serves finished and unfinished orders alike. One whose time has come is free, because
        // the first half of the test then keeps TryBuy from being called; an earlier one costs
        // crystals.
        Outcome Fetch(Request& request, int slot)
        {
            auto& holding = request.Holding();
            const auto order = FindOrder(holding, slot);
            if (!order)
                return Failed("nothing is ordered there");
            if (order->Finish > Times::Now && !request.Player().TryBuy(ECurrency::Crystal, order->GetCost()))
                return TooDear;
            // The order found above is still held by its own reference, so it can be delivered
            // after the slot has let go of it.
            holding.Slots.RemoveOrder(slot);
            Deliver(request, *order);
            request.Send(EventCode::Slots, holding.Slots);
            SendCurrencies(request);
            return Done;
        }

        Outcome ListOrders(Request& request)
        {
            request.Send(EventCode::Slots, request.ReadHolding().Slots);
            return Done;
        }

        // What has come by itself.
        Outcome TakeAllies(Request& request)
        {
            auto& allies = request.Holding().Allies;
            if (allies.Allies.empty())
                return Failed("the player has chosen no allies");
            // The call with true is made only when the one with false has counted somebody. With
            // nobody new the count is 0, and TellNewAllies still sends the list but writes no
            // history.
            TellNewAllies(request, allies.AddByTime(false) > 0 ? allies.AddByTime(true) : 0);
            return Done;
        }

        // Plants with neighbours make some beside those that come by themselves.
        int TakeMadeDrones(Request& request)
        {
            constexpr float period = 43'200; // seconds for one, with one neighbour

            int made = 0;
            const auto plants = request.Buildings()
                                    .GetPlayerBuildings(request.Me().Id())
                                    ->GetAllBuildingsOfType(EBuilding::TacticPlant);
            for (const auto& plant : plants)
            {
                // Skipping plants without an addition also keeps the division below from dividing
                // by zero.
                if (!plant->HasSynergyAddition() || plant->IsBuild())
                    continue;
                // An addition of 2 halves the period: 43200 / 2 = 21600 seconds for each drone.
                const int seconds = ToIntTruncated(period / plant->GetSynergyAddition());
                // A Last that lies in the future counts as no time passed. After 50000 seconds at
                // 21600 each, 2 are due.
                const int due = std::max(Times::Now - plant->Effects().Last, 0) / seconds;
                if (due == 0)
                    continue;
                // Moves on by whole drones only, so the rest is kept: of 50000 seconds 43200 are
                // used up, and 6800 count towards the next one.
                plant->Effects().Last += due * seconds;
                // Reckoned anew for each plant, because the drones of the plant before have
                // already filled part of the room.
                const int room =
                    request.ReadHolding().Drons.Limit - request.ReadPlayer().Currencies.GetMoney(ECurrency::Drons);
                // A stock above its limit gives negative room, and std::clamp must not get an
                // upper bound below the lower one. With 5 due and room for 2, 2 are taken and the
                // other 3 are lost, as their time is already used.
                const int taken = std::clamp(due, 0, std::max(room, 0));
                made += taken;
                if (taken > 0)
                    request.Player().AddMoney(ECurrency::Drons, taken, ECurrencySource::None);
                // Sent even when nothing was taken, since Last has changed.
                SendBuilding(request, plant, EBuildingComand::Change);
            }
            return made;
        }

        Outcome TakeDrones(Request& request)
        {
            auto& drones = request.Holding().Drons;
            const int come =
                drones.AddByTime(request.Player(), false) > 0 ? drones.AddByTime(request.Player(), true) : 0;
            // Both sources are summed into one history entry, and with a sum of zero none is
            // written. TakeMadeDrones runs in either case.
            if (const int all = come + TakeMadeDrones(request); all > 0)
                AddHistory(request, EHistory::ChangeCurrency, ToNumber(ECurrency::DronYellow), all);
            request.Send(EventCode::Drons, drones);
            SendCurrencies(request);
            return Done;
        }

        // While a stock is full nobody is on his way: the time of the next one begins with the first loss. The client
        // reckons so by itself.
        Outcome HoldComers(Request& request)
        {
            // Looks through the read access first and changes the holding only when a time has run
            // out on a full stock. What AddByTime returns is dropped: it is called here for the
            // time alone.
            const auto& allies = request.ReadHolding().Allies;
            if (allies.NextAdd <= Times::Now && allies.CountAll() >= allies.Limit)
                request.Holding().Allies.AddByTime(false);
            const auto& drones = request.ReadHolding().Drons;
            if (drones.NextAdd <= Times::Now &&
                request.ReadPlayer().Currencies.GetMoney(ECurrency::Drons) >= drones.Limit)
                request.Holding().Drons.AddByTime(request.Player(), false);
            return Done;
        }
    }

    void TakeOrdersAlong(Request& request)
    {
        // Elements and collections are handed out whether or not their time has come, and nothing
        // is charged for it. Allies, drones and melts stay in their slots. The slot is emptied
        // before Deliver runs, so that no order can be handed out twice.
        for (const auto& slot : request.Holding().Slots.Slots)
            if (slot->Order &&
                (slot->Order->Type == EOrderType::Element || slot->Order->Type == EOrderType::Collection))
                Deliver(request, *std::exchange(slot->Order, nullptr));
    }

    void GiveAllies(Request& request, EMob kind, int count)
    {
        request.Holding().Allies.Add(kind, count);
        TellNewAllies(request, count);
    }

    // The list goes out even for a count of 0, which TakeAllies relies on when nobody new has
    // come; the history takes positive counts only.
    void TellNewAllies(Request& request, int count)
    {
        if (count > 0)
            AddHistory(request, EHistory::AllyChangeCount, 0, count);
        request.Send(EventCode::Allies, request.ReadHolding().Allies);
    }

    // The common way into a production slot. The item's count must be positive, which the callers
    // see to before they come here.
    Outcome Order(Request& request, EOrderType type, const AnyItem& item, int price)
    {
        auto& slots = request.Holding().Slots;
        // Asked before paying, so that a player without a free slot loses no money.
        if (slots.GetFreeSlotsCount(EnumsExtensions::GetSlotType(type)) < 1)
            return NoSlot;
        // The price is for one piece: 5 pieces at 40 cost 200, taken at once and not on delivery.
        if (!request.Player().TryBuy(price * item.Count))
            return TooDear;
        slots.AddOrder(type, item);
        CountDeed(request, request.Me(), EAchivement::BuyItems, item.Count);
        request.Send(EventCode::Slots, slots);
        SendCurrencies(request);
        return Done;
    }

    bool IsDrone(ECurrency kind)
    {
        // Numbers from requests are cast to ECurrency unchecked, so this has to be asked before
        // GetDronType is called with them.
        return std::ranges::count(PlayerDrons::DronTypes, kind) > 0;
    }

    // Takes a plain number because the callers hold one from a request. Null means that the
    // holding has no line of this kind; CompleteForm then searches further.
    Ref<ResearchLine> FindLine(const TerraPlayer& holding, int kind)
    {
        for (const auto& line : holding.Researches.Researchs)
            if (ToNumber(line->Id) == kind)
                return line;
        return nullptr;
    }

    Ref<OrderItemResult> FindOrder(const TerraPlayer& holding, int slot)
    {
        const auto& slots = holding.Slots.Slots;
        // The range is tested while the slot is still signed: -1 cast to size_t would become a
        // huge index. An empty slot and a slot that does not exist both give null.
        return slot >= 0 && slot < std::ssize(slots) ? slots[static_cast<size_t>(slot)]->Order : nullptr;
    }

    // Whatever is neither ally nor drone is treated as a building, so it may be called only after
    // the type and id have proved right, as Strengthen and SelectForm do.
    void SendStock(Request& request, EMeltType type, int id)
    {
        if (type == EMeltType::Ally)
            request.Send(EventCode::Allies, request.ReadHolding().Allies);
        else if (type == EMeltType::Dron)
            request.Send(EventCode::Drons, request.ReadHolding().Drons);
        else
            SendResearch(request, static_cast<EBuilding>(id));
    }

    void AddOrderRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        // The keys stand in the order of the handler's parameters after the request: Id becomes
        // kind, Position line and Quantity count. Change both together.
        table.Add<Key::Id, Key::Position, Key::Quantity>(Code::OrderAlly, EAsker::OnMap, &OrderAlly);
        table.Add<Key::Id, Key::Quantity>(Code::ChangeAllyCount, EAsker::OnMap, &SendToBattle);
        table.Add<Key::Id, Key::Quantity>(Code::OrderDrons, EAsker::OnMap, &OrderDrones);
        table.Add<Key::Type, Key::Id, Key::Level, Key::Quantity>(Code::OrderMelt, EAsker::OnMap, &Melt);
        table.Payload(Code::OrderCollection, EAsker::OnMap, &Sell);
        table.Payload(Code::ChangeCollection, EAsker::OnMap, &GiveAway);
        table.Add<>(Code::GetElementsOrders, EAsker::OnMap, &ListOrders);
        // Serves for fetching a finished order as well as for buying off the waiting time; Fetch
        // tells them apart by the finish time.
        table.Id(Code::BuySpeedUp, EAsker::OnMap, &Fetch);
        table.Command(EServerCommand::TakeAlly, EAsker::OnMap, &TakeAllies);
        table.Command(EServerCommand::TakeDron, EAsker::OnMap, &TakeDrones);
        table.MapChore("full stocks", &HoldComers);
    }
}
