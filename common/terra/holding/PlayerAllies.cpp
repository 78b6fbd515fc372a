/*
 * Keeps the list of a player's allies, one entry for each kind, and changes their numbers on
 * command, over time or by purchase. GetAlly finds the entry, and the adding methods build on it
 * and on Add, which enters a missing kind. Units are counted in the stack and in battle, and both
 * together are held against Limit when newcomers are due or a purchase is worked out. Purchases
 * are first calculated by GetBuyAllyProcentCost and only then paid for and delivered.
 */
#include "common/terra/holding/PlayerAllies.h"

#include <algorithm>
#include <cmath>

#include "base/Rounding.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        int Sum(const std::vector<Ref<PlayerAlly>>& allies, auto get)
        {
            int sum = 0;
            for (const auto& ally : allies)
                sum += get(*ally);
            return sum;
        }
    }

    Ref<PlayerAlly> PlayerAllies::GetAlly(EMob id) const
    {
        return CollectionsExtensions::Find(Allies, [id](const auto& ally) { return ally->Id == id; });
    }

    Ref<PlayerAlly> PlayerAllies::Add(EMob id, int quantity)
    {
        if (id == EMob::Any)
            return AddRandomAllies(quantity);
        auto ally = GetAlly(id);
        if (!ally)
        {
            ally = MakeRef<PlayerAlly>();
            ally->Id = id;
            ally->InStack = quantity;
            ally->Slot = NotInSlot;
            Allies.push_back(ally);
            return ally;
        }
        // A shortage in the stack is taken from battle: with 3 in the stack, 5 in battle and a
        // quantity of -4, stack is -1, so 0 stay in the stack and 4 in battle.
        const int stack = ally->InStack + quantity;
        ally->InStack = std::max(stack, 0);
        if (stack < 0)
            ally->InBattle = std::max(ally->InBattle + stack, 0);
        return ally;
    }

    Ref<PlayerAlly> PlayerAllies::AddRandomAllies(int quantity)
    {
        if (Allies.empty())
            return AddNewAlly(EMob::AllyDroidX1, 0, NotInSlot);
        Allies.front()->Add(quantity);
        return Allies.front();
    }

    Ref<PlayerAlly> PlayerAllies::AddNewAlly(EMob allyId, int form, int slot)
    {
        // Adding 0 finds the entry or creates it without changing its numbers; slot and form are
        // then overwritten, also for a kind that was there already.
        auto ally = Add(allyId, 0);
        ally->Slot = slot;
        ally->Form = form;
        return ally;
    }

    Ref<PlayerAlly> PlayerAllies::AddRemoveAlly(EMob allyId, int quantity)
    {
        if (allyId != EMob::Any)
        {
            auto ally = GetAlly(allyId);
            if (!ally)
                return quantity < 0 ? nullptr : AddToFirstFreeSlot(allyId, quantity);
            ally->AddRemove(quantity);
            return ally;
        }
        if (quantity > 0)
        {
            if (Allies.empty())
                return AddToFirstFreeSlot(EMob::AllyDroidX1, quantity);
            const auto& ally = MathExtensions::RandomS(Allies);
            ally->Add(quantity);
            return ally;
        }
        // Quantity is negative here and climbs towards 0 as the kinds are emptied in list order.
        // For -5 with kinds of 3 and 4 units, the first loses 3 and the second 2. The last kind
        // visited is returned, or null when there was none to visit.
        Ref<PlayerAlly> last;
        for (const auto& ally : Allies)
        {
            if (quantity >= 0)
                break;
            const int removed = std::min(ally->GetAll(), -quantity);
            ally->Remove(removed);
            quantity += removed;
            last = ally;
        }
        return last;
    }

    Ref<PlayerAlly> PlayerAllies::AddToFirstFreeSlot(EMob allyId, int quantity)
    {
        // Takes the lowest number that no ally uses: with slots 0 and 2 taken it is 1. The search
        // does not stop at Lines, so the slot found may belong to a line that is not open yet.
        int slot = 0;
        while (std::ranges::any_of(Allies, [slot](const auto& ally) { return ally->Slot == slot; }))
            ++slot;
        auto ally = AddNewAlly(allyId, 0, slot);
        ally->InStack = quantity;
        return ally;
    }

    int PlayerAllies::AddByTime(bool add)
    {
        const int current = CountAll();
        const int come = Times::AddByTime(current, Limit, AddIterval, NextAdd);
        // Below the limit, a call without add is a mere query and leaves the timer alone. At the
        // limit even such a call goes on to restart it, so the wait counts from the last call made
        // while full.
        if (!add && current < Limit)
            return come;
        if (Allies.empty() && current < Limit)
            CLog::Error("AddByTime: Allies.Count=0");
        else
            for (int i = 0; i < come; ++i)
                MathExtensions::RandomS(Allies)->Add(1);
        NextAdd = Times::After(AddIterval);
        return come;
    }

    int PlayerAllies::CountAll() const
    {
        return Sum(Allies, [](const PlayerAlly& ally) { return ally.GetAll(); });
    }

    int PlayerAllies::CountAll(EMob id) const
    {
        if (id == EMob::Any)
            return CountAll();
        const auto ally = GetAlly(id);
        return ally ? ally->GetAll() : 0;
    }

    int PlayerAllies::CountInStack() const
    {
        return Sum(Allies, [](const PlayerAlly& ally) { return ally.InStack; });
    }

    int PlayerAllies::CountInStack(EMob id) const
    {
        const auto ally = GetAlly(id);
        return ally ? ally->InStack : 0;
    }

    int PlayerAllies::CountInBattle() const
    {
        return Sum(Allies, [](const PlayerAlly& ally) { return ally.InBattle; });
    }

    BuyAllyProcentCount PlayerAllies::GetBuyAllyProcentCost(int limit, int procent, int league) const
    {
        BuyAllyProcentCount result;
        // Without allies there are no proportions to follow and the division by all would fail; a
        // full map has no room. Both give an empty result.
        const int all = CountAll();
        if (all == 0 || all >= limit)
            return result;
        const int share = limit * procent / 100;
        const int room = std::min(limit - all, share);
        int left = room;
        for (const auto& ally : Allies)
        {
            if (left <= 0)
                break;
            const int present = ally->GetAll();
            if (present < 1)
                continue;
            // Example: limit 100, procent 20, kinds of 60 and 30 units. Share is 20 and room 10.
            // The kinds get 7 and, cut from 4 by what is left, 3. Cost is reckoned on 14 and 7
            // units, FactCost on 7 and 3.
            const auto part = [&](int of) { return ToIntUp(static_cast<double>(of) * present / all); };
            const int bought = std::min(part(room), left); // rounded up, the parts may exceed the room
            const auto price = static_cast<float>(ally->GetBuyPrice(league));
            result.FactCost += price * static_cast<float>(bought);
            result.Cost += price * static_cast<float>(part(share));
            result.BuyAllyCount[ally] = bought;
            left -= bought;
        }
        return result;
    }

    // In force: the daily packs of ShopResourceAdder.
    bool PlayerAllies::TryBuyAllyProcent(int procent, int costProcent, Player& player, int league)
    {
        const auto result = GetBuyAllyProcentCost(Limit, procent, league);
        // Fractions of the price are dropped: 50 percent of 301 is charged as 150. Payment comes
        // first, so a refusal leaves the allies unchanged.
        const float cost = static_cast<float>(costProcent) / 100 * result.FactCost;
        if (!player.TryBuy(ToIntTruncated(cost)))
            return false;
        for (const auto& [ally, count] : result.BuyAllyCount)
            ally->Add(count);
        return true;
    }

    std::optional<Failure> PlayerAllies::SetNextForm(EMob allyId)
    {
        const auto ally = GetAlly(allyId);
        if (!ally || !ally->CanSetNextForm())
            return Failure{"SetNextForm filed: ally=" + (ally ? ally->ToString() : "")};
        // The check above must come before this reset, since it needs the level reached in the old
        // form.
        ally->Lvl = 0;
        ally->Melt = 0;
        ally->Expa = 0;
        ++ally->Form;
        return std::nullopt;
    }
}
