/*
 * Turns what happens to pieces of equipment into analytics: finding, auctioning, sharpening,
 * combining, taking apart, crafting and melting. FollowItems attaches the handlers to the game's
 * events; they send named events through Tell, and several also add costs to the running totals in
 * NewStats. Whatever touches an existing piece goes through OnEquipment as well, which keeps a
 * saved history under the piece's id and reports how its price splits over its properties. Those
 * shares come from repricing deep copies, so the player's own piece stays as it was. The craft
 * handlers work from finished info records instead and have no piece history.
 */
#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/services/AnaliticsController.h"
#include "client/services/analytics/AnalyticsNames.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/CraftInfo.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/AuctionInfo.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/protocol/results/EnchatInfoResult.h"
#include "common/util/Saver.h"

// Pieces of equipment, and how they are made.

namespace Trelvane::Client
{
    RECORDS(AnaliticsController::EquipmentHistory)

    using namespace AnalyticsNames;

    namespace
    {
        // How much of the price a property is worth: what the piece would cost without it. Reckoned on a copy.
        template <class T>
        int ShareOf(const Ref<BaseEquipment>& item, T BaseEquipment::* property)
        {
            // Price is read from the real piece and GetTotalPrice is asked of the stripped copy,
            // so the difference is what the property adds. With a Price of 500 and a copy that
            // comes to 420.7, the cast drops the fraction and the share is 500 - 420 = 80.
            // Properties are stripped one at a time, so the shares need not add up to the whole
            // price.
            const auto copy = Serialization::DeepClone(item);
            copy.get()->*property = T();
            return item->Price - static_cast<int>(copy->GetTotalPrice());
        }

        // Both the load and the save in OnEquipment take their path from here. Changing the prefix
        // would cut every piece off from its saved history, and each would be taken as newly
        // found.
        std::string HistoryPath(const std::string& id)
        {
            return "An/" + id;
        }

        void SendElements(const OrderedMap<std::string, int>& used)
        {
            // An id that BaseElementTypes does not know is passed over without a word, and the
            // remaining elements are still sent. An empty map sends nothing.
            for (const auto& [id, count] : used)
                if (const auto* element = BaseElementTypes::Type(id))
                    AnaliticsController::OnElement(*element, count, "Crafted", 0);
        }
    }

    // The short handlers are lambdas without captures, so they can call only static members such
    // as Tell and OnEquipment. Those that need more work are named methods further down.
    void AnaliticsController::FollowItems(GameClient& game)
    {
        game.OnEnchantSuccess.Add(this, &AnaliticsController::OnEnchant);
        GameEvents::OnObjedinitj.Add(this, &AnaliticsController::OnObjedinitj);
        GameEvents::OnDestroyEquipment.Add(this, &AnaliticsController::OnDestroyEquipment);
        GameEvents::OnAuctionDeal.Add(this,
                                      [](const AuctionInfo& info)
                                      {
                                          // A deal may come without a piece, and everything below
                                          // reads the piece.
                                          if (!info.item)
                                              return;
                                          Tell("Auction", {{ItemId, info.item->GetName()},
                                                           {PromotionId, info.item->_id},
                                                           {Value, info.Value},
                                                           {ContentType, GetContentType(*info.item)},
                                                           {ParamSell, info.SellPrice}});
                                          // Sent after the Auction event; it also moves the
                                          // starting point in the piece's history, from which
                                          // later changes of price and spending are measured.
                                          OnEquipment(info.item, EEquipmentAction::Auctioned);
                                      });
        GameEvents::OnUpdateEquipment.Add(this,
                                          [](const InventoryItemCommand& command)
                                          {
                                              // Other inventory commands say nothing about a new
                                              // piece, so an Add that carries an item is the one
                                              // case that counts as a find.
                                              if (command.Command == EItemCommand::Add && command.Item)
                                                  OnEquipment(command.Item, EEquipmentAction::Found);
                                          });
        GameEvents::OnCraftQuest.Add(this, &AnaliticsController::OnCraftQuest);
        GameEvents::OnCraftArmor.Add(this, &AnaliticsController::OnCraftArmor);
        GameEvents::OnCraftWeapon.Add(this, &AnaliticsController::OnCraftWeapon);
        GameEvents::OnMelt.Add(this, &AnaliticsController::OnMelt);
    }

