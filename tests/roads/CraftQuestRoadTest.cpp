/*
 * Plays quests of the craft as a player would, from the table with the quests to the board and its
 * result. A test prepares a profile with MakeVeteran and acts on it inside Play; where the outcome
 * is stored, Inspect reads the profile afterwards by its login. The scripts reach past the buttons
 * into three shared controllers: CraftController for the board, PreCraftController for the hero's
 * armour and lives, and CraftQuestController for the strikes. Those belong to a running quest, so
 * AwaitBoard comes before the board is touched.
 */
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/quests/tips/CraftQuestTypsCloudController.h"
#include "client/craft/session/CraftController.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "common/craft/BaseReciept.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "platform/device/Screen.h"
#include "platform/scenes/Scenes.h"
#include "roads/ForgeRoad.h"

// The craft's quests: won, lost, and what the shield makes of their prizes.
namespace Trelvane::Roads
{
    using namespace Client;

    class CraftQuestRoadTest : public ForgeRoad
    {
    protected:
        // Dereferences the singleton unasked, so a board has to be up before this is called.
        static CraftController& Board() { return *CraftController::I; }

        static void FillBoard(ScriptedPlayer& player)
        {
            // CanPlace is asked just before each placing and not once for the whole board, because
            // every element placed may change which places are left. Places that refuse are passed
            // over.
            for (const auto at : Client::Board::AllPlaces())
                if (Board().CanPlace(at))
                    Place(player, at);
        }

        // The window is there before it has come to rest, so a second passes before a script taps
        // on it.
        static void AwaitTable(ScriptedPlayer& player)
        {
            player.Await("#MainWindow");
            player.Wait(1);
        }

        // The icon marks the tip's arrival at the panel; the short wait lets it settle before a
        // picture or a move.
        static void AwaitTipAtPanel(ScriptedPlayer& player)
        {
            player.Await("#GoodCharacterCommentIco");
            player.Wait(0.6f);
        }
    };

    // Adds nothing of its own. It is a suite apart so that WALK can run these tests Once while the
    // first chain is walked Twice.
    class LongCraftQuestRoadTest : public CraftQuestRoadTest
    {
    };

