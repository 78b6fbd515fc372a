// What a player has paid for a craft that is not finished, and what he may claim for it.

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/player/Player.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/quests/dialogs/EReplica.h"
#include "server/craft/Craft.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server::Craft
{
    using namespace Common;

    bool IsAtWork(Request& request)
    {
        const auto screen = request.By().Place.Screen;
        return screen == EScreen::CraftUI || screen == EScreen::MeltUI || screen == EScreen::WeaponCraftUI;
    }

    // The client tells that the hero menu is open, but not which of its pages. It asks for the boards that were put
    // aside when the craft's page opens: there nothing else costs as much.
    void NotePayment(Request& request, ECurrency currency, int count)
    {
        if (currency != ECurrency::Gold || count != ArmorCraft::Fee || request.By().Place.Screen != EScreen::InnerUI)
            return;
        ++request.Me().Ledger->Craft.Fees;
    }

    void OpenPage(Request& request)
    {
        if (request.Me().Ledger.Read().Craft.Fees > 0)
            request.Me().Ledger->Craft.Fees = 0;
    }

    void BeginMelting(Request& request)
    {
        auto& credit = request.Me().Ledger->Craft;
        if (credit.Fees < 1)
            return;
        --credit.Fees;
        credit.MeltGold += ArmorCraft::Fee;
    }

    void NoteUsed(Request& request, const BaseElementType& type, int count)
    {
        auto& credit = request.Me().Ledger->Craft;
        if (request.By().Place.Screen == EScreen::WeaponCraftUI)
        {
            credit.WeaponCells += count;
            credit.WeaponCost += count * type.Price;
        }
        else if (count > 0)
            credit.Elements[type._id] += count;
    }

    // What a turned back time has returned to his hand. He gets no more than he had laid.
    int TakeBack(Request& request, const BaseElementType& type, int count)
    {
        if (request.By().Place.Screen != EScreen::CraftUI)
            return 0;
        auto& laid = request.Me().Ledger->Craft.Elements;
        const int returned = std::min(count, laid[type._id]);
        if ((laid[type._id] -= returned) == 0)
            laid.erase(type._id);
        return returned;
    }

    int Claim(Request& request, ECurrency currency, int wanted)
    {
        auto& credit = request.Me().Ledger->Craft;
        if (currency == ECurrency::Gold && Forget(request, std::exchange(credit.NewBoard, "")))
            return std::min(wanted, ArmorCraft::Refund);
        if (currency == ECurrency::Gold && credit.Fees > 0)
        {
            --credit.Fees;
            return std::min(wanted, ArmorCraft::Refund);
        }
        if (currency != ECurrency::Crystal)
            return 0;
        const int due = std::min(wanted, credit.MeltGold / ArmorCraft::GoldInACrystal);
        credit.MeltGold -= due * ArmorCraft::GoldInACrystal;
        return due;
    }

    // A board that is done is never lost for the fee: who cannot pay it all pays what he has.
    void TakeFee(Request& request)
    {
        if (auto& fees = request.Me().Ledger->Craft.Fees; fees > 0)
        {
            --fees;
            return;
        }
        auto& player = request.Player();
        player.TryBuy(ECurrency::Gold, std::min(ArmorCraft::Fee, player.Currencies.Gold));
        SendCurrencies(request);
    }

    bool IsUsedOnABoard(EBonus bonus)
    {
        return WeaponCraft::IsVial(bonus) ||
               (bonus >= EBonus::D1ObstacleDestroyer && bonus <= EBonus::D1SatelliteArmor);
    }

    Outcome UseBonus(Request& request, EBonus bonus)
    {
        auto* held = request.Player().Bonuses.GetBonus(bonus);
        if (!held || held->Count < 1)
            return Failed("the player has none");
        --held->Count;
        request.Send(EventCode::Bonus, *held);
        return Done;
    }

    void SendItem(Request& request, EItemCommand command, const Ref<BaseEquipment>& item)
    {
        request.Send(EventCode::UpdateInventoryItem, InventoryItemCommand{command, item});
    }

    void GiveItem(Request& request, const Ref<BaseEquipment>& item)
    {
        item->OwnerId = request.Me().Id();
        request.Me().Inventory->TryAddToInventory(item, true);
        SendItem(request, EItemCommand::Add, item);
        AddHistory(request, EHistory::ItemAdd);
        if (item->Rarety == ERarety::Legend)
            TellDeed(request, EChatReplica::LegendItem);
    }
}
