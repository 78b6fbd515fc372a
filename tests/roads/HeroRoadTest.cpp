/*
 * Walks through the hero menu as a player would: dressing, enchanting and merging, taking apart
 * and selling, classes and abilities, a fresh start, a restart, and pages with nothing on them.
 * Each test writes a profile on the server, plays the client against it, and in most cases reads
 * the profile again to see what was really stored. The small functions on top read the client's
 * model, which can differ from the server's, and some steps make it differ on purpose. Within a
 * play the steps build on one another, so moving one changes what the later ones find.
 */
#include "roads/HeroRoad.h"
#include "ErrorWatch.h"

#include <fmt/format.h>

#include "client/core/player/PlayerModel.h"
#include "client/heroes/armory/ArmoryController.h"
#include "client/heroes/armory/ArmoryTraits.h"
#include "client/heroes/growth/ChangeLeagueController.h"
#include "client/heroes/items/EquipmentListController.h"
#include "client/heroes/menu/HelpTag.h"
#include "client/heroes/menu/SmallUiTyp.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/heroes/wargear/WarGearController.h"
#include "client/heroes/wargear/WarGearEnchanceController.h"
#include "client/socialmap/center/CenterMapController.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/Player.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/NewHero.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/Location.h"
#include "platform/device/Screen.h"
#include "platform/interface/Icons.h"
#include "roads/Told.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // The values are the numbers in the names of the page buttons: OpenPage makes "#Page5" of
        // ArmoryTab. They have to start at 1 and keep the order of the tabs.
        enum ETab
        {
            OutfitTab = 1,
            StatsTab,
            AbilitiesTab,
            ClassesTab,
            ArmoryTab,
            AuctionTab
        };

        // Looked up through the model on each call, so a condition that is polled sees the hero as
        // the model has him at that moment.
        Character& Hero()
        {
            return *PlayerModel::I->Character;
        }

        CharacterEquipment& Worn()
        {
            return *Hero().Equipment;
        }

        // This is the stock as the client believes it to be. A change made through it does not
        // reach the server, which the tests use to provoke refusals.
        PlayerInventory& Held()
        {
            return *PlayerModel::I->Inventory;
        }

        int Gold()
        {
            return PlayerModel::I->Player->Currencies.GetMoney(ECurrency::Gold);
        }

        int Keys()
        {
            return PlayerModel::I->GetMoney(ECurrency::Keys);
        }

        // Adds up the pieces and not the kinds: three kinds with 40 each count as 120. The tests
        // compare this sum before and after a step to see what it cost.
        int Elements()
        {
            int count = 0;
            for (const auto& element : Held().GetElements())
                count += element->Quantity;
            return count;
        }

        // It is so sharp already that it fails 95 times in 100: the last key breaks in its place, and more are bought.
        void SpendTheLastKey(ScriptedPlayer& player)
        {
            // Remembered so that the failed attempts can be shown to have left the weapon as it
            // was.
            const int quality = Worn().RightWeapon->Prok;
            player.Tap("#RightHandButton");
            player.Tap("#Improve");
            player.Tap("#UseKey");
            player.Look("Risky");
            // Ends as soon as the key is gone, and after ten tries in any case, so a key that is
            // not spent leads to the failed expectation below and not to an endless loop.
            for (int attempt = 0; attempt < 10 && Keys() > 0; ++attempt)
            {
                const int before = Elements();
                player.Tap("#Attempt");
                // An attempt costs exactly one element, so the drop by one tells that it has been
                // carried out.
                player.Await("the risky attempt", [&] { return Elements() == before - 1; });
                player.Wait(5);
            }
            EXPECT_EQ(Keys(), 0);
            EXPECT_EQ(Worn().RightWeapon->Prok, quality);
            EXPECT_TRUE(player.Sees(LocalText::Get("EnchantKeyBroke")));
            player.Look("KeyBroken");

            // The same button is tapped again with no key left, which now leads to the offer to
            // buy some.
            player.Tap("#UseKey");
            player.Look("NoKeys");
            player.Tap("#BuyMissing");
            // Ten keys in the purse are not enough: the switch has to be on as well, so the
            // purchase also completes the choice made before it.
            player.Await("the bought keys in use",
                         [] { return Keys() == 10 && WarGearController::I->EnchanceWindow->IsKey; });
            player.Tap("#LeaveForge");
        }
    }

    using HeroRoadTest = HeroRoad;

    // A type of its own makes this a suite of its own, which WALK at the end of the file takes
    // with Once where the other has Twice.
    class StoredHeroRoadTest : public HeroRoad // without a picture
    {
    };

    // The longest chain of steps. The first of four like weapons is worn and takes in the three
    // others, is enchanted, and then moves to the second pair, which frees the hand for the hero's
    // first weapon; that one spends the key and stands for the refused merge.
    TEST_P(HeroRoadTest, AHeroIsDressedAndHisWeaponEnchantedAndMerged)
    {
        std::vector<std::string> alike;
        std::string module, first;
        const auto login = MakeVeteran(
            "Veledra",
            [&](Player& player, PlayerInventory& inventory)
            {
                AddHoard(inventory);
                // A single key, so that SpendTheLastKey can bring the purse to zero.
                player.Currencies.SetKeys(1);
                for (const auto medal : {EMedal::TargetMain, EMedal::TargetMain, EMedal::TargetExplore})
                    player.Results.AddMedal(medal);
                // The id of the weapon the hero was created with. It is put on again near the end,
                // and the sharpening of 50 set here is what makes its attempts so likely to fail.
                first = player.GetCurrentCharacter()->Equipment->RightWeapon->_id;
                player.GetCurrentCharacter()->Equipment->RightWeapon->Sharpening = 50;
                // The chest gets room for two modules, and the module below is bound to the chest,
                // so that it fits the slot that is tapped later.
                player.GetCurrentCharacter()->Equipment->Armor->GetPart(EArmorPart::Chest)->MaxModulesCount = 2;
                for (int i = 0; i < 4; ++i)
                    alike.push_back(AddWeapon(inventory, EWeapon::SonicSword, ERarety::Rare)->_id);
                const auto chest = BaseModuleTypes::ModulesList()[9]->ToModule(ERarety::Legend, 100);
                chest->InsertTo = EModuleInsertTo::Chest;
                inventory.TryAddToInventory(chest, true);
                module = chest->_id;
                // Three kinds with 40 pieces each, 120 in all. The kind with index 5 is left out,
                // and the refused attempt further down depends on that.
                for (const auto i : {0u, 3u, 7u})
                    inventory.TryAddToInventory(
                        MakeRef<BaseElement>(BaseElementTypes::ElementsTypesList()[i]->GetNewElement(40)));
            });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenMenu(player);
                OpenPage(player, OutfitTab);
                player.Look("Overview");
                EXPECT_TRUE(player.Sees("#Worn/Medals/Badge(Clone)"));
                player.Tap("#Advice");
                player.Look("Advisor", 4);
                const auto size = Screen::Size();
                // Turns the screen the other way: a wide one becomes 800 by 1024, an upright one
                // 1280 by 720. The old size is kept to be set again afterwards.
                Screen::SetSize(size.Width > size.Height ? ScreenSize{800, 1024} : ScreenSize{1280, 720});
                player.Look("TurnedAdvisor", 1);
                constexpr float near = 200;
                // After the turn each visible tip still has to lie within 200 units of the part it
                // explains; one left at its old place would be further off.
                for (const auto& tag : HelpTag::ActiveHelpTags)
                    if (tag->UiTip->IsActive()) // its part is not scrolled away
                        EXPECT_LT((tag->UiTip->GetTransform().Position() - tag->GetTransform().Position()).Length(),
                                  near)
                            << tag->Tip;
                Screen::SetSize(size);
                player.Wait(1);
                player.Tap("#Advice");
                player.Tap("#UnfoldAll");
                player.Look("Unfolded");

                player.Tap("#RightHandButton");
                player.Tap("#ByDate");
                player.Look("Gear");
                const auto& gear = *WarGearController::I;
                // A reference to the live list, so later reads show what the filters have left,
                // while the size in the next line is a copy from before.
                const auto& listed = gear.ItemList->FiltredItems;
                const auto all = listed.size();
                player.Drag("#Fitting", {0, 200});
                player.Look("Dragged");
                // The drag has to move the selection away from the first item.
                EXPECT_NE(gear.SelectedItem, listed.front().Item);
                // The view may be missing when its item is out of sight, so it is asserted before
                // it is used.
                const auto* row = gear.ItemList->ViewOf(gear.SelectedItem.get());
                ASSERT_TRUE(row);
                // The row's place and the scrolling of the list cancel each other at the top: a
                // row at -300 lies there when the list stands at 300. Two units of difference are
                // allowed.
                EXPECT_NEAR(row->GetComponent<Rectangle>()->Position().Y, -gear.ItemList->ItemList->Position().Y, 2)
                    << "the one compared lies at the top";
                player.Tap("#Melee");
                EXPECT_LT(listed.size(), all);
                TapItem(player, alike[0]);
                player.Look("Compared");
                player.Tap("#Wear");
                player.Await("the new weapon", [&] { return Worn().RightWeapon->_id == alike[0]; });

                player.Tap("#RightHandButton");
                TapItem(player, alike[1]);
                player.Tap("#MoreFigures");
                player.Look("Alike");
                player.Tap("#Worn");
                player.Tap("#Merge");
                player.Look("Merging");
                // Starts at 1 because the first of the four is worn and is the one the others are
                // merged into.
                for (size_t i = 1; i < alike.size(); ++i)
                    TapItem(player, alike[i]);
                player.Tap("#Merge");
                // All four began as Rare, so anything above that shows that the merge has gone
                // through.
                player.Await("a rarer weapon", [] { return Worn().RightWeapon->Rarety > ERarety::Rare; });
                player.Look("Merged", 2);

                player.Tap("#Improve");
                player.Tap("#SliderAddButton");
                player.Look("Forge");
                const int before = Elements();
                player.TapTwice("#Attempt");
                // Ends with the first loss; the five seconds of the look below leave time for the
                // rest before the exact count is compared.
                player.Await("the attempt", [&] { return Elements() < before; });
                player.Look("Enchanted", 5);
                // Exactly two pieces are gone after the double tap: of 120 there would be 118.
                EXPECT_EQ(Elements(), before - 2);

                player.Tap("#UseKey");
                player.Look("WithKey");
                player.Tap("#Attempt"); // the key is spent only on a failure
                // Counts from the same start as before, so this attempt has taken one more piece,
                // the third.
                player.Await("the attempt with a key", [&] { return Elements() == before - 3; });
                player.Wait(5);
                // Switches the key off again, so that the next attempt is made without one.
                player.Tap("#UseKey");

                // The client believes in elements that the server does not know of.
                const auto imagined = BaseElementTypes::ElementsTypesList()[5];
                // Index 5 was not among the kinds given in the setup, so the nine pieces exist in
                // the client's model alone.
                Held().TryAddToInventory(MakeRef<BaseElement>(imagined->GetNewElement(9)));
                WarGearController::I->EnchanceWindow->SelectedElement = imagined->_id;
                // The window has been given its element directly, so it is told to show it before
                // the button is tapped.
                WarGearController::I->EnchanceWindow->ShowEnchat();
                // Announced before the tap that provokes it, so that the error is expected when it
                // comes.
                ExpectError("does not have these elements");
                player.Tap("#Attempt");
                player.Await(T("RequestRefused"));
                player.Look("Refused");
                player.Tap(T("RequestRefused"));
                // A refusal must not leave the forge locked: the button has to accept a tap again
                // once the message is closed.
                player.Await("a second chance", [&] { return player.CanTap("#Attempt"); });
                player.Tap("#LeaveForge");
                player.Tap("#CloseGear");

                player.Tap("#Chest1");
                TapItem(player, module);
                player.Look("Module");
                player.Tap("#Wear");
                // A worn module leaves the stock, so its absence there tells that it has been put
                // in; the wait after taking it out looks for the reverse.
                player.Await("the module", [&] { return !Held().HasItem(module); });
                player.Look("Dressed");
                player.Tap("#Chest1");
                player.Tap(T("Изъять"));
                player.Await("the module back", [&] { return Held().HasItem(module); });

                player.Tap("#SwitchWeapons");
                // The merged weapon now belongs to the second pair, and the right hand has nothing
                // in it until the first weapon is put on again.
                player.Await("the other pair",
                             [&] { return Worn().RightWeaponAlt && Worn().RightWeaponAlt->_id == alike[0]; });
                player.Look("EmptyHanded");
                player.Tap("#RightHandButton");
                player.Look("BareHand");

                player.Tap("#Melee");
                TapItem(player, first);
                player.Tap("#Wear");
                player.Await("the first weapon again", [&] { return Worn().RightWeapon->_id == first; });
                // Needs the first weapon in the hand, since that is the one with the high
                // sharpening.
                SpendTheLastKey(player);

                // The client believes in three pieces more of its kind.
                std::vector<std::string> imaginedPieces;
                // Takes the kind from the weapon in the hand, as the merge wants pieces of the
                // same one. They go into the client's model and the server does not know their
                // ids.
                for (int i = 0; i < 3; ++i)
                    imaginedPieces.push_back(AddWeapon(Held(), Worn().RightWeapon->Type()->Id)->_id);
                // The pieces went into the model directly, so the views have to be told of the
                // change by hand.
                PlayerModel::I->OnUpdateInventory();
                player.Tap("#Merge");
                for (const auto& id : imaginedPieces)
                    TapItem(player, id);
                ExpectError("the player does not have this");
                player.Tap("#Merge");
                player.Await(T("RequestRefused"));
                EXPECT_FALSE(player.Sees("#Unmake(Clone)")) << "nothing has broken up";
                ExpectTold({"sign_up", "select_content", "Combine", "Sharp", "Elements", "Items"});
            }));
        Inspect(login,
                [&](Player& player, PlayerInventory& inventory)
                {
                    const auto& worn = *player.GetCurrentCharacter()->Equipment;
                    // The stored profile has to agree with the last steps: the merged weapon in
                    // the second pair, a merged piece gone, and the module back in the stock and
                    // not in the armour.
                    EXPECT_EQ(worn.RightWeaponAlt->_id, alike[0]);
                    EXPECT_FALSE(inventory.HasItem(alike[1]));
                    EXPECT_TRUE(worn.Armor->GetModules(false).empty() && inventory.HasItem(module));
                });
    }

    // Four weapons have a part each: one is taken apart, one is the last of its kind, one is taken
    // apart across a broken connection, and one is sold. The sale needs two plays on the same
    // server, with the seller's login kept for the end.
    TEST_P(HeroRoadTest, OnePieceIsTakenApartAndAnotherSoldToASecondPlayer)
    {
        std::string scrap, lone, undecided, sold;
        const auto seller = MakeVeteran("Veledra",
                                        [&](Player&, PlayerInventory& inventory)
                                        {
                                            AddHoard(inventory);
                                            scrap = AddWeapon(inventory, EWeapon::SonicSword, ERarety::Legend)->_id;
                                            undecided = AddWeapon(inventory, EWeapon::SonicSword)->_id;
                                            sold = AddWeapon(inventory, EWeapon::SonicSword, ERarety::Legend)->_id;
                                            // Compares by name, so a kind counts as held whatever
                                            // rarity or id the piece has.
                                            const auto isHeld = [&](const auto* type)
                                            {
                                                const auto held = inventory.GetItems(EEquipmentType::Weapon);
                                                return std::ranges::any_of(held, [&](const auto& item)
                                                                           { return item->Name == type->Name; });
                                            };
                                            const auto& kinds = BaseWeaponTypes::WeaponsList();
                                            // The first kind that is not in the stock yet. There
                                            // has to be one, as the result is followed at once;
                                            // AddHoard gives every third kind, which leaves
                                            // plenty.
                                            const auto* other = *std::ranges::find_if_not(kinds, isHeld);
                                            lone = AddWeapon(inventory, other->Id)->_id;
                                        });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenMenu(player);
                OpenPage(player, ArmoryTab);
                player.Look("Armors");
                const auto& listed = ArmoryController::I->ItemList->FiltredItems;
                player.Tap("#Modules");
                player.Tap("#SwitchView");
                player.Tap("#Traits");
                player.Look("Modules");
                // Counted after the switch to modules and before the trait is chosen, so that the
                // comparison is between modules and modules.
                const auto all = listed.size();
                player.Tap("#TraitChip(Clone)");
                // An empty list would also be shorter than before, so it is ruled out.
                player.Await("fewer modules", [&] { return !listed.empty() && listed.size() < all; });
                player.Look("OfOneTrait");
                player.Tap("#Weapons");
                player.Tap("#SwitchView");
                player.Tap("#Orders");
                // One test for both directions: less wants rising prices and greater falling ones.
                // Equal prices next to each other pass in either case.
                const auto isInOrder = [&](auto order)
                { return std::ranges::is_sorted(listed, order, &ArmorItem::Price); };
                player.Tap(T("SortCost"));
                player.Await("the cheapest first", [&] { return isInOrder(std::less()); });
                // Once chosen, the entry carries an arrow behind its text, so the second tap has
                // to look for the longer label.
                player.Tap(T("SortCost") + " " + Platform::Icons::Up);
                player.Await("the dearest first", [&] { return isInOrder(std::greater()); });
                player.Look("Rows");
                TapItem(player, scrap);
                player.Look("Actions");
                player.Tap("#TakeApart");
                player.Await("#KeepElements");
                player.Look("TakenApart", 3);
                // The veteran began without elements, so the first entry is what the scrap has
                // yielded. Four pieces at a price of 25 would have to be offered for 100.
                const auto gained = Held().GetElements().at(0);
                EXPECT_TRUE(
                    player.Sees(T("ArmorySellElements", gained->Quantity * BaseElementTypes::Type(*gained)->Price)));
                player.Tap("#KeepElements");
                player.AwaitGone("#KeepElements");
                // Keeping the elements must bring no gold, so the purse is still as MakeVeteran
                // filled it.
                EXPECT_EQ(Gold(), 20'000);

                // Taking the last piece of a chosen kind apart takes its switch along.
                ArmoryController::I->Filter() = {ArmoryTraits::Of(*Held().TryGetItem(lone))};
                ArmoryController::I->OnFiltersChanged();
                player.Await("the only one of its kind", [&] { return listed.size() == 1; });
                player.Look("OfOneKind");
                TapItem(player, lone);
                player.Tap("#TakeApart");
                player.Tap("#KeepElements");
                // With its last piece gone the filter would leave an empty list; more than one
                // entry shows that it has been lifted.
                player.Await("the others", [&] { return listed.size() > 1; });
                player.Look("OfAllKinds", 1);

                // What to do with the elements can still be chosen when the connection has broken meanwhile.
                TapItem(player, undecided);
                player.Tap("#TakeApart");
                player.Await("#KeepElements");
                // Read once the choice is on the screen, when the yield is already in the stock.
                // The number must then stay the same through the break and after the choice to
                // keep.
                const int elements = Elements();
                Server.Stop();
                player.Await(T("NoConnection"));
                Server.Start();
                player.Tap(T("ConnectAgain"));
                player.AwaitGone(T("NoConnection"));
                player.Wait(2);
                EXPECT_EQ(Elements(), elements);
                player.Tap("#KeepElements");
                player.AwaitGone("#KeepElements");
                EXPECT_EQ(Elements(), elements);

                TapItem(player, sold);
                player.Tap("#OpenSale");
                player.Tap("#Raise10");
                player.Look("Sale");
                player.TapTwice("#Publish");
                // The button was tapped twice, and still there must be exactly one lot.
                player.Await("the lot", [] { return Held().MyLots.size() == 1; });
                player.Look("Published");

                TapItem(player, sold);
                player.Look("OwnLot");
                player.Tap("#TakeBack");
                // Both halves are awaited, the lot gone and the piece back, since the next step
                // looks for it in the stock again.
                player.Await("it back", [&] { return Held().MyLots.empty() && Held().HasItem(sold); });
                player.Wait(1);
                TapItem(player, sold);
                player.Tap("#OpenSale");
                player.Tap("#Publish");
                // This second lot is left standing, for the other player to find.
                player.Await("the lot again", [] { return Held().MyLots.size() == 1; });
                ExpectTold({"Disassemble", "Elements"});
            }));

        // From here on another player is at the game, while the server and the lot on it remain.
        TakeAnotherDevice();
        MakeVeteran("Orm",
                    [](Player& player, PlayerInventory&)
                    {
                        // Too little gold for the lot and plenty of crystals, so that the purchase
                        // has to go by way of the shortage window.
                        player.Currencies.Gold = 10;
                        player.Currencies.Crystals = 50'000;
                        player.Results.TotalDays = 120; // who is new may spend little on a single seller
                    });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenMenu(player);
                OpenPage(player, AuctionTab);
                player.Look("NoLots");
                player.Tap("#Weapons");
                player.Tap("#Search");
                player.Await("lots", [] { return !Held().Lots.empty(); });
                player.Tap("#SpeedUp");
                // Starting from 50'000 crystals, five less make 49'995. The list is tested too, as
                // the payment alone does not show that new lots have come.
                player.Await(
                    "other lots for five crystals",
                    [] { return PlayerModel::I->GetMoney(ECurrency::Crystal) == 49'995 && !Held().Lots.empty(); });
                TapItem(player, sold);
                player.Look("Lot");
                player.Tap("#BuyLot");
                player.Look("Shortage");
                player.Tap("#BuyMissing");
                player.Await("the piece", [&] { return Held().HasItem(sold); });
                // The ten pieces of gold he began with must have gone into the price, and the
                // purchase must not leave him a surplus.
                EXPECT_LT(Gold(), 10);
                ExpectTold({"Auction", "Items", "earn_virtual_currency", "spend_virtual_currency"});
            }));
        // The seller is looked up by his own login: his purse has to have grown past the first
        // 20'000 although another player was at the game.
        Inspect(seller, [](Player& player, PlayerInventory&)
                { EXPECT_GT(player.Currencies.GetMoney(ECurrency::Gold), 20'000); });
    }

    TEST_P(HeroRoadTest, AHeroTakesAClassAndPlacesAnAbility)
    {
        // Needs nothing besides what MakeVeteran gives, so the change is empty.
        const auto login = MakeVeteran("Veledra", [](Player&, PlayerInventory&) {});
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenLobby(player);
                player.Tap("#ToCostume");
                player.Look("Costume");
                player.Tap("#LeaveCostume");
                player.Tap("#Terra");
                player.Tap("#Dna");
                player.Tap("#Intellect/Raise");
                player.Look("League");
                player.Tap("#SaveLeague");
                player.Await("the skill", [] { return Hero().Characteristics->Intellect.Percent > 0; });
                // The window may or may not close by itself after the saving, so it is left by
                // hand when it is still there a second later.
                if (player.Wait(1); player.Sees("#LeaveLeague"))
                    player.Tap("#LeaveLeague");
                OpenMenu(player);
                OpenPage(player, StatsTab);
                player.Look("Stats");
                if (Screen::Size().Width > Screen::Size().Height) // upright, they lie further down
                {
                    player.Tap("#AbilityCell(Clone)"); // leads to the page that has the choice
                    player.Await("the choice", [] { return HeroUIController::I->AbilityList->IsActive(); });
                    player.Look("PickerOfStats", 1);
                    OpenPage(player, StatsTab);
                }
                player.Tap("#MightGroup");
                player.Look("Might");
                player.Tap("#Details");
                player.Look("Details");
                player.Tap("#Mastery");
                player.Tap("#Meaning");
                player.Look("Meaning");

                OpenPage(player, ClassesTab);
                player.Look("Classes");
                player.Tap("#Cell1");
                player.Look("Class");
                player.Tap("#TakeClass");
                // The class is chosen before the abilities are visited, and its arrival is
                // confirmed at the end, in the stored profile.
                player.Look("Taken");

                OpenPage(player, AbilitiesTab);
                player.Look("Abilities");
                player.Tap("#Ability1");
                player.Look("Ability");
                player.Tap("#PlaceAbility");
                player.Look("Placed");

                OpenPage(player, OutfitTab);
                const auto size = Screen::Size();
                Screen::SetSize(size.Width > size.Height ? ScreenSize{800, 1024} : ScreenSize{1280, 720});
                player.Look("Turned");
                const auto& page = *HeroUIController::I;
                // The width as drawn is the scale times the width of the rectangle: 0.5 by 600
                // gives 300. After the turn it must still fit into the picture of the armour, with
                // one unit for rounding.
                EXPECT_LE(page.HeroTransform->GetTransform().Scale().X *
                              page.HeroTransform->GetComponent<Rectangle>()->Width(),
                          page.Armor->Icon->Area().Width() + 1);
                // Back to the first size, with a second for the layout to settle before anything
                // is tapped.
                Screen::SetSize(size);
                player.Wait(1);

                // Opens the choice for a slot by a direct call. The ability picked there is the
                // second, after the one placed on the abilities page.
                HeroUIController::I->OnAbilityButtonClick(EAbilityEnergy::Morale, 0);
                player.Look("Picker");
                player.Tap("#AbilityChoice(Clone)");
                player.Await("a second ability", [] { return Hero().Abilities.GetAbilitiesCount() == 2; });

                player.Tap("#MapSection");
                player.Await("the planet", [] { return CenterMapController::I && CenterMapController::I->IsActive(); });
                player.Look("Planet", 3);
                // The chapter's map is opened by a direct call and not by a tap on the planet, so
                // the walk does not hang on where the planet has turned.
                CenterMapController::I->OpenChapterMap(*LocationTypeData::Type(ELocation::L5Kovcheg));
                player.Look("Chapters", 3);
                player.Tap("#BarClose");
                // Closing the bar has to leave just the chapter's map; the planet below it stays
                // open.
                player.Await("the planet again", [] { return !CenterMapController::I->SubMap; });
                player.Look("PlanetAgain", 2);
                EXPECT_TRUE(player.Sees("#Ratings"));
            }));
        Inspect(login,
                [](Player& player, PlayerInventory&)
                {
                    const auto& hero = *player.GetCurrentCharacter();
                    // Two classes: the one the hero was created with and the one taken in the
                    // play.
                    EXPECT_EQ(hero.Classes.size(), 2u);
                    EXPECT_GT(hero.Characteristics->Intellect.Percent, 0);
                    EXPECT_EQ(hero.Abilities.GetAbilitiesCount(), 2);
                });
    }

    // The setup gives the hero things that the play takes back or uses up: a raised characteristic
    // to reset, a module already in his armour, a single weapon to lock, and a second hero to
    // change to.
    TEST_P(HeroRoadTest, AHeroBeginsAnewAndHisThingsAreTendedTo)
    {
        // Hides the function of the same name inside this test, which is why the purse is asked
        // for as Roads::Gold() further down.
        constexpr int Gold = 20'000;
        std::string module, kept;
        const auto login = MakeVeteran("Veledra",
                                       [&](Player& player, PlayerInventory& inventory)
                                       {
                                           const auto hero = player.GetCurrentCharacter();
                                           hero->Characteristics->Intellect.Percent = 10;
                                           const auto module1 =
                                               BaseModuleTypes::ModulesList()[9]->ToModule(ERarety::Legend, 100);
                                           const auto chest = hero->Equipment->Armor->GetPart(EArmorPart::Chest);
                                           // Room for the module is made before it is put in. It
                                           // sits in the armour from the start and not in the
                                           // stock, so finding it there later proves that it was
                                           // taken out.
                                           chest->MaxModulesCount = 2;
                                           chest->Modules = {module1};
                                           module = module1->_id;
                                           kept = AddWeapon(inventory, EWeapon::SonicSword)->_id;
                                           // One of each currency between these two values, which
                                           // relies on their order in the enum.
                                           for (const auto special : ValuesOf<ECurrency>())
                                               if (special >= ECurrency::SoulShard && special <= ECurrency::ChaosRing)
                                                   player.Currencies.SetSpecial(special, 1);
                                           // The place for a second hero has to exist before he is
                                           // added.
                                           player.Features.AddFeature(EShopItem::HeroSlots, 1);
                                           // The inner brackets keep the commas between the braces
                                           // from splitting the macro's argument.
                                           EXPECT_TRUE((NewHero{"Orm", EMob::Geox, EHeroClass::Hunter}.AddTo(player)));
                                           // Makes sure that the play begins with the first hero,
                                           // whichever one the adding has left selected.
                                           player.ChangeSelectedCharacterTo("Veledra");
                                       });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenLobby(player);
                player.Tap("#Terra");
                player.Tap("#Dna");
                player.Tap("#League1");
                EXPECT_TRUE(player.Sees(T("LeagueGives", 5, 0, 0, 1, 10)));
                // Pressed by its place on the screen, which is worked out from the picture of the
                // league.
                player.Press(UIImages::PixelOf(*ChangeLeagueController::I->Leagues[5])); // a locked one
                player.Await(T("LeagueGives", 0, 60, 22000, 5, 48));
                player.Look("League");
                player.Tap("#FullReset");
                player.Look("Reset");
                player.Tap("#SaveLeague");
                player.Await(T("LeagueSpendClasses"));
                player.Wait(3);
                player.Tap("#Power/Cell1");
                player.Look("BuyingBack");
                player.Tap("#TakeClass");
                player.Tap("#SaveLeague");
                player.Look("PointsLeft");
                // Confirms that points are left over; these are what the gold awaited below is
                // paid for.
                player.Tap("OK");
                // The whole list is compared, so the former class must be gone and not merely
                // joined by the new one.
                player.Await("the other class", [] { return Hero().Classes == std::vector{EHeroClass::Warlok}; });
                player.Await("gold for the points", [] { return Roads::Gold() > Gold; });
                if (player.Wait(1); player.Sees("#LeaveLeague"))
                    player.Tap("#LeaveLeague");

                OpenMenu(player);
                OpenPage(player, OutfitTab);
                player.Tap("#NextHero");
                player.Await("the next hero", [] { return Hero().Name == "Orm"; });
                player.Look("NextHero");
                player.Tap("#PreviousHero");
                player.Await("the hero before", [] { return Hero().Name == "Veledra"; });
                player.Tap("#Eject");
                player.Await("all modules back", [&] { return Held().HasItem(module); });

                player.Tap("#RightHandButton");
                player.Tap("#Hints");
                player.Look("Explained");
                // Counts anew on each call, so the same function serves for the number before the
                // tap and for the polling after it.
                const auto blocked = []
                {
                    return std::ranges::count_if(Worn().RightWeapon->GetAllFeatures(),
                                                 [](const auto& feature) { return feature->IsBlocked(); });
                };
                const auto before = blocked();
                player.Tap("#Raise");
                // Any drop will do, since the number of blocked features depends on the weapon.
                player.Await("an unlocked feature", [&] { return blocked() < before; });
                player.Look("UnlockedFeature");
                player.Tap("#CloseGear");

                OpenPage(player, ArmoryTab);
                player.Tap("#Weapons");
                // The stock was given a single weapon, so the lock that is tapped here belongs to
                // it.
                player.Tap("#ItemLock");
                player.Wait(1);
                TapItem(player, kept);
                player.Look("Locked");
                // A locked piece must not be offered for sale, so the button has to be missing.
                EXPECT_FALSE(player.Sees("#OpenSale"));
                const int room = Held().Params.MaxInventoryItems;
                player.TapTwice("#Enlarge");
                player.Await("more places", [&] { return Held().Params.MaxInventoryItems > room; });
                player.Look("Enlarged");
                // Of the 500 crystals from MakeVeteran, exactly 20 may be gone after the whole
                // play, the enlargement included.
                EXPECT_EQ(PlayerModel::I->GetMoney(ECurrency::Crystal), 480);
            }));
        Inspect(login,
                [&](Player& player, PlayerInventory& inventory)
                {
                    EXPECT_TRUE(inventory.TryGetItem(kept)->IsLocked());
                    EXPECT_EQ(player.GetCurrentCharacter()->Characteristics->Intellect.Percent, 0);
                });
    }

    // Changes the outfit, the classes and the abilities, writes down the words of the pages, and
    // compares them with what a second play shows from the stored profile.
    TEST_P(StoredHeroRoadTest, AfterARestartAllIsAsItWasShown)
    {
        std::string sword;
        MakeVeteran("Veledra",
                    [&](Player&, PlayerInventory& inventory)
                    {
                        AddHoard(inventory);
                        sword = AddWeapon(inventory, EWeapon::SonicSword, ERarety::Epic)->_id;
                    });
        const auto readAll = [](ScriptedPlayer& player)
        {
            player.Wait(10); // the bar above slides away
            std::string words;
            // Reads the pages from the outfit to the armory. The auction is left out.
            for (int tab = OutfitTab; tab <= ArmoryTab; ++tab)
                words += ReadPage(player, tab);
            return words;
        };
        // The words pass from one play to the next by a file and not by a captured variable.
        const auto file = DataFolder() + "/Shown";
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenMenu(player);
                OpenPage(player, OutfitTab);
                player.Tap("#RightHandButton");
                TapItem(player, sword);
                player.Tap("#Wear");
                // Each change is awaited before the next one begins, so that the pages are read
                // when all three have arrived.
                player.Await("the sword", [&] { return Worn().RightWeapon->_id == sword; });
                OpenPage(player, ClassesTab);
                player.Tap("#Cell1");
                player.Tap("#TakeClass");
                player.Await("the class", [] { return Hero().Classes.size() == 2; });
                OpenPage(player, AbilitiesTab);
                player.Tap("#Ability1");
                player.Tap("#PlaceAbility");
                player.Await("the ability", [] { return Hero().Abilities.GetAbilitiesCount() == 1; });
                EXPECT_EQ(Platform::Files::Write(file, readAll(player)), "");
            }));
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                // This play changes nothing before it reads, so any difference in the words comes
                // from storing and loading.
                OpenMenu(player);
                EXPECT_EQ(readAll(player), *Platform::Files::ReadText(file));
            }));
    }

    // Every page that is still locked or empty says what opens or fills it.
    TEST_P(HeroRoadTest, APlayerWithoutAnythingIsToldHowToGetIt)
    {
        // Runs after MakeVeteran has given level 30 and a purse, and takes both away again. Above
        // level 12 the classes are removed too, so that their page is open but has none to show.
        const auto makeBeggar = [this](int level)
        {
            MakeVeteran("Orm",
                        [level](Player& player, PlayerInventory&)
                        {
                            player.Currencies.Gold = player.Currencies.Crystals = 0;
                            player.GetCurrentCharacter()->Level = level;
                            if (level > 12)
                                player.GetCurrentCharacter()->Classes.clear();
                        });
        };
        makeBeggar(12);
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenMenu(player);
                OpenPage(player, OutfitTab);
                player.Look("NewOutfit");
                // At level 12 the button of this page, "#Page4", must not react yet; the second
                // half opens the same page at level 13.
                EXPECT_FALSE(player.CanTap(fmt::format("#Page{}", static_cast<int>(ClassesTab))));
                player.Tap("#ArmorSlot");
                player.Look("NewGear");
                player.Tap("#CloseGear");
                player.Tap("#RightHandButton");
                player.Tap("#Improve");
                player.Look("NewForge");
                player.Tap("#LeaveForge");
                player.Tap("#CloseGear");
                OpenPage(player, ArmoryTab);
                player.Look("NewInventory");
                player.Tap("#Traits");
                player.Look("NewTraits");
                OpenPage(player, AuctionTab);
                // No lot has been put up in this test, so the search has to come back with
                // nothing.
                player.Tap("#Search");
                player.Look("NothingFound");
            }));
        // The second beggar gets a device of his own, so that the next play begins with his
        // account and not with the first one.
        TakeAnotherDevice();
        makeBeggar(13);
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenMenu(player);
                OpenPage(player, StatsTab);
                player.Look("NewStats");
                OpenPage(player, ClassesTab);
                player.Look("NewClasses");
                OpenPage(player, AbilitiesTab);
                player.Look("NewAbilities");
                OpenPage(player, OutfitTab);
                // The choice is opened by a direct call, for a hero who has no class that could
                // give him an ability.
                HeroUIController::I->OnAbilityButtonClick(EAbilityEnergy::Rage, 0);
                player.Look("NewPicker");
            }));
    }

    WALK(HeroRoadTest, Twice)
    WALK(StoredHeroRoadTest, Once)
}
