/*
 * Plays whole crafts on the board by taps and drags, then reads what the server has kept. Start
 * waits for the recipes, opens the chosen one and waits until the board can be played. Tap, Move
 * and DragFromTray turn cells into points on the screen, and FillField covers the cells still
 * free, which ends a game. All of them reach the board through one CraftController, so it must be
 * up before a cell is touched. The elements come from the stock that GiveElements lays in, and
 * CountHeld tells at the end what was spent.
 */
#include <gmock/gmock.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/DrawnRecipe.h"
#include "client/craft/board/StarController.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/melting/s_MeltController.h"
#include "client/craft/quests/tips/CraftSmallTyps.h"
#include "client/craft/session/CraftCinematicLoose.h"
#include "client/craft/session/CraftController.h"
#include "client/craft/session/CraftResoultWinLose.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/toolkit/GameEvents.h"
#include "common/craft/BaseElementArmor.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/protocol/Serialization.h"
#include "common/texts/TextResource.h"
#include "common/util/Saver.h"
#include "platform/interface/Interface.h"
#include "roads/HeroRoad.h"

// The craft board under a player's fingers.
namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // How many of each kind he begins with. The three kinds make 120, from which the checks at
        // the end subtract what the board took.
        constexpr int Held = 40;
        // The stock, the recipes and the final count share this list, so a kind added here changes
        // the sums in all of them.
        const std::vector<std::string> Kinds = {"MetallRed", "PlasticBlue", "CrystalYellow"};

        // Usable only once a board exists, since it follows the pointer unasked. AwaitPlay
        // therefore tests the pointer first.
        CraftController& Craft()
        {
            return *CraftController::I;
        }

        void GiveElements(Player&, PlayerInventory& inventory)
        {
            for (const auto& id : Kinds)
                inventory.TryAddToInventory(MakeRef<BaseElement>(BaseElementTypes::Type(id)->GetNewElement(Held)));
        }

        // Used after Start and again after each long animation. While the interface is locked or
        // the game is not in progress, a touch would be lost and the next check would fail for the
        // wrong reason.
        void AwaitPlay(ScriptedPlayer& player)
        {
            player.Await("a board to play on",
                         []
                         {
                             return CraftController::I && Craft().Initiated && !Interface::IsLocked() &&
                                    Craft().CurrentGameStatus == GameStatus::InProgress;
                         });
        }

        // The recipe comes as a function because it cannot be made yet: LightArmor looks into
        // Base, which has to be loaded, and a saved game has to be asked for from the server. It
        // is called once, after both waits.
        void Start(ScriptedPlayer& player, const std::function<Ref<BaseReciept>()>& recipe)
        {
            player.Await("#StartButton");
            player.Await("the recipes", [] { return Base::I->IsLoaded; });
            player.Wait(2);
            // Written before the craft starts, so that the small tips count as seen and do not
            // come up over the board.
            Saver::I->SaveString(CraftSmallTyps::Seen, "+");
            const auto chosen = recipe();
            // The controller and the craft are given the same object, so both speak of one recipe.
            PreCraftController::I->SetRecept(chosen);
            Client::CraftCommon::StartCraft(chosen);
            AwaitPlay(player);
            player.Wait(3);
        }

        Ref<BaseReciept> LightArmor()
        {
            // A deep copy, because the lines below change the recipe. Without it the changes would
            // go into the recipe that Base holds and show in later crafts.
            const auto recipe = Serialization::DeepClone(Base::FindReciept("Admar_Light"));
            recipe->ElementsList = Kinds;
            recipe->Perks = {"Add", "Move", "Slot1"};
            recipe->StageList.front()->Marks.emplace_back(); // a board with a mark gets no obstacles by chance
            return recipe;
        }

        Board::Places FreeCells()
        {
            auto cells = Board::AllPlaces();
            // The cells that remain keep the order of AllPlaces, so two calls on an unchanged
            // board give the same list. FillField relies on that order for the cells it leaves.
            std::erase_if(cells, [](Position at) { return !Craft().CanPlace(at); });
            return cells;
        }

        void Tap(ScriptedPlayer& player, Position at)
        {
            // A tap is a hold of a tenth of a second. The length matters, for a press of 1.3
            // seconds has another effect on the same cell.
            player.Hold(Craft().WorldOf(at), 0.1f);
        }

        void Move(ScriptedPlayer& player, Position from, Position to)
        {
            // Drag wants a start and an offset, not a goal, hence the subtraction here and in the
            // other drags.
            player.Drag(Craft().WorldOf(from), Craft().WorldOf(to) - Craft().WorldOf(from));
        }

        void DragFromTray(ScriptedPlayer& player, const std::string& id, Position to)
        {
            const auto from = Craft().GetObject().FindBelow("Stock" + id)->GetTransform().Position().XY();
            player.Drag(from, Craft().WorldOf(to) - from);
            // A failed ASSERT leaves only this helper. FillField would go on to the next cell, so
            // the message names the kind and the cell that went wrong.
            ASSERT_TRUE(Craft().ElementAt(to)) << id << " at " << int{to.X} << ", " << int{to.Y};
        }

        // Lays one element on each free cell but the first few, going through the kinds in turn.
        // The cell list is taken once, before the first drop, because each drop changes what is
        // free. The kind follows the index in that list: with leave at 3, the first drop has index
        // 3 and, of three kinds, takes the first.
        void FillField(ScriptedPlayer& player, size_t leave = 0, const std::vector<std::string>& kinds = Kinds)
        {
            const auto cells = FreeCells();
            for (size_t index = leave; index < cells.size(); ++index)
                DragFromTray(player, kinds[index % kinds.size()], cells[index]);
        }

        // Sums over the three kinds, so the result does not depend on which of them went onto the
        // board.
        int CountHeld(const PlayerInventory& inventory)
        {
            int count = 0;
            for (const auto& id : Kinds)
                count += inventory.GetElementForce(id)->Quantity;
            return count;
        }
    }

    class BoardRoadTest : public HeroRoad
    {
    protected:
        // Closes the part window that comes when the board is full. Either part will do, as the
        // checks only count modules, so the back is taken when the chest cannot be tapped.
        static void GiveSlotAway(ScriptedPlayer& player)
        {
            player.Await("#PartWindow");
            player.Look("Parts");
            player.Tap(player.CanTap("#ChestPart") ? "#ChestPart" : "#BackPart");
        }
    };

    TEST_P(BoardRoadTest, AnArmourIsForgedAndKept)
    {
        // The login is kept to find the same player again in Inspect, after the client has gone.
        const auto login = MakeVeteran("Veledra", GiveElements);
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                Start(player, LightArmor);
                player.Look("Empty");
                // Taken before the first move, so the checks below compare with this recipe's own
                // number and not with a fixed one.
                const int steps = Craft().Recept->Steps;

                Tap(player, {4, 3});
                player.Await("#OfferPlasticBlue");
                player.Look("Choice");
                // The offset is the step from (5,3) to (4,3), one cell to the left, and the check
                // after it wants the element on (4,3).
                player.Drag("#OfferPlasticBlue", Craft().WorldOf({4, 3}) - Craft().WorldOf({5, 3}));
                ASSERT_TRUE(Craft().ElementAt({4, 3}));
                EXPECT_EQ(Craft().ElementAt({4, 3})->Elem->ID, "PlasticBlue");
                player.Wait(1);
                // There is no cell at (3,3). A move to nowhere must cost no step, whereas the move
                // to (5,3) after it costs exactly one.
                Move(player, {4, 3}, {3, 3});
                EXPECT_EQ(Craft().Recept->Steps, steps) << "no cell there";
                player.Wait(1);
                Move(player, {4, 3}, {5, 3});
                EXPECT_TRUE(Craft().ElementAt({5, 3}));
                EXPECT_EQ(Craft().Recept->Steps, steps - 1);

                const std::vector<std::string> fire = {"MetallRed", "MetallRed", "CrystalYellow"}; // enough for its key
                // Three cells stay free, so the board can be looked at just before the end. The
                // second call lists the free cells anew, finds those three and finishes the game.
                FillField(player, 3, fire);
                player.Look("NearlyFull", 7);
                FillField(player, 0, fire);
                GiveSlotAway(player);
                player.Await("#GoodHero");
                player.Look("Victory", 2);
                player.Await("#Make");
                player.Look("Result", 3);
                // Tapped twice on purpose: the player must still end up with one armour and pay
                // one fee, as Inspect checks.
                player.TapTwice("#Make");
                player.Await(TextResource::Melt);
                player.Look("Made");

                Base::I->IsDebugMode = true; // a developer may see the end's play again, and cut it short
                player.Strike(EKey::W);
                player.Await("#GoodHero");
                player.Look("PlayedAgain");
                player.Strike(EKey::Q);
                player.Await("its end", [] { return !CraftResoultWinLose::I->FinishCinematic->IsPlaying(); });
                Base::I->IsDebugMode = false;
                player.Tap("#Exit");
                player.Await("the menu", [] { return InnerUIController::I != nullptr; });
            }));

        Inspect(login,
                [](Player& player, PlayerInventory& inventory)
                {
                    // One element from the offer and 22 from the tray: 19 in the first filling and
                    // 3 in the second.
                    constexpr int ElementCells = 23;
                    const auto armors = inventory.OfType<BaseArmor>();
                    ASSERT_EQ(armors.size(), 1u);
                    // 23 elements at 5 each make 115, and the armour has to be stronger than that.
                    EXPECT_GT(armors[0]->Durability(), ElementCells * 5);
                    // The one module is the part given away in GiveSlotAway.
                    EXPECT_EQ(armors[0]->ModulesCount(), 1);
                    EXPECT_THAT(armors[0]->AutorName, testing::EndsWith("Veledra"));
                    // 120 at the start less 23 on the board leaves 97. Moving an element costs
                    // nothing from the stock.
                    EXPECT_EQ(CountHeld(inventory), 3 * Held - ElementCells);
                    EXPECT_EQ(player.Currencies.Gold, 20'000 - ArmorCraft::Fee);
                });
    }

    // Everything that can lie on a board, and the evil king.
    TEST_P(BoardRoadTest, SpellsAbilitiesAndTheKingArePlayedByTouch)
    {
        using enum EElementState;
        using enum CraftSpellTypes;
        MakeVeteran("Veledra", GiveElements);
        const auto crowded = []
        {
            // Columns count from 1 at the left and rows from 1 at the bottom, so the last string
            // is row 1. The cell (1,4) is the b that opens the third string. Spells, marks and
            // sides below are placed by these numbers, and adding a row at the bottom would shift
            // them all.
            const auto recipe = DrawnRecipe<BaseCustomReciept>(
                {"rr.rB..Yb.", //
                 ".....pg...", //
                 "bY..ccc.y.", //
                 "R...ccc...", //
                 ".y.......B", //
                 "..Rb..r..."},
                {"Add", "Move", "Chronograph", "Abilitys4", "Power2", "Slot2", "Cluster"}, 20);
            recipe->Name = "Admar_Light";
            auto& stage = *recipe->StageList.front();
            stage.Spells = {{ThreeLineCube, "PlasticRed", {{1, 5}}},    {ThreeLineCubeBlock, "", {{2, 5}}},
                            {ThreeLineGlassBlockStrong, "", {{10, 2}}}, {ThreeLineGlassBlock, "", {{10, 3}}},
                            {ShrederSmallClosed, "", {{8, 1}}},         {ShrederSmall, "", {{10, 1}}}};
            stage.Marks = {{1, 1, CraftQuestMarkTypes::Add},
                           {2, 1, CraftQuestMarkTypes::Move},
                           {9, 4, CraftQuestMarkTypes::Move3}};
            // A side belongs to an element, so each of these four cells must hold a letter in the
            // drawing: b, Y, R and Y.
            GiveSide(*recipe, {1, 4}, GoodAwake, 5);
            GiveSide(*recipe, {2, 4}, EvilSleep, 1);
            GiveSide(*recipe, {3, 1}, GoodSleep, 1);
            GiveSide(*recipe, {8, 6}, EvilAwake, 2);
            return recipe;
        };
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                Start(player, crowded);
                // Seeded only now, because the dice belong to a board that Start has to open
                // first. With a fixed seed the king's turn comes out the same in each run.
                Craft().Dice.Seed(1);
                player.Look("Crowded");
                EXPECT_EQ(Craft().Recept->Slots, 1);
                Tap(player, {1, 5});
                player.Look("GoldenCube");

                // The good element that is awake shows its abilities, and the next tap aims at its
                // neighbour (2,4), which has to vanish.
                Tap(player, {1, 4});
                player.Look("Abilities");
                Tap(player, {2, 4});
                EXPECT_FALSE(Craft().ElementAt({2, 4}));
                player.Wait(2);

                // The top row begins with r, r, a gap and r. Moving the fourth into the gap makes
                // a line of three over columns 1 to 3.
                Move(player, {4, 6}, {3, 6});
                player.Look("Line", 0.2f);
                EXPECT_EQ(PreCraftController::I->GoodHeroArmor, 1); // of the golden cube
                // This spell lay right below the line, in the middle of it, and has to be gone
                // once the line is made.
                EXPECT_FALSE(Craft().SpellAt({2, 5}));
                player.Await("#AbilityConvert");
                player.Look("King", 1.2f);
                AwaitPlay(player);
                // The king has turned the neighbour of his own awake element on (8,6). It is his
                // now, but still asleep.
                EXPECT_EQ(Craft().ElementAt({9, 6})->State(), EvilSleep);

                player.Tap("#Lock1");
                player.Wait(3);
                Move(player, {7, 1}, {8, 1});
                EXPECT_FALSE(Craft().ElementAt({7, 1}));
                player.Wait(1);
                AwaitPlay(player);

                // Two touches of one cell that differ only in length: after 1.3 seconds the chip
                // must be there, after the short tap it must not.
                player.Hold(Craft().WorldOf({5, 1}), 1.3f);
                EXPECT_TRUE(Craft().HasChip({5, 1}));
                player.Wait(1);
                Tap(player, {5, 1});
                EXPECT_FALSE(Craft().HasChip({5, 1}));

                // The only kind in stock comes by itself.
                Craft().Recept->ElementsList = {"MetallRed"};
                Tap(player, {5, 2});
                player.Await("the element", [] { return Craft().ElementAt({5, 2}) != nullptr; });
                // One less than at the start: nothing earlier in this script may have drawn on
                // this kind.
                EXPECT_EQ(Craft().Stock("MetallRed"), Held - 1);
                player.Look("After", 0.5f);
            }));
    }

    TEST_P(BoardRoadTest, FightsABoostAndAnArmourPieceArePlayedByTouch)
    {
        using enum EElementState;
        MakeVeteran("Veledra",
                    [](Player& player, PlayerInventory& inventory)
                    {
                        GiveElements(player, inventory);
                        // The piece goes into the player's craft before he enters, so that it lies
                        // ready as a card when the boosts are opened.
                        auto& glove = *player.Craft->ArmorParts.emplace_back(MakeRef<BaseElementArmor>());
                        glove.PartType = EPartArmor::Hand;
                        glove.CurrentStat = EStat::Casin;
                        glove.UpgradeStat = EStat::Red;
                        glove.DegradeStat = EStat::Blue;
                    });
        const auto arena = []
        {
            // Four rows this time, so row 4 is the first string. The fights below need its order:
            // r and B side by side for the duel, then b, Y, r and an empty cell for the blast.
            const auto recipe = DrawnRecipe<BaseCustomReciept>({"rB...bYr.", //
                                                                ".........", //
                                                                "rR.......", //
                                                                "b.r......"},
                                                               {"Add", "Move", "Abilitys4", "Power2", "BoostsSlots"});
            recipe->Name = "Admar_Light";
            recipe->ElementsList = Kinds;
            // The three cells are empty in the drawing, and the script lays nothing on them before
            // the glove is dropped there.
            recipe->PartsPosition = {MakeRef<ArmorPart>(EArmorPart::LeftHand, Board::Places{{6, 2}, {7, 2}, {8, 2}})};
            // One mark, as in LightArmor, keeps chance obstacles off the board. An obstacle on
            // (9,4) would spoil the push.
            recipe->StageList.front()->Marks.emplace_back();
            GiveSide(*recipe, {1, 4}, GoodAwake, 5);
            GiveSide(*recipe, {2, 4}, EvilAwake, 1);
            GiveSide(*recipe, {6, 4}, EvilAwake, 1);
            GiveSide(*recipe, {7, 4}, EvilAwake, 1);
            return recipe;
        };
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                Start(player, arena);
                Craft().Dice.Seed(1);

                Tap(player, {1, 4});
                player.Await("#AbilityDuel");
                Tap(player, {2, 4});
                player.Look("Duel", 0.7f);
                player.Wait(4);
                AwaitPlay(player);
                // The negations turn both pointers into yes or no, so the check holds when exactly
                // one cell is empty. Who wins is left open.
                EXPECT_NE(!Craft().ElementAt({1, 4}), !Craft().ElementAt({2, 4})) << "one of them is left";

                Tap(player, {6, 4});
                player.Await("#AbilityExplosion");
                Tap(player, {7, 4});
                player.Look("Explosion", 0.1f);
                player.Wait(3);
                AwaitPlay(player);
                EXPECT_FALSE(Craft().ElementAt({7, 4}));
                // This cell was empty in the drawing. The r from (8,4) has been driven into it by
                // the blast on (7,4).
                EXPECT_TRUE(Craft().ElementAt({9, 4})) << "pushed by the blast";

                // The r from (3,1) comes to lie under the R on (2,2), which has another r to its
                // left. The three together must give one figure.
                Move(player, {3, 1}, {2, 1});
                player.Wait(3);
                AwaitPlay(player);
                EXPECT_EQ(Craft().FiguresList.size(), 1u);

                player.Tap(TextResource::Options);
                player.Wait(2);
                player.Tap("#ArmorPartsButton");
                player.Look("Boost");
                const int casing = Craft().Recept->Casing;
                const auto card = Craft().GetObject().FindBelow("Piece")->GetTransform().Position().XY();
                // The drop is aimed two fifths of the way from (6,2) to (7,2), off the middle of
                // both cells, so the piece has to settle by itself. Taking away the card's own
                // place turns the goal into an offset.
                player.Drag(card, (Craft().WorldOf({6, 2}) * 3 + Craft().WorldOf({7, 2}) * 2) / 5 - card);
                player.Look("Glove");
                EXPECT_GT(Craft().Recept->Casing, casing);
                // The finger let go nearer to (6,2), yet (7,2) is taken too: the piece covers its
                // whole place and not one cell.
                EXPECT_FALSE(Craft().CanPlace({7, 2}));

                // The sign is called up directly, so that its look and its going can be checked
                // without playing until one appears.
                StarController::I->CreateFadeStat(Craft().WorldOf({4, 4}), EStat::Durability, false);
                player.Look("Sign", 0.6f);
                player.Await("the sign to go", [] { return !UILinks::I->StartsUI->FindBelow("FadingStat"); });

                // Nothing is offered below the side panel.
                Tap(player, {9, 1});
                player.Await("#OfferCrystalYellow");
                player.Look("Corner", 1.5f);
                // The finger touches (8,1), but the element arrives on (9,1): what it hits is the
                // offer lying over the neighbouring cell.
                Tap(player, {8, 1});
                ASSERT_TRUE(Craft().ElementAt({9, 1}));
                EXPECT_EQ(Craft().ElementAt({9, 1})->Elem->ID, "CrystalYellow");
            }));
    }

    WALK(BoardRoadTest, Twice)

    using BoardBreakRoadTest = BoardRoadTest;

    TEST_P(BoardBreakRoadTest, ABoardOutlivesLeavingARestartAndALostConnection)
    {
        const auto login = MakeVeteran("Veledra", GiveElements);
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                Start(player, LightArmor);
                player.Look("Opened", 0);
                // The first ten free cells stay open, so there is something left to play after the
                // return.
                FillField(player, 10);
                player.Tap("#BarBack");
                player.Await("the menu", [] { return InnerUIController::I != nullptr; });
            }));

        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                Start(player,
                      [&]
                      {
                          Ref<BaseReciept> saved;
                          // The handler is set before the question is sent, or a quick answer
                          // might find nobody listening.
                          ServerController::Game->OnGetRecieptResult.Set([&](const Ref<BaseReciept>& sent)
                                                                         { saved = sent; });
                          ServerController::Game->SendGetReciept(PlayerModel::I->Inventory->Reciepts.begin()->first);
                          player.AwaitServer([&] { return saved != nullptr; });
                          // The handler holds a reference to the local variable above. Left in
                          // place, it would write to memory that is gone if another answer came.
                          ServerController::Game->OnGetRecieptResult.Clear();
                          return saved;
                      });
                player.Look("Resumed", 0);
                // The same ten that were left open: the server has kept each element laid before
                // he went away.
                ASSERT_EQ(FreeCells().size(), 10u);
                // Nine are laid and one cell is left, so the element that ends the game can fall
                // while the server is down.
                FillField(player, 1);

                Server.Stop();
                FillField(player);
                player.Await(T("BoardTryAgain"));
                Server.Start();
                player.AwaitGone(T("NoConnection"));
                // The client has to be fully back before the second try, or that one would fail
                // like the first.
                player.AwaitServer([] { return !ServerController::I->IsComingBack(); });
                player.Look("Retry");
                player.Tap(T("BoardTryAgain"));
                GiveSlotAway(player);
                player.Await("#Make");
                GameEvents::OnUpdateEquipment.Clear(); // as if the armour had come with the whole inventory
                player.Tap("#Make");
                player.Await(TextResource::Melt);
                player.Tap(TextResource::Melt);
                player.Await("the furnaces", [] { return s_MeltController::I != nullptr; });
            }));

        Inspect(login,
                [](Player& player, PlayerInventory& inventory)
                {
                    // One armour and no recipe left: the failed try and its repetition have
                    // counted as one craft.
                    EXPECT_EQ(inventory.OfType<BaseArmor>().size(), 1u);
                    EXPECT_TRUE(inventory.Reciepts.empty());
                    // 13 elements before leaving, 9 after the return and 1 without a server make
                    // the 23. None was lost or taken twice on the way.
                    EXPECT_EQ(CountHeld(inventory), 3 * Held - 23);
                    EXPECT_EQ(player.Currencies.Gold, 20'000 - ArmorCraft::Fee);
                });
    }

    // The alias gives the test above a suite name of its own, so it is walked once while the two
    // other board tests are walked twice.
    WALK(BoardBreakRoadTest, Once)
}
