/*
 * Defines the members of PlayerAllies, each with NOT_BUILT_VALUE as its whole body, since all of
 * them return something by value. The signatures separate the const queries, such as the counts
 * and the cost, from the calls that need a modifiable object, such as the Add family and
 * SetNextForm.
 */
#include "common/terra/PlayerAllies.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    Ref<PlayerAlly> PlayerAllies::GetAlly(EMob id) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<PlayerAlly> PlayerAllies::Add(EMob id, int quantity)
    {
        NOT_BUILT_VALUE;
    }

    Ref<PlayerAlly> PlayerAllies::AddRandomAllies(int quantity)
    {
        NOT_BUILT_VALUE;
    }

    Ref<PlayerAlly> PlayerAllies::AddNewAlly(EMob allyId, int form, int slot)
    {
        NOT_BUILT_VALUE;
    }

    Ref<PlayerAlly> PlayerAllies::AddRemoveAlly(EMob allyId, int quantity)
    {
        NOT_BUILT_VALUE;
    }

    Ref<PlayerAlly> PlayerAllies::AddToFirstFreeSlot(EMob allyId, int quantity)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAllies::AddByTime(bool add)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAllies::CountAll() const
    {
        NOT_BUILT_VALUE;
    }

    // The counts for all allies and for one kind share a name, and the argument alone picks the
    // overload. Dropping the id by mistake still compiles.
    int PlayerAllies::CountAll(EMob id) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAllies::CountInStack() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAllies::CountInStack(EMob id) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAllies::CountInBattle() const
    {
        NOT_BUILT_VALUE;
    }

    BuyAllyProcentCount PlayerAllies::GetBuyAllyProcentCost(int limit, int procent, int league) const
    {
        NOT_BUILT_VALUE;
    }

    // Unlike the const cost query above, this needs a modifiable PlayerAllies and a modifiable
    // Player, so it cannot be called where either is const.
    bool PlayerAllies::TryBuyAllyProcent(int procent, int costProcent, Player& player, int league)
    {
        NOT_BUILT_VALUE;
    }

    // The optional lets a caller tell a Failure from an empty result, so test it before reading
    // the value.
    std::optional<Failure> PlayerAllies::SetNextForm(EMob allyId)
    {
        NOT_BUILT_VALUE;
    }
}
