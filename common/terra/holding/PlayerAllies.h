#pragma once

#include <optional>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Result.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/ResearchBlock.h"

namespace Trelvane::Common
{
    struct Player;

    // What it costs to fill up a share of the ally limit.
    struct BuyAllyProcentCount
    {
        float Cost = 0;     // of the whole share
        float FactCost = 0; // of the allies that there is room for
        OrderedMap<Ref<PlayerAlly>, int> BuyAllyCount;
    };

    // The friendly units that a player recruits on a map and sends into battle.
    struct PlayerAllies
    {
        static constexpr int NotInSlot = -1;

        std::vector<Ref<PlayerAlly>> Allies;
        int Limit = 0;   // of all allies together
        int Lines = 1;   // open ones, up to 3
        int NextAdd = 0; // global second at which the next one comes by itself
        ResearchBlock Block{EResearchBlock::Ally};
        int AddIterval = 1200;

        FIELDS(Allies, Limit, Lines, NextAdd, Block, AddIterval)

        Ref<PlayerAlly> GetAlly(EMob id) const;

        // Adds to a kind, or takes away; a kind that he never had is entered. Any: see AddRandomAllies.
        Ref<PlayerAlly> Add(EMob id, int quantity);
        Ref<PlayerAlly> AddRandomAllies(int quantity);
        Ref<PlayerAlly> AddNewAlly(EMob allyId, int form, int slot);
        Ref<PlayerAlly> AddRemoveAlly(EMob allyId, int quantity);
        Ref<PlayerAlly> AddToFirstFreeSlot(EMob allyId, int quantity);

        // How many have come by now; with add they join.
        int AddByTime(bool add);

        int CountAll() const;
        int CountAll(EMob id) const;
        int CountInStack() const;
        int CountInStack(EMob id) const;
        int CountInBattle() const;
        int ToFullLimit() const { return Limit - CountAll(); }

        // The share is filled in the proportions of the allies that are there.
        BuyAllyProcentCount GetBuyAllyProcentCost(int limit, int procent, int league) const;

        // Pays for what is delivered. False when the gold does not suffice.
        bool TryBuyAllyProcent(int procent, int costProcent, Player& player, int league);

        [[nodiscard]] std::optional<Failure> SetNextForm(EMob allyId);
    };
}