    // Joins the type and the piece's own name with an underscore. The result is used as the
    // content type in the events about single pieces, so these can be matched with one another.
    std::string AnaliticsController::GetContentType(const BaseEquipment& item)
    {
        return fmt::format("{}_{}", NameOf(item.GetItemType()), item.Name);
    }

    // ---- one piece ----

    void AnaliticsController::OnEquipment(const Ref<BaseEquipment>& item, EEquipmentAction action)
    {
        // A failure while loading, saving or repricing ends here in the log. The handlers that
        // call this, such as OnEnchant, then go on to send their own event. The item must not be
        // null, since the error message reads its name too.
        try
        {
            const auto path = HistoryPath(item->_id);
            // A record that exists but cannot be turned into a history leaves this empty, and the
            // piece is then treated like one never seen before.
            auto stored = Saver::I->Exists(path) ? Saver::I->Load<EquipmentHistory>(path) : std::nullopt;
            if (!stored)
            {
                // The history gets its own copy, so later changes to the live piece do not alter
                // what is recorded. A first meeting under None becomes Found and is reported; with
                // another action the history is started but the action is kept.
                stored = {Serialization::DeepClone(item), 0, item->Price};
                if (action == EEquipmentAction::None)
                    action = EEquipmentAction::Found;
            }
            if (action == EEquipmentAction::Auctioned)
            {
                // A sale sets a new starting point: from now on the gain in price and the spending
                // are counted from the values at this moment.
                stored->LastSell = item->Price;
                stored->SpentsPrev = item->Spents;
            }
            // Saved before the check for None, so that even a silent call stores the record. For a
            // piece already known, None does nothing more than this.
            Saver::I->Save(path, *stored);
            if (action == EEquipmentAction::None)
                return;

            // Gives a percentage. The division is done in floating point, so 1 of 8 comes out as
            // 12.5 and not as 12.
            const auto ratio = [](int part, int whole)
            { return double{static_cast<float>(part) * 100 / static_cast<float>(whole)}; };
            const auto* weapon = dynamic_cast<const BaseWeapon*>(item.get());
            int melted = 0;
            if (weapon)
            {
                // Dops belongs to BaseWeapon and not to BaseEquipment, so ShareOf cannot take it
                // and the same reckoning is done by hand: copy, clear, reprice, subtract. For
                // anything but a weapon the share stays 0.
                const auto plain = Serialization::DeepClone(item);
                dynamic_cast<BaseWeapon&>(*plain).Dops.clear();
                melted = item->Price - static_cast<int>(plain->GetTotalPrice());
            }
            // The action itself becomes a key with the value 1, so occurrences can be summed by
            // action. The price goes out twice under keys that differ in case: as text under
            // "price" and as a number under "Price". Changing the case of either would merge them.
            Tell("Items", {{ItemId, item->GetName()},
                           {PromotionId, item->_id},
                           {ContentType, GetContentType(*item)},
                           {NameOf(action), 1},
                           {Price, std::to_string(item->Price)},
                           {"quality", item->Price - item->GetBasePrice()},
                           {"Sharpen", ShareOf(item, &BaseEquipment::Sharpening)},
                           {"Melted", melted},
                           {"Combined", ShareOf(item, &BaseEquipment::Rarety)},
                           {"Attributes", ShareOf(item, &BaseEquipment::SpecialAttack)},
                           {"Properties", ShareOf(item, &BaseEquipment::Triggers)},
                           {"Sets", ShareOf(item, &BaseEquipment::Complects)},
                           {"Price", item->Price},
                           {Value, ratio(item->Price - stored->LastSell, item->Spents - stored->SpentsPrev)},
                           {"TotalValue", ratio(item->Spents, item->Price)},
                           {"TransactionValue", ratio(item->Spents, stored->LastSell)},
                           {ParamLifeTime, Times::Now - item->Date}});
        }
        catch (const std::exception& error)
        {
            Log::Error(fmt::format("OnEquipment {0} {1}: {2}", NameOf(action), item->Name, error.what()));
        }
    }