    TEST_P(CraftQuestRoadTest, WinsTheFirstChain)
    {
        // The login is kept because Inspect needs it to find this profile after the play.
        const auto login = MakeVeteran("Veledra",
                                       [](Player& player, auto&)
                                       {
                                           auto& story = *player.Characters[0]->QuestProfile;
                                           // The story stands where the craft begins: the two
                                           // tasks before it are over and T5Craft has started.
                                           for (const auto task : {ETask::T3HealBox, ETask::T4Mobs})
                                               story.AddTask(task, ETaskStatus::End, EMob::Capitan, "");
                                           story.AddTask(ETask::T5Craft, ETaskStatus::Start, EMob::Capitan, "");
                                       });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.Look("Quests");
                player.Tap("#StartCraft");
                AwaitBoard(player, "Quest0_1");
                player.Look("Welcome");
                player.Tap("#Cloud");
                // The tip speaks in the middle first and moves to the panel afterwards, so the two
                // places are awaited one by one.
                player.Await(T("TipAddElement"));
                player.Look("TipInTheMiddle");
                AwaitTipAtPanel(player);
                player.Look("TipAtThePanel");
                const auto size = Screen::Size();
                // Width and height change places: 1920 by 1080 would become 1080 by 1920. The
                // first size is put back before the board is filled.
                Screen::SetSize({size.Height, size.Width}); // he turns his device
                player.Look("TipOnTheTurnedScreen", 1);
                Screen::SetSize(size);
                player.Wait(1);
                FillBoard(player);
                player.Await("#Prize");
                player.Look("Prize", 2);
                player.Await("#MainWindow");
                player.Look("Table");
                player.Tap("#LeftTopPanel");
                player.Await("Veledra");
                player.Look("Top");

                player.Tap("#NextQuest");
                player.Await("#Window");
                player.Look("PrizeOnItsWay", 0.4f);
                player.Look("Shield", 1.1f);
                // Nothing is tapped between the prize and this board: the next quest comes by
                // itself once the shield has been shown.
                AwaitBoard(player, "Quest0_2");
                AwaitTipAtPanel(player);
                // The element on {5, 4} goes to {4, 4}, a new one takes {5, 4} and goes on to {6,
                // 4}. That leaves {5, 4} empty between two taken places, and FillBoard closes the
                // gap.
                Move(player, {5, 4}, {4, 4});
                Place(player, {5, 4});
                Move(player, {5, 4}, {6, 4});
                FillBoard(player);
                AwaitTable(player);

                player.Tap("#NextQuest");
                player.Tap("#LeftPrizeCover"); // his first weapon
                AwaitBoard(player, "Quest0_3");
                player.Look("CloudInTheMiddle", 2.2f); // its little play
                player.Tap("#Cloud");
                AwaitTipAtPanel(player);
                player.Look("CloudAtThePanel");
                // Placed in a fixed order and not by FillBoard: {5, 4} comes last, after the four
                // places beside it, {5, 5}, {5, 3}, {4, 4} and {6, 4}.
                for (const Cell at : {Cell{5, 5}, {5, 3}, {3, 4}, {4, 4}, {6, 4}, {7, 4}, {5, 4}})
                    Place(player, at);
                AwaitTable(player);
                player.Look("StoryBeside", 2);
                player.Tap("#Whole");
                player.Look("Story", 2);
                player.Tap("#Tell");
                player.Look("StoryTold", 2);
                player.Tap("#Away"); // the result is back
                player.Tap("#Leave");
                // The table's singleton may be null while the scenes change, so it is asked before
                // its list. Two entries mean that a second chain has joined the first.
                player.Await("the next chain",
                             [] { return s_UIPreCraft::I && s_UIPreCraft::I->BoardList.size() == 2; });
                player.Look("QuestsWon");
                // The table must already have chosen the new chain's first quest, without a tap.
                EXPECT_EQ(s_UIPreCraft::I->ChooseRecept->Name, "Quest1_1");
            }));
        // Read after the play has ended, so these are the values the server has kept and not those
        // of the client.
        Inspect(login,
                [](Player& player, auto&)
                {
                    EXPECT_EQ(player.NoneInventoryItems.size(), 3u);
                    EXPECT_EQ(player.QuestReciepts["Quest0_3"]->Stars, 3);
                    EXPECT_GT(player.Characters[0]->Experience, 0);
                });
    }

    // The hammers are spent on nothing and bought back; then the stock runs out.
    TEST_P(LongCraftQuestRoadTest, IsStruckWhenStuckAndGetsHelp)
    {
        // The two numbers name the quest that waits at the table: 1 and 4 give Quest1_4, the board
        // awaited below.
        const auto login = MakeVeteran("Veledra", [](Player& player, auto&) { OpenQuests(player, 1, 4); });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.Tap("#StartCraft");
                AwaitBoard(player, "Quest1_4");
                player.Wait(2);
                player.Hold(Board().WorldOf({3, 5}), 0.1f);
                player.Await(T("BoardMarkMove"));
                player.Look("OnlyMoves");
                // Noted before the first element is placed, to be compared when the board has been
                // turned back.
                const int stock = Board().Stock("MetallBlue");
                Place(player, {5, 5});
                // The element goes from {4, 4} to {4, 5}, back, and over again, so it ends on {4,
                // 5}. Once the game is turned back it must stand on {4, 4} with {4, 5} empty,
                // which is not so at the time of the tap.
                Move(player, {4, 4}, {4, 5});
                Move(player, {4, 5}, {4, 4});
                Move(player, {4, 4}, {4, 5});
                player.Tap("#Options");
                player.Wait(1);
                player.Tap("#TimerButton");
                player.Tap("#Earlier");
                player.Look("TurningBack");
                player.Tap("#TurnBack");
                player.Await("the board as it was",
                             [] { return Board().ElementAt({4, 4}) && !Board().ElementAt({4, 5}); });
                EXPECT_EQ(Board().Stock("MetallBlue"), stock);
                AwaitBoard(player, "Quest1_4");
                player.Wait(2);

                // Gets stuck without playing it out: as many steps as the recipe grants are taken
                // away, and the blue stock is emptied. Recalculate comes last, so that it judges
                // the board with both changes made.
                Board().ChangeSteps(-Board().Recept->Steps, true);
                Board().ExtraElementsAmout["MetallBlue"] = 0;
                Board().Recalculate();
                player.Await("#EvilCloud");
                player.Look("Evil", 2);
                // Taps the mark over a cell, "#Pick_5_5" for {5, 5}, and waits until an element
                // stands there. Three such picks are made in this test.
                const auto getGold = [&](Cell at)
                {
                    player.Tap(fmt::format("#Pick_{}_{}", at.X, at.Y));
                    player.Await("the golden cube", [at] { return Board().ElementAt(at) != nullptr; });
                };
                getGold({5, 5});

                // The next strike would kill him. The hired hero's armour takes two, and a ring shows whom to hire.
                using Ring = CircleHelperController;
                player.Await("the ring over a hero",
                             []
                             {
                                 // The ring may not exist yet, or exist with its circle hidden;
                                 // both count as not there.
                                 const auto* ring = Scenes::FindComponent<Ring>();
                                 return ring && ring->Circle->IsActive();
                             });
                player.Look("Heroes");
                // Presses where the ring is, not a hero by name, so the script takes whomever the
                // ring points at.
                player.Press(Scenes::FindComponent<Ring>()->Circle->Position().XY());
                player.Await("the hired hero", [] { return PreCraftController::I->GoodHeroArmor == 2; });
                player.Look("Hired");
                // These two picks come after the hiring, so the armour of 2 is what has to bear
                // the strikes they bring.
                getGold({3, 4});
                getGold({7, 4});
                player.Await("the hero's fall", [] { return Board().CurrentGameStatus == GameStatus::IsFinished; });
                player.Await("#Restart");
                player.Look("Fallen", 3);
                player.Tap("#Restart");
                AwaitBoard(player, "Quest1_4");
            }));
        Inspect(login,
                [](Player& player, auto&)
                {
                    // Comes to 497: the 20 of the gift and the 20 taken cancel each other out.
                    EXPECT_EQ(player.Currencies.Crystals, 500 - 3 + 20 - 20); // the ring comes with a gift
                    // One loss, although the board was started anew twice, by turning back and by
                    // #Restart. Only the fall counts.
                    EXPECT_EQ(player.Skill->LooseInCraft, 1);
                    EXPECT_EQ(player.Craft->Armor, 0);
                });
    }

    TEST_P(LongCraftQuestRoadTest, AimsItsMagicAndIsStruckInTheKingsTurn)
    {
        const auto login = MakeVeteran("Veledra",
                                       [](Player& player, auto&)
                                       {
                                           OpenQuests(player, 4, 7);
                                           // Two are given so that the end can tell one spent from
                                           // both spent.
                                           player.Bonuses.Add(EBonus::D1EtherealElement, 2);
                                       });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                // A leftover value is planted on purpose: the start of a quest has to clear it, as
                // the check for 0 below demands.
                PreCraftController::I->GoodHeroArmor = 5; // of an earlier quest
                player.Tap("#StartCraft");
                AwaitBoard(player, "Quest4_7");
                EXPECT_EQ(PreCraftController::I->GoodHeroArmor, 0);
                player.Look("DuelTip", 1);
                player.Tap("#Cloud");
                player.Wait(CraftQuestController::CalmSeconds);

                player.Tap("#ActionButton");
                player.Wait(1);
                player.Tap("#Action1");
                player.Await("#PickCloud");
                player.Look("Aiming", 5);
                // The first aim was left without picking a cell. Aiming is begun again, and only
                // this time is {5, 5} chosen.
                player.Tap("#ActionButton");
                player.Wait(1);
                player.Tap("#Action1");
                player.Wait(2);
                player.Tap("#Pick_5_5");
                player.Await("the golden cube", [] { return Board().ElementAt({5, 5}) != nullptr; });
                // The condition below also holds before his turn has begun. The three seconds let
                // it begin, so that the wait really sees its end.
                player.Wait(3); // the king has his turn, too
                player.Await("the end of his turn", []
                             { return !Board().Evil.IsAction && Board().CurrentGameStatus == GameStatus::InProgress; });
                player.Wait(5);

                // Armour that was kept for magic is free again when there is nothing left to aim at.
                PreCraftController::I->GoodHeroArmor = 1;
                // The list of actions may still be open. The button is tapped only if #Action1
                // can't be reached without it.
                if (!player.CanTap("#Action1"))
                    player.Tap("#ActionButton");
                player.Wait(1);
                player.Tap("#Action1");
                player.Await("#PickCloud");
                // Aiming alone already reserves armour: of the 1 he has, none is free.
                EXPECT_EQ(PreCraftController::I->FreeArmor(), 0);
                // A copy of the list, used first to mark each cell busy, then to free the same
                // cells, and later to look for targets.
                const auto cells = Board().WorkFieldCells;
                for (const auto* cell : cells)
                    Board().SetBusy(Client::Board::PlaceOf(*cell), true);
                // With no cell left to aim at, Recalculate has to end the aiming, and the reserved
                // armour goes back from 0 to 1 free.
                Board().Recalculate();
                player.AwaitGone("#PickCloud");
                EXPECT_EQ(PreCraftController::I->FreeArmor(), 1);
                for (const auto* cell : cells)
                    Board().SetBusy(Client::Board::PlaceOf(*cell), false);

                // So it is when somebody else has been quicker.
                const auto free =
                    std::ranges::find_if(cells, [](const auto* cell)
                                         { return !cell->Cell && !Board().SpellAt(Client::Board::PlaceOf(*cell)); });
                ASSERT_NE(free, cells.end());
                // The first star follows the iterator, the second the pointer it holds, hence the
                // check against end() just before.
                const auto at = Client::Board::PlaceOf(**free);
                player.Tap("#ActionButton");
                player.Wait(1);
                player.Tap("#Action1");
                player.Tap(fmt::format("#Pick_{}_{}", at.X, at.Y));
                EXPECT_EQ(PreCraftController::I->FreeArmor(), 0);
                // Puts an element on the chosen cell after the tap but before the magic arrives,
                // so the magic finds its place taken. Four seconds later the armour must be free
                // again.
                Board().PrimalCreateElement(at, "MetallRed", EElementState::NeutralSleep, 0, true);
                player.Wait(4);
                EXPECT_EQ(PreCraftController::I->FreeArmor(), 1);
                player.Wait(CraftQuestController::CalmSeconds);

                // What a hired hero has spent on magic holds nothing off.
                PreCraftController::I->CraftHero = CraftData::GetItemByName<BaseCraftHero>("hero1");
                // One life is marked as reserved for magic. The strike that follows must take
                // health all the same.
                PreCraftController::I->GoodHeroReservedLives = 1;

                CraftQuestController::I->ActivateEvil(1, CraftQuestController::QuickCharge);
                player.Wait(1);
                // Ends the evil's turn by hand, so the strike needn't wait for the turn to run
                // out.
                Board().Evil.OnTurnEnd();
                // A health of 1 shows that the strike has reached the hired hero past the reserved
                // life.
                player.Await("the strike", [] { return PreCraftController::I->GoodHeroHealth == 1; });
                player.Look("Struck");
                player.Wait(CraftQuestController::CalmSeconds);

                // Magic that is on its way when he falls leaves nothing behind.
                PreCraftController::I->GoodHeroArmor = 1;
                // Asks CanPlace here, for the board has changed since the last target was chosen.
                const auto last = std::ranges::find_if(cells, [](const auto* cell)
                                                       { return Board().CanPlace(Client::Board::PlaceOf(*cell)); });
                ASSERT_NE(last, cells.end());
                const auto target = Client::Board::PlaceOf(**last);
                if (!player.CanTap("#Action1"))
                    player.Tap("#ActionButton");
                player.Wait(1);
                player.Tap("#Action1");
                player.Tap(fmt::format("#Pick_{}_{}", target.X, target.Y));
                // A busy target is the sign that the magic is under way. The blow has to fall in
                // that time, or the case isn't met.
                player.Await("the magic", [&] { return Board().IsBusy(target); });
                // Far more than his armour of 1 and the health of 1 left by the last strike, so a
                // single blow ends the game.
                CraftQuestController::I->Damage = 100;
                CraftQuestController::I->GoodHeroTakeDamage();
                player.Await("#Restart");
                player.Wait(4);
                // Four seconds after the result the magic would long have arrived. Neither the
                // mark on the cell nor a reserved life may be left over.
                EXPECT_FALSE(Board().IsBusy(target));
                EXPECT_EQ(PreCraftController::I->GoodHeroReservedLives, 0);
            }));
        // Of the two, one is gone: the magic that made the cube on {5, 5}. The aim without a
        // target, the place taken by another and the magic cut off by his fall cost nothing.
        Inspect(login, [](Player& player, auto&) { EXPECT_EQ(player.Bonuses.Count(EBonus::D1EtherealElement), 1); });
    }

    TEST_P(LongCraftQuestRoadTest, SolvesAPuzzleAndTakesThePrizeOfTheShield)
    {
        const auto login = MakeVeteran("Veledra",
                                       [](Player& player, auto&)
                                       {
                                           OpenQuests(player, 1, 4);
                                           auto& shield = player.Characters[0]->CurrentShieldProgress;
                                           // Starts from a fresh shield, then fills each cell of
                                           // two sides, so two prizes are due as soon as a quest
                                           // is started.
                                           shield.Init(false);
                                           for (const int side : {0, 1}) // the centre and the left wing
                                               for (auto& cell : shield.SideList[side].CellList)
                                                   cell.Filled = true;
                                       });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.Tap("#StartCraft");
                player.Tap("#LeftPrizeCover");
                player.Tap("#CenterPrizeCover"); // he needn't wait until the first one has gone
                player.Look("ShieldPrize", 2);
                AwaitBoard(player, "Quest1_4");

                // Starts the puzzle from code while the quest's board is open, so that quest is
                // left without a result.
                Client::CraftCommon::StartCraft(Base::FindReciept("Puzzle_007"));
                AwaitBoard(player, "Puzzle_007");
                player.Look("Puzzle", 2);
                // Who wants out before he has seen the result does not give up what is solved.
                ServerController::Game->OnFinishPazzle.Add(&Board(), [](bool)
                                                           { NavigationTopPanelController::I->OnBackButtonClick(); });
                // Filling the board solves the puzzle, so the handler that presses back had to be
                // added before this.
                FillBoard(player);
                player.Await("#Leave");
                // A lesson might come up late. The check below means something only after it has
                // had time to appear.
                player.Wait(3);
                EXPECT_FALSE(TutorialHelper::InProcess()) << "a lesson lies over the result";
                player.Look("Solved");
            }));
        Inspect(login,
                [](Player& player, PlayerInventory& inventory)
                {
                    // One win and no loss: neither pressing back at the finish nor leaving
                    // Quest1_4 for the puzzle counts as giving up.
                    EXPECT_EQ(player.Skill->WinsInCraft, 1);
                    EXPECT_EQ(player.Skill->LooseInCraft, 0);
                    // The shield's prizes bring exactly one weapon into the inventory, though two
                    // covers were tapped.
                    EXPECT_EQ(inventory.OfType<BaseWeapon>().size(), 1u);
                });
    }

    // His cloud waits at the panel until what its pointer shows is done.
    TEST_P(LongCraftQuestRoadTest, DoesWhatTheHelperPointsAt)
    {
        MakeVeteran("Veledra", [](Player& player, auto&) { OpenQuests(player, 1, 11); });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                // Holds no pointer of its own and asks the singleton each time, so it serves both
                // boards of this test.
                const auto hasEnded = [] { return !CraftQuestTypsCloudController::I->CurrentCloud; };
                OpenCraft(player);
                player.Tap("#StartCraft");
                AwaitBoard(player, "Quest1_11");
                player.Wait(1);
                player.Tap("#Cloud");
                AwaitTipAtPanel(player);
                // Looked at before the move, since the move ends the tip and its pointer with it.
                player.Look("MoveDown", 4);
                Move(player, {3, 5}, {3, 4}); // into the shredder
                player.Await("the end of the tip", hasEnded);

                Client::CraftCommon::StartCraft(Base::FindReciept("Quest6_9"));
                AwaitBoard(player, "Quest6_9");
                player.Wait(1);
                player.Tap("#Cloud");
                AwaitTipAtPanel(player);
                player.Look("Hold");
                // A long hold of 1.5 seconds puts the chip on; the 0.1 seconds of the stuck quest
                // only brought up a mark.
                player.Hold(Board().WorldOf({5, 4}), 1.5f);
                player.Await("the chip", [] { return Board().HasChip({5, 4}); });
                player.Await("the end of the tip", hasEnded);
                player.Look("Module", 2);
            }));
    }

    // Each suite needs its own line, as the tests of a derived fixture aren't run by the WALK of
    // its base.
    WALK(CraftQuestRoadTest, Twice)
    WALK(LongCraftQuestRoadTest, Once)
}
