/*
 * Two scripted walks through the workshop: one melts a scheme, chooses what an armour is made of
 * and begins it on the board, the other fills the modules of a weapon and forges it. Each first
 * writes a profile on the server with a stock that suits its steps, then plays the client by taps
 * and drags, and last reads the stored profile to see that the server has kept the result. Ids
 * found while the profile is written are captured by reference and used in the play and in the
 * check, so that order must stay.
 */
#include "roads/ForgeRoad.h"
#include "base/RunSeed.h"

#include "client/core/player/PlayerModel.h"
#include "client/craft/board/ElementShadow.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/melting/s_MeltController.h"
#include "client/craft/precraft/ElementBoard.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/session/CraftController.h"
#include "client/craft/weapons/CraftWeaponController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/util/MathExtensions.h"
#include "platform/interface/Interface.h"

// What an armour is made of is chosen, a scheme is melted, a weapon is forged.
namespace Trelvane::Roads
{
    using namespace Client;

    // Gives both walks the same stock and the same way to fill a module; the amounts below are
    // used in the setups as well as in the checks.
    class ForgeRoadTest : public ForgeRoad
    {
    protected:
        // The quantity given of each element. The weapon walk takes any quantity below it in the
        // stored profile as the proof that something was spent.
        static constexpr int Held = 40;
        // Used both as the stock of MetallYellow and as the number in the awaited warning, so the
        // two cannot drift apart.
        static constexpr int Few = 6; // too few for an armour

        static void GiveEveryElement(PlayerInventory& inventory)
        {
            // Three structures by three colours give nine ids, from MetallRed to PlasticYellow.
            // The structure is a std::string because two plain character pointers could not be
            // joined with a plus.
            for (const std::string structure : {"Metall", "Crystal", "Plastic"})
                for (const auto* color : {"Red", "Blue", "Yellow"})
                    GiveElements(inventory, structure + color, Held);
        }

        // With whatever the row offers of each kind that it wants, and then its vial.
        static void FillModule(ScriptedPlayer& player, s_ModuleCraftWeapon& module)
        {
            using enum EWStats;
            auto& craft = *CraftWeaponController::I;
            // Reads the cell's position at the moment of each drag, so a block that has moved
            // meanwhile is still hit.
            const auto placeOf = [&](int cell) { return module.Block->Child(cell)->GetTransform().Position().XY(); };
            const auto offered = [&](EWStats kind)
            {
                // Takes the first stock on offer that counts as the wanted kind. The type's id is
                // the object's name without its first five characters: StockMetallRed gives
                // MetallRed.
                for (const auto* adding : craft.GetComponentsBelow<ElementsAdding>())
                    if (const auto& name = adding->GetObject().Name;
                        s_ModuleCraftWeapon::CountsAs(*BaseElementTypes::Type(name.substr(5)), kind))
                        return name;
                // Nothing on offer fits. The answer is then a readable text that tells the missing
                // kind, in place of a widget's name.
                return "stock of " + NameOf(kind);
            };
            const auto& wants = *module.Target;
            int cell = 0;
            // The cell number runs on from one kind to the next. A module that wants two Metall
            // and one Red gets Metall in cells 0 and 1 and Red in cell 2, so the order of these
            // pairs decides what lies where.
            for (const auto& [kind, count] : {std::pair{Metall, wants.countMetall},
                                              {Crystall, wants.countCrystall},
                                              {Plastic, wants.countPlastic},
                                              {Red, wants.countRed},
                                              {Blue, wants.countBlue},
                                              {Yellow, wants.countYellow}})
                for (int i = 0; i < count; ++i)
                    DragOnto(player, offered(kind), craft, placeOf(cell++));
            // With its elements in place but no vial yet, the module must still count as
            // unfinished.
            EXPECT_FALSE(module.IsDone());
            // The vial belongs in the last cell, whatever number the elements have reached.
            DragOnto(player, "Stock" + NameOf(wants.curTargFial), craft, placeOf(s_ModuleCraftWeapon::Cells - 1));
            player.Wait(0.2f);
            // A failure here leaves this method alone; the walk that called it goes on with its
            // next step.
            ASSERT_TRUE(module.StateFinish);
        }
    };

