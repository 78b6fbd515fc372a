/*
 * Fills an encounter when it opens, then keeps and shares out its pile of loot. Init draws a kind
 * and copies what that kind offers, AddItem pours more into the pile, and TakeItems offers the
 * stacks to parties. The Count left in each stack carries the state between these steps: a stack
 * below 1 counts as used up and is dropped.
 */
#include "common/operations/OperationEncounter.h"

#include <algorithm>

#include "base/Records.h"
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayersCount.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/Serialization.h"
#include "common/terra/EMob.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(OperationEncounter)

    const OperationEncounterType* OperationEncounter::Type() const
    {
        return OperationEncounterTypeData::Type(Id);
    }

    void OperationEncounter::Init(const OperationPoint& point, const PlayersCount& players)
    {
        Id = MathExtensions::RandomS(point.Encounters);
        Force = MaxForce = point.CP * players.GetForce();
        // The kind is dereferenced unchecked, so each id in point.Encounters needs a row in the
        // table of kinds.
        const auto& type = *Type();
        Items = point.CreateItems(type, players.GetPlayers());
        Bosses = type.Bosses;
    }

    void OperationEncounter::AddItem(AnyItem item)
    {
        for (auto& stack : Items)
        {
            if (stack.Count >= OperationParty::MaxPartySlotSize || !stack.IsEqual(item))
                continue;
            // With room for 3 in the stack and 5 in the item, 3 are poured and 2 go on to the next
            // equal stack. What no stack can hold is added at the end as a stack of its own.
            const int poured = std::min(OperationParty::MaxPartySlotSize - stack.Count, item.Count);
            stack.Count += poured;
            item.Count -= poured;
            if (item.Count < 1)
                return;
        }
        Items.push_back(std::move(item));
    }

    const std::vector<AnyItem>& OperationEncounter::OrderedItems()
    {
        std::ranges::stable_sort(Items, std::ranges::greater(), &AnyItem::GetPriorityN);
        return Items;
    }

    void OperationEncounter::TakeItems(const std::vector<Ref<OperationParty>>& parties, bool afterBattle)
    {
        if (Items.empty() || parties.empty())
            return;
        if (afterBattle)
        {
            OrderedItems();
            auto byResult = parties;
            int total = 0;
            for (const auto& party : parties)
                total += party->Result;
            if (total != 0)
                std::ranges::stable_sort(byResult, {}, [](const auto& party) { return party->Result; });

            // Each party is offered as much as it has done of the damage.
            const auto draw = [&]() -> OperationParty&
            {
                // Nobody has dealt damage: the first party is offered everything, and the division
                // by total below is not reached.
                if (total == 0)
                    return *byResult.front();
                const auto chance = static_cast<float>(Util::Rand());
                int sum = 0;
                for (const auto& party : byResult)
                {
                    // Results of 10, 30 and 60 give running shares of 0.1, 0.4 and 1, so a chance
                    // of 0.25 falls to the party with 30.
                    sum += party->Result;
                    if (static_cast<float>(sum) / static_cast<float>(total) >= chance)
                        return *party;
                }
                return *byResult.back();
            };
            for (auto& item : Items)
                draw().TakeItems(item);
        }
        else
            for (auto& item : Items)
                MathExtensions::RandomS(parties)->TakeItems(item);
        // What the drawn party did not take stays in the pile; this call offers it to no second
        // party.
        std::erase_if(Items, [](const AnyItem& item) { return item.Count < 1; });
    }

    // Covers the five kinds that the table puts in the Build group; a new kind there needs its own
    // case here.
    EEcoEffect OperationEncounter::GetBuildEffect() const
    {
        using enum EOperationEncounter;
        switch (Id)
        {
        case Box: return EEcoEffect::DaylikXpDron;
        case Fort: return EEcoEffect::AllyAdd;
        case Sarkofag: return EEcoEffect::HeroExp;
        case Sphera: return EEcoEffect::DronAdd;
        case Teplica: return EEcoEffect::DaylikXpAlly;
        default: return EEcoEffect::None;
        }
    }

    std::string OperationEncounter::ToString() const
    {
        return Serialization::ToJsonMin(*this);
    }
}
