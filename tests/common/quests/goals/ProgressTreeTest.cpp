/*
 * Checks the progress tree of a player, a flat list of places read as rows of five. AppendTree
 * grows it to a given number of terras, and AddProgress on a node spends the player's counters and
 * opens places further down. The two reset methods draw the buildings again with regard to what is
 * finished or unlocked. The fixture shares one set of player parameters between the nodes, the
 * counters and the tree.
 */
#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    namespace
    {
        struct ProgressTreeTest : testing::Test
        {
            // Must stay the first member: the two references below are bound to objects it holds,
            // and members are initialised in the order of declaration.
            PlayerParams Pp{MakeRef<Player>(), MakeRef<TerraPlayer>()};
            TerraPlayer& Tp = *Pp.TerraPlayer;
            PlayerProgressTree& Tree = *Tp.ProgressTree;

            ProgressTreeTest()
            {
                Tree = {};
                Tp.Counters.Loyalists = Tp.Counters.Officers = Tp.Counters.Citizens = 50;
            }

            // Loops until the place is completed, so the counters must be able to pay for it, or
            // the loop would not end.
            void Finish(int index)
            {
                while (!At(index).IsCompleted())
                    At(index).AddProgress(Pp);
            }

            ProgressTreeNode& At(int index) { return Tree.Tree.at(static_cast<size_t>(index)); }
        };
    }

    TEST_F(ProgressTreeTest, GrowsByTwoRowsForATerraAndOneForAPack)
    {
        Tree.AppendTree(1, Tp, {});
        ASSERT_EQ(Tree.Tree.size(), 10u);
        for (const int empty : {0, 2, 4, 7})
            EXPECT_EQ(At(empty).State, EProgressState::None);
        EXPECT_EQ(At(1).State, EProgressState::Open);
        EXPECT_TRUE(At(1).IsAlly());
        EXPECT_EQ(At(3).SpecNode, EBonus::Pack2X);
        Tree.PackLayer = 1;
        Tree.AppendTree(3, Tp, {});
        // The first argument is the total of terras, not an increase: 3 terras of two rows and one
        // pack row make 7 rows, or 35 places.
        EXPECT_EQ(Tree.Tree.size(), 35u);
        Tree.AppendTree(12, Tp, {}); // the layout begins anew
        // Place 105 lies 20 rows of five below place 5 and holds the same building, SSpherite.
        EXPECT_EQ(At(105).SpecNode, EBonus::SSpherite);
        EXPECT_FALSE(Tree.IsNodeOpen(105));
        Finish(1);
        EXPECT_TRUE(Tree.IsNodeOpen(105));
    }

    TEST_F(ProgressTreeTest, AFinishedPlaceOpensTheNextAndANewBuildingTakesAnOfficer)
    {
        Tree.AppendTree(1, Tp, {});
        Finish(1);
        EXPECT_EQ(Tp.Counters.Loyalists, 45);
        EXPECT_EQ(At(5).State, EProgressState::Open);
        EXPECT_EQ(At(9).State, EProgressState::Blocked);
        Finish(5);
        EXPECT_EQ(Tp.Counters.Officers, 49);
        Pp.Player->Bonuses.Add(EBonus::SHowitzer, 1); // owned already
        Finish(6);
        EXPECT_EQ(Tp.Counters.Officers, 49);
        EXPECT_EQ(Tp.Counters.Citizens, 35);

        Tree.AppendTree(2, Tp, {}); // what is added below a finished place is open at once
        // Place 11 stands directly below the finished place 6, while 14 stands below 9, which is
        // still blocked.
        EXPECT_EQ(At(11).State, EProgressState::Open);
        EXPECT_EQ(At(14).State, EProgressState::Blocked);
    }

    TEST_F(ProgressTreeTest, AStepPaysUntilItIsTaken)
    {
        ProgressTreeNode node{.Dron = ECurrency::DronYellow, .State = EProgressState::Open};
        EXPECT_EQ(node.GetCount(0, Tree), 2);
        node.State = EProgressState::Complete1;
        // Once the first step is done it counts 0, and the amount is found at the next index.
        EXPECT_EQ(node.GetCount(0, Tree), 0);
        EXPECT_EQ(node.GetCount(1, Tree), 2);
        node.Dron = ECurrency::DronRed;
        EXPECT_EQ(node.GetCount(3, Tree), 1);
    }

    TEST_F(ProgressTreeTest, EachBuildingIsDrawnOnceAndResetsKeepWhatIsFinished)
    {
        const std::vector supers{EBonus::SArmory, EBonus::SCatapult};
        // Captures the tree by reference, so each call counts in its present state, also after a
        // reset.
        const auto count = [&](EBonus bonus)
        { return std::ranges::count(Tree.Tree, bonus, &ProgressTreeNode::SpecNode); };
        Tree.AppendTree(8, Tp, supers);
        EXPECT_EQ(count(EBonus::SArmory), 1);
        EXPECT_EQ(count(EBonus::SCatapult), 1);
        EXPECT_EQ(count(EBonus::SuperRnd) + count(EBonus::PackRnd), 0);

        Finish(1);
        Finish(5); // SSpherite
        Pp.Player->Unlock.TreeNodes = {EBonus::SSpherite, EBonus::SArmory};
        Tree.AddPackResetSupers(*Pp.Player);
        EXPECT_EQ(count(EBonus::SSpherite), 1);
        EXPECT_EQ(count(EBonus::SArmory), 1);
        EXPECT_EQ(At(6).SpecNode, EBonus::SArmory);

        // The reset takes the size from this counter, so it is set first; two terras give four
        // rows, or 20 places.
        Tp.Counters.TerraCount = 2;
        Tree.AddPackReset(Tp, *Pp.Player);
        EXPECT_EQ(Tree.Tree.size(), 20u);
        EXPECT_EQ(count(EBonus::SSpherite), 0);
    }
}
