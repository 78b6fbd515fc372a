#pragma once

#include <span>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/goods/ECollection.h"
#include "common/quests/goals/ProgressTreeNode.h"

namespace Trelvane::Common
{
    enum class ETerraTrigger : int;
    struct Player;
    struct TerraPlayer;

    // The upgrades of a player on one location map. It grows with every terra that he captures.
    struct PlayerProgressTree
    {
        static constexpr int StepsCount = 4;
        static constexpr int ColumnsCount = 5;
        static constexpr float PackBuildsArmorCoef = 0.2f;

        int BonusCount = 1; // what one step pays
        int PackLayer = 0;  // rows added by packs
        int PackSurprise = 0;
        int PackBuildsCost = 0;  // each takes a tenth off the gold cost of super buildings
        int PackBuildsArmor = 0; // each adds PackBuildsArmorCoef to their durability
        int SelectCount = 0;
        std::vector<ECollection> SelectedCollections;
        std::vector<ProgressTreeNode> Tree;

        FIELDS(BonusCount, PackLayer, PackSurprise, PackBuildsCost, PackBuildsArmor, SelectCount, SelectedCollections,
               Tree)

        void AppendTree(const TerraPlayer& tp, const Player& p);
        void AppendTree(int terras, const TerraPlayer& tp, const std::vector<EBonus>& supers);
        void AddPackLayer(const TerraPlayer& tp, const Player& p);
        void AddPackReset(const TerraPlayer& tp, const Player& p); // a new tree
        void AddPackResetSupers(const Player& p);                  // other buildings in the unfinished places

        bool IsNodeOpen(int index) const;
        bool OpenDueNodes(size_t from); // of the blocked places from there on; whether there were any
        bool IsNodeFinished(int index) const;
        bool IsNodeVisible(int index) const;
        bool OwesChoice(EBonus kind) const; // each finished place of SelectCollection or SelectResource is worth one

        static std::span<const ETerraTrigger> Materials(); // of which a place of choice offers two
        static std::span<const EBonus> RandomPacks();
        static EBonus GetRandomPack();
        static EBonus GetPackOrSelect();
        static EMob GetRandomAlly(const TerraPlayer& tp);
        static ECurrency GetRandomDron();

        std::string ToStringTree() const;
    };
}
