/*
 * Moves loot into the party, and from there to the results or back to the encounter. TakeItems
 * cuts what it takes out of the item passed in, so the Count left there is what nobody could
 * carry. DropOverLoot belongs after losses: it offers surplus load to the other stacks and then
 * decides whether the party is beaten.
 */
#include <algorithm>

#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"

// What a party carries: its leader equipment, flags and trophies, its units one piece each of anything else.
namespace Trelvane::Common
{
    void OperationParty::TakeItems(AnyItem& item)
    {
        // One flag is taken per call, and no living leader is needed for it, unlike equipment.
        if (item.Type == EVictoryPrizeType::Currency && item.GetCurrency() == ECurrency::Flag)
        {
            ++Flags;
            --item.Count;
            TakeHeroItems(ECurrency::Flag, 1);
        }
        else if (item.Type == EVictoryPrizeType::Equipment)
        {
            if (IsHasLider())
                TakeHeroItems(item.TakePart(1));
        }
        else
            for (const auto& member : Members)
                member->TakeItems(item);
    }

    void OperationParty::TakeHeroItems(ECurrency currency, int add)
    {
        const AnyItem item(currency, add);
        const auto held = std::ranges::find_if(HeroItems, [&](const auto& other) { return other.IsEqual(item); });
        if (held == HeroItems.end())
            HeroItems.push_back(item);
        else
            held->Count += add;
    }

    void OperationParty::TakeHeroItems(AnyItem item)
    {
        HeroItems.push_back(std::move(item));
    }

    int OperationParty::GetFreeInventory() const
    {
        int free = 0;
        for (const auto& member : Members)
            free += member->GetFreeInventory();
        return free;
    }

    std::vector<AnyItem> OperationParty::GetMembersItems() const
    {
        std::vector<AnyItem> items;
        for (const auto& member : Members)
            if (member->Item)
                items.push_back(*member->Item);
        return items;
    }

    void OperationParty::DropOverLoot(OperationEncounter& encounter)
    {
        for (const auto& member : Members)
        {
            // Three units left with five pieces have -2 free, so 2 are over. A positive number
            // also proves that Item is set, which the TakePart below relies on.
            const int over = -member->GetFreeInventory();
            if (over <= 0)
                continue;
            auto dropped = member->Item->TakePart(over);
            TakeItems(dropped);
            if (dropped.Count > 0)
                encounter.AddItem(std::move(dropped));
        }
        // The dead go after the loop, because their load had to be handed on first.
        std::erase_if(Members, [](const auto& member) { return member->IsDead(); });
        if (IsAny())
            return;
        State = EOperationPartyState::Defeat;
        ++encounter.KilledParties;
    }

    void OperationParty::HeroItemsToResults()
    {
        // The check keeps an empty hand-over from creating a Results object.
        if (!HeroItems.empty())
            GetResults().AddResults(HeroItems);
        HeroItems.clear();
    }

    OperationPartyResultsInfo& OperationParty::GetResults()
    {
        if (!Results)
            Results = MakeRef<OperationPartyResultsInfo>();
        return *Results;
    }

    void OperationParty::AddResults(const OperationEncounter& en, int dmg)
    {
        // Result starts again with each MoveTo, while ResultTotal runs on.
        Result += dmg;
        ResultTotal += dmg;
        GetResults().AddResults(en, dmg);
    }
}
