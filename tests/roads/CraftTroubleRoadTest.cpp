#include <csignal>

#include "client/core/player/PlayerModel.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/melting/s_MeltController.h"
#include "client/craft/precraft/ElementBoard.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/tips/CraftSmallTyps.h"
#include "client/craft/session/CraftController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/ui/UIObjects.h"
#include "common/equipment/BaseArmor.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/heroes/Character.h"
#include "common/util/Saver.h"
#include "platform/interface/Interface.h"
#include "roads/ForgeRoad.h"

// What bars a player's way in the craft: empty pockets, resting heroes, a lost connection while something waits.
namespace Trelvane::Roads
{
    using namespace Client;

    class CraftTroubleRoadTest : public ForgeRoad
    {
    protected:
        // At once: the game would wait for a minute.
        void Reconnect(ScriptedPlayer& player)
        {
            // The caller must already have taken the server away, or this window does not come.
            // The server starts before the tap so that the attempt finds it, and the script goes
            // on only when the window is gone.
            player.Await(T("NoConnection"));
            Server.Start();
            player.Tap(T("ConnectAgain"));
            player.AwaitGone(T("NoConnection"));
        }
    };

    TEST_P(CraftTroubleRoadTest, HasNothingToCraftWith)
    {
        std::string recipe;
        MakeVeteran("Veledra",
                    [&](Player& player, PlayerInventory&)
                    {
                        recipe = NameOf(player.Characters[0]->RaceType) + "_Light";
                        OpenQuests(player, 1, 4);
                        player.Currencies.Gold = 100;
                        player.Currencies.Crystals = 0;
                    });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.Look("Quests");
                OpenPage(player, 2);
                player.Tap("#" + recipe);
                player.Look("Recipes");
                player.Tap("#Advice");
                player.Look("Advised", 1);
                player.Tap("#Advice");
                player.Tap("#ElementSlot1");
                player.Look("NoElements");
                player.Tap("#PerkSlot1");
                player.Look("NoPerks");
                OpenPage(player, 3);
                player.Look("NoSchemes");
                OpenPage(player, 4);
                player.Look("NoFiring");
            }));
    }

    TEST_P(CraftTroubleRoadTest, IsPoorAndHasty)
    {
        std::string recipe;
        const auto login = MakeVeteran("Veledra",
                                       [&](Player& player, PlayerInventory& inventory)
                                       {
                                           recipe = NameOf(player.Characters[0]->RaceType) + "_Light";
                                           OpenQuests(player, 1, 4);
                                           GivePerks(player, {"Add", "Move"});
                                           GiveElements(inventory, "MetallRed", 6);
                                           player.Currencies.Gold = 100;
                                           player.Currencies.Crystals = 100;
                                       });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseArmor(player, recipe, {"MetallRed"}, {"Add"});
                // 100 gold do not cover the price, so neither tap may get past the offer to buy,
                // and no board may have been made.
                player.TapTwice("#StartCraft");
                player.Look("NotEnoughGold", 2);
                EXPECT_FALSE(CraftController::I);
                // Two taps may bring only one purchase. Own and bought gold go wholly into the
                // price, so 0 is left; buying twice would leave gold over.
                player.TapTwice("#BuyMissing");
                AwaitBoard(player, recipe);
                player.Look("Board", 2);
                EXPECT_EQ(PlayerModel::I->GetMoney(ECurrency::Gold), 0);
                player.Tap("#Header/Story");
                player.Tap("#BarBack");
                AwaitMenu(player);
                EXPECT_FALSE(UIObjects::IsActive<TaskMapControllerBig>()) << "the story's map lies over the menu";
            }));
        Inspect(login,
                [](Player& player, PlayerInventory&)
                {
                    // The purse stood at 0 on the board, and leaving brings back 300. The crystals
                    // stay at 100 - 8 = 92, so what was paid for the missing gold is not returned.
                    EXPECT_EQ(player.Currencies.Gold, 300) << "the refund of a board that was not played on";
                    EXPECT_EQ(player.Currencies.Crystals, 92);
                });
    }

    TEST_P(CraftTroubleRoadTest, ForgesOnAfterTheGameWasKilled)
    {
        constexpr int Held = 20, Laid = 5;
        std::string recipe;
        const auto login = MakeVeteran("Veledra",
                                       [&](Player& player, PlayerInventory& inventory)
                                       {
                                           recipe = NameOf(player.Characters[0]->RaceType) + "_Light";
                                           OpenQuests(player, 1, 4);
                                           GivePerks(player, {"Add"});
                                           GiveElements(inventory, "MetallRed", Held);
                                       });
        // SIGKILL cannot be caught, so this run ends with no chance to save or clean up, and Play
        // must report failure. The script needs a process of its own for the test to go on after
        // it.
        EXPECT_FALSE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseArmor(player, recipe, {"MetallRed"}, {"Add"});
                player.Tap("#StartCraft");
                AwaitBoard(player, recipe);
                player.Wait(4); // until the obstacles lie there
                auto& board = *CraftController::I;
                // Counts the stock instead of the places: it lays at 20, 19, 18, 17 and 16, and
                // stops at 15. Places that CanPlace refuses use up none of the five.
                for (const auto at : Client::Board::AllPlaces())
                    if (board.CanPlace(at) && board.Stock("MetallRed") > Held - Laid)
                        DragOnto(player, "StockMetallRed", board, board.WorldOf(at));
                player.Look("BeforeTheEnd", 9); // the last one lands, and some seconds later that is kept
                std::raise(SIGKILL);
            }));
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                OpenPage(player, 2);
                TakeSavedBoard(player);
                player.Look("Saved");
                player.Tap("#StartCraft");
                AwaitBoard(player, recipe);
                player.Look("GoesOn", 3);
                // The 5 laid and the 15 in stock must again make up the 20 held; a save that lost
                // track of either would lose or double elements.
                EXPECT_EQ(CraftController::I->Elements().size(), size_t{Laid});
                EXPECT_EQ(CraftController::I->Stock("MetallRed"), Held - Laid);
                player.Tap("#BarBack");
                AwaitMenu(player);
            }));
        Inspect(login,
                [](Player& player, PlayerInventory& inventory)
                {
                    // The fee is missing once although the craft was started twice, since going on
                    // with a saved board costs nothing. The recipe is still stored because the
                    // second run left the board unfinished too.
                    EXPECT_EQ(player.Currencies.Gold, 20'000 - ArmorCraft::Fee);
                    EXPECT_EQ(inventory.GetElementForce("MetallRed")->Quantity, Held - Laid);
                    EXPECT_EQ(inventory.Reciepts.size(), 1u);
                });
    }

    TEST_P(CraftTroubleRoadTest, FindsHeroesRestingAndLosesTheConnectionAtTheEnd)
    {
        MakeVeteran("Veledra", [&](Player& player, PlayerInventory&) { OpenQuests(player, 1, 4); });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.TapTwice("#StartCraft");
                AwaitBoard(player, "Quest1_4");
                player.Wait(2);
                player.Tap("#Options");
                player.Wait(2);
                player.Look("Heroes");
                player.TapTwice("#hero1");
                player.Await("the hired hero", [] { return PreCraftController::I->GoodHeroArmor == 1; });
                player.Look("Hired", 2);
                player.Tap("#Options");
                player.Wait(2);
                player.Tap("#hero3");
                player.Look("Resting");
                // The 1 comes from hero1 and must outlast the tap on hero3, since a resting hero
                // cannot be hired in his place.
                EXPECT_EQ(PreCraftController::I->GoodHeroArmor, 1);

                // The server goes before the recipe is ended, so the result meets no connection
                // and brings up the window that Reconnect waits for. The result must then come
                // through without ending the recipe a second time.
                Server.Stop();
                CraftController::I->OnClickNextEndReciept();
                Reconnect(player);
                player.Await("#MainWindow");
                player.Look("Result", 4);
                player.TapTwice("#Leave");
                player.Await("the quests", [] { return s_UIPreCraft::I && !CraftController::I; });
                player.Look("Back", 2);
            }));
    }

    TEST_P(CraftTroubleRoadTest, LosesTheConnectionAtTheFurnaces)
    {
        std::string scheme;
        int meltPrice = 0;
        const auto login = MakeVeteran("Veledra",
                                       [&](Player& player, PlayerInventory& inventory)
                                       {
                                           scheme = GiveScheme(player, inventory);
                                           // Three percent of the price, cut down to whole gold: a
                                           // price of 1050 gives 31. It is read while the item is
                                           // still a scheme and kept for the sum at the end.
                                           meltPrice = inventory.TryGetItem(scheme)->Price * 3 / 100;
                                           OpenQuests(player, 1, 4);
                                       });
        SilenceEnds = 8;
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseScheme(player, scheme);
                player.TapTwice("#StartCraft");
                player.Await("#Melt");
                player.Wait(1);
                // Held before the tap and killed after it, so the connection breaks between the
                // request and its answer. With the kill first, the press would merely fail to go
                // out.
                Server.Hold(true);
                player.TapTwice("#Melt");
                Server.Kill();
                Reconnect(player);
                // It asks again by itself.
                player.Await("the melt",
                             []
                             {
                                 return s_MeltController::I->countPushToButtonMelt > 0 &&
                                        !s_MeltController::I->IsLockAllButtons;
                             });
                // The double tap and the request repeated after the reconnection must count as one
                // melt.
                EXPECT_EQ(s_MeltController::I->countPushToButtonMelt, 1);
                FinishMelting(player);
                player.Look("Menu", 2);
            }));
        Inspect(login,
                [&](Player& player, PlayerInventory& inventory)
                {
                    const auto armor = inventory.TryGetItem<BaseArmor>(scheme);
                    ASSERT_TRUE(armor);
                    EXPECT_FALSE(armor->IsScheme);
                    // One fee and one melt price are gone; a melt charged again for the repeated
                    // request would show as a second meltPrice.
                    EXPECT_EQ(player.Currencies.Gold, 20'000 - ArmorCraft::Fee - meltPrice);
                });
    }

    WALK(CraftTroubleRoadTest, Once)
}
