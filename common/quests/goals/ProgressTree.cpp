/*
 * Grows and advances a player's upgrade tree, a flat list of places in rows of five whose links
 * come from templates looked up by index. AppendTree lengthens the list to fit the captured terras
 * and pack layers, fills the random places and then opens what is due. A step paid with a loyalist
 * or an officer raises a place's state, and finished places open the blocked ones linked to them.
 * Links are indexes, so a node's Index must equal its position; growing or clearing the list can
 * end references to its nodes.
 */
#include <algorithm>
#include <array>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/progress/League.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(PlayerProgressTree, ProgressTreeNode)

    // ---- a node ----

    bool ProgressTreeNode::IsSuper() const
    {
        return EnumsExtensions::IsBuilding(SpecNode);
    }

    int ProgressTreeNode::GetCount(int step, const PlayerProgressTree& tree) const
    {
        // Open is 1 and Complete1 is 2, so a step, counted from 0, is done once the state reaches
        // step + 2. At Complete2, which is 3, steps 0 and 1 give 0 and step 2 still pays.
        return ToNumber(State) >= step + 2 ? 0 : GetCount(tree);
    }

    int ProgressTreeNode::GetCount(const PlayerProgressTree& tree) const
    {
        return Dron == ECurrency::DronYellow ? 2 * tree.BonusCount : tree.BonusCount;
    }

    bool ProgressTreeNode::IsNeedOfficer(const PlayerParams& pp) const
    {
        // The step out of Complete4 on a super building takes an officer while the player has no
        // bonus for that building; otherwise a loyalist is enough.
        return State == EProgressState::Complete4 && IsSuper() && !pp.Player->Bonuses.GetBonus(SpecNode);
    }

    bool ProgressTreeNode::IsCanOpen(const PlayerParams& pp) const
    {
        const auto& counters = pp.TerraPlayer->Counters;
        // Asks only whether the person is there, not whether the place is open or has steps left.
        return (IsNeedOfficer(pp) ? counters.Officers : counters.Loyalists) > 0;
    }

    void ProgressTreeNode::AddProgress(PlayerParams& pp)
    {
        auto& counters = pp.TerraPlayer->Counters;
        auto& tree = *pp.TerraPlayer->ProgressTree;
        // The counter is not checked here, so IsCanOpen must hold first. IsNeedOfficer reads
        // State, so the payment has to come before State is raised.
        --(IsNeedOfficer(pp) ? counters.Officers : counters.Loyalists);
        counters.Citizens = std::max(counters.Citizens - 1, 0); // who came home from an operation may be the only one
        State = static_cast<EProgressState>(ToNumber(State) + 1);

        // What this place may have opened lies in the row below.
        const int end = std::min(Index + 2 * PlayerProgressTree::ColumnsCount, static_cast<int>(tree.Tree.size()));
        // The window ends at Index + 9, which covers the whole next row from any column: from 5 it
        // is 6 to 14, from 9 it is 10 to 18. IsNodeOpen reads the list, so this node must be the
        // one in the tree and not a copy, or its last step would open nothing.
        for (int i = Index + 1; i < end; ++i)
            if (auto& node = tree.Tree[static_cast<size_t>(i)]; node.State == EProgressState::Blocked)
            {
                node.SetOpenState(tree);
                CLOG(Info, fmt::format("Change node {0}={1} state: {2}", Index, i, NameOf(node.State)));
            }
    }

    void ProgressTreeNode::SetOpenState(const PlayerProgressTree& tree)
    {
        // Overwrites whatever state was there, so call it for Blocked places; one with steps taken
        // would lose them.
        State = tree.IsNodeOpen(Index) ? EProgressState::Open : EProgressState::Blocked;
    }

    std::string ProgressTreeNode::ToString() const
    {
        return fmt::format("{0} {1} {2}", Index, NameOf(SpecNode), NameOf(State));
    }

    // ---- the tree ----

    namespace
    {
        std::vector<EBonus> FinishedSupers(const std::vector<ProgressTreeNode>& tree)
        {
            std::vector<EBonus> done;
            for (const auto& node : tree)
                if (node.IsSuper() && node.IsCompleted())
                    done.push_back(node.SpecNode);
            return done;
        }

        bool Contains(const std::vector<EBonus>& list, EBonus bonus)
        {
            return std::ranges::find(list, bonus) != list.end();
        }

        std::vector<EBonus> Without(std::vector<EBonus> list, const std::vector<EBonus>& removed)
        {
            std::erase_if(list, [&](EBonus bonus) { return Contains(removed, bonus); });
            return list;
        }
    }

    void PlayerProgressTree::AppendTree(const TerraPlayer& tp, const Player& p)
    {
        AppendTree(tp.Counters.TerraCount, tp, p.Unlock.TreeNodes);
    }

    void PlayerProgressTree::AppendTree(int terras, const TerraPlayer& tp, const std::vector<EBonus>& supers)
    {
        // Ten places for each terra and five for each layer: 3 terras and 1 layer make 35, so a
        // tree of 20 gets places 20 to 34. A smaller count cuts nothing off.
        const int count = 2 * ColumnsCount * terras + ColumnsCount * PackLayer;
        const auto before = Tree.size();
        auto candidates = supers;
        std::erase_if(candidates, [&](EBonus bonus)
                      { return std::ranges::find(Tree, bonus, &ProgressTreeNode::SpecNode) != Tree.end(); });

        for (int index = static_cast<int>(Tree.size()); index < count; ++index)
        {
            const auto& place = ProgressTreeNodeTemplates::GetTemplate(index);
            ProgressTreeNode node{.Index = index, .State = place.State, .SpecNode = place.SpecNode};
            if (node.SpecNode == EBonus::SuperRnd)
                node.SpecNode = candidates.empty() ? GetRandomPack() : MathExtensions::RandomS(candidates);
            else if (node.SpecNode == EBonus::PackRnd)
                node.SpecNode = GetRandomPack();
            else if (node.SpecNode == EBonus::Pack)
                node.SpecNode = GetPackOrSelect();
            // Also strikes out a building fixed by the template, so a later SuperRnd does not draw
            // one that is already placed.
            std::erase(candidates, node.SpecNode);

            if (place.Type == EBonus::Ally)
                node.Ally = GetRandomAlly(tp);
            else
                node.Dron = GetRandomDron();
            Tree.push_back(node);
        }
        OpenDueNodes(before); // what leads to them may be finished already
    }

    bool PlayerProgressTree::OpenDueNodes(size_t from)
    {
        bool isAny = false;
        for (size_t index = from; index < Tree.size(); ++index)
            if (auto& node = Tree[index]; node.State == EProgressState::Blocked)
            {
                node.SetOpenState(*this);
                isAny = isAny || node.State == EProgressState::Open;
            }
        return isAny;
    }

    void PlayerProgressTree::AddPackLayer(const TerraPlayer& tp, const Player& p)
    {
        // Raised first, as AppendTree reads it to find the new length.
        ++PackLayer;
        AppendTree(tp, p);
    }

    void PlayerProgressTree::AddPackReset(const TerraPlayer& tp, const Player& p)
    {
        // Gathered before the list is cleared, else finished buildings would be offered again.
        // PackLayer is kept, so its rows come back in the new tree.
        const auto done = FinishedSupers(Tree);
        BonusCount = 1;
        PackSurprise = 0;
        Tree.clear();
        AppendTree(tp.Counters.TerraCount, tp, Without(p.Unlock.TreeNodes, done));
        for (auto& node : Tree) // the layout has buildings of its own
            if (node.IsSuper() && Contains(done, node.SpecNode))
                node.SpecNode = GetPackOrSelect();
    }

    void PlayerProgressTree::AddPackResetSupers(const Player& p)
    {
        auto pool = Without(p.Unlock.TreeNodes, FinishedSupers(Tree));
        // Changes SpecNode alone, so steps already taken in a place stay. With an empty pool the
        // place gets a pack instead.
        for (auto& node : Tree)
            if (node.IsSuper() && !node.IsCompleted())
                node.SpecNode = pool.empty() ? GetRandomPack() : MathExtensions::PeekRandom(pool);
    }

    bool PlayerProgressTree::IsNodeOpen(int index) const
    {
        const auto& place = ProgressTreeNodeTemplates::GetTemplate(index);
        // 0 means no link, and a place without links is open from the start. Elsewhere one
        // finished predecessor is enough.
        if (place.PrevRight == 0 && place.PrevLeft == 0 && place.PrevUp == 0)
            return true;
        return IsNodeFinished(place.PrevRight) || IsNodeFinished(place.PrevLeft) || IsNodeFinished(place.PrevUp);
    }

    bool PlayerProgressTree::IsNodeFinished(int index) const
    {
        // The test for 0 keeps a missing link from reading place 0. An index past the end throws,
        // so predecessors must be in the list before their links are checked.
        return index > 0 && Tree.at(static_cast<size_t>(index)).IsCompleted();
    }

    bool PlayerProgressTree::IsNodeVisible(int index) const
    {
        return Tree.at(static_cast<size_t>(index)).State != EProgressState::Hide;
    }

    bool PlayerProgressTree::OwesChoice(EBonus kind) const
    {
        const auto materials = std::ssize(SelectedCollections);
        // SelectCount covers both kinds of choice, so resources are what remains after the
        // collections: 3 choices with 2 collections leave 1 resource, and a second finished
        // SelectResource then owes one.
        const auto chosen = kind == EBonus::SelectCollection ? materials : SelectCount - materials;
        const auto isFinished = [kind](const auto& node) { return node.SpecNode == kind && node.IsCompleted(); };
        return std::ranges::count_if(Tree, isFinished) > chosen;
    }

    std::span<const ETerraTrigger> PlayerProgressTree::Materials()
    {
        using enum ETerraTrigger;
        // Static because the span owns nothing and would otherwise point to an array that ends
        // with the call.
        static constexpr std::array materials{Plant, Parasit, Radiant, Grass, Radiacia, Nanits};
        return materials;
    }

    std::span<const EBonus> PlayerProgressTree::RandomPacks()
    {
        using enum EBonus;
        // These are EBonus values: the using in this block hides the fields PackSurprise,
        // PackLayer, PackBuildsCost and PackBuildsArmor.
        static constexpr std::array packs{PackSurprise, Pack2X,         PackOpen,        PackSimulyants,
                                          PackLayer,    PackBuildsCost, PackBuildsArmor, PackReset};
        return packs;
    }

    EBonus PlayerProgressTree::GetRandomPack()
    {
        const auto packs = RandomPacks();
        return MathExtensions::RandomS(packs);
    }

    EBonus PlayerProgressTree::GetPackOrSelect()
    {
        if (Util::Rand() > 0.3)
            return EBonus::Pack;
        return Util::Rand2() ? EBonus::SelectCollection : EBonus::SelectResource;
    }

    EMob PlayerProgressTree::GetRandomAlly(const TerraPlayer& tp)
    {
        if (!tp.Allies.Allies.empty())
            return MathExtensions::RandomS(tp.Allies.Allies)->Id;
        // Whole division: a MaxLevel of 7 gives 3 kinds. The droids must be numbered without gaps
        // from AllyDroidX1 for the sum below to name one.
        const int kinds = tp.Counters.GetLeague().MaxLevel() / 2;
        return static_cast<EMob>(ToNumber(EMob::AllyDroidX1) + Util::Rand(kinds));
    }

    ECurrency PlayerProgressTree::GetRandomDron()
    {
        // Relies on the drons having consecutive values from DronYellow on.
        return static_cast<ECurrency>(ToNumber(ECurrency::DronYellow) + Util::Rand(3));
    }

    std::string PlayerProgressTree::ToStringTree() const
    {
        std::string text;
        // Runs from the last place to the first, so the newest row is on top and each row ends at
        // column 0. Ten places print as 9 to 5, then 4 to 0.
        for (auto node = Tree.rbegin(); node != Tree.rend(); ++node)
            text += fmt::format("{0:<20}{1}", NameOf(node->SpecNode), node->Index % ColumnsCount == 0 ? "\n" : "");
        return text;
    }
}