    void AnaliticsController::OnEnchant(const EnchatInfoResult& result)
    {
        const auto* element = BaseElementTypes::Type(result.Element);
        // The result names the piece by id alone. It may lie in the inventory or be worn by the
        // character, so the inventory is asked first and the equipment second.
        const auto spare = PlayerModel::I->Inventory->TryGetItem(result.Id);
        const auto item = spare ? spare : PlayerModel::I->Character->Equipment->GetEquipment(result.Id);
        if (!element || !item)
            return;
        // Only the elements are added to the Sharpen total; the key is left for the gain below.
        const int cost = element->Price * result.Elements;
        NewStats.Add(EAnalit::Sharpen, cost);
        const int key = result.UseKey ? MainConstants::GetGoldCost(ECurrency::Keys) : 0;
        // The piece must already carry its new price here, as the old one comes from the result.
        // If it rose from 300 to 380 with 5 elements at 10 each and a key worth 20, the gain is
        // 380 - 300 - 50 - 20 = 10. A negative gain means the enchant cost more than it added.
        const int gain = item->Price - result.OldPrice - cost - key;
        OnEquipment(item, EEquipmentAction::Sharpen);
        OnElement(*element, result.Elements, "Sharpen", 0);
        Tell("Sharp", {{ItemId, item->GetName()},
                       {PromotionId, item->_id},
                       {ContentType, GetContentType(*item)},
                       {Value, gain},
                       {ParamResult, result.NewEnchatPercent - result.CurrentEnchatPercent},
                       {Score, result.XP},
                       {ParamHelp, int{result.UseKey}}});
    }

    // The merged piece is not there yet: it is the first one, a rarity higher.
    void AnaliticsController::OnObjedinitj(const std::vector<Ref<BaseEquipment>>& items)
    {
        // The first piece is the model for the merged one, so an empty list has nothing to work
        // on.
        if (items.empty())
            return;
        int total = 0;
        for (const auto& item : items)
            total += item->Price;
        // The rarity is raised on a copy, which leaves the piece in the caller's list as it is.
        const auto merged = Serialization::DeepClone(items.front());
        merged->AddRarety();
        const int gain = ToIntHalfAway(static_cast<float>(merged->Price) * 0.01F - static_cast<float>(total));
        // What counts as spent on combining is the summed price of all the pieces put in.
        NewStats.Add(EAnalit::Combined, total);
        OnEquipment(merged, EEquipmentAction::Combined);
        Tell("Combine", {{ItemId, merged->GetName()},
                         {PromotionId, merged->_id},
                         {ContentType, GetContentType(*merged)},
                         {ItemId, ToNumber(merged->Rarety)},
                         {Value, gain}});
    }

    void AnaliticsController::OnDestroyEquipment(const Ref<BaseEquipment>& item, const DestroyEquipmentResult& result,
                                                 bool fromElements)
    {
        // Two ways to end up with null: the result holds no element, or its id is unknown. In both
        // cases nothing is sent, not even the history of the piece.
        const auto* element = result.Element ? BaseElementTypes::Type(*result.Element) : nullptr;
        if (!item || !element)
            return;
        // The worth lands under one of two keys and the other gets 0. With 4 elements at 12 each
        // it is 48: taken out as elements, "Elements" is 48 and "Sell" is 0; otherwise the other
        // way round.
        const int worth = element->Price * result.Element->Quantity;
        OnEquipment(item, EEquipmentAction::Disassembled);
        OnElement(*element, result.Element->Quantity, "Disassembled", 0);
        Tell("Disassemble", {{ItemId, item->GetName()},
                             {PromotionId, item->_id},
                             {ContentType, GetContentType(*item)},
                             {"Elements", fromElements ? worth : 0},
                             {ParamSell, fromElements ? 0 : worth}});
    }

    // ---- the craft ----