    TEST_P(ForgeRoadTest, MeltsASchemeAndBeginsAnArmour)
    {
        // Seeded before the profile is made, so whatever the setup draws from this generator
        // repeats when the run has the same seed.
        MathExtensions::Rnd.Seed(RunSeed::Value());
        std::string scheme, recipe;
        const auto login = MakeVeteran("Veledra",
                                       [&](Player& player, PlayerInventory& inventory)
                                       {
                                           scheme = GiveScheme(player, inventory);
                                           // The ending matches the type that GiveScheme takes by
                                           // default. Whoever gives a scheme of another type has
                                           // to change both.
                                           recipe = NameOf(player.Characters[0]->RaceType) + "_Light";
                                           OpenQuests(player, 1, 4);
                                           GivePerks(player, {"Add", "Move", "Chronograph", "Hand", "Slot1"});
                                           GiveEveryElement(inventory);
                                           // Has to follow GiveEveryElement, which creates the
                                           // entry with 40 pieces; the result is followed without
                                           // a test for null.
                                           inventory.TryGetElement("MetallYellow")->Quantity = Few;
                                       });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseScheme(player, scheme);
                player.Look("Schemes");
                player.Tap("#StartCraft");
                player.Await("#Melt");
                player.Look("Cold", 5);
                // The dice of the melting are a generator of their own, so they are seeded apart
                // from the one above, just before the first melt.
                s_MeltController::I->Dice.Seed(1);
                Melt(player);
                // The client's state before the second melt is set by hand, so the prize that is
                // looked at does not hang on what the first melt drew.
                s_MeltController::I->SavedRarity = ERarety::Legend;
                PreCraftController::I->Armor->Charges = 1;
                Melt(player);
                player.Look("MegaPrize", 4.5f);
                FinishMelting(player);

                OpenPage(player, 4);
                player.Look("Firing");
                OpenPage(player, 2);
                player.Tap("#" + recipe);
                player.Look("Recipes");
                player.Tap("#ElementSlot1");
                player.Tap("#MetallYellow");
                player.Tap("#PerkSlot1");
                player.Tap("#Add");
                // The one chosen kind has six pieces, and the text is looked up with that same
                // number, so a warning with another count would not end the wait.
                player.Await(LocalText::Get("CraftFewElements", Few));
                player.Look("FewElements");
                player.Tap("#ElementSlot1"); // he takes it out
                // The slot has just been emptied, so it is tapped once more to choose anew.
                player.Tap("#ElementSlot1");
                player.Tap("#MetallRed");
                player.Tap("#MetallBlue");
                // Two kinds with 40 pieces each replace the six, and the warning has to go before
                // the craft is started.
                player.AwaitGone(LocalText::Get("CraftFewElements", Few));
                player.Look("Elements");
                player.Tap("#PerkSlot2");
                player.Tap("#Move");
                player.Look("Perks");
                player.Tap("#StartCraft");
                AwaitBoard(player, recipe);
                // The order counts as well: the recipe lists the elements as they were tapped.
                EXPECT_EQ(CraftController::I->Recept->ElementsList,
                          (std::vector<std::string>{"MetallRed", "MetallBlue"}));
                for (const auto* page : {"#Page1", "#Page2", "#Page3"})
                {
                    player.Await(page);
                    // Adding one to the pointer skips the hash sign, so "#Page1" gives the picture
                    // name TipPage1.
                    player.Look(std::string("Tip") + (page + 1), 1.2f);
                    // Each tap on the cloud leads to the next page of the tip, and the one on the
                    // third page closes it.
                    player.Tap("#TipCloud");
                }
                player.AwaitGone("#TipCloud");
                player.Look("Board", 2);
                player.Tap("#Story");
                player.Look("StoryOverTheBoard", 2);
            }));
        Inspect(login,
                [&](Player& player, PlayerInventory& inventory)
                {
                    const auto armor = inventory.TryGetItem<BaseArmor>(scheme);
                    ASSERT_TRUE(armor);
                    // The armour keeps the id of the scheme it came from, so the same id finds it
                    // and the flag alone tells the difference.
                    EXPECT_FALSE(armor->IsScheme);
                    // The sum is tested, so it does not matter which of the two figures the melts
                    // have raised.
                    EXPECT_GT(armor->MeltPriceCoef + static_cast<float>(armor->StarsForMelt), 0);
                    // The purse began with 20'000. Were the fee 100, the gold would have to be
                    // below 19'800, so more than two fees must be gone.
                    EXPECT_LT(player.Currencies.Gold, 20'000 - 2 * ArmorCraft::Fee);
                });
    }

    TEST_P(ForgeRoadTest, ForgesAWeapon)
    {
        const auto login =
            MakeVeteran("Veledra",
                        [](Player& player, PlayerInventory& inventory)
                        {
                            GiveEveryElement(inventory);
                            // Emptied between the two gifts, so no entry from before the weapon's
                            // arrival stays in it.
                            inventory.DiscoveredItems.clear();
                            AddWeapon(inventory, BaseWeaponTypes::Goliath().Id);
                            // Walks the numbers of the enum from the first vial to the last and
                            // adds three of each; this needs the six values to follow one another.
                            for (int vial = ToNumber(EBonus::Fial1); vial <= ToNumber(EBonus::Fial6); ++vial)
                                player.Bonuses.Add(static_cast<EBonus>(vial), 3);
                        });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                UIController::I->SwitchScreen(EScreen::WeaponCraftUI, false, ESubScreen::None, true);
                // The controller may not exist yet while this is polled, so it is tested before
                // its weapon.
                player.Await("the bench",
                             [] { return CraftWeaponController::I && CraftWeaponController::I->currentWeapon; });
                player.Look("Tips", 2);
                player.Tap("#Typs");
                player.Look("Bench");
                auto& craft = *CraftWeaponController::I;
                FillModule(player, *craft.modules[0]);
                // Kept to tell the stock that comes after the break from the one held now. The
                // first module is filled already, so its contents have to outlast the exchange.
                const auto before = PlayerModel::I->Inventory;
                Server.Stop();
                player.Await(T("NoConnection"));
                Server.Start();
                player.Await("the stock anew", [&] { return PlayerModel::I->Inventory != before; });
                player.Wait(1);
                // Starts at the second module, since the first was filled before the connection
                // broke.
                for (const auto& module : std::span(craft.modules).subspan(1))
                    FillModule(player, *module);
                craft.modules[0]->Minus();
                craft.modules[1]->Plus();
                player.Look("Tuned");
                player.Tap("#Forge");
                player.Await("#Finish");
                player.Look("Forged");
            }));
        Inspect(login,
                [](Player&, PlayerInventory& inventory)
                {
                    const auto weapons = inventory.OfType<BaseWeapon>();
                    // Compares the author's name of each weapon by a projection; exactly one may
                    // carry the mark of the craft.
                    EXPECT_EQ(std::ranges::count(weapons, BaseEquipment::AutorCraft, &BaseWeapon::AutorName), 1);
                    EXPECT_TRUE(
                        std::ranges::any_of(inventory.GetElements(), [](auto& e) { return e->Quantity < Held; }));
                });
    }

    WALK(ForgeRoadTest, Twice)
}
