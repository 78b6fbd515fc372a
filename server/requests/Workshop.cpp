// Work on pieces of equipment: enchanting, merging, dismantling, features and locks.

#include "common/player/goods/Workshop.h"

#include <ranges>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/requests/UpgradeEquipmentFeatureRequest.h"
#include "common/protocol/results/ListContainer.h"
#include "server/RequestTable.h"
#include "server/craft/Craft.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // A worn armour is worth its modules as well: its price follows when one of them gets better inside it.
        Ref<BaseArmor> PriceArmorAround(Request& request, const std::string& module)
        {
            // Gives the armour back only if the module sits in the one worn, so that the caller
            // knows whether it must be sent too. Null means there was nothing to reprice.
            const auto armor = request.Hero().Equipment->Armor;
            if (!armor ||
                std::ranges::none_of(armor->GetModules(false), [&](const auto& in) { return in->_id == module; }))
                return nullptr;
            armor->UpdatePrice();
            return armor;
        }

        // Worn or not.
        void SendChanged(Request& request, const std::string& id)
        {
            // The price has to be settled before the hero and the armour are sent, or the client
            // would get the old one.
            const auto armor = PriceArmorAround(request, id);
            UpdateHero(request);
            if (armor)
                request.Send(EventCode::UpdateInventoryItem, InventoryItemCommand{EItemCommand::Change, armor});
            // The piece is used without a null test. Callers come here only after their check of
            // the same id has passed and the work on it is done, so it must still be in the
            // player's goods.
            const auto piece = Workshop::Find(request.Me().GoodsParams(), id);
            request.Me().Inventory->DiscoveryItem(*piece); // as the client does
            request.Send(EventCode::UpdateInventoryItem, InventoryItemCommand{EItemCommand::Change, piece});
        }

        // A spoilt attempt is an answer like a good one.
        Outcome Enchant(Request& request, const std::string& id, int count, const std::string& element, bool withKey)
        {
            auto attempt = Workshop::CheckEnchant(request.Me().GoodsParams(), id, element, count, withKey);
            if (!attempt)
                return Failed(attempt.Error());
            const auto piece = Workshop::Find(request.Me().GoodsParams(), id);
            // Workshop::Enchant changes the piece in place, so the old sharpening has to be kept
            // for the goal below.
            const int before = piece->Sharpening;
            const int experience = Workshop::Enchant(request.Me().GoodsParams(), *attempt, withKey);
            // What was spent counts towards the piece whether or not the attempt succeeded: three
            // elements at a price of 50 add 150.
            Craft::NoteMoreCost(request, id, BaseElementTypes::Type(element)->Price * count);
            // Measured by the real difference, so a step from 3 to 5 counts 2 * (5 - 3) = 4, and
            // an attempt that leaves the sharpening alone counts 0.
            CountGoal(request, ETask::GoalSharp, 2 * (piece->Sharpening - before));
            SendChanged(request, id);
            SendElement(request, element);
            if (attempt->UseKey)
                SendCurrencies(request);
            // The deed needs a success, while the experience below is given for a spoilt attempt
            // too.
            if (attempt->Success)
                CountDeed(request, request.Me(), EAchivement::SliceWeapons);
            Craft::Teach(request, experience);
            request.Answer(EParameterCode::BsonData, *attempt);
            return Done;
        }

        Outcome Merge(Request& request, const ListContainer<std::string>& ids)
        {
            if (const auto refusal = Workshop::CheckMerge(request.Me().GoodsParams(), ids.List))
                return Failed(refusal->Text);
            // The first id is the piece that stays, the others are used up in it. Their costs must
            // be moved over before Workshop::Merge, while they can still be found in the
            // inventory.
            for (const auto& used : ids.List | std::views::drop(1))
            {
                // A used piece brings over no more than its price: a worth of 300 with a price of
                // 200 adds 200. The worth is read before its cost is forgotten below.
                Craft::NoteMoreCost(
                    request, ids.List.front(),
                    std::min(Craft::WorthOf(request, used), request.Me().Inventory.Read().TryGetItem(used)->Price));
                Craft::ForgetCost(request, used);
            }
            // Counted before and after, because the merge itself tells only the experience. If 3
            // become 2, a bonus message with 2 goes out; with no sphere used there is none.
            const int spheres = request.ReadPlayer().Bonuses.Count(EBonus::PRaritySphere);
            const int experience = Workshop::Merge(request.Me().GoodsParams(), ids.List);
            if (const int left = request.ReadPlayer().Bonuses.Count(EBonus::PRaritySphere); left < spheres)
                request.Send(EventCode::Bonus, PlayerBonus{EBonus::PRaritySphere, left});
            // The piece that stays may be a module of the worn armour; its price is brought up to
            // date before the gear is sent.
            PriceArmorAround(request, ids.List.front());
            SendGear(request);
            CountDeed(request, request.Me(), EAchivement::IncreaseRarityItem);
            Craft::Teach(request, experience);
            return Done;
        }

        // The elements are the player's at once, so that he has them also when he never says what to do with them.
        Outcome Dismantle(Request& request, const std::string& id)
        {
            if (const auto refusal = Workshop::CheckDismantle(request.Me().GoodsParams(), id))
                return Failed(refusal->Text);
            // Price and worth are both read while the piece still exists; after the dismantling
            // there is only its id. The goal counts this price, not the worth.
            const int price = Workshop::Find(request.Me().GoodsParams(), id)->Price;
            DestroyEquipmentResult gained;
            const int experience =
                Workshop::Dismantle(request.Me().GoodsParams(), id, Craft::WorthOf(request, id), gained);
            Craft::ForgetCost(request, id);
            // Adds up by element, so 3 and later 2 of the same one leave 5 noted as gained from
            // dismantling.
            request.Me().Ledger->Craft.Dismantled[gained.Element->_id] += gained.Element->Quantity;
            SendInventory(request);
            CountDeed(request, request.Me(), EAchivement::DisassembleItems);
            CountGoal(request, ETask::GoalUnmake, price);
            Craft::Teach(request, experience);
            request.Answer(EParameterCode::DestroyedEquipmentDataResult, gained);
            return Done;
        }

        Outcome Upgrade(Request& request, const UpgradeEquipmentFeatureRequest& feature)
        {
            if (const auto refusal = Workshop::CheckUpgrade(request.Me().GoodsParams(), feature.Id, feature.Index))
                return Failed(refusal->Text);
            const auto piece = Workshop::Find(request.Me().GoodsParams(), feature.Id);
            // The cost has to be read before the upgrade, since it is asked of the feature as it
            // stands now and the upgrade changes that feature.
            Craft::NoteMoreCost(request, feature.Id,
                                piece->GetFeatureByIndex(feature.Index)->GetUpgradeCost().GetGoldCost());
            Workshop::Upgrade(request.Me().GoodsParams(), feature.Id, feature.Index);
            SendChanged(request, feature.Id);
            SendCurrencies(request);
            return Done;
        }

        // The whole piece comes along; only its id and its lock are read.
        Outcome SetLock(Request& request, const Ref<BaseEquipment>& said)
        {
            const auto item = said ? Workshop::Find(request.Me().GoodsParams(), said->_id) : nullptr;
            if (!item)
                return Invalid("the player does not have this");
            const auto isOwnChoice = [](EEquipmentState state)
            { return state == EEquipmentState::Normal || state == EEquipmentState::Locked; };
            // Between Normal and Locked the player may switch freely. If either side is another
            // state, only repeating the present one passes, and that changes nothing.
            if (said->State != item->State && !(isOwnChoice(item->State) && isOwnChoice(said->State)))
                return Denied("this lock is not the player's");
            item->State = said->State;
            return Done;
        }
    }

    void AddWorkshopRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        // The keys stand in the order of Enchant's parameters after the request: id, count,
        // element, key. Changing one order means changing the other.
        table.Add<Key::EquipmentId, Key::EnchantValue, Key::ElementId, Key::CurrencyKeys>(Code::EnchantEquipment,
                                                                                          EAsker::Hero, &Enchant);
        table.Payload(Code::Objedinitj, EAsker::Hero, &Merge);
        table.Add<Key::EquipmentId>(Code::DestroyEquipment, EAsker::Hero, &Dismantle);
        table.Payload(Code::UpgradeEquipmentFeature, EAsker::Hero, &Upgrade);
        table.Payload(Code::SetEquipmentState, EAsker::Hero, &SetLock);
    }
}