    void AnaliticsController::OnCraftArmor(const CraftInfo& info)
    {
        // The lower bound for the reported casing: a recipe with 4 is told as 10, one with 25 as
        // 25.
        constexpr int leastCasing = 10;
        const auto recipe = std::dynamic_pointer_cast<BaseCustomReciept>(info.Reciept);
        // The figures below exist only on a custom recipe. With another kind, or none, the craft
        // is logged as an error and left out of the totals and the elements too.
        if (!recipe)
            return Log::Error("OnCraftArmor: " + info.ItemId);
        // The three colours go out as one mean value under Shields: 6, 3 and 3 give 4.
        Tell("CraftArmor", {{ItemId, info.ItemId},
                            {PromotionId, info.PromotionID},
                            {ParamResult, info.Result},
                            {Value, info.Saldo},
                            {Score, info.exp},
                            {ContentType, "Armor_" + recipe->Name},
                            {ParamSessionTime, info.SessionTime},
                            {ParamStars, recipe->StarsForCraft},
                            {ParamMaterial, NameOf(recipe->Structure)},
                            {ParamSlots, recipe->Slots},
                            {ParamDurab, double{recipe->Durability}},
                            {ParamShields, (recipe->Blue + recipe->Yellow + recipe->Red) / 3},
                            {ParamCasing, std::max(recipe->Casing, leastCasing)},
                            {ParamAnomality, recipe->Anomality},
                            {ParamWeight, recipe->Weight},
                            {ParamHelp, info.Help}});
        NewStats.Add(EAnalit::Crafted, info.zatraty);
        SendElements(info.dictionary);
    }

    void AnaliticsController::OnCraftWeapon(const CraftWeaponInfo& info)
    {
        // The weapon supplies the hands, the attack type and the id, so without it there is
        // nothing to tell and nothing is added to the totals.
        if (!info.weapon)
            return Log::Error("OnCraftWeapon: " + info.ItemId);
        const auto& weapon = *info.weapon;
        // Decides the shape of the event twice. A two-handed weapon leaves out the Weapon key and
        // sends three stats; any other sends the Weapon key and two stats.
        const bool isForTwoHands = weapon.WeaponHands == EWeaponHands::TwoHand;
        Values values{{ItemId, info.ItemId}, {PromotionId, info.PromotionID}};
        if (!isForTwoHands)
            values.push_back({ParamWeapon, NameOf(weapon.Id)});
        values.push_back({ParamResult, info.result});
        values.push_back({Value, info.saldo});
        values.push_back({ContentType, fmt::format("Weapon_{}_{}", NameOf(weapon.AttackType), NameOf(weapon.Id))});
        values.push_back({ParamSessionTime, info.SessionTime});
        // The names of the stats serve as keys, so the set of keys differs from weapon to weapon.
        values.push_back({NameOf(info.stat1), info.statVal1});
        values.push_back({NameOf(info.stat2), info.statVal2});
        if (isForTwoHands)
            values.push_back({NameOf(info.stat3), info.statVal3});
        Tell("CraftWeapon", values);
        NewStats.Add(EAnalit::Crafted, info.zatraty);
        SendElements(info.dictionary);
    }

    void AnaliticsController::OnCraftQuest(const CraftInfo& info)
    {
        // Any recipe will do here, since the quest number is read from the base type; only a
        // missing one is an error.
        if (!info.Reciept)
            return Log::Error("OnCraftQuest: " + info.ItemId);
        const bool isPuzzle = std::dynamic_pointer_cast<BasePuzzleReciept>(info.Reciept) != nullptr;
        Values values{{Level, info.Reciept->numQuest}, {ParamResult, info.Result}};
        // Stars are told for a quest with a Result of at least 1. A puzzle or a lower Result
        // leaves the key out altogether, which is not the same as sending 0.
        if (!isPuzzle && info.Result >= 1)
            values.push_back({ParamStars, info.Stars});
        values.push_back({ParamSessionTime, info.SessionTime});
        values.push_back({ParamHelp, info.Help});
        values.push_back({Score, info.exp});
        Tell(isPuzzle ? "CraftPuzzle" : "CraftQuest", values);
    }

    void AnaliticsController::OnMelt(const CraftInfo& info)
    {
        // All values are taken from the info as they stand, with no recipe to look up, so there is
        // no early way out and the Melted total always grows along with the event.
        Tell("Melt", {{ItemId, info.ItemId},
                      {PromotionId, info.PromotionID},
                      {Value, info.Saldo},
                      {ContentType, info.ArmorName},
                      {ParamRarity, NameOf(info.rarety)},
                      {ParamSessionTime, info.SessionTime},
                      {ParamStars, info.Stars},
                      {Score, info.exp},
                      {ParamHelp, info.Help},
                      {ParamSlots, info.Slots},
                      {ParamDurab, info.Durab},
                      {ParamShields, info.Shields},
                      {ParamCasing, info.Casing},
                      {ParamAnomality, info.Anomality},
                      {ParamStep, info.count}});
        NewStats.Add(EAnalit::Melted, info.zatraty);
    }
}
