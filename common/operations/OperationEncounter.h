#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/operations/EOperationEncounter.h"
#include "common/player/goods/AnyItem.h"
#include "common/util/Count.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct OperationEncounterType;
    struct OperationParty;
    struct OperationPoint;
    struct PlayersCount;

    // What waits at a point of an operation: a force to fight down, and loot.
    struct OperationEncounter
    {
        EOperationEncounter Id = EOperationEncounter::None;
        EOperationEncounterState State = EOperationEncounterState::Hide;
        int Force = 0;
        int MaxForce = 0;
        int PartiesIn = 0;
        int PartiesNear = 0;             // on their way here
        std::vector<Count<EMob>> Bosses; // left to lead enemy parties
        std::vector<AnyItem> Items;
        int EnemyPartes = 0; // made here
        int KilledParties = 0;

        FIELDS(Id, State, Force, MaxForce, PartiesIn, PartiesNear, Bosses, Items, EnemyPartes, KilledParties)

        const OperationEncounterType* Type() const; // none, and a line in the log, for an unknown kind
        bool IsCaptured() const { return Force < 1; }

        void Init(const OperationPoint& point, const PlayersCount& players); // opens it; State is the caller's
        void AddItem(AnyItem item);
        const std::vector<AnyItem>& OrderedItems(); // sorts the pile, the most valuable first

        // Shares the loot out: after a battle by the damage that each party dealt, else by chance.
        void TakeItems(const std::vector<Ref<OperationParty>>& parties, bool afterBattle);

        EEcoEffect GetBuildEffect() const;
        std::string ToString() const;
    };
}
