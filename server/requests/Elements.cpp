// Elements: their prices, buying, selling and using up.

#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/ElementTrade.h"
#include "common/protocol/results/ListContainers.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/craft/Craft.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        const Outcome Unknown = Invalid("there is no such element");

        Outcome ListPrices(Request& request)
        {
            // Nothing here depends on who asks: the prices are worked out from the type alone.
            ElementsPricesContainer prices;
            for (const auto* type : BaseElementTypes::ElementsTypesList())
                prices.ElementPriceItemResults.push_back(ElementTrade::GetPrices(*type));
            request.Send(EventCode::UpdateElementPrices, prices, EParameterCode::ElementsPrices);
            return Done;
        }

        Outcome Buy(Request& request, const std::string& id, int count)
        {
            const auto* type = BaseElementTypes::Type(id);
            if (!type)
                return Unknown;
            // This check stands before both ways of buying, so an order from the world is refused
            // on the same grounds as a purchase made at once.
            if (const auto refusal = ElementTrade::CheckBuy(request.Params(), *type, count))
                return Failed(refusal->Text);
            // The order returns here, so the history, the deed and the messages below belong only
            // to a purchase made outside the world.
            if (request.By().IsInWorld) // there his assembly slots make them
                return Order(request, EOrderType::Element, {type->Trigger, count}, type->Price);
            ElementTrade::Buy(request.Params(), *type, count);
            AddHistory(request, EHistory::ElementBuy, ToNumber(type->Trigger), count);
            CountDeed(request, request.Me(), EAchivement::BuyItems, count);
            SendElement(request, id);
            SendCurrencies(request);
            return Done;
        }

        // What came out of a dismantled piece is sold once; a count below 0 says that it is kept.
        Outcome Sell(Request& request, const std::string& id, int count, bool isFromDismantling)
        {
            const auto* type = BaseElementTypes::Type(id);
            if (!type)
                return Unknown;
            if (isFromDismantling)
            {
                // An element that was never dismantled gets an entry of 0 here, so a positive
                // count is refused. With 5 undecided, selling 3 leaves 2, and keeping 4, sent as
                // -4, leaves 1. Keeping more than there are stops at 0.
                auto& undecided = request.Me().Ledger->Craft.Dismantled[id];
                if (count > undecided)
                    return Denied("no dismantled piece has given so many");
                undecided = std::max(undecided - std::abs(count), 0);
                if (count < 0)
                    return Done;
            }
            if (const auto refusal = ElementTrade::CheckSell(request.Params(), *type, count))
                return Failed(refusal->Text);
            // The deed is measured by the gold that really came in: from 100 to 130 it counts 30.
            // The reading must therefore stay above the sale.
            const int before = request.ReadPlayer().Currencies.Gold;
            ElementTrade::Sell(request.Params(), *type, count, isFromDismantling);
            if (request.Me().Map->Exists())
                CountDeed(request, EDeed::Sale, 0, request.ReadPlayer().Currencies.Gold - before);
            SendElement(request, id);
            SendCurrencies(request);
            return Done;
        }

        // A craft tells how many it has left over: more than before when its player has taken a move back.
        Outcome UseUp(Request& request, const std::string& id, int left)
        {
            const auto* type = BaseElementTypes::Type(id);
            if (!type)
                return Unknown;
            auto& inventory = *request.Me().Inventory;
            const int held = inventory.GetElementForce(id)->Quantity;
            // The craft names what remains, so the change is worked out from what is held. Held 5
            // and left 3: nothing is returned, 2 are used, and an element with quantity -2 is
            // added. Held 5 and left 7: Craft::TakeBack is asked for 2, and if it grants them,
            // used is 0 and 2 are added.
            const int returned = left > held ? Craft::TakeBack(request, *type, left - held) : 0;
            // More than is held passes only if TakeBack grants something, and what is added is the
            // number it granted, not the one claimed.
            if (left < 0 || (left > held && returned == 0))
                return Denied("the player never had so many");
            const int used = std::max(held - left, 0);
            inventory.TryAddToInventory(MakeRef<BaseElement>(type->GetNewElement(returned - used)));
            Craft::NoteUsed(request, *type, used);
            SendElement(request, id);
            return Done;
        }
    }

    void SendElement(Request& request, const std::string& id)
    {
        // Sends the quantity now held, not the change, so it has to be called after the inventory
        // was altered. The type is used without a test: the id must be a known one, as Buy, Sell
        // and UseUp make sure before they call this.
        const int held = request.Me().Inventory->GetElementForce(id)->Quantity;
        request.Send(EventCode::UpdateInventoryElement, BaseElementTypes::Type(id)->GetNewElement(held));
    }

    // The keys stand in the order of the handler's parameters after the request. For Sell,
    // ElementId becomes id, Quantity count and Action isFromDismantling, so keys and parameters
    // have to be changed together.
    void AddElementRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Add<>(Code::GetElementPrices, EAsker::Player, &ListPrices).KeepsProfiles = true;
        table.Add<Key::ElementId, Key::Quantity>(Code::OrderElement, EAsker::Hero, &Buy);
        table.Add<Key::ElementId, Key::Quantity, Key::Action>(Code::SellElement, EAsker::Player, &Sell);
        table.Add<Key::ElementId, Key::Quantity>(Code::RemoveElement, EAsker::Player, &UseUp);
    }
}
