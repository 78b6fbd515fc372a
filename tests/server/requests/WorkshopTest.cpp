/*
 * Checks what players do with their equipment: trading elements, enchanting, merging, dismantling,
 * fitting modules and upgrading features. The fixture wraps the requests that several tests share
 * and reads back the stock and the worn weapon. Tests put pieces, elements or money into a profile
 * first, send requests as a client, and then compare the reply, the events and the stored state.
 * Refused requests usually come before an accepted one, so that the final sums also prove that the
 * refusals took nothing. Where chance plays a part, the hero's level is raised or the step is
 * repeated until the wanted outcome comes.
 */
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/requests/UpgradeEquipmentFeatureRequest.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/ListContainers.h"
#include "common/protocol/results/PlayerContainer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    class WorkshopTest : public ServerTest
    {
    protected:
        static constexpr const char* Iron = "MetallRed"; // for 100 gold, from the first level on

        // The last argument marks a sale of elements just gained by dismantling, which follows
        // other rules on price and on negative counts than plain trade.
        EErrorCode Trade(TestClient& client, OperationCode code, const std::string& element, int count,
                         bool isFromDismantling = false)
        {
            return Ask(client, code,
                       {{Key::ElementId, element}, {Key::Quantity, count}, {Key::Action, isFromDismantling}});
        }

        // Enchants a weapon, armour or module by its id and offers count pieces of Iron for it.
        // With withKey set, a key is staked to protect the piece.
        EErrorCode Enchant(TestClient& client, const std::string& piece, int count, bool withKey = false)
        {
            return Ask(client, OperationCode::EnchantEquipment,
                       {{Key::EquipmentId, piece},
                        {Key::EnchantValue, count},
                        {Key::ElementId, Iron},
                        {Key::CurrencyKeys, withKey}});
        }

        // Puts the elements straight into the inventory, so no gold is needed and no trading limit
        // applies.
        void GiveIron(TestClient& client, int count)
        {
            const auto iron = MakeRef<BaseElement>(BaseElementTypes::Type(Iron)->GetNewElement(count));
            Arrange(client, [&](Profile& profile) { profile.Inventory->TryAddToInventory(iron); });
        }

        int Held(TestClient& client, const std::string& element = Iron)
        {
            return InventoryOf(client).GetElementForce(element)->Quantity;
        }

        // The weapon in the right hand of the first hero, which a new player already has.
        Ref<BaseWeapon> Worn(TestClient& client) { return ProfileOf(client).Characters[0]->Equipment->RightWeapon; }
    };

    // Prices are named from the shop's side: the player pays SellPrice and is paid BuyPrice. The
    // final sum holds because a new player starts without gold.
    TEST_F(WorkshopTest, ElementsAreTradedAtTheListedPricesAndOnlyBecomeFewerByThemselves)
    {
        using Code = OperationCode;
        auto& ann = Play("Ann");
        EXPECT_EQ(Ask(ann, Code::GetElementPrices), EErrorCode::Ok);
        const auto prices =
            ann.Event<ElementsPricesContainer>(EventCode::UpdateElementPrices, EParameterCode::ElementsPrices)
                .ElementPriceItemResults;
        const auto iron = std::ranges::find(prices, Iron, &ElementPriceItemResult::ElementId);
        // The test must stop here if Iron is not listed, as the iterator is dereferenced for the
        // final sum.
        ASSERT_NE(iron, prices.end());

        Give(ann, ECurrency::Gold, 5000);
        EXPECT_EQ(Trade(ann, Code::OrderElement, Iron, 10), EErrorCode::Ok);
        EXPECT_EQ(Trade(ann, Code::SellElement, Iron, 4), EErrorCode::Ok);
        EXPECT_EQ(ann.Event<BaseElement>(EventCode::UpdateInventoryElement).Quantity, 6);

        // Ann holds 6 at this point, so 7 is one too many to sell or remove. An order of 21 fails
        // although her gold would cover it at 100 apiece, so it is the size of the order that is
        // refused. Negative counts must not turn a sale into a purchase or the other way round.
        const std::tuple<Code, const char*, int> refused[] = {
            {Code::OrderElement, Iron, 21},        {Code::OrderElement, Iron, -1}, {Code::OrderElement, "Cheese", 1},
            {Code::OrderElement, "PlasticRed", 1}, {Code::SellElement, Iron, 7},   {Code::SellElement, Iron, -1},
            {Code::RemoveElement, Iron, 7},        {Code::RemoveElement, Iron, -1}};
        for (const auto& [code, element, count] : refused)
            EXPECT_NE(Trade(ann, code, element, count), EErrorCode::Ok) << NameOf(code) << element << count;
        EXPECT_EQ(Money(ann), 5000 - 10 * iron->SellPrice + 4 * iron->BuyPrice);
        // Had the count meant how many to throw away, 4 of the 6 would remain instead of 2.
        EXPECT_EQ(Trade(ann, Code::RemoveElement, Iron, 2), EErrorCode::Ok);
        EXPECT_EQ(Held(ann), 2) << "the count is what is left";
    }

    // Ten elements bring the weapon to a sharpening of 20 and the hero 50 experience. That 30 of
    // the 40 elements remain shows that the refused attempts used none.
    TEST_F(WorkshopTest, EnchantingSpendsElementsAndSharpensWhatIsWorn)
    {
        auto& ann = Play("Ann");
        const auto weapon = Worn(ann)->_id;
        GiveIron(ann, 40);
        EXPECT_EQ(Enchant(ann, weapon, 10), EErrorCode::OperationFailed) << "too great a step for a beginner";
        Arrange(ann, [](Profile& profile) { profile.Player->Characters[0]->Level = 60; }); // never fails
        // 31 is refused although 40 are in stock, so there is a limit to one step apart from what
        // is held; 41 goes beyond the stock as well.
        for (const int count : {-1, 0, 31, 41})
            EXPECT_EQ(Enchant(ann, weapon, count), EErrorCode::OperationFailed) << count;
        EXPECT_EQ(Enchant(ann, weapon, 1, true), EErrorCode::OperationFailed) << "she has no key";

        const int experience = ProfileOf(ann).Characters[0]->Experience;
        EXPECT_EQ(Enchant(ann, weapon, 10), EErrorCode::Ok);
        EXPECT_TRUE(Replied<EnchatInfoResult>().Success);
        EXPECT_EQ(ann.Event<InventoryItemCommand>(EventCode::UpdateInventoryItem).Item->Sharpening, 20);
        EXPECT_EQ(Worn(ann)->Sharpening, 20);
        EXPECT_EQ(Held(ann), 30);
        EXPECT_EQ(ProfileOf(ann).Characters[0]->Experience, experience + 50);
        EXPECT_TRUE(InventoryOf(ann).DiscoveredItems.contains(Worn(ann)->Name)) << "her client offers to forge it";
    }

    // Each attempt costs one element, but a key is lost just when the enchanting fails. If the
    // third try is the first to fail, 17 elements and 19 keys are left, and the piece is still
    // whole.
    TEST_F(WorkshopTest, AKeyBreaksInsteadOfThePiece)
    {
        auto& ann = Play("Ann");
        const auto piece = Weapon();
        piece->Sharpening = 20; // from here on a beginner fails 95 times in 100
        Give(ann, piece);
        GiveIron(ann, 20);
        // Twenty keys and twenty elements cover the longest possible run of the loop, so no
        // attempt is refused for lack of either.
        Give(ann, ECurrency::Keys, 20);
        int attempts = 0;
        do
            ASSERT_EQ(Enchant(ann, piece->_id, 1, true), EErrorCode::Ok);
        while (++attempts < 20 && Replied<EnchatInfoResult>().Success);
        EXPECT_TRUE(Replied<EnchatInfoResult>().UseKey);
        EXPECT_EQ(Money(ann, ECurrency::Keys), 19);
        EXPECT_EQ(Held(ann), 20 - attempts);
        EXPECT_EQ(InventoryOf(ann).TryGetItem(piece->_id)->Prok, 100);
    }

    // The first id names the piece that is kept and made rarer; the other three are used up. All
    // four must be different pieces of one type and one rarity, and none may be locked.
    TEST_F(WorkshopTest, ThreeOfAKindMakeAFourthRarer)
    {
        using Ids = std::vector<std::string>;
        auto& ann = Play("Ann");
        const auto worn = Worn(ann);
        const auto& type = *worn->Type();
        const auto a = Give(ann, Weapon(type)), b = Give(ann, Weapon(type)), c = Give(ann, Weapon(type));
        const auto rare = Give(ann, Weapon(type, ERarety::Rare));
        const auto other = Give(ann, Weapon(BaseWeaponTypes::Gladiator()));
        const auto merge = [&](Ids ids) { return AskWith(ann, OperationCode::Objedinitj, ListContainer{ids}); };
        // Sends a whole weapon that claims to be a Legend. That c can still be merged with the
        // ordinary ones afterwards shows that this claim was ignored.
        const auto lock = [&](const std::string& id, EEquipmentState state)
        {
            const auto said = Weapon(type, ERarety::Legend); // nothing but the lock is believed
            said->_id = id;
            said->State = state;
            return AskWith(ann, OperationCode::SetEquipmentState, *said);
        };

        const auto kept = worn->_id;
        // In turn: nothing, too few, one piece named twice beside the worn one, the same without
        // it, the worn piece in a place where it would be used up, a wrong rarity and a wrong
        // type.
        for (const Ids& ids : {Ids{}, Ids{kept, a, b}, Ids{kept, a, a, b}, Ids{a, a, b, c}, Ids{a, b, c, kept},
                               Ids{kept, a, b, rare}, Ids{kept, a, b, other}})
            EXPECT_EQ(merge(ids), EErrorCode::OperationFailed) << testing::PrintToString(ids);
        EXPECT_EQ(lock(c, EEquipmentState::VeryLocked), EErrorCode::OperationDenied);
        EXPECT_EQ(lock(c, EEquipmentState::Locked), EErrorCode::Ok);
        EXPECT_EQ(merge({kept, a, b, c}), EErrorCode::OperationFailed);
        EXPECT_EQ(lock(c, EEquipmentState::Normal), EErrorCode::Ok);

        EXPECT_EQ(merge({kept, a, b, c}), EErrorCode::Ok);
        const auto told = ann.Event<PlayerContainer>(EventCode::EquipmentAndInventory);
        EXPECT_EQ(told.Equipments->RightWeapon->Rarety, ERarety::Rare);
        // Just the rare weapon and the one of another type are left; a, b and c are gone.
        EXPECT_EQ(told.Inventory->CountItems(), 2);
    }

    // Dismantling gives the right to sell as many elements as were gained at full Price. With 3
    // gained, the stock is doubled to 6, 3 are sold for 3 * Price, and 3 remain.
    TEST_F(WorkshopTest, ADismantledPieceLeavesItsModulesAndElementsThatFetchTheFullPriceOnce)
    {
        auto& ann = Play("Ann");
        // The armour is cloned because the configured one is shared and must not receive the
        // module.
        const auto armor = std::dynamic_pointer_cast<BaseArmor>(DomainConfiguration::Armors().front()->Clone());
        const auto module = BaseModuleTypes::ModulesList().front()->ToModule(ERarety::Regular, 100);
        armor->ArmorParts.front()->Modules = {module};
        const auto dismantle = [&](const std::string& id)
        { return Ask(ann, OperationCode::DestroyEquipment, {{Key::EquipmentId, id}}); };

        EXPECT_EQ(dismantle(Worn(ann)->_id), EErrorCode::OperationFailed);
        EXPECT_EQ(dismantle(Give(ann, armor)), EErrorCode::Ok);
        const auto gained = Replied<DestroyEquipmentResult>(EParameterCode::DestroyedEquipmentDataResult).Element;
        ASSERT_TRUE(gained);
        EXPECT_EQ(dismantle(armor->_id), EErrorCode::OperationFailed);
        EXPECT_TRUE(InventoryOf(ann).HasItem(module->_id));
        EXPECT_EQ(Held(ann, gained->_id), gained->Quantity) << "hers, also if she says no more";

        // With twice the elements in stock, the refusal of one more can come from nothing but the
        // used-up right, not from an empty stock.
        Arrange(ann, [&](Profile& profile) { profile.Inventory->TryGetElement(gained->_id)->Quantity *= 2; });
        // The right to the full price has to outlast a new login.
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok) << "her line broke meanwhile";
        EXPECT_EQ(Trade(ann, OperationCode::SellElement, gained->_id, gained->Quantity, true), EErrorCode::Ok);
        EXPECT_EQ(Trade(ann, OperationCode::SellElement, gained->_id, 1, true), EErrorCode::OperationDenied);
        // A negative count, an error in plain trade, is accepted here: it means that she keeps the
        // elements, which she has held since the dismantling.
        EXPECT_EQ(Trade(ann, OperationCode::SellElement, gained->_id, -1000, true), EErrorCode::Ok);
        EXPECT_EQ(Held(ann, gained->_id), gained->Quantity) << "keeping adds nothing";
        EXPECT_EQ(Money(ann), gained->Quantity * BaseElementTypes::Type(*gained)->Price);
    }

    TEST_F(WorkshopTest, AModuleGoesOnlyIntoThePartThatItIsMadeFor)
    {
        auto& ann = Play("Ann");
        Arrange(
            ann,
            [](Profile& profile)
            {
                // Makes room for exactly one module, so the second insertion also proves that the
                // refused one did not take the place.
                profile.Player->GetCurrentCharacter()->Equipment->Armor->GetPart(EArmorPart::Chest)->MaxModulesCount =
                    1;
            });
        // The place asked for is Chest1 both times; just the part the module is made for changes.
        // Each call gives Ann a new module and uses the id that Give returns.
        const auto insert = [&](EModuleInsertTo part)
        {
            const auto module = BaseModuleTypes::ModulesList().front()->ToModule(ERarety::Regular, 100);
            module->InsertTo = part;
            return Ask(ann, OperationCode::InsertModule,
                       {{ToNumber(EParameterCode::ModuleId), Give(ann, module)},
                        {ToNumber(EParameterCode::ArmortPartType), ToNumber(EModulePlace::Chest1)}});
        };
        EXPECT_EQ(insert(EModuleInsertTo::Legs), EErrorCode::OperationFailed);
        EXPECT_EQ(insert(EModuleInsertTo::Chest), EErrorCode::Ok);
    }

    // The armour's price must follow a module that is improved while inside. Otherwise taking it
    // out would subtract more than had been added, and the armour would lose worth with each
    // round.
    TEST_F(WorkshopTest, AnArmourIsWorthItsModulesWhileTheyAreInIt)
    {
        auto& ann = Play("Ann");
        Arrange(ann,
                [](Profile& profile)
                {
                    auto& hero = *profile.Player->GetCurrentCharacter();
                    hero.Equipment->Armor->GetPart(EArmorPart::Chest)->MaxModulesCount = 1;
                    hero.Level = 60; // nothing fails
                });
        GiveIron(ann, 2);
        const auto module = BaseModuleTypes::ModulesList().front()->ToModule(ERarety::Epic, 100);
        module->InsertTo = EModuleInsertTo::Chest;
        const int plain = module->Price;
        Give(ann, module);
        const auto price = [&] { return ProfileOf(ann).GetCurrentCharacter()->Equipment->Armor->Price; };
        // The two ways out are tested alike: one module by its id, or all of them by a command.
        const auto takeOut = [&](bool isOne)
        {
            return isOne ? Ask(ann, OperationCode::RemoveModule, {{EParameterCode::ModuleId, module->_id}})
                         : Command(ann, EServerCommand::EjectModules);
        };
        // The same module goes through both passes, each spending one of the two elements, and is
        // worth more in the second.
        for (const bool isOne : {true, false})
        {
            ASSERT_EQ(Ask(ann, OperationCode::InsertModule,
                          {{ToNumber(EParameterCode::ModuleId), module->_id},
                           {ToNumber(EParameterCode::ArmortPartType), ToNumber(EModulePlace::Chest1)}}),
                      EErrorCode::Ok);
            EXPECT_EQ(Enchant(ann, module->_id, 1), EErrorCode::Ok); // it gets better inside
            const int with = price();
            ASSERT_EQ(takeOut(isOne), EErrorCode::Ok);
            const int worth = InventoryOf(ann).TryGetItem(module->_id)->Price;
            EXPECT_GT(worth, plain);
            // Prices are whole numbers, so a difference of one is allowed.
            EXPECT_NEAR(with - price(), worth, 1) << isOne;
        }
    }

    TEST_F(WorkshopTest, AFeatureGrowsForItsCurrency)
    {
        auto& ann = Play("Ann");
        const auto piece = Weapon();
        // Cost and level are noted before anything is upgraded, to have values to compare with
        // afterwards.
        const auto cost = piece->GetFeatureByIndex(0)->GetUpgradeCost();
        const int level = piece->GetFeatureByIndex(0)->X;
        // The piece is given once, when the lambda is made, and each call then uses the same id.
        const auto upgrade = [&, id = Give(ann, piece)](int index)
        { return AskWith(ann, OperationCode::UpgradeEquipmentFeature, UpgradeEquipmentFeatureRequest{id, index}); };
        EXPECT_EQ(upgrade(0), EErrorCode::OperationFailed);
        // One unit is the whole cost of this step. As it is in hand from here on, the wrong
        // indexes fail for themselves and not for lack of money, and they must leave it unspent
        // for the valid upgrade.
        Give(ann, cost.Currency, 1);
        EXPECT_EQ(upgrade(-1), EErrorCode::OperationFailed);
        EXPECT_EQ(upgrade(99), EErrorCode::OperationFailed);
        EXPECT_EQ(upgrade(0), EErrorCode::Ok);
        EXPECT_EQ(InventoryOf(ann).TryGetItem(piece->_id)->GetFeatureByIndex(0)->X, level + 1);
        EXPECT_EQ(Money(ann, cost.Currency), 0);
    }
}
