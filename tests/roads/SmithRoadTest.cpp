#include "client/core/player/PlayerModel.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/Solutions.h"
#include "client/craft/session/CraftController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/interface/Interface.h"
#include "roads/LongPlayRoad.h"
#include "roads/Newcomer.h"

// From the first hero to an armour of his own, with what he earns.
namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class SmithRoadTest : public LongPlayRoad
        {
        protected:
            // Serves as the key in the inventory and, with "#" before it, as the name of what is
            // tapped, so one value has to fit both.
            static inline const std::string Kind = "MetallRed"; // what his armour is made of

            static bool IsAtQuest()
            {
                // The board is tested first because the conditions after it read through the
                // pointer. A locked interface counts as not being at the quest, so callers wait
                // instead of playing into it.
                const auto& board = CraftController::I;
                return board && board->Initiated && !Interface::IsLocked() &&
                       board->CurrentGameStatus == GameStatus::InProgress;
            }

            // Nothing may be closed beside the board, for that would leave it.
            static void Repeat(Newcomer& player, const std::string& goal, const std::function<bool()>& isReached,
                               const std::function<void()>& act)
            {
                // With a wait of 0.5 after each act, 120 turns make 60 in waits alone, to which
                // the acts add their own time.
                constexpr int patience = 120;

                // The goal is tested before each act, so one already reached costs nothing, and
                // the result of the 120th act is still looked at before giving up.
                for (int turn = 0; !isReached(); ++turn)
                {
                    if (turn == patience)
                    {
                        player.Look("Stuck", 0);
                        throw std::runtime_error("no " + goal);
                    }
                    act();
                    player.Wait(0.5F);
                }
            }

            // A turn of a solution. Whoever talks over the board is heard out before.
            static void Take(Newcomer& player, const std::string& turn)
            {
                auto& board = *CraftController::I;
                // Two digits make a cell, so "34>35" moves from 3,4 to 3,5, while "341" lays the
                // piece from "Stock1" on 3,4. Coordinates above 9 can't be written this way. A
                // turn of only two digits is valid too: turn[2] then reads the string's closing
                // null and is no move.
                const auto cell = [&](size_t at)
                { return Cell{static_cast<uint8_t>(turn[at] - '0'), static_cast<uint8_t>(turn[at + 1] - '0')}; };
                const auto at = cell(0);
                const bool isMove = turn[2] == '>';
                const auto stock = "Stock" + turn.substr(2);
                const auto act = [&]
                {
                    // An attempt does one thing only: while the quest can't be played it just
                    // tries the cloud, and the turn is left to a later attempt. The piece is
                    // dragged from the stock only if there is more than one to choose from and
                    // IsEnableAddPanel is off; otherwise holding the cell is enough.
                    if (!IsAtQuest())
                        player.TryTap("#Cloud");
                    else if (isMove)
                        player.Drag(board.WorldOf(at), board.WorldOf(cell(3)) - board.WorldOf(at));
                    else if (board.ElementsInStock().size() > 1 && !board.IsEnableAddPanel)
                        DragOnto(player, stock, board, board.WorldOf(at));
                    else
                        player.Hold(board.WorldOf(at), 0.1F);
                };
                // Only the first cell is asked: a move is done when it has become empty, a laying
                // when it has become filled. An attempt that missed is thus repeated, and one that
                // worked is not played twice.
                Repeat(player, "end of the turn " + turn, [&] { return isMove == !board.ElementAt(at); }, act);
                player.Wait(1); // the next one meets a board at rest
            }

            // The first of them that is open. The shield may come between, with a prize.
            static void GoBy(Newcomer& player, std::vector<const char*> ways)
            {
                // Being last, the covers are tried only when none of the given ways could be
                // tapped. any_of stops at the first success, so a call taps one thing at most, and
                // finding nothing is fine since the callers ask again.
                ways.insert(ways.end(), {"#LeftPrizeCover", "#RightPrizeCover", "#CenterPrizeCover"});
                (void)std::ranges::any_of(ways, [&](const char* way) { return player.TryTap(way); });
            }

            // The quests of the forge one after the other, until the page is open on which armours begin.
            static void LearnToForge(Newcomer& player)
            {
                constexpr int levelToForge = 7;

                std::string last;
                // The name tells a new board from the one just solved, so two quests in a row must
                // differ in their recipe's name.
                const auto isNext = [&] { return IsAtQuest() && CraftController::I->Recept->Name != last; };
                // The level is read anew after each quest, so the number of quests is not fixed; a
                // hero already at level 7 plays none.
                while (PlayerModel::I->Character->Level < levelToForge)
                {
                    // The order matters: "#Leave" is tapped only where "#NextQuest" can't be, and
                    // whoever is talking comes before both.
                    player.PlayUntil("next quest", isNext,
                                     [&] { GoBy(player, {"#Cloud", "#NextQuest", "#Leave", "#StartCraft"}); });
                    last = CraftController::I->Recept->Name;
                    AwaitBoard(player, last);
                    player.Wait(2); // it is laid piece by piece
                    for (const auto& turn : SolutionOf(last))
                        Take(player, turn);
                    player.Await("#MainWindow");
                }
                player.Look("Learnt", 5);
            }

            // In the world his assembly slot makes them, in which they wait for him.
            static void OpenElements(Newcomer& player)
            {
                if (!player.TryTap("#ElementsTab"))
                    player.OpenPage("#Delivery");
            }

            static void OrderElements(Newcomer& player)
            {
                // Done means that no slot for elements is free, so several orders may be placed in
                // one call.
                const auto isOrdered = []
                {
                    const auto kind = EnumsExtensions::GetSlotType(EOrderType::Element);
                    return PlayerModel::I->TerraPlayer->Slots.GetFreeSlotsCount(kind) == 0;
                };
                player.PlayUntil("order", isOrdered,
                                 [&]
                                 {
                                     // Each call goes one step further, judged by what is on the
                                     // screen: without "#Most" it taps the element, and if that
                                     // can't be tapped either, it opens the page of elements. Only
                                     // when "#Most" is seen does it buy.
                                     if (!player.Sees("#Most"))
                                         return player.TryTap("#" + Kind) ? void() : OpenElements(player);
                                     player.TryTap("#Most");
                                     player.Look("Order", 1);
                                     player.TryTap("#Buy");
                                 });
            }

            static void FetchElements(Newcomer& player)
            {
                // Counted before the page is opened, for the delivery is known only by the growth:
                // with 5 before, 6 ends the wait. What arrived before this call doesn't count.
                const int before = CountElements();
                player.PlayUntil("delivery", [&] { return CountElements() > before; }, [&] { OpenElements(player); });
            }

            static int CountElements() { return PlayerModel::I->Inventory->GetElementForce(Kind)->Quantity; }

            // The lobby's way leads to the next quest.
            static void OpenForge(Newcomer& player)
            {
                OpenLobby(player);
                player.Tap("#CraftSection");
                player.Tap("#StartButton");
                // "#BarBack" is tapped until the page before the craft exists and the interface is
                // free; the page alone is not enough, as it may still be locked.
                Repeat(
                    player, "way to the forge", [] { return s_UIPreCraft::I && !Interface::IsLocked(); },
                    [&] { GoBy(player, {"#BarBack"}); });
                player.Wait(2);
            }

            // From the empty board to the furnaces; answers what has come out.
            static std::string ForgeArmor(Newcomer& player)
            {
                // One name serves twice, for the recipe that is tapped and for the board that is
                // awaited.
                const auto recipe = NameOf(PlayerModel::I->Character->RaceType) + "_Light";
                OpenPage(player, 2);
                player.Tap("#" + recipe);
                player.Tap("#ElementSlot1");
                player.Tap("#" + Kind);
                player.Tap("#PerkSlot1");
                player.Tap("#Add");
                player.Look("Chosen", 1);
                player.Tap("#StartCraft");
                AwaitBoard(player, recipe);
                player.Wait(3);
                player.Look("Begun", 0);
                // Full means that no place accepts a piece any more, not that each place holds
                // one.
                const auto isFilled = []
                {
                    return std::ranges::none_of(Client::Board::AllPlaces(),
                                                [](auto at) { return CraftController::I->CanPlace(at); });
                };
                Repeat(player, "full board", isFilled,
                       [&]
                       {
                           // An attempt either closes a tip or lays one piece and returns, so the
                           // places are asked afresh after each piece. Tips and pieces together
                           // must fit into the 120 turns of Repeat.
                           if (player.TryTap("#TipCloud") || !IsAtQuest())
                               return;
                           for (const auto at : Client::Board::AllPlaces())
                               if (CraftController::I->CanPlace(at))
                                   return player.Hold(CraftController::I->WorldOf(at), 0.1F);
                       });
                player.Look("Filled", 1);
                // CanTap only asks, so "#Make" stays untouched until the result has been looked
                // at. Of the three taps the first that succeeds ends the attempt.
                Repeat(
                    player, "result", [&] { return player.CanTap("#Make"); },
                    [&]
                    {
                        player.TryTap(T("QuestFinishArmor")) || player.TryTap("#ChestPart") ||
                            player.TryTap("#BackPart");
                    });
                player.Look("Result", 2);
                player.Tap("#Make");
                player.Tap(TextResource::Melt);
                player.Await("#Melt");
                player.Wait(2);
                // Copied before the melting, so the answer doesn't depend on what the controller
                // holds afterwards. Wear needs this id to find the piece.
                const auto id = PreCraftController::I->Armor->_id;
                Melt(player);
                FinishMelting(player);
                return id;
            }

            static void Wear(Newcomer& player, const std::string& armor)
            {
                player.Tap("#HeroSection");
                OpenPage(player, 1);
                player.Tap("#ArmorSlot");
                TapItem(player, armor);
                player.Look("OwnArmor", 1);
                player.Tap("#Wear");
                // The tap on "#Wear" is no proof; the step ends when the hero's equipment shows
                // this very id.
                player.Await("the armour", [&] { return PlayerModel::I->Character->Equipment->Armor->_id == armor; });
                player.Look("Worn", 2);
            }
        };
    }

    // He earns the level for it by the quests of the forge, and pays with what the story has left him.
    TEST_P(SmithRoadTest, HeForgesAnArmourAndWearsIt)
    {
        // Each run builds on what the one before has left, so a failed one ends the test at once.
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                Land(player);
                OrderElements(player);
            }));
        Time.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                Begin();
                OpenCraft(player);
                LearnToForge(player);
            }));
        Time.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                GoOn(player);
                // Two hours have been skipped since this first order was placed; the second one,
                // placed below, gets a single hour. Fetching goes first because OrderElements
                // counts as done while no slot is free.
                FetchElements(player);
                OrderElements(player);
            }));
        Time.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                GoOn(player);
                FetchElements(player);
            }));
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                Begin();
                OpenForge(player);
                const auto armor = ForgeArmor(player);
                Wear(player, armor);
                player.Tap("#MapSection");
                FlyTo(player, ELocation::L5Kovcheg1);
                player.TakeTerra(NextLand());
                // Wear has already seen the id, so this asks whether the armour is still worn
                // after the flight and the taken land.
                EXPECT_EQ(PlayerModel::I->Character->Equipment->Armor->_id, armor);
            }));
        ExpectNoCutClaims();
    }

    WALK(SmithRoadTest, Once)
}
