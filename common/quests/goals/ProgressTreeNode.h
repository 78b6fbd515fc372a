#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/quests/goals/EProgressState.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct PlayerParams;
    struct PlayerProgressTree;

    // A place of the progress tree: four steps that pay drones or allies, then a special reward.
    struct ProgressTreeNode
    {
        int Index = 0; // row by row, five in a row
        EMob Ally = EMob::No;
        ECurrency Dron{}; // its colour, where there is no ally
        EProgressState State = EProgressState::Blocked;
        EBonus SpecNode = EBonus::None;

        FIELDS(Index, Ally, Dron, State, SpecNode)

        bool IsAlly() const { return Ally != EMob::No; }
        bool IsSuper() const; // its special reward is a building
        bool IsCompleted() const { return State == EProgressState::CompleteAll; }

        int GetCount(int step, const PlayerProgressTree& tree) const; // 0 for a step that is taken
        int GetCount(const PlayerProgressTree& tree) const;

        // A step costs a citizen and a loyalist; a new super building an officer in his place.
        bool IsNeedOfficer(const PlayerParams& pp) const;
        bool IsCanOpen(const PlayerParams& pp) const;
        void AddProgress(PlayerParams& pp);
        void SetOpenState(const PlayerProgressTree& tree);

        std::string ToString() const;
    };

    // A place of the fixed layout.
    struct ProgressTreeNodeTemplate : ProgressTreeNode
    {
        EBonus Type = EBonus::None; // what the steps pay: Ally, Dron, or None for an empty place
        int PrevRight = 0;          // the places above that open it, 0 for none
        int PrevLeft = 0;
        int PrevUp = 0;
    };

    class ProgressTreeNodeTemplates
    {
    public:
        static const std::vector<ProgressTreeNodeTemplate>& Tree();
        static const ProgressTreeNodeTemplate& GetTemplate(int index); // the layout repeats
    };
}
